/** What there is to tell about one of the player's uniforms. */

import { attributeName, attributeValue } from "#cfg/attribute-words";
import { SKILL_TYPE, SKILL_TYPE_ICON } from "#cfg/hero-kinds";
import { type ConfigRow, entries, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import type { NamedValue } from "#model/details/item-details";
import { skillWords } from "#model/details/skill-words";
import type { Line, Section } from "#model/lineup/sections";
import type { RoleUniform } from "#model/record/role-uniform";
import { attributePairs } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TankManager } from "#model/tank/tank-manager";
import { iconOf, qualityOf, UNIFORMMAXLEVEL } from "./wardrobe";

/** The first few, their ids taken as texts: 10 comes before 2. */
export const firstValues = (attributes: AttributeMap, count: number): NamedValue[] =>
	Object.keys(attributes)
		.sort()
		.slice(0, count)
		.map((id) => [attributeName(id), attributeValue(id, attributes[id] ?? 0)]);

/** Those that a hero kind has, each with its value of `SKILL_TYPE`. */
export function skillsOf(kind: ConfigRow<"TankInfo"> | null): [type: number, skill: ConfigRow<"Tankskill">][] {
	// The position in this list gives the type: the place counted from 0, plus 1.
	// TanknormalskillID therefore yields 1 and TankskillID 4, and another order would change the
	// types that callers compare and pick badges by.
	const ids = [kind?.TanknormalskillID, kind?.TankspecialskillID, kind?.TankCooperationskillID, kind?.TankskillID];
	return ids.flatMap((id, at) => {
		// An id that comes to 0 is not looked up. A skill left out does not move the later ones,
		// since `at` counts the ids: with just the first and third present, the types are 1 and 3.
		const skill = int(id) ? DataManager.getBaseTankSkillById(id ?? 0) : null;
		return skill ? [[at + 1, skill]] : [];
	});
}

/**
 * Only the first id in rolefashionid is used; it picks the hero kind whose skills are told and is
 * also the one that a partner must differ from.
 */
function skillLines(uniform: RoleUniform): Line[] {
	const [kindId = ""] = entries(uniform.getBaseInfo()?.rolefashionid);
	const hasPartner = ({ composeTankid }: ConfigRow<"Tankskill">): boolean => {
		// The first id in the list that is not the hero's own. With 101 and 102 listed and 101 as
		// the own kind, it is 102. A list of one gives false, which equals no text, so the skill
		// stays unlit. Of three ids, just the first other one is looked for in the formation.
		const partner = entries(composeTankid).length > 1 && entries(composeTankid).find((id) => id !== kindId);
		return DataManager.roleBaseInfo.getFormationTankList().some(({ tankID }) => String(tankID) === partner);
	};
	return skillsOf(DataManager.getBaseTankInfoById(kindId)).map(([type, skill]) => ({
		text: skillWords(skill.id),
		lit: type !== SKILL_TYPE.SUPER_SKILL || hasPartner(skill),
		badge: SKILL_TYPE_ICON[type],
	}));
}

/**
 * Uniforms belong together when they share an activateid, so the members come from a search
 * through the whole table, and the uniform's own kind is found among them like the rest.
 */
function combination(uniform: RoleUniform): Section {
	const activateid = uniform.getBaseInfo()?.activateid ?? "0";
	const effect = DataManager.getBaseUniformSkillInfoById(activateid);
	const gains = attributePairs(effect?.value).map(
		([id, value]) => `${attributeName(id)}: +${attributeValue(id, value)}`,
	);
	return {
		title: "ZH",
		heading: { text: effect?.name ?? "", quality: qualityOf(uniform.getBaseInfo()) },
		members: DataManager.getBaseUniformInfoById
			.all()
			.filter((kind) => kind.activateid === activateid)
			.map((kind) => ({
				name: kind.name,
				icon: iconOf(kind),
				quality: qualityOf(kind),
				present: TankManager.isHaveUniform(kind.id),
			})),
		lines: [{ text: STRID.JHXG }, { text: gains.join("    "), lit: true }],
	};
}

export function uniformSections(uniform: RoleUniform): Section[] {
	// The level is added to the text whenever it is not 0, even after the talent is lit. A talent
	// of level 10 lights up at strength level 10 exactly.
	const talents = uniform.getTalentInfoList().map(({ name, dese, level }) => ({
		text: `[${name}] ${dese}${int(level) ? makeStr(STRID.SZQHJK, level) : ""}`,
		lit: int(level) <= uniform.strengthLevel,
	}));
	const level = {
		text: `${STRID.QKDJM}${uniform.strengthLevel}/${UNIFORMMAXLEVEL}`,
		quality: qualityOf(uniform.getBaseInfo()),
	};
	return [
		{ title: "JCSX", values: firstValues(uniform.getBaseAttr(), 2) },
		{ title: "QHSX", heading: level, values: firstValues(uniform.getUpgradeAttr(), 4) },
		{ title: "JKN", lines: skillLines(uniform) },
		{ title: "SZTF", lines: talents },
		combination(uniform),
		{ title: "MKS", lines: [{ text: uniform.getBaseInfo()?.Desc ?? "" }] },
	];
}
