/** Pieces that screens add in code: animations, particles, tables and edit boxes in place of a layout's, texts. */
import { DIR_BATTLE, DIR_NEWUIANIM, DIR_UIANIMATION } from "#cfg/res";
import { switches } from "#cfg/switches";
import { STRID } from "#cfg/texts";
import {
	Armature,
	BLACK,
	type Button,
	type Color,
	director,
	EditBox,
	files,
	isValid,
	loadLayout,
	type Node,
	Particles,
	Picture,
	pt,
	type RichElement,
	type RichText,
	size,
	TableView,
	type TableViewDelegate,
	type TableViewSource,
	Text,
	WHITE,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { Fit } from "./fit";

export const DARK_OUTLINE_COLOR = BLACK;
const DEFAULT_STROKE_SIZE = 1;

export interface TextRun {
	str: string;
	color: Color;
}

export const Factories = {
	/** The widgets of a layout, as a fresh copy. */
	getUI(file: string): Widget {
		const root = loadLayout(file);
		root.touchEnabled = false;
		return root;
	},

	// ---- figures

	createUIAnimation: (name: string): Armature => new Armature(`${DIR_UIANIMATION}${name}.csb`),
	createNewUIAnimation: (name: string): Armature => new Armature(`${DIR_NEWUIANIM}${name}.csb`),
	/** Battle effects stand in the folder itself or in one of their own. */
	createSceneEffectAnimation(name: string): Armature {
		const flat = `${DIR_BATTLE}${name}.csb`;
		return new Armature(files.exists(flat.replace(".csb", ".json")) ? flat : `${DIR_BATTLE}${name}/${name}.csb`);
	},
	createParticle: (file: string): Particles => new Particles(`${DIR_NEWUIANIM}${file}.plist`),
	changeBoneTexture: (figure: Armature, bone: string, file: string): void =>
		figure.bone(bone).replace(new Picture(file)),
	changeBoneDisplay: (figure: Armature, bone: string, display: Node): void => figure.bone(bone).replace(display),
	changeBoneDisplayWithArmature(bone: ReturnType<Armature["bone"]>, name: string): void {
		const folder = switches.IS_TEST_ANI ? "test/" : "res/roleani/";
		bone.replace(new Armature(`${folder}${name}/${name}.csb`));
	},
	getArmatureNameById: (id: number | string): string | undefined => DataManager.getArmatureInfoById(id)?.ani,
	/** Frames a second, as a figure plays them now. */
	getArmatureFps: (figure: Armature, scale = 1): number => (figure.pace / scale) * 60,
	/** The shops and dice boards that ask for one keep their still picture. */
	createNPCAnimation(_image: Node): void {},
	shaderArmature(figure: Armature, type: number): void {
		if (type === 0) figure.effect = "";
		if (type === 1) figure.effect = "sepia";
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

	// ---- texts

	createLabel: (fontSize = 24): Text => new Text("", fontSize),
	/** Coloured runs side by side, on one line. */
	createRichText(runs: readonly TextRun[], fontSize = 20, notStroke = false): Widget {
		const line = new Widget();
		for (const { str, color } of runs) {
			const run = new Text(str, fontSize);
			run.color = color;
			if (!notStroke) run.setOutline(BLACK, 2);
			run.anchor = pt(0, 0);
			run.x = line.width;
			line.addChild(run);
			line.size = size(line.width + run.width, Math.max(line.height, run.height));
		}
		line.anchor = pt(0.5, 0.5);
		return line;
	},
	createRichTextItem: (text: string, color: Color): RichElement => ({ tag: 0, text, color }),
	createRichTextItemAndPush(rich: RichText, text: string, color: Color): void {
		rich.push(Factories.createRichTextItem(text, color));
	},
	createRichTextNodeItem: (node: Node): RichElement => ({ tag: 1, node }),
	setEnableOutline(
		label: Text,
		color: Color = DARK_OUTLINE_COLOR,
		width = DEFAULT_STROKE_SIZE,
		_kerning?: number,
	): void {
		label.setOutline(color, width);
	},

	// ---- setters

	/** A backdrop over the whole window that takes every touch. */
	AddBg(image: string, parent: Node): void {
		const ground = new Picture(image);
		ground.scale = 2;
		ground.position = pt(director.width / 2, director.height / 2);
		ground.touchEnabled = true;
		parent.addChild(ground);
	},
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
	/** Shows a widget and lets it take touches, or neither. */
	setUIVisible(widget: Widget | null | undefined, shown: boolean): void {
		if (!widget) return;
		widget.visible = shown;
		widget.touchEnabled = shown;
	},
	isValid,
};
