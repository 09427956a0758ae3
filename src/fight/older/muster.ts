/** How the roles of a wave come onto the field. */
import { type Armature, director, moveTo, pt } from "#kit";
import { SIDES, SITES, type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { BattleRole, ENTRY } from "./battle-role";
import { type Field, ROLE_DEPTH } from "./field";
import { playAt } from "./figures";
import { shifted, towards } from "./rules";

/** Roles run in from so far behind their places. */
const RUN_UP = 400;
const BOSS_BELOW_TOP = 280;

/** "led": the player's own hero runs in, and all others wait out of sight. */
type Arrival = "standing" | "running" | "led";

const isLead = (role: BattleRole): boolean => role._teamData.roleName === DataManager.roleBaseInfo.rolename;

function runIn(role: BattleRole): void {
	const { x, y } = role.getOriPos();
	role.visible = true;
	role.run(moveTo(ENTRY, x, y));
}

export function createBattleTeam(field: Field, side: Side, arrival: Arrival, isFirstWave: boolean): void {
	for (const hero of DataManager.battleData.team[side]?.battleRole.toReversed() ?? []) {
		if (hero.hp <= 0) continue;
		const role = field.roleLayer.addChild(new BattleRole(hero.roleId, field), ROLE_DEPTH.ENTERING);
		field._allRoleList.push(role);
		role.setRoleInfo(hero, side);
		const place = role._isBoss
			? pt(director.width / 2, director.height - BOSS_BELOW_TOP)
			: field.getRolePos(side, hero.site);
		role.setOriPos(place);
		role.scale = side === TeamType.RED ? 1 : -1;
		role.position = arrival === "standing" ? place : shifted(place, 0, RUN_UP * towards(side));
		if (arrival === "led" && !isLead(role)) role.visible = false;
		else if (arrival !== "standing") runIn(role);
		role.enterScene(isFirstWave);
	}
}

export function HelpRoleEnterScene(field: Field): void {
	for (const role of field._allRoleList.filter((one) => !isLead(one))) {
		runIn(role);
		role.enterScene(true);
	}
}

/** A mark on each of the twelve sites. They lie on the ground, which earlier waves may have moved. */
export const createPosAnim = (field: Field): Armature[] =>
	SITES.flatMap((site) =>
		SIDES.map((side) => {
			const place = shifted(field.getRolePos(side, site), 0, -field.bgLayer.y);
			return playAt(field.bgLayer, "zhandou_weizhi", place, { keep: true, depth: 5 });
		}),
	);
