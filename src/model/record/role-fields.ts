import type { FriendEntry } from "#cfg/messages.gen";
import type { City, Duplicate, EliteCity, HeroCity, RoleEventCity } from "./campaign-records";
import type { Guid, RoleGuid } from "./guild-records";
import type { RoleEquip, RoleEquipChip } from "./role-equip";
import type { RoleHouse } from "./role-house";
import type { RoleAwakeItem, RoleItem } from "./role-item";
import type { RoleMatrix } from "./role-matrix";
import type { RoleRune, RoleRuneChip } from "./role-rune";
import type { RoleTactical } from "./role-tactical";
import type { RoleTank, RoleTankChip } from "./role-tank";
import type { RoleTreasure, RoleTreasureChip } from "./role-treasure";
import type { RoleUniform } from "./role-uniform";
import type { RoleWeapon } from "./role-weapon";

/** Everything that the server tells of the player. Times are milliseconds of the server's clock. */
export class RoleFields {
	// ---- identity and progress

	rolename = "";
	/** A value of `ROLE_SEX`. */
	sex = 0;
	/** Of the lead, 1 white to 7 gold. */
	quality = 0;
	/** Also the highest level of every hero. 0 until the record is loaded. */
	level = 0;
	/** Within the level. */
	exp = 0;
	/** Level and experience before the latest load. */
	preLevel = 0;
	preExp = 0;
	/** The level before the latest rise. */
	showPreLevel = 0;
	/** The player has not been told yet of a rise. */
	needShowLevelUp = false;
	/** The lead's sequence id. */
	tankSeqid = "";
	/** The uniform that the lead wears. */
	roleUniformId = 0;
	/** In seconds. */
	creattime = 0;
	/** Total fight value, as the server computes it. */
	fight = 0;
	teamexp = 0;
	/** Tech study. */
	technologylevel = 0;
	arenaRank = 0;
	/** The sequence id of the formation tactic in use. */
	curTacticalId = 0;
	/** The camp chosen for the official posts. */
	officerCamp = 0;

	// ---- VIP and recharge

	vipLevel = 0;
	/** Ingots recharged so far. */
	vipexp = 0;
	/** 1: there was a first recharge. */
	ispay = 0;
	/** The gift for it: 0 not earned, 1 to be claimed, 2 claimed. */
	ispayreward = 0;
	payInfo = "";
	/** The small and the large monthly card. */
	monthopenstr1 = "";
	monthopenstr2 = "";
	/** The VIP gift bags that were bought: item ids, joined by ";". */
	giftvipbuyinfo = "";

	// ---- currencies

	coin = 0;
	/** Ingots, the currency that is bought. */
	ingot = 0;
	/** From the arena. */
	prestige = 0;
	/** From battles. */
	exploits = 0;
	/** To the guild. */
	contribution = 0;
	/** Hero souls (`JIANGHUN`). */
	soul = 0;
	/** Divine souls (`SHENHUN`). */
	spirit = 0;
	/** Fame. */
	walmart = 0;
	/** Protection coins of the cross-server arena (`CAMP_MONEY`). */
	aegis = 0;
	/** Army soul. */
	mkz = 0;
	smeltingValue = 0;
	/** Star luck in recruitment. */
	starpoint = 0;

	// ---- what comes back with time, and when the next one arrives

	vigor = 0;
	energy = 0;
	/** Crusade tokens. */
	crusade = 0;
	/** Guild challenges. */
	guiddare = 0;
	Vigor_resume = 0;
	Energy_resume = 0;
	Crusade_resume = 0;
	Guiddare_resume = 0;

	// ---- the server's clock

	/** At the latest load. */
	servertime = 0;
	/** Device clock minus server clock. */
	timedifference = 0;

	// ---- recruitment

	/** Discounts of senior recruits, in tenths of the price. */
	discountsj = 0;
	extraDiscount = 0;
	/** The number of the current senior recruit. */
	zhaoxianTimes = 0;
	/** When the next senior recruit is free; 0: now. */
	nextfreesjtime = 0;
	/** The camp that recruits now, and until when. */
	nowzhenying = 0;
	lefttime = 0;
	/** Free common recruits used today. */
	Freezjnum = 0;
	/** When the next common recruit is free; 0: now. */
	Leftfreezjtime = 0;
	/** Free camp recruits left, and those made today. */
	Freezynum = 0;
	Dayzynum = 0;
	/** Middle recruits of one and of ten. */
	heroManorOne = 0;
	heroManorTen = 0;
	/** Senior recruits of one and of ten. */
	newHeroManorOne = 0;
	newHeroManorTen = 0;

	// ---- what is counted by the day

	towerresetcount = 0;
	HeroDuplicateCount = 0;
	BuyCorpDupCount = 0;
	/** The level that the exploit rewards go by. */
	Playerlevel = 0;
	/** Exploit rewards claimed today, joined by ",". */
	Exploitrewardstr = "";
	exploitOfTheDay = 0;
	/** Goods bought in the mall: "id,count;" for each. */
	ItembuyInfo = "";
	/** The locked pages of the hero collection. */
	fieldGuideInfo = "";
	roitcount = 0;
	duplicateresetcount = 0;
	soulshoprefreshcount = 0;
	awakerefreshcount = 0;
	BuyYanwuCount = 0;
	BuyCrusadeCount = 0;
	BuyEnergyCount = 0;
	BuyVigorCount = 0;
	BuyExpTankCount = 0;
	BuyCoinCount = 0;
	BuyEquipBoxCount = 0;
	BuyTreasureBoxCount = 0;
	PetShopRefreshCount = 0;
	WarPlaceResetCount = 0;

	// ---- shops

	/** Purchases in the exchange shops: "position,count,shop" each. */
	shopItemBuyCountInfo: string[] = [];
	/** Claimed shop rewards: "kind,index;" for each. */
	achievereward = "";

	// ---- the expedition tower

	maxStar = 0;
	curStar = 0;
	rewardStar = 0;
	availableStar = 0;
	/** The floor. */
	towerId = 0;
	result = 0;
	/** The reward on offer, and whether it was bought. */
	rewardId = 0;
	isbuyreward = 0;
	/** Bonuses: "type,value;" for each. */
	addtion = "";
	/** "reward,value". */
	starAddtion = "";
	/** Stars of the first two floors of the group. */
	rewardStar1 = 0;
	rewardStar2 = 0;
	/** The highest floor that the one-key expedition reaches, and the bonuses that it offers. */
	hightowerid = 0;
	onekeyaddtion = "";

	// ---- campaign, idle screen, smaller features

	/** The idle city, now and before the latest load. */
	guajicity = -1;
	preGuajicity = 0;
	passrewardid = 0;
	/** Kinds of daily dungeons that were fought today, joined by ";". */
	dailyDuplicateInfo = "";
	/** Quick idles bought. */
	buyfastnum = 0;
	/** Until when nobody may snatch the player's treasures. */
	Freefighttime = 0;
	territoryRefresh = 0;
	/** Refreshes of the hero change. */
	partnerRefresh = 0;
	/** 1: the next new name is free. */
	freeChangeName = 0;
	/** Dispatches of the roll-call stand: city, a second field, end time. `MSG_Get_dianjiangtai_list` hands them out. */
	waitforinfo: string[][] = [];

	// ---- events and the calendar

	isDay7Open = false;
	isbossopen = 0;
	isgroupopen = 0;
	iselevenopen = 0;
	/** 0 none, 1 double-twelve, 2 soul gathering, 3 horse race. */
	isholiday = 0;
	holidaystr = "";
	/** A pair; the second is 0 while today's sign-in is open. */
	signactivity = "";
	/** The notice activities that the player has opened, joined by "," and as a list. */
	activityIdString = "";
	activityIdList: string[] = [];
	comment = 0;
	/** 1 Monday to 7 Sunday. */
	weekday = 0;
	/** These three come with the activities: the week, its day (0 Sunday), the day since the server opened. */
	week = 1;
	dayOfWeek = 1;
	openday = 1;
	/** The digging event. */
	pitCount = 0;
	boxCount = 0;
	boxId = 0;
	boxReward = "";
	lastBoxId = 0;
	paidBox = 0;

	// ---- guide and hero collection

	/** The guides that the player has been through, joined by ",". */
	storyInfo = "";
	taskInfo = "";

	// ---- what the player owns

	tankList: RoleTank[] = [];
	/** The same heroes by sequence id. */
	heroList: ReadonlyMap<string, RoleTank> = new Map();
	itemList: RoleItem[] = [];
	awakeItemList: RoleAwakeItem[] = [];
	equipList: RoleEquip[] = [];
	treasureList: RoleTreasure[] = [];
	/** War banners. */
	weaponList: RoleWeapon[] = [];
	uniformList: RoleUniform[] = [];
	/** By rune id; the fragments by theirs. */
	runeList: RoleRune[] = [];
	runeChipList: RoleRuneChip[] = [];
	/** By type. */
	tacticalList: RoleTactical[] = [];
	treasureChipList: RoleTreasureChip[] = [];
	equipChipList: RoleEquipChip[] = [];
	tankChipList: RoleTankChip[] = [];
	/** Null until there is one. */
	matrix: RoleMatrix | null = null;
	/** The sequence ids of all heroes in the formations of the cross-server arena. */
	campsitelist: string[] = [];
	/** Patrols in the territory. */
	houseList: RoleHouse[] = [];
	friendsList: FriendEntry[] = [];
	/** Messages in the message centre. */
	noteNum = 0;
	/** The campaign's stages, and its chapters of three kinds. */
	duplicateList: Duplicate[] = [];
	cityList: City[] = [];
	heroCityList: HeroCity[] = [];
	eliteCityList: EliteCity[] = [];
	/** Cities of the idle map, by city id: the last one is the furthest. */
	eventCityList: RoleEventCity[] = [];
	/** The player's place in the guild, and the guild; null outside one. */
	roleGuid: RoleGuid | null = null;
	guid: Guid | null = null;

	// ---- what follows from it

	/** The heroes of the formation, and the reinforcements, in the order of their places. */
	_formTankList: RoleTank[] = [];
	_helpTankList: RoleTank[] = [];
	/** The best quality that nobody wears, by the type of the gear; 0 for none. */
	_bestUnloadEquipQuality: number[] = [];
	_bestUnloadTreasureQuality: number[] = [];
	_bestUnloadWeaponQuality: number[] = [];

	/** The parts that the latest reply carried: "1" for everything, else values of `ROLE_FLAG` joined by ",". */
	flag = "";
}
