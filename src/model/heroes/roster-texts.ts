/** The collection's bonuses in words, and its list of locked pages. */
import { attributeName, unitOf } from "#cfg/attribute-words";
import { CAMP_NAME, QUALITY_NAME, TANK_TYPE_NAME } from "#cfg/hero-kinds";
import { entries, int, type RowId } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { attributePairs } from "#model/tables/attribute-maps";
import { ROSTER_SCOPE } from "#model/tank/roster-bonuses";

/** As the value of a camp scope. */
const EVERY_CAMP = 5;

/** For each kind of scope: what one of its values is called, and what follows the last. */
const SCOPES: Record<number, [nameOf: (value: number) => string | undefined, ending?: string]> = {
	[ROSTER_SCOPE.CAMP]: [(camp) => (camp === EVERY_CAMP ? STRID.SYWJ : makeStr(STRID.NGWJ, textOf(CAMP_NAME[camp])))],
	[ROSTER_SCOPE.PAGE]: [(page) => DataManager.getBasePMPokedexInfoById(page)?.Pokedexname],
	[ROSTER_SCOPE.QUALITY]: [(quality) => textOf(QUALITY_NAME[quality]), STRID.SPZDWJ],
	[ROSTER_SCOPE.HERO_TYPE]: [(type) => textOf(TANK_TYPE_NAME[type]), STRID.SPZDWJ],
	[ROSTER_SCOPE.KIND]: [(kind) => DataManager.getBaseTankInfoById(kind)?.Tankname],
};

/** Whom a bonus is for. `scope`: a value of `ROSTER_SCOPE`. */
export function getTitleName(scope: RowId, ...values: RowId[]): string {
	const [nameOf, ending = ""] = SCOPES[int(scope)] ?? [];
	return values.flatMap((value) => nameOf?.(int(value)) || []).join(", ") + ending;
}

/** From a task's `Effect`, as "3:4,5". */
export function getEffectDesc(effect: string): string {
	const [scope = "", values] = (entries(effect)[0] ?? "").split(":");
	return STRID.JCJYX + getTitleName(scope, ...entries(values, ","));
}

export const bonusAmount = (attribute: RowId, value: RowId): string => `+${value}${unitOf(attribute)}`;

/** From a task's `TaskReward`. */
export const getAttributeDesc = (reward: string): string =>
	attributePairs(reward)
		.map(([attribute, value]) => attributeName(attribute) + bonusAmount(attribute, value))
		.join("  ");

// ---- locked pages

const lockedPages = (): number[] => entries(DataManager.roleBaseInfo.fieldGuideInfo).map(int);

export const isPageLocked = (page: RowId): boolean => lockedPages().includes(int(page));

/** The list as it will be with this page locked, or free. */
export function lockListWith(page: RowId, isLocked: boolean): string {
	const others = lockedPages().filter((id) => id !== int(page));
	return (isLocked ? [...others, page] : others).map((id) => `;${id}`).join("");
}
