/** The four-direction campaign: its camps, its tasks and its shop. The rules take the player's progress as an argument. */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { type ClaimState, claimedLast, claimState } from "#model/rewards/claim-state";
import { ShopManager } from "#model/shops/shop-manager";

export const CAMPS = [1, 2, 3, 4] as const;
export type CampId = (typeof CAMPS)[number];
export const CHAMPION_SEAL = 70307;
export const TASK_STATE = { CLAIMABLE: 1, CLAIMED: 2, UNFINISHED: 3 } as const;

export interface CampInfo {
	/** The stage to be fought; 0 when all are cleared. */
	duplicateId: number;
	/** How many are cleared. */
	diJiGuan: number;
}

/** By the id of a task, or of a good. */
export type Counts = Partial<Record<string, number>>;
export type Good = ConfigRow<"zheng_zhan_shop">;
export type Task = ConfigRow<"zheng_zhan_task"> & { state: ClaimState };

/** The rows of these ids, up to the first that is missing. */
function run<Row>(rowOf: (id: RowId) => Row | null, idAt: (place: number) => number): Row[] {
	const rows: Row[] = [];
	for (let row = rowOf(idAt(0)); row; row = rowOf(idAt(rows.length))) rows.push(row);
	return rows;
}

export const FourDirections = {
	tasks: (): ConfigRow<"zheng_zhan_task">[] => run(DataManager.getBaseZhengZhanTaskInfoById, (place) => place + 1),
	/** What is claimed stands last. */
	tasksWith: (taskInfo: Counts): Task[] =>
		claimedLast(
			FourDirections.tasks().map((task) => {
				const state = taskInfo[task.id];
				return { ...task, state: claimState(state === TASK_STATE.CLAIMABLE, state === TASK_STATE.CLAIMED) };
			}),
		),

	/** The ids 3 and 4 are never listed. */
	goods: (): Good[] => run(DataManager.getBaseZhengZhanShopInfoById, (place) => place + (place < 2 ? 1 : 3)),
	leftOf: (good: Good, shopInfo: Counts): number => int(good.time) - (shopInfo[good.id] ?? 0),
	canExchange: (good: Good, shopInfo: Counts): boolean =>
		FourDirections.leftOf(good, shopInfo) > 0 && ShopManager.isEnoughForRewardsStr(good.item),
};
