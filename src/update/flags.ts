/** How this run of the client begins. */
export const startFlags = {
	/** 1: the version is checked and updates are fetched before the game loads. */
	IS_UPDATE: 0,
	/** On iOS, every login makes a new quick account. */
	NEW_USER_FLAG: false,
	/** The first scene runs: the game is not there yet. */
	isStarting: false,
};

/** What the page around the client does for the first scene; without a page there is nothing to do. */
export const page = {
	/** All tables, layouts and figures: the first scene does with a few. */
	loadData: (): Promise<void> => Promise.resolve(),
	/** Begins anew, as if the player had closed the client; `once`: not a second time. Says whether it does. */
	restart: (_once = false): boolean => false,
	/** The game's code may run before the version is known: should there be an update, `restart` will begin anew with it. */
	mayRunAhead: false,
	/** The same as soon as the server answers: without it the browser would show an error page of its own. */
	tryAgain: (_stillDown: () => void): void => {},
};
