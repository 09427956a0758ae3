/** A player who gathers heroes: a new account for each test, and a server whose answers a test can spoil. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import { director, find, isShown, log, type Node, Text, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { emptyStage } from "#ui/exhibits";
import { features } from "#ui/features";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Account, accountOf } from "../server/accounts";
import { clock } from "../server/clock";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import type { Listening } from "../server/listen";
import { answered, frames, logIn, tap } from "./player";

/** The requests that reached the server, by message id. */
const requests = new Map<number, object[]>();
/** Result codes in place of the server's next answer to a message. */
const spoilt = new Map<number, number>();

let server: Listening;
let players = 0;
beforeAll(async () => {
	for (const load of features) await load();
	server = await logIn("collector");
	for (const [id, answer] of handlers)
		handlers.set(id, (request) => {
			requests.set(id, [...sent(id), request]);
			const code = spoilt.get(id);
			spoilt.delete(id);
			return code ?? answer(request);
		});
});
afterAll(() => server.close());
beforeEach(() => log.clear());
afterEach(() => {
	vi.restoreAllMocks();
	clock.set();
	expect(log.errors()).toEqual([]);
});

export const top = SceneManager.getTopLayer;
export const screen = (): Node => SceneManager.getCurLayer() as Node;
export const role = () => DataManager.roleBaseInfo;
export const sent = (id: number): object[] => requests.get(id) ?? [];
export const refuseNext = (id: number, code: number): void => void spoilt.set(id, code);

/** The next request with this id gets no answer at all. */
export function loseNext(id: number): void {
	const { fetch } = globalThis;
	const spy = vi.spyOn(globalThis, "fetch").mockImplementation((url, init) => {
		if (!(init?.body instanceof Uint8Array) || new DataView(init.body.buffer).getInt32(4) !== id)
			return fetch(url, init);
		spy.mockRestore();
		return Promise.reject(new Error("lost"));
	});
}

/** Somebody new at level 46, who also owns what the reward string names. */
export async function begin(owns = "", change: (record: Account["role"]) => void = () => {}): Promise<Account> {
	DataManager.uid = `collector ${++players}`;
	const account = accountOf(DataManager.uid);
	grant(account, owns);
	change(account.role);
	emptyStage();
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	frames(1);
	top().removeAllLayers();
	requests.clear();
	return account;
}

export async function press(root: Node | null, name: string): Promise<void> {
	tap(root as Node, name);
	await answered();
	frames(0.3);
}

/** Sideways, from the middle of a widget, slowly. */
export function swipe(root: Node, name: string, way: number): void {
	const { x, y, width, height } = find(root, name, Widget).worldRect;
	const [from, level] = [x + width / 2 - way / 2, y + height / 2];
	touches.began(0, from, level);
	for (let step = 1; step <= 10; step++) {
		touches.moved(0, from + (way * step) / 10, level);
		frames(0.1);
	}
	touches.ended(0, from + way, level);
	frames(1);
}

export const says = (root: Node | null, name: string): string => find(root as Node, name, Text).text;
export const shows = (root: Node | null, name: string): boolean => isShown(find(root as Node, name, Widget));

/** What can be read in a node. */
export const wordsIn = (node: Node | null | undefined): string[] =>
	!node?.visible ? [] : node instanceof Text ? [node.text].filter(Boolean) : node.children.flatMap(wordsIn);

/** The newest tip in sight. */
export const told = (): string => wordsIn(director.scene?.children.findLast(({ depth }) => depth === 10_000)).join(" ");
