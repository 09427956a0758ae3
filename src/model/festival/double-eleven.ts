/** Double eleven: gifts for single recharges, and red envelopes. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { CELL_BTN_STATE, type ClaimState, claimState } from "#model/rewards/claim-state";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { festivals, inClaimOrder, numbersOf } from "./records";

export type ElevenTier = ConfigRow<"activity_elevenpay"> & { rechargeNum: number; haveGetNum: number };

/**
 * With a canpaynum of 2, a tier at 3 recharges and 1 gift taken passes true and false, so a gift
 * waits; at 2 taken the second argument turns true as well.
 */
export const stateOfTier = ({ rechargeNum, haveGetNum, canpaynum }: ElevenTier): ClaimState =>
	claimState(rechargeNum > haveGetNum, haveGetNum >= int(canpaynum));

/** How many red envelopes a VIP level may take in a festival; 0 is any number. */
export const redBagQuota = (vipLevel: number): number | undefined =>
	VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.ELEVENREDBAG);

export function isWithinQuota(vipLevel: number, taken: number): boolean {
	const quota = redBagQuota(vipLevel);
	// A missing quota is read as 0 in the comparison and so refuses any count from 0 up, while a
	// real 0 has already passed. With a quota of 3, 2 taken passes and 3 does not.
	return quota === 0 || taken < (quota ?? 0);
}

export const DoubleEleven = {
	getBaseElevenSinglePayList: (): ConfigRow<"activity_elevenpay">[] =>
		DataManager.getBaseActivityElevenPayInfoById.all(),

	getElevenSinglePayInfo({ elevenstr } = festivals().eleven): ElevenTier[] {
		const counted = numbersOf(elevenstr);
		const tiers = DoubleEleven.getBaseElevenSinglePayList().map((row) => {
			// The last entry for an amount wins. "6,2,1" gives the tier of 6 two recharges and one
			// gift taken; a tier without an entry keeps 0 and 0.
			const [, rechargeNum = 0, haveGetNum = 0] = counted.findLast(([money]) => money === int(row.paymoney)) ?? [];
			return { ...row, rechargeNum, haveGetNum };
		});
		return inClaimOrder(tiers, stateOfTier, ({ paymoney }) => int(paymoney));
	},

	isHaveRewardsForSinglePay: (): boolean =>
		DoubleEleven.getElevenSinglePayInfo().some((tier) => stateOfTier(tier) === CELL_BTN_STATE.REACHED),

	isHaveRewardsForRedBags(): boolean {
		// Until the first reply receivenum is NaN, and no comparison with NaN holds, so no
		// envelope is announced.
		const { receivenum = Number.NaN, hongbaonum = 0 } = festivals().eleven;
		return receivenum < hongbaonum && isWithinQuota(DataManager.roleBaseInfo.vipLevel, receivenum);
	},

	isHaveRewardsForElevenActivity: (): boolean =>
		DoubleEleven.isHaveRewardsForSinglePay() || DoubleEleven.isHaveRewardsForRedBags(),
};
