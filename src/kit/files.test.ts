/*
 * Exercises path refusal, the overlay of an update on packed files, and its storage. The `folder`
 * and `files` objects are shared by the whole module, so each test first opens a new shelf and
 * sets the packed source again.
 */
import { beforeEach, expect, test } from "vitest";
import { type Content, files, folder, UPDATE_FOLDER } from "./files";
import { MemoryShelf } from "./storage";

let shelf: MemoryShelf<Content>;
beforeEach(async () => {
	shelf = new MemoryShelf();
	await folder.open(shelf);
	const packed: Record<string, string> = { "res/ui/a.json": "packed a", "res/ui/b.json": "packed b" };
	files.use({
		read: (path) => packed[path] ?? null,
		list: (under) => Object.keys(packed).filter((path) => path.startsWith(under)),
	});
});

test.each([
	"",
	"/etc/passwd",
	"../secret",
	"rorad/../../secret",
	"rorad/./x",
	"rorad//x",
	"rorad/",
	"rorad\\..\\x",
	"C:/x",
	"x\0.json",
])("the writable folder refuses %j", (path) => {
	expect(folder.write(path, "x")).toBe(false);
	expect(folder.list()).toEqual([]);
});

test("an update lies over the packed files, also after a restart", async () => {
	// One content is text and one is bytes, since `files.read` has to decode the latter.
	const update = new Map<string, Content>([
		["res/ui/a.json", "new a"],
		["res/ui/c.json", new TextEncoder().encode("new ć")],
	]);
	expect(files.lay(update)).toBe(true);
	const check = (): void => {
		expect(["a", "b", "c", "d"].map((name) => files.read(`res/ui/${name}.json`))).toEqual([
			"new a",
			"packed b",
			"new ć",
			null,
		]);
		// "a.json" is both packed and laid, yet is listed once.
		expect(files.list("res/ui/")).toEqual(["res/ui/a.json", "res/ui/b.json", "res/ui/c.json"]);
	};
	check();
	// Writes must have reached the shelf before it is opened again, as the second check reads what
	// was kept there.
	await folder.settled();
	await folder.open(shelf);
	check();
});

test("an update is put in place as a whole or not at all", async () => {
	// The good path stands first: it would already be written if paths were checked one by one
	// while laying.
	const stray = new Map([
		["res/ui/a.json", "new a"],
		["../../boot", "x"],
	]);
	expect(files.lay(stray)).toBe(false);
	expect(files.read("res/ui/a.json")).toBe("packed a");

	const writes: string[][] = [];
	shelf.write = async (changes) => void writes.push([...changes.keys()]);
	files.lay(new Map(["a", "b", "c"].map((name) => [`res/ui/${name}.json`, "new"])));
	folder.write(`${UPDATE_FOLDER}project.manifest`, "{}");
	await folder.settled();
	// Three laid files and the manifest, written without a pause between, reach the shelf in one
	// call with 3 + 1 = 4 keys.
	expect(writes).toHaveLength(1);
	expect(writes[0]).toHaveLength(4);
});
