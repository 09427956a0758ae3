import { ID_FRIENDS_LIST, type ListId } from "#model/friends/friend-lists";

/** The tab with which the next visit begins; those after it begin with the friends again. */
export const friendsArgs = { tab: ID_FRIENDS_LIST as ListId };
