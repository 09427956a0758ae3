/** The mall, its VIP gift bags, and the exchange shops. */

import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { PropsManager } from "#model/mall/props-manager";
import { MSG_RESULT_PROPS } from "#msg/shop";
import { everyDay, type PlayerRecord, withPlayer } from "./accounts";
import { did } from "./deeds";
import { goodsOf, grant, rewardString, spend } from "./goods";
import { handle, REFUSED } from "./handlers";

const MOST_AT_ONCE = 500;
/**
 * NaN fails both comparisons, so it is refused like 0 or 501.
 */
const isCount = (count: number): boolean => count >= 1 && count <= MOST_AT_ONCE;

// Both texts hold the counts that the limits are checked against, so emptying them lets everybody
// buy afresh. The VIP bags' list is left alone here: a bag bought once stays bought.
everyDay(({ role }) => {
	role.rolevipinfo.ItembuyInfo = "";
	role.roleinfo.exchangegoods = "";
});

// PropsManager is given no account, so all its answers are gathered in one go inside withPlayer.
// Goods are granted and the count written only after spend has succeeded.
handle("2033", (account, { shoptype = 0, shopid = 0, shopnum = 0 }) => {
	const { roleinfo, rolevipinfo } = account.role;
	const { onSale, bought, limit, cost } = withPlayer(account, () => {
		const bought = PropsManager.getHaveBuyPropsTimes(shopid);
		return {
			onSale: PropsManager.getSellPropsList().some((good) => same(good.shopid, shopid) && same(good.type, shoptype)),
			bought,
			limit: PropsManager.getPropAllCanBuyNum(roleinfo.vipLevel, shopid),
			cost: isCount(shopnum) ? PropsManager.getPropsCostWithNum(shopid, bought, shopnum) : 0,
		};
	});
	// Must come before spend: a count out of range was given a cost of 0 above.
	if (!onSale || !isCount(shopnum)) return REFUSED;
	// -1 stands for no limit. With a limit of 10 and 8 bought, 2 more pass and 3 don't.
	if (limit !== -1 && bought + shopnum > limit) return MSG_RESULT_PROPS.MAXBUYTIMES;
	if (!spend(account, `${ITEM_TYPE.YUANBAO},0,${cost};`)) return MSG_RESULT_PROPS.DIAMONDNOTENOUGH;
	grant(account, `${shoptype},${shopid},${shopnum};`);
	did(account, "mallBuy", shopnum);
	// The good's old entry makes way for one with the new total: "5,2" and three more become
	// "5,5". The comma in the prefix keeps 5 from also removing the entry of 51.
	const others = entries(rolevipinfo.ItembuyInfo).filter((entry) => !entry.startsWith(`${shopid},`));
	rolevipinfo.ItembuyInfo = `${[...others, `${shopid},${bought + shopnum}`].join(";")};`;
	return { ingot: roleinfo.ingot, itembuyinfo: rolevipinfo.ItembuyInfo };
});

handle("2036", (account, { goodid = 0 }) => {
	const { roleinfo } = account.role;
	const bag = DataManager.getBaseVipGiftBagInfoById.all().find((one) => int(one.itemid) === goodid);
	if (!bag) return REFUSED;
	const bought = entries(roleinfo.giftvipbuyinfo);
	// Each bag is sold once: its itemid in giftvipbuyinfo is the whole record, without a count.
	if (bought.includes(bag.itemid)) return MSG_RESULT_PROPS.HAVEBUY;
	if (roleinfo.vipLevel < int(bag.viplimit)) return MSG_RESULT_PROPS.VIPNOTENOUGH;
	if (!spend(account, `${ITEM_TYPE.YUANBAO},0,${bag.endprice};`)) return MSG_RESULT_PROPS.DIAMONDNOTENOUGH;
	grant(account, `${ITEM_TYPE.ITEM},${goodid},1;`);
	roleinfo.giftvipbuyinfo = [...bought, bag.itemid].join(";");
	return { giftbuyInfo: roleinfo.giftvipbuyinfo };
});

// ---- exchange shops

const LEVEL_TOO_LOW = 22;
const TOWER_SHOPS = [3, 4, 5];
const GUILD_SHOP = 7;
const FORMATION_SHOP = 9;

/** Whether the player has come as far as a good asks: in the tower, with the guild, or in level. */
function isReached(good: ConfigRow<"exchange_shop">, { roleinfo, roletower, guidinfo }: PlayerRecord): boolean {
	const shop = int(good.shoptype);
	// The larger of the two columns decides: 15 and 0 ask for 15. A NaN becomes 0, as Math.max
	// would pass it on and no comparison would hold.
	const needs = Math.max(int(good.limit) || 0, int(good.levelimit) || 0);
	if (TOWER_SHOPS.includes(shop)) return roletower.maxStar >= needs;
	// Without a guild the level counts as 0, which reaches only goods that ask for nothing.
	if (shop === GUILD_SHOP) return (guidinfo?.Level ?? 0) >= needs;
	// Shops not named above have no condition, whatever the columns hold.
	return shop !== FORMATION_SHOP || roleinfo.level >= needs;
}

handle("2034", (account, { position = 0, shoptype = 0, goodnum = 1 }) => {
	const { roleinfo } = account.role;
	const good = DataManager.getExchangeShopItemById
		.all()
		.find((one) => int(one.shoptype) === shoptype && int(one.position) === position);
	if (!good || !isCount(goodnum)) return REFUSED;
	if (!isReached(good, account.role)) return LEVEL_TOO_LOW;
	const bought = withPlayer(account, () => DataManager.roleBaseInfo.getBoughtCountByShopTypeAndPos(shoptype, position));
	if (int(good.buytime) !== -1 && bought + goodnum > int(good.buytime)) return MSG_RESULT_PROPS.MAXBUYTIMES;
	// Both costs go into one spend, so a single answer decides about the two.
	const costs = [good.cost1, good.cost2].flatMap(goodsOf);
	if (!spend(account, rewardString(costs, goodnum))) return REFUSED;
	grant(account, `${good.type},${good.shopid},${int(good.num) * goodnum};`);
	// Entries read position, count, shop. Positions repeat between shops, so both must match: one
	// more at position 3 of shop 7 turns "3,2,7" into "3,3,7" and leaves "3,2,4" alone.
	const others = entries(roleinfo.exchangegoods).filter((entry) => {
		const [place, , shop] = entry.split(",");
		return int(place) !== position || int(shop) !== shoptype;
	});
	roleinfo.exchangegoods = [...others, `${position},${bought + goodnum},${shoptype}`].join(";");
	return {};
});
