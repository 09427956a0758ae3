import { log } from "#kit";

const told = new Set<string>();

/** Stands for a call to something that is not built yet: gives the harmless answer and says so once in the log. */
export function pending<T>(name: string, answer: T): T {
	if (!told.has(name)) {
		told.add(name);
		log.info(`not built yet: ${name}`);
	}
	return answer;
}
