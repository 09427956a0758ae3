/*
 * Binds the tactics screens to their layer ids as soon as it is imported, and imports the pop-ups
 * for their registration alone.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { FormationStrengthenLayer } from "./formation-strengthen-layer";
import { MagicStudyMainLayer } from "./magic-study-main-layer";
import { TacticalListLayer } from "./tactical-list-layer";
import "./popups";

defineScreen(LAYER_ID.FORMATIONSTRENGTHEN, FormationStrengthenLayer, { retained: true });
defineScreen(LAYER_ID.TACTICALLIST, TacticalListLayer);
defineScreen(LAYER_ID.MAGIC_STUDY_MAIN, MagicStudyMainLayer);
