/*
 * Walks through the wave's orders by index. startRound shows the life left and plays one order;
 * whatever plays it calls setEndTime once the length is known, and that schedules runNextOrder,
 * which starts the next order or calls whenOver. The waits run on the field's clock, and
 * curOrderIndex is the state carried from one order to the next.
 */
import { HitNumType, TeamType } from "#model/battle/kinds";
import type { BatttleOrder } from "#model/battle/order";
import { DataManager } from "#model/data-manager";
import { runAttack } from "./attacks";
import type { Field } from "./field";
import { changeLife, executeAfterOrder } from "./hurt";
import type { Panels } from "./panels";

/** Seconds: an order without targets, the rest after any order, and the step to the next. */
const IDLE_ORDER = 0.4;
const REST = 1;
const STEP = 0.1;
/** The buffs after an action show so long before its end. */
const BUFFS_AHEAD = 0.2;

const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);

/** Plays the orders of one wave's report, one after the other. Clearing the field stops it. */
export class Rounds {
	private readonly orders = DataManager.battleData.batttleOrder;
	/**
	 * Summed once at construction, so later percentages are measured against full life. Without a
	 * red team it is 0.
	 */
	private readonly _allHP = sum(DataManager.battleData.team[TeamType.RED]?.battleRole.map(({ maxHp }) => maxHp) ?? []);
	private curOrderIndex = 0;

	constructor(
		private readonly field: Field,
		private readonly panels: Panels,
		private readonly whenOver: () => void,
	) {}

	startRound(): void {
		const { field } = this;
		field.counters.close();
		// With 4500 of 9000 left this shows 50. The lower bound of 1 keeps a total of 0 from
		// dividing by zero.
		this.panels.showLifeLeft((sum(field.team(TeamType.RED).map(({ _hp }) => _hp)) * 100) / Math.max(1, this._allHP));
		const curOrder = this.orders[this.curOrderIndex];
		if (curOrder) this.executeOrder(curOrder);
		else this.whenOver();
	}

	private executeOrder(curOrder: BatttleOrder): void {
		const { field } = this;
		const action = curOrder.order;
		// Ties the order to its callback, so that runAttack only has to hand over seconds.
		const setEndTime = (seconds: number): void => this.setEndTime(curOrder, seconds);
		if (!action) return setEndTime(IDLE_ORDER);
		const attacker = field.getBattleRole(action.attackTeamType, action.attackSite);
		// Changes to the attacker's own life come before its blow. Above 0 counts as HUIFU, 0 and
		// below as ZHUOSHAO.
		for (const change of action.attackHpChange)
			if (attacker) changeLife(field, attacker, change, change > 0 ? HitNumType.HUIFU : HitNumType.ZHUOSHAO);
		this.panels.showRound(action.roundNum + 1);
		if (action.hurtRoleNum > 0) runAttack({ field, action, setEndTime });
		else setEndTime(IDLE_ORDER);
	}

	/**
	 * After 0.4 seconds of action, the buffs come at 0.2, runNextOrder at 1.4 and the next order
	 * at 1.5.
	 */
	private setEndTime({ afterOrder }: BatttleOrder, seconds: number): void {
		const { field } = this;
		if (afterOrder) field.later(seconds - BUFFS_AHEAD, () => executeAfterOrder(field, afterOrder));
		field.later(seconds + REST, () => this.runNextOrder());
	}

	private runNextOrder(): void {
		if (++this.curOrderIndex >= this.orders.length) this.whenOver();
		else this.field.later(STEP, () => this.startRound());
	}
}
