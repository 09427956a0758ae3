import { buffPicture, HitNumber } from "#battle/hit-numbers";
import type { TextId } from "#cfg/texts";
import {
	BLACK,
	clamp,
	curves,
	delay,
	director,
	ease,
	fadeOut,
	moveBy,
	Node,
	Picture,
	type Point,
	parallel,
	pt,
	removeSelf,
	rotateBy,
	scaleTo,
	sequence,
	show,
} from "#kit";
import { BuffIconType, type HitNumKind } from "#model/battle/kinds";
import { Lists } from "#model/lists";
import { DIR_OLDER } from "./figures";

const { random } = Lists;

const POOLED = 40;
const WORD_DEPTH = 50;
/** Numbers begin so far from the window's edges that they are still whole when they have grown and risen. */
const MARGIN = { side: 110, bottom: 20, top: 180 };
const BETWEEN_BUFFS = 0.5;
const SHARD_PICTURES = 9;
/** The newer replay has words for these too. */
const UNTOLD: readonly number[] = [BuffIconType.STATUS_REDUCEHURT, BuffIconType.STATUS_UPANGER];

const _hitLabelSeq = sequence(
	parallel(scaleTo(0.2, 1.5), moveBy(0.1, 15, 100)),
	scaleTo(0.2, 1.1),
	delay(0.5),
	parallel(moveBy(0.3, -15, -100), scaleTo(0.3, 0)),
	removeSelf(),
);
const _buffAction = sequence(
	show(),
	parallel(moveBy(0.3, 0, 120), scaleTo(0.2, 1.3)),
	delay(0.4),
	fadeOut(0.2),
	removeSelf(),
);

const newLabel = (): HitNumber => Object.assign(new HitNumber(), { retained: true });

/** Above the roles: the figures of attacks, and the numbers, words and shards that it makes itself. */
export class EffectLayer extends Node {
	/** One without a parent is free. */
	private readonly _shareHitLabelList = Array.from({ length: POOLED }, newLabel);

	protected override onDestroy(): void {
		for (const label of this._shareHitLabelList) label.destroy();
	}

	private getOneHitLabel(): HitNumber {
		const free = this._shareHitLabelList.find(({ parent }) => !parent);
		const label = free ?? newLabel();
		if (!free) this._shareHitLabelList.push(label);
		// A skip may have taken it off in mid-flight.
		label.stopActions();
		label.scale = 1;
		return label;
	}

	showHitNum(role: Node, amount: number, kind: HitNumKind, words?: readonly TextId[]): void {
		const label = this.getOneHitLabel();
		if (!role.alive || !label.write(amount, kind, words)) return;
		label.position = pt(
			clamp(role.x + random(-90, 90), MARGIN.side, director.width - MARGIN.side),
			clamp(role.y + random(-10, 30), MARGIN.bottom, director.height - MARGIN.top),
		);
		this.addChild(label, WORD_DEPTH).run(_hitLabelSeq);
	}

	/** Several of one role come one after the other, by their `index`. */
	showBuffIcon(type: number, point: Point, index = 0): void {
		const icon = UNTOLD.includes(type) ? null : buffPicture(type);
		if (!icon) return;
		icon.position = point;
		this.addChild(icon, WORD_DEPTH).run(sequence(delay(index * BETWEEN_BUFFS), _buffAction));
	}

	CreateBrokenEffect(point: Point): void {
		for (let left = random(2, 4); left > 0; left--) {
			const shard = this.addChild(new Picture(`${DIR_OLDER}sui_${random(1, SHARD_PICTURES)}.webp`));
			shard.position = point;
			shard.scale = random(7, 11) / 10;
			const shadow = this.addChild(shard.clone());
			shadow.color = BLACK;
			shadow.opacity = 155;
			const [angle, far, time] = [(random(0, 360) * Math.PI) / 180, random(150, 350), random(3, 5) / 10];
			const turn = rotateBy(time, 180 * random(4, 6) + random(40, 180));
			const flight = (way: number) =>
				ease(curves.in(0.4), parallel(moveBy(time, Math.cos(angle) * way, Math.sin(angle) * way), turn));
			shard.run(sequence(flight(far), fadeOut(random(8, 20) / 10), removeSelf()));
			shadow.run(sequence(flight(far - 30), removeSelf()));
		}
	}
}
