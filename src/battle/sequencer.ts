import { SKILL_TYPE } from "#cfg/hero-kinds";
import { type ConfigRow, entries, int } from "#cfg/table";
import { Node } from "#kit";
import { BattleData } from "#model/battle/battle-data";
import { HitNumType } from "#model/battle/kinds";
import { aftermathOf, type BattleAction, type BatttleOrder } from "#model/battle/order";
import { DataManager } from "#model/data-manager";
import type { Battlefield } from "./battlefield";
import { FightAnimLayer, FightAnimSuperLayer } from "./cut-ins";
import type { NewFightHead } from "./new-fight-head";
import { after, timeOfFrame } from "./timing";

/** The replay that a sequencer plays for. */
export interface SequenceOwner {
	/** Puts a cut-in where it is seen. It takes itself off. */
	ShowTopLayer(cutIn: Node): void;
	/** An order with an action begins. */
	onRound?(roundNum: number): void;
	/** A hero begins to hurt or heal somebody. */
	onAction(action: BattleAction, skill: ConfigRow<"Tankskill">): void;
	onOrderEnd?(index: number, isLast: boolean): void;
	/** A pause after the last order has passed; at once for a report without orders. */
	onFightEnd(): void;
}

/** Seconds at speed 1. From the blow: */
const DRAIN = 0.1;
const VEIL_DROPS = 0.3;
const ORDER_ENDS = 0.5;
/** An order in which nobody is hit, and the pause after every order. */
const EMPTY_ORDER = 0.4;
const PAUSE = 1;
/** Seconds at any speed. */
const RECOVERY = 0.05;
const BUFFS_BEFORE_END = 0.2;
const NEXT_ORDER = 0.1;

/** A healer's own effect would not do for the blow of its combined skill. */
const HEALS = ["poke_Healing", "J_06"];
const COMBINED_BLOW = "hetijineng_4_1";

/** Plays the orders of a report on a battlefield, one after the other. Its delays run while it is on the scene. */
export class Sequencer extends Node {
	curOrderIndex = 0;
	private report = new BattleData();
	private cutIn: Node | null = null;
	private isPlaying = false;

	constructor(
		private readonly field: Battlefield,
		private readonly owner: SequenceOwner,
	) {
		super();
	}

	/** The teams must stand. */
	StartBattle(report: BattleData): void {
		this.stop();
		this.report = report;
		this.isPlaying = true;
		this.StartRound(0);
	}

	/** Nothing more happens, and the owner hears nothing more. */
	stop(): void {
		this.isPlaying = false;
		this.stopActions();
		this.cutIn?.remove();
		this.cutIn = null;
		this.field.hideMask();
		this.field.highlight(null);
	}

	private paced(seconds: number): number {
		return seconds / this.field.style.speed;
	}

	private StartRound(index: number): void {
		const curOrder = this.report.batttleOrder[index];
		if (!curOrder) return this.finish();
		this.curOrderIndex = index;
		const { field } = this;
		const { waits, takesRestated } = field.style;
		const { order: action, beforeOrder } = curOrder;
		let wait = waits.always;
		if (beforeOrder && (takesRestated || beforeOrder.AddCount > 0)) {
			field.executeBeforeOrder(beforeOrder);
			wait += waits.buffs;
		}
		if (action) this.owner.onRound?.(action.roundNum);
		if (action?.attackHpChange.length) {
			wait += waits.ownChanges;
			after(this, waits.ownChanges, () => {
				for (const amount of action.attackHpChange)
					field.TakeDamage(
						action.attackTeamType,
						action.attackSite,
						amount,
						amount > 0 ? HitNumType.CHIXU_HUIXUE : HitNumType.ZHUOSHAO,
					);
			});
		}
		after(this, wait, () => this.executeOrder(curOrder));
	}

	private executeOrder(curOrder: BatttleOrder): void {
		const { field, owner } = this;
		const action = curOrder.order;
		const hero = action && field.fighterAt(action.attackTeamType, action.attackSite);
		const skill = action && DataManager.getBaseTankSkillById(action.skillId);
		const type = Object.values(SKILL_TYPE).find((one) => one === int(skill?.type));
		if (!action?.hurtRoleNum || !skill || !type || !hero?.getArmatureInfo())
			return this.setEndTime(curOrder, this.paced(EMPTY_ORDER));

		owner.onAction(action, skill);
		const isSkill = type !== SKILL_TYPE.NORMAL;
		const hurtCallback = (): void => {
			this.cutIn = null;
			if (!this.isPlaying) return;
			if (isSkill) hero.Cast();
			after(this, hero.hitDelay, () => {
				this.land(hero, action, isSkill);
				this.setEndTime(curOrder, this.paced(ORDER_ENDS));
			});
		};
		if (!isSkill) return field.NormalAttackBegin(hero, action, hurtCallback);
		field.NormalSkillBegin(hero, action);
		const { speed } = field.style;
		const [first, second] = entries(skill.composeTankid);
		this.cutIn =
			type === SKILL_TYPE.SKILL
				? new FightAnimLayer(this.report, action.attackTeamType, action.attackSite, skill.name, hurtCallback, speed)
				: new FightAnimSuperLayer(skill.name, first, second, hurtCallback, speed);
		owner.ShowTopLayer(this.cutIn);
	}

	/** The blow. */
	private land(hero: NewFightHead, action: BattleAction, isSkill: boolean): void {
		const { field } = this;
		const { attackTeamType, attackSite, hurtTeamType } = action;
		const flight = isSkill ? this.showSkill(hero, action) : 0;
		for (const target of action.hurtRoleList) {
			after(this, flight, () => field.showHit(hurtTeamType, target, isSkill));
			if (target.hurtResume > 0)
				after(this, flight + RECOVERY, () =>
					field.TakeDamage(hurtTeamType, target.site, target.hurtResume, field.style.recovery),
				);
		}
		hero.setAngry(action.attackAngel);
		after(this, this.paced(DRAIN), () => {
			for (const [amount, kind] of aftermathOf(action)) field.TakeDamage(attackTeamType, attackSite, amount, kind);
		});
		after(this, this.paced(VEIL_DROPS), () => field.hideMask());
	}

	/** Plays the hero's effect over the whole side or at each target; gives the seconds until it hits. */
	private showSkill(hero: NewFightHead, { hurtTeamType, hurtRoleList, allDamage }: BattleAction): number {
		const { hitAni = "", isHitAll, skillDelay } = hero.getArmatureInfo() ?? {};
		if (!hitAni) return 0;
		const name = allDamage <= 0 && HEALS.includes(hitAni) ? COMBINED_BLOW : hitAni;
		const sites = int(isHitAll) === 1 ? [-1] : hurtRoleList.map(({ site }) => site);
		const [effect] = sites.flatMap((site) => this.field.ShowSkillBySite(hurtTeamType, site, name) ?? []);
		return effect ? timeOfFrame(effect, int(skillDelay)) : 0;
	}

	private setEndTime({ afterOrder }: BatttleOrder, seconds: number): void {
		if (afterOrder)
			after(this, Math.max(RECOVERY, seconds - BUFFS_BEFORE_END), () => this.field.executeAfterOrder(afterOrder));
		after(this, seconds, () => {
			const next = this.curOrderIndex + 1;
			const isLast = next >= this.report.batttleOrderNum;
			after(this, this.paced(PAUSE) + (isLast ? 0 : NEXT_ORDER), () => this.StartRound(next));
			this.owner.onOrderEnd?.(this.curOrderIndex, isLast);
		});
	}

	private finish(): void {
		this.stop();
		this.owner.onFightEnd();
	}
}
