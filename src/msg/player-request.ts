import type { Requests } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { type ErrorCallback, type MsgId, NET, type ReplyCallback } from "#net/net";

/** The fields with which every request begins. */
export const sender = (): { uid: string; serverid: string } => ({
	uid: DataManager.uid,
	serverid: DataManager.serverId,
});

/** The `send` of a message whose request has no other fields. */
export const plainRequest =
	<Id extends MsgId>(id: Id) =>
	(callback?: ReplyCallback<Id>, errorCallback?: ErrorCallback): void =>
		NET.send(sender() as Requests[Id], id, callback, errorCallback);
