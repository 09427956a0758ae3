/** What the player's next draw of a kind takes. The page, the pop-ups, the reveal and the local server all ask here. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { serverNow } from "#model/session";
import { draws, FULL_PRICE, MSG_YINYUAN_TYPE, RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { ZhaoXianManager } from "./zhao-xian-manager";

const { ZHANJIANG_ONE, ZHANJIANG_TEN, SHENJIANG_ONE, SHENJIANG_TEN, ZHENYING_ONE } = MSG_YINYUAN_TYPE;

export interface DrawPrice {
	type: typeof ITEM_TYPE.ITEM | typeof ITEM_TYPE.YUANBAO;
	/** Of the token; 0 for ingots. */
	id: number;
	/** A discount may leave a fraction. */
	amount: number;
	held: number;
	isDiscounted: boolean;
}

const costOf = (kind: number, place = 0): number => int(draws.getZhaoXianInfoByType(kind).costNumArr?.[place]);

function inTokens(id: number, amount: number): DrawPrice {
	const held = DataManager.roleBaseInfo.getItemNumByItemId(id);
	return { type: ITEM_TYPE.ITEM, id, amount, held, isDiscounted: false };
}

/** The part of the full price that is asked, in tenths. */
function tenthsOf(kind: number): number {
	const { discountsj, iselevenopen } = DataManager.roleBaseInfo;
	if (kind === SHENJIANG_ONE) return discountsj;
	return kind === SHENJIANG_TEN && iselevenopen ? FULL_PRICE / 2 : FULL_PRICE;
}

export function ingotPriceOf(kind: number): DrawPrice {
	const tenths = tenthsOf(kind);
	const amount = (costOf(kind) * tenths) / FULL_PRICE;
	const held = DataManager.roleBaseInfo.ingot;
	return { type: ITEM_TYPE.YUANBAO, id: 0, amount, held, isDiscounted: tenths !== FULL_PRICE };
}

export const canPay = ({ held, amount }: DrawPrice): boolean => held >= amount;

/** When the draw is not free. A senior token goes before ingots, but pays for single draws alone. */
export function priceOf(kind: number): DrawPrice {
	if (kind === ZHANJIANG_ONE || kind === ZHANJIANG_TEN) return inTokens(RECRUIT_TOKEN, costOf(kind));
	const token = kind === SHENJIANG_ONE ? inTokens(SENIOR_RECRUIT_TOKEN, costOf(kind, 1)) : null;
	return token && canPay(token) ? token : ingotPriceOf(kind);
}

/** By the same marks of the player record that light the red dots. */
export function isFree(kind: number): boolean {
	const role = DataManager.roleBaseInfo;
	if (kind === ZHANJIANG_ONE) return role.isFreeZhanjiang;
	if (kind === SHENJIANG_ONE) return role.isFreeShenjiang;
	return kind === ZHENYING_ONE && role.Freezynum > 0;
}

/** Today's free common draws. */
export function freeCommonDraws(): { left: number; all: number } {
	const all = int(draws.getZhaoXianInfoByType(ZHANJIANG_ONE).freeTimes ?? 0);
	return { left: Math.max(0, all - DataManager.roleBaseInfo.Freezjnum), all };
}

export const campDrawsLeft = (): number =>
	Math.max(0, int(draws.getZhaoXianInfoByType(ZHENYING_ONE).MaxTimes ?? 0) - DataManager.roleBaseInfo.Dayzynum);

/** How many common or senior draws of a kind the server still sells today. Only it holds the player to that. */
export function drawsLeft(kind: number): number {
	const { heroManorOne, heroManorTen } = DataManager.roleBaseInfo;
	const { ONCE, TEN } = ZhaoXianManager.LIMITNUM;
	if (kind === SHENJIANG_ONE) return Math.max(0, ONCE - heroManorOne);
	return kind === SHENJIANG_TEN ? Math.max(0, TEN - heroManorTen) : Number.POSITIVE_INFINITY;
}

/** Milliseconds until a moment of the server's clock. */
export const timeUntil = (due: number): number => due - serverNow();
