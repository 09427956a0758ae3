/*
 * Keeps the last road given to it and draws around a chest widget that is handed in from outside.
 * A tap on an offered chest either shows a tip or passes the road to the reward pop-up, whose
 * callback comes back here to play the chest's animation. Icons, lights and animations are all
 * children of this node, so the next updateRoadInfo sweeps them away together and leaves only the
 * chest to be hidden separately.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import type { roadInfo } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { STRID } from "#cfg/texts";
import {
	call,
	curves,
	ease,
	moveBy,
	moveTo,
	Node,
	Picture,
	type Point,
	pt,
	removeSelf,
	rgb,
	sequence,
	type Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { getItemListByStr } from "#model/items";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const LIGHTS = 5;
const BURST = 70;
const DROPS = { height: 90, spread: 20, side: 44 };

/** The chest of a road lane, in which its earnings wait. The lane keeps it hidden: they come home by themselves. */
export class RoadBox extends Node {
	private road: roadInfo = {};

	constructor(
		private readonly chest: Widget,
		private readonly laneWidth: number,
	) {
		super();
	}

	/**
	 * Hides the chest as well, so offer has to be called again after each update if the chest is
	 * to be seen.
	 */
	updateRoadInfo(road: roadInfo): void {
		this.road = road;
		this.chest.visible = false;
		this.removeChildren();
	}

	/** Shows it, and lets it take taps. */
	offer(): void {
		this.chest.visible = true;
		UI_Tools.onClick(this.chest, () => this.open());
	}

	private open(): void {
		const { eventrewardy, guajicoin, guajiexp } = this.road;
		// Zero, undefined and an empty string all count as nothing here, so one filled field is
		// enough to open the pop-up.
		if (!eventrewardy && !guajicoin && !guajiexp) return UI_Tools.showTips(STRID.XZSKD);
		SceneManager.getTopLayer().showRoadRewardLayer(this.road, () => this.play("rorad_baoxiang", "baoxiang_bao"));
	}

	getAllRewards(): ItemRecord[] {
		const { guajicoin = 0, guajiexp = 0, eventrewardy = "" } = this.road;
		// Coin and experience are written in the same "type,0,amount;" form as the event's own
		// rewards, so one parser reads all three. Amounts of zero are written too.
		return getItemListByStr(`${ITEM_TYPE.COIN},0,${guajicoin};${ITEM_TYPE.EXP},0,${guajiexp};${eventrewardy}`);
	}

	/** A kind of thing lies somewhere on the road. */
	dropIcon(type: number): void {
		const kind = DataManager.getBaseTypeIconById(type);
		if (!kind) return;
		const icon = this.addChild(new Picture(getIconPath(kind.picturename)));
		icon.stretch(DROPS.side, DROPS.side);
		// The height falls between 70 and 110: 90, plus or minus up to 20.
		icon.position = pt(Math.random() * this.laneWidth, DROPS.height + (Math.random() * 2 - 1) * DROPS.spread);
	}

	/** Lights burst out of a point and fly into the chest. */
	gatherLights(from: Point): void {
		for (let i = 0; i < LIGHTS; i++) {
			const light = this.addChild(new Picture("res/armature/glow.png"));
			light.stretch(36, 36);
			light.color = rgb(255, 216, 96);
			light.position = from;
			// Spreads the lights evenly over the circle, 72 degrees apart. The second one (i = 1)
			// bursts about 22 across and 67 up before it turns to the chest.
			const angle = (2 * Math.PI * i) / LIGHTS;
			const burst = ease(curves.backOut, moveBy(0.3, BURST * Math.cos(angle), BURST * Math.sin(angle)));
			// The lights arrive together, so only the first one plays the chest's animation;
			// otherwise five copies would lie on top of each other.
			const arrived = call(() => i === 0 && this.play("baoxiang_shoudao", 0));
			light.run(sequence(burst, moveTo(0.5, this.chest.x, this.chest.y), arrived, removeSelf()));
		}
	}

	private play(name: string, movement: string | number): void {
		// The pop-up calls back only after the server's reply, and by then this node may be gone.
		if (!this.alive) return;
		const figure = this.addChild(UI_Tools.createNewUIAnimation(name), 1);
		figure.position = this.chest.position;
		figure.onMovement = (event) => event === "complete" && figure.remove();
		figure.play(movement);
	}
}
