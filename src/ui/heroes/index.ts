/*
 * Registers the three screens of this folder under their layer ids, along with an exhibit that
 * shows hero figures and item slots. All of it happens on import, and `./popups` is imported for
 * its registrations alone. The module must therefore be loaded before one of these screens or
 * pop-ups is asked for.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { director, pt } from "#kit";
import { getSortTankList } from "#model/heroes/hero-lists";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { TankItemLayout } from "#ui/widgets/tank-item-layout";
import { HeroRosterMainLayer } from "./hero-roster-main-layer";
import { HeroRosterPageviewLayer } from "./hero-roster-pageview-layer";
import { TankFigureLayout } from "./tank-figure-layout";
import { TankListLayer } from "./tank-list-layer";
import "./popups";

defineScreen(LAYER_ID.TANKLIST, TankListLayer);
defineScreen(LAYER_ID.ROSTERMAINLAYER, HeroRosterMainLayer);
defineScreen(LAYER_ID.ROSTERPAGEVIEWLAYER, HeroRosterPageviewLayer);

defineExhibit({
	name: "HeroFigures",
	open() {
		const ground = SceneManager.getTopLayer().addChild(new TopBaseLayer());
		const [lead] = getSortTankList();
		const middle = director.height / 2;
		// Two columns 320 apart: the figures stand at x 200 and 520, their slots at 110 and 430. A
		// player without heroes leaves `lead` undefined, and the names and pictures then use their
		// fallbacks.
		[lead?.id, ""].forEach((id, i) => {
			ground.addChild(new TankFigureLayout(id)).position = pt(200 + 320 * i, middle + 60);
			const slot = ground.addChild(new TankItemLayout());
			slot.position = pt(110 + 320 * i, middle - 280);
			slot.setName(lead?.getFullName() ?? "", lead?.getQuality() ?? 0);
			// A column with an id gives its slot the hero's armature; the other gives the still
			// icon, which needs `TYPE_IMAGE` to be taken as a picture.
			if (id) slot.setIcon(lead?.getArmatureName() ?? "");
			else slot.setIcon(lead?.getIconSrc() ?? "", TankItemLayout.TYPE_IMAGE);
		});
	},
	close: () => SceneManager.getTopLayer().removeAllLayers(),
});
