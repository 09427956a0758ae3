/** The first scene against a version service that says what a test wants. */

import { createHash } from "node:crypto";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { STRID } from "#cfg/texts";
import { FakeAndroid } from "#host/fake-android";
import { Button, director, files, find, folder, log, type Node, Scene, Text, touches, UPDATE_FOLDER } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameVersion } from "#model/game-version";
import { useHost } from "#model/host/phone-host";
import { ports } from "#model/ports";
import { settings } from "#net/settings";
import { breakOff, openWire, soon, type Wire } from "../../test/support/wire";
import { page } from "./flags";
import { dropOldUpdate, isNewer } from "./installed";
import { UpdateLayer, UpdateScene } from "./update-scene";

const VERSION = "getversionInfo";
const FILE = "res/ui/news.json";
const OTHER = "res/ui/more/news.json";
const OWN = "res/project.manifest.json";

let wire: Wire;
beforeAll(async () => {
	wire = await openWire();
	settings.origin = wire.url;
});
afterAll(() => wire.close());

/** The version service's answer, and what lies at the other paths. */
let answer: string;
/**
 * The key is the whole request path, query included. A path without an entry gets a 404 with an
 * empty body.
 */
let lying: Record<string, string>;
beforeEach(() => {
	lying = {};
	// The stub stands on the prototype, so it also catches the calls that come through the
	// installer check. As the real method does not run, `isEnterGame` stays false.
	vi.spyOn(UpdateLayer.prototype, "loadGame").mockReturnValue();
	wire.answer = (response, { url }) => {
		const text = url.includes(VERSION) ? answer : lying[url];
		if (text === undefined) response.writeHead(404);
		response.end(text);
	};
});
afterEach(() => {
	// Leaving the scene comes first: the layer's `onExit` releases its AssetsManager before the
	// update folder is emptied.
	director.run(new Scene());
	wire.calls.length = 0;
	for (const path of folder.list(UPDATE_FOLDER)) folder.remove(path);
	log.clear();
	// `restoreAllMocks` undoes spies but not plain assignments, so the system, `restart` and the
	// settings are set back by hand.
	ports.system = "other";
	page.restart = () => false;
	Object.assign(settings, { origin: wire.url, PARAMETER_HOST: "" });
	vi.restoreAllMocks();
});

/**
 * Entering the scene adds the layer at once, so it can be returned without waiting. `ports.system`
 * has to be set before this call if it is to decide whether the version is asked for: the layer's
 * constructor reads it.
 */
function start(): UpdateLayer {
	const scene = new UpdateScene();
	director.run(scene);
	return scene.children.find((child) => child instanceof UpdateLayer) as UpdateLayer;
}
const asked = (part = VERSION): number => wire.calls.filter(({ url }) => url.includes(part)).length;
/**
 * Tips hang on the scene and not on the layer, so a search that begins at the layer leaves them
 * out.
 */
const says = (root: Node | null = director.scene): string[] =>
	(root?.inSight ?? []).flatMap((node) => (node instanceof Text ? node.text : []));

function tapOn(layer: UpdateLayer, name: string): void {
	const { x, y, width, height } = find(layer, name, Button).worldRect;
	touches.tap(x + width / 2, y + height / 2);
}
const tapRetry = (layer: UpdateLayer): void => tapOn(layer, "btn_tswlsz_shezhi");

const hashOf = (text: string): string => createHash("sha256").update(text).digest("hex");
/** An update with one file; `text` is what the manifest promises. */
function manifest(text: string, more: object = {}): string {
	// `text.length` counts characters, which equals the size in bytes only for ASCII texts. `more`
	// is spread last below, so it can replace the size, the folder or the whole file list.
	const listed = { [FILE]: { size: text.length, sha256: hashOf(text) } };
	return JSON.stringify({ version: "9.0.0", size: text.length, folder: "updates/9.0.0", files: listed, ...more });
}

test("nothing is new: the game loads after one question, which names game and version", async () => {
	answer = '{"version":"1.0.0","size":0}';
	const layer = start();
	await soon(() => expect(layer.loadGame).toHaveBeenCalledOnce());
	const [call] = wire.calls;
	expect(call?.method).toBe("POST");
	expect(call?.url).toBe(`/zeph_qv_version/getversionInfo?gameId=1306069&version=${GameVersion.getGameVersion()}`);
	expect(wire.calls).toHaveLength(1);
});

test("the download panel tells the size, and its button begins the update", async () => {
	lying[`/updates/9.0.0/${FILE}`] = "{}";
	const layer = start();
	// Takes back the question that `onEnter` has scheduled, so that none is counted at the end.
	// The manifest must then be noted before the panel opens, because the panel takes its size
	// from there.
	layer.game_on_hide();
	layer.writeManifestFile(manifest("{}"));
	layer.showDownloadLayer();
	// Two bytes would round to 0.00 MB; the panel shows at least 0.01.
	expect(says()).toContain("An update of 0.01 MB is ready.");
	tapOn(layer, "btn_xzgx1_xiazaidian2");
	// The update finishes, but `page.restart` answers false here, so the layer goes on to load the
	// game.
	await soon(() => expect(layer.loadGame).toHaveBeenCalledOnce());
	expect([asked(), asked(FILE)]).toEqual([0, 1]);
});

// The last two columns are the expected `downloadApk` calls and the number of questions for the
// version. A reply that can't be parsed skips that question and loads the game; any other refusal
// goes through it first.
test.each([
	["no answer loads the game", "", [], 0],
	["nothing new leads to the resources", '{"status":"none"}', [], 1],
	["so does an address that is not safe", '{"status":"success","apkUrl":"http://x/a.apk"}', [], 1],
	["a new one is offered", '{"status":"success","apkUrl":"https://x/a.apk"}', [["downloadApk", "https://x/a.apk"]], 0],
])("the installer check: %s", async (_, reply, downloads, questions) => {
	answer = '{"version":"1.0.0","size":0}';
	const layer = start();
	layer.game_on_hide();
	ports.system = "android";
	// Plays the player who agrees: the dialog is answered with 1 as soon as it is asked for.
	const calls = vi.spyOn(ports, "callHost").mockImplementation((...[, operation]) => {
		if (operation === "showUpdateApkDialog") layer.installer.updateApkCallback(1);
	});
	vi.spyOn(ports, "askHost").mockImplementation((_, operation) => (operation === "getVersionCode" ? "210" : "store"));
	lying["/apk?gameId=1306069&channelname=store&version=210"] = reply;
	layer.installer.updateApkUrl = `${wire.url}/apk`;
	layer.installer.sendApkUpdate();
	await soon(() => expect(layer.loadGame).toHaveBeenCalledOnce());
	expect(calls.mock.calls.map(([, ...call]) => call).filter(([name]) => name === "downloadApk")).toEqual(downloads);
	expect(asked()).toBe(questions);
});

test("on Windows nobody asks", async () => {
	ports.system = "windows";
	const layer = start();
	// No waiting is needed: with `IS_UPDATE` at 0, `onEnter` calls `loadGame` directly.
	expect(layer.loadGame).toHaveBeenCalledOnce();
	expect(wire.calls).toHaveLength(0);
});

test("nobody is reached: after four attempts the player decides", async () => {
	wire.answer = breakOff;
	const layer = start();
	await soon(() => expect(layer.goSetLayer?.running).toBe(true));
	// The first question and three more; the fourth failure finds `timeoutCount` at 3 and opens
	// the prompt.
	expect(asked()).toBe(4);

	wire.answer = (response) => void response.end('{"version":"1.0.0"}');
	tapRetry(layer);
	await soon(() => expect(layer.loadGame).toHaveBeenCalledOnce());
});

test.each([
	["nothing", ""],
	["a page", "<html>Sign in to this network</html>"],
	["a list", "[]"],
	["no version", "{}"],
])("%s is no answer: the player hears of it, and the next question follows", async (_what, text) => {
	answer = text;
	const layer = start();
	// The tip must be seen before the answer changes. An unusable answer does not stop the
	// question's timer, so the second question goes out only when the 5 seconds are over.
	await soon(() => expect(says()).toContain(STRID.GXCWQC));
	answer = '{"version":"1.0.0"}';
	await soon(() => expect(layer.loadGame).toHaveBeenCalledOnce());
	expect(asked()).toBe(2);
});

test.each([
	["beside a server's page", () => {}],
	[
		"in an app, whose page came from no server",
		() => {
			// The real `fetch` is taken before the spy replaces it; otherwise the spy would call
			// itself. Relative addresses are resolved against the test server, while absolute ones
			// stay as they are.
			const { fetch } = globalThis;
			Object.assign(settings, { origin: "", PARAMETER_HOST: wire.url });
			vi.spyOn(globalThis, "fetch").mockImplementation((url, order) => fetch(new URL(String(url), wire.url), order));
		},
	],
])("an update that lies %s is fetched, checked, put in place, and used from the next start on", async (_, open) => {
	open();
	answer = manifest('{"panel":"new"}');
	lying[`/updates/9.0.0/${FILE}`] = '{"panel":"new"}';
	let restarts = 0;
	// Answers true, as a page that does begin anew, so the layer must not load the game itself.
	page.restart = () => ++restarts > 0;
	const layer = start();
	await soon(() => expect(restarts).toBe(1));
	expect(files.read(FILE)).toBe('{"panel":"new"}');
	expect(GameVersion.getGameVersion()).toBe("9.0.0");
	expect(layer.loadGame).not.toHaveBeenCalled();

	// The client now counts as 9.0.0, the version that the service still names, so this start
	// neither downloads nor restarts.
	const again = start();
	await soon(() => expect(again.loadGame).toHaveBeenCalledOnce());
	expect([restarts, asked("updates/")]).toEqual([1, 1]);
});

test("a file that is not what the manifest says is fetched four times, and nothing is put in place", async () => {
	answer = manifest("what was promised");
	lying[`/updates/9.0.0/${FILE}`] = "something else";
	const layer = start();
	await soon(() => expect(layer.goSetLayer?.running).toBe(true));
	expect(says()).toContain(STRID.GXSBQS);
	// One download and three repeats, the most that `failCount` allows before the layer gives up.
	expect(asked("updates/")).toBe(4);
	expect([files.read(FILE), GameVersion.getGameVersion()]).toEqual([null, "1.0.0"]);
});

test("after the player's new attempt only what is missing is fetched; the client's own version stays known", async () => {
	const here = { [OWN]: { size: 2, sha256: hashOf("{}") }, [FILE]: { size: 3, sha256: hashOf("new") } };
	// The client's own manifest is listed with a content that holds no version, and it must not be
	// fetched. The other file is missing at first, which makes the first attempt fail.
	answer = manifest("", { files: { ...here, [OTHER]: { size: 4, sha256: hashOf("late") } } });
	lying[`/updates/9.0.0/${FILE}`] = "new";
	const layer = start();
	await soon(() => expect(layer.goSetLayer?.running).toBe(true));
	lying[`/updates/9.0.0/${OTHER}`] = "late";
	tapRetry(layer);
	await soon(() => expect(layer.loadGame).toHaveBeenCalledOnce());
	// The first file is asked for once, although the tap releases the AssetsManager and a new one
	// is made: the layer keeps the `fetched` map and hands it to both.
	expect([files.read(FILE), files.read(OTHER), asked(FILE), asked(OWN)]).toEqual(["new", "late", 1, 0]);
	dropOldUpdate();
	expect(GameVersion.getGameVersion()).toBe("9.0.0");
});

test.each([
	["out of the folder", { "res/../../main.json": { size: 1, sha256: "" } }, "updates/9.0.0"],
	["from the root", { "/res/x.json": { size: 1, sha256: "" } }, "updates/9.0.0"],
	["with code", { "res/game.js": { size: 1, sha256: "" } }, "updates/9.0.0"],
	["from another place", { [FILE]: { size: 1, sha256: "" } }, "../secret"],
	["from another host", { [FILE]: { size: 1, sha256: "" } }, "/evil.example"],
	["from nowhere", { [FILE]: { size: 1, sha256: "" } }, ""],
	["without hashes", { [FILE]: null }, "updates/9.0.0"],
])("an update %s is refused whole", async (_what, listed, from) => {
	answer = manifest("", { files: listed, folder: from });
	const layer = start();
	await soon(() => expect(layer.goSetLayer?.running).toBe(true));
	// Only the question for the version went out; no file was asked for before the prompt came.
	expect(wire.calls).toHaveLength(1);
	expect(log.errors()).toHaveLength(1);
});

test.each([
	[512 * 1024 - 1, false],
	[512 * 1024, true],
])("an update of %i bytes: told %s", async (size, told) => {
	answer = manifest("x", { size });
	const layer = start();
	// The listed file is not on the server, so the update fails after four requests and the
	// loading panel, if it was shown, is still there to be read.
	await soon(() => expect(asked("updates/")).toBe(4));
	expect(says(layer).some((text) => text.startsWith("Resource update ..."))).toBe(told);
});

// 45.9 is cut to 45, and 45 % of 2 MiB are 0.90. Exactly 1 MiB is still told in KB; one byte more
// changes the unit to MB.
test.each([
	[2_097_152, 45.9, "0.90/2.00MB"],
	[1_048_576, 50, "512.00/1024.00KB"],
	[1_048_577, 50, "0.50/1.00MB"],
])("of %i bytes, %f percent are %s", (size, percent, amount) => {
	// This layer never enters a scene, so `onEnter` has not hidden the loading panel and its text
	// is in sight.
	const layer = new UpdateLayer();
	layer._curInfo.size = size;
	layer.showProgress(percent);
	expect(says(layer)).toContain(`Resource update ... (${amount})`);
	layer.destroy();
});

test("a client built after the last update forgets what that one brought", () => {
	const lay = (version: string): void => {
		files.lay(
			new Map([
				["project.manifest", JSON.stringify({ version })],
				[FILE, "old"],
			]),
		);
		dropOldUpdate();
	};
	// The client itself is 1.0.0: 0.9.9 is older, so its files go, while 1.0.1 is newer and stays.
	lay("0.9.9");
	expect(files.read(FILE)).toBeNull();
	lay("1.0.1");
	expect(files.read(FILE)).toBe("old");
	// Parts are compared as numbers, so 10 is more than 9, and a part that the second version
	// lacks counts as 0. Only the first version's parts are walked: "1.0" and "1.0.0" show no
	// difference.
	expect([isNewer("1.10.0", "1.9.2"), isNewer("1.0", "1.0.0"), isNewer("1.0.0", "1.0.0"), isNewer("2", "1.9")]).toEqual(
		[true, false, false, true],
	);
});

test("what the host says in the first scene waits for the game, and does not take the player away", async () => {
	const phone = new FakeAndroid(() => "");
	useHost(phone);
	const layer = start();
	phone.logIn("goLogin");
	// Only the import runs; `beginGame` is not called, so nothing here shows the login scene
	// through it.
	await import("./begin-game");
	director.step(0.1);
	expect([DataManager.isSdkLogin, layer.running]).toEqual([true, true]);
});

test("a part of the game that never comes: the player may try again, and stays while the server is down", () => {
	// Takes away the stub from `beforeEach`, because this test needs the real `loadGame`.
	vi.restoreAllMocks();
	const layer = start();
	// `isNeed` off leads to `loadGame` without a question. The one part never settles, so
	// `loading` stays at 1 and the layer keeps waiting. `Object.assign` gets past the `private` of
	// `modules`.
	Object.assign(layer, { isNeed: false, modules: [() => new Promise(() => {})] });
	// 25 seconds cover the pause of 0.5 and the 20 seconds of patience, after which the prompt
	// opens.
	for (let second = 0; second < 25; second++) director.step(1);
	// Reports at once that the server is still down. Since `isEnterGame` is set, the tap comes
	// here instead of asking for the version again, and the prompt is not removed.
	page.tryAgain = (stillDown) => stillDown();
	tapRetry(layer);
	expect([layer.goSetLayer?.running, says().includes(STRID.WLCW)]).toEqual([true, true]);
});
