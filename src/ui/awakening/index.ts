/*
 * Registers the awakening pages of the lineup window and an exhibit of the `awakeItem` widget, all
 * as side effects of being imported. The bare import of `./popups` belongs to this, as it
 * registers the pop-ups.
 */
import { director, pt } from "#kit";
import { TankManager } from "#model/tank/tank-manager";
import { defineExhibit } from "#ui/framework/exhibit";
import { definePage } from "#ui/framework/pages";
import { TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { awakeItem } from "./awake-item";
import { TankAwakenLayer } from "./tank-awaken-layer";
import { TankLegendaryLayer } from "./tank-legendary-layer";
import "./popups";

definePage("lineup", TANKOPENWINDOW_ID.AWAKEN, TankAwakenLayer);
definePage("lineup", TANKOPENWINDOW_ID.LEGENDARY, TankLegendaryLayer);

const SILVER_BELL = 120104;
let shown: awakeItem[] = [];

defineExhibit({
	name: "awakeItem",
	open() {
		// 0 owned gives the black shape at x 260, 1 owned the coloured icon at x 460.
		shown = [0, 1].map((owned) => {
			const item = new awakeItem();
			item.setIcon(TankManager.getBaseAwakeItemInfo(SILVER_BELL)?.img ?? "");
			item.setIconColor(owned > 0);
			item.setHaveNum(owned);
			item.position = pt(260 + 200 * owned, director.height / 2);
			director.scene?.addChild(item, 100);
			return item;
		});
	},
	close() {
		// `splice(0)` empties `shown` while handing over its items, so a second `close` finds
		// nothing to remove.
		for (const item of shown.splice(0)) item.remove();
	},
});
