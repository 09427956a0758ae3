/** How many times a good of an exchange shop can be bought at once. */
import { int } from "#cfg/table";
import { heldOf } from "#model/cost-test";
import { getThingsByStr, type Thing } from "#model/items";
import { NO_LIMIT, type ShopGood, ShopManager } from "./shop-manager";

/** `leftTime`: the purchases that are left of a good with a limit. */
export type CountedGood = ShopGood & { leftTime?: number };

const MOST_IN_ARENA = 500;

/** Of one purchase, in one currency or two. */
export const pricesOf = ({ cost1, cost2 }: ShopGood): Thing[] =>
	[cost1, cost2].flatMap((cost) => (cost === "0" ? [] : getThingsByStr(cost).slice(0, 1)));

export function mostToBuy(good: CountedGood): number {
	const payable = pricesOf(good)
		.filter(({ num }) => num > 0)
		.map(({ type, id, num }) => Math.trunc(heldOf(type, id) / num));
	if (int(good.buytime) !== NO_LIMIT) return Math.min(...payable, good.leftTime ?? 0);
	return Math.min(
		...payable,
		int(good.shoptype) === ShopManager.SHOP_TYPE.ARENA ? MOST_IN_ARENA : Number.POSITIVE_INFINITY,
	);
}
