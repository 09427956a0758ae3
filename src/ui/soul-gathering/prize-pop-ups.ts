/** What a draw has given, and what a pool can give. */
import { ui_huodong_juhun_huodejiangli_json, ui_huodong_juhun_jingliyulan_json } from "#cfg/res";
import { find, forever, Panel, Picture, pt, rotateBy } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardFan } from "#ui/widgets/reward-fan";
import { ListRow, listIn } from "#ui/widgets/row-list";

const PER_LINE = 4;
const LINE_HEIGHT = 160;

/** A tap anywhere closes it. */
export class TopJuHunGetRewardsLayer extends PopUpWindow {
	private readonly prizes = find(this.ui, "panel_rewards", Panel).addChild(new RewardFan());

	constructor() {
		super(ui_huodong_juhun_huodejiangli_json, []);
		// The click is set on the window itself, not on a button, which is why the list of closing
		// buttons above is empty.
		UI_Tools.onClick(this, () => this.remove());
		find(this.ui, "img_rays", Picture).run(forever(rotateBy(30, 360)));
	}

	open(rewardsList: readonly ItemRecord[]): void {
		this.prizes.show(rewardsList);
		this.prizes.springUp(60);
		// The prizes give up their touches so that a tap on one of them counts as a tap on the
		// window and closes it.
		UI_Tools.setChildrenNoTouch(this.prizes);
	}
}

class UI_JuHunRewardsPreviewCell extends ListRow<readonly ItemRecord[]> {
	/**
	 * One set of cells is built with the row and refilled for each line. With four to a line their
	 * x positions are 93, 218, 343 and 468.
	 */
	private readonly cells = Array.from({ length: PER_LINE }, (_, i) => {
		const cell = this.addChild(new ItemCell());
		cell.position = pt(93 + 125 * i, 106);
		return cell;
	});

	initData(line: readonly ItemRecord[]): void {
		this.cells.forEach((cell, i) => {
			const prize = line[i];
			// The last line may be short. Its spare cells are hidden but not removed, because the
			// same row may later have to show a full line.
			cell.visible = prize !== undefined;
			if (prize) cell.showItem(prize).setNumber(null);
		});
	}
}

export class TopJuHunRewardsPreviewLayer extends PopUpWindow {
	private readonly list = listIn(
		find(this.ui, "slv_hdjhjlyl_yulan", Panel),
		LINE_HEIGHT,
		() => new UI_JuHunRewardsPreviewCell(),
	);

	constructor() {
		super(ui_huodong_juhun_jingliyulan_json, ["btn_hdjhjlyl_guanbi", "btn_hdjhjlyl_guanbi2"]);
	}

	/** `id`: the pool's row. */
	open(id: string): void {
		const prizes = getItemListByStr(DataManager.getBaseSoulRewardInfoById(id)?.prizes);
		// Rounds up so that a remainder gets its own line: nine prizes make three lines of four,
		// four and one. No prizes make no lines, and the list is empty.
		const length = Math.ceil(prizes.length / PER_LINE);
		this.list.entries = Array.from({ length }, (_, line) => prizes.slice(line * PER_LINE, (line + 1) * PER_LINE));
		this.list.reloadData();
	}
}
