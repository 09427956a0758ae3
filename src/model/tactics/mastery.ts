/** The mastery of the tactics: points that are taken one after the other with gems, and rewards for the gems inlaid. */

import { attributeName, attributeValue } from "#cfg/attribute-words";
import { type ConfigRow, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { CostTest } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { ports } from "#model/ports";
import { attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { MSG_RESULT_TACTICAL as CODE, type Mastery, POINT_STATE, TACTIC_TYPES } from "./kinds";
import { siteRules } from "./sites";

export type MasteryPoint = ConfigRow<"tactical_level">;

const TIPS: Readonly<Record<number, string>> = {
	[CODE.ERROR]: STRID.TACTICALERROR1,
	[CODE.TACTICALERROR]: STRID.TACTICALERROR2,
	[CODE.TACTICAL_300]: STRID.TACTICALERROR3,
	[CODE.TACTICAL_301]: STRID.TACTICALERROR4,
	[CODE.TACTICAL_302]: STRID.TACTICALERROR5,
	[CODE.TACTICAL_303]: STRID.TACTICALERROR6,
	[CODE.TACTICAL_304]: STRID.TACTICALERROR7,
	[CODE.TACTICAL_306]: STRID.TACTICALERROR9,
	[CODE.TACTICAL_307]: STRID.TACTICALERROR10,
};

export const takenOf = ({ inTacticalInfos }: Mastery, type: number): number => inTacticalInfos?.[type - 1] ?? 0;

/** The first so many points of a tactic, as far as there are any. */
export function pointsUpTo(type: number, level: number): MasteryPoint[] {
	const points: MasteryPoint[] = [];
	while (points.length < level) {
		const next = DataManager.getBaseTacticalLevelInfoById(type, points.length + 1);
		if (!next) break;
		points.push(next);
	}
	return points;
}

export const bonusOf = (points: readonly MasteryPoint[]): AttributeMap =>
	sumAttributes(...points.map(({ attributes }) => attributePairs(attributes)));

export const gemOf = ({ needcurrency }: MasteryPoint): ItemRecord | undefined => getItemListByStr(needcurrency)[0];

const isPayable = (point: MasteryPoint): boolean =>
	[gemOf(point), ...getItemListByStr(point.needitems)].every(
		(cost) => cost && CostTest.checkItemNum(cost, cost.num ?? 0, true),
	);

export const masteryRules = {
	/** A value of `POINT_STATE`. */
	stateOf(mastery: Mastery, { tacticalid, tacticallevel, needlevel }: MasteryPoint): number {
		const [type, level] = [int(tacticalid), int(tacticallevel)];
		const taken = takenOf(mastery, type);
		if (level <= taken) return POINT_STATE.TAKEN;
		return level === taken + 1 && siteRules.sumLevel(type) >= int(needlevel) ? POINT_STATE.OPEN : POINT_STATE.CLOSED;
	},

	/** Never of a tactic that the server has not named. */
	canInlay(mastery: Mastery, type: number): boolean {
		if (mastery.inTacticalInfos?.[type - 1] === undefined) return false;
		const next = DataManager.getBaseTacticalLevelInfoById(type, takenOf(mastery, type) + 1);
		if (!next || !siteRules.getTacticalInfoBytype(type)) return false;
		return masteryRules.stateOf(mastery, next) === POINT_STATE.OPEN && isPayable(next);
	},

	isRewardDue({ tacticalRewardReceive, sumInlayStoneCount }: Mastery): boolean {
		const reward = DataManager.getBaseTacticalRewardInfoById(tacticalRewardReceive);
		return reward !== null && sumInlayStoneCount >= int(reward.conditions);
	},

	/** Never before the server has told how the mastery stands. */
	isShowRed: (mastery: Mastery): boolean =>
		mastery.inTacticalInfos !== undefined &&
		(masteryRules.isRewardDue(mastery) || TACTIC_TYPES.some((type) => masteryRules.canInlay(mastery, type))),

	/** What all points taken give together, in words. */
	getPropList(mastery: Mastery): { attrType: string; attrValue: string }[] {
		const owned = TACTIC_TYPES.filter(siteRules.getTacticalInfoBytype);
		return Object.entries(bonusOf(owned.flatMap((type) => pointsUpTo(type, takenOf(mastery, type)))))
			.filter(([, value]) => value !== 0)
			.map(([id, value]) => ({ attrType: attributeName(id), attrValue: attributeValue(id, value) }));
	},

	/** Tells why the mastery was refused. For want of materials the screen is to `ask` whether to go and win some. */
	showTipsByCode(code: number, ask: (question: string) => void): void {
		const tip = TIPS[code];
		if (code === CODE.TACTICAL_305) ask(STRID.TACTICALERROR8);
		else if (tip) ports.showTips(tip);
	},
};
