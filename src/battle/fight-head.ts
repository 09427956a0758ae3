/*
 * Shows a hero as up to five small soldiers in the figure node, where the base class puts one
 * figure. The base reaches this code through overridden steps: its fill calls createHeadUnit,
 * which turns the types listed for the hero's corps into soldiers at numbered places of the
 * layout, and later movements are passed on to the soldiers in roleList. Life, anger and the name
 * plate stay with the base.
 */
import { type ConfigRow, entries, int } from "#cfg/table";
import { type Armature, find, Widget } from "#kit";
import type { BattleRoleData } from "#model/battle/battle-data";
import type { Side } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { BattleTools } from "./battle-tools";
import { NewFightHead, type UnitOwner } from "./new-fight-head";
import { UnitAnimType } from "./styles";
import { after } from "./timing";

const SQUAD = 5;
const SOLDIER_SCALE = 0.3;
const SOLDIERS_KNOW: readonly string[] = Object.values(UnitAnimType);

/** A unit that shows its hero as a squad of soldiers. No battlefield puts it up at present. */
export class FightHead extends NewFightHead {
	roleList: Armature[] = [];
	protected override readonly strikeTime = 1.3;

	constructor(role: BattleRoleData, teamType: Side, owner: UnitOwner) {
		super(teamType, owner);
		// Has to wait until super() is done, because roleList gets its empty array only then and
		// would lose soldiers made earlier.
		this.initWithBattleData(role);
	}

	protected override createHeadUnit(kind: ConfigRow<"TankInfo"> | null): void {
		const types = entries(DataManager.getBaseArrayById(kind?.corps ?? "")?.array, ",").map(int);
		this._aniNode.removeChildren();
		// The place number comes from the index before gaps are dropped, so types 3, 0, 5 stand at
		// places 1 and 3. A type that is not a number is left out like a 0.
		this.roleList = types.slice(0, SQUAD).flatMap((type, i) => {
			if (!(type > 0)) return [];
			const place = find(this.ui, `${this.owner.style.unit.place}${i + 1}`, Widget);
			const soldier = this._aniNode.addChild(this.soldierOf(type), place.depth);
			soldier.position = { x: place.x + 20, y: place.y };
			soldier.scale = SOLDIER_SCALE;
			soldier.onMovement = (event, movement) => {
				if (event !== "complete") return;
				if (movement === UnitAnimType.DEAD) soldier.visible = false;
				else soldier.play(UnitAnimType.IDLE);
			};
			return soldier;
		});
	}

	protected soldierOf(type: number): Armature {
		return BattleTools.getRoleAnimByType(type, this.owner);
	}

	protected override move(movement: string): void {
		if (SOLDIERS_KNOW.includes(movement)) for (const soldier of this.roleList) soldier.play(movement);
	}

	protected override fall(): void {
		after(this, 0.2, () => {
			this.visible = false;
		});
	}

	protected override buffEffect(name: string): Armature {
		const effect = BattleTools.createAnimation(name);
		effect.play(0);
		return effect;
	}
}
