/** The ways to obtain something, as rows that lead there. */
import { pt, type ScrollView, size } from "#kit";
import type { Way } from "#model/details/get-path";
import { SceneManager } from "#ui/framework/scene-manager";
import { GetPathRow } from "#ui/widgets/get-path-row";

/** From one row to the next. */
const SLOT = 132;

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
		// Rows are kept for the next list.
		row.retained = true;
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
