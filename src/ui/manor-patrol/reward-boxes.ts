/** The ways in which the patrol's screens show things. */
import { find, type Node, Panel, pt } from "#kit";
import { getItemByIdAndType, type ItemRecord, type Thing } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { ListRow, Strip } from "#ui/widgets/row-list";

/** Named cells in the boxes `<prefix>1`, `<prefix>2`…; a box without a thing is hidden. */
export function showNamed(ui: Node, prefix: string, places: number, items: readonly ItemRecord[]): ItemCell[] {
	return Array.from({ length: places }).flatMap((_, at) => {
		const [box, item] = [find(ui, `${prefix}${at + 1}`, Panel), items[at]];
		box.removeChildren();
		box.visible = item !== undefined;
		return item ? ItemCell.inBox(box).showItem(item).openDetailOnTap(item) : [];
	});
}

/** So many of a thing, or a range in words. */
export type Award = Omit<Thing, "num"> & { num: number | string };

const CELL_WIDTH = 100;

class UI_XunLuoZhongAwardCell extends ListRow<Award> {
	private readonly cell = this.addChild(new ItemCell());

	initData({ type, id, num }: Award): void {
		const item = getItemByIdAndType(type, id);
		this.cell.position = pt(CELL_WIDTH / 2, CELL_WIDTH / 2);
		this.cell.visible = item !== null;
		if (item) this.cell.showItem({ ...item, name: "" }).openDetailOnTap(item);
		this.cell.setNumber(num || null);
	}
}

export const awardStrip = (box: Node): Strip<Award> => new Strip(box, CELL_WIDTH, () => new UI_XunLuoZhongAwardCell());
