/** Two pop-ups for the end of a fight that no fight uses at present. */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_fuben_jiesuan_diaoluo_json, ui_jiesuan_choubaoxiang_json } from "#cfg/res";
import { find, Widget } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType, type ItemRecord, itemType } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";

/** Until it has popped in, a touch does nothing. */
const DEAF = 0.3;

/** A press closes it and leads on. */
abstract class DropPopUp extends PopUpWindow {
	protected readonly iconList: ItemCell[];
	protected isUpgrade = false;

	constructor(layout: string, slot: string, slots: number) {
		super(layout, []);
		this.iconList = Array.from({ length: slots }, (_, i) => ItemCell.inBox(find(this.ui, `${slot}${i + 1}`, Widget)));
		this.scheduleOnce(() => this.ui.onTouch((phase) => phase === "began" && this.OnBtnClick()), DEAF);
	}

	private OnBtnClick(): void {
		this.remove();
		if (!this.isUpgrade) return SceneManager.showLastLayer();
		SceneManager.getTopLayer().showLevelUpLayer();
		GuideManager.checkPlayGuide();
	}
}

/** A thing as replies list it. */
interface Drop {
	Type: number;
	Id: number;
	Num: number;
}

/** Up to six things that were won. */
export class TopBattleResultRewardLayer extends DropPopUp {
	constructor() {
		super(ui_fuben_jiesuan_diaoluo_json, "img_fbjsdl_icon", 6);
	}

	/** `isUpgrade`: 1 when the player has risen with them. */
	open(list: readonly (ItemRecord | Drop)[], isUpgrade = 0): void {
		this.isUpgrade = isUpgrade === 1;
		const items = list.flatMap((one) =>
			"Type" in one ? (getItemByIdAndType(itemType(one.Type), one.Id, one.Num) ?? []) : one,
		);
		this.iconList.forEach((cell, i) => {
			const item = items[i];
			cell.visible = item !== undefined;
			if (item) cell.showItem(item.type === ITEM_TYPE.TANK ? { ...item, num: undefined } : item);
		});
	}
}

/** Three chests over three empty cells. */
export class TopBattleGetCardLayer extends DropPopUp {
	constructor() {
		super(ui_jiesuan_choubaoxiang_json, "img_jscbx_jiangli", 3);
		for (const cell of this.iconList) cell.setQuality(0);
	}
}
