/** Which features are open to this player: they open as the role rises, some only on certain days. */
import * as LEVELLIMIT_TYPE from "#cfg/gongnengkaifang.gen";
import type { LayerId } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { entries, int, type RowId, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { log } from "#kit";
import { ports } from "./ports";
import { session } from "./session";

/** Every feature that opens at some level, by the `key` of its row in `gongnengkaifang.tsv`. */
export { LEVELLIMIT_TYPE };

export interface OpenInfo {
	isOpen: boolean;
	/** Whether the feature's button is there; it may be open and still hidden. */
	isShow: boolean;
	/** What a player reads who cannot use it yet. */
	desc: string;
	openCity: string | number;
	openLevel: string | number;
}

interface WeekInfo {
	isOpen: boolean;
	/** The days, as in "1;2;3;", Monday first. */
	openWeek: string;
	desc: string;
}

/** What a role of this level finds. */
export function openInfoAt(level: number, funcId: RowId): OpenInfo {
	const row = session.getBaseFunctionOpenById(funcId);
	if (!row) return { isOpen: false, isShow: false, desc: "", openCity: 0, openLevel: 0 };
	if (switches.OPEN_KFZB === 0 && same(funcId, LEVELLIMIT_TYPE.KUAFUZHENGBA))
		return { isOpen: false, isShow: false, desc: STRID.CGNZBKQ, openCity: 0, openLevel: STRID.GNWKQ };
	return {
		isOpen: level >= int(row.onLv),
		isShow: level >= int(row.showLv),
		desc: row.desc,
		openCity: row.city,
		openLevel: row.onLv,
	};
}

/** Whether the player may use a feature, a value of `LEVELLIMIT_TYPE`. */
export const isOpen = (feature: RowId): boolean => FunctionOpenManager.getFunctionOpenInfo(feature).isOpen;

export const FunctionOpenManager = {
	getFunctionOpenInfo: (funcId: RowId): OpenInfo => openInfoAt(session.roleBaseInfo.level, funcId),

	/** Null for a feature without closing days. */
	getWeekOpenInfo(funcId: RowId): WeekInfo | null {
		const row = session.getBaseFunctionWeekInfoById(funcId);
		const { weekday } = session.roleBaseInfo;
		return (
			row && {
				isOpen: entries(row.weeklimit).some((day) => int(day) === weekday),
				openWeek: row.weeklimit,
				desc: row.desc,
			}
		);
	},

	/** A feature that is still locked tells when it opens. */
	ifOpen(funcId: RowId, act: () => void): void {
		const { isOpen, desc } = FunctionOpenManager.getFunctionOpenInfo(funcId);
		if (isOpen) act();
		else ports.showTips(desc);
	},

	/** Goes to a feature's screen, or tells why it is closed. */
	goTo(funcId: RowId, layerId: LayerId): void {
		FunctionOpenManager.ifOpen(funcId, () => {
			const week = FunctionOpenManager.getWeekOpenInfo(funcId);
			if (week && !week.isOpen) ports.showTips(week.desc);
			else ports.showLayer(layerId);
		});
	},

	/** Whether the player has won this stage on the idle map; null before the first city. */
	isCityPassed(cityId: RowId, chapterId: RowId): boolean | null {
		const furthest = session.roleBaseInfo.eventCityList.at(-1);
		if (!furthest) {
			log.info("isCityPassed: the player has no idle city yet");
			return null;
		}
		if (furthest.cityId !== int(cityId)) return furthest.cityId > int(cityId);
		const stages = entries(furthest.baseInfo.enemyid);
		return (
			FunctionOpenManager.getDupIdx(stages, furthest.duplicateid) > FunctionOpenManager.getDupIdx(stages, chapterId)
		);
	},

	/** The place of a stage in a list, counted from 1; -1 when it is not there. */
	getDupIdx(stages: readonly RowId[], stageId: RowId): number {
		const index = stages.findIndex((stage) => same(stage, stageId));
		return index === -1 ? -1 : index + 1;
	},
};
