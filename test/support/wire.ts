/** A server that does what a test tells it: for all that can happen to a request on its way. */

import { createServer, type IncomingMessage, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { vi } from "vitest";
import { director } from "#kit";
import { ports } from "#model/ports";

export interface Call {
	/** Path and query. */
	url: string;
	method: string;
	body: Buffer;
}

export interface Wire {
	url: string;
	/** What has arrived, oldest first. */
	calls: Call[];
	/** What happens to the next calls. */
	answer: (response: ServerResponse, call: Call) => void;
	close(): void;
}

/** While it is open, frames pass by themselves. */
export async function openWire(): Promise<Wire> {
	const server = createServer(async (request: IncomingMessage, response) => {
		const parts: Buffer[] = [];
		for await (const part of request) parts.push(part);
		const call = { url: request.url ?? "", method: request.method ?? "", body: Buffer.concat(parts) };
		wire.calls.push(call);
		wire.answer(response, call);
	});
	await new Promise<void>((done) => server.listen(0, "127.0.0.1", done));
	const clock = setInterval(() => director.step(1 / 60), 1);
	const wire: Wire = {
		url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
		calls: [],
		answer: (response) => void response.end(),
		close() {
			clearInterval(clock);
			server.close();
			server.closeAllConnections();
		},
	};
	return wire;
}

/** Says how long the answer is, sends a part of it, and hangs up. */
export function breakOff(response: ServerResponse): void {
	response.writeHead(200, { "Content-Length": 100 });
	response.write("the first part", () => response.destroy());
}

/** Waits until the checks hold, for as long as a busy machine may need. */
export const soon = (checks: () => void): Promise<void> => vi.waitFor(checks, { timeout: 4_000, interval: 2 });

/** What the player sees of the exchange from now on: "busy" and "free" for the overlay, and every tip. */
export function watchPlayer(): string[] {
	const seen: string[] = [];
	ports.showConnecting = () => void seen.push("busy");
	ports.removeConnecting = () => void seen.push("free");
	ports.showTips = (text) => void seen.push(text);
	return seen;
}
