/** What waits for the player in the events that count purchases and fights. */
import { pending } from "./pending";

export const DailyActivitiesManager = {
	isHaveRewardsForElevenActivity: (): boolean =>
		pending("DailyActivitiesManager.isHaveRewardsForElevenActivity", false),
};
