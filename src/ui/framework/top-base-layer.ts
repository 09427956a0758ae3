import { director, listen, Panel } from "#kit";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";

/** Half-dark over the whole window: touches that the pop-up's own widgets leave end here. */
export class TopBaseLayer extends Panel {
	constructor() {
		super();
		this.coverWindow();
		this.ground = "skin/shade";
		this.cascadeOpacity = false;
		this.touchEnabled = true;
	}

	protected coverWindow(): void {
		this.size = { width: director.width, height: director.height };
	}

	/** For a pop-up that is one offer: after a lost reply it may have been taken, or have another price. */
	protected closeWhenCaughtUp(): void {
		listen(this, RECORD_CAUGHT_UP, () => this.remove());
	}
}
