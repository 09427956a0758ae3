/**
 * The phone host's channel as the client uses it: which one this copy is from, its login, what it wants to hear of the
 * player. What the channel answers arrives in src/ui/host.
 */

import { GAME_CHANNEL } from "#cfg/channels";
import { STRID } from "#cfg/texts";
import { HOST_CLASS } from "#host/host";
import { ports } from "#model/ports";
import { session } from "#model/session";

/**
 * News that the channel has answered a login; its value is true when the player is logged in now. Whatever the answer,
 * the login screen lets him enter again; on the channel RUZADUR a good one brings its server and enter buttons
 * (`switchUI(true)`).
 */
export const SDK_LOGIN_ANSWERED = "channel login answered";

/** The channels that want to hear of the player. */
const REPORTED: readonly string[] = [
	GAME_CHANNEL.UC,
	GAME_CHANNEL.VIVO,
	GAME_CHANNEL.QIHOO,
	GAME_CHANNEL.OPPO,
	GAME_CHANNEL.HUAWEI,
	GAME_CHANNEL.ANZHI,
	...Object.values(GAME_CHANNEL).filter((channel) => channel.startsWith(GAME_CHANNEL.RUMO)),
];
/** Why they hear of him, from 1 on. */
const REPORT_TYPES = ["enterServer", "levelUp", "createRole", "exitServer"];

/** Who tells the advertisers. */
const TRACKERS = { android: HOST_CLASS.NATIVE, ios: HOST_CLASS.ADAPTER, windows: null, other: null } as const;

export const GameSdk = {
	// How a login of the channel ended
	LOGIN_RESULT_SUCCESS: 0,
	LOGIN_RESULT_TIMEOUT: 101,
	LOGIN_RESULT_CANCEL: 102,
	LOGIN_RESULT_FAIL: 103,
	/** Another login is still under way. */
	LOGIN_RESULT_ACTION_EXECUTED: 104,
	LOGIN_RESULT_EXPIRED: 105,

	// How a payment ended
	PAY_RESULT_SUCCESS: 0,
	PAY_RESULT_FAIL: 201,
	PAY_RESULT_CANCEL: 202,
	PAY_RESULT_NETWORK_ERROR: 203,
	PAY_RESULT_PRODUCTIONINFOR_INCOMPLETE: 204,
	PAY_RESULT_NOW_PAYING: 205,
	/** There is an order; whether it was paid is not known. */
	PAY_RESULT_ORDER_SUCCESS: 206,

	/** What proves a player of the YIJIE channel. */
	yijieUserId: "",
	yijieChannelId: "",
	yijieToken: "",

	getChannelName(): string {
		if (ports.system === "android") return ports.askHost(HOST_CLASS.NATIVE, "getGameChannel");
		return ports.system === "ios" ? GAME_CHANNEL.IOS : GAME_CHANNEL.ZEPH;
	},
	isLocalChannel: (): boolean => GameSdk.getChannelName() === GAME_CHANNEL.LOCAL,

	/** Opens the channel's login. The iOS host does so by itself. */
	sdkLogin(): void {
		if (ports.system === "android") ports.callHost(HOST_CLASS.NATIVE, "nativeSdkLogin");
	},

	/** `type`: 1 entered the server, 2 rose by a level, 3 created the role, 4 left. */
	sdkSubmitPlayerData(type = 0): void {
		if (!REPORTED.includes(session.channel)) return;
		const { rolename, level, creattime, sex, fight, vipLevel, guid, roleGuid } = session.roleBaseInfo;
		const report = JSON.stringify({
			roleId: session.getUidWithoutChannelId(),
			roleName: rolename,
			roleLevel: String(level),
			roleCTime: creattime,
			zoneId: session.serverId,
			zoneName: session.serverName,
			roleLevelMTime: STRID.BCZ,
			gender: sex,
			power: fight,
			vipLevel,
			partyname: guid?.guidName ?? STRID.WWW2,
			partyroleid: roleGuid?.position ?? 0,
			type: REPORT_TYPES[type - 1],
		});
		if (ports.system === "android") ports.callHost(HOST_CLASS.NATIVE, "nativeSubmitRoleData", report);
		else ports.callHost(HOST_CLASS.TOOLS, "gameSdkSubmitRoleData", report);
	},

	// The overseas edition's accounts
	bindAccount: (email: string, password: string, confirmation: string): void =>
		ports.callHost(HOST_CLASS.NATIVE, "sdkBindAccount", email, password, confirmation),
	AccountLogin: (account: string, password: string): void =>
		ports.callHost(HOST_CLASS.NATIVE, "nativeSdkLoginUsingAccount", account, password),
	changePwd: (oldPassword: string, newPassword: string): void =>
		ports.callHost(HOST_CLASS.NATIVE, "nativeChangePwd", oldPassword, newPassword),

	// What the advertisers of the game hear
	SDKRoleLevelUp(level: number): void {
		const tracker = TRACKERS[ports.system];
		if (tracker) ports.callHost(tracker, "AdjustTrack_heroLevelUp", String(level));
	},
	/** `productId`: the store's. */
	SDKRoleRecharge(orderId: string, productId: string): void {
		const { getRechargeItemById, getRechargeItemByIdIOS } = session;
		const products = (ports.system === "ios" ? getRechargeItemByIdIOS : getRechargeItemById).all();
		const sold = products.find((one) => one.productid === productId || one.productid2 === productId);
		const tracker = TRACKERS[ports.system];
		if (sold && tracker) ports.callHost(tracker, "AdjustTrackIncomeEvent", orderId, sold.money);
	},

	getVersionCode: (): number => 1,
	getVersionName: (): void => {},
};
