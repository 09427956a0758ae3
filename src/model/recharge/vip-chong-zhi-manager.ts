/** Chongzhi: recharging. What is for sale, and what follows a recharge. */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";

/** News that a recharge has been credited, told after the player record was read anew. */
export const RECHARGE_ARRIVED = "recharge arrived";

/** Month cards are no tiers. */
const TIER = 1;

const products = (): ConfigRow<"pay">[] => DataManager.getBaseChongZhiInfoById.all();

/** The tier at a place in the list, from 0; without a place, how many there are. */
function readVipChongZhiList(): number;
function readVipChongZhiList(index: number): ConfigRow<"pay"> | undefined;
function readVipChongZhiList(index?: number): ConfigRow<"pay"> | number | undefined {
	const tiers = products().filter(({ leixing }) => int(leixing) === TIER);
	return index === undefined ? tiers.length : tiers[index];
}

export const VipChongZhiManager = {
	readVipChongZhiList,

	/** The amounts that count as this price; both are 0 when nothing costs it. */
	getRechargeExtentByPayValue(price: RowId): { min: number; max: number } {
		const product = products().find(({ RMB }) => int(RMB) === int(price));
		return { min: int(product?.min ?? 0), max: int(product?.max ?? 0) };
	},

	/** Whatever depends on recharges looks after itself. */
	updateAfterRecharge: (): void => announce(RECHARGE_ARRIVED),
};
