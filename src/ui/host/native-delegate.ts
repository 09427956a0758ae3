/** What the iOS host calls. Its logins and payments end like those of the channels. */

import { GAME_CHANNEL } from "#cfg/channels";
import { switches } from "#cfg/switches";
import { int } from "#cfg/table";
import { type ClientObjects, HOST_CLASS } from "#host/host";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { ports } from "#model/ports";
import type { ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { startFlags } from "#update/flags";
import { backToLogin, checkReceipt, SdkAnswers } from "./sdk-answers";

/**
 * Ends up in `session` for the edition's own login, and in `session2` where the login brings a
 * session of its own.
 */
const bundle = (): string => ports.askHost(HOST_CLASS.TOOLS, "getIOSBundleID");

/**
 * On iOS `callbackLogin` takes the channel, and the name and password for ZEPH, but leaves token
 * and sessions alone. Callers must therefore write those to `DataManager` first.
 */
const loggedIn = (...args: string[]): void => SdkAnswers.callbackLogin(GameSdk.LOGIN_RESULT_SUCCESS, args);

/** With activities hidden, each edition has a channel of its own: version 3.1.0 has "IOS3". */
function edition(): string {
	// While activities are open the version is empty; splitting it gives one empty piece, so the
	// channel is plain `GAME_CHANNEL.IOS` and the host isn't asked.
	const version = switches.IS_OPEN_ACTIVITY ? "" : ports.askHost(HOST_CLASS.TOOLS, "getCurVersion");
	return `${GAME_CHANNEL.IOS}${version.split(".")[0]}`;
}

/** The publisher's token is a record. */
function publisherToken(token: string): { SessionId: string; Account: string } | null {
	try {
		// `Object` turns a parsed null into an empty object, which can be taken apart without an
		// error. It then has no SessionId and counts as no record, like text that isn't JSON.
		const { SessionId, Account = "" } = Object(JSON.parse(token));
		return SessionId ? { SessionId: String(SessionId), Account: String(Account) } : null;
	} catch {
		return null;
	}
}

export const NativeDelegate = {
	/** An own account: its name and password, joined by "/". */
	cdkCallback(token: string): void {
		DataManager.tokenKey = token;
		loggedIn(GAME_CHANNEL.ZEPH, ...token.split("/"));
	},
	/** The store's receipt and its order, joined by "\". */
	payResult(text: string): void {
		const [data = "", orderId] = text.split("\\");
		// The receipt takes its own way to the server. The success told next carries no data, so
		// it shows the tip and calls `checkRecharge` without adding a kept purchase.
		SdkAnswers.iOSPayCheck(data, orderId);
		SdkAnswers.callbackPay(GameSdk.PAY_RESULT_SUCCESS);
	},
	payFaild(code: number): void {
		SceneManager.getTopLayer().removeConnecting();
		SdkAnswers.callbackPay(code);
	},
	paying: (): void => SceneManager.getTopLayer().showConnecting(),
	LoginCallback: (): void => backToLogin(),
	/** Told of gifts that this edition doesn't sell. */
	oderFinish(_index: number, _result: number): void {},

	iOSSendPaydataToGameServer(orderId: string, data: string, mark: string): void {
		// `OnMsg` is looked up when the receipt is sent, which may be long after this call if the
		// player has yet to log in; by then another top layer may be there.
		checkReceipt({ transactionId: orderId, data, mark }, () => SceneManager.getTopLayer().vipRechrge.OnMsg);
		SdkAnswers.callbackPay(GameSdk.PAY_RESULT_SUCCESS);
	},
	iOSSendPaydataToGameServer2: (orderId: string, data: string, mark: string): void =>
		NativeDelegate.iOSSendPaydataToGameServer(orderId, data, mark),
	// Here the caller names who hears the reply, and no payment result is told.
	iOSPayCheck(data: string, transactionId: string, mark: string, callback?: ReplyCallback<"3102">): void {
		checkReceipt({ transactionId, data, mark }, () => callback);
	},

	IOSLoginCallback(token: string): void {
		DataManager.tokenKey = token;
		loggedIn(GAME_CHANNEL.IOS);
	},
	IOSLoginCallback2(token: string, channel: string): void {
		// The given channel counts for the RUMO family alone; for others `edition` decides,
		// whatever the host passed.
		if (!channel.startsWith(GAME_CHANNEL.RUMO)) {
			Object.assign(DataManager, { tokenKey: token, session: bundle() });
			return loggedIn(edition());
		}
		const publisher = publisherToken(token);
		// Nothing has been written yet, so a failed login leaves the former token and sessions as
		// they were.
		if (!publisher) return SdkAnswers.callbackLogin(GameSdk.LOGIN_RESULT_FAIL);
		const { SessionId: tokenKey, Account: session } = publisher;
		Object.assign(DataManager, { tokenKey, session, session2: bundle() });
		loggedIn(channel);
	},
	IOSLoginCallback3(token: string, channel: string, session: string): void {
		Object.assign(DataManager, { tokenKey: token, session, session2: bundle() });
		loggedIn(channel);
	},

	/** The purchase that is under way. */
	IOSGetInfoStr: (): string => (startFlags.isStarting ? "" : SceneManager.getTopLayer().vipRechrge.infoStr),
	IOSActivityOpenSetting(flag: string | number): void {
		// A flag that gives no number counts as 0, which hides the activities. `edition` reads
		// this at login, so it should arrive before that.
		switches.IS_OPEN_ACTIVITY = int(flag) || 0;
	},
	switchAccount: (): void => backToLogin(true),
	callbackPayComplete: (code: number): void => SdkAnswers.callbackPay(code),
} satisfies ClientObjects["NativeDelegate"];
