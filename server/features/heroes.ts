/** Heroes from fragments, and the hero collection. */
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import {
	MSG_ID_HEROROSTER_ACTIVE,
	MSG_ID_HEROROSTER_LOCK,
	MSG_ID_SYNTHESIS_TANK,
	MSG_RESULT_HEROROSTER,
} from "#msg/heroes";
import { withPlayer } from "../accounts";
import { grant, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

// Answers three hero messages: making a hero out of fragments, activating a roster task for a
// price, and storing the player's field guide string. The first two check the request against the
// tables, then spend, and only then give or record something, so a refusal costs the player
// nothing.
handle(MSG_ID_SYNTHESIS_TANK, (account, { tankchipid = 0 }) => {
	const chip = DataManager.getBaseTankChipById(tankchipid);
	// The spend stands last in the condition: an unknown id is refused before any fragment is
	// touched.
	if (!chip || !spend(account, `${ITEM_TYPE.TANK_PIECE},${tankchipid},${chip.neednum};`)) return REFUSED;
	grant(account, `${ITEM_TYPE.TANK},${chip.tankid},1;`);
	return {};
});

handle(MSG_ID_HEROROSTER_ACTIVE, (account, { taskId = 0 }) => {
	const task = DataManager.getBasePMRewardInfoById(taskId);
	if (!isOpenTo(account, LEVELLIMIT_TYPE.HEROROSTER)) return MSG_RESULT_HEROROSTER.LACKLEVEL;
	if (!task) return MSG_RESULT_HEROROSTER.NOSUCHTASK;
	const state = withPlayer(account, () => HeroRosterManager.getRosterTaskFinishInfo(taskId));
	if (state.isActive) return REFUSED;
	if (!state.isFinish || !state.isPreFinish) return MSG_RESULT_HEROROSTER.NOTFINISHED;
	if (!spend(account, task.consume)) return MSG_RESULT_HEROROSTER.GOLDNOTENOUGH;
	account.role.roleinfo.taskInfo += `${taskId},1;`;
	return { taskId };
});

handle(MSG_ID_HEROROSTER_LOCK, ({ role }, { fieldGuideId = "" }) => {
	// An empty string passes and clears the guide. Each number needs its own leading semicolon, so
	// ";12;305" is kept and "12;305" refused.
	if (!/^(;\d{1,9}){0,500}$/.test(fieldGuideId)) return REFUSED;
	role.rolevipinfo.fieldGuideInfo = fieldGuideId;
	return { state: 0 };
});
