/** What follows from one or more configuration tables. `DataManager` offers them all. */
import { unitOf } from "#cfg/attribute-words";
import { ATTRI_NAME, TANKATTRIBUTE_TABLE_KEY } from "#cfg/attributes";
import { ROLE_SEX } from "#cfg/hero-kinds";
import { getIconPath } from "#cfg/res";
import { accessor, type ConfigRow, entries, int, num, type RowId, same, type TableName } from "#cfg/table";
import { makeStr, STRID, type TextId } from "#cfg/texts";
import { Picture } from "#kit";
import { attributeMap } from "./attribute-maps";
import { type HeroImage, imageOf } from "./hero-image";
import { tableAccessors } from "./table-accessors";

/** By attribute id. */
export type AttributeMap = Record<string, number>;

/** A figure by its size id: icons, display and scale. */
interface FigureInfo {
	head: string;
	tankImage: string;
	roleImage: HeroImage;
	armature: string;
	size: number;
}

type BaseAttribute = Exclude<(typeof TANKATTRIBUTE_TABLE_KEY)[number], "">;

const skillConfig = accessor("SkillConfig");
const SKILL_PREFIX: Record<number, string> = { 1: "P_", 2: "J_", 3: "H_" };

const gearAttributes = accessor("equip_treasure_rongjin_attribute");
const GOLD_EQUIP = 2;
const MERGED_TREASURE = 3;
/** By type, piece and level; filled on the first ask. */
const gearRows = new Map<string, ConfigRow<"equip_treasure_rongjin_attribute">>();

const stages = accessor("duplicate");

const tacticLevels = accessor("tactical_level");
/** By tactic and level; filled on the first ask. */
const tacticalLevelList: ConfigRow<"tactical_level">[][] = [];

/** Each camp has room for 66 posts, whose robots have the ids 10, 20 and so on. */
const OFFICERS_OF_CAMP = 660;
const OFFICER_STEP = 10;

/** The pairs of an attribute list such as "1,120;2,900;". */
const pairs = (list: string): [string, string][] =>
	entries(list).map((entry) => {
		const [id = "", value = ""] = entry.split(",");
		return [id, value];
	});

const gearKey = (...fields: RowId[]): string => fields.map(num).join();

function gearAttributesAt(type: number, gearId: RowId, level: RowId): AttributeMap {
	if (gearRows.size === 0)
		for (const row of gearAttributes.all()) {
			const key = gearKey(row.type, row.etid, row.level);
			if (!gearRows.has(key)) gearRows.set(key, row);
		}
	return attributeMap(gearRows.get(gearKey(type, gearId, level))?.attribute);
}

const rowsOf = <T extends TableName>(list: string | undefined, ask: (id: RowId) => ConfigRow<T> | null) =>
	entries(list).map((id) => ask(id));

export const tableLookups = {
	/** The older pair of unlock levels, which some screens still show. */
	getFunctionOpenInfoById(
		functionId: RowId,
	): { name: string; openLevel: string; showLevel: string; tips: string } | null {
		const row = tableAccessors.getBaseFunctionOpenById(functionId);
		return row && { name: row.name, openLevel: row.lv, showLevel: row.xianshiLV, tips: row.desc };
	},

	// Heroes and skills
	/** In a description the first "#" is the damage at this reform level, the second what it gained since level 1. */
	getTankSkillDescByIdAndReformLevel(skillId: RowId, reformLevel = 1, hideName = false): string {
		const skill = tableAccessors.getBaseTankSkillById(skillId);
		if (!skill) return "";
		if (same(skill.type, 1)) return hideName ? skill.desc : `[${skill.name}]${skill.desc}`;
		const level = reformLevel || 1;
		const percents = entries(skill.art);
		// Beyond the last level that the table knows, nothing is gained.
		const percent = percents[level - 1] ?? percents.at(-1) ?? "0";
		const gain = Number((num(percent) - num(percents[0] ?? percent)).toFixed(4));
		const desc = skill.desc
			.replace("#", () => `${percent}%`)
			.replace("#", () => (level > 1 ? `(${STRID.SHZJC}: ${gain}%)` : ""));
		return hideName ? desc : makeStr(STRID.ZNNJZ, skill.name, level) + desc;
	},

	/** How the full-screen fight shows a skill. `type`: 1 attack, 2 skill, 3 combined skill. */
	getBaseSkillConfigByIdAndType: (skillId: RowId, type: number): ConfigRow<"SkillConfig"> | null =>
		skillConfig(`${SKILL_PREFIX[type] ?? ""}${skillId}`),

	getFateInfoByTankId: (tankId: RowId): (ConfigRow<"Relationship"> | null)[] =>
		rowsOf(tableAccessors.getBaseTankInfoById(tankId)?.Fate, tableAccessors.getBaseRelationshipById),

	getTalentInfoByTankId: (tankId: RowId): (ConfigRow<"Talent"> | null)[] =>
		rowsOf(tableAccessors.getBaseTankInfoById(tankId)?.Talent, tableAccessors.getBaseTalentById),

	/** Base values at level 1 and what each further level adds, of a row of `tankattributes`. */
	getTankAttributesAndGrowById(id: RowId): Partial<Record<BaseAttribute, { initAttr: number; growAttr: number }>> {
		const row = tableAccessors.getBaseTankAttributesById(id);
		const grow = Object.fromEntries(pairs(row?.growAttr ?? ""));
		const values = pairs(row?.initAttr ?? "").flatMap(([attribute, value]) => {
			const key = TANKATTRIBUTE_TABLE_KEY[int(attribute)];
			return key && value ? [[key, { initAttr: num(value), growAttr: num(grow[attribute] ?? "") }]] : [];
		});
		return Object.fromEntries(values);
	},

	// Figures
	getSizeInfoById(sizeId: RowId): FigureInfo | null {
		const size = tableAccessors.getBaseTankSizeById(sizeId);
		const hero = size && tableAccessors.getBaseTankInfoById(size.xingxiang);
		if (!hero) return null;
		const roleImage = imageOf(hero);
		return {
			head: getIconPath(hero.TankHeadportrait),
			tankImage: getIconPath(hero.TankImage),
			roleImage,
			armature: roleImage.armature,
			size: int(size.size) / 100,
		};
	},

	/** The figure of a campaign stage's leader. */
	getDuplicateImageInfoById: (stageId: RowId): FigureInfo | null =>
		tableLookups.getSizeInfoById(stages(stageId)?.size_id ?? ""),

	/** The figure that a player of this sex has in a uniform. */
	getBaseTankInfoByUniformIdAndSex(uniformId: RowId, sex: number): ConfigRow<"TankInfo"> | null {
		const [male = "", female = ""] = tableAccessors.getBaseUniformInfoById(uniformId)?.rolefashionid.split(";") ?? [];
		return tableAccessors.getBaseTankInfoById(sex === ROLE_SEX.MALE ? male : female);
	},

	/** The head of a player, as lists and the chat show it. */
	getIconSrcByUniformIdAndSex(uniformId: RowId, sex: number): string | null {
		const hero = tableLookups.getBaseTankInfoByUniformIdAndSex(uniformId, sex);
		return hero && getIconPath(hero.TankHeadportrait);
	},

	getOperatorFigureByUniformIdAndSex(uniformId: RowId, sex: number): Picture | null {
		const hero = tableLookups.getBaseTankInfoByUniformIdAndSex(uniformId, sex);
		return hero && new Picture(imageOf(hero).image);
	},

	getOperatorFigurePathByUniformIdAndSex(uniformId: RowId, sex: number): string | null {
		const hero = tableLookups.getBaseTankInfoByUniformIdAndSex(uniformId, sex);
		return hero && imageOf(hero).armature;
	},

	// Equipment, treasures, tactics
	/** What merging has given a treasure at this level; empty where the table has no such level. */
	getBaseTreasureMergeInfo: (treasureId: RowId, level: RowId): AttributeMap =>
		gearAttributesAt(MERGED_TREASURE, treasureId, level),

	/** What gilding has given a piece of equipment at this level. */
	getBaseEquipGoldInfo: (equipId: RowId, level: RowId): AttributeMap => gearAttributesAt(GOLD_EQUIP, equipId, level),

	getBaseTacticalLevelInfoById(tacticId: RowId, level: RowId): ConfigRow<"tactical_level"> | null {
		if (tacticalLevelList.length === 0)
			for (const row of tacticLevels.all()) {
				const tactic = int(row.tacticalid);
				tacticalLevelList[tactic] ??= [];
				tacticalLevelList[tactic][int(row.tacticallevel)] = row;
			}
		return tacticalLevelList[int(tacticId)]?.[int(level)] ?? null;
	},

	/** The lines that tell what an attribute list gives; what is below 1 is left out. */
	getPropertyInfoByStr(list: string): { name: TextId | ""; value: string | number }[] {
		return pairs(list)
			.filter(([, value]) => int(value))
			.map(([id, value]) => {
				const rounded = num(value).toFixed(2);
				return {
					name: ATTRI_NAME[int(id)] ?? "",
					value: unitOf(id) ? rounded + unitOf(id) : int(rounded),
				};
			});
	},

	// Officers and recharge
	/** The robots that hold a camp's posts, by order of the post and officer id. The caller may put players in. */
	getRobotOfficerListByType(camp: number): Record<string, ConfigRow<"officer_info">>[] {
		const posts: Record<string, ConfigRow<"officer_info">>[] = [];
		const first = OFFICERS_OF_CAMP * (camp - 1) + OFFICER_STEP;
		for (let id = first; id < first + OFFICERS_OF_CAMP; id += OFFICER_STEP) {
			const officer = tableAccessors.getBaseOfficerInfoById(id);
			if (!officer) continue;
			const order = int(officer.order);
			posts[order] ??= {};
			posts[order][id] = officer;
		}
		return posts;
	},

	getRechargeItem: (type: RowId, price: RowId): ConfigRow<"iosmoney"> | null =>
		tableAccessors.getRechargeItemById.all().find((product) => ofKind(product, type, price)) ?? null,

	getRechargeItemIOS: (type: RowId, price: RowId): ConfigRow<"ios_iosmoney"> | null =>
		tableAccessors.getRechargeItemByIdIOS.all().find((product) => ofKind(product, type, price)) ?? null,
};

const ofKind = (product: { type: string; rmb: string }, type: RowId, price: RowId): boolean =>
	same(product.type, num(type)) && same(product.rmb, num(price));
