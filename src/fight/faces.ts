import type { ConfigRow, RowId } from "#cfg/table";
import type { BattleTeam } from "#model/battle/battle-data";
import { BATTLE_TYPE, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";

/** The hero kind by which a team is called. Only the campaign's enemies are; any other "80012" is a player's name. */
const kindNamed = ({ teamType, teamName }: BattleTeam): ConfigRow<"TankInfo"> | null =>
	DataManager.battleType === BATTLE_TYPE.NORMAL && teamType === TeamType.BLUE
		? DataManager.getBaseTankInfoById(teamName)
		: null;

/** Who stands for a team: the hero who is called like it; else its first one. A player's lead has the player's quality. */
export function faceOf(team: BattleTeam | undefined): { kind: ConfigRow<"TankInfo">; quality: RowId } | null {
	const namesake = team?.battleRole.find(({ roleName }) => roleName === team.teamName);
	const enemy = team && !namesake ? kindNamed(team) : null;
	if (enemy) return { kind: enemy, quality: enemy.TankQuality };
	const hero = namesake ?? team?.battleRole[0];
	const kind = hero?.getBaseInfo();
	return hero && kind ? { kind, quality: hero.roleQuality } : null;
}

export const nameOf = (team: BattleTeam | undefined): string =>
	team ? (kindNamed(team)?.Tankname ?? team.teamName) : "";
