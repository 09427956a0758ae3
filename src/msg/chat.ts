/** World, guild and private chat, over one socket to the game server. */
import { director, log, storage } from "#kit";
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
/** Milliseconds without a message, after which a phone that has slept trusts its connection no longer. */
const SILENCE = 60_000;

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
};

/** Sent before the socket was open. */
let unsent: string[] = [];
/** Account and server that the lists belong to. */
let owner = "";
/** The player's guild when its list was last asked for. */
let talkingGuild = "";
let failures = 0;

/** From the wish for a connection to its end: it begins with a pause when the last ones failed. */
class Connection {
	heardAt = Date.now();
	private openedAt = Number.POSITIVE_INFINITY;
	private socket: WebSocket | null = null;
	private readonly timer: ReturnType<typeof setTimeout>;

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
		const on = (type: "open" | "message" | "error" | "close", hear: (event: { data?: unknown }) => void): void =>
			this.socket?.addEventListener(type, (event) => {
				// Now: a page that nobody looks at gets no frames.
				this.heardAt = Date.now();
				director.post(`the chat's ${type}`, () => {
					// A forgotten connection has nothing more to say.
					if (WSChat._wsi === this) hear(event as { data?: unknown });
				});
			});
		on("open", () => {
			this.openedAt = Date.now();
			for (const text of unsent.splice(0)) this.send(text);
		});
		on("message", ({ data }) => {
			failures = 0;
			receive(data);
		});
		on("error", (event) => this.callback.OnError?.(event));
		on("close", (event) => {
			// A proxy ends a line on which nobody has spoken for a minute: that is no failure.
			if (Date.now() - this.openedAt > LONGEST_PAUSE) failures = 0;
			failures++;
			WSChat._wsi = null;
			if (!chatScreens.isFight()) this.callback.OnClose?.(event);
		});
	}

	get isOpen(): boolean {
		return this.socket?.readyState === WebSocket.OPEN;
	}

	send(text: string): void {
		// What waits goes first.
		if (this.isOpen && unsent.length === 0) return this.socket?.send(text);
		unsent.push(text);
		this.open();
	}

	close(): void {
		clearTimeout(this.timer);
		this.socket?.close();
	}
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

	/** While a phone sleeps its line may end without a word, and nothing more would arrive. */
	RenewChat(): void {
		const { _wsi: former } = WSChat;
		if (!former || Math.abs(Date.now() - former.heardAt) < SILENCE) return;
		WSChat._wsi = new Connection(WSChat._chatULR, former.callback);
		former.close();
	},

	/** Whether a text would go out now. */
	isOpen: (): boolean => WSChat._wsi?.isOpen ?? false,

	/** `uid` and `serverId`: the receiver of a private message. Without a connection nothing happens. */
	Send(text: string, chatType: number, uid = "", serverId = ""): void {
		WSChat._wsi?.send([chatType, uid, serverId, text].join(":"));
	},

	/** The connection is forgotten at once, whatever it still brings. */
	CloseChat(): void {
		WSChat._wsi?.close();
		WSChat._wsi = null;
		unsent = [];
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

function receive(data: unknown): void {
	const msg = new ChatMsg();
	if (!msg.read({ data })) return log.warn("a chat message that can't be read");
	WSChat.SortChat(msg);
	WSChat._listenerMap.tell(msg);
	if (msg.chatType === CHAT_TYPE.PLAYER) chatScreens.takePrivate(msg);
	else keep();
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
