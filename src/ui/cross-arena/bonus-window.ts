/*
 * Shows a pop-up list whose rows hold a name, an optional aside and up to three bonuses.
 * `BonusWindow` brings the window and its list, and a subclass fills that with `BonusLine`s.
 * `TopChallengeKingHelp` makes one line of each grade.
 */
import { ui_tiaozhan_kfjjc_bangzhu1_json, ui_tiaozhan_kfjjc_bangzhu2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, Panel, rgb } from "#kit";
import { bonusOf, GRADES, gradeName } from "#model/cross-arena/posts";
import { salaryOf } from "#model/cross-arena/salary";
import { ORANGE_INK } from "#model/formats";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";

const ROW_HEIGHT = 90;
const INK = { plain: rgb(112, 86, 51), marked: ORANGE_INK };

interface BonusLine {
	name: string;
	aside?: string;
	/** The first three are shown. */
	bonuses: string[];
	isMarked?: boolean;
}

class UI_CSHelpCell extends LayoutRow<BonusLine> {
	constructor() {
		super(ui_tiaozhan_kfjjc_bangzhu2_json);
	}

	initData({ name, aside, bonuses, isMarked }: BonusLine): void {
		// The ink goes to the aside and the bonuses; the name keeps the colour it has.
		const ink = isMarked ? INK.marked : INK.plain;
		this.write("lb_tzkfjjcbz2_mingcheng", name);
		this.writeOrHide("lb_tzkfjjcbz2_gongxun", aside).color = ink;
		// Places count from 1, the array from 0: with two bonuses, place 3 is given `undefined`.
		for (const place of [1, 2, 3]) this.writeOrHide(`lb_tzkfjjcbz2_shuxing${place}`, bonuses[place - 1]).color = ink;
	}
}

/** What each of some things adds: the grades of the posts, the sites of a tactic. */
export class BonusWindow extends PopUpWindow {
	protected readonly list = listIn(
		find(this.ui, "slv_tzkfjjcbz1_neirong", Panel),
		ROW_HEIGHT,
		() => new UI_CSHelpCell(),
	);

	constructor() {
		super(ui_tiaozhan_kfjjc_bangzhu1_json, ["btn_tzkfjjcbz1_guanbi"]);
	}
}

export class TopChallengeKingHelp extends BonusWindow {
	/** `level`: the grade that stands out. */
	open(level: number): void {
		// A `level` that equals none of the `GRADES` leaves all lines plain.
		this.list.present(
			GRADES.map((grade) => ({
				name: gradeName(grade),
				aside: `(${STRID.M10FZ}:${salaryOf(grade)})`,
				bonuses: bonusOf(grade).map(({ name, value }) => `${name}+${value}`),
				isMarked: grade === level,
			})),
		);
	}
}
