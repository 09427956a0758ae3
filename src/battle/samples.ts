/** Fights for the camera and the all-screens run. */
import type { kxBattleOrder } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { BATTLE_RESULT, type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";

const { RED, BLUE } = TeamType;
const LIFE = 9000;
const KINDS = {
	[RED]: [80012, 80011, 80013, 80021, 80004, 80015],
	[BLUE]: [80019, 80008, 80005, 80006, 80002, 80016],
};
const kindAt = (side: Side, site: number) => DataManager.getBaseTankInfoById(KINDS[side][site - 1] ?? 0);

type Move = "TanknormalskillID" | "TankspecialskillID" | "TankCooperationskillID";

function order(
	round: number,
	side: Side,
	site: number,
	move: Move,
	targets: number[],
	change: number,
	state = "300",
	buffs = "",
): string {
	const targetSide = change > 0 === (side === RED) ? RED : BLUE;
	const hits = targets.flatMap((target) => [target, state, change, buffs, buffs, 4, 0]);
	return [
		2,
		round,
		side,
		site,
		kindAt(side, site)?.[move],
		targetSide,
		targets.length,
		...hits,
		"",
		change * targets.length,
		1,
		0,
		0,
	].join();
}

function report(battleOrderStr: string[]): kxBattleOrder {
	const teamList = ([RED, BLUE] as const).map((side) => ({
		teamType: side,
		teamName: side === RED ? DataManager.roleBaseInfo.rolename : (kindAt(BLUE, 2)?.Tankname ?? ""),
		tankInfo: KINDS[side].map((TankId, place) => ({
			TankId,
			PartnerMaxHp: LIFE,
			Hp: LIFE,
			PatterName: kindAt(side, place + 1)?.Tankname,
			PartnerQuality: int(kindAt(side, place + 1)?.TankQuality),
			site: place + 1,
			initAnger: place + 1,
			tankBreak: place * 2,
		})),
	}));
	return { result: BATTLE_RESULT.WON, teamList, battleOrderStr };
}

const ALL = [1, 2, 3, 4, 5, 6];

/** Some of everything, and a victory. */
export const shortFight = (): kxBattleOrder =>
	report([
		order(0, RED, 1, "TanknormalskillID", [1], -2140),
		order(0, BLUE, 2, "TanknormalskillID", [2], 0, "100"),
		order(0, RED, 3, "TanknormalskillID", [3], -9420, "211"),
		order(0, BLUE, 4, "TankspecialskillID", ALL, -1630, "300", "6:240"),
		order(1, RED, 1, "TankspecialskillID", [1, 2], -3050, "300", "5:1"),
		order(1, RED, 6, "TankspecialskillID", [2], 1480, "300", "17:1"),
		order(1, RED, 2, "TankCooperationskillID", [1, 2, 4, 5, 6], -12_800, "200"),
	]);

/** Every hero's skill in turn. */
export const allSkills = (): kxBattleOrder =>
	report(ALL.flatMap((site) => [RED, BLUE].map((side) => order(0, side, site, "TankspecialskillID", [2], -700))));
