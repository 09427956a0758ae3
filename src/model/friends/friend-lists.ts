/*
 * Sorts the players named in one server reply into friends, givers of vigor, blacklisted players
 * and applicants, and answers what can be done with them. The first three lists are filtered from
 * the same records, so a change to a record shows in each list that holds it. Collecting a gift
 * then updates the list of givers and the remaining count together.
 */
import type { response2205 } from "#cfg/messages.gen";
import { FRIEND_TYPE, RoleFriendInfo } from "./role-friend-info";

export const ID_FRIENDS_LIST = 0;
export const ID_GET_LIST = 1;
export const ID_BLACKLIST = 2;
export const ID_APPLY_LIST = 3;
export type ListId = typeof ID_FRIENDS_LIST | typeof ID_GET_LIST | typeof ID_BLACKLIST | typeof ID_APPLY_LIST;

/** The players around this one, in the server's order. One who gave vigor is the same record in two lists. */
export class FriendLists {
	readonly _lists: Record<ListId, RoleFriendInfo[]>;
	/** Gifts that may still be collected today. */
	_canRecieveCount: number;
	readonly _maxFriendsNum: number;

	constructor({ friendinfo, applyinfo, receiveVigorCount = 0, friendsMaxNum = 0 }: Partial<response2205> = {}) {
		const known = RoleFriendInfo.readAll(friendinfo);
		this._lists = {
			[ID_FRIENDS_LIST]: known.filter(({ type }) => type === FRIEND_TYPE.FRIEND),
			[ID_GET_LIST]: known.filter(({ canGetVirgo }) => canGetVirgo === 1),
			[ID_BLACKLIST]: known.filter(({ type }) => type === FRIEND_TYPE.BLACKLISTED),
			[ID_APPLY_LIST]: RoleFriendInfo.readAll(applyinfo),
		};
		this._canRecieveCount = receiveVigorCount;
		this._maxFriendsNum = friendsMaxNum;
	}

	get friends(): readonly RoleFriendInfo[] {
		return this._lists[ID_FRIENDS_LIST];
	}
	get isFull(): boolean {
		// Without a reply the maximum is 0, so an empty list already counts as full.
		return this.friends.length >= this._maxFriendsNum;
	}
	get canGive(): boolean {
		return this.friends.some(({ isSendVigor }) => !isSendVigor);
	}
	/**
	 * Needs both a waiting gift and some of today's allowance.
	 */
	get canCollect(): boolean {
		return this._lists[ID_GET_LIST].length > 0 && this._canRecieveCount > 0;
	}

	collected(giver: RoleFriendInfo): void {
		// Compares by identity, so the giver must be the very record from the list, not a copy
		// with the same uid. The friends list keeps him.
		this._lists[ID_GET_LIST] = this._lists[ID_GET_LIST].filter((one) => one !== giver);
		this._canRecieveCount--;
	}
}
