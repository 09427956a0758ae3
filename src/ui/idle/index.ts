import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { AdventureMainLayer } from "./adventure-main-layer";
import "./popups";

defineScreen(LAYER_ID.FUBEN, AdventureMainLayer);
