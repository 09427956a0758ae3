/*
 * Ties each tactics pop-up to the top layer's methods that show and remove it. The pairs are
 * registered on import, and the interface below makes the same method names known to the type
 * checker by declaration merging.
 */
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopActiveMagic } from "./top-active-magic";
import { TopTacticalAttributeInfoLayer } from "./top-tactical-attribute-info-layer";

const tactics = {
	topTacticalAttributeInfoLayer: pair(
		"showTopTacticalAttributeInfoLayer",
		"removeTopTacticalAttributeInfoLayer",
		TopTacticalAttributeInfoLayer,
		{ sample: () => [FormationStrengthenManager.getTacticalAttributeOpenLevel(1, 1)] },
	),
	topActiveMagic: pair("showTopActiveMagic", "removeTopActiveMagic", TopActiveMagic, { sample: () => [1, 8] }),
};
definePairs(tactics);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof tactics> {}
}
