/** The overseas edition on a phone: the host logs in and takes the money, the server checks what the store has signed. */
import { generateKeyPairSync, sign } from "node:crypto";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { STRID } from "#cfg/texts";
import { FakeAndroid } from "#host/fake-android";
import { director, log, MemoryShelf, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { useHost } from "#model/host/phone-host";
import { ports } from "#model/ports";
import { MSG_Chennel_Login } from "#msg/login";
import { MSG_google_pay, purchases } from "#msg/payment";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import "#ui/host/index";
import { enterGame } from "#ui/login/enter-game";
import "#ui/recharge/index";
import { accountOf } from "../server/accounts";
import { payKeys } from "../server/features/payment";
import { type Listening, listen } from "../server/listen";
import { ask } from "./support/ask";
import { answered, caughtUp, frames, loseNextReply } from "./support/player";

/**
 * The pair plays the store's part: the private half signs the receipts of the phone below, and the
 * server gets the public half to check them with.
 */
const storeKeys = generateKeyPairSync("rsa", { modulusLength: 2048 });
const signed = (text: string): string => sign("sha256", Buffer.from(text), storeKeys.privateKey).toString("base64");
const phone = new FakeAndroid(signed);
const tips = vi.spyOn(UI_Tools, "showTips");

let server: Listening;
// The server has to listen before its url can be handed to the client, and the host is set before
// the channel's name is asked for. Server and accounts then last through the whole file, so the
// tests compare balances with an earlier one instead of expecting fixed sums.
beforeAll(async () => {
	server = await listen();
	payKeys.store = storeKeys.publicKey.export({ type: "spki", format: "pem" }).toString();
	useHost(phone);
	Object.assign(DataManager, { serverUrl: server.url, serverId: "1", channel: GameSdk.getChannelName() });
	SceneManager.showLogin();
});
afterAll(() => server.close());
// A purchase kept by one test would be sent again in the next and spoil its sums. The list of
// calls is emptied in place, so that the phone goes on writing to the same array.
beforeEach(() => {
	phone.calls.length = 0;
	tips.mockClear();
	storage.remove(purchases.KEY);
});

/** Through the host's login into the game scene: the player's uid. */
async function enter(): Promise<string> {
	GameSdk.sdkLogin();
	// What the host tells reaches the game only with a later frame, so the login has to be let
	// through before the token is sent to the server.
	frames(0.1);
	const [reply] = await ask<"1005">((callback) => MSG_Chennel_Login.send("", "", callback));
	MSG_Chennel_Login.recv(reply ?? {});
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	SceneManager.showScene(true);
	frames(1);
	return DataManager.uid;
}

/** The player has changed the account in the channel's own menu. */
async function enterAs(token: string): Promise<void> {
	phone.token = token;
	// The token must be set by now, as this login is made with it.
	phone.logIn("goLogin");
	frames(0.1);
	await enter();
}

/**
 * Reads the server's record, not the client's copy, and looks the uid up at each call. After a
 * change of account it therefore gives the new player's wallet.
 */
const wallet = () => accountOf(DataManager.uid).role.roleinfo;
async function buy(price: number): Promise<void> {
	SceneManager.getTopLayer().vipRechrge.sdkPay(1, price);
	await answered();
}
/** The store's answer doesn't come by itself. */
async function goToStore(): Promise<void> {
	// The purchase is begun as usual, so the game knows who went to the store, but what the phone
	// would tell of it is swallowed. The real `tell` is back before the function ends.
	const answer = vi.spyOn(phone, "tell").mockReturnValue();
	await buy(30);
	answer.mockRestore();
}
/** The host tells of a purchase that nobody here has just begun. */
async function sold(): Promise<void> {
	phone.tell("GameSdk", "callbackPay", 0, ...phone.sell("ingots_300"));
	frames(0.1);
	await answered();
}

test("the host's token logs in; another account brings the player back to the login scene", async () => {
	const uid = await enter();
	expect([DataManager.channel, DataManager.session, DataManager.isSdkLogin]).toEqual(["OVERSEA", "OVERSEA", true]);
	// The channel confirms the same player: nothing happens.
	phone.logIn("callbackLogin");
	frames(0.1);
	expect(SceneManager.isGame).toBe(true);

	phone.token = "the second player";
	phone.logIn("callbackLogin");
	frames(0.1);
	expect([SceneManager.isGame, director.scene === SceneManager.loginScene]).toEqual([false, true]);
	// A new token must lead to another account, and the first token, further down, back to the
	// first uid.
	expect(await enter()).not.toBe(uid);

	// An expired login clears the token and the login flag as well, so the next entry has to go
	// through the host again.
	phone.logIn("goLogin", GameSdk.LOGIN_RESULT_EXPIRED);
	frames(0.1);
	expect([SceneManager.isGame, DataManager.tokenKey, DataManager.isSdkLogin]).toEqual([false, "", false]);
	expect(tips.mock.lastCall).toEqual(["Your login has expired. Please log in again."]);
	phone.token = "the first player";
	expect(await enter()).toBe(uid);
});

test("a payment is credited, looked for, and told to the advertisers", async () => {
	await enter();
	const { ingot } = DataManager.roleBaseInfo;
	await buy(30);
	// If the phone was not called, the empty object fails the comparison below with a readable
	// difference, where parsing undefined would throw.
	const [, info = "{}"] = phone.calls.find(([operation]) => operation === "nativeSdkPay") ?? [];
	expect(JSON.parse(info)).toMatchObject({
		productType: 1,
		productPrice: 30,
		productId: "ingots_300",
		uid: DataManager.uid,
	});
	expect([purchases.get(), tips.mock.calls]).toEqual([[], [["The payment is complete."]]]);
	expect(phone.calls).toContainEqual(["AdjustTrackIncomeEvent", "GPA.1", "30"]);
	// 300 bought, 100 on top as always, 300 for the first time.
	frames(1.1);
	await answered();
	expect(DataManager.roleBaseInfo.ingot - ingot).toBe(700);
});

test.each([
	["the report", 3105],
	["the first look for it", 1101],
])("a payment arrives although the reply to %s is lost, and nobody is told to try again", async (_what, msgId) => {
	await enter();
	// Forgets which goods were bought before, so that the bonus for a first purchase is paid in
	// both rows. Without this the sum would be 400 instead of 700.
	wallet().payInfo = "";
	const { ingot } = DataManager.roleBaseInfo;
	const told = vi.spyOn(ports, "showTips");
	// The server does its work, but the client doesn't hear of it. Whether the report or the look
	// after it is lost, the ingots must arrive without a second purchase.
	loseNextReply(msgId);
	await buy(30);
	frames(1.1);
	await answered();
	await caughtUp();
	expect([DataManager.roleBaseInfo.ingot - ingot, told.mock.calls]).toEqual([700, [[STRID.CZWHD]]]);
	told.mockRestore();
	// Sent again at the next entry, and credited once.
	MSG_google_pay.sendKept();
	await answered();
	expect([purchases.get(), wallet().ingot - ingot]).toEqual([[], 700]);
});

test("a purchase that the server could not hear of is kept, sent again, and credited once", async () => {
	await enter();
	const before = wallet().ingot;
	// Nobody listens on this port, so the report of the purchase fails and it has to be kept on
	// the device.
	DataManager.serverUrl = "http://127.0.0.1:1";
	await buy(50);
	const [kept] = purchases.get();
	expect([purchases.get().length, wallet().ingot]).toEqual([1, before]);
	DataManager.serverUrl = server.url;
	await caughtUp();

	// Not by somebody else on the same phone.
	const { uid } = DataManager;
	// A kept purchase carries the uid of its buyer. Under another uid sendKept must leave it where
	// it is, neither sent nor deleted.
	DataManager.uid = "somebody else";
	MSG_google_pay.sendKept();
	await answered();
	DataManager.uid = uid;
	expect(purchases.get()).toEqual([kept]);

	// Sent twice before an answer can have come: the ingots and the advertisers' event must still
	// be those of a single purchase.
	MSG_google_pay.sendKept();
	MSG_google_pay.sendKept();
	await answered();
	expect([purchases.get(), wallet().ingot - before]).toEqual([[], 1200]);
	expect(phone.calls.filter(([operation]) => operation === "AdjustTrackIncomeEvent")).toHaveLength(1);
});

test("whoever comes back into the game has open purchases reported", async () => {
	await enter();
	DataManager.serverUrl = "http://127.0.0.1:1";
	await buy(6);
	DataManager.serverUrl = server.url;
	await caughtUp();
	SceneManager.showLogin(true);
	// Entering the game has to send what was kept; the test doesn't call sendKept itself.
	enterGame();
	await answered();
	expect([SceneManager.isGame, purchases.get()]).toEqual([true, []]);
});

test("a purchase that the store reports before the login is credited to who then enters", async () => {
	const uid = await enter();
	const before = wallet().ingot;
	SceneManager.showLogin(true);
	// With no uid there is nobody to credit yet. The purchase has to wait until a player is set
	// and enters.
	DataManager.uid = "";
	phone.tell("GameSdk", "callbackPay", 0, ...phone.sell("ingots_300"));
	frames(0.1);
	DataManager.uid = uid;
	enterGame();
	await answered();
	expect([purchases.get(), wallet().ingot > before]).toEqual([[], true]);
});

test("a purchase belongs to who went to the store, though somebody else plays when it comes", async () => {
	const buyer = await enter();
	const before = wallet().ingot;
	await goToStore();

	await enterAs("his brother");
	const brothers = wallet().ingot;
	await sold();
	// The purchase stays in the list under the buyer's uid, and the brother's wallet is untouched.
	// It is credited only once the buyer is back and sendKept runs.
	expect([wallet().ingot, purchases.get().map(({ uid }) => uid)]).toEqual([brothers, [buyer]]);

	await enterAs("the first player");
	MSG_google_pay.sendKept();
	await answered();
	expect([wallet().ingot > before, purchases.get()]).toEqual([true, []]);
});

test("a gift card is credited to who plays, though somebody else had cancelled a payment", async () => {
	await enter();
	await goToStore();
	// The cancelled payment must end the first player's claim. Otherwise the next sale would be
	// put down to her, as in the test before, and not to the one now playing.
	phone.tell("GameSdk", "callbackPay", GameSdk.PAY_RESULT_CANCEL);
	await enterAs("his sister");
	const before = wallet().ingot;
	await sold();
	expect([wallet().ingot > before, purchases.get()]).toEqual([true, []]);
});

test("a device that can't keep a purchase says so in the log, and nothing of the purchase", async () => {
	// This shelf reads as empty and refuses every write, like a full device. A working one is put
	// back below, so that the tests after this can keep purchases.
	await storage.open({ read: async () => new Map(), write: () => Promise.reject(new Error("it is full")) });
	log.clear();
	await sold();
	// The write fails later than the sale, so the log is read only when the storage has come to
	// rest.
	await storage.settled();
	await storage.open(new MemoryShelf());
	const told = log.lines.map(({ text }) => text).join();
	expect(told).toContain("it is full");
	expect(told).not.toContain("ingots_300");
});

test("a purchase that this run has no time to hear of is heard by the next", async () => {
	await enter();
	const before = wallet().ingot;
	// What the host tells is put off through `post`. With that doing nothing, the run ends before
	// the game hears of the sale, and setting the host anew has to bring it up.
	const end = vi.spyOn(director, "post").mockReturnValue();
	phone.tell("GameSdk", "callbackPay", 0, ...phone.sell("ingots_300"));
	end.mockRestore();
	// The tips are cleared at the start of each run, so the last check judges the second one: it
	// must not announce the purchase again.
	for (let run = 0; run < 2; run++) {
		tips.mockClear();
		useHost(phone);
		frames(0.1);
		await answered();
	}
	expect([wallet().ingot > before, tips.mock.calls]).toEqual([true, []]);
});

test("another account during the fade into the game leads to a login scene that lives", async () => {
	await enter();
	SceneManager.showLogin(true);
	// The fade into the game is still under way when the login changes. Its end must neither put
	// the game scene back nor destroy the login scene.
	SceneManager.showScene(true);
	phone.token = "somebody in a hurry";
	phone.logIn("callbackLogin");
	frames(1);
	expect([director.scene === SceneManager.loginScene, director.scene?.alive]).toEqual([true, true]);
});

test("what the store has not signed is not credited", async () => {
	await enter();
	const before = wallet().ingot;
	const [data] = phone.sell("ingots_6480");
	// The signature comes from the right key but covers another text, so the server's check
	// against the receipt has to fail.
	phone.tell("GameSdk", "callbackPay", 0, data, signed("another receipt"));
	frames(0.1);
	await answered();
	expect(wallet().ingot).toBe(before);
});

test("a channel that tells the server itself has the player looked after all the same", () => {
	const look = vi.spyOn(SceneManager.getTopLayer(), "checkRecharge").mockReturnValue();
	// Three answers without a receipt: success starts one look for the payment and a tip, a
	// cancelled payment brings only a tip, and a network error neither.
	for (const code of [GameSdk.PAY_RESULT_SUCCESS, GameSdk.PAY_RESULT_CANCEL, GameSdk.PAY_RESULT_NETWORK_ERROR])
		phone.tell("GameSdk", "callbackPay", code);
	frames(0.1);
	expect([look.mock.calls.length, tips.mock.calls.flat()]).toEqual([
		1,
		["The payment is complete.", "You cancelled the payment."],
	]);
});

test("the host reaches what it may call, and nothing else", () => {
	// `sdkLogin` does exist on GameSdk but isn't for the host to call; the other names come with
	// any object. A call that got through to `sdkLogin` would show in the phone's list.
	for (const member of ["sdkLogin", "constructor", "__proto__", "toString"])
		phone.tell("GameSdk", member as "callbackPay", 0);
	frames(0.1);
	expect(phone.calls).toEqual([]);
});
