/** The eight-formation board and the melting of its gems. Only the `recv`s here change the board record. */
import type {
	gemsToMelt,
	response5501,
	response5502,
	response5503,
	response5504,
	response5505,
	response6003,
} from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { type BoardRecord, known } from "#model/eight-battle/board";
import { perAccount } from "#model/per-account";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * Carries the board's requests and keeps what comes back. The info reply builds the board record
 * whole; throws, lap rewards and the ranking's reward then patch single fields of it. Beside that,
 * the latest reply of each other message is kept in `kept`, where its `serverInfo` finds it. A
 * patch has an effect only once the info reply has created the board.
 */
export const MSG_ID_EIGHTBATTLE_INFO = "5501";
export const MSG_ID_EIGHTBATTLE_USEDICE = "5502";
export const MSG_ID_EIGHTBATTLE_CIRCLEREWARD = "5503";
export const MSG_ID_EIGHTBATTLE_RANKINFO = "5504";
export const MSG_ID_EIGHTBATTLE_RANKREWARD = "5505";
export const MSG_ID_EIGHTBATTLE_SMELT = "6003";

export const MSG_RESULT_EIGHTBATTLE = { ERROR: 0, NO_INGOTS: 5, CLAIMED: 54, LEVEL_TOO_LOW: 80, NO_DICE: 115 } as const;

/**
 * The `recv`s replace these objects instead of filling them, so the `serverInfo`s are getters that
 * look here at each reading. A reference taken earlier would go on showing the old reply.
 */
const kept = perAccount(() => ({
	thrown: {} as Partial<response5502>,
	lap: {} as Partial<response5503>,
	ranking: {} as Partial<response5504>,
	week: {} as response5505,
	melted: {} as response6003,
}));

function patch(change: Partial<BoardRecord>): void {
	const { board } = known();
	// Before the first info reply there is no board, and the change is dropped: a record made of a
	// few fields would pass for a full one.
	if (board) Object.assign(board, change);
}

/** What both the board's reply and a throw's tell. */
function countersOf(reply: response5501) {
	const { suredicecount = 0, normaldiceleft = 0, multiple, battlebuff = "", circleid = 0 } = reply;
	// A default in the destructuring would catch only a missing `multiple`; `||` also turns 0 into
	// 1, while 3 stays 3.
	return { suredicecount, normaldiceleft, multiple: multiple || 1, battlebuff, circleid };
}

export const MSG_eightBattle_info = {
	get serverInfo(): BoardRecord | null {
		return known().board;
	},
	send: request(MSG_ID_EIGHTBATTLE_INFO),
	recv(reply: response5501): void {
		const { jackpotid = 0, grid = 1, circlereward = "", isreceiveeight = 0 } = reply;
		known().board = { jackpotid, grid, circlereward, isreceiveeight, ...countersOf(reply) };
	},
};

export const MSG_eightBattle_useDice = {
	get serverInfo(): Partial<response5502> {
		return kept().thrown;
	},
	/** `diceType`: a value of `DICE_TYPE`. */
	send(diceType: number, point?: number, callback?: ReplyCallback<"5502">, errCallback?: ErrorCallback): void {
		// A throw without a chosen point is sent with point 0.
		const die = { dicetype: int(diceType), point: int(point) || 0 };
		send(MSG_ID_EIGHTBATTLE_USEDICE, die, callback, errCallback);
	},
	/** The record keeps the place from before the throw: the screen follows the moves itself. */
	recv(reply: Partial<response5502>): void {
		kept().thrown = reply;
		// Counters that the reply lacks are set to their defaults here, not left at their former
		// values.
		patch(countersOf(reply));
	},
};

export const MSG_eightBattle_circleReward = {
	get serverInfo(): Partial<response5503> {
		return kept().lap;
	},
	/** `circleId`: the id of the reward's row. */
	send: request(MSG_ID_EIGHTBATTLE_CIRCLEREWARD, "circleid"),
	recv(reply: Partial<response5503>): void {
		kept().lap = reply;
		// A reply without the string empties the one on the board.
		patch({ circlereward: reply.circlereward ?? "" });
	},
};

export const MSG_eightBattle_rankInfo = {
	get serverInfo(): Partial<response5504> {
		return kept().ranking;
	},
	send: request(MSG_ID_EIGHTBATTLE_RANKINFO, "startRank", "endRank"),
	recv(reply: Partial<response5504>): void {
		kept().ranking = reply;
	},
};

export const MSG_eightBattle_rankReward = {
	get serverInfo(): response5505 {
		return kept().week;
	},
	send: request(MSG_ID_EIGHTBATTLE_RANKREWARD),
	recv(reply: response5505): void {
		kept().week = reply;
		// Marks the week's reward as claimed in the ranking already kept, even if that is still
		// empty. The next ranking reply replaces this mark along with the rest.
		kept().ranking.isweek = 1;
		patch({ isreceiveeight: reply.isreceiveeight ?? 0 });
	},
};

export const MSG_eightBattle_smelt = {
	get serverInfo(): response6003 {
		return kept().melted;
	},
	send(itemList: gemsToMelt[] | undefined, callback?: ReplyCallback<"6003">, errCallback?: ErrorCallback): void {
		// A missing list is sent as an empty one, so the request has the field in either case.
		send(MSG_ID_EIGHTBATTLE_SMELT, { inItemInfos: itemList ?? [] }, callback, errCallback);
	},
	recv(reply: response6003): void {
		kept().melted = reply;
	},
};
