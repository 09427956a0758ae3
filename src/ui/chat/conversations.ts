import { DataManager } from "#model/data-manager";
import { type PlayerSummary, RoleFriendInfo } from "#model/friends/role-friend-info";
import { perAccount } from "#model/per-account";
import type { ChatMsg } from "#msg/chat-msg";
import { unread } from "#msg/chat-unread";

export const isOwn = (msg: ChatMsg): boolean => msg.uid === DataManager.uid;

/** The player's private talks, one for each partner's uid. */
class Conversations {
	/** The newest first. A head never moves. */
	readonly headList: PlayerSummary[] = [];
	/** The oldest message first. They outlast their head. */
	private readonly chatMap = new Map<string, ChatMsg[]>();
	/** The player's own messages show his face, so a partner's is remembered for when one of them brings his head back. */
	private readonly deleted = new Map<string, PlayerSummary>();
	/** Whom the next text goes to. */
	current: PlayerSummary | undefined;
	/** What stood in the box when the window closed. */
	draft = "";

	get curChatList(): readonly ChatMsg[] {
		return (this.current && this.chatMap.get(this.current.uid)) ?? [];
	}

	/** A partner who has a head keeps it. */
	headFor(partner: PlayerSummary): PlayerSummary {
		const known = this.headList.find(({ uid }) => uid === partner.uid);
		if (!known) this.headList.unshift(partner);
		return known ?? partner;
	}

	/** Gives the head under which it stands. */
	file(msg: ChatMsg): PlayerSummary {
		const head = this.headFor(isOwn(msg) ? this.receiverOf(msg) : msg);
		const messages = this.chatMap.get(head.uid) ?? [];
		messages.push(msg);
		this.chatMap.set(head.uid, messages);
		this.current ??= head;
		return head;
	}

	private receiverOf({ playerUid: uid, playerName: name, playerServerId: serverId }: ChatMsg): PlayerSummary {
		return this.deleted.get(uid) ?? RoleFriendInfo.of({ uid, name, serverId });
	}

	delete(head: PlayerSummary): void {
		this.deleted.set(head.uid, head);
		this.headList.splice(this.headList.indexOf(head), 1);
		this.current = this.headList[0];
	}
}

/** They end with the page, but for what he has not looked at. */
export const conversations = perAccount(() => {
	const talks = new Conversations();
	for (const msg of unread().words) talks.file(msg);
	return talks;
});
