/*
 * Rolls attribute changes for a hero and lets the player keep them. The hero carries two texts,
 * his own cultivation and the pending roll; the draw reads both and decides which buttons are
 * seen. The reply to a roll fills both, and the reply to a save sets the first and empties the
 * second. The chosen price and count live on the page and go out with the next roll.
 */
import { ATTRI_TYPE } from "#cfg/attributes";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_zhenrong_xia5_peiyang_json, ui_zhenrong_xia5_peiyang2_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, CheckBox, find, Panel, pt, rgb, Text, Widget } from "#kit";
import { heldItems } from "#model/cost-test";
import type { RoleTank } from "#model/record/role-tank";
import { CULTIVATE_PRICES, CULTIVATE_TYPE_ID, CULTIVATION_PILL, readCultivation } from "#model/tank/cultivation";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_TANK, MSG_tank_cultivate, MSG_tank_saveCultivate } from "#msg/growth";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { SHORT_NAMES } from "#ui/widgets/attribute-grid";
import { GrowthPage } from "#ui/widgets/growth-page";
import { GuideMark } from "#utils/clicks";

/**
 * The first word is at once the row's widget name and the key into the own, pending and cap
 * values, so it must match all of them.
 */
const ROWS = [
	["blood", ATTRI_TYPE.HP],
	["attack", ATTRI_TYPE.ATTACK],
	["def", ATTRI_TYPE.DEF1],
	["Mdef", ATTRI_TYPE.DEF2],
] as const;
const TYPES = Object.values(CULTIVATE_TYPE_ID);
/**
 * Covers the counts that the times pop-up offers; changeChooseTimes writes an empty word for
 * another count.
 */
const TIMES_WORDS: Readonly<Record<number, string>> = { 1: STRID.YC, 5: STRID.WCI, 10: STRID.SC };

const GAIN = rgb(31, 122, 52);
const NO_CHANGE = rgb(128, 92, 40);
const LOSS = rgb(220, 30, 16);

const REFUSALS = {
	[MSG_RESULT_TANK.ERROR]: STRID.PYSB,
	[MSG_RESULT_TANK.GOLDNOTENOUGH]: STRID.JBBZT,
	[MSG_RESULT_TANK.MATERIALNOTENOUGH]: STRID.CLBZ,
	[MSG_RESULT_TANK.DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[MSG_RESULT_TANK.FULLBREAK]: STRID.DQWJGS,
};

/** Pills buy a roll for four attributes. It waits until the player keeps it, or rolls again. */
export class TankCultivateLayer extends GrowthPage {
	private readonly cultivate = find(this.ui, "btn_zrx5py_peiyang", Button);
	private readonly replace = find(this.ui, "btn_zrx5py_tihuan", Button);
	private readonly times = find(this.ui, "btn_zrx5py_cishu", Button);
	/**
	 * What the next roll is paid with and how often it is made; `open` resets both.
	 */
	private _culType: number = CULTIVATE_TYPE_ID.PILL;
	private _culTimes = 1;

	constructor() {
		super(ui_zhenrong_xia5_peiyang_json, { stars: true });
		const box = find(this.ui, "panel_attributes", Panel);
		ROWS.forEach(([key, id], i) => {
			const row = box.addChild(UI_Tools.getUI(ui_zhenrong_xia5_peiyang2_json));
			row.name = key;
			// Fills two columns, one after the other: blood and attack at x 0, def and Mdef
			// against the right edge. Even indexes sit at box.height minus row.height, odd ones at
			// y 0.
			row.position = pt(i < 2 ? 0 : box.width - row.width, i % 2 === 0 ? box.height - row.height : 0);
			find(row, "lb_name", Text).text = SHORT_NAMES[id];
		});
		for (const type of TYPES) {
			// A type without a price counts as zeros. There is one money label for each type, so
			// coins are shown if there are any, otherwise ingots; with neither, the label is left
			// as it is.
			const { pills = 0, coin = 0, ingot = 0 } = CULTIVATE_PRICES[type] ?? {};
			this.write(`lb_pills${type}`, pills);
			if (coin || ingot) this.write(`lb_money${type}`, coin || ingot);
			UI_Tools.onClick(find(this.ui, `panel_mode${type}`, Widget), () => this.chooseType(type));
		}
		find(this.ui, "img_zrx5py_yindao", Panel).addChild(new GuideMark(GUIDE_BTN_NAME.CULTIVATE_AREA));
		UI_Tools.onClick(this.times, () =>
			SceneManager.getTopLayer().showCulChooseTimesLayer((count) => this.changeChooseTimes(count)),
		);
		UI_Tools.onGuidedClick(this.cultivate, GUIDE_BTN_NAME.CULTIVATE_BUTTON, () => this.roll());
		UI_Tools.onClick(this.replace, () => this.save());
	}

	override open(): void {
		// The page starts again from pills and a single roll, whatever was chosen before, and the
		// choice is reset before the inherited opening.
		this.chooseType(CULTIVATE_TYPE_ID.PILL);
		this.changeChooseTimes(1);
		super.open();
	}

	// ---- draw

	protected draw(hero: RoleTank): void {
		const caps = TankManager.getCultivateInfoByTankId(hero.id);
		const [own, pending] = [readCultivation(hero.cultureInfo), readCultivation(hero.cultureaddInfo)];
		for (const [key] of ROWS) {
			const row = find(this.ui, key, Widget);
			const change = pending[key];
			find(row, "lb_value", Text).text = `${own[key]}/${caps[key]}`;
			// With 30 of 120 the bar stands at 25; a cap of 0 gives an empty bar instead of a
			// division by zero.
			find(row, "bar_value", Bar).percent = caps[key] > 0 ? (100 * own[key]) / caps[key] : 0;
			const label = find(row, "lb_change", Text);
			// A negative number brings its own sign, so only the others get a plus; no change
			// reads "+0".
			label.text = change < 0 ? String(change) : `+${change}`;
			label.color = change === 0 ? NO_CHANGE : change > 0 ? GAIN : LOSS;
		}
		this.write("lb_zrx5py_shuliang", heldItems(CULTIVATION_PILL));
		const changes = Object.values(pending);
		// Changes of 5, 0, 0, 0 leave only the keep button; 5, -2, 0, 0 show both; four zeros
		// leave only the roll button.
		this.replace.visible = changes.some((change) => change !== 0);
		// Nobody rolls away a pure gain by accident.
		this.cultivate.visible = !this.replace.visible || changes.some((change) => change < 0);
	}

	private chooseType(chosen: number): void {
		this._culType = chosen;
		for (const type of TYPES) {
			find(this.ui, `cb_zrx5py_xuanze${type}`, CheckBox).selected = type === chosen;
			find(this.ui, `panel_mode${type}`, Panel).ground = type === chosen ? "skin/paper-on" : "skin/paper-well";
		}
	}

	changeChooseTimes(count: number): void {
		this._culTimes = count;
		// The button may have no caption; the count is stored all the same.
		if (this.times.caption) this.times.caption.text = makeStr(STRID.PY, TIMES_WORDS[count] ?? "");
	}

	// ---- taps

	private roll(): void {
		const hero = this.tankInfo;
		if (!hero) return;
		const [own, caps] = [readCultivation(hero.cultureInfo), TankManager.getCultivateInfoByTankId(hero.id)];
		// Refused here only when all four attributes are at their caps; one below its cap is
		// enough to roll.
		if (ROWS.every(([key]) => own[key] >= caps[key])) return UI_Tools.showTips(STRID.DQWJGS);
		const culId = hero.getBaseInfo()?.Attributetype ?? "";
		MSG_tank_cultivate.clientInfo = { tankId: hero.id, culType: this._culType, culTimes: this._culTimes, culId };
		const heard = this.hear<"2022">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.ITEM, ROLE_FLAG.ROLE],
			// `recv` must come first, as it fills the serverInfo read below. The values go to the
			// hero who was on the page at the tap, held by the closure.
			accepted(reply) {
				MSG_tank_cultivate.recv(reply);
				hero.cultureInfo = MSG_tank_cultivate.serverInfo.beforeCulInfo;
				hero.cultureaddInfo = MSG_tank_cultivate.serverInfo.changeCulInfo;
			},
		});
		MSG_tank_cultivate.send(heard);
	}

	private save(): void {
		const hero = this.tankInfo;
		if (!hero) return;
		MSG_tank_saveCultivate.clientInfo.tankId = hero.id;
		const heard = this.hear<"2026">({
			refusals: {},
			flags: [ROLE_FLAG.ROLE, ROLE_FLAG.TANK],
			accepted(reply) {
				MSG_tank_saveCultivate.recv(reply);
				hero.cultureInfo = MSG_tank_saveCultivate.serverInfo.afterCulInfo;
				// The roll has been kept, so nothing is pending any more.
				hero.cultureaddInfo = "";
			},
		});
		MSG_tank_saveCultivate.send(heard);
	}
}
