/** What goes over the wire, field by field, where its form is easily got wrong. */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import type { System } from "#host/host";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { RoleMatrix } from "#model/record/role-matrix";
import { NET } from "#net/net";
import { decodeRequest } from "#net/schema";
import { MSG_use_item } from "./bag";
import { MSG_SpringActivity_reward } from "./festival";
import { MSG_adjust_formation, MSG_wear_equipment, MSG_wear_treasure } from "./lineup";
import { MSG_auto_binding, MSG_Chennel_Login } from "./login";
import { Msg_Props } from "./mall";
import { MSG_get_aibei_order, MSG_get_jinli_sign, MSG_get_sign, type PayInfo } from "./payment";
import { MSG_create_role, MSG_user_roleInfo } from "./role";
import { MSG_sell_rune } from "./sell";
import { Msg_mystery_shop_buy, Msg_shop_buy } from "./shops";

const nobody = (): void => {};
/**
 * Each entry is one call to the host with its arguments in order; the tests read the third, the
 * order as JSON.
 */
const hostCalls: string[][] = [];

beforeEach(() => {
	// Nothing leaves the device: the stub only records the arguments, which `sent` reads back.
	vi.spyOn(NET, "send").mockImplementation(nobody);
	Object.assign(DataManager, { uid: "100", serverId: "12" });
	// Emptied in place, because the binding is constant and `callHost` below pushes into this same
	// array.
	hostCalls.length = 0;
	ports.callHost = (...call) => void hostCalls.push(call);
	// The channel question gets a channel name, and any other question gets "order 7", which
	// serves as the order number in the payment tests.
	ports.askHost = (_class, operation) => (operation === "getUmengChannel" ? "ZEPH155" : "order 7");
});
afterEach(() => {
	vi.restoreAllMocks();
	ports.system = "other";
});

/** What the server reads in the latest request, and its id. */
function sent(): [object, string] {
	const [record, msgId] = vi.mocked(NET.send).mock.lastCall ?? [{}, "1101"];
	// The record is encoded and decoded again, so the expectations show the types of the wire: a
	// `shoptype` given as "4" comes back as 4.
	return [decodeRequest(Number(msgId), NET.writeMsg(record, msgId)), msgId];
}
/**
 * The two fields that most requests here share. Some messages spell them `Uid` or `serverId`, and
 * those rows write them out.
 */
const player = { uid: "100", serverid: "12" };

// biome-ignore format: a table
test.each<[what: string, send: () => void, msgId: string, record: object]>([
	["a role", () => { MSG_create_role.clientInfo = { roleName: "Sun", sex: 1 }; MSG_create_role.send(nobody); },
		"1102", { Uid: "100", serverId: "12", roleName: "Sun", Sex: 1 }],
	["putting on", () => MSG_wear_equipment.send("1", "h", "new", "old"), "2001", { ...player, tankSeqId: "h", equipSeqId: "new", state: "1" }],
	["a swap", () => MSG_wear_equipment.send("2", "h", "new", "old"), "2001", { ...player, tankSeqId: "h", equipSeqId: "new", state: "2", equipSeqId1: "old" }],
	["a swap of treasures", () => MSG_wear_treasure.send("2", "h", "new", "old"), "2004", { ...player, tankSeqId: "h", treasureSeqId: "new", state: "2", treasureSeqId1: "old" }],
	["an item without a count or a choice", () => MSG_use_item.send("70003", null, 0), "1504", { ...player, itemid: 70003, valueid: "0", itemnum: 1 }],
	["a gift from a box", () => MSG_use_item.send(70033, 40007, 3), "1504", { ...player, itemid: 70033, valueid: "40007", itemnum: 3 }],
	["a good of the mall, out of tables", () => { Msg_Props.clientInfo = { shoptype: "4", shopid: "70039", shopnum: 2 }; Msg_Props.send(); },
		"2033", { ...player, shoptype: 4, shopid: 70039, shopnum: 2 }],
	["the first good of a rotating shop", () => Msg_mystery_shop_buy.send(2, 0, "5", "120101"), "2032", { ...player, type: 2, position: 1, shoptype: 5, shopid: 120101 }],
	["an exchange without a count", () => Msg_shop_buy.send(7, "3", null), "2034", { ...player, position: 3, shoptype: 7, goodnum: 1 }],
	["runes", () => { MSG_sell_rune.clientInfo.type = ITEM_TYPE.RUNE; MSG_sell_rune.send("5,6,"); }, "2089", { ...player, type: 30, seqids: "5,6," }],
	["a claim where the server's field has a capital", () => MSG_SpringActivity_reward.send(1, "2", 3, 0), "3025",
		{ uid: "100", serverId: "12", holidaytype: 1, functiontype: 2, taskgoal: 3, index: 0 }],
	["a name for an account", () => MSG_auto_binding.send("123", "sun", "a", "b", nobody), "1003", { id: 123, username: "sun", userPwd: "a", userPwd2: "b" }],
])("%s", (_what, send, msgId, record) => {
	send();
	expect(sent()).toEqual([record, msgId]);
});

// The first call stores "7" in the message's `clientInfo`, and the second, which has no flag,
// sends it again.
test("a refresh without a flag asks for the last parts again", () => {
	MSG_user_roleInfo.send(7);
	MSG_user_roleInfo.send();
	expect(sent()[0]).toEqual({ Uid: "100", serverId: "12", flag: "7" });
});

test("a hero comes in, or moves; the object remembers who stood there and where he came from", () => {
	const matrix = new RoleMatrix();
	// Places count from 0 here and from 1 on the wire; an empty text is a free place.
	matrix.siteList = ["a", "", "c", "", "", "f"];
	DataManager.roleBaseInfo.matrix = matrix;

	// Index 0 goes out as site 1. The newcomer pushes out "a", and having stood nowhere he leaves
	// no former place, hence null.
	MSG_adjust_formation.send("new", 0, MSG_adjust_formation.FLAG.REPLACE);
	expect(sent()[0]).toEqual({ ...player, tankSeqId: "new", site: 1, type: 0 });
	expect(MSG_adjust_formation.clientInfo).toMatchObject({ tankId2: "a", targetSite2: null });

	// "c" moves from index 2 to index 5, which goes out as `Site1` 3 and `site` 6. "f", who stood
	// there, is remembered together with the index that "c" came from.
	MSG_adjust_formation.send("c", 5, MSG_adjust_formation.FLAG.ADJUST);
	expect(sent()[0]).toEqual({ ...player, tankSeqId: "c", site: 6, type: 1, Site1: 3 });
	expect(MSG_adjust_formation.clientInfo).toMatchObject({ tankId2: "f", targetSite2: 2 });
});

// biome-ignore format: a table
test.each<[channel: string, system: System, session: string, tokens: object]>([
	["ZEPH", "other", "s", { tokenKey1: "sun", tokenKey2: "42" }],
	["UC", "android", "", { tokenKey1: "token" }],
	["UC", "android", "s", { tokenKey1: "token", tokenKey2: "s", tokenKey4: "s3" }],
	["IOS", "ios", "", { tokenKey1: "token", tokenKey2: "", tokenKey3: "" }],
	["ZEPH3", "android", "", { tokenKey1: "token", tokenKey3: "ZEPH155" }],
])("a login on the channel %s, %s", (channel, system, session, tokens) => {
	ports.system = system;
	// `session3` is filled only when `session` is, so one column of the table covers both the case
	// with sessions and the case without.
	Object.assign(DataManager, { channel, tokenKey: "token", session, session2: "", session3: session && "s3" });
	MSG_Chennel_Login.send("sun", 42, nobody);
	// The rows differ in what they do with empty tokens: UC leaves them out, IOS sends them as
	// empty texts. ZEPH sends name and number instead, and its session does not appear.
	expect(sent()).toEqual([{ Channel: channel, serverId: "12", ...tokens }, "1005"]);
});

/**
 * An order with fixed details; only channel and price vary, as these decide the form of the signed
 * text and of the amount.
 */
const info = (channelId: string, productPrice: number): PayInfo => ({
	uid: "100",
	serverId: "12",
	channelId,
	roleId: "9",
	productType: 3,
	productPrice,
	productName: "60 Ingots",
	productId: "ingots_60",
	productIdNumSmall: "1",
});

test("UC signs a text without gaps; the host gets the signature with the order", () => {
	MSG_get_sign.send(info("UC", 6));
	// The pairs follow each other without a separator, and the price 6 is written with two
	// decimals. `callbackInfo` lists server, product type, player and channel, all as texts.
	const key = 'accountId=100amount=6.00callbackInfo=["12","3","100","UC"]notifyUrl=roleId=9';
	expect(sent()).toEqual([{ Channel: "UC", key }, "1006"]);
	// The reply is handed over by calling the callback directly, since the stubbed network never
	// answers. It must come after `send`, which sets up the order being signed.
	MSG_get_sign.messageCallback({ sign: "signed" }, 1, 1006);
	expect(JSON.parse(hostCalls.at(-1)?.[2] ?? "")).toEqual({ ...info("UC", 6), sign: "signed" });
});

test("a signature that comes after the next order has begun goes with its own order", () => {
	// Both orders are under way before either signature arrives, so the later one has already
	// replaced whatever the message object remembers.
	for (const price of [6, 648]) MSG_get_sign.send(info("UC", price));
	const [first, second] = vi.mocked(NET.send).mock.calls.slice(-2);
	// The answers come in reverse order. Each must use the order of its own `send`; reading the
	// latest one would put "for 6" on the order of 648.
	second?.[2]?.({ sign: "for 648" }, 1, 1006);
	first?.[2]?.({ sign: "for 6" }, 1, 1006);
	const paid = hostCalls.map(([, , order]) => JSON.parse(order ?? ""));
	expect(paid.map(({ productPrice, sign }) => [productPrice, sign])).toEqual([
		[648, "for 648"],
		[6, "for 6"],
	]);
});

test("JINLI signs an order that the host has numbered; a refusal reaches the player, and not the host", () => {
	const tips: string[] = [];
	ports.showTips = (text) => tips.push(text);
	MSG_get_jinli_sign.send(info("JINLI", 30));
	// The host's number "order 7" is part of what gets signed, so it has to be fetched before the
	// request goes out, and it is kept in `info` for the payment that follows.
	expect(sent()[0]).toMatchObject({ orderId: "order 7", totalFee: "30.00", extInfo: '["12","3","100","JINLI"]' });
	expect(MSG_get_jinli_sign.info?.cpOrderId).toBe("order 7");
	// State 0 with no reply stands for the refusal: exactly one tip is shown and no payment is
	// started at the host.
	MSG_get_jinli_sign.messageCallback(undefined, 0, 1007);
	expect(tips).toHaveLength(1);
	expect(hostCalls).toEqual([]);
});

test.each([
	["other", "12_3_100_RUZADUR"],
	["ios", "12_3_100_RUZADUR_com.three.kingdoms"],
] as const)("an order at the web payment names the player, on %s", (system, extInfo) => {
	ports.system = system;
	// Here the host answers every question with the package name, which is appended to `extInfo`
	// on ios only. The parts before it are server, product type, player and channel, joined by
	// "_".
	ports.askHost = () => "com.three.kingdoms";
	MSG_get_aibei_order.send(info("RUZADUR", 6));
	expect(sent()[0]).toMatchObject({ extInfo, totalFee: "6.00", waresid: "1", notify_url: "" });
});
