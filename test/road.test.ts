/** From the first scene into the game, by a player who taps whatever leads on; also while a server is down. */

import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { STRID } from "#cfg/texts";
import { Button, director, isShown, log, type Node, storage, Text, touches, vault } from "#kit";
import { DataManager } from "#model/data-manager";
import { storedAccount } from "#model/login/stored-account";
import { NetManager } from "#net/net-manager";
import { settings } from "#net/settings";
import { features } from "#ui/features";
import { UpdateScene } from "#update/update-scene";
import { accountOf } from "../server/accounts";
import { weighHeroes } from "../server/fights/fight";
import { type Listening, listen } from "../server/listen";
import { until } from "./support/player";

/** What leads on, as pop-ups lie above screens. */
const WAYS_ON = [
	"btn_tswlsz_shezhi",
	"btn_dlgg_guanbi",
	"btn_zhdl_denglu",
	"btn_zhdl_kuaisudenglu",
	"btn_cjjs21_kaishi",
	"btn_dljryx_jinru",
];
/**
 * This button running in the scene is what counts as having arrived in the game.
 */
const IN_THE_GAME = "btn_xnr_fuben";

let server: Listening;
/** Requests that get no answer now: a part of the path, or a message's id. */
let down = "";
/** They arrive, and only their answers get lost. */
let isHeard = false;
/**
 * One entry for each request, as its path, a space and the message id, which is empty for anything
 * but a core message.
 */
const asked: string[] = [];

beforeAll(async () => {
	server = await listen();
	// Both load their parts when they are first needed, which takes a while.
	await Promise.all([import("../server/game"), ...features.map((load) => load())]);
	// The address is known only once the server listens.
	settings.origin = server.url;
	// Keeps the pauses of the net manager from slowing the tests.
	NetManager.PAUSE = 1;
	// Two drawn names may be the same.
	let players = 0;
	vi.spyOn(DataManager, "getRandomName").mockImplementation(() => `Walker ${++players}`);
	const { fetch } = globalThis;
	vi.stubGlobal("fetch", async (url: string, order: RequestInit) => {
		const body = order.body as Uint8Array<ArrayBuffer> | undefined;
		// The message id is the second 32-bit number of the frame, at byte 4.
		const id = url.includes("/coreservlet") && body ? new DataView(body.buffer).getInt32(4) : "";
		const name = `${url.split("?")[0]} ${id}`;
		asked.push(name);
		// The part is looked for in path and id together. The leading space in " 1002" ties it to
		// the beginning of the id.
		const isDown = down !== "" && name.includes(down);
		// The server carries out the order before its answer is dropped, so whatever the client
		// repeats meets a server that has already acted.
		if (isDown && isHeard) await fetch(url, order);
		if (isDown) throw new TypeError("fetch failed");
		return fetch(url, order);
	});
});
afterAll(async () => {
	vi.unstubAllGlobals();
	await server.close();
});

beforeEach(() => {
	log.clear();
	// Without a stored account or login data, each test begins as somebody new.
	for (const key of storage.keys()) storage.remove(key);
	for (const key of vault.keys()) vault.remove(key);
	Object.assign(DataManager, { uid: "", serverUrl: "", id: "", username: "", password: "" });
	director.run(new UpdateScene());
});
afterEach(() => {
	down = "";
	isHeard = false;
	asked.length = 0;
	// Holds for the tests with a failing server as well: a lost connection must be told to the
	// player, not logged as an error.
	expect(log.errors()).toEqual([]);
});

const widget = (name: string): Node | null | undefined => director.scene?.byName(name);
const isInTheGame = (): boolean => widget(IN_THE_GAME)?.running === true;

const texts = (): string[] =>
	(director.scene?.inSight ?? []).flatMap((node) => (node instanceof Text ? node.text : []));

/** Taps the uppermost button that leads on, as it comes into sight. */
async function walk(what: string, arrived: () => boolean): Promise<void> {
	// Each round makes one tap at most and returns false after it, so arrival is checked afresh in
	// the next round.
	await until(what, () => {
		if (arrived()) return true;
		// The order of WAYS_ON decides when several are in sight. Greyed buttons are passed over,
		// as they lead nowhere yet.
		const way = WAYS_ON.map(widget).find((one) => one instanceof Button && isShown(one) && one.bright);
		if (!way) return false;
		const { x, y, width, height } = way.worldRect;
		// The tap goes to the middle of the button as a touch on the screen, not as a direct call
		// of its handler.
		touches.tap(x + width / 2, y + height / 2);
		return false;
	});
}

test("somebody new gets an account and a role, and finds both again", async () => {
	await walk("the game", isInTheGame);
	const { uid, roleBaseInfo } = DataManager;
	const { rolename } = roleBaseInfo;
	expect(rolename).not.toBe("");
	const { fight } = roleBaseInfo;
	// The server's figure is weighed anew first, so that the client's fight is compared with a
	// current one.
	weighHeroes(accountOf(uid));
	expect(fight).toBe(accountOf(uid).role.roleinfo.fight);
	expect(roleBaseInfo.tankList).toHaveLength(1);
	expect(storedAccount.get()?.id).toBe(String(DataManager.id));

	asked.length = 0;
	// The session is forgotten but the storage is kept, as after a restart of the game.
	Object.assign(DataManager, { uid: "", serverUrl: "" });
	director.run(new UpdateScene());
	await walk("the game again", isInTheGame);
	expect([DataManager.uid, DataManager.roleBaseInfo.rolename]).toEqual([uid, rolename]);
	// Neither a quick account (1002) nor a role (1102) may be asked for the second time.
	expect(asked.filter((name) => / (1002|1102)$/.test(name))).toEqual([]);
});

describe.each([
	["is down", false],
	["hears everything, but can't answer", true],
])("a server that %s", (_how, hears) => {
	test.each([
		["the version service", "getversionInfo", "No connection"],
		["the notice", "getnotice", STRID.WLCW],
		["the server list", "getserverlist", STRID.WLCW],
		["quick accounts", " 1002", STRID.WLCW],
		["the login", " 1005", STRID.WLCW],
		["the making of roles", " 1102", STRID.WLCW],
		["the player record", " 1101", STRID.WLCW],
	])("%s: the player is told, and goes on as soon as it is back", async (_what, request, line) => {
		// Set before the walk, so the request fails at its first try. The walk ends at the
		// message, and only then is the server brought back.
		down = request;
		isHeard = hears;
		await walk(`"${line}"`, () => texts().includes(line));
		down = "";
		await walk("the game", isInTheGame);
	});
});
