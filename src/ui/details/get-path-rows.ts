/** The ways to obtain something, as rows that lead there. */
import { ui_tiaozhan_jxld_lueduoxiangqing2_2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Picture, pt, type ScrollView, size, Text, type TouchPhase, Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { type Way, WhereToGet } from "#model/details/get-path";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** From one row to the next. */
const SLOT = 132;

abstract class GetPathRow extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing2_2_json));
	private readonly icon = find(this.ui, "img_tzjxldldxq2_2_icon", Picture);
	private readonly title = find(this.ui, "lb_tzjxldldxq2_2_tujing", Text);
	private readonly words = find(this.ui, "lb_tzjxldldxq2_2_shuoming", Text);
	private readonly button = find(this.ui, "btn_tzjxldldxq2_2_huoqu", Button);
	private readonly lock = find(this.ui, "lb_tzjxldldxq2_2_weikaiqi", Text);
	private way: Way = [0, 0];
	protected isOpen = false;

	constructor() {
		super();
		this.size = this.ui.size;
		// Rows are kept for the next list.
		this.retained = true;
		this.onTouch((phase) => this.toGet(phase));
		this.button.onTouch((phase) => this.toGet(phase));
	}

	/** Says whether there is such a way. */
	reloadData(way: Way): boolean {
		const info = WhereToGet.go(way);
		if (!info) return false;
		this.way = way;
		this.isOpen = info.isShow && info.open;
		this.icon.file = UI_Tools.getIconPath(info.img);
		this.title.text = info.name;
		this.words.text = info.desc;
		this.button.visible = this.isOpen;
		this.lock.visible = info.isShow && !info.open;
		this.lock.text = makeStr(STRID.NJKQ, info.openLevel);
		return true;
	}

	private toGet(phase: TouchPhase): void {
		if (phase === "began") AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		if (phase !== "ended" || !this.isOpen) return;
		// What the jump opens stays: the pop-ups that led here close after it.
		GoToAnywhere.go(...this.way);
		this.closePopUps();
	}
	protected abstract closePopUps(): void;
}

/** On the fragment page. A row that is closed clicks all the same. */
export class PathDetailScrollViewWidget extends GetPathRow {
	protected closePopUps(): void {
		SceneManager.getTopLayer().removeDetailInfo();
	}
}

/** In the pop-up of its own. */
export class PathDetailIndependentWidget extends GetPathRow {
	override reloadData(way: Way): boolean {
		const known = super.reloadData(way);
		this.touchEnabled = this.isOpen;
		return known;
	}
	protected closePopUps(): void {
		const host = SceneManager.getTopLayer();
		host.removePathDetailIndependent();
		host.removeDetailInfo();
		host.removeAwakeItemInfoLayer();
	}
}

/** Every row ever made. One that stands nowhere is free. */
const WidgetList: PathDetailScrollViewWidget[] = [];
const IndependentWidgetList: PathDetailIndependentWidget[] = [];

function freeOne<Row extends GetPathRow>(pool: Row[], make: () => Row): Row {
	let row = pool.find((one) => !one.parent);
	if (!row) {
		row = make();
		pool.push(row);
	}
	return row;
}
export const createOneWidget = (): GetPathRow => freeOne(WidgetList, () => new PathDetailScrollViewWidget());
export const createOneIndependentWidget = (): GetPathRow =>
	freeOne(IndependentWidgetList, () => new PathDetailIndependentWidget());

/** Fills a view with one row for each way; a gap keeps its place. */
export function fillWithWays(view: ScrollView, ways: readonly (Way | null)[], createRow: () => GetPathRow): void {
	view.removeChildren();
	view.innerSize = size(view.width, SLOT * ways.length);
	ways.forEach((way, i) => {
		if (!way) return;
		const row = createRow();
		if (!row.reloadData(way)) return;
		row.position = pt(0, view.innerSize.height - SLOT * (i + 1));
		view.addChild(row);
	});
	view.scrollTo({ vertical: 0 });
}
