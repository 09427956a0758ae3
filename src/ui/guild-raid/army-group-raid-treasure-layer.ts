/*
 * Shows one camp's boxes at a time under a row of camp tabs, and opens a box on a tap. choose()
 * marks the tab and asks for that camp's boxes; the reply fills `shown`, from which rows() builds
 * the list. Until it arrives `shown` still holds the earlier list, so `chosen` steers the tabs and
 * the questions, while `shown` steers the list and the opening. A changed raid record runs
 * choose() again for the same camp.
 */
import { ui_juntuan_yanlianying_juntuanbaozang1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { Bar, find, listen, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { campEntry, hasOpenedBox, hasTreasure, RAID_CHANGED, raidRecord } from "#model/guild-raid/record";
import {
	boxRewardTypeOf,
	CAMPS,
	type Camp,
	MSG_RESULT_RAID as CODE,
	contentOf,
	gradesOf,
	percentOf,
	RARE_GRADES,
} from "#model/guild-raid/rules";
import { MSG_ArmyGroup_ReceiveBox } from "#msg/guild-raid";
import { afterRefresh } from "#ui/framework/after-refresh";
import { FullScreen } from "#ui/framework/full-screen";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { listIn } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { onGuildReply } from "#utils/guild-replies";
import { keepAsking } from "#utils/keep-asking";
import { BOXES_A_ROW, BoxRow, type Slot } from "./box-row";
import { showContent } from "./faces";
import { askForNewDay, askForRaid, askIfOutdated, askingForBoxes, type BoxList } from "./questions";
import { RaidClock } from "./raid-clock";

const SLOTS = 48;
const REFUSALS = { [CODE.BOX_OPENED]: STRID.JTFBBX, [CODE.HAVE_OPENED]: STRID.GJTBXL };

/** The boxes of the four camps. Of each that has fallen, a member opens one. */
export class ArmyGroupRaidTreasureLayer extends FullScreen {
	private readonly list = listIn<readonly Slot[]>(
		find(this.ui, "scrollview_baozang", Widget),
		BoxRow.HEIGHT,
		() => new BoxRow((site) => this.openBox(site)),
	);
	/**
	 * In the order of CAMPS, which is why drawTabs() finds camp 1 at index 0.
	 */
	private readonly contents = CAMPS.map((camp) => ItemCell.inBox(find(this.ui, `img_daoju${camp}`, Widget)));
	private chosen: Camp = 1;
	/** The screen's own list: the preview asks for those of other camps. */
	private shown: (BoxList & { camp: Camp }) | null = null;

	constructor() {
		super(ui_juntuan_yanlianying_juntuanbaozang1_json);
		this.hideChatButton();
		this.onButton("btn_jtylybz_fanhui", () => SceneManager.showLastLayer());
		this.onButton("btn_jtylybz_yulan", () => SceneManager.getTopLayer().showArmyGroupTreasurePreview());
		for (const camp of CAMPS) this.onButton(`img_jtylybz${camp}_di1`, () => this.choose(camp));
		new RaidClock(find(this.ui, "lb_jtylybz_shijian", Text), () => askForNewDay(this.askRaid));
		followRecord(this, () => this.drawTabs());
		listen(this, RAID_CHANGED, () => this.choose(this.chosen));
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		this.choose(this.chosen);
		askIfOutdated(this.askRaid);
	}

	// ---- draw

	private drawTabs(): void {
		for (const camp of CAMPS) {
			// A camp may have fallen since the guild's record was read.
			const isFallen = hasTreasure(camp) || this.shown?.countryData[camp - 1] === 1;
			// The highlight depends on the choice alone. A standing camp shows img_tanke and
			// img_di; a fallen one shows img_kelingqu until the member has opened a box there, and
			// img_lingwan from then on.
			const shown = {
				[`img_jtylybz${camp}_di2`]: camp === this.chosen,
				[`img_tanke${camp}`]: !isFallen,
				[`img_di${camp}`]: !isFallen,
				[`img_kelingqu${camp}`]: isFallen && !hasOpenedBox(camp),
				[`img_lingwan${camp}`]: isFallen && hasOpenedBox(camp),
			};
			for (const [part, isShown] of Object.entries(shown)) find(this.ui, part, Widget).visible = isShown;
			// A camp that the record lacks is drawn as 0 of 0 hit points.
			const { tempCurHp = 0, tempAllHp = 0 } = campEntry(camp) ?? {};
			find(this.ui, `pb_jtylybz1dr${camp}_xueliang`, Bar).percent = percentOf(tempCurHp, tempAllHp);
			this.write(`label_jtylybz${camp}_baozang`, STRID[`CAMP${camp}`]);
			const content = this.contents[camp - 1];
			if (!content) continue;
			showContent(content, boxRewardTypeOf(raidRecord().chapterId, camp));
			// A tap on it is one on the tab.
			content.touchEnabled = false;
		}
	}

	/** From the last site down to the first. */
	private rows(): Slot[][] {
		if (!this.shown) return [];
		const { camp, boxList, boxRewardType } = this.shown;
		// A box is rare when its amount equals one of the first RARE_GRADES grades, so this rests
		// on gradesOf() putting the rare ones first.
		const rare = gradesOf(raidRecord().chapterId, camp).slice(0, RARE_GRADES);
		// The cut comes before the reversal, so boxes beyond the 48th are dropped and the 48th
		// leads the first row. The box is spread after the list's boxRewardType, so a value of its
		// own, if it has one, wins.
		const slots = boxList
			.slice(0, SLOTS)
			.map((box) => ({ boxRewardType, ...box, isRare: rare.some(({ amount }) => amount === box.Num) }))
			.reverse();
		// 48 boxes make 16 rows of three. 47 also make 16, as 15.67 is rounded up, and the last
		// row then holds two.
		return Array.from({ length: Math.ceil(slots.length / BOXES_A_ROW) }, (_, row) =>
			slots.slice(row * BOXES_A_ROW, (row + 1) * BOXES_A_ROW),
		);
	}

	// ---- taps

	private choose(camp: Camp): void {
		this.chosen = camp;
		this.drawTabs();
		this.askBoxes();
	}

	private openBox(site: number): void {
		// Kept for the reply: the player may pick another camp meanwhile, and the opened box
		// belongs to the list that was tapped.
		const { shown } = this;
		// countryData is indexed from 0, so camp 3 is read at index 2, and 1 stands for a fallen
		// camp. Before the first list has come the test fails as well, and the tap ends in the
		// tip.
		if (shown?.countryData[shown.camp - 1] !== 1) return UI_Tools.showTips(STRID.TGHKLQ);
		// The camp is that of the list on screen, not `chosen`, which may already be ahead of it.
		MSG_ArmyGroup_ReceiveBox.clientInfo = { type: shown.camp, Index: site };
		MSG_ArmyGroup_ReceiveBox.send(
			onGuildReply<"6925">(
				(reply) => {
					MSG_ArmyGroup_ReceiveBox.recv(reply);
					const opened = MSG_ArmyGroup_ReceiveBox.serverInfo;
					shown.boxList = shown.boxList.map((box) => (box.Site === site ? opened : box));
					// rows() reads this.shown, not the kept list. If another camp's boxes have
					// come in since, those are drawn again and the opened box does not slip in
					// among them.
					if (this.running) this.list.redraw(this.rows());
					// The kind of thing found in the box decides which of the player's holdings
					// are fetched anew, together with the guild's data.
					afterRefresh(DataManager.updateInfoByList([contentOf(opened.boxRewardType).kind], `${ROLE_FLAG.ARMYGROUP}`));
				},
				REFUSALS,
				this.askBoxes,
			),
		);
	}

	// ---- replies

	private readonly askRaid = keepAsking(this, askForRaid);

	private readonly askBoxes = askingForBoxes(
		this,
		() => this.chosen,
		(list, camp) => {
			// This has to be compared before `shown` is replaced. A fresh list for the same camp
			// keeps the place; one for another camp does not.
			const keepsPlace = this.shown?.camp === camp;
			this.shown = { ...list, camp };
			this.list.present(this.rows(), keepsPlace);
			// The new countryData may tell of a fall that the record does not have yet, so the
			// tabs are drawn again.
			this.drawTabs();
		},
	);
}
