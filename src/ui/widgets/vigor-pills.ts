/** More vigor: the player takes pills that he has, or buys one. */

import { ITEM_TYPE } from "#cfg/item-type";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { MSG_RESULT_USE, MSG_use_item } from "#msg/bag";
import { MSG_RESULT_PROPS, Msg_Props } from "#msg/mall";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

const PILL = VIPLIMIT_TYPE.JINGLIDAN;

export function offerVigorPills(): void {
	const haveNum = DataManager.roleBaseInfo.getItemNumByItemId(PILL);
	if (haveNum > 0) SceneManager.getTopLayer().showBatchUsePropsLayer({ type: ITEM_TYPE.ITEM, id: PILL }, onUsed);
	else offerPurchase();
}

const offerPurchase = (): void => SceneManager.getTopLayer().showBuyOneItemLayer(String(PILL), onBought, onUsed);

/** The buying pop-up stays open, and tells the new count and price. */
function refreshPills(): void {
	afterRefresh([ITEM_TYPE.ITEM], () => {
		if (SceneManager.getTopLayer().buyOneItemLayer) offerPurchase();
	});
}

const onBought = onReply<"2033">(
	(reply) => {
		Msg_Props.recv(reply);
		const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
		UI_Tools.showReward(getItemListByStr(`${shoptype},${shopid},${shopnum}`));
		refreshPills();
	},
	{
		[MSG_RESULT_PROPS.ERROR]: STRID.GMDJSB,
		[MSG_RESULT_PROPS.DIAMONDNOTENOUGH]: STRID.YBAOBZ,
		[MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.YDGMSX,
	},
);

const onUsed = onReply<"1504">(
	(reply) => {
		MSG_use_item.recv(reply);
		UI_Tools.showTips(STRID.SYDJCG);
		refreshPills();
	},
	{ [MSG_RESULT_USE.ERROR]: STRID.GMDJSB, [MSG_RESULT_USE.ITEMNOTENOUGH]: STRID.DJUBZ },
);
