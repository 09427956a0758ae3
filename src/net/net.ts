/** The one road to the game server: a record goes out as a binary frame, the reply comes back to the caller. */
import { MSG_STATE_NO_USER, MSG_STATE_OK } from "#cfg/constants";
import type { Replies, Requests } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { director, log } from "#kit";
import { accountNow } from "#model/per-account";
import { ports } from "#model/ports";
import { session } from "#model/session";
import { GAME_PATH, gameServer } from "./addresses";
import { type Answer, exchange, type Failure } from "./exchange";
import { builder, decode, encode } from "./schema";

export { type Failure, MSG_STATE_OK };

const REQUEST_HEAD = 8;
const REPLY_HEAD = 5;

export type MsgId = keyof Requests & keyof Replies;
/** `reply` is absent when the server sent only its code. `msgId` is a whole number, whatever the sender passed. */
export type ReplyCallback<Id extends MsgId = MsgId> = (
	reply: Replies[Id] | undefined,
	stateCode: number,
	msgId: number,
) => void;
export type ErrorCallback = (eventname: Failure, msgId: MsgId) => void;

/** Whether a reply's id is that of a message: replies bring numbers, the constants are texts. */
export const isMsg = (msgId: string | number, constant: string): boolean => Number(msgId) === Number(constant);

/** What the player reads when a request fails. One that was broken off was broken off by the player. */
const TOLD: Record<Failure, string> = { timeout: STRID.QQCS, error: STRID.WLCW, abort: "" };

/** How requests are sent, beyond what their message objects say. */
interface Manner {
	/** No overlay, and no tip when it fails. */
	isQuiet?: boolean;
	/** It changes nothing on the server: losing it leaves the record in no doubt, and it may go out while that is. */
	isQuestion?: boolean;
	/** It tells of what is paid already, so it goes out even while the record is in doubt, and beside a purchase. */
	isReceipt?: boolean;
	/** Asked when a deed has overtaken a question, whose answer may tell of the time before: whether to ask again. */
	goesAgain?: () => boolean;
	/** Runs when it went out and got no answer: it may have been carried out. May give the words for the player. */
	unheard?: () => string | undefined;
	/** Asked when it has ended; if not, neither callback runs. */
	isWanted?: () => boolean;
	/** Runs after the callbacks. */
	ended?: (failure: Failure | null) => void;
}

let manner: Manner = {};
let sentSoFar = 0;
/** How many deeds the server has granted. What was asked before the latest may tell of the time before it. */
let granted = 0;
/** The requests under way that show the overlay. */
let loud = 0;
/** The account whose deed is under way. The next one might be charged a price that the screen doesn't show yet. */
let acting = "";
/**
 * The deeds that were given up, by number, each with its server: a login knows no account yet. The next question to that
 * server has it refuse them, should they still arrive. Left out are receipts, which are welcome however late, and what
 * went out quietly: after hours without a line that is more than an address holds.
 */
const givenUp = new Map<string, string>();

export const NET = {
	/** Milliseconds until the player is told that the server does not answer. */
	TIMEOUT: 10_000,

	/**
	 * Exactly one of the two callbacks runs. No deed is sent again, and none goes out beside another. A question is asked
	 * again when a deed has overtaken its answer. `notShowTip`: no overlay, no tip when it fails. The overlay stays until
	 * the last request that showed it has ended.
	 */
	send<Id extends MsgId>(
		data: Requests[Id],
		msgId: Id,
		callback?: ReplyCallback<Id>,
		errCallback?: ErrorCallback,
		notShowTip = false,
	): void {
		const { isQuiet: isHushed, isQuestion, isReceipt, isWanted = () => true, ended } = manner;
		const { goesAgain = () => true, unheard } = manner;
		const isQuiet = notShowTip || isHushed;
		/** Something that the player does, and that may change his account. */
		const isDeed = !isQuiet && !isQuestion;
		const account = accountNow();
		const { serverId } = session;
		const whyUnsent = isDeed && !isReceipt ? whyHeldBack(account) : null;
		const isActing = isDeed && !isReceipt && whyUnsent === null;
		const body = frame(msgId, NET.writeMsg(data, msgId));
		sentSoFar++;
		if (isActing) acting = account;
		if (!isQuiet) {
			loud++;
			ports.showConnecting();
		}

		const end = (failure: Failure | null, tell: () => void): void => {
			if (!isQuiet && --loud === 0) ports.removeConnecting();
			if (isActing && acting === account) acting = "";
			try {
				if (isWanted()) tell();
			} finally {
				ended?.(failure);
			}
		};
		const fail = (why: Failure, words = TOLD[why]): void =>
			end(why, () => {
				if (words && !isQuiet) ports.showTips(words);
				errCallback?.(why, msgId);
			});
		// Replies name no account: one that comes after a switch must not end in the other one's record.
		const lose = (why: Failure): void => {
			if (isActing) givenUp.set(number, serverId);
			if (why === "abort" || account !== accountNow()) return fail("abort");
			// Whoever did it again on our advice might pay twice.
			const isReadAnew = isDeed && ports.doubtRecord();
			fail(why, unheard?.() ?? (isReadAnew ? STRID.QQWHD : undefined));
		};
		const hear = (answer: Answer, isOvertaken: boolean): void => {
			const reply = read(answer, msgId);
			if (!reply || account !== accountNow()) return lose("error");
			for (const refused of refusing) givenUp.delete(refused);
			if (isOvertaken && isQuestion && isWanted() && goesAgain()) return transmit();
			if (isDeed && reply.stateCode === MSG_STATE_OK) granted++;
			end(null, () => callback?.(reply.record, reply.stateCode, Number(msgId)));
			const isRefused = isDeed && reply.stateCode !== MSG_STATE_OK;
			// It may be the player himself whom the server doesn't know.
			if (isRefused || reply.stateCode === MSG_STATE_NO_USER) ports.checkRecord();
		};

		const what = `message ${msgId}`;
		const number = isQuestion ? "" : newNumber();
		let refusing: string[] = [];
		const transmit = (): void => {
			const before = granted;
			refusing = isQuestion ? [...givenUp.keys()].filter((one) => givenUp.get(one) === serverId) : [];
			const query = number ? [`deed=${number}`] : refusing.map((one) => `refuse=${one}`);
			const path = query.length > 0 ? `${GAME_PATH}?${query.join("&")}` : GAME_PATH;
			const order = { what, method: "POST", url: gameServer(path), body, timeout: NET.TIMEOUT } as const;
			exchange(order, (answer) => hear(answer, granted > before), lose);
		};
		if (whyUnsent === null) transmit();
		else director.post(`${what}, held back`, () => fail("error", whyUnsent));
	},

	/** Whether the player waits for an answer. Something else may have taken the overlay away: then it comes back. */
	mustWait(): boolean {
		if (loud > 0) ports.showConnecting();
		return loud > 0;
	},

	/** Whatever `send` sends at once goes out in this manner. Says whether there was something. */
	inManner(how: Manner, send: () => void): boolean {
		const [former, before] = [manner, sentSoFar];
		manner = how;
		try {
			send();
		} finally {
			manner = former;
		}
		return sentSoFar > before;
	},
	/** For what only reads. `how`: where the manner around it says nothing else. */
	asQuestion: (send: () => void, how: Manner = {}): void =>
		void NET.inManner({ ...how, ...manner, isQuestion: true }, send),
	/** For polls and red dots: without overlay and tips. */
	quietly: (send: () => void): void => void NET.inManner({ ...manner, isQuiet: true, isQuestion: true }, send),

	writeMsg: <Id extends MsgId>(data: Requests[Id], msgId: Id): Uint8Array => encode(`request${msgId}`, data),
	readMsg: <Id extends MsgId>(body: Uint8Array, msgId: Id): Replies[Id] =>
		decode(`response${msgId}`, body) as Replies[Id],
	/** Knows every request and reply type. */
	getBuilder: (): typeof builder => builder,
};

/**
 * A browser sends a request again by itself when its connection ends before the answer begins. By this number the server
 * tells the copy from a second wish. A question has none: one that is asked anew wants a new answer.
 */
const newNumber = (): string => crypto.getRandomValues(new Uint32Array(2)).join("-");

/** What the player reads when a deed stays unsent; null when it goes out. */
function whyHeldBack(account: string): string | null {
	// A second finger, or a tap after something else has taken the overlay away: it ends without a word.
	if (acting === account) return "";
	return ports.holdsBack() ? STRID.ZZCXLJ : null;
}

/** Four bytes of length, four of message id, then the record. */
function frame(msgId: MsgId, record: Uint8Array): Uint8Array<ArrayBuffer> {
	const bytes = new Uint8Array(REQUEST_HEAD + record.length);
	const head = new DataView(bytes.buffer);
	head.setInt32(0, record.length);
	head.setInt32(4, Number(msgId));
	bytes.set(record, REQUEST_HEAD);
	return bytes;
}

/** Four bytes of message id, one of result code, then the record if there is one. null: it is no reply to this message. */
function read<Id extends MsgId>(
	{ status, body }: Answer,
	msgId: Id,
): { record: Replies[Id] | undefined; stateCode: number } | null {
	try {
		if (!body || status < 200 || status > 299) throw new Error(`status ${status}, ${body ? "whole" : "cut off"}`);
		const head = new DataView(body.buffer, body.byteOffset, body.byteLength);
		const stateCode = head.getInt8(REPLY_HEAD - 1);
		if (!isMsg(head.getInt32(0), msgId)) throw new Error(`it answers message ${head.getInt32(0)}`);
		const record = body.length > REPLY_HEAD ? NET.readMsg(body.subarray(REPLY_HEAD), msgId) : undefined;
		return { record, stateCode };
	} catch (cause) {
		log.warn(`the reply to message ${msgId} can't be used: ${cause}`);
		return null;
	}
}
