/** What waits for the player in the events that count purchases and fights. */
import { DoubleEleven } from "#model/festival/double-eleven";
import { DoubleTwelve } from "#model/festival/double-twelve";
import { momentOf, two } from "#model/moment";
import { SoulRewards } from "#model/soul-gathering/soul-rewards";

export const DailyActivitiesManager = {
	/** A moment in the device's own time, as "12/28 08:00:00". */
	getConvertTime(time: number | string): string {
		const { month, day, clock } = momentOf(time);
		return `${two(month)}/${two(day)} ${clock}`;
	},

	...DoubleEleven,
	...DoubleTwelve,
	...SoulRewards,
};
