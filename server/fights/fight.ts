/**
 * The one maker of battle reports. A feature puts up two teams (`teams.ts`), has them fight, and goes by the outcome:
 *
 *     const { report, won } = fight(teamOf(account), teamOfRow(stage.duplicateName, stage.enemyArray1));
 */
import { ATTRI_TYPE } from "#cfg/attributes";
import type { BattleTeamEntry, kxBattleOrder } from "#cfg/messages.gen";
import { BATTLE_RESULT, type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { type Account, withPlayer } from "../accounts";
import { seeded } from "../chance";
import { masteryBonus } from "../mastery";
import { attributesOf, type Team, teamOf, worthOf, worthOfTeam } from "./teams";
import { takeTurn, Unit } from "./turns";

const MOST_ROUNDS = 20;

interface Terms {
	/** The same teams and the same seed give the same report. */
	seed?: number | string;
	/** When the blue side still stands after so many, red has lost. */
	rounds?: number;
}

/** How a team came out of a fight. */
export interface Losses {
	/** The life that each of its fighters has left, in their order. */
	hp: number[];
	/** How much less life it has than at the beginning. */
	damage: number;
	/** Of its full life. */
	percentLeft: number;
	fallen: number;
}

export interface Outcome {
	report: Required<kxBattleOrder>;
	/** By the red side. */
	won: boolean;
	rounds: number;
	red: Losses;
	blue: Losses;
}

const isAlive = (unit: Unit): boolean => unit.hp > 0;
const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

/** Red is the player who asked. In each round every hero has one turn: the quicker first, of equals by site, red first. */
export function fight(
	redTeam: Team,
	blueTeam: Team,
	{ seed = Math.random(), rounds = MOST_ROUNDS }: Terms = {},
): Outcome {
	const chance = seeded(seed);
	const isDuel = Boolean(redTeam.isPlayer && blueTeam.isPlayer);
	const red = muster(redTeam, TeamType.RED);
	const blue = muster(blueTeam, TeamType.BLUE);
	const queue = [...red.units, ...blue.units].sort(
		(one, other) => other.has(ATTRI_TYPE.SPEED) - one.has(ATTRI_TYPE.SPEED) || one.fighter.site - other.fighter.site,
	);
	const isOpen = (): boolean => red.units.some(isAlive) && blue.units.some(isAlive);

	const orders: string[] = [];
	let round = 0;
	for (; round < rounds && isOpen(); round++)
		for (const hero of queue) {
			if (!isAlive(hero) || !isOpen()) continue;
			const [own, other] = hero.side === TeamType.RED ? [red, blue] : [blue, red];
			const [allies, enemies] = [own.units.filter(isAlive), other.units.filter(isAlive)];
			orders.push(takeTurn({ round, hero, allies, enemies, isDuel, chance }));
		}

	const won = red.units.some(isAlive) && !blue.units.some(isAlive);
	const result = won ? BATTLE_RESULT.WON : BATTLE_RESULT.LOST;
	const report = { result, teamList: [red.entry, blue.entry], battleOrderStr: orders };
	return { report, won, rounds: round, red: red.losses(), blue: blue.losses() };
}

function muster({ name, fighters }: Team, side: Side): { units: Unit[]; entry: BattleTeamEntry; losses(): Losses } {
	const units = fighters.map((fighter) => new Unit(fighter, side));
	const tankInfo = units.map(({ fighter, maxHp, hp, anger }) => ({
		TankId: fighter.kind,
		PartnerMaxHp: maxHp,
		Hp: hp,
		PatterName: fighter.name,
		PartnerQuality: fighter.quality,
		site: fighter.site,
		initAnger: anger,
		hurtMultiple: 1,
		tankBreak: fighter.breakLevel,
	}));
	const losses = (): Losses => {
		const hp = units.map((unit) => unit.hp);
		return {
			hp,
			damage: Math.max(0, sum(tankInfo.map(({ Hp }) => Hp)) - sum(hp)),
			percentLeft: (100 * sum(hp)) / Math.max(1, sum(units.map(({ maxHp }) => maxHp))),
			fallen: hp.filter((life) => life === 0).length,
		};
	};
	return { units, entry: { teamType: side, teamName: name, tankInfo }, losses };
}

/** Works out the fight values anew: one hero's growth may help the others. The player's own is the formation's. */
export function weighHeroes(account: Account): void {
	const { roletank, roleinfo } = account.role;
	withPlayer(account, () => {
		const player = DataManager.roleBaseInfo;
		const fights = new Map(player.tankList.map((hero) => [hero.id, worthOf(attributesOf(hero))]));
		for (const hero of roletank) hero.tankfight = fights.get(hero.id) ?? 0;
		roleinfo.fight = sum(player.getFormationTankList().map(({ id }) => fights.get(id) ?? 0));
	});
	if (masteryBonus(account)) roleinfo.fight = worthOfTeam(teamOf(account));
}
