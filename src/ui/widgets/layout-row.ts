/*
 * Wraps one loaded layout as a list row, whose named parts the helpers reach through `ui`; the
 * stretching variant also lays it out again in the row's size.
 */
import { type Button, layOut, type Text, type Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { ListRow } from "./row-list";

/** A row that is one layout. */
export abstract class LayoutRow<Entry> extends ListRow<Entry> {
	protected readonly ui: Widget;

	constructor(layout: string) {
		super();
		// Set before a subclass's field initializers run, so these can already look up parts in
		// `ui`.
		this.ui = this.addChild(UI_Tools.getUI(layout));
	}

	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
	protected writeOrHide(name: string, words?: string | number): Text {
		return Parts.writeOrHide(this.ui, name, words);
	}
	protected onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}
}

/** One whose layout takes the size that its list gives it. */
export abstract class StretchingRow<Entry> extends LayoutRow<Entry> {
	protected override reshaped(): void {
		// A hidden row leaves its layout in the former size.
		if (!this.visible) return;
		this.ui.size = this.size;
		layOut(this.ui);
	}
}
