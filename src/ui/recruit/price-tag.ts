/*
 * Draws the small box with the price of a draw and picks the icon of the currency. A caller gets
 * the tag of a box through `inBox` and then calls `show`, which may be repeated whenever the price
 * or the player's holdings change.
 */
import {
	A_rorad_shangcheng_shenjiangling_png,
	A_rorad_shangcheng_zhanjiangling_png,
	Aguaji_zhenrong_icon_zhenrong_yuanbao_png,
	ui_shangcheng_zx_jiage_json,
} from "#cfg/res";
import { find, type Node, Picture, rgb, Text, Widget } from "#kit";
import { canPay, type DrawPrice } from "#model/recruit/prices";
import { RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { UI_Tools } from "#ui/framework/ui-tools";

const TOKENS: Record<number, string> = {
	[RECRUIT_TOKEN]: A_rorad_shangcheng_zhanjiangling_png,
	[SENIOR_RECRUIT_TOKEN]: A_rorad_shangcheng_shenjiangling_png,
};
const ENOUGH = rgb(255, 238, 188);
const TOO_LITTLE = rgb(255, 40, 16);

/** Of a token; of ingots for any other id. */
export const moneyIcon = (id: number): string => TOKENS[id] ?? Aguaji_zhenrong_icon_zhenrong_yuanbao_png;

/** What a draw costs, in the box above its button; red when the player lacks something of it. */
export class PriceTag extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_jiage_json));

	/**
	 * Makes the tag on the first call and finds it again later, so redrawing doesn't pile up tags.
	 * Only the box's first child is looked at; the tag must stay in that place.
	 */
	static inBox(root: Node, box: string): PriceTag {
		const parent = find(root, box, Widget);
		const [former] = parent.children;
		return former instanceof PriceTag ? former : parent.addChild(new PriceTag());
	}

	show(price: DrawPrice, prefix = ""): void {
		const amount = find(this.ui, "lb_huafei", Text);
		// The prefix goes straight before the number: "x" and 100 give "x100".
		amount.text = prefix + price.amount;
		amount.color = canPay(price) ? ENOUGH : TOO_LITTLE;
		find(this.ui, "img_huafei", Picture).file = moneyIcon(price.id);
		find(this.ui, "img_5zhe", Picture).visible = price.isDiscounted;
	}
}
