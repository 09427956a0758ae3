import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { heldOf } from "#model/cost-test";
import { getItemByIdAndType, getItemsOf, type ItemRecord, itemType, type Thing } from "#model/items";
import { type CountedGood, mostToBuy, pricesOf } from "#model/shops/buy-count";
import { Msg_shop_buy } from "#msg/shops";
import type { ReplyCallback } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CountLayer } from "#ui/widgets/count-layer";

/** Hears of the purchase's reply, finishes it, and closes the dialog. */
interface BuyCountOwner {
	OnMsg: ReplyCallback<"2034">;
}

/** Of other kinds the dialog does not tell how many the player has. */
const COUNTED: readonly number[] = [ITEM_TYPE.ITEM, ITEM_TYPE.AWAKE_ITEM];

/** How many times one good of an exchange shop? It leaves refusing to the server, and stays until it is closed. */
export class ArmyGroupShopBuyProps extends CountLayer {
	propInfo: CountedGood | null = null;
	/** Of the last request. */
	buyNum = 1;

	/** What the last request bought. */
	get bought(): ItemRecord[] {
		const good = this.propInfo;
		return good
			? getItemsOf({ type: itemType(good.type), id: int(good.shopid), num: int(good.num) * this.buyNum })
			: [];
	}
	/** The kinds of what it cost. */
	get paidKinds(): number[] {
		return this.propInfo ? pricesOf(this.propInfo).map(({ type }) => type) : [];
	}

	open(good: CountedGood, owner: BuyCountOwner): void {
		this.propInfo = good;
		this.buyNum = 1;
		const type = itemType(good.type);
		this.ask(() => ({
			title: STRID.GMSLI,
			verb: STRID.GM,
			good: {
				item: getItemByIdAndType(type, good.shopid, good.num),
				owned: COUNTED.includes(type) ? makeStr(STRID.GGG, UI_Tools.getNumString(heldOf(type, int(good.shopid)))) : "",
				left: int(good.buytime) === -1 ? "" : makeStr(STRID.JRKGNC, good.leftTime ?? 0),
			},
			costs: (count): Thing[] => pricesOf(good).map((price) => ({ ...price, num: price.num * count })),
			bound: (wanted) => Math.max(1, Math.min(wanted, mostToBuy(good))),
			confirm: (count) => {
				this.buyNum = count;
				Msg_shop_buy.send(good.shoptype, good.position, count, (...reply) => owner.OnMsg(...reply));
				return false;
			},
		}));
	}
}
