/** Qualities, camps and types of heroes and of what they wear. Lists are indexed by the number that tables hold. */
import {
	A_rorad_tiaozhan_chao_png,
	A_rorad_tiaozhan_he_png,
	A_rorad_tiaozhan_ji_png,
	A_rorad_tiaozhan_pu_png,
	DIR_A_RORAD_TIAOZHAN,
	DIR_ICON,
} from "./res";
import type { NameList } from "./texts";

// Quality: 1 white, 2 green, 3 blue, 4 purple, 5 orange, 6 red, 7 gold.
export const QUALITY_NAME: NameList = ["", "BBB2", "LLL4", "LLL1", "ZZZ2", "CCC1", "HHH1", "JJJ3"];
/** Options of selling by quality. */
export const QUALITY_SELL: NameList = ["", "BSPJ", "LSPJ", "LANSPJ", "ZSPZ", "CSPJ", "HSPJ", "JSPJ"];
export const TANK_QUALITY_NAME: NameList = ["", "", "LXWJ", "LSWJ", "ZSWJ", "CSEWJ", "HSWJ", "JJIANG"];
export const EQUIP_QUALITY_NAME: NameList = ["", "", "LVZ", "LANZ", "ZZ", "CZHUAN", "HZ", "JZHUANG"];
export const APPTITUDE = [0, 8, 13, 18, 20, 23, 25, 30] as const;

// Hero type: 1 physical attack, 2 magic attack, 3 defence, 4 support, 5 experience hero, which shows as support.
export const TANK_TYPE_NAME: NameList = ["", "WGX", "FGX", "FYX", "FZX", "FZX"];
export const TANK_TYPE_NAME_STR: NameList = ["", "WGONG", "FGONG", "FYU", "FZHU", "FZHU"];
export const TANK_TYPE_ICON = [
	"",
	`${DIR_A_RORAD_TIAOZHAN}wugongxing.png`,
	`${DIR_A_RORAD_TIAOZHAN}fagongxing.png`,
	`${DIR_A_RORAD_TIAOZHAN}fangyuxing.png`,
	`${DIR_A_RORAD_TIAOZHAN}fuzhuxing.png`,
	`${DIR_A_RORAD_TIAOZHAN}fuzhuxing.png`,
] as const;

/** Wei, Shu, Wu and the free lords. */
export const CAMP_ID = { CAMP_ONE: 1, CAMP_TWO: 2, CAMP_THREE: 3, CAMP_FOUR: 4 } as const;
export const CAMP_NAME: NameList = ["", "WG", "CAMP2", "CAMP3", "CAMP4", ""];
export const CAMP_TYPE_ICON = [
	"",
	`${DIR_A_RORAD_TIAOZHAN}wei.png`,
	`${DIR_A_RORAD_TIAOZHAN}shu.png`,
	`${DIR_A_RORAD_TIAOZHAN}wu.png`,
	`${DIR_A_RORAD_TIAOZHAN}qun.png`,
	"",
] as const;

/** The player's own sex: figures, names and uniforms follow it. */
export const ROLE_SEX = { MALE: 0, FEMALE: 1 } as const;

/** What a fate asks for. */
export const FATE_TYPE = { EQUIP: 1, TREASURE: 2, TANK: 3 } as const;

/** What a hero does in a battle report: an attack, a skill, a skill of several heroes, and its stronger form. */
export const SKILL_TYPE = { NORMAL: 1, SKILL: 2, SUPER_SKILL: 3, CHAOHE: 4 } as const;
export const SKILL_TYPE_ICON = [
	"",
	A_rorad_tiaozhan_pu_png,
	A_rorad_tiaozhan_ji_png,
	A_rorad_tiaozhan_he_png,
	A_rorad_tiaozhan_chao_png,
] as const;

export const EQUIP_TYPE = { WEAPON: 1, HELMET: 2, BELT: 3, ARMOR: 4 } as const;
export const EQUIP_TYPE_NAME: NameList = ["", "WQ", "TK", "DP", "HJIA"];
export const EQUIP_TYPE_ICON = [
	"",
	`${DIR_ICON}icon_equip_huopao.png`,
	`${DIR_ICON}icon_equip_lichang.png`,
	`${DIR_ICON}icon_equip_yinqing.png`,
	`${DIR_ICON}icon_equip_zhuangjia.png`,
] as const;

/** Type 3 only feeds other treasures. */
export const TREASURE_TYPE = { ATTACK: 1, DEFENSE: 2 } as const;
export const TREASURE_TYPE_NAME: NameList = ["", "GONGJ", "FYU", "JY"];
export const TREASURE_TYPE_ICON = [
	"",
	`${DIR_ICON}icon_treasure_attck.png`,
	`${DIR_ICON}icon_treasure_defense.png`,
	`${DIR_ICON}icon_treasure_exp.png`,
] as const;

/** War banners, types 1 to 6. */
export const WEAPON_TYPE_NAME: NameList = ["", "FQ", "XZ", "DX", "SS", "PF", "SWU"];

/** What a wear message does with a place. */
export const LOAD_FLAG = { UNEQUIP: "0", EQUIP: "1", CHANGE: "2" } as const;

/** Tab captions of the detail pop-ups. */
export const TAB_TYPE_NAME_TANK: NameList = ["SP", "WJ", "HJI", "YF"];
export const TAB_TYPE_NAME_EQUIP: NameList = ["SP", "ZB"];
export const TAB_TYPE_NAME_RUNE: NameList = ["SP", "JJSHI"];
export const TAB_TYPE_NAME_TREASURE: NameList = ["SP", "BW"];

/** From this break-through on, a hero's super combined skill takes the place of its combined one. */
export const SUPER_SKILL_BREAK = 10;
