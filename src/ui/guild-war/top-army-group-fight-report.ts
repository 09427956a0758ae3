/*
 * Shows the guild's recent days of war as one flat list of battles. `open` turns the days into
 * lines, and the first line of a day carries that day's number and so its title. A row works out
 * the player's side, the points and whether there was a rival. Its button asks the server for the
 * battle's duels, and the reply opens the detail window.
 */
import type { response6941, WarBattle } from "#cfg/messages.gen";
import {
	ui_juntuan_juntuanzhan_zhanbaoliebiao1_json,
	ui_juntuan_juntuanzhan_zhanbaoliebiao2_json,
	ui_juntuan_juntuanzhan_zhanbaoliebiao3_json,
} from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { MSG_Get_ArmyGroup_Fight_Battle_Info_Detail } from "#msg/guild-war";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showEmblem } from "#ui/widgets/guild-emblem";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { onGuildReply } from "#utils/guild-replies";
import { Parts } from "#utils/parts";

/** A battle, or null for a day without sign-up. The first of a day stands under the day's title. */
interface Line {
	/**
	 * null is a line of its own kind, drawn with the player's own guild and no rival.
	 */
	battle: WarBattle | null;
	day?: number | undefined;
}

/**
 * A line measures 140, or 193 when the day's title stands on it.
 */
const HEIGHT = { panel: 140, title: 53 };

class OneFightPanel extends LayoutRow<Line> {
	private readonly title = this.addChild(UI_Tools.getUI(ui_juntuan_juntuanzhan_zhanbaoliebiao3_json));

	constructor(private readonly showDetail: (battleUid: string) => void) {
		super(ui_juntuan_juntuanzhan_zhanbaoliebiao2_json);
		// Puts the title on top of the panel, in the extra height that `heightOf` allows for.
		this.title.y = HEIGHT.panel;
		for (const n of [1, 2]) find(this.ui, `lb_jtjtzzblb2_juntuanming${n}`, Text).keepsToOneLine = true;
	}

	initData({ battle, day }: Line): void {
		const { guidName = "", imageId } = DataManager.roleBaseInfo.guid ?? {};
		// Without a battle, side 1 falls back to the player's own guild and emblem, so the row is
		// not blank.
		const { guidNameA = guidName, guidIconA = imageId, guidNameB = "", guidIconB } = battle ?? {};
		const { battleUid = "", winnerName, scoreA = 0, scoreB = 0 } = battle ?? {};
		// A battle without a rival's name is a bye; a day without sign-up comes out the same way
		// here.
		const hasRival = guidNameB !== "";
		// A bye counts as won. So does a day without sign-up, but its empty `points` leave nothing
		// to show.
		const isWon = !hasRival || winnerName === guidName;
		// Takes the score of the player's side: if his guild is B with 5 against 30, the row reads
		// +5. A bye takes `scoreA`.
		const points = battle ? `+${hasRival && guidNameB === guidName ? scoreB : scoreA}` : "";
		this.title.visible = day !== undefined;
		// Written even when the title is hidden, which is why a missing day needs a number.
		Parts.write(this.title, "lb_jtjtzzblb3_biaoti", makeStr(STRID.DT, day ?? 0));
		this.write("lb_jtjtzzblb2_juntuanming1", guidNameA);
		this.write("lb_jtjtzzblb2_juntuanming2", guidNameB);
		showEmblem(this.ui, "img_jtjtzzblb2_icon1", guidIconA);
		showEmblem(this.ui, "img_jtjtzzblb2_icon2", guidIconB);
		find(this.ui, "panel_guild2", Widget).visible = hasRival;
		// One of the two labels gets the points and the other an empty text, so a row never shows
		// both.
		this.writeOrHide("lb_jtjtzzblb2_sheng", isWon ? points : "");
		this.writeOrHide("lb_jtjtzzblb2_fu", isWon ? "" : points);
		// Only seen without a rival, where it tells a bye from a day without sign-up.
		this.write("lb_jtjtzzblb2_lunkong", battle ? STRID.LK : STRID.WBM).visible = !hasRival;
		// There are duels to look at only if there was a rival, so otherwise the button is hidden.
		this.onButton("btn_jtjtzzblb2_xiangqing", () => this.showDetail(battleUid)).visible = hasRival;
	}
}

/** The guild's last days of war, each with its battles and the points that they brought. */
export class TopArmyGroupFightReport extends PopUpWindow {
	private readonly list = listIn<Line>(
		find(this.ui, "slv_jtjtzzblb1_neirong", Widget),
		HEIGHT.panel,
		() => new OneFightPanel((battleUid) => MSG_Get_ArmyGroup_Fight_Battle_Info_Detail.send(battleUid, this.onDetail)),
	);

	constructor() {
		super(ui_juntuan_juntuanzhan_zhanbaoliebiao1_json, ["btn_jtjtzzblb1_guanbi"]);
		// Set before `open` presents any lines, since their heights differ.
		this.list.heightOf = ({ day }) => HEIGHT.panel + (day === undefined ? 0 : HEIGHT.title);
	}

	/**
	 * Shows no more days than `daysCount`, so a missing count gives an empty list. A day with
	 * three battles followed by one without sign-up makes four lines, of which the first and the
	 * last carry a day. A day with sign-up but no battles makes no line, and so has no title
	 * either.
	 */
	open({ daysCount = 0, oneDayNewspaperList = [] }: Partial<response6941>): void {
		const lines = oneDayNewspaperList
			.slice(0, daysCount)
			.flatMap(({ isSignUp, diJiVavu = 0, oneGuildBattleList = [] }) =>
				(isSignUp ? oneGuildBattleList : [null]).map((battle, at) => ({
					battle,
					day: at === 0 ? diJiVavu : undefined,
				})),
			);
		this.list.present(lines);
	}

	/**
	 * Handed over by the rows when tapped, not when the list is built, so it may be initialised
	 * after `list`.
	 */
	private readonly onDetail = onGuildReply<"6942">(
		(reply) => this.running && SceneManager.getTopLayer().showTopArmyGroupFightReportDetail(reply),
	);
}
