import { STRID } from "#cfg/texts";
import { director, Node, Panel, type Point, pt, size } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroBrowser, itemBrowser } from "./browsers";

/** For looking over the tables: a menu, or the browser chosen from it. Only the desktop build leads here. */
export class DebugLayer extends Panel {
	private readonly content = this.addChild(new Node());
	private readonly menu = this.addChild(new Node());

	constructor() {
		super();
		this.size = size(director.width, director.height);
		this.ground = "skin/lacquer";
		const middle = pt(this.width / 2, this.height / 2);
		this.addItem(this.menu, STRID.DJJC, pt(middle.x, middle.y + 80), () => this.showLayer(itemBrowser()));
		this.addItem(this.menu, STRID.YBJC, middle, () => this.showLayer(heroBrowser()));
		this.addItem(this, STRID.FH, pt(this.width - 50, this.height - 50), () => this.back());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoInvisible();
	}

	private addItem(parent: Node, text: string, position: Point, act: () => void): void {
		const item = UI_Tools.createLabel(36);
		item.text = text;
		item.position = position;
		UI_Tools.onClick(parent.addChild(item, 100), act);
	}

	private showLayer(browser: Node): void {
		this.menu.visible = false;
		this.content.addChild(browser);
	}

	/** From a browser to the menu, from there to the screen before. */
	private back(): void {
		if (this.menu.visible) SceneManager.showLastLayer();
		else {
			this.content.removeChildren();
			this.menu.visible = true;
		}
	}
}
