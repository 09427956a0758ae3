/** The account that has some of everything, made from the tables: tests and pictures are taken with it. */

import type { RoleInfo, TankEntry } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { whole } from "#net/schema";
import { type Account, newId, type PlayerRecord, stockWith } from "./accounts";
import { clock, DAY, MINUTE } from "./clock";
import { newBanner, newEquip, newHero, newTactic, newTreasure, newUniform } from "./things";

type Ids = () => string;

const LEVEL = 80;
const GREEN = 2;
const EXPERIENCE_HERO = 5;
/** Hero kinds that stand for the player in one uniform or another. */
const isLead = (kind: number): boolean => kind >= 83000 && kind < 85000;

/** Beside the lead. */
const FORMATION = [80006, 80011, 80012, 80045, 80030];
const REINFORCEMENTS = [80013, 80002, 80001, 80007, 80020, 80024];
/** What each hero of the formation wears: all of a set at first, less and worse towards the end. */
const EQUIPMENT = [
	[110061, 110062, 110063, 110064],
	[110051, 110052, 110053, 110054],
	[110031, 110032, 110033, 110034],
	[110041, 110042, 110043, 110044],
	[110021, 110022, 110023],
	[110011],
];
const TREASURES = [[40011, 40012], [40007, 40008], [40009, 40010], [40005, 40006], [40001]];
const BANNERS = [[130017, 130026, 130035, 130046, 130055, 130064], [130016, 130025, 130034], [130013]];

/** Rows of the item table that only stand for currencies. */
const NO_ITEMS = [70043, 70044, 70049, 70245, 70299, 70300, 70369, 79003];
const CITIES = 12;

// Importing the module is enough: it hands fillRole over as it loads.
stockWith(fillRole);

/**
 * The steps build on each other. gatherHeroes settles the places that dressHeroes reads, and goFar
 * lists the cities of which introduce takes the last. dressHeroes adds to the lists of equipment,
 * treasures and banners, and fillBag adds to them again, so worn things and spare ones lie
 * together.
 */
function fillRole(account: Account): void {
	const id = (): string => newId(account);
	const { role } = account;
	gatherHeroes(role, id);
	dressHeroes(role, id);
	fillBag(role, id);
	goFar(role);
	introduce(role, id);
}

/** Everybody; green heroes and experience heroes three times, as they are food for the others. */
function gatherHeroes(role: PlayerRecord, id: Ids): void {
	// The account must already have its lead as its first hero. That one is kept, and everybody
	// else is replaced.
	const [lead] = role.roletank as [Required<TankEntry>];
	const others = DataManager.getBaseTankInfoById.all().flatMap((kind) => {
		if (isLead(int(kind.TankId))) return [];
		const food = int(kind.TankQuality) === GREEN || int(kind.Tanktype) === EXPERIENCE_HERO;
		return Array.from({ length: food ? 3 : 1 }, () => newHero(id(), int(kind.TankId)));
	});
	role.roletank = [lead, ...others];

	// The places depend on this order: lead, formation, reinforcements. Of a kind with three
	// copies the first is taken. Each kind must be in the table, or reading its id below throws.
	const heroes = [lead.tankID, ...FORMATION, ...REINFORCEMENTS].map(
		(kind) => role.roletank.find((hero) => hero.tankID === kind) as Required<TankEntry>,
	);
	// The first six, 0 to 5, go to Site1 to Site6, the others, 6 to 11, to helpSite1 to helpSite6.
	const places = heroes.map((hero, i) => [i < 6 ? `Site${i + 1}` : `helpSite${i - 5}`, hero.id]);
	role.rolematrix = whole("MatrixEntry", Object.fromEntries(places));
	// These are the record's own heroes, not copies. From the first to the twelfth the level falls
	// from 80 to 47, the break-through from 10 to 0 and the destiny level from 12 to 1.
	heroes.forEach((hero, i) => {
		hero.tankLevel = LEVEL - i * 3;
		hero.tankBreakthrough = Math.max(0, 10 - i);
		hero.tankReformLevel = Math.max(1, 12 - i);
		hero.tankfight = hero.tankLevel * 1_250;
	});
	lead.cultureInfo = "2400;240;120;120";
	// Made up from levels, not from attributes: the formation's 435 levels times 1250 give 543750.
	role.roleinfo.fight = heroes.slice(0, 6).reduce((sum, hero) => sum + hero.tankfight, 0);
}

function dressHeroes(role: PlayerRecord, id: Ids): void {
	const { Site1, Site2, Site3, Site4, Site5, Site6 } = role.rolematrix;
	[Site1, Site2, Site3, Site4, Site5, Site6].forEach((tankSeqId, place) => {
		// 6 for the lead down to 1 for the sixth hero; the levels of what they wear grow with it.
		const growth = 6 - place;
		for (const kind of EQUIPMENT[place] ?? []) role.roleequip.push({ ...grownEquip(id(), kind, growth), tankSeqId });
		for (const kind of TREASURES[place] ?? [])
			role.roletreasure.push({
				...newTreasure(id(), kind),
				tankSeqid: tankSeqId,
				treasureStrengthLevel: growth * 10,
				treasureRefiningLevel: growth * 2,
			});
		for (const kind of BANNERS[place] ?? [])
			role.roleweaponproduction.push({ ...banner(id(), kind), tankSeqId, weaponProductionLevel: growth * 2 });
	});
}

/** As far as the rules let it come: stars from orange up, and gold only where it is fully refined, as the lead's is. */
function grownEquip(id: string, kind: number, growth: number): ReturnType<typeof newEquip> {
	const quality = int(DataManager.getBaseEquipInfoById(kind)?.EquipQuality);
	const stars = quality >= TANKQUALITY_ID.ORANGE ? growth : 0;
	// True for growth 6 alone, as long as EQUIPMENT has six rows. With another number of rows the
	// gold would go to another hero, or to none.
	const isGilded = growth === EQUIPMENT.length;
	// For the second hero, growth 5: strength 100, refinement 20, 1000 experience, and five stars
	// if the piece is orange or better.
	return {
		...newEquip(id, kind),
		equipStrengthLevel: growth * 20,
		equipRefiningLevel: isGilded ? DataManager.getMaxEquipRefineLevel() : growth * 4,
		equipexp: isGilded ? 0 : growth * 200,
		stars,
		equipStarExp: EquipManager.getStarUpgradeExp(quality, stars - 1) + stars * 40,
		equipLianJinLevel: isGilded ? 4 : 0,
	};
}

/** One of each kind; of fragments, too few and enough in turns. */
function fillBag(role: PlayerRecord, id: Ids): void {
	// Spreads the numbers over 1 to 120 without chance: 1, 38, 75, 112, 29 and so on.
	const some = (i: number): number => ((i * 37) % 120) + 1;
	// Of 30 needed, every third kind gets 30 and the others 10.
	const pieces = (need: string, i: number): number => (i % 3 === 0 ? int(need) : Math.ceil(int(need) / 3));
	const tables = DataManager;
	for (const { EquipID } of tables.getBaseEquipInfoById.all()) role.roleequip.push(newEquip(id(), int(EquipID)));
	for (const { TreasureID } of tables.getBaseTreasureInfoById.all())
		role.roletreasure.push(newTreasure(id(), int(TreasureID)));
	for (const kind of tables.getBaseWeaponInfoById.all()) role.roleweaponproduction.push(banner(id(), int(kind.id)));
	role.roleitem = tables.getBaseItemInfoById
		.all()
		.filter((item) => !NO_ITEMS.includes(int(item.itemid)))
		.map((item, i) => ({ id: id(), itemId: int(item.itemid), itemNum: some(i) }));
	role.roleawake = tables.getBaseAwakeEquipById
		.all()
		.map((item, i) => ({ Id: id(), awakeId: int(item.itemid), AwakeNum: some(i) }));
	role.rolerune = tables.getBaseRuneInfoById.all().map((rune) => ({ Id: id(), runeId: int(rune.id), runeNum: 1 }));
	role.rolerunechip = tables.getBaseRuneChipInfoById
		.all()
		.map((chip, i) => ({ Id: id(), runeChipId: int(chip.id), runeChipNum: pieces(chip.needchip, i) }));
	role.roletankchip = tables.getBaseTankChipById
		.all()
		.map((chip, i) => ({ id: id(), tankChipId: int(chip.tchipid), tankChipNum: pieces(chip.neednum, i) }));
	role.roleequipchip = tables.getBaseEquipChipById
		.all()
		.map((chip, i) => ({ id: id(), equipChipId: int(chip.chipid), equipChipNum: pieces(chip.neednum, i) }));
	// Every second kind is left out. The index in map counts only those kept, so their numbers run
	// 1, 2, 3 and again from 1.
	role.roletreasurechip = tables.getBaseTreasureChipInfoById
		.all()
		.filter((_, i) => i % 2 === 0)
		.map((chip, i) => ({ id: id(), treasureChipId: int(chip.id), treasureChipNum: (i % 3) + 1 }));
	role.rolefashionequip = tables.getBaseUniformInfoById.all().map((uniform) => newUniform(int(uniform.id)));
	// The last uniform in the table is the worn one; with an empty table the id falls back to 0.
	const worn = role.rolefashionequip.at(-1);
	if (worn) worn.EquipStrengthLevel = 60;
	role.roleinfo.fashionEquipId = worn?.fashionEquipId ?? 0;
	const [lead] = role.roletank;
	const forms = entries(tables.getBaseUniformInfoById(role.roleinfo.fashionEquipId)?.rolefashionid);
	// The lead's kind follows the worn uniform, which lists its kinds by sex. The formation holds
	// sequence ids, so the lead keeps his place.
	if (lead) lead.tankID = int(forms[role.roleinfo.Sex]);
}

/** The same banners every time, so that pictures can be compared. */
let turn = 0;
function banner(id: string, kind: number): ReturnType<typeof newBanner> {
	// Takes the place of random numbers: 0.618034, then 0.236068, then 0.854102. The count runs on
	// from banner to banner, so what one gets depends on how many draws came before it.
	return newBanner(id, kind, () => {
		turn = (turn + 0.618034) % 1;
		return turn;
	});
}

/** Twelve cities of the idle map, eleven of them passed. */
function goFar(role: PlayerRecord): void {
	const cities = DataManager.getBaseCityInfoById.all().slice(0, CITIES);
	role.roleeventcity = cities.map((city, i) => {
		const stages = entries(city.enemyid).map(int);
		const isCross = i < CITIES - 1 ? 1 : 0;
		// A passed city stands at its last stage, the current one at its third.
		const duplicateid = (isCross ? stages.at(-1) : stages[2]) ?? 0;
		const startTime = (i + 1) * 97 * MINUTE;
		return whole("EventCityEntry", { cityId: int(city.cityid), isCross, duplicateid, startTime });
	});
	role.roleduplicate = cities
		.slice(0, -1)
		.flatMap((city) => entries(city.enemyid))
		.map((stage) => ({ duplicateId: int(stage), killCount: 1, resetCount: 0, star: 3 }));
	role.roletower = whole("RoleTower", {
		maxStar: 240,
		curStar: 99,
		availableStar: 18,
		towerId: 34,
		result: 1,
		rewardStar: 3,
		rewardStar1: 3,
		addtion: "9,18;8,24;12,10",
		hightowerid: 60,
	});
}

function introduce(role: PlayerRecord, id: Ids): void {
	// The first tactic is the one in use, and curTacticalId below has to name the same one.
	role.roletactical = DataManager.getBaseFormationTacticalInfoById.all().map((tactic, i) => ({
		...newTactic(id(), int(tactic.id)),
		isUser: i === 0 ? 1 : 0,
		siteStrength1: 12 - i,
		siteStrength2: 10 - i,
		siteStrength3: 8 - i,
	}));
	role.rolenote = { noteNum: 3 };
	const riches: RoleInfo = {
		Quality: 6,
		level: LEVEL,
		exp: 1_000,
		vipLevel: 9,
		vipexp: 85_000,
		ispay: 1,
		ispayreward: 2,
		coin: 12_345_678,
		ingot: 128_400,
		prestige: 45_000,
		exploits: 38_000,
		contribution: 5_200,
		soul: 64_000,
		spirit: 9_800,
		walmart: 21_000,
		aegis: 3_400,
		mkz: 7_600,
		smeltingValue: 500,
		starpoint: 45,
		technologylevel: 30,
		arenaRank: 128,
		curTacticalId: int(role.roletactical[0]?.Id),
		nextfreesjtime: clock.now() + DAY,
		guajicity: role.roleeventcity.at(-1)?.cityId ?? 0,
		passrewardid: 4,
	};
	// Overwrites only the fields named in riches; fight and fashionEquipId stay as the former
	// steps set them.
	Object.assign(role.roleinfo, riches);
	role.rolevipinfo.Playerlevel = LEVEL;
}
