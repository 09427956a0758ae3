import { FUND_KIND } from "#model/activity/fund";

/** The hub's own page is named by `openActivity` of `ActivityManage`. */
export const activityArgs = {
	/** The fund's tab that was chosen last: a value of `FUND_KIND`. */
	KaiFuJiJin_TYPE: FUND_KIND.KAIFU as number,
};
