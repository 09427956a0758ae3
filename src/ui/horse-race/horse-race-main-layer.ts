/*
 * Shows the hub of the race: its times, the player's score and tier, and the buttons to the other
 * race screens. Race info drives everything: `updateInfo` redraws labels, lights and dots from it,
 * and runs again on each `HORSE_RACE_CHANGED`. Most buttons work only while the race is on, but
 * the ranking opens at any time. On entry the screen asks for the info, and on a reward day
 * `heardInfo` brings up the ranking by itself. The horses on the course are mere decoration and
 * follow no result.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_saima2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { director, find, forever, listen, moveBy, moveTo, Panel, pt, sequence } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { heldItems } from "#model/cost-test";
import { HorseRaceManager } from "#model/horse-race/horse-race-manager";
import {
	CHOOSE_TYPE,
	HORSE_RACE_CHANGED,
	PLACES,
	RACE_PHASE,
	type RaceInfo,
	raceInfo,
	WHIP,
} from "#model/horse-race/record";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { horseRaceArgs } from "./args";
import { described, RaceScreen } from "./race-screen";
import { GAIT, runnerOf } from "./runner";

const DESCRIPTION = 12;
const FIND_DOT = pt(264, 52);
/** How far beyond the window's edges the horses on the course turn round. */
const OUT_OF_SIGHT = 90;

const isRacing = (): boolean => raceInfo()?.state === RACE_PHASE.ACTIVITY;
/**
 * Any known phase other than the race itself counts. While the info is null, both this and
 * `isRacing` are false.
 */
const isRewardDay = (): boolean => raceInfo() !== null && !isRacing();
/**
 * A missing time is dropped along with its separator, so a start without an end stands alone and
 * two missing times give an empty text.
 */
const between = (...times: (string | undefined)[]): string =>
	times.flatMap((time) => (time ? DailyActivitiesManager.getConvertTime(time) : [])).join(" ~ ");

/** The hub of the horse race: the course, the paddock and the stable. */
export class HorseRaceMainLayer extends RaceScreen {
	/** The ranking with its rewards opens by itself once a visit. */
	private hasOpenedRanks = false;

	constructor() {
		super({ layout: ui_saima2_json, title: STRID.SM_BIAOTI, helpId: HELP_ID.HORSERACE, hasBack: false, headUpTo: 0 });
		const host = SceneManager.getTopLayer();
		this.write("lb_sm1gn1_shijian1", STRID.HDSJ);
		this.write("lb_sm1gn1_shijian3", STRID.LJSJ);
		this.write("lb_saima1_shuoming", described(DESCRIPTION));
		this.whileRacing("btn_saima2_gongneng1", () => {
			horseRaceArgs.chooseType = CHOOSE_TYPE.ADD;
			SceneManager.showLayer(LAYER_ID.HORSERACECHOOSEHORSELAYER);
		});
		this.whileRacing("btn_saima2_gongneng2", () => host.showTopHorseRaceFindHorseLayer());
		this.whileRacing("btn_saima2_gongneng3", () => SceneManager.showLayer(LAYER_ID.HORSERACEMYSTABLELAYER));
		this.whileRacing("btn_saima3_gongneng1", () => SceneManager.showLayer(LAYER_ID.HORSERACETOTALPAYLAYER));
		this.onButton("btn_saima3_gongneng2", () => host.showTopHorseRaceRankListLayer());
		this.letHorsesRun();
		listen(this, HORSE_RACE_CHANGED, () => this.updateInfo());
	}

	/**
	 * The phase is tested at the tap and not when the button is set up, so a screen left open
	 * follows the race. Outside it the tip depends on whether there is info of another phase or
	 * none at all.
	 */
	private whileRacing(button: string, act: () => void): void {
		this.onButton(button, () => (isRacing() ? act() : UI_Tools.showTips(isRewardDay() ? STRID.HDYJST : STRID.HDWKQT)));
	}

	/** Each at its own pace, so that they overtake one another. */
	private letHorsesRun(): void {
		// One lap is the window plus the hidden stretch on both sides. With a width of 720 that is
		// 900.
		const way = director.width + 2 * OUT_OF_SIGHT;
		for (const lane of PLACES.toReversed()) {
			const runner = find(this.ui, "panel_track", Panel).addChild(runnerOf(lane));
			// A higher lane starts further left, lies higher and takes longer for a lap. Lane 1
			// starts at 490 and needs 4.95 seconds.
			const [start, lap, y] = [620 - lane * 130, 4.6 + lane * 0.35, (lane - 1) * 19];
			const out = director.width + OUT_OF_SIGHT - start;
			runner.position = pt(start, y);
			runner.scale = 0.5 - lane * 0.025;
			runner.play(GAIT.CANTER);
			// The lap time is shared out by distance, so the pace stays even across the jump. With
			// a width of 720, lane 1 runs 320 of 900 in 1.76 seconds, is put beyond the left edge,
			// and runs the other 580 in 3.19 seconds back to its start.
			runner.run(
				forever(
					sequence(
						moveBy((lap * out) / way, out, 0),
						moveTo(0, -OUT_OF_SIGHT, y),
						moveTo(lap * (1 - out / way), start, y),
					),
				),
			);
		}
	}

	protected override onEnter(): void {
		super.onEnter();
		// Reset before asking, because `heardInfo` reads the flag.
		this.hasOpenedRanks = false;
		this.ask();
	}

	protected override heardInfo(): void {
		if (isRewardDay() && !this.hasOpenedRanks) SceneManager.getTopLayer().showTopHorseRaceRankListLayer();
		// Further info on the same reward day opens nothing more. Info of a running race clears
		// the flag, so the ranking can still open when the reward day comes during the visit.
		this.hasOpenedRanks = isRewardDay();
	}

	/**
	 * Without info the labels of the standing stay as they are, and the lights and dots go out,
	 * since both phases are false.
	 */
	protected updateInfo(): void {
		const info = raceInfo();
		if (info) this.showStanding(info);
		this.write("lb_sm1gn1_zhanma2", HorseRaceManager.getMyHorseNum());

		const gifts = this.button("btn_saima3_gongneng1");
		UI_Tools.showButtonLight(gifts, isRacing());
		UI_Tools.showRedDotAction(gifts, isRacing() && HorseRaceManager.isHaveRewardsForHorseRaceTotalPay());
		UI_Tools.showRedDotAction(this.button("btn_saima2_gongneng2"), isRacing() && heldItems(WHIP) > 0, FIND_DOT);
		UI_Tools.showRedDotAction(
			this.button("btn_saima3_gongneng2"),
			isRewardDay() && HorseRaceManager.canClaimRankReward(),
		);
	}
	private showStanding({ starttime, endtime, rewardstarttime, rewardendtime, horsepoint = 0 }: RaceInfo): void {
		const tier = HorseRaceManager.getRankInfoByScore(horsepoint);
		this.write("lb_sm1gn1_shijian2", between(starttime, endtime));
		this.write("lb_sm1gn1_shijian4", between(rewardstarttime, rewardendtime));
		this.write("lb_sm1gn1_jifen2", horsepoint);
		// The base points are divided by 10 for display, so 15 is passed on as 1.5. A score that
		// has no tier leaves the label empty.
		this.write("lb_sm1gn1_duanwei2", tier ? makeStr(STRID.JCJF, tier.duanname, int(tier.basepoint) / 10) : "");
	}
}
