/** The member shop: every week earns coupons, which are claimed in the week after it and buy its goods. */

import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { ShopManager } from "#model/shops/shop-manager";
import { VIPSHOP_ID } from "#model/shops/vip-shop-manager";
import {
	MSG_ID_VIPSHOP_INFO,
	MSG_ID_VIPSHOP_INFO_CHANGEREWARD,
	MSG_ID_VIPSHOP_INFO_GETCOUPON,
	MSG_RESULT_VIPSHOP,
} from "#msg/shops";
import { type Account, complete, everyDay, fill, withPlayer } from "../accounts";
import { clock, DAY } from "../clock";
import { did } from "../deeds";
import { grant, keep, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

/**
 * The weekly fields go stale when the week ends, so read them through the function membership,
 * which brings them up to date. The coupons don't depend on the week and may be read directly.
 */
interface Membership {
	coupons: number;
	/** When the running week ends. */
	until: number;
	/** Recharged in it. */
	paid: number;
	/** Null in the player's first week. */
	lastWeek: { coupons: number; isClaimed: boolean } | null;
	/** By row of `vipshop`. */
	exchanges: Record<string, number>;
}

declare module "../accounts" {
	interface Account {
		membership: Membership;
	}
}

const WEEK = 7 * DAY;
const FOR_EVERYBODY = 20;
const FOR_A_VIP_LEVEL = 30;

/**
 * At VIP level 0 this is 20, at level 3 it is 20 + 3 * 30 = 110.
 */
const forLevel = ({ role }: Account): number => FOR_EVERYBODY + FOR_A_VIP_LEVEL * role.roleinfo.vipLevel;

/** Weeks end with Sunday. */
function endOfWeek(): number {
	// getUTCDay gives 0 for Sunday, which has to count as day 7 for the subtraction below.
	const weekday = new Date(clock.today()).getUTCDay() || 7;
	// On a Wednesday, day 3, four days are added; on a Sunday none. This relies on midnight being
	// the one that closes the present day.
	return clock.midnight() + (7 - weekday) * DAY;
}

/** As it stands now: a week that is over has become the last one. A recharge earns a coupon for every yuan. */
export function membership(account: Account): Membership {
	const member = account.membership;
	// The week rolls over on first use after its end, not by a timer, so whoever needs its fields
	// has to come through here.
	if (member.until > clock.now()) return member;
	// What was paid counts only if the week that ended is the one just before this. After a longer
	// absence the last week was one without recharges, so it earns 0 for them.
	const paid = clock.now() < member.until + WEEK ? member.paid : 0;
	// The share for the VIP level uses the level at the moment of rolling over. At level 3 with
	// 128 paid that makes 110 + 128 = 238. Coupons of an older week that weren't claimed are
	// replaced.
	const lastWeek = { coupons: forLevel(account) + paid, isClaimed: false };
	// The object is changed in place, so references to it stay good; coupons and exchanges are
	// left as they were.
	return Object.assign(member, { until: endOfWeek(), paid: 0, lastWeek });
}

complete((account) => {
	// Fills in only what is missing, so an account that already has a membership keeps it.
	account.membership ??= { coupons: 0, until: endOfWeek(), paid: 0, lastWeek: null, exchanges: {} };
});
fill(({ membership }) => {
	Object.assign(membership, { coupons: 460, paid: 128, lastWeek: { coupons: 320, isClaimed: false } });
});
everyDay((account) => {
	const { exchanges } = membership(account);
	// Counts of the limit shop survive the day, so its limits run on; those of the other types are
	// deleted and start at 0 again.
	for (const { id, shoptype } of DataManager.getBaseVipShopInfoById.all())
		if (int(shoptype) !== VIPSHOP_ID.LIMITSHOP) delete exchanges[id];
});
// Tells the goods module where coupons are held, so that costs and rewards written as goods text
// can use them like other currencies. There is only one sort, hence the unused id.
keep(ITEM_TYPE.VIPCOUPON, {
	held: ({ membership }) => membership.coupons,
	add({ membership }, _id, count) {
		membership.coupons += count;
	},
});

const isOpen = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.VIPSHOP);

/**
 * Coupons and then 1 or 0 for claimed: "320;0" is a reward still waiting. In the first week the
 * text is empty.
 */
const lastWeekText = ({ lastWeek }: Membership): string =>
	lastWeek ? `${lastWeek.coupons};${Number(lastWeek.isClaimed)}` : "";
/**
 * Joining turns each inner pair into "id,count", so row 5 exchanged twice and row 9 once become
 * "5,2;9,1".
 */
const exchangesText = ({ exchanges }: Membership): string => Object.entries(exchanges).join(";");

handle(MSG_ID_VIPSHOP_INFO, (account) => {
	if (!isOpen(account)) return MSG_RESULT_VIPSHOP.LEVELNOTENOUGH;
	const member = membership(account);
	return {
		vipstamps: member.coupons,
		weekpay: member.paid,
		weekvipstamps: forLevel(account),
		weekpaystamps: member.paid,
		rewardtime: String(member.until),
		lastweekstr: lastWeekText(member),
		vipexchangestr: exchangesText(member),
	};
});

handle(MSG_ID_VIPSHOP_INFO_GETCOUPON, (account) => {
	if (!isOpen(account)) return MSG_RESULT_VIPSHOP.LEVELNOTENOUGH;
	const member = membership(account);
	if (!member.lastWeek) return REFUSED;
	if (member.lastWeek.isClaimed) return MSG_RESULT_VIPSHOP.HAVEGOT;
	// The mark is set together with the payment, and a second claim in the same week stops at the
	// line above. The next week brings a new, unclaimed entry.
	member.lastWeek.isClaimed = true;
	member.coupons += member.lastWeek.coupons;
	return { vipstamps: member.coupons, lastweekstr: lastWeekText(member) };
});

handle(MSG_ID_VIPSHOP_INFO_CHANGEREWARD, (account, { exchangeid = 0 }) => {
	if (!isOpen(account)) return MSG_RESULT_VIPSHOP.LEVELNOTENOUGH;
	const good = DataManager.getBaseVipShopInfoById(exchangeid);
	if (!good) return REFUSED;
	const member = membership(account);
	const made = member.exchanges[good.id] ?? 0;
	if (account.role.roleinfo.vipLevel < int(good.viplimit)) return MSG_RESULT_VIPSHOP.VIPNOTENOUGH;
	// Goods that the player has no more use for are refused with the same code as a used-up limit.
	// The question is about his possessions, so it is asked inside withPlayer.
	const isNeedless = withPlayer(account, () => ShopManager.isNeedless(good.rewardstr));
	if (isNeedless || made >= int(good.numlimit)) return MSG_RESULT_VIPSHOP.NOTIMES;
	// Spending comes last of the checks, so no refusal costs anything. Reward and count follow
	// only after it.
	if (!spend(account, good.coststr)) return MSG_RESULT_VIPSHOP.COSTNOTENOUGH;
	grant(account, good.rewardstr);
	// Counted under the row's id, the same key that the daily reset deletes.
	member.exchanges[good.id] = made + 1;
	did(account, "shopBuy");
	// member is the same object that the coupon keeper works on, so this balance already reflects
	// the exchange.
	return { vipexchangestr: exchangesText(member), vipstamps: member.coupons };
});
