/** Switches of the build, and the few that change while the game runs. */

export const switches = {
	/**
	 * The servers that the login service lists: 0 review, 1 internal, 2 official, 3 closed test, 4 a partner's,
	 * 5 a licensed edition. The login screen sets it before each request.
	 */
	LOGIN_SERVER_TYPE: 2,
	/** 1: activities are offered. The parameter service and the iOS host set it. */
	IS_OPEN_ACTIVITY: 1,

	/** 0 closes the cross-server hegemony. */
	OPEN_KFZB: 1,
	/** Closes the paid daily sign-in. */
	IF_CLOSE_PAY: false,
	/** On the Windows build: the game masters' login, and the tutorial. */
	IS_GM_LOGIN: 0,
	IS_PLAY_GUIDE: 0,
	/** The client logs in by itself, without tutorial. */
	SCRIPT_LOGIN: false,
	/** For weak phones: plainer backgrounds, fewer effects. */
	LOW_PHONE: false,
	/** Heroes and their fragments are drawn one quality above the one in their table. */
	IS_RAISE_TANK_QUALITY: true,
	/** Writes the partial sums of attributes to the log. */
	IS_SHOW_ATTR: 0,
	/** Figures come from the test folder. */
	IS_TEST_ANI: 0,

	// Known to tools only.
	SHOW_MEMORY: false,
	IS_LOCAL_PAY: true,
	IS_BLOCK_TRANS: 1,
	IS_SKIP_FIGHT: false,
};

/** What screens remember for each other. */
export const markers = {
	/** Until the game scene is entered for the first time after a login. */
	g_FirstEnterGame: true,
	/** How often the advice after a defeat was shown, below level 13 and from there on; kept for each account. */
	g_LoseGuide1: 0,
	g_LoseGuide2: 0,
	/** The advice was followed: the next screen points at what to do there, once. */
	g_LoseGuide1_1: false,
	g_LoseGuide2_1: false,
};
