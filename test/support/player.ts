/** A player without a screen: steps the clock, taps what is in sight, waits for the server. */
import { icon_tishihongdian_png } from "#cfg/res";
import { director, find, isShown, type Node, Picture, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { NET } from "#net/net";
import { NetManager } from "#net/net-manager";
import { requests } from "#shot/requests";
import { SceneManager } from "#ui/framework/scene-manager";
import { handlers } from "../../server/handlers";
import { type Listening, listen } from "../../server/listen";
import { WatchfulStore } from "./watchful-store";
import { openWire } from "./wire";

const FRAME = 1 / 60;
/** Frames, with a moment of real time in each: a busy machine takes longer for both. */
const PATIENCE = 10_000;
/** Of requests that follow from one another; a run of fights has no end worth waiting for. */
const LONGEST_CHAIN = 12;

// Time stands for the answers, too: none comes too late, unless a test says so.
NET.TIMEOUT = NetManager.TIMEOUT = 0;

export function frames(seconds: number): void {
	for (let time = 0; time < seconds; time += FRAME) director.step(FRAME);
}

const pause = (): Promise<void> => new Promise((done) => setTimeout(done, 1));

/** Lets frames pass until something holds; real time, as the answers take some. */
export async function until(what: string, holds: () => boolean): Promise<void> {
	for (let frame = 0; !holds(); frame++) {
		if (frame > PATIENCE) throw new Error(`waited in vain: ${what}`);
		director.step(FRAME);
		await pause();
	}
}

/** Lets frames pass until the server has answered everything, and what was asked because of its answers. */
export async function answered(): Promise<void> {
	for (let quiet = 0, turns = 0; quiet < 3 && turns < LONGEST_CHAIN; quiet++, turns++) {
		await until("the server's answers", () => requests.waiting === 0);
		await pause();
		director.step(FRAME);
		if (requests.waiting > 0) quiet = Math.min(quiet, 1);
	}
}

/** Puts a finger on the middle of the first such widget in sight, as a player would: what lies above it gets the touch. */
export function tap(root: Node, name: string): void {
	const widget = root.inSight.find((node) => node.name === name) ?? find(root, name, Widget);
	if (!isShown(widget)) throw new Error(`"${name}" is not in sight`);
	const { x, y, width, height } = widget.worldRect;
	touches.tap(x + width / 2, y + height / 2);
	frames(0.3);
}

/** A server of one's own, and the record of the player; an unknown uid is a new one. */
export async function logIn(uid: string): Promise<Listening> {
	// The first request would load it, and might wait for that in vain on a busy machine.
	await import("../../server/game");
	const server = await listen({ store: new WatchfulStore() });
	DataManager.serverUrl = server.url;
	DataManager.uid = uid;
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	return server;
}

/** The server answers this message with a code while `act` runs. */
export async function refusing(msgId: number, code: number, act: () => unknown): Promise<void> {
	const honest = handlers.get(msgId);
	handlers.set(msgId, () => code);
	try {
		await act();
		await answered();
	} finally {
		if (honest) handlers.set(msgId, honest);
	}
}

/** The server answers the next request of this id with a code. */
export function refuseNext(msgId: number, code: number): void {
	const honest = handlers.get(msgId);
	if (!honest) throw new Error(`the server knows no message ${msgId}`);
	handlers.set(msgId, () => {
		handlers.set(msgId, honest);
		return code;
	});
}

/** Of the message that a request carries; 0 for none. */
export const idOf = (request?: RequestInit): number =>
	request?.body instanceof Uint8Array ? new DataView(request.body.buffer).getInt32(4) : 0;

/** What becomes of the next request of an id on its way. `send` brings it to the server. */
const mishaps = new Map<number, (send: () => Promise<Response>) => Promise<Response>>();
const { fetch } = globalThis;
globalThis.fetch = (url, init) => {
	const send = () => fetch(url, init);
	const msgId = idOf(init);
	const mishap = mishaps.get(msgId);
	mishaps.delete(msgId);
	return mishap ? mishap(send) : send();
};
export const noMishaps = (): void => mishaps.clear();

async function lost(): Promise<never> {
	throw new Error("lost");
}
/** The next request of this id does not reach the server. */
export const loseNext = (msgId: number): unknown => mishaps.set(msgId, lost);
/** The server carries out the next request of this id, and its reply is lost. */
export const loseNextReply = (msgId: number): unknown => mishaps.set(msgId, (send) => send().then(lost));
/** The server carries out the next request of this id at once; its reply arrives when the test says so. */
export function holdNextReply(msgId: number): () => Promise<void> {
	let arrive = (): void => {};
	const told = new Promise<void>((done) => (arrive = done));
	mishaps.set(msgId, async (send) => {
		const reply = await send();
		await told;
		return reply;
	});
	return () => {
		arrive();
		return answered();
	};
}

/** Nothing reaches the server while `act` runs. */
export async function offline(act: () => Promise<void>): Promise<void> {
	const { serverUrl } = DataManager;
	DataManager.serverUrl = "http://127.0.0.1:1";
	await act();
	DataManager.serverUrl = serverUrl;
	await caughtUp();
}

/** Nobody answers what `act` sends, until the client gives up. */
export async function silent(act: () => void): Promise<void> {
	const wire = await openWire();
	const [{ TIMEOUT }, { serverUrl }] = [NET, DataManager];
	wire.answer = () => {};
	NET.TIMEOUT = 50;
	DataManager.serverUrl = wire.url;
	act();
	await answered();
	wire.close();
	NET.TIMEOUT = TIMEOUT;
	DataManager.serverUrl = serverUrl;
	await caughtUp();
}

/** The line is back: a record that was in doubt is read anew, without the pause, and the screens ask again. */
export async function caughtUp(): Promise<void> {
	if (ports.holdsBack()) await answered();
}

/** The same choices for the same seed. */
export function chooser(seed: number): <T>(list: readonly T[]) => T {
	let state = seed * 7919 + 1;
	return (list) => {
		state = (state * 48271) % 2147483647;
		return list[state % list.length] as (typeof list)[number];
	};
}

export const inSight = (node: Node | null | undefined): Node[] => node?.inSight ?? [];

/** The names of the widgets in sight that carry a red dot. */
export const dotted = (root: Node): string[] =>
	inSight(root)
		.filter((node) => node instanceof Picture && node.file === icon_tishihongdian_png)
		.map(({ parent }) => parent?.name ?? "");
