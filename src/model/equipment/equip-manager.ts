/** Equipment. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export const EquipManager = {
	/** Worn or not. */
	getSameEquipNumByEquipId: (equipId: RowId): number =>
		DataManager.roleBaseInfo.equipList.filter((equip) => equip.equipId === int(equipId)).length,
};
