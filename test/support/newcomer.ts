/** Somebody new for every test, alone in a new world with all its features: level 46, VIP 4, 2,350 ingots. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import { markers } from "#cfg/switches";
import { director, find, isShown, log, type Node, Text, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { emptyStage } from "#ui/exhibits";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { SPREAD } from "#utils/spread";
import { type Account, accountOf, FILLED, type PlayerRecord, stored } from "../../server/accounts";
import { clock, dayOf } from "../../server/clock";
import { weighHeroes } from "../../server/fights/fight";
import { grant } from "../../server/goods";
import type { Listening } from "../../server/listen";
import { forget } from "./noted";
import { answered, frames, inSight, logIn, noMishaps, tap, until } from "./player";

/** The server's, as the client has met it; 0 before a player's first record. */
let day = 0;
const TIPS_DEPTH = 10_000;

let server: Listening;
let players = 0;

beforeAll(async () => {
	server = await logIn("newcomer");
});
afterAll(() => server.close());
beforeEach(async () => {
	clock.set();
	stored.forget();
	log.clear();
	// He has been shown what to do after a defeat.
	markers.g_LoseGuide1 = markers.g_LoseGuide2 = 1;
	await playAs(`newcomer ${++players}`);
});
afterEach(async () => {
	await answered();
	noMishaps();
	vi.restoreAllMocks();
	expect(log.errors()).toEqual([]);
});

export const host = SceneManager.getTopLayer();
export const player = DataManager.roleBaseInfo;
export const screen = (): Node => SceneManager.getCurLayer() as Node;
export const account = (): Account => accountOf(DataManager.uid);

// ---- who he is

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
	await dayTurned();
	forget();
	return role;
}

/** Another player of this world: as strong and as far as the filled one, or the lead alone on his first day. */
export function newPlayer(kind: "veteran" | "beginner", info: Partial<PlayerRecord["roleinfo"]> = {}): Account {
	const one = accountOf(`${kind} ${++players}`);
	if (kind === "veteran") {
		const { role, lastId } = structuredClone(accountOf(FILLED));
		Object.assign(one, { role, lastId });
		role.roleinfo.waitforinfo = "";
	} else one.role.rolematrix.Site2 = "";
	Object.assign(one.role.roleinfo, info);
	weighHeroes(one);
	return one;
}

async function playAs(uid: string): Promise<void> {
	DataManager.uid = uid;
	day = 0;
	emptyStage();
	await has("");
}

// ---- what he does

export async function settled(): Promise<void> {
	await answered();
	frames(0.3);
}

/** Goes to a screen, if need be as another player. */
export async function visit(id: number, as?: Account): Promise<void> {
	if (as) await playAs(as.uid);
	SceneManager.showLayer(id);
	await settled();
	frames(1.4);
	forget();
}

/** Time passes; the client learns of it as it would after a sleep. */
export async function wait(milliseconds: number): Promise<void> {
	clock.advance(milliseconds);
	SceneManager.UpdateRoleBaseInfo("1", undefined, undefined, true);
	await settled();
	frames(1.1);
	await dayTurned();
}

/** On to the next time that the clocks of this machine show so; the client is told. */
export async function atHour(hour: number, minute = 0, second = 0): Promise<void> {
	const next = new Date(clock.now());
	if (next.setHours(hour, minute, second, 0) < clock.now()) next.setDate(next.getDate() + 1);
	await wait(next.getTime() - clock.now());
}

/** Some screens ask again when an hour begins, at the latest when the players' spread is over. */
export async function hourTurned(): Promise<void> {
	frames(SPREAD + 2);
	await settled();
}

/** After midnight what stands open asks again, at the latest when the players' spread is over. */
async function dayTurned(): Promise<void> {
	const today = dayOf(clock.now());
	if (day !== today && day !== 0) await hourTurned();
	day = today;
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

/** Watches a fight to its end, taps the result away, and gives what that said. */
export async function sitThroughFight(): Promise<string[]> {
	await until("the fight's result", () => {
		frames(0.5);
		return SceneManager.isFight && host.popUps.some((popUp) => texts(popUp).length > 0);
	});
	frames(4);
	const words = host.popUps.flatMap((popUp) => texts(popUp));
	touches.tap(director.width / 2, 20);
	frames(0.5);
	await settled();
	frames(1.2);
	return words;
}

// ---- what he sends, and what becomes of it

// Since he last got something or came to a screen.
export { orders, requestsOf, sent, tips } from "./noted";
export { holdNextReply, loseNext, loseNextReply, offline, refuseNext, refusing, silent } from "./player";

// ---- what he sees

export const shownIn = inSight;

/** What can be read in a node; without one, everywhere: tips and rewards too. */
export const texts = (root: Node | null | undefined = director.scene): string[] =>
	shownIn(root).flatMap((node) => (node instanceof Text && node.text) || []);
export const says = (root: Node | null, name: string): string => find(root as Node, name, Text).text;
export const shows = (root: Node | null, name: string): boolean => isShown(find(root as Node, name, Widget));

/** Tips and gains, the newest last. */
export const overAll = (): Node[] => director.scene?.children.filter(({ depth }) => depth === TIPS_DEPTH) ?? [];
export const told = (): string => texts(overAll().at(-1) ?? null).join(" ");

/** Of the screen, or of another node. */
export const list = <Entry = unknown>(root = screen()): RowList<Entry> =>
	shownIn(root).find((node) => node.name === "list" && isShown(node)) as RowList<Entry>;

/** The row of this number, once it has flown in and stands in the middle. */
export function rowAt(index: number, root = screen()): Node {
	list(root).centerRow(index);
	frames(1);
	return list(root).cellAtIndex(index) as Node;
}

/** Scrolls through the list until the row that says so stands in the middle; null when there is none. */
export function rowOrNull(words: string, label = "lb_name"): Node | null {
	const rows = list();
	for (let index = 0; index < rows.entries.length; index++) {
		rows.centerRow(index);
		const row = rows.cellAtIndex(index) as Node;
		if (says(row, label) !== words) continue;
		frames(0.1);
		return row;
	}
	return null;
}
export const row = (words: string, label?: string): Node =>
	rowOrNull(words, label) ?? expect.unreachable(`no row "${words}"`);
