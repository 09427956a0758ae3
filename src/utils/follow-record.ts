import { ROLE_FLAG } from "#cfg/role-flag";
import { isShown, type Node, touches } from "#kit";
import { type RecordPart, revisionOf } from "#model/record/revisions";

interface Following {
	/** Values of `ROLE_FLAG`. Without them any change counts, so that none can be forgotten. */
	parts?: readonly RecordPart[];
	/** Something goes on that ends with a drawing of its own: a throw, a reveal, numbers that count up. */
	isBusy?: () => boolean;
}

/**
 * For everything that is drawn from the player record: `draw` runs again when the record has become another, whatever has
 * brought that about. Once for all changes of a moment, only in sight, and not under a finger. It draws anew what is there
 * and keeps the place: scroll, page, choice.
 *
 *     private readonly redraw = followRecord(this, () => this.list.redraw(wares()));
 *
 * What it returns draws at once, for the screen's own use, and spares the next frame a second time.
 */
export function followRecord(
	node: Node,
	draw: () => void,
	{ parts = [ROLE_FLAG.ALL], isBusy = () => false }: Following = {},
): () => void {
	let seen = revisionOf(parts);
	const redraw = (): void => {
		seen = revisionOf(parts, true);
		draw();
	};
	node.schedule(() => {
		if (revisionOf(parts) !== seen && isShown(node) && !touches.areOn(node) && !isBusy()) redraw();
	});
	return redraw;
}
