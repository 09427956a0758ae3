import type { ConfigRow } from "#cfg/table";
import type { BattleTeam } from "#model/battle/battle-data";
import { BATTLE_TYPE, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";

/** The hero kind by which a team is called. Only the campaign's enemies are; any other "80012" is a player's name. */
const kindNamed = ({ teamType, teamName }: BattleTeam): ConfigRow<"TankInfo"> | null =>
	DataManager.battleType === BATTLE_TYPE.NORMAL && teamType === TeamType.BLUE
		? DataManager.getBaseTankInfoById(teamName)
		: null;

/** The hero kind that stands for a team: the hero who is called like it; else its first one. */
export function faceOf(team: BattleTeam | undefined): ConfigRow<"TankInfo"> | null {
	if (!team) return null;
	const namesake = team.battleRole.find(({ roleName }) => roleName === team.teamName);
	return namesake?.getBaseInfo() ?? kindNamed(team) ?? team.battleRole[0]?.getBaseInfo() ?? null;
}

export const nameOf = (team: BattleTeam | undefined): string =>
	team ? (kindNamed(team)?.Tankname ?? team.teamName) : "";
