/** Who stands in the player's way on the road. The tables say who they are; a city's recommended power, how strong. */
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { type Team, teamOfRow, withWorth } from "../fights/teams";

/** A city's stages, as shares of its boss. Whoever has just arrived wins the first ones. */
const STAGE_SHARES = [0.35, 0.42, 0.5, 0.58, 0.66];

/** `might`: the boss's own fight value in percent of the recommended one, with which four fights in five are won. */
const worthOfBoss = (city: ConfigRow<"CityInformation">): number => (int(city.tjzhanli) * int(city.might)) / 100;

/** It bears the boss's name, so that the replay shows his face. */
export function bossTeam(city: ConfigRow<"CityInformation">): Team {
	const name = DataManager.getBaseTankInfoById(city.bossid)?.Tankname ?? city.cityname;
	return withWorth(teamOfRow(name, city.bossArray), worthOfBoss(city));
}

export function stageTeam(stage: ConfigRow<"duplicate">): Team {
	const team = teamOfRow(stage.duplicateName, stage.enemyArray1);
	const city = DataManager.getBaseCityInfoById(stage.cityId);
	const share = STAGE_SHARES[entries(city?.enemyid).indexOf(stage.duplicateid)];
	return city && share ? withWorth(team, share * worthOfBoss(city)) : team;
}
