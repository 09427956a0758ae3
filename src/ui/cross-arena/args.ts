/** Where `ChallengeKingFormationLayer` opens. */
export const csaFormationArgs = {
	/** The camp whose formation it shows. */
	type: 0,
};

/** `type`: the camp whose list the arena asks for. */
export const crossServerArenaArgs = { type: 1 };

/** `type` 1: the official posts open on their list, scrolled as it was. */
export const challengeKingArgs = { type: 0 };
