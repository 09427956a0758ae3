export const rebelArgs = {
	/** The screen opens the rewards for exploit as soon as it has heard from the server. */
	JUMP_REWARD: false,
};
