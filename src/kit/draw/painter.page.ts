/** What painter.test.ts shows in a browser, and the colours that are seen then: red, green and blue, 0 to 255. */
import { director } from "../director";
import { files } from "../files";
import type { Point } from "../geometry";
import { type Effect, type Node, Scene } from "../node";
import type { Skin } from "../theme";
import { Panel } from "../widgets/panel";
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
};
export type Ground = keyof typeof skins;

files.use({ read: () => JSON.stringify({ skins }), list: () => [] });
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
		const color = new Uint8Array(4);
		gl.readPixels(x, y, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, color);
		return [...color.subarray(0, 3)];
	});
}

const page = {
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
