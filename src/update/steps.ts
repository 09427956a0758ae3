/** How far new players come on their way into the game: each step is counted once on a device. */

import { UmengTools } from "#model/host/umeng-tools";
import { Lists } from "#model/lists";

/** `marker`: under which name the device remembers the step. */
export function countStep(event: string, step: string, marker = step): void {
	if (!Lists.getLocalData("type", marker)) UmengTools.sendMessageTimes(event, "type", step);
}
