/** The two shapes that most messages of guild, raid and war have. */
import type { Replies, Requests } from "#cfg/messages.gen";
import { type ErrorCallback, type MsgId, NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export type Reply<Id extends MsgId> = Partial<Replies[Id]>;
type Arguments<Id extends MsgId> = Required<Omit<Requests[Id], "uid" | "serverid">>;

/** A message whose arguments are set in `clientInfo` before `send`, and of whose reply nothing is read. */
export function request<Id extends MsgId>(id: Id, clientInfo: Arguments<Id>) {
	const message = {
		clientInfo,
		send(callback: ReplyCallback<Id>, errCallback?: ErrorCallback): void {
			const record: object = { ...sender(), ...message.clientInfo };
			NET.send(record as Requests[Id], id, callback, errCallback);
		},
	};
	return message;
}

/** One that keeps in `serverInfo` what `read` makes of its reply. */
export function question<Id extends MsgId, Info>(id: Id, clientInfo: Arguments<Id>, read: (reply: Reply<Id>) => Info) {
	const message = Object.assign(request(id, clientInfo), {
		serverInfo: read({}),
		recv(reply: Reply<Id>): void {
			message.serverInfo = read(reply);
		},
	});
	return message;
}
