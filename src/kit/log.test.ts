/*
 * Logs one error with differently shaped stacks and checks that its message appears exactly once,
 * along with the place whenever the stack has one.
 */
import { expect, test } from "vitest";
import { log } from "./log";

test.each([
	["Chromium", "Error: status 404\n    at download (line.ts:49:8)"],
	["Safari and Firefox", "download@line.ts:49:8"],
	["a browser without stacks", undefined],
])("an error says what went wrong in %s", (_browser, stack) => {
	log.clear();
	log.echo = false;
	log.error("a picture", Object.assign(new Error("status 404"), { stack }));
	const [line = ""] = log.errors();
	expect(line.match(/status 404/g)).toHaveLength(1);
	if (stack) expect(line).toContain("line.ts:49:8");
});
