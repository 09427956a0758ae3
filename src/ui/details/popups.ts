/*
 * Adds the detail pop-ups to the top layer, each as a pair of methods that show and remove it. A
 * dispatcher on the same host picks the pop-up by the type of the thing. All of it is registered
 * when the module is imported.
 */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import type { RowId } from "#cfg/table";
import { definePairs, extendHost, type PairsOf, pair, type TopLayer } from "#ui/framework/top-layer";
import type { ShownType } from "./detail-tabs";
import { ItemDetailInfo } from "./item-detail-info";
import { PathDetailIndependent } from "./path-detail-independent";
import { TopDetailInfo } from "./top-detail-info";

const details = {
	detailInfo: pair("showDetailInfo", "removeDetailInfo", TopDetailInfo, {
		retained: true,
		sample: () => [ITEM_TYPE.TANK, 80003],
	}),
	itemDetailInfoLayer: pair("showItemDetailInfoLayer", "removeItemDetailInfoLayer", ItemDetailInfo, {
		sample: () => [ITEM_TYPE.ITEM, 70021],
		samples: { rune: () => [ITEM_TYPE.RUNE_PIECE, 122011] },
	}),
	pathDetailIndependent: pair("showPathDetailIndependent", "removePathDetailIndependent", PathDetailIndependent, {
		sample: () => [ITEM_TYPE.TANK_PIECE, 280004],
	}),
};
definePairs(details);

/** Runes have an item pop-up besides, and open this one where they are looked at more closely. */
const DETAILED: readonly ItemType[] = [
	ITEM_TYPE.TANK,
	ITEM_TYPE.EQUIP,
	ITEM_TYPE.TREASURE,
	ITEM_TYPE.TANK_PIECE,
	ITEM_TYPE.EQUIP_PIECE,
	ITEM_TYPE.TREASURE_PIECE,
];
/**
 * False for runes, although ShownType includes them, so the dispatcher sends them to the item
 * pop-up.
 */
const isDetailed = (type: ItemType): type is ShownType => DETAILED.includes(type);

const dispatcher = {
	/** Tells what a thing is, in the pop-up that knows its kind. */
	showDetailByIdAndType(this: TopLayer, id: RowId, type: ItemType, _count?: RowId): void {
		if (isDetailed(type)) this.showDetailInfo(type, id);
		else this.showItemDetailInfoLayer(type, id);
	},
};
extendHost(dispatcher);
type Dispatcher = typeof dispatcher;

declare module "#ui/framework/top-layer" {
	// Gives the compiler the methods that definePairs and extendHost add at run time. Being
	// derived from the two objects, it follows when a pair is added.
	interface TopLayer extends PairsOf<typeof details>, Dispatcher {}
}
