/** What the idle screen is told, and what outlives it. */
export const AdventureArgs = {
	/** The next start of the loop is that of a player who has been away: it asks for the report of that time. */
	g_FirstEnter: true,
	/** He has just logged in, and is not in the middle of anything. */
	isArrival: false,
	/** A boss fight or a sweep has begun; if the city is another one afterwards, its name changes before the player. */
	g_EnterFight: false,
};
