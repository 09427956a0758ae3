/*
 * Lists the outcome of a quick run and is redrawn with each reply. The entries lie in
 * `TowerManager.quickThreeStarInfo`, which the run extends before it calls `updateInfo`. Each row
 * holds two layouts, one for a floor and one for the chest, and shows the one that suits its
 * entry. The closing buttons stay hidden until the caller reports the end, and closing announces
 * it to the tower's screen.
 */
import {
	ui_tiaozhan_yzgq_yijiansanxing1_json,
	ui_tiaozhan_yzgq_yijiansanxing2_json,
	ui_tiaozhan_yzgq_yijiansanxing3_json,
} from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { announce, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemsOf } from "#model/items";
import { GROUP } from "#model/tower/floors";
import { type QuickEntry, type QuickFloor, THREESTARRESULT_TYPE, TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_battle } from "#msg/tower";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RewardCells } from "#ui/widgets/reward-cells";
import { RowList } from "#ui/widgets/row-list";
import { Parts } from "#utils/parts";
import { TOWER_POP_UP_CLOSED } from "./news";

/**
 * Row heights by kind of entry; `heightOf` chooses between them.
 */
const HEIGHT = { floor: 116, chest: 172 };
const CHEST_PLACES = 5;

/** A floor's outcome, or the group's chest. */
class QuickRow extends LayoutRow<QuickEntry> {
	/**
	 * Sits beside the row's own layout from the start, so the same row can be given a floor now
	 * and a chest later.
	 */
	private readonly chest = this.addChild(UI_Tools.getUI(ui_tiaozhan_yzgq_yijiansanxing3_json));
	private readonly rewards = new RewardCells(this.chest, CHEST_PLACES);

	constructor() {
		super(ui_tiaozhan_yzgq_yijiansanxing2_json);
	}

	initData(entry: QuickEntry): void {
		// Sets both layouts each time, so nothing of an earlier entry stays visible in a row that
		// is used again.
		this.chest.visible = entry.result === THREESTARRESULT_TYPE.REWARD;
		this.ui.visible = !this.chest.visible;
		if (entry.result === THREESTARRESULT_TYPE.REWARD) this.showChest();
		else this.showFloor(entry);
	}

	private showFloor({ result, chapter, walmartNum, walmartType, moneyNum, moneyType }: QuickFloor): void {
		this.write("lb_floor", makeStr(STRID.YZDNC, chapter));
		this.write("lb_fame", `${walmartNum}  ${walmartType}`);
		this.write("lb_coin", `${moneyNum}  ${moneyType}`);
		find(this.ui, "panel_stars", Panel).visible = result === THREESTARRESULT_TYPE.VICTORY;
	}

	/**
	 * The chest entry has no data of its own, so this relies on the record and the last battle
	 * reply still belonging to the group's final floor. With `towerId` 6 and groups of three, the
	 * label names floors 4 to 6.
	 */
	private showChest(): void {
		const { towerId } = DataManager.roleBaseInfo;
		const { CurStar, reward } = MSG_tower_battle.serverInfo;
		Parts.write(this.chest, "lb_group", makeStr(STRID.GXNZDG, towerId - GROUP + 1, towerId, CurStar));
		this.rewards.show(getItemsOf(...reward));
	}
}

/** The floors of a quick run, as their replies come in. It can be left once the run has ended. */
export class YZGQQuickThreeStarLayer extends PopUpWindow {
	private readonly box = find(this.ui, "panel_list", Panel);
	private readonly list = this.box.addChild(new RowList<QuickEntry>(() => new QuickRow()));
	/**
	 * `onButton` returns the button, which is kept here so that `updateInfo` can show or hide
	 * both.
	 */
	private readonly closers = ["btn_close", "btn_tzyzgqyjsx1_wancheng"].map((name) =>
		this.onButton(name, () => this.onClose()),
	);

	constructor() {
		super(ui_tiaozhan_yzgq_yijiansanxing1_json, []);
		this.list.name = "list";
		this.list.size = this.box.size;
		// Set in the constructor, before `open` draws the list for the first time.
		this.list.heightOf = ({ result }) => (result === THREESTARRESULT_TYPE.REWARD ? HEIGHT.chest : HEIGHT.floor);
	}

	open(isFinished = false): void {
		this.updateInfo(isFinished);
	}

	updateInfo(isFinished: boolean): void {
		const entries = TowerManager.quickThreeStarInfo;
		// Hands over a copy, because the run goes on pushing into the original array and the list
		// should change only through a redraw.
		this.list.redrawAt(entries.length, 0, [...entries]);
		for (const button of this.closers) button.visible = isFinished;
	}

	/**
	 * Announces the closing only after the layer is gone, so the screen can bring up what is due
	 * next.
	 */
	private onClose(): void {
		this.remove();
		announce(TOWER_POP_UP_CLOSED);
	}
}
