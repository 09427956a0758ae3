import { LAYER_ID } from "#cfg/layer-id";
import { definePage } from "#ui/framework/pages";
import { defineScreen } from "#ui/framework/screens";
import { TANKOPENWINDOW_ID } from "./args";
import { NewTankStrengthenMainLayer } from "./new-tank-strengthen-main-layer";
import { hubSamples, singleHeroSamples } from "./samples";
import { TankEquipLayer } from "./tank-equip-layer";
import { TankStrengthenMainLayer } from "./tank-strengthen-main-layer";
import { TankViceHeroLayer } from "./tank-vice-hero-layer";
import { TankWeaponLayer } from "./tank-weapon-layer";
import "./popups";

defineScreen(LAYER_ID.ZHENRONG, TankStrengthenMainLayer, { retained: true, ...hubSamples });
defineScreen(LAYER_ID.NEWTANSTRENGTHEN, NewTankStrengthenMainLayer, singleHeroSamples);

definePage("lineup", TANKOPENWINDOW_ID.EQUIPMENT, TankEquipLayer);
definePage("lineup", TANKOPENWINDOW_ID.WEAPON, TankWeaponLayer);
definePage("lineup", TANKOPENWINDOW_ID.VICEHERO, TankViceHeroLayer);
