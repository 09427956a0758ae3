import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { GuideManager } from "#model/guide/guide-manager";
import type { Guide } from "#model/guide/lessons";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { ports } from "#model/ports";
import { MSG_update_Story } from "#msg/role";
import { SceneManager } from "#ui/framework/scene-manager";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { FLAG, recycleBinArgs } from "#ui/recycle/args";
import { floating } from "#utils/floating";
import { TopGuideDialogueLayer, TopGuideHighlightLayer } from "./guide-pop-ups";
import { jumpLayer, setStage } from "./start-screens";
import { TopGameGuideLayer } from "./top-game-guide-layer";
import { TopPayGuideLayer } from "./top-pay-guide-layer";

/** Above every other pop-up, stories too. */
const DEPTH = 5;
const { GUIDE_ID, GUIDE_TYPE } = PayGuideManager;

const FIRST_PAGES: Readonly<Record<number, () => boolean>> = {
	[LAYER_ID.ZHENRONG]: () => lineupArgs.pageId === TANKOPENWINDOW_ID.LEVELUP,
	[LAYER_ID.RECYCLEBIN]: () => recycleBinArgs.type === FLAG.TANKBREAKDOWN,
};

const sampleGuide = (): Guide => ({
	...(GuideManager.baseGuideInfo()[0] as Guide),
	guideStep: "32",
	mainStep: "34",
});

const guide = {
	gameGuideLayer: pair("showGameGuideInfo", "removeGameGuideInfo", TopGameGuideLayer, {
		entry: "constructor",
		depth: DEPTH,
		sample: () => [sampleGuide()],
	}),
	guideDialogueLayer: pair("showGuideDialogueLayer", "removeGuideDialogueLayer", TopGuideDialogueLayer, {
		depth: DEPTH,
		sample: () => [GuideManager.getBaseGuideStepById(11)?.dialogueContent ?? ""],
		samples: { player: () => ["0;Then we march at dawn."], hero: () => ["80011;My blade is yours, brother."] },
	}),
	guideHighlightLayer: pair("showGuideHighlightLayer", "removeGuideHighlightLayer", TopGuideHighlightLayer, {
		depth: DEPTH,
		sample: () => [{ blockPos: GUIDE_BTN_NAME.TEAM_ICON, instruction: "Your heroes wait here." }],
	}),
	topPayGuideLayer: pair("showTopPayGuideLayer", "removeTopPayGuideLayer", TopPayGuideLayer, {
		sample: () => [GUIDE_ID.KAIFUJIJIN, GUIDE_TYPE.BUY],
		samples: {
			vip: () => [GUIDE_ID.UPGRADEVIP],
			heroes: () => [GUIDE_ID.SHENJIANGFULI, GUIDE_TYPE.RECHARGE],
			welfare: () => [GUIDE_ID.WEALACTIVITY, GUIDE_TYPE.BUY],
		},
	}),
};
definePairs(guide);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof guide> {}
}

/** Outside the game scene no guide begins. Back from a fight, the screen comes a moment after its scene. */
function whenScreenStands(act: () => void): void {
	if (!SceneManager.isGame) return;
	if (SceneManager.getCurLayer()) act();
	else SceneManager.gameLayer?.scheduleOnce(() => whenScreenStands(act));
}

/** Lessons are given on a screen's first page: whoever has opened another one has something else in mind. */
function place(): number | null {
	const id = SceneManager.getCurLayerId();
	return FIRST_PAGES[id]?.() === false ? null : id;
}

GuideManager.running = TopGameGuideLayer.getLayer;
GuideManager.screens = {
	whenScreenStands,
	place,
	isTelling: () => floating.left() > 0,
	jumpLayer,
	save: MSG_update_Story.send,
	play(chosen, isThere) {
		SceneManager.getTopLayer().showGameGuideInfo(chosen, isThere);
		// One that could not take its first step has ended already, and leaves the player where he is.
		if (!isThere && GuideManager.running()?.guideId === int(chosen.guideId)) setStage(chosen.initialFrame);
	},
};
ports.stopGuiding = () => SceneManager.getTopLayer().removeGameGuideInfo();
