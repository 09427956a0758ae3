/**
 * Rules of heroes, as one object to its callers. Its parts stand in `tank/`. Records and the parts themselves import
 * the parts they need, not this object: it is put together last.
 */
import { TankAwakening } from "./tank/awakening";
import { TankBreakThrough } from "./tank/break-through";
import { TankCamps } from "./tank/camps";
import { TankChange } from "./tank/change";
import { TankCultivation } from "./tank/cultivation";
import { TankDestiny } from "./tank/destiny";
import { TankLegendary } from "./tank/legendary";
import { TankLevels } from "./tank/levels";
import { TankLimits } from "./tank/limits";
import { TankLookups } from "./tank/lookups";
import { TankMasterSteps } from "./tank/master-steps";
import { TankNames } from "./tank/names";
import { TankOrders } from "./tank/orders";
import { TankRankSteps } from "./tank/rank-steps";
import { TankRedDots } from "./tank/red-dots";
import { TankUniforms } from "./tank/uniforms";
import { TankViceHeroes } from "./tank/vice-heroes";
import { TankWorth } from "./tank/worth";

export const TankManager = {
	...TankLookups,
	...TankNames,
	...TankOrders,
	...TankCamps,
	...TankWorth,
	...TankLimits,
	...TankLevels,
	...TankBreakThrough,
	...TankCultivation,
	...TankDestiny,
	...TankRankSteps,
	...TankLegendary,
	...TankAwakening,
	...TankChange,
	...TankUniforms,
	...TankMasterSteps,
	...TankViceHeroes,
	...TankRedDots,
};
