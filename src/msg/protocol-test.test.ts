/*
 * Sends `MSG_Test` over a wire that is opened once for all tests and closed after them, feeds it a
 * reply built by hand, and takes the protobuf schema through a round trip that needs no wire.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { storage } from "#kit";
import { Net_Client } from "#net/net-client";
import { settings } from "#net/settings";
import { openWire, soon, type Wire } from "../../test/support/wire";
import { builder, MSG_Test } from "./protocol-test";

let wire: Wire;
beforeAll(async () => {
	wire = await openWire();
});
afterAll(() => wire.close());

test("the test message sends the test account of the settings, in the order of the wire", async () => {
	storage.set("url", `${wire.url}/game`);
	Object.assign(settings, { TEST_USERNAME: "123456", TEST_PASSWORD: "0badf00d" });
	MSG_Test.send();
	// `send` returns before the request has arrived, hence the wait.
	await soon(() => expect(wire.calls).toHaveLength(1));
	const content = new URL(wire.url + wire.calls[0]?.url).searchParams.get("content") as string;
	expect(JSON.parse(atob(content))).toEqual(["1001", "123456", "0badf00d", "S1"]);
	// The expected id is 5: reading starts behind the first two values.
	MSG_Test.recv(new Net_Client().create([1001, 1, 5, "name", "secret", "42"]));
	expect(MSG_Test.serverInfo).toEqual({ id: 5, username: "name", password: "secret", uid: "42" });
});

test("the test schema writes and reads its records, and misses what is required", () => {
	const type = builder.lookupType("Testreponse");
	// 0.5 survives a 32-bit float exactly; 0.1 would come back changed.
	const record = { testint: 1, teststr: 2, list: [{ type: 3, x: 0.5, y: -1 }] };
	expect(type.toObject(type.decode(type.encode(record).finish()))).toEqual(record);
	// The bytes 8, 1 are field 1 with the value 1, so only `teststr` is missing.
	expect(() => type.decode(Uint8Array.of(8, 1))).toThrow("teststr");
});
