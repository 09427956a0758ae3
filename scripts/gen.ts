/**
 * Writes the types that come from data, so that a misspelt column or field does not compile:
 * the columns of every table, the fields of every request and reply, the paths of the resources, what unlocks. And the
 * lists of the client's and the server's features, so that a new one is known by standing in its folder. And the
 * linter's rules of who may import whom, from `rooms.ts`.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { basename, join } from "node:path";
import protobuf from "protobufjs";
import { filesIn, PROJECT, pathFor, readText, schema, textFilesIn } from "../src/kit/project.ts";
import { roomRules } from "./rooms.ts";

const NOTE = "// Written by scripts/gen.ts; do not edit.\n";

function write(file: string, text: string): void {
	const path = join(PROJECT, file);
	const whole = file.endsWith(".json") ? text : NOTE + text;
	let former = "";
	try {
		former = readFileSync(path, "utf8");
	} catch {}
	if (former !== whole) writeFileSync(path, whole);
}

const linesOf = (path: string): string[] => (readText(path) ?? "").split("\n");

function columns(): string {
	const lines = textFilesIn("src/cfg/tables").map((path) => {
		const [head = ""] = linesOf(path);
		const names = [...new Set(head.split("\t"))].map((name) => JSON.stringify(name));
		return `\t${JSON.stringify(basename(path, ".tsv"))}: ${names.join(" | ")};`;
	});
	return `export interface TableColumns {\n${lines.join("\n")}\n}\n`;
}

const SCALARS: Record<string, string> = { string: "string", bool: "boolean", bytes: "Uint8Array" };

function messages(): string {
	const types = schema().nestedArray.filter((one) => one instanceof protobuf.Type);
	const bodies = types.map((type) => {
		const fields = type.fieldsArray.map((field) => {
			const kind = field.resolvedType ? field.resolvedType.name : (SCALARS[field.type] ?? "number");
			return `\t${field.name}${field.repeated ? "" : "?"}: ${kind}${field.repeated ? "[]" : ""};`;
		});
		return `export interface ${type.name} {\n${fields.join("\n")}\n}`;
	});
	const map = (name: string, which: RegExp): string => {
		const lines = types.flatMap((type) => {
			const [, key] = which.exec(type.name) ?? [];
			return key ? `\t"${key}": ${type.name};` : [];
		});
		return `export interface ${name} {\n${lines.join("\n")}\n}\n`;
	};
	const maps = [map("Requests", /^request(\d+)$/), map("Replies", /^response(\d+)$/), map("Entries", /^(\D+)$/)];
	return `${bodies.join("\n")}\n${maps.join("")}`;
}

/** One constant per unlock, by its `key`. The check over all tables tells of a row whose key is none. */
function unlocks(): string {
	const [head = "", ...rows] = linesOf("src/cfg/tables/gongnengkaifang.tsv");
	const columns = ["", ...head.split("\t")];
	const constants = new Map<string, string>();
	for (const row of rows) {
		const values = row.split("\t");
		const [key = "", desc] = ["key", "desc"].map((column) => values[columns.indexOf(column)]);
		if (/^[A-Z]\w*$/.test(key) && !constants.has(key))
			constants.set(key, `/** ${desc} */\nexport const ${key} = ${Number(values[0])};\n`);
	}
	const help = "// Is one missing? Give src/cfg/tables/gongnengkaifang.tsv a row with that `key`.\n\n";
	return help + [...constants.values()].join("");
}

/** One constant per resource file, and per picture that art.tsv draws at a path of its own. */
function resources(): string {
	const drawn = linesOf("res/art.tsv")
		.map((line) => line.split("\t")[0] as string)
		.filter((path) => path.startsWith("res/") && !path.includes("*"));
	const paths = [...new Set([...filesIn("res").map(pathFor), ...drawn])].sort();
	const lines = paths.map((path) => {
		const [folder, file] = path.split("/").slice(-2) as [string, string];
		return `export const ${`${folder}_${file}`.replace(/[^\w]/g, "_")} = ${JSON.stringify(path)};`;
	});
	return `${lines.join("\n")}\n`;
}

/** A feature is a folder with an `index.ts`; the full-screen replay stands beside them. */
function clientFeatures(): string {
	const doors = filesIn("src").filter((path) => /^src\/(ui\/[^/]+|fight)\/index\.ts$/.test(path));
	return doors.map((path) => `import "#${path.slice("src/".length, -".ts".length)}";\n`).join("");
}

function serverFeatures(): string {
	const files = filesIn("server/features").filter((path) => !path.endsWith(".test.ts"));
	return files.map((path) => `import "./${path.slice("server/".length, -".ts".length)}";\n`).join("");
}

export function generate(): void {
	write("rooms.gen.json", JSON.stringify(roomRules()));
	write("src/ui/features.gen.ts", clientFeatures());
	write("server/features.gen.ts", serverFeatures());
	write("src/cfg/columns.gen.ts", columns());
	write("src/cfg/messages.gen.ts", messages());
	write("src/cfg/res.gen.ts", resources());
	write("src/cfg/gongnengkaifang.gen.ts", unlocks());
}

if (process.argv[1] === import.meta.filename) generate();
