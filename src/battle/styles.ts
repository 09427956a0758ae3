/** All that the full-screen replay and the idle screen's one do differently on the way from an order to its picture. */
import { ui_rorad_zhandou2_json, ui_zhandou3_3_json } from "#cfg/res";
import type { BattleRoleData } from "#model/battle/battle-data";
import { BuffIconType, type HitNumKind, HitNumType } from "#model/battle/kinds";
import { TankNames } from "#model/tank/names";

export const gFight2TimeScale = 2;

/** What a unit is asked to do; figures know these movements by the same names. */
export const UnitAnimType = { IDLE: "daiji", RUN: "zoulu", ATTACK: "gongji", DEAD: "siwang", WIN: "shengli" } as const;
export type UnitAnim = (typeof UnitAnimType)[keyof typeof UnitAnimType];

interface UnitStyle {
	layout: string;
	/** Its widgets: where the figure stands, the name, the bar; where anger shows, its count and the stem of its pips. */
	place: string;
	name: string;
	bar: string;
	anger: string | null;
	/** A living hero's bar is never emptier than this. */
	leastPercent: number;
	figureScale: number;
	/** A longer name gets smaller letters, so that it stays clear of its neighbours. */
	nameWidth: number;
	nameOf(role: BattleRoleData): string;
}

export interface ReplayStyle {
	/** How much faster than written its runs, effects, numbers, cut-ins and pauses go. */
	speed: number;
	/** The same for the heroes' own movements. */
	figureSpeed: number;
	unit: UnitStyle;
	/** Seconds that an action waits: always, for the buffs before it, and for its hero's burns and heals. */
	waits: { always: number; buffs: number; ownChanges: number };
	/** Whether a section before the action counts even when it only restates what heroes hold. */
	takesRestated: boolean;
	/** The number for what a target recovers after a hit. */
	recovery: HitNumKind | null;
	/** Buffs that come without their word. */
	silentBuffs: readonly number[];
}

const isLead = (role: BattleRoleData): boolean => TankNames.isLeadByTankId(role.roleId);

/** It speeds up the whole clock instead of its parts. */
export const FULL_SCREEN: ReplayStyle = {
	speed: 1,
	// On top of the clock's own haste the eye could not follow a quicker strike.
	figureSpeed: 1,
	unit: {
		layout: ui_zhandou3_3_json,
		place: "img_zhandou33_wujiang",
		name: "lb_zhandou33_mingcheng",
		bar: "pb_zhandou33_xuetiao",
		anger: "zhandou33_baoqi",
		leastPercent: 0.1,
		nameWidth: 164,
		figureScale: 0.62,
		nameOf: (role) => TankNames.getHeroFullName(role.roleName, role.roleBreakLevel, isLead(role)),
	},
	waits: { always: 0.01, buffs: 0.5, ownChanges: 0.3 },
	takesRestated: false,
	recovery: HitNumType.HUIFU,
	silentBuffs: [],
};

export const EMBEDDED: ReplayStyle = {
	speed: gFight2TimeScale,
	figureSpeed: gFight2TimeScale,
	unit: {
		layout: ui_rorad_zhandou2_json,
		place: "img_gjzd2_wujiang",
		name: "lb_gjzd2_mingcheng",
		bar: "pb_gjzd2_xuetiao",
		anger: null,
		leastPercent: 3,
		nameWidth: 126,
		figureScale: 0.47,
		nameOf: (role) => TankNames.getFullNameByBreakthrough(role.roleName, role.roleBreakLevel, isLead(role), true),
	},
	waits: { always: 0, buffs: 0, ownChanges: 0 },
	takesRestated: true,
	recovery: null,
	silentBuffs: [BuffIconType.STATUS_UPANGER, BuffIconType.STATUS_REDUCEHURT],
};
