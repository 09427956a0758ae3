/** Formation tactics. */
import { tacticRules } from "#model/record/tactic-rules";

export const FormationStrengthenManager = { ...tacticRules };
