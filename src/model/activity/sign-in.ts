import { LAYER_ID } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { ports } from "#model/ports";
import { ActivityManage, ActivityType } from "./activity-manage";

/** Takes a player who has not signed in today to the page for it, unless a guide leads him. */
export function offerSignIn(): void {
	const [, today] = DataManager.roleBaseInfo.signactivity.split(",");
	if (GuideManager.isGuiding() || int(today) !== 0 || !switches.IS_OPEN_ACTIVITY) return;
	ActivityManage.openActivity = ActivityType.ACTIVITY_QIANDAO;
	ports.showLayer(LAYER_ID.ACTIVITY);
}
