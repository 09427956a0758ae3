import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhujiemian_gengduo_json } from "#cfg/res";
import { loadLayout, type Node, pt, size } from "#kit";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { MYSTERY_SHOP_TYPE } from "#model/shops/mystery-shop";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Entry, isDotted, isOffered, MORE, MORE_TAG } from "./buttons";
import { MasteryDot } from "./mastery-dot";
import { markRound, roundButton } from "./round-button";

/** Just above the row of buttons. */
const CORNER = pt(706, 254);
const EDGE = 10;
const SLOT = 96;

/** A row of round buttons over the home screen. A tap beside it closes it. */
class RoundMenu extends TopBaseLayer {
	private readonly menu = this.addChild(loadLayout(ui_zhujiemian_gengduo_json));

	constructor() {
		super();
		this.opacity = 0;
		this.menu.position = CORNER;
		this.onTap(() => this.remove());
	}

	/** `overIt`: the entry that opens over the menu, and leaves it as it was. */
	protected offer(entries: readonly Entry[], overIt?: Entry): void {
		const { menu } = this;
		menu.removeChildren();
		const offered = entries.filter(isOffered);
		menu.size = size(offered.length * SLOT + EDGE * 2, menu.height);
		offered.forEach((entry, at) => {
			const button = roundButton(entry.face, () => {
				if (entry !== overIt) this.remove();
				entry.tap();
			});
			menu.addChild(button).position = pt(EDGE + SLOT * (at + 0.5), menu.height / 2);
			markRound(button, isDotted(entry));
		});
		UI_Tools.popOut(menu);
	}
}

/** Further ways from the home screen. */
export class TopMoreLayer extends RoundMenu {
	open(): void {
		const draw = (): void => this.offer(Object.values(MORE), MORE[MORE_TAG.TUJIAN]);
		draw();
		MasteryDot.ask(() => this.running && MasteryDot.isDue() && draw());
	}
}

type Shop = Node & { reloadShop(type: number): void };

const SHOPS: readonly Entry[] = [
	{ face: "SHENJIANG", tap: () => FunctionOpenManager.goTo(LEVELLIMIT_TYPE.TANKSHOP, LAYER_ID.SHENJIANGSHOP) },
	{
		face: "JUEXING",
		shows: () => isOpen(LEVELLIMIT_TYPE.TANKAWAKEN),
		tap() {
			SceneManager.showLayer(LAYER_ID.SHENJIANGSHOP);
			(SceneManager.getCurLayer() as Shop).reloadShop(MYSTERY_SHOP_TYPE.JUE_XING);
		},
	},
];

/** Both rotating shops. Nothing opens it: the home's shop leads straight to the hero shop. */
export class TopShopListLayer extends RoundMenu {
	open(): void {
		this.offer(SHOPS);
	}
}
