import { ui_xiangqing4_neirongdi_json } from "#cfg/res";
import { find, type Node, Picture, pt, Text, Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

const WIDTH = 660;
const LEAST_HEIGHT = 180;
/** What the title takes. */
const BAND = 40;
/** The layout's height: it stands at the box's upper edge. */
const HEAD = 140;

/** One section of a detail pop-up: a title over a ground that grows with its content. */
export class InfoCell extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_xiangqing4_neirongdi_json));
	private readonly title = find(this.ui, "lb_xq4_biaoti", Text);
	private readonly ground = find(this.ui, "img_xq4_biaoti", Picture);
	private content: Node | null = null;
	/** Beside and below the content. */
	private margin = 15;

	constructor() {
		super();
		this.setHeight(LEAST_HEIGHT);
	}

	setTitle(text: string): void {
		this.title.text = text;
	}
	getWidgetByName(name: string): Node | null {
		return this.ui.byName(name);
	}
	/** As wide as a content may be. */
	getMaxWidth(): number {
		return WIDTH - this.margin * 2;
	}

	/** Without a content the box keeps its size. */
	setContent(content: Node | null): void {
		this.content?.remove();
		this.content = content;
		if (!content) return;
		const height = content.height + this.margin * 2 + BAND;
		content.anchor = pt(0, 0);
		content.position = pt((WIDTH - content.width) / 2, height < LEAST_HEIGHT ? LEAST_HEIGHT - height : this.margin);
		this.addChild(content);
		this.setHeight(height);
	}

	setMargin(margin: number): void {
		const height = this.height + (margin - this.margin) * 2;
		this.margin = margin;
		this.setHeight(height);
	}

	setHeight(height: number): void {
		this.size = { width: WIDTH, height: Math.max(height, LEAST_HEIGHT) };
		this.ground.stretch(this.width, this.height);
		this.ui.y = this.height - HEAD;
	}
}
