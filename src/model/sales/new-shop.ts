/** A shop that opens for a few days, with the goods that the server names. */
import type { response2478 } from "#cfg/messages.gen";
import { perAccount } from "#model/per-account";
import { boughtOutLast } from "./tiered-sale";

function read({ state = 0, startime = 0, endtime = 0, shopinfo = [] }: Partial<response2478>) {
	// Of a buycount of 10 with a roleBuyCount of 4, 6 are left.
	const goods = shopinfo.map(({ shopId = 0, item = "", price = 0, buycount = 0, roleBuyCount = 0, viplimit = 0 }) => {
		return { shopId, item, price, viplimit, buycount, roleBuyCount, leftCount: buycount - roleBuyCount };
	});
	// By id first, since boughtOutLast only moves the bought-out goods behind the others.
	goods.sort((one, other) => one.shopId - other.shopId);
	return { isRunning: state !== 0, startime, endtime, goods: boughtOutLast(goods) };
}

export type ShopGood = ReturnType<typeof read>["goods"][number];

export const newShop = perAccount(() => read({}));

/**
 * It replaces every field within the account's object, so a reply without shopinfo leaves no
 * goods.
 */
export const readNewShop = (reply: Partial<response2478>): void => void Object.assign(newShop(), read(reply));
