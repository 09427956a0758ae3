/** Which move a hero makes for an action: by the kind of its skill, and by his rows of `barrage_effect` and `SkillConfig`. */
import { SkillRange } from "#battle/effect-names";
import { SKILL_TYPE } from "#cfg/hero-kinds";
import { int } from "#cfg/table";
import { director, type Point, pt } from "#kit";
import { AudioManager } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { BattleRole } from "./battle-role";
import { runCoSkill } from "./co-skills";
import { createNormalBullet, missileAttack, runAttackNear, SkillYaZhiGongJi } from "./moves";
import { type SkillConfig, SkillConfigHandle } from "./playback";
import { getFaceR, rotationOf, shifted, siteToFace, towards } from "./rules";
import { effectIdOf } from "./test-menu";
import type { Attack, Turn } from "./turn";

/** Values of `SkillEffect`. */
const SKILL_EFFECT = { CHAIN: 1, HEAL: 2 };

/** Effect ids with a move of their own; volleys with the number of their missiles. */
type Volleys = Partial<Record<number, number>>;
/**
 * A key of `volleys` sends missiles instead of a plain bullet, even where the number is 1. The
 * number holds for one gun and one target: id 6 sends three at each target, and from a boss's two
 * guns six.
 */
const NORMAL = { volleys: { 6: 3, 7: 3, 8: 3, 35: 1 } as Volleys, lineSweeps: [27, 28], motionless: 31 };
const SKILL = {
	volleys: { 9: 6, 10: 6, 11: 6, 25: 9, 26: 6 } as Volleys,
	raking: 3,
	onEachTarget: 17,
	column: 24,
	overTheField: 31,
};

const TURN = 0.2;
/**
 * How far from the hero a normal shot starts. `faceAngle` reckons its angle from a point this far
 * off too.
 */
const MUZZLE = 80;
/** A boss shoots from both its flanks. */
const BOSS_GUNS = [pt(160, 280), pt(-160, 280)];
const SPREAD = 20;
/** Seconds that a skill is announced for. */
const PREPARING = 0.8;
/** The kind of a hero's lines. */
const SKILL_VOICE = 2;

const isNear = (config: SkillConfig): boolean => int(config.AttackRange) === SkillRange.NEAR;
const heals = (config: SkillConfig): boolean => int(config.SkillEffect) === SKILL_EFFECT.HEAL;
const placesOf = ({ field, action, sites }: Attack): Point[] =>
	sites.map((site) => field.getRolePos(action.hurtTeamType, site));

/** What has no attacker, or is not in the tables, lands without a move. */
export function runAttack(turn: Turn): void {
	const { field, action } = turn;
	const attacker = field.getBattleRole(action.attackTeamType, action.attackSite);
	const skill = DataManager.getBaseTankSkillById(action.skillId);
	const type = int(skill?.type);
	// A CHAOHE skill goes by the rows of SUPER_SKILL, for its effect id as for its config, and so
	// takes the same branch below.
	const kind = type === SKILL_TYPE.CHAOHE ? SKILL_TYPE.SUPER_SKILL : type;
	// 0 stands for no attacker and, like an id of 0 from the tables, skips the lookup of the
	// config.
	const id = attacker ? effectIdOf(attacker.id, kind) : 0;
	const config = id ? DataManager.getBaseSkillConfigByIdAndType(id, kind) : null;
	if (!attacker || !skill || !config) return SkillConfigHandle(turn, null);

	// `map` gives a new array, so sorting leaves the action's own list as it was. The order counts
	// for a chain: of sites 5, 2 and 4 it strikes 2 first, then leaps to 4 and 5.
	const sites = action.hurtRoleList.map(({ site }) => site).sort((one, other) => one - other);
	const attack = { ...turn, attacker, sites };
	if (kind === SKILL_TYPE.NORMAL) return runNormalAttack(attack, id, config);
	AudioManager.playRoleTalk(attacker.id, SKILL_VOICE);
	if (kind === SKILL_TYPE.SKILL) prepareSkill(attack, id, config);
	else runCoSkill(attack, id, config, skill);
}

function faceAngle({ field, action, attacker, sites }: Attack): number {
	// The angle starts from the shifted point, not from the hero's own place, and leads to the one
	// site that `siteToFace` picks, however many are hit.
	const from = shifted(attacker.position, 0, MUZZLE * towards(action.hurtTeamType));
	return UI_Tools.getAngelWithPoint(from, field.getRolePos(action.hurtTeamType, siteToFace(sites)));
}
/** Gives the seconds that it takes. */
const turnToTargets = (attack: Attack): number =>
	attack.attacker.faceTo(TURN, getFaceR(attack.attacker, faceAngle(attack)));

function fire(attacker: BattleRole, state: number, config: SkillConfig): void {
	attacker.changeState(state);
	attacker.showGunFlame(config.FlameGun);
}

// ---- normal attacks

function runNormalAttack(attack: Attack, id: number, config: SkillConfig): void {
	const { field, attacker } = attack;
	// A near attack needs no turn or launch, so its effects are handed over at once. Its two flags
	// exclude each other: for a line sweep `BulletFlip` is not even read.
	if (isNear(config)) {
		SkillConfigHandle(attack, config);
		const isLineSweep = NORMAL.lineSweeps.includes(id);
		return runAttackNear(attack, config, isLineSweep, !isLineSweep && int(config.BulletFlip) === 1);
	}
	const moves = id !== NORMAL.motionless;
	// The turn begins right here, since its length is part of the delay. The motionless attack
	// skips turn, state and flame, and hands over its effects after 0.1 seconds.
	field.later((moves ? turnToTargets(attack) : 0) + 0.1, () => {
		if (moves) fire(attacker, BattleRole.STATE.NORMAL_ATTACK, config);
		SkillConfigHandle(attack, config);
	});
	// A healer still turns and fires as scheduled above, but launches nothing.
	if (heals(config)) return field.showAddHpAnim(attacker.position);
	const launch = UI_Tools.getPosByAngelAndRadial(attacker.position, faceAngle(attack), MUZZLE);
	const isChain = int(config.SkillEffect) === SKILL_EFFECT.CHAIN;
	// Counted from now, not from the end of the turn: if that takes 0.2 seconds, the flame comes
	// at 0.3 and the shot at 0.4. A longer `TURN` can put the shot before the flame.
	field.later(0.4, () => (isChain ? shootChain(attack, launch, config) : shoot(attack, launch, id, config)));
}

/** It leaps from the first target to all the others. */
function shootChain(attack: Attack, launch: Point, config: SkillConfig): void {
	// Without targets the bullet ends where it starts, and nothing leaps on.
	const [first = launch, ...others] = placesOf(attack);
	createNormalBullet(attack, launch, first, config.BulletName);
	attack.field.later(0.2, () => {
		for (const place of others) createNormalBullet(attack, first, UI_Tools.randomPos(place, SPREAD), config.Sputtering);
	});
}

function shoot(attack: Attack, launch: Point, id: number, config: SkillConfig): void {
	const { attacker } = attack;
	// Each gun shoots at each target, so three targets draw six shots from a boss and three from
	// another hero.
	const guns = attacker._isBoss ? BOSS_GUNS.map(({ x, y }) => shifted(launch, x, y)) : [launch];
	const missiles = NORMAL.volleys[id];
	for (const place of placesOf(attack))
		for (const gun of guns)
			if (missiles) sendVolley(attack, gun, place, missiles);
			else createNormalBullet(attack, gun, place, config.BulletName);
}

/**
 * Only the end point is scattered. The rotation is reckoned to the target's true place.
 */
const sendVolley = (attack: Attack, from: Point, to: Point, missiles: number): void =>
	missileAttack(attack, from, UI_Tools.randomPos(to, SPREAD), rotationOf(attack.attacker, from, to), missiles);

// ---- skills

function prepareSkill(attack: Attack, id: number, config: SkillConfig): void {
	const { field, attacker } = attack;
	const { SKILL: BOSS_SKILL, NORMAL_ATTACK } = BattleRole.STATE;
	const shoots = !isNear(config) && !heals(config);
	field._normalSkillLayer.show(attacker.id, attack.action.hurtTeamType);
	// The length of the turn can be ignored here, because the shot waits for `PREPARING` in any
	// case.
	if (shoots) turnToTargets(attack);
	if (heals(config)) field.showAddHpAnim(attacker.position);
	else field.showPrepareSkillAnimation(attacker.position);
	field.later(PREPARING, () => {
		// Only a boss changes to the state for skills; other heroes use that of their normal
		// attack.
		if (shoots) fire(attacker, attacker._isBoss ? BOSS_SKILL : NORMAL_ATTACK, config);
		runAttackSkill(attack, id, config);
	});
}

function runAttackSkill(attack: Attack, id: number, config: SkillConfig): void {
	const { field, attacker } = attack;
	const { BulletName } = config;
	const missiles = SKILL.volleys[id];
	// Stands before all the returns below, so that a skill without a missile or bullet has its
	// effects too.
	SkillConfigHandle(attack, config);
	// The reverse of a normal attack: a near skill sweeps unless it is `column`, where a normal
	// one sweeps only if listed.
	if (isNear(config)) return runAttackNear(attack, config, id !== SKILL.column);
	if (id === SKILL.raking) return SkillYaZhiGongJi(attack, BulletName);
	// A healing skill stops here unless it is listed with a volley, which it then sends like any
	// other.
	if (heals(config) && !missiles) return;
	// Shown once for the whole action, at a fixed height, whatever the targets.
	if (id === SKILL.overTheField) return field.showAnimationWithPos(pt(director.width / 2, 200), BulletName);
	for (const place of placesOf(attack))
		if (missiles) sendVolley(attack, attacker.position, place, missiles);
		else if (id === SKILL.onEachTarget) field.showAnimationWithPos(place, BulletName);
		else createNormalBullet(attack, attacker.position, place, BulletName);
}
