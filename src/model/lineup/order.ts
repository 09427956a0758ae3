/** The order in which the lineup shows its heroes, and the places that they can take. */
import { FunctionOpenManager, LEVELLIMIT_TYPE, type OpenInfo } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";

/** Of the formation, and of the reinforcements. */
export const PLACES = [0, 1, 2, 3, 4, 5] as const;

/** The lead first, wherever it stands; then the others by their places. `heroIdx` counts in this list. */
export const lineupHeroes = (): RoleTank[] =>
	session.roleBaseInfo.getFormationTankList().toSorted((one, other) => Number(other.isLead()) - Number(one.isLead()));

const ALWAYS: OpenInfo = { isOpen: true, isShow: true, desc: "", openCity: 0, openLevel: 1 };

export const formationPlace = (index: number): OpenInfo =>
	index === 0 ? ALWAYS : FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.FORM_POS2 + index - 1);

export const reinforcementPlace = (index: number): OpenInfo =>
	FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.HELP_POS1 + index);

const heroesOn = (ids: readonly string[] = []): (RoleTank | null)[] =>
	PLACES.map((index) => session.roleBaseInfo.heroList.get(ids[index] ?? "") ?? null);

/** Who stands on each place; null for nobody. */
export const formationByPlace = (): (RoleTank | null)[] => heroesOn(session.roleBaseInfo.matrix?.siteList);
export const reinforcementsByPlace = (): (RoleTank | null)[] => heroesOn(session.roleBaseInfo.matrix?.helpSiteList);
