/*
 * Shows a help row as titled sections. The row's name holds the titles, split at commas, and its
 * description the texts, split at semicolons; the two are paired by position. Each open clears the
 * list first, so sections of an earlier row don't stay.
 */
import { g_NormalColor } from "#cfg/constants";
import { ui_bangzhu_duanluo_json, ui_bangzhu_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, ListView, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID, helpText } from "./args";

const LETTERS = 24;

/** The rules of a feature, in sections with titles. */
export class TopHelp extends PopUpWindow {
	static readonly HELP_ID = HELP_ID;

	private readonly list = find(this.ui, "slv_tckgjkszd_neirong", ListView);

	constructor() {
		super(ui_bangzhu_json, ["btn_tckgjkszd_guanbi", "btn_tckgjkszd_queding"]);
	}

	open(helpId: RowId, caption?: string): void {
		this.write("lb_tckgjkszd_biaoti", caption || STRID.BZ);
		this.list.removeChildren();
		const entry = DataManager.getBaseHelpDescriptionById(helpId);
		const texts = helpText(helpId).split(";");
		// The titles decide the count: three titles with two texts give a last section with empty
		// words, and texts beyond the titles are dropped.
		for (const [i, title] of entry?.name.split(",").entries() ?? []) this.addSection(title, texts[i] ?? "");
		// Without a row the loop above has nothing to run over, so one general section is added.
		if (!entry) this.addSection(STRID.BZ, STRID.ZWBZ);
		this.list.scrollTo({ vertical: 0 });
	}

	private addSection(title: string, words: string): void {
		const bar = UI_Tools.getUI(ui_bangzhu_duanluo_json);
		find(bar, "lb_title", Text).text = title;
		const text = new Text(words, LETTERS);
		text.color = g_NormalColor;
		text.anchor = pt(0, 1);
		text.setBox(this.list.width);
		this.list.addChild(bar);
		this.list.addChild(text);
	}
}
