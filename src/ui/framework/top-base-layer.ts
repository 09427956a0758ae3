import { director, Panel } from "#kit";

/** Half-dark over the whole window: touches that the pop-up's own widgets leave end here. */
export class TopBaseLayer extends Panel {
	constructor() {
		super();
		this.size = { width: director.width, height: director.height };
		this.ground = "skin/shade";
		this.cascadeOpacity = false;
		this.touchEnabled = true;
	}
}
