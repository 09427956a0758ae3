/*
 * Turns a rebel entry into a read-only record whose name, quality and figure come from the
 * campaign stage's tables. Only the moment of flight is stored; time left and state are worked out
 * from the server's clock at each read.
 */
import type { RebelEntry } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { CityManager } from "#model/campaign/city-manager";
import { DataManager } from "#model/data-manager";
import { serverNow } from "#model/session";

export const REBEL_STATE = { STATE_ALIVE: 1, STATE_DEAD: 2, STATE_RUNAWAY: 3 } as const;

/** The rebel whom the player knows of. He looks like the holder of a stage of the campaign. */
export class RebelRole {
	readonly name: string;
	readonly quality: number;
	/** The name of his figure. */
	readonly icon: string;
	readonly level: number;
	readonly finder: string;
	readonly curHp: number;
	readonly totalHp: number;
	private readonly fleesAt: number;

	constructor({ duplicateid = 0, level = 3, finder = "", nowhp = 0, totalhp = 0, runawaytime = 0 }: RebelEntry) {
		const stage = CityManager.getBaseDuplicateById(duplicateid);
		this.name = stage?.duplicateName ?? "";
		this.quality = int(stage?.pinzhi ?? 1);
		this.icon = DataManager.getSizeInfoById(stage?.size_id ?? 0)?.armature ?? "";
		this.level = level;
		this.finder = finder;
		this.curHp = nowhp;
		this.totalHp = totalhp;
		// The entry gives milliseconds left, not a moment, so the sum must be taken once, on
		// arrival.
		this.fleesAt = serverNow() + runawaytime;
	}

	/** Seconds. */
	get runawayTime(): number {
		return Math.max(0, this.fleesAt - serverNow()) / 1000;
	}
	get state(): number {
		// Tested before the time, so a beaten rebel stays dead after his time runs out.
		if (this.curHp <= 0) return REBEL_STATE.STATE_DEAD;
		return this.runawayTime > 0 ? REBEL_STATE.STATE_ALIVE : REBEL_STATE.STATE_RUNAWAY;
	}
	get percentLeft(): number {
		// The least divisor of 1 turns 0 of 0 into 0 instead of NaN; 50 of 200 gives 25.
		return (100 * this.curHp) / Math.max(1, this.totalHp);
	}
}
