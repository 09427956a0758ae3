/*
 * Hands the bag's pop-ups to the top layer as pairs of a show and a remove method, each with
 * sample arguments. The same table feeds `definePairs` and the type merged into `TopLayer`, so a
 * pair added to it gets its typing without further work.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { getThingsByStr, type Thing } from "#model/items";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { CHOOSEREWARD_OPENTYPE } from "./args";
import { BatchChooseRewardLayer, BatchUsePropsLayer, ResolveAwakeEquipLayer } from "./batch-layers";
import { ChooseRewardLayer } from "./choose-reward-layer";

/**
 * For an id without a record, undefined goes on to `getThingsByStr`.
 */
const giftsOf = (box: number): Thing[] => getThingsByStr(DataManager.getBaseItemInfoById(box)?.reward);

const bag = {
	batchUsePropsLayer: pair("showBatchUsePropsLayer", "removeBatchUsePropsLayer", BatchUsePropsLayer, {
		sample: () => [{ type: ITEM_TYPE.ITEM, id: 70003 }],
	}),
	batchChooseRewardLayer: pair("showBatchChooseRewardLayer", "removeBatchChooseRewardLayer", BatchChooseRewardLayer, {
		sample: () => [giftsOf(70030), { giftBagId: 70030 }],
	}),
	chooseRewardLayer: pair("showChooseRewardLayer", "removeChooseRewardLayer", ChooseRewardLayer, {
		sample: () => [giftsOf(70274).slice(0, 3), CHOOSEREWARD_OPENTYPE.OPENGIFTBAG, { giftBagId: 70274 }, () => {}],
	}),
	resolveAwakeEquipLayer: pair("showResolveAwakeEquipLayer", "removeResolveAwakeEquipLayer", ResolveAwakeEquipLayer, {
		sample: () => [{ id: 120104, soulNum: 8 }],
	}),
};
definePairs(bag);

/**
 * Types only: this adds nothing at run time, so the table has to go to `definePairs` as well.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof bag> {}
}
