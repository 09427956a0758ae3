/** The road of a common or senior draw, from its request to its reveal. It needs no screen: the sender has closed. */

import { ITEM_TYPE } from "#cfg/item-type";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { type DrawResult, drawResults } from "#model/recruit/results";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { MSG_RESULT_YINYUAN, MSG_yinyuan } from "#msg/recruit";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";
import { WAYS, type ZhaoXianId } from "./ways";

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_YINYUAN.ERROR]: STRID.CJSB,
	[MSG_RESULT_YINYUAN.MATERIALNOTENOUGH]: STRID.DJUBZT,
	[MSG_RESULT_YINYUAN.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[MSG_RESULT_YINYUAN.ZHENYINGTIMESFULL]: STRID.CSBZ,
};

/** What the analytics call the draws that may cost ingots. */
const DISCOUNTED = "1_半价抽一次_150";
/**
 * Draw types without an entry here, and without a discount, are not reported at all.
 */
const COUNTED: Record<number, string> = {
	[MSG_YINYUAN_TYPE.SHENJIANG_ONE]: "2_单抽_300",
	[MSG_YINYUAN_TYPE.SHENJIANG_TEN]: "3_十连抽_2800",
	[MSG_YINYUAN_TYPE.ZHENYING_ONE]: "高级酒馆单抽",
	[MSG_YINYUAN_TYPE.ZHENYING_TEN]: "高级酒馆十连抽",
};

/** Tells the analytics of the draw that was just answered. */
export function countDraw(): void {
	const { yinyuanType, isDiscount } = MSG_yinyuan.clientInfo;
	// The discount goes first: a discounted draw is counted as such, whatever its type.
	const value = isDiscount ? DISCOUNTED : COUNTED[yinyuanType];
	if (value) UmengTools.sendMessageTimes("C_rmbcost", "type", value);
}

/**
 * The type is put into the shared clientInfo before sending, and countDraw reads it from there
 * once the reply is in. The reply is unpacked first, then counted; the free-draw counters go into
 * the player's record, and the reveal waits for the refresh of heroes and items.
 */
export function sendDraw(id: ZhaoXianId, how: "one" | "ten"): void {
	MSG_yinyuan.clientInfo.yinyuanType = WAYS[id][how];
	const drawn = onReply<"1301">((reply) => {
		MSG_yinyuan.recv(reply);
		countDraw();
		// Taken out of the shared message now, since the reveal uses tankstrs only after the
		// refresh.
		const { tankstrs, freezjnum, nextzjtime, nextsjtime } = MSG_yinyuan.serverInfo;
		const role = DataManager.roleBaseInfo;
		// The recruit windows read their free draws and countdowns from these fields.
		role.Freezjnum = freezjnum;
		role.Leftfreezjtime = nextzjtime;
		role.nextfreesjtime = nextsjtime;
		afterRefresh([ITEM_TYPE.TANK, ITEM_TYPE.ITEM, ITEM_TYPE.TANK_PIECE], (isRefused) => {
			// A refused refresh only adds a tip; the reveal follows all the same.
			if (isRefused) UI_Tools.showTips(STRID.GXJCXX);
			openGetTankLayer(drawResults(tankstrs), id);
		});
	}, REFUSALS);
	MSG_yinyuan.send(drawn);
}

function openGetTankLayer(results: readonly DrawResult[], id: ZhaoXianId): void {
	const host = SceneManager.getTopLayer();
	// Several results share one screen, a single one gets its own together with the way it came
	// from, and an empty list opens nothing.
	if (results.length > 1) host.showZhaoXianShowTankTen(results);
	else if (results[0]) host.showZhaoXianShowTankOne(id, results[0]);
}
