import { ui_zhujiemian_gonggao_json } from "#cfg/res";
import { call, find, moveTo, Node, Panel, sequence, Text } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Units a second. */
const SPEED = 90;

/** What the heralds cry: each notice passes once, and without one the bar is not there. */
export class NoticeBar extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhujiemian_gonggao_json));
	private readonly lane = find(this.ui, "panel_zjm_gonggao", Panel);
	private readonly words = find(this.ui, "lb_zjm_gonggao", Text);
	private waiting: string[] = [];

	constructor() {
		super();
		this.visible = false;
	}

	/** They take the place of those that still wait. */
	tell(notices: readonly string[]): void {
		this.waiting = notices.filter(Boolean);
		if (!this.visible) this.next();
	}

	private next(): void {
		const notice = this.waiting.shift();
		this.visible = notice !== undefined;
		if (notice === undefined) return;
		const { words, lane } = this;
		words.text = notice;
		words.x = lane.width;
		words.run(
			sequence(
				moveTo((lane.width + words.width) / SPEED, -words.width, words.y),
				call(() => this.next()),
			),
		);
	}
}
