/*
 * Drives a real patrol layer frame by frame and checks which states it passes through. patrol puts
 * a layer on a running scene, and watch steps the director and collects states. Walks and finds
 * are left to chance except where a test mocks them, so the tests compare sets of states and not
 * their order.
 */
import { afterEach, expect, test, vi } from "vitest";
import { director, log, Scene, size } from "#kit";
import { isFree } from "#model/idle/path-search";
import { tileAt } from "#model/idle/patrol-map";
import * as plan from "#model/idle/patrol-plan";
import { AutoPatrolLayer, AutoPatrolState } from "./auto-patrol-layer";

const { MOVE, EVENT, READY_FIGHT, FIGHT, CHANGE_DIR, STAND, NEW_DAY } = AutoPatrolState;

function patrol(): AutoPatrolLayer {
	const scene = new Scene();
	const layer = scene.addChild(new AutoPatrolLayer(size(720, 610)));
	director.run(scene);
	return layer;
}

/** Gives the states that it has been in. The hero is never in a wall. */
function watch(layer: AutoPatrolLayer, seconds: number, until = (): boolean => false): Set<number> {
	const states = new Set<number>();
	// `until` is asked before each frame, so the watch stops right after the frame that fulfilled
	// it, and that state is among those returned.
	for (let frame = 0; frame < seconds * 60 && !until(); frame++) {
		director.step(1 / 60);
		states.add(layer.curState);
		const { x, y } = tileAt(layer._myHero);
		if (!isFree(layer.land.grid, x, y)) throw new Error(`in a wall at ${x}, ${y}`);
	}
	return states;
}

afterEach(() => {
	// Without this the mocked getRandomEvent would carry over into the next tests.
	vi.restoreAllMocks();
	expect(log.errors()).toEqual([]);
});

test("he walks, finds things and sees days pass; at the countdown's end he stands until there is a new one", () => {
	const layer = patrol();
	layer.setPatrolTime(60);
	expect(watch(layer, 58)).toEqual(new Set([MOVE, CHANGE_DIR, EVENT, NEW_DAY]));
	watch(layer, 10);
	expect(layer.curState).toBe(STAND);
	layer.setPatrolTime(60);
	// The layer lets a standing hero walk on 5 seconds after a new countdown: 4.9 seconds fall
	// short of that, and one more passes it.
	expect(watch(layer, 4.9)).toEqual(new Set([STAND]));
	expect(watch(layer, 1)).toContain(MOVE);
});

test("a portal takes him to another place, where he walks on", () => {
	const portal = plan.getRandomEvent(505 / 560);
	vi.spyOn(plan, "getRandomEvent").mockReturnValue(portal);
	const layer = patrol();
	// Spied on only now, because the constructor calls switchMap itself and that call must not
	// count.
	const switched = vi.spyOn(layer, "switchMap");
	const isDimmed = (): boolean => layer._myHero.children.some(({ opacity }) => opacity === 100);
	expect(isDimmed()).toBe(false);
	watch(layer, 30, () => layer.curState === EVENT);
	expect(isDimmed()).toBe(true);
	expect(watch(layer, 3)).toContain(MOVE);
	expect(switched).toHaveBeenCalledOnce();
});

test.each([CHANGE_DIR, EVENT, NEW_DAY])("a fight that comes in state %i is not broken off by its end", (state) => {
	const layer = patrol();
	watch(layer, 120, () => layer.curState === state);
	// Each of these states has a timer that would lead back to another state. The change to
	// READY_FIGHT has to cancel it.
	layer.setEventState(READY_FIGHT);
	layer.setPatrolTime(58);
	// Seven seconds outlast the 5 after which setPatrolTime sends a standing hero on; the enemy on
	// the map must hold him back.
	expect(watch(layer, 7)).not.toContain(MOVE);
	expect(layer.curState).toBe(STAND);

	layer.setEventState(MOVE);
	watch(layer, 1, () => layer.curState === CHANGE_DIR);
	layer.setEventState(FIGHT);
	expect(watch(layer, 7)).toEqual(new Set([FIGHT]));
});
