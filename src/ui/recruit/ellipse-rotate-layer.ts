/** A turntable seen from the front and a little above. Rotations and phases count in whole turns. */
import {
	type Armature,
	call,
	fadeIn,
	fadeOut,
	forever,
	Node,
	type Point,
	pt,
	sequence,
	size,
	type Touch,
	type TouchPhase,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";

export interface CarouselFigure extends Node {
	/** Plays when the carousel has turned to the figure. */
	readonly SuccessAnimation: Armature;
}

/** The figure to turn to. */
interface TurnTo {
	index: number;
	reached(): void;
}

/** The phase of the place in front. */
const FRONT = 0.75;
const BACK_SCALE = 0.5;
const BACK_DEPTH = 3;
/** Turns a second. */
const SNAP_PACE = 1;
const TURN_PACE = 2;
/** A shorter drag is no swipe. */
const SWIPE = 2;
/** What rounding may take from a whole number of places. */
const HAIR = 1e-6;
/** How far the touch area reaches beyond the ellipse: the figures stand on it. */
const REACH = size(160, 260);

const fraction = (turns: number): number => turns - Math.floor(turns);

export class EllipseRotateLayer extends Node {
	/** Stands in the middle, and shows one hero after the other. */
	readonly centreFigure = this.addChild(new RoleAni());
	private readonly b: number;
	private figures: { node: CarouselFigure; localScal: number }[] = [];
	private turned = 0;
	/** What is left of a turn by itself, with its direction. */
	private rest = 0;
	private rotateList: TurnTo[] = [];
	private drag = { from: 0, last: 0 };

	/** `a`: half the ellipse's width. `c`: half the distance between its foci. */
	constructor(
		private readonly centre: Point,
		private readonly a = 150,
		c = 120,
	) {
		super();
		this.b = Math.sqrt(a * a - c * c);
		this.centreFigure.position = centre;
		const area = this.addChild(new Widget());
		area.name = "carousel";
		area.size = size(2 * a + REACH.width, 2 * this.b + REACH.height);
		area.position = pt(centre.x - area.width / 2, centre.y - this.b - REACH.height / 4);
		area.swallows = false;
		area.onTouch((phase, _area, touch) => this.onDrag(phase, touch));
	}

	/** The first of them stands in front. A turn-to that is under way goes on with these. */
	updateSprites(figures: readonly CarouselFigure[]): void {
		for (const { node } of this.figures) node.remove();
		this.figures = figures.map((node) => ({ node: this.addChild(node), localScal: node.scale }));
		this.turned = 0;
		this.setEllipsePos(0);
		this.headForNext();
	}

	/** Each hero fades in and out in the middle, for ever. */
	createChangedHero(kindIds: readonly string[]): void {
		const figure = this.centreFigure;
		const kinds = kindIds.flatMap((id) => DataManager.getBaseTankInfoById(id) ?? []);
		figure.stopActions();
		figure.reload();
		if (kinds.length === 0) return;
		figure.depth = Math.floor(this.figures.length / 2) + 2;
		figure.opacity = 0;
		const turns = kinds.flatMap((kind) => [call(() => standHero(figure, kind)), fadeIn(1.5), fadeOut(1.5)]);
		figure.run(forever(sequence(...turns)));
	}

	// ---- places

	/** Turns on; the figure in front goes to the left. */
	setEllipsePos(delta: number): void {
		const { centre, a, b, figures } = this;
		this.turned += delta;
		figures.forEach(({ node, localScal }, i) => {
			const phase = FRONT + this.turned + i / figures.length;
			node.position = pt(centre.x - a * Math.cos(2 * Math.PI * phase), centre.y + b * Math.sin(2 * Math.PI * phase));
			node.scale = localScal * (BACK_SCALE + ((1 - BACK_SCALE) * (centre.y + b - node.y)) / (2 * b));
			const fromFront = Math.abs(fraction(phase - FRONT + 0.5) - 0.5);
			node.depth = BACK_DEPTH + Math.ceil(figures.length / 2) - Math.round(fromFront * figures.length);
		});
	}

	// ---- by the player's hand

	private onDrag(phase: TouchPhase, { point: { x } }: Touch): void {
		const count = this.figures.length;
		if (count === 0) return;
		if (phase === "began") this.drag = { from: x, last: x };
		if (phase === "moved") {
			this.setEllipsePos((this.drag.last - x) / (this.a * count));
			this.drag.last = x;
		}
		if (phase === "ended" || phase === "cancelled") this.snap(x - this.drag.from);
	}

	/** Goes on in the direction of a swipe until a figure stands in front. */
	private snap(swipe: number): void {
		if (Math.abs(swipe) <= SWIPE) return;
		if (this.rotateList.length > 0) return this.headForNext();
		const count = this.figures.length;
		const place = Math.floor(this.turned * count + HAIR) + (swipe < 0 ? 1 : 0);
		this.rest = place / count - this.turned;
		this.updating = true;
	}

	// ---- by itself

	/** Visits these figures in turn, in place of any that were still to come. */
	setSpriteRotate(entries: readonly TurnTo[]): void {
		if (entries.length === 0 || this.figures.length === 0) return;
		this.rotateList = [...entries];
		this.headForNext();
	}

	/** It always turns backwards. */
	private headForNext(): void {
		const [next] = this.rotateList;
		this.rest = next ? HAIR - fraction(this.turned + next.index / Math.max(1, this.figures.length) + HAIR) : 0;
		this.updating = next !== undefined;
	}

	protected override update(dt: number): void {
		const far = dt * (this.rotateList.length > 0 ? TURN_PACE : SNAP_PACE);
		const step = Math.sign(this.rest) * Math.min(Math.abs(this.rest), far);
		this.rest -= step;
		this.setEllipsePos(step);
		if (this.rest !== 0) return;
		const reached = this.rotateList.shift();
		if (reached) this.celebrate(reached);
		this.headForNext();
	}

	private celebrate({ index, reached }: TurnTo): void {
		reached();
		this.figures[index]?.node.SuccessAnimation.play(0);
	}
}
