/** The ladder that all servers share. Every fight pays, a lost one half; each morning the rank does. */
import { ITEM_TYPE } from "#cfg/item-type";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import {
	MSG_ID_CSA_AUTO_FIGHT,
	MSG_ID_CSA_FIGHT,
	MSG_ID_CSA_RANKLIST,
	MSG_ID_GET_CSA_LIST,
	MSG_RESULT_CSA,
} from "#msg/cross-arena";
import { type Account, everyDay, fill } from "../accounts";
import { grant } from "../goods";
import { handle } from "../handlers";
import { Ladder, rankRewards } from "../ladder";
import { madeUpAnywhere } from "../people";
import { isOpenTo } from "../unlocks";
import { writeTo } from "./home";
import { sendDaily } from "./rewards";

/**
 * Serves the ladder `crossArena`, which keeps the ranks and holds the fights, while `rewards`
 * tells what a rank earns. The handlers turn their results into replies, and `pay` gives the
 * earnings of single and serial fights alike. The daily step sends the reward of the rank held at
 * that moment.
 */
const RANKS_LISTED = 50;
/**
 * Lies within the ranks listed, so the filled account finds itself on the list.
 */
const FILLED_RANK = 36;
/**
 * For one win. At level 40 that is 20 of `CAMP_MONEY` and 1200 coins.
 */
const WIN = { aegis: 20, coinsPerLevel: 30 };

export const crossArena = new Ladder({
	key: "cross arena",
	crowd: 3000,
	who: madeUpAnywhere,
	name: "the cross-server arena",
	tell: writeTo,
});
const rewards = rankRewards([1, 3, 10, 50, 100, 200, 500, 1000, 2000, 2900], 3300);

/**
 * The official posts ask this too before a camp may be chosen.
 */
export const isAdmitted = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.CROSSSERVERARENA);

fill((account) => crossArena.swap(account, FILLED_RANK));

everyDay((account, days) => {
	const rank = crossArena.rankOf(account);
	// A rank without a reward id gets nothing sent.
	if (rewards.idOf(rank)) sendDaily(account, rewards.idOf(rank), rank, days);
});

handle(MSG_ID_GET_CSA_LIST, (account) => {
	if (!isAdmitted(account)) return MSG_RESULT_CSA.LEVEL_TOO_LOW;
	const list = crossArena.listFor(account);
	const Reward = rewards.of(list.rank);
	return { ...list, aegis: account.role.roleinfo.aegis, isHaveReward: Number(Reward !== ""), Reward };
});

handle(MSG_ID_CSA_RANKLIST, (account) => {
	if (!isAdmitted(account)) return MSG_RESULT_CSA.LEVEL_TOO_LOW;
	const standing = rewards.standing(crossArena.join(account));
	const tankMessage = crossArena.best(RANKS_LISTED).map((one) => {
		const { uid, leadKind, sex, quality, rank, level, name, serverId } = one;
		const face = { uid, tankid: leadKind, sex, quality };
		return { ...face, rank, level, roleName: name, serverid: serverId, reward: rewards.of(rank) };
	});
	return { tankMessage, ...standing };
});

function pay(account: Account, wins: readonly boolean[]): { aegis: number; aegisType: number; money: number } {
	// A win is one share and a defeat half a share: two wins and a defeat make 2.5, which is 50 of
	// `CAMP_MONEY` and, at level 40, 3000 coins. Since 20 and 30 are even, half shares still give
	// whole amounts.
	const shares = wins.reduce((sum, won) => sum + (won ? 1 : 0.5), 0);
	const [aegis, money] = [WIN.aegis * shares, WIN.coinsPerLevel * shares * account.role.roleinfo.level];
	grant(account, `${ITEM_TYPE.CAMP_MONEY},0,${aegis};${ITEM_TYPE.COIN},0,${money};`);
	return { aegis, aegisType: ITEM_TYPE.CAMP_MONEY, money };
}

handle(MSG_ID_CSA_FIGHT, (account, { index = "" }) => {
	const fought = crossArena.challenge(account, index);
	// A number is the code of a refusal. It goes back before `pay`, so a challenge that was not
	// fought earns nothing.
	if (typeof fought === "number") return fought;
	const { report, won, oldrank, rank } = fought;
	return { battleOrderTower: report, result: report.result, oldrank, rank, rewardItemList: [], ...pay(account, [won]) };
});

handle(MSG_ID_CSA_AUTO_FIGHT, (account, { index = "", count = 0 }) => {
	const wins = crossArena.series(account, index, count);
	// The whole series is paid with one grant, after its last fight.
	return typeof wins === "number" ? wins : { count, ...pay(account, wins) };
});
