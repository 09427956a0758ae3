/** What a draw's reply says that it gave. */
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr } from "#model/items";
import { ZHAOXIAN_PROPTYPE } from "./zhao-xian-manager";

const { TANK, SUIPIAN, XINGYUNZHI } = ZHAOXIAN_PROPTYPE;

/** A hero, or some of its fragments. */
export type DrawResult = readonly [propType: number, id: number, count: number];

/** Fragments of a camp draw, with the star luck that came along. */
export interface CampResult {
	tankChipId: number;
	tankChipNum: number;
	starNum: number;
}

const entriesOf = (tankstrs: string): DrawResult[] =>
	getInfoListByStr(tankstrs).map(([kind, id, count]) => [int(kind), int(id), int(count)]);

export const drawResults = (tankstrs: string): DrawResult[] =>
	entriesOf(tankstrs).filter(([kind, id]) => (kind === TANK || kind === SUIPIAN) && id > 0);

/** The first gain of luck belongs to the first fragments, and so on. */
export function campResults(tankstrs: string): CampResult[] {
	const given = entriesOf(tankstrs).filter(([, , count]) => !Number.isNaN(count));
	const luck = given.filter(([kind]) => kind === XINGYUNZHI);
	return given
		.filter(([kind, id]) => kind === SUIPIAN && id > 0)
		.map(([, tankChipId, tankChipNum], i) => ({ tankChipId, tankChipNum, starNum: luck[i]?.[2] ?? 0 }));
}

export const isFragments = ([propType]: DrawResult): boolean => propType === SUIPIAN;

/** The hero that was drawn, or whose fragments were. */
export function heroOf(result: DrawResult): ConfigRow<"TankInfo"> | null {
	const [, id] = result;
	return DataManager.getBaseTankInfoById(isFragments(result) ? (DataManager.getBaseTankChipById(id)?.tankid ?? 0) : id);
}
