/** Formation tactics. The rules of the mastery are handed its state: on the client, `MSG_tactical_info.serverInfo`. */
import { tacticRules } from "#model/record/tactic-rules";
import { masteryRules } from "./mastery";
import { siteRules } from "./sites";

export const FormationStrengthenManager = { ...tacticRules, ...siteRules, ...masteryRules };
