/** The goods of the exchange shops. */
import type { RowId } from "#cfg/table";
import { pending } from "#model/pending";

export const ShopManager = {
	/** How much essence a good costs beside its main price; null for none. */
	getCost2ByTypeAndPos: (_shopType: RowId, _position: RowId): string | null =>
		pending("ShopManager.getCost2ByTypeAndPos", null),
};
