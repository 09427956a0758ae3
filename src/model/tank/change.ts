/** What changing a hero into another one costs, and what a rebirth gives back of the runes. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { getItemListByStr, type ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { TankLegendary } from "./legendary";
import { runeOf, TankRankSteps, wornEntries } from "./rank-steps";

/** In ingots. */
export interface HeroChangeCost {
	/** Other heroes to choose from. */
	refreshCost: number;
	changeCost: number;
}

export interface RebirthRuneReturn {
	runeList: ItemRecord[];
	/** The same as a reward string. */
	rewardStr: string;
}

export const TankChange = {
	/** `campCount`: how many camps the new hero may come from. */
	getHeroChangeCostInfo(quality: RowId, campCount: RowId): HeroChangeCost {
		const price = session.getBaseTankChangeInfoById
			.all()
			.find((row) => int(row.quality) === int(quality) && int(row.country_num) === int(campCount));
		return { refreshCost: int(price?.price_refresh ?? 0), changeCost: int(price?.price_transform ?? 0) };
	},

	/** The runes that the hero wears and those of its former ranks, all but the latest, with their god pills. */
	getAllRuneCost(hero: RoleTank): RebirthRuneReturn {
		if (!TankRankSteps.risesByLegendaryRanks(hero)) return { runeList: [], rewardStr: "" };
		const type = hero.getBaseInfo()?.Tanktype ?? "";
		const ranks = session.getBaseAwakeInfoById
			.all()
			.slice(0, Math.max(0, hero.tankwakeLevel - 1))
			.map(({ level }) => TankLegendary.getLegendaryInfo(level, type));
		const runes = [...ranks.flatMap((rank) => rank?.equipArr ?? []), ...wornEntries(hero.tankWakeInfo)];
		const pills = ranks.reduce((sum, rank) => sum + (rank?.godNum ?? 0), 0);
		const rewardStr =
			runes.map((entry) => `${ITEM_TYPE.RUNE},${runeOf(entry)},1;`).join("") +
			(pills > 0 ? `${ITEM_TYPE.ITEM},${ITEM_IDS.GODCELL},${pills};` : "");
		return { runeList: getItemListByStr(rewardStr), rewardStr };
	},
};
