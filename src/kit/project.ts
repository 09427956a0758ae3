/**
 * The project's own files as they lie on the disk: for the build, scripts and `disk.ts`. Of the kit it imports the log
 * alone, so that a build's settings can use it.
 */
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { join, relative, sep } from "node:path";
import { imageSize } from "image-size";
import protobuf from "protobufjs";
import { told } from "./log.ts";

export const PROJECT = join(import.meta.dirname, "../..");

/** Folders whose text files the client reads. */
const PACKED = ["src/cfg/tables/", "res/", "proto/"];
const TEXTS = /\.(tsv|json|tmx|proto)$/;
const PICTURES = /\.(png|jpg|webp)$/;
/** "face@2x.webp" stands for "face.png", with two pixels to a unit; what is also shown much larger has more. */
const SHARP_PICTURE = /@(\d)x\.\w+$/;
/** The path by which the client asks for a file. */
export const pathFor = (file: string): string => file.replace(SHARP_PICTURE, ".png");
/** No file: all that stands in proto, as JSON, so that the client brings no parser along. */
const SCHEMA = "proto/schema.json";
/** Drawn where a path is described nowhere. */
const UNKNOWN_ICON = "help";
/** No file: the size of each picture that an artist has put under res; of one that stands for another also its path and sharpness. */
const PICTURE_LIST = "res/pictures.json";

const pathOf = (file: string): string => relative(PROJECT, file).replaceAll(sep, "/");

/** Every file below a folder of the project, as "res/ui/x.json". */
export function filesIn(folder: string): string[] {
	const full = join(PROJECT, folder);
	if (!existsSync(full)) return [];
	const entries = readdirSync(full, { recursive: true, withFileTypes: true });
	return entries
		.filter((entry) => entry.isFile())
		.map((entry) => pathOf(join(entry.parentPath, entry.name)))
		.sort();
}

export const textFilesIn = (folder: string): string[] => filesIn(folder).filter((path) => TEXTS.test(path));

/** The text at a path of the pack, or null when there is none. */
export function readText(path: string): string | null {
	const icon = /^icons\/(.+)\.svg$/.exec(path);
	if (icon) return iconPaths(icon[1] as string);
	if (path === PICTURE_LIST) return pictureList();
	if (path === SCHEMA) return JSON.stringify(schema());
	const file = join(PROJECT, path);
	// Windows' spreadsheets, and clones made there, end a line with two signs. Some begin the file with a mark.
	return existsSync(file) ? readFileSync(file, "utf8").replace(/^\uFEFF|\r(?=\n)/g, "") : null;
}

let icons: Record<string, { body: string }> | null = null;

/** The outlines of an icon of the set, one path a line. */
function iconPaths(name: string): string | null {
	icons ??= JSON.parse(readFileSync(join(PROJECT, "node_modules/@iconify-json/game-icons/icons.json"), "utf8")).icons;
	const body = icons?.[name]?.body;
	return body ? [...body.matchAll(/ d="([^"]+)"/g)].map((match) => match[1]).join("\n") : null;
}

export function pictureList(files = media()): string {
	const pictures = new Map<string, string>();
	for (const file of files.filter((path) => PICTURES.test(path))) {
		const path = pathFor(file);
		const other = pictures.get(path);
		if (other) throw new Error(`${other} and ${file} stand for one path: keep one of them`);
		pictures.set(path, file);
	}
	const sizes = [...pictures].map(([path, file]) => {
		const { width, height } = told(file, () => imageSize(readFileSync(join(PROJECT, file))));
		const sharpness = Number(SHARP_PICTURE.exec(file)?.[1]);
		return [path, sharpness ? [width / sharpness, height / sharpness, file, sharpness] : [width, height]];
	});
	return JSON.stringify(Object.fromEntries(sizes));
}

/** All message types. */
export const schema = (): protobuf.Root =>
	schemaOf(filesIn("proto").map((path) => [path, readText(path) as string] as const));

/** What these files describe, by path and text. */
export function schemaOf(texts: readonly (readonly [path: string, text: string])[]): protobuf.Root {
	const root = new protobuf.Root();
	for (const [path, text] of texts)
		told(path, () => {
			for (const type of protobuf.parse(text, { keepCase: true }).root.nestedArray) {
				const other = root.get(type.name)?.filename;
				if (other) throw new Error(`${type.name} stands in ${other}, too`);
				type.filename = path;
				root.add(type);
			}
		});
	for (const type of root.nestedArray)
		if (type instanceof protobuf.Type) told(type.filename as string, () => type.resolveAll());
	return root;
}

/** Whether a file on the disk goes into the pack: a text with its words, a picture with its size. */
export const isPacked = (file: string): boolean =>
	(TEXTS.test(file) || PICTURES.test(file)) && PACKED.some((folder) => pathOf(file).startsWith(folder));

/** Every text file of the client in one record, with the icons that the drawings name. */
export function pack(): Record<string, string> {
	const drawn = new Set([UNKNOWN_ICON, ...(readText("res/art.tsv") ?? "").split(/[\t\n,]/)]);
	const icons = [...drawn].map((name) => `icons/${name}.svg`);
	const texts = PACKED.flatMap(textFilesIn).filter((path) => !path.endsWith(".proto"));
	const paths = [...texts, PICTURE_LIST, SCHEMA, ...icons];
	return Object.fromEntries(paths.map((path) => [path, readText(path)]).filter(([, text]) => text !== null));
}

/** Pictures and sounds: they load one by one, when first used. */
export const media = (): string[] => filesIn("res").filter((path) => !TEXTS.test(path));
