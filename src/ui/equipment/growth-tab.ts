import { Bar, find, Panel, Text, Widget } from "#kit";
import type { RoleEquip } from "#model/record/role-equip";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Preview, type PreviewLine } from "#ui/widgets/preview";
import type { GrowthMessage } from "./growth-messages";

/** What a tab may ask of the growth screen. */
export interface Forge {
	readonly piece: RoleEquip;
	/** Locks the screen for a request about the piece, and gives the two callbacks to send it with. */
	expect<Id extends MsgId>(tab: GrowthTab, message: GrowthMessage<Id>): [ReplyCallback<Id>, ErrorCallback];
}

/** One way of growing: a paper with a preview in "panel_preview", the cost and the buttons. */
export abstract class GrowthTab extends Widget {
	protected readonly ui: Widget;
	readonly preview: Preview;

	constructor(
		protected readonly forge: Forge,
		layout: string,
	) {
		super();
		this.ui = this.addChild(UI_Tools.getUI(layout));
		this.preview = new Preview(find(this.ui, "panel_preview", Panel));
	}

	abstract linesOf(piece: RoleEquip): PreviewLine[];
	/** Off from a request until its gains have been shown. */
	abstract setEnabled(enabled: boolean): void;

	/** Tabs add what they have beside the preview. */
	draw(piece: RoleEquip): void {
		this.preview.show(this.linesOf(piece));
	}

	protected words(name: string): Text {
		return find(this.ui, name, Text);
	}

	/** The experience bar. `full`: what it says when there is nothing more to gather. */
	protected drawBar(exp: number, need: number, full?: string): void {
		find(this.ui, "pb_exp", Bar).percent = full ? 100 : (exp / need) * 100;
		this.words("lb_exp").text = full ?? `${exp}/${need}`;
	}
}
