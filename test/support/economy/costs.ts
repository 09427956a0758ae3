/** What features cost, apart from the prices of their shops. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { REFINE_STONES } from "#model/equipment/refining";
import { STAR_PILLS } from "#model/equipment/stars";
import { LEVELLIMIT_TYPE as OPENS } from "#model/function-open-manager";
import { WHIP } from "#model/horse-race/record";
import { SOUL_CHARM, SOUL_STONE } from "#model/soul-gathering/soul-draws";
import { RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { AWAKE_PILL } from "#model/tank/awakening";
import { BREAK_STONE } from "#model/tank/break-through";
import { CULTIVATION_PILL } from "#model/tank/cultivation";
import { DESTINY_STONE } from "#model/tank/destiny";
import { runeOf, wornEntries } from "#model/tank/rank-steps";
import { STUDY_SCROLL } from "#model/tech-study/chronicle";
import { JINGLIANSHI_ID } from "#model/treasure/growth";
import { EXPERIENCE_TREASURES } from "#msg/recycle";
import type { Good } from "../../../server/goods";
import { column, currency, good, item, rows } from "./goods";

/**
 * `COIN` and `JINGLI` go through `currency`, which sets the id to 0; the other three kinds mean
 * nothing without the id of a thing.
 */
const { RUNE, AWAKE_ITEM, TREASURE, COIN, JINGLI } = ITEM_TYPE;

/**
 * Turns lists of worn things into goods of one kind. The kind comes from the caller, since
 * `runeOf` takes only the id from an entry; the count stays at 1, so the result tells what is
 * needed and not how much.
 */
const worn = (kind: number, ...lists: string[]): Good[] =>
	lists.flatMap(wornEntries).map((one) => good(kind, runeOf(one)));
/**
 * One list per row, not yet flattened: `COSTS` takes `awakening[0]` as what the first step asks
 * for and `awakening.flat()` as what comes later. The order of the rows therefore matters, and the
 * first row's goods stand in both lists.
 */
const awakening = rows("awake").map((row) => worn(AWAKE_ITEM, row.itemmaterial, row.rolematerial));
/**
 * Nested for the same reason as `awakening`: `ranks[0]` is the need at first, `ranks.flat()` the
 * need later.
 */
const ranks = rows("awake").map((row) => worn(RUNE, row.material1, row.material2, row.material3, row.material4));
/**
 * Both columns are joined into one list before it is split. `filter(int)` drops entries that come
 * to 0, so a blank or a zero in either column does not become an item with the id 0.
 */
const stones = rows("TankUpstar").flatMap(({ Ms, Zms }) =>
	entries(`${Ms};${Zms}`)
		.filter(int)
		.map((one) => item(int(one))),
);
/**
 * Takes in the rows of all levels, and `COSTS` puts them under `atFirst`: what only a high level
 * asks for counts as needed from the opening of tactics on.
 */
const sites = column("tactical_formation_level_up", "p1", "p2", "p3", "p4", "p5", "p6");
/**
 * Goods for raising a banner, one column for each quality. Unlike `awakening` they are already
 * flat, so the first level can't be told from the rest.
 */
const banners = column("weapon_production_level_up_consume", "blue", "purp", "orang", "red", "gold");
/**
 * From the same rows as `banners`, but the cost columns. Both lists end up in `atFirst` of the war
 * banners.
 */
const rebirths = column(
	"weapon_production_level_up_consume",
	"bluecost",
	"purpcost",
	"orangcost",
	"redcost",
	"goldcost",
);
/**
 * A `goto` of 0 names no item and adds nothing. `flatMap` accepts the single good of the other
 * case as it is, without a list around it.
 */
const diagrams = rows("tacticalActivate").flatMap((row) => (int(row.goto) ? item(row.goto) : []));

/** Of events, which bring their own means. */
export const EVENT_COSTS: Good[] = [item(SOUL_STONE), item(SOUL_CHARM), item(WHIP), ...column("race_upstable", "cost")];

// biome-ignore format: a table
export const COSTS: [name: string, feature: number, atFirst: Good[], later: Good[]][] = [
	["recruitment", OPENS.ZHONGJIJIUGUAN, [item(RECRUIT_TOKEN), item(SENIOR_RECRUIT_TOKEN), currency(ITEM_TYPE.YUANBAO)], []],
	["break-through", OPENS.TANKBREAK, [item(BREAK_STONE), currency(COIN)], [...stones, ...rows("tank_chip").map(({ tankid }) => good(ITEM_TYPE.TANK, tankid))]],
	["the arena", OPENS.ARENA, [currency(JINGLI)], []],
	["treasure strengthening", OPENS.TREASURE_QIANGHUA, [good(TREASURE, 40017)], Object.values(EXPERIENCE_TREASURES).map((id) => good(TREASURE, id))],
	["the daily dungeons", OPENS.DAILY_DUP, [currency(ITEM_TYPE.TILI)], []],
	["equipment refining", OPENS.EQUI_JINGLIAN, [item(REFINE_STONES[0])], [...REFINE_STONES.map((id) => item(id)), ...column("EquipRefine", "lianjinitem")]],
	["tailoring", OPENS.FASHION_QIANGHUA, [good(ITEM_TYPE.FASHION, 2), item(ITEM_IDS.UNIFORM_EXTRACT)], [item(ITEM_IDS.UNIFORM_EXTRACT_HIGH)]],
	["the tech study", OPENS.KEJIYANFA, [item(STUDY_SCROLL)], []],
	["cultivation", OPENS.TANKCULTIVATE, [item(CULTIVATION_PILL)], []],
	["the rebels", OPENS.WEIJIAOLUANJUN, [currency(ITEM_TYPE.REBEL_COUNT)], []],
	["treasure refining", OPENS.TREASURE_JINLIAN, [item(JINGLIANSHI_ID)], column("TreasureRongJinCost", "costitem")],
	["destiny", OPENS.TANKDESTINY, [item(DESTINY_STONE)], []],
	["tactics", OPENS.TACTICAL, sites, diagrams],
	["awakening", OPENS.TANKAWAKEN, [item(AWAKE_PILL), ...(awakening[0] ?? [])], awakening.flat()],
	["equipment stars", OPENS.TANKAWAKEN, STAR_PILLS.map((id) => item(id)), []],
	["the mastery", OPENS.EIGHTBATTLE, column("tactical_level", "needcurrency", "needitems"), []],
	["war banners", OPENS.WEAPON, [good(ITEM_TYPE.WEAPON, 130014), ...banners, ...rebirths], []],
	["legendary ranks", OPENS.LEGENDARY, [item(ITEM_IDS.GODCELL), ...(ranks[0] ?? [])], ranks.flat()],
];
