import { afterEach, beforeEach, expect, test, vi } from "vitest";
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
import { MSG_ChongZhi } from "./recharge";
import { MSG_resume } from "./resume";
import { MSG_update_activity_info, MSG_update_Story, MSG_user_roleInfo } from "./role";

const reply = (...values: unknown[]): Net_Client => new Net_Client().create(values);

beforeEach(() => storedAccount.forget());
afterEach(() => {
	vi.restoreAllMocks();
	ports.system = "other";
});

const peach = ["1", "Peach Garden", "10.0.0.1", 8080, 1];
const river = ["2", "Red Cliffs", "10.0.0.2", "8081", 3];
test.each([
	["two servers", [901, 2, ...peach, ...river], ["Peach Garden 8080 1", "Red Cliffs 8081 3"]],
	["none", [901, 0], []],
	["more than it holds", [901, 1e9, ...peach], ["Peach Garden 8080 1"]],
	["no number", [901, "busy"], []],
])("a server list that tells of %s", (_what, values, servers) => {
	Gain_Server_List.recv(reply(...values));
	const { serverSize, arr } = Gain_Server_List.serverInfo;
	expect(arr.map(({ serverName, port, state }) => `${serverName} ${port} ${state}`)).toEqual(servers);
	expect(serverSize).toBe(servers.length);
});

test("the pay switch is asked for by the version's first five characters", () => {
	const send = vi.spyOn(NetManager, "send").mockImplementation(() => {});
	ports.system = "android";
	ports.callHost = (_class, operation) => ({ getVersionName: "1.2.10", getUmengChannel: "RUZADUR3" })[operation];
	Msg_get_pay_switch.send();
	expect(send.mock.lastCall?.[0]).toEqual([expect.stringMatching(/^\d{7}$/), "RUZADUR3", "1.2.1"]);
	Msg_get_pay_switch.recv(reply(100001, 1, [{ SG_PAYMENT_SWITCH: "1" }]));
	expect(Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH).toBe(1);
	Msg_get_pay_switch.recv(reply(100001, 1));
	expect(Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH).toBe(0);
});

test("a stored account is one whole: no name stays that belongs to another id", () => {
	storedAccount.set({ id: "1", username: "LiuBei", password: "peach" });
	MSG_auto_register.recv({ id: 2, password: "quick" });
	expect(storedAccount.get()).toEqual({ id: "2", username: "", password: "quick" });

	DataManager.username = "LiuBei";
	MSG_Chennel_Login.recv({ UId: "10001", ishaveRolename: 1, id: 3, password: "plum" });
	expect(storedAccount.get()).toEqual({ id: "3", username: "", password: "plum" });
	const { uid, id, username } = DataManager;
	expect([uid, id, username]).toEqual(["10001", 3, "LiuBei"]);
});

test.each([
	[3, 3],
	[120, 50],
])("a purchase of %i counts as %i events", (shopnum, events) => {
	const count = vi.spyOn(UmengTools, "sendMessageTimes");
	Msg_Props.clientInfo = { shoptype: 4, shopid: 70039, shopnum };
	Msg_Props.recv({ ingot: 5, itembuyinfo: "70039,3;" });
	expect(count.mock.calls).toEqual(Array(events).fill(["C_rmbcost", "type", "Purse of Coins"]));
	expect([DataManager.roleBaseInfo.ingot, DataManager.roleBaseInfo.ItembuyInfo]).toEqual([5, "70039,3;"]);
});

test("what the player has seen and bought is as the server lists it", () => {
	MSG_update_activity_info.recv({ activitypoint: "410004,410006" });
	Msg_VipGiftBag.recv({ giftbuyInfo: "70115" });
	const { activityIdList, giftvipbuyinfo } = DataManager.roleBaseInfo;
	expect([activityIdList, giftvipbuyinfo]).toEqual([["410004", "410006"], "70115"]);
});

test("what a reply lacks stays as it is", () => {
	const { roleBaseInfo } = DataManager;
	const known = { ingot: 7, ItembuyInfo: "70039,3;", giftvipbuyinfo: "70115", activityIdString: "410004", vipLevel: 4 };
	Object.assign(roleBaseInfo, known, { vigor: 30 });
	const pause = { battletype: 1, battlecdtime: 5000, limitcdtime: 600 };
	Object.assign(MSG_resume.serverInfo, pause);
	for (const message of [Msg_Props, Msg_VipGiftBag, MSG_update_activity_info, MSG_ChongZhi]) message.recv({});
	// As it is answered to the guild's challenges.
	MSG_resume.recv({ Guiddare: 3, Guiddareresume: 9 });
	expect(roleBaseInfo).toMatchObject({ ...known, vigor: 30, guiddare: 3 });
	expect(MSG_resume.serverInfo).toEqual({ ...pause, Guiddare: 3, Guiddare_resume: 9 });
});

test("the played guides are noted on this device, each with a comma", () => {
	playedLists.GuideManager.splice(0, Number.POSITIVE_INFINITY, "1", "2", "4");
	MSG_update_Story.send();
	expect(storage.get("guideInfo")).toBe("1,2,4,");
});

test("a refresh that was asked for by another account is not heard", () => {
	const send = vi.spyOn(NET, "send").mockImplementation(() => {});
	const [heard, failed] = [vi.fn(), vi.fn()];
	DataManager.uid = "1";
	MSG_user_roleInfo.send("2", heard, failed);
	const answer = send.mock.lastCall?.[2] as ReplyCallback;
	answer({}, 1, 1101);
	DataManager.uid = "2";
	answer({}, 1, 1101);
	expect([heard.mock.calls.length, failed.mock.calls]).toEqual([1, [["abort", "1101"]]]);
});
