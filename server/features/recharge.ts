/** What is paid for, and what it brings. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_CHONGZHI } from "#msg/recharge";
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
	}
}
complete((account) => {
	account.paidToday ??= [];
});
fill(({ role: { roleinfo } }) => {
	Object.assign(roleinfo, { payInfo: "20;100", monthopenstr1: "30:4:0", monthopenstr2: "30:11:1" });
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

// ---- month cards: "30:2:1" has 30 days, 2 of them claimed, today's among them; "" is none

const DAYS = 30;
/** The small and the big one: their products, and where the record holds them. */
const CARDS = [
	{ product: 8, field: "monthopenstr1" },
	{ product: 9, field: "monthopenstr2" },
] as const;

const cardOf = (text: string): { claimed: number; today: number } | null => {
	const [, claimed = "", today = ""] = text.split(":");
	return today === "" ? null : { claimed: int(claimed), today: int(today) };
};

/** A card that still runs gets its days on top of those that are left. */
function renew({ role: { roleinfo } }: Account, { id }: ConfigRow<"pay">): void {
	const card = CARDS.find(({ product }) => product === int(id));
	if (!card) return;
	const running = cardOf(roleinfo[card.field]);
	roleinfo[card.field] = running ? `${DAYS}:${running.claimed - DAYS}:${running.today}` : `${DAYS}:0:0`;
}

everyDay((account) => {
	const { roleinfo } = account.role;
	account.paidToday = [];
	for (const { field } of CARDS) {
		const card = cardOf(roleinfo[field]);
		if (card) roleinfo[field] = card.claimed < DAYS ? `${DAYS}:${card.claimed}:0` : "";
	}
});

handle("3009", (account, { type = 0 }) => {
	const { roleinfo } = account.role;
	const kind = CARDS[type - 1];
	if (!kind) return REFUSED;
	const card = cardOf(roleinfo[kind.field]);
	if (card?.today !== 0) return REFUSED;
	roleinfo[kind.field] = `${DAYS}:${card.claimed + 1}:1`;
	grant(account, `${ITEM_TYPE.YUANBAO},0,${DataManager.getBaseChongZhiInfoById(kind.product)?.yueka};`);
	return { smallcard: roleinfo.monthopenstr1, bigcard: roleinfo.monthopenstr2 };
});

// ---- without a store

handle("3101", (account, { money, type }) => {
	if (!rechargeRules.direct) return MSG_RESULT_CHONGZHI.NOTOPEN;
	const products = DataManager.getBaseChongZhiInfoById.all();
	const product = products.find(({ RMB, leixing }) => int(RMB) === money && int(leixing) === type);
	if (!product) return MSG_RESULT_CHONGZHI.WRONGMONEY;
	credit(account, product);
	const { vipLevel: viplevel, vipexp } = account.role.roleinfo;
	return { viplevel, vipexp };
});

handle("3104", ({ paidToday }) => {
	const times = (price: number): number => paidToday.filter((paid) => paid === price).length;
	return { sixyuanCount: times(6), thirtyyuanCount: times(30) };
});
