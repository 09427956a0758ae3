/** The smelter's prize board. Its prizes are good until midnight, its laps for the week. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { kxAchieveInfo, kxLuckDrawInfo } from "#cfg/messages.gen";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { BTN_STATE, CELLS, PRICE } from "#model/smelt/prize-ring";
import {
	MSG_ID_SMELT_DICE,
	MSG_ID_SMELT_DICE_REFRESH,
	MSG_ID_SMELT_DICE_REVREWARD,
	MSG_ID_SMELT_DICE_STATE,
	MSG_ID_SMELT_DICE_TASKLIST,
	MSG_RESULT_SMELT,
} from "#msg/smelt";
import { type Account, complete, everyDay, everyWeek, fill } from "../accounts";
import { draw, luck, throwDie } from "../chance";
import { clock, SECOND } from "../clock";
import { grant, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { sendUnclaimed } from "./rewards";
import { anyFragment } from "./smelt";

interface Board {
	/** A reward string for each cell. */
	prizes: string[];
	/**
	 * The clock time at which the prizes run out. It starts at 0, so a new board is due at once.
	 */
	dealtUntil: number;
	/**
	 * The cell the player stands on, from 1 to `CELLS`; 0 until his first throw.
	 */
	position: number;
	/** Of today. */
	throws: number;
	/**
	 * Counts free and paid refreshes of today, but not the deals that replace a board that is due.
	 */
	refreshes: number;
	/**
	 * How often the last cell was passed since the weekly reset.
	 */
	laps: number;
	/** Places in `LAP_TASKS`. */
	claimed: number[];
}

declare module "../accounts" {
	interface Account {
		smeltBoard: Board;
	}
}

/**
 * What a day gives without cost. The counters on the board go on past these numbers, and the price
 * is chosen by comparing the two.
 */
const FREE = { THROWS: 3, REFRESHES: 2 };
const costType = ITEM_TYPE.RONGLIANZHI;

/** Every deal has three of each of these, */
export const GOODS = ["6,0,30000;", "4,70018,10;", "4,70017,10;", "4,70012,5;", "4,70014,4;", "14,0,40;"];
/** and these fragments. Melted again, none of them pays for a throw. */
export const FRAGMENTS: readonly [quality: number, count: number][] = [
	[3, 3],
	[3, 3],
	[4, 2],
	[4, 2],
	[5, 1],
	[5, 2],
];

/**
 * Claims are stored, and sent by the client, as places in this list. Moving or inserting a row
 * would hand existing claims to other tasks; the laps themselves are only compared with the first
 * number.
 */
export const LAP_TASKS: readonly [laps: number, reward: string][] = [
	[1, "6,0,60000;"],
	[2, "4,70018,30;"],
	[3, "4,70025,2;"],
	[5, "7,0,50;"],
	[8, "4,70026,1;"],
	[12, "7,0,150;"],
];

// The prizes stay empty here; the first look at the board or the first refresh deals them.
complete((account) => {
	account.smeltBoard ??= { prizes: [], dealtUntil: 0, position: 0, throws: 0, refreshes: 0, laps: 0, claimed: [] };
});
// Only the two counters start anew. Position, laps and claims stay, and the prizes are replaced by
// the next deal.
everyDay(({ smeltBoard }) => Object.assign(smeltBoard, { throws: 0, refreshes: 0 }));
// Rewards that were reached but not claimed are gathered and sent before the laps are cleared. The
// other way round, no task would count as reached any more and they would be lost.
everyWeek((account) => {
	const left = tasksOf(account.smeltBoard).filter(isClaimable);
	const rewards = left.map(({ rewardStr = "" }) => rewardStr);
	sendUnclaimed(account, "Laps of the prize board", rewards);
	Object.assign(account.smeltBoard, { laps: 0, claimed: [] });
});
// Leaves the list in three states: the first task claimed, the second reached with its 2 laps, and
// the rest, from 3 laps on, still open.
fill(({ smeltBoard }) => Object.assign(smeltBoard, { position: 10, laps: 2, claimed: [0] }));

const isOpen = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.SMELT);
const isDue = (board: Board): boolean => clock.now() >= board.dealtUntil;

/**
 * Draws the cells from 24 strings: the six goods three times over, and six fragments whose kinds
 * are picked anew for each deal. The player's position, laps and counters are not touched, so he
 * goes on from the cell where he stood.
 */
function deal(board: Board): void {
	const fragments = FRAGMENTS.map(([quality, count]) => `${ITEM_TYPE.TANK_PIECE},${anyFragment(quality)},${count};`);
	board.prizes = draw([...GOODS, ...GOODS, ...GOODS, ...fragments], CELLS, luck.roll);
	board.dealtUntil = clock.midnight();
}

/**
 * States are worked out from laps and claims each time, not stored. A claim outranks a reached
 * goal: with 5 laps and places 0 and 1 claimed, the tasks for 1 and 2 laps are received, those for
 * 3 and 5 can be claimed, and those for 8 and 12 cannot.
 */
const tasksOf = ({ laps, claimed }: Board): kxAchieveInfo[] =>
	LAP_TASKS.map(([totalNum, rewardStr], at) => {
		const open = laps >= totalNum ? BTN_STATE.OK : BTN_STATE.NO;
		return {
			achieveState: `${claimed.includes(at) ? BTN_STATE.RECIEVED : open}`,
			finishNum: laps,
			totalNum,
			rewardStr,
		};
	});
const isClaimable = ({ achieveState }: kxAchieveInfo): boolean => Number(achieveState) === BTN_STATE.OK;

/**
 * Remaining counts stop at 0 while the daily counts run on: after 5 throws none is free, yet 5 are
 * shown as made. The seconds are rounded up, so the countdown reaches 0 only when the board is
 * due.
 */
const infoOf = (board: Board): kxLuckDrawInfo => ({
	isHaveAchieveWaitReceieve: tasksOf(board).some(isClaimable),
	rollIsFree: board.throws < FREE.THROWS,
	rollRemainCount: Math.max(0, FREE.THROWS - board.throws),
	rollDailyCount: board.throws,
	refreshIsFree: board.refreshes < FREE.REFRESHES,
	refreshRemainCount: Math.max(0, FREE.REFRESHES - board.refreshes),
	refreshDailyCount: board.refreshes,
	mapList: board.prizes.map((rewardStr, at) => ({ rewardStr, position: at + 1 })),
	dicePosition: board.position,
	resetCountTime: `${Math.max(0, Math.ceil((board.dealtUntil - clock.now()) / SECOND))}`,
});

handle(MSG_ID_SMELT_DICE_STATE, (account) => {
	const board = account.smeltBoard;
	if (!isOpen(account)) return REFUSED;
	// Looking at the board is what replaces prizes that have run out; no timer does it.
	if (isDue(board)) deal(board);
	return { info: infoOf(board) };
});

// A throw never deals: it wins one of the prizes that the player has seen.
handle(MSG_ID_SMELT_DICE, (account) => {
	const board = account.smeltBoard;
	// No board was dealt yet, so there is nothing to win.
	if (board.prizes.length === 0) return REFUSED;
	// A free throw goes through the same `spend` with a cost of 0, and the reply shows that 0.
	const costNum = board.throws < FREE.THROWS ? 0 : PRICE.throw;
	if (!spend(account, `${costType},0,${costNum};`)) return MSG_RESULT_SMELT.NO_VALUE;
	const [diceBeginPosition, diceRandomValue] = [board.position, throwDie()];
	const way = diceBeginPosition + diceRandomValue;
	board.throws++;
	// Landing on the last cell is not yet a lap; the throw that leaves it makes one.
	if (way > CELLS) board.laps++;
	// Cells count from 1, hence the shift by one around the remainder. From cell `CELLS` - 1 a 3
	// gives `CELLS` + 2, which is cell 2, while a sum of exactly `CELLS` stays on the last cell
	// instead of becoming 0.
	board.position = ((way - 1) % CELLS) + 1;
	const prize = { rewardStr: board.prizes[board.position - 1] ?? "", position: board.position };
	grant(account, prize.rewardStr);
	const walk = { diceRandomValue, diceBeginPosition, diceEndPosition: board.position };
	return { costType, costNum, ...walk, prize, info: infoOf(board) };
});

handle(MSG_ID_SMELT_DICE_REFRESH, (account) => {
	const board = account.smeltBoard;
	if (!isOpen(account)) return REFUSED;
	// A board that is due is dealt anew for nothing, even when the free refreshes are used up.
	const costNum = isDue(board) || board.refreshes < FREE.REFRESHES ? 0 : PRICE.refresh;
	if (!spend(account, `${costType},0,${costNum};`)) return MSG_RESULT_SMELT.NO_VALUE;
	// This must come before `deal`, which moves `dealtUntil` to midnight: afterwards the board
	// would no longer be due, and the free deal would be counted too.
	if (!isDue(board)) board.refreshes++;
	deal(board);
	return { costType, costNum, info: infoOf(board) };
});

handle(MSG_ID_SMELT_DICE_TASKLIST, ({ smeltBoard }) => ({ achieveList: tasksOf(smeltBoard) }));

handle(MSG_ID_SMELT_DICE_REVREWARD, (account, { receiveRewardPosition = 0 }) => {
	// A place outside the list finds no task and is refused below, so only real places get into
	// `claimed`.
	const task = tasksOf(account.smeltBoard)[receiveRewardPosition];
	if (!task || !isClaimable(task)) return REFUSED;
	account.smeltBoard.claimed.push(receiveRewardPosition);
	grant(account, task.rewardStr ?? "");
	return { rewardStr: task.rewardStr };
});
