/** The heads of those whom the player knows only by a hero kind. */
import { getIconPath } from "#cfg/res";
import type { RowId } from "#cfg/table";
import type { Text } from "#kit";
import type { Post } from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import type { ItemCell } from "#ui/framework/item-cell";
import { heroColor } from "#ui/widgets/hero-stage";

/**
 * A kind without a table row gives an empty path instead of an error.
 */
export function portraitOf(kind: RowId): string {
	const row = DataManager.getBaseTankInfoById(kind);
	return row ? getIconPath(row.TankHeadportrait) : "";
}

/**
 * The head's frame and the colour of the name both follow `quality`, so they agree; the icon is
 * looked up by `kind`.
 */
export function showHolder(head: ItemCell, label: Text, { kind, quality, name }: Post): void {
	head.setIcon(portraitOf(kind));
	head.setQuality(quality);
	label.text = name;
	label.color = heroColor(quality);
}
