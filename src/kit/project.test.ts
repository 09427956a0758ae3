/*
 * Checks the reading of project files from the disk and the faults raised when pictures or message
 * files clash. Each fault has to name the file at issue.
 */
import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { basename, join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { PROJECT, pictureList, readText, schemaOf } from "./project";

test("a table that a spreadsheet on Windows has saved reads like any other", () => {
	// The folder lies inside the project because readText joins its path to the project's root.
	const folder = mkdtempSync(join(PROJECT, "node_modules/tables-"));
	onTestFinished(() => rmSync(folder, { recursive: true }));
	writeFileSync(join(folder, "item.tsv"), "\uFEFFname\tprice\r\n1\tWine\t20\r\n");
	expect(readText(`node_modules/${basename(folder)}/item.tsv`)).toBe("name\tprice\n1\tWine\t20\n");
});

test("two pictures for one path are told by name", () => {
	// Both map to "res/img/sword.png". The clash is thrown before any picture is opened, so
	// neither has to exist.
	const files = ["res/img/sword.png", "res/img/sword@4x.webp"];
	expect(() => pictureList(files)).toThrow(`${files[0]} and ${files[1]}`);
});

test.each([
	["half-written", "message request2 {\n\toptional int32", "illegal"],
	["a slip", "message request2 {\n\toptional int32 id 1;\n}", "'=' expected (line 2)"],
	["a type that is nowhere", "message request2 { optional Nothing it = 1; }", "'Nothing'"],
	["a message of another file", "message request1 {}", "request1 stands in proto/first.proto, too"],
])("a fault in a message's file names the file: %s", (_, text, fault) => {
	// Wrapped in a function so that expect can catch the throw; each call starts from a new root.
	const read = () =>
		schemaOf([
			["proto/first.proto", "message request1 {}"],
			["proto/second.proto", text],
		]);
	expect(read).toThrow("proto/second.proto: ");
	expect(read).toThrow(fault);
});
