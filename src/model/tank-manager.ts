/**
 * Rules of heroes, as one object to its callers. Its parts stand in `tank/`. Records and the parts themselves import
 * the parts they need, not this object: it is put together last.
 */
import { pending } from "./pending";
import { TankCamps } from "./tank/camps";
import { TankLimits } from "./tank/limits";
import { TankLookups } from "./tank/lookups";
import { TankNames } from "./tank/names";
import { TankOrders } from "./tank/orders";
import { TankWorth } from "./tank/worth";

export const TankManager = {
	...TankLookups,
	...TankNames,
	...TankOrders,
	...TankCamps,
	...TankWorth,
	...TankLimits,
	/** The lineup has something to look at. */
	isTeamShowRedDot: (): boolean => pending("TankManager.isTeamShowRedDot", false),
};
