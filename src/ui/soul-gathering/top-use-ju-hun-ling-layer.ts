/*
 * Shows the discount tokens with the number held, and uses one when it is tapped. A tap first
 * checks the stock, then weighs the discount that is running now, and sends the request. The reply
 * writes the new discount and its end into the activity's shared `serverInfo`, announces the
 * change and closes the window. `open` only refills the slots, so it can run again each time the
 * followed record changes.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huodong_juhun_xianshiling_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { announce, find, Panel } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import { serverNow } from "#model/session";
import { SOUL_DISCOUNT_CHANGED } from "#model/soul-gathering/record";
import { DISCOUNT_TOKENS, FULL_PRICE, SoulDraws } from "#model/soul-gathering/soul-draws";
import { MSG_RESULT_USE, MSG_use_item } from "#msg/bag";
import { MSG_juHunActivity_info } from "#msg/soul-gathering";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";

const MINUTE = 60_000;
const REFUSALS = {
	[MSG_RESULT_USE.ERROR]: STRID.DJSYST,
	[MSG_RESULT_USE.ITEMNOTENOUGH]: STRID.DJUBZT,
	[MSG_RESULT_USE.LEVELNOTENOUGH]: STRID.SYDJDJ,
};

/** The two tokens that make draws cheaper. */
export class TopUseJuHunLingLayer extends PopUpWindow {
	/**
	 * A token and its box belong together by position: the first id goes to `btn_hdjhxsl_icon1`,
	 * the second to `btn_hdjhxsl_icon2`. `open` counts its labels in the same way, so a new order
	 * in `DISCOUNT_TOKENS` moves both.
	 */
	private readonly slots = DISCOUNT_TOKENS.map((id, i) => {
		const cell = ItemCell.inBox(find(this.ui, `btn_hdjhxsl_icon${i + 1}`, Panel));
		cell.name = `token${i + 1}`;
		return { id, cell: UI_Tools.onClick(cell, () => this.itemTouched(id)) };
	});

	constructor() {
		super(ui_huodong_juhun_xianshiling_json, ["btn_hdjhxsl_guanbi"]);
		this.write("lb_hdjhxsl_tishi2", STRID.WJSFZN);
		this.closeWhenCaughtUp();
		followRecord(this, () => this.open());
	}

	open(): void {
		this.slots.forEach(({ id, cell }, i) => {
			const token = getItemByIdAndType(ITEM_TYPE.ITEM, id, heldItems(id));
			if (!token) return;
			const off = UI_Tools.getPercentOff(int(DataManager.getBaseItemInfoById(id)?.value) / 10);
			// The copy with a blank name keeps the name off the cell without touching the token's
			// own data.
			cell.showItem({ ...token, name: "" });
			this.write(`lb_hdjhxsl_shuoming${i + 1}`, makeStr(STRID.SFZZ, off)).color = UI_Tools.getColorWithQuality(
				token.quality,
			);
		});
	}

	private itemTouched(id: number): void {
		if (heldItems(id) < 1) return UI_Tools.showTips(STRID.DJUBZT);
		const info = MSG_juHunActivity_info.serverInfo ?? {};
		const now = serverNow();
		const discount = SoulDraws.discountAt(info, now);
		// Whole minutes, cut towards zero: 90,000 ms left reads as 1, and less than a minute as 0.
		const minutes = Math.trunc(((info.discounttime ?? 0) - now) / MINUTE);
		const question = makeStr(STRID.DQZKWZ, UI_Tools.getPercentOff(discount / 10), minutes);
		// The question depends on a discount below the full price, because the reply overwrites
		// the running discount and its end.
		askIf(discount < FULL_PRICE, question, () => MSG_use_item.send(id, 0, 1, this.onUsed));
	}

	private readonly onUsed = onReply<"1504">((reply) => {
		MSG_use_item.recv(reply);
		afterRefresh([ITEM_TYPE.ITEM]);
		// The third and fourth fields of the reward carry the end and the discount: "1,2,5000,80"
		// would give 5000 and 80. With fewer than four fields nothing is changed and the window
		// stays open.
		const [, , discounttime, discount] = MSG_use_item.serverInfo.reward.split(",").map(int);
		if (discount === undefined) return;
		// Written before the announcement, so that listeners already read the new discount.
		Object.assign(MSG_juHunActivity_info.serverInfo ?? {}, { discount, discounttime });
		announce(SOUL_DISCOUNT_CHANGED);
		this.remove();
	}, REFUSALS);
}
