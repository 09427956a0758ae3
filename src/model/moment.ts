export const two = (value: number): string => String(value).padStart(2, "0");

/** A moment by the device's clock: "09:03:07" on day 5 of month 7. */
export function momentOf(time: number | string): { month: number; day: number; hour: number; clock: string } {
	const at = new Date(Number(time));
	const clock = [at.getHours(), at.getMinutes(), at.getSeconds()].map(two).join(":");
	return { month: at.getMonth() + 1, day: at.getDate(), hour: at.getHours(), clock };
}
