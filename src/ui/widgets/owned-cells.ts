/** Heroes and gear in their cells, the same wherever they are listed. */
import type { Color } from "#kit";
import { factsOf, type Piece } from "#model/lineup/gear";
import type { RoleTank } from "#model/record/role-tank";
import type { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Without a hero, an empty place. */
export function showHead(cell: ItemCell, hero: RoleTank | null | undefined): void {
	cell.isTank = Boolean(hero);
	cell.setQuality(hero?.getQuality() ?? 0);
	cell.setIcon(hero?.getIconSrc() ?? "");
}

/** Without a piece, an empty slot. */
export function showPiece(cell: ItemCell, piece: Piece | null | undefined): void {
	const gold = piece ? factsOf(piece).gold : 0;
	cell.isTank = false;
	cell.setQuality(piece?.getQuality() ?? 0);
	cell.setIcon(piece?.getIconSrc() ?? "");
	cell.setGoldLevel(gold);
}

/** Of a hero's name on a dark ground. */
export const heroColor = (hero: RoleTank): Color => UI_Tools.getColorWithQuality(hero.getQuality(), true);
