/** What `SnatchTreasure` opens on. */
export const snatchTreasureArgs = {
	/** The treasure whose page is shown; 0 for whichever is complete. */
	treasureId: 0,
};

/** What `ChooseRival` and the cards leave for the snatch screen. */
export const chooseRivalArgs = {
	/** The last rob has won the piece that the player was after: it shines once. */
	haveChip: false,
};
