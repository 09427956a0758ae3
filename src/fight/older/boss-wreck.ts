/*
 * Shows a boss breaking up as its life falls, and takes it off the field at the end. The boss
 * reports each new percentage, which may start a burst of explosions and lasting fires; its death
 * asks for a last burst and sets two timed steps. The figures go to the field's effect layer and
 * not to this node, so the fires outlast the boss.
 */
import { director, Node, pt } from "#kit";
import { TeamType } from "#model/battle/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { Field } from "./field";
import { centre, shifted } from "./rules";

/** The worse first. Fires stand so far from the middle of the window's upper edge. */
// biome-ignore format: one line each
const STAGES = [
	{ percent: 20, explosions: 9, scale: 2, fires: [pt(0, -300), pt(-180, -400), pt(170, -380)] },
	{ percent: 50, explosions: 6, scale: 1, fires: [pt(0, -200), pt(-150, -300), pt(150, -300)] },
];
const DEATH = { explosions: 11, blast: 2, gone: 4 };

/** How a boss comes apart. It hangs on the boss, and ends with it. */
export class BossWreck extends Node {
	private readonly shown = new Set<number>();
	private explosionsLeft = 0;

	constructor(private readonly field: Field) {
		super();
	}

	showDamage(percent: number): void {
		// The first match is the worst stage reached: 15 gives the stage of 20, and a fall from 60
		// to 15 passes over the milder one.
		const stage = STAGES.find((one) => percent <= one.percent);
		if (!stage || this.shown.has(stage.percent)) return;
		this.shown.add(stage.percent);
		this.explode(stage.explosions);
		for (const { x, y } of stage.fires) {
			const place = pt(director.width / 2 + x, director.height + y);
			this.field.showAnimationWithPos(place, "BOSS_zhansun_xiao", TeamType.BLUE, { scale: stage.scale, keep: true });
		}
	}

	showDeath(boss: Node): void {
		this.explode(DEATH.explosions);
		this.scheduleOnce(() => this.field.showAnimationWithPos(boss.position, "BOSS_siwang_1"), DEATH.blast);
		this.scheduleOnce(() => {
			this.field._bossBattle = false;
			boss.remove();
		}, DEATH.gone);
	}

	private explode(times: number): void {
		// A running burst is neither restarted nor lengthened. A fatal hit that first reaches the
		// stage of 20 starts its 9, and the 11 of the death are then dropped.
		if (this.explosionsLeft > 0) return;
		this.explosionsLeft = times;
		this.schedule(this.explosion, 0.1, times, 0.2);
	}
	private readonly explosion = (): void => {
		this.explosionsLeft--;
		const place = UI_Tools.randomPos(shifted(centre(), 0, 500), 300);
		const movement = UI_Tools.random(1, 10) > 5 ? "BOSS_suipian_1" : "BOSS_suipian_2";
		this.field.showAnimationWithPos(place, "siwang_1");
		this.field.showAnimationWithPos(place, "BOSS_suipian_1", TeamType.BLUE, { depth: 1, movement });
	};
}
