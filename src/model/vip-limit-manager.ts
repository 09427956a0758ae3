/** What the player's VIP level allows: daily counts, switches, places in the bag, a few prices. */
import type { TableColumns } from "#cfg/columns.gen";
import { int, num, type RowId, table } from "#cfg/table";
import { clamp } from "#kit";
import { DataManager } from "./data-manager";

export const VIPLIMIT_TYPE = {
	CULTURE_TIMES: 1001, // cultivation batch size
	QIANGHUA_A: 1002, // chance of one extra level when strengthening equipment
	QIANGHUA_B: 1003, // chance of two extra levels when strengthening equipment
	BAODONG: 1004, // territory riot count
	FBCHONGZHI: 1005, // campaign resets
	YUANZHENGCHONGZHI: 1006, // expedition tower resets
	SHENJIANGSHANGDIAN: 1007, // hero shop refreshes
	JUEXINGSHANGDIAN: 1008, // awakening shop refreshes
	KUAFUYANWU: 1009, // cross-server drill purchases
	MINGJIANGFB: 1010, // famous-general campaign attempts
	JUNTUANFB: 1011, // guild dungeon attempt purchases
	ZHANCHONGSHANGDIAN: 1012, // battle-pet shop
	ZHANDOUJIASU: 1013, // battle speed multiple
	WUJIANGBEIBAO: 1014, // extra hero bag slots
	BAOWUBEIBAO: 1015, // extra treasure bag slots
	ZHUANGBEIBEIBAO: 1016, // extra equipment bag slots
	JUNTUANJISI: 1017, // guild sacrifice
	DUOBAOWUCI: 1018, // five snatches at once (switch)
	YIJIANSANXING: 1019, // one-key three stars (switch)
	JINGJICHANG_WUCI: 1020, // five arena fights in a row (switch)
	YIJIANDUOBAO: 1021, // one-key snatch (switch)
	LINGDIXUNLUO_TYPE: 1022, // territory patrol mode
	CHOUJIANG_TWENTY: 1023, // twenty draws at once
	BAIZHANSHACHANG_CHONGZHI: 1024, // battlefield resets
	PANJUN_TIAOGUO: 1025, // skip rebel fights
	RORAD_BAG_LIMIT: 1026, // idle bag limit
	KUAISUGUAJI_NUM: 1027, // quick idle count
	RORAD_MAX_TIME: 1028, // idle time limit
	ZHAOCAI: 1029, // fortune draws
	ELEVENREDBAG: 1030, // double-eleven red envelopes
	MIANFEIWABAO: 1032, // free digs
	FUFEIWABAO: 1033, // paid digs
	MIANFEIKAIQI: 1034, // free box openings
	SHUANGBEILING: 1035, // box rewards taken double
	TONGQUETAI_RESET: 1036, // Bronze Peacock Terrace resets
	TONGQUETAI_CHANGE: 1037, // Bronze Peacock Terrace destiny changes
	HORSERACE_FINDCOUNT: 1038, // horse searches
	HORSERACE_RACECOUNT: 1039, // races
	EXPLORE_HOLD: 1040, // foreign exploration occupations
	EXPLORE_REFRESH: 1041, // foreign exploration refreshes
	CHANGENAMECOST: 1042, // ingots that a rename costs
	ONEKEYTOWER: 1043, // one-key expedition (switch)
	JUHUNTIME: 1044, // soul-gathering draws
	CK_TIME: 1045, // cross-server arena challenges
	IMPEACH: 1046, // right to impeach a guild leader
	IMPEACH_COST: 1047, // price of an impeachment
	EIGHTBATTLE_DICE: 1048, // directed dice of the eight-formation board

	// How often an item can be bought in a day; its own id asks.
	ZHENGTAOLING: 70295, // advanced war-banner box
	TILIDAN: 70296, // special war-banner box
	JINGLIDAN: 70003, // vigor pill
	JINLONGTANK: 70021, // golden dragon baby
	YINLIANG: 70039, // silver
	ZHUANGBEIXIANG_CHENG: 70084, // orange equipment box
	BAOWUXIANG_CHENG: 70033, // orange treasure box
	ZHAUNGBEIXIANG_HONG: 70030, // red equipment box
	MIANZHANPAI_SMALL: 70041, // small truce token
	MIANZHANPAI_BIG: 70040, // large truce token
	TIANMINGSHI: 70012, // destiny stone
	JINSEBAOWU: 40018, // golden experience treasure
	JINGLIANSHI_JIPIN: 70016, // superior refining stone
	BAOWUJINGLIANSHI: 70038, // treasure refining stone
	SHIZHUANGJINGHUA: 70042, // uniform essence
} as const;

/** The column that holds a limit. Limits that nobody asks for have none. */
const VIP_COLUMN: Readonly<Record<number, TableColumns["zeph_vip"]>> = {
	[VIPLIMIT_TYPE.CULTURE_TIMES]: "peiyangci",
	[VIPLIMIT_TYPE.FBCHONGZHI]: "Fbchongzhi",
	[VIPLIMIT_TYPE.YUANZHENGCHONGZHI]: "Wschongzhi",
	[VIPLIMIT_TYPE.MINGJIANGFB]: "BOSScushu",
	[VIPLIMIT_TYPE.JUNTUANFB]: "juntuan",
	[VIPLIMIT_TYPE.WUJIANGBEIBAO]: "wujiangBB",
	[VIPLIMIT_TYPE.BAOWUBEIBAO]: "baowuBB",
	[VIPLIMIT_TYPE.YIJIANSANXING]: "yijiansan",
	[VIPLIMIT_TYPE.LINGDIXUNLUO_TYPE]: "lingxunshouyi",
	[VIPLIMIT_TYPE.RORAD_BAG_LIMIT]: "backpackLimit",
	[VIPLIMIT_TYPE.KUAISUGUAJI_NUM]: "fastRoradCount",
	[VIPLIMIT_TYPE.RORAD_MAX_TIME]: "maxRoradTime",
	[VIPLIMIT_TYPE.ELEVENREDBAG]: "hongbaoc",
	[VIPLIMIT_TYPE.ZHENGTAOLING]: "zhengtao",
	[VIPLIMIT_TYPE.TILIDAN]: "tili",
	[VIPLIMIT_TYPE.JINGLIDAN]: "jingli",
	[VIPLIMIT_TYPE.JINLONGTANK]: "jinlong",
	[VIPLIMIT_TYPE.YINLIANG]: "yinliang",
	[VIPLIMIT_TYPE.ZHUANGBEIXIANG_CHENG]: "zhuangbix",
	[VIPLIMIT_TYPE.BAOWUXIANG_CHENG]: "baowux",
	[VIPLIMIT_TYPE.ZHAUNGBEIXIANG_HONG]: "hongzhuangbei",
	[VIPLIMIT_TYPE.MIANZHANPAI_SMALL]: "mianzhanxiao",
	[VIPLIMIT_TYPE.MIANZHANPAI_BIG]: "mianzhanda",
	[VIPLIMIT_TYPE.TIANMINGSHI]: "tianshiGM",
	[VIPLIMIT_TYPE.JINSEBAOWU]: "jinbaoGM",
	[VIPLIMIT_TYPE.JINGLIANSHI_JIPIN]: "jijingGM",
	[VIPLIMIT_TYPE.BAOWUJINGLIANSHI]: "baowujingGM",
	[VIPLIMIT_TYPE.SHIZHUANGJINGHUA]: "shizhuangGM",
};
const EXTENDED_COLUMN: Readonly<Record<number, TableColumns["vip_ex"]>> = {
	[VIPLIMIT_TYPE.MIANFEIWABAO]: "freedig",
	[VIPLIMIT_TYPE.FUFEIWABAO]: "paiddig",
	[VIPLIMIT_TYPE.MIANFEIKAIQI]: "freebox",
	[VIPLIMIT_TYPE.SHUANGBEILING]: "doublereceive",
	[VIPLIMIT_TYPE.TONGQUETAI_RESET]: "tqreset",
	[VIPLIMIT_TYPE.TONGQUETAI_CHANGE]: "tqchange",
	[VIPLIMIT_TYPE.HORSERACE_FINDCOUNT]: "horsecount",
	[VIPLIMIT_TYPE.HORSERACE_RACECOUNT]: "racecount",
	[VIPLIMIT_TYPE.EXPLORE_HOLD]: "explorecount",
	[VIPLIMIT_TYPE.EXPLORE_REFRESH]: "refreshcount",
	[VIPLIMIT_TYPE.CHANGENAMECOST]: "changenamecost",
	[VIPLIMIT_TYPE.ONEKEYTOWER]: "onekeyTower",
	[VIPLIMIT_TYPE.JUHUNTIME]: "juhuncishu",
	[VIPLIMIT_TYPE.CK_TIME]: "challengechance",
	[VIPLIMIT_TYPE.IMPEACH]: "istmpeach",
	[VIPLIMIT_TYPE.IMPEACH_COST]: "istmpeachCost",
	[VIPLIMIT_TYPE.EIGHTBATTLE_DICE]: "SureDiceCount",
};

const levels = (): readonly string[] => table("zeph_vip").rows.ids;

export const highestVip = (): number => levels().length - 1;

export const VIPLimitManager = {
	/** Undefined where no table holds the limit. Above the highest level, that one counts. */
	getVIPLimitValue(vipLevel: number, limitId: number): number | undefined {
		const level = clamp(vipLevel, 0, highestVip());
		const extended = EXTENDED_COLUMN[limitId];
		const column = VIP_COLUMN[limitId];
		const value = extended
			? DataManager.getBaseVipLimitInfoExtendById(level)?.[extended]
			: column && DataManager.getBaseVipLimitInfoById(level)?.[column];
		return value === undefined ? undefined : int(value);
	},

	/** The lowest level with this value. Only the two limits of which screens ask this are looked up. */
	getVipLevelByLimitValue(limitId: number, value: RowId): number {
		const batch = (level: string): number =>
			limitId === VIPLIMIT_TYPE.CULTURE_TIMES ? int(DataManager.getBaseVipLimitInfoById(level)?.peiyangci) : 0;
		const double = (level: string): number =>
			limitId === VIPLIMIT_TYPE.SHUANGBEILING
				? int(DataManager.getBaseVipLimitInfoExtendById(level)?.doublereceive)
				: 0;
		const found =
			levels().find((level) => batch(level) === num(value)) ??
			table("vip_ex").rows.ids.find((level) => double(level) === num(value));
		return found === undefined ? 0 : int(found);
	},

	/** What is missing to a level, in recharged ingots; negative when the player has more. */
	getLoseMoneyToVipLevel(vipLevel: RowId): number {
		const target = int(vipLevel);
		const before = target < 1 ? null : DataManager.getBaseVipLimitInfoById(target - 1);
		return before ? int(before.VIPexp) - DataManager.roleBaseInfo.vipexp : 0;
	},

	/** The lowest level at which a limit is above 0; undefined when none has it. */
	getFuncOpenVipLevel(limitId: number): number | undefined {
		const level = levels().findIndex((_, each) => (VIPLimitManager.getVIPLimitValue(each, limitId) ?? 0) > 0);
		return level === -1 ? undefined : level;
	},
};
