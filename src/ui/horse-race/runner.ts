import type { Armature } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** The movements of the figure, by their numbers. */
export const GAIT = { SIGNAL: 0, REAR: 1, CANTER: 2, GALLOP: 3, FINISH: 4, STAND: 5 } as const;

/** Horse and rider in the colours of a lane, from 1. */
export const runnerOf = (lane: number): Armature => UI_Tools.createNewUIAnimation(lane > 1 ? `saima${lane}` : "saima");
