/** No button and no jump leads here. */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { FameHallMainLayer } from "./fame-hall-main-layer";
import { FameHallRankListLayer } from "./fame-hall-rank-list-layer";

defineScreen(LAYER_ID.FAMEHALL_MAIN, FameHallMainLayer);
defineScreen(LAYER_ID.FAMEHALL_RANK, FameHallRankListLayer);
