/**
 * One order of a report: a text of values between commas, with up to three sections in this order.
 *
 *     action        2,round,side,site,skill,targetSide,N,{site,state,damage,new,kept,anger,recover} × N,
 *                   ownChanges,total,anger,drained,reflected
 *     before it     1,side,A,{site,gained} × A,O,{site,kept} × O
 *     after it      3,side,A,{site,gained} × A,O,{site,kept} × O
 *
 * Reading never fails: what is missing, or no number, is 0 or empty.
 */
import { entries, int } from "#cfg/table";
import { type HitNumKind, HitNumType, HitState } from "./kinds";

export const SECTION = { BEFORE: 1, ACTION: 2, AFTER: 3 } as const;

/** Types of `BuffIconType` and their values, in turn. `buffsOf` reads it. */
export type StatusList = readonly string[];

export interface BattleTarget {
	site: number;
	/** Three digits; `hitOf` reads them. */
	state: string;
	/** Negative; a heal is positive. */
	damage: number;
	newStateList: StatusList;
	/** All that the target holds afterwards. */
	existStateList: StatusList;
	/** Its anger afterwards. */
	angel: number;
	/** What it recovers after the hit. */
	hurtResume: number;
}

export interface BattleAction {
	/** From 0. */
	roundNum: number;
	attackTeamType: number;
	attackSite: number;
	skillId: number;
	hurtTeamType: number;
	hurtRoleNum: number;
	hurtRoleList: BattleTarget[];
	/** Burns and heals of the hero itself, before it acts. */
	attackHpChange: number[];
	/** Positive when the action heals. */
	allDamage: number;
	/** The hero's anger afterwards. */
	attackAngel: number;
	/** Life that it drains. */
	suckBlood: number;
	/** Damage that is thrown back at it; negative. */
	antiDamage: number;
}

interface BuffEntry {
	tankSite: number;
	statusStr: string;
	statusList: StatusList;
}

export interface BuffSection {
	teamType: number;
	/** Heroes that gain buffs. */
	AddCount: number;
	AddList: BuffEntry[];
	/** Heroes with all that they still hold. */
	oldCount: number;
	oldList: BuffEntry[];
}

const whole = (value: string | undefined): number => int(value) || 0;

export class BatttleOrder {
	orderStr = "";
	order: BattleAction | null = null;
	beforeOrder: BuffSection | null = null;
	afterOrder: BuffSection | null = null;
	private values: string[] = [];
	private position = 0;

	read(orderStr: string): this {
		this.orderStr = orderStr;
		this.values = orderStr.split(",");
		this.position = 0;
		this.order = this.opens(SECTION.ACTION) ? this.action() : null;
		this.beforeOrder = this.opens(SECTION.BEFORE) ? this.buffs() : null;
		this.afterOrder = this.opens(SECTION.AFTER) ? this.buffs() : null;
		return this;
	}

	getValue(): string | undefined {
		return this.values[this.position++];
	}

	private opens(section: number): boolean {
		if (whole(this.values[this.position]) !== section) return false;
		this.position++;
		return true;
	}
	private number(): number {
		return whole(this.getValue());
	}
	private statusList(): StatusList {
		return split(this.getValue());
	}
	/** A count and that many groups, or as many as the text has. */
	private counted<T>(group: () => T): T[] {
		const list: T[] = [];
		for (let left = this.number(); left > 0 && this.position < this.values.length; left--) list.push(group());
		return list;
	}

	private action(): BattleAction {
		const head = {
			roundNum: this.number(),
			attackTeamType: this.number(),
			attackSite: this.number(),
			skillId: this.number(),
			hurtTeamType: this.number(),
		};
		const hurtRoleList = this.counted(() => ({
			site: this.number(),
			state: this.getValue() ?? "",
			damage: this.number(),
			newStateList: this.statusList(),
			existStateList: this.statusList(),
			angel: this.number(),
			hurtResume: this.number(),
		}));
		return {
			...head,
			hurtRoleNum: hurtRoleList.length,
			hurtRoleList,
			attackHpChange: entries(this.getValue(), ":").map(whole),
			allDamage: this.number(),
			attackAngel: this.number(),
			suckBlood: this.number(),
			antiDamage: this.number(),
		};
	}

	private buffs(): BuffSection {
		const entry = (): BuffEntry => {
			const tankSite = this.number();
			const statusStr = this.getValue() ?? "";
			return { tankSite, statusStr, statusList: split(statusStr) };
		};
		const teamType = this.number();
		const AddList = this.counted(entry);
		const oldList = this.counted(entry);
		return { teamType, AddCount: AddList.length, AddList, oldCount: oldList.length, oldList };
	}
}

const split = (statusStr: string | undefined): StatusList => (statusStr ? statusStr.split(":") : []);

interface Buff {
	type: number;
	value: number;
	/** Which pair of its list it is, from 0. */
	slot: number;
}

export const buffsOf = (list: StatusList): Buff[] =>
	list.flatMap((type, i) => (i % 2 === 0 && type ? { type: whole(type), value: whole(list[i + 1]), slot: i / 2 } : []));

/** What the hero's own life gains and loses once the action has landed. */
export const aftermathOf = ({ suckBlood, antiDamage }: BattleAction): [amount: number, kind: HitNumKind][] => [
	...(suckBlood > 0 ? [[suckBlood, HitNumType.XIXUE] satisfies [number, HitNumKind]] : []),
	...(antiDamage < 0 ? [[antiDamage, HitNumType.FANTAN] satisfies [number, HitNumKind]] : []),
];

/** What the digits of a target's `state` say. */
export function hitOf(
	state: string,
): Record<"isDodged" | "isCritical" | "isDoubled" | "isPiercing" | "isPlain", boolean> {
	const isCritical = whole(state[0]) === HitState.BAOJI;
	return {
		isDodged: whole(state[0]) === HitState.SHANBI,
		isCritical,
		isDoubled: state[1] === "1",
		isPiercing: state[2] === "1",
		isPlain: !isCritical && state[1] === "0" && state[2] === "0",
	};
}
