/*
 * Lays the ground of a stage as a pile of map pictures and sets its effects on it or above the
 * roles. `initBg` builds this from the stage's rows, and `MoveBg` then slides the whole node down,
 * once for each move. Pictures, ground effects and bursts are its children and go along; what lies
 * in `sceneEffectLayer` does not. Bursts have a node of their own, which also carries their
 * timers, and `stopBursts` removes it.
 */
import { DIR_IMG } from "#cfg/res";
import { switches } from "#cfg/switches";
import { type ConfigRow, entries, int } from "#cfg/table";
import { director, moveBy, Node, Picture, type Point, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import { Lists } from "#model/lists";
import { playAt } from "./figures";
import { centre } from "./rules";

const { random } = Lists;

const MAP = { width: 720, height: 1280 };
/** The last wave in the tallest window reaches into a third one. */
const MAPS = 3;
export const SCROLL = { way: 640, seconds: 1 };
const EFFECT_TYPE = { WINDOW: 1, EDGES: 2, FIXED: 3, SCATTERED: 4, BURSTS: 5 } as const;
/** The `hierarchy` of an effect that lies on the ground. */
const ON_THE_GROUND = 1;
const EDGE = 10;

/**
 * Higher than the window, so that some ground effects come into view only as it moves: 1664 for a
 * height of 1280.
 */
const top = (): number => Math.trunc(director.height * 1.3);
const anywhere = (): Point => pt(random(EDGE, director.width - EDGE), random(20, top() - 20));
const atAnEdge = (): Point => pt(random(0, 10) > 5 ? EDGE : director.width - EDGE, random(40, top()));
const some = (least: number, most: number, place: () => Point): Point[] =>
	Array.from({ length: random(least, most) }, place);
const aWhile = (): number => random(1, 10) * 0.2;

/** The ground of a stage, which moves on from wave to wave, and what drifts and burns on it. */
export class Backdrop extends Node {
	private readonly bursts = this.addChild(new Node(), 1);

	/** `sceneEffectLayer` lies above the roles, and stays where it is. */
	constructor(private readonly sceneEffectLayer: Node) {
		super();
	}

	initBg(stage: ConfigRow<"duplicate"> | null): void {
		const map = DataManager.getBaseMapInfoById(stage?.mapID ?? "");
		if (!stage || !map) return;
		for (let at = 0; at < MAPS; at++) {
			const bg = this.addChild(new Picture(`${DIR_IMG}${map.mapPath}.jpg`));
			bg.stretch(MAP.width, MAP.height);
			bg.anchor = pt(0, 0);
			// The pictures start at 0, 1280 and 2560. After two moves of 640, a window 1280 high
			// shows just the second.
			bg.y = at * MAP.height;
		}
		// Leaves the ground bare, without bursts as well.
		if (switches.LOW_PHONE) return;
		for (const id of entries(stage.effect)) {
			const effect = DataManager.getBaseSceneEffectById(id);
			if (effect) this.createSceneEffect(effect);
		}
	}

	MoveBg(): void {
		this.run(moveBy(SCROLL.seconds, 0, -SCROLL.way));
	}

	stopBursts(): void {
		this.bursts.remove();
	}

	private createSceneEffect({ effectType, hierarchy, sceneEffect, coordinate }: ConfigRow<"scene_effect">): void {
		if (int(effectType) === EFFECT_TYPE.BURSTS) return this.startRandomEffect(sceneEffect);
		// For effects at the edges this column gives how many, not where. A single number is both
		// least and most, and none at all counts as 0.
		const [least = 0, most = least] = entries(coordinate).map(int);
		// Kept as functions, so that random places are drawn only for the kind in hand.
		const places: Partial<Record<number, () => Point[]>> = {
			[EFFECT_TYPE.WINDOW]: () => [centre()],
			[EFFECT_TYPE.EDGES]: () => some(least, most, atAnEdge),
			[EFFECT_TYPE.SCATTERED]: () => some(6, 10, anywhere),
		};
		const layer = int(hierarchy) === ON_THE_GROUND ? this : this.sceneEffectLayer;
		for (const place of places[int(effectType)]?.() ?? []) playAt(layer, sceneEffect, place, { keep: true, depth: 1 });
	}

	private startRandomEffect(name: string): void {
		const { bursts } = this;
		// Every round plans the next, so they go on until the node is removed. Two waits of 0.2 to
		// 2 seconds lie between rounds, the inner one and that of the new call, which makes 0.4 to
		// 4.
		bursts.scheduleOnce(() => {
			for (const place of some(2, 5, anywhere)) playAt(bursts, name, place);
			bursts.scheduleOnce(() => this.startRandomEffect(name), aWhile());
		}, aWhile());
	}
}
