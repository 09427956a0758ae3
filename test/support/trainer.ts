/** The newcomer at the pages on which one hero grows. */
import { beforeEach, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { TankEntry } from "#cfg/messages.gen";
import { find, isShown, type Node, Text } from "#kit";
import { lineupHeroes } from "#model/lineup/order";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs } from "#ui/lineup/args";
import { GrowthPage } from "#ui/widgets/growth-page";
import { Tips } from "#utils/tips";
import type { PlayerRecord } from "../../server/accounts";
import { grant } from "../../server/goods";
import { account, has, overAll, player, shownIn, texts, tips, visit } from "./newcomer";
import { answered, frames, tap } from "./player";

// They are kept off the screen, where the gains float.
beforeEach(() => {
	for (const teller of [UI_Tools, Tips])
		vi.spyOn(teller, "showTips").mockImplementation((text) => void tips.push(text));
});

export { orders, tips } from "./newcomer";

export interface Start {
	/** Beside the lead; without it the lead himself grows. */
	kind?: number;
	hero?: TankEntry;
	role?: Partial<PlayerRecord["roleinfo"]>;
	/** A reward string. */
	owns?: string;
}

export const hub = (): Node => SceneManager.getLayer(LAYER_ID.ZHENRONG);
export const page = (): Node => shownIn(hub()).find((node) => node instanceof GrowthPage && isShown(node)) as Node;
export const says = (name: string, root = page()): string => find(root, name, Text).text;
export const floating = (): string[] => overAll().flatMap((line) => texts(line));
export const held = (itemId: number): number => player.getItemNumByItemId(itemId);

/** At level 80 with a million coins, on this page. */
export async function train(pageId: number, { kind, hero: growth, role, owns = "" }: Start = {}) {
	const record = account().role;
	if (kind) grant(account(), `1,${kind},1;`);
	const hero = Object.assign(record.roletank.at(kind ? -1 : 0) as Required<TankEntry>, growth);
	if (kind) record.rolematrix.Site2 = hero.id;
	await has(owns, { level: 80, coin: 1_000_000, ...role });
	Object.assign(lineupArgs, { pageId, heroIdx: lineupHeroes().findIndex(({ id }) => id === hero.id) });
	await visit(LAYER_ID.ZHENRONG);
	return { account: account(), hero };
}

/** Taps, and waits for all answers and what is drawn from them, but for nothing that floats. */
export async function press(name: string, root = page()): Promise<void> {
	tap(root, name);
	await answered();
	frames(0.05);
}
