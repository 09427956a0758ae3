/** Who stands on a floor of the tower, and whether a fight there counts as won. */
import { type ConfigRow, int } from "#cfg/table";
import { BATTLE_RESULT, SITES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { GROUP, PASSCONDITION_TYPE } from "#model/tower/floors";
import { TowerManager } from "#model/tower/tower-manager";
import { fight, type Outcome } from "../fights/fight";
import { type Team, teamOfRecruits, withWorth } from "../fights/teams";

type Floor = ConfigRow<"towerenemy">;

/**
 * The guards have this share of the recommended power, so that a lineup of that power mostly meets the condition too. It
 * grows with the floors, as do the training of those who come so far and the bonuses of their run.
 */
const SHARE = { atFoot: 0.65, perFloor: 0.005, most: 1 };
/** A narrow win is not enough where life or losses are counted, so the guards are weaker there. */
const LENIENCE: Partial<Record<number, number>> = {
	[PASSCONDITION_TYPE.LEFTBLOOD]: 0.85,
	[PASSCONDITION_TYPE.DEADNUM]: 0.82,
};
const FEWEST = 2;
/** Shield bearer, spearman, captain, archer, taoist, drummer: by site. */
const SOLDIERS = [80080, 80078, 80089, 80079, 80090, 80088];
const KEEPER_SITE = 2;

/** The floor's keeper, with one more soldier in each group until the sites are full. */
function guardsOf(floor: Floor, difficulty: number): Team {
	const level = int(floor.id);
	const count = Math.min(SITES.length, FEWEST + Math.floor((level - 1) / GROUP));
	const recruits = SOLDIERS.slice(0, count).map((soldier, at) => ({
		kind: at + 1 === KEEPER_SITE ? int(floor.XID) : soldier,
		site: at + 1,
		level,
	}));
	const name = DataManager.getBaseTankInfoById(floor.XID)?.Tankname ?? "";
	const recommended = TowerManager.getChapterInfo(level).battleArr[difficulty] ?? 0;
	const share = Math.min(SHARE.atFoot + SHARE.perFloor * level, SHARE.most) * (LENIENCE[int(floor.STANDARD)] ?? 1);
	return withWorth(teamOfRecruits(name, recruits), recommended * share);
}

function meets({ STANDARD, VALUE }: Floor, { rounds, red }: Outcome): boolean {
	switch (int(STANDARD)) {
		case PASSCONDITION_TYPE.ROUNDSNUM:
			return rounds <= int(VALUE);
		case PASSCONDITION_TYPE.LEFTBLOOD:
			return red.percentLeft >= int(VALUE);
		case PASSCONDITION_TYPE.DEADNUM:
			return red.fallen <= int(VALUE);
		default:
			return true;
	}
}

/** A fight that is won but misses the floor's condition is lost. */
export function fightFloor(team: Team, floor: Floor, difficulty: number): Pick<Outcome, "report" | "won"> {
	const outcome = fight(team, guardsOf(floor, difficulty));
	const won = outcome.won && meets(floor, outcome);
	return { won, report: { ...outcome.report, result: won ? BATTLE_RESULT.WON : BATTLE_RESULT.LOST } };
}
