/** What waits for the player in the events that count purchases and fights. */
import { DoubleEleven } from "#model/festival/double-eleven";
import { DoubleTwelve } from "#model/festival/double-twelve";
import { SoulRewards } from "#model/soul-gathering/soul-rewards";

const two = (value: number): string => String(value).padStart(2, "0");

export const DailyActivitiesManager = {
	/** A moment in the device's own time, as "12/28 08:00:00". */
	getConvertTime(time: number | string): string {
		const at = new Date(Number(time));
		const clock = [at.getHours(), at.getMinutes(), at.getSeconds()].map(two).join(":");
		return `${two(at.getMonth() + 1)}/${two(at.getDate())} ${clock}`;
	},

	...DoubleEleven,
	...DoubleTwelve,
	...SoulRewards,
};
