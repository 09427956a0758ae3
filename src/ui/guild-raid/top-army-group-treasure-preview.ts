/*
 * Shows what the boxes of one camp hold and how many of them are still closed. Choosing a tab
 * makes `ask` request the boxes of that tab's camp, and `initData` sets the reply against the
 * grades of the current chapter. `open` merely selects the first tab, so the `onChange` handler
 * has to be in place before it.
 */
import { ui_juntuan_yanlianying_jtbaozang_yulan_json } from "#cfg/res";
import { Button, find, Text, Widget } from "#kit";
import { raidRecord } from "#model/guild-raid/record";
import { CAMPS, type Camp, campOf, gradesOf, RARE_GRADES } from "#model/guild-raid/rules";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { TabFrame } from "#ui/widgets/tab-frame";
import { addRareGlow, showContent } from "./faces";
import { askingForBoxes, type BoxList } from "./questions";
import { RaidClock } from "./raid-clock";

const MENU_TYPE = { QINLUE: 1, JIDONG: 2, WUZHUANG: 3, CHAONENG: 4 } as const;
/**
 * Must match the numbered widgets in the layout: the cells take the endings 1 to 5, and so do the
 * amount labels.
 */
const GRADES = 5;

/** The five kinds of box that a camp leaves, and how many of each are still closed. */
export class TopArmyGroupTreasurePreview extends PopUpWindow {
	static readonly MENU_TYPE = MENU_TYPE;

	private readonly cells = Array.from({ length: GRADES }, (_, at) =>
		ItemCell.inBox(find(this.ui, `img_jtylyjtbzyl_jiangli${at + 1}`, Widget)),
	);
	private readonly tabs = this.addChild(
		new TabFrame(
			CAMPS.map((id) => ({ id, button: find(this.ui, `btn_jtylyjtbzyl_bingzhong${id}`, Button), page: () => null })),
		),
	);
	/**
	 * The camp is given as a function, so it is read when the request is made and not when the
	 * window is built. With no tab selected it is `QINLUE`.
	 */
	private readonly ask = askingForBoxes(
		this,
		() => campOf(this.tabs.current ?? undefined) ?? MENU_TYPE.QINLUE,
		(list, camp) => this.initData(list, camp),
	);

	constructor() {
		super(ui_juntuan_yanlianying_jtbaozang_yulan_json, ["btn_jtylyjtbzyl_guanbi", "btn_jtylyjtbzyl_guanbi2"]);
		// The glow goes by position alone, so the rare grades have to come first in what
		// `gradesOf` returns.
		this.cells.slice(0, RARE_GRADES).forEach(addRareGlow);
		this.tabs.onChange = () => this.ask();
		// The boxes that it counted are gone with the close.
		new RaidClock(find(this.ui, "lb_jtylyjtbzyl_shijian", Text), () => this.remove());
	}

	open(): void {
		this.tabs.show(MENU_TYPE.QINLUE);
	}

	private initData({ boxList, boxRewardType }: BoxList, camp: Camp): void {
		const grades = gradesOf(raidRecord().chapterId, camp);
		this.cells.forEach((cell, at) => {
			// A grade that the chapter lacks becomes zeros and is shown as "0/0".
			const { amount = 0, count = 0 } = grades[at] ?? {};
			// Boxes are matched to a grade by their amount, so amounts must differ between the
			// grades of a camp. With `count` 10, `amount` 50 and three boxes whose `Num` is 50,
			// the label reads "7/10". The test for `Num > 0` keeps empty entries from matching a
			// missing grade, whose amount is 0.
			const opened = boxList.filter(({ Num }) => Num > 0 && Num === amount).length;
			showContent(cell, boxRewardType, amount);
			this.write(`lb_jtylyjtbzyl_shuliang${at + 1}`, `${count - opened}/${count}`);
		});
	}
}
