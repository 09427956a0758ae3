import type { Node } from "#kit";

/** The pages of the mall. */
export const SHOP_PAGE = { ZHAOXIAN: 1, PROPS: 2, GIFTBAG: 3 } as const;

/** Where the mall opens. */
export const mallArgs = {
	/** A value of `SHOP_PAGE`. */
	CUR_MENU: SHOP_PAGE.ZHAOXIAN as number,
};

/** The mall gives a page its size, all the room between its tabs and the tab bar, before the page enters. */
export interface MallPage extends Node {
	/** The first time that it comes into sight in a visit. */
	open(): void;
}

declare module "#ui/framework/pages" {
	interface HostedPages {
		mall: MallPage;
	}
}

/** What `showBuyPropsLayer` buys, and with which money. */
export const SHOPCOST_TYPE = { MALLPROP: 1, TOWERSHOP: 2, TOWERREWARD: 3, MALLVIPGIFTBAG: 4, NEWSHOP: 5 } as const;

/** What `showBatchBuyPropsLayer` exchanges. */
export const BATCHBUY_TYPE = { SPRINGEXCHANGE: 1 } as const;
