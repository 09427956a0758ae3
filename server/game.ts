/** Answers the frames of the game protocol: four bytes of length, four of message id, then the record. */
import type { IncomingMessage, ServerResponse } from "node:http";
import { log } from "#kit";
import { useDisk } from "#kit/disk";
import { decodeRequest, encodeReply } from "#net/schema";
import { accountOf } from "./accounts";
import { handlers } from "./handlers";
import "./role";
import "./shop";

useDisk();

export const GAME_PATH = "/VarnokServer/coreservlet";
const FAILED = 0;
const OK = 1;
const LARGEST = 1 << 20;

/** The reply frame: the id, the code, and a record if there is one. */
export function answer(frame: Uint8Array): Uint8Array {
	const head = new DataView(frame.buffer, frame.byteOffset, frame.byteLength);
	const id = head.getInt32(4);
	const handler = handlers.get(id);
	if (!handler) {
		log.warn(`no handler for message ${id}`);
		return reply(id, FAILED);
	}
	const request = decodeRequest(id, frame.subarray(8, 8 + head.getInt32(0)));
	const uid = String((request as { uid?: string }).uid ?? (request as { Uid?: string }).Uid ?? "");
	const result = handler(accountOf(uid), request as never);
	return typeof result === "number" ? reply(id, result) : reply(id, OK, encodeReply(id, result));
}

function reply(id: number, code: number, body: Uint8Array = new Uint8Array()): Uint8Array {
	const frame = new Uint8Array(5 + body.length);
	const head = new DataView(frame.buffer);
	head.setInt32(0, id);
	head.setInt8(4, code);
	frame.set(body, 5);
	return frame;
}

/** Takes the requests that are the game's; says whether this was one. */
export async function serveGame(request: IncomingMessage, response: ServerResponse): Promise<boolean> {
	if (request.method !== "POST" || request.url !== GAME_PATH) return false;
	const parts: Buffer[] = [];
	let length = 0;
	for await (const part of request) {
		length += part.length;
		if (length > LARGEST) {
			response.writeHead(413).end();
			return true;
		}
		parts.push(part);
	}
	try {
		response.end(answer(Buffer.concat(parts)));
	} catch (cause) {
		log.error("a request that could not be answered", cause);
		response.writeHead(400).end();
	}
	return true;
}
