/*
 * Shows the terrace's floors as a row of cells and scrolls it to the player's floor. On each
 * update the cells are redrawn from the chapter list, every one told both its own floor and the
 * current one, and the strip then moves if the floor has changed. The floor last shown is
 * remembered for that comparison.
 */
import { ui_tongquetai4_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node, Picture, type Point, pt, rgb } from "#kit";
import { DataManager } from "#model/data-manager";
import { TankManager } from "#model/tank/tank-manager";
import { Terrace } from "#model/terrace/terrace";
import { LayoutRow } from "#ui/widgets/layout-row";
import { Strip } from "#ui/widgets/row-list";

const CELL_WIDTH = 143;
const SCROLL_SECONDS = 1;
const [REACHED, UNREACHED] = [rgb(92, 64, 43), rgb(230, 0, 18)];

interface Step {
	floor: number;
	curChapter: number;
}

class UI_BronzePeacockTerraceChapterCell extends LayoutRow<Step> {
	constructor() {
		super(ui_tongquetai4_json);
	}

	initData({ floor, curChapter }: Step): void {
		// The current floor counts as reached. With the player on floor 3, floors 1 to 3 get the
		// first ground and floor 4 the second.
		const isReached = floor <= curChapter;
		const leadsOn = !Terrace.isLastChapter(floor);
		const shown = {
			ditu1: isReached,
			ditu2: !isReached,
			touxiangkuang: floor === curChapter,
			xianlu1: leadsOn,
			xianlu2: leadsOn,
		};
		for (const [name, isShown] of Object.entries(shown)) find(this.ui, `img_tqt4_${name}`, Node).visible = isShown;
		this.write("lb_tqt4_cengji", makeStr(STRID.NC, floor)).color = isReached ? REACHED : UNREACHED;
		// The portrait is needed on the player's own floor alone.
		if (floor !== curChapter) return;
		const lead = TankManager.getTankInfo(DataManager.roleBaseInfo.tankSeqid);
		find(this.ui, "img_tqt4_touxiang", Picture).file = lead?.getIconSrc() ?? "";
	}
}

/** The floors side by side, with the player's face on his own. */
export class FloorStrip extends Strip<Step> {
	private floor = 0;

	constructor(box: Node) {
		super(box, CELL_WIDTH, () => new UI_BronzePeacockTerraceChapterCell());
	}

	/** To another floor than before it moves. */
	updateChapter(curChapter: number, animate = false): void {
		// Floor 5 with animation is first set to floor 4 at once and then glides on for a second.
		// Floor 1 has none before it, so it is simply set.
		const comesFrom = animate && curChapter > 1 ? curChapter - 1 : curChapter;
		this.redraw(Terrace.getChapterList().map(({ id }) => ({ floor: int(id), curChapter })));
		// The cells above are fresh, but the strip stays where the player has scrolled it.
		if (curChapter === this.floor) return;
		this.floor = curChapter;
		this.glideTo(this.offsetOf(comesFrom), 0);
		if (comesFrom !== curChapter) this.glideTo(this.offsetOf(curChapter), SCROLL_SECONDS);
	}

	/** In the second place from the left; the strip's ends hold it back. */
	private offsetOf(floor: number): Point {
		// Floor 2 is at 0, floor 1 at 143 and floor 5 at -429, which leaves one cell to the left
		// of the floor.
		return pt((2 - floor) * CELL_WIDTH, this.offset.y);
	}
}
