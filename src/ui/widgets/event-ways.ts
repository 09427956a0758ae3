/** The ways into the events that need an answer of the server before their screen opens. */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { MSG_get_flash_sales_info, MSG_RESULT_SALES } from "#msg/sales";
import { MSG_Get_TWActivity_Info, MSG_Get_TWActivity_List, MSG_RESULT_WELFARE } from "#msg/welfare";
import { NET } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

export const FLASH_SALE_OVER = { [MSG_RESULT_SALES.OVER]: STRID.HDYJST };
export const WELFARE_OVER = { [MSG_RESULT_WELFARE.NOT_OPEN]: STRID.HDYJS };

export function openFlashSale(): void {
	const heard = onReply<"3041">((reply) => {
		MSG_get_flash_sales_info.recv(reply);
		SceneManager.showLayer(LAYER_ID.FLASHSALE);
	}, FLASH_SALE_OVER);
	NET.asQuestion(() => MSG_get_flash_sales_info.send(heard));
}

/** At the first of the titles. Those that were read too long ago are asked for anew. */
export function openWelfare(): void {
	if (!TWActivityManager.isStale()) return openFirstWelfare();
	const heard = onReply<"2475">((reply) => {
		TWActivityManager.reset(reply);
		openFirstWelfare();
	});
	NET.asQuestion(() => MSG_Get_TWActivity_List.send(heard));
}

function openFirstWelfare(): void {
	const [first] = TWActivityManager.getTitleInfoList();
	if (!first) return UI_Tools.showTips(STRID.FLHDZW);
	const heard = onReply<"2470">((reply) => {
		// What a former visit has read may have changed since.
		TWActivityManager.resetInfoList();
		TWActivityManager.setInfoByIdx(reply, 0);
		SceneManager.showLayer(LAYER_ID.TWACTIVITY);
	}, WELFARE_OVER);
	NET.asQuestion(() => MSG_Get_TWActivity_Info.send(first.activityid ?? 0, heard));
}
