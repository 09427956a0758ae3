import { g_NormalColor } from "#cfg/constants";
import { int } from "#cfg/table";
import { type Armature, call, delay, Node, type Point, pt, sequence, Text } from "#kit";
import type { PatrolEvent } from "#model/idle/patrol-plan";
import { UI_Tools } from "#ui/framework/ui-tools";

export const EVENT_TYPE = { BOX: 1, PORTAL: 2, TOWER: 3 } as const;

/** Each kind's figure, with its movements while it waits and when it is reached. */
const OBJECTS: Record<number, { figure: string; scale: number; waits: number; reached: number }> = {
	[EVENT_TYPE.BOX]: { figure: "Box", scale: 0.85, waits: 1, reached: 0 },
	[EVENT_TYPE.PORTAL]: { figure: "chuansongmen", scale: 0.85, waits: 0, reached: 1 },
	[EVENT_TYPE.TOWER]: { figure: "fangjianta", scale: 1, waits: 0, reached: 1 },
};
/** Seconds from the first sparks to the thing itself. */
const APPEARING = 0.6;
const NO_TEXT = ["", "0"];

/** What the hero finds at the end of a path. It is a picture only: it gives nothing and sends nothing. */
export class PatrolEvents extends Node {
	private waiting: { object: Armature; reached: number } | null = null;

	/** `opened`: a portal has been entered. */
	constructor(private readonly opened: () => void) {
		super();
	}

	showEventObject(event: PatrolEvent, pos: Point): void {
		const kind = OBJECTS[int(event.id)];
		const sparks = this.addFigure("chuxian", pos, 1, 0);
		const appear = (): void => {
			sparks.remove();
			if (!kind) return;
			const object = this.addFigure(kind.figure, pos, kind.scale, kind.waits);
			object.onFrame("huan", this.opened);
			this.waiting = { object, reached: kind.reached };
		};
		this.run(sequence(delay(APPEARING), call(appear)));
	}

	/** The hero, who stands at `pos`, has reached it. */
	disposeEvent({ describe }: PatrolEvent, pos: Point): void {
		this.waiting?.object.play(this.waiting.reached);
		if (NO_TEXT.includes(describe)) return;
		const words = new Text(describe.trim(), 24);
		words.color = g_NormalColor;
		words.align = "center";
		words.setBox(240, 80);
		UI_Tools.changeBoneDisplay(this.addFigure("Juanzhou", pt(pos.x, pos.y + 150), 0.85, 0), "Layer4", words);
	}

	clear(): void {
		this.stopActions();
		this.removeChildren();
		this.waiting = null;
	}

	private addFigure(name: string, pos: Point, scale: number, movement: number): Armature {
		const figure = this.addChild(UI_Tools.createNewUIAnimation(name));
		figure.position = pos;
		figure.scale = scale;
		figure.play(movement);
		return figure;
	}
}
