/** The side pages of the soul gathering: gifts for recharges, spent ingots and points, and the exchange. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { inClaimOrder, numbersOf } from "#model/festival/records";
import { getThingsByStr } from "#model/items";
import { CELL_BTN_STATE, type ClaimState, claimState } from "#model/rewards/claim-state";
import { soulGathering } from "./record";

/**
 * `canGetNum` counts recharges whose gift is still to be claimed, `haveGetNum` the claims already
 * made.
 */
export type SoulPay = ConfigRow<"soul_pay"> & { canGetNum: number; haveGetNum: number };
export type SoulCost = ConfigRow<"soul_cost"> & { costNum: number; buttonType: ClaimState };
export type SoulPoint = ConfigRow<"soul_point"> & { pointNum: number; buttonType: ClaimState };
export type SoulExchange = ConfigRow<"soul_exchange"> & { haveExchangeNum: number };

const { REACHED, UNREACHED, COMPLETED } = CELL_BTN_STATE;

const stateOf = ({ buttonType }: { buttonType: ClaimState }): ClaimState => buttonType;

/** A tier that can be claimed beyond its limit stands among the open ones. */
function groupOf({ canGetNum, haveGetNum, paylimit }: SoulPay): ClaimState {
	// With a limit of 3: 3 recharges and 2 claims give REACHED, 3 and 3 give COMPLETED. 2 and 2
	// make both flags false, 4 and 3 make both true, and either way the tier counts as UNREACHED.
	const [isClaimable, isExhausted] = [canGetNum > 0, haveGetNum >= int(paylimit)];
	if (isClaimable === isExhausted) return UNREACHED;
	return isClaimable ? REACHED : COMPLETED;
}

/** Nothing but ingots and soul coins pays here. */
export function canExchange({ costitem }: SoulExchange): boolean {
	const held: Record<number, number | undefined> = {
		[ITEM_TYPE.YUANBAO]: DataManager.roleBaseInfo.ingot,
		[ITEM_TYPE.JUHUNCOIN]: soulGathering().info?.soulticket,
	};
	// An item type outside `held`, or a missing soul record, counts as 0 held, so a positive price
	// in it refuses the exchange.
	return getThingsByStr(costitem).every(({ type, num }) => (held[type] ?? 0) >= num);
}

export const SoulRewards = {
	// An omitted or undefined `info` means the current record, read anew at each call; null stays
	// null.
	getSoulPayInfo(info = soulGathering().info): SoulPay[] {
		const paid = numbersOf(info?.soulpay, 3);
		const rows = DataManager.getBaseSoulPayInfoById.all().map((row) => {
			// A tier without an entry falls back to 0 and 0; 5 recharges with 2 claims leave 3 to
			// claim.
			const [, recharges = 0, claims = 0] = paid.find(([amount]) => amount === int(row.paynum)) ?? [];
			return { ...row, canGetNum: recharges - claims, haveGetNum: claims };
		});
		return inClaimOrder(rows, groupOf, ({ paynum }) => int(paynum));
	},

	getSoulCostInfo(info = soulGathering().info): SoulCost[] {
		// Without a record this list is empty, whereas the point list still has its rows, with 0
		// points.
		if (!info) return [];
		const { soulcost: costNum = 0, soulcoststr } = info;
		const rows = DataManager.getBaseSoulCostInfoById.all().map((row) => ({
			...row,
			costNum,
			buttonType: claimState(costNum >= int(row.costrmb), entries(soulcoststr).includes(row.id)),
		}));
		// Hands the amount over as a number; as text, "1000" would sort before "200".
		return inClaimOrder(rows, stateOf, ({ costrmb }) => int(costrmb));
	},

	getSoulPointInfo(info = soulGathering().info): SoulPoint[] {
		const { soulpoint: pointNum = 0, soulpointstr } = info ?? {};
		const rows = DataManager.getBaseSoulPointInfoById.all().map((row) => ({
			...row,
			pointNum,
			buttonType: claimState(pointNum >= int(row.needpoint), entries(soulpointstr).includes(row.id)),
		}));
		return inClaimOrder(rows, stateOf, ({ needpoint }) => int(needpoint));
	},

	getSoulExchangeInfo(info = soulGathering().info): SoulExchange[] {
		const made = numbersOf(info?.soulexchange);
		// The rows keep the table's order, and one without an entry in `made` counts as exchanged
		// 0 times.
		return DataManager.getBaseSoulExchangeInfoById
			.all()
			.map((row) => ({ ...row, haveExchangeNum: made.find(([id]) => id === int(row.id))?.[1] ?? 0 }));
	},

	// ---- red dots

	isHaveRewardsForSoulPay: (): boolean => SoulRewards.getSoulPayInfo().some(({ canGetNum }) => canGetNum > 0),
	isHaveRewardsForSoulCost: (): boolean => SoulRewards.getSoulCostInfo().map(stateOf).includes(REACHED),
	isHaveRewardsForSoulPoint: (): boolean => SoulRewards.getSoulPointInfo().map(stateOf).includes(REACHED),
	// The null check matters: without a record each row counts 0 exchanges, and one priced in
	// ingots alone could still pass `canExchange`, since ingots come from the player's base data.
	isHaveRewardsForSoulExchange: (): boolean =>
		soulGathering().info !== null &&
		SoulRewards.getSoulExchangeInfo().some((row) => row.haveExchangeNum < int(row.exchangenum) && canExchange(row)),
};
