/** Work that can wait until a frame has time left, and makes what comes later faster. It ends, and costs nothing then. */
import { guarded } from "./log";

type Job = () => void;

const jobs: Job[] = [];

export const spareTime = {
	/** Small pieces, done in this order. */
	fill(...more: readonly Job[]): void {
		jobs.push(...more);
	},
	/** Before everything else. */
	fillFirst(...more: readonly Job[]): void {
		jobs.unshift(...more);
	},
	get isOver(): boolean {
		return jobs.length === 0;
	},
	/** Begins no further piece after `until`, as `performance.now` counts. */
	use(until: number): void {
		while (jobs.length > 0 && performance.now() < until) guarded("work in spare time", jobs.shift() as Job);
	},
};
