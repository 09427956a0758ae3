/** What the recycle bin takes. Nobody who has a place or an errand is among it, and nothing that is worn. */
import { canBeSold } from "#model/heroes/hero-lists";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";

export const getHeroChangeList = (): RoleTank[] => TankManager.getCanChangeHeroList().filter(canBeSold);
