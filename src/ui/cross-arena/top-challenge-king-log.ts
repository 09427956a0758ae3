/*
 * Shows the log of fights over the player's post in a pop-up. The caller hands the records to
 * `open`, which puts them in order of time and gives them to the list, whose cells fill themselves
 * through `initData`. Nothing is requested here, and an empty log brings up a notice.
 */
import { ui_tiaozhan_kfjjc_fangshoulvli1_json, ui_tiaozhan_kfjjc_fangshoulvli2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel, rgb, Text } from "#kit";
import { postName } from "#model/cross-arena/posts";
import type { Defence } from "#msg/cross-arena";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { serverTag } from "./csa-tips";

const ROW_HEIGHT = 120;
const INK = { lost: rgb(255, 40, 16), held: rgb(156, 255, 49) };

/**
 * With dashes alone a bare date would be read as UTC; slashes make it local time.
 */
const timeOf = ({ date }: Defence): number => Date.parse(date.replaceAll("-", "/"));

class UI_CSLogCell extends LayoutRow<Defence> {
	constructor() {
		super(ui_tiaozhan_kfjjc_fangshoulvli2_json);
	}

	initData({ date, exInfoList: [name = "", outcome, leftWith, serverid = ""] }: Defence): void {
		// Anything but "1", a missing outcome too, is shown as a post that was held.
		const isLost = outcome === "1";
		const words = isLost ? `${STRID.FSSBJZ} ${postName(Number(leftWith))}` : STRID.FSCG;
		this.write("lb_tzkfjjcfsll2_shijian", date);
		this.write("lb_tzkfjjcfsll2_mingcheng", name);
		this.write("lb_tzkfjjcfsll2_fuwuqi", serverTag(serverid));
		this.write("lblb_tzkfjjcfsll2_neirong", words).color = isLost ? INK.lost : INK.held;
	}
}

/** Who has challenged the player's post, the last one first. */
export class TopChallengeKingLog extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_tzkfjjcfsll1_liebiao", Panel),
		ROW_HEIGHT,
		() => new UI_CSLogCell(),
	);

	constructor() {
		super(ui_tiaozhan_kfjjc_fangshoulvli1_json, ["btn_tzkfjjcfsll1_guanbi", "btn_tzkfjjcfsll1_guanbi2"]);
	}

	open(info: readonly Defence[]): void {
		find(this.ui, "lb_nothing", Text).visible = info.length === 0;
		// `toSorted` copies, so the caller's array keeps its order. The sort is stable, so
		// reversing puts the later of two equal times first: A 10:00, B 10:00, C 9:00 become C, A,
		// B and then B, A, C.
		this.list.present(info.toSorted((one, other) => timeOf(one) - timeOf(other)).reverse());
	}
}
