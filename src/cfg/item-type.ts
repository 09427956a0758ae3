/** Kinds of things the player gets, holds and pays with, and how they are offered. */
import type { NameList } from "./texts";

/** The kind is the first field of every reward entry and tells the table to which an item's id belongs. */
export const ITEM_TYPE = {
	/** Heroes are called tanks in all tables and messages. */
	TANK: 1,
	EQUIP: 2,
	TREASURE: 3,
	/** Whatever lies in the bag. */
	ITEM: 4,
	AWAKE_ITEM: 5,
	COIN: 6,
	/** Ingots, the currency that is bought. */
	YUANBAO: 7,
	/** Energy. */
	TILI: 8,
	/** Vigor. */
	JINGLI: 9,
	/** Guild contribution. */
	LEGION_PRESTIGE: 10,
	/** Divine souls. */
	SHENHUN: 11,
	PRESTIGE: 12,
	EXPLOIT: 13,
	/** Hero souls. */
	JIANGHUN: 14,
	FAME: 15,
	TANK_PIECE: 16,
	EQUIP_PIECE: 17,
	TREASURE_PIECE: 18,
	LOTTERY_POINTS: 19,
	REBEL_COUNT: 20,
	MEDAL: 21,
	SHOP_REFRESH: 22,
	/** Uniforms. */
	FASHION: 23,
	VIPEXP: 24,
	VIPTOPUP: 25,
	EXP: 26,
	/** Smelting value. */
	RONGLIANZHI: 27,
	WHITE_TANK: 28,
	UPGRADE_EXP: 29,
	RUNE: 30,
	RUNE_PIECE: 31,
	/** Points and coins of the soul-gathering event. */
	JUHUNPOINT: 32,
	JUHUNCOIN: 33,
	HORSERACEPOINT: 34,
	ARMYSOUL: 35,
	/** War banners. */
	WEAPON: 36,
	TACTICAL: 37,
	SERVERBATTLEPOINT: 38,
	VIPCOUPON: 39,
	/** Simulated recharge and monthly card. */
	FALSEPAY: 41,
	FALSEMONTH: 42,
	/** Camp protection coins. */
	CAMP_MONEY: 43,
} as const;

export type ItemType = (typeof ITEM_TYPE)[keyof typeof ITEM_TYPE];

/** By kind. From 37 on, an item's own table has the name. */
// biome-ignore format: ten a line
export const ITEM_NAME: NameList = [
	"", "WJ", "ZB", "BW", "DJU", "ZB", "YB", "YBAO", "TL", "JLI",
	"LMGX", "SHE", "SW", "ZG", "YLZG", "WM", "WJSP", "ZBSP", "BWSP", "ZYCJJF",
	"WJPJCS", "YWXZ", "SDSX", "SZHUAN", "HYJY", "HYCZED", "JY", "RLIANZ", "BSTK", "SJJY",
	"JJSHI", "JJSSP", "JHJF", "HB", "BSJF", "JHUN", "JQ",
];

/** Items that rules know by name. */
export const ITEM_IDS = {
	/** Crusade token. */
	CRUSADE: "70001",
	/** Uniform essence. */
	UNIFORM_EXTRACT: "70010",
	/** Shop refresh token. */
	REFRESH_TOKEN: "70011",
	/** Truce tokens. */
	WARFREESMALL: "70041",
	WARFREEBIG: "70040",
	/** The pill that legendary runes cost. */
	GODCELL: "70199",
	/** High uniform essence. */
	UNIFORM_EXTRACT_HIGH: "70232",
} as const;

/** An item with this `funtionType` is used from the bag; any other leads to where it is needed. */
export const ITEMUSED_TYPE = { CANUSE: 1 } as const;

/** The `itemType` of a usable item: one of its gifts is chosen, or several boxes are opened at once. */
export const GIFTBAGOPEN_TYPE = { BATCHUSE: 1, RANDOMBOX: 2, CHOOSE: 4, FIXEDBOX: 5 } as const;

export const SHOP_TYPE = {
	EXPLOIT_SHOP: 1,
	/** The arena's prestige shop. */
	ARENA_SHOP: 2,
	/** The three shops of the expedition tower. */
	EXPED1: 3,
	EXPED2: 4,
	EXPED3: 5,
	ARMY_SHOP: 7,
} as const;

/** Lists of achievement rewards in the shops. */
export const REWARD_TYPE = { ARENA_REWARD: 1, TOWER_REWARD: 2, ARMYGROUP_REWARD: 3 } as const;

/** An activity's reward line gives all its items, or one of them. */
export const GETREWARDS_TYPE = { GETALL: 1, CHOOSEONE: 2 } as const;

export const GETBUTTON_TYPE = { CANGET: 1, CANNOTGET: 2, HAVEGET: 3 } as const;

/** Stands among item kinds where a refresh is to bring the formation's strength. */
export const FORMATIONSTRENGTHEN = 1000;

/** The fields of the player's record that hold the currencies. */
export const PURSES = {
	[ITEM_TYPE.COIN]: "coin",
	[ITEM_TYPE.YUANBAO]: "ingot",
	[ITEM_TYPE.TILI]: "energy",
	[ITEM_TYPE.JINGLI]: "vigor",
	[ITEM_TYPE.LEGION_PRESTIGE]: "contribution",
	[ITEM_TYPE.SHENHUN]: "spirit",
	[ITEM_TYPE.PRESTIGE]: "prestige",
	[ITEM_TYPE.EXPLOIT]: "exploits",
	[ITEM_TYPE.JIANGHUN]: "soul",
	[ITEM_TYPE.FAME]: "walmart",
	[ITEM_TYPE.LOTTERY_POINTS]: "starpoint",
	[ITEM_TYPE.REBEL_COUNT]: "crusade",
	[ITEM_TYPE.RONGLIANZHI]: "smeltingValue",
	[ITEM_TYPE.ARMYSOUL]: "mkz",
	[ITEM_TYPE.CAMP_MONEY]: "aegis",
} as const;
type Currency = keyof typeof PURSES;
export const isCurrency = (type: number): type is Currency => type in PURSES;
