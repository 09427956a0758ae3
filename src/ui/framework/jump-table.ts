/** Leads the player to wherever a row of the jump table points. */

import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { isValid, type Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { HOLIDAY } from "#model/festival/records";
import { FunctionOpenManager } from "#model/function-open-manager";
import { lineupHeroes } from "#model/lineup/order";
import { MSG_tactical_info } from "#msg/tactics";
import { NET } from "#net/net";
import { BTN_TYPE, reputationShopArgs } from "#ui/arena/args";
import { mapArgs } from "#ui/campaign/args";
import { FLAG, type TankList } from "#ui/heroes/args";
import { type LineupHub, lineupArgs, REINFORCEMENTS, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { towerShopArgs, YZGQSHOP_PAGE } from "#ui/tower/args";
import { onReply } from "#utils/replies";
import { Tips } from "#utils/tips";
import { SceneManager } from "./scene-manager";
import { showWar } from "./war-ways";

type Jump = (parameter: RowId) => void;

/** What some jumps ask of the screen they have just opened. */
interface Shop extends Node {
	reloadShop(type: number): void;
}
interface QuestGiver extends Node {
	/** As if the player had tapped the button of the main quests. */
	taiping(): void;
}
const HERO_SHOP = 1;

const host = () => SceneManager.getTopLayer();

/** The screen, once it is there and can do what is asked of it. */
function opened<Screen extends Node>(id: LayerId, operation: keyof Screen): Screen | null {
	const screen = SceneManager.getCurLayerId() === id ? SceneManager.getCurLayer() : null;
	return isValid(screen) && operation in screen ? (screen as Screen) : null;
}

// ---- ways to go

/** Opens a screen and closes every pop-up: they led here. */
const to =
	(screen: LayerId, prepare: Jump = () => {}): Jump =>
	(parameter) => {
		prepare(parameter);
		SceneManager.showLayer(screen);
		host().removeAllLayers();
	};

const opening =
	(popUp: "showVipLayer" | "showVipRechargeLayer" | "showChatLayer"): Jump =>
	() =>
		host()[popUp]();

/** Prepares a screen's arguments. */
const set =
	<Args extends object>(args: Args, values: Partial<Args>): Jump =>
	() =>
		Object.assign(args, values);

const ifInGuild =
	(go: Jump, otherwise: Jump = () => Tips.showTips(STRID.NHMYJT)): Jump =>
	(parameter) =>
		(DataManager.roleBaseInfo.guid ? go : otherwise)(parameter);

const toLineup = (pageId: number, heroIdx = 0): Jump =>
	to(LAYER_ID.ZHENRONG, () => {
		Object.assign(lineupArgs, { pageId, heroIdx });
		// From one of the hub's own pages there is no entry that would read them.
		opened<LineupHub>(LAYER_ID.ZHENRONG, "followArgs")?.followArgs();
	});

/** To the first hero of the formation who can become legendary. */
const toLegendary: Jump = (parameter) => {
	const heroIdx = lineupHeroes().findIndex((hero) => int(hero.getBaseInfo()?.isawke) === 1);
	if (heroIdx !== -1) toLineup(TANKOPENWINDOW_ID.LEGENDARY, heroIdx)(parameter);
	else Tips.showTips(STRID.SWYKJJ);
};

const toHeroShop: Jump = () => {
	SceneManager.showLayer(LAYER_ID.SHENJIANGSHOP);
	opened<Shop>(LAYER_ID.SHENJIANGSHOP, "reloadShop")?.reloadShop(HERO_SHOP);
	host().removeAllLayers();
};

const toHeroFragments: Jump = (parameter) => {
	to(LAYER_ID.TANKLIST)(parameter);
	opened<TankList>(LAYER_ID.TANKLIST, "showWhichList")?.showWhichList(FLAG.CHIP);
};

/** The book opens over the idle screen. */
const toMainQuests: Jump = (parameter) => {
	to(LAYER_ID.FUBEN)(parameter);
	opened<QuestGiver>(LAYER_ID.FUBEN, "taiping")?.taiping();
};

/** A pop-up over the idle screen. */
const overTheRoad =
	(popUp: "showTopSweepLayer" | "showSpeedUpDiaLayer"): Jump =>
	(parameter) => {
		to(LAYER_ID.FUBEN)(parameter);
		if (SceneManager.getCurLayerId() === LAYER_ID.FUBEN) host()[popUp]();
	};

/** The calendar opens it as well as the player's level. */
const toFestival = (holiday: number, screen: LayerId): Jump => {
	const enter = to(screen);
	return (parameter) => {
		if (DataManager.roleBaseInfo.isholiday === holiday) enter(parameter);
		else Tips.showTips(STRID.HDWKQT);
	};
};

/** The server is asked about it first. */
const toMastery: Jump = () => {
	const heard = onReply<"6000">((reply) => {
		MSG_tactical_info.recv(reply);
		SceneManager.showLayer(LAYER_ID.MAGIC_STUDY_MAIN);
	});
	NET.asQuestion(() => MSG_tactical_info.send(heard));
};

// ---- the table

const toGuildList = to(LAYER_ID.ARMYGROUPLIST);
const snatching = to(LAYER_ID.SNATCHTREASURE);
const dailyTasks = to(LAYER_ID.TASKDAILY);
const smelting = to(LAYER_ID.SMELT);
const soulGathering = toFestival(HOLIDAY.SOUL_GATHERING, LAYER_ID.JUHUNACTIVITY);
const horseRace = toFestival(HOLIDAY.HORSE_RACE, LAYER_ID.HORSERACEMAINLAYER);

/** Rows that lead to a place in which no kind of jump ends. The row's kind alone would stop at a screen near it. */
const ROWS_TO: readonly (readonly [LayerId, ...rows: number[]])[] = [
	[LAYER_ID.VIPSHOP, 2600, 4505],
	[LAYER_ID.JUNBEIJINGSAI, 4205],
	[LAYER_ID.UNIFORM, 110, 2603, 4220],
	[LAYER_ID.WEAPONLIST, 2601, 4216],
	[LAYER_ID.FORMATIONSTRENGTHEN, 3401, 4222],
	[LAYER_ID.TACTICALLIST, 3402],
	[LAYER_ID.ZHAOXIAN_JIANGXING, 4210],
	[LAYER_ID.BOSSBATTLE, 4211],
	[LAYER_ID.TONGQUETAI, 4212],
	[LAYER_ID.ZHENGZHANSIFANG, 2604, 3404, 4215],
	[LAYER_ID.CROSSSERVERARENA, 2606, 3406, 3410, 4217],
	[LAYER_ID.CROSSSERVERHEGEMONY_MAIN, 3405, 4218],
	[LAYER_ID.FOREIGNEXPLORE, 4219],
];
const PLACES: Readonly<Record<number, Jump>> = {
	...Object.fromEntries(ROWS_TO.flatMap(([screen, ...rows]) => rows.map((row) => [row, to(screen)]))),
	4204: overTheRoad("showSpeedUpDiaLayer"),
	4207: toLineup(TANKOPENWINDOW_ID.LEVELUP, REINFORCEMENTS),
	4209: ifInGuild(to(LAYER_ID.ARMYGROUP), toGuildList),
	3407: soulGathering,
	3408: horseRace,
	3409: toFestival(HOLIDAY.DOUBLE_TWELVE, LAYER_ID.DOUBLETWELVEACTIVITY),
};

/** By the kind of a jump. A kind that is missing leads nowhere. */
const JUMPS: Readonly<Record<number, Jump>> = {
	1: to(LAYER_ID.FUBEN),
	2: to(LAYER_ID.FUBEN, (stage) => {
		mapArgs.TARGET_ID = stage;
	}),
	3: to(LAYER_ID.DAILYFIGHT),
	4: to(LAYER_ID.TANKLIST),
	5: to(LAYER_ID.EQUIPMENTLIST),
	6: to(LAYER_ID.TREASURELIST),
	7: to(LAYER_ID.PACKAGE),
	8: to(LAYER_ID.CHALLENGELIST),
	9: snatching,
	10: snatching,
	11: to(LAYER_ID.YUANZHENGGUANQIA),
	12: to(LAYER_ID.REPUTATIONSHOP, set(reputationShopArgs, { CUR_MENU: BTN_TYPE.SHOP })),
	13: to(LAYER_ID.REPUTATIONSHOP, set(reputationShopArgs, { CUR_MENU: BTN_TYPE.REWARD })),
	14: to(LAYER_ID.TOWERSHOP, set(towerShopArgs, { CUR_MENU: YZGQSHOP_PAGE.GOODS })),
	15: to(LAYER_ID.TOWERSHOP, set(towerShopArgs, { CUR_MENU: YZGQSHOP_PAGE.REWARD })),
	16: toLineup(TANKOPENWINDOW_ID.LEVELUP),
	17: to(LAYER_ID.MALL),
	18: to(LAYER_ID.FRIENDS),
	19: opening("showVipLayer"),
	20: opening("showVipRechargeLayer"),
	21: to(LAYER_ID.SANGUOZHI),
	22: to(LAYER_ID.MALL, set(mallArgs, { CUR_MENU: SHOP_PAGE.ZHAOXIAN })),
	23: to(LAYER_ID.MALL, set(mallArgs, { CUR_MENU: SHOP_PAGE.PROPS })),
	24: dailyTasks,
	25: dailyTasks,
	26: toHeroShop,
	28: to(LAYER_ID.RECYCLEBIN),
	29: ifInGuild(to(LAYER_ID.ARMYGROUP)),
	31: opening("showChatLayer"),
	32: ifInGuild(to(LAYER_ID.ARMYGROUP_SHOP)),
	33: smelting,
	34: smelting,
	37: to(LAYER_ID.EARTHFIGHT),
	38: ifInGuild(to(LAYER_ID.ARMYGROUP_EXPLORATION), toGuildList),
	39: ifInGuild(to(LAYER_ID.ARMYGROUP_RAID), toGuildList),
	40: showWar,
	41: to(LAYER_ID.DICE),
	42: toLineup(TANKOPENWINDOW_ID.LEVELUP),
	43: toLineup(TANKOPENWINDOW_ID.AWAKEN),
	44: toLineup(TANKOPENWINDOW_ID.BREAK),
	45: toLineup(TANKOPENWINDOW_ID.CULTIVATE),
	46: toLineup(TANKOPENWINDOW_ID.EQUIPMENT),
	47: toLineup(TANKOPENWINDOW_ID.DESTINY),
	48: to(LAYER_ID.DIANJIANGTAI),
	49: toMainQuests,
	50: toHeroFragments,
	51: overTheRoad("showTopSweepLayer"),
	52: toLegendary,
	53: to(LAYER_ID.MYSTICALTREASURES),
	55: to(LAYER_ID.EIGHTBATTLEMAINLAYER),
	56: toMastery,
};

export const GoToAnywhere = {
	/** Whether a jump leads to a place, be that open to the player or not. */
	leadsSomewhere: (jumpId: RowId): boolean => int(DataManager.getBaseJumpById(jumpId)?.leixing) in JUMPS,

	/** Goes there, or tells why not. The parameter is the stage that the player is looking for. */
	go(jumpId: RowId, parameter: RowId = 0): void {
		const row = DataManager.getBaseJumpById(jumpId);
		if (!row) return;
		if (int(row.lv) > 0) {
			const feature = FunctionOpenManager.getFunctionOpenInfo(row.lv);
			if (!feature.isOpen) return Tips.showTips(feature.desc);
		}
		(PLACES[int(row.id)] ?? JUMPS[int(row.leixing)])?.(parameter);
	},
};
