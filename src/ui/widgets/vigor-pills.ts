/** More vigor: the player takes pills that he has, or buys one. */

import { ITEM_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import { heldItems } from "#model/cost-test";
import { getItemListByStr } from "#model/items";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { MSG_RESULT_USE, MSG_use_item } from "#msg/bag";
import { MSG_RESULT_PROPS, Msg_Props } from "#msg/mall";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

const PILL = VIPLIMIT_TYPE.JINGLIDAN;

/** What a pill restores. */
const VIGOR = 10;

/** `inNumbers`: the player is told how much it was that he gained. */
export function offerVigorPills(inNumbers = false): void {
	const pills = { type: ITEM_TYPE.ITEM, id: PILL };
	if (heldItems(PILL) > 0) SceneManager.getTopLayer().showBatchUsePropsLayer(pills, onUsed(inNumbers));
	else offerPurchase(inNumbers);
}

/**
 * With no pill held the player is led to the buying pop-up, which gets two handlers: one for the
 * purchase and one for using what was bought.
 */
const offerPurchase = (inNumbers: boolean): void =>
	SceneManager.getTopLayer().showBuyOneItemLayer(String(PILL), onBought(inNumbers), onUsed(inNumbers));

/** The buying pop-up stays open, and tells the new count and price. */
function refreshPills(inNumbers: boolean): void {
	// The count and price hang on the item record, so the pop-up is drawn again only once that has
	// been refreshed. It must still be open by then: a player who has closed it meanwhile, or who
	// used pills from the batch window, is not shown an offer he did not ask for.
	afterRefresh([ITEM_TYPE.ITEM], () => {
		if (SceneManager.getTopLayer().buyOneItemLayer) offerPurchase(inNumbers);
	});
}

const onBought = (inNumbers: boolean) =>
	onReply<"2033">(
		(reply) => {
			Msg_Props.recv(reply);
			const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
			// The purchase as an item string of type, id and amount, so that the name or the
			// reward display comes from the item tables.
			const bought = getItemListByStr(`${shoptype},${shopid},${shopnum}`);
			if (inNumbers) UI_Tools.showTips(makeStr(STRID.GXHDN, `${bought[0]?.name} x1`));
			else UI_Tools.showReward(bought);
			refreshPills(inNumbers);
		},
		{
			[MSG_RESULT_PROPS.ERROR]: STRID.GMDJSB,
			[MSG_RESULT_PROPS.DIAMONDNOTENOUGH]: STRID.YBAOBZ,
			[MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.YDGMSX,
		},
	);

const onUsed = (inNumbers: boolean) =>
	onReply<"1504">(
		(reply) => {
			MSG_use_item.recv(reply);
			// Three pills used give 10 * 3 = 30 vigor, and that number is told only with
			// `inNumbers`.
			const gain = VIGOR * MSG_use_item.clientInfo.itemNum;
			UI_Tools.showTips(inNumbers ? makeStr(STRID.GXHDNJ, gain) : STRID.SYDJCG);
			refreshPills(inNumbers);
		},
		{ [MSG_RESULT_USE.ERROR]: STRID.GMDJSB, [MSG_RESULT_USE.ITEMNOTENOUGH]: STRID.DJUBZ },
	);
