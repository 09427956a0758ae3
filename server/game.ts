/** Answers the frames of the game protocol: four bytes of length, four of message id, then the record. */
import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { WebSocket, WebSocketServer } from "ws";
import { MSG_STATE_NO_USER } from "#cfg/constants";
import { guarded, log } from "#kit";
import { useDisk } from "#kit/disk";
import { GAME_PATH } from "#net/addresses";
import { decodeRequest, encodeReply } from "#net/schema";
import { accountOf, shared, useStore as useAccounts, whyNobody } from "./accounts";
import { type Course, clock } from "./clock";
import "./deeds";
import "./filled";
import { handlers, listHandlers, OK, REFUSED, services, sockets, uidOf } from "./handlers";
import { signedService } from "./signed";
import type { Store } from "./store";
import "./features.gen";

export { services } from "./handlers";

useDisk();

/** Before each request. */
export function useStore(store: Store): void {
	useAccounts(store);
	// Tests and pictures have no folder, and turn the time back as they like.
	if (store.lasts) clock.goOn(shared<Course>("clock", () => ({ latest: 0, behind: 0, since: 0 })));
}

const REQUEST_HEAD = 8;
const REPLY_HEAD = 5;
const LARGEST_CHAT_FRAME = 1 << 16;
const RESTARTS = 1012;

services.set(GAME_PATH, (query, frame) => (query.has("content") ? answerList(query) : answer(frame)));

/** The manor patrol sends signed lists in place of frames. */
const answerList = signedService(([msgId, uid, _serverId, ...values]) => {
	const id = Number(msgId);
	const handler = listHandlers.get(id);
	if (!handler) return [id, unanswered(id)];
	if (typeof uid !== "string" || !uid) return [id, REFUSED];
	if (isNobody(uid)) return [id, MSG_STATE_NO_USER];
	const result = handler(accountOf(uid), values.map(String));
	return typeof result === "number" ? [id, result] : [id, OK, ...result];
});

/** null: no client of ours sent this. */
function answer(frame: Uint8Array): Uint8Array | null {
	const head = new DataView(frame.buffer, frame.byteOffset, frame.byteLength);
	if (frame.length < REQUEST_HEAD || head.getInt32(0) !== frame.length - REQUEST_HEAD) return null;
	const id = head.getInt32(4);
	const handler = handlers.get(id);
	if (!handler) return reply(id, unanswered(id));
	const request = read(id, frame.subarray(REQUEST_HEAD));
	if (!request) return null;
	if (isNobody(uidOf(request))) return reply(id, MSG_STATE_NO_USER);
	const result = handler(request);
	return typeof result === "number" ? reply(id, result) : reply(id, OK, encodeReply(id, result));
}

/** His client may still be open after a copy of the accounts was put back: it leads him to the login. */
function isNobody(uid: string): boolean {
	const why = whyNobody(uid);
	if (why) log.warn(why);
	return why !== "";
}

/** An error, so that the test of a feature that lacks a handler says so. */
function unanswered(id: number): number {
	log.error(`no handler for message ${id}`);
	return REFUSED;
}

function read(id: number, record: Uint8Array): object | null {
	try {
		return decodeRequest(id, record);
	} catch (cause) {
		log.warn(`message ${id} can't be read: ${cause}`);
		return null;
	}
}

/** The reply frame: the id, the code, and a record if there is one. */
function reply(id: number, code: number, body: Uint8Array = new Uint8Array()): Uint8Array {
	const frame = new Uint8Array(REPLY_HEAD + body.length);
	const head = new DataView(frame.buffer);
	head.setInt32(0, id);
	head.setInt8(4, code);
	frame.set(body, REPLY_HEAD);
	return frame;
}

/** Nobody else is there to catch what a feature's listeners throw: it would end the server. */
class GuardedSocket extends WebSocket {
	override emit(event: string | symbol, ...values: unknown[]): boolean {
		return guarded(`a socket's ${String(event)}`, () => super.emit(event, ...values));
	}
}

const upgrades = new WebSocketServer({
	noServer: true,
	maxPayload: LARGEST_CHAT_FRAME,
	WebSocket: GuardedSocket,
});

/** Opens a socket on a path that has one; says whether it has. */
export function upgrade(path: string, request: IncomingMessage, socket: Duplex, head: Buffer): boolean {
	const open = sockets.get(path);
	const greet = (ws: WebSocket): void => {
		// Half open, it would hear what it may not say.
		if (!guarded(`a new socket on ${path}`, () => open?.(ws, request))) ws.terminate();
	};
	if (open) upgrades.handleUpgrade(request, socket, head, greet);
	return open !== undefined;
}

/** A later version of this code takes over: whoever is connected comes back to that one. */
export function handOver(): void {
	for (const socket of upgrades.clients) socket.close(RESTARTS);
}
