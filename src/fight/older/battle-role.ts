/*
 * Draws one hero's unit on the field and keeps its hit points, anger, pose and buffs. A role is
 * built first and then given its hero through setRoleInfo, which fills the values that the bars,
 * the colour and later changes rest on. Poses go through changeState, and an attack returns to
 * waiting by itself when its movement ends. Damage goes to the bar and, for a boss, to its wreck;
 * at zero the field is told once, and the unit is hidden or left to the wreck.
 */
import { int } from "#cfg/table";
import { Armature, BLACK, clamp, fadeOut, Node, Picture, type Point, pt, removeSelf, rotateTo, sequence } from "#kit";
import { BattleRoleData } from "#model/battle/battle-data";
import { BuffIconType, type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { BossWreck } from "./boss-wreck";
import type { Field } from "./field";
import { createAnimation, DIR_OLDER, playAt, whenOver } from "./figures";
import { RolePanel } from "./role-panel";
import { shifted } from "./rules";

/**
 * HURT has no movement in the tables below, so changing to it records the state while the figure
 * plays on.
 */
const STATE = { WAIT: 1, NORMAL_ATTACK: 2, HURT: 3, WALK: 4, SKILL: 5 } as const;

type Movements = Partial<Record<number, string>>;
/**
 * The attack names here and in BOSS begin with "gongji"; the handler in the constructor looks for
 * that prefix to end an attack.
 */
const ONE_PIECE: Movements = {
	[STATE.WAIT]: "Animation1",
	[STATE.WALK]: "zou",
	[STATE.NORMAL_ATTACK]: "gongji",
	[STATE.SKILL]: "gongji02",
};
/** Its running gear walks. */
const TWO_PARTS: Movements = { ...ONE_PIECE, [STATE.WAIT]: "shangshen", [STATE.WALK]: undefined };
const BOSS: Movements = { ...ONE_PIECE, [STATE.WAIT]: "daiji", [STATE.NORMAL_ATTACK]: "gongji01" };
const ROLLING = "chelun";

/** A hero that the table lacks. */
const PLAIN = { BOSS: "0", Size: "100", TankType: "2", TankConfigurationID: "troop" };
const CLOTH = { [TeamType.RED]: 0xe8503a, [TeamType.BLUE]: 0x5a8ce8 };
/** Seconds. */
export const ENTRY = 1.2;

/** What stays on a role while it holds the buff; one with a `y` stands upright on both sides. */
const BUFF_FIGURES: Partial<Record<number, { name: string; y?: number; opening?: string }>> = {
	[BuffIconType.STATUS_GIDDINESS]: { name: "xuanyun_buff", y: 20 },
	[BuffIconType.STATUS_COMBUSTION]: { name: "zhuoshao_buff_1", y: -70 },
	[BuffIconType.STATUS_INVINCIBLE]: { name: "wudi_buff", opening: "wudi_buff_chuxian" },
};

/** One hero's unit, seen from above: a troop, a chariot whose body turns on its running gear, or a boss. */
export class BattleRole extends Node {
	static readonly STATE = STATE;

	readonly _isBoss: boolean;
	_teamData = new BattleRoleData();
	_teamType: Side = TeamType.RED;
	site = 0;
	_hp = 0;
	_curAngry = 0;
	_dead = false;
	/**
	 * No state has the value -1, so the first changeState is not taken for a repeat.
	 */
	_curState = -1;

	readonly anim: Armature;
	private readonly animDi: Armature | null;
	private readonly movements: Movements;
	private readonly _scale: number;
	private readonly _shadow: Picture;
	private readonly ui: RolePanel;
	private readonly wreck: BossWreck | null;
	private readonly _buffLayer = new Node();
	private readonly _buffAnimList = new Map<number, Armature>();
	private charge: Armature[] = [];
	private _oriPos = pt(0, 0);

	/** `id`: the hero's kind. */
	constructor(
		readonly id: number,
		private readonly field: Field,
	) {
		super();
		const look = DataManager.getBaseBarrageEffectById(id) ?? PLAIN;
		const name = look.TankConfigurationID;
		const hasGear = int(look.TankType) === 1;
		this._isBoss = int(look.BOSS) === 1;
		// Size is a percentage: 80 gives a scale of 0.8.
		this._scale = int(look.Size) / 100;
		this.movements = this._isBoss ? BOSS : hasGear ? TWO_PARTS : ONE_PIECE;
		this.anim = this.addPart(name, this.movements[STATE.WAIT], 1);
		this.animDi = hasGear ? this.addPart(name, ROLLING, 0) : null;
		if (this._isBoss) this.anim.y = -200;
		// The start event is left out, since it would end the attack in the moment it begins.
		this.anim.onMovement = (event, movement) => {
			if (event !== "start" && movement.startsWith("gongji")) this.changeState(STATE.WAIT);
		};
		this._shadow = this.addChild(new Picture(`${DIR_OLDER}${name}_yingzi.webp`), -1);
		Object.assign(this._shadow, { color: BLACK, opacity: 130, scale: this._scale });
		this.addChild(this._buffLayer, 10);
		this.ui = this.addChild(new RolePanel(this._isBoss), 10);
		this.wreck = this._isBoss ? this.addChild(new BossWreck(field)) : null;
	}

	private addPart(name: string, movement: string | undefined, depth: number): Armature {
		const part = this.addChild(new Armature(`${DIR_OLDER}${name}.ExportJson`), depth);
		part.scale = this._scale;
		part.play(movement ?? 0);
		return part;
	}

	setRoleInfo(hero: BattleRoleData, teamType: Side): void {
		const isRed = teamType === TeamType.RED;
		// The bars drawn below divide by this hero's maxHp, so the data has to be in place before
		// them.
		this._teamData = hero;
		this._teamType = teamType;
		this.site = hero.site;
		this._hp = hero.hp;
		this._curAngry = hero.initAnger;
		this.field._bossBattle = this._isBoss;
		this.ui.scale = isRed ? 1 : -1;
		this._shadow.position = this._isBoss ? pt(-42, -12) : isRed ? pt(20, -20) : pt(-20, 20);
		this.dye(CLOTH[teamType]);
		this.ui.showName(hero.roleName, hero.roleQuality);
		this.updateHpBar(true);
		this.updateAngryBar();
	}

	/** Both sides have the same figures, in their own colour. */
	private dye(color: number): void {
		const cloth = this.anim.bone("cloth");
		// The clone takes the colour, so the display that the bone had before keeps its own.
		if (cloth.display) cloth.replace(Object.assign(cloth.display.clone(), { color }));
	}

	setOriPos(point: Point): void {
		this._oriPos = point;
	}
	getOriPos(): Point {
		return this._oriPos;
	}

	// ---- moving

	enterScene(isFirstWave: boolean): void {
		this.changeState(STATE.WALK);
		this.ui.visible = false;
		// Scheduled before the return for bosses, because a boss also has to stop walking and show
		// its panel again.
		this.scheduleOnce(this.arrive, ENTRY);
		if (this._isBoss) return;
		this.scheduleOnce(this.raiseDust, 0.2);
		if (!this.animDi || !isFirstWave) return;
		// The upper part starts askew and is straight after 1 s, within the 1.2 s of the entry.
		this.anim.rotation = 45;
		this.faceTo(1, 0);
	}
	private readonly raiseDust = (): void => {
		// The dust is kept until arrive removes it by this name; the check prevents a second
		// cloud.
		if (!this.byName("weiyan")) playAt(this, "weiyan", pt(0, -60), { scale: 2, keep: true, depth: -1 });
	};
	private readonly arrive = (): void => {
		this.changeState(STATE.WAIT);
		this.ui.visible = true;
		this.byName("weiyan")?.remove();
	};

	/**
	 * A repeated state is dropped, so a running attack is not begun again. With TWO_PARTS walking
	 * has no movement of its own: the body goes on with its last one while the gear rolls.
	 */
	changeState(state: number): void {
		if (state === this._curState) return;
		this._curState = state;
		const movement = this.movements[state];
		if (movement) this.anim.play(movement);
		if (state === STATE.WALK) this.animDi?.play(ROLLING);
		if (state === STATE.WAIT) this.animDi?.stop();
	}

	/** Gives the seconds that the turn takes. */
	faceTo(seconds: number, angle: number): number {
		if (this._isBoss || this.anim.rotation === angle) return 0;
		// An unfinished turn would go on pulling towards its old angle beside the new one.
		this.anim.stopActions();
		this.anim.run(rotateTo(seconds, angle));
		return seconds;
	}

	showGunFlame(name: string): void {
		// The flame is a child of the scaled figure, so that scale is divided out: at 0.8 the
		// flame gets 1.875, and 1.875 * 0.8 is 1.5 again.
		if (name && !this._isBoss) playAt(this.anim, name, pt(0, 50), { scale: 1.5 / this._scale, depth: 1 });
	}

	showCoSkillPre(): void {
		// A second call would otherwise lose hold of the first pair, which is kept until it is
		// removed by hand.
		this.hideCoSkillPre();
		this.charge = [
			playAt(this, "heti_shifang_3_xia", pt(0, 0), { keep: true, depth: -1 }),
			playAt(this, "heti_shifang_3_shang", pt(0, 0), { keep: true, depth: 20 }),
		];
	}
	hideCoSkillPre(): void {
		// The splice empties the list while handing over its figures, so another call finds
		// nothing left to remove.
		for (const figure of this.charge.splice(0)) figure.remove();
	}

	/** Two ruts that fade. No battle shows them. */
	showTrack(): void {
		for (const side of [-30, 30]) {
			// The ruts lie on the ground layer, not on the role, and so stay behind when it moves
			// on.
			const track = this.field.bgLayer.addChild(new Picture(`${DIR_OLDER}track.webp`), 1);
			track.position = shifted(this.position, side, 0);
			track.run(sequence(fadeOut(2), removeSelf()));
		}
	}

	// ---- life and anger

	/** A heal is positive. */
	takeDamage(change: number): void {
		// Fractions are cut towards zero, so -12.7 takes 12. With 10 points left the result of -2
		// is held at 0, and a heal stops at maxHp.
		this._hp = clamp(this._hp + Math.trunc(change), 0, this._teamData.maxHp);
		this.updateHpBar(false);
		if (this._hp > 0 || this._dead) return;
		// Set before the callback, so that a further hit on a dead role reports no second death.
		this._dead = true;
		this.field.deadCallback(this);
		// A boss stays in sight here, because its wreck takes it off some seconds later.
		if (this.wreck) return this.wreck.showDeath(this);
		this.visible = false;
		this.field.showDeadAnim(this.position, this._teamType);
	}
	private updateHpBar(isFirst: boolean): void {
		// Cut, not rounded: 199 of 1000 gives 19, and 1 of 300 gives 0 though the role still
		// lives. The 1 guards against dividing by a maxHp of 0.
		const percent = Math.trunc((this._hp * 100) / Math.max(1, this._teamData.maxHp));
		this.ui.showLife(percent, isFirst);
		this.wreck?.showDamage(percent);
	}

	setAnger(anger: number): void {
		this._curAngry = anger;
		this.updateAngryBar();
	}
	changeAnger(change: number): void {
		// Anger is held at the lower end alone: 2 changed by -5 gives 0, while no upper limit is
		// applied.
		this.setAnger(Math.max(0, this._curAngry + change));
	}
	private updateAngryBar(): void {
		this.ui.showAnger(this._curAngry);
	}

	// ---- buffs

	addBuffByType(type: number): void {
		const look = BUFF_FIGURES[type];
		if (!look || this._buffAnimList.has(type)) return;
		const { name, y, opening } = look;
		const figure = this._buffLayer.addChild(createAnimation(name));
		figure.name = name;
		if (y !== undefined) {
			figure.scale = this._teamType === TeamType.RED ? 1 : -1;
			// For blue the scale is -1, so a y of 20 becomes -20 and the offset turns together
			// with the figure.
			figure.y = y * figure.scale;
		}
		figure.play(opening ?? name);
		// The opening is a movement of the same figure and gives way to the lasting one when it is
		// over.
		if (opening) whenOver(figure, () => figure.play(name));
		this._buffAnimList.set(type, figure);
	}

	removeBuff(stillHeld: readonly number[]): void {
		// A Map allows the current entry to be deleted during the loop without skipping the
		// others.
		for (const [type, figure] of this._buffAnimList) {
			if (stillHeld.includes(type)) continue;
			figure.remove();
			this._buffAnimList.delete(type);
		}
	}

	/** No battle needs it: every wave has new roles. */
	resetRoleInfo(): void {
		this.removeBuff([]);
	}
}
