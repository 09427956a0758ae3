/*
 * Registers the chronicle's screen under its layer id.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { TechStudy } from "./tech-study";

defineScreen(LAYER_ID.SANGUOZHI, TechStudy);
