import { Button, director, find, layOut, Node, size, type Text, type Widget } from "#kit";
import { Parts } from "#utils/parts";
import { SceneManager } from "./scene-manager";
import { UI_Tools } from "./ui-tools";

class ChatButtonAway extends Node {
	protected override onEnter(): void {
		UI_Tools.setChatIconVisible(false);
	}
	protected override onExit(): void {
		UI_Tools.setChatIconVisible(true);
	}
}

/** A screen that is one live layout, as high as the window. Its boxes have their sizes when the constructor returns. */
export class FullScreen extends Node {
	protected readonly ui: Widget;

	constructor(layout: string) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.ui.size = size(director.width, director.height);
		layOut(this.ui);
	}

	/** The way back has led here, and what the screen was about is gone. No screen changes while another one enters. */
	protected turnBack(): void {
		this.ui.visible = false;
		this.scheduleOnce(() => SceneManager.showLastLayer());
	}

	/** For a screen that has something to tap where the chat button floats. */
	protected hideChatButton(): void {
		this.addChild(new ChatButtonAway());
	}

	protected button(name: string): Button {
		return find(this.ui, name, Button);
	}
	protected onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}
	/** Gives a text of the layout its words. */
	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
}
