/** What the chat promises on the road: client and server spend some evenings on a bad line, in a time of their own. */
import { EventEmitter } from "node:events";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { director } from "#kit";
import { DataManager } from "#model/data-manager";
import { chatScreens, type Said, WSChat } from "#msg/chat";
import { CHAT_TYPE } from "#msg/chat-msg";
import { settings } from "#net/settings";
import { signedQuery } from "#net/signed";
import { accountOf, prepareRecord } from "../server/accounts";
import { seeded } from "../server/chance";
import { MINUTE, SECOND } from "../server/clock";
import "../server/features/chat";
import { sockets } from "../server/handlers";

const PATH = "/VarnokServer/servlet/chat";
/** Of every piece, each way. */
let lag = 0.15 * SECOND;

/** Gives the server's end of a socket. */
function join(url: string, send: (data: string) => void, ping = (_id = ""): void => {}): EventEmitter {
	// The server gets an event emitter with just these members. With bufferedAmount at 0 it sees
	// no backlog, however slow the line is.
	const socket = Object.assign(new EventEmitter(), { bufferedAmount: 0, send, ping });
	sockets.get(PATH)?.(socket as never, { url } as never);
	return socket;
}

/** A browser's socket, and its way to the server behind a proxy. */
class Line extends EventTarget {
	static readonly OPEN = 1;
	static latest: Line;
	readyState = 0;
	/** Nothing comes through any more, and the browser isn't told. */
	isDead = false;
	/** Until then all that is on its way waits. */
	heldUntil = 0;
	/**
	 * Until the line has reached the server this is an emitter without listeners, so what is sent
	 * too early is lost.
	 */
	private server = new EventEmitter();
	/** After a minute of it the proxy ends the line. */
	private silence: NodeJS.Timeout | undefined;

	/**
	 * One lag passes before the server joins and another before the page hears "open". That piece
	 * is sent off before the join, so it arrives ahead of anything the server says at once.
	 */
	constructor(url: string) {
		super();
		Line.latest = this;
		this.carry(() => {
			this.carry(() => this.tell("open", Line.OPEN));
			this.server = join(
				url,
				(data) => this.carry(() => this.tell("message", this.readyState, data)),
				(id) => this.carry(() => this.carry(() => this.server.emit("pong", Buffer.from(id ?? "")))),
			);
		});
	}

	/**
	 * A piece waits out the rest of a stall and then the lag: with 30 s left and a lag of 0.15 s
	 * it takes 30.15 s. Death is checked at both ends, so pieces already on their way are lost
	 * too. Each piece starts the proxy's minute anew.
	 */
	private carry(piece: () => void): void {
		if (this.isDead) return;
		setTimeout(() => this.isDead || piece(), Math.max(0, this.heldUntil - Date.now()) + lag);
		clearTimeout(this.silence);
		this.silence = setTimeout(() => this.end(), MINUTE);
	}
	private tell(type: string, state: number, data = ""): void {
		this.readyState = state;
		this.dispatchEvent(Object.assign(new Event(type), { data }));
	}

	send(text: string): void {
		this.carry(() => this.server.emit("message", text));
	}
	close(): void {
		this.readyState = 2;
		this.carry(() => this.end());
	}
	/**
	 * The server hears of the end in any case, the page only if the line wasn't dead. The flag is
	 * set last and drops whatever is still under way.
	 */
	end(): void {
		this.server.emit("close");
		if (!this.isDead) this.tell("close", 3);
		this.isDead = true;
	}
}

const pass = (time: number): unknown => vi.advanceTimersByTime(time);
/** Somebody whose line is good, and what he hears. */
let friend: EventEmitter;
let heard: string[];
let frames: NodeJS.Timeout;

beforeEach(() => {
	// Must come first, so that every timer of client, server and line runs on the fake clock and
	// is counted at the end.
	vi.useFakeTimers();
	vi.stubGlobal("WebSocket", Line);
	Object.assign(DataManager, { uid: "me", serverId: "1", serverUrl: "https://game" });
	heard = [];
	const url = `ws://game/?${signedQuery("friend;1", settings.SIGN_KEY)}`;
	friend = join(url, (data) => data && heard.push(JSON.parse(data)[9]));
	// Opens the chat again each time a line closes.
	const open = (): void => WSChat.OpenChat({ OnClose: open });
	open();
	frames = setInterval(() => {
		director.step(0.1);
		WSChat.RenewChat();
	}, 0.1 * SECOND);
	pass(SECOND);
});
afterEach(() => {
	WSChat.CloseChat();
	friend.emit("close");
	// Long enough for the proxy's timers to run out; the frames stop only afterwards, and then no
	// timer may be left.
	pass(2 * MINUTE);
	clearInterval(frames);
	expect(vi.getTimerCount(), "what goes on without players").toBe(0);
	vi.useRealTimers();
});

test("what breaks a silence is heard, though a proxy ends lines that are silent for a minute", () => {
	const words = ["One", "Two", "Three"];
	for (const word of words) {
		pass(MINUTE + SECOND);
		friend.emit("message", `0:::${word}`);
	}
	pass(SECOND);
	expect(WSChat.worldChatList.map(({ fmsg }) => fmsg)).toEqual(words);
});

test.each([
	[0.15, 30],
	[1, 10],
])("on a line that lags by %d s and stalls for %d s no word is lost, and hardly one heard twice", (seconds, stall) => {
	lag = seconds * SECOND;
	// Seeded, so that each run meets the same mishaps at the same moments.
	const chance = seeded("a bad line");
	const said = new Set<string>();
	/** What has come back to him. */
	const field = new Set<Said>();
	chatScreens.takeBack = [(line) => field.add(line).size > 0];
	chatScreens.letGo = [(line) => field.delete(line)];
	const written: string[] = [];
	const read: string[] = [];
	chatScreens.takePrivate = ({ uid, fmsg }) => {
		if (uid === "me") return;
		read.push(fmsg);
		setTimeout(() => prepareRecord(accountOf("me")), SECOND);
	};
	// A line that ends and says so, one that dies unnoticed, and one that holds everything back
	// for a while.
	const mishaps = [
		(line: Line) => line.end(),
		(line: Line) => (line.isDead = true),
		(line: Line) => (line.heldUntil = Date.now() + stall * SECOND),
	];
	for (let moment = 0; moment < 1500; moment++) {
		// A line that came back is sent again before anything new is said, as a player would do
		// with text returned to his field.
		const [again] = field;
		const chatType = chance() < 0.5 ? CHAT_TYPE.WORLD : CHAT_TYPE.PLAYER;
		const line = again ?? { text: `said ${moment}`, chatType, uid: "friend", serverId: "1" };
		field.delete(line);
		said.add(line.text);
		WSChat.Send(line.text, line.chatType, line.uid, line.serverId);
		written.push(`written ${moment}`);
		friend.emit("message", `1:me:1:written ${moment}`);
		pass(chance() * 5 * SECOND);
		if (chance() < 0.2) mishaps[Math.floor(chance() * mishaps.length)]?.(Line.latest);
		pass(chance() * 5 * SECOND);
	}
	pass(MINUTE);
	const found = new Set([...heard, ...Array.from(field, ({ text }) => text)]);
	// Whatever was said must have reached the friend or lie in the field again.
	expect([...said].filter((text) => !found.has(text))).toEqual([]);
	// A Set keeps the order of first appearance, so this forgives repeats but neither gaps nor a
	// wrong order.
	expect([...new Set(read)]).toEqual(written);
	// With 600 different lines said, fewer than 60 repeats are allowed each way.
	for (const words of [heard, read]) expect(words.length - new Set(words).size).toBeLessThan(said.size / 10);
});
