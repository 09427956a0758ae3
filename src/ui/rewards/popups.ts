import { makeStr, STRID } from "#cfg/texts";
import { getItemListByStr } from "#model/items";
import { BOX_TYPE } from "#ui/framework/rewards";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopShowManyRewardsListLayer } from "./many-rewards-list-layer";
import { TopPreviewBox } from "./preview-box";
import { SystemPromptLayer } from "./system-prompt-layer";

const rewards = {
	topShowManyRewardsListLayer: pair(
		"showManyRewardsListLayer",
		"removeTopShowManyRewardsListLayer",
		TopShowManyRewardsListLayer,
		{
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
