/** The Windows build is the test build: there alone, two switches decide. */
import { switches } from "#cfg/switches";
import { ports } from "./ports";

/** Whether the tutorial and the stories run. */
export function isPlayGuide(): boolean {
	if (switches.SCRIPT_LOGIN) return false;
	return ports.system !== "windows" || switches.IS_PLAY_GUIDE !== 0;
}

/** Whether game masters log in past a server's maintenance. */
export const isGMLogin = (): boolean => ports.system === "windows" && switches.IS_GM_LOGIN !== 0;
