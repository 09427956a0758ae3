import { expect, test } from "vitest";
import { schemaOf } from "./project";

test.each([
	["half-written", "message request2 {\n\toptional int32", "illegal"],
	["a slip", "message request2 {\n\toptional int32 id 1;\n}", "'=' expected (line 2)"],
	["a type that is nowhere", "message request2 { optional Nothing it = 1; }", "'Nothing'"],
	["a message of another file", "message request1 {}", "request1 stands in proto/first.proto, too"],
])("a fault in a message's file names the file: %s", (_, text, fault) => {
	const read = () =>
		schemaOf([
			["proto/first.proto", "message request1 {}"],
			["proto/second.proto", text],
		]);
	expect(read).toThrow("proto/second.proto: ");
	expect(read).toThrow(fault);
});
