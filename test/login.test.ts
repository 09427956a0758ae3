/** The notice, the choice of a server, the way into the game, the choice of a role. */

import { expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { switches } from "#cfg/switches";
import { STRID } from "#cfg/texts";
import {
	announce,
	Button,
	director,
	EditBox,
	find,
	listen as hear,
	isShown,
	type Node,
	Picture,
	storage,
	Text,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { SDK_LOGIN_ANSWERED } from "#model/host/game-sdk";
import { ports } from "#model/ports";
import { LEVEL_RISEN, RECHARGED } from "#model/record/role-news";
import { Gain_Server_List, type GameServer } from "#msg/login";
import { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { settings } from "#net/settings";
import { SceneManager } from "#ui/framework/scene-manager";
import "#ui/home/index";
import { enterGame } from "#ui/login/enter-game";
import type { LoginScene } from "#ui/login/login-scene";
import { accountOf } from "../server/accounts";
import { enter, host, scene, server, tips } from "./support/login-scene";
import { answered, frames, inSight, tap } from "./support/player";

/**
 * Looks the layer up at each call, because enter() puts a new scene in place of the old one; a
 * layer kept from before would take messages that nobody sees.
 */
const layer = () => {
	if (!scene.loginLayer) throw new Error("the login layer has gone");
	return scene.loginLayer;
};

// ---- servers

const game = (serverId: string, state = 1, serverName = serverId): GameServer => ({
	serverId,
	serverName,
	ip: "",
	port: 0,
	state,
});
/**
 * Feeds the layer a server list without the network: the number 901, how many servers there are,
 * then five values for each, in the order the reader expects. list(game("A", 3)) becomes [901, 1,
 * "A", "A", "", 0, 3].
 */
const list = (...servers: GameServer[]): void => {
	const values = servers.flatMap(({ serverId, serverName, ip, port, state }) => [
		serverId,
		serverName,
		ip,
		port,
		state,
	]);
	layer().onmessage(new Net_Client().create([901, servers.length, ...values]));
};

test.each([
	["the first that is open", [], 1, [game("A", 3), game("B")], "B"],
	["with activities hidden, the first", [], 0, [game("A", 3), game("B")], "A"],
	["the one entered last, as far as it is listed", [game("C"), game("A")], 1, [game("B"), game("A", 2)], "A"],
	["none of an empty list", [], 0, [], undefined],
])("the default server: %s", (_what, recent, activities, listed, chosen) => {
	if (recent.length) storage.set("recentServer", JSON.stringify(recent));
	switches.IS_OPEN_ACTIVITY = activities;
	list(...listed);
	expect(layer().curServerInfo?.serverId).toBe(chosen);
	// The list of recent servers is pared down to those still offered: of C and A just A is
	// listed, so one entry is left, and A is also the choice, although it comes after B.
	expect(JSON.parse(storage.get("recentServer") ?? "[]")).toHaveLength(recent.length ? 1 : 0);
});

test("a server under maintenance: a new list decides whether the player comes in", () => {
	tap(scene, "btn_dlgg_guanbi");
	// Requests are counted but not sent, and the test hands the lists over itself: two taps make
	// one request, and after the next tap it is the list with A in state 1 that opens the login.
	const send = vi.spyOn(Gain_Server_List, "send").mockReturnValue();
	layer().curServerInfo = null;
	list(game("A", 3));
	tap(scene, "btn_dljryx_jinru");
	tap(scene, "btn_dljryx_jinru");
	expect(send).toHaveBeenCalledOnce();
	list(game("A", 3));
	expect(tips).toHaveBeenLastCalledWith(STRID.FWQZZW);
	tap(scene, "btn_dljryx_jinru");
	list(game("A"));
	expect(host.zephLoginOfLogin).not.toBeNull();
	expect(DataManager.serverUrl).toBe(server.url);
	send.mockRestore();
});

test("whoever looks for another server need not wait for the closed one", async () => {
	tap(scene, "btn_dlgg_guanbi");
	layer().curServerInfo = game("A", 3);
	// mockReturnValueOnce swallows the first request alone, so the closed server never gets its
	// answer, while later calls reach the real send. The choice of another server must not be held
	// up by what is still owed.
	const send = vi.spyOn(Gain_Server_List, "send").mockReturnValueOnce();
	tap(scene, "btn_dljryx_jinru");
	tap(scene, "btn_dljryx_fuwuqi");
	await answered();
	tap(host, "lb_dlxf2_mingcheng");
	tap(scene, "btn_dljryx_jinru");
	expect(host.zephLoginOfLogin).not.toBeNull();
	send.mockRestore();
});

test("a server is chosen from the list, by its new name", async () => {
	storage.set("recentServer", JSON.stringify([game("1", 2, "Former Name")]));
	tap(scene, "btn_dlgg_guanbi");
	tap(scene, "btn_dljryx_fuwuqi");
	await answered();
	tap(host, "lb_dlxf2_mingcheng");
	expect(host.loginChooseServerLayer).toBeNull();
	expect(layer().curServerInfo).toMatchObject({ serverId: "1", serverName: "Peach Garden", state: 2 });
});

test("after a change of accounts the notice does not come again; after the next one it does", () => {
	expect(host.loginNoticeLayer).not.toBeNull();
	for (const isHidden of [true, false]) {
		// Hidden first, then shown: the flag holds for one entry and is not remembered. The
		// button's parent is checked because the button is out of reach through it while the
		// notice is up.
		const { loginLayer } = enter(isHidden);
		expect(host.loginNoticeLayer === null).toBe(isHidden);
		expect(find(loginLayer as Node, "btn_dljryx_jinru", Button).parent?.visible).toBe(isHidden);
	}
});

test("the notice comes at each login, and can be closed once its text is there", async () => {
	for (let login = 0; login < 2; login++) {
		enter();
		// This tap comes before the text has arrived and must change nothing; otherwise the notice
		// could be closed unread. The same button closes it after the wait.
		tap(host, "btn_dlgg_guanbi");
		expect([host.loginNoticeLayer !== null, isShown(find(scene, "btn_dljryx_jinru", Button))]).toEqual([true, false]);
		await answered();
		expect(find(host, "lb_dlgg_neirong", Text).text).not.toBe("");
		tap(host, "btn_dlgg_guanbi");
		expect([host.loginNoticeLayer, isShown(find(scene, "btn_dljryx_jinru", Button))]).toEqual([null, true]);
	}
});

test("the random names are such as any server takes", () => {
	const { lastname = [], man = [], women = [] } = DataManager._baseNameInfo[1] ?? {};
	const names = lastname.flatMap((surname) => [...man, ...women].map((name) => surname + name));
	// Without this lower bound two empty lists would pass the check of the names. Each pair of
	// surname and name is tried: up to 16 letters or digits of any script, so a blank or a hyphen
	// inside would fail.
	expect(names.length).toBeGreaterThan(1000);
	expect(names.filter((name) => !/^[\p{L}\p{Nd}]{1,16}$/u.test(name))).toEqual([]);
});

test("a tap that comes before the servers leads on as soon as they are there", async () => {
	enter();
	// The notice is answered by hand while the server list is still under way, which leaves the
	// tap with nothing to enter. The layer has to remember it: no second tap follows.
	layer().onmessage(new Net_Client().create([902, "Welcome"]));
	host.removeLoginNoticeLayer();
	tap(scene, "btn_dljryx_jinru");
	expect(tips).toHaveBeenLastCalledWith(STRID.ZZHQFW);
	await answered();
	expect(host.zephLoginOfLogin).not.toBeNull();
});

test("in the licensed edition a player who logs out can log in again", () => {
	tap(scene, "btn_dlgg_guanbi");
	const call = vi.spyOn(ports, "callHost");
	const offered = (): string[] => ["denglu1", "denglu2", "jinru"].filter((name) => isShown(way(name)));
	const way = (name: string): Button => find(scene, `btn_dljryx_${name}`, Button);
	layer().switchUI(true);
	expect(offered()).toEqual(["jinru"]);
	tap(scene, "btn_dljryx_tuichu");
	expect(offered()).toEqual(["denglu1", "denglu2"]);
	tap(scene, "btn_dljryx_denglu2");
	expect(call.mock.calls.map(([, ...operation]) => operation)).toEqual([["nativeSdkLogout"], ["login", "2"]]);
	call.mockRestore();
});

test("without an address for any service each request is made once", async () => {
	const send = vi.spyOn(NetManager, "send");
	settings.origin = "";
	enter();
	frames(0.2);
	settings.origin = server.url;
	expect(send).toHaveBeenCalledTimes(2);
	send.mockRestore();
});

test("on iOS a login that is through before the pay switch has answered lets the player enter", () => {
	const { askHost } = ports;
	const send = vi.spyOn(NetManager, "send").mockReturnValue();
	Object.assign(ports, {
		system: "ios",
		askHost: (_: string, name: string) => (name === "getCurVersion" ? "1.0" : ""),
	});
	enter();
	expect(send).toHaveBeenCalledOnce();
	DataManager.channel = "IOS";
	// The login is announced while the switch's answer is still out; the message 100001 is
	// delivered by hand one line later. With the order turned round the test would miss the case
	// it is about.
	announce(SDK_LOGIN_ANSWERED, true);
	layer().onmessage(new Net_Client().create([100001, 1, [{ SG_ACTIVITY_OPEN: 1 }]]));
	Object.assign(ports, { system: "other", askHost });
	send.mockRestore();
	expect(find(scene, "btn_dljryx_jinru", Button).bright).toBe(true);
});

test("on iOS the channel of a login stays while the login does, though the scene is built anew for another window", () => {
	const send = vi.spyOn(NetManager, "send").mockReturnValue();
	ports.system = "ios";
	Object.assign(DataManager, { isSdkLogin: true, channel: "UC" });
	SceneManager.fillWindow();
	// Read between the two calls: rebuilding the scene must keep UC, whereas a change of account
	// ends the login and puts IOS back.
	const kept = DataManager.channel;
	SceneManager.switchAccount();
	ports.system = "other";
	send.mockRestore();
	expect([kept, DataManager.channel]).toEqual(["UC", "IOS"]);
});

test("on iOS a player who changes the account gets the host's login again, as often as he needs it", () => {
	const { callHost } = ports;
	const asked: string[] = [];
	// splice empties the record as it looks, so each answer covers what the host was asked since
	// the last check; an earlier call can't satisfy a later expectation.
	const isAsked = (): boolean => asked.splice(0).includes("showLoginGameWindow");
	const send = vi.spyOn(NetManager, "send").mockReturnValue();
	Object.assign(ports, { system: "ios", callHost: (_: string, name: string) => void asked.push(name) });
	Object.assign(DataManager, { isSdkLogin: true });
	host.showSettingLayer();
	tap(host, "btn_sz_qiehuan");
	const screen = director.scene as LoginScene;
	const tell = (...values: unknown[]): void => screen.loginLayer?.onmessage(new Net_Client().create(values));
	tell(902, "Welcome");
	tell(901, 1, "1", "Peach Garden", "", 0, 1);
	tap(host, "btn_dlgg_guanbi");
	expect(isAsked()).toBe(true);
	// He has closed it, and thinks better of it.
	tap(screen, "btn_dljryx_jinru");
	expect(isAsked()).toBe(true);
	// Now he is in, but the server doesn't take what the host has handed over.
	DataManager.isSdkLogin = true;
	announce(SDK_LOGIN_ANSWERED, true);
	// A refusal of message 1005: the host's login counts as done, yet the server's failed, so the
	// next tap must open the host's window again and not rely on isSdkLogin.
	screen.loginLayer?.OnMsg(undefined, 0, 1005);
	tap(screen, "btn_dljryx_jinru");
	expect(isAsked()).toBe(true);
	Object.assign(ports, { system: "other", callHost });
	send.mockRestore();
});

test("what an account gained while it was played elsewhere is no news at its next login", async () => {
	Object.assign(DataManager, { serverUrl: server.url, uid: "a traveller" });
	enterGame();
	await answered();
	// The server's record is changed behind the client's back. Compared with what the client still
	// held from the first visit, a level and 600 points would look like a rise and a recharge.
	const { roleinfo } = accountOf(DataManager.uid).role;
	roleinfo.level++;
	roleinfo.vipexp += 600;
	const news = vi.fn();
	for (const name of [LEVEL_RISEN, RECHARGED]) hear(host, name, news);
	SceneManager.showLogin(true);
	enterGame();
	await answered();
	const { level, needShowLevelUp } = DataManager.roleBaseInfo;
	expect([level, needShowLevelUp, news.mock.calls]).toEqual([roleinfo.level, false, []]);
});

test("a phone that has slept through the last step of the login enters with what holds when it wakes", async () => {
	Object.assign(DataManager, { serverUrl: server.url, uid: "a sleeper" });
	const { fetch } = globalThis;
	vi.spyOn(globalThis, "fetch").mockImplementationOnce(async (...request) => {
		// One request is carried out twice: the first answer is dropped, the ingots become 7, and
		// the second answer is handed on. A server that repeated its earlier answer to the copy
		// would bring the old number.
		await fetch(...request);
		accountOf(DataManager.uid).role.roleinfo.ingot = 7;
		// The line has ended before the answer: the browser sends a copy.
		return fetch(...request);
	});
	enterGame();
	await answered();
	expect([SceneManager.isGame, DataManager.roleBaseInfo.ingot]).toEqual([true, 7]);
});

test("a player whom the server knows no more is told so, and led to the login", async () => {
	Object.assign(DataManager, { serverUrl: server.url, uid: "a former player" });
	enterGame();
	await answered();
	// As after an older copy of the accounts was put back; and he does nothing.
	DataManager.uid = "123456789";
	SceneManager.SendResume(ITEM_TYPE.JINGLI);
	await answered();
	expect([SceneManager.isGame, DataManager.uid]).toEqual([false, ""]);
	const words = inSight(director.scene).flatMap((node) => (node instanceof Text ? node.text : []));
	expect(words).toContain(STRID.DLZTGQ);
});

test("a player who changes the account meanwhile does not enter with the former one", async () => {
	Object.assign(DataManager, { serverUrl: server.url, uid: "a former player" });
	enterGame();
	// No wait before this: the answer to enterGame is still out when the account changes, and it
	// must not open the game.
	SceneManager.showLogin(true);
	await answered();
	expect(SceneManager.isGame).toBe(false);
});

// ---- the role

test("each sex keeps the name that was drawn for it last; what was typed goes with the choice", () => {
	tap(scene, "btn_dlgg_guanbi");
	scene.showCreateRoleLayer();
	const screen = scene.createRoleLayer as Node;
	const box = find(screen, "edit_cjjs21_mingcheng", EditBox);
	// A name is drawn for the role chosen at the start, which must be that of juese2: coming back
	// to it brings this name, not the typed one.
	tap(screen, "btn_cjjs21_suiji");
	const drawn = box.text;
	box.type("Somebody");
	tap(screen, "btn_cjjs21_juese1");
	const lady = box.text;
	expect(find(find(screen, "btn_cjjs21_juese1", Button), "img_cjjs21_xuanzhong", Picture).visible).toBe(true);
	tap(screen, "btn_cjjs21_juese2");
	expect([box.text, lady === "Somebody"]).toEqual([drawn, false]);
});
