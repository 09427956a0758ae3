import { isValid, type Node, Widget } from "#kit";

/** What a pair's class offers: the host calls `open` with the arguments of the show. */
export interface PopUp extends Node {
	open(...args: never[]): void;
}

/** `showName(...)` and `removeName()`, with the arguments of the pop-up's own `open`. */
export type Pair<Name extends string, Layer extends PopUp> = {
	[K in `show${Name}`]: (...args: Parameters<Layer["open"]>) => void;
} & {
	[K in `remove${Name}`]: () => void;
};

interface PairSpec<Args extends unknown[]> {
	/** As in `showBuyPropsLayer`. */
	name: string;
	layer: new () => Node & { open(...args: Args): void };
	/** The host's field that holds the pop-up while it exists. */
	field: string;
	/** Shown again while it is up, it is opened anew and comes to the top. */
	reopens?: boolean;
	/** Built once and kept. */
	retained?: boolean;
	/** What the all-screens run and `npm run shot` open it with. */
	sample: () => readonly [...NoInfer<Args>];
}

/** Every pair that a feature has declared, for whoever opens them all. */
export const pairs: { name: string; sample: () => readonly unknown[] }[] = [];

/** The one host of all pop-ups. It moves along into whichever scene runs, above everything in it. */
export class TopLayer extends Widget {
	removeLayer(layer: Node | null | undefined): void {
		if (isValid(layer) && layer.parent === this) layer.remove();
	}
}

/** Gives the host the show and remove of one pop-up. */
export function definePair<Args extends unknown[]>(spec: PairSpec<Args>): void {
	const { name, field, layer: Layer } = spec;
	pairs.push({ name, sample: spec.sample });
	Object.assign(TopLayer.prototype, {
		[`show${name}`](this: TopLayer & Record<string, unknown>, ...args: Args) {
			let layer = this[field] as InstanceType<typeof Layer> | null;
			if (!isValid(layer)) {
				layer = new Layer();
				layer.transient = !spec.retained;
				this[field] = layer;
			}
			layer.open(...args);
			if (spec.reopens) layer.detach();
			this.addChild(layer);
		},
		[`remove${name}`](this: TopLayer & Record<string, unknown>) {
			this.removeLayer(this[field] as Node | null);
		},
	});
}
