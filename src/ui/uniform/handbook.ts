/*
 * Shows the suits of uniforms in a table that scrolls sideways, two suits to a cell, with the sum
 * of their bonuses beside it. The page is the table's data source: it lends out cells, and each
 * cell passes its suits to two cards. A click on a head travels back through the onHead callback
 * with the uniform's id. The pairs are fetched once, while draw refreshes the cells and the
 * bonuses from the current state.
 */
import { attributeName, attributeValue } from "#cfg/attribute-words";
import { getIconPath, ui_shizhuang2_tujian_json, ui_shizhuang4_tujian_json } from "#cfg/res";
import { entries } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	director,
	find,
	layOut,
	Node,
	Panel,
	type Size,
	size,
	TableView,
	TableViewCell,
	type TableViewSource,
	type Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { TankManager } from "#model/tank/tank-manager";
import { type Effect, type Suit, suitEffects, suitLevel } from "#model/uniform/handbook";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { UniformPage, type Wardrobe } from "./pages";

const CELL_SIZE = size(692, 455);
/** The game scene's two bars, and the tabs. */
const AROUND = 296;
const HEADS = [1, 2, 3, 4];
const MOST_BONUSES = 9;

type OnHead = (uniformId: string) => void;

/**
 * An effect is an attribute id with its value. A missing one gives an empty text, which clears
 * what a reused label showed before.
 */
const effectText = (effect?: Effect): string =>
	effect ? `${attributeName(effect[0])}: +${attributeValue(...effect)}` : "";

/** One suit: its uniforms, and what they give together. */
class UI_UniformHandbook_Widget {
	readonly ui: Widget = UI_Tools.getUI(ui_shizhuang4_tujian_json);
	/**
	 * Replaced on each filling. The heads look in here at the time of the click, so a reused card
	 * reports the suit it shows now.
	 */
	private ids: string[] = [];
	private readonly heads = HEADS.map((place) =>
		UI_Tools.onClick(ItemCell.inBox(find(this.ui, `img_sz4tjjs${place}_touxiang`, Panel)), () =>
			this.onHead(this.ids[place - 1] ?? ""),
		),
	);

	constructor(private readonly onHead: OnHead) {}

	initData(suit: Suit | undefined): void {
		const { ui } = this;
		// A pair may hold a single suit; the card left over is hidden and keeps its old contents.
		ui.visible = suit !== undefined;
		if (!suit) return;
		ui.name = `suit${suit.id}`;
		this.ids = entries(suit.compose);
		Parts.write(ui, "lb_sz4tj_mingcheng", suit.name);
		Parts.write(ui, "lb_sz4tj_shuxing5", makeStr(STRID.NJ, suitLevel(suit)));
		find(ui, "img_sz4tj_tujian", Panel).ground = suitLevel(suit) > 0 ? "skin/paper-on" : "skin/paper";
		this.heads.forEach((head, at) => {
			const kind = DataManager.getBaseUniformInfoById(this.ids[at] ?? 0);
			// A place without a known uniform is hidden whole, and the rest of its drawing is
			// skipped.
			find(ui, `img_sz4tj_juese${at + 1}`, Panel).visible = kind !== null;
			if (!kind) return;
			// The kind comes from the tables, `owned` from the player: without it the head turns
			// grey, its mark is shown and there is no level to write.
			const owned = TankManager.getUniformInfoById(kind.id);
			Parts.write(ui, `lb_sz4tjjs${at + 1}_mingcheng`, kind.name).color = UI_Tools.getColorWithQualityBlack(kind.type);
			find(ui, `img_sz4tjjs${at + 1}_weide`, Node).visible = !owned;
			head.setQuality(kind.type);
			head.setIcon(getIconPath(kind.tubiao));
			head.setIconGray(!owned);
			head.setNumber(owned && makeStr(STRID.NJ, owned.strengthLevel));
		});
		// The keys of suitEffects are part of the label names. Two lines are written for each key,
		// even when it has fewer effects, so that old words go.
		for (const [which, effects] of Object.entries(suitEffects(suit)))
			for (const line of [1, 2])
				Parts.write(ui, `lb_${which}${line}`, effectText(effects[line - 1])).keepsToOneLine = true;
	}
}

/** Two suits side by side. */
class UI_UniformHandbookCell extends TableViewCell {
	private readonly cards: UI_UniformHandbook_Widget[];

	constructor(onHead: OnHead) {
		super();
		this.cards = [0, 1].map((side) => {
			const card = new UI_UniformHandbook_Widget(onHead);
			// Side 0 stands at x 0, side 1 one card's width further.
			this.addChild(card.ui).x = side * card.ui.width;
			return card;
		});
	}

	initData(pair: readonly Suit[]): void {
		// Goes over the cards and not over the pair, so a missing second suit still reaches its
		// card and hides it.
		for (const [side, card] of this.cards.entries()) card.initData(pair[side]);
	}
}

/** All suits, and what the complete ones give every hero. It takes all the room below the tabs. */
export class HandbookPage extends UniformPage implements TableViewSource {
	/** The order stays for the visit. */
	private readonly pairs = TankManager.getUnifromHandbookList();
	/**
	 * Fields are set right after super returns: the layout is there to search, and pairs and
	 * onHead are ready before reloadData asks for cells.
	 */
	private readonly table = find(this.ui, "slv_shizhuang2_tujian", TableView);

	constructor(
		wardrobe: Wardrobe,
		private readonly onHead: OnHead,
	) {
		super(wardrobe, ui_shizhuang2_tujian_json);
		// The height has to be set before layOut, which arranges the contents by it. On a screen
		// 1136 high the page gets 840.
		this.ui.height = director.height - AROUND;
		layOut(this.ui);
		this.write("lb_sz2tj_123", STRID.TSQDSX);
		this.table.dataSource = this;
		this.table.reloadData();
		// The first arrow adds a cell's width to the offset, which leads back to the start; the
		// second takes one away and leads on.
		[1, -1].forEach((way, at) => {
			const turn = (): void => this.table.scrollTo({ horizontal: this.percentAfter(way) }, 0.3);
			this.onButton(`img_shizhuang2_jiantou${at + 1}`, turn);
		});
	}

	draw(): void {
		this.table.refresh();
		const bonuses = Object.entries(TankManager.getUniformHandbookEffect());
		this.show("pl_sz2tj_shuxing", bonuses.length > 0);
		this.show("lb_sz2tj_sxjiacheng", bonuses.length === 0);
		// Goes over every line, filled or not, so that a bonus that is gone leaves no words
		// behind.
		for (let at = 0; at < MOST_BONUSES; at++)
			this.write(`lb_sz2tjsx_shuxing${at + 1}`, effectText(bonuses[at])).keepsToOneLine = true;
	}

	/** How far the table has come when it has moved by one cell. */
	private percentAfter(way: number): number {
		// The part of the contents that does not fit in the table. The 1 keeps the division sound
		// when everything fits.
		const length = Math.max(1, this.pairs.length * CELL_SIZE.width - this.table.width);
		// The offset falls below 0 as the table moves on. With four pairs in a table 692 wide, the
		// length is 2076; from offset -692, way -1 gives 1384 / 2076, about 67 percent, and way 1
		// gives 0. The bounds hold the result at either end.
		return Math.min(100, Math.max(0, (-(this.table.offset.x + way * CELL_SIZE.width) / length) * 100));
	}

	// ---- the table

	numberOfCellsInTableView(): number {
		return this.pairs.length;
	}
	tableCellSizeForIndex(): Size {
		return CELL_SIZE;
	}
	tableCellAtIndex(table: TableView, index: number): TableViewCell {
		// A cell that has scrolled out is used again, so initData has to overwrite all that the
		// last pair left.
		const cell = (table.dequeueCell() as UI_UniformHandbookCell | null) ?? new UI_UniformHandbookCell(this.onHead);
		cell.initData(this.pairs[index] ?? []);
		return cell;
	}
}
