/** How messages of the player go out: every request begins with who asks, and on which server. */

import type { Requests } from "#cfg/messages.gen";
import type { RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { type ErrorCallback, type MsgId, NET, type ReplyCallback } from "#net/net";

/** Few messages spell the second field with a capital. What a message doesn't have is not sent. */
export const sender = (): { uid: string; serverid: string; serverId: string } => {
	const { uid, serverId } = DataManager;
	return { uid, serverid: serverId, serverId };
};

/** The messages that say so. */
export type PlayerMsg = { [Id in MsgId]: "uid" extends keyof Requests[Id] ? Id : never }[MsgId];
/** What a request says beyond that. */
export type Own<Id extends PlayerMsg> = Omit<Requests[Id], keyof ReturnType<typeof sender>>;
type Callbacks<Id extends PlayerMsg> = [
	callback?: ReplyCallback<Id>,
	errCallback?: ErrorCallback,
	notShowTip?: boolean,
];

/** Sends one request with these fields. */
export function send<Id extends PlayerMsg>(id: Id, fields: Own<Id>, ...callbacks: Callbacks<Id>): void {
	const record: object = { ...sender(), ...fields };
	NET.send(record as Requests[Id], id, ...callbacks);
}

/** Whole numbers may come as texts, as the rows' ids do. */
type Value<T> = number extends T ? RowId | T : T;
export type FieldsOf<Id extends PlayerMsg> = readonly (keyof Own<Id>)[];
type Values<Id extends PlayerMsg, Fields extends FieldsOf<Id>> = {
	-readonly [At in keyof Fields]: Value<Own<Id>[Fields[At]]>;
};

/** The `send` of a message: it takes a value for each of `fields`, then the callbacks. */
export const request =
	<Id extends PlayerMsg, const Fields extends FieldsOf<Id>>(id: Id, ...fields: Fields) =>
	(...values: [...Values<Id, Fields>, ...Callbacks<Id>]): void => {
		const own: object = Object.fromEntries(fields.map((field, at) => [field, values[at]]));
		send(id, own as Own<Id>, ...(values.slice(fields.length) as Callbacks<Id>));
	};
