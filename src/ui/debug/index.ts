/*
 * Registers the debug layer as the screen of LAYER_ID.DEBUG.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { DebugLayer } from "./debug-layer";

defineScreen(LAYER_ID.DEBUG, DebugLayer);
