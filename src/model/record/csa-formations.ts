import type { CampFormation } from "#cfg/messages.gen";
import { perAccount } from "#model/per-account";

/** The player's formations in the cross-server arena, by camp, as the arena's own message brings them. */
export const csaFormations = perAccount((): Record<number, CampFormation> => ({}));
