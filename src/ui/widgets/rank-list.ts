/** A ranking in the box that a layout keeps for it: the places, and below them the player's own. */
import { ui_liebiao_kong_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { type Node, pt, size, type TableView, type TableViewCell, Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Ask, keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { heightOfLine, type RankLine, RankRow } from "./rank-row";
import { RowList } from "./row-list";

export type { RankLine };

/** Between the list and the player's own line. */
const GAP = 12;

/** Sends the request for the places `from` to `to`, and hands those of a granted reply to `take`. */
export type AskPage<Entry> = (from: number, to: number, take: (page: readonly Entry[]) => void) => void;

interface Paging {
	ask: Ask;
	hasEnded: boolean;
	/** Counts the beginnings: a page that was asked for before the last one continues nothing. */
	round: number;
}

class Places<Entry> extends RowList<Entry> {
	onLastRow = (): void => {};

	override tableCellAtIndex(table: TableView, index: number): TableViewCell {
		// Later, as the list is in the middle of drawing itself.
		if (index === this.entries.length - 1) this.scheduleOnce(this.onLastRow, 0);
		return super.tableCellAtIndex(table, index);
	}
}

export class RankList<Entry> extends Widget {
	readonly list: Places<Entry>;
	private readonly own = this.addChild(new RankRow<RankLine>((line) => line));
	private readonly nobody = this.addChild(UI_Tools.getUI(ui_liebiao_kong_json));
	private paging: Paging | null = null;

	/** `describe` is also told the entry's place in the list, from 1. */
	constructor(box: Node, describe: (entry: Entry, place: number) => RankLine) {
		super();
		const lineOf = (entry: Entry): RankLine => describe(entry, this.list.entries.indexOf(entry) + 1);
		this.anchor = pt(0, 0);
		this.size = box.size;
		this.list = this.addChild(new Places<Entry>(() => new RankRow(lineOf)));
		this.list.name = "list";
		this.list.size = box.size;
		// All places are as high as the first, so that a long list need not describe each.
		this.list.heightOf = () => heightOfLine(describe(this.list.entries[0] as Entry, 1));
		this.own.name = "own";
		this.own.visible = this.nobody.visible = false;
		this.nobody.position = pt(box.width / 2, box.height / 2 + 40);
		Parts.write(this.nobody, "lb_empty", STRID.ZWRSB);
		box.addChild(this);
	}

	/** The whole ranking. One that is there already keeps its place: for another, `list.present([])` goes before. */
	show(entries: readonly Entry[]): void {
		this.nobody.visible = entries.length === 0;
		this.list.present(entries, true);
	}

	/** Null takes the line away. */
	showOwn(line: RankLine | null): void {
		this.own.visible = line !== null;
		if (line) {
			this.own.initData({ ...line, isOwn: true });
			this.own.size = size(this.width, heightOfLine(line));
		}
		const foot = line ? this.own.height + GAP : 0;
		if (foot === this.list.y) return;
		this.list.y = foot;
		this.list.size = size(this.width, this.height - foot);
		this.list.reloadData();
	}

	/**
	 * From `begin` on the list asks for its pages by itself, each when the last row comes into sight, until one is not
	 * full or `most` places are there.
	 */
	pageBy(pageSize: number, askPage: AskPage<Entry>, most = Number.POSITIVE_INFINITY): this {
		const paging: Paging = { hasEnded: true, round: 0, ask: keepAsking(this, () => askNext(), { again: 3 }) };
		const askNext = (): void => {
			const { round } = paging;
			const had = this.list.entries.length;
			if (paging.hasEnded || (had > 0 && !this.list.cellAtIndex(had - 1))) return;
			askPage(had + 1, had + pageSize, (page) => {
				if (round !== paging.round || had !== this.list.entries.length) return;
				paging.hasEnded = page.length < pageSize || had + page.length >= most;
				if (had === 0) this.show(page);
				else this.list.redraw([...this.list.entries, ...page]);
			});
		};
		this.paging = paging;
		this.list.onLastRow = () => paging.hasEnded || paging.ask();
		return this;
	}

	/** Empties a list that is paged, and asks for its first page. */
	begin(): void {
		const { paging } = this;
		if (!paging) return;
		paging.round++;
		paging.hasEnded = false;
		this.nobody.visible = false;
		this.list.present([]);
		paging.ask();
	}
}
