import { LAYER_ID } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { int } from "#cfg/table";
import { storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { accountNow } from "#model/per-account";
import { ports } from "#model/ports";
import { serverDay } from "#model/server-day";
import { serverNow } from "#model/session";
import { ActivityManage, ActivityType } from "./activity-manage";

/** On which day whom the page was last opened for; it outlives a reload. */
const KEY = "signInOffered";

/** Takes a player who has not signed in today to the page for it, once a day, unless a guide leads him. */
export function offerSignIn(): void {
	const [, today] = DataManager.roleBaseInfo.signactivity.split(",");
	if (GuideManager.isGuiding() || int(today) !== 0 || !switches.IS_OPEN_ACTIVITY) return;
	const offer = `${serverDay(serverNow())} ${accountNow()}`;
	if (storage.get(KEY) === offer) return;
	storage.set(KEY, offer);
	ActivityManage.openActivity = ActivityType.ACTIVITY_QIANDAO;
	// A pop-up may have been left open overnight.
	ports.closePopUps();
	ports.showLayer(LAYER_ID.ACTIVITY);
}
