import type { ConfigRow } from "#cfg/table";
import type { BattleTeam } from "#model/battle/battle-data";
import { DataManager } from "#model/data-manager";

/** The hero kind that stands for a team: the hero whom its name names, by name or by kind; else its first one. */
export function faceOf(team: BattleTeam | undefined): ConfigRow<"TankInfo"> | null {
	if (!team) return null;
	const named = team.battleRole.find(({ roleName }) => roleName === team.teamName);
	return DataManager.getBaseTankInfoById(named?.roleId ?? team.teamName) ?? team.battleRole[0]?.getBaseInfo() ?? null;
}

/** A team that is named by a hero kind is called like that hero. */
export const nameOf = (team: BattleTeam | undefined): string =>
	team ? (DataManager.getBaseTankInfoById(team.teamName)?.Tankname ?? team.teamName) : "";
