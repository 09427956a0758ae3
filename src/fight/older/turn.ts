import type { BattleAction, BattleTarget } from "#model/battle/order";
import type { BattleRole } from "./battle-role";
import type { Field } from "./field";

/** One order's action while it is played. */
export interface Turn {
	field: Field;
	action: BattleAction;
	/** The outcome is shown, and the order ends after so many seconds. */
	setEndTime(seconds: number): void;
}

/** One whose attacker stands on the field. */
export interface Attack extends Turn {
	attacker: BattleRole;
	/** Of the targets, rising. */
	sites: number[];
}

/** In the report's order. Sites without a role are passed over. */
export const targetsOf = ({ field, action }: Turn): [BattleRole, BattleTarget][] =>
	action.hurtRoleList.flatMap((target) => {
		const role = field.getBattleRole(action.hurtTeamType, target.site);
		return role ? [[role, target]] : [];
	});
