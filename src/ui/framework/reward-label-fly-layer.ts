import { curves, director, ease, fadeOut, moveBy, Node, parallel, pt, removeSelf, scaleTo, sequence } from "#kit";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { shownQuality } from "#model/shown-quality";
import { floating } from "#utils/floating";
import { Texts } from "#utils/texts";

/** Seconds between two labels, and from the last one until the layer goes. */
const PACE = 0.15;
const LINGER = 3;

/** Seconds that a label is seen. */
const FLIGHT_TIME = 1.3;
const FLIGHT = sequence(
	scaleTo(0.1, 1.5),
	scaleTo(0.2, 1),
	ease(curves.in(3), moveBy(0.7, 0, 300)),
	parallel(moveBy(0.2, 0, 100), fadeOut(0.3)),
	removeSelf(),
);
/** Each goes up a line while the next one is still small, so that none stands on another. */
const MAKE_ROOM = moveBy(0.05, 0, 46);

/** The names of what was won pop up one after the other, rise and fade. It blocks nothing. */
export class TopRewardLabelFlyLayer extends Node {
	/** Above every pop-up. */
	static readonly DEPTH = 9_999;

	open(list: string | readonly ItemRecord[]): void {
		const items = typeof list === "string" ? getItemListByStr(list) : list;
		if (items.length > 0) floating.begin(PACE * items.length + FLIGHT_TIME);
		let next = 0;
		const fire = (): void => {
			const item = items[next++];
			if (item) this.fly(item);
			else this.scheduleOnce(() => this.remove(), LINGER);
		};
		this.schedule(fire, PACE, items.length + 1);
	}

	/** The names of a former list may still be on their way. */
	private get flying(): Node[] {
		const layers = this.parent?.children.filter((node) => node instanceof TopRewardLabelFlyLayer) ?? [];
		return layers.flatMap(({ children }) => children);
	}

	private fly(item: ItemRecord): void {
		for (const former of this.flying) former.run(MAKE_ROOM);
		const words = Texts.createLabelWithQuality(`${item.name} x${item.num ?? 1}`, 30, shownQuality(item));
		Texts.setEnableOutline(words, undefined, 2);
		const label = this.addChild(Texts.onBand(words));
		label.position = pt(director.width / 2, director.height / 2 - 100);
		label.scale = 0.5;
		label.run(FLIGHT);
	}
}
