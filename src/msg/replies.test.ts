/*
 * Feeds made-up replies to the `recv` methods of the message objects and checks what ends up in
 * `serverInfo`, in `DataManager` and in the stored account. Older messages read a `Net_Client`
 * filled by position, newer ones a plain object. A few tests also catch what is sent, or call the
 * callback that was handed to the network. `DataManager` and the message objects are shared and
 * not reset between tests, so each test sets up the values it relies on.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { response1101 } from "#cfg/messages.gen";
import { storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { storedAccount } from "#model/login/stored-account";
import { ports } from "#model/ports";
import { playedLists } from "#model/record/played-lists";
import { NET, type ReplyCallback } from "#net/net";
import { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { Gain_Server_List, MSG_auto_register, MSG_Chennel_Login, Msg_get_pay_switch } from "./login";
import { Msg_Props, Msg_VipGiftBag } from "./mall";
import { MSG_resume } from "./resume";
import { leavesOpen, MSG_update_activity_info, MSG_update_Story, MSG_user_roleInfo } from "./role";

/**
 * The values are read back by position, so their order must be that of the reply, beginning with
 * the message id.
 */
const reply = (...values: unknown[]): Net_Client => new Net_Client().create(values);

// The stored account would otherwise carry over from one test to the next.
beforeEach(() => storedAccount.forget());
afterEach(() => {
	vi.restoreAllMocks();
	ports.system = "other";
});

/**
 * One port is a number and the other a text; both must come out alike.
 */
const peach = ["1", "Peach Garden", "10.0.0.1", 8080, 1];
const river = ["2", "Red Cliffs", "10.0.0.2", "8081", 3];
test.each([
	["two servers", [901, 2, ...peach, ...river], ["Peach Garden 8080 1", "Red Cliffs 8081 3"]],
	["none", [901, 0], []],
	["more than it holds", [901, 1e9, ...peach], ["Peach Garden 8080 1"]],
	["no number", [901, "busy"], []],
])("a server list that tells of %s", (_what, values, servers) => {
	// The claimed count can't be relied on: with 1e9 and a single server the reading must end
	// after that one, and "busy" counts as none.
	Gain_Server_List.recv(reply(...values));
	const { serverSize, arr } = Gain_Server_List.serverInfo;
	expect(arr.map(({ serverName, port, state }) => `${serverName} ${port} ${state}`)).toEqual(servers);
	expect(serverSize).toBe(servers.length);
});

// "1.2.10" is cut to "1.2.1". The seven digits in front vary, so only their form is checked.
test("the pay switch is asked for by the version's first five characters", () => {
	const send = vi.spyOn(NetManager, "send").mockImplementation(() => {});
	ports.system = "android";
	ports.askHost = (_class, operation) => (operation === "getVersionName" ? "1.2.10" : "RUZADUR3");
	Msg_get_pay_switch.send();
	expect(send.mock.lastCall?.[0]).toEqual([expect.stringMatching(/^\d{7}$/), "RUZADUR3", "1.2.1"]);
	Msg_get_pay_switch.recv(reply(100001, 1, [{ SG_PAYMENT_SWITCH: "1" }]));
	expect(Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH).toBe(1);
	// A reply without the list turns the switch back to 0 instead of leaving the earlier 1.
	Msg_get_pay_switch.recv(reply(100001, 1));
	expect(Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH).toBe(0);
});

test("a stored account is one whole: no name stays that belongs to another id", () => {
	storedAccount.set({ id: "1", username: "LiuBei", password: "peach" });
	MSG_auto_register.recv({ id: 2, password: "quick" });
	expect(storedAccount.get()).toEqual({ id: "2", username: "", password: "quick" });

	DataManager.username = "LiuBei";
	// The stored name is emptied because the id changes to 3, while the name in `DataManager`
	// stays. The stored id is a text, the one in `DataManager` the number that came.
	MSG_Chennel_Login.recv({ UId: "10001", ishaveRolename: 1, id: 3, password: "plum" });
	expect(storedAccount.get()).toEqual({ id: "3", username: "", password: "plum" });
	const { uid, id, username } = DataManager;
	expect([uid, id, username]).toEqual(["10001", 3, "LiuBei"]);
});

test.each([
	[3, 3],
	[120, 50],
])("a purchase of %i counts as %i events", (shopnum, events) => {
	// The spy lets the real method run and only records its calls. Buying 3 gives three equal
	// events; 120 stops at 50.
	const count = vi.spyOn(UmengTools, "sendMessageTimes");
	Msg_Props.clientInfo = { shoptype: 4, shopid: 70039, shopnum };
	Msg_Props.recv({ ingot: 5, itembuyinfo: "70039,3;" });
	expect(count.mock.calls).toEqual(Array(events).fill(["C_rmbcost", "type", "Purse of Coins"]));
	expect([DataManager.roleBaseInfo.ingot, DataManager.roleBaseInfo.ItembuyInfo]).toEqual([5, "70039,3;"]);
});

test("what the player has seen and bought is as the server lists it", () => {
	MSG_update_activity_info.recv({ activitypoint: "410004,410006" });
	Msg_VipGiftBag.recv({ giftbuyInfo: "70115" });
	// The activity ids are split into a list, the gift bags stay the text that came.
	const { activityIdList, giftvipbuyinfo } = DataManager.roleBaseInfo;
	expect([activityIdList, giftvipbuyinfo]).toEqual([["410004", "410006"], "70115"]);
});

test("the pause after a boss fight and the guild's challenges end when the reply no longer speaks of them", () => {
	const { roleBaseInfo } = DataManager;
	const ended = { battletype: 0, battlecdtime: 0, limitcdtime: 600 };
	MSG_resume.recv({
		Vigor: 30,
		Guiddare: 3,
		Guiddareresume: 9,
		battletype: 1,
		battlecdtime: 5000,
		limitcdtime: 600_000,
	});
	// With `true` only the pause is taken over: vigor stays 30 rather than 28, and the challenges
	// stay 3. 600,000 ms becomes 600 seconds.
	MSG_resume.recv({ Vigor: 28, limitcdtime: 600_000 }, true);
	expect(MSG_resume.serverInfo).toEqual({ ...ended, Guiddare: 3, Guiddare_resume: 9 });
	expect(roleBaseInfo, "the record has newer ones").toMatchObject({ vigor: 30, guiddare: 3 });
	// Without `true` the fields that are left out count as 0, so vigor and challenges are cleared
	// as well.
	MSG_resume.recv({ limitcdtime: 600_000 });
	expect(MSG_resume.serverInfo).toEqual({ ...ended, Guiddare: 0, Guiddare_resume: 0 });
	expect(roleBaseInfo).toMatchObject({ vigor: 0, guiddare: 0 });
});

test("what the full record leaves out is 0 or empty; a part changes what it brings, and the tower as a whole", () => {
	const { roleBaseInfo } = DataManager;
	const load = (record: Partial<response1101>): void => MSG_user_roleInfo.recv(record as response1101);
	const standing = () => {
		const { coin, ingot, ItembuyInfo, towerId, starAddtion } = roleBaseInfo;
		return { coin, ingot, ItembuyInfo, towerId, starAddtion };
	};
	const rich = { coin: 5, ingot: 7, ItembuyInfo: "70039,3;", towerId: 3, starAddtion: "8,3;" };
	const tower = { towerId: 3, starAddtion: "8,3;" };
	load({ flag: "1", roleinfo: { coin: 5, ingot: 7 }, rolevipinfo: { ItembuyInfo: "70039,3;" }, roletower: tower });
	expect(standing()).toEqual(rich);
	// "2,13" is not the full record, so the missing `ingot` and `ItembuyInfo` keep their values.
	// The tower is filled up in any case, and its missing `starAddtion` becomes empty.
	load({ flag: "2,13", roleinfo: { coin: 4 }, rolevipinfo: {}, roletower: { towerId: 3 } });
	expect(standing()).toEqual({ ...rich, coin: 4, starAddtion: "" });
	// The tower's part has come by another way since.
	MSG_user_roleInfo.recv({ flag: "1", roleinfo: { ingot: 7 }, rolevipinfo: {}, roletower: {} } as response1101, [13]);
	// The full record clears the coins, but part 13 is named as late and is dropped, so the empty
	// tower does not overwrite `towerId` 3.
	expect(standing()).toEqual({ coin: 0, ingot: 7, ItembuyInfo: "", towerId: 3, starAddtion: "" });
});

test.each([
	[{ level: 9 }, true],
	[{ level: 9, coin: 4 }, false],
	// Only what has changed.
	[{ exp: 3 }, false],
])("the part %o leaves open whether the player's coins are spent: %s", (roleinfo, isOpen) => {
	// The player has 5 coins. A part with a level but no coins leaves open whether they are gone;
	// one without a level brings only changes and leaves nothing open.
	MSG_user_roleInfo.recv({ flag: "1", roleinfo: { level: 9, coin: 5 }, rolevipinfo: {} } as response1101);
	expect(leavesOpen({ flag: "2", roleinfo } as response1101)).toBe(isOpen);
});

test("the played guides are noted on this device, each with a comma", () => {
	// The list is refilled in place, since the message reads this same object.
	playedLists.GuideManager.splice(0, Number.POSITIVE_INFINITY, "1", "2", "4");
	MSG_update_Story.send();
	expect(storage.get("guideInfo")).toBe("1,2,4,");
});

test("a refresh that was asked for by another account is not heard", () => {
	const send = vi.spyOn(NET, "send").mockImplementation(() => {});
	const [heard, failed] = [vi.fn(), vi.fn()];
	DataManager.uid = "1";
	MSG_user_roleInfo.send("2", heard, failed);
	// The third argument is not `heard` itself but the wrapper that compares the account at
	// sending with the present one.
	const answer = send.mock.lastCall?.[2] as ReplyCallback;
	answer({}, 1, 1101);
	// The same answer now belongs to an account that has been left: it goes to the error callback
	// as "abort", and `heard` stays at one call.
	DataManager.uid = "2";
	answer({}, 1, 1101);
	expect([heard.mock.calls.length, failed.mock.calls]).toEqual([1, [["abort", "1101"]]]);
});
