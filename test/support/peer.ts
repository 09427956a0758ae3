/** Another player on the same server, who has no screens. */
import type { Replies, Requests } from "#cfg/messages.gen";
import type { MsgId } from "#net/net";
import { type Answer, handlers } from "../../server/handlers";
import { WatchfulStore } from "./watchful-store";

/** Sends a request of his, and gives the server's answer. */
export const peer =
	(uid: string) =>
	<Id extends MsgId>(id: Id, fields: Partial<Requests[Id]> = {}): Answer<Id> => {
		const answer = handlers.get(Number(id))?.({ uid, ...fields }) as Answer<Id>;
		// As after every request.
		WatchfulStore.latest?.save();
		return answer;
	};

/** Whom he has in his lists, by name. */
export function circleSeenBy(uid: string): { friends: unknown[]; applicants: unknown[] } {
	const { friendinfo = [], applyinfo = [] } = peer(uid)("2205") as Replies["2205"];
	const friends = friendinfo.filter(({ type }) => type === 1);
	return { friends: friends.map(({ RoleName }) => RoleName), applicants: applyinfo.map(({ RoleName }) => RoleName) };
}
