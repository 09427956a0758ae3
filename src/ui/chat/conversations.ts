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
	/** Typed and not sent, by the partner's uid; under "" what was typed before there was one. */
	private readonly drafts = new Map<string, string>();

	get curChatList(): readonly ChatMsg[] {
		return (this.current && this.chatMap.get(this.current.uid)) ?? [];
	}

	/** What stands in the box: nothing that was meant for another partner. */
	get draft(): string {
		return this.drafts.get(this.current?.uid ?? "") || this.drafts.get("") || "";
	}
	set draft(text: string) {
		this.drafts.delete("");
		this.drafts.set(this.current?.uid ?? "", text);
	}
	/** Something else may have taken its place. */
	dropDraft(uid: string, text: string): void {
		if (this.drafts.get(uid) === text) this.drafts.delete(uid);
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
