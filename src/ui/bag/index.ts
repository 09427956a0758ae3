/*
 * Registers the bag as a screen, with a sample that sets the awakening page for the next visit.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { PACKAGE_PAGE, packageArgs } from "./args";
import { PackageMainLayer } from "./package-main-layer";
import "./popups";

defineScreen(LAYER_ID.PACKAGE, PackageMainLayer, {
	samples: {
		awakening() {
			packageArgs.page = PACKAGE_PAGE.AWAKEPACKAGE;
		},
	},
});
