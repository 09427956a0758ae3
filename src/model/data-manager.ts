/**
 * The session as screens, messages and the rules of features know it: all of `session`, with the player's record, the
 * fight that is about to be shown, and what is asked of several of them together.
 */

import { ROLE_SEX } from "#cfg/hero-kinds";
import { FORMATIONSTRENGTHEN, ITEM_TYPE } from "#cfg/item-type";
import { ROLE_FLAG } from "#cfg/role-flag";
import { switches } from "#cfg/switches";
import { accessor, type ConfigRow, int, type RowId, type Rows, recordOf, type TableName, table } from "#cfg/table";
import { HOST_CLASS } from "#host/host";
import { BattleData } from "#model/battle/battle-data";
import { RoleBaseInfo } from "#model/record/role-base-info";
import { cities } from "#model/tables/cities";
import { forgetGrowthLimits } from "#model/tables/growth-limits";
import { tableAccessors } from "#model/tables/table-accessors";
import { getItemByIdAndType, itemType } from "./items";
import { ports } from "./ports";
import { session } from "./session";

/** The parts of one country's names. */
interface Names {
	lastname: string[];
	man: string[];
	women: string[];
}

/** By the `type` of a row of `NameDataBase`. */
const NAME_PARTS = ["lastname", "man", "women"] as const;

/** The part of the player record that holds things of a kind. Currencies and counters are in ROLE. */
const FLAG_OF_TYPE: Readonly<Record<number, number>> = {
	[ITEM_TYPE.TANK]: ROLE_FLAG.TANK,
	[ITEM_TYPE.WHITE_TANK]: ROLE_FLAG.TANK,
	[ITEM_TYPE.EQUIP]: ROLE_FLAG.EQUIP,
	[ITEM_TYPE.TREASURE]: ROLE_FLAG.TREASURE,
	[ITEM_TYPE.ITEM]: ROLE_FLAG.ITEM,
	[ITEM_TYPE.AWAKE_ITEM]: ROLE_FLAG.AWAKEEQUIP,
	[ITEM_TYPE.TANK_PIECE]: ROLE_FLAG.TANK_CHIP,
	[ITEM_TYPE.EQUIP_PIECE]: ROLE_FLAG.EQUIP_CHIP,
	[ITEM_TYPE.TREASURE_PIECE]: ROLE_FLAG.TREASURE_CHIP,
	[ITEM_TYPE.FASHION]: ROLE_FLAG.FASHION,
	[ITEM_TYPE.RUNE]: ROLE_FLAG.RUNE,
	[ITEM_TYPE.RUNE_PIECE]: ROLE_FLAG.RUNE_CHIP,
	[ITEM_TYPE.WEAPON]: ROLE_FLAG.WEAPON,
	[ITEM_TYPE.TACTICAL]: ROLE_FLAG.TACTICAL,
	[FORMATIONSTRENGTHEN]: ROLE_FLAG.TACTICAL,
};

const FIRST_PARTNER_BOON = 10001;

const starExperience = accessor("equi_conversion_exp");
const systemNotices = accessor("systemInform");

const anyOf = <T>(list: readonly T[]): T | undefined => list[Math.floor(Math.random() * list.length)];

let initialised = false;

const manager = {
	roleBaseInfo: new RoleBaseInfo(),

	// The fight that the replay will show, set by the fight's reply
	battleData: new BattleData(),
	/** A value of `BATTLE_TYPE`. */
	battleType: 0,
	/** What the result screen tells; `result` 1 is a victory. */
	battleInfo: { result: 0 } as { result: number; [field: string]: unknown },
	/** Waves. */
	battleNum: 0,

	/** Surnames and given names by country. */
	_baseNameInfo: {} as Record<number, Names>,
	/** The two lists of the hero-upgrade pass. */
	_basePartnerLevel: [] as ConfigRow<"Partner_boon">[],
	_basePartnerLogin: [] as ConfigRow<"Partner_boon">[],

	/** Once for a run; later calls do nothing. */
	init(): void {
		if (initialised) return;
		initialised = true;
		cities.init();
		DataManager.initNameInfo();
	},

	/** Another account logs in while the client runs on. Its first role info refills the player record. */
	onSwitchAccount(): void {
		ports.stopGuiding();
		ports.resetHomeVisit();
		ports.closeChat();
		forgetGrowthLimits();
	},

	// Tables whose rows a feature walks by itself
	/** Makes sure that a table is loaded. */
	CheckCfg(name: TableName): true {
		table(name);
		return true;
	},
	/** A new record of a row, which the caller may keep notes on. */
	getTableData: <Column extends string>(
		columns: readonly Column[],
		rows: Rows,
		id: RowId,
	): Record<Column, string> | null => recordOf(columns, rows.get(id)),
	getOneTableData: <Column extends string>(
		columns: readonly Column[],
		row: readonly string[] | null | undefined,
	): Record<Column, string> | null => recordOf(columns, row),
	getTableRowCount: (rows: Rows): number => rows.size,

	initNameInfo(): void {
		for (const country of [1, 2, 3]) DataManager._baseNameInfo[country] = { lastname: [], man: [], women: [] };
		for (const { country, type, content } of accessor("NameDataBase").all()) {
			const part = NAME_PARTS[int(type)];
			if (part) DataManager._baseNameInfo[int(country)]?.[part].push(content);
		}
	},

	/** `sex`: a value of `ROLE_SEX`. */
	getRandomName(sex: number): string {
		const names = DataManager._baseNameInfo[1];
		if (!names) return "";
		return (anyOf(names.lastname) ?? "") + (anyOf(sex === ROLE_SEX.MALE ? names.man : names.women) ?? "");
	},

	/** The places of the territory contest that belong to one of its parts, 1 to 5. */
	getTerritoryListInfoById: (territory: RowId): ConfigRow<"territory">[] =>
		tableAccessors.getBaseEarthInfoById.all().filter((place) => int(place.territory) === int(territory)),

	/** Any of the system's tips. */
	getBaseSystemInfo: (): ConfigRow<"systemInform"> | null => anyOf(systemNotices.series()) ?? null,

	/** How many fragments of a hero or of equipment the player has, and how many make one. */
	getTankChipNumInfo(chipId: RowId): { num: number; needNum: string; name: string } | null {
		const chip = tableAccessors.getBaseTankChipById(chipId);
		const num = DataManager.roleBaseInfo.getTankChipInfoById(chipId)?.tankChipNum ?? 0;
		return chip && { num, needNum: chip.neednum, name: chip.tankchipname };
	},
	getEquipChipNumInfo(chipId: RowId): { num: number; needNum: string; name: string } | null {
		const chip = tableAccessors.getBaseEquipChipById(chipId);
		const num = DataManager.roleBaseInfo.getEquipChipById(chipId)?.equipChipNum ?? 0;
		return chip && { num, needNum: chip.neednum, name: chip.name };
	},

	/** The star experience that an item gives when it is fed to equipment. */
	getItemWorthStarExpByTypeAndId(type: number, id: RowId): number | null {
		if (type === ITEM_TYPE.ITEM) {
			const item = tableAccessors.getBaseItemInfoById(id);
			return item && int(item.value);
		}
		const item = getItemByIdAndType(itemType(type), id);
		const row =
			item && starExperience.all().find((each) => int(each.quality) === item.quality && int(each.type) === type);
		return row ? int(row.exp) : null;
	},

	/** Reads the two lists of the hero-upgrade pass anew. */
	getPartnerBoonList(): void {
		DataManager._basePartnerLevel = [];
		DataManager._basePartnerLogin = [];
		const { columns, rows } = table("Partner_boon");
		for (let id = FIRST_PARTNER_BOON; ; id++) {
			const boon = recordOf(columns, rows.get(id));
			if (!boon) return;
			(int(boon.type) === 1 ? DataManager._basePartnerLevel : DataManager._basePartnerLogin).push(boon);
		}
	},

	/** The flags of a refresh that brings what a reward of these kinds has changed. `addStr`: further flags. */
	updateInfoByList(typeList: readonly number[], addStr = ""): string {
		const flags = typeList.map((type) => FLAG_OF_TYPE[type]).filter((flag) => flag !== undefined);
		return [...flags, ROLE_FLAG.ROLE, ...(addStr ? [addStr] : [])].join(",");
	},

	/** The player's main hero has risen by a level, as a fight's reply reports. */
	roleLevelUp(): void {
		const hero = DataManager.roleBaseInfo.getMainTank();
		if (hero) hero.tankLevel++;
	},

	/** Whether activities are shown. */
	getChannelType: (): boolean => switches.IS_OPEN_ACTIVITY === 1,

	// The phone host
	onLogin(): void {
		if (ports.system === "ios") ports.callHost(HOST_CLASS.TOOLS, "onLogin", DataManager.uid);
	},

	/** Opens the page on which the player can rate the game. */
	goToEvaluate(): void {
		if (ports.system === "ios") ports.callHost(HOST_CLASS.STORE_PAGES, "openUrl");
	},

	getVersionName: (): string => (ports.system === "android" ? ports.askHost(HOST_CLASS.NATIVE, "getVersionName") : "1"),
	getUmengChannel: (): string =>
		ports.system === "android" ? ports.askHost(HOST_CLASS.NATIVE, "getUmengChannel") : "",
};

export const DataManager = Object.assign(session, manager);
