/** The arena of this server. Every fight pays, a lost one half; each morning the rank does. */
import { ITEM_TYPE } from "#cfg/item-type";
import { ActivityType } from "#model/activity/activity-type";
import { seriesGate } from "#model/arena/series";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import {
	MSG_ID_ARENA_AUTO_FIGHT,
	MSG_ID_ARENA_FIGHT,
	MSG_ID_ARENA_LIST,
	MSG_ID_ARENA_RANKLIST,
	MSG_RESULT_ARENA,
} from "#msg/arena";
import { type Account, everyDay, fill, withPlayer } from "../accounts";
import { draw } from "../chance";
import { did } from "../deeds";
import { dropFactor } from "../double-drop";
import { type Good, goodsOf, grant, rewardString } from "../goods";
import { handle } from "../handlers";
import { Ladder, rankRewards } from "../ladder";
import { madeUp } from "../people";
import { isOpenTo } from "../unlocks";
import { writeTo } from "./home";
import { sendDaily } from "./rewards";

declare module "../accounts" {
	interface Account {
		/** The best arena rank that he has been paid for. */
		bestRank?: number;
	}
}

export const arena = new Ladder({
	key: "arena",
	crowd: 5000,
	who: madeUp,
	name: "the arena",
	tell: writeTo,
	// Keeps the rank in the player's record in step with the ladder; `fill` below reads it from
	// there.
	moved({ role }, rank) {
		role.roleinfo.arenaRank = rank;
	},
});

// The record starts at the rank the account was given, so that payRecord pays only for what lies
// above it. It is read before the swap, as that may write arenaRank through `moved`.
fill((account) => {
	account.bestRank = account.role.roleinfo.arenaRank;
	arena.swap(account, account.bestRank);
});

// ---- what ranks earn

const {
	idOf: rewardIdOf,
	of: rewardOf,
	standing,
} = rankRewards([1, 3, 10, 50, 100, 500, 1000, 2000, 3000, 4500], 2500);
const RANKS_LISTED = 30;

everyDay((account, days) => {
	// A rank without a reward id gets no letter.
	const rank = arena.rankOf(account);
	if (rewardIdOf(rank)) sendDaily(account, rewardIdOf(rank), rank, days);
});

handle(MSG_ID_ARENA_LIST, (account) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.ARENA)) return MSG_RESULT_ARENA.LEVEL_TOO_LOW;
	const list = arena.listFor(account);
	const Reward = rewardOf(list.rank);
	return { ...list, isHaveReward: Number(Reward !== ""), Reward };
});

handle(MSG_ID_ARENA_RANKLIST, (account) => {
	const tankMessage = arena.best(RANKS_LISTED).map((one) => {
		const { uid, sex, quality, fashionEquipId, rank, level, name, serverId } = one;
		const head = { uid, sex, quality, fashionEquipId };
		return { ...head, rank, level, roleName: name, serverid: serverId, reward: rewardOf(rank) };
	});
	// His own standing is told as well, as he may not be among the 30 listed.
	return { tankMessage, ...standing(arena.rankOf(account)) };
});

// ---- what fights earn

const WIN = { prestige: 20, coinsPerLevel: 20 };
export const CARDS = goodsOf("6,0,1000;6,0,2500;4,70018,1;4,70018,2;4,70017,2;4,70013,2;4,70013,1;14,0,10;7,0,5;");
/** Coins are worth less to whoever has risen: the cards hold so many at this level, and more with every other. */
const CARDS_FROM = 10;
/** For each halving of his best rank. */
const INGOTS_PER_HALVING = 60;

const multipleFor = (account: Account): number => dropFactor(account, ActivityType.ACTIVITY_JINGJISHUANGBEI);

/**
 * Cards are copied before their coins are scaled, as CARDS is shared. At level 35 the card of 1000
 * coins holds 3500. The coin counts in CARDS are multiples of ten, which keeps the result whole at
 * every level.
 */
const dealCards = (level: number): Good[] =>
	draw(CARDS, 3, Math.random).map((card) =>
		card.kind === ITEM_TYPE.COIN ? { ...card, count: (card.count * level) / CARDS_FROM } : card,
	);

/**
 * A win at level 30 pays 20 prestige and 600 coins, a loss 10 and 300. The factor of the double
 * days touches the prestige only.
 */
function pay(account: Account, won: boolean): { prestige: number; money: number; cards: Good[] } {
	const share = won ? 1 : 0.5;
	const prestige = WIN.prestige * share * multipleFor(account);
	const money = WIN.coinsPerLevel * share * account.role.roleinfo.level;
	const cards = won ? dealCards(account.role.roleinfo.level) : [];
	// Only the first card is granted. All three are returned, so callers must cut the list
	// themselves when they tell what he got.
	grant(account, `${ITEM_TYPE.PRESTIGE},0,${prestige};${ITEM_TYPE.COIN},0,${money};${rewardString(cards.slice(0, 1))}`);
	did(account, "arenaFight");
	if (won) did(account, "arenaWin");
	return { prestige, money, cards };
}

/**
 * Pays for the way from the best rank so far to the new one: from 1000 to 250 is two halvings, so
 * 120 ingots, and from 1000 to 999 rounding up still gives 1. Falling and climbing back pays
 * nothing, as the best rank stays. Ranks count from 1; a 0 would make the sum infinite.
 */
function payRecord(account: Account, oldrank: number, rank: number): number {
	const best = account.bestRank ?? oldrank;
	if (rank >= best) return 0;
	account.bestRank = rank;
	const ingots = Math.ceil(INGOTS_PER_HALVING * Math.log2(best / rank));
	grant(account, `${ITEM_TYPE.YUANBAO},0,${ingots};`);
	return ingots;
}

handle(MSG_ID_ARENA_FIGHT, (account, { index = "", isRaids = 0 }) => {
	const fought = arena.challenge(account, index);
	// A number is a refusal; nothing has been paid by then.
	if (typeof fought === "number") return fought;
	const { report, won, oldrank, rank } = fought;
	const { cards, ...paid } = pay(account, won);
	return {
		...(isRaids ? {} : { battleOrderTower: report }),
		...{ isRaids, oldrank, rank, ...paid },
		result: report.result,
		isDouble: multipleFor(account),
		ingot: payRecord(account, oldrank, rank),
		rewardItemList: cards.map(({ kind, id, count }) => ({ type: kind, id, num: count })),
	};
});

handle(MSG_ID_ARENA_AUTO_FIGHT, (account, { index = "", count = 0 }) => {
	if (!withPlayer(account, seriesGate).isOpen) return MSG_RESULT_ARENA.LEVEL_TOO_LOW;
	const wins = arena.series(account, index, count);
	if (typeof wins === "number") return wins;
	const paid = wins.map((won) => pay(account, won));
	// This only tells what `pay` has granted already; granting it here would pay twice.
	const goods = paid.flatMap(({ money, cards }) => [
		{ kind: ITEM_TYPE.COIN, id: 0, count: money },
		...cards.slice(0, 1),
	]);
	return { count, prestige: paid.reduce((sum, { prestige }) => sum + prestige, 0), rewardStr: rewardString(goods) };
});
