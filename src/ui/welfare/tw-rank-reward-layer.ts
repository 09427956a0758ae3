/*
 * Lists in a pop-up what each range of ranks wins, below a line that names the amount needed for
 * the extra rewards. `shownOf` cuts the rewards to the room of a row, and the event screen uses it
 * too, so both show the same choice.
 */
import { ui_huodong_flhd_chakanjl1_json, ui_huodong_flhd_chakanjl2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { type Detail, type RankRange, TWACTIVITY_TYPE } from "#model/welfare/details";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RewardCells } from "#ui/widgets/reward-cells";
import { listIn } from "#ui/widgets/row-list";

const ROW_HEIGHT = 136;
/**
 * Used both for the number of cells in a row and for the cut in `shownOf`, so the two cannot drift
 * apart.
 */
const PLACES = { plain: 3, extra: 2 };

/** As many of a range's rewards as a line has room for. */
export const shownOf = (range: RankRange | undefined): Record<keyof typeof PLACES, ItemRecord[]> => ({
	plain: getItemListByStr(range?.rewardstr).slice(0, PLACES.plain),
	extra: getItemListByStr(range?.extrareward).slice(0, PLACES.extra),
});

class TWRankRewardCell extends LayoutRow<RankRange> {
	private readonly plain = new RewardCells(find(this.ui, "panel_plain", Panel), PLACES.plain);
	private readonly extra = new RewardCells(find(this.ui, "panel_extra", Panel), PLACES.extra);

	constructor() {
		super(ui_huodong_flhd_chakanjl2_json);
	}

	initData(range: RankRange): void {
		const { first, last } = range;
		const { plain, extra } = shownOf(range);
		// Both ends belong to the range: 1 to 1 is named as a single place, 2 to 3 as a span.
		this.write("lb_name", first === last ? makeStr(STRID.DM, first) : makeStr(STRID.DNGNM, first, last));
		this.plain.show(plain);
		this.extra.show(extra);
		// The whole panel goes when there is nothing extra, so no empty frame is left.
		find(this.ui, "panel_more", Panel).visible = extra.length > 0;
	}
}

/** What each range of a welfare ranking wins. */
export class TWRankRewardLayer extends PopUpWindow {
	private readonly list = listIn(find(this.ui, "panel_list", Panel), ROW_HEIGHT, () => new TWRankRewardCell());

	constructor() {
		super(ui_huodong_flhd_chakanjl1_json);
	}

	open({ activitytype, extrareward, rewardTable }: Pick<Detail, "activitytype" | "extrareward" | "rewardTable">): void {
		// Spending rankings have their own wording; any other type is worded as recharging.
		const words = activitytype === TWACTIVITY_TYPE.EXPENSE_RANKING ? STRID.XFMN : STRID.CZMN;
		this.write("lb_threshold", makeStr(words, extrareward));
		this.list.present(rewardTable);
	}
}
