/*
 * Checks picture downloads through `NET2` and the device report through `RVTHttp`, both against a
 * test server. `seen` shows that a download raises the overlay and leaves it up, while the report
 * shows the player nothing.
 */
import { readFileSync } from "node:fs";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { ports } from "#model/ports";
import { breakOff, openWire, soon, type Wire, watchPlayer } from "../../test/support/wire";
import { RVTHttp } from "./device-report";
import { type Download, NET2 } from "./net2";
import { settings } from "./settings";

const PICTURE = readFileSync("res/armature/ring.png");

let wire: Wire;
const seen = watchPlayer();
beforeAll(async () => {
	wire = await openWire();
});
afterAll(() => wire.close());
beforeEach(() => {
	wire.calls = [];
	seen.length = 0;
});

/**
 * Resolves with the callback's arguments as they came, so a failure is `[true]` without a second
 * entry. No `timedOut` is passed, so a timeout ends there as well.
 */
const fetchPicture = (address = `${wire.url}/head.png`): Promise<[boolean, Download?]> =>
	new Promise((done) => NET2.send(address, (...outcome) => done(outcome)));

test("a picture arrives, and the overlay stays for the next one", async () => {
	// 206 is the highest status that is accepted; 207 below is the first one refused.
	wire.answer = (response) => response.writeHead(206).end(PICTURE);
	const [failed, image] = await fetchPicture();
	expect(failed).toBe(false);
	expect(Buffer.from(image?.bytes ?? []).equals(PICTURE)).toBe(true);
	// In a PNG the width stands at byte 16, after the signature of 8 bytes and the length and name
	// of the first chunk.
	expect(image?.width).toBe(PICTURE.readInt32BE(16));
	expect(seen).toEqual(["busy"]);
});

test.each([
	["a status of failure", 207, PICTURE],
	["a page in its place", 200, Buffer.from("<html>")],
	["a drawing that could hold more than a picture", 200, Buffer.from('<svg width="9" height="9"/>')],
])("%s counts as failed, without a tip", async (_what, status, body) => {
	wire.answer = (response) => response.writeHead(status).end(body);
	expect(await fetchPicture()).toEqual([true]);
	expect(seen).toEqual(["busy"]);
});

test("a picture that breaks off, never comes, or has an address of no web", async () => {
	wire.answer = breakOff;
	expect(await fetchPicture()).toEqual([true]);
	NET2.TIMEOUT = 30;
	wire.answer = () => {};
	expect(await fetchPicture()).toEqual([true]);
	// An address that isn't http or https is replaced by an empty one, so the server sees only the
	// first two requests.
	expect(await fetchPicture("data:image/png;base64,AAAA")).toEqual([true]);
	expect(wire.calls).toHaveLength(2);
});

test("the device report names its device, for the channels of the campaigns", async () => {
	const host: Record<string, string> = { getDeviceUuid: "device-1" };
	ports.askHost = (_class, operation) => host[operation] ?? "";
	Object.assign(settings, { ADVERT_HOST: wire.url, ADVERT_KEY: "the key" });
	// Also sets the channel for whatever follows, which the calls of `send` below rely on.
	const reporting = (channel: string): boolean => {
		host["getUmengChannel"] = channel;
		return RVTHttp.shouldSend();
	};
	expect(RVTHttp.getIMEI()).toBe("");
	ports.system = "android";
	expect(["ZEPH152", "ZEPH171", "zeph12", "zeph17"].map(reporting)).toEqual([true, true, true, true]);
	// These lie just outside both ranges, and the case of the letters decides which range counts:
	// "zeph12" reports, "ZEPH12" doesn't.
	expect(["ZEPH151", "ZEPH172", "zeph11", "zeph18", "ZEPH12", ""].filter(reporting)).toEqual([]);
	// The channel asked about last was "", so this call sends nothing. The one after "zeph12"
	// makes the single request.
	RVTHttp.send();
	reporting("zeph12");
	RVTHttp.send();
	await soon(() => expect(wire.calls).toHaveLength(1));
	// {"gameId":"1306069","devicecode":"device-1"}
	expect(wire.calls[0]?.url).toBe(
		"/zeph_advert/devicecode/android?content=eyJnYW1lSWQiOiIxMzA2MDY5IiwiZGV2aWNlY29kZSI6ImRldmljZS0xIn0=&sign=8368976d310c8d1db976bdb0e2a0b365",
	);
	expect(seen).toEqual([]);
});
