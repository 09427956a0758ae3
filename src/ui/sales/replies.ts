/** What the two sales that the server defines do alike with their replies. */
import { makeStr, STRID } from "#cfg/texts";
import { MSG_RESULT_SALES } from "#msg/sales";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const { OVER, NO_INGOTS, VIP_TOO_LOW, TIER_CLOSED, BOUGHT_OUT, NO_SUCH_GOODS, SOLD_OUT_TODAY } = MSG_RESULT_SALES;

/**
 * Two codes share one text: the player reads the same for a good bought out and one sold out for
 * today.
 */
const REFUSALS: Readonly<Record<number, string>> = {
	[OVER]: STRID.HDZWKQ,
	[NO_INGOTS]: STRID.YBAOBZ,
	[VIP_TOO_LOW]: STRID.HYDJBZ,
	[TIER_CLOSED]: STRID.TGHDDBZ,
	[BOUGHT_OUT]: STRID.GMCSYD,
	[SOLD_OUT_TODAY]: STRID.GMCSYD,
	[NO_SUCH_GOODS]: STRID.SPBCZ,
};

/**
 * Wraps what follows a purchase into a reply callback. It runs only on MSG_STATE_OK. A code
 * missing from REFUSALS is shown as a number within a general text.
 */
export const onPurchase =
	(bought: () => void): ReplyCallback =>
	(_reply, stateCode) =>
		stateCode === MSG_STATE_OK ? bought() : UI_Tools.showTips(REFUSALS[stateCode] ?? makeStr(STRID.WZCWDM, stateCode));

/**
 * The tip comes first, then the screen gives way to the last layer.
 */
export function leaveEndedSale(): void {
	UI_Tools.showTips(STRID.HDYJS);
	SceneManager.showLastLayer();
}
