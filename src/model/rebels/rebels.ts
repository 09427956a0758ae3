/** Rebel suppression: what an attack costs, what the day's exploit earns, and what its ranks do. */
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemByStr, type ItemRecord } from "#model/items";
import { anyToClaim, type ClaimState, claimState, sortedByState } from "#model/rewards/claim-state";

export const NORMAL_FIGHT = 0;
export const ALL_OUT_FIGHT = 1;

/** Hours that people live by, as the meals' and the guild's are. */
const isBetween = (from: number, until: number, time: number): boolean => {
	const hour = new Date(time).getHours();
	return hour >= from && hour < until;
};

export type ExploitRewardItem = { baseInfo: ConfigRow<"exploitreward">; state: ClaimState };
export type Bracket = ConfigRow<"rebel_rank_reward">;
/** The column of a ranking's rewards. */
export type Ranking = "exploitreward" | "damagereward";

export const Rebels = {
	/** An all-out attack costs half. */
	isNoon: (time: number): boolean => isBetween(12, 14, time),
	/** Exploit counts double. */
	isEvening: (time: number): boolean => isBetween(18, 20, time),
	/** In crusade tokens. */
	costOf: (battleType: number, time: number): number => (battleType === ALL_OUT_FIGHT && !Rebels.isNoon(time) ? 2 : 1),

	/** Those of the player's band of levels: first what he can claim, last what he has. */
	rewards(): ExploitRewardItem[] {
		const { Playerlevel, Exploitrewardstr, exploitOfTheDay } = DataManager.roleBaseInfo;
		const claimed = entries(Exploitrewardstr, ",").map(int);
		return sortedByState(
			DataManager.getExploitRewardById
				.all()
				.filter(({ startlevel, endlevel }) => int(startlevel) <= Playerlevel && Playerlevel <= int(endlevel))
				.sort((one, other) => int(one.rewardindex) - int(other.rewardindex))
				.map((baseInfo) => ({
					baseInfo,
					state: claimState(int(baseInfo.needexploit) <= exploitOfTheDay, claimed.includes(int(baseInfo.rewardindex))),
				})),
		);
	},
	checkRedDot: (): boolean => anyToClaim(Rebels.rewards()),

	/** The best first. */
	brackets: (): Bracket[] => DataManager.getBossRankRewardById.all().toReversed(),
	bracketOf: (rank: number): Bracket | undefined =>
		Rebels.brackets().find(({ startrank, endrank }) => int(startrank) <= rank && rank <= int(endrank)),
	/** The worst rank of the next better bracket; from outside them, that of the worst one. */
	targetOf(rank: number): number {
		const own = Rebels.bracketOf(rank);
		return Math.max(1, own ? int(own.startrank) - 1 : int(Rebels.brackets().at(-1)?.endrank ?? 0));
	},
	prizeOf: (bracket: Bracket | undefined, ranking: Ranking): ItemRecord | null =>
		getItemByStr(DataManager.getBaseGameRewardInfoById(bracket?.[ranking] ?? 0)?.rewardinfo),
};
