/** A truce is bought and used as an item; while it lasts nobody robs the player. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { ui_tiaozhan_jxld_mianzhan_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import { MSG_use_item } from "#msg/bag";
import { MSG_RESULT_PROPS, Msg_Props } from "#msg/mall";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { BuyOrUseLayer } from "#ui/widgets/buy-or-use-layer";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";

/**
 * The order is tied to the layout: position 0 fills the button and the label that end in 1,
 * position 1 those that end in 2.
 */
const TRUCES = [ITEM_IDS.WARFREEBIG, ITEM_IDS.WARFREESMALL];

const hoursOf = (itemId: RowId): string => DataManager.getBaseItemInfoById(itemId)?.value ?? "";

/**
 * The id comes as a function because it is read when the tip is written, after the refresh.
 * `WarFreeUseItem` creates its handler before `open` has set `itemId`, so a plain value would be
 * taken too early. `then` runs before the tip.
 */
const onUsed = (itemId: () => RowId, then = (): void => {}) =>
	onReply<"1504">((reply) => {
		MSG_use_item.recv(reply);
		afterRefresh([ITEM_TYPE.ITEM], () => {
			then();
			UI_Tools.showTips(makeStr(STRID.SYCGTZ, hoursOf(itemId())));
		});
	});

/** The two truces. A tap uses one, or leads to buying it. */
export class Warfree extends PopUpWindow {
	private readonly cells = TRUCES.map((itemId, at) =>
		UI_Tools.onClick(ItemCell.inBox(find(this.ui, `btn_tzjxldmz_mianzhanpai${at + 1}`, Panel)), () =>
			this.take(itemId),
		),
	);

	constructor() {
		super(ui_tiaozhan_jxld_mianzhan_json, ["btn_tzjxldmz_guanbi"]);
		// A use or a purchase changes the record, and `open` then writes the new counts into the
		// same cells.
		followRecord(this, () => this.open());
	}

	open(): void {
		TRUCES.forEach((itemId, at) => {
			const item = getItemByIdAndType(ITEM_TYPE.ITEM, itemId);
			if (item) this.cells[at]?.showItem({ ...item, name: "", num: heldItems(itemId) });
			this.write(`lb_truce${at + 1}`, makeStr(STRID.MZSJXS, hoursOf(itemId)));
		});
	}

	private take(itemId: string): void {
		// The host is kept from the tap on, so the layer is removed from the one that was on top
		// then.
		const host = SceneManager.getTopLayer();
		// With none held, no use is sent; the layer for buying opens for the same item.
		if (heldItems(itemId) === 0) return host.showWarFreeUseItemLayer(itemId);
		MSG_use_item.send(
			int(itemId),
			0,
			1,
			onUsed(
				() => itemId,
				() => host.removeWarFreeLayer(),
			),
		);
	}
}

/** It stays open after a purchase and after a use. The server says when no more can be bought. */
export class WarFreeUseItem extends BuyOrUseLayer {
	/**
	 * Success needs no drawing of its own: the refresh changes the record, and `followRecord`
	 * calls `reloadData`.
	 */
	response_buy = onReply<"2033">(
		(reply) => {
			Msg_Props.recv(reply);
			afterRefresh([ITEM_TYPE.ITEM]);
		},
		{
			[MSG_RESULT_PROPS.ERROR]: STRID.GMDJSB,
			[MSG_RESULT_PROPS.DIAMONDNOTENOUGH]: STRID.YBAOBZ,
			[MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.YDGMSX,
		},
	);
	response_use = onUsed(() => this.itemId);

	constructor() {
		super();
		followRecord(this, () => this.reloadData());
	}

	/**
	 * No count on this side ever runs out; the limit arrives as the refusal MAXBUYTIMES.
	 */
	protected override get left(): number {
		return Number.POSITIVE_INFINITY;
	}

	open(itemId: RowId): void {
		// Callers may pass the id as a string, as `Warfree` does, while this field holds a number.
		// It must be set before `reloadData`, which looks up the hours by it.
		this.itemId = int(itemId);
		this.reloadData();
	}

	reloadData(): void {
		this.draw(STRID.JJSYMZ);
		this.write("lb_gmdj_mingcheng", makeStr(STRID.MZSJXS, hoursOf(this.itemId)));
	}
}
