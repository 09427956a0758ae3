/*
 * Runs the account store, the registry and the game's ways in against a real temporary folder, to
 * see what survives when the server stops and starts again. Most tests take the same path:
 * `restart` opens a store, `newPlayer` fills it, `save` writes it out, the files are damaged or
 * swapped, and a second `restart` shows what is found then. The store in use is state shared by
 * the whole module, so `accountOf`, `registry` and the rest answer from whichever store was handed
 * over last. A test must therefore open its own store before it touches an account.
 */
import { EventEmitter } from "node:events";
import { cpSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, renameSync, rmSync, truncateSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { log } from "#kit";
import { Formats } from "#model/formats";
import { GAME_PATH } from "#net/addresses";
import { encode } from "#net/schema";
import { settings } from "#net/settings";
import { fromBase64, signedQuery } from "#net/signed";
import { type Account, accountOf, recordOf, shared, useStore } from "./accounts";
import { clock, HOUR } from "./clock";
import { found, guildOf } from "./features/guilds";
import "./game";
import { services, sockets } from "./handlers";
import { type Person, personNamed, personOf, ranking } from "./people";
import { fromPlayers, type Login, playerOn, registry } from "./registry";
import { Store } from "./store";

/**
 * Vitest lifts `vi.mock` above the imports, so what its factory reads has to be lifted too.
 */
const build = vi.hoisted(() => ({ isDevelopment: true }));
// A getter, so that each read sees the flag as it is now: a test can end development halfway
// through.
vi.mock("#msg/development", () => ({
	get DEVELOPMENT() {
		return build.isDevelopment;
	},
}));

let folder: string;
/**
 * Each store that `restart` opened in the running test; `splice(0)` below empties the list for the
 * next one.
 */
const stores: Store[] = [];
beforeEach(() => {
	folder = mkdtempSync(join(tmpdir(), "accounts-"));
});
afterEach(() => {
	// Put back here and not in the test that changes it, so that a failed expectation there can't
	// spoil the tests after it.
	build.isDevelopment = true;
	// What one has yet to save would bring the folder back.
	for (const store of stores.splice(0)) store.save();
	rmSync(folder, { recursive: true });
});

/** The files that hold this record; without one, all. */
const filesOf = (uid = ""): string[] =>
	readdirSync(folder)
		.map((name) => join(folder, name))
		.filter((file) => readFileSync(file, "utf8").startsWith(`{"uid":"${uid}`));

/**
 * Makes a login, its player on server "1" and a named role, and gives the uid. The login's id is
 * its place in the list: 0 for the first, 1 for the second.
 */
function newPlayer(name: string): string {
	const login: Login = { id: registry().logins.length, channel: "", username: name, secret: "" };
	registry().logins.push(login);
	const player = playerOn(login, "1");
	accountOf(player.uid).role.roleinfo.rolename = player.name = name;
	return player.uid;
}

/** What the next run of the server finds. */
function restart(former?: Store): Store {
	// Before the new store opens, or it would find the folder without the latest changes. Without
	// `former`, only what is already on disk counts, which is what the tests that damage files
	// need.
	former?.save();
	const store = new Store(folder);
	stores.push(store);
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
	// Two accounts, two files, though one was saved again with a new value. The path-like name has
	// become 32 plain characters within the folder.
	expect(readdirSync(folder).filter((name) => /^\w{32}\.json$/.test(name))).toHaveLength(2);
});

test("a shared record outlives the server, and no uid reaches it", () => {
	const ladder = (): string[] => shared("ladder", () => []);
	const first = restart();
	ladder().push("1");
	// A player whose uid is the very name of the shared record: opening his account must leave the
	// list alone.
	accountOf("ladder");
	restart(first);
	expect(ladder()).toEqual(["1"]);
});

test("the registry of an earlier server still loads, and its players are known before they come", () => {
	useStore(new Store());
	const known = [
		{ uid: "10001", login: 1, serverId: "1", name: "Cao Cao" },
		{ uid: "10002", login: 2, serverId: "1", name: "" },
	];
	// The older form: the registry hangs as an extra field on an ordinary account with a uid of
	// its own. The second player has no name yet, so `fromPlayers` passes him over.
	const keeper = Object.assign(accountOf("the registry"), { registry: { logins: [], players: known, orders: [] } });
	const former = new Store(folder);
	for (const account of [keeper, ...known.map(({ uid }) => ({ ...accountOf("somebody"), uid }))]) former.put(account);
	restart(former);
	expect(registry().players).toEqual(known);
	expect(fromPlayers(({ uid }) => uid)).toEqual(["10001"]);
});

test.each([
	["cut off", 30],
	["empty", 0],
])("a file that is %s costs nobody anything, and is kept", (_how, length) => {
	const first = restart();
	const uids = ["Liu Bei", "Cao Cao"].map(newPlayer);
	first.save();
	// Only the `.json` files are cut, their twins stay whole. That makes three broken ones: the
	// registry and two players.
	for (const file of filesOf().filter((name) => name.endsWith(".json"))) truncateSync(file, length);
	log.clear();
	restart();
	expect(registry().logins.map(({ username }) => username)).toEqual(["Liu Bei", "Cao Cao"]);
	expect(fromPlayers(({ uid }) => uid)).toEqual(uids);
	const broken = readdirSync(folder).filter((name) => name.includes("broken"));
	expect(broken).toHaveLength(3);
	expect(broken.filter((name) => !log.errors().join().includes(name))).toEqual([]);
});

test("a file that the disk doesn't give back is replaced by its twin; without one, its player alone can't go on", () => {
	const first = restart();
	const [uid = "", other] = ["Liu Bei", "Cao Cao"].map(newPlayer);
	first.save();
	const [file = "", twin = ""] = filesOf(uid).sort();
	// A folder in the file's place makes reading fail with EISDIR, which is neither a missing file
	// nor one with bad content.
	const block = (path: string): void => {
		rmSync(path);
		mkdirSync(path);
	};
	block(file);
	restart();
	expect(accountOf(uid).role.roleinfo.rolename).toBe("Liu Bei");
	block(twin);
	restart();
	expect(() => accountOf(uid)).toThrow("EISDIR");
	expect(() => playerOn(registry().logins[0] as Login, "1")).toThrow("EISDIR");
	expect(fromPlayers((account) => account.uid)).toEqual([other]);
});

test("whose account is lost makes a role anew", () => {
	const first = restart();
	const [lost = "", other] = ["Liu Bei", "Cao Cao"].map(newPlayer);
	first.save();
	// Both the file and its twin this time, so nothing is left to restore him from.
	for (const file of filesOf(lost)) truncateSync(file, 30);
	restart();
	expect([personNamed("Liu Bei"), personNamed("Cao Cao")?.uid]).toEqual([null, other]);
	// His client may still be open.
	expect(() => accountOf(lost)).toThrow("lost");
	expect(playerOn(registry().logins[0] as Login, "1")).toMatchObject({ uid: lost, name: "" });
	// Until he has, he is no further than everybody at his beginning.
	expect(accountOf(lost)).toMatchObject({ uid: lost, role: { roleinfo: { level: 1, vipLevel: 0 } } });
});

test("who came after the copy that was put back is nobody, and the next newcomer gets another number", () => {
	const first = restart();
	newPlayer("Liu Bei");
	first.save();
	const copy = `${folder}-copy`;
	cpSync(folder, copy, { recursive: true });
	const later = newPlayer("Cao Cao");
	first.save();
	rmSync(folder, { recursive: true });
	renameSync(copy, folder);
	// Without `first`: saving it would write the later player back into the folder.
	restart();
	expect(newPlayer("Sun Quan")).not.toBe(later);
	// His client may still be open.
	expect(() => accountOf(later)).toThrow("Nobody");
});

/** Whatever a stranger may send in the name of a player: the answer's code. */
const DOORS: [string, (uid: string) => unknown][] = [
	[
		"a message",
		(uid) => {
			// Eight bytes of head, big-endian: the record's length, then the message's number.
			// 1101 is 4 * 256 + 77, so the last four bytes are 0, 0, 4, 77. In the reply the code
			// is the fifth byte, read with its sign.
			const [head, record] = [Buffer.alloc(8), encode("request1101", { Uid: uid })];
			head.writeInt32BE(record.length);
			head.writeInt32BE(1101, 4);
			const reply = services.get(GAME_PATH)?.(new URLSearchParams(), Buffer.concat([head, record]));
			return Buffer.from(reply ?? "").readInt8(4);
		},
	],
	[
		"a signed list",
		(uid) => {
			const query = signedQuery(JSON.stringify([2105, uid, "1"]), settings.SIGN_KEY);
			const reply = services.get(GAME_PATH)?.(new URLSearchParams(query), new Uint8Array());
			return JSON.parse(fromBase64(JSON.parse(String(reply)).content))[1];
		},
	],
	[
		"the chat",
		(uid) => {
			// As much of a socket as the chat needs here. This way in has no code of its own, so
			// being closed at once counts as -1.
			const socket = Object.assign(new EventEmitter(), { close: vi.fn(), send: vi.fn(), ping: vi.fn() });
			const url = `/?${signedQuery(`${uid};1`, settings.SIGN_KEY)}`;
			sockets.get("/VarnokServer/servlet/chat")?.(socket as never, { url } as never);
			const isClosed = socket.close.mock.calls.length > 0;
			socket.emit("close");
			return isClosed ? -1 : 1;
		},
	],
];

test.each(DOORS)(
	"%s comes from nobody whose number is a word, once the game is no development any more",
	(_way, code) => {
		const first = restart();
		const uid = newPlayer("Liu Bei");
		expect([code("SYSTEM"), code(uid)]).toEqual([1, 1]);
		found("Red Hall", 1, "SYSTEM").applications.push({ uid, time: clock.now() - HOUR });
		// Before the restart, so that the next store opens with development already over.
		build.isDevelopment = false;
		restart(first);
		expect(["SYSTEM", "somebody new", uid].map(code)).toEqual([-1, -1, 1]);
		expect([personOf("SYSTEM"), personNamed("SYSTEM"), fromPlayers((account) => account.uid)]).toEqual([
			null,
			null,
			[uid],
		]);
		// His guild isn't shut with him.
		expect(guildOf(uid)?.name).toBe("Red Hall");
		// Pictures and measurements last no longer than their run.
		useStore(new Store());
		expect(code("SYSTEM")).toBe(1);
	},
);

test("without the list of logins nobody comes in, and nobody's account is written over", () => {
	const first = restart();
	newPlayer("Liu Bei");
	first.save();
	for (const file of filesOf("registry")) truncateSync(file, 0);
	// Twice, because the second start meets whatever the first one left in the folder.
	for (let start = 0; start < 2; start++) {
		restart();
		expect(() => newPlayer("Cao Cao")).toThrow("list of logins");
	}
});

test.each<[string, (account: Account) => unknown]>([
	["no record", (account) => Object.assign(account, { role: null })],
	["a record without its head", ({ role }) => Object.assign(role, { roleinfo: null })],
	["a list that is none", ({ role }) => Object.assign(role, { roletank: 5 })],
	["a name that is a number", ({ role }) => Object.assign(role.roleinfo, { rolename: 5 })],
	["a feature's part that is none", (account) => Object.assign(account, { deeds: 5 })],
])("an account with %s takes nobody else out of sight", (_what, damage) => {
	const first = restart();
	const [damaged = "", ...others] = ["Liu Bei", "Cao Cao", "Sun Quan"].map(newPlayer);
	// Damaged in memory and then saved, so the file is sound JSON of the wrong shape, unlike one
	// that is cut off.
	damage(accountOf(damaged));
	first.save();
	restart();
	const scoreOf = ({ account }: Person): number => (account ? 1 + (account.deeds.ever.snatch ?? 0) : 0);
	// Leaves open whether the damaged one is ranked too; only the others must be there.
	expect(ranking(scoreOf).map(({ uid }) => uid)).toEqual(expect.arrayContaining(others));
	expect(personNamed("Sun Quan")?.uid).toBe(others[1]);
});

test("what is counted by the day begins anew with the day", () => {
	restart();
	const account = accountOf("me");
	account.role.rolevipinfo.ItembuyInfo = "70039,3;";
	expect(accountOf("me").role.rolevipinfo.ItembuyInfo).toBe("70039,3;");
	// Any day but today will do: the next `accountOf` notices the difference and clears the count.
	account.day = "2026-01-01";
	expect(accountOf("me").role.rolevipinfo.ItembuyInfo).toBe("");
});

test("client and server agree on the weekday, wherever the server runs", () => {
	// Sunday, 17:00 in UTC, but Monday, 01:00 eight hours further east. Both sides must say 1,
	// Monday, even where the machine's own clock says Sunday. Only `Date` is faked; timers run on.
	vi.useFakeTimers({ now: Date.parse("2026-01-04T17:00Z"), toFake: ["Date"] });
	restart();
	const { weekday } = recordOf(accountOf("me")).roleinfo ?? {};
	expect([weekday, Formats.checkDay([1])]).toEqual([1, true]);
	vi.useRealTimers();
});
