/**
 * Requests to the login, server-list and parameter services, and those of the manor patrol: lists of values in signed
 * texts, one at a time. A reply is told to every screen that has registered.
 */
import { STRID } from "#cfg/texts";
import { announce, director, log, storage } from "#kit";
import { ports } from "#model/ports";
import { type Answer, exchange } from "./exchange";
import { type Hearer, Hearers } from "./hearers";
import { Net_Client } from "./net-client";
import { settings } from "./settings";
import { fromBase64, signedQuery } from "./signed";

/** News that a request got no usable reply; its value is the request's `sender`. */
export const REQUEST_LOST = "request lost";

const MOST_ATTEMPTS = 4;

interface Entry {
	msg: object;
	/** Without one the request goes to the address under the setting "url". */
	baseurl: string | undefined;
	sender: unknown;
	attempts: number;
	/** It has failed, and is not sent again yet. */
	isPausing: boolean;
}

/** One is on its way. */
let isBusy = false;

export const NetManager = {
	/** Milliseconds until a request counts as failed, and until it is sent again: twice as long after each failure. */
	TIMEOUT: 5_000,
	PAUSE: 1_000,

	/** Which of several login screens takes the next role-info reply: that one sets it back to -1. */
	FLAG: -1,

	/** Those that wait, in the order in which they go out. */
	msgQueue: [] as Entry[],
	/** Something is on its way or waits. */
	sending: false,
	_listenerMap: new Hearers<"onmessage", Net_Client>("onmessage"),

	initNet(): void {
		NetManager._listenerMap.clear();
		NetManager.msgQueue = [];
		NetManager.sending = isBusy = false;
	},

	/** `msg`: a list, or a record whose values go out in the order in which they were set. */
	send(msg: object, baseurl?: string, sender?: unknown): void {
		NetManager.msgQueue.push({ msg, baseurl, sender, attempts: 0, isPausing: false });
		if (!isBusy) sendNext();
	},

	/** From now on the node's `onmessage` hears every reply while the node is on the running scene. */
	Register: (node: Hearer<"onmessage", Net_Client>): void => NetManager._listenerMap.add(node),
	UnRegister: (node: Hearer<"onmessage", Net_Client>): void => NetManager._listenerMap.remove(node),

	/** Throws when the text is no list. */
	readMsg(text: string): Net_Client {
		const values: unknown = JSON.parse(text);
		if (!Array.isArray(values)) throw new Error("no list");
		return new Net_Client().create(values);
	},
};

function sendNext(): void {
	const { msgQueue } = NetManager;
	const entry = msgQueue.find(({ isPausing }) => !isPausing);
	isBusy = entry !== undefined;
	NetManager.sending = msgQueue.length > 0;
	NetManager.msgQueue = msgQueue.filter((one) => one !== entry);
	if (entry) transmit(entry);
}

function transmit(entry: Entry): void {
	const address = entry.baseurl ?? storage.get("url") ?? "";
	if (!address) return lose(entry);
	entry.attempts++;
	const query = signedQuery(JSON.stringify(Object.values(entry.msg)), settings.SIGN_KEY);
	const order = { what: address, method: "POST", url: `${address}?${query}`, timeout: NetManager.TIMEOUT } as const;
	exchange(
		order,
		(answer) => {
			if (!answer.body) return sendAgain(entry);
			ports.removeConnecting();
			const reply = read(answer, address);
			if (!reply) return lose(entry);
			// The next one is on its way before anybody hears of this one.
			sendNext();
			NetManager._listenerMap.tell(reply);
		},
		() => sendAgain(entry),
	);
	ports.showConnecting();
}

/** It goes behind those that wait, and takes a pause: a service that hangs holds up no other. */
function sendAgain(entry: Entry): void {
	ports.removeConnecting();
	if (entry.attempts === MOST_ATTEMPTS) return lose(entry);
	const goOn = (): void => {
		entry.isPausing = false;
		if (!isBusy) sendNext();
	};
	entry.isPausing = true;
	NetManager.msgQueue.push(entry);
	setTimeout(() => director.post("a request that is sent again", goOn), NetManager.PAUSE * 2 ** (entry.attempts - 1));
	sendNext();
}

function lose({ sender }: Entry): void {
	ports.showTips(STRID.WLCW);
	sendNext();
	announce(REQUEST_LOST, sender);
}

/** The envelope holds the list in Base64. null: it is no reply. */
function read({ status, body }: Answer, address: string): Net_Client | null {
	try {
		if (status < 200 || status > 207) throw new Error("no success");
		const envelope = JSON.parse(new TextDecoder().decode(body as Uint8Array)) as { content: string; result: unknown };
		const reply = NetManager.readMsg(fromBase64(envelope.content));
		reply._result = envelope.result;
		return reply;
	} catch (cause) {
		// The message of a parser's error would quote the reply.
		log.warn(`the reply from ${address} with status ${status} can't be used: ${(cause as Error).name}`);
		return null;
	}
}
