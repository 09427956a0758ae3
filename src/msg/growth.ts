/** Growing heroes. Most replies only say whether it worked: the screens fetch the heroes anew. */
import type { response2022, response2023, response2026, response2029 } from "#cfg/messages.gen";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_TANK_LEVELUP = "2020";
export const MSG_ID_TANK_BREAK = "2021";
export const MSG_ID_TANK_CULTIVATE = "2022";
export const MSG_ID_TANK_DESTINY = "2023";
export const MSG_ID_TANK_SAVECULTIVATE = "2026";
export const MSG_ID_TANK_AUTO_DESTINY = "2029";

/** Result codes. Those of awakening and of gear that heroes wear are among them. */
export const MSG_RESULT_TANK = {
	ERROR: 0,
	OK: 1,
	GOLDNOTENOUGH: 2,
	/** Items. */
	MATERIALNOTENOUGH: 4,
	/** Ingots. */
	DIAMONDNOTENOUGH: 5,
	DESTINYSTONENOTENOUGH: 6,
	MAXDESTINYLEVEL: 7,
	FULLBREAK: 10,
	FULLLEVEL: 11,
	/** Spare heroes. */
	LACKTANK: 12,
	LACKLEVEL: 22,
	/** Runes. */
	LACKAWAKEEQUIP: 64,
	AWAKEMAX: 65,
	/** The legendary rank asks for a higher level, or a higher break-through level. */
	LEVELLIMIT: 85,
	BREAKLIMIT: 86,
} as const;

export const MSG_tank_levelUp = {
	send: request(MSG_ID_TANK_LEVELUP, "tankSeqId", "upnum"),
	recv(): void {},
};

/** Here and below `clientInfo` is set before `send`; `tankId` is the hero's sequence id. */
export const MSG_tank_break = {
	clientInfo: { tankId: "" },

	send(callback?: ReplyCallback<"2021">, errCallback?: ErrorCallback): void {
		const { tankId } = MSG_tank_break.clientInfo;
		send(MSG_ID_TANK_BREAK, { tankSeqId: tankId }, callback, errCallback);
	},
	recv(): void {},
};

export const MSG_tank_cultivate = {
	clientInfo: {
		tankId: "",
		/** 1 with pills, 2 with coins, 3 with ingots. */
		culType: 1,
		/** 1, 5 or 10 at once. */
		culTimes: 1,
		/** The `Attributetype` of the hero's kind. */
		culId: "",
	},
	serverInfo: {
		/** The values that count, and the change that the player may keep. */
		beforeCulInfo: "",
		changeCulInfo: "",
	},

	send(callback?: ReplyCallback<"2022">): void {
		const { tankId, culType, culTimes, culId } = MSG_tank_cultivate.clientInfo;
		const training = { tankSeqId: tankId, state: culType, time: culTimes, trainid: culId };
		send(MSG_ID_TANK_CULTIVATE, training, callback);
	},
	recv({ cultureInfo = "", cultureInfoadd = "" }: response2022): void {
		MSG_tank_cultivate.serverInfo = { beforeCulInfo: cultureInfo, changeCulInfo: cultureInfoadd };
	},
};

export const MSG_tank_saveCultivate = {
	clientInfo: { tankId: "" },
	serverInfo: { afterCulInfo: "" },

	send(callback?: ReplyCallback<"2026">): void {
		const { tankId } = MSG_tank_saveCultivate.clientInfo;
		send(MSG_ID_TANK_SAVECULTIVATE, { tankSeqId: tankId }, callback);
	},
	recv({ cultureInfo = "" }: response2026): void {
		MSG_tank_saveCultivate.serverInfo = { afterCulInfo: cultureInfo };
	},
};

/** One try. */
export const MSG_tank_destiny = {
	/** `costDesNum`: a note of the screen; the server knows the price. */
	clientInfo: { tankId: "", costDesNum: 0 },
	serverInfo: { desLevel: 0, desExp: 0 },

	send(callback?: ReplyCallback<"2023">): void {
		const { tankId } = MSG_tank_destiny.clientInfo;
		send(MSG_ID_TANK_DESTINY, { tankSeqId: tankId }, callback);
	},
	recv({ tankreformlevel = 0, tankreforminfo = 0 }: response2023): void {
		MSG_tank_destiny.serverInfo = { desLevel: tankreformlevel, desExp: tankreforminfo };
	},
};

/** As many tries as the next level takes. */
export const MSG_tank_auto_destiny = {
	clientInfo: { tankId: "" },
	serverInfo: { desLevel: 0, desExp: 0, costNum: 0, addExp: 0 },

	send(callback?: ReplyCallback<"2029">, errCallback?: ErrorCallback): void {
		const { tankId } = MSG_tank_auto_destiny.clientInfo;
		send(MSG_ID_TANK_AUTO_DESTINY, { tankSeqId: tankId }, callback, errCallback);
	},
	recv({ tankreformlevel = 0, tankreforminfo = 0, costNum = 0, addExp = 0 }: response2029): void {
		MSG_tank_auto_destiny.serverInfo = { desLevel: tankreformlevel, desExp: tankreforminfo, costNum, addExp };
	},
};
