/** Recruitment: who can be drawn, and what the next senior draws promise. */
import { type ConfigRow, entries, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { draws, MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { TANKQUALITY_ID } from "#model/tank/kinds";

/** What a draw gives: a hero, fragments of one, star luck. The numbers are those of `ITEM_TYPE`. */
export const ZHAOXIAN_PROPTYPE = { TANK: 1, SUIPIAN: 16, XINGYUNZHI: 19 } as const;

/** The star luck that a lucky hero takes. */
export const XINGYUNZHI_MAX = 1000;

/** After so many senior draws the next one is a sure orange hero. */
const PITY = 20;

const kindsIn = (areas: readonly string[]): ConfigRow<"TankInfo">[] =>
	areas.flatMap((area) => DataManager.getBaseTankInfoById.all().filter((kind) => same(kind.area, area)));

export const campDrawRow = (camp: RowId): ConfigRow<"heromanor"> | undefined =>
	DataManager.getBaseHeroManorInfoById
		.all()
		.find((row) => same(row.type, MSG_YINYUAN_TYPE.ZHENYING_ONE) && same(row.camptype, camp));

/** After `made` senior draws: how many more come before a sure hero, and of what quality it is. */
export function nextSureHero(made: number): { times: number; quality: number } {
	if (made === 0) return { times: 0, quality: TANKQUALITY_ID.PURPLE };
	return { times: (PITY - (made % PITY)) % PITY, quality: TANKQUALITY_ID.ORANGE };
}

export const ZhaoXianManager = {
	...draws,

	/** Senior draws of a day. A free one is given all the same. */
	LIMITNUM: { ONCE: 30, TEN: 4 },

	/** Hero kind ids, area by area. */
	getTankListByArea: (areas: readonly string[]): string[] => kindsIn(areas).map((kind) => kind.TankId),
	getTankListByCamp: (areas: readonly string[], camp: RowId): string[] =>
		kindsIn(areas)
			.filter((kind) => same(kind.Camp, camp))
			.map((kind) => kind.TankId),

	/** A camp's lucky heroes, and those on its carousel. */
	getHeroArrByZhenYing: (camp: RowId): string[] => entries(campDrawRow(camp)?.lucktanks),
	getPrivewTankArrByZhenYing: (camp: RowId): string[] => entries(campDrawRow(camp)?.parnterarea),

	getRareTankLeftTimes: () => nextSureHero(DataManager.roleBaseInfo.zhaoxianTimes),

	/** As "25:01:01". A time that is due reads "00:00:00", never less. */
	convertTime: (milliseconds: number): string => Formats.getTimeString(Math.max(0, milliseconds)),
};
