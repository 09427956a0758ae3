/** The terrace's mystery shop: it sells what the player's boxes have turned up, each good once. */
import { ITEM_TYPE } from "#cfg/item-type";
import { PropsManager } from "#model/mall/props-manager";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import {
	MSG_ID_BRONZEPEACOCKTERRACE_SHOP,
	MSG_ID_BRONZEPEACOCKTERRACE_SHOPINFO,
	MSG_RESULT_BRONZEPEACOCKTERRACE,
} from "#msg/terrace";
import { type Account, complete, everyDay, fill, newId } from "../accounts";
import { type Chance, draw, luck, seeded } from "../chance";
import { grant, payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";

interface Offer {
	uid: string;
	itemId: number;
	count: number;
	/** Of the mall's lowest price. */
	percent: number;
	price: number;
	isBought: boolean;
}

declare module "../accounts" {
	interface Account {
		terraceOffers: Offer[];
	}
}

/** Goods of the mall, whose limits have the ids of their items, and how many make an offer. */
export const WARES = [
	[VIPLIMIT_TYPE.JINLONGTANK, 2],
	[VIPLIMIT_TYPE.JINGLIDAN, 2],
	[VIPLIMIT_TYPE.ZHAUNGBEIXIANG_HONG, 1],
	[VIPLIMIT_TYPE.ZHUANGBEIXIANG_CHENG, 1],
	[VIPLIMIT_TYPE.BAOWUXIANG_CHENG, 1],
	[VIPLIMIT_TYPE.JINGLIANSHI_JIPIN, 3],
	[VIPLIMIT_TYPE.SHIZHUANGJINGHUA, 1],
] as const;
export const PERCENTS = [50, 60, 70, 80];
/** Three pages; the oldest give way. */
const MOST_OFFERS = 27;

const entryOf = ({ uid, itemId, count, percent, price, isBought }: Offer): string =>
	[uid, ITEM_TYPE.ITEM, itemId, count, percent, price, Number(isBought)].join();
const goodsOf = ({ terraceOffers }: Account) => ({
	mysterygoods: terraceOffers.map((offer) => `${entryOf(offer)};`).join(""),
});

/** Lays a new good into the shop, and gives its entry. */
export function turnUpOffer(account: Account, chance: Chance = luck.roll): string {
	const [[itemId, count] = WARES[0]] = draw(WARES, 1, chance);
	const [percent = 100] = draw(PERCENTS, 1, chance);
	const price = Math.round((PropsManager.getPropPrice(itemId, 1) * count * percent) / 100);
	const offer = { uid: newId(account), itemId, count, percent, price, isBought: false };
	account.terraceOffers = [...account.terraceOffers, offer].slice(-MOST_OFFERS);
	return entryOf(offer);
}

complete((account) => {
	account.terraceOffers ??= [];
});
fill((account) => {
	for (let n = 0; n < 11; n++) turnUpOffer(account, seeded(`offer ${n}`));
	(account.terraceOffers[1] as Offer).isBought = true;
});
everyDay((account) => {
	account.terraceOffers = account.terraceOffers.filter(({ isBought }) => !isBought);
});

handle(MSG_ID_BRONZEPEACOCKTERRACE_SHOPINFO, goodsOf);

handle(MSG_ID_BRONZEPEACOCKTERRACE_SHOP, (account, { gooduid }) => {
	const offer = account.terraceOffers.find(({ uid }) => uid === gooduid);
	if (!offer || offer.isBought) return REFUSED;
	if (!payIngots(account, offer.price)) return MSG_RESULT_BRONZEPEACOCKTERRACE.DIAMONDNOTENOUGH;
	offer.isBought = true;
	grant(account, `${ITEM_TYPE.ITEM},${offer.itemId},${offer.count};`);
	return goodsOf(account);
});
