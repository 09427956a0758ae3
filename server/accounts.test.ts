import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { log } from "#kit";
import { Formats } from "#model/formats";
import { accountOf, recordOf, shared, useStore } from "./accounts";
import "./game";
import { players, registry } from "./registry";
import { Store } from "./store";

let folder: string;
beforeEach(() => {
	folder = mkdtempSync(join(tmpdir(), "accounts-"));
});
afterEach(() => rmSync(folder, { recursive: true }));

/** What the next run of the server finds. */
function restart(former?: Store): Store {
	former?.save();
	const store = new Store(folder);
	useStore(store);
	return store;
}

test("accounts outlive the server, whatever their names", () => {
	const first = restart();
	accountOf("../../etc/passwd").role.roleinfo.ingot = 7;
	accountOf("other").role.roleinfo.ingot = 8;
	const second = restart(first);
	expect(accountOf("../../etc/passwd").role.roleinfo.ingot).toBe(7);
	accountOf("other").role.roleinfo.ingot = 9;
	restart(second);
	expect(accountOf("other").role.roleinfo.ingot).toBe(9);
	expect(readdirSync(folder)).toHaveLength(2);
});

test("a shared record outlives the server, and no uid reaches it", () => {
	const ladder = (): string[] => shared("ladder", () => []);
	const first = restart();
	ladder().push("1");
	accountOf("ladder");
	restart(first);
	expect(ladder()).toEqual(["1"]);
});

test("the registry of an earlier server still loads, and its players are known before they come", () => {
	const first = restart();
	const known = [
		{ uid: "10001", login: 1, serverId: "1", name: "Cao Cao" },
		{ uid: "10002", login: 2, serverId: "1", name: "" },
	];
	Object.assign(accountOf("the registry"), { registry: { logins: [], players: known, orders: [] } });
	restart(first);
	expect(registry().players).toEqual(known);
	expect(players().map(({ uid }) => uid)).toEqual(["10001"]);
});

test("a broken file is set aside and the player begins anew", () => {
	const first = restart();
	const { ingot } = accountOf("1").role.roleinfo;
	first.save();
	const [name] = readdirSync(folder) as [string];
	writeFileSync(join(folder, name), '{"uid":"1","ro');
	restart();
	expect(accountOf("1").role.roleinfo.ingot).toBe(ingot);
	const aside = readdirSync(folder).find((file) => file.includes("broken")) as string;
	expect(readFileSync(join(folder, aside), "utf8")).toBe('{"uid":"1","ro');
	expect(log.errors().join()).toContain(aside);
});

test("what is counted by the day begins anew with the day", () => {
	restart();
	const account = accountOf("1");
	account.role.rolevipinfo.ItembuyInfo = "70039,3;";
	expect(accountOf("1").role.rolevipinfo.ItembuyInfo).toBe("70039,3;");
	account.day = "2026-01-01";
	expect(accountOf("1").role.rolevipinfo.ItembuyInfo).toBe("");
});

test("client and server agree on the weekday, wherever the server runs", () => {
	vi.useFakeTimers({ now: Date.parse("2026-01-04T17:00Z"), toFake: ["Date"] });
	restart();
	const { weekday } = recordOf(accountOf("1")).roleinfo ?? {};
	expect([weekday, Formats.checkDay([1])]).toEqual([1, true]);
	vi.useRealTimers();
});
