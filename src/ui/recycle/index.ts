import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { HeroChangeListLayer } from "./hero-change-list-layer";

const recycle = {
	heroChangeListLayer: pair("showHeroChangeListLayer", "removeHeroChangeListLayer", HeroChangeListLayer, {
		sample: () => [() => {}],
	}),
};
definePairs(recycle);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof recycle> {}
}
