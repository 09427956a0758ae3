import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { getItemListByStr } from "#model/items";

/** Whether a rank meets a reward's limit. A limit of 0 is none; a rank of 0 is no rank. */
export const hasEarned = (rank: number, limit: number): boolean => limit === 0 || (rank > 0 && rank <= limit);

interface RankReward {
	prestige: number;
	money: number;
	/** Of anything else. */
	cultrueNum: number;
}

/** The three numbers in which screens tell a rank's reward. Messages differ in what they count as money. */
export function splitReward(
	reward: string | undefined,
	moneyKind: ItemType,
	prestigeKind: ItemType = ITEM_TYPE.PRESTIGE,
): RankReward {
	const split = { prestige: 0, money: 0, cultrueNum: 0 };
	for (const { type, num = 0 } of getItemListByStr(reward)) {
		if (type === prestigeKind) split.prestige = num;
		else split[type === moneyKind ? "money" : "cultrueNum"] = num;
	}
	return split;
}
