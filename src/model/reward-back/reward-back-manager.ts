/** What yesterday's daily features would have given can be bought back today. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response5314 } from "#cfg/messages.gen";
import { type ConfigRow, int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getInfoListByStr, getItemListByStr, getThingsByStr, type ItemRecord } from "#model/items";
import { perAccount } from "#model/per-account";

/** Contribution that each chapter adds to a retrieved raid. */
const FOR_A_CHAPTER = 20;

type Feature = ConfigRow<"gameassist">;

export interface RewardBackTaskInfo {
	baseInfo: Feature;
	/** Retrievals that are open today, and that were made. */
	allNum: number;
	haveGetNum: number;
	/** Of one retrieval. */
	rewardArr: ItemRecord[];
	desc: string;
}

export const rewardBack = perAccount(() => ({ serverInfo: null as response5314 | null }));

/** What one retrieval gives, as a reward string. */
export function retrievedBy({ functionid, oncereward }: Feature, told: response5314): string {
	switch (int(functionid)) {
		case LEVELLIMIT_TYPE.JUNTUAN: {
			const extra = (type: number): number =>
				type === ITEM_TYPE.LEGION_PRESTIGE ? (told.chapterrecord ?? 0) * FOR_A_CHAPTER : 0;
			return getThingsByStr(oncereward)
				.map(({ type, id, num }) => `${type},${id},${num + extra(type)};`)
				.join("");
		}
		case LEVELLIMIT_TYPE.BOSSBATTLE:
			return oncereward;
		case LEVELLIMIT_TYPE.YIZUTANXIAN:
			return told.explorereward ?? "";
		default:
			return "";
	}
}

function entryOf(baseInfo: Feature): RewardBackTaskInfo {
	const { serverInfo } = rewardBack();
	const counts = getInfoListByStr(serverInfo?.gameassist).find(([id]) => same(id, baseInfo.functionid));
	const [, total = 0, haveGetNum = 0] = counts?.map(int) ?? [];
	return {
		baseInfo,
		allNum: Math.max(total, 0),
		haveGetNum,
		rewardArr: serverInfo ? getItemListByStr(retrievedBy(baseInfo, serverInfo)) : [],
		desc: total < 0 ? baseInfo.lvprompt : baseInfo.miaoshu.replace("#", String(total)),
	};
}

export const hasRetrievalsLeft = ({ allNum, haveGetNum }: RewardBackTaskInfo): boolean => allNum > haveGetNum;

const urgency = (entry: RewardBackTaskInfo): number => Number(entry.allNum > 0) + Number(hasRetrievalsLeft(entry));

export const RewardBackManager = {
	/** What is left to retrieve, then what was retrieved, then the rest. */
	getRewardBackTaskList: (): RewardBackTaskInfo[] =>
		DataManager.getBaseRewardBackInfoById
			.all()
			.map(entryOf)
			.sort((one, other) => urgency(other) - urgency(one)),

	/** No button shows it. */
	isShwoRedDot: (): boolean => RewardBackManager.getRewardBackTaskList().some(hasRetrievalsLeft),
};
