/** What equipment and treasures have in common: their skills and what a merchant pays for them. */
import { type ConfigRow, entries, int, type RowId, same } from "#cfg/table";
import { attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import { tableAccessors } from "#model/tables/table-accessors";
import type { AttributeMap } from "#model/tables/table-lookups";
import { offerFor } from "#model/tank/worth";
import type { RoleTank } from "./role-tank";

/** The wearer's sequence id as replies write it: "0" is nobody, too. */
export const wearerId = (id = ""): string => (id === "0" ? "" : id);

export type GearSkill = ConfigRow<"refining_effect">;

/** The skills of a column such as "101;102"; "0" and "" are none. */
export const gearSkills = (ids: string | undefined): GearSkill[] =>
	entries(ids).flatMap((id) => (id === "0" ? [] : (tableAccessors.getRefiningEffeftById(id) ?? [])));

/** What the skills give that a piece has reached with this level. */
export const activatedSkills = (skills: readonly GearSkill[], level: number): AttributeMap =>
	sumAttributes(...skills.filter((skill) => int(skill.level) <= level).map((skill) => attributePairs(skill.effect)));

/** `type`: a value of `ITEM_TYPE`. */
export const salePrice = (type: number, quality: RowId): number => offerFor(type, quality, "Money");

/** 1 when one of the hero's fates asks for this kind of gear, else 0. `type`: a value of `FATE_TYPE`. */
export const fatesWith = (hero: RoleTank, type: number, gearId: number): number =>
	hero.getFateInfoList().some((fate) => int(fate.FateType) === type && same(fate.FateCondition, gearId)) ? 1 : 0;
