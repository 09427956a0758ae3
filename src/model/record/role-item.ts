import type { AwakeEntry, ItemEntry } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { Picture } from "#kit";
import { tableAccessors } from "#model/tables/table-accessors";

/** A stack of an item. It has no picture of its own: item cells know what to show. */
export class RoleItem {
	/** Sequence id. */
	id = "";
	itemId = 0;
	itemNum = 0;

	read({ id = "", itemId = 0, itemNum = 0 }: ItemEntry): void {
		this.id = id;
		this.itemId = itemId;
		this.itemNum = itemNum;
	}
	getBaseInfo(): ConfigRow<"item"> | null {
		return tableAccessors.getBaseItemInfoById(this.itemId);
	}
	getIconSrc(): undefined {}
	getFigure(): undefined {}
	getIcon(): Picture {
		return new Picture();
	}
}

/** A stack of an item that awakens heroes. */
export class RoleAwakeItem {
	/** Sequence id. */
	id = "";
	awakeId = 0;
	awakeNum = 0;

	read({ Id = "", awakeId = 0, AwakeNum = 0 }: AwakeEntry): void {
		this.id = Id;
		this.awakeId = awakeId;
		this.awakeNum = AwakeNum;
	}
	getBaseInfo(): ConfigRow<"awake_equip"> | null {
		return tableAccessors.getBaseAwakeEquipById(this.awakeId);
	}
	getIconSrc(): string {
		return getIconPath(this.getBaseInfo()?.img ?? "");
	}
	getIcon(): Picture {
		return new Picture(this.getIconSrc());
	}
}
