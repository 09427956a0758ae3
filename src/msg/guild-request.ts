/** The two shapes that most messages of guild, raid and war have. */
import type { Replies } from "#cfg/messages.gen";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";
import { type Own, type PlayerMsg, send } from "./player-request";

export type Reply<Id extends MsgId> = Partial<Replies[Id]>;
type Arguments<Id extends PlayerMsg> = Required<Own<Id>>;

/** A message whose arguments are set in `clientInfo` before `send`, and of whose reply nothing is read. */
export function guildMessage<Id extends PlayerMsg>(id: Id, clientInfo: Arguments<Id>) {
	const message = {
		clientInfo,
		send(callback: ReplyCallback<Id>, errCallback?: ErrorCallback): void {
			send(id, message.clientInfo, callback, errCallback);
		},
	};
	return message;
}

/** One that keeps in `serverInfo` what `read` makes of its reply. */
export function question<Id extends PlayerMsg, Info>(
	id: Id,
	clientInfo: Arguments<Id>,
	read: (reply: Reply<Id>) => Info,
) {
	const message = Object.assign(guildMessage(id, clientInfo), {
		serverInfo: read({}),
		recv(reply: Reply<Id>): void {
			message.serverInfo = read(reply);
		},
	});
	return message;
}
