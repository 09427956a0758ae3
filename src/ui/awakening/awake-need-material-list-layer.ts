/*
 * Lists the needed items in lines of four and sends the awakening request once the player
 * confirms. `open` keeps the callback and cuts the needs into lines, and each list row draws one
 * of them. The needs are for display: the request carries just the tank id and the callback.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_zhenrong_jinjiexuqiu_json } from "#cfg/res";
import { Button, find, Panel } from "#kit";
import { getItemByIdAndType } from "#model/items";
import type { NeedItem } from "#model/tank/awakening";
import { MSG_tank_awaken } from "#msg/awakening";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs } from "#ui/lineup/args";
import { ItemRow } from "#ui/widgets/item-row";
import { ListRow, listIn } from "#ui/widgets/row-list";

const IN_A_LINE = 4;
const LINE_HEIGHT = 144;

/** All that a step of the awakening uses up when not everything is worn yet; the player confirms it. */
export class AwakeNeedMaterialListLayer extends PopUpWindow {
	private readonly box = find(this.ui, "slv_zrjjxq_icon", Panel);
	private readonly list = listIn(this.box, LINE_HEIGHT, () => new UI_AwakeNeedMaterialCell(this.box.width));
	private callback: ReplyCallback<"2024"> | undefined;

	constructor() {
		super(ui_zhenrong_jinjiexuqiu_json, ["btn_zrjjxq_guanbi", "btn_zrjjxq_guanbi2"]);
		UI_Tools.onGuidedClick(find(this.ui, "btn_zrjjxq_shengxing", Button), GUIDE_BTN_NAME.AWAKE_MATERIAL_BTN, () => {
			// The tank id is read from the shared `lineupArgs` at the press, not at `open`, so it
			// must still name the same hero by then.
			MSG_tank_awaken.send(lineupArgs.tankID, this.callback);
			this.remove();
		});
		this.closeWhenCaughtUp();
	}

	open(needs: readonly NeedItem[], callback: ReplyCallback<"2024">): void {
		this.callback = callback;
		// Nine needs make three lines of 4, 4 and 1; an empty list makes none.
		const length = Math.ceil(needs.length / IN_A_LINE);
		this.list.entries = Array.from({ length }, (_, i) => needs.slice(i * IN_A_LINE, (i + 1) * IN_A_LINE));
		this.list.reloadData();
	}
}

class UI_AwakeNeedMaterialCell extends ListRow<readonly NeedItem[]> {
	private readonly row: ItemRow;

	constructor(width: number) {
		super();
		this.row = this.addChild(new ItemRow(IN_A_LINE, width, LINE_HEIGHT));
	}

	initData(line: readonly NeedItem[]): void {
		// Needs without an item record are dropped and later ones move up, so the numbers below
		// are set by index in `things`, not in `line`. The spread puts the needed amount in place
		// of any `num` in the record.
		const things = line.flatMap(({ type, id, num }) => {
			const thing = getItemByIdAndType(type, id);
			return thing ? { ...thing, num } : [];
		});
		this.row.show(things);
		things.forEach(({ num }, i) => this.row.cells[i]?.setNumber(`x${UI_Tools.getNumString(num)}`));
	}
}
