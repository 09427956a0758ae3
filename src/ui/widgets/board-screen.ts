import { director, find, type Node, Panel, pt } from "#kit";
import { PlaceScreen } from "#ui/framework/place-screen";

/** The screen's name stands over so much of the stage. */
const HEAD = 88;
/** A board has its full size from this window height on, and loses so much of it with every point below. */
const [FULL_HEIGHT, SHRINKING] = [1280, 0.25 / 320];
/** Of the room that is left over, this share lies below the board: the rest shows the sky. */
const BELOW = 0.2;

/** A place that is one painted board above a row of buttons. Its layout has a `panel_stage`, whose first child is the board. */
export class BoardScreen extends PlaceScreen {
	protected readonly frame: Node;

	constructor(place: ConstructorParameters<typeof PlaceScreen>[0]) {
		super(place);
		const stage = find(this.ui, "panel_stage", Panel);
		this.frame = stage.children[0] as Node;
		this.frame.scale = Math.min(1, 1 - (FULL_HEIGHT - director.height) * SHRINKING);
		const height = this.frame.height * this.frame.scale;
		this.frame.position = pt(stage.width / 2, height / 2 + (stage.height - HEAD - height) * BELOW);
		this.hideChatButton();
	}
}
