/** The tech study. */
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { giftOf, STUDY_SCROLL } from "#model/tech-study/chronicle";
import { MSG_RESULT_TECH_STUDY as CODE, MSG_ID_TECH_STUDY } from "#msg/tech-study";
import { grant, spend } from "../goods";
import { handle } from "../handlers";
import { isOpenTo } from "../unlocks";

// Each study looks up the row after the present level: at level 4 it is row 5 that sets the cost
// and the gift. Payment is the last check, so the refusals before it cost nothing, and the level
// rises only after the scrolls are spent.
handle(MSG_ID_TECH_STUDY, (account) => {
	const { roleinfo } = account.role;
	const point = DataManager.getBaseTechRewardInfoById(roleinfo.technologylevel + 1);
	if (!isOpenTo(account, LEVELLIMIT_TYPE.KEJIYANFA)) return CODE.ERROR;
	if (!point) return CODE.MAXLEVEL;
	if (!spend(account, `${ITEM_TYPE.ITEM},${STUDY_SCROLL},${point.itemcost};`)) return CODE.LESSITEM;
	grant(account, giftOf(point));
	return { technologyLevel: ++roleinfo.technologylevel };
});
