/**
 * Who is logged in, on which server, and the configuration tables. The player record and the heroes' rules stand on this;
 * everything above them uses `DataManager`, which is this very object with more in it.
 */
import { int } from "#cfg/table";
import { HOST_CLASS } from "#host/host";
import type { RoleBaseInfo } from "#model/record/role-base-info";
import { growthLimits } from "#model/tables/growth-limits";
import { tableAccessors } from "#model/tables/table-accessors";
import { tableLookups } from "#model/tables/table-lookups";
import { ports } from "./ports";

/** Later Android hosts take reports of the role. */
const LAST_VERSION_WITHOUT_REPORTS = 203;

export const session = {
	...tableAccessors,
	...tableLookups,
	...growthLimits,

	// The account
	/** The player's id in the game; nearly every request carries it. */
	uid: "",
	/** Where the client came from decides how the player logs in: a value of `GAME_CHANNEL`. */
	channel: "",
	/** The account with the login service. Kept in protected storage only, and never logged. */
	id: "" as string | number,
	username: "",
	password: "",
	/** Tokens of the host's own login, as it hands them over. "0" before the first one. */
	tokenKey: "0",
	/** The token before the last login: another one means another account. */
	preTokenKey: "0",
	session: "",
	session2: "",
	session3: "",
	session4: "",
	session5: "",
	isSdkLogin: false,
	/** Overseas: whether (1) and to which e-mail account this one is bound. */
	isBinding: 0,
	bindAccount: "",
	/** What some channels ask for again when the player pays. */
	accesstoken: "",
	expiresIn: "",
	refreshToken: "",
	openid: "",

	// The chosen game server
	serverId: "",
	serverName: "",
	/** Host and port, with the scheme. */
	serverUrl: "",

	/** The player; `DataManager` makes the record. Replies fill it in place, so that screens may keep it. */
	roleBaseInfo: undefined as unknown as RoleBaseInfo,

	getServerTime: (): Date => new Date(Date.now() - session.roleBaseInfo.timedifference),

	/** Tells the host's analytics about the role. */
	sendUserInfo(): void {
		const { rolename, level, sex } = session.roleBaseInfo;
		const report = JSON.stringify({
			roleName: rolename,
			roleLevel: String(level),
			zoneName: session.serverName,
			gender: sex,
		});
		if (ports.system === "ios") ports.callHost(HOST_CLASS.TOOLS, "sendUserInfo", report);
		if (ports.system === "android" && session.getVersionCode() > LAST_VERSION_WITHOUT_REPORTS)
			ports.callHost(HOST_CLASS.ANALYTICS, "sendUserInfo", report);
	},

	getVersionCode: (): number =>
		ports.system === "android" ? int(ports.askHost(HOST_CLASS.NATIVE, "getVersionCode")) : 1,

	/** The login service may write the channel and "_" in front of the uid; the host knows the player without. */
	getUidWithoutChannelId(): string {
		const { uid, channel } = session;
		return channel && uid.startsWith(`${channel}_`) ? uid.slice(channel.length + 1) : uid;
	},
};

/** The server's clock, in milliseconds. */
export const serverNow = (): number => session.getServerTime().getTime();
