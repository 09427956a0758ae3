import { BattleTools } from "#battle/battle-tools";
import { type UnitAnim, UnitAnimType } from "#battle/styles";
import { type Armature, Node, type Point } from "#kit";
import { type Side, TeamType } from "#model/battle/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";

const FIGURE_SCALE = 0.25;
const COLOR = { [TeamType.RED]: 0xffa890, [TeamType.BLUE]: 0x9cc4ff };

/** One soldier of the army view. */
export class FightUnit extends Node {
	curAnimType: UnitAnim | null = null;
	dead = false;
	private readonly anim: Armature;

	/** `originPos`: its place in its group. `user`: whoever keeps its figure's file loaded. */
	constructor(
		private readonly teamType: Side,
		unitType: number,
		readonly originPos: Point,
		user: object,
	) {
		super();
		this.anim = this.addChild(BattleTools.getRoleAnimByType(unitType, user));
		this.anim.scale = FIGURE_SCALE;
		this.anim.color = COLOR[teamType];
		this.anim.onMovement = (event, movement) => {
			if (event === "complete" && movement === UnitAnimType.DEAD) this.anim.visible = this.curAnimType !== movement;
		};
		this.changeAnim(UnitAnimType.IDLE);
	}

	/** Each begins a little later than the other, so that a group doesn't move in step. The fallen stay down. */
	changeAnim(movement: UnitAnim): void {
		if (movement === this.curAnimType || (this.dead && movement !== UnitAnimType.DEAD)) return;
		this.curAnimType = movement;
		this.scheduleOnce(this.play, UI_Tools.random(0, 5) / 10);
	}
	private readonly play = (): void => {
		this.anim.play(this.curAnimType ?? UnitAnimType.IDLE, { loop: this.curAnimType !== UnitAnimType.DEAD });
	};

	/** Who stands lower is nearer: larger, and in front. */
	updateZOrder(): void {
		this.depth = 1000 - Math.trunc(this.y);
		this.scaleY = 0.4 + (600 - this.y) * 0.0013;
		this.scaleX = this.teamType === TeamType.RED ? this.scaleY : -this.scaleY;
	}

	Dead(): void {
		this.dead = true;
		this.changeAnim(UnitAnimType.DEAD);
	}
	Alive(): void {
		if (!this.dead) return;
		this.dead = false;
		this.anim.visible = true;
		this.changeAnim(UnitAnimType.IDLE);
	}
}
