/**
 * What the nodes tell the frame: which of them have something to do, and which look different than before.
 * Nothing here knows a node; the director walks the one list, the painter drains the other.
 */

/** Bits of `Node.changes`: what a painter has to look at again. */
export const MOVED = 1;
export const SHADED = 2;
export const DRAWN = 4;
export const SHUFFLED = 8;
export const ALL_CHANGED = 15;

interface Ticking {
	tick(dt: number): void;
}
interface Changing {
	changes: number;
}

/** Nodes on the running scene that have a schedule, an action or an update. */
export const ticking = new Set<Ticking>();

/** Nodes that changed since the painter last looked. Stays empty while nobody paints. */
export const changed: Changing[] = [];

/** What happens between the clock's tick and the picture: boxes whose contents changed are laid out again. */
export const beforeDraw: (() => void)[] = [];

/** Milliseconds: most files have come by then, also over a phone's network. */
const PATIENCE = 250;

/** Set by the painter. */
export const painting = {
	on: false,
	/** How many pictures have been seen. */
	count: 0,
	/** The window still shows the picture before: what has changed cannot be seen whole yet. */
	isBehind: false,
	/** As `performance.now` counts. */
	waitsUntil: 0,
	/**
	 * Keeps the picture before in the window while files are on their way, for so many milliseconds at most: what has just
	 * been put on is seen whole. Another call meanwhile makes that no longer.
	 */
	waitForFiles(patience = PATIENCE): void {
		if (!painting.isBehind) painting.waitsUntil = performance.now() + patience;
	},
	/** Gives the picture the size of the window and the game's height. */
	fit: (): void => {},
	/** Drops the pictures that no living node shows. */
	purge: (): void => {},
	/** Makes the pictures of what will soon be on the scene, as far as there is time. */
	ahead: (_node: object): void => {},
};
