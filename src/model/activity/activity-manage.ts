/** The activities that the hub shows, each on a page of its own. */
import type { Node } from "#kit";
import type { ItemRecord } from "#model/items";
import { pending } from "#model/pending";

export const ActivityType = {
	ACTIVITY_QIANDAO: 410001,
	ACTIVITY_KAIFUJIJIN: 410004,
	ACTIVITY_VIPLIBAO: 410005,
	ACTIVITY_YUEKA: 410006,
	ACTIVITY_SHOUCHONG: 410007,
	ACTIVITY_DANCHONGSONGLI: 410011,
	ACTIVITY_LEICHONGSONGLI: 410012,
	ACTIVITY_LIANXUCHONGZHI: 410042,
} as const;

export const ActivityManage = {
	/** Whose page was opened last: an `ActivityType`. */
	openActivity: 0,
	/** The server's latest answer about all of them. The month cards are as in the player record. */
	activitydata: { smallcard: "", bigcard: "", passstate: 0, partnerPass: 0 },
	welfare: { activityid1: "" },
	/** What the hub shows as won when the claim that is under way succeeds. */
	rewardArr: [] as ItemRecord[],
	/** An activity's page, made when it is first asked for. */
	getLayer: (_activity: number): Node | null => pending("ActivityManage.getLayer", null),
};
