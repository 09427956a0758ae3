/*
 * Runs the client's own login messages against a real server, over HTTP. The setup starts the
 * server, points the client's settings at it and registers a screen that collects replies, while a
 * timer drives the director. The first test sends three requests and reads the replies from that
 * screen; the second looks at the status codes of `fetch` instead. Both share the one server and
 * screen, which last until the end of the file.
 */
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { director, Node, Scene } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { Gain_Server_List, Gain_Server_Notice, Msg_get_pay_switch } from "#msg/login";
import { LOGIN_URL, serverOf } from "#net/addresses";
import { RVTHttp } from "#net/device-report";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { settings } from "#net/settings";
import { soon } from "../../test/support/wire";
import { type Listening, listen } from "../listen";
import "./login-service";

class LoginScreen extends Node {
	readonly replies: Net_Client[] = [];
	onmessage(reply: Net_Client): void {
		this.replies.push(reply);
	}
}

let server: Listening;
let screen: LoginScreen;
let clock: NodeJS.Timeout;
beforeAll(async () => {
	// The first answer waits for the whole game.
	[server] = await Promise.all([listen(), import("../game")]);
	// The page came from elsewhere: whoever is listed without an address is where the list is, and not there.
	Object.assign(settings, { origin: "https://play.example", SERVER_LIST_HOST: server.url });
	Object.assign(settings, { PARAMETER_HOST: server.url, ADVERT_HOST: server.url });
	const scene = new Scene();
	screen = scene.addChild(new LoginScreen());
	director.run(scene);
	NetManager.Register(screen);
	// Nothing else drives frames here: each tick steps the director by a sixtieth of a second,
	// about every millisecond.
	clock = setInterval(() => director.step(1 / 60), 1);
});
afterAll(async () => {
	clearInterval(clock);
	await server.close();
});

test("a login screen learns the notice, its servers and the switches, in the order of asking", async () => {
	ports.system = "android";
	Gain_Server_Notice.send();
	Gain_Server_List.send();
	Msg_get_pay_switch.send();
	await soon(() => expect(screen.replies).toHaveLength(3));
	const [notice, list, pay] = screen.replies as [Net_Client, Net_Client, Net_Client];
	expect(notice.getMsgState()).toContain("Welcome");

	// The list names its servers with an empty ip and port 0, which `serverOf` has to turn into
	// the address of the list. The fallback `"none"` keeps a missing entry from passing for an
	// empty ip.
	Gain_Server_List.recv(list);
	const [entry] = Gain_Server_List.serverInfo.arr;
	DataManager.serverUrl = serverOf(entry?.ip ?? "none", entry?.port ?? 0);
	expect(DataManager.serverUrl).toBe(server.url);

	expect([pay.getMsgID(), pay.getMsgState()]).toEqual([100001, 1]);
	Msg_get_pay_switch.recv(pay);
	expect(Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH).toBe(0);
});

test("a device report is taken, a request that somebody else signed is not", async () => {
	// The spy lets calls through to the real `fetch` and records their promises, so `statusOf` can
	// await the latest.
	const answers = vi.spyOn(globalThis, "fetch");
	const statusOf = async (): Promise<number | undefined> => (await answers.mock.results.at(-1)?.value)?.status;
	ports.askHost = (_class, operation) => (operation === "getUmengChannel" ? "zeph12" : "device-~~~?");
	RVTHttp.send();
	expect(await statusOf()).toBe(200);
	// The content is readable, but the sign was not made for it, so the answer must be 400.
	const query = `?content=${btoa("[1]")}&sign=${"0".repeat(32)}`;
	expect((await fetch(LOGIN_URL.GAIN_SERVER_LIST + query, { method: "POST" })).status).toBe(400);
	answers.mockRestore();
});
