import { ui_beibao2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import type { ItemRecord } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsRow } from "#ui/widgets/goods-page";

export const ROW_HEIGHT = 168;
/** Letters; more than so many are written smaller. */
const LONG_CAPTION = 11;

/** One stack, on either page of the bag. */
export abstract class BagRow<Stack> extends GoodsRow<Stack> {
	protected readonly button = find(this.ui, "btn_beibao2_shiyong", Button);

	constructor() {
		super(ui_beibao2_json);
	}

	protected showStack(item: ItemRecord | null, count: number): void {
		this.showItem(item);
		this.write("lb_count", makeStr(STRID.SLMN, count));
	}

	/** Without a caption there is no button. */
	protected offer(caption: string, act: () => void): void {
		this.button.visible = caption !== "";
		const label = this.button.caption;
		if (label) {
			label.fontSize = caption.length > LONG_CAPTION ? 22 : 26;
			label.text = caption;
		}
		UI_Tools.onClick(this.button, act);
	}
}
