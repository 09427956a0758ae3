/** What a climb has brought, and what the next chest may hold. The server has paid already: nothing is sent here. */
import {
	ui_tiaozhan_yzgq_guanqianbaoxiang_json,
	ui_tiaozhan_yzgq_jiangliyulan_json,
	ui_tiaozhan_yzgq_yijianyuanzheng_json,
} from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { announce, find, forever, Panel, Picture, rotateBy, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getItemsOf } from "#model/items";
import { CHEST_STARS, firstOfGroup, lastOfGroup } from "#model/tower/floors";
import { TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_battle, MSG_tower_oneKeyChallenge } from "#msg/tower";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardCells } from "#ui/widgets/reward-cells";
import { followRecord } from "#utils/follow-record";
import { TOWER_POP_UP_CLOSED } from "./news";

/**
 * Passed as the number of reward places, for a chest on its own as for each grade of the preview.
 */
const IN_A_CHEST = 4;
const OF_A_CLIMB = 15;

/**
 * Base of the pop-ups that show what was won. Subclasses bind `close` to their own buttons or to a
 * tap, because a plain `remove` would skip the announcement that the tower's screen waits for.
 */
abstract class SpoilsLayer extends PopUpWindow {
	protected readonly rewards: RewardCells;

	constructor(layout: string, places: number) {
		super(layout, []);
		this.rewards = new RewardCells(this.ui, places);
		for (const cell of this.rewards.cells) cell.swallows = true;
	}

	/**
	 * An arrow field, so it keeps `this` when it is handed over as a bare callback. The layer goes
	 * first and the news follows, so a listener that opens the next pop-up no longer has this one
	 * in the way.
	 */
	protected readonly close = (): void => {
		this.remove();
		announce(TOWER_POP_UP_CLOSED);
	};
}

export class YZGQChapterChestsLayer extends SpoilsLayer {
	constructor() {
		super(ui_tiaozhan_yzgq_guanqianbaoxiang_json, IN_A_CHEST);
		for (const name of ["btn_close", "btn_tzyzgqgqbx_lingqu"]) this.onButton(name, this.close);
		find(this.ui, "img_rays", Picture).run(forever(rotateBy(40, 360)));
	}

	/**
	 * Reads the last battle reply, so that reply must have been received before this is called.
	 */
	open(): void {
		this.rewards.show(getItemsOf(...MSG_tower_battle.serverInfo.reward));
	}
}

export class YZGQOneKeyTowerResultLayer extends SpoilsLayer {
	constructor() {
		super(ui_tiaozhan_yzgq_yijianyuanzheng_json, OF_A_CLIMB);
		this.ground = "skin/deep-shade";
		UI_Tools.onClick(this, this.close);
		find(this.ui, "lb_tap", Text).run(UI_Tools.blingAction());
		// The floor comes with a refresh.
		followRecord(this, () => this.open());
	}

	/**
	 * Takes no arguments and reads everything from shared state, so the refresh can simply call it
	 * again to correct the floor.
	 */
	open(): void {
		this.write("lb_reached", makeStr(STRID.GXNYJZG, DataManager.roleBaseInfo.towerId));
		this.rewards.show(getItemListByStr(MSG_tower_oneKeyChallenge.serverInfo.oneKeyReward));
	}
}

export class RewardPreviewLayer extends PopUpWindow {
	/**
	 * One set of cells for each star count, in the box named after it: a count of 9 looks for
	 * `panel_grade9`. The initialiser needs `this.ui`, which exists because fields are set after
	 * `super` returns.
	 */
	private readonly grades = CHEST_STARS.map((stars) => ({
		stars,
		cells: new RewardCells(find(this.ui, `panel_grade${stars}`, Panel), IN_A_CHEST),
	}));

	constructor() {
		super(ui_tiaozhan_yzgq_jiangliyulan_json);
		// A refresh redraws for the player's current floor, not for the `chapter` that the layer
		// was opened with.
		followRecord(this, () => this.open(DataManager.roleBaseInfo.towerId));
	}

	/** `chapter`: the last floor passed. */
	open(chapter: number): void {
		this.write("lb_floors", `${firstOfGroup(chapter)}~${lastOfGroup(chapter)}`);
		this.write("lb_stars", DataManager.roleBaseInfo.rewardStar);
		for (const { stars, cells } of this.grades)
			cells.show(getItemsOf(...TowerManager.getChapterChestsInfo(chapter, stars)));
	}
}
