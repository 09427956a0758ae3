import { director } from "#kit";

/** When the last of it will have gone. */
let over = 0;

/**
 * Things received, names of loot and growth float over the whole window for a moment, above pop-ups and guides. Whatever
 * would cover them, or darken the window around them, waits until they have gone.
 */
export const floating = {
	/** Something has begun to float that will be seen for so many seconds. */
	begin(seconds: number): void {
		over = Math.max(over, director.now + seconds);
	},
	/** Seconds until nothing floats any more. */
	left: (): number => Math.max(0, over - director.now),
	/** Acts then: at once, most of the time. */
	whenOver(act: () => void): void {
		if (floating.left() > 0) director.scene?.scheduleOnce(() => floating.whenOver(act), floating.left());
		else act();
	},
};
