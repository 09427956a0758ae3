/** Which features are open to this player: they open as the role rises, some only on certain days. */
import type { LayerId } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { entries, int, type RowId, same } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { log } from "#kit";
import { ports } from "./ports";
import { session } from "./session";

/** Every feature that opens at some level. */
export const LEVELLIMIT_TYPE = {
	CHAT: 1,
	FORM_POS2: 2, // lineup slots
	FORM_POS3: 3,
	FORM_POS4: 4,
	FORM_POS5: 5,
	FORM_POS6: 6,
	HELP_POS1: 7, // reinforcement slot 1
	HELP_SITE2: 8, // reinforcement slots
	HELP_SITE3: 9,
	HELP_SITE4: 10,
	HELP_SITE5: 11,
	HELP_SITE6: 12,
	TANKLEVELUP: 13, // hero level-up
	TANKBREAK: 14, // hero break-through
	TANKCULTIVATE: 15, // hero cultivation
	TANKDESTINY: 16, // hero destiny
	TANKAWAKEN: 17, // hero awakening
	FASHION: 18, // uniforms
	FASHION_QIANGHUA: 19, // uniform strengthening
	FASHION_CHONGZHU: 20, // uniform recasting
	EQUI_QIANGHUA: 21, // equipment strengthening
	EQUI_JINGLIAN: 22, // equipment refining
	TREASURE_QIANGHUA: 23, // treasure strengthening
	TREASURE_JINLIAN: 24, // treasure refining
	LEVEL_MOP: 25, // stage sweep
	JINGYING_DUP: 26, // elite campaign
	BOSS_DUP: 27, // boss campaign
	DAILY_DUP: 28, // daily dungeons
	ARENA: 29,
	ARENA_5: 30, // five arena fights in a row
	TREASURE_LUEDUO: 31, // treasure snatching
	TREASURE_LUEDUO_5: 32, // five snatches in a row
	TOWER: 33,
	TOWER_JINGYING: 34, // elite tower challenge
	TOWER_3STAR: 35, // one-key three stars in the tower
	LINGDIXUNLUO: 36, // territory patrol
	WEIJIAOLUANJUN: 37, // rebel suppression
	KUAFUYANWU: 38, // cross-server drill
	KONGJIAZHAOMU: 39, // camp recruitment (the top draw of the recruitment screen)
	KEJIYANFA: 40, // tech research
	JUEXING_SHOP: 41, // awakening shop
	JUNTUAN: 42, // guild
	CHENGHAO: 43, // titles
	MINGRENTANG: 44, // fame hall
	BATTLE2SPEED: 45, // double battle speed
	BATTLE3SPEED: 46, // triple battle speed
	WEIJIAOLUANJUN_PASS: 47, // rebel fights won outright
	TANKEQUIP: 48, // heroes' equipment page
	SMELT: 49,
	LOTTERY: 50,
	TANKSHOP: 51,
	RECYCLE: 52,
	MANORFIGHT: 53, // territory contest
	INVADE: 54, // foreign invasion
	ZHONGJIJIUGUAN: 55, // middle draw of the recruitment screen
	JIASUGUAJI: 56, // quick idle
	SUIPIANGUAJI: 57, // fragment idle (the roll-call stand)
	TASK: 58,
	BOSSBATTLE: 59,
	SWEEP: 60,
	LEGENDARY: 61, // legendary rank
	WAKUANG: 62, // digging event
	TONGQUETAI: 63, // Bronze Peacock Terrace
	JUHUN: 64, // soul-gathering event
	TACTICAL: 65,
	HORSERACE: 66,
	WEAPON: 67, // war banners
	ZHENGZHAN: 68, // four-direction campaign
	YIZUTANXIAN: 69, // foreign exploration
	CHANGENAME: 70,
	KUAFUZHENGBA: 72, // cross-server hegemony
	HEROROSTER: 73,
	VIPSHOP: 74,
	REWARDBACK: 75, // idle assistant (reward retrieval)
	CROSSSERVERARENA: 76,
	EIGHTBATTLE: 77, // eight-formation board
	PAYGUIDE: 169,
} as const;

export interface OpenInfo {
	isOpen: boolean;
	/** Whether the feature's button is there; it may be open and still hidden. */
	isShow: boolean;
	/** What a player reads who cannot use it yet. */
	desc: string;
	openCity: string | number;
	openLevel: string | number;
}

export interface WeekInfo {
	isOpen: boolean;
	/** The days, as in "1;2;3;", Monday first. */
	openWeek: string;
	desc: string;
}

export const FunctionOpenManager = {
	getFunctionOpenInfo(funcId: RowId): OpenInfo {
		const row = session.getBaseFunctionOpenById(funcId);
		if (!row) return { isOpen: false, isShow: false, desc: "", openCity: 0, openLevel: 0 };
		if (switches.OPEN_KFZB === 0 && same(funcId, LEVELLIMIT_TYPE.KUAFUZHENGBA))
			return { isOpen: false, isShow: false, desc: STRID.CGNZBKQ, openCity: 0, openLevel: STRID.GNWKQ };
		const { level } = session.roleBaseInfo;
		return {
			isOpen: level >= int(row.onLv),
			isShow: level >= int(row.showLv),
			desc: row.desc,
			openCity: row.city,
			openLevel: row.onLv,
		};
	},

	/** Null for a feature without closing days. */
	getWeekOpenInfo(funcId: RowId): WeekInfo | null {
		const row = session.getBaseFunctionWeekInfoById(funcId);
		const { weekday } = session.roleBaseInfo;
		return (
			row && {
				isOpen: entries(row.weeklimit).some((day) => int(day) === weekday),
				openWeek: row.weeklimit,
				desc: row.desc,
			}
		);
	},

	/** Goes to a feature's screen, or tells why it is closed. */
	goTo(funcId: RowId, layerId: LayerId): void {
		const open = FunctionOpenManager.getFunctionOpenInfo(funcId);
		const week = FunctionOpenManager.getWeekOpenInfo(funcId);
		if (!open.isOpen) ports.showTips(open.desc);
		else if (week && !week.isOpen) ports.showTips(week.desc);
		else ports.showLayer(layerId);
	},

	/** Whether the player has won this stage on the idle map; null before the first city. */
	isCityPassed(cityId: RowId, chapterId: RowId): boolean | null {
		const furthest = session.roleBaseInfo.eventCityList.at(-1);
		if (!furthest) {
			log.info("isCityPassed: the player has no idle city yet");
			return null;
		}
		if (furthest.cityId !== int(cityId)) return furthest.cityId > int(cityId);
		const stages = entries(furthest.baseInfo.enemyid);
		return (
			FunctionOpenManager.getDupIdx(stages, furthest.duplicateid) > FunctionOpenManager.getDupIdx(stages, chapterId)
		);
	},

	/** The place of a stage in a list, counted from 1; -1 when it is not there. */
	getDupIdx(stages: readonly RowId[], stageId: RowId): number {
		const index = stages.findIndex((stage) => same(stage, stageId));
		return index === -1 ? -1 : index + 1;
	},
};
