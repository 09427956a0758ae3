import { makeStr, STRID } from "#cfg/texts";
import { WeaponManager } from "#model/treasure/weapon-manager";
import { itemType } from "#ui/equipment/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Offers the banners that nobody holds. `except`: the sequence id of one that is not for sale. */
export function sellBanners(except?: string): void {
	if (WeaponManager.getSortunequipedWeaponList().some(({ id }) => id !== except))
		SceneManager.getTopLayer().showChooseListLayer({ type: itemType.WEAPONSELL, except });
	else UI_Tools.showTips(makeStr(STRID.DQMYKC, STRID.JQ));
}
