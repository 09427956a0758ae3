/*
 * Lists the awakening items held, each row with a button that opens the window for decomposing.
 * The rows share one reply handler, which travels through that window into the request. On success
 * it takes in the reply, asks for the refresh and shows the spirit gained.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { BagItems } from "#model/bag/bag-items";
import { getItemByIdAndType, getItemsOf } from "#model/items";
import type { RoleAwakeItem } from "#model/record/role-item";
import { MSG_awakeEquip_Resolve, MSG_RESULT_USE } from "#msg/bag";
import type { ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsPage } from "#ui/widgets/goods-page";
import { onReply } from "#utils/replies";
import { BagRow, ROW_HEIGHT } from "./bag-row";

const REFUSALS: Record<number, string> = {
	[MSG_RESULT_USE.ERROR]: STRID.FMDJFJ,
	[MSG_RESULT_USE.ITEMNOTENOUGH]: STRID.DJUBZT,
};

/** The bag's awakening items. The player comes here for spirit, which decomposing them gives. */
export class AwakePackageLayer extends GoodsPage<RoleAwakeItem> {
	constructor() {
		super(ROW_HEIGHT, STRID.MYJXDJ);
	}

	protected read(): RoleAwakeItem[] {
		return BagItems.getAwakeItems();
	}
	protected newRow(): UI_AwakePackageCell {
		return new UI_AwakePackageCell(this.OnMsg);
	}

	/**
	 * This field is set after `super` returns, so `newRow` must not run before that, or the row
	 * would get undefined as its handler.
	 */
	private readonly OnMsg = onReply<"2089">((reply) => {
		// Comes first, because the spirit shown below is read from `serverInfo`.
		MSG_awakeEquip_Resolve.recv(reply);
		afterRefresh(String(ROLE_FLAG.AWAKEEQUIP));
		UI_Tools.showReward(getItemsOf({ type: ITEM_TYPE.SHENHUN, id: 0, num: MSG_awakeEquip_Resolve.serverInfo.spirit }));
	}, REFUSALS);
}

class UI_AwakePackageCell extends BagRow<RoleAwakeItem> {
	constructor(private readonly callback: ReplyCallback<"2089">) {
		super();
	}

	initData(stack: RoleAwakeItem): void {
		const { awakeId: id, awakeNum: haveNum } = stack;
		// Spirit for one item, or 0 if the base row or its number is missing. The window
		// multiplies it: 20 each makes 60 for three.
		const soulNum = int(stack.getBaseInfo()?.splitsoul) || 0;
		this.showStack(getItemByIdAndType(ITEM_TYPE.AWAKE_ITEM, id), haveNum);
		this.offer(STRID.FJZB, () => SceneManager.getTopLayer().showResolveAwakeEquipLayer({ id, soulNum }, this.callback));
	}
}
