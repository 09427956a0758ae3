import { ui_zhujiemian_gengduo_json } from "#cfg/res";
import { loadLayout, pt, size } from "#kit";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { isDotted, isOffered, MORE, MORE_TAG } from "./buttons";
import { markRound, roundButton } from "./round-button";

/** Just above its button. */
const CORNER = pt(706, 254);
const EDGE = 10;
const SLOT = 96;

/** Further ways from the home screen. A tap beside it closes it. */
export class TopMoreLayer extends TopBaseLayer {
	private readonly menu = this.addChild(loadLayout(ui_zhujiemian_gengduo_json));

	constructor() {
		super();
		this.opacity = 0;
		this.menu.position = CORNER;
		this.onTap(() => this.remove());
	}

	open(): void {
		const { menu } = this;
		menu.removeChildren();
		const offered = Object.entries(MORE).filter(([, entry]) => isOffered(entry));
		menu.size = size(offered.length * SLOT + EDGE * 2, menu.height);
		offered.forEach(([tag, entry], at) => {
			const button = roundButton(entry.face, () => {
				// The atlas opens over the menu, and leaves it as it was.
				if (Number(tag) !== MORE_TAG.TUJIAN) this.remove();
				entry.tap();
			});
			menu.addChild(button).position = pt(EDGE + SLOT * (at + 0.5), menu.height / 2);
			markRound(button, isDotted(entry));
		});
		UI_Tools.popOut(menu);
	}
}
