import { ROLE_FLAG } from "#cfg/role-flag";
import { type Button, find, Panel, type Text, Widget } from "#kit";
import type { RoleTreasure } from "#model/record/role-treasure";
import type { ReplyCallback } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Preview, type PreviewLine } from "#ui/widgets/preview";
import { Parts } from "#utils/parts";

export type GrowthReply = ReplyCallback<"2005" | "2006" | "2490">;

/** What a tab may ask of the growth screen. */
export interface Treasury {
	readonly info: RoleTreasure;
	/** Where the treasure floats. */
	readonly stage: Panel;
	/** The callback for a request of this tab. */
	expect(tab: TreasureTab): GrowthReply;
}

const { TREASURE, ROLE, ITEM, TANK } = ROLE_FLAG;

/** One way of growing: a paper with a preview in "panel_preview", the cost and the buttons. */
export abstract class TreasureTab extends Widget {
	protected readonly ui: Widget;
	readonly preview: Preview;
	/** The parts of the record that a success changes. */
	readonly flags: readonly number[] = [TREASURE, ROLE, ITEM, TANK];
	/** Tips by result code. */
	abstract readonly refusals: Readonly<Record<number, string>>;

	constructor(
		protected readonly treasury: Treasury,
		layout: string,
	) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.preview = new Preview(find(this.ui, "panel_preview", Panel));
	}

	/** The level comes first. */
	abstract linesOf(treasure: RoleTreasure): PreviewLine[];
	/** What floats above the attributes after a new level. */
	abstract headlines(treasure: RoleTreasure): string[];

	/** Tabs add what they have beside the preview. */
	draw(treasure: RoleTreasure): void {
		this.preview.show(this.linesOf(treasure));
	}
	/** The server has carried the request out. */
	granted(): void {}
	/** Off while the gains are shown. */
	setEnabled(_enabled: boolean): void {}

	protected write(name: string, words: string | number): Text {
		return Parts.write(this.ui, name, words);
	}
	protected onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}
}
