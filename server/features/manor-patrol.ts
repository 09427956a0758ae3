/** The manor patrol. All incomes of a patrol are drawn when it begins; the clock tells which of them have come. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { HouseEntry } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { MANORSTATUS, ManorPatrolManager, mayPatrol, vipLevelFor } from "#model/manor-patrol/manor-patrol-manager";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_MANORPATROL_CHALLENGE,
	MSG_ID_MANORPATROL_GETREWARDS,
	MSG_ID_MANORPATROL_PATROL,
	MSG_ID_MANORPATROL_UPDATEALL,
	MSG_ID_MANORPATROL_UPDATEREWARDS,
	MSG_RESULT_MANORPATROL as RESULT,
} from "#msg/manor-patrol";
import { whole } from "#net/schema";
import { type Account, beforeRecord, complete, fill, recordOf, withPlayer } from "../accounts";
import { draw, seeded } from "../chance";
import { clock, HOUR } from "../clock";
import { fight } from "../fights/fight";
import { teamOf, teamOfRow, withWorth } from "../fights/teams";
import { type Good, goodsOf, grant, rewardString, spend } from "../goods";
import { handleList, REFUSED } from "../handlers";
import { regrow } from "../regrowth";
import { isOpenTo } from "../unlocks";

/**
 * All fields are present, so a free slot is told by an empty `tankSeqId` and not by a missing one.
 */
type Slot = Required<HouseEntry>;
/**
 * `time` is the moment at which the good comes, on the scale of `clock.now()`.
 */
type Income = Good & { time: number };

interface Order {
	heroId: string;
	way: number;
	hours: number;
}

declare module "../accounts" {
	interface Account {
		/** By manor: all that its patrol brings, the earliest first. */
		patrolIncomes: Record<number, Income[]>;
	}
}

/** Of a boss and his men, for each manor on the way. */
const LEVELS_PER_MANOR = 14;
/** Shield bearers and archers, with their sites; the boss stands between the former. */
const GUARDS = [
	[80080, 1],
	[80080, 3],
	[80079, 4],
	[80079, 6],
];

const emptySlot = (houseId: number): Slot => whole("HouseEntry", { houseId });
const slotOf = ({ role }: Account, manorId = ""): Slot | undefined =>
	role.rolehouse.find(({ houseId }) => same(houseId, manorId));

complete((account) => {
	account.patrolIncomes ??= {};
});

/** One patrol is over, one is under way, and the third manor waits for a hero. */
fill((account) => {
	const { rolehouse, rolematrix } = account.role;
	const [over, underWay] = [emptySlot(1), emptySlot(2)];
	rolehouse.push(over, underWay, emptySlot(3));
	// Four hours that began five hours ago ended an hour ago, and the rewards wait to be fetched.
	// The next patrol, 3.4 hours into its eight, has three hours of income and gets more in 36
	// minutes.
	begin(account, over, { heroId: rolematrix.Site2, way: 1, hours: 4 }, clock.now() - 5 * HOUR);
	begin(account, underWay, { heroId: rolematrix.Site3, way: 2, hours: 8 }, clock.now() - 3.4 * HOUR);
});

beforeRecord(gather);

/** Brings the pools up to this moment. */
function gather(account: Account): void {
	for (const slot of account.role.rolehouse) {
		const incomes = account.patrolIncomes[slot.houseId];
		// A manor without a patrol has no list, and its slot stays as it is.
		if (!incomes) continue;
		// Since the list is sorted by time, what has come is its beginning, and
		// `incomes[come.length]` is the next to come. When nothing is left, the finish time stands
		// in. The pool is written anew from the list each time, so gathering twice adds nothing.
		const come = incomes.filter(({ time }) => time <= clock.now());
		slot.Rwards = come.map(({ time, kind, id, count }) => `${time},${kind},${id},${count};`).join("");
		slot.Incometime = incomes[come.length]?.time ?? slot.Finishtime;
	}
}

/** Each hour brings one of the manor's goods, and its share of the hero's own fragments. */
function begin(account: Account, slot: Slot, { heroId, way, hours }: Order, start = clock.now()): void {
	const { minChipNum = 0, maxChipNum = 0 } = ManorPatrolManager.getPatrolCostInfo(way, hours);
	const { xunluo = "", jiesuan = "" } = DataManager.getBaseHouseInfoById(slot.houseId) ?? {};
	const kindId = account.role.roletank.find(({ id }) => id === heroId)?.tankID ?? 0;
	const chipId = int(TankManager.getTankChipIdByTankId(kindId) ?? 0);
	// The hero's own fragments are taken out of the draw, as they come by their fixed share below.
	const goods = goodsOf(jiesuan + xunluo).filter(({ id }) => id !== chipId);
	// The seed is made of player, manor and start, so the same patrol always draws the same
	// incomes.
	const chance = seeded(`patrol ${account.uid} ${slot.houseId} ${start}`);
	// Both ends are included: from 2 to 5 there are four outcomes, hence the `+ 1`.
	const chips = minChipNum + Math.floor(chance() * (maxChipNum - minChipNum + 1));
	// The fragments due after so many hours, rounded down. Five over four hours give 1, 2, 3, 5,
	// so the hours bring 1, 1, 1 and 2. The differences add up to `chips` exactly, whatever the
	// rounding. An hour whose share is 0 brings no fragments, and the filter below drops the
	// entry.
	const chipsAfter = (hour: number): number => Math.floor((chips * hour) / hours);
	account.patrolIncomes[slot.houseId] = Array.from({ length: hours }, (_, past) => {
		const own = { kind: ITEM_TYPE.TANK_PIECE, id: chipId, count: chipsAfter(past + 1) - chipsAfter(past) };
		const found = [...draw(goods, 1, chance), own].filter(({ count }) => count > 0);
		// The first hour pays at its end, and the last one at the very moment of `Finishtime`, so
		// a finished patrol has nothing outstanding.
		return found.map((good) => ({ ...good, time: start + (past + 1) * HOUR }));
	}).flat();
	Object.assign(slot, { tankSeqId: heroId, guardId: way, Finishtime: start + hours * HOUR });
	// Fills the slot's pool and next income time at once, which matters for a patrol that starts
	// in the past.
	gather(account);
}

handleList(MSG_ID_MANORPATROL_CHALLENGE, (account, [manorId = ""]) => {
	const manor = DataManager.getBaseHouseInfoById(manorId);
	// A slot is the sign of a conquered manor: it is added after a won fight, so having one means
	// there is nothing left to win.
	if (slotOf(account, manorId)) return RESULT.HAVECHALLENGE;
	const status = withPlayer(account, () => ManorPatrolManager.getManorStatus(manorId));
	if (!manor || status !== MANORSTATUS.CANATTACK || !isOpenTo(account, LEVELLIMIT_TYPE.LINGDIXUNLUO)) return REFUSED;
	// All the men share a level that grows with the manor: those of manor 3 stand at 42.
	const level = int(manor.id) * LEVELS_PER_MANOR;
	// Each man is written as `kind,level,site;`, so the first guard of manor 2 becomes
	// `80080,28,1;`.
	const men = [[manor.bossname, 2], ...GUARDS].map(([kind, site]) => `${kind},${level},${site};`).join("");
	const { report, won } = fight(teamOf(account), withWorth(teamOfRow(manor.cityname, men), int(manor.fighting)));
	// A lost fight is answered with its report, but without reward or slot, and can be tried
	// again.
	if (!won) return [report, report.result, ""];
	const slot = emptySlot(int(manor.id));
	account.role.rolehouse.push(slot);
	grant(account, manor.killreward);
	return [report, report.result, manor.killreward, slot];
});

/**
 * Gives the answer that forbids the patrol, or null if nothing does. The comparison goes by
 * `tankID` and not by the hero's own id, so a second hero of the same kind has to wait as well.
 */
function whyNot(account: Account, heroId: string): number | null {
	return withPlayer(account, () => {
		const hero = TankManager.getTankInfo(heroId);
		if (!hero || !mayPatrol(hero)) return REFUSED;
		const onPatrol = ManorPatrolManager.getHavePatrolTankList();
		return ManorPatrolManager.isTankInListByTankId(hero.tankID, onPatrol) ? RESULT.TANKHAVEPATROL : null;
	});
}

handleList(MSG_ID_MANORPATROL_PATROL, (account, [manorId, heroId = "", xunluoType, xunluoTime]) => {
	const { roleinfo } = account.role;
	const slot = slotOf(account, manorId);
	const [way, hours] = [int(xunluoType), int(xunluoTime)];
	const { costVigor, costIngot } = ManorPatrolManager.getPatrolCostInfo(way, hours);
	// A way or a number of hours without a price is no valid patrol.
	if (!slot || costVigor === undefined) return REFUSED;
	// A patrol that is over but not yet fetched still holds its hero, and so also blocks a new
	// one.
	if (slot.tankSeqId !== "") return RESULT.UNFINISHED;
	const refusal = whyNot(account, heroId);
	if (refusal !== null) return refusal;
	if (roleinfo.vipLevel < vipLevelFor(way)) return RESULT.VIPNOTENOUGH;
	// Vigor comes back with time, so it is brought up to date before it is compared.
	regrow(account);
	if (roleinfo.vigor < costVigor) return RESULT.VIGORNOTENOUGH;
	const cost = `${ITEM_TYPE.JINGLI},0,${costVigor};${ITEM_TYPE.YUANBAO},0,${costIngot};`;
	// Vigor has been checked above, so a failure here is put down to the ingots.
	if (!spend(account, cost)) return RESULT.DIAMONDNOTENOUGH;
	begin(account, slot, { heroId, way, hours });
	return [roleinfo.vigor, roleinfo.ingot, slot];
});

handleList(MSG_ID_MANORPATROL_GETREWARDS, (account, [manorId]) => {
	const slot = slotOf(account, manorId);
	if (!slot?.tankSeqId) return RESULT.UNPATROL;
	if (clock.now() < slot.Finishtime) return RESULT.UNFINISHED;
	// Paid from the drawn list and not from the pool in the slot. The finish time has passed, so
	// every income in the list is due.
	const rewards = rewardString(account.patrolIncomes[slot.houseId] ?? []);
	grant(account, rewards);
	// Without this, the next `gather` would fill the emptied slot with the old incomes again.
	delete account.patrolIncomes[slot.houseId];
	// The slot is emptied in place, as `rolehouse` holds this same object.
	return [rewards, Object.assign(slot, emptySlot(slot.houseId))];
});

handleList(MSG_ID_MANORPATROL_UPDATEREWARDS, (account, [manorId]) => {
	const slot = slotOf(account, manorId);
	// `slot` is the object that `gather` updates, so the answer carries the fresh pool although it
	// was looked up before.
	gather(account);
	return slot ? [clock.now(), slot] : RESULT.UNPATROL;
});

handleList(MSG_ID_MANORPATROL_UPDATEALL, (account) => {
	gather(account);
	return [recordOf(account, String(ROLE_FLAG.ZHUDI))];
});
