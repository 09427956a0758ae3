/** What is paid for, and what it brings. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import { MONTH, monthCardOf } from "#model/activity/every-day";
import { DataManager } from "#model/data-manager";
import { MSG_AWARD_YUEKA, MSG_CHONGZHI, MSG_ID_GET_BUY_INFO, MSG_RESULT_CHONGZHI } from "#msg/recharge";
import { type Account, complete, everyDay, fill } from "../accounts";
import { grant } from "../goods";
import { handle, REFUSED } from "../handlers";
import { notePayment } from "../ledger";
import { noteRechargeDay } from "./activity-series";
import { membership } from "./shops-member";

declare module "../accounts" {
	interface Account {
		/** What was paid today, price by price. */
		paidToday: number[];
		/** Before, a month card counted the days that were claimed, and not the one that waits. */
		cardsCountDays: true;
	}
}

/** The small and the big month card: their products, and where the record holds them. */
const CARDS = [
	{ product: 8, field: "monthopenstr1" },
	{ product: 9, field: "monthopenstr2" },
] as const;
const cardText = (day: number, isClaimed: boolean): string => `${MONTH}:${day}:${Number(isClaimed)}`;

complete((account) => {
	account.paidToday ??= [];
	const { roleinfo } = account.role;
	for (const { field } of account.cardsCountDays ? [] : CARDS) {
		const card = monthCardOf(roleinfo[field]);
		if (card && !card.isClaimed) roleinfo[field] = cardText(card.day + 1, false);
	}
	account.cardsCountDays = true;
});
fill(({ role: { roleinfo } }) => {
	Object.assign(roleinfo, { payInfo: "20;100", monthopenstr1: "30:5:0", monthopenstr2: "30:11:1" });
});

export const rechargeRules = {
	/** Credits what players of the game's own channel ask for, without money. GAME_DIRECT_RECHARGE=off closes it. */
	direct: process.env["GAME_DIRECT_RECHARGE"] !== "off",
};

const MONTH_CARD = 2;

/** The first purchase of each amount brings more. */
export function credit(account: Account, product: ConfigRow<"pay">): void {
	const { roleinfo } = account.role;
	const ingots = int(product.zhanshi);
	grant(account, `${ITEM_TYPE.VIPEXP},0,${ingots};`);
	roleinfo.ispay = 1;
	roleinfo.ispayreward ||= 1;
	notePayment(account, { money: int(product.RMB), ingots, isMonthCard: int(product.leixing) === MONTH_CARD });
	noteRechargeDay(account);
	account.paidToday.push(int(product.RMB));
	membership(account).paid += int(product.RMB);
	if (int(product.leixing) === MONTH_CARD) {
		grant(account, `${ITEM_TYPE.YUANBAO},0,${ingots};`);
		renew(account, product);
		return;
	}
	grant(account, `${ITEM_TYPE.YUANBAO},0,${ingots + int(product.ewai)};`);
	const bought = entries(roleinfo.payInfo);
	if (bought.includes(product.ewai)) return;
	grant(account, product.shouchong);
	roleinfo.payInfo = [...bought, product.ewai].join(";");
}

// ---- month cards

/** A card that still runs gets its days on top of those that are left. */
function renew({ role: { roleinfo } }: Account, { id }: ConfigRow<"pay">): void {
	const card = CARDS.find(({ product }) => product === int(id));
	if (!card) return;
	const running = monthCardOf(roleinfo[card.field]);
	roleinfo[card.field] = running ? cardText(running.day - MONTH, running.isClaimed) : cardText(1, false);
}

everyDay((account) => {
	const { roleinfo } = account.role;
	account.paidToday = [];
	for (const { field } of CARDS) {
		const card = monthCardOf(roleinfo[field]);
		// A day that was not claimed is not lost.
		if (card?.isClaimed) roleinfo[field] = card.daysLeft > 0 ? cardText(card.day + 1, false) : "";
	}
});

handle(MSG_AWARD_YUEKA, (account, { type = 0 }) => {
	const { roleinfo } = account.role;
	const kind = CARDS[type - 1];
	if (!kind) return REFUSED;
	const card = monthCardOf(roleinfo[kind.field]);
	if (card?.isClaimed !== false) return REFUSED;
	roleinfo[kind.field] = cardText(card.day, true);
	grant(account, `${ITEM_TYPE.YUANBAO},0,${DataManager.getBaseChongZhiInfoById(kind.product)?.yueka};`);
	return { smallcard: roleinfo.monthopenstr1, bigcard: roleinfo.monthopenstr2 };
});

// ---- without a store

handle(MSG_CHONGZHI, (account, { money, type }) => {
	if (!rechargeRules.direct) return MSG_RESULT_CHONGZHI.NOTOPEN;
	const products = DataManager.getBaseChongZhiInfoById.all();
	const product = products.find(({ RMB, leixing }) => int(RMB) === money && int(leixing) === type);
	if (!product) return MSG_RESULT_CHONGZHI.WRONGMONEY;
	credit(account, product);
	const { vipLevel: viplevel, vipexp } = account.role.roleinfo;
	return { viplevel, vipexp };
});

handle(MSG_ID_GET_BUY_INFO, ({ paidToday }) => {
	const times = (price: number): number => paidToday.filter((paid) => paid === price).length;
	return { sixyuanCount: times(6), thirtyyuanCount: times(30) };
});
