/** The picture behind the way into the game: a rider on the evening road, below the game's name. */
import { ui_denglu_denglu1_json, ui_denglu_denglu2_json, ui_denglu_denglu3_json } from "#cfg/res";
import {
	Armature,
	curves,
	DESIGN_HEIGHT,
	director,
	ease,
	find,
	forever,
	isValid,
	loadLayout,
	Node,
	Picture,
	rotateTo,
	sequence,
} from "#kit";

const FIGURE = "res/armature/newUIAnim/denglujiemian/denglujiemian.ExportJson";
/** Seconds of one swing of a lantern, and how far it goes. */
const SWING = 2.4;
const LEAN = 5;

class LoginArt extends Node {
	readonly builtFor = director.height;

	constructor() {
		super();
		this.retained = true;
		const top = this.addChild(loadLayout(ui_denglu_denglu1_json), 2);
		top.y = director.height;
		const middle = this.addChild(loadLayout(ui_denglu_denglu2_json), 0);
		middle.y = (director.height - DESIGN_HEIGHT) / 2;
		const rider = this.addChild(new Armature(FIGURE), 1);
		rider.position = { x: 360, y: 640 };
		rider.play(0);
		this.addChild(loadLayout(ui_denglu_denglu3_json), 2);
	}

	protected override onEnter(): void {
		this.swing("img_dldl1_denglong1", LEAN);
		this.swing("img_dldl1_denglong2", -LEAN);
	}

	private swing(name: string, lean: number): void {
		const lantern = find(this, name, Picture);
		const to = (angle: number) => ease(curves.sineInOut, rotateTo(SWING, angle));
		lantern.stopActions();
		lantern.run(forever(sequence(to(lean), to(-lean))));
	}
}

let art: LoginArt | null = null;

/** The first scene and the login scene show the same one, so that the rider rides on from one to the other. */
export function takeLoginArt(): Node {
	if (!isValid(art) || art.builtFor !== director.height) art = new LoginArt();
	return art;
}
