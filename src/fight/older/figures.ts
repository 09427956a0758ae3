/** The figures of the older replay are seen from above, and so have a folder of their own. */
import { BattleTools } from "#battle/battle-tools";
import { DIR_BATTLE } from "#cfg/res";
import type { Armature, Node, Point } from "#kit";

const FOLDER = "older/";
export const DIR_OLDER = `${DIR_BATTLE}${FOLDER}`;

export const createAnimation = (name: string): Armature => BattleTools.createAnimation(FOLDER + name);

/** Hears once when a movement, or one round of it, is over. */
export function whenOver(figure: Armature, done: (movement: string) => void): void {
	figure.onMovement = (event, movement) => {
		if (event === "start") return;
		figure.onMovement = null;
		done(movement);
	};
}

export interface Showing {
	scale?: number;
	depth?: number;
	/** It stays when its movement is over. */
	keep?: boolean;
	/** Otherwise its first. */
	movement?: string;
	done?: (movement: string) => void;
}

/** Plays a figure at a point of `parent`, and takes it off at its end. */
export function playAt(parent: Node, name: string, point: Point, showing: Showing = {}): Armature {
	const { scale = 1, depth = 0, keep = false, movement = 0, done } = showing;
	const figure = parent.addChild(createAnimation(name), depth);
	figure.name = name;
	figure.position = point;
	figure.scale = scale;
	figure.play(movement);
	if (keep) return figure;
	whenOver(figure, (played) => {
		figure.remove();
		done?.(played);
	});
	return figure;
}
