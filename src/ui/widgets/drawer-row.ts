/** Lists of gear: a tap on a row pulls out a drawer with the ways in which its piece grows. */
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, Picture, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { Gate } from "#model/equipment/gates";
import type { Piece } from "#model/lineup/gear";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { GearDetailKind } from "#ui/lineup/args";
import { Parts } from "#utils/parts";
import { GildedCell } from "./gilded-cell";
import { LayoutRow } from "./layout-row";
import { ROW_HEIGHT, type RowList } from "./row-list";

const DRAWER_HEIGHT = 138;

/** Keeps one drawer of a list open at most. */
export class Drawers<Entry extends Piece> {
	/** A sequence id. */
	private opened = "";

	constructor(private readonly list: RowList<Entry>) {
		list.heightOf = (piece) => ROW_HEIGHT + (this.isOpen(piece) ? DRAWER_HEIGHT : 0);
		list.onRowTap = (piece, index) => this.toggle(piece, index);
	}

	isOpen({ id }: Entry): boolean {
		return id === this.opened;
	}

	/** Brings the piece into sight that the player comes back from, if he still has it. */
	returnTo(id: string | undefined): void {
		const index = this.list.entries.findIndex((piece) => piece.id === id);
		if (index >= 0) this.list.centerRow(index);
	}

	private toggle({ id }: Entry, index: number): void {
		const top = this.list.topOf(index);
		this.opened = id === this.opened ? "" : id;
		// It stays under the finger, even when a drawer above it closes.
		this.list.redrawAt(index, top);
		if (this.opened) this.list.revealRow(index);
	}
}

interface Look {
	row: string;
	/** For each way a button "btn_" and a label "lb_", followed by its name. */
	drawer: string;
	detail: GearDetailKind;
}

export abstract class DrawerRow<Entry extends Piece> extends LayoutRow<Entry> {
	protected readonly drawer: Widget;
	protected readonly head = new GildedCell(find(this.ui, "panel_icon", Panel));
	private info: Entry | null = null;

	constructor(
		private readonly drawers: Drawers<Entry>,
		{ row, drawer, detail }: Look,
	) {
		super(row);
		this.drawer = this.addChild(UI_Tools.getUI(drawer), -1);
		UI_Tools.onClick(this.head, () => this.info && SceneManager.getTopLayer().showItemInfo(this.info, detail));
	}

	protected abstract drawPiece(piece: Entry): void;
	protected abstract drawDrawer(piece: Entry): void;

	initData(piece: Entry): void {
		this.info = piece;
		this.head.setIcon(piece.getIconSrc());
		this.head.setQuality(piece.getQuality());
		const wearer = DataManager.roleBaseInfo.heroList.get(piece.tankSeqId);
		const wearerName = wearer?.isLead() ? DataManager.roleBaseInfo.rolename : wearer?.getBaseInfo()?.Tankname;
		this.writeOrHide("lb_wearer", wearer ? wearerName + STRID.ZBZ : "");
		this.drawPiece(piece);

		const isOpen = this.drawers.isOpen(piece);
		this.ui.y = isOpen ? DRAWER_HEIGHT : 0;
		this.drawer.visible = isOpen;
		find(this.ui, "panel_row", Panel).ground = isOpen ? "skin/paper-on" : "skin/paper";
		find(this.ui, "img_expand", Picture).rotation = isOpen ? 90 : 0;
		if (isOpen) this.drawDrawer(piece);
	}

	/** `place`: where a hero wears it. */
	protected writeHeading(piece: Entry, name: string, place: string, level: number): void {
		const color = UI_Tools.getColorWithQualityBlack(piece.getQuality());
		this.write("lb_name", name).color = color;
		this.write("lb_place", `[${place}]`).color = color;
		this.write("lb_level", makeStr(STRID.NJ, level));
	}

	protected onWay(name: string, go: (piece: Entry) => void): Button {
		return Parts.onButton(this.drawer, `btn_${name}`, () => this.info && go(this.info));
	}
	/** A way that is closed is dim, and says why. */
	protected showGate(name: string, gate: Pick<Gate, "label"> | null): void {
		find(this.drawer, `btn_${name}`, Button).bright = !gate;
		Parts.writeOrHide(this.drawer, `lb_${name}`, gate?.label);
	}
}
