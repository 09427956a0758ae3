import { STRID } from "#cfg/texts";
import { log } from "#kit";
import { ports } from "./ports";

const told = new Set<string>();

/** Stands for a call to something that is not built yet: gives the harmless answer and says so once in the log. */
export function pending<T>(name: string, answer: T): T {
	if (!told.has(name)) {
		told.add(name);
		log.info(`not built yet: ${name}`);
	}
	return answer;
}

/** The player has asked for something that is not built yet: he is told so, and everything stays as it was. */
export function notBuilt(name: string): void {
	log.info(`not built yet: ${name}`);
	ports.showTips(STRID.GNZWKQ);
}
