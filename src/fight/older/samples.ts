/** Reports that show every move of the older replay, for the camera and the tests. */

import { order, report } from "#battle/samples";
import { SKILL_TYPE } from "#cfg/hero-kinds";
import type { kxBattleOrder } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { BuffIconType, SIDES, SITES, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { effectIdOf } from "./test-menu";

const { BLUE } = TeamType;
const SOLDIERS = [80080, 80078, 80089, 80079, 80090, 80088];
const BOSS = 85003;
/** Rows of `Tankskill`, for heroes who have none of the kind. */
const ANY_SKILL: Record<number, number> = {
	[SKILL_TYPE.NORMAL]: 1,
	[SKILL_TYPE.SKILL]: 830002,
	[SKILL_TYPE.SUPER_SKILL]: 800033,
};

/** A row of `SkillConfig`, made first by the player's side and then by the other. */
export function move(kind: number, effectId: number): kxBattleOrder {
	const users = DataManager.getBaseTankInfoById
		.all()
		.filter(({ TankId }) => effectIdOf(int(TankId), kind) === effectId && int(TankId) !== BOSS);
	const hero = users.find(({ TankCooperationskillID }) => int(TankCooperationskillID) > 0) ?? users[0];
	const own =
		kind === SKILL_TYPE.SUPER_SKILL ? DataManager.getBaseTankSkillById(hero?.TankCooperationskillID ?? 0) : null;
	const partners = (own?.composeTankid.split(";") ?? []).filter((id) => id !== hero?.TankId).map(int);
	const team = SOLDIERS.map((soldier, at) => [partners[0], int(hero?.TankId), partners[1]][at] || soldier);
	const config = DataManager.getBaseSkillConfigByIdAndType(effectId, kind);
	const blow = {
		skillId: int(own?.id) || ANY_SKILL[kind],
		targets:
			kind === SKILL_TYPE.SUPER_SKILL
				? SITES
				: config?.SkillEffect === "0" && kind === SKILL_TYPE.NORMAL
					? [1]
					: [1, 2, 3],
		change: config?.SkillEffect === "2" ? 900 : -2400,
	};
	return report(
		team,
		team,
		SIDES.map((side) => order({ ...blow, side })),
	);
}

/** A boss that shoots back, burns, and falls. */
export const bossFight = (): kxBattleOrder =>
	report(
		[80012, 80011, 80013, 80021, 80004, 80015],
		[0, BOSS],
		[
			order({ site: 4, targets: [2], change: -4600, state: "211" }),
			order({ side: BLUE, targets: [1], change: -3100, buffs: `${BuffIconType.STATUS_GIDDINESS}:1` }),
			order({ site: 5, targets: [2], change: -2900, buffs: `${BuffIconType.STATUS_COMBUSTION}:200` }),
			order({ side: BLUE, skillId: ANY_SKILL[SKILL_TYPE.SKILL], targets: [1, 2, 3], change: -6000, round: 1 }),
			order({ targets: [2], change: -1500, round: 1 }),
		],
	);
