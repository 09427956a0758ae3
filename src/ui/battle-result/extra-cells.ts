/** Cells that no battle type shows at present. */
import { ResultCell } from "#battle/result-frame";
import { ui_fuben_jiesuan_shengli_neirong3_json, ui_fuben_jiesuan_xingji_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID, STRS } from "#cfg/texts";
import { Bar, find, Widget } from "#kit";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** A rise in level takes so many steps of the bar. */
const STEPS_OF_A_RISE = 14;

/** The player's experience grows, through a new level if there is one. */
export class BRC_ExpBar extends ResultCell {
	/**
	 * Field values are set after `super` has returned, so the layout is there to be searched.
	 */
	private readonly bar = find(this, "pb_fbjssln3_jingyan", Bar);
	private readonly level = DataManager.roleBaseInfo.level;
	private readonly percent: number;

	constructor(private isUpgrade = false) {
		super(ui_fuben_jiesuan_shengli_neirong3_json);
		const player = DataManager.roleBaseInfo;
		// 50 of 200 gives 25. More than the level needs is held at 100, and NaN becomes 0.
		const percentOf = (exp: number): number =>
			Math.min(100, Math.trunc((exp * 100) / int(DataManager.getBaseUpgradeInfoById(this.level)?.Lead)) || 0);
		this.percent = percentOf(player.exp);
		this.bar.percent = percentOf(player.preExp);
		this.bar.visible = true;
		// Starts from the level last shown. A `preLevel` of 0 counts as the present level, and one
		// above it is lowered to it.
		this.showLevel(Math.min(player.preLevel || this.level, this.level));
		// Has to follow the line above, which still needs the old value. The next bar then starts
		// from this level.
		player.preLevel = this.level;
	}

	private showLevel(level: number): void {
		this.write("lb_fbjssln3_dengji", makeStr(STRID.NJ, level));
	}

	override startAnim(): void {
		const { bar } = this;
		// The way to 100 and on to the goal, split into steps: from 60 to 30 in the next level it
		// is 40 + 30 = 70, so each step adds 5. It never falls below 1.
		const stride = Math.max(1, (100 - bar.percent + this.percent) / STEPS_OF_A_RISE);
		const grow = (): void => {
			if (this.isUpgrade && bar.percent < 100) bar.percent += stride;
			else if (this.isUpgrade) {
				// Ends the first leg: later ticks find the flag down and go up by 1 from 0, now
				// under the new level.
				this.isUpgrade = false;
				bar.percent = 0;
				this.showLevel(this.level);
			} else if (bar.percent < this.percent) bar.percent++;
			else this.unschedule(grow);
		};
		this.schedule(grow, 0.05);
	}
}

const MOST_STARS = 3;
/** For one to three stars. */
const VERDICTS = { plain: [STRS[2401], STRS[2402], STRS[2403]], boss: [STRS[2404], STRS[2405], STRS[2406]] };

/** The stars of a victory land one by one. */
export class BRC_Star extends ResultCell {
	constructor(
		private readonly stars: number,
		battleType: number,
	) {
		super(ui_fuben_jiesuan_xingji_json);
		const verdicts = battleType === BATTLE_TYPE.BOSS ? VERDICTS.boss : VERDICTS.plain;
		// 0 stars or more than 3 find no verdict and write an empty text.
		this.write("lb_fbjsslxj_pingjia", verdicts[stars - 1] ?? "");
	}

	override startAnim(): void {
		// Stops at the places the layout has. Star 1 lands after 0.2, star 3 after 0.6.
		for (let place = 1; place <= Math.min(this.stars, MOST_STARS); place++)
			this.scheduleOnce(() => {
				const star = this.addChild(UI_Tools.createUIAnimation("fuben_sanxing"), 10);
				star.position = find(this, `img_fbjsslxj_xing${place}`, Widget).position;
				// Set before `play`, so that the shake can't miss its frame.
				star.onFrame("zhen", () => UI_Tools.showShakeEffect(1));
				star.play(0);
			}, place * 0.2);
	}
}
