/** Somebody new for every test of the mall, the shops and the bag: level 46, VIP 4, 2,350 ingots. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import { director, find, isShown, log, type Node, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { NET } from "#net/net";
import { emptyStage } from "#ui/exhibits";
import { features } from "#ui/features";
import type { RowList } from "#ui/framework/row-list";
import { SceneManager } from "#ui/framework/scene-manager";
import { type Account, accountOf } from "../server/accounts";
import { clock } from "../server/clock";
import { grant } from "../server/goods";
import type { Listening } from "../server/listen";
import { answered, frames, logIn, tap } from "./player";
import { standInScreens } from "./stand-ins";

let server: Listening;
let customers = 0;
const send = vi.spyOn(NET, "send");

await Promise.all(features.map((load) => load()));
standInScreens();
beforeAll(async () => {
	server = await logIn("customer");
});
afterAll(() => server.close());
beforeEach(async () => {
	clock.set();
	log.clear();
	DataManager.uid = `customer ${++customers}`;
	emptyStage();
	await has("");
});
afterEach(async () => {
	await answered();
	expect(log.errors()).toEqual([]);
});

export const host = SceneManager.getTopLayer();
export const screen = (): Node => SceneManager.getCurLayer() as Node;
export const account = (): Account => accountOf(DataManager.uid);

export async function settled(): Promise<void> {
	await answered();
	frames(0.7);
}

/** Gives the player things, changes his numbers, and tells the client. */
export async function has(goods: string, numbers: Partial<Account["role"]["roleinfo"]> = {}): Promise<void> {
	grant(account(), goods);
	Object.assign(account().role.roleinfo, numbers);
	SceneManager.UpdateRoleBaseInfo("1");
	await settled();
	send.mockClear();
}

export async function visit(id: number): Promise<void> {
	SceneManager.showLayer(id);
	await settled();
	frames(1);
	send.mockClear();
}

/** Taps one after the other, and waits for what comes of it. */
export async function press(root: Node, ...names: string[]): Promise<void> {
	for (const name of names) tap(root, name);
	await settled();
}

/** The same while the server cannot be reached. */
export async function offline(act: () => Promise<void>): Promise<void> {
	DataManager.serverUrl = "http://127.0.0.1:1";
	await act();
	DataManager.serverUrl = server.url;
}

/** The ids of the messages since the player last got something or came to a screen. */
export const sent = (): string[] => send.mock.calls.map(([, id]) => id).filter((id) => id !== "1104");

// ---- what he sees

const shownIn = (node: Node): Node[] => (node.visible ? [node, ...node.children.flatMap(shownIn)] : []);

/** Every text in sight, tips and rewards included. */
export const texts = (root: Node = director.scene as Node): string[] =>
	shownIn(root).flatMap((node) => (node instanceof Text ? node.text : []));
export const says = (root: Node, name: string): string => find(root, name, Text).text;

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
