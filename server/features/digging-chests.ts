/** What a dig finds, and what a chest holds. */
import { ITEM_TYPE } from "#cfg/item-type";
import { accessor, int } from "#cfg/table";
import { BOX_ID, chestOf } from "#model/digging/digs";
import { type Chance, draw, weighted } from "../chance";
import { rewardString } from "../goods";

/** The rows of `pitpro`. */
export const LUCK = { FREE: 1, FIRST_OF_THE_DAY: 2, PAID: 3 } as const;
const luckOf = accessor("pitpro");

/** `worth`: ingots for one. */
type Find = readonly [kind: number, id: number, worth: number];

const { ITEM, COIN, RUNE_PIECE } = ITEM_TYPE;
const PLAIN: readonly Find[] = [
	[COIN, 0, 1 / 2000],
	[ITEM, 70018, 1.5],
	[ITEM, 70017, 0.75],
	[ITEM, 70014, 2.5],
];
const GOOD: readonly Find[] = [
	[ITEM, 70012, 5],
	[ITEM, 70015, 10],
	[ITEM, 70038, 5],
];
const FINE: readonly Find[] = [
	[ITEM, 70021, 40],
	[ITEM, 70016, 40],
	[ITEM, 70003, 50],
];
/** Of the jade runes; only for who can use them. */
const RUNES: readonly Find[] = [122021, 122022, 122023, 122024, 122025].map((id) => [RUNE_PIECE, id, 10]);

/** The prizes that `boxpro` names: one entry from each list, which share the pool's worth in ingots. */
const POOLS: Record<number, { worth: number; lists: readonly (readonly Find[])[]; hasRunes?: boolean }> = {
	1314: { worth: 20, lists: [PLAIN] },
	1315: { worth: 30, lists: [GOOD, PLAIN] },
	1316: { worth: 90, lists: [GOOD, GOOD, PLAIN], hasRunes: true },
	1317: { worth: 200, lists: [FINE, GOOD, GOOD, PLAIN], hasRunes: true },
	1318: { worth: 225, lists: [FINE, FINE, GOOD, GOOD, PLAIN], hasRunes: true },
};

/** `luck`: a value of `LUCK`. */
export function findChest(luck: number, chance: Chance): number {
	const { goldpro = "", silverpro = "", allpro = "" } = luckOf(luck) ?? {};
	const finer = [
		[BOX_ID.GOLD, goldpro],
		[BOX_ID.SILVER, silverpro],
	] as const;
	return weighted(finer, ([, share]) => int(share), int(allpro), chance)?.[0] ?? BOX_ID.COPPER;
}

export function contentsOf(boxId: number, usesRunes: boolean, chance: Chance): string {
	const chest = chestOf(boxId);
	const prize = weighted([1, 2, 3, 4] as const, (n) => int(chest[`pro${n}`]), int(chest.allpro), chance) ?? 1;
	const { worth = 0, lists = [], hasRunes } = POOLS[int(chest[`reward${prize}`])] ?? {};
	const finds: Find[] = [];
	for (const list of lists) {
		const unfound = (hasRunes && usesRunes && list === PLAIN ? RUNES : list).filter((find) => !finds.includes(find));
		finds.push(...draw(unfound, 1, chance));
	}
	return rewardString(finds.map(([kind, id, each]) => ({ kind, id, count: Math.round(worth / finds.length / each) })));
}
