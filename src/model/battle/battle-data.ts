import { pending } from "#model/pending";

/** The report of the fight that the next replay shows. One record serves the whole run. */
export class BattleData {
	/** Takes over the report of a fight reply. */
	read(_report: unknown): void {
		pending("BattleData.read", null);
	}
}
