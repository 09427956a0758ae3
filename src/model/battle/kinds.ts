/** Numbers by which reports, replays and result screens tell things apart. */

/** Red is always the player's side. */
export const TeamType = { RED: 1, BLUE: 2 } as const;
export type Side = (typeof TeamType)[keyof typeof TeamType];
export const SIDES = [TeamType.RED, TeamType.BLUE] as const;
/** Whatever is not red counts as blue. */
export const sideOf = (teamType: number): Side => (teamType === TeamType.RED ? TeamType.RED : TeamType.BLUE);

/** Sites 1 to 3 are the front line; 4 stands behind 1, and so on. */
export const SITES = [1, 2, 3, 4, 5, 6] as const;
export const LINE = 3;

/** The `result` of a report, as the red side sees it. */
export const BATTLE_RESULT = { WON: 1, LOST: 2 } as const;

/** Which feature's fight it is: that decides about the result screen and the way back. */
export const BATTLE_TYPE = {
	/** The boss of a campaign city. */
	NORMAL: 1,
	ARENA: 2,
	BOSS: 3,
	/** Snatching a treasure fragment. */
	ROB: 4,
	ENEMY_INTRUDE: 5,
	DAILY: 6,
	/** The tower. */
	EXPEDITION: 7,
	REBEL: 8,
	/** The guild raid. */
	GROUPRAID: 9,
	MANORPATROL: 10,
	INVADE: 11,
	SCRIPT: 12,
	/** The territory contest. */
	EARTH: 13,
	/** One duel of the guild war. */
	ARMYFIGHT: 14,
	/** The world boss. */
	BOSSBATTLE: 15,
	SWEEP: 16,
	/** The Bronze Peacock Terrace. */
	TONGQUETAI: 17,
	/** The four-direction campaign. */
	ZHENGZHAN: 18,
	CROSSSERVERHEGEMONY: 19,
	CROSSSERVERARENA: 20,
	/** For an official post. */
	CROSSSERVERARENA_CK: 21,
	/** The dice board. */
	EIGHTBATTLE: 22,
} as const;
export type BattleType = (typeof BATTLE_TYPE)[keyof typeof BATTLE_TYPE];

/** The first digit of a target's `state`: dodged, critical, plain. */
export const HitState = { SHANBI: 1, BAOJI: 2, NORMAL: 3 } as const;

/** The numbers that float over a hero. */
export const HitNumType = {
	/** A critical heal. */
	BAOJI_HUIFU: 1,
	/** Critical, doubled or armour-breaking damage. */
	BAOJI_SHANGHAI: 2,
	/** A heal over time. */
	CHIXU_HUIXUE: 3,
	/** A heal. */
	HUIFU: 4,
	/** Anger gained, and lost. */
	HUIQI: 5,
	JIANNU: 6,
	/** Plain damage. */
	MINGZHONG: 7,
	/** A burn. */
	ZHUOSHAO: 8,
	/** Doubled damage. */
	SHUANGBEI: 9,
	/** Broken armour. */
	POJIA: 10,
	/** Reflected damage. */
	FANTAN: 11,
	/** Drained life. */
	XIXUE: 12,
	/** A special heal, and a doubled one. */
	NAMIHUIFU: 13,
	HUIFU_SHUANGBEI: 14,
} as const;
export type HitNumKind = (typeof HitNumType)[keyof typeof HitNumType];

/** The buffs of the order texts. */
export const BuffIconType = {
	STATUS_HIT: 1,
	STATUS_CRIT: 2,
	/** Dodges more often. */
	STATUS_DUCK: 3,
	STATUS_RESISTCRIT: 4,
	/** Stunned. */
	STATUS_GIDDINESS: 5,
	/** Burning. */
	STATUS_COMBUSTION: 6,
	STATUS_UPDEFENSE: 7,
	STATUS_REDUCEDEFENSE: 8,
	STATUS_UPATK: 9,
	STATUS_REDUCEATK: 10,
	/** Deals more damage; takes less. */
	STATUS_UPHURT: 11,
	STATUS_REDUCEHURT: 12,
	/** Their value: points of anger. */
	STATUS_UPANGER: 13,
	STATUS_REDUCEANGER: 14,
	/** A heal over time. */
	STATUS_RESUMEHP: 15,
	/** A heal at once; its value: life. */
	STATUS_UPHP: 16,
	STATUS_INVINCIBLE: 17,
	/** Life cannot fall below a minimum. */
	STATUS_MINHP: 18,
	/** Takes more damage; deals less. */
	STATUS_ENEMY_UPHURT: 19,
	STATUS_ENEMY_REDUCEHURT: 20,
	/** Heals do more for it. */
	STATUS_UPHP_STRENGTH: 21,
	STATUS_KILL: 22,
	STATUS_IMMUNITY_DIZZINESS: 23,
	STATUS_IMMUNITY_REDUCEANGER: 24,
	STATUS_IMMUNITY_COMBUSTION: 25,
	/** Immune to stuns and to loss of anger. */
	STATUS_IMMUNITY: 26,
	/** Clears buffs; burns; debuffs. */
	STATUS_REMOVEGAIN: 27,
	STATUS_REMOVECOMBUSTION: 28,
	STATUS_REMOVEDEBUFFS: 29,
	/** In no order: the word that a dodge shows. */
	STATUS_SHANBI: 50,
} as const;

/** With so much anger a hero uses its skill. */
export const FULL_ANGER = 4;
