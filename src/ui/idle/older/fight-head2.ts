import { BattleTools } from "#battle/battle-tools";
import { FightHead } from "#battle/fight-head";
import { UnitAnimType } from "#battle/styles";
import { after } from "#battle/timing";
import { type ConfigRow, entries } from "#cfg/table";
import type { Armature } from "#kit";
import { DataManager } from "#model/data-manager";

/** The squad unit for a battlefield that fills its units again and again: a squad of the same kind stays. */
export class FightHead2 extends FightHead {
	/** The middle soldier's type. It is first set while the base is being built. */
	declare private unitType: string | undefined;

	protected override createHeadUnit(kind: ConfigRow<"TankInfo"> | null): void {
		const type = entries(DataManager.getBaseArrayById(kind?.corps ?? "")?.array, ",")[2];
		if (type !== this.unitType) super.createHeadUnit(kind);
		this.unitType = type;
		for (const soldier of this.roleList) {
			soldier.speed = this.owner.style.speed;
			soldier.visible = true;
		}
	}

	protected override soldierOf(type: number): Armature {
		const soldier = BattleTools.getRoleCacheByType(type);
		soldier.play(UnitAnimType.IDLE);
		return soldier;
	}

	protected override fall(): void {
		super.fall();
		after(this, 0.2, () => this.owner.ShowAnimationByPos(this.position, "siwang_yanwu"));
	}
}
