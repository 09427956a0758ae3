/*
 * Lists the raid's chapters up to a few beyond those passed, and leads from the current one to the
 * map. Entering sends the raid question; when the record changes, RaidScreen calls draw(), which
 * fills the rows from the chapter table. A row settles its looks by comparing its own chapter
 * number with the one in the record. Its challenge button goes through attack(), which opens the
 * map during raid hours and shows a tip otherwise.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_juntuan_yanlianying2_1_json } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Picture, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { raidRecord } from "#model/guild-raid/record";
import { CAMPS, percentOf } from "#model/guild-raid/rules";
import { SceneManager } from "#ui/framework/scene-manager";
import { LayoutRow } from "#ui/widgets/layout-row";
import { listIn } from "#ui/widgets/row-list";
import { campPicture, showGauge } from "./faces";
import { RaidScreen } from "./raid-screen";

type Chapter = ConfigRow<"guidduplicate">;

const ROW_HEIGHT = 158;
/** The current chapter and three locked ones. */
const BEYOND_PASSED = 4;

class UI_ArmyGroupRaidCell extends LayoutRow<Chapter> {
	constructor(challenge: () => void) {
		super(ui_juntuan_yanlianying2_1_json);
		this.onButton("btn_yly2_1_jtfb1_tiaozhan", challenge);
		find(this.ui, "lb_yly2_1_jtfb1_zhangji", Text).keepsToOneLine = true;
	}

	initData({ chapterid, name }: Chapter): void {
		const { chapterId, curHp, allHp } = raidRecord();
		const current = DataManager.getBaseGuidDuplicateById(chapterId);
		// With chapter 5 current, row 4 gets -1 (passed), row 5 gets 0 (can be challenged), row 6
		// gets 1 (locked, with panel_locked) and row 7 gets 2 (locked, without that panel).
		const ahead = int(chapterid) - chapterId;
		const isPassed = ahead < 0;
		const shown = {
			img_yly2_1_dizhuangtai1: ahead === 0,
			img_yly2_1_dizhuangtai2: isPassed,
			img_yly2_1_neirong: ahead <= 0,
			img_yly2_1_jtfb1_yitongguan: isPassed,
			btn_yly2_1_jtfb1_tiaozhan: ahead === 0,
			pl_yly2_1_suo: ahead > 0,
			panel_locked: ahead === 1,
		};
		for (const [part, isShown] of Object.entries(shown)) find(this.ui, part, Widget).visible = isShown;
		// The pictures go round with the camps: with four of them, chapter 4 gives (3 % 4) + 1 = 4
		// and chapter 5 gives (4 % 4) + 1 = 1.
		find(this.ui, "img_camp", Picture).file = campPicture(((int(chapterid) - 1) % CAMPS.length) + 1, isPassed);
		this.write("lb_yly2_1_jtfb1_zhangji", makeStr(STRID.DNZN, chapterid, name));
		const task = curHp > 0 ? STRID.MRSDED : STRID.SYJP;
		this.write("lb_yly2_1_jtfb1_xinxi", isPassed ? (current?.shuoming ?? "") : task);
		showGauge(this.ui, "yly2_1_jtfb1_jindu", isPassed ? 0 : percentOf(curHp, allHp));
		this.write("lb_yly2_1_suo_zhangji", makeStr(STRID.DNZ, chapterid));
		// The name is that of the current chapter, not of the row's own.
		this.write("lb_yly2_1_suo_xinxi", makeStr(STRID.XTGKQ, current?.name ?? ""));
	}
}

/** The raid's chapters: those that were passed, the current one, and the next few. */
export class ArmyGroupRaidLayer extends RaidScreen {
	private readonly list = listIn<Chapter>(
		this.middle,
		ROW_HEIGHT,
		() => new UI_ArmyGroupRaidCell(() => this.attack(() => SceneManager.showLayer(LAYER_ID.ARMYGROUP_RAIDMAP))),
	);

	constructor() {
		super(LAYER_ID.ARMYGROUP);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.ask();
	}

	protected override draw(): void {
		super.draw();
		const { Size, chapterId } = raidRecord();
		const { list } = this;
		// Near the end of the table slice() simply yields fewer rows.
		const chapters = DataManager.getBaseGuidDuplicateById.all().slice(0, Size + BEYOND_PASSED);
		if (chapters.length === list.entries.length) return list.redraw(chapters);
		// To its end, unless that would leave the current chapter out of sight.
		const top = Math.min(list.height, (chapters.length - chapterId + 1) * ROW_HEIGHT);
		// The index counts from 0, the chapters from 1. With 8 rows and chapter 5 current, (8 - 5
		// + 1) * 158 = 632 is the height from the current row to the end of the list; a list 500
		// high caps it at 500.
		list.redrawAt(chapterId - 1, top, chapters);
	}
}
