/** What an entry of the reward centre says and gives. The local server pays by the same rule. */
import type { WaitingReward } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";

/** The `type` of an entry that brings its own words and rewards. */
export const OWN_WORDS = 1;
/** The `rewardid` of a rank in an activity. */
export const ACTIVITY_RANK = 1000;
/** The `type` of a row of `gamereward` whose words name a hero. */
const HERO_TEMPLATE = 7;

interface RewardContents {
	title: string;
	/** A hero among them is named in the colour of its quality. */
	words: (string | ConfigRow<"TankInfo">)[];
	rewards: string;
	/** How many times the rewards are given. */
	multiple: number;
}

/** What can't be understood is a reward without words or things: it can still be claimed. */
export function contentsOf({
	type,
	title = "",
	des = "",
	info = "",
	rewardid = 0,
	adddes = "",
}: WaitingReward): RewardContents {
	const plain = (title: string, words: string, rewards: string) => ({ title, words: [words], rewards, multiple: 1 });
	if (type === OWN_WORDS) return plain(title, des, info);
	if (rewardid === ACTIVITY_RANK) {
		const { activityName = "", rank = "", reward = "" } = recordIn(adddes);
		return plain(
			makeStr(STRID.JL, String(activityName)),
			makeStr(STRID.ZTD, String(activityName), String(rank)),
			String(reward),
		);
	}
	const row = DataManager.getBaseGameRewardInfoById(rewardid);
	if (!row) return plain(STRID.ZJM_LINGJIANG, "", "");
	const [first = "", second] = adddes.split(",");
	const [before = "", ...after] = row.desc.split("#");
	const rest = after.join("#");
	if (int(row.type) === HERO_TEMPLATE) {
		const multiple = Math.max(int(second) || 1, 1);
		const words = [before, DataManager.getBaseTankInfoById(first) ?? "", rest.replace("&", String(multiple))];
		return { title: row.tit, words, rewards: row.rewardinfo, multiple };
	}
	const filled =
		second === undefined
			? row.desc.replace("#", String(int(first) || 0))
			: row.desc.replace("&", () => second).replace("#", () => first);
	return plain(row.tit, filled, row.rewardinfo);
}

function recordIn(json: string): Record<string, unknown> {
	try {
		return Object(JSON.parse(json));
	} catch {
		return {};
	}
}

/** How long ago, in the largest unit that fits. */
export function desTime(milliseconds: number): string {
	const minutes = Math.floor(milliseconds / 60_000);
	if (minutes >= 1440) return makeStr(STRID.TYQ, Math.floor(minutes / 1440));
	return minutes >= 60 ? makeStr(STRID.XSYQ, Math.floor(minutes / 60)) : makeStr(STRID.FZYQ, Math.max(minutes, 1));
}
