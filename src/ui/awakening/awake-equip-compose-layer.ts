/*
 * Shows one awake item with either the materials it is composed from or the places where it is
 * found, and sends the requests to compose it. The last id of `awakeIdList` is the item shown, and
 * moving down into a material or back up replaces that list through `walkTo`, which redraws
 * everything. After a successful reply the window waits for the item refresh, and `composed` then
 * decides whether to close and tell the opener.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_juexing_daojuhecheng_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Node, Panel, Text, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { type Way, WhereToGet } from "#model/details/get-path";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import type { AwakeItemInfo } from "#model/tank/awakening";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_SYNTHESIS, MSG_Synthesis_awake_equip, MSG_Synthesis_awake_onekey } from "#msg/equipment";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GetPathRow } from "#ui/widgets/get-path-row";
import { ItemRow } from "#ui/widgets/item-row";
import { ListRow, listIn } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { LOSS_COLOR } from "#utils/gains";
import { onReply } from "#utils/replies";
import { ThingWindow } from "./thing-window";

/** After the item itself was composed: back to its slot, or stay. */
export const AWAKEEQUIP_OPENTYPE = { UPDATESTATUS: 1, KEEPSTATUS: 2 } as const;

export interface ComposeOpener {
	/** It was the item itself, and this pop-up has closed. */
	showHeads(): void;
}

const MOST_MATERIALS = 4;
const WAY_HEIGHT = 132;
/**
 * Shared by both requests, the single step and the one-key one.
 */
const REFUSALS = { [MSG_RESULT_SYNTHESIS.ERROR]: STRID.FMDJHC, [MSG_RESULT_SYNTHESIS.ITEMNOTENOUGH]: STRID.DJUBZT };

const thingOf = (id: RowId): ItemRecord | null => getItemByIdAndType(ITEM_TYPE.AWAKE_ITEM, id);

/** An item and what it is made of; the player walks down into its materials and back. */
export class AwakeEquipComposeLayer extends ThingWindow {
	/**
	 * A path may grow longer than these five cells. The deeper ids stay in `awakeIdList` but have
	 * no cell to show them.
	 */
	private readonly walk = [1, 2, 3, 4, 5].map((i) => ItemCell.inBox(find(this.ui, `cell_walk${i}`, Panel)));
	private readonly materials = ItemRow.inBox(find(this.ui, "panel_materials", Panel), MOST_MATERIALS, {
		centred: true,
	});
	private readonly ways = listIn(find(this.ui, "panel_list", Panel), WAY_HEIGHT, () => new UI_awakeEquipToGetCell());
	/** From the item that was opened to the one that is shown. */
	private awakeIdList: number[] = [];
	/** The item whose ways are listed. */
	private waysShown = "";
	private openType: number = AWAKEEQUIP_OPENTYPE.UPDATESTATUS;
	private opener: ComposeOpener | undefined;

	constructor() {
		super(ui_juexing_daojuhecheng_json);
		// Cell `i` keeps the first `i + 1` ids: in the path [7, 8, 9], a tap on the second cell
		// gives [7, 8].
		this.walk.forEach((cell, i) => UI_Tools.onClick(cell, () => this.walkTo(this.awakeIdList.slice(0, i + 1))));
		// At the opened item this leaves an empty list, which `walkTo` takes as the order to
		// close.
		this.onButton("btn_return", () => this.walkTo(this.awakeIdList.slice(0, -1)));
		this.onButton("btn_compose", () => this.onCompose());
		this.onButton("btn_onekey", () => this.oneKeyCompose());
		this.onButton("btn_get", () =>
			SceneManager.getTopLayer().showPathDetailIndependent(ITEM_TYPE.AWAKE_ITEM, this.curAwake),
		);
		followRecord(this, () => this.updateInfo());
	}

	open(awakeId: RowId, openType = 0, opener?: ComposeOpener): void {
		// Both 0 and a missing argument mean `UPDATESTATUS`, so a caller that wants the window to
		// stay open must pass `KEEPSTATUS`.
		this.openType = openType || AWAKEEQUIP_OPENTYPE.UPDATESTATUS;
		this.opener = opener;
		this.walkTo([int(awakeId)]);
	}

	/**
	 * Gives 0 while the path is empty, as it is before `open`.
	 */
	private get curAwake(): number {
		return this.awakeIdList.at(-1) ?? 0;
	}

	private walkTo(ids: number[]): void {
		// The old path is left untouched when the window closes here.
		if (ids.length === 0) return this.remove();
		this.awakeIdList = ids;
		this.updateInfo();
	}

	// ---- draw

	private updateInfo(): void {
		// Cells past the end of the path get no id and are hidden. For [7, 8, 9] the index 2 is
		// the last, so only `img_here3` is visible.
		this.walk.forEach((cell, i) => {
			const id = this.awakeIdList[i];
			const thing = id ? thingOf(id) : null;
			cell.visible = thing !== null;
			if (thing) cell.showItem({ ...thing, name: "" });
			find(this.ui, `img_here${i + 1}`, Node).visible = i === this.awakeIdList.length - 1;
		});
		const [item, thing] = [TankManager.getBaseAwakeItemInfo(this.curAwake), thingOf(this.curAwake)];
		// An id that either lookup does not know ends the drawing here, after the row of walk
		// cells has already been updated.
		if (!item || !thing) return;
		// An empty material list is the sole sign that an item can't be composed. It decides which
		// panel is visible and which of the two draw methods runs.
		const isMade = item.material.length > 0;
		this.showThing({ ...thing, num: isMade ? TankManager.getAwakeItemNum(thing.id) : undefined });
		for (const name of ["panel_compose", "btn_get"]) find(this.ui, name, Node).visible = isMade;
		find(this.ui, "panel_toget", Node).visible = !isMade;
		if (isMade) this.drawMaterials(item);
		else this.showWays(item);
	}

	/** They fly in once for each thing. */
	private showWays({ itemid, getPath }: AwakeItemInfo): void {
		// `go` is called here just to see whether it gives null; such ways are left out of the
		// list.
		const ways = getPath.filter((way) => WhereToGet.go(way) !== null);
		// `updateInfo` is also handed to `followRecord`, so it can come round again for the same
		// item. Redrawing then spares the list another entrance.
		if (itemid === this.waysShown) this.ways.redraw(ways);
		else this.ways.present(ways);
		this.waysShown = itemid;
	}

	private drawMaterials({ itemid, material, coin }: AwakeItemInfo): void {
		// Materials without an item record are dropped before the row is filled, so that index `i`
		// means the same material in the cells and in the loop below.
		const known = material.filter(({ materialId }) => thingOf(materialId));
		this.materials.show(known.flatMap(({ materialId }) => thingOf(materialId) ?? []));
		known.forEach(({ materialId, materialNum }, i) => {
			const cell = this.materials.cells[i];
			if (!cell) return;
			const owned = TankManager.getAwakeItemNum(materialId);
			cell.name = `cell_material${i + 1}`;
			cell.setNumber(`${owned}/${materialNum}`);
			// Owning 3 of 5 shows "3/5" in the loss colour, 5 of 5 shows in white.
			cell.setNumColor(owned < materialNum ? LOSS_COLOR : WHITE);
			// Appends to a copy of the path as it is at the time of the tap, so the material
			// becomes the item shown.
			UI_Tools.onClick(cell, () => this.walkTo([...this.awakeIdList, int(materialId)]));
		});
		// Each price is compared with the whole purse on its own; the two are alternatives and are
		// not added up.
		const purse = DataManager.roleBaseInfo.coin;
		UI_Tools.setLabelColor(find(this.ui, "lb_compose_cost", Text), purse, coin);
		UI_Tools.setLabelColor(find(this.ui, "lb_onekey_cost", Text), purse, TankManager.getCoinOfOneKeyCompose(itemid));
	}

	// ---- taps

	private onCompose(): void {
		const coin = TankManager.getBaseAwakeItemInfo(this.curAwake)?.coin ?? 0;
		// Materials are checked before coins, so a player short of both is told about the
		// materials.
		if (!TankManager.isAwakeEquipCanCompose(this.curAwake)) UI_Tools.showTips(STRID.HCCLBZ);
		else if (DataManager.roleBaseInfo.coin < coin) UI_Tools.showTips(STRID.JBBZT);
		else MSG_Synthesis_awake_equip.send(this.curAwake, this.OnMsg);
	}

	/** Whether the materials of the materials are there, the server says. */
	private oneKeyCompose(): void {
		if (DataManager.roleBaseInfo.coin < TankManager.getCoinOfOneKeyCompose(this.curAwake))
			UI_Tools.showTips(STRID.JBBZT);
		else MSG_Synthesis_awake_onekey.send(this.curAwake, this.OnMsg);
	}

	// ---- replies

	private readonly OnMsg = onReply<"2071" | "2075">(
		() => afterRefresh([ITEM_TYPE.AWAKE_ITEM], () => this.composed()),
		REFUSALS,
	);

	private composed(): void {
		// Only the item at the head of the path counts as wanted. With [7, 8], composing 8 leaves
		// the window open, so that the player can go back to 7.
		const isWanted = this.curAwake === this.awakeIdList[0];
		// The refresh may come after the window has been closed; nothing is done then, and the
		// opener isn't called.
		if (!this.running || !isWanted || this.openType === AWAKEEQUIP_OPENTYPE.KEEPSTATUS) return;
		// Removal comes first because `showHeads` promises its implementer that this pop-up has
		// already closed.
		this.remove();
		this.opener?.showHeads();
	}
}

/**
 * Takes down the compose, item and detail pop-ups through the top layer, whichever of them this
 * row was reached from.
 */
class WayToItem extends GetPathRow {
	protected closePopUps(): void {
		const host = SceneManager.getTopLayer();
		host.removeAwakeEquipComposeLayer();
		host.removeAwakeItemInfoLayer();
		host.removeDetailInfo();
	}
}

/**
 * Keeps a single `WayToItem` and reloads it for each way it is given.
 */
class UI_awakeEquipToGetCell extends ListRow<Way> {
	private readonly row = this.addChild(new WayToItem());

	initData(way: Way): void {
		this.row.reloadData(way);
	}
}
