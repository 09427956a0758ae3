/** Who answers what. A feature's file registers its own, and is loaded for standing in `features`. */
import type { IncomingMessage } from "node:http";
import type { WebSocket } from "ws";
import type { Replies, Requests } from "#cfg/messages.gen";
import { type Account, accountOf } from "./accounts";
import { noteSeen } from "./presence";

/** A result code alone, or a reply with it. */
export type Answer<Id extends keyof Replies> = number | Replies[Id];

/** The codes that every message knows. */
export const REFUSED = 0;
export const OK = 1;

/** The game's messages, by id. */
export const handlers = new Map<number, (request: object) => Answer<keyof Replies>>();

/** A reply record means success; a number refuses with that code. */
export function handle<Id extends keyof Requests & keyof Replies>(
	id: Id,
	answer: (account: Account, request: Requests[Id]) => Answer<Id>,
): void {
	if (handlers.has(Number(id))) throw new Error(`message ${id} has a handler already`);
	handlers.set(Number(id), (request) => {
		const uid = uidOf(request);
		if (!uid) return REFUSED;
		const account = accountOf(uid);
		noteSeen(uid);
		return answer(account, request as Requests[Id]);
	});
}

/** Messages spell the field in three ways. */
export function uidOf(request: { uid?: string; Uid?: string; UId?: string }): string {
	return request.uid ?? request.Uid ?? request.UId ?? "";
}

type ListHandler = (account: Account, values: string[]) => number | unknown[];

/** The game's messages that come as signed lists, by id. */
export const listHandlers = new Map<number, ListHandler>();

/** `answer` gets the values behind id, uid and server. A list means success; a number refuses with that code. */
export const handleList = (id: string, answer: ListHandler): void => void listHandlers.set(Number(id), answer);

/** Answers what is posted to a path; null when it is no request of ours. */
type Service = (query: URLSearchParams, body: Uint8Array) => string | Uint8Array | null;

/** By path: the game's messages, the login service and its like. */
export const services = new Map<string, Service>();

/** Sockets, by path. */
export const sockets = new Map<string, (socket: WebSocket, request: IncomingMessage) => void>();
