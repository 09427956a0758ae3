/** Where a reward that is had once stands. */
export const CELL_BTN_STATE = { REACHED: 1, UNREACHED: 2, COMPLETED: 3 } as const;
export type ClaimState = (typeof CELL_BTN_STATE)[keyof typeof CELL_BTN_STATE];

export function claimState(isReached: boolean, isClaimed: boolean): ClaimState {
	if (isClaimed) return CELL_BTN_STATE.COMPLETED;
	return isReached ? CELL_BTN_STATE.REACHED : CELL_BTN_STATE.UNREACHED;
}

/** What can be claimed, then what is not reached, then what is claimed; each group in the order it had. */
export const sortedByState = <Entry extends { state: ClaimState }>(entries: readonly Entry[]): Entry[] =>
	[...entries].sort((one, other) => one.state - other.state);

/** Only what is claimed moves: to the end. */
export const claimedLast = <Entry extends { state: ClaimState }>(entries: readonly Entry[]): Entry[] => [
	...entries.filter(({ state }) => state !== CELL_BTN_STATE.COMPLETED),
	...entries.filter(({ state }) => state === CELL_BTN_STATE.COMPLETED),
];

/** For red dots. */
export const anyToClaim = (entries: readonly { state: ClaimState }[]): boolean =>
	entries.some(({ state }) => state === CELL_BTN_STATE.REACHED);
