import { type ConfigRow, int } from "#cfg/table";
import {
	type Armature,
	Bar,
	call,
	curves,
	delay,
	ease,
	fadeIn,
	fadeOut,
	find,
	jumpBy,
	loadLayout,
	moveBy,
	moveTo,
	Node,
	Picture,
	type Point,
	pt,
	sequence,
	speed,
	Text,
	Widget,
} from "#kit";
import type { BattleRoleData } from "#model/battle/battle-data";
import { BuffIconType, FULL_ANGER, type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import type { RoleTank } from "#model/record/role-tank";
import { RoleAni } from "#utils/role-ani";
import { BattleTools, SKILL_ANIM_NAME } from "./battle-tools";
import { showLife } from "./life-bar";
import { type ReplayStyle, type UnitAnim, UnitAnimType } from "./styles";
import { after, timeOfFrame } from "./timing";

/** What a unit needs of its battlefield. */
export interface UnitOwner {
	readonly style: ReplayStyle;
	ShowAnimationByPos(place: Point, effect: string): unknown;
}

/** The buffs that stay in sight, with their movements in the figure "Buff". */
const LASTING_BUFFS: Partial<Record<number, string>> = {
	[BuffIconType.STATUS_GIDDINESS]: "buff_xuanyun",
	[BuffIconType.STATUS_COMBUSTION]: "buff_huo",
	[BuffIconType.STATUS_INVINCIBLE]: "buff_wudi",
};

/** Movements that only heroes have: a leaping strike for skills, and being hit. */
const LEAP = "gongji02";
const FLINCH = "shouji";
const LOOPS: readonly string[] = [UnitAnimType.IDLE, UnitAnimType.RUN, UnitAnimType.WIN];
/** Effects are drawn for figures of this scale. */
export const EFFECT_SCALE = 0.62;
const RUNNING = 1;

/** One hero on a battlefield, with its feet at the node's origin: figure, name, life, anger and lasting buffs. */
export class NewFightHead extends Node {
	roleData: BattleRoleData | null = null;
	curHp = 0;
	maxHp = 0;
	curAngry = 0;
	dead = false;

	protected readonly ui: Widget;
	/** Holds the figure; mirrored on the blue side. */
	protected readonly _aniNode = new Node();
	private readonly plate: Widget;
	private readonly bar: Bar;
	private readonly trail: Bar;
	private readonly _buffAnimList = new Map<number, Armature>();
	private _ani: Armature | null = null;
	private _armatureInfo: ConfigRow<"role_ani"> | null = null;

	constructor(
		readonly teamType: Side,
		protected readonly owner: UnitOwner,
	) {
		super();
		const { layout, place, bar } = owner.style.unit;
		this.addChild(this._aniNode);
		this._aniNode.scaleX = teamType === TeamType.RED ? 1 : -1;
		this.ui = this.addChild(loadLayout(layout), 2);
		const feet = find(this.ui, place, Widget);
		this.ui.position = pt(-feet.x, -feet.y);
		this.plate = find(this.ui, "panel_plate", Widget);
		this.bar = find(this.ui, bar, Bar);
		this.trail = find(this.ui, "pb_trail", Bar);
		if (teamType === TeamType.BLUE) this.bar.filling = "skin/bar-red";
	}

	// ---- who it is

	initWithBattleData(role: BattleRoleData): void {
		this.roleData = role;
		this.fill(role.getBaseInfo(), this.owner.style.unit.nameOf(role), role.roleQuality);
		this.maxHp = role.maxHp;
		this.curHp = role.hp;
		this.trail.percent = 0;
		this.updateHpBar();
		this.setAngry(role.initAnger);
	}
	/** One of the player's heroes, between two fights. */
	initWithDefaultInfo(hero: RoleTank): void {
		this.fill(hero.getBaseInfo(), hero.getFullName(true), hero.getQuality());
	}

	private fill(kind: ConfigRow<"TankInfo"> | null, name: string, quality: number): void {
		const label = find(this.ui, this.owner.style.unit.name, Text);
		label.setBox(0);
		label.text = name;
		label.color = Formats.getColorWithQuality(quality, true);
		label.scale = Math.min(1, this.owner.style.unit.nameWidth / label.width);
		const ground = find(this.plate, "img_name_ground", Picture);
		ground.stretch(label.width * label.scale + 12, ground.height);
		this.createHeadUnit(kind);
		this.ResetState();
	}

	protected createHeadUnit(kind: ConfigRow<"TankInfo"> | null): void {
		this._armatureInfo = kind && DataManager.getArmatureInfoById(kind.animation);
		this._aniNode.removeChildren();
		const figure = this._aniNode.addChild(new RoleAni(this._armatureInfo?.ani));
		figure.scale = this.owner.style.unit.figureScale;
		this._ani = figure.getArmature();
		if (!this._ani) return;
		this._ani.speed = this.owner.style.figureSpeed;
		this._ani.onMovement = (event, movement) => {
			if (event !== "complete") return;
			if (movement === UnitAnimType.DEAD) this.visible = false;
			else this.PlayAnim(UnitAnimType.IDLE);
		};
	}
	getArmatureInfo(): ConfigRow<"role_ani"> | null {
		return this._armatureInfo;
	}

	/** Alive and standing, with a full bar and no buffs, whatever it has been through. */
	ResetState(): void {
		this.stopActions();
		this.removeAllBuff();
		this._aniNode.stopActions();
		this._aniNode.position = pt(0, 0);
		this.dead = false;
		this.visible = true;
		this.plate.stopActions();
		this.plate.opacity = 255;
		showLife(this.bar, this.trail, 100);
		this.PlayAnim(UnitAnimType.IDLE);
	}

	// ---- movements

	PlayAnim(movement: UnitAnim): void {
		this.move(movement);
	}
	/** The strike of a skill, from where it stands. */
	Cast(): void {
		this.move(LEAP);
	}
	/** The fallen do nothing but fall. */
	protected move(movement: string): void {
		if (this.dead && movement !== UnitAnimType.DEAD) return;
		this._ani?.play(movement, { loop: LOOPS.includes(movement) });
		// A team that breathed in step would look like a machine.
		if (this._ani && movement === UnitAnimType.IDLE) this._ani.frame = Math.random() * 60;
	}

	/** Seconds from the beginning of its strike to the blow. */
	get hitDelay(): number {
		return this._ani ? timeOfFrame(this._ani, int(this._armatureInfo?.hitDelay)) : 0;
	}

	/** Runs to a place, strikes, and runs home. `strikes` hears when the strike begins. */
	Attack(stand: Point, home: Point, strikes: () => void): void {
		const runTo = ({ x, y }: Point) =>
			sequence(
				call(() => this.PlayAnim(UnitAnimType.RUN)),
				ease(curves.sineOut, moveTo(0.3, x, y)),
				call(() => this.PlayAnim(UnitAnimType.IDLE)),
			);
		const strike = call(() => {
			this.PlayAnim(UnitAnimType.ATTACK);
			strikes();
		});
		this.stopActions(RUNNING);
		// Its plate would lie over its target's.
		this.plate.stopActions();
		this.plate.run(speed(sequence(fadeOut(0.2), delay(0.4 + this.strikeTime), fadeIn(0.2)), this.owner.style.speed));
		this.run(
			speed(sequence(runTo(stand), delay(0.2), strike, delay(this.strikeTime), runTo(home)), this.owner.style.speed),
			RUNNING,
		);
	}
	protected readonly strikeTime: number = 1.5;

	/** Away from the enemy and back. */
	HitBack(): void {
		this.sway(30);
		this.move(FLINCH);
	}
	Dodge(): void {
		this.sway(56);
	}
	private sway(far: number): void {
		const back = -far * this._aniNode.scaleX;
		this._aniNode.run(
			speed(sequence(ease(curves.sineOut, moveBy(0.15, back, 0)), moveBy(0.4, -back, 0)), this.owner.style.speed),
		);
	}

	// ---- life

	/** A positive change heals. The dead stay dead. */
	takeDamage(change: number): void {
		if (this.dead) return;
		this.setHp(this.curHp + change);
		if (this.dead) return;
		if (change > 0) this._aniNode.run(speed(jumpBy(0.5, 0, 0, 16), this.owner.style.speed));
		else this.HitBack();
	}
	setHp(hp: number): void {
		if (this.dead) return;
		this.curHp = Math.max(0, Math.min(this.maxHp, hp));
		this.updateHpBar();
		if (this.curHp > 0) return;
		this.dead = true;
		this.removeAllBuff();
		this.fall();
	}
	protected fall(): void {
		this.PlayAnim(UnitAnimType.DEAD);
		// Its feet slip forward, or the back line would fall out of the window.
		this._aniNode.run(
			speed(moveBy(0.5, 100 * this.owner.style.unit.figureScale * this._aniNode.scaleX, 0), this.owner.style.speed),
		);
		this.plate.stopActions();
		this.plate.run(sequence(delay(0.2), fadeOut(0.4)));
		after(this, 0.2, () => {
			this.owner.ShowAnimationByPos(this.position, SKILL_ANIM_NAME[5]);
			this.visible &&= this._ani !== null;
		});
	}

	getHpPercent(): number {
		return this.bar.percent;
	}
	private updateHpBar(): void {
		const percent = Math.max(this.owner.style.unit.leastPercent, Math.trunc((this.curHp * 100) / this.maxHp));
		showLife(this.bar, this.trail, this.curHp > 0 ? percent : 0);
	}

	// ---- anger

	setAngry(anger: number): void {
		this.curAngry = Math.max(0, anger);
		const stem = this.owner.style.unit.anger;
		if (!stem) return;
		for (let pip = 1; pip <= FULL_ANGER; pip++)
			find(this.plate, `img_${stem}${pip}`, Widget).visible = pip <= this.curAngry;
		const count = find(this.plate, `lb_${stem}`, Text);
		count.visible = this.curAngry > FULL_ANGER;
		count.text = String(this.curAngry);
	}
	changeAnger(change: number): void {
		this.setAngry(this.curAngry + change);
	}

	// ---- lasting buffs

	get buffs(): number[] {
		return [...this._buffAnimList.keys()];
	}
	addBuffByType(type: number): void {
		const movement = LASTING_BUFFS[type];
		if (!movement || this.dead || this._buffAnimList.has(type)) return;
		this._buffAnimList.set(type, this.addChild(this.buffEffect(movement), 1));
	}
	protected buffEffect(movement: string): Armature {
		const effect = BattleTools.createEffect("Buff", this.owner);
		effect.scale = this.owner.style.unit.figureScale / EFFECT_SCALE;
		effect.speed = this.owner.style.speed;
		effect.play(movement);
		return effect;
	}
	/** Takes off all but these. */
	removeBuff(kept: readonly number[]): void {
		for (const [type, effect] of this._buffAnimList) {
			if (kept.includes(type)) continue;
			effect.remove();
			this._buffAnimList.delete(type);
		}
	}
	removeAllBuff(): void {
		this.removeBuff([]);
	}
}
