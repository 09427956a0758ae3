/** Numbers and small tables that many screens share. What changes while the game runs stands in `switches.ts`. */
import { rgb } from "#kit";
import type { NameList, TextId } from "./texts";

/** Result codes of every reply. Features have further ones of their own. */
export const MSG_STATE_OK = 1;
export const MSG_STATE_ERROR = 0;
export const MSG_STATE_LOSE_INGOT = 5;
export const MSG_STATE_NO_USER = -1;

export const DESIGN_WIDTH = 720;
export const DESIGN_HEIGHT = 1280;
export const DEFAULT_FONT_FACE = "res/font/FZYiHei_M20S.ttf";
/** Plain runs of rich texts and help texts. */
export const g_NormalColor = rgb(46, 19, 20);
/** A transparent picture. */
export const DEFAUT_IMG = "res/toumingdi.png";
export const IMG_JUESE_SCALE = 1;
export const IMG_SCALE = 11 / 31;

/** Seconds for which a button that sent a request takes no further tap. */
export const BUTTON_DELAY_TIME = 2;
/** Ingots for recasting a uniform. */
export const UNIFORM_REMAKE_INGOT_COST = 200;
/** Ingots for new goods in the rotating shop, without a refresh token. */
export const MYSTERY_SHOP_REFRESH_COST = 20;

export const EXPLOIT_SHOP_ID = 1;
export const ARENA_SHOP_ID = 2;
export const ARMYGROUP_SHOP_ID = 7;
/** City ids. */
export const GO_COMMENT = 50050;
export const GO_SWEEP = 50001;

export const LIST_TYPE = { TANK: 1, EQUIP: 2, TREASURE: 3 } as const;
export const COOPER_GIFT_NAME: TextId = "ZSHJLB";
export const TANK_GIFT_NAME: TextId = "WJLB";

/** Steps of a screen that builds itself over several frames, and the part that comes next. */
export const STATE_STEP = { NONE: -1, LOAD_UI: 2, UPDATE_DATA: 3, FINISH: 10 } as const;
export const LAYER_POS = { TOP: 1, MIDDLE: 2, BOTTOM: 3, FINISH: 10 } as const;

/** Kinds of campaign, with the pictures of their wins and defeats. */
export const DUPLICATE_TYPE_NAME: NameList = ["ZXFB", "JYFB", "BFBP", "BFBB"];
export const DUPLICATE_TYPE_CODE = ["T_zhuxian", "T_jingyan", "T_mingjiang", "T_shouling"] as const;
export const DUPLICATE_TYPE_LOSE_CODE = ["T_zhuxian_sb", "T_jingyan_sb", "T_mingjiang_sb", "T_shouling_sb"] as const;

/** The words for 0 to 10. */
export const g_CNNum: NameList = [
	"LLL2",
	"YYY4",
	"EEE1",
	"SSS1",
	"SSS2",
	"WWW1",
	"LLL3",
	"QQQ1",
	"BBB1",
	"JJJ4",
	"SSS3",
];

/** A value cut to two decimals, never rounded up: 1.15 is a little less than that, and gives 1.14. */
export const fixFloat = (value: number): number => Math.trunc(value * 100) / 100;
