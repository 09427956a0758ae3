/** The tabs of the command centre, and of the shop. */
export const CENTRE_TAB = { INFO: 1, ROLE: 2, NEWS: 3 } as const;
export const SHOP_TAB = { ITEMS: 1, FASHION: 2, TIMELIMIT: 3, REWARD: 4 } as const;

const FIRST = 1;
let wanted: number = FIRST;

/** The tab on which the next of the two screens opens. It holds once: a player's visit begins with the first. */
export const firstTab = {
	set(tab: number): void {
		wanted = tab;
	},
	take(): number {
		const tab = wanted;
		wanted = FIRST;
		return tab;
	},
};
