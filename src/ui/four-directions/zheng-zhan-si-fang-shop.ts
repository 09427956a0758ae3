/*
 * Fills an exchange shop with the goods of `FourDirections`. Each good becomes a ware with its
 * award, prices, stock note and buy action, and both the note and whether it is open are worked
 * out from the last `serverInfo`. A purchase sends the good's id; its reply goes through the
 * message's `recv` first, and then the award is fetched into the player record. Progress heard
 * while the shop is open draws it anew.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { bigImage_tanzi_sifang_webp } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { listen } from "#kit";
import { DataManager } from "#model/data-manager";
import { CHAMPION_SEAL, FourDirections, type Good } from "#model/four-directions/four-directions";
import { getItemByStr, getThingsByStr, getTypeListByStr } from "#model/items";
import { MSG_RESULT_ZHENGZHAN, MSG_zhengzhan_info, MSG_zhengzhan_shop } from "#msg/four-directions";
import { receive } from "#ui/framework/after-refresh";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { ExchangeShop } from "#ui/widgets/exchange-shop";
import type { Ware } from "#ui/widgets/ware-row";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { askForProgress, PROGRESS_HEARD } from "./progress";

const DESCRIPTION = 15;
const PURSE = [
	{ type: ITEM_TYPE.ITEM, id: CHAMPION_SEAL },
	{ type: ITEM_TYPE.PRESTIGE, id: 0 },
	{ type: ITEM_TYPE.FAME, id: 0 },
];
const REFUSALS = {
	[MSG_RESULT_ZHENGZHAN.NO_TIMES]: STRID.DHCSBZ,
	[MSG_RESULT_ZHENGZHAN.HAVE_GOT]: STRID.NYJLQG,
	[MSG_RESULT_ZHENGZHAN.TOO_POOR]: STRID.DJUBZ,
};

function exchange({ id, item, award }: Good, bought: () => void): void {
	const onExchanged = onReply<"2452">((reply) => {
		MSG_zhengzhan_shop.recv(reply);
		// The kinds of the price go along so that the refresh covers what was paid as well as what
		// was won. `bought` runs even when that refresh fails, but not once another player has
		// logged in.
		receive(award, bought, getTypeListByStr(item));
	}, REFUSALS);
	MSG_zhengzhan_shop.send(id, onExchanged);
}

function wareOf(good: Good): Ware {
	const { shopInfo } = MSG_zhengzhan_info.serverInfo;
	// With 2 left of a `time` of 5 the note carries "2/5"; at 0 a fixed text takes its place.
	const left = FourDirections.leftOf(good, shopInfo);
	return {
		item: getItemByStr(good.award),
		prices: getThingsByStr(good.item),
		note: left > 0 ? makeStr(STRID.JRKGNC, `${left}/${good.time}`) : STRID.YSHOUQ,
		isOpen: FourDirections.canExchange(good, shopInfo),
		verb: STRID.ZZDUIHUAN,
		buy: (bought) => exchange(good, bought),
	};
}

/** It goes by what the field before it has heard. */
export class ZhengZhanSiFangShop extends ExchangeShop {
	constructor() {
		// `wares` is a function, so the goods are mapped when it is called and not when the shop
		// is built.
		super({
			title: STRID.ZZSHANGD,
			stall: bigImage_tanzi_sifang_webp,
			topInfo: UI_TopInfoPanel.TYPE.EQUIP,
			about: DataManager.getBaseActivityTwelveDescInfoById(DESCRIPTION)?.description,
			tabs: [{ id: 1, purse: PURSE, wares: () => FourDirections.goods().map(wareOf) }],
		});
		keepAsking(this, askForProgress).whenCaughtUp();
		listen(this, PROGRESS_HEARD, () => this.redraw());
	}
}
