/** The reward of the ended week was claimed. */
export const RANK_REWARD_TAKEN = "the diggers' rank reward was taken";
