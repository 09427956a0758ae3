import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { SELL_CONFIRM } from "./args";
import { OnSellConfirm } from "./on-sell-confirm";

const equipment = {
	onSellConfirmLayer: pair("showOnSellConfirmLayer", "removeOnSellConfirmLayer", OnSellConfirm, {
		sample: () => [SELL_CONFIRM.EQUIP, () => {}],
	}),
};
definePairs(equipment);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof equipment> {}
}
