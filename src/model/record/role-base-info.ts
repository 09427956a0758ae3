/** The one record of the logged-in player. Replies fill it, screens draw it; it knows neither. */
import { GAME_CHANNEL } from "#cfg/channels";
import type { HouseEntry, RoleInfo, RoleTower, RoleVipInfo, response1101 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { entries, int, type RowId } from "#cfg/table";
import { HOST_CLASS } from "#host/host";
import { announce } from "#kit";
import { GameSdk } from "#model/host/game-sdk";
import { getInfoListByStr } from "#model/items";
import { accountNow } from "#model/per-account";
import { ports } from "#model/ports";
import { session } from "#model/session";
import { City, Duplicate, EliteCity, HeroCity, RoleEventCity } from "./campaign-records";
import { Guid, RoleGuid } from "./guild-records";
import { playedLists } from "./played-lists";
import { RoleEquip, RoleEquipChip } from "./role-equip";
import type { RoleFields } from "./role-fields";
import { RoleHouse } from "./role-house";
import { RoleAwakeItem, RoleItem } from "./role-item";
import { linkOwned } from "./role-links";
import { RoleLookups } from "./role-lookups";
import { RoleMatrix } from "./role-matrix";
import { LEVEL_RISEN, type LevelRise, RECHARGED, RED_DOTS_CHANGED, ROLE_INFO_LOADED } from "./role-news";
import { RoleRune, RoleRuneChip } from "./role-rune";
import { RoleTactical } from "./role-tactical";
import { RoleTank, RoleTankChip } from "./role-tank";
import { RoleTreasure, RoleTreasureChip } from "./role-treasure";
import { RoleUniform } from "./role-uniform";
import { RoleWeapon } from "./role-weapon";

/**
 * Makes a comparison for `sort` by a numeric field, smallest first.
 */
const ascending =
	<K extends string>(key: K) =>
	(one: Record<K, number>, other: Record<K, number>): number =>
		one[key] - other[key];

/**
 * One object serves for every account: replies and fresh starts change it in place, so references
 * to it stay good. `LoadRoleBaseInfo` is `read` plus the news; `read` alone copies silently.
 */
export class RoleBaseInfo extends RoleLookups {
	/** Whose record this is. */
	private account = "";

	// ---- loading

	/** Takes over a role-info reply, and tells what happened. A refresh that failed brings none. */
	LoadRoleBaseInfo(reply: response1101 | undefined): void {
		if (!reply) return;
		// Another account's levels and purchases are no measure for this one's. Every login asks for everything: a part
		// that comes before is a late answer to the former account.
		if (Number(reply.flag) === ROLE_FLAG.ALL && this.account !== accountNow()) this.startFresh();
		// Noted after a possible fresh start and before the copying. After a fresh start the level
		// is 0, which keeps the first load from announcing a rise or a recharge.
		const { level, vipexp } = this;
		this.read(reply);
		// Without `roleinfo` there is no new guide text, and rebuilding would empty the story
		// lists for nothing.
		if (reply.roleinfo) this.rebuildPlayedLists();
		if (level > 0 && this.level > level) this.tellOfRise({ from: level, to: this.level });
		// Asks for the level, not for earlier points, so that a player's first purchase, from 0,
		// is told as well.
		if (level > 0 && this.vipexp > vipexp) tellOfRecharge(this.vipexp - vipexp);
		// Comes after the copying and linking, so listeners see a complete record.
		announce(ROLE_INFO_LOADED);
		this.showRedPoint();
	}

	/** Forgets everything, as at a login. */
	startFresh(): void {
		// Copies the fields of an empty record onto this one. The account is set with them;
		// otherwise each later full reply would wipe the record again.
		Object.assign(this, new RoleBaseInfo(), { account: accountNow() });
		// The guides alone need this: `rebuildPlayedLists` carries them over, and the former
		// account's would mix with the new one's. Cutting the length keeps the array that others
		// hold.
		playedLists.GuideManager.length = 0;
	}

	showRedPoint(): void {
		announce(RED_DOTS_CHANGED);
	}

	/** Copies a reply and tells nobody: what it carries replaces what was there, the rest stays. */
	read(reply: response1101): void {
		// Must come first, as `haveTheKindInfoUpdate` reads it for each list below. Single records
		// go by their presence in the reply instead, whatever the flag says.
		this.flag = reply.flag ?? "";
		if (reply.roleinfo) this.ReadBaseInfo(reply.roleinfo);
		if (reply.rolevipinfo) this.ReadVipInfo(reply.rolevipinfo);
		if (reply.roletower) this.ReadTowerInfo(reply.roletower);
		if (reply.rolenote) this.noteNum = reply.rolenote.noteNum ?? 0;
		// A new object each time, so places that the reply leaves out don't survive, and
		// `revisionOf`, which compares by identity, notices the change.
		if (reply.rolematrix) this.matrix = readInto(new RoleMatrix(), reply.rolematrix);
		if (reply.roleguid) this.roleGuid = readInto(new RoleGuid(), reply.roleguid);
		// Stands after `roleguid`, so that a nameless guild also removes the membership just read.
		if (reply.guidinfo?.guidName) this.guid = readInto(new Guid(), reply.guidinfo);
		// One without a name says that there is none any more.
		else if (reply.guidinfo) this.guid = this.roleGuid = null;
		this.readOwned(reply);
		this.readCampaign(reply);
		// A part that is named but has no list empties the houses; the same goes for friends and
		// camp sites.
		if (this.haveTheKindInfoUpdate(ROLE_FLAG.ZHUDI)) this.ReadHouseInfo(reply.rolehouse);
		if (this.haveTheKindInfoUpdate(ROLE_FLAG.FRIEND)) this.friendsList = reply.rolefriends ?? [];
		// Flattens the six places of each camp into one list of ids and drops the vacant ones, so
		// an index here doesn't tell the place.
		if (this.haveTheKindInfoUpdate(ROLE_FLAG.CROSSSERVERARENA))
			this.campsitelist = (reply.campsitelist ?? [])
				.flatMap((entry) => {
					const { site1 = "", site2 = "", site3 = "", site4 = "", site5 = "", site6 = "" } = entry;
					return [site1, site2, site3, site4, site5, site6];
				})
				.filter((id) => id !== "" && id !== "0");
		// Last, because it connects heroes, formation and gear, and any of them may have just been
		// replaced. It runs for partial replies too: a new formation alone changes who wears what.
		linkOwned(this);
	}

	/**
	 * Each list goes through `part` with two key names: the id in the reply's entry and the one in
	 * the record, which differ for some kinds ("Id" and "id").
	 */
	private readOwned(reply: response1101): void {
		const { TANK, ITEM, AWAKEEQUIP, EQUIP, TREASURE, WEAPON, FASHION, RUNE, TACTICAL } = ROLE_FLAG;
		const { TANK_CHIP, EQUIP_CHIP, TREASURE_CHIP, RUNE_CHIP } = ROLE_FLAG;
		const { roletankchip, roleequipchip, roletreasurechip, rolerunechip, rolefashionequip } = reply;
		this.tankList = this.part(TANK, this.tankList, reply.roletank, RoleTank, "id", "id");
		// An index over the same hero objects, rebuilt each time so that it can't point to heroes
		// who are gone.
		this.heroList = new Map(this.tankList.map((hero) => [hero.id, hero]));
		this.itemList = this.part(ITEM, this.itemList, reply.roleitem, RoleItem, "id", "id");
		this.awakeItemList = this.part(AWAKEEQUIP, this.awakeItemList, reply.roleawake, RoleAwakeItem, "Id", "id");
		this.equipList = this.part(EQUIP, this.equipList, reply.roleequip, RoleEquip, "id", "id");
		this.treasureList = this.part(TREASURE, this.treasureList, reply.roletreasure, RoleTreasure, "id", "id");
		this.weaponList = this.part(WEAPON, this.weaponList, reply.roleweaponproduction, RoleWeapon, "id", "id");
		this.uniformList = this.part(
			FASHION,
			this.uniformList,
			rolefashionequip,
			RoleUniform,
			"fashionEquipId",
			"uniformId",
		);
		this.runeList = this.part(RUNE, this.runeList, reply.rolerune, RoleRune, "Id", "id");
		// Sorts in place, even when the reply had no runes. The array stays the same one, so this
		// alone doesn't count as a change for `revisionOf`.
		this.runeList.sort(ascending("runeId"));
		this.tacticalList = this.part(TACTICAL, this.tacticalList, reply.roletactical, RoleTactical, "Id", "id");
		this.tacticalList.sort(ascending("type"));
		this.tankChipList = this.part(TANK_CHIP, this.tankChipList, roletankchip, RoleTankChip, "id", "id");
		this.equipChipList = this.part(EQUIP_CHIP, this.equipChipList, roleequipchip, RoleEquipChip, "id", "id");
		this.treasureChipList = this.part(
			TREASURE_CHIP,
			this.treasureChipList,
			roletreasurechip,
			RoleTreasureChip,
			"id",
			"id",
		);
		this.runeChipList = this.part(RUNE_CHIP, this.runeChipList, rolerunechip, RoleRuneChip, "Id", "id");
		this.runeChipList.sort(ascending("runeChipId"));
	}

	/**
	 * Four lists share the part CITY: when it is named, a list missing from the reply becomes
	 * empty rather than staying as it was.
	 */
	private readCampaign(reply: response1101): void {
		const { CITY, EVENTCITY } = ROLE_FLAG;
		const { roleduplicate, rolecity, roleherocity, roleelitecity, roleeventcity } = reply;
		this.duplicateList = this.part(CITY, this.duplicateList, roleduplicate, Duplicate, "duplicateId", "duplicateId");
		this.cityList = this.part(CITY, this.cityList, rolecity, City, "cityId", "Id");
		this.heroCityList = this.part(CITY, this.heroCityList, roleherocity, HeroCity, "heroCityId", "Id");
		this.eliteCityList = this.part(CITY, this.eliteCityList, roleelitecity, EliteCity, "elitecityId", "Id");
		this.eventCityList = this.part(EVENTCITY, this.eventCityList, roleeventcity, RoleEventCity, "cityId", "cityId");
		// Replies may bring 50002 before 50001; lookups get them in ascending order.
		this.eventCityList.sort(ascending("cityId"));
	}

	/** The records of one list of the reply; the former ones when it doesn't carry that part. */
	private part<E, R extends { read(entry: E): void }>(
		kind: number,
		former: R[],
		list: readonly E[] | undefined,
		Kind: new () => R,
		entryId: keyof E,
		recordId: keyof R,
	): R[] {
		// A part that wasn't carried gives back the very same array, not a copy.
		return this.haveTheKindInfoUpdate(kind) ? reload(former, list, Kind, entryId, recordId) : former;
	}

	/** Whether the latest reply carried this part of the record: a value of `ROLE_FLAG`. */
	haveTheKindInfoUpdate(kind: RowId): boolean {
		// The whole flag must equal ALL: "1,4" is NaN as a number and names just its parts. Both
		// sides are turned into numbers, so `kind` may be text.
		return Number(this.flag) === ROLE_FLAG.ALL || this.flag.split(",").some((part) => int(part) === int(kind));
	}

	/**
	 * Fields missing from the entry keep their values, except for the guide text and
	 * `waitforinfo`, which are set anew each time. The three former values have to be saved before
	 * `take` overwrites them.
	 */
	ReadBaseInfo(entry: RoleInfo): void {
		this.preLevel = this.level;
		this.preExp = this.exp;
		this.preGuajicity = this.guajicity;
		// What the record calls otherwise or keeps in another form; all else has the same name.
		const { Sex, Quality, fashionEquipId, Vigorresume, Energyresume, Crusaderesume, Guiddareresume, ...others } = entry;
		const { herocallnum, extracallOne, extracallTen, creattime, exchangegoods, isSevenday, ...more } = others;
		const { activitypoint, label, waitforinfo, ...alike } = more;
		// Renamed fields were taken out above, so what is left must match the record's names;
		// `take` has the compiler check that.
		this.take(alike);
		// A missing source field gives undefined here, and `take` skips it. The creation time goes
		// from milliseconds to whole seconds: 1600000000999 becomes 1600000000.
		this.take({
			sex: Sex,
			quality: Quality,
			roleUniformId: fashionEquipId,
			Vigor_resume: Vigorresume,
			Energy_resume: Energyresume,
			Crusade_resume: Crusaderesume,
			Guiddare_resume: Guiddareresume,
			zhaoxianTimes: herocallnum,
			newHeroManorOne: extracallOne,
			newHeroManorTen: extracallTen,
			creattime: creattime && Math.trunc(creattime / 1000),
			shopItemBuyCountInfo: exchangegoods?.split(";"),
			activityIdString: activitypoint,
			activityIdList: activitypoint?.split(","),
		});
		// Local clock minus server clock in milliseconds, positive when the local one is ahead.
		// Subtracting it from `Date.now()` gives the server's time.
		if (entry.servertime) this.timedifference = Date.now() - entry.servertime;
		if (isSevenday !== undefined) this.isDay7Open = isSevenday === 1;
		// Emptied when there is no label, yet no guide is lost: `rebuildPlayedLists` adds to those
		// already known.
		this.storyInfo = label ?? "";
		this.waitforinfo = getInfoListByStr(waitforinfo);
		// At the first load the former level is 0, and nothing is shown. Later replies without a
		// rise leave the mark set, and a quiet `read` sets it as well.
		if (this.preLevel > 0 && this.preLevel < this.level) {
			this.needShowLevelUp = true;
			this.showPreLevel = this.preLevel;
		}
	}

	ReadVipInfo({ totalexploit, ...alike }: RoleVipInfo): void {
		this.take(alike);
		this.take({ exploitOfTheDay: totalexploit });
	}

	ReadTowerInfo(entry: RoleTower): void {
		this.take(entry);
	}

	/**
	 * The list is the complete set: houses not in it are dropped, known ones keep their objects.
	 */
	ReadHouseInfo(list: HouseEntry[]): void {
		this.houseList = reload(this.houseList, list, RoleHouse, "houseId", "houseId");
	}

	/** Copies the fields that are there. */
	private take<F extends { [K in keyof F]: K extends keyof RoleFields ? RoleFields[K] | undefined : never }>(
		fields: F,
	): void {
		// Undefined alone means "not sent"; 0, false and null are values and overwrite what was
		// there.
		for (const [name, value] of Object.entries(fields)) if (value !== undefined) Object.assign(this, { [name]: value });
	}

	/** The server remembers the guides alone. One that was marked since the login stays: its news may be under way. */
	private rebuildPlayedLists(): void {
		// Must be built before the lists are emptied. With guides 3 and 8 known and "3,5" from the
		// server, the result is 3, 8, 5.
		const guides = new Set([...playedLists.GuideManager, ...entries(this.storyInfo, ",")]);
		// The arrays are emptied, not replaced, since the managers hand out these very objects.
		for (const list of Object.values(playedLists)) list.length = 0;
		playedLists.GuideManager.push(...guides);
	}

	private tellOfRise(rise: LevelRise): void {
		const { UC, HUAWEI } = GAME_CHANNEL;
		// On Android two channels get the player's data through their SDK as well; this and the
		// session's report go out before listeners hear of the rise.
		if (ports.system === "android" && (session.channel === UC || session.channel === HUAWEI))
			GameSdk.sdkSubmitPlayerData();
		session.sendUserInfo();
		announce(LEVEL_RISEN, rise);
	}
}

/**
 * Returns the record, so that creating, filling and assigning fit in one expression.
 */
function readInto<E, R extends { read(entry: E): void }>(record: R, entry: E): R {
	record.read(entry);
	return record;
}

/** Reads a list anew. Each record stays the thing it was, by these fields, so that a screen may hold it. */
function reload<E, R extends { read(entry: E): void }>(
	former: readonly R[],
	list: readonly E[] | undefined,
	Kind: new () => R,
	entryId: keyof E,
	recordId: keyof R,
): R[] {
	// If two former records share an id, the later one is kept.
	const known = new Map<unknown, R>(former.map((record) => [record[recordId], record]));
	return (list ?? []).map((entry) => {
		const id = entry[entryId];
		const record = known.get(id) ?? new Kind();
		// Each former record is used once. A second entry with the same id gets a new record
		// instead of overwriting the first.
		known.delete(id);
		record.read(entry);
		return record;
	});
}

/**
 * Goes either to the host or to listeners, not to both. The host gets half the points as text, so
 * 201 becomes "100.5"; `RECHARGED` carries the full number.
 */
function tellOfRecharge(gained: number): void {
	if (session.channel === GAME_CHANNEL.VESHKA) ports.callHost(HOST_CLASS.NATIVE, "jsAfterPay", String(gained / 2));
	else announce(RECHARGED, gained);
}
