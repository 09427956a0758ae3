/** How many of something in the bag? Each closes as soon as its request is out; the reply goes to whoever opened it. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { heldItems, heldOf } from "#model/cost-test";
import { getItemByIdAndType, type Thing } from "#model/items";
import { MSG_awakeEquip_Resolve, MSG_use_item } from "#msg/bag";
import { MSG_ck_use_campmoney } from "#msg/cross-arena";
import type { ReplyCallback } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Choices } from "#ui/widgets/choices";
import { CountLayer } from "#ui/widgets/count-layer";

interface Usable {
	type: ItemType;
	id: RowId;
	/** `ITEM_TYPE.CAMP_MONEY` marks the camp's protection coin, which has a message of its own. */
	useType?: number;
}

export class BatchUsePropsLayer extends CountLayer {
	open({ type, id, useType }: Usable, callback?: ReplyCallback<"1504">): void {
		this.ask(() => ({
			title: STRID.PLSY,
			good: { item: getItemByIdAndType(type, id), owned: String(heldOf(type, id)) },
			isUse: true,
			bound: (wanted) => Math.min(wanted, heldOf(type, id)),
			confirm(count) {
				if (count < 1) return true;
				if (useType === ITEM_TYPE.CAMP_MONEY) MSG_ck_use_campmoney.send(count, callback as ReplyCallback);
				else MSG_use_item.send(id, 0, count, callback);
				return true;
			},
		}));
	}
}

/** Several boxes of choice at once, all for the same gift. */
export class BatchChooseRewardLayer extends CountLayer {
	private readonly choices = new Choices(this.ui);

	open(itemArr: readonly Thing[], { giftBagId }: { giftBagId: RowId }, callback?: ReplyCallback<"1504">): void {
		this.choices.offer(itemArr);
		this.ask(() => ({
			title: STRID.XZYG,
			isUse: true,
			bound: (wanted) => Math.min(wanted, heldItems(giftBagId)),
			confirm: (count) => {
				const { chosen } = this.choices;
				if (chosen) MSG_use_item.send(giftBagId, chosen.id, count, callback);
				else UI_Tools.showTips(STRID.QXZYGT);
				return chosen !== null;
			},
		}));
	}
}

/** `soulNum`: the spirit that one of them gives. */
export class ResolveAwakeEquipLayer extends CountLayer {
	open({ id, soulNum }: { id: RowId; soulNum: number }, callback?: ReplyCallback<"2089">): void {
		const held = (): number => heldOf(ITEM_TYPE.AWAKE_ITEM, id);
		this.ask(() => ({
			title: STRID.DJFJIE,
			good: { item: getItemByIdAndType(ITEM_TYPE.AWAKE_ITEM, id), owned: String(held()) },
			gains: (count) => [{ type: ITEM_TYPE.SHENHUN, id: 0, num: soulNum * count }],
			bound: (wanted) => Math.min(wanted, held()),
			confirm(num) {
				if (num < 1) return true;
				MSG_awakeEquip_Resolve.clientInfo = { awakeId: int(id), num };
				MSG_awakeEquip_Resolve.send(callback);
				return true;
			},
		}));
	}
}
