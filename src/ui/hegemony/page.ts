import { type Button, find, layOut, Node, type Text, type Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { roomForPage } from "./tourney-ground";

/** One of the match screen's four. */
export abstract class HegemonyPage extends Node {
	protected readonly ui: Widget;

	constructor(layout: string) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.ui.size = roomForPage();
		layOut(this.ui);
	}

	/** Each time it is shown. */
	abstract open(): void;
	/** Draws from the records as they are, and sends nothing. */
	abstract updateInfo(): void;

	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
	protected show(name: string, isShown: boolean): void {
		find(this.ui, name, Node).visible = isShown;
	}
	protected onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}

	/** For the end of a refresh, by when the player may have left. */
	protected readonly redraw = (): void => {
		if (this.alive) this.updateInfo();
	};
}
