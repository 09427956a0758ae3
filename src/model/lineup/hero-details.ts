/** What there is to tell about one of the player's heroes. */

import { attributeName, unitOf } from "#cfg/attribute-words";
import { ATTRI_TYPE } from "#cfg/attributes";
import { SKILL_TYPE, SKILL_TYPE_ICON, SUPER_SKILL_BREAK } from "#cfg/hero-kinds";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, entries, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import type { NamedValue } from "#model/details/item-details";
import { skillWords } from "#model/details/skill-words";
import { Formats } from "#model/formats";
import type { RoleTank } from "#model/record/role-tank";
import type { AttributeMap } from "#model/tables/table-lookups";
import { SPEAKING_UNIFORM } from "#model/tank/combined-skills";
import { VICEHERO_ACTIVETYPE } from "#model/tank/kinds";
import { partnersOf } from "#model/tank/partners";
import { TankManager } from "#model/tank/tank-manager";
import type { Line, Section } from "./sections";

const { ATTACK, HP, DEF1, DEF2 } = ATTRI_TYPE;
const BASIC_ATTRIBUTES: readonly number[] = [
	ATTACK,
	DEF2,
	HP,
	DEF1,
	ATTRI_TYPE.CRITICAL_RATE_INCREACE,
	ATTRI_TYPE.HIT_RATE_INCREACE,
	ATTRI_TYPE.ANTI_CRITIAL_RATE_INCREACE,
	ATTRI_TYPE.DODGE_RATE_INCREACE,
	ATTRI_TYPE.INJURE_INCREACE,
	ATTRI_TYPE.INJURE_DECREACE,
	ATTRI_TYPE.SPEED,
];
const LEVELS_OF_A_STAR = 10;

/** The one button leads to a missing partner: it carries that hero kind. */
export function heroSections(hero: RoleTank): Section<string>[] {
	const [missing] = missingPartners(hero);
	const totals = hero.getAllAtrr();
	return [
		{
			title: "JCHUXX",
			values: [
				[STRID.DJ, `${hero.tankLevel}/${TankManager.getMaxTankLevel()}`],
				[STRID.JX, `+${hero.tankBreakthrough}`],
				...valuesOf(totals, BASIC_ATTRIBUTES),
			],
		},
		{ title: "JKN", lines: skillLines(hero), ...(missing && { button: { label: "HQZHWJ", action: missing } }) },
		{ title: "SH", values: [[STRID.SHZDJ, String(hero.tankReformLevel)]], lines: [{ text: STRID.ZWJSXQ }] },
		...(hero.isAwakeOpened() ? awakeningSections(hero, totals) : []),
		{ title: "YKF", lines: fateLines(hero) },
		{
			title: "TKF",
			lines: hero
				.getTalentInfoList()
				.map(({ Name, Desc }, i) => ({ text: `[${Name}] ${Desc}`, lit: hero.tankBreakthrough > i })),
		},
		{ title: "WJSM", lines: [{ text: hero.getBaseInfo()?.desc ?? "", lit: true }] },
	];
}

// ---- attributes

const valuesOf = (totals: AttributeMap, ids: readonly number[]): NamedValue[] =>
	ids.map((id) => [attributeName(id), Formats.getNumString(totals[id] ?? 0) + unitOf(id)]);

/** Those that every hero has, and the rarer ones that this one has. */
export function attributeSections(hero: RoleTank): Section[] {
	const totals = hero.getAllAtrr();
	// Ids 5 to 8 raise the first four, and are counted in them.
	const rare = Object.entries(totals)
		.filter(([id, value]) => value >= 1 && int(id) > ATTRI_TYPE.HP_INCREACE && !BASIC_ATTRIBUTES.includes(int(id)))
		.map(([id]) => int(id));
	const basics: Section = { title: "JCHUXX", values: valuesOf(totals, BASIC_ATTRIBUTES) };
	return rare.length > 0 ? [basics, { title: "ZRTSSX", values: valuesOf(totals, rare) }] : [basics];
}

// ---- skills

/** The hero kinds that its combined skill waits for. Outside the formation nobody is missed. */
function missingPartners(hero: RoleTank): string[] {
	const absent = (hero.isInTeam() ? hero.getCooperationSkillHeroAndAvtiveType() : [])
		.filter(({ activeType }) => activeType === VICEHERO_ACTIVETYPE.NOTACTIVE)
		.map(({ tankId }) => tankId);
	// The lead plays the part of the hero whose uniform it wears, once that is grown enough.
	const uniform = hero.isLead() ? TankManager.getCurUniformInfo() : null;
	if (!uniform || uniform.strengthLevel >= SPEAKING_UNIFORM) return absent;
	const skill = DataManager.getBaseTankSkillById(hero.getBaseInfo()?.TankCooperationskillID ?? 0);
	return [
		...entries(skill?.composeTankid).filter((kind) => int(kind) === int(uniform.getBaseInfo()?.tankid)),
		...absent,
	];
}

function skillLines(hero: RoleTank): Line[] {
	const { TanknormalskillID, TankspecialskillID, TankCooperationskillID, TankskillID } = hero.getBaseInfo() ?? {};
	const isComplete = missingPartners(hero).length === 0;
	const skills = [
		[SKILL_TYPE.NORMAL, TanknormalskillID, true],
		[SKILL_TYPE.SKILL, TankspecialskillID, true],
		[SKILL_TYPE.SUPER_SKILL, TankCooperationskillID, isComplete],
		[SKILL_TYPE.CHAOHE, TankskillID, isComplete && hero.tankBreakthrough >= SUPER_SKILL_BREAK],
	] as const;
	return skills.flatMap(([type, id = "", lit]) => {
		if (!int(id) || !DataManager.getBaseTankSkillById(id)) return [];
		const level = type === SKILL_TYPE.NORMAL ? 1 : hero.tankReformLevel;
		return { text: skillWords(id, level), lit, badge: SKILL_TYPE_ICON[type] };
	});
}

const PRESENCE = ["ZRWSZ", "ZRZZRZ", "ZRZWFJ"] as const;

/** The combined skills, and who of their partners is there. */
export function combinedSkillSections(hero: RoleTank): Section[] {
	const badges: readonly string[] = SKILL_TYPE_ICON.slice(SKILL_TYPE.SUPER_SKILL);
	const lines = skillLines(hero).filter(({ badge = "" }) => badges.includes(badge));
	if (lines.length === 0) return [{ title: "JKN", lines: [{ text: STRID.ZRMYHJ }] }];
	const members = hero.getCooperationSkillHeroAndAvtiveType().map(({ tankId, activeType }) => {
		const { Tankname = "", TankHeadportrait = "", TankQuality = 0 } = DataManager.getBaseTankInfoById(tankId) ?? {};
		return {
			name: Tankname,
			icon: getIconPath(TankHeadportrait),
			quality: int(TankQuality),
			isHero: true,
			present: activeType !== VICEHERO_ACTIVETYPE.NOTACTIVE,
			note: STRID[PRESENCE[activeType]],
		};
	});
	return [
		{ title: "JKN", lines },
		{ title: "ZRHJHB", members },
	];
}

// ---- awakening

/** What the hero has more than he would without his ranks. Their rows hold factors, which say little to a player. */
function awakeningGains(hero: RoleTank, totals: AttributeMap): NamedValue[] {
	const without = hero.with({ tankwakeLevel: 0 }).getAllAtrr();
	return [ATTACK, HP, DEF1, DEF2].map((id) => [attributeName(id), `+${(totals[id] ?? 0) - (without[id] ?? 0)}`]);
}

function awakeningSections(hero: RoleTank, totals: AttributeMap): Section[] {
	if (TankManager.risesByLegendaryRanks(hero)) return legendarySections(hero, totals);
	const { star, level } = TankManager.getAwakenStarAndLevel(hero.tankwakeLevel);
	const talents: Line[] = [];
	for (let n = 1; ; n++) {
		const step = DataManager.getBaseAwakeInfoById(n * LEVELS_OF_A_STAR - 1);
		if (!step) break;
		const percent = entries(step.reward)[0]?.split(",")[1] ?? 0;
		talents.push({ text: makeStr(STRID.JXTFHL, n, percent), lit: star >= n });
	}
	return [
		{ title: "SKXING", values: [[STRID.JJDJ, makeStr(STRID.XJ, star, level)]], lines: [{ text: STRID.ZWJJJK }] },
		{ title: "SXSX", values: awakeningGains(hero, totals) },
		{ title: "SXTF", lines: talents },
	];
}

/** Legendary ranks have a page of their own, and bring no talents. */
const legendarySections = (hero: RoleTank, totals: AttributeMap): Section[] => [
	{ title: "CQJJ", values: [[STRID.CQJB, TankManager.getRankText(hero)]], lines: [{ text: STRID.ZCQYTS }] },
	{ title: "CQSX", values: awakeningGains(hero, totals) },
];

// ---- fates

/** The heroes that a fate asks for. */
export const partnerNames = (fate: ConfigRow<"Relationship">): string =>
	partnersOf(fate)
		.map((kind) => DataManager.getBaseTankInfoById(kind)?.Tankname)
		.join(", ");

/** One that a vice hero lights tells what it gives at that hero's stage. */
export function fateLines(hero: RoleTank): Line[] {
	const byLineup = hero.getActivatedFateIdList();
	const byVice = hero.getViceHeroActivatedFateIdList();
	return hero.getFateInfoList().map(({ FateId, FateName, Fatedesc }) => {
		if (!byVice.includes(FateId)) return { text: `[${FateName}] ${Fatedesc}`, lit: byLineup.includes(FateId) };
		const stage = TankManager.getViceHeroFateStage(hero.getViceHeroIdByFateId(FateId) ?? "");
		const gives = TankManager.getViceHeroFateDescByFateIdAndStage(FateId, stage);
		return { text: `[${FateName}] ${gives} (${STRID.YYFJJHGYF})`, lit: true };
	});
}
