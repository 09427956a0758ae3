/** The named parts of a layout, as screens, pop-ups, pages and rows fill and wire them. */
import { Button, find, type Node, type Point, pt, Text } from "#kit";
import { Clicks } from "./clicks";

export const Parts = {
	/** The middle of a widget, in the window's units or in those of a node. */
	middleOf(widget: Node, space?: Node): Point {
		const middle = widget.toWorld(pt(widget.width / 2, widget.height / 2));
		return space ? space.toLocal(middle) : middle;
	},

	/** Gives a text its words. */
	write(root: Node, name: string, words: string | number): Text {
		const label = find(root, name, Text);
		label.text = String(words);
		return label;
	},
	/** The same for a text that is out of sight, and in a live box takes no room, while it has no words. */
	writeOrHide(root: Node, name: string, words: string | number = ""): Text {
		const label = Parts.write(root, name, words);
		label.visible = words !== "";
		return label;
	},
	/** `act` hears nothing of the button: what it may take instead keeps its default. */
	onButton: (root: Node, name: string, act: () => void): Button =>
		Clicks.onClick(find(root, name, Button), () => act()),
	/** Gives a button its caption. */
	caption(root: Node, name: string, words: string): Button {
		const button = find(root, name, Button);
		if (button.caption) button.caption.text = words;
		return button;
	},
};
