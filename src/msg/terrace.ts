/** The Bronze Peacock Terrace. */
import type { response4901, response4903, response4908, response4909 } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { perAccount } from "#model/per-account";
import type { FloorState } from "#model/terrace/terrace";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { request, send } from "./player-request";

/**
 * Messages of the terrace and the state that their replies leave behind. Floor, shop and ranks sit
 * in one holder per account: `recv` writes it and the `serverInfo` getters read it. An info reply
 * replaces the floor outright, the replies to choosing, resetting, changing and passing go through
 * `keepFloor`, and opening a box patches the floor in place. A box that brings a battle report
 * also hands a fight to `keepFight`.
 */
export const MSG_ID_BRONZEPEACOCKTERRACE_CHOOSEMODEL = "4901";
export const MSG_ID_BRONZEPEACOCKTERRACE_INFO = "4902";
export const MSG_ID_BRONZEPEACOCKTERRACE_OPENBOX = "4903";
export const MSG_ID_BRONZEPEACOCKTERRACE_RESET = "4904";
export const MSG_ID_BRONZEPEACOCKTERRACE_CHANGEDESTINY = "4905";
export const MSG_ID_BRONZEPEACOCKTERRACE_NEXT = "4906";
export const MSG_ID_BRONZEPEACOCKTERRACE_SHOP = "4907";
export const MSG_ID_BRONZEPEACOCKTERRACE_SHOPINFO = "4908";
export const MSG_ID_BRONZEPEACOCKTERRACE_RANKINFO = "4909";
export const MSG_ID_BRONZEPEACOCKTERRACE_RANKREWARD = "4910";

export const MSG_RESULT_BRONZEPEACOCKTERRACE = {
	ERROR: 0,
	OK: 1,
	GOLDNOTENOUGH: 2,
	DIAMONDNOTENOUGH: 5,
	NOHAMMER: 91,
	NORESET: 92,
	NOCHANGE: 93,
	NOKEY: 94,
} as const;

/**
 * The casts hide that a new account starts with empty objects: until a reply has come, a field
 * read from them is undefined.
 */
const held = perAccount(() => ({
	floor: {} as FloorState,
	shop: {} as response4908,
	ranks: {} as Partial<response4909>,
}));

// ---- the floor

export const MSG_bronzePeacockTerrace_info = {
	/** Empty until the first reply. */
	get serverInfo(): FloorState {
		return held().floor;
	},
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_INFO),
	recv(reply: FloorState): void {
		held().floor = whole(MSG_ID_BRONZEPEACOCKTERRACE_INFO, reply);
	},
};

/** Four replies carry the whole floor, but not whether a package is chosen. */
function keepFloor(reply: Partial<response4901>, ishammer = held().floor.ishammer ?? 0): void {
	// The default for `ishammer` is read before the floor is replaced, so the flag outlives the
	// change: 1 after choosing, still 1 after `next`, 0 after a reset. It stands behind the spread
	// so that it wins over the reply's own field.
	held().floor = { ...whole(MSG_ID_BRONZEPEACOCKTERRACE_CHOOSEMODEL, reply), ishammer };
}

export const MSG_bronzePeacockTerrace_chooseModel = {
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_CHOOSEMODEL, "chooseid"),
	recv: (reply: Partial<response4901>): void => keepFloor(reply, 1),
};

export const MSG_bronzePeacockTerrace_reset = {
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_RESET),
	recv: (reply: Partial<response4901>): void => keepFloor(reply, 0),
};

export const MSG_bronzePeacockTerrace_changeDestiny = {
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_CHANGEDESTINY),
	recv: (reply: Partial<response4901>): void => keepFloor(reply),
};

export const MSG_bronzePeacockTerrace_next = {
	/** The floor that is being passed. */
	clientInfo: { chapter: 0 },
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_NEXT),
	recv: (reply: Partial<response4901>): void => keepFloor(reply),
};

export const MSG_bronzePeacockTerrace_openBox = {
	clientInfo: { boxId: 0 },

	send(boxid: number, callback?: ReplyCallback<"4903">, errorCallback?: ErrorCallback): void {
		// `recv` finds the box by this number, so it has to be set before the request leaves.
		MSG_bronzePeacockTerrace_openBox.clientInfo.boxId = boxid;
		send(MSG_ID_BRONZEPEACOCKTERRACE_OPENBOX, { boxid }, callback, errorCallback);
	},
	recv(reply: response4903): void {
		const news = whole(MSG_ID_BRONZEPEACOCKTERRACE_OPENBOX, reply);
		const { boxtype, hammerusenum, bestreward, battleOrderTower, battleresult, battlereward } = news;
		// `Object.assign` returns its first argument, so `floor` is the held object itself and the
		// change below reaches it too.
		const floor = Object.assign(held().floor, { hammerusenum, bestreward });
		// Boxes count from 1 and the list from 0: box 3 is `boxtypes[2]`. Without a list or such a
		// box, the type goes into a throwaway object and the floor stays as it is.
		Object.assign(floor.boxtypes?.[MSG_bronzePeacockTerrace_openBox.clientInfo.boxId - 1] ?? {}, { boxtype });
		if (!battleOrderTower) return;
		const info = { result: battleresult, reward: battlereward };
		keepFight({ type: BATTLE_TYPE.TONGQUETAI, report: battleOrderTower, info });
	},
};

// ---- the mystery shop

export const MSG_bronzePeacockTerrace_shopInfo = {
	get serverInfo(): response4908 {
		return held().shop;
	},
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_SHOPINFO),
	recv(reply: response4908): void {
		held().shop = whole(MSG_ID_BRONZEPEACOCKTERRACE_SHOPINFO, reply);
	},
};

/**
 * Buying shares the shop's `recv`, so its reply replaces the held shop, read by the rules of
 * message 4908.
 */
export const MSG_bronzePeacockTerrace_shop = {
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_SHOP, "gooduid"),
	recv: MSG_bronzePeacockTerrace_shopInfo.recv,
};

// ---- the camps

export const MSG_bronzePeacockTerrace_rankInfo = {
	get serverInfo(): Partial<response4909> {
		return held().ranks;
	},
	send: request(MSG_ID_BRONZEPEACOCKTERRACE_RANKINFO),
	recv(reply: Partial<response4909>): void {
		// Kept as it comes, without `whole`: fields that the server leaves out stay undefined,
		// hence the `Partial`.
		held().ranks = reply;
	},
};

export const MSG_bronzePeacockTerrace_rankReward = { send: request(MSG_ID_BRONZEPEACOCKTERRACE_RANKREWARD) };
