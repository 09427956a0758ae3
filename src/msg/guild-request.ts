/** The two shapes that most messages of guild, raid and war have. */
import type { Replies } from "#cfg/messages.gen";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";
import type { WholeReply } from "#net/schema";
import { keeping } from "./keeping";
import { type Own, type PlayerMsg, send } from "./player-request";

export type Reply<Id extends MsgId> = Partial<Replies[Id]>;
type Arguments<Id extends PlayerMsg> = Required<Own<Id>>;

/** A message whose arguments are set in `clientInfo` before `send`, and of whose reply nothing is read. */
export const guildMessage = <Id extends PlayerMsg>(id: Id, clientInfo: Arguments<Id>) => ({
	clientInfo,
	send(callback: ReplyCallback<Id>, errCallback?: ErrorCallback): void {
		send(id, this.clientInfo, callback, errCallback);
	},
});

/** One that keeps in `serverInfo` what `read` makes of its reply. */
export const question = <Id extends PlayerMsg, Info>(
	id: Id,
	clientInfo: Arguments<Id>,
	read: (reply: WholeReply<Id>) => Info,
) => Object.assign(keeping(id, read), guildMessage(id, clientInfo));
