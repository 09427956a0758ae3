/** What the channel answers to a login, a payment or a change of the account. */

import { GAME_CHANNEL } from "#cfg/channels";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { type ClientObjects, HOST_CLASS, type LoginArgs } from "#host/host";
import { announce } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk, SDK_LOGIN_ANSWERED } from "#model/host/game-sdk";
import { ports } from "#model/ports";
import { MSG_google_pay, purchases } from "#msg/payment";
import { MSG_IOS_Recharge } from "#msg/recharge";
import type { ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { startFlags } from "#update/flags";

const { ZEPH, YIJIE, JINLI, RUMO, RUMO1, OVERSEA, VESHKA } = GAME_CHANNEL;
const NOBODY = "0";

/** Until the game is entered a uid may be the former player's, or have no role yet. */
const isPlayerKnown = (): boolean => SceneManager.isGame || SceneManager.isFight;

// ---- logins

/** The first scene leads there by itself. */
export function backToLogin(isHideNotice = false): void {
	if (!startFlags.isStarting) SceneManager.showLogin(isHideNotice);
}

/** The values that tell who the player is, beside the token. */
function takeAccount([channel = "", one = "", two = "", three = ""]: LoginArgs): void {
	DataManager.channel = channel;
	if (channel === ZEPH) Object.assign(DataManager, { username: one, password: two });
	if (channel === YIJIE) Object.assign(GameSdk, { yijieUserId: one, yijieChannelId: two, yijieToken: three });
}

function overseas([channel = "", tokenKey = "", isBinding = "", bindAccount = ""]: LoginArgs): object {
	return { tokenKey, isBinding: int(isBinding) || 0, bindAccount, session: channel };
}

/** The token, and where the login request looks for the other values of each channel. */
function tokensOf(args: LoginArgs): object {
	const [channel = "", tokenKey = "", session = "", session2 = "", session3 = "", session4 = "", session5 = ""] = args;
	switch (channel) {
		case JINLI: {
			const [, , h, n, t, v] = args;
			return { tokenKey, session: JSON.stringify({ h, n, t, v }), session2: session5 };
		}
		case RUMO:
		case RUMO1:
			return { tokenKey, session, session2: channel };
		case OVERSEA:
			return overseas(args);
		case VESHKA:
			return { tokenKey, session, session2, session3: unescaped(session3), session4, session5 };
		default:
			return { tokenKey, session, session2, session3, session4, session5 };
	}
}

function unescaped(text: string): string {
	try {
		return decodeURIComponent(text);
	} catch {
		return text;
	}
}

const LOGIN_TIPS: Record<number, string> = {
	[GameSdk.LOGIN_RESULT_CANCEL]: STRID.NQXLDL,
	[GameSdk.LOGIN_RESULT_ACTION_EXECUTED]: STRID.DLJXZ,
};

// ---- payments

/** The App Store's order that was checked last. */
let curOrderId = "";

/** `hearer` is asked when the receipt goes out: before the login it waits. */
export function checkReceipt(
	receipt: typeof MSG_IOS_Recharge.clientInfo,
	hearer: () => ReplyCallback<"3102"> | undefined,
): void {
	const send = (): void => {
		MSG_IOS_Recharge.clientInfo = receipt;
		MSG_IOS_Recharge.send(hearer());
	};
	if (isPlayerKnown()) send();
	else MSG_IOS_Recharge.waiting.set(receipt.transactionId, send);
}

const PAY_TIPS: Record<number, string> = {
	[GameSdk.PAY_RESULT_SUCCESS]: STRID.ZFCG,
	[GameSdk.PAY_RESULT_CANCEL]: STRID.ZFQX,
	[GameSdk.PAY_RESULT_FAIL]: STRID.ZFSB,
	[GameSdk.PAY_RESULT_NOW_PAYING]: STRID.SCZFWJ,
};

/** After any other failure the store may still bring the purchase. */
const NOTHING_BOUGHT: readonly number[] = [
	GameSdk.PAY_RESULT_FAIL,
	GameSdk.PAY_RESULT_CANCEL,
	GameSdk.PAY_RESULT_PRODUCTIONINFOR_INCOMPLETE,
];

// ---- the overseas edition's accounts

const BOUND = 1;
const BINDING_TIPS: Record<number, string> = {
	[BOUND]: "Account Binding successful",
	302: "The format is abnormal",
	304: "Bounded to user",
	306: "The mail already exists",
	307: "Account Binding failed, please try again later",
};

/** The pop-up with the form stays until the account has been changed. */
function accountAnswer(code: string | number, done: string, failed: string): void {
	if (int(code) === BOUND) SceneManager.getTopLayer().removeRegisterLayer();
	UI_Tools.showTips(int(code) === BOUND ? done : failed);
}

export const SdkAnswers = {
	/** Kept for the host: the running purchase is told by `NativeDelegate`. */
	getInfoStr: (): string => "",

	callbackLogin(code: number, args: LoginArgs = []): void {
		const isIn = code === GameSdk.LOGIN_RESULT_SUCCESS;
		if (isIn) {
			const former = DataManager.tokenKey;
			DataManager.preTokenKey = former;
			takeAccount(args);
			DataManager.isSdkLogin = true;
			// The iOS host's own answers have noted the token already.
			if (ports.system !== "ios") {
				Object.assign(DataManager, tokensOf(args));
				// A login that is under way for the former account ends with its scene.
				if (former !== NOBODY && former !== DataManager.tokenKey) backToLogin(true);
			}
		} else UI_Tools.showTips(LOGIN_TIPS[code] ?? STRID.DLUSB);
		announce(SDK_LOGIN_ANSWERED, isIn);
	},

	/** The player has changed the account in the channel's own menu, or has to log in again. */
	goLogin(code: number, args: LoginArgs = []): void {
		Object.assign(DataManager, { tokenKey: "", session: "", isSdkLogin: false });
		if (code === GameSdk.LOGIN_RESULT_SUCCESS) {
			const [channel, tokenKey = "", session = "", session2 = ""] = args;
			takeAccount(args);
			if (channel === OVERSEA) Object.assign(DataManager, overseas(args));
			else if (channel !== ZEPH && channel !== YIJIE) Object.assign(DataManager, { tokenKey, session, session2 });
			DataManager.isSdkLogin = true;
		}
		if (code === GameSdk.LOGIN_RESULT_EXPIRED) UI_Tools.showTips(STRID.DLZTGQ);
		backToLogin();
		DataManager.onSwitchAccount();
	},

	/** A store's purchase is kept until the game server has taken it; other channels tell the server themselves. */
	callbackPay(code: number, data = "", signture = ""): void {
		const tip = PAY_TIPS[code];
		if (tip) UI_Tools.showTips(tip);
		if (NOTHING_BOUGHT.includes(code)) purchases.expectNothing();
		if (code !== GameSdk.PAY_RESULT_SUCCESS && code !== GameSdk.PAY_RESULT_ORDER_SUCCESS) return;
		if (!data) return SceneManager.getTopLayer().checkRecharge();
		if (!isPlayerKnown()) return purchases.add({ uid: "", serverid: "", data, signture });
		const { uid, serverId: serverid } = DataManager;
		purchases.add({ uid, serverid, data, signture });
		MSG_google_pay.send(data, signture);
	},

	iOSPayCheck(data: string, transactionId = "", callback?: ReplyCallback<"3102">): void {
		curOrderId = transactionId;
		checkReceipt({ transactionId, data, mark: "" }, () => callback);
	},
	/** Several orders may be open at once: finishing another one would lose it. */
	iosRemovePay(orderId = ""): void {
		const order = String(orderId || curOrderId);
		// The server has not even heard of it.
		if (!MSG_IOS_Recharge.waiting.has(order)) ports.callHost(HOST_CLASS.TOOLS, "payCompleteCallback", order);
	},

	sdkBindAccountCallback(code: string | number): void {
		const tip = BINDING_TIPS[int(code)] ?? "Account Binding failed";
		if (int(code) === BOUND) DataManager.isBinding = BOUND;
		accountAnswer(code, tip, tip);
	},
	sdkLoginUsingAccountCallback: (code: string | number): void => accountAnswer(code, "账号登录成功", "账号登录失败"),
	changePwdCallback: (code: string | number): void =>
		accountAnswer(code, "Password has been updated", "Password update failed"),
} satisfies ClientObjects["GameSdk"];
