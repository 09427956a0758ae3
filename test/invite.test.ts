/*
 * Plays the invite screen of the VESHKA channel against a faked phone. Calls from the game to the
 * host pile up in phone.calls, and what the host would report goes in through phone.tell, which
 * names a class and a method. Messages to the server are read back with sent() or turned down with
 * refuseNext(). The channel, the friends and the bind state live on shared managers, so they are
 * set anew before each test.
 */
import { afterEach, beforeEach, expect, onTestFinished, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID, STRS } from "#cfg/texts";
import { browser } from "#host/browser";
import { FakeAndroid } from "#host/fake-android";
import { Button, find, type Node, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import { useHost } from "#model/host/phone-host";
import { readSocialFriends } from "#model/invite/social-friends";
import { VeshkaManager } from "#model/invite/veshka-manager";
import { NET2 } from "#net/net2";
import { SceneManager } from "#ui/framework/scene-manager";
import {
	host,
	list,
	player,
	press,
	refuseNext,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { frames, until } from "./support/player";
import { openWire } from "./support/wire";

/** One pixel. */
const HEAD = Buffer.from("R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==", "base64");

let phone: FakeAndroid;
beforeEach(() => {
	phone = new FakeAndroid(() => "", "VESHKA");
	phone.friends = ["7,Ada+Lin,", "8,Jun,"];
	useHost(phone);
	DataManager.channel = "VESHKA";
	// VeshkaManager outlives a test, so what the last one left there is wiped. Object.assign
	// returns its target, hence setFbFriendsList runs on the manager itself.
	Object.assign(VeshkaManager, { FriendsList: [], VESHKA_BIND_STATE: null }).setFbFriendsList([]);
});
afterEach(() => useHost(browser));

/**
 * A recorded call is an array with the operation first and its arguments after it.
 */
const callsOf = (operation: string): string[][] => phone.calls.filter(([name]) => name === operation);
const top = (): Node => list().cellAtIndex(0) as Node;

async function open(): Promise<void> {
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_gengduo");
	await press(host, "btn_zjm_yaoqing");
	await until("the heads", () => shows(screen(), "panel_friends"));
	frames(1);
}

test("the host's entries: names are decoded where they can be, addresses stay as they come", () => {
	// Just the first two commas part the fields, so an address keeps its own. In a name a plus
	// becomes a space, but an escaped comma stays escaped; a stray percent sign leaves the name as
	// it came, and an empty entry is dropped.
	expect(readSocialFriends(["1,Zo%C3%AB+A%2CB,https://s.example/a,b.png", "", "2,100%,x"])).toEqual([
		{ id: "1", nickname: "Zoë A%2CB", address: "https://s.example/a,b.png" },
		{ id: "2", nickname: "100%", address: "x" },
	]);
});

test("a friend is invited, and the task that this fulfils pays once", async () => {
	await open();
	await press(top(), "btn_hyyq2_yaoqing");
	expect([callsOf("jsInviteFriendById"), sent()]).toEqual([
		[["jsInviteFriendById", "7"]],
		["2462", "2464", "2460", "2462"],
	]);
	expect(list().cells.map((cell) => find(cell, "btn_hyyq2_yaoqing", Button).enabled)).toEqual([false, true]);
	// The host reports friend 8, though nobody pressed his button.
	phone.tell("VeshkaManager", "callbackInviteFriends", "8");
	await settled();
	expect(told()).toBe(STRID.DQBNYQ);

	await press(screen(), "btn_hyyq1_huanxing");
	frames(1);
	// One of three: friend 7 has counted, the report about 8 has not.
	expect(says(list().cellAtIndex(1), "lb_note")).toBe("Progress: 1/3");
	const { ingot } = player;
	await press(top(), "btn_claim");
	expect([player.ingot - ingot, shows(top(), "img_stamp"), list().entries.length]).toEqual([50, true, 4]);

	await open();
	// Jun now stands where friend 7 stood, and one request to the host has served both visits.
	expect([says(top(), "lb_hyyq2_mingcheng"), callsOf("jsGetFriendsList").length]).toEqual(["Jun", 1]);
});

test("the bind button has the host bind the account, and the reward comes once", async () => {
	await open();
	// Written straight to the field, because state 2 told by the host can itself bring the 200
	// ingots, as the table of channels below shows.
	VeshkaManager.VESHKA_BIND_STATE = 2;
	const { ingot } = player;
	await press(screen(), "btn_hyyq1_fenxiang", "btn_hyyq1bd_lingqu");
	// The argument is one text of several lines. The optional steps turn a call that was not made
	// into undefined, which fails the comparison instead of throwing.
	const lines = callsOf("jsBindingAccount")[0]?.[1]?.split("\n");
	expect([lines?.length, lines?.[0], lines?.[2]]).toEqual([4, STRS["1091"], "Senior Recruitment Tokenx1"]);
	expect(says(screen(), "lb_hyyq1bd_lingqu")).toBe(STRID.YLQ);
	frames(5);
	await press(screen(), "btn_hyyq1bd_lingqu");
	expect(told()).toBe(STRID.YLQ);
	phone.tell("VeshkaManager", "callbackToGetBindRewards");
	await settled();
	// Counted from before the first press, so a second payment would make it 400.
	expect(player.ingot - ingot).toBe(200);
});

test("a refusal is told where he has tapped", async () => {
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_gengduo");
	// Set after the main screen is reached and before the press that sends 2462. It holds for one
	// message: open() gets through afterwards. The text's key is the message number and a
	// two-digit code, so 2462 and 0 give 246200.
	refuseNext(2462, 0);
	await press(host, "btn_zjm_yaoqing");
	expect(told()).toBe(STRS["246200"]);
	frames(5);
	await open();
	refuseNext(2463, 0);
	await press(screen(), "btn_hyyq1_fenxiang", "btn_hyyq1bd_lingqu");
	expect(told()).toBe(STRS["246300"]);
});

test.each([
	["VESHKA", "2", 200],
	["VESHKA", "1", 0],
	["OVERSEA", "2", 0],
])("on %s the bind state %s brings %i ingots, and no screen is built for it", async (channel, state, gain) => {
	DataManager.channel = channel;
	// An earlier test may have built this layer, so it is compared with what was there and not
	// with undefined.
	const former = SceneManager.layers[LAYER_ID.FBFRIENDS];
	const { ingot } = player;
	phone.tell("VeshkaManager", "callbackFriendsList", phone.friends);
	phone.tell("VeshkaManager", "setVESHKABindState", state);
	await settled();
	expect([player.ingot - ingot, texts().includes("Senior Recruitment Token")]).toEqual([gain, gain > 0]);
	expect(VeshkaManager.FriendsList.length).toBe(channel === "VESHKA" ? 2 : 0);
	expect(SceneManager.layers[LAYER_ID.FBFRIENDS]).toBe(former);
});

test("a head that is missing is tried twice; after one that never comes, the rest are not asked for", async () => {
	const wire = await openWire();
	onTestFinished(() => wire.close());
	// Other addresses get no answer at all, so /dead hangs until the timeout, while /missing fails
	// at once with its 404.
	wire.answer = (response, { url }) => {
		if (url === "/good") {
			// The next one never comes: enough to ask for it.
			NET2.TIMEOUT = 500;
			response.end(HEAD);
		}
		if (url === "/missing") response.writeHead(404).end();
	};
	phone.friends = ["missing", "good", "dead", "later"].map((name) => `${name},${name},${wire.url}/${name}`);
	await open();
	expect(wire.calls.map(({ url }) => url)).toEqual(["/missing", "/missing", "/good", "/dead"]);
	// Width 1 is the one-pixel picture that arrived; 0 means that none did.
	expect(list().cells.map((cell) => find(cell, "img_hyyq2_icon", Picture).width)).toEqual([0, 1, 0, 0]);
	expect(host.connectingLayer.running).toBe(false);
});
