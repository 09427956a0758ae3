/** All in which a sale of heroes differs from one of their fragments. */
import { ITEM_TYPE } from "#cfg/item-type";
import { Aguaji_zhenrong_icon_zhenrong_jinbi_png, icon_daibi_jianghun_png } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import {
	getTankChipSellList,
	getTankSellList,
	isPreciousHero,
	isPreciousStack,
	neededOf,
	priceOfHero,
	priceOfStack,
	questionsBeforeParting,
} from "#model/heroes/hero-lists";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { getItemByIdAndType } from "#model/items";
import type { RoleTank, RoleTankChip } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_sell_tank, MSG_sell_tankChip } from "#msg/sell";
import { SELL_CONFIRM } from "#ui/equipment/args";
import { UI_Tools } from "#ui/framework/ui-tools";
import { SELL_TYPE } from "#ui/widgets/choice-list";
import type { Candidate } from "#ui/widgets/choice-row";

/**
 * One thing that can be ticked for sale, a single hero or a whole stack of fragments. `owned`
 * leads back to the record behind it.
 */
export interface Ware extends Candidate {
	/** The record's own. */
	owned: RoleTank | RoleTankChip;
	/** As the request names it. */
	entry: string;
	isPrecious: boolean;
}

/**
 * Number and label come from the same value, so the price shown for a ware cannot differ from the
 * worth it carries.
 */
const priced = (worth: number) => ({ worth, price: makeStr(STRID.JG, UI_Tools.getNumString(worth)) });

/**
 * `question` is handed in because the function that finds it is prepared once for the whole list.
 * It is undefined when nothing needs asking.
 */
function heroWare(hero: RoleTank, question?: string): Ware {
	return {
		owned: hero,
		id: hero.id,
		entry: `${hero.id};`,
		question,
		isPrecious: isPreciousHero(hero),
		item: {
			type: ITEM_TYPE.TANK,
			name: hero.getFullName(),
			img: hero.getIconSrc(),
			quality: hero.getQuality(),
			isChip: false,
		},
		facts: [
			[STRID.DJM, hero.tankLevel],
			[STRID.TMM, hero.tankReformLevel],
			[STRID.JJM, TankManager.getRankText(hero)],
		],
		...priced(priceOfHero(hero)),
	};
}

/**
 * Returns a list so that `flatMap` can drop a stack whose item is not found. A stack is sold only
 * as a whole: 12 fragments of 280042 give the entry "280042,12;", while a hero's entry is just its
 * id and the semicolon.
 */
function stackWares(stack: RoleTankChip): Ware[] {
	const { tankChipId, tankChipNum } = stack;
	const item = getItemByIdAndType(ITEM_TYPE.TANK_PIECE, tankChipId);
	if (!item) return [];
	const ware: Ware = {
		owned: stack,
		id: String(tankChipId),
		entry: `${tankChipId},${tankChipNum};`,
		question: HeroRosterManager.isHeroLockedByRoster(tankChipId) ? STRID.GWJSPHMCSD : undefined,
		isPrecious: isPreciousStack(stack),
		item,
		units: tankChipNum,
		facts: [[STRID.SLM, `${tankChipNum}/${neededOf(stack)}`]],
		...priced(priceOfStack(stack)),
	};
	return [ware];
}

/**
 * Both entries have the same shape, so code that has picked one by its sale type can go on without
 * asking which it is. A new member has to be given to both.
 */
export const SALES = {
	[SELL_TYPE.TANK]: {
		look: { sale: SELL_TYPE.TANK, title: STRID.CSHWJ, currency: Aguaji_zhenrong_icon_zhenrong_jinbi_png },
		wares(): Ware[] {
			// Called once, before the heroes are mapped; the one function it returns then answers
			// for each of them.
			const questionOf = questionsBeforeParting();
			return getTankSellList().map((hero) => heroWare(hero, questionOf(hero)));
		},
		message: MSG_sell_tank,
		goods: ITEM_TYPE.TANK,
		warning: SELL_CONFIRM.TANK,
		// Tells whether parting with these heroes would break a task of the collection.
		endsBonus: (ids: string[]): boolean => HeroRosterManager.isBreakRosterTaskByCostHeros(ids),
		texts: { sold: STRID.WJCSCG, failed: STRID.WJCSSB },
	},
	[SELL_TYPE.TANKCHIP]: {
		look: { sale: SELL_TYPE.TANKCHIP, title: STRID.CSWJSUIP, currency: icon_daibi_jianghun_png },
		wares: (): Ware[] => getTankChipSellList().flatMap(stackWares),
		message: MSG_sell_tankChip,
		goods: ITEM_TYPE.TANK_PIECE,
		warning: SELL_CONFIRM.TANKCHIP,
		// Fragments answer no whatever the ids are, so their sale brings up no such case.
		endsBonus: (): boolean => false,
		texts: { sold: STRID.WJSPYL, failed: STRID.WJSPSB },
	},
};

/**
 * Derived from the keys, so another kind of sale added to `SALES` is accepted by this type as
 * well.
 */
export type TankSellType = keyof typeof SALES;
