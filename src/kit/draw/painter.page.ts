/** What painter.test.ts shows in a browser, and the colours that are seen then: red, green and blue, 0 to 255. */
import { director } from "../director";
import { Armature } from "../figures/armature";
import { files } from "../files";
import { painting } from "../frame";
import { type Point, pt } from "../geometry";
import { type Effect, Node, Scene } from "../node";
import type { Skin } from "../theme";
import { ClipNode } from "../widgets/clip-node";
import { Glyphs } from "../widgets/glyphs";
import { Panel } from "../widgets/panel";
import { Picture } from "../widgets/picture";
import { Text } from "../widgets/text";
import { arriving } from "./textures";
import { openCanvas } from "./window";

const SIDE = 100;
const skin = (...fill: string[]): Skin => ({ fill, size: [SIDE, SIDE] });
const skins = {
	steel: skin("#326496"),
	white: skin("#ffffff"),
	/** Black above, white below, and a soft edge in the middle. */
	edge: skin("#000000", "#000000", "#000000", "#ffffff", "#ffffff", "#ffffff"),
	red: skin("#ff0000"),
	green: skin("#00ff00"),
	blue: skin("#0000ff"),
	clear: skin("#ffffff00"),
};
export type Ground = keyof typeof skins;

/** More large pictures than a draw call has room for, and more small ones than a page has. */
const swatches = (name: string, count: number, side: number): [string, Skin][] =>
	Array.from({ length: count }, (_, i) => [
		`${name}${i}`,
		{ fill: [`#${(0x102030 + i * 0x030201).toString(16)}`], size: [side, side] },
	]);
const LARGE = swatches("large", 40, 210);
const SMALL = swatches("small", 70, 150);

const theme = JSON.stringify({ skins: { ...skins, ...Object.fromEntries([...LARGE, ...SMALL]) } });
/** Shows all small ones in turn. */
const FIGURE = JSON.stringify({
	bones: { body: { show: SMALL.map(([name]) => `skin/${name}`) } },
	movements: {
		all: {
			frames: SMALL.length,
			keys: { body: Object.fromEntries(SMALL.map((_, display) => [display, { display }])) },
		},
	},
});

/** A picture file, red and green above, blue and white below. */
async function file(side: number): Promise<string> {
	const canvas = Object.assign(document.createElement("canvas"), { width: side, height: side });
	const pen = canvas.getContext("2d") as CanvasRenderingContext2D;
	["#ff0000", "#00ff00", "#0000ff", "#ffffff"].forEach((color, i) => {
		pen.fillStyle = color;
		pen.fillRect(((i % 2) * side) / 2, (Math.floor(i / 2) * side) / 2, side / 2, side / 2);
	});
	const bytes = await new Promise<Blob | null>((done) => canvas.toBlob(done));
	return URL.createObjectURL(bytes as Blob);
}
const [large, small] = await Promise.all([file(1000), file(300)]);
const PORTRAITS = Array.from({ length: 40 }, (_, i) => `portrait${i}`);
const FILES = JSON.stringify({
	"coarse.png": [1000, 1000, large, 1],
	"sharp.png": [250, 250, large, 4],
	...Object.fromEntries(PORTRAITS.map((name) => [name, [150, 150, small, 2]])),
});

const texts: Record<string, string> = { "figure.json": FIGURE, "res/pictures.json": FILES };
files.use({ read: (path) => texts[path] ?? theme, list: () => [] });
const painter = await openCanvas(document.body);
const gl = document.querySelector("canvas")?.getContext("webgl2") as WebGL2RenderingContext;

function box(ground: Ground): Panel {
	const panel = new Panel();
	panel.ground = `skin/${ground}`;
	panel.size = { width: SIDE, height: SIDE };
	return panel;
}

/** Shows this node alone and looks at points of its box. */
function colors(node: Node, points: Point[]): number[][] {
	const scene = new Scene();
	scene.addChild(node).position = { x: SIDE * 2, y: SIDE * 2 };
	director.run(scene);
	painter.frame();
	return points.map((point) => {
		const { x, y } = node.toWorld(point);
		return seenAt(x, y);
	});
}

function seenAt(x: number, y: number): number[] {
	const color = new Uint8Array(4);
	gl.readPixels(x, y, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, color);
	return [...color.subarray(0, 3)];
}

/** Shows these nodes in a column, and reads the room around each: its height in pixels, and all of them. */
function column(nodes: Node[]): { side: number; boxes: Uint8Array[] } {
	const scene = new Scene();
	nodes.forEach((node, i) => {
		scene.addChild(node).position = { x: SIDE, y: SIDE * (i + 1) };
	});
	director.run(scene);
	painter.frame();
	const exact = (SIDE * gl.drawingBufferWidth) / director.width;
	const side = Math.floor(exact);
	const boxes = nodes.map((_, i) => {
		const pixels = new Uint8Array(side * 2 * side * 4);
		gl.readPixels(0, Math.round(exact * (i + 0.5)), side * 2, side, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
		return pixels;
	});
	return { side, boxes };
}

function wholeWindow(): Uint32Array {
	const { drawingBufferWidth: width, drawingBufferHeight: height } = gl;
	const pixels = new Uint8Array(width * height * 4);
	gl.readPixels(0, 0, width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
	return new Uint32Array(pixels.buffer);
}

let seed = 1;
function below(limit: number): number {
	seed = (seed * 16807) % 0x7fffffff;
	return seed % limit;
}
const oneOf = <T>(list: T[]): T => list[below(list.length)] as T;
const anyFile = (): string => `skin/${oneOf(oneOf([LARGE, SMALL]))[0]}`;

function anyPicture(): Picture {
	const picture = new Picture(anyFile());
	picture.stretch(40 + below(60), 40 + below(60));
	picture.position = { x: below(200) - 60, y: below(200) - 60 };
	picture.cascadeOpacity = true;
	return picture;
}

function anyMask(): ClipNode {
	const mask = new ClipNode();
	mask.stencil = anyPicture();
	mask.inverted = below(2) === 0;
	mask.addChild(anyPicture(), -1);
	mask.addChild(anyPicture());
	return mask;
}

/** What may happen to a node in a frame. */
const CHANGES: ((node: Node, other: Node) => unknown)[] = [
	(node) => Object.assign(node, { x: below(200), rotation: below(3) * 20 }),
	(node) => Object.assign(node, { visible: !node.visible }),
	(node) => Object.assign(node, { opacity: 100 + below(156) }),
	(node) => Object.assign(node, { depth: below(3) - 1 }),
	(node) => Object.assign(node, { clips: below(3) === 0 }),
	(node) => node instanceof Picture && Object.assign(node, { file: anyFile() }),
	(node) => node.addChild(below(4) === 0 ? anyMask() : anyPicture()),
	(node) => node.children.length === 0 && node.parent instanceof Picture && node.remove(),
	(node, other) => node.parent instanceof Picture && !node.tree.includes(other) && other.addChild(node),
];

const page = {
	/** Changes a tree at random. After each round: in how many pixels the window differs from one that is drawn anew. */
	leftovers(rounds: number): number[] {
		const scene = new Scene();
		const [tree, clock] = [scene.addChild(new Node()), scene.addChild(new Node())];
		for (let i = 0; i < 9; i++) tree.addChild(new Node()).position = { x: (i % 3) * 200, y: i * 90 };
		const any = (): Node => oneOf(tree.tree.slice(1));
		for (let i = 0; i < 90; i++) any().addChild(anyPicture());
		director.run(scene);
		return Array.from({ length: rounds }, () => {
			for (let frame = 0; frame < 8; frame++) {
				for (let i = 0; i < 2; i++) oneOf(CHANGES)(any(), any());
				// So that every frame is drawn.
				clock.x++;
				if (frame === 3) painter.dropUnusedTextures();
				// Only the last one is looked at, and filling pixels is slow without a graphics card.
				gl[frame < 7 ? "enable" : "disable"](gl.RASTERIZER_DISCARD);
				painter.frame(frame < 7 && below(2) === 0 ? 0 : undefined);
			}
			const seen = wholeWindow();
			painter.redraw();
			painter.frame();
			return wholeWindow().filter((pixel, i) => pixel !== seen[i]).length;
		});
	},

	/** The corners of a small picture that stays while so many others come and go that its page is given up. */
	survivor(): number[][] {
		const [scene, stays, passes] = [new Scene(), box("green"), new Picture()];
		// Stretched as a whole and far, so that a soft edge would be wide.
		stays.scale = 7;
		scene.addChild(passes);
		scene.addChild(stays);
		director.run(scene);
		for (const [name] of SMALL) {
			passes.file = `skin/${name}`;
			painter.frame();
		}
		painter.dropUnusedTextures();
		passes.remove();
		painter.frame();
		const seen = wholeWindow();
		return [0, 699 * gl.drawingBufferWidth + 699].map((at) => [...new Uint8Array(seen.buffer, at * 4, 3)]);
	},

	/** The corners of a picture that comes from a file. */
	async corners(file: string): Promise<number[][]> {
		const picture = new Picture(file);
		picture.stretch(SIDE, SIDE);
		colors(picture, []);
		await Promise.all(arriving);
		const [near, far] = [SIDE * 0.1, SIDE * 0.9];
		return colors(picture, [pt(near, far), pt(far, far), pt(near, near), pt(far, near)]);
	},

	/**
	 * Of how many files the pixels stay in memory after a screen has gone that is kept for later, and the corner of a picture
	 * that is still shown.
	 */
	async kept(): Promise<{ open: number; corner: number[] }> {
		const [screen, stays] = [new Node(), new Picture(PORTRAITS[0])];
		stays.stretch(SIDE, SIDE);
		screen.retained = true;
		for (const name of PORTRAITS) screen.addChild(new Picture(name));
		let open = PORTRAITS.length;
		const { close } = ImageBitmap.prototype;
		ImageBitmap.prototype.close = function () {
			open--;
			close.call(this);
		};
		colors(screen, []);
		await Promise.all(arriving);
		colors(stays, []);
		painter.dropUnusedTextures();
		await Promise.resolve();
		ImageBitmap.prototype.close = close;
		return { open, corner: colors(stays, [pt(SIDE * 0.1, SIDE * 0.9)])[0] as number[] };
	},

	/** How often the graphics card is given a picture while a figure shows for the second time all that it has. */
	repetitions(): number {
		const [scene, figure] = [new Scene(), new Armature("figure.csb")];
		scene.addChild(figure);
		director.run(scene);
		figure.play("all");
		const showAll = (): void => {
			for (let frame = 0; frame < SMALL.length; frame++) {
				figure.frame = frame;
				painter.frame();
			}
			painter.dropUnusedTextures();
		};
		showAll();
		let given = 0;
		const { texSubImage2D } = gl;
		gl.texSubImage2D = (...all: unknown[]) => {
			given++;
			Reflect.apply(texSubImage2D, gl, all);
		};
		showAll();
		Reflect.deleteProperty(gl, "texSubImage2D");
		return given;
	},

	/** In how many pixels something is seen of small clear pictures, whose texture has others around them. */
	shinesThrough(): number {
		const [others, scene] = [new Scene(), new Scene()];
		director.run(scene);
		painter.frame();
		painter.dropUnusedTextures();
		for (const ground of ["white", "clear", "green"] as const) others.addChild(box(ground));
		director.run(others);
		painter.frame();
		for (let i = 0; i < 16; i++) {
			const small = scene.addChild(box("clear"));
			small.scale = 0.5;
			small.position = { x: (i % 4) * SIDE + i / 16, y: Math.floor(i / 4) * SIDE + i / 16 };
		}
		director.run(scene);
		painter.frame();
		const seen = wholeWindow();
		return seen.filter((pixel) => pixel !== seen.at(-1)).length;
	},

	/** A point of the window while another scene comes, for whose pictures no frame has time. */
	patience(): number[][] {
		colors(box("red"), []);
		const [scene, last] = [new Scene(), box("green")];
		for (const picture of [...SMALL.slice(0, 9).map(([name]) => new Picture(`skin/${name}`)), last])
			scene.addChild(picture).position = { x: SIDE * 2, y: SIDE * 2 };
		director.run(scene);
		const seen: number[][] = [];
		do {
			painter.frame(0);
			seen.push(seenAt(SIDE * 2.5, SIDE * 2.5));
		} while (painting.isBehind);
		return seen;
	},

	/** The middle of a masked box after the graphics card has forgotten everything. */
	async restored(): Promise<number[]> {
		const mask = new ClipNode();
		mask.stencil = box("white");
		mask.addChild(box("steel"));
		colors(mask, []);
		const power = gl.getExtension("WEBGL_lose_context") as WEBGL_lose_context;
		const turn = (event: string, act: () => void): Promise<unknown> =>
			new Promise((done) => {
				gl.canvas.addEventListener(event, () => setTimeout(done));
				act();
			});
		await turn("webglcontextlost", () => power.loseContext());
		painter.frame();
		await turn("webglcontextrestored", () => power.restoreContext());
		return colors(mask, [{ x: SIDE / 2, y: SIDE / 2 }])[0] as number[];
	},

	/** What the graphics card is asked for by a frame with many small pictures, of which one has moved. */
	calls(): Record<string, number> {
		const scene = new Scene();
		const all = SMALL.map(([name]) => scene.addChild(new Picture(`skin/${name}`)));
		director.run(scene);
		for (const x of [1, 2]) {
			oneOf(all).x = x;
			painter.frame();
		}
		const calls = { bindTexture: 0, drawElements: 0 };
		for (const name of ["bindTexture", "drawElements"] as const) gl[name] = () => calls[name]++;
		oneOf(all).x = 3;
		painter.frame();
		for (const name in calls) Reflect.deleteProperty(gl, name);
		return calls;
	},

	/** By how much two equal lines differ at most, of which one lies at the other end of their texture. */
	twins(): number {
		const lines = [1, 16, 1].map((times) => new Text("Illicit hills".repeat(times)));
		// Else they would be one.
		(lines[2] as Text).color = 0xfffffe;
		const [near, , far] = column(lines).boxes as [Uint8Array, Uint8Array, Uint8Array];
		return Math.max(...near.map((part, i) => Math.abs(part - (far[i] as number))));
	},

	/** Which part of its box's height a digit takes. */
	digit(): number {
		const glyphs = new Glyphs("33X50.png", "0");
		const { side, boxes } = column([glyphs]);
		const row = side * 2 * 4;
		const isLit = (_: unknown, i: number): boolean =>
			(boxes[0] as Uint8Array).subarray(i * row, (i + 1) * row).some((part, at) => at % 4 === 0 && part > 200);
		return (Array.from({ length: side }).filter(isLit).length * SIDE) / side / glyphs.height;
	},

	/** The middle of a box with an effect. */
	effect(ground: Ground, effect: Effect): number[] {
		const panel = box(ground);
		panel.effect = effect;
		return colors(panel, [{ x: SIDE / 2, y: SIDE / 2 }])[0] as number[];
	},

	/** A turned blue box cuts off a green one, further right, and that one a red one, further up. */
	clips(points: Point[]): number[][] {
		const [blue, green, red] = [box("blue"), box("green"), box("red")];
		blue.rotation = 45;
		blue.clips = true;
		blue.addChild(green).x = SIDE / 2;
		green.clips = true;
		green.addChild(red).y = SIDE / 2;
		return colors(blue, points);
	},
};
export type Page = typeof page;
Object.assign(globalThis, { page });
