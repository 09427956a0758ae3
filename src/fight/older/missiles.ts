/** What flies on a curve of its own. A launcher is turned so that its upper side points at the target. */
import { type Armature, Node, Particles, pt } from "#kit";
import { Lists } from "#model/lists";
import { BezierNode } from "#utils/curve-flight";
import { createAnimation, DIR_OLDER } from "./figures";

const { random } = Lists;

const WIDEST_BEND = 350;
const VOLLEY = { every: 0.1, flight: 0.8, lingers: 0.5 };
const BALL_FLIGHT = 0.7;

/** Carries a figure so far up, bent at random, and tells when it has landed. */
class Projectile extends Node {
	protected readonly _animNode: BezierNode;

	constructor(
		seconds: number,
		distance: number,
		figure: Armature,
		private readonly landed: () => void,
	) {
		super();
		const bend = pt(random(0, WIDEST_BEND) * (random(-2, 2) > 0 ? -1 : 1), random(0, WIDEST_BEND));
		this._animNode = this.addChild(new BezierNode(seconds, [pt(0, distance), bend]), 2);
		this._animNode.addChild(figure);
		this.updating = true;
	}

	protected override update(): void {
		if (this._animNode.alive) return;
		this.remove();
		this.landed();
	}
}

class Missile extends Projectile {
	private readonly _smokeNode = this.addChild(new Particles(`${DIR_OLDER}xiaodaodan_yan.plist`));

	constructor(distance: number, landed: () => void) {
		const figure = createAnimation("xiaodaodan1_1");
		figure.play(0);
		super(VOLLEY.flight, distance, figure, landed);
	}

	protected override update(): void {
		this._smokeNode.position = this._animNode.position;
		super.update();
	}
}

/** A volley of fire arrows. */
export class MissileLayer extends Node {
	/** Of those that have landed, plus one: the last but one begins the end. */
	private _curNum = 1;

	constructor(
		distance: number,
		private readonly _maxNum: number,
	) {
		super();
		this.schedule(() => this.addChild(new Missile(distance, () => this.missileEnd())), VOLLEY.every, _maxNum);
	}

	private missileEnd(): void {
		if (++this._curNum >= this._maxNum) this.scheduleOnce(() => this.remove(), VOLLEY.lingers);
	}
}

/** One ball of a combined skill. */
export class CoBallLayer extends Node {
	constructor(distance: number, landed: () => void) {
		super();
		const ball = createAnimation("hetijineng_16_1");
		ball.play("hetijineng_16_2");
		const missileEnd = (): void => {
			landed();
			this.remove();
		};
		this.addChild(new Projectile(BALL_FLIGHT, distance, ball, missileEnd));
	}
}
