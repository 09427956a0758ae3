import { type Action, type Bar, delay, sequence } from "#kit";

/** What was just lost stays in sight for a moment, on a paler bar behind the true one. */
export function showLife(bar: Bar, trail: Bar, percent: number): void {
	bar.percent = percent;
	trail.stopActions();
	if (percent >= trail.percent) trail.percent = percent;
	else trail.run(sequence(delay(0.5), drain(trail, percent)));
}

const DRAINING = 0.6;

const drain = (trail: Bar, to: number): Action => ({
	duration: DRAINING,
	begin() {
		const from = trail.percent;
		return (time) => {
			trail.percent = from + ((to - from) * time) / DRAINING;
		};
	},
});
