import { DIR_IMG } from "#cfg/res";
import { delay, Node, Picture, type Point, pt, sequence, show } from "#kit";
import { type Arrow, arrowsAlong } from "#model/idle/patrol-plan";

/** After so many marks a day is over. */
const MARKS_A_DAY = 40;
const LOOK = { PLAIN: 0, NEW_DAY: 1, SHADOW: 2 } as const;
/** The pictures have two pixels a unit. */
const SCALE = 0.5;

class Mark extends Node {
	private readonly picture: Picture;
	private _isNewDay = false;

	constructor(
		private readonly kind: "arrow" | "target",
		{ at, rotation, node }: Arrow,
	) {
		super();
		this.position = at;
		this.addPicture(LOOK.SHADOW, rotation).position = pt(-5, -4);
		this.picture = this.addPicture(LOOK.PLAIN, rotation);
		this.visible = false;
		this.run(sequence(delay(node * 0.01), show()));
	}

	get isNewDay(): boolean {
		return this._isNewDay;
	}
	set isNewDay(value: boolean) {
		this._isNewDay = value;
		this.picture.file = this.fileOf(value ? LOOK.NEW_DAY : LOOK.PLAIN);
	}

	private fileOf(look: number): string {
		return `${DIR_IMG}arrow/${this.kind}${look}.webp`;
	}
	private addPicture(look: number, rotation: number): Picture {
		const picture = this.addChild(new Picture(this.fileOf(look)));
		picture.scale = SCALE;
		picture.rotation = rotation;
		return picture;
	}
}

/** The arrows along the hero's path, and the target at its end. They also count his days. */
export class PathMarks extends Node {
	/** In walking order; the last one is the target. */
	private _arrowList: Mark[] = [];
	private _pathCount = 0;

	/** `way`: points of the map. `mayEndDay`: no enemy is in sight. */
	lay(way: readonly Point[], mayEndDay: boolean): void {
		this.clear();
		const end = way.at(-1);
		if (!end) return;
		const arrows = arrowsAlong(way).map((arrow) => new Mark("arrow", arrow));
		this._arrowList = [...arrows, new Mark("target", { at: end, rotation: 0, node: 0 })];
		for (const mark of this._arrowList) this.addChild(mark).isNewDay = ++this._pathCount > MARKS_A_DAY && mayEndDay;
		if (this._pathCount > MARKS_A_DAY) this._pathCount = 0;
	}

	/** Takes away the first arrow once the hero is beyond it; says whether a new day began there. */
	pass(hero: Point): boolean {
		const [first, second] = this._arrowList;
		if (!first || !second) return false;
		const axis = Math.abs(second.y - first.y) > Math.abs(second.x - first.x) ? "y" : "x";
		if ((second[axis] - first[axis]) * (hero[axis] - first[axis]) <= 0) return false;
		this._arrowList.shift();
		first.remove();
		return first.isNewDay;
	}

	/** The day has begun: the rest of the path is like any other. */
	unmark(): void {
		for (const mark of this._arrowList) mark.isNewDay = false;
	}

	clear(): void {
		this.removeChildren();
		this._arrowList = [];
	}
}
