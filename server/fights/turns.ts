/** One turn of one hero: what it does to whom, and the order text that tells of it. */
import { ATTRI_TYPE as A } from "#cfg/attributes";
import { BuffIconType as B, FULL_ANGER, HitState, LINE, type Side } from "#model/battle/kinds";
import { SECTION } from "#model/battle/order";
import { actionText, buffsText } from "#model/battle/order-text";
import type { Chance } from "../chance";
import { type Effect, REACH, type Skill, skillOf } from "./skills";
import type { Fighter } from "./teams";

/** A hero while it fights. */
export class Unit {
	/**
	 * At least 1, since targetsOf divides by it to find the weakest ally.
	 */
	readonly maxHp: number;
	hp: number;
	anger: number;
	/** By type. */
	readonly buffs = new Map<number, { value: number; turns: number }>();

	constructor(
		readonly fighter: Fighter,
		readonly side: Side,
	) {
		this.maxHp = Math.max(1, Math.round(this.has(A.HP)));
		this.hp = Math.min(this.maxHp, Math.max(0, Math.round(fighter.hp ?? this.maxHp)));
		this.anger = Math.trunc(fighter.anger);
	}

	has(attribute: number): number {
		return this.fighter.attributes[attribute] ?? 0;
	}
	holds(buff: number): number {
		return this.buffs.get(buff)?.value ?? 0;
	}
	/**
	 * What raises and what lowers the attack is netted first: 30 up and 50 down give -20, so 0.8
	 * of it. The factor stops at 0.1.
	 */
	get attack(): number {
		return this.has(A.ATTACK) * raised(this.holds(B.STATUS_UPATK) - this.holds(B.STATUS_REDUCEATK));
	}
	/** All that it holds, as orders write it. */
	get held(): string {
		return [...this.buffs].map(([type, { value }]) => `${type}:${value}`).join(":");
	}
	/**
	 * Each later change of life goes through here, so hp stays between 0 and maxHp, and exactly 0
	 * means fallen.
	 */
	change(life: number): void {
		this.hp = Math.min(this.maxHp, Math.max(0, this.hp + life));
	}
}

interface Turn {
	round: number;
	hero: Unit;
	/** The living. */
	allies: Unit[];
	enemies: Unit[];
	/** Both teams are players'. */
	isDuel: boolean;
	chance: Chance;
}

/** A blow against an equal takes about a fifth of its life. */
const FORCE = 3.6;
const HEALING = 1.5;
const SPREAD = 0.1;
/** In percent, before attributes. */
const DODGES = 4;
const MOST_DODGES = 60;
const CRITICALS = 12;
const CRITICAL = 1.5;
/** Skills that reach many do less to each than they say, or they alone would decide every fight. */
const FOR_EACH_FURTHER_TARGET = 0.18;

/** Percent as a factor, which never falls to nothing. */
const raised = (percent: number): number => Math.max(0.1, 1 + percent / 100);
/**
 * Draws one number from the fight's chance, even at 0 percent. Adding, dropping or moving a call
 * shifts all later draws, and with them the report that a seed gives.
 */
const happens = (percent: number, chance: Chance): boolean => chance() * 100 < percent;

/**
 * The order of the steps counts. Anger rises, then mending and burns act, then the skill is chosen
 * and its hits land one after another. The hero drains life before it takes what is thrown back.
 * Only then do its old buffs run down and its skill's effects on itself take hold.
 */
export function takeTurn(turn: Turn): string {
	const { round, hero } = turn;
	const { site, attackId, skillId } = hero.fighter;
	const rising = Math.trunc(hero.has(A.ANGER_RECOVER));
	hero.anger += rising;
	const ownChanges = burnAndMend(hero);
	// The special skill needs full anger, counted after this turn's rise, and an id other than 0.
	const skill = skillOf(hero.anger >= FULL_ANGER && skillId ? skillId : attackId);
	// A hero that its burns have just killed, or that holds STATUS_GIDDINESS, hits nobody. Its
	// turn still writes an order, with the burns in it.
	const targets = hero.hp > 0 && !hero.buffs.has(B.STATUS_GIDDINESS) ? targetsOf(skill, turn) : [];
	// Taken before the hits, so that buffs which a hero gives itself during this turn don't lose a
	// turn at its end.
	const wearing = [...hero.buffs];

	const hits = targets.map((target) => ({
		target,
		...(target.side === hero.side ? heal : strike)(turn, skill, target, targets.length),
	}));
	// Negative for damage, positive for healing, so a healer drains nothing. With -200 in all and
	// 15 percent drained, the hero gains 30.
	const total = hits.reduce((sum, { change }) => sum + change, 0);
	const drained = Math.max(0, Math.round((-total * hero.has(A.XIXUEGONGJI)) / 100));
	hero.change(drained);
	// What is thrown back never kills, so that a fight always has a winner.
	const reflected = Math.min(
		Math.max(0, hero.hp - 1),
		hits.reduce((sum, hit) => sum + hit.reflected, 0),
	);
	hero.change(-reflected);
	// Without targets the skill neither costs nor brings anger, so a hero that was held back keeps
	// it for its next turn.
	if (targets.length > 0) hero.anger = Math.max(0, hero.anger + skill.anger);
	const action = actionText({
		...{ roundNum: round, attackTeamType: hero.side, attackSite: site, skillId: skill.id },
		hurtTeamType: targets[0]?.side ?? hero.side,
		hits: hits.map(({ target, state, change, gained, recovered }) => ({
			...{ site: target.fighter.site, state, damage: change, gained, held: target.held },
			...{ angel: target.anger, hurtResume: recovered },
		})),
		...{ attackHpChange: ownChanges, allDamage: total, attackAngel: hero.anger },
		...{ suckBlood: drained, antiDamage: -reflected },
	});

	// A buff is at work in its last turn, and gone after it. One that was renewed meanwhile stays.
	for (const [type, buff] of wearing) if (--buff.turns <= 0 && hero.buffs.get(type) === buff) hero.buffs.delete(type);
	// Comes after the countdown, so that the caster's new buffs keep their full number of turns.
	// The action's text is already made, which is why they go into an order of their own.
	const gained = targets.length > 0 ? afflict(turn, skill.onCaster, hero) : "";
	const order = [action];
	if (rising > 0) order.push(buffsText(SECTION.BEFORE, hero.side, { [site]: `${B.STATUS_UPANGER}:${rising}` }, {}));
	if (hero.hp > 0 && (gained !== "" || wearing.some(([type]) => !hero.buffs.has(type))))
		order.push(buffsText(SECTION.AFTER, hero.side, gained ? { [site]: gained } : {}, { [site]: hero.held }));
	return order.join();
}

/**
 * Mending comes before burning, and this decides who lives: a hero with 30 life, 50 mended and 60
 * burnt ends with 20, while the other way round it would fall to 0 and rise again. A hero at full
 * life isn't mended. The amounts returned are those before change cuts them off.
 */
function burnAndMend(hero: Unit): number[] {
	const mended = hero.holds(B.STATUS_RESUMEHP) + Math.round((hero.maxHp * hero.has(A.ZIRANHUIFU)) / 100);
	const changes = [hero.hp < hero.maxHp ? mended : 0, -hero.holds(B.STATUS_COMBUSTION)].filter((life) => life !== 0);
	for (const life of changes) hero.change(life);
	return changes;
}

function targetsOf({ reach }: Skill, { hero, allies, enemies }: Turn): Unit[] {
	const isBehind = ({ fighter }: Unit): boolean => fighter.site > LINE;
	const lane = ({ fighter }: Unit): number => (fighter.site - 1) % LINE;
	// Lanes differ by less than LINE, so anybody in front is nearer than everybody behind. Within
	// a line the enemy straight across comes first.
	const distance = (unit: Unit): number => (isBehind(unit) ? LINE : 0) + Math.abs(lane(unit) - lane(hero));
	const nearest = (count: number): Unit[] =>
		[...enemies].sort((one, other) => distance(one) - distance(other)).slice(0, count);
	const orAll = (line: Unit[]): Unit[] => (line.length > 0 ? line : enemies);
	switch (reach) {
		case REACH.TWO:
			return nearest(2);
		case REACH.FRONT:
			return orAll(enemies.filter((unit) => !isBehind(unit)));
		case REACH.BACK:
			return orAll(enemies.filter(isBehind));
		case REACH.ALL:
			return enemies;
		case REACH.WEAKEST_ALLY:
			// By the share of life left, not by points: 300 of 1000 goes before 200 of 400. The
			// hero itself may be the one.
			return [...allies].sort((one, other) => one.hp / one.maxHp - other.hp / other.maxHp).slice(0, 1);
		case REACH.ALL_ALLIES:
			return allies;
		default:
			return nearest(1);
	}
}

interface Hit {
	state: string;
	change: number;
	gained: string;
	recovered: number;
	reflected: number;
}

const DODGED: Hit = { state: `${HitState.SHANBI}00`, change: 0, gained: "", recovered: 0, reflected: 0 };

/**
 * A skill level beyond the list takes its last percentage. With 1000 attack, 100 percent and three
 * targets, 1000 / 1.36 leaves about 735 for each, before the spread.
 */
function mightOf({ hero, chance }: Turn, { percents }: Skill, targets: number): number {
	const percent = percents[hero.fighter.skillLevel - 1] ?? percents.at(-1) ?? 100;
	const shared = 1 + (targets - 1) * FOR_EACH_FURTHER_TARGET;
	return ((hero.attack * percent) / 100 / shared) * (1 + (chance() - 0.5) * SPREAD);
}

function heal(turn: Turn, skill: Skill, target: Unit, targets: number): Hit {
	const isCritical = happens(CRITICALS + turn.hero.has(A.CRITICAL_RATE_INCREACE), turn.chance);
	const change = Math.ceil(mightOf(turn, skill, targets) * HEALING * (isCritical ? CRITICAL : 1));
	target.change(change);
	const state = `${isCritical ? HitState.BAOJI : HitState.NORMAL}00`;
	return { state, change, gained: afflict(turn, skill.onTargets, target), recovered: 0, reflected: 0 };
}

function strike(turn: Turn, skill: Skill, target: Unit, targets: number): Hit {
	const { hero, chance, isDuel } = turn;
	const dodges = DODGES + target.has(A.DODGE_RATE_INCREACE) + target.holds(B.STATUS_DUCK);
	const aim = hero.has(A.HIT_RATE_INCREACE) + hero.holds(B.STATUS_HIT);
	if (target.buffs.has(B.STATUS_INVINCIBLE) || happens(Math.min(MOST_DODGES, dodges - aim), chance)) return DODGED;

	const criticals = CRITICALS + hero.has(A.CRITICAL_RATE_INCREACE) + hero.holds(B.STATUS_CRIT);
	const isCritical = happens(
		criticals - target.has(A.ANTI_CRITIAL_RATE_INCREACE) - target.holds(B.STATUS_RESISTCRIT),
		chance,
	);
	const isDoubled = happens(hero.has(A.DOUBLE_ATTACK), chance);
	const broken = target.holds(B.STATUS_REDUCEDEFENSE);
	const defence = target.has(skill.isMagic ? A.DEF2 : A.DEF1) * raised(target.holds(B.STATUS_UPDEFENSE) - broken);
	const more = hero.has(A.INJURE_INCREACE) + hero.holds(B.STATUS_UPHURT) + target.holds(B.STATUS_ENEMY_UPHURT);
	const less =
		target.has(A.INJURE_DECREACE) + target.holds(B.STATUS_REDUCEHURT) + hero.holds(B.STATUS_ENEMY_REDUCEHURT);
	const inDuels = isDuel ? hero.has(A.PVP_INJURE_INCREACE) - target.has(A.PVP_INJURE_DECREACE) : 0;
	// The share of the blow that defence lets through: half when attack and defence are equal, a
	// quarter when defence is three times the attack.
	const through = hero.attack / Math.max(1, hero.attack + defence);
	const luck = (isCritical ? CRITICAL : 1) * (isDoubled ? 2 : 1);
	const damage = Math.max(
		1,
		Math.round(mightOf(turn, skill, targets) * FORCE * through * raised(more - less + inDuels) * luck),
	);

	target.change(-damage);
	const hit = {
		state: `${isCritical ? HitState.BAOJI : HitState.NORMAL}${Number(isDoubled)}${Number(broken > 0)}`,
		change: -damage,
		reflected: Math.round((damage * target.has(A.SHANGHAIFANSHE)) / 100),
	};
	// The fallen gets neither effects nor recovery, which would bring it back to life. What it
	// throws back still counts.
	if (target.hp === 0) {
		target.buffs.clear();
		return { ...hit, gained: "", recovered: 0 };
	}
	// Whoever is singled out gets angry.
	if (targets === 1) target.anger++;
	const recovered = Math.round(target.has(A.INJURE_RECOVER));
	target.change(recovered);
	return { ...hit, gained: afflict(turn, skill.onTargets, target), recovered };
}

/** Their value is life, and grows with the caster's attack. */
const OF_LIFE: readonly number[] = [B.STATUS_COMBUSTION, B.STATUS_RESUMEHP];

/** Tries each effect, and tells which ones took. */
function afflict({ hero, chance }: Turn, effects: readonly Effect[], target: Unit): string {
	// Allies don't resist. Against an enemy with 30 resistance and a caster with 10 to counter it,
	// an effect of 50 percent takes in 30.
	const resisted = target.side === hero.side ? 0 : target.has(A.YICHANGNAIXING) - hero.has(A.YICHANGZENGJIA);
	return effects
		.filter((effect) => happens(effect.chance - resisted, chance))
		.map(({ type, turns, value: given }) => {
			const value = OF_LIFE.includes(type) ? Math.ceil((hero.attack * given) / 100) : given;
			// A buff of the same type is replaced, not added to. It must be a new object: takeTurn
			// tells a renewed buff from the worn one by identity.
			if (turns > 0) target.buffs.set(type, { value, turns });
			if (type === B.STATUS_UPANGER) target.anger += value;
			if (type === B.STATUS_REDUCEANGER) target.anger = Math.max(0, target.anger - value);
			return `${type}:${value}`;
		})
		.join(":");
}
