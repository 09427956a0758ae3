import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { PropsMainLayer } from "./props-main-layer";
import "./popups";

defineScreen(LAYER_ID.MALL, PropsMainLayer, { built: (page) => (page as PropsMainLayer).open() });
