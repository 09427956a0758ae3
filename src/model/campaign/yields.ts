/** What the road gives. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** The table of idle experience counts by so many seconds. */
const EXP_PERIOD = 15;

export function hourlyExp(city: ConfigRow<"CityInformation">, level: number): number {
	const exp = int(DataManager.getBaseExpById(level)?.exp) || 0;
	return Math.trunc((int(city.time) / EXP_PERIOD) * exp * int(city.placerate));
}

/** How many times a sweep's loot counts at a VIP level; 0 beyond the highest one. */
export const sweepMultiple = (vipLevel: number): number =>
	int(DataManager.getBaseVipLimitInfoById(vipLevel)?.shaodbs) || 0;
