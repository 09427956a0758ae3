/*
 * Registers the reward pop-ups on the top layer by their show and remove names, with sample
 * arguments for each, and adds the methods to the layer's type. The registration happens when the
 * module is loaded, so importing it is enough, and the folder's index does just that.
 */
import { makeStr, STRID } from "#cfg/texts";
import { getItemListByStr } from "#model/items";
import { BOX_TYPE } from "#ui/framework/rewards";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { AchievementsRewardsLayer } from "./achievements-rewards-layer";
import { TopShowManyRewardsListLayer } from "./many-rewards-list-layer";
import { TopPreviewBox } from "./preview-box";
import { RewardsCenterLayer } from "./rewards-center-layer";
import { SystemPromptLayer } from "./system-prompt-layer";

/**
 * One entry of type 1, with its own title, text and rewards, and two of type 2, whose `adddes` is
 * either a plain reward list or JSON. Two entries share the id 1: only type and id together tell
 * them apart.
 */
const WAITING = [
	{
		id: 1,
		type: 1,
		time: 200_000_000,
		title: "Amends",
		des: "The gates were shut for an hour. Please take this.",
		info: "7,0,100;6,0,50000;4,70003,2;1,80002,1;2,110011,1;4,70018,5",
	},
	{ id: 1, type: 2, time: 7_200_000, rewardid: 3, adddes: "80003,3" },
	{ id: 2, type: 2, time: 0, rewardid: 1000, adddes: '{"activityName":"Horse Race","rank":3,"reward":"7,0,300"}' },
];

/**
 * The keys matter at run time too: the host offers the open pop-up under its key, as in
 * `topPreviewBox`, and null once it has been removed.
 */
const rewards = {
	rewardsCenterLayer: pair("showRewardsCenterLayer", "removeRewardsCenterLayer", RewardsCenterLayer, {
		// The outer array is the list of arguments, so WAITING as a whole is the single one.
		sample: () => [WAITING],
	}),
	achievementsRewardsLayer: pair(
		"showAchievementsRewardsLayer",
		"removeAchievementsRewardsLayer",
		AchievementsRewardsLayer,
		{
			sample: () => [
				[
					[7, 0, 100],
					[4, 70018, 30],
					[1, 80002, 1],
				],
			],
		},
	),
	topShowManyRewardsListLayer: pair(
		"showManyRewardsListLayer",
		"removeTopShowManyRewardsListLayer",
		TopShowManyRewardsListLayer,
		{
			// Eighteen entries, which at four to a row fill five rows, the last with two.
			sample: () => [
				getItemListByStr(
					"6,0,120000;7,0,500;1,80002,1;16,280004,12;2,110011,1;17,111013,4;3,40001,1;18,400011,1;4,70018,30;5,120101,3;" +
						"30,121011,1;31,122011,9;36,130014,1;23,2,1;26,0,5000;15,0,80;32,0,10;39,0,1",
				),
			],
		},
	),
	topPreviewBox: pair("showPreviewBoxInfo", "removePreviewBoxInfo", TopPreviewBox, {
		sample: () => ["7,0,50;4,70018,30;16,280004,12;6,0,20000", true, BOX_TYPE.JIFENTASK_BOX, 1],
	}),
	systemPromptLayer: pair("showSystemPromptLayer", "removeSystemPromptLayer", SystemPromptLayer, {
		sample: () => [
			{ title: STRID.XTTS, content: makeStr(STRID.SJZHYK, 3), leftButtonText: STRID.QCZ, rightButtonText: STRID.LQ },
			() => {},
			() => {},
		],
	}),
};
definePairs(rewards);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof rewards> {}
}
