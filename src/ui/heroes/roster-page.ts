/** One page of the hero collection: its heroes, the box that guards them, and its tasks. */

import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huamingce3_1_json, ui_huamingce3_2_json } from "#cfg/res";
import { entries } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, Button, CheckBox, find, layOut, rgb, type Size, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { isInForce, type RosterPage, type RosterTask } from "#model/heroes/hero-roster-manager";
import { getAttributeDesc, getEffectDesc, isPageLocked } from "#model/heroes/roster-texts";
import { getItemByIdAndType, getItemByStr } from "#model/items";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RowList } from "#ui/widgets/row-list";
import { percentOf } from "./roster-frame";

/**
 * Slots count from 1 because the numbers are part of the widget names, such as `panel_hero1`.
 * Kinds beyond the third are not shown.
 */
const SLOTS = [1, 2, 3];
const ACTIVE = rgb(198, 54, 10);
const INACTIVE = rgb(88, 70, 56);
const SHORTFALL = rgb(230, 0, 18);

/**
 * What a page asks of its screen. The page sends nothing itself and does not update itself either;
 * it relies on the owner to build it anew after the outcome.
 */
export interface RosterPageOwner {
	lock(pageId: string, isLocked: boolean): void;
	activate(taskId: string): void;
}

/**
 * Everything is filled in by the constructor and there is no way to refresh it, so a change of
 * data calls for a new cell.
 */
export class UI_HeroRosterCell extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huamingce3_1_json));

	constructor(page: RosterPage, room: Size, owner: RosterPageOwner) {
		super();
		// The layout gets its size before `layOut` runs, and the task list further down copies the
		// size of its area, so this order has to stay.
		this.size = this.ui.size = room;
		const kinds = entries(page.Pmneed);
		for (const slot of SLOTS) this.showHero(slot, kinds[slot - 1] ?? "");
		layOut(this.ui);
		find(this.ui, "lb_hmc31_mingcheng", Text).text = page.Pokedexname;
		// A tap only passes the wish on. The state shown at each build comes from `isPageLocked`,
		// which is how a refused change disappears again.
		const box = find(this.ui, "cb_hmc31_suoding", CheckBox).onChange((isLocked) => owner.lock(page.ID, isLocked));
		box.selected = isPageLocked(page.ID);

		const area = find(this.ui, "slv_hmc31_liebiao", Widget);
		const tasks = area.addChild(new RowList<RosterTask>(() => new UI_RosterTaskCell(owner)));
		tasks.name = "tasks";
		tasks.size = area.size;
		// What is done lies above, out of sight.
		const done = page.taskList.filter(({ finishInfo }) => isInForce(finishInfo)).length;
		// `done` is both a count and the index of the row to begin with: with 3 of 8 tasks in
		// force, the list opens at the fourth. That works only while the tasks in force come first
		// in `taskList`, which is not sorted here.
		tasks.redrawAt(done, area.height, page.taskList);
	}

	private showHero(slot: number, kindId: string): void {
		// A slot whose kind yields no item is hidden as a whole, and the rest of the method is
		// skipped.
		const hero = getItemByIdAndType(ITEM_TYPE.TANK, kindId);
		find(this.ui, `panel_hero${slot}`, Widget).visible = hero !== null;
		if (!hero) return;
		// A kind the player lacks turns grey and its button is disabled, since the pop-up behind
		// the button lists only heroes he owns.
		const isOwned = TankManager.getHaveTankNum(kindId) > 0;
		const head = ItemCell.inBox(find(this.ui, `img_hmc31_icon${slot}`, Widget));
		head.showItem(hero).openDetailOnTap(hero).setIconGray(!isOwned);
		head.nameLabel?.setBox(160, 60);
		const cultivate = find(this.ui, `btn_hmc31_peiyang${slot}`, Button);
		UI_Tools.onClick(cultivate, () => SceneManager.getTopLayer().showTopHeroRosterChooseHeroListLayer(kindId));
		UI_Tools.setBtnEnabled(cultivate, isOwned);
	}
}

class UI_RosterTaskCell extends LayoutRow<RosterTask> {
	constructor(private readonly owner: RosterPageOwner) {
		super(ui_huamingce3_2_json);
	}

	initData({ baseInfo, finishInfo }: RosterTask): void {
		const { isFinish, isPreFinish, isActive, reachedNum, allNum } = finishInfo;
		const lines = [baseInfo.renwumiaoshu, getEffectDesc(baseInfo.Effect), getAttributeDesc(baseInfo.TaskReward)];
		for (const [i, line] of lines.entries())
			this.write(`lb_hmc32_neirong${i + 1}`, line).color = isInForce(finishInfo) ? ACTIVE : INACTIVE;

		// A row is in one of three states. Unfinished shows the progress picture, ready shows the
		// activation panel, and finished but not ready shows a line of text instead.
		const isReady = isFinish && isPreFinish && !isActive;
		find(this.ui, "img_hmc32_jindu", Widget).visible = !isFinish;
		find(this.ui, "pb_hmc32_jindu", Bar).percent = percentOf(finishInfo);
		this.write("lb_hmc32_jindu", `${reachedNum}/${allNum}`);
		// Finished but not ready leaves two cases. If `isPreFinish` holds, the task must already
		// be active; if it does not, the other text tells why it cannot be activated yet.
		this.write("lb_hmc32_yijihuo", isPreFinish ? STRID.YIJIHUO : STRID.QXJHSYGRW).visible = isFinish && !isReady;
		find(this.ui, "panel_activate", Widget).visible = isReady;
		// In the other states the activation panel is hidden, so neither cost nor handler is set
		// for them.
		if (isReady) this.offer(baseInfo);
	}

	/** Whether any cost but coins can be paid, the server knows. */
	private offer({ ID, consume }: RosterTask["baseInfo"]): void {
		// A cost that names no item falls back to no name and 0: the text stays blank, nothing
		// counts as lacking, and the request can still be sent.
		const { type, name = "", num = 0 } = getItemByStr(consume) ?? {};
		const isCoins = type === ITEM_TYPE.COIN;
		// Judged when the row is filled: a cost of 500 against 300 coins is written in the
		// shortfall colour, and a tap then shows a tip instead of asking the server.
		const lacks = isCoins && DataManager.roleBaseInfo.coin < num;
		find(this.ui, "img_cost", Widget).visible = isCoins;
		const amount = UI_Tools.getNumString(num);
		this.write("lb_hmc32_xiaohao", isCoins ? amount : name && `${amount} ${name}`).color = lacks ? SHORTFALL : INACTIVE;
		const button = UI_Tools.onClick(find(this.ui, "btn_hmc32_jihuo", Button), () => {
			if (lacks) return UI_Tools.showTips(STRID.YBIBZT);
			// Stays off until the owner rebuilds the pages, so a second tap cannot send the same
			// request while the first is under way.
			button.touchEnabled = false;
			this.owner.activate(ID);
		});
	}
}
