/** Combined skills: the field darkens, their heroes are announced, and one of sixteen shows is played. */
import { effectNames } from "#battle/effect-names";
import { type ConfigRow, entries, int } from "#cfg/table";
import { call, director, fadeTo, moveTo, Node, type Point, pt, removeSelf, rotateBy, sequence } from "#kit";
import { TeamType } from "#model/battle/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { BattleRole } from "./battle-role";
import { ROLE_DEPTH, TREMOR } from "./field";
import { playAt, whenOver } from "./figures";
import { CoBallLayer } from "./missiles";
import { type SkillConfig, SkillConfigHandle } from "./playback";
import { centre, distance, rotationOf, shifted, towards } from "./rules";
import { type Attack, targetsOf } from "./turn";

/**
 * Made in runCoSkill as a copy of the attack, so the attack that came in does not gain the extra
 * list.
 */
interface CoSkill extends Attack {
	/** The caster first. */
	coSkillRole: BattleRole[];
}

// ---- where a figure plays

type Where = (skill: CoSkill) => Point[];

/**
 * The cues call these when their time has come, not when the skill starts, so a figure goes to
 * where the roles stand at that moment.
 */
const middle: Where = () => [centre()];
const caster: Where = ({ attacker }) => [attacker.position];
const casters: Where = ({ coSkillRole }) => coSkillRole.map(({ position }) => position);
const targets: Where = (skill) => targetsOf(skill).map(([{ position }]) => position);
/** So far from the middle of the window towards the targets, in the column of the first of `from`. */
const ahead =
	(far: number, from = middle): Where =>
	(skill) =>
		from(skill)
			.slice(0, 1)
			.map(({ x }) => pt(x, director.height / 2 + far * towards(skill.action.hurtTeamType)));

// ---- the shows

/** A figure is turned by the side of the targets, unless it says otherwise. */
type Cue = [time: number, figure: string, where: Where, turnedBy?: "casters" | "nobody"];

interface Show {
	/** Seconds until the field is light again. */
	end: number;
	/**
	 * Times are seconds from showCoSkillById, as `end` is; the banner and the second before it are
	 * not included.
	 */
	cues: Cue[];
	/** What a cue cannot say. */
	more?: (skill: CoSkill) => void;
}

const ON_EACH: Show = { end: 2.2, cues: [[0, "hetijineng_6", targets]] };
// biome-ignore format: a table
const FROM_ALL: Show = { end: 4.3, cues: [[0, "hetijineng_10_2", casters, "nobody"], [0, "hetijineng_5_3", middle, "nobody"], [1, "hetijineng_10_1", ahead(300)]] };
/** Of an effect id that has none. */
const NO_SHOW: Show = { end: 2.2, cues: [] };

// biome-ignore format: a table
const SHOWS: Partial<Record<number, Show>> = {
	1: { end: 4.5, cues: [[0, "hetijineng_1", ahead(300)]], more: quake },
	2: { end: 3.8, cues: [[0, "hetijineng_2", ahead(500, targets)]] },
	3: { end: 7.5, cues: [[0, "hetijineng_3_1", middle]], more: createManyMissile },
	4: { end: 3.8, cues: [[0, "hetijineng_4", ahead(300)]] },
	5: { end: 4.3, cues: [[0, "hetijineng_5_1", ahead(-100)], [0, "hetijineng_5_3", middle, "nobody"], [2, "hetijineng_5_2", ahead(300)]] },
	6: ON_EACH,
	7: ON_EACH,
	8: { end: 2.2, cues: [[0, "hetijineng_8_3", middle, "nobody"], [0, "hetijineng_8_1", caster], [1.3, "hetijineng_8_2", ahead(300, targets)]] },
	9: { end: 4.5, cues: [[0, "hetijineng_9", ahead(300), "nobody"]] },
	10: FROM_ALL,
	11: FROM_ALL,
	12: { end: 3.5, cues: [[0, "hetijineng_12_1", caster, "casters"], [1.2, "hetijineng_12_2", ahead(300)]] },
	13: { end: 2.2, cues: [[0, "hetijineng_13", targets]] },
	14: { end: 3.5, cues: [[0, "hetijineng_14_1", caster], [0, "hetijineng_5_3", middle, "nobody"], [2.3, "hetijineng_14_3", targets]], more: fallFromTheSky },
	15: { end: 3.5, cues: [], more: orbitAndThrow },
	16: { end: 3.5, cues: [[0, "heti_jiaxue", middle, "nobody"]] },
};
/**
 * For this id runCoSkill puts the healing figure on the members in place of "heti_shifang_1".
 */
const HEALING = 16;

/**
 * The strong shake has 8 moves of 0.05 s and lasts from 1.2 to 1.6 s, while the first tremor comes
 * at 1.3 + 0.2 = 1.5 s. They may overlap because each swing is a pair of opposite relative moves,
 * so the field ends where it began.
 */
function quake({ field }: CoSkill): void {
	field.later(1.2, () => field.showShakeEffect(2));
	field.later(1.3, () => field.every(0.2, 11, () => field.showShakeEffect(1, TREMOR)));
}

function createManyMissile({ field, action: { hurtTeamType } }: CoSkill): void {
	// The upper side keeps to the window's upper edge.
	const base = hurtTeamType === TeamType.RED ? 80 : director.height - 430;
	// With red as the target y begins at 80; in a window 1200 high it begins at 770 for blue. The
	// first drop falls at 1.5 + 0.4 = 1.9 s.
	const drop = (): void => {
		const place = pt(80 + UI_Tools.random(0, 600), base + UI_Tools.random(0, 300));
		field.showAnimationWithPos(place, "hetijineng_3_2", hurtTeamType);
	};
	field.later(1.5, () => field.every(0.4, 9, drop));
}

function fallFromTheSky(skill: CoSkill): void {
	const { field, attacker } = skill;
	// The start is fixed now, in the caster's column: at the top edge for a red caster, at the
	// bottom for a blue one. The targets are looked up 1.5 s later.
	const from = pt(attacker.x, attacker._teamType === TeamType.RED ? director.height : 0);
	field.later(1.5, () => {
		for (const to of targets(skill)) {
			const bolt = playAt(field.effectLayer, "hetijineng_14_2", from, { keep: true });
			bolt.rotation = UI_Tools.getAngelWithPoint(from, to) + 90;
			// The bolts land at 1.5 + 0.5 = 2 s, before the cue at 2.3 s puts its figure on the
			// same targets. They are kept figures, so this sequence has to remove them.
			bolt.run(sequence(moveTo(0.5, to.x, to.y), removeSelf()));
		}
	});
}

/** A ball for each target circles the caster for half a turn. */
function orbitAndThrow(skill: CoSkill): void {
	const { field, attacker } = skill;
	for (const [at, [target]] of targetsOf(skill).entries()) {
		const carrier = field.effectLayer.addChild(new Node());
		carrier.position = field.getRolePos(attacker._teamType, attacker.site);
		// Four targets spread the balls evenly, at 0, 90, 180 and 270 degrees.
		carrier.rotation = 90 * at;
		// The ball stands 150 from the carrier's centre, so turning the carrier swings it round on
		// a circle of that radius.
		const ball = playAt(carrier, "hetijineng_16_1", pt(0, 150), { keep: true });
		whenOver(ball, () => ball.play("hetijineng_16_2"));
		const launch = call(() => ballActionCallback(skill, target));
		// The circling ball goes with its carrier; the one that flies to the target is a new node,
		// made in the step before.
		carrier.run(sequence(rotateBy(1.5, 180), launch, removeSelf()));
	}
}

function ballActionCallback({ field, attacker }: CoSkill, { _teamType, site, position }: BattleRole): void {
	// The hit is shown at the target's site and not on its node, so it does not depend on the role
	// still being there.
	const hit = (): void => field.createEffect(_teamType, site, "hetijineng_16_3");
	const ball = field.effectLayer.addChild(new CoBallLayer(distance(attacker.position, position), hit), 10);
	const rotation = rotationOf(attacker, attacker.position, field.getRolePos(_teamType, site));
	ball.position = attacker.position;
	ball.rotation = attacker._teamType === TeamType.RED ? rotation : rotation + 180;
}

// ---- from the order to the show

export function runCoSkill(attack: Attack, id: number, config: SkillConfig, row: ConfigRow<"Tankskill">): void {
	const { field, attacker } = attack;
	// Looks on the attacker's own side and gives undefined for a hero who is not on the field;
	// such members are left out below.
	const roleOf = (heroId: string) => field.getRoleById(attacker._teamType, int(heroId));
	const members = entries(row.composeTankid).flatMap((heroId) => roleOf(heroId) ?? []);
	// The set drops repeats and keeps the first place: a caster 5 with members 5 and 7 gives 5, 7.
	// Without it the caster would be announced and charged twice. When the casting hero is not
	// found, the attacker leads.
	const coSkillRole = [...new Set([roleOf(row.castingtankid) ?? attacker, ...members])];
	const skill = { ...attack, coSkillRole };

	// The mask lies at depth 10 of the role layer. Those who take part are lifted to 12 and stay
	// bright, while the others darken beneath it.
	field.coSkillMask.run(fadeTo(0.2, 180));
	for (const role of [attacker, ...coSkillRole, ...targetsOf(skill).map(([target]) => target)])
		role.depth = ROLE_DEPTH.LIFTED;
	// Dead members get no figure, but they stay in the list and their ids still go to the banner.
	for (const { position } of coSkillRole.filter(({ _dead }) => !_dead))
		if (id === HEALING) field.showAddHpAnim(position);
		else field.showAnimationWithPos(shifted(position, 0, 50), "heti_shifang_1");
	const heroIds = coSkillRole.map((role) => role.id);
	// The blows and the show wait for the banner's callback, so their times begin to count only
	// there.
	field.later(1, () => field.coSkillLayer.Show(heroIds, () => coSkillLayerCallback(skill, id, config)));
}

/**
 * The charge, the blows from the config and the show start in one step; setCoSkillEndTime takes
 * the charge off again.
 */
function coSkillLayerCallback(skill: CoSkill, id: number, config: SkillConfig): void {
	for (const role of skill.coSkillRole) role.showCoSkillPre();
	SkillConfigHandle(skill, config, effectNames.getCoSkillAttackEffectById(id));
	showCoSkillById(skill, id);
}

function showCoSkillById(skill: CoSkill, id: number): void {
	const { field, action } = skill;
	// An unknown id still gets an end after 2.2 s; without it the field would stay dark and the
	// roles lifted.
	const { end, cues, more } = SHOWS[id] ?? NO_SHOW;
	// "nobody" stands for blue because showAnimationWithPos leaves the figures of that side
	// unturned.
	const sides = { targets: action.hurtTeamType, casters: action.attackTeamType, nobody: TeamType.BLUE };
	for (const [time, figure, where, turnedBy] of cues)
		field.later(time, () => {
			for (const place of where(skill)) field.showAnimationWithPos(place, figure, sides[turnedBy ?? "targets"]);
		});
	more?.(skill);
	setCoSkillEndTime(skill, end);
}

/**
 * This waits on the field's clock, so RemoveAllRole drops it together with the wave. The roles are
 * read when the time comes, and all those on the field go back to depth 0, not just the ones that
 * were lifted.
 */
function setCoSkillEndTime({ field, coSkillRole }: CoSkill, seconds: number): void {
	field.later(seconds, () => {
		field.coSkillMask.run(fadeTo(0.2, 0));
		for (const role of coSkillRole) role.hideCoSkillPre();
		for (const role of field._allRoleList) role.depth = ROLE_DEPTH.AFTER_CO_SKILL;
	});
}
