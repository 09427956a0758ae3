/*
 * Spends stones on a hero's destiny bar by a tap, by a hold that repeats, or by one request for
 * all tries. A press starts a timer: a release before it runs out sends one try, while a timer
 * that runs out sends a try and lets each answer without a level lead to the next. A new level
 * ends the hold and shows the gains. The request for all tries instead needs the stones for the
 * whole level beforehand, and lets the full bar be seen before it goes on.
 */
import { bigImage_zhenrong_xingye_webp, ui_zhenrong_xia6_tianming_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, Button, find, Node, rgb, type TouchPhase } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { heldItems } from "#model/cost-test";
import type { RoleTank } from "#model/record/role-tank";
import { DESTINY_STONE, TANKDESTINY_MAXLEVEL } from "#model/tank/destiny";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_TANK, MSG_tank_auto_destiny, MSG_tank_destiny } from "#msg/growth";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GrowthPage, type Standing } from "#ui/widgets/growth-page";
import { LOSS_COLOR } from "#utils/gains";

/** Seconds until a press is a hold, and for which the full bar is seen after all tries at once. */
const HOLD = 0.5;
const FULL_BAR = 0.5;
const ENOUGH = rgb(190, 255, 49);

const FLAGS = [ROLE_FLAG.ITEM, ROLE_FLAG.TANK, ROLE_FLAG.ROLE];
const REFUSALS = {
	[MSG_RESULT_TANK.ERROR]: STRID.SHZTSS,
	[MSG_RESULT_TANK.DESTINYSTONENOTENOUGH]: STRID.SHYJBZ,
	[MSG_RESULT_TANK.MAXDESTINYLEVEL]: STRID.SHZDJY,
};

const stones = (): number => heldItems(DESTINY_STONE);

/** Stones fill a bar; the fuller it is, the likelier the next destiny level. */
export class TankDestinyLayer extends GrowthPage {
	private readonly tryButton = find(this.ui, "btn_zrx6tm_gaizao", Button);
	private readonly allButton = find(this.ui, "btn_zrx6tm_yijiantm", Button);
	/** "pressed": the press has sent nothing yet. "held": every answer without a level brings the next try. */
	private pressing: "up" | "pressed" | "held" = "up";
	/**
	 * The continuation waiting behind the full bar, kept because unscheduling needs the very
	 * function that was scheduled.
	 */
	private afterFullBar = (): void => {};

	constructor() {
		super(ui_zhenrong_xia6_tianming_json, { backdrop: bigImage_zhenrong_xingye_webp });
		// Takes raw touches, not clicks, since a hold has to be told from a tap.
		this.tryButton.onTouch((phase) => this.onDestiny(phase));
		UI_Tools.onClick(this.allButton, () => this.autoDestiny());
	}

	/**
	 * Also drops what is still to come: the next try of a hold, and the continuation behind the
	 * full bar.
	 */
	override stopLabelAnimation(): void {
		super.stopLabelAnimation();
		this.endHold();
		this.unschedule(this.afterFullBar);
	}

	// ---- draw

	protected draw(hero: RoleTank): void {
		const level = hero.tankReformLevel;
		const isFull = level >= TANKDESTINY_MAXLEVEL;
		const { costNum, maxExp } = TankManager.getDestinyInfo(level);
		this.drawLevel("lb_zrx6tmgz1", hero, level);
		// A full hero has no next level, so the second column is not written.
		if (!isFull) this.drawLevel("lb_zrx6tmgz2", hero, level + 1);
		for (const name of ["pl_zrx6tm_gaizao2", "lb_zrx6tm_jingyan", "lb_zrx6tm_gailv", "panel_price"])
			find(this.ui, name, Node).visible = !isFull;
		find(this.ui, "img_zrx6tm_yimanji", Node).visible = isFull;
		this.write("lb_zrx6tm_huafei", costNum).color = stones() < costNum ? LOSS_COLOR : ENOUGH;
		this.write("lb_zrx6tm_shuliang", stones());
		// 1 of 1 draws a full bar without asking for the last level's maxExp.
		if (isFull) this.drawBar(1, 1);
		else this.drawBar(hero.tankReformInfo, maxExp);
	}

	private drawLevel(column: string, hero: RoleTank, level: number): void {
		const { addBlood, addAttack, addDef, addMdef } = TankManager.getDestinyInfo(level);
		const levelText = makeStr(STRID.NJ, level);
		this.write(`${column}_dengji`, STRID.SHZ + levelText);
		[addBlood, addAttack, addDef, addMdef].forEach((gain, i) => this.write(`${column}_shuzhi${i + 1}`, `+${gain}%`));
		TankManager.getDestinySkills(hero).forEach((skill, i) => {
			// An empty skill slot gets a text as well, but its label is hidden.
			this.write(`${column}_mingcheng${i + 1}`, `${skill?.name} ${levelText}`).visible = skill !== null;
		});
	}

	/**
	 * Both values are in the bar's own points: 30 of 120 gives 0.25 for the chance text and 25 for
	 * the bar.
	 */
	private drawBar(value: number, needed: number): void {
		const { text, color } = TankManager.getProbText(value / needed);
		this.write("lb_zrx6tm_jingyan", `${value}/${needed}`);
		this.write("lb_zrx6tm_gailv", STRID[text]).color = color;
		find(this.ui, "pb_zrx6tm_jingyan", Bar).percent = (100 * value) / needed;
	}

	// ---- one try after the other

	private onDestiny(phase: TouchPhase): void {
		if (phase === "began") return this.press();
		if (phase === "moved") return;
		// Must be read before endHold, which sets the state back to "up". A press that has become
		// a hold sends nothing more on release, and a touch that ends in another way than "ended"
		// sends nothing either.
		const isTap = phase === "ended" && this.pressing === "pressed";
		this.endHold();
		if (isTap) this.sendDestiny();
	}

	private press(): void {
		// Without a hero the level counts as the highest, so the press stops at the tip.
		const level = this.tankInfo?.tankReformLevel ?? TANKDESTINY_MAXLEVEL;
		if (level >= TANKDESTINY_MAXLEVEL) return UI_Tools.showTips(STRID.DQYBSHZ);
		if (stones() < TankManager.getDestinyInfo(level).costNum) return UI_Tools.showTips(STRID.SHYJBZ);
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		this.pressing = "pressed";
		// The timer starts only after the level and stone checks, so a refused press leaves the
		// state "up" and its release sends nothing.
		this.scheduleOnce(this.hold, HOLD);
	}
	/**
	 * Serves both the end of the first half second and each repeat, so a release that unschedules
	 * it also stops a repeat that is waiting.
	 */
	private readonly hold = (): void => {
		this.pressing = "held";
		this.sendDestiny();
	};
	private endHold(): void {
		this.pressing = "up";
		this.unschedule(this.hold);
	}

	private sendDestiny(): void {
		const hero = this.tankInfo;
		if (!hero) return;
		// Kept from before the request: `accepted` overwrites the hero's level, and `grown` needs
		// the old one to see a rise.
		const level = hero.tankReformLevel;
		MSG_tank_destiny.clientInfo = { tankId: hero.id, costDesNum: TankManager.getDestinyInfo(level).costNum };
		const heard = this.hear<"2023">({
			refusals: REFUSALS,
			flags: FLAGS,
			accepted(reply) {
				MSG_tank_destiny.recv(reply);
				hero.tankReformLevel = MSG_tank_destiny.serverInfo.desLevel;
				hero.tankReformInfo = MSG_tank_destiny.serverInfo.desExp;
			},
			grown: (before) => {
				if (MSG_tank_destiny.serverInfo.desLevel > level) this.showRise(before);
				else if (this.pressing === "held") this.scheduleOnce(this.hold);
			},
		});
		MSG_tank_destiny.send(heard);
	}

	// ---- all tries at once

	private autoDestiny(): void {
		const hero = this.tankInfo;
		if (!hero) return;
		const level = hero.tankReformLevel;
		if (level >= TANKDESTINY_MAXLEVEL) return UI_Tools.showTips(STRID.DQYBSHZ);
		// Counts the stones for the rest of this level from what the bar already holds; a single
		// try needs only costNum.
		if (stones() < TankManager.getStonesForDestinyLevel(level, hero.tankReformInfo))
			return UI_Tools.showTips(STRID.SHJSLB);
		// Reads the shared reply, so it means something only after `accepted` has received it.
		const hasRisen = (): boolean => MSG_tank_auto_destiny.serverInfo.desLevel > level;
		const heard = this.hear<"2029">({
			refusals: REFUSALS,
			flags: FLAGS,
			accepted: MSG_tank_auto_destiny.recv,
			// `then` must be called in either case for the answer to go on: at once without a
			// rise, or after half a second with one.
			celebrate: (then) => {
				if (!hasRisen()) return then();
				const { addExp, desExp } = MSG_tank_auto_destiny.serverInfo;
				// Drawn against the old level's maxExp, since this is the bar that has just been
				// filled.
				this.drawBar(addExp + desExp, TankManager.getDestinyInfo(level).maxExp);
				this.afterFullBar = then;
				this.scheduleOnce(then, FULL_BAR);
			},
			grown: (before) => hasRisen() && this.showRise(before),
		});
		// Both buttons are locked, so that a single try is not started beside the request for all.
		this.lock(this.tryButton, this.allButton);
		MSG_tank_auto_destiny.clientInfo.tankId = hero.id;
		MSG_tank_auto_destiny.send(heard, this.errorCallback);
	}

	private showRise(before: Standing): void {
		// Comes first, so that a finger still down does not go on to spend stones on the next
		// level.
		this.endHold();
		this.heroPanel.shine();
		this.showGains(before, [{ text: STRID.SHZDJS }]);
	}
}
