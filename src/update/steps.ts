/** How far new players come on their way into the game: each step is counted once on a device. */
import { Lists } from "#model/lists";
import { UmengTools } from "#model/umeng-tools";

/** `marker`: under which name the device remembers the step. */
export function countStep(event: string, step: string, marker = step): void {
	if (!Lists.getLocalData("type", marker)) UmengTools.sendMessageTimes(event, "type", step);
}
