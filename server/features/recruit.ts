/**
 * Draws and lucky heroes. Of the table `heromanor` the server alone reads `odds`, a weight for each entry of
 * `parnterarea`, and the first field of `freetime`, the seconds between two free draws.
 */
import { CAMP_ID } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { campDrawsLeft, drawsLeft, isFree, priceOf } from "#model/recruit/prices";
import { campDrawRow, nextSureHero, XINGYUNZHI_MAX, ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { MSG_ID_LUCKYTANK, MSG_ID_YINYUAN, MSG_RESULT_YINYUAN } from "#msg/recruit";
import { type Account, complete, everyDay, withPlayer } from "../accounts";
import { latestRun } from "../calendar";
import { luck, weighted } from "../chance";
import { clock, DAY, MINUTE, SECOND } from "../clock";
import { type Deed, did } from "../deeds";
import { DOUBLE_ELEVEN } from "../festival-days";
import { grant, spend } from "../goods";
import { handle, REFUSED } from "../handlers";

type Row = ConfigRow<"heromanor">;

/** What every camp draw gives. */
const FRAGMENTS = 5;
const LUCK = 10;

// ---- the day

function beginDay({ role: { roleinfo, rolevipinfo } }: Account): void {
	// The same camp for everybody, and each day the next one.
	const camp = (Math.floor(clock.midnight() / DAY) % CAMP_ID.CAMP_FOUR) + 1;
	// The second field of the camp row's freetime is the number of free camp draws for the day.
	// Without a row there are none.
	const Freezynum = int(entries(campDrawRow(camp)?.freetime)[1] ?? 0);
	Object.assign(roleinfo, { nowzhenying: camp, lefttime: clock.midnight(), heroManorOne: 0, heroManorTen: 0 });
	Object.assign(rolevipinfo, { Freezjnum: 0, Leftfreezjtime: 0, Freezynum, Dayzynum: 0 });
}
everyDay(beginDay);
// A lefttime of 0 means that no day was ever begun. Such an account gets its camp and free draws
// here instead of waiting for the next day.
complete((account) => {
	if (account.role.roleinfo.lefttime === 0) beginDay(account);
});

// ---- one draw

const anyOf = (heroes: readonly string[]): string => heroes[Math.floor(luck.roll() * heroes.length)] ?? "";

/** One entry of the row's `parnterarea`. */
function byOdds(row: Row): string {
	// Weights and entries are paired by position, so both lists of a row need the same order. With
	// areas "3;5" and odds "90;10", area 3 comes nine times in ten. If nothing is drawn, index -1
	// leads to an empty text.
	const odds = entries(row.odds).map(int);
	const [index = -1] = weighted([...odds.entries()], ([, weight]) => weight) ?? [];
	return entries(row.parnterarea)[index] ?? "";
}

const hero = (kindId: string): string => `${ITEM_TYPE.TANK},${kindId},1;`;
/**
 * Two steps: the odds choose an area, then each hero listed for that area has the same chance.
 */
const commonHero = (_account: Account, row: Row): string =>
	hero(anyOf(ZhaoXianManager.getTankListByArea([byOdds(row)])));

/**
 * The count goes up with every senior draw, also with each one of a ten. While times is above 0
 * the draw is a common one; at 0 the hero comes from all the row's areas together, limited to the
 * promised quality, and the odds play no part.
 */
function seniorHero(account: Account, row: Row): string {
	const { times, quality } = nextSureHero(account.role.roleinfo.herocallnum++);
	if (times > 0) return commonHero(account, row);
	const pool = ZhaoXianManager.getTankListByArea(entries(row.parnterarea));
	return hero(anyOf(pool.filter((id) => same(DataManager.getBaseTankInfoById(id)?.TankQuality, quality))));
}

/**
 * Here the odds pick a hero directly, not an area, from the row of today's camp; the row passed in
 * serves only when the camp has none. A ten gives 50 fragments in all and 100 points.
 */
function campFragments({ role }: Account, row: Row): string {
	role.rolevipinfo.Dayzynum++;
	const chip = DataManager.getBaseTankInfoById(byOdds(campDrawRow(role.roleinfo.nowzhenying) ?? row))?.chip;
	return `${ITEM_TYPE.TANK_PIECE},${chip},${FRAGMENTS};${ITEM_TYPE.LOTTERY_POINTS},0,${LUCK};`;
}

const { ZHANJIANG_ONE, ZHANJIANG_TEN, SHENJIANG_ONE, SHENJIANG_TEN, ZHENYING_ONE, ZHENYING_TEN } = MSG_YINYUAN_TYPE;

/**
 * Keyed by the request's calltype. A ten has the same draw function as its single and runs it ten
 * times.
 */
const KINDS: Record<number, [times: number, draw: (account: Account, row: Row) => string, deed: Deed]> = {
	[ZHANJIANG_ONE]: [1, commonHero, "commonRecruit"],
	[ZHANJIANG_TEN]: [10, commonHero, "commonRecruit"],
	[SHENJIANG_ONE]: [1, seniorHero, "seniorRecruit"],
	[SHENJIANG_TEN]: [10, seniorHero, "seniorRecruit"],
	[ZHENYING_ONE]: [1, campFragments, "campRecruit"],
	[ZHENYING_TEN]: [10, campFragments, "campRecruit"],
};

// ---- paying

function useFreeDraw({ role: { roleinfo, rolevipinfo } }: Account, kind: number, row: Row): void {
	// Each kind keeps its free draws differently: the senior one has only a waiting time, the camp
	// one a number that goes down, the common one a number that goes up and a waiting time.
	const next = clock.now() + int(row.freetime) * SECOND;
	if (kind === SHENJIANG_ONE) roleinfo.nextfreesjtime = next;
	if (kind === ZHENYING_ONE) rolevipinfo.Freezynum--;
	if (kind === ZHANJIANG_ONE) {
		rolevipinfo.Freezjnum++;
		rolevipinfo.Leftfreezjtime = next;
	}
}

/** Gives a result code. */
function pay(account: Account, kind: number, row: Row): number {
	// A page that has not heard of the festival's end shows half the price: that holds for a minute.
	if (clock.now() >= latestRun(DOUBLE_ELEVEN).end + MINUTE) account.role.roleinfo.iselevenopen = 0;
	// A null price means a free draw.
	const { price, left } = withPlayer(account, () => ({
		price: isFree(kind) ? null : priceOf(kind),
		left: drawsLeft(kind),
	}));
	// A free draw goes through before the limit is looked at. Spending comes last, so a refusal
	// for the limit costs nothing. A fraction of a price is dropped: 140.5 is charged as 140.
	if (!price) useFreeDraw(account, kind, row);
	else if (left === 0) return MSG_RESULT_YINYUAN.ZHENYINGTIMESFULL;
	else if (!spend(account, `${price.type},${price.id},${Math.trunc(price.amount)};`))
		return price.type === ITEM_TYPE.ITEM ? MSG_RESULT_YINYUAN.MATERIALNOTENOUGH : MSG_RESULT_YINYUAN.DIAMONDNOTENOUGH;
	return MSG_RESULT_YINYUAN.OK;
}

handle(MSG_ID_YINYUAN, (account, { calltype = 0 }) => {
	const { roleinfo, rolevipinfo } = account.role;
	const row = DataManager.getBaseHeroManorInfoById.all().find(({ type }) => same(type, calltype));
	if (!row || !KINDS[calltype]) return REFUSED;
	const [times, draw, deed] = KINDS[calltype];
	if (roleinfo.level < int(row.levellimit)) return MSG_RESULT_YINYUAN.LEVELNOTENOUGH;
	// The whole batch must fit: with 6 camp draws left, a ten is refused before anything is paid.
	if (draw === campFragments && withPlayer(account, campDrawsLeft) < times) return MSG_RESULT_YINYUAN.ZHENYINGTIMESFULL;
	const paid = pay(account, calltype, row);
	if (paid !== MSG_RESULT_YINYUAN.OK) return paid;

	// The draws run one after another because they change the account's counters, which the next
	// draw reads. The joined text is both what is granted and what the client is shown.
	const tankstrs = Array.from({ length: times }, () => draw(account, row)).join("");
	grant(account, tankstrs);
	// Counted once payment went through, free draws included. A ten adds one to its own counter,
	// while the deed below counts all ten.
	if (calltype === SHENJIANG_ONE) roleinfo.heroManorOne++;
	if (calltype === SHENJIANG_TEN) roleinfo.heroManorTen++;
	did(account, deed, times);
	return {
		tankstrs,
		freezjnum: rolevipinfo.Freezjnum,
		nextzjtime: rolevipinfo.Leftfreezjtime,
		nextsjtime: roleinfo.nextfreesjtime,
		freezynum: rolevipinfo.Freezynum,
		dayzynum: rolevipinfo.Dayzynum,
		starpoint: roleinfo.starpoint,
		herocallnum: roleinfo.herocallnum,
	};
});

handle(MSG_ID_LUCKYTANK, (account, { chooseindex = 0 }) => {
	const { roleinfo } = account.role;
	// chooseindex starts at 1. With 0 or a number past the list no hero is found, and the request
	// is refused before any points are spent.
	const chosen = ZhaoXianManager.getHeroArrByZhenYing(roleinfo.nowzhenying)[chooseindex - 1];
	if (!chosen) return REFUSED;
	if (!spend(account, `${ITEM_TYPE.LOTTERY_POINTS},0,${XINGYUNZHI_MAX};`)) return MSG_RESULT_YINYUAN.STARPOINTNOTENOUGH;
	grant(account, hero(chosen));
	return { starpoint: roleinfo.starpoint };
});
