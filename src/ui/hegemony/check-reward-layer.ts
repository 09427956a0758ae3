/*
 * Lists the prizes of one stage of the contest, one row per place. `open` takes the reward rows
 * for the stage, pairs each with its position and presents them to the list. A cell then draws the
 * name, a striped ground and the reward items from that pair.
 */
import { ui_tianzhan_kfz_chakanjiangli1_json, ui_tianzhan_kfz_chakanjiangli2_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Node, Panel, rgb } from "#kit";
import { ORANGE_INK } from "#model/formats";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { STAGE_TYPE } from "#model/hegemony/kinds";
import { getItemListByStr } from "#model/items";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { RewardCells } from "#ui/widgets/reward-cells";
import { listIn } from "#ui/widgets/row-list";

type Prize = [place: number, row: ConfigRow<"serverbattle_rank">];

const REWARD_CELLS = 3;
/**
 * Places count from 0 here, so with 3 rows the places 0, 1 and 2 are orange and place 3 is the
 * first plain one.
 */
const HONOURED = { rows: 3, color: ORANGE_INK };
const PLAIN = rgb(78, 56, 33);

class UI_CrossServerHegemonyCheckRewardCell extends LayoutRow<Prize> {
	static readonly HEIGHT = 100;

	private readonly rewards = new RewardCells(this.ui, REWARD_CELLS);

	constructor() {
		super(ui_tianzhan_kfz_chakanjiangli2_json);
	}

	initData([place, { name, reward }]: Prize): void {
		this.write("lb_kfzckjl2_touxian", name).color = place < HONOURED.rows ? HONOURED.color : PLAIN;
		// Every other row has the ground: places 0, 2 and 4 show it, 1 and 3 do not. It is set
		// both ways, so a cell that is given another prize does not keep the old look.
		find(this.ui, "img_kfzckjl2_di", Node).visible = place % 2 === 0;
		this.rewards.show(getItemListByStr(reward));
	}
}

/** What each rank of the heats earns, or each title of the finals. */
export class TopCrossServerHegemonyCheckRewardLayer extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_kfzckjl1_liebiao", Panel),
		UI_CrossServerHegemonyCheckRewardCell.HEIGHT,
		() => new UI_CrossServerHegemonyCheckRewardCell(),
	);

	constructor() {
		super(ui_tianzhan_kfz_chakanjiangli1_json, ["btn_kfzckjl1_guanbi", "btn_kfzckjl1_guanbi2"]);
	}

	/** `type`: a value of `STAGE_TYPE`. */
	open(type: number): void {
		this.write("lb_kfzckjl1_biaoti1", type === STAGE_TYPE.HEATS ? STRID.PAIHQJ : STRID.TOUXIAN);
		// `entries()` yields pairs of index and row, which is the shape of `Prize`. The place
		// therefore comes from the order of the list and not from a column of the row, so sorting
		// it differently would move colors and stripes.
		this.list.present([...CrossServerHegemonyManager.getCrossServerHegemonyRankRewardList(type).entries()]);
	}
}
