/** The roll-call stand: heroes are sent out from it for fragments. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";

/** As many can be out at the same time. */
const MOST_OUT = 3;

export const DianJiangTai = {
	/** How many places the player has; each opens with a city. */
	getLeftDianJiangNum(): number {
		const city = DataManager.roleBaseInfo.eventCityList.at(-1)?.cityId ?? 0;
		return DataManager.getBaseDianJiangTaiInfoList().filter((place) => int(place.cityid) <= city).length;
	},

	/** Somebody is back, or somebody else can go. */
	isShowDianJiangTaiRedPoint(): boolean {
		if (!FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.SUIPIANGUAJI).isOpen) return false;
		const out = DataManager.roleBaseInfo.waitforinfo;
		if (out.length === 0) return true;
		if (out.length < MOST_OUT && out.length < DianJiangTai.getLeftDianJiangNum()) return true;
		return out.some(([, , end]) => Formats.checkIsArriveAtTimeByEndTime(Number(end)));
	},
};
