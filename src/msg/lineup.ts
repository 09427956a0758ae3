/** Who stands in the lineup, and who wears what. The screens fetch what has changed. */
import { LOAD_FLAG } from "#cfg/hero-kinds";
import type { response2010 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export const MSG_ID_WEAR_EQUIPMENT = "2001";
export const MSG_ID_WEAR_TREASURE = "2004";
export const MSG_ID_EQUIP_QUICKINTENSIFY = "2010";
export const MSG_ADJUST_FORMATION = "2025";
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
		const request = { ...sender(), tankSeqId: tankId, equipSeqId: equipId, state: flag };
		const swap = flag === LOAD_FLAG.CHANGE ? { equipSeqId1: targetEquipId ?? "" } : {};
		NET.send({ ...request, ...swap }, MSG_ID_WEAR_EQUIPMENT, callback);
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
		const request = { ...sender(), tankSeqId: tankId, treasureSeqId: treasureId, state: flag };
		const swap = flag === LOAD_FLAG.CHANGE ? { treasureSeqId1: targetTreasureId ?? "" } : {};
		NET.send({ ...request, ...swap }, MSG_ID_WEAR_TREASURE, callback);
	},
	recv(): void {},
};

export const MSG_weapon_equip = {
	/** `state`: a `LOAD_FLAG` as a number. A swap does not name the banner that comes off. */
	send(weaponProductionSeqId: string, tankSeqId: string, state: number, callback?: ReplyCallback<"2401">): void {
		NET.send({ ...sender(), weaponProductionSeqId, tankSeqId, state }, MSG_ID_WEAPON_EQUIP, callback);
	},
	recv(): void {},
};

export const MSG_RESULT_QUICKINTENSIFY = { ERROR: 0, OK: 1, GOLDNOTENOUGH: 2, FULLLEVEL: 3 } as const;

/** Strengthens all that a hero wears, as far as coins and the player's level go. */
export const MSG_equip_quickIntensify = {
	/** Steps taken, levels gained, critical steps; coins spent and left. */
	serverInfo: { strengtime: 0, uplevel: 0, crittime: 0, costMoney: 0, leftMoney: 0 },

	send(tankSeqid: string, callback?: ReplyCallback<"2010">, errCallback?: ErrorCallback): void {
		NET.send({ ...sender(), tankSeqid }, MSG_ID_EQUIP_QUICKINTENSIFY, callback, errCallback);
	},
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
		NET.send({ ...sender(), tankSeqId, site: site + 1, ...move }, MSG_ADJUST_FORMATION, callback, errCallback);
	},
	recv(): void {},
};
