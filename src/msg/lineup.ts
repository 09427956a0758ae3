/** Who stands in the lineup, and who wears what. The screens fetch what has changed. */
import { LOAD_FLAG } from "#cfg/hero-kinds";
import type { response2010, response2030 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { TankManager } from "#model/tank/tank-manager";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_WEAR_EQUIPMENT = "2001";
export const MSG_ID_WEAR_TREASURE = "2004";
export const MSG_ID_EQUIP_QUICKINTENSIFY = "2010";
export const MSG_ADJUST_FORMATION = "2025";
export const MSG_ID_TANK_ENCOURAGE = "2028";
export const MSG_ID_TANK_VICEHERO = "2030";
export const MSG_ID_WEAPON_EQUIP = "2401";

/** A value of `LOAD_FLAG`. */
export type WearFlag = (typeof LOAD_FLAG)[keyof typeof LOAD_FLAG];

export const MSG_wear_equipment = {
	clientInfo: { flag: "", tankID: "", equipId: "", targetEquipId: "" },

	/** All by sequence id. `targetEquipId`: the piece that comes off in a swap; `tankId` wears it. */
	send(
		flag: WearFlag,
		tankId: string,
		equipId: string,
		targetEquipId: string | null,
		callback?: ReplyCallback<"2001">,
	): void {
		MSG_wear_equipment.clientInfo = { flag, tankID: tankId, equipId, targetEquipId: targetEquipId ?? "" };
		const change = { tankSeqId: tankId, equipSeqId: equipId, state: flag };
		const swap = flag === LOAD_FLAG.CHANGE ? { equipSeqId1: targetEquipId ?? "" } : {};
		send(MSG_ID_WEAR_EQUIPMENT, { ...change, ...swap }, callback);
	},
	recv(): void {},
};

export const MSG_wear_treasure = {
	/** As for equipment. */
	send(
		flag: WearFlag,
		tankId: string,
		treasureId: string,
		targetTreasureId: string | null,
		callback?: ReplyCallback<"2004">,
	): void {
		const change = { tankSeqId: tankId, treasureSeqId: treasureId, state: flag };
		const swap = flag === LOAD_FLAG.CHANGE ? { treasureSeqId1: targetTreasureId ?? "" } : {};
		send(MSG_ID_WEAR_TREASURE, { ...change, ...swap }, callback);
	},
	recv(): void {},
};

export const MSG_weapon_equip = {
	/** `state`: a `LOAD_FLAG` as a number. A swap does not name the banner that comes off. */
	send: request(MSG_ID_WEAPON_EQUIP, "weaponProductionSeqId", "tankSeqId", "state"),
	recv(): void {},
};

export const MSG_RESULT_QUICKINTENSIFY = { ERROR: 0, OK: 1, GOLDNOTENOUGH: 2, FULLLEVEL: 3 } as const;

/** Strengthens all that a hero wears, as far as coins and the player's level go. */
export const MSG_equip_quickIntensify = {
	/** Steps taken, levels gained, critical steps; coins spent and left. */
	serverInfo: { strengtime: 0, uplevel: 0, crittime: 0, costMoney: 0, leftMoney: 0 },

	send: request(MSG_ID_EQUIP_QUICKINTENSIFY, "tankSeqid"),
	recv({ strengtime = 0, uplevel = 0, crittime = 0, costMoney = 0, leftMoney = 0 }: response2010): void {
		MSG_equip_quickIntensify.serverInfo = { strengtime, uplevel, crittime, costMoney, leftMoney };
	},
};

const MOVES = 1;
const COMES_IN = 0;

export const MSG_adjust_formation = {
	/** What a screen does to the lineup. It is told by `clientInfo.flag` when the reply comes. */
	FLAG: {
		/** Moves a hero to another place. */
		ADJUST: 1,
		/** Puts a hero in the place of another one. */
		REPLACE: 2,
		/** Puts a hero in an empty place. */
		JOIN: 3,
	},
	clientInfo: {
		/** The hero who moves or comes in, and the place where: 0 to 5. */
		tankId1: "",
		targetSite1: 0,
		flag: 0,
		/** Who stood there, and where the hero came from; null for nobody and nowhere. */
		tankId2: null as string | null,
		targetSite2: null as number | null,
	},

	/** `site`: the place to go to, 0 to 5. */
	send(
		tankSeqId: string,
		site: number,
		flag: number,
		callback?: ReplyCallback<"2025">,
		errCallback?: ErrorCallback,
	): void {
		const places = DataManager.roleBaseInfo.matrix?.siteList ?? [];
		const from = places.indexOf(tankSeqId);
		MSG_adjust_formation.clientInfo = {
			tankId1: tankSeqId,
			targetSite1: site,
			flag,
			tankId2: places[site] || null,
			targetSite2: from === -1 ? null : from,
		};
		const move = from === -1 ? { type: COMES_IN } : { type: MOVES, Site1: from + 1 };
		send(MSG_ADJUST_FORMATION, { tankSeqId, site: site + 1, ...move }, callback, errCallback);
	},
	recv(): void {},
};

/** Puts a hero among the reinforcements, or takes it away. */
export const MSG_tank_encourage = {
	/** `site`: 1 to 6; `type`: 0 the hero comes in, 1 it leaves. */
	clientInfo: { tankId: "", site: 0, type: 0 },

	send(callback?: ReplyCallback<"2028">): void {
		const { tankId, site, type } = MSG_tank_encourage.clientInfo;
		send(MSG_ID_TANK_ENCOURAGE, { tankSeqId: tankId, site, type }, callback);
	},
	recv(): void {},
};

/** Its reply has codes of its own, too. */
export const MSG_RESULT_VICEHERO = {
	/** The hero has no such fate. */
	WRONGFATE: 106,
	/** The chosen hero is needed elsewhere in the lineup. */
	HEROTAKEN: 107,
	FULL: 108,
} as const;

export const MSG_tank_viceHero = {
	/** Noted by `send`: the reply does not say whom it is about. */
	clientInfo: { maintankid: "", fateId: 0 as RowId },

	/** `vicetankid`: "" leaves the fate without a vice hero. */
	send(
		maintankid: string,
		fateId: RowId,
		vicetankid: string,
		callback?: ReplyCallback<"2030">,
		errCallback?: ErrorCallback,
	): void {
		MSG_tank_viceHero.clientInfo = { maintankid, fateId };
		send(MSG_ID_TANK_VICEHERO, { maintankid, fateid: int(fateId), vicetankid }, callback, errCallback);
	},
	recv(reply: response2030): void {
		const hero = TankManager.getTankInfo(MSG_tank_viceHero.clientInfo.maintankid);
		if (!hero) return;
		hero.tankvicestr = reply.tankvicestr ?? "";
		hero.tankfight = reply.tankfight ?? 0;
	},
};
