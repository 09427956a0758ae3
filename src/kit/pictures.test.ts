/*
 * Checks how a picture's path is resolved: to a listed file, to a drawing from the table, or to a
 * skin. Most tests build a fresh copy of the module over a few texts held in memory, so what one
 * test loads never reaches the next. The last test reads the project's own table and theme through
 * the modules imported above.
 */
import { expect, test, vi } from "vitest";
import { files } from "./files";
import { pictures } from "./pictures";
import { readText } from "./project";
import { getTheme } from "./theme";

const DRAWINGS = [
	"path	icon	ground	colour	size	label",
	"res/img/sword.png	broadsword	frame-1	#ff0000	84",
	"res/img/word.png		tag-red		58x24	Vice",
	"res/img/heads/lu_bu.png	warlord-helmet			90",
	"res/img/heads/*	monk-face,old-king		#00ff00	84",
	"res/img/*.jpg		lacquer		720x1280",
].join("\n");

/** The pictures as they are described by these files alone. */
async function described(texts: Record<string, string>): Promise<typeof pictures> {
	// The picture module keeps its parsed tables in module variables, so without a reset a second
	// call would answer from the first call's texts.
	vi.resetModules();
	(await import("./log")).log.echo = false;
	// A text that is not given reads as null, which the picture module takes as an empty table or
	// list.
	(await import("./files")).files.use({ read: (path) => texts[path] ?? null, list: () => [] });
	return (await import("./pictures")).pictures;
}

test("a path without a file is drawn as its line says, or the first pattern that fits", async () => {
	const { art, size } = await described({ "res/art.tsv": DRAWINGS });
	expect(art("res/img/sword.png")).toMatchObject({ icon: "broadsword", ground: "frame-1", color: "#ff0000" });
	expect(art("res/img/word.png")).toMatchObject({ icon: "", label: "Vice", width: 58, height: 24 });
	expect(art("res/img/heads/lu_bu.png").icon).toBe("warlord-helmet");
	expect(size("res/img/uibg1.jpg")).toEqual({ width: 720, height: 1280 });
	// The dot is no wildcard.
	expect(art("res/img/uibg1xjpg").icon).toBe("help");
});

test("of several icons a path always gets the same, its neighbour in a numbered row another", async () => {
	const { art } = await described({ "res/art.tsv": DRAWINGS });
	// The pick is the sum of the path's character codes modulo the number of icons. "1" and "2"
	// differ by one in code, so with two icons they land on different ones.
	const icons = [1, 2, 1].map((n) => art(`res/img/heads/${n}.png`).icon);
	expect(icons[0]).toBe(icons[2]);
	expect(new Set(icons)).toEqual(new Set(["monk-face", "old-king"]));
});

test("a file at the path wins over the drawing", async () => {
	const { file, size } = await described({
		"res/art.tsv": DRAWINGS,
		"res/pictures.json": '{ "res/img/sword.png": [120, 60] }',
	});
	expect(file("res/img/sword.png")).toEqual({ width: 120, height: 60 });
	expect(size("res/img/sword.png")).toEqual({ width: 120, height: 60 });
	expect(file("res/img/word.png")).toBeNull();
});

test("a sharper file stands for its path in the size of its units, and a part has the size that it names", async () => {
	const [face, sheet] = ["res/img/touxiang/guan_yu.png", "res/roleani/guanyu/doll.png"];
	const { size, source, sharpness } = await described({
		"res/pictures.json": readText("res/pictures.json") as string,
	});
	// The list holds pixels divided by sharpness: 168 pixels at 2 to a unit give 84.
	expect([size(face), source(face)]).toEqual([{ width: 84, height: 84 }, "res/img/touxiang/guan_yu@2x.webp"]);
	expect([face, "res/img/icon/ingot.png", "res/img/equip/tiger_crown.png"].map(sharpness)).toEqual([2, 3, 4]);
	// Width and height come from the last two numbers after "#"; the sheet itself is not looked
	// up.
	expect(size(`${sheet}#10,20,30,40`)).toEqual({ width: 30, height: 40 });
});

test("every drawing names icons of the set and a skin of the theme", () => {
	const wrong: string[] = [];
	for (const line of (files.read("res/art.tsv") ?? "").trim().split("\n").slice(1)) {
		const [path, icons = "", ground = ""] = line.split("\t");
		// An empty icon name is allowed, as for a word or a bare ground.
		const missing = icons.split(",").filter((icon) => icon && files.read(`icons/${icon}.svg`) === null);
		if (ground && !getTheme().skins[ground]) missing.push(ground);
		if (missing.length) wrong.push(`${path}: ${missing}`);
	}
	expect(wrong).toEqual([]);
	expect(pictures.skin("skin/button-main-pressed")?.edge).toBe(pictures.skin("skin/button-main")?.edge);
});
