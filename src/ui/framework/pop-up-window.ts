import { type Button, painting, type Text, type Widget } from "#kit";
import { Parts } from "#utils/parts";
import { TopBaseLayer } from "./top-base-layer";
import { UI_Tools } from "./ui-tools";

/** A pop-up that is one layout in the middle of the window. It pops in, and its closing buttons take it off the host. */
export class PopUpWindow extends TopBaseLayer {
	protected readonly ui: Widget;

	constructor(layout: string, closers: readonly string[] = ["btn_close"]) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		UI_Tools.setUICenter(this.ui);
		for (const name of closers) this.onButton(name, () => this.remove());
	}

	protected override onEnter(): void {
		UI_Tools.popOut(this.ui);
		painting.waitForFiles();
	}

	protected onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}
	/** Gives a text of the layout its words. */
	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
}
