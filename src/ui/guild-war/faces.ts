/** What several of the war's screens draw alike. */
import { getIconPath } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { rgb, type Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { TankNames } from "#model/tank/names";
import type { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

const VACANT = rgb(200, 192, 178);

/**
 * Each field may be missing or undefined; `showMember` puts a default in its place.
 */
interface Member {
	name?: string | undefined;
	quality?: number | undefined;
	fashionEquipId?: number | undefined;
	sex?: number | undefined;
}

/** Without one, an empty place. */
export function showMember(head: ItemCell, label: Text, member: Member | null | undefined): void {
	// A missing member and a missing field take the same defaults. A member without a name
	// therefore reads like an empty place, but keeps the colour of his quality.
	const { name = STRID.KQUE, quality = 0, fashionEquipId = 0, sex = 0 } = member ?? {};
	label.keepsToOneLine = true;
	label.text = name;
	label.color = member ? UI_Tools.getColorWithQuality(quality, true) : VACANT;
	// Set before the early return, so a head that showed someone earlier disappears when the place
	// becomes empty.
	head.visible = Boolean(member);
	if (!member) return;
	head.setIcon(DataManager.getIconSrcByUniformIdAndSex(fashionEquipId, sex) ?? "");
	head.setQuality(quality);
}

/** Gives the hero's name, and the quality that his head shows. */
export function showHero(head: ItemCell, tankId: number, tankBreak = 0, isHideBreak = false): [string, number] {
	// An id without hero data gives an empty name, quality 0 and the icon path of an empty
	// portrait name.
	const { Tankname = "", TankQuality = 0, TankHeadportrait = "" } = DataManager.getBaseTankInfoById(tankId) ?? {};
	head.setIcon(getIconPath(TankHeadportrait));
	head.setQuality(TankQuality);
	return [TankNames.getFullNameByBreakthrough(Tankname, tankBreak, false, isHideBreak), head.raised(TankQuality)];
}
