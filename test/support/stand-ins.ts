import { LAYER_ID } from "#cfg/layer-id";
import { Node } from "#kit";
import { defineScreen, isBuilt } from "#ui/framework/screens";

/** An empty screen for every id whose feature is not loaded, for tests of the ways that lead there. */
export function standInScreens(): void {
	for (const id of Object.values(LAYER_ID)) if (!isBuilt(id)) defineScreen(id, Node);
}
