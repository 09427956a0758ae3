/** A ranking in the box that a layout keeps for it: the places, and below them the player's own. */
import { ui_liebiao_kong_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { type Node, pt, size, Widget } from "#kit";
import { Factories } from "#utils/factories";
import { Parts } from "#utils/parts";
import { heightOfLine, type RankLine, RankRow } from "./rank-row";
import { RowList } from "./row-list";

export type { RankLine };

/** Between the list and the player's own line. */
const GAP = 12;

export class RankList<Entry> extends Widget {
	readonly list: RowList<Entry>;
	private readonly own = this.addChild(new RankRow<RankLine>((line) => line));
	private readonly nobody = this.addChild(Factories.getUI(ui_liebiao_kong_json));

	/** `describe` is also told the entry's place in the list, from 1. */
	constructor(box: Node, describe: (entry: Entry, place: number) => RankLine) {
		super();
		const lineOf = (entry: Entry): RankLine => describe(entry, this.list.entries.indexOf(entry) + 1);
		this.anchor = pt(0, 0);
		this.size = box.size;
		this.list = this.addChild(new RowList<Entry>(() => new RankRow(lineOf)));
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

	/** The whole ranking, from its top. */
	show(entries: readonly Entry[]): void {
		this.nobody.visible = entries.length === 0;
		this.list.present(entries);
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
}
