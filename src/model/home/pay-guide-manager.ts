/** Which offer a player is shown on the home screen: the welfare events first, then one other, once in a run. */

import { ActivityManage } from "#model/activity/activity-manage";
import { DataManager } from "#model/data-manager";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";

const GUIDE_ID = { KAIFUJIJIN: 1, UPGRADEVIP: 2, SHENJIANGFULI: 3, WEALACTIVITY: 4 } as const;
const GUIDE_TYPE = { RECHARGE: 1, BUY: 2 } as const;

type Prompt = [id: number, type?: number];

function otherPrompt(): Prompt | null {
	const { vipLevel } = DataManager.roleBaseInfo;
	const { passstate, partnerPass } = ActivityManage.activitydata;
	const from = (level: number): number => (vipLevel >= level ? GUIDE_TYPE.BUY : GUIDE_TYPE.RECHARGE);
	if (passstate !== 1) return [GUIDE_ID.KAIFUJIJIN, from(1)];
	if (vipLevel < 2) return [GUIDE_ID.UPGRADEVIP];
	return partnerPass !== 1 ? [GUIDE_ID.SHENJIANGFULI, from(3)] : null;
}

export const PayGuideManager = {
	GUIDE_ID,
	GUIDE_TYPE,
	/** The welfare prompt was shown, or the welfare screen opened. */
	isGuidedWealActivity: false,
	/** One of the others was shown. */
	isGuided: false,
	/** Opens the prompt; the home screen fills this in. */
	showPayGuideLayer: (_id: number, _type?: number): void => {},

	checkPlayPayGuide(): void {
		const manager = PayGuideManager;
		if ((manager.isGuidedWealActivity && manager.isGuided) || GuideManager.isGuiding()) return;
		if (!isOpen(LEVELLIMIT_TYPE.PAYGUIDE)) return;
		if (!manager.isGuidedWealActivity) {
			manager.isGuidedWealActivity = TWActivityManager.hasAny();
			if (manager.isGuidedWealActivity) manager.showPayGuideLayer(GUIDE_ID.WEALACTIVITY, GUIDE_TYPE.BUY);
			return;
		}
		const prompt = otherPrompt();
		manager.isGuided = prompt !== null;
		if (prompt) manager.showPayGuideLayer(...prompt);
	},
};
