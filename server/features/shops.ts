/** The exchange shops, whose goods never change; the rotating shops and the member shop have files of their own. */

import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARMYGROUP } from "#model/guild/kinds";
import { MAXNUMONCE } from "#model/mall/props-manager";
import { ShopManager } from "#model/shops/shop-manager";
import { MSG_RESULT_PROPS } from "#msg/mall";
import { MSG_ID_SHOP_BUY } from "#msg/shops";
import { everyDay, type PlayerRecord, withPlayer } from "../accounts";
import { did } from "../deeds";
import { goodsOf, grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";

/**
 * The buy handler returns this code for whichever progress falls short, tower stars and guild
 * level as well as the player's own level.
 */
const LEVEL_TOO_LOW = 22;
const { EXPED1, EXPED2, EXPED3, GROUP } = ShopManager.SHOP_TYPE;
const TOWER_SHOPS: readonly number[] = [EXPED1, EXPED2, EXPED3];

// The string holds how many of each good were bought, as the buy handler writes them. Emptying it
// drops those counts for the new day.
everyDay(({ role }) => {
	role.roleinfo.exchangegoods = "";
});

/** Whether the player has come as far as a good asks: in the tower, with the guild, or in level. */
function isReached(good: ConfigRow<"exchange_shop">, { roleinfo, roletower, guidinfo }: PlayerRecord): boolean {
	const shop = int(good.shoptype);
	// A good states its demand in either column, and the larger one counts: 0 and 30 ask for 30.
	// The fallback to 0 keeps a NaN out of `Math.max`, which would make every comparison below
	// false.
	const needs = Math.max(int(good.limit) || 0, int(good.levelimit) || 0);
	if (TOWER_SHOPS.includes(shop)) return roletower.maxStar >= needs;
	// Without a guild the level counts as 0, so only goods that ask for nothing pass.
	if (shop === GROUP) return (guidinfo?.Level ?? 0) >= needs;
	return roleinfo.level >= needs;
}

handle(MSG_ID_SHOP_BUY, (account, { position = 0, shoptype = 0, goodnum = 1 }) => {
	const { roleinfo } = account.role;
	const good = ShopManager.getGood(shoptype, position);
	if (!good || goodnum < 1 || goodnum > MAXNUMONCE) return REFUSED;
	if (int(good.shoptype) === GROUP && !account.role.guidinfo) return MSG_RESULT_ARMYGROUP.NO_GUILD;
	if (!isReached(good, account.role)) return LEVEL_TOO_LOW;
	// Both numbers are read before anything is paid; `bought` is needed again below for the new
	// entry.
	const { bought, left } = withPlayer(account, () => ({
		bought: DataManager.roleBaseInfo.getBoughtCountByShopTypeAndPos(shoptype, position),
		left: ShopManager.getLeftOf(good),
	}));
	if (goodnum > left) return MSG_RESULT_PROPS.MAXBUYTIMES;
	// Both costs go into one `spend`, so a single answer decides the purchase, and the goods are
	// granted only after it.
	const costs = [good.cost1, good.cost2].flatMap(goodsOf);
	if (!spend(account, rewardString(costs, goodnum))) return REFUSED;
	grant(account, `${good.type},${good.shopid},${int(good.num) * goodnum};`);
	did(account, "shopBuy", goodnum);
	// An entry reads position, count, shop. The old entry of this good is left out and a new one
	// put at the end, so each good keeps one: after 2 more of a good bought 4 times, "3,4,1"
	// becomes "3,6,1".
	const others = entries(roleinfo.exchangegoods).filter((entry) => {
		const [place, , shop] = entry.split(",");
		return int(place) !== position || int(shop) !== shoptype;
	});
	roleinfo.exchangegoods = [...others, `${position},${bought + goodnum},${shoptype}`].join(";");
	return {};
});
