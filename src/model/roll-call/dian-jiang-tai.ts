/** The roll-call stand: heroes are sent out from it for fragments. */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";

/** A city's hero, and what he brings. */
export type Place = ConfigRow<"dianjiangtai">;

export const BTN_STATE = { INITIAL: 0, SPEEDUP: 1, CANGET: 2, FORBID: 3, NOTOPEN: 4 } as const;

/** As many can be out at the same time. */
const MOST_OUT = 3;
/** Bringing a hero back is paid by periods of so many seconds. */
const PERIOD = 600;

const out = (): string[][] => DataManager.roleBaseInfo.waitforinfo;
const isPassed = (place: Place): boolean =>
	int(place.cityid) < (DataManager.roleBaseInfo.eventCityList.at(-1)?.cityId ?? 0);

/** When a city's hero is back, on the server's clock; null while he is at home. */
export function returnOf(cityId: RowId): number | null {
	const dispatch = out().find(([city]) => int(city) === int(cityId));
	return dispatch ? Number(dispatch[2]) : null;
}

/** A value of `BTN_STATE`. */
export function stateOf(place: Place): number {
	if (!isPassed(place)) return BTN_STATE.NOTOPEN;
	const end = returnOf(place.cityid);
	if (end !== null) return Formats.checkIsArriveAtTimeByEndTime(end) ? BTN_STATE.CANGET : BTN_STATE.SPEEDUP;
	return out().length < MOST_OUT ? BTN_STATE.INITIAL : BTN_STATE.FORBID;
}

/** How many more heroes can go now. */
export const freeDispatches = (): number =>
	Math.max(0, Math.min(MOST_OUT, DianJiangTai.getLeftDianJiangNum()) - out().length);

/** The three lengths of a dispatch, each with its vigor and the least number of fragments. */
export const choicesOf = (place: Place): { hours: number; vigor: number; least: number }[] =>
	([1, 2, 3] as const).map((n) => ({
		hours: int(place[`guatime${n}`]),
		vigor: int(place[`cost${n}`]),
		least: int(place[`drop${n}`]),
	}));

/** Ingots for bringing a hero back who would need so many seconds more. */
export const getSpeedUpNeedMoney = (place: Place, seconds: number): number =>
	int(place.costv) * Math.ceil(seconds / PERIOD);

export const DianJiangTai = {
	/** How many places the player has; each opens when its city is passed. */
	getLeftDianJiangNum: (): number => DataManager.getBaseDianJiangTaiInfoList().filter(isPassed).length,

	/** Somebody is back, or somebody else can go. */
	isShowDianJiangTaiRedPoint(): boolean {
		if (!isOpen(LEVELLIMIT_TYPE.SUIPIANGUAJI)) return false;
		if (out().length === 0 || freeDispatches() > 0) return true;
		return out().some(([, , end]) => Formats.checkIsArriveAtTimeByEndTime(Number(end)));
	},
};
