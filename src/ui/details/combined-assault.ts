/*
 * Shows a hero's combined skill in words and up to three heroes as icons. reloadData goes from the
 * hero to its skill and from there to the partners, then fills the slots in order. It keeps the
 * id, so a change of the record can run it again and renew the marks on partners already owned.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { getIconPath, ui_tiaozhan_jxld_lueduoxiangqing4_json } from "#cfg/res";
import { entries, int, type RowId } from "#cfg/table";
import { find, Panel, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { skillWords } from "#model/details/skill-words";
import { linkedKind } from "#model/tank/partners";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";

/** A hero's combined skill and who takes part in it, the hero itself first. */
export class CombinedAssault extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing4_json));
	private readonly words = find(this.ui, "lb_tzjxldldxq4_shuoming", Text);
	private readonly slots = [1, 2, 3].map((place) => find(this.ui, `img_tzjxldldxq4_icon${place}`, Panel));
	/**
	 * Same order as the slots: index 0 is the hero itself in both.
	 */
	private readonly iconList = this.slots.map((slot) => ItemCell.inBox(slot, true));

	private id: RowId = 0;

	constructor() {
		super();
		followRecord(this, () => this.reloadData(this.id));
		// The id is read at the tap, because the cells are refilled for other heroes.
		for (const cell of this.iconList)
			UI_Tools.onClick(cell, () =>
				SceneManager.getTopLayer().showPathDetailIndependent(ITEM_TYPE.TANK, cell.getItemId()),
			);
	}

	reloadData(id: RowId): void {
		this.id = id;
		const skill = DataManager.getBaseTankInfoById(id)?.TankCooperationskillID ?? 0;
		this.words.text = skillWords(skill);
		// For hero 5, a list of 7, 5, 9 ends up below as 5, 7, 9.
		const all = entries(DataManager.getBaseTankSkillById(skill)?.composeTankid).map(int);
		// The skill names his plain form, for which an awakened hero stands himself.
		const heroes = [int(id), ...all.filter((one) => one !== int(id) && one !== linkedKind(id))];
		this.iconList.forEach((cell, place) => {
			const hero = DataManager.getBaseTankInfoById(heroes[place] ?? 0);
			// A place without a hero looks up id 0, and its slot is hidden when no row is found.
			(this.slots[place] as Panel).visible = hero !== null;
			if (!hero) return;
			cell.setItemId(int(hero.TankId));
			cell.setIcon(getIconPath(hero.TankHeadportrait));
			cell.setQuality(hero.TankQuality);
			cell.setName(hero.Tankname, hero.TankQuality);
			// The first place is the hero being looked at and never gets the mark.
			cell.showAlreadyHave(place > 0 && TankManager.getHaveTankNum(hero.TankId) > 0);
		});
	}
}
