/*
 * Sends a request that names no fields and keeps the level from the reply, where a missing level
 * counts as 0.
 */
import type { response2041 } from "#cfg/messages.gen";
import { request } from "./player-request";

export const MSG_ID_TECH_STUDY = "2041";

export const MSG_RESULT_TECH_STUDY = { ERROR: 0, OK: 1, LESSITEM: 4, MAXLEVEL: 7 } as const;

/** Lights the next point of the chronicle. */
export const MSG_Tech_study = {
	serverInfo: { technologyLevel: 0 },

	send: request(MSG_ID_TECH_STUDY),
	recv({ technologyLevel = 0 }: response2041): void {
		MSG_Tech_study.serverInfo = { technologyLevel };
	},
};
