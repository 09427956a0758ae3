/** Where `ChallengeKingFormationLayer` opens. */
export const csaFormationArgs = {
	/** The camp whose formation it shows. */
	type: 0,
};
