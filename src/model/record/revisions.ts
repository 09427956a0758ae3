/**
 * Tells when the player record has become another, however that came: a reply, a quiet poll, a payment, a message object
 * that copied a field. Nobody has to announce anything, as the fields themselves are compared every few frames.
 */
import { ROLE_FLAG } from "#cfg/role-flag";
import { director } from "#kit";
import { session } from "#model/session";
import { RoleFields } from "./role-fields";

/** A value of `ROLE_FLAG`. */
export type RecordPart = (typeof ROLE_FLAG)[keyof typeof ROLE_FLAG];

type Field = keyof RoleFields;

/** Lists and records are new ones after each reply that carried them. All other fields belong to ROLE. */
const PART_OF: Partial<Record<Field, RecordPart>> = {
	tankList: ROLE_FLAG.TANK,
	itemList: ROLE_FLAG.ITEM,
	equipList: ROLE_FLAG.EQUIP,
	treasureList: ROLE_FLAG.TREASURE,
	matrix: ROLE_FLAG.MATRIX,
	duplicateList: ROLE_FLAG.CITY,
	cityList: ROLE_FLAG.CITY,
	heroCityList: ROLE_FLAG.CITY,
	eliteCityList: ROLE_FLAG.CITY,
	treasureChipList: ROLE_FLAG.TREASURE_CHIP,
	equipChipList: ROLE_FLAG.EQUIP_CHIP,
	tankChipList: ROLE_FLAG.TANK_CHIP,
	roleGuid: ROLE_FLAG.ARMYGROUP,
	guid: ROLE_FLAG.ARMYGROUP,
	awakeItemList: ROLE_FLAG.AWAKEEQUIP,
	houseList: ROLE_FLAG.ZHUDI,
	uniformList: ROLE_FLAG.FASHION,
	friendsList: ROLE_FLAG.FRIEND,
	eventCityList: ROLE_FLAG.EVENTCITY,
	runeList: ROLE_FLAG.RUNE,
	runeChipList: ROLE_FLAG.RUNE_CHIP,
	tacticalList: ROLE_FLAG.TACTICAL,
	weaponList: ROLE_FLAG.WEAPON,
	campsitelist: ROLE_FLAG.CROSSSERVERARENA,
};

/** They differ after each load although nothing has happened, or follow from other fields. */
const NO_NEWS: readonly Field[] = [
	"servertime",
	"timedifference",
	"flag",
	"preLevel",
	"preExp",
	"preGuajicity",
	"showPreLevel",
	"needShowLevelUp",
	"storyInfo",
	"activityIdList",
	"heroList",
	"_formTankList",
	"_helpTankList",
	"_bestUnloadEquipQuality",
	"_bestUnloadTreasureQuality",
	"_bestUnloadWeaponQuality",
];

const watched = (Object.keys(new RoleFields()) as Field[])
	.filter((field) => !NO_NEWS.includes(field))
	.map((field) => ({ field, part: PART_OF[field] ?? ROLE_FLAG.ROLE, known: undefined as unknown }));
/** When each part last became another, counted by `now`. */
const changes = new Map<RecordPart, number>();
let now = 0;
let lookedAt = Number.NEGATIVE_INFINITY;
/** Seconds. The record has so many fields that a look in every frame would be the dearest thing on a quiet screen. */
const PAUSE = 0.04;

function look(): void {
	lookedAt = director.now;
	const record = session.roleBaseInfo;
	for (const one of watched) {
		const [value, before] = [record[one.field], one.known];
		if (value === before) continue;
		one.known = value;
		// Of short lists of texts a new one may say the same.
		if (one.part !== ROLE_FLAG.ROLE || String(value) !== String(before)) changes.set(one.part, ++now);
	}
}

/**
 * A number that grows whenever one of these parts of the record has become another; ALL stands for any. It may be a few
 * frames late, unless a `fresh` one is asked for.
 */
export function revisionOf(parts: readonly RecordPart[], fresh = false): number {
	if (fresh || director.now - lookedAt >= PAUSE) look();
	if (parts.includes(ROLE_FLAG.ALL)) return now;
	return Math.max(0, ...parts.map((part) => changes.get(part) ?? 0));
}
