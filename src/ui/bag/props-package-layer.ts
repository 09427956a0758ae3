/*
 * Lists the item stacks of the bag and turns a press on a row into the action that the model names
 * for that stack. The page gives its rows `onUse`, which jumps elsewhere, opens a batch pop-up or
 * sends a single use. Pop-ups and message share `OnMsg` as their reply handler: it takes in the
 * reply, redraws after the changed types have refreshed and shows the gains.
 */
import { ITEM_TYPE, ITEMUSED_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { type Button, find, Panel, pt } from "#kit";
import { type Action, BagItems, type Stack } from "#model/bag/bag-items";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, getThingsByStr, getTypeListByStr } from "#model/items";
import { MSG_RESULT_USE, MSG_use_item } from "#msg/bag";
import { afterRefresh } from "#ui/framework/after-refresh";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsPage } from "#ui/widgets/goods-page";
import { onReply } from "#utils/replies";
import { BagRow, ROW_HEIGHT } from "./bag-row";
import { showGains } from "./gains";

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_USE.ERROR]: STRID.DJSYST,
	[MSG_RESULT_USE.ITEMNOTENOUGH]: STRID.DJUBZT,
	[MSG_RESULT_USE.LEVELNOTENOUGH]: STRID.SYDJDJ,
};

type OnUse = (stack: Stack, action: Action, button: Button) => void;

/** The bag's items: each is used here, or leads to where it is spent. */
export class PropsPackageLayer extends GoodsPage<Stack> {
	constructor() {
		super(ROW_HEIGHT, STRID.BBKKRY);
	}

	protected read(): Stack[] {
		return BagItems.getStacks();
	}
	protected newRow(): UI_PropsPackageCell {
		return new UI_PropsPackageCell(this.onUse);
	}

	/**
	 * An arrow field, so that rows can hold it without binding. It is set once `super` has
	 * returned, so `newRow` must not run inside the base constructor. `this.OnMsg`, a later field,
	 * is read only at a press.
	 */
	private readonly onUse: OnUse = ({ item }, action, button) => {
		const host = SceneManager.getTopLayer();
		const id = int(item.itemid);
		switch (action) {
			case "jump":
				return GoToAnywhere.go(item.tiaozhuan);
			case "choose":
				return host.showBatchChooseRewardLayer(getThingsByStr(item.reward), { giftBagId: id }, this.OnMsg);
			case "count":
				return host.showBatchUsePropsLayer({ type: ITEM_TYPE.ITEM, id }, this.OnMsg);
			case "use":
				// Keeps a second press from sending the same use again while the first is under
				// way.
				button.touchEnabled = false;
				return MSG_use_item.send(id, 0, 1, this.OnMsg, this.redraw);
		}
	};

	private readonly OnMsg = onReply<"1504">(
		(reply) => {
			// Comes first, because `serverInfo` is read right after it.
			MSG_use_item.recv(reply);
			const { reward } = MSG_use_item.serverInfo;
			// `ITEM` is added whatever the reward holds: even a reward of coins alone changes the
			// stack that was used.
			const changed = [...getTypeListByStr(reward), ITEM_TYPE.ITEM];
			afterRefresh(changed, this.redraw);
			showGains(getThingsByStr(reward), MSG_use_item.clientInfo.itemId);
		},
		REFUSALS,
		this.redraw,
	);
}

class UI_PropsPackageCell extends BagRow<Stack> {
	private readonly glow = UI_Tools.createNewUIAnimation("tongyong_anniu");

	constructor(private readonly onUse: OnUse) {
		super();
		const box = find(this.ui, "panel_button", Panel);
		box.addChild(this.glow).position = pt(box.width / 2, box.height / 2);
	}

	initData(stack: Stack): void {
		const { item, count } = stack;
		const action = BagItems.actionOf(stack);
		const isJump = action === "jump";
		// A jump is captioned with the name of its target, another action with the general word.
		// Without an action this is no text, and `offer` gets an empty caption.
		const caption = isJump ? DataManager.getBaseJumpById(item.tiaozhuan)?.name : action && STRID.SYONG;
		this.showStack(getItemByIdAndType(ITEM_TYPE.ITEM, item.itemid), count);
		this.offer(caption || "", () => action && this.onUse(stack, action, this.button));
		const skin = isJump ? "skin/button-main" : "skin/button-grow";
		this.button.ground = skin;
		this.button.pressedGround = `${skin}-pressed`;
		// The level hint stands in for the button's action: it shows when a usable kind of item
		// has no action at the moment.
		find(this.ui, "panel_level", Panel).visible = !action && int(item.funtionType) === ITEMUSED_TYPE.CANUSE;
		this.write("lb_level", makeStr(STRID.NJ, item.limit));
		this.shine(int(item.effect) === 1);
	}

	/**
	 * Sets both cases in full, so a row can be filled again with another stack.
	 */
	private shine(shines: boolean): void {
		this.glow.visible = shines;
		if (shines) this.glow.play(0);
		else this.glow.stop();
	}
}
