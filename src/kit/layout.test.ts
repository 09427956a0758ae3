/*
 * Checks the layout reader: small specs are put into the file store as JSON, loaded, and the
 * solved boxes compared with numbers worked out by hand. Text or size changed inside a live box or
 * a scroll view is looked at again only after `director.step(0)` or `layOut`, which solve what is
 * pending. Besides the handwritten specs, the layouts found under `res/ui/` are loaded, their
 * pictures looked up, and the schema is held against the tables the reader itself uses.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { isDrawn } from "../../test/support/is-drawn";
import {
	Bar,
	Button,
	director,
	EditBox,
	Fill,
	files,
	find,
	ListView,
	layOut,
	loadLayout,
	type Node,
	Panel,
	Picture,
	Scene,
	ScrollView,
	Text,
	type Widget,
} from "./index";
import { KINDS } from "./widgets/kinds";
import { SHARED_KEYS, type Spec } from "./widgets/spec";

/**
 * Shared by the whole run and not reset between tests, so no two calls of `layout` use the same
 * file name.
 */
let count = 0;

/** Loads a layout that is written right here. */
function layout(spec: unknown): Widget {
	// A new name is needed because the reader keeps one template per file name: under an old name
	// the tree of an earlier test would come back.
	const file = `res/ui/test-${++count}.json`;
	// A string goes in as it stands, which lets a test hand over broken JSON.
	files.lay(new Map([[file, typeof spec === "string" ? spec : JSON.stringify(spec)]]));
	return loadLayout(file);
}
/** The box in its parent: left, bottom, width, height. */
const box = (root: Node, name: string): number[] => {
	// The cast hides a null: a misspelt name fails on the next line with a TypeError.
	const node = root.byName(name) as Node;
	// A node's position is that of its anchor, so the anchor's share of the size is taken off: x
	// 190 with anchor 1 and width 20 gives a left edge of 170.
	return [node.x - node.anchorX * node.width, node.y - node.anchorY * node.height, node.width, node.height];
};
/**
 * In a `size`, null leaves that side to the box around it; a list such as `[null, 50]` fixes only
 * the height.
 */
const fill = (name: string, more = {}): object => ({ fill: name, ...more });

// Gives the director a new scene for every test. The layouts below are not added to it;
// `director.step` settles them all the same.
beforeEach(() => director.run(new Scene()));

describe("boxes", () => {
	test("a column stacks its children from the top; a row shares what is left among those that grow", () => {
		const root = layout({
			column: "root",
			size: [400, 300],
			padding: [10, 20, 30, 40],
			gap: 5,
			children: [
				fill("top", { size: [null, 50] }),
				{
					row: "line",
					grow: 1,
					children: [fill("one", { grow: 1 }), fill("two", { grow: 2 }), fill("end", { size: [40, 60] })],
				},
			],
		});
		// Padding counts top, right, bottom, left. The width is 400 - 40 - 20 = 340, and the top
		// edge lies at 300 - 10, so a box 50 high starts at 240.
		expect(box(root, "top")).toEqual([40, 240, 340, 50]);
		// What grows gets the rest of the height: 300 - 10 - 30 of padding, less 50 for the first
		// child and 5 for the gap, is 205.
		expect(box(root, "line")).toEqual([40, 30, 340, 205]);
		// Children of the row count from the row's own corner. After the fixed 40, 300 of its 340
		// are left, shared 1 to 2 as 100 and 200.
		expect(box(root, "one")).toEqual([0, 0, 100, 205]);
		expect(box(root, "two")).toEqual([100, 0, 200, 205]);
		// A fixed height is not stretched; the child stands at the top of the row, 205 - 60 = 145
		// up.
		expect(box(root, "end")).toEqual([300, 145, 40, 60]);
	});

	test("a panel puts its children one over the other: they fill it, or stand in its middle", () => {
		const root = layout({
			panel: "root",
			size: [200, 100],
			children: [fill("ground"), fill("strip", { size: [null, 20] }), fill("thing", { size: [40, 60] })],
		});
		expect(box(root, "ground")).toEqual([0, 0, 200, 100]);
		// The missing width is filled, the given height is centred: (100 - 20) / 2 = 40.
		expect(box(root, "strip")).toEqual([0, 40, 200, 20]);
		expect(box(root, "thing")).toEqual([80, 20, 40, 60]);
	});

	test("`at` takes a widget out of the flow: its anchor stands there, whatever the box", () => {
		const corner = fill("corner", { size: [20, 20], at: [190, 90], anchor: [1, 1] });
		const root = layout({ column: "root", size: [200, 100], children: [corner, fill("rest", { grow: 1 })] });
		// The anchor is the upper right corner, so the box reaches 20 to the left of and below
		// (190, 90).
		expect(box(root, "corner")).toEqual([170, 70, 20, 20]);
		// The growing child gets the full 200 by 100, which shows that the placed one took no
		// room.
		expect(box(root, "rest")).toEqual([0, 0, 200, 100]);
	});

	test("a root that hangs has its origin at its upper left", () => {
		const root = layout({
			column: "root",
			hang: "top",
			children: [fill("bar", { size: [null, 90] }), fill("dot", { size: [10, 10], at: [700, -20] })],
		});
		// The root has no size here, so it is as wide as the design, 720. Hanging lowers the
		// children in the flow by the root's height, which puts the bar's top edge at 0.
		expect(box(root, "bar")).toEqual([0, -90, 720, 90]);
		// A child with `at` is not lowered, since its place already counts from the upper left
		// corner.
		expect(box(root, "dot")).toEqual([700, -20, 10, 10]);
	});

	test("a live box closes up when something in it is hidden, and makes room for longer words", () => {
		const root = layout({
			row: "root",
			size: [300, 40],
			live: true,
			children: [fill("icon", { size: [40, 40] }), { text: "words", label: "Hi" }, fill("mark", { size: [10, 40] })],
		});
		// The icon's 40 and 24 for the two letters of "Hi", 12 for each.
		expect(box(root, "mark")[0]).toBe(40 + 24);
		find(root, "words", Text).text = "Hello";
		find(root, "icon", Fill).visible = false;
		// Both changes are only noted until the frame; a step of no time is enough to solve the
		// row again.
		director.step(0);
		// The hidden icon gives up its 40, and five letters need 5 * 12 = 60.
		expect(box(root, "mark")[0]).toBe(60);
	});

	test("a live box follows its own size, at once if need be", () => {
		const root = layout({
			column: "root",
			live: true,
			children: [fill("bar", { size: [null, 90] }), fill("rest", { grow: 1 })],
		});
		root.height = 960;
		// Solves the box right away, without waiting for a frame: 960 - 90 leaves 870.
		layOut(root);
		expect(box(root, "rest")).toEqual([0, 0, 720, 870]);
		root.height = 1600;
		director.step(0);
		expect(box(root, "rest")).toEqual([0, 0, 720, 1510]);
	});

	test("a copy of a live box whose words have just changed gives them their room, too", () => {
		const words = { text: "words", label: "one" };
		const root = layout({ column: "root", size: [120, 400], live: true, children: [words, fill("rest", { grow: 1 })] });
		find(root, "words", Text).text = "one two three four five six";
		// Copied before any frame has solved the new words, so the copy has to be solved on its
		// own account.
		const twin = root.clone();
		// This copy has no box around it, yet must break its lines as the original does.
		const alone = find(root, "words", Text).clone();
		director.step(0);
		// At 12 a letter, ten letters fit into 120. The words break into "one two", "three four"
		// and "five six", three lines of 30, which leaves 400 - 90 = 310.
		expect(box(root, "rest")).toEqual([0, 0, 120, 310]);
		expect(box(twin, "rest")).toEqual([0, 0, 120, 310]);
		expect(alone.lines).toEqual(find(root, "words", Text).lines);
	});
});

describe("widgets in a layout", () => {
	test("a button is large enough for a thumb, and its caption may change", () => {
		const root = layout({ column: "root", align: "start", children: [{ button: "buy", label: "Buy" }] });
		// The size comes from the button itself, as neither the spec nor `align: "start"`
		// stretches it.
		expect(box(root, "buy").slice(2)).toEqual([150, 64]);
		const caption = find(root, "buy", Button).caption as Text;
		caption.text = "Sold out";
		expect(caption.lines).toEqual(["Sold out"]);
		// Half of the button's 150: the longer caption is still centred and still on one line.
		expect(caption.x).toBe(75);
	});

	test("a picture without a size takes that of whatever file comes; one with a size keeps it", () => {
		const root = layout({
			column: "root",
			children: [{ image: "free" }, { image: "fixed", size: [30, 30] }],
		});
		for (const name of ["free", "fixed"]) find(root, name, Picture).file = "skin/dot";
		// The picture is 28 by 28. The size follows as soon as the file is set, with no frame in
		// between.
		expect(box(root, "free").slice(2)).toEqual([28, 28]);
		expect(box(root, "fixed").slice(2)).toEqual([30, 30]);
	});

	test("what a scroll view holds tells how far it scrolls, also when it grows later", () => {
		const text = { text: "words", label: "one" };
		const root = layout({ column: "root", children: [{ scroll: "view", size: [120, 100], children: [text] }] });
		const view = find(root, "view", ScrollView);
		// The inner size is that of the contents, even where they are lower than the view's 100.
		expect(view.innerSize).toEqual({ width: 120, height: 30 });
		find(root, "words", Text).text = "one two three four five six seven eight nine ten";
		director.step(0);
		// Ten letters to a line make six lines here, as "seven eight" has eleven and must be
		// broken.
		expect(view.innerSize.height).toBe(6 * 30 - 1);
		// The offset places the lower edge of the contents. At 100 - 179 = -79 their upper edge
		// meets the view's, so the first line stays in sight after they have grown.
		expect(view.offset.y).toBe(100 - view.innerSize.height);
	});

	test("what a view in a live box holds is laid out, whatever happens to the box in the same frame", () => {
		const view = { scroll: "view", size: [null, 100], children: [{ text: "words", label: "one" }] };
		const root = layout({
			column: "root",
			size: [120, 400],
			live: true,
			children: [{ text: "title", label: "A" }, view],
		});
		// One line is 30 high and six are far above 100, so this tells whether the view has
		// followed the latest words.
		const isLong = (): boolean => find(root, "view", ScrollView).innerSize.height > 100;
		find(root, "words", Text).text = "one two three four five six seven eight nine ten";
		// Makes the outer box due in the same frame as the view inside it; neither may make the
		// other be forgotten.
		find(root, "title", Text).text = "B";
		director.step(0);
		expect(isLong()).toBe(true);
		find(root, "words", Text).text = "one";
		// The other way round: the outer box is solved by hand first, and the view must still be
		// up to date after the frame.
		layOut(root);
		director.step(0);
		expect(isLong()).toBe(false);
	});

	test("what lays out its own contents when it gets its box disturbs nobody after it", () => {
		const list = { panel: "list", size: [null, 100] };
		const root = layout({
			column: "root",
			size: [120, 400],
			live: true,
			children: [list, { text: "words", label: "one" }],
		});
		const row = layout({ row: "row", size: [100, 50], live: true, children: [{ text: "name", label: "A" }] });
		const [panel, words] = [find(root, "list", Panel), find(root, "words", Text)];
		// Starts a second layout while the column is in the middle of its own. The list stands
		// before the words, so anything the inner run upset would show in them.
		panel.takeBox = () => layOut(row);
		words.text = "one two three four five six";
		director.step(0);
		// The words must have been measured at the column's width, which breaks them into several
		// lines.
		expect([words.lines.length > 1, words.height > 40]).toEqual([true, true]);
	});

	test("the items of a list are as wide as the list", () => {
		const item = (name: string, high: number): object => ({ row: name, size: [null, high] });
		const list = { list: "list", size: [300, 100], gap: 10, children: [item("a", 40), item("b", 80)] };
		const root = layout({ column: "root", children: [list] });
		// The height is 40 + 80 and one gap of 10. The items leave their width open and get the
		// list's 300.
		expect(find(root, "list", ListView).innerSize).toEqual({ width: 300, height: 130 });
		// The first item is on top: 130 - 40 = 90 up from the lower edge of the contents.
		expect([box(root, "a"), box(root, "b")]).toEqual([
			[0, 90, 300, 40],
			[0, 0, 300, 80],
		]);
	});
});

describe("mistakes are told with file and widget", () => {
	// Puts the faulty widget one level down, so that the message has to name the child and not the
	// root.
	const inside = (child: unknown): unknown => ({ column: "root", children: [child] });
	test.each([
		["an unknown kind", inside({ buton: "btn_buy" }), /test-\d+\.json: not one kind of widget: {"buton":"btn_buy"}/],
		["two kinds", inside({ text: "a", button: "b" }), /not one kind/],
		["an unknown key", inside({ text: "lb_name", lable: "x" }), /test-\d+\.json: "lb_name": a text takes no "lable"/],
		["a key of another kind", inside({ text: "lb_name", percent: 5 }), /a text takes no "percent"/],
		["a value that cannot be", inside({ row: "line", align: "centre" }), /"line": "align" cannot be "centre"/],
		["an unknown skin", inside({ row: "line", skin: "papr" }), /"line": the theme has no skin "papr"/],
		["an unknown style", inside({ text: "lb", style: "nam" }), /"lb": the theme has no text style "nam"/],
		["a text that could never be seen", inside({ row: "r", children: [{ text: "lb" }] }), /"lb" has no room/],
		["broken JSON", '{ "row": "root", }', /test-\d+\.json: .*JSON/],
	])("%s", (_, spec, message) => {
		// Reading happens inside `loadLayout`, hence the call is wrapped for `toThrow` to catch
		// it.
		expect(() => layout(spec)).toThrow(message);
	});

	// This is thrown before the reader adds the file's name to faults, so the message carries the
	// name itself.
	test("a missing file", () =>
		expect(() => loadLayout("res/ui/none.json")).toThrow("res/ui/none.json: no such layout"));

	test("a layout that was broken works once it is mended", () => {
		const file = "res/ui/test-mended.json";
		files.lay(new Map([[file, '{ "rwo": "root" }']]));
		// A template is stored only after it was read without a fault; the failed try leaves
		// nothing behind that would hide the mended file.
		expect(() => loadLayout(file)).toThrow();
		files.lay(new Map([[file, '{ "row": "root" }']]));
		expect(loadLayout(file).name).toBe("root");
	});
});

/** Numbers in pictures aside: code draws their signs. */
const picturesOf = ({ glyphs, file, pressed, disabled, ticked, children = [] }: Spec): string[] => [
	...(glyphs === undefined ? [file, pressed, disabled, ticked] : []).filter((path) => path !== undefined),
	...children.flatMap(picturesOf),
];

/**
 * The schema lies in the same folder but describes layouts and is none itself.
 */
const layouts = files.list("res/ui/").filter((file) => file.endsWith(".json") && !file.endsWith("schema.json"));
test.each(layouts)("%s is sound", (file) => {
	expect(loadLayout(file).name).not.toBe("");
	// The file is parsed once more because the picture paths are collected from the spec, children
	// included, not from the widgets.
	const missing = picturesOf(JSON.parse(files.read(file) as string)).filter((path) => !isDrawn(path));
	expect(missing, 'players see "?" there: put a picture at the path, or a line into res/art.tsv').toEqual([]);
});

test("the schema tells editors what the reader takes", () => {
	const { definitions } = JSON.parse(files.read("res/ui/layout.schema.json") as string);
	const { properties, oneOf } = definitions.widget;
	// Each alternative of the schema requires the word of its kind; the second list of its allowed
	// names holds that kind's own keys.
	const told = oneOf.map((one: { required: string[]; propertyNames: { anyOf: { enum: string[] }[] } }) => [
		one.required[0],
		one.propertyNames.anyOf[1]?.enum,
	]);
	// The word of the kind is put before its keys, since the schema lists it among the allowed
	// names.
	const taken = Object.entries(KINDS).map(([kind, { keys }]) => [kind, [kind, ...keys]]);
	// As objects the kinds may come in any order, but the keys within a kind must be in the same
	// order on both sides.
	expect(Object.fromEntries(told)).toEqual(Object.fromEntries(taken));
	expect(definitions.shared.enum).toEqual(SHARED_KEYS);
	// Three levels are flattened: the two lists, the pairs, and the keys in each pair. The set
	// then drops keys that several kinds share.
	expect(Object.keys(properties).sort()).toEqual([...new Set([taken, SHARED_KEYS].flat(3))].sort());
});

test("every use of a layout is a copy of its own, quick to make", () => {
	const row = (i: number): object => ({
		row: `row${i}`,
		skin: "paper",
		children: [
			{ image: "icon", file: "skin/dot" },
			{ text: "name", label: "Name", grow: 1 },
			{ bar: "health", grow: 1, percent: 30 },
			{ edit: "note", label: "me", grow: 1 },
			{ button: "buy", label: "Buy" },
		],
	});
	const spec = { column: "root", children: [0, 1, 2, 3, 4].map(row) };
	const one = layout(spec);
	// `count` still has the number of the file just written, so this is a second copy from the
	// same template.
	const other = loadLayout(`res/ui/test-${count}.json`);
	// All five rows use the same names; the search returns the first, which is the one in `row0`.
	find(one, "name", Text).text = "Changed";
	find(one, "health", Bar).percent = 90;
	find(one, "note", EditBox).text = "you";
	expect(find(other, "name", Text).text).toBe("Name");
	expect(find(other, "health", Bar).percent).toBe(30);
	expect(find(other, "note", EditBox).text).toBe("me");
	expect(find(other, "row0", Panel).ground).toBe("skin/paper");

	const times = Array.from({ length: 200 }, () => {
		const start = performance.now();
		loadLayout(`res/ui/test-${count}.json`);
		return performance.now() - start;
	});
	// The fastest of 200 runs, in milliseconds, is compared, so that a pause of the machine in
	// some of them does not fail the test.
	expect(Math.min(...times)).toBeLessThan(1);
});
