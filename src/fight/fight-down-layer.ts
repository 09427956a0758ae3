import { Battlefield } from "#battle/battlefield";
import { FULL_SCREEN, UnitAnimType } from "#battle/styles";
import type { BattleData } from "#model/battle/battle-data";
import { lifeAtEnd } from "#model/battle/ending";
import { BATTLE_RESULT, SIDES, type Side, TeamType } from "#model/battle/kinds";
import { muster } from "./muster";
import { placesOnStage, unitScale } from "./stage";

/** A side that has a whole percent left shows at least so many. */
const LEAST_PERCENT = 5;

/** The battlefield of the full-screen replay. */
export class FightDownLayer extends Battlefield {
	constructor(private readonly battleData: BattleData) {
		super(FULL_SCREEN, placesOnStage(), unitScale());
	}

	createTeams(ready: () => void): void {
		muster(this, this.battleData, (side, role) => this.putUp(side, role), ready);
	}

	percentLeft(side: Side): number {
		const total = (life: "curHp" | "maxHp"): number => this.unitsOf(side).reduce((sum, unit) => sum + unit[life], 0);
		const percent = Math.trunc((total("curHp") * 100) / total("maxHp"));
		return percent > 0 ? Math.max(LEAST_PERCENT, percent) : 0;
	}

	/** The field as the last order leaves it, however many were skipped, with the winners cheering. */
	showEnd(): void {
		const life = lifeAtEnd(this.battleData);
		const winner = this.battleData.result === BATTLE_RESULT.WON ? TeamType.RED : TeamType.BLUE;
		for (const side of SIDES)
			for (const unit of this.unitsOf(side)) {
				const site = unit.roleData?.site ?? 0;
				if (unit.dead) continue;
				unit.stopActions();
				this.unitAt(side, site);
				unit.removeAllBuff();
				unit.setHp(life[side].get(site) ?? 0);
				unit.PlayAnim(side === winner ? UnitAnimType.WIN : UnitAnimType.IDLE);
			}
		this.onLife();
	}
}
