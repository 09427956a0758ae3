/** Client and game server behind one address, on this machine only unless told otherwise. */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import type { Duplex, Readable } from "node:stream";
import { log } from "#kit";
import { Answers } from "./answers";
import { Store } from "./store";

type Game = typeof import("./game");

/** Any connect-style handler: the built client's files, or Vite. */
export type Pages = (request: IncomingMessage, response: ServerResponse, next: () => void) => unknown;

export interface ListenOptions {
	/** 0 takes any free one. */
	port?: number;
	host?: string;
	store?: Store;
	pages?: Pages;
	/** The game's code; development loads it anew after an edit. */
	game?: () => Promise<Game>;
	/** Made by the caller where others need to know it before it listens. */
	server?: Server;
}

export interface Listening {
	url: string;
	close(): Promise<void>;
}

const LARGEST_BODY = 1 << 20;
const PATIENCE = 20_000;
/** Milliseconds for which a line may carry nothing at all. The chat's sockets are free of it. */
const SILENCE = 120_000;

export async function listen(options: ListenOptions = {}): Promise<Listening> {
	const { port = 0, host = "127.0.0.1", store = new Store(), pages, server = createServer() } = options;
	const game = options.game ?? (() => import("./game"));
	const answers = new Answers();

	async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
		const missing = (): void => void response.writeHead(404).end();
		if (request.method === "POST") await serve(request, response);
		else if (pages) await pages(request, response, missing);
		else missing();
	}

	async function serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
		if (!isInvited(request)) return void response.writeHead(403).end();
		letRead(request, response);
		const { pathname, searchParams } = addressOf(request);
		const code = await game();
		const service = code.services.get(pathname);
		if (!service) return void response.writeHead(404).end();
		const body = await read(request);
		if (!body) return void response.writeHead(413, { Connection: "close" }).end();
		code.useStore(store);
		const act = () => service(searchParams, body);
		// The client has given these up and tells the player what it reads now: whichever comes later is no longer done.
		for (const deed of searchParams.getAll("refuse")) answers.once(deed, () => null);
		const deed = searchParams.get("deed");
		const reply = deed ? answers.once(deed, act) : act();
		// An answer goes out once what it promises is on the disk.
		if (!store.save()) return void response.writeHead(500).end();
		if (reply === null) response.writeHead(400);
		response.end(reply);
	}

	await new Promise<void>((done, failed) => server.once("error", failed).listen(port, host, done));
	// The first request would wait for it, and tells of what is wrong with it.
	game().catch(() => {});
	server.requestTimeout = PATIENCE;
	server.headersTimeout = PATIENCE;
	server.timeout = SILENCE;
	server.on("request", (request, response) => {
		// The client wants whole files, and a part that no file has is more than the pages can bear.
		delete request.headers.range;
		response.on("error", (cause) => fail(cause, request, response));
		response.on("pipe", (file: Readable) => {
			// A file that goes while it is sent, as when the client is built anew, ends that answer and not the server.
			file.on("error", (cause) => response.destroy(cause));
			response.on("close", () => file.destroy());
		});
		answer(request, response).catch((cause) => fail(cause, request, response));
	});
	const sockets = new Set<Duplex>();
	server.on("upgrade", async (request, socket, head) => {
		sockets.add(socket);
		socket.on("close", () => sockets.delete(socket));
		socket.on("error", () => socket.destroy());
		// Vite's own, which tells the page of edits.
		if (options.server && request.headers["sec-websocket-protocol"]?.startsWith("vite-")) return;
		try {
			if (!isInvited(request)) return void socket.destroy();
			const code = await game();
			code.useStore(store);
			if (!code.upgrade(addressOf(request).pathname, request, socket, head)) socket.destroy();
		} catch (cause) {
			log.error("a socket that could not be opened", cause);
			socket.destroy();
		}
	});

	const { port: at } = server.address() as AddressInfo;
	return {
		url: `http://${host.includes(":") ? `[${host}]` : host}:${at}`,
		close: () =>
			new Promise((done) => {
				server.close(() => done());
				server.closeAllConnections();
				for (const socket of sockets) socket.destroy();
				store.save();
			}),
	};
}

const HERE = "http://localhost";
function addressOf({ url = "" }: IncomingMessage): URL {
	try {
		return new URL(url, HERE);
	} catch {
		// One that is none leads nowhere.
		return new URL(HERE);
	}
}

/** Of an origin or a `Host`: a port that goes without saying may be said. */
const placeOf = (address = ""): string => address.replace(/^https?:\/\/|:(80|443)$/g, "");

/** Where Android's apps load their own files from: no page of the web has this address. */
const ANDROID_APP = "https://appassets.androidplatform.net";

/** Origins of the game's own page that its browser has vouched for. */
const vouchedFor = new Set<string>();
/** More than any game has. Whoever is forgotten is vouched for again with the next post. */
const MOST_ORIGINS = 100;

/**
 * Any page of the web can post here and open sockets, and the browser says which page it was: it has to be the game's own.
 * A phone host's app has an address of another kind, which no such page can have; "null" is one for any page.
 */
function isInvited({ headers: { origin = "", host, "sec-fetch-site": site } }: IncomingMessage): boolean {
	const isOfTheWeb = /^(https?:|null$)/.test(origin) && origin !== ANDROID_APP;
	// Where a proxy has put in another host, the browser's own word holds. With a socket it says none.
	const isVouchedFor = site === "same-origin";
	if (isVouchedFor && origin.startsWith("https:")) {
		if (vouchedFor.size === MOST_ORIGINS) vouchedFor.clear();
		vouchedFor.add(origin);
	}
	if (!isOfTheWeb || isVouchedFor || vouchedFor.has(origin) || placeOf(origin) === placeOf(host)) return true;
	// The player reads only that there is no connection.
	log.warn(
		`Refused what a page of ${origin} sent to ${host}. A proxy has to pass on the browser's Host, with its port.`,
	);
	return false;
}

/** An app's web view shows the client an answer, or a refusal, only if that names the app's address. */
function letRead({ headers: { origin } }: IncomingMessage, response: ServerResponse): void {
	if (!origin) return;
	response.setHeader("Access-Control-Allow-Origin", origin);
	response.setHeader("Vary", "Origin");
}

/** The whole body, or null when it is larger than any message. */
async function read(request: IncomingMessage): Promise<Uint8Array | null> {
	const parts: Buffer[] = [];
	let length = 0;
	for await (const part of request) {
		length += part.length;
		if (length > LARGEST_BODY) return null;
		parts.push(part);
	}
	return Buffer.concat(parts);
}

function fail(cause: Error, request: IncomingMessage, response: ServerResponse): void {
	// Nobody waits any more when the player went away in the middle of it.
	if (request.errored) return;
	log.error(`a request to ${request.url?.split("?")[0]}`, cause);
	if (response.headersSent) response.destroy();
	else response.writeHead(500).end();
}
