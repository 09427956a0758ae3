/** The one road to the game server: a record goes out as a binary frame, the reply comes back to the caller. */

import type { Replies, Requests } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { director } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { decode, encode } from "./schema";

export const MSG_STATE_OK = 1;
const PATH = "/VarnokServer/coreservlet";
const TIMEOUT = 10_000;
const REQUEST_HEAD = 8;
const REPLY_HEAD = 5;

export type MsgId = keyof Requests & keyof Replies;
export type Failure = "abort" | "error" | "timeout";
/** `reply` is absent when the server sent only its code. `msgId` is a whole number, whatever the sender passed. */
export type ReplyCallback<Id extends MsgId = MsgId> = (
	reply: Replies[Id] | undefined,
	stateCode: number,
	msgId: number,
) => void;
export type ErrorCallback = (eventname: Failure, msgId: MsgId) => void;

export const NET = {
	/** Exactly one of the two callbacks runs. `notShowTip`: no overlay, no tip on a time-out. */
	send<Id extends MsgId>(
		data: Requests[Id],
		msgId: Id,
		callback?: ReplyCallback<Id>,
		errCallback?: ErrorCallback,
		notShowTip = false,
	): void {
		if (!notShowTip) ports.showConnecting();
		const body = encode(`request${msgId}`, data as object);
		const frame = new Uint8Array(REQUEST_HEAD + body.length);
		const head = new DataView(frame.buffer);
		head.setInt32(0, body.length);
		head.setInt32(4, Number(msgId));
		frame.set(body, REQUEST_HEAD);

		const fail = (why: Failure): void =>
			director.post(`the failure of message ${msgId}`, () => {
				ports.removeConnecting();
				if (why === "timeout" && !notShowTip) ports.showTips(STRID.QQCS);
				errCallback?.(why, msgId);
			});

		post(DataManager.serverUrl + PATH, frame).then(
			(bytes) => {
				const reply = parse<Id>(bytes);
				if (!reply) return fail("error");
				director.post(`the reply to message ${msgId}`, () => {
					ports.removeConnecting();
					callback?.(reply.record, reply.stateCode, reply.msgId);
				});
			},
			(cause: Error) =>
				fail(cause.name === "TimeoutError" ? "timeout" : cause.name === "AbortError" ? "abort" : "error"),
		);
	},
};

async function post(url: string, frame: Uint8Array<ArrayBuffer>): Promise<Uint8Array> {
	const answer = await fetch(url, { method: "POST", body: frame, signal: AbortSignal.timeout(TIMEOUT) });
	if (!answer.ok) throw new Error(`status ${answer.status}`);
	return new Uint8Array(await answer.arrayBuffer());
}

/** A frame that is no reply gives null. */
function parse<Id extends MsgId>(
	bytes: Uint8Array,
): { record: Replies[Id] | undefined; stateCode: number; msgId: number } | null {
	if (bytes.length < REPLY_HEAD) return null;
	const head = new DataView(bytes.buffer, bytes.byteOffset);
	const msgId = head.getInt32(0);
	try {
		const record = bytes.length > REPLY_HEAD ? decode(`response${msgId}`, bytes.subarray(REPLY_HEAD)) : undefined;
		return { record: record as Replies[Id] | undefined, stateCode: head.getInt8(4), msgId };
	} catch {
		return null;
	}
}
