import type { kxBattleOrder } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import type { BattleType } from "./kinds";

export interface Fight {
	type: BattleType;
	report: kxBattleOrder | undefined;
	/** What the result screen of the type reads. Without a `result` of its own it gets the report's. */
	info?: object;
}

const hasResult = (info: object): info is typeof DataManager.battleInfo =>
	"result" in info && info.result !== undefined;

/** Makes this the fight that the next replay shows. */
export function keepFight({ type, report, info = {} }: Fight): void {
	const { result } = DataManager.battleData.read(report);
	DataManager.battleType = type;
	DataManager.battleInfo = hasResult(info) ? info : { ...info, result };
	DataManager.battleNum = 1;
}
