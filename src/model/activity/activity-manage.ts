/** The activities that the hub shows, each on a page of its own. */

import { type ConfigRow, int } from "#cfg/table";
import type { ItemRecord } from "#model/items";
import { isActivityPartnerLoginHaveRedDot } from "#model/pass/pass";
import { type ActivityData, activityData } from "./activity-data";
import { checkIfTaped, isActivityFundFaveRedDot, isShowRedDot } from "./activity-dots";
import { ActivityType, getBaseHuoDongLieBiaoById } from "./activity-type";

export { ActivityType };

export const ActivityManage = {
	/** Where the hub opens: an `ActivityType`, or up to 100 a place in the list. The hub notes its open page here. */
	openActivity: 0,
	/** The server's latest answer about all of them. */
	get activitydata(): ActivityData {
		return activityData();
	},
	/** What the hub shows as won when the claim that is under way succeeds. */
	rewardArr: [] as ItemRecord[],

	/** Those that are open, in the order of their tabs. */
	getActivityList: (): ConfigRow<"huodongliebiao">[] =>
		getBaseHuoDongLieBiaoById
			.all()
			.filter(({ id }) => activityData().isOpen[int(id)])
			.sort((one, other) => int(one.pailieshunxu) - int(other.pailieshunxu)),

	checkIfTaped,
	isShowRedDot,
	isActivityHaveRedDot: (): boolean => ActivityManage.getActivityList().some(({ id }) => isShowRedDot(id)),
	isActivityFundFaveRedDot,
	isActivityPartnerLoginHaveRedDot,
};
