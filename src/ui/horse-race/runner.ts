import type { Armature } from "#kit";
import { Factories } from "#utils/factories";

/** The movements of the figure, by their numbers. */
export const GAIT = { SIGNAL: 0, REAR: 1, CANTER: 2, GALLOP: 3, FINISH: 4, STAND: 5 } as const;

/** Horse and rider in the colours of a lane, from 1. */
export const runnerOf = (lane: number): Armature => Factories.createNewUIAnimation(lane > 1 ? `saima${lane}` : "saima");
