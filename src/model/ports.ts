/** What the lower layers ask of the upper ones. The layers above fill it at start; until then nothing happens. */
export const ports = {
	/** A line that the player reads and that goes away by itself. */
	showTips: (_text: string): void => {},
	/** The overlay that takes every touch while a request is under way. */
	showConnecting: (): void => {},
	removeConnecting: (): void => {},
};
