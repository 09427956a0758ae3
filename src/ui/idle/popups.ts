import { LAYER_ID } from "#cfg/layer-id";
import { listen } from "#kit";
import { offerSignIn } from "#model/activity/sign-in";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { REPORT_TYPE } from "#model/idle/idle-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { definePairs, extendHost, onHostBuilt, type PairsOf, pair } from "#ui/framework/top-layer";
import { floating } from "#utils/floating";
import { AdventureArgs } from "./args";
import { TopBestRewardLayer, TopEventInfo, TopRoadReward } from "./road-pop-ups";
import { sampleReport, sampleRoad } from "./samples";
import { TopGameReport } from "./top-game-report";
import { TopSpeedUpDiaLayer } from "./top-speed-up-dia-layer";

const idle = {
	gameReport: pair("showGameReport", "removeGameReport", TopGameReport, {
		entry: "show",
		sample: () => [sampleReport(REPORT_TYPE.OFFLINE, "1,80002,1;4,70018,12;4,70014,9;16,280037,3;5,120101,2;"), true],
		samples: { quick: () => [sampleReport(REPORT_TYPE.QUICK, "")] },
	}),
	speedUpDiaLayer: pair("showSpeedUpDiaLayer", "removeSpeedUpDiaLayer", TopSpeedUpDiaLayer, { sample: () => [] }),
	roadRewardLayer: pair("showRoadRewardLayer", "removeRoadRewardLayer", TopRoadReward, {
		entry: "show",
		sample: () => [sampleRoad()],
	}),
	eventInfoLayer: pair("showEventInfoLayer", "removeEventInfoLayer", TopEventInfo, {
		entry: "show",
		sample: () => [sampleRoad()],
	}),
	bestRewardLayer: pair("showBestRewardLayer", "removeBestRewardLayer", TopBestRewardLayer, {
		entry: "show",
		sample: () => [],
	}),
};
definePairs(idle);

// The idle screen ends with every fight, and the report is owed wherever the player was when he left.
onHostBuilt.push((host) =>
	listen(host, "game_on_hide", () => {
		AdventureArgs.g_FirstEnter = true;
	}),
);

interface ReportRules {
	/** One report at a time, and none on the way back to the login. */
	showGameReportLayer: TopGameReport["show"];
	/** What has waited behind the report comes next. A guide calls it at every step, whether a report is up or not. */
	removeGameReportLayer(isLoad?: boolean): void;
}

extendHost({
	showGameReportLayer(...report: Parameters<TopGameReport["show"]>) {
		if (!this.isShowGameReport && !SceneManager.loginScene?.isHideLoginMenu) this.showGameReport(...report);
	},
	removeGameReportLayer(isLoad = false) {
		this.removeGameReport();
		// The names of what the report told would fly across it. Whoever has gone elsewhere meanwhile is not led away.
		const showRise = (): void => {
			const isStillThere = SceneManager.getCurLayerId() === LAYER_ID.FUBEN;
			if (DataManager.roleBaseInfo.needShowLevelUp) this.showLevelUpLayer(true, isStillThere);
		};
		if (DataManager.roleBaseInfo.needShowLevelUp) return floating.whenOver(showRise);
		GuideManager.checkPlayGuide();
		if (isLoad) offerSignIn();
	},
});

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof idle>, ReportRules {}
}
