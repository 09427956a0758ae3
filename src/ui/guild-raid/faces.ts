/** What several of the raid's screens draw alike. */
import { DIR_BIGIMAGE } from "#cfg/res";
import { type Armature, Bar, find, type Node, pt } from "#kit";
import { contentOf } from "#model/guild-raid/rules";
import { getItemByIdAndType } from "#model/items";
import type { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

export const campPicture = (camp: number, isFallen = false): string =>
	`${DIR_BIGIMAGE}juntuan_ying${camp}${isFallen ? "_fen" : ""}.webp`;

/** The bar "pb_…" of this name, and the text "lb_…" on it. */
export function showGauge(root: Node, name: string, percent: number, words = `${percent}%`): void {
	find(root, `pb_${name}`, Bar).percent = percent;
	Parts.write(root, `lb_${name}`, words);
}

/** What a box holds; with an amount of 0, only what kind of thing. */
export function showContent(cell: ItemCell, boxRewardType: number, amount = 0): void {
	const { kind, id } = contentOf(boxRewardType);
	const item = getItemByIdAndType(kind, id);
	if (!item) return;
	cell.showItem({ ...item, name: "" }).openDetailOnTap(item);
	cell.setNumber(amount || null);
}

export function addRareGlow(cell: ItemCell): Armature {
	const glow = UI_Tools.createNewUIAnimation("dz_xiyoudaoju");
	cell.setProps(glow, 3, pt(cell.width / 2, cell.height / 2));
	glow.play(0);
	return glow;
}
