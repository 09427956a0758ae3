/** The bag's two lists, and what an item's button does. */
import { GIFTBAGOPEN_TYPE, ITEMUSED_TYPE } from "#cfg/item-type";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleAwakeItem, RoleItem } from "#model/record/role-item";

/** The values of `itemType` in the bag's order; any other comes last. */
const USE_KINDS = [0, 5, 1, 6, 4, 2, 3, 7];
const IN_BATCHES: readonly number[] = [
	GIFTBAGOPEN_TYPE.BATCHUSE,
	GIFTBAGOPEN_TYPE.RANDOMBOX,
	GIFTBAGOPEN_TYPE.FIXEDBOX,
];

/** A stack of the bag with what the table says of it. */
export interface Stack {
	item: ConfigRow<"item">;
	count: number;
}

/** "choose": one of the box's gifts; "count": how many; "use": one, at once; "jump": to where the item is spent. */
export type Action = "choose" | "count" | "use" | "jump";

function rank({ itemType }: ConfigRow<"item">): number {
	const place = USE_KINDS.indexOf(int(itemType));
	return place === -1 ? USE_KINDS.length : place;
}

function stackOf({ itemId, itemNum }: RoleItem): Stack[] {
	const item = DataManager.getBaseItemInfoById(itemId);
	return item ? [{ item, count: itemNum }] : [];
}

export const BagItems = {
	/** What the tables don't know cannot be shown. */
	getStacks: (): Stack[] => DataManager.roleBaseInfo.itemList.flatMap(stackOf).sort(BagItems.sortItem),
	sortItem: ({ item: one }: Stack, { item: other }: Stack): number =>
		rank(one) - rank(other) || int(other.itemquality) - int(one.itemquality) || int(one.itemid) - int(other.itemid),

	/** The best first. */
	getAwakeItems(): RoleAwakeItem[] {
		const quality = (one: RoleAwakeItem): number => int(one.getBaseInfo()?.quality);
		return DataManager.roleBaseInfo.awakeItemList
			.filter((one) => one.getBaseInfo())
			.sort((one, other) => quality(other) - quality(one) || one.awakeId - other.awakeId);
	},

	/** Null: the item has no button, or none at the player's level. */
	actionOf({ item, count }: Stack): Action | null {
		if (int(item.funtionType) !== ITEMUSED_TYPE.CANUSE) return int(item.tiaozhuan) ? "jump" : null;
		if (DataManager.roleBaseInfo.level < int(item.limit)) return null;
		if (int(item.itemType) === GIFTBAGOPEN_TYPE.CHOOSE) return "choose";
		return count > 1 && IN_BATCHES.includes(int(item.itemType)) ? "count" : "use";
	},
};
