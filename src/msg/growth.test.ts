/*
 * Checks what requests look like once they have been through the schema. Each case calls a real
 * `send` while `NET.send` is replaced by a spy; the captured record is then encoded and decoded
 * under its id and compared with the expected fields.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { DataManager } from "#model/data-manager";
import { NET } from "#net/net";
import { decodeRequest, encode } from "#net/schema";
import { MSG_tank_awaken, MSG_tank_wearAwakeEquip } from "./awakening";
import { MSG_tank_cultivate, MSG_tank_levelUp } from "./growth";
import { MSG_tank_viceHero } from "./lineup";

beforeEach(() => {
	vi.spyOn(NET, "send").mockImplementation(() => {});
	// Every expected request holds this uid and server id, though no case passes them: they come
	// from the player's data.
	Object.assign(DataManager, { uid: "100", serverId: "12" });
});

// Tables and screens hold numbers as texts, and sequence ids now and then as numbers.
// biome-ignore format: a table
test.each<[what: string, send: () => void, msgId: string, request: object]>([
	["five levels", () => MSG_tank_levelUp.send("7", "5"), "2020", { tankSeqId: "7", upnum: 5 }],
	["a cultivation", () => {
		MSG_tank_cultivate.clientInfo = { tankId: "7", culType: 3, culTimes: 10, culId: "5" };
		MSG_tank_cultivate.send();
	}, "2022", { tankSeqId: "7", state: 3, time: 10, trainid: "5" }],
	["a legendary rank", () => MSG_tank_awaken.send(7), "2024", { tankSeqId: "7" }],
	["a rune", () => MSG_tank_wearAwakeEquip.send(7, "2", "121011"), "2027", { tankSeqId: "7", position: 2, runeid: 121011 }],
	["no vice hero any more", () => MSG_tank_viceHero.send("7", "800111", ""), "2030", { maintankid: "7", fateid: 800111, vicetankid: "" }],
])("%s", (_what, send, msgId, request) => {
	send();
	const [record = {}, id] = vi.mocked(NET.send).mock.lastCall ?? [];
	// The round trip settles the types: an `upnum` given as "5" comes out as 5, a `tankSeqId`
	// given as 7 as "7".
	const heard = decodeRequest(Number(id), encode(`request${id}`, record));
	expect([heard, id]).toEqual([{ uid: "100", serverid: "12", ...request }, msgId]);
});
