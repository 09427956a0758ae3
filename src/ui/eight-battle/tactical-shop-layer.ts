/*
 * Sets up the exchange shop with a single tab, whose wares come from the shop manager for the
 * player's level. Each good passes through `pricesOf`, which settles what it costs, and `wareOf`,
 * which adds the purchase and decides whether it is open. A purchase sends the request, and its
 * reply hands over the gain and reports which kinds of currency were spent.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_tanzi_bazhen_webp } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { lackingOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { BROKEN_SPIRIT } from "#model/eight-battle/board";
import { getThingsByStr, type Thing } from "#model/items";
import { type ShopGood, ShopManager } from "#model/shops/shop-manager";
import { MSG_RESULT_PROPS } from "#msg/mall";
import { Msg_shop_buy } from "#msg/shops";
import { receive } from "#ui/framework/after-refresh";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { ExchangeShop } from "#ui/widgets/exchange-shop";
import { wareOfGood } from "#ui/widgets/shop-wares";
import type { Ware } from "#ui/widgets/ware-row";
import { onReply } from "#utils/replies";

const { TACTICAL } = ShopManager.SHOP_TYPE;
const SPIRIT = { type: ITEM_TYPE.ITEM, id: BROKEN_SPIRIT };
const ABOUT = 17;
const REFUSALS = { 0: STRID.GMASB, [MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.DHCSBZ };

/** The first price counts only in ingots, the second only in broken spirit. */
function pricesOf({ cost1, cost2 }: ShopGood): Thing[] {
	// Only the first thing in a cost string counts; whatever follows it is ignored.
	const first = (cost: string): Thing[] => getThingsByStr(cost).slice(0, 1);
	const ingots = first(cost1).filter(({ type }) => type === ITEM_TYPE.YUANBAO);
	const spirit = first(cost2).filter(({ type, id }) => type === SPIRIT.type && id === SPIRIT.id);
	// A price of 0 is dropped, so a good with 0 ingots and 30 spirit shows the spirit alone.
	return [...ingots, ...spirit].filter(({ num }) => num > 0);
}

/** Each tap buys one. */
function wareOf(good: ShopGood): Ware {
	const prices = pricesOf(good);
	const buy = (bought: () => void): void => {
		// Built in the form of a reward string: type 4, `shopid` 12 and `num` 2 give "4,12,2;".
		const gain = `${good.type},${good.shopid},${int(good.num)};`;
		// The kinds paid with are passed to `receive` next to the gain, since the purchase changes
		// the purse as well as the bag.
		const paid = prices.map(({ type }) => type);
		Msg_shop_buy.send(
			good.shoptype,
			good.position,
			1,
			onReply(() => receive(gain, bought, paid), REFUSALS),
		);
	};
	const ware = wareOfGood(good, buy, makeStr(STRID.JRKGNC, 0));
	// The shared ware is kept but for two points: the prices are those filtered above, and it is
	// open only while the player lacks none of them.
	return { ...ware, prices, isOpen: ware.isOpen && lackingOf(prices).length === 0 };
}

/** Gems for broken spirit. */
export class TacticalShopLayer extends ExchangeShop {
	constructor() {
		// A function and not a list, so level and stock are read anew whenever the shop asks for
		// its wares. It does not touch `this`, which is not available before `super`.
		const wares = (): Ware[] =>
			ShopManager.getShopInfoByTypeAndLimit(TACTICAL, DataManager.roleBaseInfo.level).map(wareOf);
		super({
			title: STRID.BAOSHISD,
			stall: bigImage_tanzi_bazhen_webp,
			topInfo: UI_TopInfoPanel.TYPE.DUP,
			about: DataManager.getBaseActivityTwelveDescInfoById(ABOUT)?.description ?? "",
			tabs: [{ id: TACTICAL, purse: [SPIRIT], wares }],
		});
	}
}
