/*
 * Covers the screen with a dark veil and names an outcome on it. The mode decides where the
 * verdict is read: for a round from `DataManager.battleInfo`, for a duel from static fields of the
 * report window. Both are read once, while the overlay is built, so they must be set beforehand.
 * The mode also decides how it ends, by a timer or by a touch.
 */
import { BRC_ArmyBar, BRC_Bottom, BRC_Lose, BRC_Win } from "#battle/result-frame";
import { makeStr, STRID } from "#cfg/texts";
import { BLACK, director, Fill, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { DUEL_RESULT, OWN_RESULT } from "#model/guild-war/kinds";
import { SceneManager } from "#ui/framework/scene-manager";
import type { ResultMode } from "./args";
import { TopArmyGroupFightReportDetail } from "./top-army-group-fight-report-detail";

const DARKNESS = 190;
const [BANNER_BELOW_TOP, LINE_BELOW_BANNER] = [420, 200];
/** Seconds for which a round's outcome stands. */
const GLANCE = 1;

type Verdict = [isWin: boolean, words: string];

function ofRound(): Verdict {
	const [{ result }, name] = [DataManager.battleInfo, DataManager.roleBaseInfo.guid?.guidName ?? ""];
	// A bye is shown in the frame of a victory, but with words of its own.
	if (result === OWN_RESULT.BYE) return [true, makeStr(STRID.BLLK, name)];
	return result === OWN_RESULT.WON ? [true, makeStr(STRID.ZDSL, name)] : [false, makeStr(STRID.NZDSB, name)];
}

function ofDuel(): Verdict {
	const { playResult, playerName } = TopArmyGroupFightReportDetail;
	// The verdict is given from the side of `playerName`, so a win for B is a defeat. Any outcome
	// other than a win for A or B also gets the frame of a victory, with different words.
	if (playResult === DUEL_RESULT.B_WON) return [false, makeStr(STRID.NZDSB, playerName)];
	return [true, makeStr(playResult === DUEL_RESULT.A_WON ? STRID.ZDSL : STRID.YDSTGY, playerName)];
}

/** Names the outcome of a round, for a moment; or that of a replayed duel, until a touch leaves the fight. */
export class ArmyGroupFightResult extends Widget {
	constructor(mode: ResultMode) {
		super();
		const [isWin, words] = mode === "duel" ? ofDuel() : ofRound();
		const veil = this.addChild(new Fill());
		// The overlay takes the screen's size along with the veil, as the touch is listened for on
		// the overlay itself.
		veil.size = this.size = size(director.width, director.height);
		veil.color = BLACK;
		veil.opacity = DARKNESS;
		const bottom = this.addChild(new BRC_Bottom(isWin));
		const line = this.addChild(new BRC_ArmyBar());
		line.setName(words);
		// Heights are measured from the top edge: on a screen 1136 high the banner is at 716 and
		// this line at 516.
		line.y = director.height - BANNER_BELOW_TOP - LINE_BELOW_BANNER;
		this.addChild(isWin ? new BRC_Win() : new BRC_Lose()).y = director.height - BANNER_BELOW_TOP;
		// One second is shorter than either pause in the battle screen, so the overlay is gone
		// before the next round is asked for.
		if (mode === "round") this.scheduleOnce(() => this.remove(), GLANCE);
		else {
			bottom.showHint();
			this.onTouch((phase) => phase === "began" && SceneManager.BackGameScene());
		}
	}
}
