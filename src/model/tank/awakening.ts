/** The older awakening: stars of ten steps, and items that are composed from others. */
import { ATTRI_TYPE } from "#cfg/attributes";
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { getIconPath } from "#cfg/res";
import { entries, int, type RowId } from "#cfg/table";
import { makeStr, STRID, type TextId } from "#cfg/texts";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { TANKTYPE_ID } from "./kinds";
import { MAX_LEGENDARY_LEVEL } from "./legendary";
import { TankLookups } from "./lookups";
import { runeOf, TankRankSteps, wornEntries } from "./rank-steps";

export interface AwakenInfo {
	/** What the hero has to wear: "place,item". */
	equipArr: string[];
	awakeNum: number;
	/** Spare heroes of the kind. */
	tankNum: number;
	costCoin: number;
	rewardAttr: string;
	levelLimit: number;
}

export interface AwakenStarLevel {
	star: number;
	level: number;
}

export interface AwakenAddAttrText {
	toLevel: string;
	addAttr?: string;
}

export interface AwakenTalent {
	name: string;
	desc: string;
}

interface Material {
	materialId: string;
	materialNum: number;
}

export interface AwakeItemInfo {
	itemid: string;
	name: string;
	desc: string;
	quality: string;
	/** What composing one costs. */
	coin: number;
	splitsoul: string;
	buysoul: string;
	img: string;
	attr: { attack?: number; blood?: number; defense?: number };
	material: Material[];
	/** Where it is to be had: a kind of way, and an id. */
	getPath: [string, string | 0][];
}

export interface PropPreviewEntry {
	baseLevel: number;
	itemArr: string[];
}

export interface NeedItem {
	type: ItemType;
	id: number;
	num: number;
}

/** What keeps a hero from his next step. */
export type AwakenLack = "level" | "coin" | "pills" | "copies" | "items";

/** How many steps the preview of the items shows. */
export const PROPPREVIEW_CELLNUM = 5;
const STEPS_OF_A_STAR = 10;
export const AWAKE_PILL = 70009;

const ATTRIBUTES: Readonly<Record<string, keyof AwakeItemInfo["attr"]>> = { 1: "attack", 2: "blood", 5: "defense" };

/** Attack, defence and life rise by the same percentage. */
const RISES_ALL = [ATTRI_TYPE.ATTACK_INCREACE, ATTRI_TYPE.DEFENCE_INCREACE, ATTRI_TYPE.HP_INCREACE];
const SINGLE_RISES: Readonly<Record<number, TextId>> = {
	[ATTRI_TYPE.ATTACK]: "GJEWZJ",
	[ATTRI_TYPE.HP]: "SMEWZJ",
	[ATTRI_TYPE.DEF]: "FYEWZJ",
};

const pairsOf = (list: string): [string, string][] =>
	entries(list).map((entry) => {
		const [id = "", value = ""] = entry.split(",");
		return [id, value];
	});

function rewardText(reward: string): string | undefined {
	const pairs = pairsOf(reward);
	const value = pairs[0]?.[1] ?? "";
	if (RISES_ALL.every((id, i) => int(pairs[i]?.[0]) === id)) return makeStr(STRID.GJFYSM, value);
	const text = pairs.length === 1 ? SINGLE_RISES[int(pairs[0]?.[0])] : undefined;
	return text && makeStr(STRID[text], value);
}

/** How many awake items of each kind are in the bag, to be used up in a calculation. */
function stockOfItems(): Map<string, number> {
	return new Map(session.roleBaseInfo.awakeItemList.map(({ awakeId, awakeNum }) => [String(awakeId), awakeNum]));
}

/** What becomes of an item's materials when everything that is missing is composed, too. */
interface Composition {
	coin: number;
	/** Taken from the bag. */
	used: Material[];
	/** False when something is missing that consists of nothing. */
	isPossible: boolean;
}

function compose(item: AwakeItemInfo, stock: Map<string, number>): Composition {
	const result: Composition = { coin: item.coin, used: [], isPossible: item.material.length > 0 };
	const queue = [...item.material];
	// The list grows while it is walked.
	for (const { materialId, materialNum } of queue) {
		const have = stock.get(materialId) ?? 0;
		const taken = Math.min(have, materialNum);
		const lack = materialNum - taken;
		if (lack > 0) {
			const material = TankAwakening.getBaseAwakeItemInfo(materialId);
			result.coin += lack * (material?.coin ?? 0);
			if (!material?.material.length) result.isPossible = false;
			else queue.push(...material.material.map((part) => ({ ...part, materialNum: part.materialNum * lack })));
		}
		if (taken > 0) result.used.push({ materialId, materialNum: taken });
		stock.set(materialId, have - taken);
	}
	return result;
}

/** Composing one item out of the bag as it is; null for an item that no table knows. */
export function composeAwakeItem(itemId: RowId): Composition | null {
	const item = TankAwakening.getBaseAwakeItemInfo(itemId);
	return item && compose(item, stockOfItems());
}

/** One entry for each thing. */
function merged(needs: readonly NeedItem[]): NeedItem[] {
	const sums = new Map<string, NeedItem>();
	for (const need of needs) {
		const key = `${need.type} ${need.id}`;
		sums.set(key, { ...need, num: need.num + (sums.get(key)?.num ?? 0) });
	}
	return [...sums.values()];
}

/** What the hero's next step takes; null after the last one, and for heroes who rise by legendary ranks. */
export function nextStep(hero: RoleTank): AwakenInfo | null {
	if (TankRankSteps.risesByLegendaryRanks(hero)) return null;
	const type = hero.isLead() ? TANKTYPE_ID.LEAD : int(hero.getBaseInfo()?.Tanktype);
	return TankAwakening.getAwakenInfo(hero.tankwakeLevel, type);
}

/** The others of his kind whom all his further steps take. */
export const copiesToAwaken = (hero: RoleTank): number =>
	hero.isLead() || TankRankSteps.risesByLegendaryRanks(hero)
		? 0
		: session.getBaseAwakeInfoById
				.all()
				.filter(({ level }) => int(level) >= hero.tankwakeLevel && int(level) < MAX_LEGENDARY_LEVEL)
				.reduce((copies, { tanknum }) => copies + int(tanknum), 0);

export const TankAwakening = {
	/** What a step takes. `tankType`: 0 for the lead. */
	getAwakenInfo(level: RowId, tankType: RowId): AwakenInfo | null {
		const step = session.getBaseAwakeInfoById(level);
		// The last row only says what a hero is who has taken all steps.
		if (!step || int(level) >= MAX_LEGENDARY_LEVEL) return null;
		const isLead = int(tankType) === TANKTYPE_ID.LEAD;
		return {
			equipArr: wornEntries(isLead ? step.rolematerial : step.itemmaterial),
			awakeNum: int(isLead ? step.roleawakenum : step.awakenum),
			tankNum: isLead ? 0 : int(step.tanknum),
			costCoin: int(step.coin),
			rewardAttr: step.reward,
			levelLimit: int(step.itemlevelup),
		};
	},

	getAwakenStarAndLevel: (level: number): AwakenStarLevel => ({
		star: Math.trunc(level / STEPS_OF_A_STAR),
		level: level % STEPS_OF_A_STAR,
	}),

	/** The next step that gives something. Without any the text is empty. */
	getAwakenAddAttr(level: number): AwakenAddAttrText {
		const step = session.getBaseAwakeInfoById.all().find((row) => int(row.level) >= level && row.reward !== "0");
		if (!step) return { toLevel: "" };
		const toLevel = makeStr(STRID.SXZX, int(step.level) + 1);
		const addAttr = rewardText(step.reward);
		return addAttr === undefined ? { toLevel } : { toLevel, addAttr };
	},

	getAwakenTalentByAwakeLevel(level: number): AwakenTalent {
		const step = session.getBaseAwakeInfoById(level);
		if (!step) return { name: "", desc: "" };
		return {
			name: makeStr(STRID.SXTFN, TankAwakening.getAwakenStarAndLevel(level).star + 1),
			desc: makeStr(STRID.GJFYSM, pairsOf(step.reward)[0]?.[1] ?? ""),
		};
	},

	getBaseAwakeItemInfo(itemId: RowId): AwakeItemInfo | null {
		const row = session.getBaseAwakeEquipById(itemId);
		if (!row) return null;
		const { itemid, name, desc, quality, splitsoul, buysoul } = row;
		const gifts = pairsOf(row.value).flatMap(([id, value]) => {
			const attribute = ATTRIBUTES[id];
			return attribute ? [[attribute, int(value) || 0]] : [];
		});
		return {
			...{ itemid, name, desc, quality, splitsoul, buysoul },
			coin: int(row.coin),
			img: getIconPath(row.img),
			attr: Object.fromEntries(gifts),
			material: pairsOf(row.material)
				.filter(([id, count]) => id && count)
				.map(([materialId, count]) => ({ materialId, materialNum: int(count) })),
			getPath: row.tiaozhua.split(";").map((way) => {
				const [kind = "", id] = way.split(",");
				return [kind, id || 0];
			}),
		};
	},

	/** In coins. An item without materials cannot be composed and costs nothing. */
	getCoinOfOneKeyCompose(itemId: RowId): number {
		const item = TankAwakening.getBaseAwakeItemInfo(itemId);
		return item?.material.length ? compose(item, stockOfItems()).coin : 0;
	},

	/** What the next steps ask the hero to wear. */
	getPropPreviewInfo: (level: number, tankType: RowId): PropPreviewEntry[] =>
		Array.from({ length: PROPPREVIEW_CELLNUM }, (_, i) => level + i + 1).flatMap((baseLevel) => {
			const step = TankAwakening.getAwakenInfo(baseLevel, tankType);
			return step ? [{ baseLevel, itemArr: step.equipArr }] : [];
		}),

	/** The first thing that a hero lacks for his step; "items" when only they can be missing. */
	getAwakenLack(hero: RoleTank): AwakenLack {
		const { roleBaseInfo } = session;
		const { levelLimit = 0, costCoin = 0, awakeNum = 0, tankNum = 0 } = nextStep(hero) ?? {};
		if (hero.tankLevel < levelLimit) return "level";
		if (roleBaseInfo.coin < costCoin) return "coin";
		if (roleBaseInfo.getItemNumByItemId(AWAKE_PILL) < awakeNum) return "pills";
		return TankLookups.getTankMaterialNum(hero.id) < tankNum ? "copies" : "items";
	},

	/** What a step takes in all when everything missing is composed on the way; false when that can't be done. */
	isCanOneKeyAwake(seqId: string): false | NeedItem[] {
		const { roleBaseInfo } = session;
		const hero = TankLookups.getTankInfo(seqId);
		const step = hero && nextStep(hero);
		if (!step || TankAwakening.getAwakenLack(hero) !== "items") return false;

		const needs: NeedItem[] = [];
		const need = (type: ItemType, id: RowId, num: number): void => {
			if (num > 0) needs.push({ type, id: int(id), num });
		};
		need(ITEM_TYPE.ITEM, AWAKE_PILL, step.awakeNum);
		need(ITEM_TYPE.TANK, hero.tankID, step.tankNum);
		let coin = step.costCoin;
		const stock = stockOfItems();
		for (const entry of step.equipArr) {
			if (TankRankSteps.isHaveEquipAwakeItem(seqId, entry)) continue;
			const itemId = String(runeOf(entry));
			const have = stock.get(itemId) ?? 0;
			if (have > 0) {
				need(ITEM_TYPE.AWAKE_ITEM, itemId, 1);
				stock.set(itemId, have - 1);
				continue;
			}
			const item = TankAwakening.getBaseAwakeItemInfo(itemId);
			const composed = item && compose(item, stock);
			if (!composed?.isPossible) return false;
			coin += composed.coin;
			for (const { materialId, materialNum } of composed.used) need(ITEM_TYPE.AWAKE_ITEM, materialId, materialNum);
		}
		if (roleBaseInfo.coin < coin) return false;
		return merged([...needs, { type: ITEM_TYPE.COIN, id: 0, num: coin }]);
	},
};
