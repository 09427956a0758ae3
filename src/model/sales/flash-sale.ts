/** The flash sale: the tables have its tiers and goods, the server the points and what was bought. */
import { type ConfigRow, entries, int, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { boughtOutLast, type SaleGood, type TieredSale } from "./tiered-sale";

export const flashSale = perAccount(() => ({
	starttime: 0,
	/** 0 until the server has told. */
	endtime: 0,
	paypoint: 0,
	/** Which of the table's sales it is. */
	activitycount: 0,
	/** A good's id, and the times that it was bought. */
	groupBuyList: [] as string[][],
}));

export const getGroupInfo = (activitycount: number): ConfigRow<"activity_groupbuydesc">[] =>
	DataManager.getBaseActivityGroupBuyDescById.all().filter(({ time }) => same(time, activitycount));

function goodOf(row: ConfigRow<"activity_groupbuy">): SaleGood {
	const [, bought = 0] = flashSale().groupBuyList.findLast(([id]) => same(id, row.id)) ?? [];
	return {
		id: int(row.id),
		item: row.rewardstr,
		price: int(row.currentcost),
		formerPrice: int(row.originalcost),
		remark: row.pointlimit,
		viplimit: int(row.viplimit),
		leftCount: int(row.numlimit) - int(bought),
	};
}

export function flashSaleNow(): TieredSale {
	const { activitycount, paypoint, endtime } = flashSale();
	const rows = getGroupInfo(activitycount);
	const tiers = rows.map(({ limit, desc, str }) => {
		const goods = entries(str).flatMap((id) => DataManager.getBaseActivityGroupBuyById(id) ?? []);
		return { limit, condition: desc, goods: boughtOutLast(goods.map(goodOf)) };
	});
	return {
		points: paypoint,
		top: int(rows[0]?.alllimit) || 0,
		tiers,
		endTime: endtime,
		describe: STRID.SALE_FLASH_HINT,
	};
}
