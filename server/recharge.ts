/** What a paid product brings. */
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import type { Account } from "./accounts";
import { grant } from "./goods";

const MONTH_CARD = 2;
const SMALL_CARD = 8;
/** A card's days, those that were claimed, and whether today's ingots were. */
const NEW_CARD = "30:0:0";

/** The first purchase of each amount brings more. */
export function credit(account: Account, product: ConfigRow<"pay">): void {
	const { roleinfo } = account.role;
	const ingots = int(product.zhanshi);
	grant(account, `${ITEM_TYPE.VIPEXP},0,${ingots};`);
	roleinfo.ispay = 1;
	roleinfo.ispayreward ||= 1;
	if (int(product.leixing) === MONTH_CARD) {
		grant(account, `${ITEM_TYPE.YUANBAO},0,${ingots};`);
		roleinfo[int(product.id) === SMALL_CARD ? "monthopenstr1" : "monthopenstr2"] = NEW_CARD;
		return;
	}
	grant(account, `${ITEM_TYPE.YUANBAO},0,${ingots + int(product.ewai)};`);
	const bought = entries(roleinfo.payInfo);
	if (bought.includes(product.ewai)) return;
	grant(account, product.shouchong);
	roleinfo.payInfo = [...bought, product.ewai].join(";");
}
