/** The pop-ups of the board that only tell something. */

import { attributeName, attributeValue } from "#cfg/attribute-words";
import type { eightBattle } from "#cfg/messages.gen";
import {
	getIconPath,
	ui_tiaozhan_bzt_qianzhuang_json,
	ui_tiaozhan_bzt_shijianshuoming2_json,
	ui_tiaozhan_bzt_xiwuchang_json,
} from "#cfg/res";
import { int, num } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, layOut, Panel, Picture, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { known, type Place } from "#model/eight-battle/board";
import { getItemListByStr } from "#model/items";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardCells } from "#ui/widgets/reward-cells";
import { showBuffs } from "./buff-lines";

const MOST_REWARDS = 9;

/** Any tap closes it. */
class Notice extends PopUpWindow {
	/**
	 * No close button is passed on, as the window itself takes the tap. Every layout used here
	 * must have a text `lb_tap`, which is made to blink.
	 */
	constructor(layout: string) {
		super(layout, []);
		UI_Tools.onClick(this, () => this.remove());
		find(this.ui, "lb_tap", Text).run(UI_Tools.blingAction());
	}
}

export class TopEightBattleGetBuffLayer extends Notice {
	constructor() {
		super(ui_tiaozhan_bzt_xiwuchang_json);
	}

	/**
	 * A missing `buffid` becomes 0. When the table has no such buff, a fixed text takes the place
	 * of name and value.
	 */
	open({ buffid = 0 }: eightBattle): void {
		const buff = DataManager.getBaseEightBattleBuffById(buffid);
		const id = int(buff?.bufftype);
		this.write(
			"lb_tzbztxwc_jiacheng",
			buff ? `${attributeName(id)} + ${attributeValue(id, num(buff.effectvalue))}` : STRID.WWW2,
		);
		// The list comes from the manager and not from the event, so it shows whatever buffs the
		// record holds at this moment.
		showBuffs(this.ui, "lb_tzbztxwc");
	}
}

export class TopEightBattleGetRewardsLayer extends Notice {
	constructor() {
		super(ui_tiaozhan_bzt_qianzhuang_json);
	}

	/**
	 * The event is not read; the multiple is that of the board's record, or 1 while there is none.
	 */
	open(_event: eightBattle): void {
		this.write("alb_tzbztqz_beishu", makeStr(STRID.NBEI, known().board?.multiple ?? 1));
	}
}

export class TopEightBattleShowPlaceInfoLayer extends Notice {
	private readonly rewards = new RewardCells(this.ui, MOST_REWARDS);

	constructor() {
		super(ui_tiaozhan_bzt_shijianshuoming2_json);
		// The window closes on a tap, so the cells keep theirs to themselves and an item can be
		// tapped without losing the notice.
		for (const cell of this.rewards.cells) cell.swallows = true;
	}

	open({ name, icon, desc, reward }: Place): void {
		// The count is taken off each item: the notice tells what a place may hold, not how many.
		const items = getItemListByStr(reward).map(({ num: _count, ...item }) => item);
		this.write("lb_tzbztsjsm2_shijiandian", name);
		this.write("lb_tzbztsjsm2_shuoming", desc);
		find(this.ui, "img_tzbztsjsm2_shijiandian", Picture).file = getIconPath(icon);
		find(this.ui, "panel_rewards", Panel).visible = items.length > 0;
		this.rewards.show(items);
		// Comes last, since the texts and the visibility of the reward panel have to be settled
		// before the layout is worked out.
		layOut(this.ui);
	}
}
