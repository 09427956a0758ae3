/** What is won or given, place by place: from the tables, and from the lists that the server keeps itself. */
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { BOX_ID } from "#model/digging/digs";
import { LEVELLIMIT_TYPE as OPENS } from "#model/function-open-manager";
import { contentOf } from "#model/guild-raid/rules";
import { HEGEMONY_COIN } from "#model/hegemony/kinds";
import { WHIP } from "#model/horse-race/record";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { TankManager } from "#model/tank/tank-manager";
import { giftOf } from "#model/tech-study/chronicle";
import { COMMON_TREASURES, chipsOf } from "#model/treasure/treasure-manager";
import { accountOf, withPlayer } from "../../../server/accounts";
import { seeded } from "../../../server/chance";
import { CARDS } from "../../../server/features/arena";
import { contentsOf } from "../../../server/features/digging-chests";
import { FREE_HORSES, HAY } from "../../../server/features/horse-race";
import * as ring from "../../../server/features/smelt-dice";
import { dealCards } from "../../../server/features/snatch-cards";
import * as terrace from "../../../server/features/terrace";
import { RANKINGS, TIERED } from "../../../server/features/welfare-events";
import { type Good, goodsOf } from "../../../server/goods";
import { column, currency, good, item, levelOf, rows } from "./goods";

/** The rows of `jump` by which "where to get it" names places. */
// biome-ignore format: a table
export const WAY = {
	ROAD: 1, DUNGEONS: 3, TRIALS: 8, SNATCHING: 9, TOWER: 11, PRESTIGE_SHOP: 12, ARENA_REWARDS: 13, TOWER_SHOP: 14,
	STAR_REWARDS: 15, MALL: 17, RECHARGE: 20, RECRUITMENT: 22, GOODS: 23, TASKS: 24, HERO_SHOP: 26, RECYCLING: 28, GUILD_SHOP: 32,
	SMELTING: 33, TERRITORY: 37, OFFERINGS: 38, RAID: 39, WAR: 40, PRIZE_BOARD: 41, ROLL_CALL: 48, FRAGMENTS: 50, SWEEP: 51,
	DIGGING: 53, EIGHT_FORMATIONS: 55, MEMBER_SHOP: 2600, FOUR_DIRECTIONS: 2604, CROSS_ARENA: 2606, FESTIVALS: 3200, WORLD_BOSS: 4211,
	TERRACE: 4212, CAMPS: 4215, CAMP_LADDER: 4217, HEGEMONY: 4218,
} as const;

/**
 * Where something is to be had, without saying what; `Prizes` adds the goods. `daily` fills in the
 * level and `event` leaves it out, and that is the only difference between the two.
 */
export interface Place {
	/**
	 * For reading, not a key: digging, recruitment and snatching occur several times under one
	 * name, with different levels or goods.
	 */
	name: string;
	/**
	 * Values of `WAY`. Empty where no such row leads to the place, as for what time brings or for
	 * the rebels.
	 */
	ways: readonly number[];
	/** From this level on; none for what comes only now and then, once, or for money. */
	level?: number;
}
/**
 * `gives` may name the same thing more than once, because samples and table columns are joined
 * without removing repeats. Compare goods by `keyOf`, which also evens out the two ways of writing
 * a currency.
 */
export type Prizes = Place & { gives: Good[] };

/**
 * The first three need the id of a hero or a treasure piece beside them; the others are currencies
 * and go through `currency`.
 */
const { TANK, TANK_PIECE, TREASURE_PIECE, COIN, JINGLI, TILI, PRESTIGE, FAME, EXPLOIT } = ITEM_TYPE;

/**
 * A place open day by day. `feature` is a value of `LEVELLIMIT_TYPE`, not a level: `levelOf` looks
 * up the level at which it opens and falls back to 1 when it finds none. `gives` takes single
 * goods and lists side by side, and `flat()` undoes one depth of lists, so a list within a list
 * must be flattened by the caller.
 */
const daily = (name: string, feature: number, ways: number[], ...gives: (Good | Good[])[]): Prizes => ({
	name,
	ways,
	level: levelOf(feature),
	gives: gives.flat(),
});
/**
 * Takes no feature and leaves `level` undefined, which marks the goods as nothing a player can
 * count on from some level on.
 */
const event = (name: string, ways: number[], ...gives: (Good | Good[])[]): Prizes => ({
	name,
	ways,
	gives: gives.flat(),
});
/**
 * Each string may hold several goods in the tables' notation, hence `flatMap`.
 */
const listed = (rewards: readonly string[]): Good[] => rewards.flatMap(goodsOf);
/**
 * Calls `draw` afresh each time and strings the results together, repeats included. It shows what
 * came up in so many draws, which need not be all that could come up.
 */
const sample = (times: number, draw: () => Good[]): Good[] => Array.from({ length: times }, draw).flat();
/**
 * Goods of the rows of `gamereward` whose ids lie between the two bounds, both included:
 * `letters(2500, 2509)` covers up to ten rows. Ids without a row are passed over silently.
 */
const letters = (from: number, to: number): Good[] =>
	listed(rows("gamereward").flatMap(({ id, rewardinfo }) => (int(id) >= from && int(id) <= to ? rewardinfo : [])));

/** With one piece of a treasure the others can be snatched. */
function snatched(level: number): Prizes {
	// The chance starts from the same seed in each call, so that the cards, and with them the
	// findings of a test, stay the same from run to run.
	const [account, chance] = [accountOf("beginner who snatches"), seeded("cards")];
	// Must come before the deals: `dealCards` is given nothing but the chance, so the level can
	// reach it only through the player that `withPlayer` puts in place.
	account.role.roleinfo.level = level;
	// The number of deals grows with the level: 200 at level 20, 400 at level 40. Only kind and id
	// of a card are kept, so each counts as one piece.
	const cards = withPlayer(account, () =>
		sample(level * 10, () => dealCards(chance).map(({ type, id }) => good(type, id))),
	);
	// The id of a piece is that of its treasure with one more digit, which the division cuts off:
	// 400172 / 10 is 40017.2, and the floor gives treasure 40017.
	const begun = cards.filter(({ kind }) => kind === TREASURE_PIECE).map(({ id }) => Math.floor(id / 10));
	// From treasures back to pieces: one dealt piece brings in all pieces of its treasure. The
	// common treasures are included whether or not a card showed them, and the set keeps a
	// treasure that came up twice from being spread out twice.
	const pieces = [...new Set([...COMMON_TREASURES, ...begun])].flatMap(chipsOf).map((id) => good(TREASURE_PIECE, id));
	// Here `level` is already a player's level, not a feature. `PRIZES` calls this for the opening
	// levels of four features, so snatching appears there as four places, each with the cards of
	// its own level.
	return { name: "snatching", ways: [WAY.SNATCHING, WAY.TRIALS], level, gives: [...cards, ...pieces] };
}

/**
 * `PRIZES` asks twice: without runes from the level at which digging opens, and with them from the
 * level of the legendary ranks.
 */
function dug(usesRunes: boolean): Good[] {
	// One chance serves all the chests in turn, so a change in their order or in the number of
	// draws changes what the later ones hold.
	const chance = seeded("chests");
	// A hundred openings of each kind of chest. A content that is rarer than that may be absent
	// from the list.
	return Object.values(BOX_ID).flatMap((box) => sample(100, () => goodsOf(contentsOf(box, usesRunes, chance))));
}

/**
 * One place for each row of the table, since each kind of draw has its own level and its own
 * heroes.
 */
const recruited = rows("heromanor").flatMap(({ type, parnterarea, lucktanks, levellimit }): Prizes => {
	// What the entries are depends on the row: for a camp draw they are the ids of heroes, for the
	// other draws the areas from which heroes are taken.
	const areas = entries(parnterarea);
	// A camp draw gives fragments of its heroes, and whole heroes only from `lucktanks`. For the
	// other draws a `parnterarea` of "0" is handed on as an empty list, not as an area numbered 0.
	const gives =
		int(type) === MSG_YINYUAN_TYPE.ZHENYING_ONE
			? [
					...areas.map((hero) => good(TANK_PIECE, TankManager.getTankChipIdByTankId(hero) ?? 0)),
					...entries(lucktanks).map((hero) => good(TANK, hero)),
				]
			: ZhaoXianManager.getTankListByArea(parnterarea === "0" ? [] : areas).map((hero) => good(TANK, hero));
	// The level comes straight from the row, without the fallback to 1 that `levelOf` has.
	return { name: "recruitment", ways: [WAY.RECRUITMENT, WAY.MALL], level: int(levellimit), gives };
});

/**
 * The four box columns of a row become four goods. `count: 1` has to stand after the spread, so
 * that it replaces whatever amount `contentOf` gives: here it matters what a box holds, not how
 * much.
 */
const raidBoxes = rows("guidchapterbox")
	.flatMap(({ box1type, box2type, box3type, box4type }) => [box1type, box2type, box3type, box4type])
	.map((type) => ({ ...contentOf(int(type)), count: 1 }));

// biome-ignore format: a table
export const PRIZES: Prizes[] = [
	daily("time", 0, [], currency(JINGLI), currency(TILI), currency(ITEM_TYPE.REBEL_COUNT)),
	daily("the road", 0, [WAY.ROAD], currency(COIN), column("CityInformation", "probabilitygoods")),
	event("cities and stages", [WAY.ROAD], column("CityInformation", "bossreward"), column("duplicate", "drop"), column("passcity_reward", "reward"), column("Task_guide", "task_reward")),
	daily("the sweep", OPENS.SWEEP, [WAY.SWEEP], currency(COIN), column("CityInformation", "probabilityitems")),
	...recruited,
	...rows("task_daily").map(({ name, opens, rewards }) => daily(name, int(opens), [WAY.TASKS], goodsOf(rewards))),
	daily("the tasks' chests", 0, [WAY.TASKS], column("task_jifen", "jianglia", "jianglib", "jianglic", "jianglid", "jianglie", "jianglif")),
	...rows("daily_duplicate").map(({ name, level, reward }) => ({ name, ways: [WAY.DUNGEONS, WAY.TRIALS], level: int(level), gives: goodsOf(reward) })),
	daily("the arena", OPENS.ARENA, [WAY.TRIALS], currency(PRESTIGE), CARDS, letters(2500, 2509)),
	...[OPENS.TREASURE_LUEDUO, OPENS.FASHION, OPENS.TREASURE_JINLIAN, OPENS.YIZUTANXIAN].map(levelOf).map(snatched),
	daily("the tower", OPENS.TOWER, [WAY.TOWER, WAY.TRIALS], currency(FAME), currency(COIN), column("towerstarreward", "STAR3", "STAR6", "STAR9")),
	daily("the roll-call stand", OPENS.SUIPIANGUAJI, [WAY.ROLL_CALL], column("dianjiangtai", "guareward")),
	event("the tech study", [], listed(rows("technology_reward").map(giftOf))),
	// No door leads to them.
	event("the rebels", [], currency(EXPLOIT), column("exploitreward", "rewardinfo"), letters(2521, 2534)),
	daily("the territories", OPENS.MANORFIGHT, [WAY.TERRITORY], currency(COIN), column("territory", "itemsfalling")),
	daily("the offerings", OPENS.JUNTUAN, [WAY.OFFERINGS], column("guidheavenreward", "reward")),
	daily("the raid", OPENS.JUNTUAN, [WAY.RAID], raidBoxes, column("guidduplicate", "cbtion"), column("guidchapterreward", "reward")),
	daily("the guild war", OPENS.JUNTUAN, [WAY.WAR], column("legionaward", "reward")),
	daily("the prize board", OPENS.SMELT, [WAY.PRIZE_BOARD], listed(ring.GOODS), listed(ring.LAP_TASKS.map(([, reward]) => reward))),
	daily("the world boss", OPENS.BOSSBATTLE, [WAY.WORLD_BOSS], column("bossbattle_value", "reward"), letters(3901, 3907)),
	daily("the terrace", OPENS.TONGQUETAI, [WAY.TERRACE, WAY.TRIALS], listed([...terrace.GOODS, ...terrace.BEST, ...Object.values(terrace.GUARDS).map(({ reward }) => reward)]), column("tongque_floor", "passreward"), column("tongque_rank", "reward1", "reward2", "reward3", "reward4")),
	daily("digging", OPENS.WAKUANG, [WAY.DIGGING], dug(false), column("pitrank", "rankreward", "scorereward")),
	daily("digging", OPENS.LEGENDARY, [WAY.DIGGING], dug(true)),
	daily("the four directions", OPENS.ZHENGZHAN, [WAY.CAMPS, WAY.TRIALS], column("zheng_zhan_task", "award")),
	daily("the eight formations", OPENS.EIGHTBATTLE, [WAY.EIGHT_FORMATIONS, WAY.TRIALS], column("eightbattle_info", "reward"), column("eightbattle_circlereward", "rewardstr"), column("eightbattle_rankreward", "reward")),
	daily("the cross-server arena", OPENS.CROSSSERVERARENA, [WAY.CAMP_LADDER, WAY.TRIALS], column("officer_salary", "reward"), letters(3300, 3309)),
	daily("the hegemony", OPENS.KUAFUZHENGBA, [WAY.HEGEMONY, WAY.TRIALS], item(HEGEMONY_COIN), currency(ITEM_TYPE.SERVERBATTLEPOINT), column("serverbattle_rank", "reward")),
	daily("exploration", OPENS.YIZUTANXIAN, [WAY.TRIALS], column("explore", "drop")),
	event("recharging", [WAY.RECHARGE], currency(ITEM_TYPE.YUANBAO), currency(ITEM_TYPE.VIPCOUPON), column("pay", "shouchong")),
	event("the welfare events", [], listed(JSON.stringify([TIERED, RANKINGS]).match(/(\d+,\d+,\d+;)+/g) ?? [])),
	event("the spring festival", [WAY.FESTIVALS], column("zeph_activity_holiday", "rewards")),
	event("the soul gathering", [WAY.FESTIVALS], currency(ITEM_TYPE.JUHUNPOINT), column("soul_reward", "prizes"), column("soul_point", "pointreward"), column("soul_cost", "costreward"), column("soul_pay", "payreward")),
	event("the horse race", [WAY.FESTIVALS], currency(ITEM_TYPE.HORSERACEPOINT), item(WHIP), item(HAY), goodsOf(FREE_HORSES), rows("race_stable").map(({ horseid }) => item(horseid)), column("race_rankreward", "reward", "scorereward"), column("race_totalpay", "reward")),
	event("double twelve", [WAY.FESTIVALS], column("holiday_login", "loginreward"), column("holiday_pay", "payreward"), column("holiday_cost", "reward")),
];
