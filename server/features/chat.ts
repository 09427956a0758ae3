/**
 * Passes chat messages on: to everybody, to a guild, or to one player who has not blocked the sender; always to the sender
 * as well. Private words wait for somebody who is away. A locked phone's socket stays open for minutes, and a browser
 * answers pings also for a page that is hidden or frozen, and may never be seen again. So they wait until a ping that was
 * sent behind them has been answered, and until the page has then asked for the player's record. Meanwhile a new line of
 * that page doesn't bring them once more; the next login does.
 */
import type { WebSocket } from "ws";
import { CHAT_TYPE } from "#msg/chat-msg";
import { settings } from "#net/settings";
import { type Account, accountOf, beforeRecord, complete, newId, stored, whyNobody } from "../accounts";
import { clock, SECOND } from "../clock";
import { sockets } from "../handlers";
import { personOf } from "../people";
import { signedText } from "../signed";
import { isTooLong } from "../typed";
import { hasBlocked } from "./friends-circle";
import { guildNameOf } from "./guilds";

/** Chat type, receiver's uid and server, text: any character may stand in the text. */
const FRAME = /^([012]):([^:]*):([^:]*):(.+)$/s;
const LONGEST_TEXT = 200;
const REFUSED = 1008;
/** So many private words wait for each player. */
const MOST_WAITING = 30;
/** Our client lets a public line go out every ten seconds. Private ones come as fast as somebody types. */
const FASTEST = { lines: 20, within: 10 * SECOND };
/** Bytes that a socket may leave unread. */
const MOST_UNREAD = 1 << 20;
/** So often each socket gets an empty frame: proxies end a line that is silent for a minute. */
const BEAT = 20 * SECOND;

interface Words {
	/** Later words have a higher one. */
	id: number;
	/** The sender's uid. */
	from: string;
	message: string;
	/** The browser has answered for them. The page on which he plays shall not have them twice, whatever its line does. */
	isTaken?: boolean;
}

declare module "../accounts" {
	interface Account {
		/** Private words that the player's page may not have had yet, the oldest first. */
		unheard: Words[];
	}
}
complete((account) => {
	account.unheard ??= [];
});

interface Player {
	uid: string;
	serverId: string;
}

const players = new Map<WebSocket, Player>();
/** By uid: the page on which he plays is the one that has come last. He may have left others open. */
const latest = new Map<string, Player>();
/** When the last lines came. It is the player's and not his socket's, as whoever is cut off comes back at once. */
const spoken = new WeakMap<Account, number[]>();

/** Whoever logs in comes with another page, which has had nothing yet of what the former one was told. */
export function leavePage(uid: string): void {
	latest.delete(uid);
	for (const words of stored.get(uid)?.unheard ?? []) words.isTaken = false;
}

sockets.set("/VarnokServer/servlet/chat", (socket, request) => {
	// Whoever breaks the protocol is cut off; that is no fault of ours.
	socket.on("error", () => {});
	const player = playerOf(new URL(request.url ?? "", "ws://chat").searchParams);
	if (!player) return socket.close(REFUSED);
	players.set(socket, player);
	latest.set(player.uid, player);
	const pulse = setInterval(() => send(socket, ""), BEAT);
	socket.on("close", () => {
		clearInterval(pulse);
		players.delete(socket);
		if (latest.get(player.uid) === player) latest.delete(player.uid);
	});
	/** What he has said here while another line was his latest, until this one answers an empty ping. */
	const doubtful: string[] = [];
	socket.on("message", (data) => {
		// Cut off, his client sees that there is no connection. If he were only ignored, it would take its own for dead.
		if (talksTooFast(accountOf(player.uid))) return socket.close(REFUSED);
		const isLatest = (latest.get(player.uid) ?? player) === player;
		if (isLatest && doubtful.length === 0) return pass(player, String(data));
		// He speaks on two devices, or his client has given this line up for the next one: then it ends behind what it brings
		// late, and answers no more. He has those words back, and may have said them again.
		doubtful.push(String(data));
		socket.ping();
	});
	socket.on("pong", (id) => {
		if (id.length === 0) for (const frame of doubtful.splice(0)) pass(player, frame);
		if (latest.get(player.uid) !== player) return;
		for (const words of accountOf(player.uid).unheard) words.isTaken ||= words.id <= Number(id);
	});
	const account = accountOf(player.uid);
	account.unheard = account.unheard.filter(({ from }) => personOf(from) && !hasBlocked(account, from));
	for (const words of account.unheard) if (!words.isTaken) tell(socket, words);
});

beforeRecord((account) => {
	account.unheard = account.unheard.filter(({ isTaken }) => !isTaken);
});

function talksTooFast(account: Account): boolean {
	const now = clock.now();
	const times = (spoken.get(account) ?? []).filter((time) => Math.abs(now - time) < FASTEST.within);
	if (times.length >= FASTEST.lines) return true;
	spoken.set(account, [...times, now]);
	return false;
}

/** What nobody reads would fill the memory. */
function send(socket: WebSocket, message: string): void {
	if (socket.bufferedAmount < MOST_UNREAD) socket.send(message);
	else socket.terminate();
}

/** The ping's answer says that his browser has them, and all before them. */
function tell(socket: WebSocket, { id, message }: Words): void {
	send(socket, message);
	socket.ping(String(id));
}

function playerOf(query: URLSearchParams): Player | null {
	const [uid, serverId = ""] = signedText(query, settings.SIGN_KEY)?.split(";") ?? [];
	return uid && !whyNobody(uid) && !isTooLong(serverId) ? { uid, serverId } : null;
}

function pass(sender: Player, frame: string): void {
	const [, type, uid = "", serverId = "", text = ""] = FRAME.exec(frame) ?? [];
	if (text === "" || text.length > LONGEST_TEXT || [uid, serverId].some(isTooLong)) return;
	const chatType = Number(type);
	const guild = guildNameOf(sender);
	// Nobody hears who has been thrown out: his own client, which may not know it yet, shall not show it as said.
	if (chatType === CHAT_TYPE.GUID && guild === "") return;
	const receiver = personOf(uid);
	const isWelcome = !hasBlocked(receiver?.account, sender.uid);
	const hears = (player: Player): boolean =>
		player.uid === sender.uid ||
		chatType === CHAT_TYPE.WORLD ||
		(chatType === CHAT_TYPE.GUID ? guildNameOf(player) === guild : isWelcome && player.uid === uid);

	const present = [...players].filter(([, player]) => hears(player));
	const { rolename, level, fight, vipLevel, Sex, fashionEquipId, Quality } = accountOf(sender.uid).role.roleinfo;
	const message = JSON.stringify([
		...[rolename, level, fight, vipLevel, Sex, fashionEquipId, Quality, guild ? 1 : 0, guild],
		...[text, sender.uid, sender.serverId, chatType, uid, receiver?.name ?? "", serverId],
	]);
	const isKept = chatType === CHAT_TYPE.PLAYER && isWelcome;
	const words = isKept && receiver?.account ? keep(receiver.account, sender.uid, message) : null;
	for (const [socket, player] of present)
		if (words && player.uid === uid) tell(socket, words);
		else send(socket, message);
}

function keep(receiver: Account, from: string, message: string): Words {
	const words = { id: Number(newId(receiver)), from, message };
	receiver.unheard = [...receiver.unheard, words].slice(-MOST_WAITING);
	return words;
}
