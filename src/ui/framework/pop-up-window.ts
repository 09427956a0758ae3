import { Button, find, Text, type Widget } from "#kit";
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
	}

	protected onButton(name: string, act: () => void): Button {
		return UI_Tools.onClick(find(this.ui, name, Button), act);
	}
	/** Gives a text of the layout its words. */
	protected write(name: string, words: string | number): Text {
		const label = find(this.ui, name, Text);
		label.text = String(words);
		return label;
	}
}
