/** What waits for the player in the events that count purchases and fights. */
import { pending } from "#model/pending";

export const DailyActivitiesManager = {
	isHaveRewardsForElevenActivity: (): boolean =>
		pending("DailyActivitiesManager.isHaveRewardsForElevenActivity", false),
};
