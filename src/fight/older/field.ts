import { BLACK, director, Fill, moveBy, Node, type Point, pt, sequence, size } from "#kit";
import { SITES, type Side, sideOf, TeamType } from "#model/battle/kinds";
import { Backdrop } from "./backdrop";
import { CoSkillLayer2, NormalSkillNameLayer } from "./banners";
import type { BattleRole } from "./battle-role";
import { Counters } from "./counters";
import { EffectLayer } from "./effect-layer";
import { playAt, type Showing } from "./figures";
import { shifted, sitePositions } from "./rules";

export const LayerOrder = { BG: 0, PLAYER: 1, EFFECT: 8, UI: 10, TOP: 20 } as const;
/** In the role layer. */
export const ROLE_DEPTH = { AURA: -1, AFTER_CO_SKILL: 0, ENTERING: 1, MASK: 10, LIFTED: 12 } as const;

/** To the lower left and back, so far each time; by level. */
const SHAKES: Partial<Record<number, number[]>> = { 1: [10], 2: [60, 20, 12, 12] };
export const TREMOR = 0.02;

/** The ground with both sides on it, the clock of a wave, and what every attack is shown with. */
export class Field extends Node {
	private readonly sceneEffectLayer = this.addChild(new Node(), LayerOrder.EFFECT - 1);
	readonly bgLayer = this.addChild(new Backdrop(this.sceneEffectLayer), LayerOrder.BG);
	readonly roleLayer = this.addChild(new Node(), LayerOrder.PLAYER);
	readonly effectLayer = this.addChild(new EffectLayer(), LayerOrder.EFFECT);
	readonly _normalSkillLayer = this.addChild(new NormalSkillNameLayer(), LayerOrder.EFFECT + 1);
	readonly counters = this.addChild(new Counters(), LayerOrder.EFFECT + 1);
	coSkillMask = this.addMask();
	coSkillLayer = this.addBanner();

	/** In the order in which they were made. */
	_allRoleList: BattleRole[] = [];
	/** Each role that is set up writes its own kind here, and a boss's death clears it. */
	_bossBattle = false;
	deadCallback: (role: BattleRole) => void = () => {};

	private readonly places = {
		[TeamType.RED]: sitePositions(TeamType.RED),
		[TeamType.BLUE]: sitePositions(TeamType.BLUE),
	};
	private clock = this.addChild(new Node());

	private addMask(): Fill {
		const mask = this.roleLayer.addChild(new Fill(), ROLE_DEPTH.MASK);
		mask.anchor = pt(0, 0);
		mask.size = size(director.width, director.height);
		mask.color = BLACK;
		mask.opacity = 0;
		return mask;
	}
	private addBanner(): CoSkillLayer2 {
		return this.effectLayer.addChild(new CoSkillLayer2(), 100);
	}

	/** Nothing of the wave stays, and nothing that was still to come comes. */
	RemoveAllRole(): void {
		this._allRoleList = [];
		this.roleLayer.removeChildren();
		this.effectLayer.removeChildren();
		this.counters.close();
		this._normalSkillLayer.visible = false;
		this.coSkillMask = this.addMask();
		this.coSkillLayer = this.addBanner();
		this.clock.remove();
		this.clock = this.addChild(new Node());
		this.stopActions();
		this.position = pt(0, 0);
	}

	// ---- the clock

	later(seconds: number, act: () => void): void {
		this.clock.scheduleOnce(() => act(), seconds);
	}
	/** The first time after one interval; `count` begins at 1. */
	every(interval: number, times: number, act: (count: number) => void): void {
		let count = 0;
		this.clock.schedule(() => act(++count), interval, times);
	}

	// ---- who stands where

	getRolePos(teamType: number, site: number): Point {
		return this.places[sideOf(teamType)][site - 1] ?? pt(0, 0);
	}
	/** Of two at one site, the later. */
	getBattleRole(teamType: number, site: number): BattleRole | undefined {
		return this._allRoleList.findLast(
			(role) => role.alive && role._teamType === sideOf(teamType) && role.site === site,
		);
	}
	team(side: Side): BattleRole[] {
		return SITES.flatMap((site) => this.getBattleRole(side, site) ?? []);
	}
	getRoleById(teamType: number, id: number): BattleRole | undefined {
		return this.team(sideOf(teamType)).find((role) => role.id === id);
	}

	// ---- effects

	/** Figures are drawn for the upper side: for the lower one they are turned by half a turn. */
	showAnimationWithPos(point: Point, name: string, teamType: number = TeamType.BLUE, showing: Showing = {}): void {
		if (!name) return;
		const { scale = 1, done } = showing;
		playAt(this.effectLayer, name, point, {
			...showing,
			scale: teamType === TeamType.BLUE ? scale : -scale,
			done: (movement) => {
				if (movement === "heti_feijiquanti2") this.showBomb(point);
				done?.(movement);
			},
		});
	}
	private showBomb(point: Point): void {
		this.showAnimationWithPos(point, "shouji_dadaodan");
		this.showShakeEffect(1, TREMOR);
	}

	createEffect(teamType: number, site: number, name: string): void {
		this.showAnimationWithPos(this.getRolePos(teamType, site), name, TeamType.BLUE, { depth: 2 });
	}

	showPrepareSkillAnimation(point: Point): void {
		playAt(this.roleLayer, "jineng_shifang_xia", point, { depth: ROLE_DEPTH.AURA });
		playAt(this.effectLayer, "jineng_shifang_shang", point);
	}
	showAddHpAnim(point: Point): void {
		playAt(this.roleLayer, "jiaxue_putong_xia", point, { depth: ROLE_DEPTH.AURA });
		playAt(this.effectLayer, "jiaxue_putong_shang", shifted(point, 0, 50));
	}

	showDeadAnim(point: Point, teamType: number): void {
		this.showAnimationWithPos(point, "siwang_henji");
		this.showAnimationWithPos(point, "siwang_1", teamType);
		this.effectLayer.CreateBrokenEffect(point);
	}

	showShakeEffect(level: number, time = 0.05): void {
		const swings = (SHAKES[level] ?? []).flatMap((far) => [moveBy(time, -far, -far), moveBy(time, far, far)]);
		this.run(sequence(...swings));
	}
}
