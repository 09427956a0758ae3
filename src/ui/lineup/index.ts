/*
 * Registers the lineup's two screens, three of its pages and an exhibit, all as a side effect of
 * being imported. `./popups` is likewise imported for its effects alone.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineExhibit } from "#ui/framework/exhibit";
import { definePage } from "#ui/framework/pages";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { TANKOPENWINDOW_ID } from "./args";
import { NewTankStrengthenMainLayer } from "./new-tank-strengthen-main-layer";
import { hubSamples, singleHeroSamples } from "./samples";
import { TankEquipLayer } from "./tank-equip-layer";
import { TankStrengthenMainLayer } from "./tank-strengthen-main-layer";
import { TankViceHeroLayer } from "./tank-vice-hero-layer";
import { TankWeaponLayer } from "./tank-weapon-layer";
import { TeamLayer } from "./team-layer";
import "./popups";

defineScreen(LAYER_ID.ZHENRONG, TankStrengthenMainLayer, { retained: true, ...hubSamples });
defineScreen(LAYER_ID.NEWTANSTRENGTHEN, NewTankStrengthenMainLayer, singleHeroSamples);

// The name "lineup" has to match the one that `PageHost` passes to `buildPage`, and the id is that
// of the tab's page.
definePage("lineup", TANKOPENWINDOW_ID.EQUIPMENT, TankEquipLayer);
definePage("lineup", TANKOPENWINDOW_ID.WEAPON, TankWeaponLayer);
definePage("lineup", TANKOPENWINDOW_ID.VICEHERO, TankViceHeroLayer);

defineExhibit({
	name: "TeamLayer",
	// Without a game layer nothing is opened; closing removes the first `TeamLayer` found there,
	// if there is one.
	open: () => SceneManager.gameLayer?.addChild(new TeamLayer()),
	close: () => SceneManager.gameLayer?.children.find((child) => child instanceof TeamLayer)?.remove(),
});
