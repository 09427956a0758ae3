import { ATTRI_TYPE } from "#cfg/attributes";
import { type ConfigRow, entries, int } from "#cfg/table";
import { bannerRules } from "#model/record/banner-rules";
import type { RoleTank } from "#model/record/role-tank";
import { tacticRules } from "#model/record/tactic-rules";
import { session } from "#model/session";
import { attributeMap, attributePairs, partsFor, sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { baseRow } from "./base-row";
import { RoleTankCombinedSkills } from "./combined-skills";
import { readCultivation } from "./cultivation";
import { HAS_AWAKENED_FORM, TANKQUALITY_ID } from "./kinds";
import { leadQuality } from "./lead-quality";
import { MAX_LEGENDARY_LEVEL } from "./legendary";
import { runeOf, TankRankSteps } from "./rank-steps";
import { ROSTER_SCOPE, type RosterBonus, rosterBonuses } from "./roster-bonuses";
import { TankUniforms } from "./uniforms";

/** Every fifth level of the tech study gives things, not attributes. */
const TECH_GIFT = 5;
/** Stands for a camp in a bonus of the collection. */
const EVERY_CAMP = 5;

const HERO_TYPES = [1, 2, 3, 4] as const;
type HeroType = (typeof HERO_TYPES)[number];
/** The type as part of a column's name; undefined for experience heroes. */
const heroType = (hero: RoleTank): HeroType | undefined =>
	HERO_TYPES.find((type) => type === int(hero.getBaseInfo()?.Tanktype));

/** What the levels of the tech study give together, by the last one, as far as somebody asked. */
const techSums = new Map<number, AttributeMap>();

function studied(last: number): AttributeMap {
	let sum = techSums.get(last);
	if (!sum) {
		const levels = session.getBaseTechRewardInfoById.series().slice(0, last);
		sum = sumAttributes(...levels.map(({ reward }, at) => ((at + 1) % TECH_GIFT ? attributePairs(reward) : [])));
		techSums.set(last, sum);
	}
	return sum;
}

/** Adds up the sources. What comes to nothing, or to no number, is left out. */
function total(sources: readonly AttributeMap[]): AttributeMap {
	const sums: AttributeMap = {};
	for (const source of sources)
		for (const [id, value] of Object.entries(source)) {
			const sum = (sums[id] ?? 0) + value;
			if (sum) sums[id] = sum;
			else delete sums[id];
		}
	return sums;
}

/** Both-defences and the three percentages go into the main values, which are whole numbers and always there. */
export function folded(sums: AttributeMap): AttributeMap {
	const { ATTACK, HP, DEF1, DEF2, DEF, ATTACK_INCREACE, DEFENCE_INCREACE, HP_INCREACE } = ATTRI_TYPE;
	const {
		[ATTACK]: attack = 0,
		[HP]: life = 0,
		[DEF1]: physical = 0,
		[DEF2]: magic = 0,
		[DEF]: both = 0,
		[ATTACK_INCREACE]: attackRaise = 0,
		[DEFENCE_INCREACE]: defenceRaise = 0,
		[HP_INCREACE]: lifeRaise = 0,
		...others
	} = sums;
	const raised = (value: number, percent: number): number => Math.trunc(value * (1 + percent / 100));
	return {
		...others,
		[ATTACK]: raised(attack, attackRaise),
		[HP]: raised(life, lifeRaise),
		[DEF1]: raised(physical + both, defenceRaise),
		[DEF2]: raised(magic + both, defenceRaise),
	};
}

function isMeant(hero: RoleTank, { effectType, effectId }: RosterBonus): boolean {
	const kind = hero.getBaseInfo();
	const isKind = (id: number): boolean => id === hero.tankID || id === int(kind?.awakeid);
	switch (effectType) {
		case ROSTER_SCOPE.CAMP:
			return effectId === EVERY_CAMP || effectId === int(kind?.Camp);
		case ROSTER_SCOPE.PAGE:
			return entries(session.getBasePMPokedexInfoById(effectId)?.Pmneed).map(int).some(isKind);
		case ROSTER_SCOPE.QUALITY:
			return effectId === hero.getQuality();
		case ROSTER_SCOPE.HERO_TYPE:
			return effectId === int(kind?.Tanktype);
		case ROSTER_SCOPE.KIND:
			return isKind(effectId);
		default:
			return false;
	}
}

/** What a rank says of a hero's values: they stand in a column for each hero type and quality. */
function valuesOfRank(hero: RoleTank, row: ConfigRow<"awake">): string | undefined {
	if (hero.isLead()) return row.rolevalue;
	const type = heroType(hero);
	if (!type) return undefined;
	switch (int(hero.getBaseInfo()?.TankQuality)) {
		case TANKQUALITY_ID.BLUE:
		case TANKQUALITY_ID.PURPLE:
			return row[`greenv${type}`];
		case TANKQUALITY_ID.ORANGE:
			return row[`orangevalue${type}`];
		case TANKQUALITY_ID.RED:
			return row[`redvalue${type}`];
		default:
			return undefined;
	}
}

/**
 * A part of `RoleTank`: its attributes, as screens show them. The server fights with its own. Where an operation takes a
 * level, a break-through level, a destiny level or a legendary rank, the hero's own one stands in for a missing one:
 * screens ask for the next one to show what it brings.
 */
export class RoleTankTotals extends RoleTankCombinedSkills {
	/** The hero as he was before he rose: the operations below take a level of 0 for his own. */
	with(this: RoleTank, former: Partial<Pick<RoleTank, "tankBreakthrough" | "tankwakeLevel">>): RoleTank {
		return Object.assign(Object.create(this), former);
	}

	getAllAtrr(this: RoleTank, level?: number, breakLevel?: number, destinyLevel?: number, rank?: number): AttributeMap {
		return folded(
			total(
				partsFor(`hero ${this.id}`, {
					base: this.getCurrentBaseAttri(level, breakLevel, rank),
					fates: this.getActivatedFateEffect(),
					viceHeroes: this.getViceHeroActivatedFateEffect(),
					talents: this.getActivatedTalentEffect(breakLevel),
					rangeTalents: this.getRangeTalentEffect(breakLevel),
					gear: this.getAllEquipAndTreasureEffect(),
					destiny: this.getReformEffect(destinyLevel),
					// A rise uses up what the hero wears for it.
					runes: rank && rank !== this.tankwakeLevel ? {} : this.getAwakeEquipEffect(level),
					awakening: this.getAwakeTalentEffect(rank),
					uniforms: this.getUniformEffect(),
					chronicle: this.getTechnologyAttr(),
					tactic: this.getTacticalEffect(),
					banners: this.getWeaponEffect(),
					collection: this.getRosterEffect(),
				}),
			),
		);
	}

	// ---- the hero itself

	getCurrentBaseAttri(this: RoleTank, level?: number, breakLevel?: number, rank?: number): AttributeMap {
		const row = this.getAttributeTable(breakLevel, rank);
		const legendary = this.getLegendaryAttributeTable(rank);
		if (!row || !legendary) return {};
		const steps = (level || this.tankLevel) - 1;
		// Entries at the same place belong together.
		const growth = attributePairs(row.growAttr);
		const initFactors = attributePairs(legendary.initAttr);
		const growFactors = attributePairs(legendary.growAttr);
		const at = (list: [string, number][], place: number): number => list[place]?.[1] ?? 0;
		const values = attributePairs(row.initAttr).map(([id, value], i) => [
			id,
			value * at(initFactors, i) + at(growth, i) * steps * at(growFactors, i),
		]);
		return { ...Object.fromEntries(values), [ATTRI_TYPE.SPEED]: int(this.getBaseInfo()?.speed) };
	}
	/** At the highest rank a hero that can awaken has the quality of its awakened form. */
	getAttributeTable(this: RoleTank, breakLevel?: number, rank?: number): ConfigRow<"tankattributes"> | null {
		const kind = this.getBaseInfo();
		if (!kind) return null;
		const isAwakened = (rank || this.tankwakeLevel) === MAX_LEGENDARY_LEVEL && int(kind.isawke) === HAS_AWAKENED_FORM;
		// A break-through that is only looked at may raise the lead's.
		const raised = breakLevel && this.isLead() ? leadQuality(breakLevel) : 0;
		const own = Math.max(this.getQuality(), raised);
		const quality = isAwakened ? session.getBaseTankInfoById(kind.awakeid)?.TankQuality : own;
		return baseRow(kind.Tanktype, breakLevel || this.tankBreakthrough, quality ?? 0);
	}
	/** By how much a rank multiplies the values of level 1 and the growth. */
	getLegendaryAttributeTable(this: RoleTank, rank?: number): { initAttr: string; growAttr: string } | null {
		const type = heroType(this);
		const row = session.getBaseAwakeInfoById(rank || this.tankwakeLevel);
		return type && row ? { initAttr: row[`orangevalue${type}`], growAttr: row[`redvalue${type}`] } : null;
	}

	/** Destiny. */
	getReformEffect(this: RoleTank, destinyLevel?: number): AttributeMap {
		return attributeMap(session.getBaseTransformInfoByLevel(destinyLevel || this.tankReformLevel)?.attr);
	}
	/** Runes give their values for each of the hero's levels, awake items once. */
	getAwakeEquipEffect(this: RoleTank, level?: number): AttributeMap {
		const worn = entries(this.tankWakeInfo).map(runeOf);
		return sumAttributes(
			...worn.map((id) => attributePairs(session.getBaseRuneInfoById(id)?.value, level || this.tankLevel)),
			...worn.map((id) => attributePairs(session.getBaseAwakeEquipById(id)?.value)),
		);
	}
	/** The rewards of the steps that the hero has taken in the older awakening. */
	getAwakeTalentEffect(this: RoleTank, rank?: number): AttributeMap {
		const length = TankRankSteps.risesByLegendaryRanks(this) ? 0 : rank || this.tankwakeLevel;
		const steps = session.getBaseAwakeInfoById.all().slice(0, length);
		return sumAttributes(...steps.map(({ reward }) => (reward === "0" ? [] : attributePairs(reward))));
	}
	/** War banners, by the rounded values that players see. */
	getWeaponEffect(this: RoleTank): AttributeMap {
		const attributes = this.weaponList.flatMap((banner) => (banner ? bannerRules.getPropertyInfo(banner) : []));
		return sumAttributes(attributes.map(({ type, value }) => [String(type), Number(value)]));
	}

	// ---- what the player does for all heroes

	/** Suits of uniforms reach everybody, the worn uniform its wearer. */
	getUniformEffect(this: RoleTank): AttributeMap {
		const worn = this.isLead() ? TankUniforms.getCurUniformInfo() : null;
		return sumAttributes(
			...partsFor(`uniform ${worn?.uniformId ?? ""}`, {
				suits: TankUniforms.getUniformHandbookEffect(),
				base: worn?.getBaseAttr() ?? {},
				levels: worn?.getUpgradeAttr() ?? {},
				talents: worn?.getActivatedTalentAttr() ?? {},
			}),
		);
	}
	getTechnologyAttr(): AttributeMap {
		return { ...studied(session.roleBaseInfo.technologylevel) };
	}
	/** By the hero's place in the formation. Who has none gets what the first place gives. */
	getTacticalEffect(this: RoleTank): AttributeMap {
		const { curTacticalId, matrix } = session.roleBaseInfo;
		const tactic = tacticRules.getTacticalInfoById(curTacticalId);
		const place = Math.max(0, matrix?.siteList.indexOf(this.id) ?? 0);
		const site = tactic?.getSiteStrengthenList()[place];
		if (!tactic || !site) return {};
		return tacticRules.getFormationStrengthenAttribute(tactic.type, site.strengthenLevel, site.site);
	}
	/** The hero collection. */
	getRosterEffect(this: RoleTank): AttributeMap {
		const bonuses = rosterBonuses.getAttributeList().filter((bonus) => isMeant(this, bonus));
		return sumAttributes(...bonuses.map(({ attrStr }) => attributePairs(attrStr)));
	}

	// ---- shown, but not part of the totals

	/** What the rank before has brought. */
	getCurAwakeEffect(this: RoleTank): AttributeMap {
		const row = session.getBaseAwakeInfoById(this.tankwakeLevel - 1);
		return row ? sumAttributes(attributePairs(valuesOfRank(this, row))) : {};
	}
	getLegendaryEffect(this: RoleTank): AttributeMap {
		return this.getCurAwakeEffect();
	}
	getLegendaryRuneEffect(): void {}
	/** Cultivation. */
	getCultureEffect(this: RoleTank): AttributeMap {
		const { HP, ATTACK, DEF1, DEF2 } = ATTRI_TYPE;
		const { blood, attack, def, Mdef } = readCultivation(this.cultureInfo);
		return { [HP]: blood, [ATTACK]: attack, [DEF1]: def, [DEF2]: Mdef };
	}
}
