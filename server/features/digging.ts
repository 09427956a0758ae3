/** Digging: dig, open, collect. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { chestOf, Digs } from "#model/digging/digs";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { Thing } from "#model/items";
import {
	MSG_ID_MYSTICALTREASURES_EXCAVATE,
	MSG_ID_MYSTICALTREASURES_OPEN,
	MSG_ID_MYSTICALTREASURES_REWARDS,
	MSG_RESULT_MYSTICALTREASURES,
} from "#msg/digging";
import { type Account, everyDay, withPlayer } from "../accounts";
import { type Chance, seeded } from "../chance";
import { did } from "../deeds";
import { goodsOf, grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { contentsOf, findChest, LUCK } from "./digging-chests";
import { diggers } from "./digging-ranks";

const { NOTREWARDS, NOTIMES, DIAMONDNOTENOUGH, NOPRESTIGE, VIPLIMIT } = MSG_RESULT_MYSTICALTREASURES;

// Only the counters start anew. A chest not yet opened (boxId) and a reward not yet collected
// (boxReward) carry over to the next day.
everyDay(({ role: { roleinfo } }) => {
	Object.assign(roleinfo, { pitCount: 0, boxCount: 0, paidBox: 0 });
});

/** Another one with every dig. */
const chanceOf = ({ uid, deeds }: Account, what: string): Chance => seeded(`${what} ${uid} ${deeds.ever.dig ?? 0}`);

const pays = (account: Account, { type, id, num }: Thing): boolean => spend(account, `${type},${id},${num};`);
const lackOf = ({ type }: Thing): number => (type === ITEM_TYPE.YUANBAO ? DIAMONDNOTENOUGH : NOPRESTIGE);

handle(MSG_ID_MYSTICALTREASURES_EXCAVATE, (account) => {
	const { roleinfo } = account.role;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.WAKUANG)) return REFUSED;
	if (roleinfo.boxReward) return NOTREWARDS;
	const { freeLeft, paidLeft, price } = withPlayer(account, Digs.nextDig);
	if (freeLeft + paidLeft === 0) return NOTIMES;
	// Free digs go first: nothing is spent while one is left. A failed payment returns before the
	// chest or the counters change.
	if (freeLeft === 0 && !pays(account, price)) return lackOf(price);
	const luck = freeLeft === 0 ? LUCK.PAID : LUCK.FREE;
	// This reads pitCount before the increment below, so the day's first dig uses its own row of
	// chances, whether it was free or paid. A chest still unopened is replaced.
	roleinfo.boxId = findChest(roleinfo.pitCount === 0 ? LUCK.FIRST_OF_THE_DAY : luck, chanceOf(account, "dig"));
	roleinfo.pitCount++;
	did(account, "dig");
	return { boxid: roleinfo.boxId, ingot: roleinfo.ingot, pitCount: roleinfo.pitCount };
});

handle(MSG_ID_MYSTICALTREASURES_OPEN, (account) => {
	const { roleinfo } = account.role;
	const { boxId } = roleinfo;
	if (roleinfo.boxReward) return NOTREWARDS;
	const { freeLeft, paidLeft, price } = withPlayer(account, Digs.nextOpening);
	if (!boxId || freeLeft + paidLeft === 0) return REFUSED;
	if (freeLeft === 0 && !pays(account, price)) return lackOf(price);
	// Free and paid openings are counted apart; freeLeft was worked out before this opening is
	// added.
	roleinfo[freeLeft > 0 ? "boxCount" : "paidBox"]++;
	const reward = contentsOf(boxId, isOpenTo(account, LEVELLIMIT_TYPE.LEGENDARY), chanceOf(account, "chest"));
	// The reward is only stored here and granted on collecting. A boxId of 0 refuses a second
	// opening, and a filled boxReward blocks both digging and opening until it is collected.
	Object.assign(roleinfo, { boxId: 0, lastBoxId: boxId, boxReward: reward });
	// The points go in before placeOf is asked for the answer, so that the place sent back takes
	// this chest into account.
	diggers.add(account, int(chestOf(boxId).scro));
	const { ingot, prestige, boxCount } = roleinfo;
	return { boxid: 0, ingot, prestige, reward, openFreeCount: boxCount, lastBoxid: boxId, ...diggers.placeOf(account) };
});

handle(MSG_ID_MYSTICALTREASURES_REWARDS, (account, { doubleReward = 1 }) => {
	const { roleinfo } = account.role;
	// doubleReward multiplies the goods below, so a number other than 1 or 2 must not get through.
	if (!roleinfo.boxReward || ![1, 2].includes(doubleReward)) return REFUSED;
	if (doubleReward === 2) {
		const { price, vipLevel } = withPlayer(account, Digs.doubling);
		if (roleinfo.vipLevel < vipLevel) return VIPLIMIT;
		if (!pays(account, price)) return lackOf(price);
	}
	grant(account, rewardString(goodsOf(roleinfo.boxReward), doubleReward));
	// Emptying this lets the player dig and open again, and a repeated request to collect ends in
	// REFUSED.
	roleinfo.boxReward = "";
	return { boxid: roleinfo.boxId, doubleReward, reward: "" };
});
