/** The pop-ups of the older road lane and of the older mini map. Nothing else opens them. */

import { g_CNNum } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { roadInfo } from "#cfg/messages.gen";
import {
	ui_rorad_zuijiajiangli1_json,
	ui_rorad_zuijiajiangli2_json,
	ui_tanchukuang_rorad_kuaisuzhandou_json,
	ui_tanchukuang_rorad_shijianxinxi_json,
} from "#cfg/res";
import { entries } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { find, Panel, type Size, size, TableView, TableViewCell, type TableViewSource, Text } from "#kit";
import { CityManager } from "#model/campaign/city-manager";
import { eventExp } from "#model/campaign/yields";
import { DataManager } from "#model/data-manager";
import { IdleManager } from "#model/idle/idle-manager";
import { getItemListByStr, getTypeItemListByStr, getTypeListByStr } from "#model/items";
import { MSG_level_recieve_roadReward } from "#msg/idle";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { showInRows } from "./reward-rows";

/** What waits on a road, and the button that collects it. */
export class TopRoadReward extends PopUpWindow {
	private road: roadInfo = {};
	private callback: (() => void) | undefined;

	constructor() {
		super(ui_tanchukuang_rorad_kuaisuzhandou_json, ["btn_tckgjkszd_guanbi"]);
		this.write("lb_tckgjkszd_biaoti", STRID.LQJL);
		this.onButton("btn_tckgjkszd_lingqu", () => {
			// The id goes into the shared message just before sending, so the button collects the
			// road that was shown last.
			MSG_level_recieve_roadReward.clientInfo.roadid = this.road.roadid ?? 0;
			MSG_level_recieve_roadReward.send(this.OnMsg);
		});
		this.closeWhenCaughtUp();
	}

	show(road: roadInfo, callback?: () => void): void {
		// The road is kept because it is needed twice more: the button sends its id, and the reply
		// handler reads its event rewards.
		this.road = road;
		this.callback = callback;
		const { guajicoin = 0, guajiexp = 0, eventrewardy = "" } = road;
		// Coin and experience are put in front as entries of the same "type,0,amount;" form, so
		// the table lists them with the event's things.
		const reward = `${ITEM_TYPE.COIN},0,${guajicoin};${ITEM_TYPE.EXP},0,${guajiexp};${eventrewardy}`;
		showInRows(find(this.ui, "slv_tckgjkszd_neirong", TableView), getItemListByStr(reward));
	}

	/**
	 * An arrow function in a field, so it keeps its window when passed to send as a bare function.
	 * The callback runs before the window is removed, and only the kinds in the event's own
	 * rewards are passed to afterRefresh.
	 */
	private readonly OnMsg = onReply<"4009">(() => {
		afterRefresh(getTypeListByStr(this.road.eventrewardy ?? ""));
		this.callback?.();
		this.remove();
	});
}

/** What an event gives, and what it may drop. */
export class TopEventInfo extends PopUpWindow {
	/**
	 * These fields are set once the parent constructor has loaded the layout, so the panels can be
	 * found. Places and cells share an index, and draw relies on that to match a good to its
	 * panel.
	 */
	private readonly places = [1, 2, 3, 4].map((place) => find(this.ui, `img_tckgjjsjxx_huode${place}`, Panel));
	private readonly cells = this.places.map((place) => ItemCell.inBox(place));

	constructor() {
		super(ui_tanchukuang_rorad_shijianxinxi_json, ["btn_tckgjjsjxx_guanbi", "btn_tckgjjsjxx_queding"]);
	}

	show(road: roadInfo): void {
		this.draw(road);
		// A higher level learns more.
		followRecord(this, () => this.draw(road));
	}

	private draw({ cityid = 0, eventid = 0, eventtype }: roadInfo): void {
		const city = DataManager.getBaseCityInfoById(cityid);
		this.write("lb_tckgjjsjxx_biaoti", DataManager.getBaseEventPointById(eventid)?.name ?? "");
		// Reads the player's level at the time of drawing, so drawing the same road again after a
		// level-up gives a new figure.
		this.write("lb_tckgjjsjxx_jingyanzhi", eventExp(city, DataManager.roleBaseInfo.level));
		// Event type 1 takes the first gold entry of the city; any other type, a missing one
		// included, takes the second. An unknown city or a missing entry shows 0.
		this.write("lb_tckgjjsjxx_jinqianzhi", entries(city?.gold)[eventtype === 1 ? 0 : 1] ?? 0);
		const goods = getTypeItemListByStr(city?.probabilitygoods ?? "");
		this.cells.forEach((cell, i) => {
			const good = goods[i];
			// Set before the early return, so a place with no good is hidden and its cell may keep
			// old contents unseen. With three goods the fourth panel disappears; goods beyond the
			// fourth are not shown.
			(this.places[i] as Panel).visible = good !== undefined;
			if (!good) return;
			cell.setIcon(good.img);
			cell.setQuality(good.quality);
			cell.setName(good.name, good.quality);
		});
	}
}

const STAGE_ROW = size(592, 204);
const LAST_STAGE = 5;

/** What the stages of the player's city drop. */
export class TopBestRewardLayer extends PopUpWindow implements TableViewSource {
	private drops: string[] = [];

	constructor() {
		super(ui_rorad_zuijiajiangli1_json, ["btn_gjzjjl1_guanbi"]);
		this.write("lb_gjzjjl1_biaoti", STRID.GKJL);
	}

	show(): void {
		const stages = IdleManager.getStageIds(DataManager.roleBaseInfo.guajicity);
		// A stage without a record still gets an empty string. Leaving it out would shift the
		// later rows, since a row's title is counted from its index.
		this.drops = stages.map((id) => CityManager.getBaseDuplicateById(id)?.drop ?? "");
		const table = find(this.ui, "slv_gjzjjl1_neirong", TableView);
		// The window is its own data source, and the row count comes from the drops, so they have
		// to be filled before the reload.
		table.dataSource = this;
		table.reloadData();
	}

	numberOfCellsInTableView(): number {
		return this.drops.length;
	}
	tableCellSizeForIndex(): Size {
		return STAGE_ROW;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		const cell = (table.dequeueCell() as UI_BestRewardCell | null) ?? new UI_BestRewardCell();
		// Rows count from 0 and stages from 1.
		cell.initData(this.drops[index] ?? "", index + 1);
		return cell;
	}
}

class UI_BestRewardCell extends TableViewCell {
	/**
	 * Has to stand before the row below, which looks for its panel inside this layout.
	 */
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_zuijiajiangli2_json));
	private readonly row = ItemRow.inBox(find(this.ui, "img_gjzjjl2_jiangli", Panel), 6);

	initData(drop: string, stage: number): void {
		// Stage 5 has a title of its own; the others put their number word into a pattern, so row
		// index 2 uses g_CNNum[3].
		const title = stage === LAST_STAGE ? STRID.YXG : makeStr(STRID.DG, textOf(g_CNNum[stage]));
		find(this.ui, "lb_gjzjjl2_biaoti", Text).text = title;
		this.row.show(getItemListByStr(drop));
	}
}
