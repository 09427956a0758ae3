/*
 * Registers the two reward-back pop-ups on the top layer, each under a show name and a remove
 * name, and tells the type checker about those methods. Each pair also carries a sample, which
 * returns the arguments that the layer's `open` takes: none for the list, an entry and a callback
 * for the preview.
 */
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { RewardBackManager, type RewardBackTaskInfo } from "#model/reward-back/reward-back-manager";
import { MSG_RewardBack_info } from "#msg/reward-back";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopRewardBackMainLayer } from "./top-reward-back-main-layer";
import { TopRewardBackPreviewLayer } from "./top-reward-back-preview-layer";

/**
 * The entry comes out of the same `recv` and task list that the main layer uses, so it has the
 * shape of a real one.
 */
function unclaimedAdventure(): RewardBackTaskInfo {
	const explorereward = "6,0,80000;4,70018,40;4,70012,20;4,70017,30;4,70021,1;16,280013,2;";
	MSG_RewardBack_info.recv({ gameassist: `${LEVELLIMIT_TYPE.YIZUTANXIAN},1,0;`, explorereward });
	return RewardBackManager.getRewardBackTaskList()[0] as RewardBackTaskInfo;
}

const rewardBack = {
	topRewardBackMainLayer: pair("showTopRewardBackMainLayer", "removeTopRewardBackMainLayer", TopRewardBackMainLayer, {
		sample: () => [],
	}),
	topRewardBackPreviewLayer: pair(
		"showTopRewardBackPreviewLayer",
		"removeTopRewardBackPreviewLayer",
		TopRewardBackPreviewLayer,
		{
			sample: () => [unclaimedAdventure(), () => {}],
		},
	),
};
definePairs(rewardBack);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof rewardBack> {}
}
