/** What heroes and their gear are made of. Attribute lists in tables are pairs of an id and a value: "1,120;2,900;". */
import type { NameList } from "./texts";

export const ATTRI_TYPE = {
	ATTACK: 1,
	HP: 2,
	/** Physical defence. */
	DEF1: 3,
	/** Magic defence. */
	DEF2: 4,
	/** Both defences. */
	DEF: 5,
	ATTACK_INCREACE: 6,
	DEFENCE_INCREACE: 7,
	HP_INCREACE: 8,
	/** Damage dealt and taken. */
	INJURE_INCREACE: 9,
	INJURE_DECREACE: 10,
	HIT_RATE_INCREACE: 11,
	CRITICAL_RATE_INCREACE: 12,
	DODGE_RATE_INCREACE: 13,
	ANTI_CRITIAL_RATE_INCREACE: 14,
	ANGER_RECOVER: 15,
	CAMP1_ANGER_RECOVER: 16,
	CAMP2_ANGER_RECOVER: 17,
	CAMP3_ANGER_RECOVER: 18,
	CAMP4_ANGER_RECOVER: 19,
	PVP_INJURE_INCREACE: 20,
	PVP_INJURE_DECREACE: 21,
	INITIAL_ANGER_ADD: 22,
	DOUBLE_ATTACK: 23,
	DEF1_REFLECT: 24,
	DEF2_REFLECT: 25,
	INJURE_RECOVER: 26,
	/** Plain numbers, despite their names. */
	ATTACK_PERCENT: 27,
	HP_PERCENT: 28,
	SPEED: 29,
	/** Damage reflection. */
	SHANGHAIFANSHE: 30,
	/** Status resistance and strengthening. */
	YICHANGNAIXING: 32,
	YICHANGZENGJIA: 33,
	/** Life-stealing attack. */
	XIXUEGONGJI: 34,
	MINGJINGZHISHUI: 36,
	/** Natural recovery. */
	ZIRANHUIFU: 37,
	/** High spirits. */
	DOUZHIANGYANG: 38,
} as const;

/** By attribute id. */
// biome-ignore format: ten a line
export const ATTRI_NAME: NameList = [
	"", "GONGJ", "SM", "WF", "FF", "FYU", "GONGJ", "FYU", "SM", "ZS",
	"JS", "MZ", "BJ", "SBI", "KB", "HN", "DCBDQZ", "DYSDQZ", "DMYDQZ", "DJDDQZ",
	"PJC", "PJS", "CSNQ", "SBGJ", "WFFT", "TFFT", "SHHF", "WSFY", "XX", "SDU",
	"SHFS", "", "YCNX", "YCZJ", "XXGJ", "", "MJZS", "ZRHF", "DZAY",
];

/** By attribute id: 1 where the value is shown with "%". */
// biome-ignore format: ten a line
export const IS_ATTRI_PERCENT: readonly (0 | 1)[] = [
	0, 0, 0, 0, 0, 0, 1, 1, 1, 1,
	1, 1, 1, 1, 1, 0, 1, 1, 1, 1,
	1, 1, 0, 0, 0, 0, 0, 0, 0, 0,
	1, 0, 1, 1, 1, 0, 1, 1, 1,
];

/** The four attributes that every hero has of its own, in the order of the base attribute table. */
export const TANKATTRIBUTE_ID = { ATTACK: 1, BLOOD: 2, DEF: 3, MDEF: 4 } as const;
/** By their id, the names under which a hero's base attributes are kept. */
export const TANKATTRIBUTE_TABLE_KEY = ["", "attack", "blood", "def", "Mdef"] as const;
