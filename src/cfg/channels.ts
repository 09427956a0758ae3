/** Where this copy of the client was installed from: it decides how the player logs in and pays. */
import { STRID } from "./texts";

// biome-ignore format: a family a line
export const GAME_CHANNEL = {
	/** Test channel with debug tips. */
	LOCAL: "LOCAL",
	/** The game's own accounts. */
	ZEPH: "ZEPH", ZEPH1: "ZEPH1", ZEPH2: "ZEPH2", ZEPH3: "ZEPH3", ZEPH4: "ZEPH4", ZEPH5: "ZEPH5",
	IOS: "IOS", IOS1: "IOS1",
	UC: "UC",
	VIVO: "vivo",
	QIHOO: "QIHOO",
	YIJIE: "YIJIE",
	MI: "MI",
	OPPO: "oppo",
	DK: "DK",
	LENOVO: "LENOVO",
	HUAWEI: "HUAWEI",
	ANZHI: "ANZHI",
	KUPAD: "KUPAD",
	YOUKU: "YOUKU",
	JINLI: "JINLI",
	SOUGOU: "SOUGOU",
	4399: "4399",
	MEIZU: "MEIZU",
	/** A publisher with its own account system. */
	RUMO: "RUMO", RUMO1: "RUMO1", RUMO2: "RUMO2", RUMO3: "RUMO3", RUMO4: "RUMO4", RUMO5: "RUMO5",
	RUMO6: "RUMO6", RUMO7: "RUMO7", RUMO8: "RUMO8", RUMO9: "RUMO9", RUMO10: "RUMO10",
	VESHKA: "VESHKA",
	RUZADUR: "RUZADUR",
	VIA: "VIA",
	/** The overseas edition. */
	OVERSEA: "OVERSEA",
} as const;

/** What the analytics call a recharge, by its amount. */
export const CHARGE_NUM: Readonly<Record<string, string>> = {
	6: `3_6${STRID.YYY2}`,
	30: `4_30${STRID.YYY2}`,
	50: `5_50${STRID.YYY2}`,
	128: `6_128${STRID.YYY2}`,
	288: `7_288${STRID.YYY2}`,
	548: `8_548${STRID.YYY2}`,
	648: `9_648${STRID.YYY2}`,
};
