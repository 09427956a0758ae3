/*
 * Adds the VIP popup and the recharge layer to the top layer. The first is an ordinary pair; the
 * second is built on first use and kept, so showing and removing it work on one instance per host.
 */
import { declaredPairs, definePairs, extendHost, type PairsOf, pair, type TopLayer } from "#ui/framework/top-layer";
import { VipLayer } from "./vip-layer";
import { VipRechargeLayer } from "./vip-recharge-layer";

const recharge = {
	vipLayer: pair("showVipLayer", "removeVipLayer", VipLayer, { sample: () => [] }),
};
definePairs(recharge);

/**
 * Weak keys, so an entry does not keep its host alive.
 */
const kept = new WeakMap<TopLayer, VipRechargeLayer>();

/** There whether it is shown or not: the phone host and the recharge's news reach it at any time. */
extendHost({
	get vipRechrge(): VipRechargeLayer {
		const host = this as unknown as TopLayer;
		let layer = kept.get(host);
		if (!layer) {
			layer = new VipRechargeLayer();
			// Marked before it is first shown, since the same layer is added again after a
			// removal.
			layer.retained = true;
			kept.set(host, layer);
		}
		return layer;
	},
	showVipRechargeLayer(this: TopLayer, ...args: Parameters<VipRechargeLayer["open"]>) {
		this.vipRechrge.open(...args);
		this.addChild(this.vipRechrge);
	},
	removeVipRechargeLayer(this: TopLayer) {
		this.removeLayer(this.vipRechrge);
	},
});
declaredPairs.push({ show: "showVipRechargeLayer", remove: "removeVipRechargeLayer", sample: () => [] });

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof recharge> {
		readonly vipRechrge: VipRechargeLayer;
		showVipRechargeLayer(...args: Parameters<VipRechargeLayer["open"]>): void;
		removeVipRechargeLayer(): void;
	}
}
