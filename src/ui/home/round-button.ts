/*
 * Builds the round buttons of the home screen from one layout, and sets their red dots.
 */
import { ui_zhujiemian_anniu_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, loadLayout, Picture, pt, Text, type Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { Face } from "./buttons";

const DOT = pt(74, 96);

/** A seal with its caption, named "btn_zjm_" and its face. */
export function roundButton(face: Face, tap: () => void): Widget {
	const button = loadLayout(ui_zhujiemian_anniu_json);
	// The face alone decides the rest: "JUEXING" gives the name "btn_zjm_juexing", the picture
	// "juexing.png" and the text `ZJM_JUEXING`. A new face needs both the picture and the text.
	const name = face.toLowerCase();
	button.name = `btn_zjm_${name}`;
	find(button, "img_icon", Picture).file = `res/ui/zhujiemian/${name}.png`;
	find(button, "lb_name", Text).text = STRID[`ZJM_${face}`];
	return UI_Tools.onClick(button, tap);
}

export const markRound = (button: Widget, isDotted: boolean): void => UI_Tools.showRedDotAction(button, isDotted, DOT);
