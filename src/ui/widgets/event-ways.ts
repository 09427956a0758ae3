/** The ways into the events that need an answer of the server before their screen opens, and from events to their goals. */
import { LAYER_ID } from "#cfg/layer-id";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { MSG_get_flash_sales_info, MSG_RESULT_SALES } from "#msg/sales";
import { MSG_Get_TWActivity_Info, MSG_RESULT_WELFARE } from "#msg/welfare";
import { NET } from "#net/net";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { onReply } from "#utils/replies";
import { Tips } from "#utils/tips";

export const FLASH_SALE_OVER = { [MSG_RESULT_SALES.OVER]: STRID.HDYJST };
export const WELFARE_OVER = { [MSG_RESULT_WELFARE.NOT_OPEN]: STRID.HDYJS };

/** No kind of jump ends in the arena itself: this row of the table stops at the trials. */
const ARENA_JUMP = 4205;

/** Leads to where an event's goal is played, or tells from which level on. */
export function goToWhere(jump: RowId): void {
	if (int(jump) === ARENA_JUMP) FunctionOpenManager.goTo(LEVELLIMIT_TYPE.ARENA, LAYER_ID.JUNBEIJINGSAI);
	else GoToAnywhere.go(jump);
}

export function openFlashSale(): void {
	const heard = onReply<"3041">((reply) => {
		MSG_get_flash_sales_info.recv(reply);
		SceneManager.showLayer(LAYER_ID.FLASHSALE);
	}, FLASH_SALE_OVER);
	NET.asQuestion(() => MSG_get_flash_sales_info.send(heard));
}

/** At the first of the titles that are known. */
export function openWelfare(): void {
	const [first] = TWActivityManager.getTitleInfoList();
	if (!first) return Tips.showTips(STRID.FLHDZW);
	const heard = onReply<"2470">((reply) => {
		TWActivityManager.setInfoByIdx(reply, 0);
		SceneManager.showLayer(LAYER_ID.TWACTIVITY);
	}, WELFARE_OVER);
	NET.asQuestion(() => MSG_Get_TWActivity_Info.send(first.activityid ?? 0, heard));
}
