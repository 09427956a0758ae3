/**
 * Rules of heroes, as one object to its callers. Its parts stand in `tank/`. Records and the parts themselves import
 * the parts they need, not this object: it is put together last.
 */
import { TankAwakening } from "./awakening";
import { TankBreakThrough } from "./break-through";
import { TankCamps } from "./camps";
import { TankChange } from "./change";
import { TankCultivation } from "./cultivation";
import { TankDestiny } from "./destiny";
import { TankLegendary } from "./legendary";
import { TankLevels } from "./levels";
import { TankLimits } from "./limits";
import { TankLookups } from "./lookups";
import { TankMasterSteps } from "./master-steps";
import { TankNames } from "./names";
import { TankOrders } from "./orders";
import { TankRankSteps } from "./rank-steps";
import { TankRedDots } from "./red-dots";
import { TankUniforms } from "./uniforms";
import { TankViceHeroes } from "./vice-heroes";
import { TankWorth } from "./worth";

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
