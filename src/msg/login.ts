/** From the server list to the player's id: what the login scene and the own account's pop-ups send. */
import { GAME_CHANNEL } from "#cfg/channels";
import type { request1005, response1001, response1002, response1003, response1005 } from "#cfg/messages.gen";
import { switches } from "#cfg/switches";
import { int, type RowId } from "#cfg/table";
import { HOST_CLASS } from "#host/host";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { storedAccount } from "#model/login/stored-account";
import { ports } from "#model/ports";
import { LOGIN_URL } from "#net/addresses";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { settings } from "#net/settings";
import { DEVELOPMENT } from "./development";

export const MSG_ID_SERVER_LIST = "901";
export const MSG_ID_SERVER_GONGGAO = "902";
export const MSG_ID_GET_PAY_SWITCH = "100001";
export const MSG_ID_GM_LOGIN = "1001";
export const MSG_ID_AUTO_REGISTER = "1002";
export const MSG_ID_AUTO_BINDING = "1003";
export const MSG_ID_CHENNEL_LOGIN = "1005";

export const LOGIN_SERVER_STATE = {
	NEW: 1,
	HOT: 2,
	/** Under maintenance. */
	CLOSE: 3,
} as const;

/** Result codes of giving an account a name. */
export const MSG_RESULT_USER = {
	ERROR: 0,
	OK: 1,
	USERNAMELONG: 2,
	USERNAMEEXIST: 4,
	/** The name has nothing but digits. */
	USERNAMEALLNUM: 5,
	/** The account has a name already. */
	HAVEBINDING: 6,
	/** The two passwords differ. */
	PASSWORDDISCORD: 7,
	PASSWORDNULL: 8,
	/** The name has Chinese characters. */
	USERNAMEHAVEHANZI: 10,
} as const;

/** Logging in: the account is banned. */
export const MSG_RESULT_BANNED = 88;

export interface GameServer {
	serverId: string;
	serverName: string;
	ip: string;
	port: number;
	/** A value of `LOGIN_SERVER_STATE`. */
	state: number;
}
const VALUES_OF_A_SERVER = 5;

export const Gain_Server_List = {
	/** `sendTag`: who asked, 1 the login screen for its default server, 2 the list of servers. */
	clientInfo: { type: switches.LOGIN_SERVER_TYPE, sendTag: 1 },
	/** Kept for the run: other features look up the names of servers. */
	serverInfo: { serverSize: 0, arr: [] as GameServer[] },

	send(): void {
		NetManager.send([Gain_Server_List.clientInfo.type, settings.GAME_ID], LOGIN_URL.GAIN_SERVER_LIST, Gain_Server_List);
	},

	/** The place of the state holds the number of servers. */
	recv(reply: Net_Client): void {
		const sent = Math.floor(reply._content.length / VALUES_OF_A_SERVER);
		const serverSize = Math.min(int(reply.getMsgState()) || 0, sent);
		const arr = Array.from({ length: serverSize }, () => ({
			serverId: reply.readString(),
			serverName: reply.readString(),
			ip: reply.readString(),
			port: reply.readInt(),
			state: reply.readInt(),
		}));
		Gain_Server_List.serverInfo = { serverSize, arr };
	},
};

/** What the login screen has to tell. The place of the reply's state holds the text. */
export const Gain_Server_Notice = {
	clientInfo: { type: switches.LOGIN_SERVER_TYPE },

	send(): void {
		NetManager.send(
			[Gain_Server_Notice.clientInfo.type, settings.GAME_ID],
			LOGIN_URL.GAIN_SERVER_NOTICE,
			Gain_Server_Notice,
		);
	},
};

/** The version names that the parameter service knows have five characters. */
const LONGEST_VERSION = 5;

/** How to pay with this version of the client and, on iOS, whether it has activities. */
export const Msg_get_pay_switch = {
	serverInfo: {
		/** 1: on a page of the web. */
		SG_PAYMENT_SWITCH: 0,
		SG_ACTIVITY_OPEN: 0,
	},

	/** `version`: the iOS host's. Other phones ask theirs here; elsewhere nothing is sent. */
	send(version = ""): void {
		const { GAME_ID } = settings;
		const { getUmengChannel, getVersionName } = DataManager;
		if (ports.system === "ios")
			NetManager.send([GAME_ID, "appstore", version], LOGIN_URL.GET_PAY_SWITCH, Msg_get_pay_switch);
		if (ports.system === "android") {
			const name = getVersionName().slice(0, LONGEST_VERSION);
			NetManager.send([GAME_ID, getUmengChannel(), name], LOGIN_URL.GET_PAY_SWITCH, Msg_get_pay_switch);
		}
	},

	recv(reply: Net_Client): void {
		const [records] = reply._content as [Record<string, RowId | undefined>[]?];
		const { SG_PAYMENT_SWITCH, SG_ACTIVITY_OPEN } = records?.[0] ?? {};
		const { serverInfo } = Msg_get_pay_switch;
		serverInfo.SG_PAYMENT_SWITCH = int(SG_PAYMENT_SWITCH) || 0;
		if (ports.system === "ios") serverInfo.SG_ACTIVITY_OPEN = int(SG_ACTIVITY_OPEN) || 0;
	},
};

type Tokens = Omit<request1005, "Channel" | "serverId">;

/** What proves who the player is: the own account's name and password, or the tokens of the host's login. */
function tokens(username: RowId, password: RowId): Tokens {
	const { channel, tokenKey, session, session2, session3, session4, session5 } = DataManager;
	if (channel === GAME_CHANNEL.ZEPH) return { tokenKey1: String(username), tokenKey2: String(password) };
	if (channel === GAME_CHANNEL.YIJIE)
		return {
			tokenKey1: GameSdk.yijieUserId,
			tokenKey2: GameSdk.yijieChannelId,
			tokenKey3: GameSdk.yijieToken,
		};
	// On iOS the first three are always sent.
	const absent = ports.system === "ios" ? "" : undefined;
	const numbered = ports.system === "android" && channel.startsWith(GAME_CHANNEL.ZEPH);
	return {
		tokenKey1: tokenKey,
		tokenKey2: session || absent,
		tokenKey3: session2 || (numbered ? DataManager.getUmengChannel() : absent),
		tokenKey4: session3 || undefined,
		tokenKey5: session4 || undefined,
		tokenKey6: session5 || undefined,
	};
}

/**
 * A reply to the login of an own account, which some servers send without what they were told: the password above all.
 * What is missing is known from the login itself, and no other account's may take its place.
 */
function completed(reply: response1005, typed: string, password: string): response1005 {
	const unknown = /^\d+$/.test(typed) ? { id: typed, username: "" } : { id: "", username: typed };
	const { id, username } = storedAccount.find(typed) ?? unknown;
	return {
		...reply,
		id: reply.id || int(id) || 0,
		username: reply.username || username,
		password: reply.password || password,
	};
}

export const MSG_Chennel_Login = {
	/** `isCreaterole` 0: the player has no role on this server yet. */
	serverInfo: { isCreaterole: 0 },

	/** `username`: the name or the id of an own account. Other channels need neither of the two. */
	send(username: RowId, password: RowId, callback: ReplyCallback<"1005">): void {
		const { channel, serverId } = DataManager;
		const login = { Channel: channel, serverId, ...tokens(username, password) };
		const isOwn = channel === GAME_CHANNEL.ZEPH;
		NET.send(login, MSG_ID_CHENNEL_LOGIN, (reply, ...result) =>
			callback(reply && isOwn ? completed(reply, String(username), String(password)) : reply, ...result),
		);
	},

	recv(reply: response1005): void {
		const { UId = "", ishaveRolename = 0, id = 0, password = "", username = "" } = reply;
		const { accesstoken = "", expiresIn = "", refreshToken = "", openid = "" } = reply;
		DataManager.uid = UId;
		MSG_Chennel_Login.serverInfo.isCreaterole = ishaveRolename;
		DataManager.onLogin();
		Object.assign(DataManager, { id, password, accesstoken, expiresIn, refreshToken, openid });
		if (username) DataManager.username = username;
		storedAccount.set({ id: String(id), username, password });
		if (ports.system === "ios") ports.callHost(HOST_CLASS.TOOLS, "hideFloatMenu");
	},
};

/** A quick account: the server makes up the password. */
export const MSG_auto_register = {
	serverInfo: { id: 0, password: "" },

	send(callback: ReplyCallback<"1002">): void {
		NET.send({ Channel: DataManager.channel }, MSG_ID_AUTO_REGISTER, callback);
	},
	recv({ id = 0, password = "" }: response1002): void {
		Object.assign(DataManager, { id, password });
		MSG_auto_register.serverInfo = { id, password };
		storedAccount.set({ id: String(id), username: "", password });
	},
};

/** Gives a quick account a name and a password of the player's own. */
export const MSG_auto_binding = {
	send(
		id: RowId,
		username: string,
		userPwd: string,
		userPwd2: string,
		callback: ReplyCallback<"1003">,
		errCallback?: ErrorCallback,
	): void {
		NET.send({ id: int(id), username, userPwd, userPwd2 }, MSG_ID_AUTO_BINDING, callback, errCallback);
	},
	recv({ id = 0, username = "", userPwd: password = "" }: response1003): void {
		Object.assign(DataManager, { id, username, password });
		storedAccount.set({ id: String(id), username, password });
	},
};

/** Logs in as any player, without a password: in development builds alone. */
export const MSG_gm_login = {
	clientInfo: { username: "" },
	serverInfo: { isCreaterole: 0, accesstoken: "" },

	send(username: string, callback: ReplyCallback<"1001">): void {
		MSG_gm_login.clientInfo.username = username;
		if (DEVELOPMENT) NET.send({ uid: username, serverId: DataManager.serverId }, MSG_ID_GM_LOGIN, callback);
		else callback(undefined, MSG_RESULT_USER.ERROR, int(MSG_ID_GM_LOGIN));
	},
	recv({ UId = "", ishaveRolename = 0, accesstoken = "" }: response1001): void {
		DataManager.uid = UId;
		MSG_gm_login.serverInfo = { isCreaterole: ishaveRolename, accesstoken };
		storedAccount.set({ id: "", username: MSG_gm_login.clientInfo.username, password: "" });
	},
};
