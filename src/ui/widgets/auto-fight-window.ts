/*
 * Lets the player choose a number of fights against one opponent, sends them as a series and lists
 * what they brought. The ladder behind it is handed in as a `Series`, which sends the fights,
 * gives the gains and words the refusal. `open` names the opponent and `begin` draws the latest
 * gains and resets the count; once a series is summed up and the data refreshed, `begin` runs
 * again.
 */
import { ui_tiaozhan_jbjs_yijiantiaozhan1_json, ui_tiaozhan_jbjs_yijiantiaozhan2_json } from "#cfg/res";
import { find, Panel, Text } from "#kit";
import { VIGOR_PER_FIGHT } from "#model/arena/ladder";
import { boundFights, FIGHTS, GAINS_PER_ROW, type Gains } from "#model/arena/series";
import { DataManager } from "#model/data-manager";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { LayoutRow } from "./layout-row";
import { listIn } from "./row-list";
import { offerVigorPills } from "./vigor-pills";

type Line = Gains["sortList"][number];

const LINE_HEIGHT = 140;
/**
 * Keyed by the last part of the button's name, with what a tap adds to the count.
 */
const STEPS = { jian10: -10, jian1: -1, jia1: 1, jia10: 10 };

interface Series {
	/** Sends the fights; `summed` once their reply has been received. */
	send(index: string, count: number, summed: () => void): void;
	/** Of the last series, whoever it was against. */
	gains(): Gains;
	/** The tip when the vigor does not pay for the count. */
	tooTired: string;
}

/** So many fights against one opponent of a ladder, and what they have brought. */
export class AutoFightWindow extends PopUpWindow {
	private readonly lines = listIn(
		find(this.ui, "slv_tzjxldyjtz1_huode", Panel),
		LINE_HEIGHT,
		() => new UI_AutoFightFiveCell(),
	);
	/**
	 * The button is kept, so that `onFight` can hold it while a series is sent.
	 */
	private readonly fight = this.onButton("btn_tzjxldyjtz1_tiaozhan", () => this.onFight());
	private roleIdx = "";
	private count: number = FIGHTS.minValue;

	constructor(private readonly series: Series) {
		super(ui_tiaozhan_jbjs_yijiantiaozhan1_json, ["btn_tzjxldyjtz1_guanbi"]);
		for (const [name, by] of Object.entries(STEPS))
			this.onButton(`btn_tzjxldyjtz1_${name}`, () => this.choose(this.count + by));
		this.onButton("btn_tzjxldyjtz1_fanhui", offerVigorPills);
		followRecord(this, () => this.showVigor());
	}

	/** `index`: the opponent's. */
	open(index: string): void {
		this.roleIdx = index;
		this.begin();
	}

	private begin(): void {
		// These are the gains of the last series, so a window just opened may already list some,
		// even from another opponent.
		const { sortList } = this.series.gains();
		this.lines.present(sortList);
		find(this.ui, "lb_nothing", Text).visible = sortList.length === 0;
		this.choose(FIGHTS.atFirst);
		this.showVigor();
	}

	private choose(wanted: number): void {
		// The wish may lie outside the limits, as a step of 10 down from 5 gives -5; `boundFights`
		// brings it back into range. Count and cost are written from the bounded number.
		this.count = boundFights(wanted, DataManager.roleBaseInfo.vigor);
		this.write("lb_tzjxldyjtz1_fjshuliang", this.count);
		this.write("lb_cost", this.count * VIGOR_PER_FIGHT);
	}

	private showVigor(): void {
		this.write("lb_tzjxldyjtz1_jingli", DataManager.roleBaseInfo.vigor);
	}

	private onFight(): void {
		const { series } = this;
		// Checked again at the tap, because the vigor may have changed since the count was chosen.
		// If a fight cost 2, a count of 5 would need 10, and 9 would bring the tip.
		if (this.count * VIGOR_PER_FIGHT > DataManager.roleBaseInfo.vigor) return UI_Tools.showTips(series.tooTired);
		UI_Tools.holdButton(this.fight);
		series.send(this.roleIdx, this.count, () => {
			// Read as soon as the series is summed up and kept for the callback, so the reward can
			// still be shown if the window is gone by then.
			const { rewardsTypeList, sortList } = series.gains();
			afterRefresh(rewardsTypeList, () => {
				// An open window lists the gains itself. If it has been closed, they appear as a
				// general reward message, with the rows flattened and the empty places left out.
				if (this.alive) this.begin();
				else
					UI_Tools.showReward(
						sortList.flat().filter((item) => item !== null),
						true,
					);
			});
		});
	}
}

class UI_AutoFightFiveCell extends LayoutRow<Line> {
	/**
	 * The boxes in the layout count from 1, so place 0 is `img_tzjxldyjtz2_icon1`.
	 */
	private readonly places = Array.from({ length: GAINS_PER_ROW }, (_, at) =>
		ItemCell.inBox(find(this.ui, `img_tzjxldyjtz2_icon${at + 1}`, Panel)),
	);

	constructor() {
		super(ui_tiaozhan_jbjs_yijiantiaozhan2_json);
	}

	initData(line: Line): void {
		for (const [at, cell] of this.places.entries()) {
			const item = line[at];
			// A place without an item is hidden, not skipped, because the row may have shown a
			// longer line before.
			cell.visible = Boolean(item);
			if (item) cell.showItem(item);
		}
	}
}
