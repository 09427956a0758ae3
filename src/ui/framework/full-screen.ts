import { Button, director, find, layOut, Node, size, type Text, type Widget } from "#kit";
import { Parts } from "#utils/parts";
import { UI_Tools } from "./ui-tools";

/** A screen that is one live layout, as high as the window. Its boxes have their sizes when the constructor returns. */
export class FullScreen extends Node {
	protected readonly ui: Widget;

	constructor(layout: string) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.ui.size = size(director.width, director.height);
		layOut(this.ui);
	}

	protected button(name: string): Button {
		return find(this.ui, name, Button);
	}
	protected onButton(name: string, act: () => void): Button {
		return UI_Tools.onClick(this.button(name), act);
	}
	/** Gives a text of the layout its words. */
	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
}
