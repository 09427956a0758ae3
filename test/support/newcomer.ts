/** Somebody new for every test, alone in a new world with all its features: level 46, VIP 4, 2,350 ingots. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import { director, find, isShown, log, type Node, Text, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { NET } from "#net/net";
import { emptyStage } from "#ui/exhibits";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { type Account, accountOf, type PlayerRecord, stored } from "../../server/accounts";
import { clock } from "../../server/clock";
import { grant } from "../../server/goods";
import { handlers } from "../../server/handlers";
import type { Listening } from "../../server/listen";
import { answered, caughtUp, frames, logIn, tap } from "./player";

const TIPS_DEPTH = 10_000;

let server: Listening;
let newcomers = 0;
/** Since the player last got something or came to a screen. */
let asked: { id: string; request: object }[] = [];

beforeAll(async () => {
	server = await logIn("newcomer");
});
afterAll(() => server.close());
beforeEach(async () => {
	const { send } = NET;
	vi.spyOn(NET, "send").mockImplementation((request, id, ...rest) => {
		const [, , isQuiet] = rest;
		const isCatchingUp = id === "1101" && isQuiet && "flag" in request && request.flag === "1";
		if (id !== "1104" && !isCatchingUp) asked.push({ id, request });
		send(request, id, ...rest);
	});
	clock.set();
	stored.forget();
	log.clear();
	DataManager.uid = `newcomer ${++newcomers}`;
	emptyStage();
	await has("");
});
afterEach(async () => {
	await answered();
	vi.restoreAllMocks();
	expect(log.errors()).toEqual([]);
});

export const host = SceneManager.getTopLayer();
export const player = DataManager.roleBaseInfo;
export const screen = (): Node => SceneManager.getCurLayer() as Node;
export const account = (): Account => accountOf(DataManager.uid);

// ---- what he does

export async function settled(): Promise<void> {
	await answered();
	frames(0.3);
}

/** Some of the player's numbers, or anything else of his record. */
export type Change = Partial<PlayerRecord["roleinfo"]> | ((record: PlayerRecord) => unknown);

/** Gives the player what a reward string names, changes his record, and tells the client. */
export async function has(goods: string, change: Change = {}): Promise<PlayerRecord> {
	const { role } = account();
	grant(account(), goods);
	if (typeof change === "function") change(role);
	else Object.assign(role.roleinfo, change);
	// A level that is given is no level that he has risen to.
	player.level = 0;
	SceneManager.UpdateRoleBaseInfo("1");
	await settled();
	asked = [];
	return role;
}

export async function visit(id: number): Promise<void> {
	SceneManager.showLayer(id);
	await settled();
	frames(1.4);
	asked = [];
}

/** Taps one after the other, and waits for what comes of it. */
export async function press(root: Node | null, ...names: string[]): Promise<void> {
	for (const name of names) tap(root as Node, name);
	await settled();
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

// ---- what he sends, and what becomes of it

export const sent = (): string[] => asked.map(({ id }) => id);
export const requestsOf = (msgId: number): object[] =>
	asked.flatMap(({ id, request }) => (id === String(msgId) ? request : []));

/** The server answers the next request of this id with a code. */
export function refuseNext(msgId: number, code: number): void {
	const honest = handlers.get(msgId) ?? expect.unreachable();
	handlers.set(msgId, () => {
		handlers.set(msgId, honest);
		return code;
	});
}

export { loseNext, loseNextReply } from "./player";

/** Nothing reaches the server while `act` runs. */
export async function offline(act: () => Promise<void>): Promise<void> {
	DataManager.serverUrl = "http://127.0.0.1:1";
	await act();
	DataManager.serverUrl = server.url;
	await caughtUp();
}

// ---- what he sees

export const shownIn = (node: Node | null | undefined): Node[] =>
	node?.visible ? [node, ...node.children.flatMap(shownIn)] : [];

/** What can be read in a node; without one, everywhere: tips and rewards too. */
export const texts = (root: Node | null | undefined = director.scene): string[] =>
	shownIn(root).flatMap((node) => (node instanceof Text && node.text) || []);
export const says = (root: Node | null, name: string): string => find(root as Node, name, Text).text;
export const shows = (root: Node | null, name: string): boolean => isShown(find(root as Node, name, Widget));

/** Tips and gains, the newest last. */
export const overAll = (): Node[] => director.scene?.children.filter(({ depth }) => depth === TIPS_DEPTH) ?? [];
export const told = (): string => texts(overAll().at(-1) ?? null).join(" ");

export const list = (): RowList<unknown> =>
	shownIn(screen()).find((node) => node.name === "list" && isShown(node)) as RowList<unknown>;

/** Scrolls through the list until the row of this name stands in the middle; null when there is none. */
export function rowOrNull(name: string): Node | null {
	const rows = list();
	for (let index = 0; index < rows.entries.length; index++) {
		rows.centerRow(index);
		const row = rows.cellAtIndex(index) as Node;
		if (says(row, "lb_name") !== name) continue;
		frames(0.1);
		return row;
	}
	return null;
}
export const row = (name: string): Node => rowOrNull(name) ?? expect.unreachable(`no row "${name}"`);
