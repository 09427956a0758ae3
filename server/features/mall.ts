/** The mall and its VIP gift bags. */

import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { MAXNUMONCE, PropsManager } from "#model/mall/props-manager";
import { MSG_ID_PROPS, MSG_ID_VIPGIFTBAG, MSG_RESULT_PROPS } from "#msg/mall";
import { everyDay, withPlayer } from "../accounts";
import { did } from "../deeds";
import { grant, payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";

everyDay(({ role }) => {
	// Counts of bought goods last a day. The bought gift bags in `giftvipbuyinfo` are not cleared
	// here, so each of those is sold once.
	role.rolevipinfo.ItembuyInfo = "";
});

handle(MSG_ID_PROPS, (account, { shoptype = 0, shopid = 0, shopnum = 0 }) => {
	const { roleinfo, rolevipinfo } = account.role;
	if (shopnum < 1 || shopnum > MAXNUMONCE) return REFUSED;
	// All four are read before anything is paid. The price depends on how many were bought before,
	// and `bought` is needed again below for the new count.
	const { onSale, bought, left, cost } = withPlayer(account, () => {
		const bought = PropsManager.getHaveBuyPropsTimes(shopid);
		return {
			onSale: PropsManager.getSellPropsList().some((good) => same(good.shopid, shopid) && same(good.type, shoptype)),
			bought,
			left: PropsManager.getLeftToday(shopid),
			cost: PropsManager.getPropsCostWithNum(shopid, bought, shopnum),
		};
	});
	if (!onSale) return REFUSED;
	if (shopnum > left) return MSG_RESULT_PROPS.MAXBUYTIMES;
	// Payment is the last check, so that no ingots are gone when an earlier one refuses.
	if (!payIngots(account, cost)) return MSG_RESULT_PROPS.DIAMONDNOTENOUGH;
	const { type, id, num } = PropsManager.getPurchase(shoptype, shopid, shopnum);
	grant(account, `${type},${id},${num};`);
	did(account, "mallBuy", shopnum);
	// Replaces the entry of this good: with `5,2;9,1;`, buying three of good 5 gives `9,1;5,5;`.
	// The comma in the prefix keeps good 5 from matching an entry of good 55.
	const others = entries(rolevipinfo.ItembuyInfo).filter((entry) => !entry.startsWith(`${shopid},`));
	rolevipinfo.ItembuyInfo = `${[...others, `${shopid},${bought + shopnum}`].join(";")};`;
	return { ingot: roleinfo.ingot, itembuyinfo: rolevipinfo.ItembuyInfo };
});

handle(MSG_ID_VIPGIFTBAG, (account, { goodid = 0 }) => {
	const { roleinfo } = account.role;
	const bag = DataManager.getBaseVipGiftBagInfoById.all().find((one) => int(one.itemid) === goodid);
	if (!bag) return REFUSED;
	const bought = entries(roleinfo.giftvipbuyinfo);
	// The bag's id is kept as the table writes it, and both this check and the new entry below use
	// that form.
	if (bought.includes(bag.itemid)) return MSG_RESULT_PROPS.HAVEBUY;
	if (roleinfo.vipLevel < int(bag.viplimit)) return MSG_RESULT_PROPS.VIPNOTENOUGH;
	if (!payIngots(account, bag.endprice)) return MSG_RESULT_PROPS.DIAMONDNOTENOUGH;
	grant(account, `${ITEM_TYPE.ITEM},${goodid},1;`);
	did(account, "mallBuy");
	roleinfo.giftvipbuyinfo = [...bought, bag.itemid].join(";");
	return { giftbuyInfo: roleinfo.giftvipbuyinfo };
});
