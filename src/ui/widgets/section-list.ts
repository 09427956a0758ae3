/** The titled boxes of a detail pop-up, in a view that scrolls. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_xiangqing5_neirong_json } from "#cfg/res.gen";
import { STRID } from "#cfg/texts";
import {
	Button,
	director,
	find,
	layOut,
	type Node,
	Panel,
	Picture,
	rgb,
	type ScrollView,
	Text,
	type Widget,
} from "#kit";
import type { NamedValue } from "#model/details/item-details";
import type { Line, Member, Section } from "#model/lineup/sections";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { EquipmentStar } from "./equipment-star";
import { seenQuality } from "./hero-stage";

/** Above and below a window; below each box. */
const AIR = 36;
/**
 * It only enters the sum in `fitSections`: changing it alters a window's height, not the distance
 * between its boxes.
 */
const GAP = 10;

export const LIT = rgb(198, 54, 10);
/**
 * For lines that are not lit, and for the names of members that are not present.
 */
export const UNLIT = rgb(88, 70, 56);

/**
 * Without `keepsPlace` the offset is set last, when the view holds its new boxes and, in
 * `fitSections`, has its final height.
 */
function refill(view: ScrollView, keepsPlace: boolean, change: () => void): void {
	if (keepsPlace) return view.refill(change);
	change();
	view.offset = view.farOffset;
}

/**
 * The old boxes go first, so a second call replaces them. The layout pass waits until all boxes
 * are in; `fitSections` adds up their heights right after it.
 */
function stack<Action>(view: ScrollView, sections: readonly Section<Action>[], act: (action: Action) => void): void {
	view.removeChildren();
	for (const section of sections) view.addChild(box(section, act));
	layOut(view);
}

/**
 * Replaces what the view holds, and shows its top, or what stood there. A box's button is named "btn_" and the text id of
 * its caption.
 */
export function showSections<Action>(
	view: ScrollView,
	sections: readonly Section<Action>[],
	act: (action: Action) => void = () => {},
	keepsPlace = false,
): void {
	refill(view, keepsPlace, () => stack(view, sections, act));
}

/** The same in a pop-up's window, which becomes as high as its boxes, if the screen allows. */
export function fitSections<Action>(
	window: Widget,
	view: ScrollView,
	sections: readonly Section<Action>[],
	act: (action: Action) => void = () => {},
	keepsPlace = false,
): void {
	refill(view, keepsPlace, () => {
		// Starts from the greatest height the screen allows, so that the first layout pass gives
		// the view all the room it can get.
		window.height = director.height - 2 * AIR;
		layOut(window);
		stack(view, sections, act);
		const filled = view.inner.children.reduce((sum, { height }) => sum + height + GAP, 0);
		// Takes off what the boxes leave empty: with a view 900 high and boxes of 200 and 300, 520
		// are filled and the window loses 380. Boxes that need more than the view has give 0, so
		// the window keeps its full height.
		window.height -= Math.max(0, view.height - filled);
		layOut(window);
	});
}

/**
 * Fills a fresh copy of the layout. Whatever the section lacks is hidden or left out, so a title
 * alone is enough.
 */
function box<Action>(section: Section<Action>, act: (action: Action) => void): Widget {
	const { title, caption, heading, stars, members = [], values = [], lines = [], button } = section;
	const ui = UI_Tools.getUI(ui_xiangqing5_neirong_json);
	ui.flows = true;
	const name = find(ui, "lb_title", Text);
	name.text = caption?.text ?? STRID[title];
	// Without a caption the title keeps the colour it has in the layout.
	if (caption) name.color = UI_Tools.getColorWithQualityBlack(seenQuality(caption.quality));

	const headline = find(ui, "lb_heading", Text);
	headline.visible = heading !== undefined;
	headline.text = heading?.text ?? "";
	headline.color = UI_Tools.getColorWithQualityBlack(heading?.quality ?? 0);
	const marks = find(ui, "panel_stars", Panel);
	marks.visible = stars !== undefined;
	if (stars !== undefined) EquipmentStar.inBox(marks).reloadData(stars);

	find(ui, "panel_members", Panel).visible = members.length > 0;
	find(ui, "panel_values", Panel).visible = values.length > 0;
	repeat(find(ui, "panel_member", Panel), members, showMember);
	repeat(find(ui, "panel_value", Panel), values, showValue);
	repeat(find(ui, "panel_line", Panel), lines, showLine);

	const action = find(ui, "btn_action", Button);
	action.visible = button !== undefined;
	// A box without a button ends here: the button stays hidden, under its layout name and with no
	// click handler.
	if (!button) return ui;
	action.name = `btn_${button.label}`;
	if (action.caption) action.caption.text = STRID[button.label];
	// Running text keeps the whole width.
	if (values.length === 0) find(ui, "panel_content", Panel).addChild(action);
	// The action is only handed on to `act` at a click; nothing here looks into it, so callers may
	// use a type of their own.
	UI_Tools.onGuidedClick(action, button.isGuided ? GUIDE_BTN_NAME.INFO_UPGRADE_BTN : "", () => act(button.action));
	return ui;
}

/** A copy of a part of the layout for each entry, in place of that part. */
function repeat<Entry>(template: Widget, entries: readonly Entry[], show: (copy: Widget, entry: Entry) => void): void {
	// The parent has to be taken before the template is removed from it. The template itself is
	// not shown: three entries give three clones, no entries give none. Clones are appended in the
	// order of the entries, behind what the parent still holds.
	const parent = template.parent as Node;
	template.remove();
	for (const entry of entries) show(parent.addChild(template.clone()), entry);
}

/**
 * A member that is not present still gets its icon and quality, but in grey, without highlight or
 * animation, and with its name in `UNLIT`.
 */
function showMember(ui: Widget, { name, icon, quality, isHero, present, note }: Member): void {
	const cell = ItemCell.inBox(find(ui, "panel_icon", Panel), isHero);
	cell.setQuality(quality);
	cell.setIcon(icon);
	cell.setIconGray(!present);
	cell.setEquipHighlight(present);
	cell.setItemAnimation(present);
	const label = find(ui, "lb_member", Text);
	label.text = name;
	label.color = present ? UI_Tools.getColorWithQualityBlack(cell.raised(quality)) : UNLIT;
	const below = find(ui, "lb_note", Text);
	below.text = note ?? "";
	below.visible = note !== undefined;
}

function showValue(ui: Widget, [name, value]: NamedValue): void {
	find(ui, "lb_name", Text).text = name;
	find(ui, "lb_value", Text).text = value;
}

function showLine(ui: Widget, { text, lit, badge }: Line): void {
	const picture = find(ui, "img_badge", Picture);
	picture.visible = badge !== undefined;
	picture.file = badge ?? "";
	// A badge that is not lit turns grey; only a missing one is hidden.
	picture.effect = lit ? "" : "gray";
	const words = find(ui, "lb_line", Text);
	words.text = text;
	words.color = lit ? LIT : UNLIT;
}
