import type { RowId } from "#cfg/table";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** The recharges that count for a tier: "6", or "6~29" with `to` between the two. */
export function amountsOf(price: RowId, to: string): string {
	const { min, max } = VipChongZhiManager.getRechargeExtentByPayValue(price);
	return min === max ? UI_Tools.getNumString(price) : `${min}${to}${max}`;
}
