import { armature_glow_png } from "#cfg/res";
import { call, delay, moveBy, moveTo, Node, Picture, type Point, parallel, pt, rgb, scaleTo, sequence } from "#kit";
import { AWAKEEQUIPSTATUS } from "#model/tank/rank-steps";
import type { RankSlot } from "./rank-slot";

/** Seconds in which runes that were not worn yet are seen in their slots, and those of the flight. */
const WEARING = 0.3;
const FLIGHT = 1.3;
const GLOW = rgb(255, 211, 106);

/** The runes of a rank rise from their slots, hover, and fly into an orb. */
export class RuneFlight extends Node {
	/** `target`: in the window. */
	start(slots: readonly RankSlot[], target: Point, arrive: () => void): void {
		this.stop();
		const filled = slots.filter(({ entry }) => entry);
		const wait = filled.every(({ isWorn }) => isWorn) ? 0 : WEARING;
		const end = this.toLocal(target);
		for (const slot of filled) {
			slot.setStatus(AWAKEEQUIPSTATUS.HAVEEQUIP);
			this.copyOf(slot).run(
				sequence(
					delay(wait),
					parallel(scaleTo(0.2, 1.2), moveBy(0.2, 0, 25)),
					moveBy(0.15, 0, -11),
					moveBy(0.15, 0, 5),
					delay(0.3),
					parallel(moveTo(0.5, end.x, end.y), scaleTo(0.5, 0.5)),
				),
			);
		}
		const land = (): void => {
			this.removeChildren();
			arrive();
		};
		this.run(sequence(delay(wait + FLIGHT), call(land)));
	}

	/** They never arrive. */
	stop(): void {
		this.stopActions();
		this.removeChildren();
	}

	private copyOf({ cell }: RankSlot): Node {
		const { x, y, width, height } = cell.worldRect;
		const copy = this.addChild(new Node());
		copy.position = this.toLocal(pt(x + width / 2, y + height / 2));
		const glow = copy.addChild(new Picture(armature_glow_png));
		glow.stretch(width * 2, height * 2);
		glow.color = GLOW;
		for (const { file } of [cell.ground, cell.icon, cell.frame])
			copy.addChild(new Picture(file)).stretch(width, height);
		cell.setIconVisible(false);
		cell.setQuality(0);
		return copy;
	}
}
