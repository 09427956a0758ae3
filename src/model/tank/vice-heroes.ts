/**
 * A hero takes a vice hero for each of its person fates: one of the partners that the fate asks for. The fate is active
 * even when other partners are not in the lineup, the more so the further the vice hero has grown.
 */
import { FATE_TYPE } from "#cfg/hero-kinds";
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { attributePairs } from "#model/tables/attribute-maps";
import { VICEHERO_ACTIVETYPE } from "./kinds";
import { TankLookups } from "./lookups";
import { sortBy } from "./orders";
import { isAmong, kindsOf, lineup, partnersOf } from "./partners";

export type ViceHeroActiveType = (typeof VICEHERO_ACTIVETYPE)[keyof typeof VICEHERO_ACTIVETYPE];

export interface ViceHeroFateInfo {
	baseFate: ConfigRow<"Relationship">;
	/** The sequence id of the vice hero on this fate. */
	viceHeroId: string | null;
	activeType: ViceHeroActiveType;
	/** That of the vice hero; 1 without any. */
	stage: number;
}

/** What a stage may ask of a vice hero, by the number that stands for it. */
const GROWTH: Readonly<Record<number, (hero: RoleTank) => number>> = {
	1: (hero) => hero.tankLevel,
	2: (hero) => hero.tankBreakthrough,
	3: (hero) => hero.tankReformLevel,
	4: (hero) => hero.getQuality(),
};

const isPersonFate = (fate: ConfigRow<"Relationship"> | null): fate is ConfigRow<"Relationship"> =>
	int(fate?.FateType) === FATE_TYPE.TANK;

export const TankViceHeroes = {
	// ---- how many

	getViceHeroNumByHeroLevel: (level: number): number =>
		session.getBaseViceCountInfoById
			.all()
			.filter((step) => int(step.level) <= level)
			.reduce((most, step) => Math.max(most, int(step.vicecount)), 0),

	/** The level from which on a hero may have one more; 0 when there won't be more. */
	getAchieveLevelForAddNextViceHero(level: number): number {
		const count = TankViceHeroes.getViceHeroNumByHeroLevel(level);
		const later = session.getBaseViceCountInfoById.all().filter((step) => int(step.vicecount) > count);
		return later.length > 0 ? Math.min(...later.map((step) => int(step.level))) : 0;
	},

	// ---- the fates

	getHeroPersonFateList: (seqId: string): ConfigRow<"Relationship">[] =>
		TankLookups.getTankInfo(seqId)?.getFateInfoList().filter(isPersonFate) ?? [],

	getViceHeroListInfo: (hero: RoleTank): ViceHeroFateInfo[] =>
		TankViceHeroes.getHeroPersonFateList(hero.id).map((baseFate) => {
			const viceHeroId = hero.getViceHeroIdByFateId(baseFate.FateId);
			const activeType = TankViceHeroes.getHeroFateAvtiveType(hero, baseFate.FateId);
			const stage = viceHeroId === null ? 1 : TankViceHeroes.getViceHeroFateStage(viceHeroId);
			return { baseFate, viceHeroId, activeType, stage };
		}),

	/** A fate that the lineup makes active needs no vice hero. */
	getHeroFateAvtiveType(hero: RoleTank, fateId: RowId): ViceHeroActiveType {
		const fate = session.getBaseRelationshipById(fateId);
		if (!isPersonFate(fate)) return VICEHERO_ACTIVETYPE.NOTACTIVE;
		const partners = partnersOf(fate);
		const present = kindsOf(lineup());
		if (partners.every((kind) => present.has(kind))) return VICEHERO_ACTIVETYPE.FORMATION;
		const vice = TankLookups.getTankInfo(hero.getViceHeroIdByFateId(fateId) ?? "");
		return vice && isAmong(vice, partners) ? VICEHERO_ACTIVETYPE.VICEHERO : VICEHERO_ACTIVETYPE.NOTACTIVE;
	},

	// ---- the stages

	/** The highest stage whose conditions hold, even if those of a lower one don't; 0 for none. */
	getViceHeroFateStage(seqId: string): number {
		const hero = TankLookups.getTankInfo(seqId);
		if (!hero) return 0;
		return session.getBaseViceAdditionInfoById
			.all()
			.filter((stage) => TankViceHeroes.isAchieveViceStage(hero, stage.vicelimit))
			.reduce((highest, stage) => Math.max(highest, int(stage.stageid)), 0);
	},

	/** `conditions`: "1,80;2,4;" asks for level 80 and break-through level 4. */
	isAchieveViceStage: (hero: RoleTank, conditions: string): boolean =>
		entries(conditions).every((condition) => {
			const [kind, least] = condition.split(",").map(int);
			const growth = GROWTH[kind ?? 0];
			return !growth || growth(hero) >= (least ?? 0);
		}),

	/** What the fate gives at a stage, in whole numbers; the hero's attributes take the fractions, too. */
	getViceHeroFateDescByFateIdAndStage(fateId: RowId, stage: number): string {
		const row = session.getBaseViceAdditionInfoById(stage);
		if (!row) return STRID.DQWZZJD;
		const fate = session.getBaseRelationshipById(fateId);
		if (!fate) return "";
		const values = attributePairs(fate.FateUptype).map(([, value]) =>
			Math.trunc(((Math.trunc(value) || 0) * int(row.addition)) / 100),
		);
		return makeStr(makeStr(STRID.DNJDN, stage, fate.describe), ...values);
	},

	// ---- the vice heroes

	/** Who may be placed on a fate, the furthest grown first. */
	getCanAddViceHeroList(fateId: RowId): RoleTank[] {
		const fate = session.getBaseRelationshipById(fateId);
		if (!fate) return [];
		const partners = partnersOf(fate);
		const taken = new Set([...lineup(), ...session.roleBaseInfo.getViceHeroList()]);
		const free = session.roleBaseInfo.tankList.filter((hero) => !taken.has(hero) && isAmong(hero, partners));
		return sortBy(free, (hero) => [
			-TankViceHeroes.getViceHeroFateStage(hero.id),
			-hero.tankBreakthrough,
			-hero.tankLevel,
			-hero.tankReformLevel,
			hero.tankID,
		]);
	},

	getViceHeroScore(hero: RoleTank): number {
		const growth = hero.tankLevel + 10 * hero.tankBreakthrough + 10 * hero.tankReformLevel;
		return Math.trunc(growth ** (1 + hero.getQuality() / 15));
	},

	/** Of all vice heroes of a hero. */
	getAllViceHeroScore: (hero: RoleTank): number =>
		hero
			.getHaveViceHeroList()
			.flatMap(({ tankId }) => TankLookups.getTankInfo(tankId) ?? [])
			.reduce((sum, vice) => sum + TankViceHeroes.getViceHeroScore(vice), 0),
};
