/** Who fights: teams of a player's heroes, of a table's row, or made up. They are plain data, and no fight changes them. */
import { ATTRI_TYPE } from "#cfg/attributes";
import { SUPER_SKILL_BREAK } from "#cfg/hero-kinds";
import { type ConfigRow, entries, int } from "#cfg/table";
import { FULL_ANGER, SITES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TANKQUALITY_ID, TANKTYPE_ID } from "#model/tank/kinds";
import { TankLookups } from "#model/tank/lookups";
import { TankNames } from "#model/tank/names";
import { linkedKind } from "#model/tank/partners";
import { TankAttributesManager } from "#model/tank/tank-attributes-manager";
import { folded } from "#model/tank/totals";
import { type Account, withPlayer } from "../accounts";
import { draw, seeded } from "../chance";
import { masteryBonus } from "../mastery";

const { ATTACK, HP, DEF1, DEF2, SPEED, INITIAL_ANGER_ADD } = ATTRI_TYPE;

export interface Fighter {
	kind: number;
	name: string;
	quality: number;
	breakLevel: number;
	site: number;
	attributes: AttributeMap;
	/** Rows of `Tankskill`: what it does without anger, and with it. */
	attackId: number;
	skillId: number;
	/** Its destiny level. */
	skillLevel: number;
	anger: number;
	/** Life at the beginning, where wounds last from one fight to the next. */
	hp?: number;
}

export interface Team {
	/** When one of the heroes is called so, the replay shows that one as the team's face. */
	name: string;
	fighters: Fighter[];
	/** Between two players the attributes for duels count. */
	isPlayer?: boolean;
}

const FIRST_ANGER = FULL_ANGER / 2;
/** So much life counts like a point of attack or defence. */
const LIFE = 10;

/** Attributes in one number: the fight value. */
export function worthOf({
	[ATTACK]: attack = 0,
	[HP]: life = 0,
	[DEF1]: physical = 0,
	[DEF2]: magic = 0,
}: AttributeMap): number {
	return Math.trunc(attack + life / LIFE + physical + magic);
}
export const worthOfTeam = ({ fighters }: Team): number =>
	fighters.reduce((sum, { attributes }) => sum + worthOf(attributes), 0);

/** What the client shows as a hero's totals, and its cultivation. */
export const attributesOf = (hero: RoleTank): AttributeMap => sumAttributes(hero.getAllAtrr(), hero.getCultureEffect());

function skillsOf(
	kind: ConfigRow<"TankInfo">,
	isCombined: boolean,
	breakLevel: number,
): Pick<Fighter, "attackId" | "skillId"> {
	const superSkill = breakLevel >= SUPER_SKILL_BREAK ? int(kind.TankskillID) : 0;
	const combined = isCombined ? superSkill || int(kind.TankCooperationskillID) : 0;
	return { attackId: int(kind.TanknormalskillID), skillId: combined || int(kind.TankspecialskillID) };
}

/** A player's formation, or the heroes of `places`: a sequence id, or "", for each site. */
export function teamOf(account: Account, places?: readonly string[]): Team {
	const bonus = masteryBonus(account);
	const team = withPlayer(account, () => {
		const { rolename, matrix } = DataManager.roleBaseInfo;
		const fighters = (places ?? matrix?.siteList ?? []).slice(0, SITES.length).flatMap((id, place) => {
			const hero = TankLookups.getTankInfo(id);
			const kind = hero?.getBaseInfo();
			if (!hero || !kind) return [];
			const attributes = attributesOf(hero);
			return {
				kind: hero.tankID,
				name: hero.isLead() ? rolename : kind.Tankname,
				quality: hero.getQuality(),
				breakLevel: hero.tankBreakthrough,
				site: place + 1,
				attributes,
				...skillsOf(kind, hero.isActivatedCooperationSkill(), hero.tankBreakthrough),
				skillLevel: hero.tankReformLevel,
				anger: FIRST_ANGER + (attributes[INITIAL_ANGER_ADD] ?? 0),
			};
		});
		return { name: rolename, fighters, isPlayer: true };
	});
	return bonus ? withBonus(team, bonus) : team;
}

/** A hero that nobody owns: it has what its kind, level and break-through give. */
interface Recruit {
	kind: number;
	level: number;
	site: number;
	breakLevel?: number;
	/** In place of its kind's. */
	name?: string;
	quality?: number;
}

/** Recruits of a kind that the tables don't know stay away. */
export function teamOfRecruits(name: string, recruits: readonly Recruit[]): Team {
	const present = recruits.flatMap(({ kind }) => [kind, linkedKind(kind)]);
	const fighters = recruits.flatMap(({ kind, level, site, breakLevel = 0, ...own }) => {
		const row = DataManager.getBaseTankInfoById(kind);
		if (!row) return [];
		const quality = own.quality ?? int(row.TankQuality);
		const base = TankAttributesManager.getTankAttributesByInfo(row.Tanktype, breakLevel, quality, level);
		if (!base) return [];
		const partners = entries(DataManager.getBaseTankSkillById(row.TankCooperationskillID)?.composeTankid).map(int);
		const isCombined = partners.length > 0 && partners.every((partner) => present.includes(partner));
		return {
			kind,
			name: own.name ?? row.Tankname,
			quality,
			breakLevel,
			site,
			attributes: {
				[ATTACK]: base.attack,
				[HP]: base.blood,
				[DEF1]: base.def,
				[DEF2]: base.Mdef,
				[SPEED]: int(row.speed),
			},
			...skillsOf(row, isCombined, breakLevel),
			skillLevel: 1,
			anger: FIRST_ANGER,
		};
	});
	return { name, fighters };
}

/** Enemies as tables list them: "kind,level,site;" for each, perhaps with a break-through level behind the site. */
export function teamOfRow(name: string, enemies: string): Team {
	const recruits = entries(enemies).map((entry) => {
		const [kind = 0, level = 1, site = 1, breakLevel = 0] = entry.split(",").map(int);
		return { kind, level, site, breakLevel };
	});
	return teamOfRecruits(name, recruits);
}

/** A rival has heroes of the next quality every so many levels, and breaks through every so many. */
const LEVELS_PER_QUALITY = 15;
const LEVELS_PER_BREAK = 12;
const MOST_BREAKS = 10;
/** The player's own hero, as a man and as a woman. */
const LEADS = [83000, 84000];
/** Who stands in front, and who behind. */
const FRONT_TO_BACK: readonly number[] = [
	TANKTYPE_ID.DEFENSE,
	TANKTYPE_ID.PHYSICAL,
	TANKTYPE_ID.MAGIC,
	TANKTYPE_ID.ASSIST,
];

const bestQualityAt = (level: number): number =>
	Math.min(TANKQUALITY_ID.RED, TANKQUALITY_ID.BLUE + Math.floor(level / LEVELS_PER_QUALITY));

/** The own hero of the made-up player of this name and level. */
export function rivalLead(
	name: string,
	level: number,
): { kind: number; sex: number; quality: number; uniform: number } {
	const sex = Math.floor(seeded(name)() * LEADS.length);
	const best = bestQualityAt(level);
	const wardrobe = DataManager.getBaseUniformInfoById.all().filter(({ type }) => int(type) <= best);
	const uniform = int(draw(wardrobe, 1, seeded(`uniform ${name}`))[0]?.id);
	return {
		kind: int(DataManager.getBaseTankInfoByUniformIdAndSex(uniform, sex)?.TankId),
		sex,
		quality: best - 1,
		uniform,
	};
}

/** A made-up player of this level, who has the same heroes whenever somebody asks for this name. */
export function rivalTeam(name: string, level: number, size: number = SITES.length): Team {
	const chance = seeded(name);
	const best = bestQualityAt(level);
	const rank = (kind: ConfigRow<"TankInfo">): number => FRONT_TO_BACK.indexOf(int(kind.Tanktype));
	const known = DataManager.getBaseTankInfoById.all();
	const leads = known.filter(({ TankId }) => LEADS.includes(int(TankId)));
	const others = known.filter(
		(kind) =>
			[best - 1, best].includes(int(kind.TankQuality)) && rank(kind) >= 0 && !TankNames.isLeadByTankId(kind.TankId),
	);
	const breakLevel = Math.min(MOST_BREAKS, Math.floor(level / LEVELS_PER_BREAK));
	const recruits = [...draw(leads, 1, chance), ...draw(others, size - 1, chance)]
		.sort((one, other) => rank(one) - rank(other))
		.map((kind, place) => ({
			kind: int(kind.TankId),
			level,
			site: place + 1,
			breakLevel,
			...(leads.includes(kind) ? { name, quality: best - 1 } : {}),
		}));
	const team = teamOfRecruits(name, recruits);
	// The uniform changes the lead's looks alone, so that rivals of one level stay equally hard.
	const { kind } = rivalLead(name, level);
	const fighters = team.fighters.map((fighter) => (LEADS.includes(fighter.kind) ? { ...fighter, kind } : fighter));
	return { ...team, fighters, isPlayer: true };
}

/** The team with its attack, life and defences multiplied. A boss may have a factor of its own for its life. */
export function stronger(team: Team, factor: number, lifeFactor = factor): Team {
	const fighters = team.fighters.map((fighter) => {
		const attributes = { ...fighter.attributes };
		for (const id of [ATTACK, HP, DEF1, DEF2])
			attributes[id] = (attributes[id] ?? 0) * (id === HP ? lifeFactor : factor);
		return { ...fighter, attributes };
	});
	return { ...team, fighters };
}

/** The team with a buff for each of its heroes. Percentages of attack, defence and life raise what a hero has in all. */
export const withBonus = (team: Team, bonus: AttributeMap): Team => ({
	...team,
	fighters: team.fighters.map((fighter) => ({
		...fighter,
		attributes: folded(sumAttributes(fighter.attributes, bonus)),
		anger: fighter.anger + (bonus[INITIAL_ANGER_ADD] ?? 0),
	})),
});

/** The team, grown or shrunk to this fight value. */
export const withWorth = (team: Team, worth: number): Team => stronger(team, worth / Math.max(1, worthOfTeam(team)));

/**
 * An opponent for a player's team, with this share of its fight value. That value leaves out rates and destiny levels, so a
 * grown team fells bare recruits of its own value in two rounds. Here the best hero is as well trained as the player's best,
 * the second as the second, and so on.
 */
export function matchedTo(player: Team, opponent: Team, share = 1): Team {
	const byWorth = ({ fighters }: Team): Fighter[] =>
		fighters.toSorted((one, other) => worthOf(other.attributes) - worthOf(one.attributes));
	const [models, ranked] = [byWorth(player), byWorth(opponent)];
	const fighters = opponent.fighters.map((fighter) => {
		const { attributes, skillLevel, anger } = models[ranked.indexOf(fighter)] ?? models.at(-1) ?? fighter;
		const factor = worthOf(attributes) / Math.max(1, worthOf(fighter.attributes));
		const own = Object.fromEntries([ATTACK, HP, DEF1, DEF2].map((id) => [id, (fighter.attributes[id] ?? 0) * factor]));
		return { ...fighter, attributes: { ...attributes, ...own }, skillLevel, anger };
	});
	return withWorth({ ...opponent, fighters }, worthOfTeam(player) * share);
}
