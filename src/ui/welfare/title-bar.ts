/*
 * Fills a sideways list with one button per event and reports taps by index. `fill` comes first,
 * since `select` and `reveal` work on the places it made and on the titles it kept.
 */
import type { WelfareTitle } from "#cfg/messages.gen";
import { ui_huodong_fulihuodong2_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, clamp, find, type ListView, layOut, pt, size, Text } from "#kit";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lightTab } from "#ui/widgets/tab-frame";
import { Parts } from "#utils/parts";

const MEASURED_AT = 28;
const MARGIN = 40;
const GAP = 8;

/**
 * The text is made just to be measured and is removed again at once.
 */
function widthOf(words: string): number {
	const text = new Text(words, MEASURED_AT);
	const { width } = text;
	text.remove();
	return width;
}

/** A button for each welfare event, as wide as its name, in a list that scrolls sideways. */
export class TitleBar {
	titles: readonly WelfareTitle[] = [];

	constructor(
		private readonly list: ListView,
		private readonly onTap: (index: number) => void,
	) {}

	fill(titles: readonly WelfareTitle[]): void {
		this.titles = titles;
		this.list.removeChildren();
		titles.forEach(({ activityname = "" }, index) => {
			const place = UI_Tools.getUI(ui_huodong_fulihuodong2_json);
			const button = Parts.caption(place, "btn_title", activityname);
			// Short names still get the width of the sample word. With a name 90 wide and a sample
			// of 112, the button is 112 + 40 = 152 and its place 160.
			const width = Math.max(widthOf(activityname), widthOf(STRID.ZZZZ)) + MARGIN;
			place.size = size(width + GAP, place.height);
			layOut(place);
			// The touch is passed on, so that a drag that begins on a button can still scroll the
			// list.
			UI_Tools.onClick(button, () => this.onTap(index)).swallows = false;
			this.list.addChild(place).name = `title${index}`;
		});
	}

	/** Lights one, and draws all dots. */
	select(index: number): void {
		this.list.items.forEach((place, at) => {
			const button = find(place, "btn_title", Button);
			const hasDot = TWActivityManager.isShowRedDot(this.titles[at]?.activityid);
			lightTab(button, at === index);
			UI_Tools.showRedDotAction(button, hasDot, pt(button.width - 10, button.height - 8));
		});
	}

	/** Moves no further than it takes to see all of one. */
	reveal(index: number): void {
		// The offset may lie between the one that puts the title at the left edge and the one that
		// puts it at the right. In a list 600 wide with titles of 200, the fourth has 600 before
		// it, so the range is -600 to -200: from 0 the list glides to -200, and from -300 it
		// stays.
		const widths = this.list.items.map(({ width }) => width);
		const left = widths.slice(0, index).reduce((sum, width) => sum + width, 0);
		const x = clamp(this.list.offset.x, -left, this.list.width - left - (widths[index] ?? 0));
		if (x !== this.list.offset.x) this.list.glideTo(pt(x, 0), 0.2);
	}
}
