/** Fights for the camera and the all-screens run. */
import type { kxBattleOrder } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { BATTLE_RESULT, SIDES, type Side, TeamType } from "#model/battle/kinds";
import { actionText } from "#model/battle/order-text";
import { DataManager } from "#model/data-manager";

const { RED, BLUE } = TeamType;
/**
 * Low enough that the blows of 9420 and 12800 in the short fight fell a hero even from full life.
 */
const LIFE = 9000;
/**
 * Listed by site, which counts from 1, so the hero at site 1 has index 0.
 */
const HEROES = {
	[RED]: [80012, 80011, 80013, 80021, 80004, 80015],
	[BLUE]: [80019, 80008, 80005, 80006, 80002, 80016],
};

/**
 * What is left out is filled in by order: the red hero at site 2, skill 1, round 0, state "300"
 * and no buffs.
 */
interface Blow {
	side?: Side;
	site?: number;
	skillId?: number;
	round?: number;
	targets: readonly number[];
	/** A heal goes to the hero's own side. */
	change: number;
	state?: string;
	buffs?: string;
}

export function order(blow: Blow): string {
	const { side = RED, site = 2, skillId = 1, round = 0, targets, change, state = "300", buffs = "" } = blow;
	// The side that is hit follows from the sign of the change. Red with 1480 heals red, red with
	// -2140 hurts blue, and blue with -1630 hurts red; a change of 0 counts as a blow at the
	// enemy. The total is the change times the targets: -1630 on six makes -9780.
	return actionText({
		...{ roundNum: round, attackTeamType: side, attackSite: site, skillId },
		hurtTeamType: change > 0 === (side === RED) ? RED : BLUE,
		hits: targets.map((target) => ({ site: target, state, damage: change, gained: buffs, held: buffs, angel: 2 })),
		allDamage: change * targets.length,
	});
}

/** Heroes by site; 0 leaves one empty. */
export function report(red: readonly number[], blue: readonly number[], battleOrderStr: string[]): kxBattleOrder {
	// Each team is named after the hero at index 1, its site 2, or has an empty name when nobody
	// stands there.
	const teamList = SIDES.map((teamType) => ({
		teamType,
		teamName: DataManager.getBaseTankInfoById((teamType === RED ? red : blue)[1] ?? 0)?.Tankname ?? "",
		tankInfo: (teamType === RED ? red : blue).flatMap((TankId, place) => {
			const hero = DataManager.getBaseTankInfoById(TankId);
			// Dropping an entry does not move the others, because the site comes from the place in
			// the list: with the second left empty, the third hero still has site 3.
			if (!hero) return [];
			const looks = { PatterName: hero.Tankname, PartnerQuality: int(hero.TankQuality), tankBreak: place * 2 };
			return { TankId, ...looks, PartnerMaxHp: LIFE, Hp: LIFE, site: place + 1, initAnger: place + 1 };
		}),
	}));
	// The result is fixed and not worked out from the orders, so a list that goes badly for red
	// still ends as WON.
	return { result: BATTLE_RESULT.WON, teamList, battleOrderStr };
}

/**
 * Columns of a hero's row that hold the id of a skill, so own can look the skill up by the name of
 * the move.
 */
type Move = "TanknormalskillID" | "TankspecialskillID" | "TankCooperationskillID";

/** One of the heroes makes one of his own moves. */
function own(
	move: Move,
	side: Side,
	site: number,
	targets: number[],
	change: number,
	more: Partial<Blow> = {},
): string {
	const skillId = int(DataManager.getBaseTankInfoById(HEROES[side][site - 1] ?? 0)?.[move]);
	// The extras are spread last, so they override anything set before them, such as the skill or
	// the side.
	return order({ side, site, skillId, targets, change, ...more });
}

/**
 * Sites, not hero ids. They serve as the targets of a blow at a whole side, and as the turns in
 * allSkills, where both sides act from one site before the next.
 */
const ALL = [1, 2, 3, 4, 5, 6];

/** Some of everything, and a victory. */
export const shortFight = (): kxBattleOrder =>
	report(HEROES[RED], HEROES[BLUE], [
		own("TanknormalskillID", RED, 1, [1], -2140),
		own("TanknormalskillID", BLUE, 2, [2], 0, { state: "100" }),
		own("TanknormalskillID", RED, 3, [3], -9420, { state: "211" }),
		own("TankspecialskillID", BLUE, 4, ALL, -1630, { buffs: "6:240" }),
		own("TankspecialskillID", RED, 1, [1, 2], -3050, { round: 1, buffs: "5:1" }),
		own("TankspecialskillID", RED, 6, [2], 1480, { round: 1, buffs: "17:1" }),
		own("TankCooperationskillID", RED, 2, [1, 2, 4, 5, 6], -12_800, { round: 1, state: "200" }),
	]);

/** Every hero's skill in turn. */
export const allSkills = (): kxBattleOrder =>
	report(
		HEROES[RED],
		HEROES[BLUE],
		ALL.flatMap((site) => SIDES.map((side) => own("TankspecialskillID", side, site, [2], -700))),
	);
