/*
 * Pairs the pop-up layers of the lineup with the method names by which screens open and remove
 * them on the top layer. One table serves twice: `definePairs` receives it at run time, and the
 * module declaration derives the types of `TopLayer` from it. The entries also carry sample
 * arguments, made from the player's own lineup, for opening a pop-up without a tap.
 * `UpgradeMaster` stays outside the table and gets an exhibit of its own.
 */
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { GEAR_DETAIL, PICKER, VICEHERO_TYPE } from "./args";
import { ChooseItemLayer } from "./choose-item-layer";
import { FormationLayer } from "./formation-layer";
import { HeroInfoLayer } from "./hero-info-layer";
import { TopTankAttributeInfoLayer, TopTankFateInfoLayer, TopViceHeroCooperationSkillLayer } from "./hero-sheets";
import { ItemInfoLayer } from "./item-info-layer";
import { someFate, someHero, somePiece } from "./samples";
import { TopChooseViceHeroListLayer } from "./top-choose-vice-hero-list-layer";
import { UpgradeMaster } from "./upgrade-master";

/**
 * The `TopLayer` declaration below reads this constant's inferred type. Annotating it with a wider
 * type would lose what is particular to each entry.
 */
const lineup = {
	chooseItemLayer: pair("showChooseItemLayer", "removeChooseItemLayer", ChooseItemLayer, {
		endsGains: true,
		entry: "constructor",
		// Samples are functions, so the heroes are looked up when a sample is asked for and not
		// when this module loads.
		sample: () => [someHero(1), null, PICKER.ITEM_TANK],
		samples: {
			reinforcement: () => [null, null, PICKER.TANK_HELP],
			equipment: () => [someHero(1), null, PICKER.ITEM_EQUIP, 1],
			treasure: () => [someHero(1), null, PICKER.ITEM_TREASURE, 2],
			banner: () => [someHero(1), null, PICKER.ITEM_WEAPON, 1],
		},
	}),
	formationLayer: pair("showFormationLayer", "", FormationLayer, {
		endsGains: true,
		entry: "constructor",
		sample: () => [],
	}),
	heroInfoLayer: pair("showTankInfo", "", HeroInfoLayer, {
		endsGains: true,
		entry: "showTank",
		sample: () => [someHero(2)],
		samples: {
			legendary: () => [someHero(1)],
			paging: () => [someHero(0), true],
			// With fewer than six heroes `someHero(5)` falls back to the lead, so the sample still
			// has a hero to show.
			reinforcement: () => [someHero(5), false, true],
		},
	}),
	itemInfoLayer: pair("showItemInfo", "", ItemInfoLayer, {
		endsGains: true,
		entry: "showItem",
		retained: true,
		entersFirst: true,
		// `somePiece` prefers what the lead wears and builds a new piece when he wears none of
		// that kind.
		sample: () => [somePiece("equipment"), GEAR_DETAIL.ITEM_EQUIP, true],
		samples: {
			treasure: () => [somePiece("treasure"), GEAR_DETAIL.ITEM_TREASURE],
			banner: () => [somePiece("banner"), GEAR_DETAIL.ITEM_WEAPON, true],
		},
	}),
	chooseViceHeroLayer: pair(
		"showTopChooseViceHeroListLayer",
		"removeTopChooseViceHeroListLayer",
		TopChooseViceHeroListLayer,
		{ endsGains: true, sample: () => [someHero(1).id, VICEHERO_TYPE.ADD, someFate(), () => {}] },
	),
	tankAttributeInfoLayer: pair(
		"showTopTankAttributeInfoLayer",
		"removeTopTankAttributeInfoLayer",
		TopTankAttributeInfoLayer,
		{ endsGains: true, sample: () => [someHero(0)] },
	),
	tankFateInfoLayer: pair("showTopTankFateInfoLayer", "removeTopTankFateInfoLayer", TopTankFateInfoLayer, {
		endsGains: true,
		sample: () => [someHero(2)],
	}),
	cooperationSkillLayer: pair(
		"showTopViceHeroCooperationSkillLayer",
		"removeTopViceHeroCooperationSkillLayer",
		TopViceHeroCooperationSkillLayer,
		{ endsGains: true, sample: () => [someHero(2)] },
	),
};
definePairs(lineup);

/**
 * This adds types alone. The methods come from the `definePairs` call above, so this module has to
 * be run, not just known to the type checker.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof lineup> {}
}

defineExhibit({
	name: "UpgradeMaster",
	// There is no `show` method for this one: the node is built and added to the top layer
	// directly.
	open: () => SceneManager.getTopLayer().addChild(new UpgradeMaster(someHero(1))),
	close: () => SceneManager.getTopLayer().removeAllLayers(),
});
