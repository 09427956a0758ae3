import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { NewTankStrengthenMainLayer } from "./new-tank-strengthen-main-layer";
import { hubSamples, singleHeroSamples } from "./samples";
import { TankStrengthenMainLayer } from "./tank-strengthen-main-layer";
import "./popups";

defineScreen(LAYER_ID.ZHENRONG, TankStrengthenMainLayer, { retained: true, ...hubSamples });
defineScreen(LAYER_ID.NEWTANSTRENGTHEN, NewTankStrengthenMainLayer, singleHeroSamples);
