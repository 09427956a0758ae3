import { find, Panel } from "#kit";
import type { ItemRecord } from "#model/items";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";

/** A pop-up about one rune or awake item. */
export class ThingWindow extends PopUpWindow {
	protected readonly cell = ItemCell.inBox(find(this.ui, "panel_icon", Panel));

	protected showThing(thing: ItemRecord): void {
		this.cell.showItem({ ...thing, name: "" });
		this.write("lb_name", thing.name).color = UI_Tools.getColorWithQuality(thing.quality);
	}
}

interface Composing {
	refusals: Readonly<Record<number, string>>;
	/** The parts of the record that a success changes. */
	flags: readonly number[];
	accepted?(): void;
	/** After the refresh, however that went. */
	done(): void;
}

export function hearComposing({ refusals, flags, accepted, done }: Composing): ReplyCallback<"2071" | "2075"> {
	return onReply(() => {
		accepted?.();
		SceneManager.UpdateRoleBaseInfo(flags.join(","), done, done);
	}, refusals);
}
