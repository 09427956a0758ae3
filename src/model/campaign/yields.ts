/** What the road gives. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** The table of idle experience counts by so many seconds. */
const EXP_PERIOD = 15;

type City = ConfigRow<"CityInformation">;

/** What one event in a city teaches a player of a level. At the first level that is nothing: the first boss ends it. */
export const eventExp = (city: City | null, level: number): number =>
	Math.floor(int(city?.time) / EXP_PERIOD) * int(DataManager.getBaseExpById(level)?.exp) || 0;

export const hourlyExp = (city: City | null, level: number): number =>
	eventExp(city, level) * int(city?.placerate) || 0;

/** How many times a sweep's loot counts at a VIP level; 0 beyond the highest one. */
export const sweepMultiple = (vipLevel: number): number =>
	int(DataManager.getBaseVipLimitInfoById(vipLevel)?.shaodbs) || 0;
