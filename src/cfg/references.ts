/**
 * What the columns of one table name in another. The check over all tables goes by this list; a new column that names
 * something belongs in it.
 */
import { ATTRI_TYPE } from "./attributes";
import type { TableColumns } from "./columns.gen";
import * as UNLOCKS from "./gongnengkaifang.gen";
import { FATE_TYPE } from "./hero-kinds";
import { ITEM_TYPE } from "./item-type";
import * as FILES from "./res.gen";
import { entries, int, type TableName, table } from "./table";

/** Says what is wrong with a value: nothing, when all is well. */
export type Rule = (value: string, row: Readonly<Record<string, string>>) => string[];

/**
 * Both spellings of a cell that names nothing. The rules that use it compare the whole cell, so
 * "0" alone passes, while a "0" inside "12;0;" is still looked up like any other id. Rules that
 * don't ask it, such as `itemOf`, `alongside` and `soundFile`, excuse no empty cell by this list.
 */
const NONE = ["", "0"];
/**
 * A set and not a range, because the ids have gaps: 31 and 35 belong to no attribute and must be
 * reported. The type is widened to plain numbers so that `has` takes whatever number a cell gives.
 */
const ATTRIBUTES = new Set<number>(Object.values(ATTRI_TYPE));

/** The table to which an item's id belongs, by item kind. Currencies and points have none. */
const TABLE_OF_KIND: Readonly<Record<number, TableName>> = {
	[ITEM_TYPE.TANK]: "TankInfo",
	[ITEM_TYPE.WHITE_TANK]: "TankInfo",
	[ITEM_TYPE.EQUIP]: "EquipInfo",
	[ITEM_TYPE.TREASURE]: "TreasureInfo",
	[ITEM_TYPE.ITEM]: "item",
	[ITEM_TYPE.AWAKE_ITEM]: "awake_equip",
	[ITEM_TYPE.TANK_PIECE]: "tank_chip",
	[ITEM_TYPE.EQUIP_PIECE]: "equip_chip",
	[ITEM_TYPE.TREASURE_PIECE]: "treasure_chip",
	[ITEM_TYPE.FASHION]: "fashion_equip_value",
	[ITEM_TYPE.RUNE]: "rune",
	[ITEM_TYPE.RUNE_PIECE]: "rune_chip",
	[ITEM_TYPE.WEAPON]: "weapon_production_info",
	[ITEM_TYPE.TACTICAL]: "tacticalActivate",
};
/**
 * Kept apart from `TABLE_OF_KIND`, since a kind can be valid and yet have no table: 6, the coins,
 * is in here but not there. The numbers have a gap too: 40 is no kind, so a test for 1 to 43 would
 * let it through.
 */
const KINDS = new Set<number>(Object.values(ITEM_TYPE));

/**
 * The last step of all checks of ids. It returns a list, empty or with one message, so that
 * callers can join the results of many entries with `flatMap`. The id is used as the text it is,
 * without turning it into a number, and "" or "0" gets no special treatment: callers that allow an
 * empty cell must ask `NONE` before they come here.
 */
const missing = (name: TableName, id: string): string[] =>
	table(name).rows.get(id) ? [] : [`${name} has no row "${id}"`];

/** The id of a row; "0" names none. */
export const one =
	(name: TableName): Rule =>
	(value) =>
		NONE.includes(value) ? [] : missing(name, value);

/** A list of ids: "81001;81002;". */
export const list =
	(name: TableName, separator = ";"): Rule =>
	(value) =>
		NONE.includes(value) ? [] : entries(value, separator).flatMap((id) => missing(name, id));

/** Entries of several fields, one of which is an id; the first, unless told otherwise: "12,3;15;". */
const field =
	(name: TableName, index = 0): Rule =>
	(value) =>
		NONE.includes(value) ? [] : entries(value).flatMap((entry) => missing(name, entry.split(",")[index] ?? ""));

/**
 * Shared by `reward`, where kind and id stand in one entry, and by `itemOf`, where the kind comes
 * from another column. Both arguments may be undefined, when an entry is too short or the row
 * lacks the column. `NONE` isn't asked here, so an id of "0" passes only for kinds without a
 * table.
 */
function thing(kind: string | undefined, id: string | undefined): string[] {
	// This has to come before the table is chosen. An unknown kind has no table either, and would
	// otherwise pass as if it were a currency. A missing kind becomes NaN and an empty one 0;
	// neither is in the set, so both end here as well.
	if (!KINDS.has(Number(kind))) return [`there is no item kind "${kind}"`];
	// Undefined for currencies, points and the other kinds that have no rows of their own. That is
	// no error, as the kind itself has been found valid by now.
	const name = TABLE_OF_KIND[Number(kind)];
	// "4,70003,3" looks for row "70003" in `item`, while in "7,0,100" the id is not looked at,
	// because kind 7 has no table. A missing id is looked up as "", so that it is reported like a
	// wrong one instead of being skipped.
	return name ? missing(name, id ?? "") : [];
}

/** A reward or a cost: entries of item kind, id and count, "4,70003,3;7,0,100;". */
export const reward: Rule = (value) =>
	NONE.includes(value)
		? []
		: entries(value).flatMap((entry) => {
				// Fields that the entry lacks come out undefined and are dealt with below and in
				// `thing`. Whatever follows the third field is ignored.
				const [kind, id, count] = entry.split(",");
				// The count is tested first, and an entry that fails gets this one message only:
				// its kind and id are checked once the count is right. "4,70003,0" is refused
				// here, since a reward or cost of nothing is taken for a slip.
				return int(count) > 0 ? thing(kind, id) : [`"${entry}" is no kind, id and count`];
			});
/** Where the screens have room for one thing, and would keep the others to themselves. */
const onlyReward: Rule = (value, row) =>
	entries(value).length === 1 ? reward(value, row) : [`"${value}" is not one thing`];

/** An item whose kind stands in another column. */
const itemOf =
	(kindColumn: string): Rule =>
	(value, row) =>
		thing(row[kindColumn], value);

/** A list of attribute ids: "1;2;". */
const attributeIds: Rule = (value) =>
	NONE.includes(value)
		? []
		: entries(value).flatMap((id) => (ATTRIBUTES.has(Number(id)) ? [] : [`there is no attribute "${id}"`]));

/** Attributes with their values: "1,120;2,900;". */
export const attributes: Rule = (value, row) =>
	NONE.includes(value)
		? []
		: entries(value).flatMap((entry) => {
				// "1,120" gives id "1" and amount "120"; an entry of "1" alone leaves the amount
				// at "". Fields after the second are ignored.
				const [id = "", amount = ""] = entry.split(",");
				// The empty amount needs its own test, because `Number("")` is 0 and not NaN:
				// without it "1," would pass as a value of 0. Negative numbers and fractions are
				// accepted. Only when the amount is a number does the id go on to `attributeIds`,
				// which takes it as a list with a single entry, so an entry gets at most one
				// message.
				return amount === "" || Number.isNaN(Number(amount))
					? [`"${entry}" is no attribute and value`]
					: attributeIds(id, row);
			});

/** A list that belongs to the one in another column, entry by entry. */
const alongside =
	(column: string): Rule =>
	(value, row) =>
		entries(value).length === entries(row[column] ?? "").length ? [] : [`not as many entries as in ${column}`];

/** "50,100": fifty times of a hundred. */
const chance: Rule = (value) => (/^\d+,\d+$/.test(value) ? [] : ["no chance, such as 50,100"]);

/** The picture of a way to somewhere, or, in the rows that only list the ways to an item, those ways. */
const pictureOrWays: Rule = (value, row) => (/^\d/.test(value) ? field("jump")(value, row) : []);

/**
 * The cell holds a path below `res` without its ending. An empty cell is not excused, as it is
 * with ids: it would ask for "res/.mp3", so a row here needs a sound.
 */
const soundFile: Rule = (value) => {
	// "music/beijing" becomes "res/music/beijing.mp3", the form in which the file constants hold
	// their paths.
	const file = `res/${value}.mp3`;
	// Looks among the constants of `res.gen`, not on the disk, so a newly added sound is reported
	// until it has its constant there. Upper and lower case must agree. The type argument widens
	// the constants to plain strings; otherwise `includes` would not take a path put together at
	// run time.
	return Object.values<string>(FILES).includes(file) ? [] : [`there is no ${file}`];
};

/** The name by which code asks for an unlock. */
const unlockKey: Rule = (key, row) =>
	(UNLOCKS as Record<string, number>)[key] === int(row["id"])
		? []
		: ["a feature needs a key in capitals that no other row has, like BOAT_RACE: code asks for it by that"];

/**
 * Stands on `onLv` and `showLv` only. `sameAs` ties `lv` and `xianshiLV` to those two, so their
 * levels need no test of their own. "0" does not mean "from the start" here; a feature that is
 * open from the beginning has level 1.
 */
const unlockLevel: Rule = (value) => (int(value) > 0 ? [] : ["without a level nobody ever gets to see the feature"]);

/** Some screens read the level in a column of their own. */
const sameAs =
	(column: string): Rule =>
	(value, row) =>
		value === row[column] ? [] : [`must be the same as ${column}, "${row[column]}"`];

/** "Arena: from level 10" */
const unlockText: Rule = (text, row) =>
	[row["onLv"], undefined].includes(/level (\d+)/.exec(text)?.[1]) ? [] : [`it opens at level ${row["onLv"]}`];

/**
 * The meaning of the cell depends on `FateType` in the same row: with "3" the cell is a list of
 * heroes such as "101;102;", with "1" or "2" it is a single id. A list in a row of type 1 is
 * therefore looked up as one long id and reported.
 */
const fateCondition: Rule = (value, row) => {
	// The numbers 1, 2 and 3 turn into the keys "1", "2" and "3", which is how cells hold them, so
	// the type needs no conversion. A new fate type needs an entry here, or all its rows are
	// reported.
	const named: Record<string, Rule> = {
		[FATE_TYPE.EQUIP]: one("EquipInfo"),
		[FATE_TYPE.TREASURE]: one("TreasureInfo"),
		[FATE_TYPE.TANK]: list("TankInfo"),
	};
	// The message on the right is for a type without a rule, or a row without the column. A rule
	// that finds nothing wrong returns an empty list, which `??` keeps.
	return named[row["FateType"] ?? ""]?.(value, row) ?? [`there is no fate type "${row["FateType"]}"`];
};

/** The row of a task has room for two things. */
const rewardOfTask: Rule = (value, row) =>
	entries(value).length > 2 ? [`"${value}" is more than two things`] : reward(value, row);

/**
 * Table first, then column, then the rule that gets the cell and its whole row. The type allows
 * only known tables and columns, so a misspelt or removed column fails to compile; a column left
 * out is simply not checked. Building this list reads no table: `one`, `list` and `field` only
 * return functions, and rows are fetched when a rule runs. Where a column means different things
 * in different rows, a small function picks the rule by row, as in `technology_reward`: id 10 is
 * checked as an item, id 7 as attributes.
 */
export const REFERENCES: { [T in TableName]?: { [C in TableColumns[T]]?: Rule } } = {
	// Heroes
	TankInfo: {
		Attributetype: one("tank_cultivate"),
		Fate: list("Relationship"),
		Talent: list("Talent"),
		TanknormalskillID: one("Tankskill"),
		TankspecialskillID: one("Tankskill"),
		TankCooperationskillID: one("Tankskill"),
		TankskillID: one("Tankskill"),
		awakeid: one("TankInfo"),
		TankFigure: one("TankInfo"),
		size_id: one("tank_size"),
		chip: one("tank_chip"),
		corps: one("corps"),
		yfwj: list("TankInfo"),
		animation: one("role_ani"),
	},
	Tankskill: { castingtankid: one("TankInfo"), composeTankid: list("TankInfo") },
	Relationship: { FateCondition: fateCondition, FateUptype: attributes },
	Talent: { Type: attributeIds },
	tankattributes: { initAttr: attributes, growAttr: attributes },
	awake: {
		// Position and rune.
		material1: field("rune", 1),
		material2: field("rune", 1),
		material3: field("rune", 1),
		material4: field("rune", 1),
		itemmaterial: field("awake_equip", 1),
		rolematerial: field("awake_equip", 1),
		orangevalue1: attributes,
		orangevalue2: attributes,
		orangevalue3: attributes,
		orangevalue4: attributes,
		redvalue1: attributes,
		redvalue2: attributes,
		redvalue3: attributes,
		redvalue4: attributes,
		rolevalue: attributes,
		reward: attributes,
	},
	awake_equip: { value: attributes, material: field("awake_equip"), tiaozhua: field("jump") },
	TankUpstar: { Ms: field("item"), Zms: field("item") },
	rolefate: { fatestrs: list("Relationship"), talentstrs: list("Talent") },
	tank_chip: { tankid: one("TankInfo"), tiaozhuan: field("jump") },
	tank_size: { xingxiang: one("TankInfo") },
	tank_transform: { attr: attributes },
	strengthreward: { effect: attributes },
	heromanor: {
		// Areas; the draws of one camp name heroes.
		parnterarea: (value, row) => (row["type"] === "3" ? list("TankInfo")(value, row) : []),
		lucktanks: list("TankInfo"),
	},
	recomlineup: { lineup: list("TankInfo") },
	PMPokedex: { Pmneed: list("TankInfo") },
	PMReward: { FrontID: one("PMReward"), Pmneed: list("TankInfo"), TaskReward: attributes, consume: reward },

	// Equipment, treasures, uniforms, runes, tactics
	EquipInfo: {
		EquipAttributeType: attributeIds,
		EquipRefineType: attributeIds,
		EquipRefineup: alongside("EquipRefineType"),
		EquipSkill: list("refining_effect"),
		SetequipeffectID: one("equip_suit"),
		chip: one("equip_chip"),
		star: attributes,
		moon: attributes,
		sun: attributes,
		ljskill: list("refining_effect"),
	},
	EquipRefine: { lianjinitem: reward },
	equip_chip: { equipid: one("EquipInfo"), tiaozhuan: field("jump") },
	equip_suit: { Relevant: list("EquipInfo"), Effect1: attributes, Effect2: attributes, Effect3: attributes },
	equip_treasure_rongjin_attribute: {
		// The table is known only once the row is, so the rule is made and run on the spot. Cells
		// are text, hence "2" and not 2; with the number the test would never hold. Any type but
		// "2" is looked up among the treasures.
		etid: (id, row) => one(row["type"] === "2" ? "EquipInfo" : "TreasureInfo")(id, row),
		attribute: attributes,
	},
	refining_effect: { effect: attributes },
	TreasureInfo: {
		TreasureAttrT: attributeIds,
		Treasureinit: alongside("TreasureAttrT"),
		TreasureUp: alongside("TreasureAttrT"),
		TreasureAttr: attributeIds,
		TreasureAttrup: alongside("TreasureAttr"),
		WeaponSkill: list("refining_effect"),
		chip: list("treasure_chip"),
		rlSkill: list("refining_effect"),
	},
	TreasureRongJinCost: { costitem: reward },
	treasure_chip: { tiaozhuan: field("jump") },
	fashion_equip_strength: { streng: attributes },
	fashion_equip_value: {
		rolefashionid: list("TankInfo"),
		tankid: one("TankInfo"),
		basevalue: attributes,
		htart: list("fashion_equip_skill"),
		activateid: one("fashion_equip_skill"),
		TG: field("jump"),
	},
	fashion_equip_skill: { value: attributes },
	fashion_equip_compose: {
		compose: list("fashion_equip_value"),
		basicceffect: one("fashion_equip_skill"),
		growingeffect: one("fashion_equip_skill"),
	},
	weapon_production_attribute_growth: { id: attributeIds },
	weapon_production_level_up_consume: {
		blue: reward,
		purp: reward,
		orang: reward,
		red: reward,
		gold: reward,
		bluecost: reward,
		purpcost: reward,
		orangcost: reward,
		redcost: reward,
		goldcost: reward,
	},
	rune: { value: attributes, chip: one("rune_chip"), tiaozhuan: field("jump") },
	rune_chip: { runeid: one("rune"), tiaozhuan: field("jump") },
	tacticalActivate: { goto: one("item"), Character: list("tacticalActivate") },
	position_attribute: {
		p1: attributes,
		p2: attributes,
		p3: attributes,
		p4: attributes,
		p5: attributes,
		p6: attributes,
	},
	tactical_level: { tacticalid: one("tacticalActivate"), needcurrency: reward, needitems: reward, attributes },
	tactical_formation_level_up: { p1: reward, p2: reward, p3: reward, p4: reward, p5: reward, p6: reward },
	tactical_reward: { rewards: reward },
	technology_reward: {
		// Every fifth level gives an item.
		reward: (value, row) => (int(row["id"]) % 5 ? attributes : field("item"))(value, row),
	},

	// Items, shops, levels
	item: { reward, tiaozhuan: one("jump") },
	item_shop: { shopid: itemOf("type") },
	shop_gift: { itemid: one("item") },
	exchange_shop: { shopid: itemOf("type"), cost1: reward, cost2: reward },
	achieve_reward: { rewardinfo: reward, price: reward },
	guidlimitgoods: { goodsid: itemOf("type") },
	vipshop: { coststr: reward, rewardstr: reward },
	gamereward: { rewardinfo: reward },
	Partner_boon: { reward },
	jump: { lv: one("gongnengkaifang"), img: pictureOrWays },
	pay: { shouchong: reward },
	gongnengkaifang: {
		key: unlockKey,
		lv: sameAs("onLv"),
		onLv: unlockLevel,
		xianshiLV: sameAs("showLv"),
		showLv: unlockLevel,
		desc: unlockText,
	},
	sound: { sound: soundFile },
	levelup: { kaifangA: one("jump"), kaifangB: one("jump"), kaifangC: one("jump") },
	zeph_vip: { baoxiang: reward },
	function_week: { funtionid: one("gongnengkaifang") },
	gameassist: { functionid: one("gongnengkaifang"), oncereward: reward },

	// Campaign, idle map, stories
	CityInformation: {
		probabilitygoods: reward,
		probabilityitems: reward,
		enemyid: list("duplicate"),
		bossid: one("TankInfo"),
		bossArray: field("TankInfo"),
		bossreward: reward,
		functionOpen: list("jump"),
	},
	duplicate: {
		enemyArray1: field("TankInfo"),
		enemyArray2: field("TankInfo"),
		enemyArray3: field("TankInfo"),
		nextDuplicateid: one("duplicate"),
		cityId: one("CityInformation"),
		drop: reward,
		mapID: one("battle_map"),
		size_id: one("tank_size"),
	},
	passcity_reward: { reward },
	house: { bossname: one("TankInfo"), killreward: reward, xunluo: reward, jiesuan: reward },
	territory: { itemsfalling: reward, garrison: field("TankInfo") },
	daily_duplicate: { reward: onlyReward, bossrx: one("TankInfo"), enemy: field("TankInfo") },
	dianjiangtai: { cityid: one("CityInformation"), peopleid: one("TankInfo"), guareward: reward },
	battlescript: { helper: field("TankInfo"), enemy: field("TankInfo") },
	Checkpoint: { MapID: one("battle_map") },
	Dialogue: { dialogue: list("DialogueStep") },
	DialogueStep: { dialogueRoleId: one("TankInfo"), reward: field("item") },
	Guide: { guideStep: list("GuideStep", ","), mainStep: one("GuideStep"), guideGuideRequire: one("Guide") },
	lose_guide: { Icon1: one("lose_guide_index"), Icon2: one("lose_guide_index"), Icon3: one("lose_guide_index") },
	task_daily: { rewards: rewardOfTask, tiaozhuan: one("jump"), opens: one("gongnengkaifang") },
	task_jifen: {
		jianglia: reward,
		jianglib: reward,
		jianglic: reward,
		jianglid: reward,
		jianglie: reward,
		jianglif: reward,
	},
	Task_guide: { task_reward: reward, tasks: list("Task_pool") },
	Task_pool: { tiaozhuan: one("jump"), target: field("task_icon") },

	// Events and challenges
	pitrank: { rankreward: reward, scorereward: reward },
	activity_elevenpay: { rewardinfo: reward },
	holiday_login: { loginreward: reward },
	huodongliebiao: { tiaozhuan: one("jump") },
	zeph_activity_thirtyday: { jiangliwupin: reward },
	holiday_pay: { payreward: reward },
	holiday_cost: { reward },
	holiday_exchange: { item: reward, reward },
	zeph_activity_holiday: { rewards: reward },
	zeph_activity_holiday_creat: { tiaozhuan: one("jump") },
	zeph_activity_exchange: { duihuan: reward, xiaohao: reward },
	zeph_activity_energy: { jiangligailv: chance },
	zeph_activity_pray: { jiangliyi: reward },
	zeph_activity_vipspree: { jiangli: reward },
	zeph_activity_fresh: { jiangli: reward },
	zeph_activity_discount: { shangpin: reward },
	zeph_activity_function: { huodongid: one("huodongliebiao"), jianglineirong: reward },
	zeph_activity_fight: { combatreward: reward },
	zeph_activity_sevenday: { shangpin: reward },
	zeph_activity_redtank: { hongwujiang: reward },
	zeph_activity_singlepay: { jianglineirong: reward },
	zeph_activity_totalpay: { jianglineirong: reward },
	zeph_activity_seriesbase: { foundationreward: reward },
	zeph_activity_seriesextal: { bonuscontent: reward },
	zeph_activity_task: { jianglineirong: reward },
	zeph_activity_task_title: { tiaozhuan: one("jump") },
	zeph_activity_login: { denglujiangli: reward, chongzhijiangli: reward, banjiangqianggou: reward },
	facebook_task: { award: reward },
	activity_groupbuy: { rewardstr: reward },
	activity_groupbuydesc: { str: list("activity_groupbuy") },
	soul_reward: { xingxiang: one("TankInfo"), prizes: reward },
	soul_pay: { payreward: reward },
	soul_cost: { costreward: reward },
	soul_point: { pointreward: reward },
	soul_exchange: { costitem: reward, gainreward: reward },
	race_stable: { horseid: one("item") },
	race_upstable: { cost: reward },
	race_rankreward: { reward, scorereward: reward },
	race_totalpay: { reward },
	race_yulan: { zhanshi: reward },
	officer_info: { robotid: one("TankInfo") },
	officer_medal: { defenceaddtion: attributes },
	officer_salary: { reward },
	tongque_floor: { passreward: reward, extrareward1: reward, extrareward2: reward, extrareward3: reward },
	tongque_rank: { reward1: reward, reward2: reward, reward3: reward, reward4: reward },
	serverbattle_buff: { bufftype: attributeIds },
	serverbattle_exchange: { costitem: reward, gainreward: reward },
	serverbattle_rank: { reward },
	eightbattle_buff: { bufftype: attributeIds },
	eightbattle_circlereward: { rewardstr: reward },
	eightbattle_info: { reward },
	eightbattle_rankreward: { reward },
	guidheavenreward: { reward },
	guidduplicate: {
		nextcid: one("guidduplicate"),
		e1: field("TankInfo"),
		e2: field("TankInfo"),
		e3: field("TankInfo"),
		e4: field("TankInfo"),
		cbtion: reward,
		etbtion: reward,
		killcbtion: reward,
	},
	guidchapterreward: { cid: one("guidduplicate"), reward },
	legionaward: { reward },
	towerenemy: { XID: one("TankInfo") },
	towerstarreward: { STAR3: reward, STAR6: reward, STAR9: reward },
	towerlevelshop: { goodsid: itemOf("type") },
	explore: { drop: reward },
	zheng_zhan_task: { award: reward },
	zheng_zhan_shop: { item: reward, award: reward },
	exploitreward: { rewardinfo: reward },
	rebel_rank_reward: { exploitreward: one("gamereward"), damagereward: one("gamereward") },
	bossbattle_value: { image: one("TankInfo"), reward },
	bossbattle_rank: { rewardid: one("gamereward") },
};
