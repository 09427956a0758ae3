import { ui_meiyouhuida_json } from "#cfg/res";
import { Button, director, hits, isShown, type Node, type Point, pt, Widget } from "#kit";
import { Factories } from "./factories";

const NAME = "no answer";
const DEPTH = 1000;
/** What the layouts call the buttons that need no answer: back, close, cancel, help. */
const WAY_OUT = /_(back|fanhui|close|guanbi|cancel|quxiao|help|bangzhu)\d*$/;

/**
 * Stands over what cannot be shown without an answer of the server, and says so. Whatever the player taps there, but for
 * the ways out, needs that answer: the tap asks again.
 */
export class NoAnswer extends Widget {
	private readonly asks = new Set<() => void>();

	private constructor(over: Node) {
		super();
		this.name = NAME;
		this.size = over.width > 0 ? over.size : { width: director.width, height: director.height };
		this.addChild(Factories.getUI(ui_meiyouhuida_json)).position = pt(this.width / 2, this.height / 2);
		const isWayOut = (node: Node): boolean => node instanceof Button && WAY_OUT.test(node.name) && isShown(node);
		const leadsOut = (point: Point): boolean => over.tree.some((node) => isWayOut(node) && hits(node, point));
		this.touch = {
			swallows: true,
			began: ({ point }) => !leadsOut(point),
			ended: () => {
				for (const ask of this.asks) ask();
			},
		};
	}

	/** Several questions of one screen share one plate. */
	static show(over: Node, ask: () => void): void {
		const plate = NoAnswer.on(over) ?? over.addChild(new NoAnswer(over), DEPTH);
		plate.asks.add(ask);
	}
	static hide(over: Node, ask: () => void): void {
		const plate = NoAnswer.on(over);
		plate?.asks.delete(ask);
		if (plate?.asks.size === 0) plate.remove();
	}
	private static on = (over: Node): NoAnswer | undefined =>
		over.children.find((child): child is NoAnswer => child instanceof NoAnswer);
}
