import type { CampFormation } from "#cfg/messages.gen";

/** The player's formations in the cross-server arena, by camp, as the arena's own message brings them. */
export const csaFormations: Record<number, CampFormation> = {};
