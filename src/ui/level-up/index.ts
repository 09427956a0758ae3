/*
 * Joins the level-up window to the top layer. `definePairs` registers the window with its show and
 * remove methods, then `extendHost` puts versions with more conditions in their place. Showing
 * passes through the guide check to the registered method, while removing is done wholly here.
 */
import { offerSignIn } from "#model/activity/sign-in";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { definePairs, extendHost, pair, TopLayer } from "#ui/framework/top-layer";
import { TopLevelUp } from "./top-level-up";

declare module "#ui/framework/top-layer" {
	interface TopLayer {
		readonly levelUp: TopLevelUp | null;
		/** While a guide runs nothing is shown, and the record's `needShowLevelUp` stays set. */
		showLevelUpLayer(notShowLastLayer?: boolean, isShowQiandao?: boolean): void;
		removeLevelUpLayer(isShowQiandao?: boolean): void;
	}
}

/**
 * Sets the former level to one below the present, so that the sample has a rise of one level to
 * show.
 */
function risen(): [boolean] {
	const player = DataManager.roleBaseInfo;
	player.showPreLevel = player.level - 1;
	return [true];
}

definePairs({
	levelUp: pair("showLevelUpLayer", "removeLevelUpLayer", TopLevelUp, {
		entry: "show",
		endsGains: true,
		sample: risen,
	}),
});

/**
 * Must stand between the two calls: after `definePairs`, which registers the method, and before
 * `extendHost`, which replaces it. Taken later, it would be the replacement, which would then call
 * itself without end.
 */
const { showLevelUpLayer } = TopLayer.prototype;
extendHost({
	showLevelUpLayer(notShowLastLayer?: boolean, isShowQiandao?: boolean): void {
		if (GuideManager.isGuiding()) return;
		DataManager.roleBaseInfo.needShowLevelUp = false;
		showLevelUpLayer.call(this, notShowLastLayer, isShowQiandao);
	},
	removeLevelUpLayer(isShowQiandao = false): void {
		GuideManager.checkPlayGuide();
		if (isShowQiandao) offerSignIn();
		this.removeLayer(this.levelUp);
	},
});
