/**
 * World, guild and private chat, over one socket to the game server.
 *
 * `Send` puts a line that the player says into `unheard`. It goes out at once, or when a connection opens within ten seconds.
 * The server sends it back to him, too: that echo waits in `arrived` for the next frame, and then stands in the talk, which
 * is `worldChatList`, `guidChatList` or `playerChatList`. Now the line counts as heard, and leaves `unheard` with whatever
 * he said before it over the same connection.
 *
 * Without an echo for ten seconds it may have been heard or not. Once the field where it was typed is free, it is put back
 * there, and moves from `unheard` to `returned`: he may say it again. An echo that was only late takes it out of both, the
 * field and `returned`. Meanwhile another connection replaces the one that has failed him. Until that is open the former one
 * is still heard, and `overheard` notes what it brings: if the new one brings the same, it doesn't stand in the talk twice.
 */
import { director, guarded, log, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { gameServer } from "#net/addresses";
import { type Hearer, Hearers } from "#net/hearers";
import { settings } from "#net/settings";
import { signedQuery } from "#net/signed";
import { CHAT_TYPE, ChatMsg } from "./chat-msg";

const PATH = "/VarnokServer/servlet/chat";
/** Messages kept of each type. */
const KEPT = 30;
/** Milliseconds before a lost connection is opened again: twice as long after each failure, up to the longest. */
const PAUSE = 1_000;
const LONGEST_PAUSE = 30_000;
/** Milliseconds without a message, after which a connection is trusted no longer. */
const SILENCE = 60_000;
/**
 * Milliseconds in which something that the player has said goes out and comes back. Then it is for him to say it again, as
 * it may have been heard.
 */
const ECHO = 10_000;

/** What the player has said. */
export interface Said {
	text: string;
	chatType: number;
	/** The receiver of a private message, or "". */
	uid: string;
	serverId: string;
}
interface Line extends Said {
	at: number;
	over: Connection;
	/** Until that is open. */
	waits: boolean;
}

/** What a screen hears of the connection. */
export interface ChatCallback {
	OnError?(event: unknown): void;
	/** Not during a fight. It may call `OpenChat`. */
	OnClose?(event: unknown): void;
}

/** What the chat asks of the screens: each is filled by who builds the screen. */
export const chatScreens = {
	/** Whether the scene manager shows a fight. */
	isFight: (): boolean => false,
	/** Every private message, after those who hear "OnChat" have had it. */
	takePrivate: (_msg: ChatMsg): void => {},
	/** Each is offered what may have reached nobody, for the field where it was typed, and says whether it has put it there. */
	takeBack: [] as ((said: Said) => boolean)[],
	/** Each is told what has been heard after all, and takes it out of the field again. */
	letGo: [] as ((said: Said) => void)[],
};

/**
 * What he has said, by what goes over the wire: said again, it counts once. Blanks at its ends don't count, which phone
 * keyboards add and servers may cut. It stands here until it has come back, or something that he said later over the same
 * connection.
 */
const unheard = new Map<string, Line>();
/** Back in their fields. A line that was only slow may bring them yet. */
const returned = new Map<string, Line>();
/** A connection that is trusted no longer. It is heard until the next one is open, or what is said in between would be lost. */
let former: Connection | null = null;
/** Account and server that the lists belong to. */
let owner = "";
/** The player's guild when its list was last asked for. */
let talkingGuild = "";
let failures = 0;

/** Public words have no receiver, whatever a server names there. */
const frameOf = (chatType: number, uid: string, serverId: string, text: string): string =>
	[chatType, ...(chatType === CHAT_TYPE.PLAYER ? [uid, serverId] : ["", ""]), text].join(":");
const isPast = (time: number, pause: number): boolean => Math.abs(Date.now() - time) >= pause;

/** From the wish for a connection to its end: it begins with a pause when the last ones failed. */
class Connection {
	heardAt = Date.now();
	private openedAt = Number.POSITIVE_INFINITY;
	private socket: WebSocket | null = null;
	private readonly timer: ReturnType<typeof setTimeout>;
	/** Since the last frame. */
	private readonly arrived: unknown[] = [];
	/** What the former one has brought since this was wished for: the server may have told both. */
	private overheard: unknown[] = [];

	constructor(
		private readonly url: string,
		readonly callback: ChatCallback,
	) {
		const pause = failures && Math.min(PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);
		this.timer = setTimeout(() => this.open(), pause);
	}

	/** At once, whatever is left of the pause. */
	open(): void {
		clearTimeout(this.timer);
		if (this.socket) return;
		this.socket = new WebSocket(this.url);
		const on = (type: "open" | "error" | "close", hear: (event: unknown) => void): void =>
			this.socket?.addEventListener(type, (event) => {
				// Now: a page that nobody looks at gets no frames.
				this.heardAt = Date.now();
				director.post(`the chat's ${type}`, () => {
					// A forgotten connection has nothing more to say.
					if (WSChat._wsi === this) hear(event);
				});
			});
		on("open", () => {
			// While he looks at something else no frame comes, and it may have ended since.
			if (this.socket?.readyState !== WebSocket.OPEN) return;
			this.openedAt = Date.now();
			former?.takeIn();
			leaveFormer();
			for (const line of [...unheard.values()]) if (line.waits && !isPast(line.at, ECHO)) this.send(line);
		});
		this.socket.addEventListener("message", ({ data }) => {
			this.heardAt = Date.now();
			// An empty one only says that the connection is there.
			if (data && this.arrived.push(data) === 1) director.post("what is said in the chat", () => this.takeIn());
		});
		on("error", (event) => this.callback.OnError?.(event));
		on("close", (event) => {
			// A proxy ends a line that is silent for a minute: that is no failure.
			if (Date.now() - this.openedAt > LONGEST_PAUSE) failures = 0;
			failures++;
			WSChat._wsi = null;
			if (!chatScreens.isFight()) this.callback.OnClose?.(event);
		});
	}

	/** What has waited for that is out. */
	get isOpen(): boolean {
		return this.socket?.readyState === WebSocket.OPEN && Number.isFinite(this.openedAt);
	}

	send({ text, chatType, uid, serverId }: Said): void {
		const frame = frameOf(chatType, uid, serverId, text.trim());
		const waits = !this.isOpen;
		// Said again, it stands last.
		unheard.delete(frame);
		returned.delete(frame);
		unheard.set(frame, { text, chatType, uid, serverId, at: Date.now(), over: this, waits });
		if (waits) this.open();
		else this.socket?.send(frameOf(chatType, uid, serverId, text));
	}

	/** All of a frame's messages are one piece of news: however fast others talk, the game goes on. */
	takeIn(): void {
		const messages = this.arrived.splice(0);
		const { _wsi: present } = WSChat;
		if (this !== present && this !== former) return;
		if (present && this === former) present.overheard = [...present.overheard, ...messages];
		if (messages.length > 0) failures = 0;
		const heard = receive(messages.filter((data) => !this.isOverheard(data)));
		for (const msg of heard) if (msg.uid === DataManager.uid) this.prove(msg);
	}

	/** What he said before it over the same connection has come, too, or never will. */
	private prove({ chatType, playerUid, playerServerId, fmsg }: ChatMsg): void {
		const echo = frameOf(chatType, playerUid, playerServerId, fmsg.trim());
		const late = returned.get(echo);
		returned.delete(echo);
		if (late) for (const letGo of chatScreens.letGo) letGo(late);
		// He may have said it on another device, or again over the next connection: that tells nothing of the others.
		const before = unheard.get(echo)?.over === this ? unheard : [];
		for (const [frame, { over, waits }] of before) {
			if (frame === echo) break;
			if (over === this && !waits) unheard.delete(frame);
		}
		unheard.delete(echo);
	}

	private isOverheard(data: unknown): boolean {
		const at = Date.now() - this.openedAt < ECHO ? this.overheard.indexOf(data) : -1;
		if (at >= 0) this.overheard.splice(at, 1);
		return at >= 0;
	}

	close(): void {
		clearTimeout(this.timer);
		this.socket?.close();
	}
}

function leaveFormer(): void {
	former?.close();
	former = null;
}

export const WSChat = {
	TYPE: CHAT_TYPE,

	_wsi: null as Connection | null,
	/** The address of the latest connection. It names server and account. */
	_chatULR: "",
	_listenerMap: new Hearers<"OnChat", ChatMsg>("OnChat"),

	/** Oldest first; always the same lists, so that screens may keep them. */
	worldChatList: [] as ChatMsg[],
	playerChatList: [] as ChatMsg[],
	guidChatList: [] as ChatMsg[],

	/** Does nothing while there is a connection for this account and server; the first caller's callbacks stay. */
	OpenChat(callback: ChatCallback = {}): void {
		const address = gameServer(PATH).replace(/^http/, "ws");
		if (!address) return;
		const player = `${DataManager.uid};${DataManager.serverId}`;
		const url = `${address}?${signedQuery(player, settings.SIGN_KEY)}`;
		if (WSChat._wsi && url === WSChat._chatULR) return;
		if (url !== WSChat._chatULR) WSChat.CloseChat();
		if (owner !== player) {
			forget();
			recall(player);
		}
		owner = player;
		WSChat._chatULR = url;
		WSChat._wsi = new Connection(url, callback);
	},

	/**
	 * To be called again and again while the player looks. In a tunnel, or while a phone sleeps, a connection may end without
	 * a word: then nothing more would arrive, and what he says would be lost.
	 */
	RenewChat(): void {
		const { _wsi: present } = WSChat;
		const lost = [...unheard].filter(([, { at }]) => isPast(at, ECHO));
		// Until its field is free it is offered again.
		for (const [frame, line] of lost)
			if (chatScreens.takeBack.some((take) => take(line))) {
				unheard.delete(frame);
				returned.set(frame, line);
			}
		// Some lines never return: each renews once.
		if (!present || !(isPast(present.heardAt, SILENCE) || lost.some(([, { over }]) => over === present))) return;
		WSChat._wsi = new Connection(WSChat._chatULR, present.callback);
		if (present.isOpen) former = present;
		else present.close();
	},

	/** Whether a text would go out now, or in a moment. */
	isOpen: (): boolean => WSChat._wsi !== null && [WSChat._wsi, former].some((one) => one?.isOpen),

	/** `uid` and `serverId`: the receiver of a private message. Without a connection nothing happens. */
	Send(text: string, chatType: number, uid = "", serverId = ""): void {
		WSChat._wsi?.send({ text, chatType, uid, serverId });
	},

	/** The connection is forgotten at once, whatever it still brings. */
	CloseChat(): void {
		WSChat._wsi?.close();
		WSChat._wsi = null;
		leaveFormer();
		unheard.clear();
		returned.clear();
		failures = 0;
	},

	/** Files a message with those of its type. */
	SortChat(msg: ChatMsg): void {
		const list = WSChat.getChatListByType(msg.chatType);
		list.push(msg);
		if (list.length > KEPT) list.shift();
	},
	getChatListByType(chatType: number): ChatMsg[] {
		if (chatType === CHAT_TYPE.PLAYER) return WSChat.playerChatList;
		return chatType === CHAT_TYPE.GUID ? guildTalk() : WSChat.worldChatList;
	},

	/** From now on the node's `OnChat` hears every message while the node is on the running scene. */
	RegisterChat: (node: Hearer<"OnChat", ChatMsg>): void => WSChat._listenerMap.add(node),
	UnRegisterChat: (node: Hearer<"OnChat", ChatMsg>): void => WSChat._listenerMap.remove(node),
};

ports.closeChat = WSChat.CloseChat;

/** "" without one. */
export const ownGuild = (): string => DataManager.roleBaseInfo.guid?.guidName ?? "";
const isOfGuild = ({ guidName }: ChatMsg): boolean => guidName === ownGuild();

/** What was said in a guild ends with it. */
function guildTalk(): ChatMsg[] {
	const { guidChatList: list } = WSChat;
	if (talkingGuild !== ownGuild()) list.splice(0, list.length, ...list.filter(isOfGuild));
	talkingGuild = ownGuild();
	return list;
}

/** Gives those that could be read. */
function receive(messages: unknown[]): ChatMsg[] {
	const heard = messages.flatMap((data) => {
		const msg = new ChatMsg();
		if (msg.read({ data })) return msg;
		log.warn("a chat message that can't be read");
		return [];
	});
	for (const msg of heard)
		guarded("a chat message", () => {
			WSChat.SortChat(msg);
			WSChat._listenerMap.tell(msg);
			if (msg.chatType === CHAT_TYPE.PLAYER) chatScreens.takePrivate(msg);
		});
	if (heard.some(({ chatType }) => chatType !== CHAT_TYPE.PLAYER)) keep();
	return heard;
}

/** What was said in public outlives a reload, for a day. */
const TALK = "publicTalk";
const DAY = 24 * 60 * 60_000;

function keep(): void {
	const lines = [...WSChat.worldChatList, ...WSChat.guidChatList].map(({ data }) => JSON.stringify(data));
	storage.set(TALK, [owner, Date.now(), ...lines].join("\n"));
}
function recall(player: string): void {
	const [speaker, at, ...lines] = (storage.get(TALK) ?? "").split("\n");
	if (speaker !== player || Date.now() - Number(at) > DAY) return;
	for (const data of lines) {
		const msg = new ChatMsg();
		if (msg.read({ data }) && (msg.chatType !== CHAT_TYPE.GUID || isOfGuild(msg))) WSChat.SortChat(msg);
	}
}

/** Nobody reads what the former account was told. */
function forget(): void {
	for (const type of Object.values(CHAT_TYPE)) WSChat.getChatListByType(type).length = 0;
}
