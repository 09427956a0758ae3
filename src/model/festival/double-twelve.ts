/** Double twelve: gifts for logins, recharges and spent ingots, and an exchange for the tokens among them. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Lists } from "#model/lists";
import { CELL_BTN_STATE, type ClaimState, claimState } from "#model/rewards/claim-state";
import { canPay, festivals, inClaimOrder, numbersOf } from "./records";

export type TwelveLogin = ConfigRow<"holiday_login"> & { buttonType: ClaimState };
export type TwelveTier = ConfigRow<"holiday_pay"> & { canGetNum: number; haveGetNum: number };
export type TwelveExpend = ConfigRow<"holiday_cost"> & { costNum: number; buttonType: ClaimState };
export type TwelveExchange = ConfigRow<"holiday_exchange"> & { exchangeNum: number };

/** The first entry that begins with this number. */
const entryOf = (text: string | undefined, key: string): number[] =>
	numbersOf(text).find(([first]) => first === int(key)) ?? [];

/**
 * Login and expend rows both carry a buttonType, so one test serves the two red dots.
 */
const isClaimable = ({ buttonType }: { buttonType: ClaimState }): boolean => buttonType === CELL_BTN_STATE.REACHED;

export const DoubleTwelve = {
	getTwelveLoginInfo: ({ newholidaylogin } = festivals().twelve): TwelveLogin[] =>
		DataManager.getBaseTwelveLoginInfoById.all().map((row) => {
			// An entry means that the login was counted, and its second number whether the gift
			// was taken: "5,0" leaves day 5 claimable, "5,1" has it claimed, and no entry leaves
			// it open.
			const [day, got = 0] = entryOf(newholidaylogin, row.loginday);
			return { ...row, buttonType: claimState(day !== undefined, got !== 0) };
		}),

	/** The server counts recharges only up to a tier's limit. */
	getTwelveRechargeInfo: ({ newholidaypay } = festivals().twelve): TwelveTier[] =>
		DataManager.getBaseTwelvePayInfoById.all().map((row) => {
			// "30,2,1" gives the tier of 30 one gift to claim and one taken. Without an entry both
			// are 0.
			const [, payCount = 0, gotCount = 0] = entryOf(newholidaypay, row.paynum);
			return { ...row, canGetNum: payCount - gotCount, haveGetNum: gotCount };
		}),

	/** Of the festival's current day. */
	getTwelveExpendInfo({ openday, newholidaycost = 0, newholidaycoststr } = festivals().twelve): TwelveExpend[] {
		// Before the first reply openday is undefined, which equals no row's activity, so the list
		// is empty. The amount spent is one total for the day's rows: 500 reaches the goals of 100
		// and 500 but not that of 1000.
		const rows = DataManager.getBaseTwelveCostInfoById
			.all()
			.filter(({ activity }) => int(activity) === openday)
			.map((row) => ({
				...row,
				costNum: newholidaycost,
				buttonType: claimState(newholidaycost >= int(row.rmb), Lists.isValueInStr(newholidaycoststr, row.id)),
			}));
		// The state is already stored in each row here, so sorting compares it without working it
		// out again.
		return inClaimOrder(
			rows,
			({ buttonType }) => buttonType,
			({ rmb }) => int(rmb),
		);
	},

	// "3,2" means that the exchange with id 3 was made twice; one without an entry counts as 0.
	getTwelveExchangeInfo: ({ newholidayexchange } = festivals().twelve): TwelveExchange[] =>
		DataManager.getBaseTwelveExchangeInfoById
			.all()
			.map((row) => ({ ...row, exchangeNum: entryOf(newholidayexchange, row.id)[1] ?? 0 })),

	// ---- red dots

	isHaveRewardsForTwelveLogin: (): boolean => DoubleTwelve.getTwelveLoginInfo().some(isClaimable),
	// Gifts taken are already subtracted from canGetNum, so anything above 0 is still waiting.
	isHaveRewardsForTwelveRecharge: (): boolean =>
		DoubleTwelve.getTwelveRechargeInfo().some(({ canGetNum }) => canGetNum > 0),
	isHaveRewardsForTwelveExpend: (): boolean => DoubleTwelve.getTwelveExpendInfo().some(isClaimable),
	// Both conditions are needed: an exchange at its limit gives no dot however many tokens are
	// left, nor does one whose price is not fully covered.
	isHaveRewardsForTwelveExchange: (): boolean =>
		DoubleTwelve.getTwelveExchangeInfo().some(({ exchangeNum, num, item }) => exchangeNum < int(num) && canPay(item)),
	// The checks stop at the first that holds. Each reads the current record anew, so the answer
	// follows the last reply.
	isShowRedDotOfTwelveActivity: (): boolean =>
		DoubleTwelve.isHaveRewardsForTwelveLogin() ||
		DoubleTwelve.isHaveRewardsForTwelveRecharge() ||
		DoubleTwelve.isHaveRewardsForTwelveExpend() ||
		DoubleTwelve.isHaveRewardsForTwelveExchange(),
};
