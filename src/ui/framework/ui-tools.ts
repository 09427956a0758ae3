import {
	type Button,
	call,
	delay,
	director,
	fadeOut,
	isValid,
	loadLayout,
	type Node,
	removeSelf,
	scaleTo,
	sequence,
	Text,
	type Widget,
} from "#kit";

const TIP_DEPTH = 10000;

/** The helpers that every screen uses. */
export const UI_Tools = {
	isValid,

	/** The widgets of a layout, as a fresh copy. */
	getUI: (file: string): Widget => loadLayout(file),

	/** A line above everything: it stands for a second and fades. */
	showTips(text: string): void {
		const tip = new Text(text, 26);
		tip.setOutline();
		tip.position = { x: director.width / 2, y: director.height / 2 };
		tip.run(sequence(delay(1), fadeOut(0.5), removeSelf()));
		director.scene?.addChild(tip, TIP_DEPTH);
	},

	/** A pop-up's panel jumps in. */
	popOut(panel: Node, done?: () => void): void {
		panel.scale = 0.2;
		panel.run(
			sequence(
				scaleTo(4 / 30, 1.15),
				scaleTo(2 / 30, 1),
				call(() => done?.()),
			),
		);
	},

	/** A dimmed button takes no taps. */
	setBtnEnabled(button: Button | null, enabled: boolean): void {
		if (!button) return;
		button.bright = enabled;
		button.enabled = enabled;
		button.touchEnabled = enabled;
	},
};
