import type { roadInfo } from "#cfg/messages.gen";
import { getIconPath } from "#cfg/res";
import { type Armature, Node, Picture, pt, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** By the `animation` of an event: its figure, and how far below the road's middle it stands. */
const SCENES: Record<string, [figure: string, lower: number]> = {
	1: ["daobing_daduizhan", 0],
	2: ["rorad_wuzi", 20],
	3: ["rorad_direncunzhuang", 20],
};
const SIDE = 200;

const MINERS = [-150, -95, 90, 145, 200];
/** Seconds between the first strokes of two miners. */
const STAGGER = 0.05;

function playing(name: string): Armature {
	const figure = UI_Tools.createNewUIAnimation(name);
	figure.play(0);
	return figure;
}

function mine(): Node {
	const scene = new Node();
	scene.addChild(playing("caikuang_kuang"));
	MINERS.forEach((x, i) => {
		const miner = scene.addChild(UI_Tools.createNewUIAnimation("caikuang_caijb_zs"));
		miner.x = x;
		miner.scaleX = x < 0 ? 1 : -1;
		miner.scheduleOnce(() => miner.play(Math.random() < 0.5 ? 0 : 1), i * STAGGER);
	});
	scene.addChild(playing("yanwu"));
	return scene;
}

/** No event chooses one of these. */
export const SPARE_SCENES = { dazuo: () => playing("dazuo"), duel: () => playing("daobing_duizhan"), mine };

/** The event that waits on a road lane. A tap tells what it is. */
export class EventAnim extends Widget {
	private readonly picture = this.addChild(new Picture());
	private scene: Armature | null = null;
	private road: roadInfo = {};

	constructor() {
		super();
		this.size = size(SIDE, SIDE);
		this.anchor = pt(0.5, 0);
		this.swallows = false;
		this.picture.stretch(120, 120);
		this.picture.position = pt(SIDE / 2, 60);
		this.onTap(() => SceneManager.getTopLayer().showEventInfoLayer(this.road));
	}

	showEvent(road: roadInfo): void {
		this.road = road;
		this.scene?.remove();
		this.picture.visible = true;
		const event = DataManager.getBaseEventPointById(road.eventid ?? 0);
		this.picture.file = event ? getIconPath(event.hanguppicture) : "";
	}

	startEvent(): void {
		this.picture.visible = false;
		const [figure, lower = 0] =
			SCENES[DataManager.getBaseEventPointById(this.road.eventid ?? 0)?.animation ?? ""] ?? [];
		if (!figure) return;
		this.scene = this.addChild(UI_Tools.createNewUIAnimation(figure));
		this.scene.position = pt(SIDE / 2, -lower);
		this.scene.play(0);
	}
}
