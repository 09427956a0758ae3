/*
 * Lists the player's notes in a pop-up, one row for each. `open` takes the entries from its
 * caller, sorts a copy of them by time and builds the rows afresh, so it can be called again with
 * new data. An empty array brings up a label in place of rows.
 */
import type { RoleNoteEntry } from "#cfg/messages.gen";
import { ui_xiaoxizhongxin1_json, ui_xiaoxizhongxin2_json } from "#cfg/res";
import { find, ListView, layOut, parseColor, RichText, Text } from "#kit";
import { desTime } from "#model/rewards/waiting-rewards";
import { serverNow } from "#model/session";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

const NAMED = parseColor("#96221a");
const PAPER = 64;

/** What has happened to the player, the latest first. */
export class MessageCenterLayer extends PopUpWindow {
	private readonly list = find(this.ui, "slv_xxzx_liebiao", ListView);

	constructor() {
		super(ui_xiaoxizhongxin1_json);
	}

	open(data: readonly RoleNoteEntry[]): void {
		const now = serverNow();
		find(this.ui, "lb_xxzx_kong", Text).visible = data.length === 0;
		this.list.removeChildren();
		// An entry without a time counts as 0 and so sinks to the end.
		for (const { time = 0, content = "" } of data.toSorted((one, other) => (other.time ?? 0) - (one.time ?? 0))) {
			const row = UI_Tools.getUI(ui_xiaoxizhongxin2_json);
			find(row, "lb_xxzx_shijian", Text).text = desTime(now - time);
			const words = find(row, "lb_xxzx_neirong", RichText);
			// The capturing group puts bracketed text at odd places: "[A] won" splits into "", "A"
			// and " won", so only "A" is coloured and the brackets go.
			words.elements = content.split(/\[(.*?)\]/).map((text, at) => (at % 2 ? { text, color: NAMED } : { text }));
			// Needs the words in place first, since the row grows with its text.
			row.height = words.height + PAPER;
			layOut(row);
			this.list.addChild(row);
		}
		this.list.scrollTo({ vertical: 0 });
	}
}
