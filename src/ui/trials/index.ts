/*
 * Loading this module registers the challenge list under its layer id and hands the table test to
 * exhibitScreen by name.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { exhibitScreen } from "#ui/framework/exhibit-screen";
import { defineScreen } from "#ui/framework/screens";
import { ChallengeListLayer } from "./challenge-list-layer";
import { TableViewTestLayer } from "./older/table-view-test-layer";

defineScreen(LAYER_ID.CHALLENGELIST, ChallengeListLayer, { retained: true });
exhibitScreen("TableViewTestLayer", TableViewTestLayer);
