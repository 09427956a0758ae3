/** All in which the tabs for decomposing and for rebirth differ. */
import { MSG_STATE_ERROR, MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { QUALITY_NAME } from "#cfg/hero-kinds";
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { getItemByIdAndType } from "#model/items";
import { rowValues } from "#model/lineup/candidates";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import type { RoleTreasure } from "#model/record/role-treasure";
import type { RoleWeapon } from "#model/record/role-weapon";
import * as Bin from "#model/recycle/candidates";
import { TankManager } from "#model/tank/tank-manager";
import { WeaponManager } from "#model/treasure/weapon-manager";
import * as Msg from "#msg/recycle";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { towerShopArgs, YZGQSHOP_PAGE } from "#ui/tower/args";
import { FLAG } from "./args";
import type { Thing } from "./stand";
import { bannerAtOnce, type Granted, inTwoSteps, treasuresReturned } from "./ways";

/** What the player holds of the thing that a tab is about, and where he spends it. */
interface Purse {
	type: ItemType;
	/**
	 * 0 for kinds that are told apart by their type alone, such as the ingots below.
	 */
	id: number;
	/** In place of the plain number. */
	write?: (held: number) => string;
	shop?: { name: string; guide?: string; open(): void };
}

/**
 * The pages read their differences from this object instead of branching on the type of tab.
 */
export interface BinTab<T extends Thing = Thing> {
	helpId: number;
	note: string;
	purse?: Purse;
	/** What was chosen stays on its stand after the result. */
	keepsChoice?: boolean;
	/**
	 * A function, not a list, because what the player holds changes with each result.
	 */
	candidates(): T[];
	/** The tip when there are none. */
	ifNone(): string;
	/**
	 * `free` releases the button that was held for the request; `granted` is for the success.
	 */
	send(chosen: readonly T[], granted: Granted, free: () => void): void;
}

/**
 * Narrowed to heroes and equipment, so a tab for treasures or banners can't be declared as one for
 * decomposing.
 */
export interface DecomposeTab<T extends RoleTank | RoleEquip = RoleTank | RoleEquip> extends BinTab<T> {
	/** What auto-add takes, and the tip when that is nothing. The picker may still have something. */
	autoAdd(): [T[], ifNone: string];
	/** The tip for empty stands. */
	addFirst: string;
}

type Fact = readonly [caption: string, value: string | number];

export interface RebirthTab<T extends Thing = Thing> extends BinTab<T> {
	/**
	 * `RebirthPage` has five rows and drops whatever comes after them.
	 */
	facts(thing: T): Fact[];
	/** With `ifShort` the page itself refuses whoever has too little. */
	price(thing: T): { type: ItemType; id: number; num: number; ifShort?: string };
	/** Whoever doesn't come back as he was is asked about first; "" for the others. */
	question?(thing: T): string;
}

/**
 * Names the quality one above the given number: for 4, the entry at index 5.
 */
const noHeroBelow = (quality: number): string => makeStr(STRID.DQMYSP, textOf(QUALITY_NAME[quality + 1]));
/** The player's levels from which the picker's tip, and auto-add, reach one quality higher. */
const HIGHER_FROM = { TIP: 30, AUTO_ADD: 999 };

/**
 * The size is taken from the list itself, so the two can't disagree in the message.
 */
const several = (list: readonly Thing[]): Msg.Several => ({ size: list.length, list });
/**
 * Takes the first thing and ignores the rest, as a rebirth is for one at a time.
 */
const one = ([thing]: readonly Thing[]): Msg.One => ({ id: thing?.id ?? "" });

const heroes: DecomposeTab<RoleTank> = {
	helpId: HELP_ID.TKFJ,
	note: STRID.FJXZYB,
	addFirst: STRID.QTJWJ,
	purse: {
		type: ITEM_TYPE.JIANGHUN,
		id: 0,
		shop: {
			name: STRID.HSZSJSD,
			guide: GUIDE_BTN_NAME.DECOMPSE_SHENJIANG_SHOP,
			open: () => SceneManager.showLayer(LAYER_ID.SHENJIANGSHOP),
		},
	},
	candidates: Bin.getTankBreakDownList,
	// Worked out at each call, because the limit moves with the player's level.
	ifNone: () => noHeroBelow(Bin.qualityLimit(HIGHER_FROM.TIP)),
	autoAdd() {
		// `ifNone` passes 30 here and this passes 999, so at the same level the two tips can speak
		// of different qualities.
		const limit = Bin.qualityLimit(HIGHER_FROM.AUTO_ADD);
		// Tells two empty results apart. If some hero is below the limit, auto-add has passed over
		// him and the tip says so in its own words; otherwise there is no such hero at all.
		const isNeeded = Bin.getTankBreakDownList().some((hero) => hero.getQuality() < limit);
		return [Bin.getAutoAddHeroes(limit), isNeeded ? STRID.HSZZDWJ : noHeroBelow(limit)];
	},
	send: inTwoSteps({
		preview: Msg.MSG_break_tank_list,
		confirmation: Msg.MSG_break_tank,
		argsOf: several,
		title: STRID.WJFJ,
		refusals: { [MSG_STATE_ERROR]: STRID.WJFJSB },
		changes: [ITEM_TYPE.TANK],
	}),
};

const equipment: DecomposeTab<RoleEquip> = {
	helpId: HELP_ID.ZBFJ,
	note: STRID.FJXZSZ,
	addFirst: STRID.QTJSZ,
	purse: {
		type: ITEM_TYPE.FAME,
		write: UI_Tools.getNumString,
		id: 0,
		shop: {
			name: STRID.HSZSZSD,
			open() {
				// Set before the layer is shown, so that the shop opens on its goods.
				towerShopArgs.CUR_MENU = YZGQSHOP_PAGE.GOODS;
				SceneManager.showLayer(LAYER_ID.TOWERSHOP);
			},
		},
	},
	candidates: Bin.getEquipBreakDownList,
	ifNone: () => STRID.DQMYCS,
	// The same distinction as for heroes, but without a quality limit: either there are pieces
	// that auto-add doesn't take, or there are none.
	autoAdd: () => [Bin.getAutoAddEquipment(), Bin.getEquipBreakDownList().length > 0 ? STRID.HSZZDSZ : STRID.DQMYCS],
	send: inTwoSteps({
		preview: Msg.MSG_break_equip_list,
		confirmation: Msg.MSG_break_equip,
		argsOf: several,
		title: STRID.ZBFJ,
		refusals: { [MSG_STATE_ERROR]: STRID.ZBFJSB },
		changes: [ITEM_TYPE.EQUIP],
	}),
};

/**
 * Shared by the rebirths that are paid in ingots. The rewards pop-up already compares the cost
 * with what is held; the refusal here covers the case where the reply to the request says that
 * ingots are lacking.
 */
const FOR_INGOTS = { argsOf: one, cost: Bin.REBIRTH_COST, refusals: { [MSG_STATE_LOSE_INGOT]: STRID.YBAOBT } };
/**
 * The price is the same for every thing, so the argument is left out. Without `ifShort` the page
 * lets the player go on to the preview even with too few ingots.
 */
const ingots = () => ({ type: ITEM_TYPE.YUANBAO, id: 0, num: Bin.REBIRTH_COST });

const hero: RebirthTab<RoleTank> = {
	helpId: HELP_ID.TKCSH,
	note: STRID.CSWJZY,
	candidates: Bin.getTankRebornList,
	ifNone: () => STRID.DQMYWJ,
	facts: (it) => [
		[STRID.DJM, it.tankLevel],
		[STRID.TPM, it.tankBreakthrough],
		[`${STRID.SHZDJ}:`, makeStr(STRID.NJ, it.tankReformLevel)],
		[`${STRID.DQSHZDJ}:`, it.tankReformInfo],
		[STRID.JJM, TankManager.getRankText(it)],
	],
	price: ingots,
	question(it) {
		// Compared with the hero's present kind: if they are equal he comes back as he was and no
		// question is asked. If they differ, the question names both, first the present one and
		// then the new one.
		const kind = Bin.rebornKindOf(it);
		const nameOf = (id: number): string => getItemByIdAndType(ITEM_TYPE.TANK, id)?.name ?? "";
		return kind === it.tankID ? "" : makeStr(STRID.REBORN_AS, nameOf(it.tankID), nameOf(kind));
	},
	send: inTwoSteps({
		...FOR_INGOTS,
		preview: Msg.MSG_reborn_tank_list,
		confirmation: Msg.MSG_reborn_tank,
		title: STRID.WJCS,
		changes: [ITEM_TYPE.TANK, ITEM_TYPE.TANK_PIECE, ITEM_TYPE.RUNE, ITEM_TYPE.RUNE_PIECE],
	}),
};

/**
 * Has no `question`, so the page goes straight on to the request. Beyond the shared settings it
 * passes `more` for what is particular to treasures.
 */
const treasure: RebirthTab<RoleTreasure> = {
	helpId: HELP_ID.BWCSH,
	note: STRID.CSFHDL,
	candidates: Bin.getTreasureRebornList,
	ifNone: () => STRID.DQMYFH,
	facts: (it) => [
		[`${STRID.QH}:`, it.treasureStrengthLevel],
		[STRID.JLM, it.treasureRefiningLevel],
	],
	price: ingots,
	send: inTwoSteps({
		...FOR_INGOTS,
		preview: Msg.MSG_reborn_treasure_list,
		confirmation: Msg.MSG_reborn_treasure,
		title: STRID.BWCS,
		changes: [ITEM_TYPE.TREASURE],
		more: treasuresReturned,
	}),
};

/**
 * Serves as both the purse and the base of the price, so the amount shown as held and the amount
 * asked for are of the same item.
 */
const STONES = { type: ITEM_TYPE.ITEM, id: Bin.REBIRTH_STONE };

/**
 * Unlike the other two rebirths this one has no preview messages and is paid in stones, and the
 * banner stays on the stand afterwards.
 */
const banner: RebirthTab<RoleWeapon> = {
	helpId: HELP_ID.WEAPONREBORN,
	note: STRID.HSZJQSM,
	purse: STONES,
	keepsChoice: true,
	candidates: Bin.getWeaponRebornList,
	ifNone: () => STRID.DQMYFHJQ,
	// The level comes last, so it has a row only while `rowValues` gives four entries or fewer.
	facts: (it) => [
		...rowValues(it).map(([name, value]): Fact => [`${name}:`, value]),
		[STRID.DJM, it.weaponProductionLevel],
	],
	// The number depends on the banner. `ifShort` makes the page do the check: at a price of 30
	// with 20 held it shows the tip and sends nothing.
	price: (it) => ({ ...STONES, num: WeaponManager.getRebornStoneNum(it), ifShort: STRID.CSDSLBZ }),
	send: bannerAtOnce,
};

/**
 * A tab for one kind fits this wider type only because the members taking a `T` are written as
 * methods, whose parameters TypeScript compares loosely. The compiler therefore won't notice a
 * thing handed to the wrong tab; pages must pass back only what came from the same tab's
 * candidates.
 */
export const DECOMPOSE_TABS: Readonly<Record<number, DecomposeTab>> = {
	[FLAG.TANKBREAKDOWN]: heroes,
	[FLAG.EQUIPMENTBREAKDOWN]: equipment,
};
/**
 * `RecycleBin` looks here after `DECOMPOSE_TABS`, so a type must not be in both: the decomposing
 * tab would win.
 */
export const REBIRTH_TABS: Readonly<Record<number, RebirthTab>> = {
	[FLAG.TANKREBORN]: hero,
	[FLAG.TREASUREREBORN]: treasure,
	[FLAG.WEAPONREBORN]: banner,
};
