import { Battlefield } from "#battle/battlefield";
import type { Places } from "#battle/field-ground";
import { EMBEDDED, UnitAnimType } from "#battle/styles";
import { call, curves, ease, moveBy, Picture, type Point, pt, type Size, sequence } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import { BATTLE_RESULT, LINE, SIDES, SITES, type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import type { Land } from "./lands";

/** The field's picture, and how far its horizon lies below its top. */
const FIELD = { width: 720, height: 860, horizon: 260 };
/** Parts of the window's height: the horizon, and the three lanes from the farthest. */
const HORIZON = 0.73;
const LANES = [0.61, 0.35, 0.09];
/** From the middle to the front line and to the back line; the nearer lanes stand a little wider. */
const [FRONT, BACK, SPREAD] = [74, 210, 14];
/** The enemy runs in from so far to the right, in so many seconds. */
const RUN_IN = { way: 400, time: 1.1 };

function placesIn({ width, height }: Size): Places {
	const side = (outwards: number): Point[] =>
		SITES.map((site) => {
			const lane = (site - 1) % LINE;
			const far = (site > LINE ? BACK : FRONT) + lane * SPREAD;
			return pt(width / 2 + outwards * far, height * (LANES[lane] as number));
		});
	return { [TeamType.RED]: side(-1), [TeamType.BLUE]: side(1) };
}

/** The idle screen's battlefield. Its units stay from fight to fight, and are filled anew one a frame. */
export class FightDownLayer2 extends Battlefield {
	private readonly ground = this.addChild(new Picture(), -1);

	constructor(window: Size) {
		super(EMBEDDED, placesIn(window), Math.min(1.05, window.height / 570));
		this.ground.anchor = pt(0, 1);
		this.ground.stretch(FIELD.width, FIELD.height);
		this.ground.y = Math.min(window.height * HORIZON + FIELD.horizon, FIELD.height);
	}

	/** The steps that put up the player's formation. */
	CreateRedTeam(): (() => void)[] {
		return DataManager.roleBaseInfo
			.getFormationTankList()
			.map((hero) => () => this.unitAt(TeamType.RED, hero.site)?.initWithDefaultInfo(hero));
	}

	/** The steps that put up both teams of a report. */
	CreateBattleTeam(report: BattleData, land: Land): (() => void)[] {
		this.ground.file = land.field;
		this.ground.color = land.shade;
		for (const unit of SIDES.flatMap((side) => this.unitsOf(side))) unit.visible = false;
		return SIDES.flatMap((side) => (report.team[side]?.battleRole ?? []).map((role) => () => this.putUp(side, role)));
	}

	/** The enemy comes running, once the field is in sight. */
	BlueTeamRun(): void {
		for (const unit of this.standing(TeamType.BLUE)) {
			unit.x += RUN_IN.way;
			unit.PlayAnim(UnitAnimType.RUN);
			const stand = call(() => unit.PlayAnim(UnitAnimType.IDLE));
			unit.run(sequence(ease(curves.sineOut, moveBy(RUN_IN.time, -RUN_IN.way, 0)), stand));
		}
	}

	ShowWinAnim(result: number): void {
		for (const unit of this.standing(result === BATTLE_RESULT.WON ? TeamType.RED : TeamType.BLUE)) {
			unit.ResetState();
			unit.PlayAnim(UnitAnimType.WIN);
		}
	}

	private standing(side: Side) {
		return SITES.flatMap((site) => this.fighterAt(side, site) ?? []);
	}
}
