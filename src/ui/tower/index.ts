/*
 * Registers the tower's two screens and its pop-ups with the framework, each with a sample to show
 * it by. The samples write into the same shared places that the layers read: the player's record,
 * the last replies, the quick run's entries and the shop's arguments. What a sample returns is the
 * argument list for the layer's `open`. Since that state is shared, `standing` first puts the
 * run's fields back to their defaults.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DataManager } from "#model/data-manager";
import { THREESTARRESULT_TYPE, TowerManager, type TowerOffer } from "#model/tower/tower-manager";
import { MSG_tower_battle, MSG_tower_oneKeyChallenge } from "#msg/tower";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { MORE_BUFF_TYPE, towerShopArgs, YZGQSHOP_PAGE } from "./args";
import { RewardPreviewLayer, YZGQChapterChestsLayer, YZGQOneKeyTowerResultLayer } from "./chest-layers";
import { YZGQChooseBuffLayer } from "./choose-buff-layer";
import { YZGQChooseDifficultyLayer } from "./choose-difficulty-layer";
import { YZGQEliteChallengeLayer } from "./elite-challenge-layer";
import { YZGQMoreBuffLayer } from "./more-buff-layer";
import { SureToBuyLayer, YZGQDiscountPropsLayer } from "./offer-layers";
import { YZGQQuickThreeStarLayer } from "./quick-three-star-layer";
import { YuanZhengGuanQiaMainLayer } from "./tower-screen";
import { YZGQShopMainLayer } from "./tower-shop";

// ---- samples

const BONUSES = "12,2;9,4;8,6";
/**
 * Laid over the defaults in `standing`, this replaces `result` 1 and `rewardId` 0. The two offer
 * pop-ups use it as well as the screen's ended sample.
 */
const ENDED = { result: 2, rewardId: 7 };

/** Lets the run stand otherwise than the account's, until the next sample. */
function standing(change: object = {}): [] {
	// Later sources win in `Object.assign`, so the defaults wipe what an earlier sample set and
	// `change` is applied last. After `standing(ENDED)`, a call with only `starAddtion` brings
	// `result` back to 1 and `rewardId` to 0.
	Object.assign(DataManager.roleBaseInfo, { result: 1, rewardId: 0, starAddtion: "", onekeyaddtion: "" }, change);
	return [];
}

/**
 * Fills the last battle reply, because the chest pop-up and the chest row of the quick run take
 * their content from there and not from arguments.
 */
function withChest(): [] {
	Object.assign(MSG_tower_battle.serverInfo, { CurStar: 9, reward: TowerManager.getChapterChestsInfo(30, 9) });
	return [];
}

/**
 * Builds a finished run of three won floors and a chest. `tier` serves twice, as the kind of
 * critical gain and as an offset: with `towerId` 30, tiers 2, 3 and 4 give floors 28, 29 and 30.
 * The returned `true` tells the pop-up that the run is over, so its closing buttons show.
 */
function quickRun(): [boolean] {
	withChest();
	const won = { result: THREESTARRESULT_TYPE.VICTORY, walmartNum: 120, walmartType: "", moneyNum: 4800 };
	const floors = [2, 3, 4].map((tier) => ({
		...won,
		chapter: DataManager.roleBaseInfo.towerId - 4 + tier,
		moneyType: TowerManager.getCriticalTypeText(tier),
	}));
	// The chest entry carries no floor or items; its row reads them from the record and from the
	// reply that `withChest` filled.
	TowerManager.quickThreeStarInfo = [...floors, { result: THREESTARRESULT_TYPE.REWARD }];
	return [true];
}

/**
 * Goes through `recv` like a real reply, so the result layer finds the string in `serverInfo`.
 */
function climbed(): [] {
	MSG_tower_oneKeyChallenge.recv({
		oneKeyReward: "15,0,4260;6,0,198000;4,70014,36;4,70018,8;4,70267,6;4,70199,4;17,111024,2;",
	});
	return [];
}

/**
 * Returns a function, so the page is set when the sample is shown. Setting it at registration
 * would leave the last registered page in force for all of them.
 */
const onPage = (page: number) => (): void => {
	towerShopArgs.CUR_MENU = page;
};

// ---- screens and pop-ups

defineScreen(LAYER_ID.YUANZHENGGUANQIA, YuanZhengGuanQiaMainLayer, {
	sample: standing,
	samples: {
		ended: () => standing(ENDED),
		bonus: () => standing({ starAddtion: BONUSES }),
		// Two groups, under the keys 1 and 2, so that the sample has more than one choice to make.
		oneKey: () => standing({ onekeyaddtion: JSON.stringify({ 1: "10,6;11,6;13,6", 2: "14,6;9,6;8,6" }) }),
	},
});
defineScreen(LAYER_ID.TOWERSHOP, YZGQShopMainLayer, {
	sample: onPage(YZGQSHOP_PAGE.GOODS),
	samples: { orange: onPage(YZGQSHOP_PAGE.ORANGE_EQUIP), rewards: onPage(YZGQSHOP_PAGE.REWARD) },
});

// biome-ignore format: one line each
const tower = {
	towerChooseDifficultyLayer: pair("showTowerChooseDifficultyLayer", "removeTowerChooseDifficultyLayer", YZGQChooseDifficultyLayer, { sample: () => [...standing(), DataManager.roleBaseInfo.towerId + 1] }),
	towerChapterChestsLayer: pair("showTowerChapterChestsLayer", "removeTowerChapterChestsLayer", YZGQChapterChestsLayer, { sample: withChest }),
	rewardPreviewLayer: pair("showRewardPreviewLayer", "removeRewardPreviewLayer", RewardPreviewLayer, { sample: () => [DataManager.roleBaseInfo.towerId] }),
	towerQuickThreeStarLayer: pair("showTowerQuickThreeStarLayer", "removeTowerQuickThreeStarLayer", YZGQQuickThreeStarLayer, { sample: quickRun }),
	oneKeyTowerResultLayer: pair("showYZGQOneKeyTowerResultLayer", "removeYZGQOneKeyTowerResultLayer", YZGQOneKeyTowerResultLayer, { sample: climbed }),
	towerDiscountPropsLayer: pair("showTowerDiscountPropsLayer", "removeTowerDiscountPropsLayer", YZGQDiscountPropsLayer, { sample: () => standing(ENDED) }),
	sureToBuyLayer: pair("showSureToBuyLayer", "removeSureToBuyLayer", SureToBuyLayer, { sample: () => [...standing(ENDED), TowerManager.getOffer() as TowerOffer] }),
	towerMoreBuffLayer: pair("showTowerMoreBuffLayer", "removeTowerMoreBuffLayer", YZGQMoreBuffLayer, { sample: () => [TowerManager.getAddAttribute(), MORE_BUFF_TYPE.YZGQ] }),
	// Nothing opens these two: the tower's screen has a choice of its own.
	towerChooseBuffLayer: pair("showTowerChooseBuffLayer", "removeTowerChooseBuffLayer", YZGQChooseBuffLayer, { sample: () => standing({ starAddtion: BONUSES }) }),
	// Its ten cells stay blank: there is nothing to fill them with.
	towerEliteChallengeLayer: pair("showTowerEliteChallengeLayer", "removeTowerEliteChallengeLayer", YZGQEliteChallengeLayer, { sample: () => [] }),
};
// Has to run when the module loads: the tower's code calls these show and remove methods on the
// top layer by name.
definePairs(tower);

/**
 * Derives the method types from the same table, so a pair added to `tower` is typed without a
 * second declaration.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof tower> {}
}
