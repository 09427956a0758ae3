/** What the hosts of the many channels say, and where it goes. */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { switches } from "#cfg/switches";
import type { Client, Host } from "#host/host";
import { log } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { useHost } from "#model/host/phone-host";
import { MSG_IOS_Recharge } from "#msg/recharge";
import { NET } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { frames } from "../../../test/support/player";
import "../recharge/index";
import "./index";

/**
 * The fake host's record of calls, each as the operation followed by its arguments. It is emptied
 * in place by `phone`, so a test sees just the calls made since its own host was set up.
 */
const calls: string[][] = [];
let client: Client;

/**
 * Puts a fake host in place. An operation missing from `answers` returns undefined, which stands
 * for a host that says nothing. The class name is dropped, so the tests tell calls apart by
 * operation alone.
 */
function phone(system: Host["system"], answers: Record<string, unknown> = {}): void {
	calls.length = 0;
	useHost({
		system,
		call(_class, operation, ...args) {
			calls.push([operation, ...args]);
			return answers[operation];
		},
		connect(to) {
			// The game hands over its client here, and `tell` speaks through it; a test must
			// therefore call `phone` before `tell`.
			client = to;
		},
	});
}
function tell(...news: unknown[]): void {
	// The tables feed rows of different shapes, which the compiler can't match to one member,
	// hence the cast.
	client.tell(...(news as Parameters<Client["tell"]>));
	frames(0.05);
}

beforeEach(() => {
	// The spies sit on the shared `NET`; left in place, one test's fake server would answer the
	// next test too.
	vi.restoreAllMocks();
	switches.IS_OPEN_ACTIVITY = 1;
	// `DataManager` is shared by the tests. A token of "0" counts as nobody in `callbackLogin`, so
	// the logins below don't lead back to the login scene as a change of account would.
	Object.assign(DataManager, { tokenKey: "0", session: "", session2: "", session3: "", session4: "", session5: "" });
	Object.assign(DataManager, { isBinding: 0, bindAccount: "", username: "", password: "" });
	SceneManager.showLogin();
});

// biome-ignore format: a table
test.each([
	[["ZEPH", "Liu", "peach"], { username: "Liu", password: "peach" }],
	[["JINLI", "t", "a", "b", "c", "d", "user"], { tokenKey: "t", session: '{"h":"a","n":"b","t":"c","v":"d"}', session2: "user" }],
	[["JINLI", "t"], { tokenKey: "t", session: "{}", session2: "" }],
	[["RUMO1", "t", "s"], { tokenKey: "t", session: "s", session2: "RUMO1" }],
	[["OVERSEA", "t", "1", "liu@example.com"], { tokenKey: "t", session: "OVERSEA", isBinding: 1, bindAccount: "liu@example.com" }],
	[["VESHKA", "t", "a", "b", "%E5%88%98"], { session: "a", session2: "b", session3: "刘" }],
	[["VESHKA", "t", "a", "b", "100%"], { session3: "100%" }],
	[["UC", "t", "a", "b", "%20", "d", "e"], { session: "a", session2: "b", session3: "%20", session4: "d", session5: "e" }],
	[["UC", "t"], { tokenKey: "t", session: "", session5: "" }],
])("a login with %j", (args, fields) => {
	phone("android");
	// In the long JINLI row, "a" to "d" become h, n, t and v, and "user", the seventh argument,
	// ends up in session2. With the token alone those four are undefined, and JSON.stringify drops
	// them, which leaves "{}".
	tell("GameSdk", "callbackLogin", GameSdk.LOGIN_RESULT_SUCCESS, args);
	// Just the listed fields are compared. "%E5%88%98" is decoded for VESHKA, while "100%" is no
	// valid escape and stays as it came; UC's "%20" isn't decoded at all.
	expect(DataManager).toMatchObject({ channel: args[0], ...fields });
});

// biome-ignore format: a table
test.each<[member: string, args: string[], activities: number, fields: object]>([
	["cdkCallback", ["Liu/peach"], 1, { channel: "ZEPH", username: "Liu", password: "peach" }],
	["IOSLoginCallback", ["t"], 1, { channel: "IOS", tokenKey: "t" }],
	["IOSLoginCallback2", ["t", "IOS"], 0, { channel: "IOS3", tokenKey: "t", session: "com.three" }],
	["IOSLoginCallback2", ["t", "IOS"], 1, { channel: "IOS", session: "com.three" }],
	["IOSLoginCallback2", ['{"SessionId":"t","Account":"a"}', "RUMO2"], 1, { channel: "RUMO2", tokenKey: "t", session: "a", session2: "com.three" }],
	["IOSLoginCallback2", ["no record", "RUMO2"], 1, { tokenKey: "0" }],
	["IOSLoginCallback3", ["t", "UC", "s"], 1, { channel: "UC", tokenKey: "t", session: "s", session2: "com.three" }],
])("on iOS: %s %j", (member, args, activities, fields) => {
	phone("ios", { getIOSBundleID: "com.three", getCurVersion: "3.1.0" });
	// This must come before the login, which reads the switch to choose the channel: with 0,
	// version "3.1.0" gives "IOS3", and with 1 the channel stays "IOS".
	tell("NativeDelegate", "IOSActivityOpenSetting", activities);
	tell("NativeDelegate", member, ...args);
	// "no record" can't be parsed, so that login fails before anything is written, and the token
	// is still the "0" set before each test.
	expect(DataManager).toMatchObject(fields);
});

describe("a purchase", () => {
	beforeEach(() => {
		// With a player in the game, receipts go to the server at once instead of waiting for the
		// login.
		SceneManager.isGame = true;
	});

	const pay = (kind: number, price: number): void => SceneManager.getTopLayer().vipRechrge.sdkPay(kind, price);
	// Keeps the operations with "pay" in their name, in any case. "getPaymentSwitchParameter"
	// counts, "nativeSdkGetOrderId" doesn't.
	const asked = (): string[] => calls.map(([operation = ""]) => operation).filter((name) => /pay/i.test(name));

	// biome-ignore format: a table
	test.each<[what: string, system: Host["system"], channel: string, answers: object, messages: string[], host: string[]]>([
		["signed first for UC", "android", "UC", {}, ["1006"], ["nativeSdkPay"]],
		["signed first for JINLI, under an order", "android", "JINLI", { nativeSdkGetOrderId: "7" }, ["1007"], ["nativeSdkPay"]],
		["by the channel itself", "android", "HUAWEI", {}, [], ["nativeSdkPay"]],
		["on the web, if the iOS host says nothing", "ios", "IOS", {}, ["1008"], ["getPaymentSwitchParameter"]],
		["on the web, if it says so", "ios", "IOS", { getPaymentSwitchParameter: 1 }, ["1008"], ["getPaymentSwitchParameter"]],
		["in the App Store", "ios", "IOS", { getPaymentSwitchParameter: 0 }, [], ["getPaymentSwitchParameter", "pay"]],
		["not at all in a browser", "other", "UC", {}, [], []],
	])("%s", (_what, system, channel, answers, messages, host) => {
		phone(system, { ...answers });
		DataManager.channel = channel;
		// The server answers inside `send`, with result 1 and the sign "s", so the whole purchase
		// has run by the time the expectations are checked.
		const send = vi.spyOn(NET, "send").mockImplementation((_data, id, callback) => callback?.({ sign: "s" } as never, 1, Number(id)));
		pay(1, 6);
		expect([send.mock.calls.map(([, id]) => id), asked()]).toEqual([messages, host]);
		// The first argument of `nativeSdkPay` is JSON. It must carry the server's sign if a
		// message went out first, and none where the channel pays by itself, as for HUAWEI.
		const info = calls.find(([operation]) => operation === "nativeSdkPay")?.[1];
		if (info) expect(JSON.parse(info).sign).toBe(messages.length ? "s" : undefined);
	});

	test("of something that is not sold starts nothing", () => {
		phone("android");
		// The purchases above use kind 1 at a price of 6; the same kind at 7 must not reach the
		// host.
		pay(1, 7);
		expect(asked()).toEqual([]);
	});

	test.each([
		[1, true],
		[0, true],
		[109, false],
	])("in the App Store, checked with result %i, is finished there: %j", (code, finished) => {
		phone("ios");
		// The replies are held back until both receipts are out. By then `clientInfo` describes
		// the second order, so the test shows that each reply finishes its own order and not the
		// latest one.
		const replies: (() => void)[] = [];
		vi.spyOn(NET, "send").mockImplementation((_data, id, callback) => {
			if (id === "3102") replies.push(() => callback?.(undefined, code, Number(id)));
		});
		for (const order of ["first", "second"])
			tell("NativeDelegate", "iOSSendPaydataToGameServer", order, "receipt", "m");
		expect(MSG_IOS_Recharge.clientInfo).toEqual({ transactionId: "second", data: "receipt", mark: "m" });
		for (const reply of replies) reply();
		const done = calls.filter(([operation]) => operation === "payCompleteCallback").map(([, order]) => order);
		// Results 0 and 1 both close the order in the store; 109 leaves both orders open.
		expect(done).toEqual(finished ? ["first", "second"] : []);
	});

	test("in the App Store that comes before the login waits for the player, and is not finished meanwhile", () => {
		phone("ios");
		SceneManager.isGame = false;
		const send = vi.spyOn(NET, "send").mockReturnValue();
		const sent = () => send.mock.calls.filter(([, id]) => id === "3102").map(([request]) => request);
		tell("NativeDelegate", "iOSSendPaydataToGameServer", "early", "receipt", "m");
		// The host asks to finish an order whose receipt is still waiting. That must be ignored,
		// so neither the server nor the host hears anything yet.
		tell("GameSdk", "iosRemovePay", "early");
		expect([sent(), calls]).toEqual([[], []]);
		// The uid is set after the receipt came, and the request must carry it; it is therefore
		// built at sending and not at arrival.
		DataManager.uid = "the player";
		MSG_IOS_Recharge.sendWaiting();
		// The second round must send nothing: the list compared below has exactly one request.
		MSG_IOS_Recharge.sendWaiting();
		expect(sent()).toMatchObject([{ uid: "the player", orderid: "early" }]);
	});

	test("in the App Store is finished as the host says, also when another one came after it", () => {
		phone("ios");
		vi.spyOn(NET, "send").mockReturnValue();
		// The template yields a single backslash between the receipt and the order, the form that
		// `payResult` splits.
		for (const order of ["first", "second"]) tell("NativeDelegate", "payResult", `receipt\\${order}`);
		tell("GameSdk", "iosRemovePay", "first");
		// Without an order, the one checked last is finished, here "second".
		tell("GameSdk", "iosRemovePay");
		expect(calls).toEqual([
			["payCompleteCallback", "first"],
			["payCompleteCallback", "second"],
		]);
	});
});

test.each([
	[
		"fails",
		() => {
			throw new Error("the secret token");
		},
	],
	["answers too late", async () => "the secret token"],
])("a host that %s answers nothing, and the log names the operation alone", (_what, call) => {
	log.clear();
	useHost({ system: "android", call, connect() {} });
	// Both a thrown error and a promise must end as an empty name.
	expect(GameSdk.getChannelName()).toBe("");
	// Exactly one line may be logged, and the lookahead rejects it if "secret" follows the
	// operation's name.
	expect(log.lines.map(({ text }) => text)).toEqual([expect.stringMatching(/getGameChannel (?!.*secret)/)]);
});

test("only some channels hear of the player, in the form they know", () => {
	phone("android");
	for (const channel of ["ZEPH", "OVERSEA", "RUMO7"]) {
		DataManager.channel = channel;
		GameSdk.sdkSubmitPlayerData(3);
		GameSdk.sdkSubmitPlayerData();
	}
	// Six submissions, two for each channel, must lead to just two host calls. A call without a
	// report would fail here, as empty text is no JSON.
	const reports = calls.map(([, report = ""]) => JSON.parse(report));
	expect(reports.map(({ type }) => type)).toEqual(["createRole", undefined]);
	expect(reports[0]).toMatchObject({ partyroleid: 0, partyname: "None" });
});
