import { armature_glow_png, armature_ring_png } from "#cfg/res";
import { type Armature, BLACK, Fill, fadeTo, moveBy, Node, Picture, type Point, pt, sequence, speed } from "#kit";
import type { BattleRoleData } from "#model/battle/battle-data";
import { LINE, SIDES, SITES, type Side, sideOf, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { BattleTools } from "./battle-tools";
import { EffectStock } from "./effect-stock";
import { EFFECT_SCALE, NewFightHead } from "./new-fight-head";
import type { ReplayStyle } from "./styles";
import { playOnce } from "./timing";

/** Where the feet of each side's heroes stand, sites 1 to 6. Red is on the left. */
export type Places = Record<Side, readonly Point[]>;

/** Of effects the lower ones are in front, which takes the room up to the numbers. */
const DEPTH = { MARKS: -1, UNITS: 0, ACTING: 20, VEIL: 40, LIT: 60, EFFECTS: 15_000, NUMBERS: 20_000 };
const VEIL = { opacity: 180, side: 6000 };
const MARK_COLOR = { [TeamType.RED]: 0xffe2a0, [TeamType.BLUE]: 0xff8a70 };
/** What every fight may show. */
const COMMON_EFFECTS = ["shoujiA", "daoguang_A", "poke_Healing", "poke_Dead", "Buff", "Poke_texie", "Poke_heti_texie"];
/** So far above its feet, at `EFFECT_SCALE`, is the middle of a hero. */
const CHEST = 60;

/** The part of a battlefield that knows no orders: places, who stands on them, light and dark, effects. */
export class FieldGround extends Node {
	/** By side and site. */
	private readonly teams = {
		[TeamType.RED]: new Map<number, NewFightHead>(),
		[TeamType.BLUE]: new Map<number, NewFightHead>(),
	};
	/** All that shakes with a blow. */
	private readonly uiLayer = this.addChild(new Node());
	private readonly stock = this.addChild(new EffectStock(this));
	private readonly skillMask = this.uiLayer.addChild(new Fill(), DEPTH.VEIL);
	private readonly skillHoldAnim = this.uiLayer.addChild(BattleTools.createAnimation("baoqi_jineng"), DEPTH.VEIL + 1);
	/** Light on the ground under the hero whose turn it is. */
	private readonly hiSpot = new Picture(armature_glow_png);
	/** Of effects and numbers. */
	protected readonly zoom: number;

	constructor(
		readonly style: ReplayStyle,
		private readonly places: Places,
		private readonly unitScale = 1,
	) {
		super();
		this.zoom = (unitScale * style.unit.figureScale) / EFFECT_SCALE;
		for (const side of SIDES) for (const site of SITES) this.mark(side, site);
		this.skillMask.color = BLACK;
		this.skillMask.opacity = 0;
		this.skillMask.size = { width: VEIL.side, height: VEIL.side };
		this.skillMask.anchor = pt(0.5, 0.5);
		this.skillHoldAnim.visible = false;
		this.skillHoldAnim.scale = this.zoom;
		this.skillHoldAnim.speed = style.speed;
		this.hiSpot.retained = true;
		this.hiSpot.color = 0xffd27a;
		this.hiSpot.stretch((230 * this.zoom) / unitScale, (84 * this.zoom) / unitScale);
	}

	private mark(side: Side, site: number): void {
		const ring = this.uiLayer.addChild(new Picture(armature_ring_png), DEPTH.MARKS);
		ring.stretch(150 * this.zoom, 50 * this.zoom);
		ring.position = this.getPosBySite(side, site) ?? ring.position;
		ring.color = MARK_COLOR[side];
		ring.opacity = 60;
	}

	protected override onExit(): void {
		BattleTools.removeAllArmatureFile(this);
	}
	protected override onDestroy(): void {
		this.hiSpot.destroy();
		BattleTools.removeAllArmatureFile(this);
	}

	// ---- who stands where

	getPosBySite(teamType: number, site: number): Point | null {
		return this.places[sideOf(teamType)][site - 1] ?? null;
	}
	/** The unit that was last put on a site, even a fallen or hidden one. */
	getBattleRole(teamType: number, site: number): NewFightHead | null {
		return this.teams[sideOf(teamType)].get(site) ?? null;
	}
	unitsOf(side: Side): NewFightHead[] {
		return [...this.teams[side].values()];
	}

	/** The unit of a site, on its place, to be filled: the one that stood there, else a new one. Null for no such site. */
	unitAt(side: Side, site: number): NewFightHead | null {
		const place = this.getPosBySite(side, site);
		if (!place) return null;
		const unit = this.getBattleRole(side, site) ?? this.uiLayer.addChild(new NewFightHead(side, this));
		this.teams[side].set(site, unit);
		unit.position = place;
		unit.scale = this.unitScale;
		this.stack();
		return unit;
	}

	/** A hero of a report takes its place. */
	putUp(side: Side, role: BattleRoleData): NewFightHead | null {
		const unit = this.unitAt(side, role.site);
		unit?.initWithBattleData(role);
		const hitAni = DataManager.getArmatureInfoById(role.getBaseInfo()?.animation ?? "")?.hitAni;
		for (const effect of hitAni ? [hitAni, ...COMMON_EFFECTS] : COMMON_EFFECTS) this.stock.keep(effect);
		return unit;
	}

	/** The front line stands over the back line, whose weapons would hide its names; `raised` ones stand in their layer. */
	private stack(raised: readonly NewFightHead[] = [], layer = 0): void {
		for (const side of SIDES)
			for (const [site, unit] of this.teams[side])
				unit.depth = (raised.includes(unit) ? layer : DEPTH.UNITS) + (site <= LINE ? SITES.length : 0) + site;
	}

	// ---- light and dark

	/** Null: it is nobody's turn. */
	highlight(unit: NewFightHead | null): void {
		if (!unit) return this.hiSpot.remove();
		unit.addChild(this.hiSpot, -1);
		this.stack([unit], DEPTH.ACTING);
	}

	/** Darkens all but a hero who gathers its strength, and its targets. */
	protected showMask(hero: NewFightHead, targets: readonly NewFightHead[]): void {
		this.skillMask.stopActions();
		this.skillMask.run(speed(fadeTo(0.2, VEIL.opacity), this.style.speed));
		this.stack([hero, ...targets], DEPTH.LIT);
		this.skillHoldAnim.position = hero.position;
		this.skillHoldAnim.visible = true;
		this.skillHoldAnim.play(0);
	}
	hideMask(): void {
		if (!this.skillHoldAnim.visible) return;
		this.skillHoldAnim.visible = false;
		this.skillHoldAnim.stop();
		this.skillMask.stopActions();
		const lift = sequence(fadeTo(0.5, VEIL.opacity), fadeTo(0.5, 0));
		this.skillMask.run(speed(lift, this.style.speed));
	}

	protected shake(far: number): void {
		if (this.uiLayer.busy > 0) return;
		const swings = [1, -0.7, 0.4].flatMap((part) => [
			moveBy(0.06, far * part, -far * part),
			moveBy(0.06, -far * part, far * part),
		]);
		this.uiLayer.run(speed(sequence(...swings), this.style.speed));
	}

	// ---- effects

	/** An effect plays once with its origin on the ground. Its file has what flies come from the left. */
	ShowAnimationByPos(place: Point, name: string, isMirrored = false): Armature {
		const effect = this.uiLayer.addChild(BattleTools.createEffect(name, this), DEPTH.EFFECTS - Math.trunc(place.y));
		effect.position = place;
		effect.scaleY = this.zoom;
		effect.scaleX = isMirrored ? -this.zoom : this.zoom;
		effect.speed = this.style.speed;
		playOnce(effect);
		return effect;
	}
	/** At a hero, facing as it does. */
	ShowAnimationBySite(teamType: number, site: number, name: string): void {
		const unit = this.getBattleRole(teamType, site);
		if (unit) this.ShowAnimationByPos(unit.position, name, unit.teamType === TeamType.BLUE);
	}
	/** At a hero, or for site -1 in the middle of its side, as if from the other side. */
	ShowSkillBySite(teamType: number, site: number, name: string): Armature | null {
		const place = site === -1 ? this.middleOf(teamType) : this.getBattleRole(teamType, site)?.position;
		return place ? this.ShowAnimationByPos(place, name, sideOf(teamType) === TeamType.RED) : null;
	}
	private middleOf(teamType: number): Point | null {
		const [front, back] = [this.getPosBySite(teamType, 2), this.getPosBySite(teamType, 5)];
		return front && back && pt((front.x + back.x) / 2, (front.y + back.y) / 2);
	}

	/** Puts a number or a word over a hero, `rise` above its middle, and no nearer to the field's edges than `margin`. */
	protected float(node: Node, unit: NewFightHead, rise: number, margin: number): void {
		const holder = this.uiLayer.addChild(new Floating(node), DEPTH.NUMBERS);
		const xs = SIDES.flatMap((side) => this.places[side].map(({ x }) => x));
		const room = (90 - margin) * this.zoom;
		holder.x = Math.min(Math.max(unit.x, Math.min(...xs) - room), Math.max(...xs) + room);
		holder.y = unit.y + (CHEST + rise) * this.zoom;
		holder.scale = this.zoom;
	}
}

/** Gives a flying thing its place and size, and goes with it. */
class Floating extends Node {
	constructor(flying: Node) {
		super();
		this.addChild(flying);
		this.updating = true;
	}
	protected override update(): void {
		if (this.children.length === 0) this.remove();
	}
}
