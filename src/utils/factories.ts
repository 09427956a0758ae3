/** What screens add in code or set up in the same way everywhere. */
import { BUTTON_DELAY_TIME } from "#cfg/constants";
import { DIR_ICON } from "#cfg/res";
import { STRID } from "#cfg/texts";
import {
	type Button,
	director,
	EditBox,
	files,
	find,
	isValid,
	loadLayout,
	type Node,
	Picture,
	pt,
	TableView,
	type TableViewDelegate,
	type TableViewSource,
	Text,
	WHITE,
	Widget,
} from "#kit";
import { Formats } from "#model/formats";
import { NET } from "#net/net";
import { Figures } from "./figures";
import { Fit } from "./fit";
import { Texts } from "./texts";

const FRAMED_ICON = "framed icon";
const FRAME = "quality frame";

/** By layout: whether a label names a time of the servers. A brace of the file's own stands before no figure or letter. */
const tellers = new Map<string, boolean>();

function namesTimes(layout: string): boolean {
	const names = tellers.get(layout) ?? /\{\w/.test(files.read(layout) ?? "");
	tellers.set(layout, names);
	return names;
}

function tellTimes(node: Node): void {
	if (node instanceof Text) node.text = Formats.inLocalTime(node.text);
	for (const child of node.children) tellTimes(child);
}

export const Factories = {
	...Figures,
	...Texts,

	/** The widgets of a layout, as a fresh copy. */
	getUI(file: string): Widget {
		const root = loadLayout(file);
		root.touchEnabled = false;
		if (namesTimes(file)) tellTimes(root);
		return root;
	},

	// ---- in place of what a layout holds open

	createEditBox(field: Widget): EditBox {
		field.visible = false;
		field.touchEnabled = false;
		const box = new EditBox();
		box.size = field.size;
		box.anchor = field.anchor;
		box.position = field.position;
		box.textColor = WHITE;
		box.maxLength = 50;
		box.placeholder = STRID.QSRLTN;
		field.parent?.addChild(box, field.depth);
		return box;
	},
	createTableView(area: Widget, delegate: TableViewSource & TableViewDelegate, notAdjust = false): TableView {
		area.touchEnabled = false;
		const table = new TableView();
		table.size = notAdjust ? area.size : Fit.getAdjustSize(area.size);
		table.position = notAdjust ? area.position : Fit.getAdjustPos(area.position);
		table.dataSource = delegate;
		table.delegate = delegate;
		area.parent?.addChild(table, area.depth);
		return table;
	},

	// ---- pictures

	/** A backdrop over the whole window that takes every touch. */
	AddBg(image: string, parent: Node): void {
		const ground = new Picture(image);
		ground.scale = 2;
		ground.position = pt(director.width / 2, director.height / 2);
		ground.touchEnabled = true;
		parent.addChild(ground);
	},
	/** Turns a picture into the ground of an icon, with the frame of its quality. */
	getIconByQuality(image: Picture, file: string, quality: number | string): void {
		image.file = `${DIR_ICON}beijing_pinzhidi${quality}.png`;
		if (!image.byName(FRAME)) {
			image.y -= 25;
			for (const name of [FRAMED_ICON, FRAME]) {
				const part = image.addChild(new Picture());
				part.name = name;
				part.position = pt(image.width / 2, image.height / 2);
			}
		}
		if (file) find(image, FRAMED_ICON, Picture).file = file;
		find(image, FRAME, Picture).file = `${DIR_ICON}beijing_pinzhikuang${quality}.png`;
	},

	// ---- touches and looks

	setChildrenNoTouch(node: Node): void {
		for (const child of node.children) if (child instanceof Widget) child.touchEnabled = false;
	},
	/** A dimmed button takes no taps. */
	setBtnEnabled(button: Button | null | undefined, enabled: boolean): void {
		if (!button) return;
		button.bright = enabled;
		button.enabled = enabled;
		button.touchEnabled = enabled;
	},
	/**
	 * After a tap that sends a request: the button takes no other for two seconds, however it is redrawn meanwhile. Gives
	 * what frees it before.
	 */
	holdButton(button: Button): () => void {
		const cover = button.addChild(new Widget());
		cover.anchor = pt(0, 0);
		cover.size = button.size;
		cover.touchEnabled = true;
		const free = (): void => cover.remove();
		cover.scheduleOnce(free, BUTTON_DELAY_TIME);
		return free;
	},
	/**
	 * For a tap that buys without a question: it holds the button, as the second one of two quick taps would pay for
	 * whatever has come under the finger. A refusal frees it.
	 */
	buyOnce(button: Button, buy: () => void): void {
		const free = Factories.holdButton(button);
		// After a purchase the player waits for the record. Without an answer nobody knows whether there was one.
		const isSent = NET.inManner({ ended: (failure) => failure || NET.mustWait() || free() }, buy);
		if (!isSent) free();
	},
	/** Shows a widget and lets it take touches, or neither. */
	setUIVisible(widget: Widget | null | undefined, shown: boolean): void {
		if (!widget) return;
		widget.visible = shown;
		widget.touchEnabled = shown;
	},
	isValid,
};
