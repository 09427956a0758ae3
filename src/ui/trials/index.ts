import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { ChallengeListLayer } from "./challenge-list-layer";

defineScreen(LAYER_ID.CHALLENGELIST, ChallengeListLayer, { retained: true });
