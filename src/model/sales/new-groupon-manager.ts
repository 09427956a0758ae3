/** The group buy, of which the server tells everything. */
import type { GroupBuy, response2476 } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { type Fields, isFields, numberIn, parsed, recordsIn, textIn } from "#model/json";
import { perAccount } from "#model/per-account";
import { boughtOutLast, type SaleGood, type SaleTier, type TieredSale } from "./tiered-sale";

/**
 * Until the first reply data is an empty object in spite of its type, so each reader below gives
 * its own default.
 */
const known = perAccount(() => ({ isRunning: false, data: {} as GroupBuy }));

/**
 * Text that does not parse to fields becomes an empty object, so getSale can list its entries
 * unchecked.
 */
function fieldsOf(json: string | undefined): Fields {
	const value = parsed(json);
	return isFields(value) ? value : {};
}

function tierOf(limit: string, rows: unknown, purchases: Fields[]): SaleTier {
	const goodOf = ({ shopid, item, discount, original, condition, viplimit, buycount }: Fields): SaleGood => {
		const id = numberIn(shopid);
		// An id may stand in several tiers, so a purchase must match the tier as well; of several
		// matches the last counts. With a buycount of 5 and a count of 2, 3 are left.
		const made = purchases.findLast(
			({ amount, shopId }) => numberIn(amount) === Number(limit) && numberIn(shopId) === id,
		);
		return {
			id,
			item: textIn(item),
			price: numberIn(discount),
			formerPrice: numberIn(original),
			remark: textIn(condition),
			viplimit: numberIn(viplimit),
			leftCount: numberIn(buycount) - numberIn(made?.["count"]),
		};
	};
	const goods = recordsIn(rows).map(goodOf);
	// Sorting by id must come first: boughtOutLast keeps this order within the goods left and
	// within those bought out.
	goods.sort((one, other) => one.id - other.id);
	return { limit, condition: makeStr(STRID.CZHYD, limit), goods: boughtOutLast(goods) };
}

export const NewGrouponManager = {
	reset({ state = 0, groupbuy = {} }: Partial<response2476>): void {
		// A reply without groupbuy empties the data, and one without state counts as not running.
		Object.assign(known(), { isRunning: state !== 0, data: groupbuy });
	},

	isRunning: (): boolean => known().isRunning,
	getActivityId: (): number => known().data.activityId ?? 0,

	/** What can't be read has no tiers. */
	getSale(): TieredSale {
		const { amount = 0, startime = 0, endtime = 0, describe = "", groupBuyInfo, roleGroupBuyInfo } = known().data;
		// Only the first value is read, whatever its key.
		const purchases = recordsIn(Object.values(fieldsOf(roleGroupBuyInfo))[0]);
		// The limits are keys, hence text; they are sorted as numbers because top takes the last
		// tier's limit as the highest.
		const tiers = Object.entries(fieldsOf(groupBuyInfo))
			.map(([limit, rows]) => tierOf(limit, rows, purchases))
			.sort((one, other) => Number(one.limit) - Number(other.limit));
		return {
			points: amount,
			top: numberIn(tiers.at(-1)?.limit),
			tiers,
			startTime: startime,
			endTime: endtime,
			describe,
		};
	},
};
