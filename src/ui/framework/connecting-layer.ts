import { director, Widget } from "#kit";
import { Figures } from "#utils/figures";

/** Seconds until the player is told that something is going on; quick requests pass without a flicker. */
const PATIENCE = 2;

/** Stands over everything while a request is under way and takes every touch. */
export class ConnectingLayer extends Widget {
	private readonly anim = Figures.createNewUIAnimation("duqu_loading");

	constructor() {
		super();
		this.name = "busy";
		this.retained = true;
		this.addChild(this.anim);
		this.touch = { swallows: true, priority: -1000, anywhere: true, began: () => true };
	}

	protected override onEnter(): void {
		this.size = { width: director.width, height: director.height };
		this.anim.position = { x: this.width / 2, y: this.height / 2 };
		this.anim.visible = false;
		this.anim.play(0);
		this.scheduleOnce(() => {
			this.anim.visible = true;
		}, PATIENCE);
	}
	protected override onExit(): void {
		this.anim.visible = false;
	}
}
