/** One chapter of the chronicle: its five points, and the lines that join them. */
import { getIconPath, img_yeji03_png, ui_kejiyanjiu3_json } from "#cfg/res";
import { entries, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	type Armature,
	clamp,
	delay,
	find,
	hide,
	type Node,
	Picture,
	type Point,
	pt,
	rgb,
	scaleTo,
	sequence,
	WHITE,
	Widget,
} from "#kit";
import { endsChapter, pointsOf, type StudyPoint } from "#model/tech-study/chronicle";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** The height for which the table places the points; a taller page spreads them. */
const TABLE_HEIGHT = 400;
const LINE = { height: 34, insets: { left: 17, right: 17, top: 0, bottom: 0 }, ink: rgb(58, 34, 18), faint: 130 };
/**
 * The lines are added after the points, so without a higher depth they would be drawn across the
 * icons.
 */
const ABOVE_LINES = 1;
/** Between a point's words and the page's edge lies the painting's silk. */
const SILK = 24;

function effectOn(node: Node, name: string, depth: number): Armature {
	const effect = node.addChild(UI_Tools.createNewUIAnimation(name), depth);
	effect.position = pt(node.width / 2, node.height / 2);
	effect.play(0);
	return effect;
}

/** The burst over a point, or over a chapter that opens. */
export const burst = (node: Node): void => void effectOn(node, "kejiyanjiu_dianliang", 10);

/**
 * One point with its icon and its words. The words of a point that ends its chapter stay in view,
 * those of the others appear for a moment on a tap.
 */
class PointCell {
	readonly ui = UI_Tools.getUI(ui_kejiyanjiu3_json);
	private readonly icon = find(this.ui, "img_kjyj3_keji1", Picture);
	private readonly words = find(this.ui, "pl_kjyj3_shuoming", Widget);
	private highlight: Armature[] = [];

	constructor(readonly point: StudyPoint) {
		this.ui.name = `point${point.id}`;
		this.icon.file = getIconPath(point.img);
		this.words.visible = endsChapter(point);
		Parts.write(this.ui, "lb_kjyj3_suipian", endsChapter(point) ? point.desc : makeStr(STRID.QDN, point.desc));
		UI_Tools.onClick(this.ui, () => this.describe());
	}

	/** On a page of this width. */
	place(at: Point, width: number): void {
		const { ui, words } = this;
		// The middle of the words may come no nearer to an edge than this. On a page 600 wide with
		// words 200 wide that is 124: a point at x 60 has its words moved 64 to the right, one at
		// 560 has them moved 84 to the left, and one between 124 and 476 keeps them centred.
		const least = words.width / 2 + SILK;
		ui.position = at;
		words.x = ui.width / 2 + clamp(at.x, least, width - least) - at.x;
	}

	/** `level`: how many points of the chronicle are lit. */
	draw(level: number): void {
		// The ids count through the whole chronicle, so they compare directly with the level: at
		// level 7 the points up to 7 are lit and 8 is next.
		const [isLit, isNext] = [int(this.point.id) <= level, int(this.point.id) === level + 1];
		find(this.ui, "img_lit", Widget).visible = isLit;
		this.icon.effect = isLit ? "" : "gray";
		// The highlight is already as it should be, there or not. Going on would restart its
		// effects at every redraw.
		if (isNext === this.highlight.length > 0) return;
		for (const effect of this.highlight) effect.remove();
		this.highlight = isNext ? [effectOn(this.ui, "kejiyanjiu", -1), effectOn(this.ui, "kejiyanjiu2", 1)] : [];
	}

	private describe(): void {
		const { words, ui, point } = this;
		// Over its neighbours.
		ui.depth = Math.max(...(ui.parent?.children ?? []).map(({ depth }) => depth)) + 1;
		// A former tap may still be running, and its `hide` would take the words away in the
		// middle of this one.
		words.stopActions();
		words.visible = true;
		words.scale = 0.3;
		// Words that are not to stay vanish after 1.2 seconds, 0.4 for growing and 0.8 for
		// reading.
		words.run(endsChapter(point) ? scaleTo(0.4, 1) : sequence(scaleTo(0.4, 1), delay(0.8), hide()));
	}
}

/** It stays empty until it is first drawn. */
export class ChapterPage extends Widget {
	private cells: PointCell[] = [];
	private lines: Picture[] = [];

	constructor(private readonly chapter: number) {
		super();
	}

	/**
	 * The first call builds the points from the page's width and height, so the size must be set
	 * before it. A later change of size moves nothing.
	 */
	draw(level: number): void {
		if (this.cells.length === 0) this.build();
		for (const cell of this.cells) cell.draw(level);
		this.lines.forEach((line, at) => {
			// Line `at` leads from point `at` to the one after it and is lit with the latter. With
			// ids 1 to 5 and level 3, the lines to 2 and 3 are bright and those to 4 and 5 are
			// faint.
			const isLit = int(this.cells[at + 1]?.point.id) <= level;
			line.color = isLit ? WHITE : LINE.ink;
			line.opacity = isLit ? 255 : LINE.faint;
		});
	}

	/**
	 * `level` is the id of the point just lit. If it isn't on this page, or the page has not been
	 * built, nothing happens.
	 */
	setLevelUp(level: number): void {
		const cell = this.cells.find(({ point }) => int(point.id) === level);
		if (cell) burst(cell.ui);
	}

	private build(): void {
		this.cells = pointsOf(this.chapter).map((point) => {
			const cell = new PointCell(point);
			const [x = 0, y = 0] = entries(point.coordinates).map(int);
			this.addChild(cell.ui, ABOVE_LINES);
			// Only the height is spread: on a page 600 high, a y of 200 in the table becomes 300,
			// while x stays as it is.
			cell.place(pt(x, (y * this.height) / TABLE_HEIGHT), this.width);
			return cell;
		});
		const places = this.cells.map(({ ui }) => ui.position);
		// `slice(1)` shifts the index by one, so `places[at]` is the point before `to`. Five
		// points give four lines.
		this.lines = places.slice(1).map((to, at) => this.join(places[at] ?? to, to));
	}

	private join(from: Point, to: Point): Picture {
		const line = this.addChild(new Picture(img_yeji03_png));
		line.insets = LINE.insets;
		line.stretch(Math.hypot(to.x - from.x, to.y - from.y), LINE.height);
		// The line lies on the middle between its points, as long as their distance and turned to
		// their slope. The y difference is taken the other way round: 100 more in both x and y
		// gives a rotation of -45.
		line.position = pt((from.x + to.x) / 2, (from.y + to.y) / 2);
		line.rotation = (Math.atan2(from.y - to.y, to.x - from.x) * 180) / Math.PI;
		return line;
	}
}
