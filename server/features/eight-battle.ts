/** The eight-formation board. Dice and buffs are the day's; laps and steps are the week's. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { eightBattle } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import {
	type BoardRecord,
	BROKEN_SPIRIT,
	DICE_TYPE,
	EVENT_TYPE,
	MOST_POINTS,
	NORMALDICE_NUM,
	PLACES,
	type Place,
	placeAfter,
} from "#model/eight-battle/board";
import { bandOf, directedDice, EightBattleManager, spiritOf } from "#model/eight-battle/eight-battle-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import {
	MSG_ID_EIGHTBATTLE_CIRCLEREWARD,
	MSG_ID_EIGHTBATTLE_INFO,
	MSG_ID_EIGHTBATTLE_RANKINFO,
	MSG_ID_EIGHTBATTLE_RANKREWARD,
	MSG_ID_EIGHTBATTLE_SMELT,
	MSG_ID_EIGHTBATTLE_USEDICE,
	MSG_RESULT_EIGHTBATTLE,
} from "#msg/eight-battle";
import { type Account, complete, everyDay, everyWeek, fill } from "../accounts";
import { throwDie } from "../chance";
import { grant, payIngots, rewardString, spend } from "../goods";
import { handle, OK, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { thisWeek, type Week, WeeklyScores } from "../weekly-scores";
import { arrive } from "./eight-battle-places";
import { sendUnclaimed } from "./rewards";

/**
 * The claim flag is not stored with the board; isreceiveeight() works it out from the weekly
 * scores for each answer.
 */
type Board = Omit<BoardRecord, "isreceiveeight">;

declare module "../accounts" {
	interface Account {
		eightBattle: Board;
		eightBattleWeeks: Week[];
	}
}

const { LEVEL_TOO_LOW, NO_DICE, NO_INGOTS, CLAIMED } = MSG_RESULT_EIGHTBATTLE;
/**
 * Position and multiplier are in neither reset, so both carry over from day to day and week to
 * week.
 */
const NEW_DAY = { normaldiceleft: NORMALDICE_NUM, suredicecount: 0, battlebuff: "" };
const NEW_WEEK = { circleid: 0, circlereward: "" };

/** Who throws all his normal dice walks some 800 steps a week: enough for the best twenty. */
const walkers = new WeeklyScores({ field: "eightBattleWeeks", seed: "walkers", best: 1300, fall: 0.18 });

const lapsOf = ({ eightBattle }: Account) => EightBattleManager.getEightBattleCircleRewardsList(eightBattle);

complete((account) => {
	// Only an account without a board gets this one; an existing board keeps its state.
	account.eightBattle ??= { jackpotid: 1, grid: 1, multiple: 1, ...NEW_DAY, ...NEW_WEEK };
});
everyDay((account) => Object.assign(account.eightBattle, NEW_DAY));
everyWeek((account) => {
	// The unclaimed laps must be gathered before NEW_WEEK is assigned, because lapsOf works from
	// the board whose lap count and claims that wipes.
	const left = lapsOf(account).filter(({ isReach, isGet }) => isReach && !isGet);
	const rewards = left.map(({ baseInfo }) => baseInfo.rewardstr);
	sendUnclaimed(account, "Laps of the Eight Formations", rewards);
	Object.assign(account.eightBattle, NEW_WEEK);
});
fill((account) => {
	const underWay = { grid: 8, normaldiceleft: 21, multiple: 2, battlebuff: "1,2,3,2", circleid: 4, circlereward: "1;" };
	Object.assign(account.eightBattle, underWay);
	walkers.add(account, 912, thisWeek() - 1);
	walkers.add(account, 127);
	grant(account, `${ITEM_TYPE.ITEM},${BROKEN_SPIRIT},240;`);
});

const isOpen = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.EIGHTBATTLE);
/**
 * Places count from 1 and the list from 0, so grid 8 reads index 7. The cast hides the undefined
 * that a grid outside the list would give.
 */
const placeOf = ({ jackpotid, grid }: Board): Place =>
	EightBattleManager.getPlaceListInfoById(jackpotid)[grid - 1] as Place;
const standsOn = (board: Board, type: number): boolean => int(placeOf(board).eventype) === type;
const isreceiveeight = (account: Account): number => (walkers.waitingOf(account) ? 1 : 0);

handle(MSG_ID_EIGHTBATTLE_INFO, (account) =>
	isOpen(account) ? { ...account.eightBattle, isreceiveeight: isreceiveeight(account) } : LEVEL_TOO_LOW,
);

// ---- throwing

/** These two take a die from the player, and answer with a result code. */
function takeNormal(board: Board): number {
	if (board.normaldiceleft <= 0) return NO_DICE;
	board.normaldiceleft--;
	return OK;
}

function takeDirected(account: Account, point: number): number {
	const board = account.eightBattle;
	// The check comes before any die or ingot is taken. A request without a point arrives here as
	// 0 and is refused.
	if (point < 1 || point > MOST_POINTS) return REFUSED;
	// Standing on this place makes the directed throw free: no ingots are paid and suredicecount
	// stays as it is. It has to be asked before the move, while the player still stands there.
	if (standsOn(board, EVENT_TYPE.SPECIALDICE)) return OK;
	// The price depends on how many directed dice were already used today, so the count goes up
	// only after the payment has succeeded.
	const { left, price } = directedDice(account.role.roleinfo.vipLevel, board.suredicecount);
	if (left === 0) return NO_DICE;
	if (!payIngots(account, price)) return NO_INGOTS;
	board.suredicecount++;
	return OK;
}

function move(account: Account, points: number): eightBattle {
	const board = account.eightBattle;
	// This needs the old position, so it comes before grid is replaced. From two places before the
	// last, 2 points end on the last place within the same lap, while 3 points go past it and add
	// one.
	if (board.grid + points > PLACES) board.circleid++;
	board.grid = placeAfter(board.grid, points);
	walkers.add(account, points);
	// grid is already the new one, so what happens, and what is paid, belongs to the place
	// reached.
	return arrive(account, placeOf(board));
}

handle(MSG_ID_EIGHTBATTLE_USEDICE, (account, { dicetype, point = 0 }) => {
	if (!isOpen(account)) return LEVEL_TOO_LOW;
	const board = account.eightBattle;
	const isDirected = dicetype === DICE_TYPE.DIRECTED;
	const code = isDirected ? takeDirected(account, point) : takeNormal(board);
	if (code !== OK) return code;
	const eightbattle = [move(account, isDirected ? point : throwDie())];
	// A place of this type throws again at no cost: takeNormal is not called, so normaldiceleft
	// stays. The loop goes on while the player lands on such places, and eightbattle lists the
	// arrivals in order. With one such landing it holds two entries.
	while (standsOn(board, EVENT_TYPE.NORMALDICE)) eightbattle.push(move(account, throwDie()));
	// Read only after the last move, since arriving can add a buff, double the multiplier or use
	// it up.
	const { suredicecount, normaldiceleft, multiple, battlebuff, circleid } = board;
	return { eightbattle, suredicecount, normaldiceleft, multiple, battlebuff, circleid };
});

// ---- rewards

handle(MSG_ID_EIGHTBATTLE_CIRCLEREWARD, (account, { circleid }) => {
	const board = account.eightBattle;
	const lap = lapsOf(account).find(({ baseInfo }) => int(baseInfo.id) === circleid);
	if (!lap?.isReach) return REFUSED;
	if (lap.isGet) return CLAIMED;
	// Claims are kept as ids that each end in a semicolon: claiming lap 2 after lap 1 turns "1;"
	// into "1;2;".
	board.circlereward += `${circleid};`;
	grant(account, lap.baseInfo.rewardstr);
	return { circlereward: board.circlereward };
});

handle(MSG_ID_EIGHTBATTLE_RANKINFO, (account, { startRank = 1, endRank = 1 }) => {
	const { places, ...own } = walkers.shownTo(account, startRank, endRank);
	return { ...own, roleeightRank: places };
});

handle(MSG_ID_EIGHTBATTLE_RANKREWARD, (account) => {
	const waiting = walkers.waitingOf(account);
	// The band follows from the rank in the waiting week, not from the current standing.
	const band = waiting && bandOf(walkers.placeOf(account, waiting.week).rank);
	if (!waiting || !band) return REFUSED;
	waiting.isClaimed = true;
	grant(account, band.reward);
	// The flag is worked out after isClaimed is set, so it reflects this claim.
	return { rankReward: band.reward, isreceiveeight: isreceiveeight(account) };
});

// ---- gems

handle(MSG_ID_EIGHTBATTLE_SMELT, (account, { inItemInfos = [] }) => {
	const gems = inItemInfos.map(({ itemId = 0, itemCount = 0 }) => ({
		kind: ITEM_TYPE.ITEM,
		id: itemId,
		count: itemCount,
	}));
	// The whole request is refused if a single entry has no spirit value or a count below 1,
	// before anything is spent.
	if (gems.length === 0 || gems.some(({ id, count }) => count < 1 || spiritOf(id) === null)) return REFUSED;
	if (!spend(account, rewardString(gems))) return REFUSED;
	// Worth times count, summed: three gems worth 20 and two worth 50 give 160. Items whose worth
	// is null were refused above, so the fallback to 0 does not come into play.
	const spirit = gems.reduce((sum, { id, count }) => sum + (spiritOf(id) ?? 0) * count, 0);
	grant(account, `${ITEM_TYPE.ITEM},${BROKEN_SPIRIT},${spirit};`);
	return { result_code: OK };
});
