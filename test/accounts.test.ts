/** From nothing to a player with a name, over the real wire. */
import { mkdtempSync, readdirSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { storedAccount } from "#model/login/stored-account";
import { MSG_auto_binding, MSG_auto_register, MSG_Chennel_Login, MSG_gm_login } from "#msg/login";
import { MSG_create_role, MSG_get_player_info, MSG_role_changeName, MSG_user_roleInfo } from "#msg/role";
import { accountOf } from "../server/accounts";
import { type Listening, listen } from "../server/listen";
import { Store } from "../server/store";
import { ask } from "./support/ask";

/**
 * The default password of `bind`. The first test also searches the saved files for it, so it has
 * to be words that nothing else in the store would contain.
 */
const PASSWORD = "peach blossom";

/**
 * One server and one store serve the whole run, so what a test creates stays for the later ones:
 * the wrong-password row and the "taken" rows lean on the account LiuBei and the role "Liu Bei" of
 * the first test, and mean nothing when run alone.
 */
let server: Listening;
let store: Store;
let folder: string;
beforeAll(async () => {
	folder = mkdtempSync(join(tmpdir(), "logins-"));
	store = new Store(folder);
	// The first answer waits for the whole game.
	[server] = await Promise.all([listen({ store }), import("../server/game")]);
	Object.assign(DataManager, { serverUrl: server.url, serverId: "1" });
});
afterAll(async () => {
	// The server goes first, so that its folder is not deleted while it still runs.
	await server.close();
	rmSync(folder, { recursive: true });
});
// Just the channel is put back here. A test that changes `serverId` has to restore it itself, or
// the later ones log in at another server.
beforeEach(() => {
	DataManager.channel = "ZEPH";
});

/** A quick account: its id. */
async function register(): Promise<number> {
	// `ask` resolves to a pair of reply and result code; the tests look at index 0 for the one and
	// 1 for the other.
	const [reply] = await ask(MSG_auto_register.send);
	MSG_auto_register.recv(reply ?? {});
	return reply?.id ?? 0;
}
const bind = (id: number, name: string, password = PASSWORD, again = password) =>
	ask<"1003">((callback) => MSG_auto_binding.send(id, name, password, again, callback));
const logIn = (name: string | number, password: string) =>
	ask<"1005">((callback) => MSG_Chennel_Login.send(name, password, callback));
/**
 * `send` takes nothing but the callback: name and sex travel in `clientInfo`, which has to be
 * filled before it.
 */
const create = (roleName: string, sex = 0) => {
	MSG_create_role.clientInfo = { roleName, sex };
	return ask(MSG_create_role.send);
};
/** Logs a new quick account in. */
async function enter(): Promise<void> {
	// Arguments are evaluated from left to right, so the registration is over before the password
	// is read.
	const [reply] = await logIn(await register(), String(DataManager.password));
	MSG_Chennel_Login.recv(reply ?? {});
}

test("a new player gets an account, a name for it, a role, and finds all of it again", async () => {
	const id = await register();
	// Phone keyboards put a blank behind a word.
	const [bound] = await bind(id, "LiuBei ");
	MSG_auto_binding.recv(bound ?? {});
	expect(storedAccount.get()).toEqual({ id: String(id), username: "LiuBei", password: PASSWORD });

	// Lower case and a blank at the end still find the account that was bound as "LiuBei".
	const [first] = await logIn("liubei ", PASSWORD);
	MSG_Chennel_Login.recv(first ?? {});
	expect(MSG_Chennel_Login.serverInfo.isCreaterole).toBe(0);
	expect((await create("Liu Bei ", 1))[1]).toBe(1);
	const [record] = await ask<"1101">((callback) => MSG_user_roleInfo.send(1, callback));
	MSG_user_roleInfo.recv(record);
	const { rolename, sex, level } = DataManager.roleBaseInfo;
	expect([rolename, sex, level]).toEqual(["Liu Bei", 1, 1]);
	// What every day brings is there on the first one too.
	expect(DataManager.roleBaseInfo.Freezynum).toBe(1);
	// A second tap on the start button takes nothing away.
	expect((await create("Somebody"))[1]).toBe(0);

	// The id works in place of the name. The account holds on both servers, the role just on the
	// one where it was created.
	const [again] = await logIn(id, PASSWORD);
	expect(again).toMatchObject({ UId: DataManager.uid, ishaveRolename: 1, username: "LiuBei" });
	DataManager.serverId = "2";
	expect((await logIn(id, PASSWORD))[0]?.ishaveRolename).toBe(0);
	DataManager.serverId = "1";

	store.save();
	const kept = readdirSync(folder).map((file) => readFileSync(join(folder, file), "utf8"));
	// The name is looked for first: on an empty folder the search for the password would succeed
	// without proving a thing.
	expect(kept.join()).toContain("LiuBei");
	expect(kept.join()).not.toContain(PASSWORD);
});

test("an account is found where a Turkish phone begins its name with a capital of its own", async () => {
	// In JavaScript "İ" in lower case is an i followed by the combining dot U+0307, so lower case
	// alone would not make the two names equal.
	await bind(await register(), "ibrahim");
	expect((await logIn("İbrahim", PASSWORD))[0]?.username).toBe("ibrahim");
});

// The rows share code 0, so a player can't tell a wrong password from an unknown name.
test.each([
	["a wrong password", "ZEPH", "LiuBei", "plum"],
	["no password", "ZEPH", "LiuBei", ""],
	["an unknown name", "ZEPH", "CaoCao", PASSWORD],
	["no name", "ZEPH", "", PASSWORD],
	["a name of marks alone, which would keep the server busy", "ZEPH", "\u0301\u0316".repeat(100_000), PASSWORD],
	["another channel without a token", "UC", "LiuBei", PASSWORD],
])("nobody comes in with %s", async (_what, channel, name, password) => {
	Object.assign(DataManager, { channel, tokenKey: "0" });
	expect((await logIn(name, password))[1]).toBe(0);
});

test("a token of the host's login brings the same player every time", async () => {
	Object.assign(DataManager, { channel: "OVERSEA", tokenKey: "a token" });
	const [one] = await logIn("", "");
	const [two] = await logIn("", "");
	DataManager.tokenKey = "another token";
	const [three] = await logIn("", "");
	// Were the replies missing, the ids would be equal as undefined, and the expected `false`
	// would fail the test.
	expect([two?.UId === one?.UId, three?.UId === one?.UId]).toEqual([true, false]);
});

// The columns are name, password, its repetition and the expected code. Two empty passwords agree
// with each other, and yet give 8, not the 7 of two that differ.
test.each([
	["too long", "a".repeat(21), PASSWORD, PASSWORD, 2],
	["taken", "LIUBEI", PASSWORD, PASSWORD, 4],
	["all digits", "12345", PASSWORD, PASSWORD, 5],
	["without a password", "Zhang", "", "", 8],
	["with two passwords", "Zhang", "a", "b", 7],
	["in Chinese", "张飞", PASSWORD, PASSWORD, 10],
	["good", "ZhangFei", PASSWORD, PASSWORD, 1],
])("a name for an account: %s", async (_what, name, password, again, code) => {
	const id = await register();
	expect((await bind(id, name, password, again))[1]).toBe(code);
	// Whoever has a name keeps it.
	if (code === 1) expect((await bind(id, "Another"))[1]).toBe(6);
});

test.each([
	["too long", "Zhuge Liang of the Sleeping Dragon", 2],
	["with the game's own signs", "Liu;Bei", 3],
	["as markup", "<b>Liu</b>", 3],
	["taken", "LIU bei", 4],
	["with other signs", "Liu_Bei!", 5],
	["with a joiner that joins nothing", "Liu\u200d", 5],
	["with a mark that nobody sees", "LiuBei\ufe0f", 5],
	["of letters that nobody sees", "\u3164\u3164", 5],
	["empty", "", 5],
])("a name for a role: %s", async (_what, name, code) => {
	await enter();
	expect((await create(name))[1]).toBe(code);
	// A refused name leaves the account free to try again. Code and length make this name differ
	// from row to row ("Liu;Bei" gives "Guan 37"), which it must, as the roles of earlier rows
	// stay.
	expect((await create(`Guan ${code}${name.length}`))[1]).toBe(1);
	// The role is still at level 1, where a good new name gets 0, as the rename test shows; so the
	// name is checked before the level.
	expect((await ask<"5305">((callback) => MSG_role_changeName.send(name, callback)))[1]).toBe(code);
});

test("a Persian or Hindi name keeps its invisible joiner, and nobody else gets a name that looks the same", async () => {
	for (const [name, twin] of [
		["علی\u200cرضا", "علیرضا"],
		["लक्\u200dष्मी", "लक्ष्मी"],
		["i\u0307brahim", "Ibrahim"],
	] as const) {
		await enter();
		expect((await create(name))[1]).toBe(1);
		// The twin needs an account of its own: one that has a role already gets 0, whatever the
		// name.
		await enter();
		expect((await create(twin))[1]).toBe(4);
	}
});

test("a name is taken for whoever logs in at another server, too: all play in one world", async () => {
	await enter();
	expect((await create("Lu Xun"))[1]).toBe(1);
	DataManager.serverId = "2";
	await enter();
	const [, code] = await create("Lu Xun");
	// Put back before the check, so that a failure here doesn't leave the later tests on server 2.
	DataManager.serverId = "1";
	expect(code).toBe(4);
});

test("the first new name is free, the next one costs what a beginner doesn't have", async () => {
	await enter();
	await create("Sun Quan");
	const rename = (name: string) => ask<"5305">((callback) => MSG_role_changeName.send(name, callback));
	expect((await rename("孙权"))[1], "before its level").toBe(0);
	// The server runs in this process, so its record can be changed directly.
	accountOf(DataManager.uid).role.roleinfo.level = 10;
	const { serverId } = DataManager;
	DataManager.serverId = "somewhere else";
	expect((await rename("Liu Bei"))[1], "taken, whatever server the request names").toBe(4);
	DataManager.serverId = serverId;
	expect((await rename("孙权 "))[1]).toBe(1);
	expect((await rename("Sun Ce"))[1]).toBe(105);
	// The former name is free for others, and everybody sees the new one.
	const { uid } = DataManager;
	await enter();
	expect((await create("Sun Quan"))[1]).toBe(1);
	const look = (whom: string) => ask<"1106">((callback) => MSG_get_player_info.send(whom, 1, callback));
	expect((await look(uid))[0]).toMatchObject({ roleName: "孙权", tankinfos: [{ tankID: 83000 }] });
	expect((await look("nobody"))[1]).toBe(-1);
});

test("in development, an id alone is enough", async () => {
	const [reply] = await ask<"1001">((callback) => MSG_gm_login.send("filled", callback));
	expect(reply).toMatchObject({ UId: "filled", ishaveRolename: 1 });
});
