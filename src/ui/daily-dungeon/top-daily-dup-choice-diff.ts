/*
 * Lets the player choose a difficulty for one dungeon and starts the fight. `open` makes a cell
 * for each row of the kind and then calls `showStrength`, which opens or locks them by the
 * player's level and runs again when the followed record reports. The fight button sends the row's
 * id, and the reply goes through `OnMsg` to `beginFight`.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_richangfuben_nandu_json, ui_richangfuben_xuanze_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, ListView, Node, Panel, Text, type Widget } from "#kit";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import type { DailyKind } from "#model/tables/cities";
import { MSG_daily_battle, MSG_RESULT_DAILY } from "#msg/daily-dungeon";
import { beginFight } from "#ui/framework/begin-fight";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";

/** The last sign of a row's id. */
const DIFFICULTIES = ["1", "2", "3", "4"];

/**
 * Goes to `onReply` with the handler and gives the text for each of these refusals.
 */
const REFUSALS = {
	[MSG_RESULT_DAILY.NO_ENERGY]: STRID.TLBZ,
	[MSG_RESULT_DAILY.LEVEL_TOO_LOW]: STRID.GGSBQZ,
	[MSG_RESULT_DAILY.NOT_OPEN]: STRID.TJBZ,
	[MSG_RESULT_DAILY.HEROES_FULL]: STRID.WJBBYD,
	[MSG_RESULT_DAILY.TREASURES_FULL]: STRID.BWBBYD,
};

/** How hard shall today's fight in a dungeon be? */
export class TopDailyDupChoiceDiff extends PopUpWindow {
	private readonly list = find(this.ui, "list", ListView);
	private kind: DailyKind = [];

	constructor() {
		super(ui_richangfuben_xuanze_json);
		this.closeWhenCaughtUp();
		followRecord(this, () => this.showStrength());
	}

	open(kind: DailyKind): void {
		this.write("lb_title", kind[0]?.name ?? "");
		// `showStrength` pairs cell and row by position, so the new kind and its cells must both
		// be in place before it runs. Without clearing the list, a second `open` would leave the
		// old cells in front and spoil that pairing.
		this.kind = kind;
		this.list.removeChildren();
		for (const [i, row] of kind.entries()) this.list.addChild(difficultyCell(row, i === 0));
		this.showStrength();
	}

	/** The player's power, and what is open at his level. */
	private showStrength(): void {
		const { fight, level } = DataManager.roleBaseInfo;
		this.write("lb_own_power", UI_Tools.getNumString(fight));
		this.list.items.forEach((cell, i) => {
			// The level is inclusive: a row for level 30 is open at 30 and locked at 29.
			const isOpen = int(this.kind[i]?.level) <= level;
			find(cell, "panel_challenge", Panel).visible = isOpen;
			find(cell, "lb_locked", Text).visible = !isOpen;
		});
	}
}

/**
 * The row's id decides the badge: one that ends in 3 shows `panel_badge3`, hides the other three,
 * and names the cell `difficulty3`.
 */
function difficultyCell({ ID, reward, level, power }: ConfigRow<"daily_duplicate">, isFirst: boolean): Widget {
	const cell = UI_Tools.getUI(ui_richangfuben_nandu_json);
	cell.name = `difficulty${ID.at(-1)}`;
	for (const n of DIFFICULTIES) find(cell, `panel_badge${n}`, Node).visible = ID.endsWith(n);
	// Of several rewards only the last is shown; without any, the icon box is left as the layout
	// has it.
	const prize = getItemListByStr(reward).at(-1);
	if (prize) {
		const icon = ItemCell.inBox(find(cell, "panel_icon", Panel));
		// The icon goes without its name, while the detail gets the full prize.
		icon.showItem({ ...prize, name: "" }).openDetailOnTap(prize);
		icon.swallows = false;
	}
	find(cell, "lb_power", Text).text = UI_Tools.getNumString(power);
	find(cell, "lb_locked", Text).text = makeStr(STRID.ZDDJDD, level);
	// Only the first cell's button carries the guide's name, so the guide finds one target and not
	// several.
	UI_Tools.onGuidedClick(find(cell, "btn_fight", Button), isFirst ? GUIDE_BTN_NAME.DAILY_DIFFICULTY : "", () => {
		MSG_daily_battle.clientInfo.duplicateId = ID;
		MSG_daily_battle.send(OnMsg);
	});
	return cell;
}

/**
 * `difficultyCell` may name this constant although it stands further down, because it is read at a
 * tap, when the module has long been loaded. `recv` has to come first, as it fills the
 * `serverInfo` read after it. Only a win passes its reward on to be refreshed.
 */
const OnMsg = onReply<"1206">((reply) => {
	MSG_daily_battle.recv(reply);
	const { result, rewardtype } = MSG_daily_battle.serverInfo;
	beginFight(result === BATTLE_RESULT.WON ? { refresh: [rewardtype] } : {});
}, REFUSALS);
