/** Purchases in a store: reported, checked, credited once, and not lost on the way. */
import { generateKeyPairSync, sign } from "node:crypto";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { MSG_google_pay, purchases } from "#msg/payment";
import { accountOf } from "../server/accounts";
import { payKeys } from "../server/features/payment";
import { type Listening, listen } from "../server/listen";
import { answered } from "./support/player";

/**
 * The private half signs the receipts made here; the server gets the public half before the first
 * test and checks the signatures with it.
 */
const storeKeys = generateKeyPairSync("rsa", { modulusLength: 2048 });

let server: Listening;
let player = 0;

beforeAll(async () => {
	server = await listen();
	payKeys.store = storeKeys.publicKey.export({ type: "spki", format: "pem" }).toString();
	Object.assign(DataManager, { serverUrl: server.url, serverId: "1" });
});
afterAll(() => server.close());
// Each test gets a buyer of its own, as the extra for a first purchase is given once. The server's
// address is set again because one test points it elsewhere, and the kept purchases are removed
// because storage outlives a test.
beforeEach(() => {
	DataManager.serverUrl = server.url;
	DataManager.uid = `buyer ${++player}`;
	storage.remove(purchases.KEY);
});

/** What the host hands over after a purchase. */
function bought(orderId: string, productId = "ingots_60"): [data: string, signture: string] {
	// The percent sign, the plus and the blanks are there to show up mistakes in encoding:
	// decoding this note once too often throws, as "% p" is no valid escape.
	const receipt = JSON.stringify({ orderId, productId, note: "100% paid + thanks" });
	// The signature covers the plain receipt, not its encoded form. The same order gives the same
	// pair each time, so a call can be repeated to report a purchase again.
	const signture = sign("sha256", Buffer.from(receipt), storeKeys.privateKey).toString("base64");
	return [encodeURIComponent(receipt), signture];
}
async function report(data: string, signture: string): Promise<void> {
	MSG_google_pay.send(data, signture);
	await answered();
}
/**
 * Read from the server's account, not the client's copy, and looked up at each call because the
 * uid changes between tests.
 */
const wallet = () => accountOf(DataManager.uid).role.roleinfo;
const ingots = (): number => wallet().ingot;

test("a purchase is credited once, however often it is reported; the first one of its kind brings more", async () => {
	const before = ingots();
	await report(...bought("A1"));
	await report(...bought("A1"));
	// 60 bought, 20 on top as always, 60 for the first time.
	expect([ingots() - before, wallet().vipexp]).toEqual([140, 60]);
	await report(...bought("A2"));
	// The second order adds 60 and 20 but no extra for a first time: 140 + 80 = 220.
	expect(ingots() - before).toBe(220);
	expect(purchases.get()).toEqual([]);
});

test("several reports on their way at once each finish their own", async () => {
	const { uid } = DataManager;
	const kept = ["B1", "B2"].map((order) => bought(order));
	// Both are kept before either is sent, so the first answer finds two entries and must remove
	// its own alone.
	for (const [data, signture] of kept) purchases.add({ uid, serverid: "1", data, signture });
	for (const [data, signture] of kept) MSG_google_pay.send(data, signture);
	await answered();
	expect(purchases.get()).toEqual([]);
});

test("an order is finished by its number, also where an older client kept the text decoded", async () => {
	const [data, signture] = bought("C1");
	// The kept text starts with a brace and the reported one with its escape, so comparing the two
	// strings would find no match; the order number inside has to do it.
	purchases.add({ uid: DataManager.uid, serverid: "1", data: decodeURIComponent(data), signture });
	await report(data, signture);
	expect(purchases.get()).toEqual([]);
});

test("without an answer a purchase stays, once", async () => {
	DataManager.serverUrl = "http://127.0.0.1:1";
	// Sending keeps the purchase by itself, and reporting it twice must not keep it twice.
	for (let i = 0; i < 2; i++) await report(...bought("D1"));
	expect(purchases.get()).toMatchObject([{ uid: DataManager.uid, data: bought("D1")[0] }]);
	DataManager.serverUrl = server.url;
	for (const { data, signture } of purchases.get()) await report(data, signture);
	expect(purchases.get()).toEqual([]);
});

/**
 * Made while the tests are being collected, before any hook has run; that works because it needs
 * nothing but the key pair. The signature is genuine, but belongs to the text of E0.
 */
const [, foreignSignature] = bought("E0");
test.each([
	["a signature of another order", () => [bought("E1")[0], foreignSignature] as const],
	["no signature", () => [bought("E2")[0], ""] as const],
	["a product that nobody sells", () => bought("E3", "ingots_999999")],
	["no receipt at all", () => ["%%%", foreignSignature] as const],
])("nothing is credited for %s", async (_what, purchase) => {
	const before = ingots();
	const [data, signture] = purchase();
	await report(data, signture);
	// A refused purchase stays among the kept ones; refusal is not taken for an answer that
	// finishes it.
	expect([ingots(), purchases.get().length]).toEqual([before, 1]);
});

test("nobody is credited for somebody else's order", async () => {
	await report(...bought("F1"));
	// The uid changes after the first buyer was credited, so the same receipt now arrives under
	// another account. The hook before the next test sets a new uid.
	DataManager.uid = "a thief";
	const before = ingots();
	await report(...bought("F1"));
	expect(ingots()).toBe(before);
});
