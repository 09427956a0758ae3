/** A player at the pages on which one hero grows. */
import { afterAll, afterEach, beforeAll, beforeEach, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { TankEntry } from "#cfg/messages.gen";
import { director, find, isShown, type Node, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { lineupHeroes } from "#model/lineup/order";
import { NET } from "#net/net";
import { emptyStage } from "#ui/exhibits";
import { GrowthPage } from "#ui/framework/growth-page";
import { SceneManager } from "#ui/framework/scene-manager";
import { Tips } from "#ui/framework/tips";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs } from "#ui/lineup/args";
import "#ui/lineup/index";
import "#ui/growth/index";
import { type Account, accountOf } from "../server/accounts";
import { weighHeroes } from "../server/fight";
import { grant } from "../server/goods";
import type { Listening } from "../server/listen";
import { answered, frames, logIn, tap } from "./player";

/** What the player was told, and the ids of what he sent, refreshes aside. */
export const tips: string[] = [];
export const sent: string[] = [];

let server: Listening;
/**
 * Counted up by train, so that each call works on an account that no earlier test has grown.
 */
let players = 0;
beforeAll(async () => {
	server = await logIn("trainer");
});
afterAll(() => server.close());
beforeEach(() => {
	// The real method is taken before the spy stands in its place; read inside the mock, it would
	// be the mock itself and would call itself without end. The restore after each test lets the
	// next reading find the real one again.
	const { send } = NET;
	for (const teller of [UI_Tools, Tips])
		vi.spyOn(teller, "showTips").mockImplementation((text) => void tips.push(text));
	vi.spyOn(NET, "send").mockImplementation((data, id, ...rest) => {
		if (!id.startsWith("11")) sent.push(id);
		send(data, id, ...rest);
	});
});
afterEach(() => vi.restoreAllMocks());

export interface Start {
	/** Beside the lead; without it the lead himself grows. */
	kind?: number;
	hero?: TankEntry;
	role?: Partial<Account["role"]["roleinfo"]>;
	/** A reward string. */
	owns?: string;
}

export const hub = (): Node => SceneManager.getLayer(LAYER_ID.ZHENRONG);
export const top = SceneManager.getTopLayer;

/**
 * Goes down depth first and stops at a match, so an instance inside another of the same type is
 * not listed.
 */
function within<T extends Node>(root: Node, type: abstract new (...args: never[]) => T): T[] {
	return root.children.flatMap((child) => (child instanceof type ? [child] : within(child, type)));
}
export const page = (): Node => within(hub(), GrowthPage).find(isShown) as Node;
export const says = (name: string, root = page()): string => find(root, name, Text).text;
export const wordsIn = (root: Node): string[] => within(root, Text).map(({ text }) => text);
/** The lines that float over the screen. */
export const floating = (): string[] =>
	(director.scene?.children ?? []).filter(({ depth }) => depth === 10_000).flatMap(wordsIn);

/** Somebody new, at level 80 with a million coins, on this page. */
export async function train(pageId: number, { kind, hero: growth, role, owns = "" }: Start = {}) {
	DataManager.uid = `trainer ${++players}`;
	const account = accountOf(DataManager.uid);
	Object.assign(account.role.roleinfo, { level: 80, coin: 1_000_000 }, role);
	if (kind) grant(account, `1,${kind},1;`);
	// A hero just granted is the last of the list, and the lead is at 0. The growth below is
	// written straight onto this record, which the test gets back as `hero`.
	const hero = account.role.roletank.at(kind ? -1 : 0) as Required<TankEntry>;
	if (kind) account.role.rolematrix.Site2 = hero.id;
	Object.assign(hero, growth);
	grant(account, owns);
	// Follows the last change to hero and goods, so that the weights rest on what the test has
	// asked for.
	weighHeroes(account);

	emptyStage();
	top().removeAllLayers();
	frames(1);
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	// Waits for the refresh above: the client's lineup must already hold the new hero, or
	// findIndex gives -1.
	Object.assign(lineupArgs, { pageId, heroIdx: lineupHeroes().findIndex(({ id }) => id === hero.id) });
	SceneManager.showLayer(LAYER_ID.ZHENRONG);
	frames(1);
	// Emptied last, and in place: the tests hold these same arrays, and are to find in them only
	// what their own taps cause.
	tips.length = 0;
	sent.length = 0;
	return { account, hero };
}

/** Taps, and waits for all answers. */
export async function press(name: string, root = page()): Promise<void> {
	tap(root, name);
	await answered();
}

export const held = (itemId: number): number => DataManager.roleBaseInfo.getItemNumByItemId(itemId);
