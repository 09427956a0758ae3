/*
 * Registers the uniform screen and three pop-up layers that the top layer can show by method name.
 * Each pair joins such a method to its class and to sample arguments.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DataManager } from "#model/data-manager";
import { RoleUniform } from "#model/record/role-uniform";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { RemakePreviewLayer, UpgradePreviewLayer } from "./previews";
import { UniformInfoLayer } from "./uniform-info-layer";
import { UniformLayer } from "./uniform-layer";

defineScreen(LAYER_ID.UNIFORM, UniformLayer);

/**
 * Falls back to a blank record, so the samples have a uniform even when none is worn.
 */
const worn = (): RoleUniform => DataManager.roleBaseInfo.getCurrentUniform() ?? new RoleUniform();
const entry = "constructor";

const uniform = {
	upgradePreviewLayer: pair("showUpgradePreviewLayer", "", UpgradePreviewLayer, { entry, sample: () => [worn()] }),
	remakePreviewLayer: pair("showRemakePreviewLayer", "", RemakePreviewLayer, {
		entry,
		sample: () => [worn(), () => {}],
	}),
	uniformInfoLayer: pair("showUniformInfoLayer", "", UniformInfoLayer, { entry, sample: () => [worn()] }),
};
definePairs(uniform);

/**
 * Merges the show methods into the TopLayer type; calls such as showRemakePreviewLayer in the
 * pages are checked against it.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof uniform> {}
}
