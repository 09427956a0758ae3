import type { kxBattleOrder } from "#cfg/messages.gen";

/** What the page with the measurements lets scripts/bench.ts do. Times are milliseconds. */
export interface Measures {
	/** The same scene drawn by the kit and by PixiJS alone: script time per frame. */
	versus(): Promise<{ kit: number; pixi: number }>;
	/** A list of 5,000 rows: script time per frame while it scrolls, and how many cells it has made. */
	scrolled(): Promise<{ time: number; cells: number }>;
	/** These screens, or else all full ones, the busiest first. */
	busy(names?: string[]): Promise<Busy[]>;
	/** These screens and pop-ups, or else all, those that open most slowly first. */
	opened(names?: string[]): Promise<Opened[]>;
	/** A report, replayed on the full screen. */
	fought(report: kxBattleOrder): Promise<Fought>;
	/** The running idle screen: on patrol, in a fight, and out of sight behind a screen that stands still. */
	idle(): Promise<{ patrol: Busy; fight: Busy; behind: Busy; drawn: number }>;
	/** A player record with 2,000 things: the first load reads the tables. */
	loaded(): { first: number; later: number };
	/** The attributes of a full lineup. */
	totals(): number;
}

export interface Busy {
	name: string;
	/** Script time of a usual frame, and of one that is slower than nine in ten. */
	usual: number;
	slow: number;
}

export interface Fought extends Omit<Busy, "name"> {
	frames: number;
	slowest: number;
}

/** How long a tap keeps the player waiting: the longest frame, and the time until the new picture is seen whole. */
export interface Opened {
	name: string;
	longest: number;
	seen: number;
}
