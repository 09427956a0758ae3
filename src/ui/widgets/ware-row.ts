import { ITEM_TYPE } from "#cfg/item-type";
import { ui_duihuan_hang_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Panel, Picture, rgb } from "#kit";
import { lackingOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemsOf, type ItemRecord, type Thing } from "#model/items";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { GoodsRow } from "./goods-page";

/** One line of an exchange shop. */
export interface Ware {
	/** Null when no table knows the thing: then `label` stands for it. */
	item: ItemRecord | null;
	label?: string;
	/** One or two. */
	prices: readonly Thing[];
	/** Beside the prices, as what it cost before. */
	aside?: string;
	/** What is left of it, or what it needs. */
	note: string;
	isOpen: boolean;
	/** What its button says, where that is not "Buy". */
	verb?: string;
	/** Tenths of the price that are left, as a badge. */
	discount?: number;
	/** Once the purchase is through, `bought` lets the tab ask for its state again. */
	buy(bought: () => void): void;
}

export const WARE_HEIGHT = 152;
const [PRICE, TOO_DEAR] = [rgb(255, 207, 90), rgb(255, 40, 16)];

/** "12/40" for fragments of heroes and of equipment. */
function piecesOf(item: ItemRecord | null): string {
	const pieces =
		(item?.type === ITEM_TYPE.TANK_PIECE && DataManager.getTankChipNumInfo(item.id)) ||
		(item?.type === ITEM_TYPE.EQUIP_PIECE && DataManager.getEquipChipNumInfo(item.id));
	return pieces ? `${pieces.num}/${pieces.needNum}` : "";
}

export class WareRow extends GoodsRow<Ware> {
	readonly buy = find(this.ui, "btn_buy", Button);

	constructor(private readonly onBuy: (ware: Ware) => void) {
		super(ui_duihuan_hang_json);
	}

	initData(ware: Ware): void {
		const { item, prices, note, isOpen, aside = "", verb = STRID.GM } = ware;
		this.showItem(item, note);
		this.ui.visible = true;
		this.icon.visible = item !== null;
		if (!item) this.write("lb_name", ware.label ?? "");
		this.icon.setZhekou(ware.discount);
		this.showPrices(item ? prices : []);
		this.write("lb_was", aside);
		this.writeOrHide("lb_pieces", piecesOf(item));
		Parts.caption(this.ui, "btn_buy", verb);
		UI_Tools.onClick(this.buy, () => {
			GuideManager.onBtnPressed(this.buy);
			this.onBuy(ware);
		});
		UI_Tools.setBtnEnabled(this.buy, isOpen && item !== null);
	}

	private showPrices(prices: readonly Thing[]): void {
		const [items, lacking] = [getItemsOf(...prices), lackingOf(prices)];
		for (const place of [1, 2]) {
			const [panel, price] = [find(this.ui, `panel_price${place}`, Panel), items[place - 1]];
			panel.visible = price !== undefined;
			if (!price) continue;
			UI_Tools.onClick(panel, () => SceneManager.getTopLayer().showDetailByIdAndType(price.id, price.type));
			find(panel, "img_price", Picture).file = price.img;
			const isShort = lacking.some(({ type, id }) => type === price.type && id === price.id);
			Parts.write(panel, "lb_price", String(price.num)).color = isShort ? TOO_DEAR : PRICE;
		}
	}
}
