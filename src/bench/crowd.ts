/** One scene, built twice: by the kit, and with PixiJS alone as one would write it who knows PixiJS well. */
// biome-ignore lint/style/noRestrictedImports: this is what the kit is measured against
import * as pixi from "pixi.js";
import { Button, director, Node, Picture, Scene, TEXT_FACE, Text } from "#kit";
import { penOf } from "#kit/draw/canvas";
import type { Painter } from "#kit/draw/painter";
import { pictureOf } from "#kit/draw/textures";

const SPRITES = 2000;
const TEXTS = 300;
const BUTTONS = 40;
const ICONS = ["gold", "yuanbao", "tili", "exp"].map((name) => `res/img/icon/${name}.png`);
const GROUND = "skin/button-main";
const SIDE = 48;
const WIDTH = 720;
const HEIGHT = 1280;

const iconOf = (i: number): string => ICONS[i % ICONS.length] as string;
/**
 * Sprites swing about the middle of the stage, and the remainder keeps the centre of each within
 * it: sprite 359 goes from 1 to 719 of 720, while sprites 0 and 360 have no sideways swing at all.
 */
const wayX = (i: number, time: number): number => WIDTH / 2 + Math.sin(time + i) * (i % 360);
const wayY = (i: number, time: number): number => HEIGHT / 2 + Math.cos(time * 0.7 + i * 2) * (i % 640);
/**
 * Degrees, wrapped at a full turn: sprite 5 at time 10 stands at 405 % 360 = 45.
 */
const turn = (i: number, time: number): number => (time * 40 + i) % 360;
/**
 * Ten to a row, so the last text, number 299, lands at 690, 1180.
 */
const textPlace = (i: number): [number, number] => [60 + (i % 10) * 70, 20 + Math.floor(i / 10) * 40];
const buttonPlace = (i: number): [number, number] => [90 + (i % 4) * 180, 60 + Math.floor(i / 4) * 120];

/** Draws one frame of the scene at this time. */
export type Frame = (time: number) => void;

/**
 * Builds everything once and hands back the function that draws a frame. Places and turns come
 * from the functions above, which byPixi uses as well; a change made in only one of the two
 * builders would make the comparison unequal.
 */
export function byKit(painter: Painter): Frame {
	const scene = new Scene();
	const sprites = Array.from({ length: SPRITES }, (_, i) => {
		const sprite = new Picture(iconOf(i));
		sprite.stretch(SIDE, SIDE);
		return scene.addChild(sprite);
	});
	for (let i = 0; i < TEXTS; i++) {
		const text = scene.addChild(new Text(`No. ${i}`, 20));
		text.position = at(textPlace(i));
	}
	for (let i = 0; i < BUTTONS; i++) {
		const button = scene.addChild(new Button());
		button.ground = GROUND;
		button.size = { width: 150, height: 64 };
		button.position = at(buttonPlace(i));
		const caption = button.addChild(new Text(`Buy ${i}`, 26));
		// Half of 150 by 64, the middle of the button.
		caption.position = { x: 75, y: 32 };
	}
	director.run(scene);
	let time = 0;
	// One node moves all the sprites, reading the time that the returned function has stored. The
	// time must therefore be set before the director steps, or the sprites would lag a frame
	// behind.
	class Mover extends Node {
		protected override update(): void {
			for (let i = 0; i < SPRITES; i++) {
				const sprite = sprites[i] as Picture;
				sprite.x = wayX(i, time);
				sprite.y = wayY(i, time);
				sprite.rotation = turn(i, time);
			}
		}
	}
	scene.addChild(new Mover()).updating = true;
	return (now) => {
		time = now;
		director.step(1 / 60);
		painter.frame();
	};
}

const at = ([x, y]: [number, number]): { x: number; y: number } => ({ x, y });

async function textureOf(path: string): Promise<pixi.Texture> {
	const { width, height, sharpness, ...picture } = pictureOf(path);
	const pixels = await picture.pixels;
	// Pixels come either as a finished bitmap, which becomes a texture at once, or as a function
	// that still has to draw them on a canvas.
	if (typeof pixels !== "function") return pixi.Texture.from(pixels as ImageBitmap);
	// The canvas is larger by the sharpness, and the scaled pen lets the drawing keep its own
	// units. The resolution given below divides it back: 100 wide at sharpness 2 is 200 pixels,
	// yet the texture measures 100.
	const pen = penOf(width * sharpness, height * sharpness);
	pen.scale(sharpness, sharpness);
	pixels(pen);
	return new pixi.Texture({ source: new pixi.ImageSource({ resource: pen.canvas, resolution: sharpness }) });
}

/** What stands still is a render group of its own, so that it is not packed again with what moves. */
export async function byPixi(resolution: number): Promise<Frame> {
	const renderer = new pixi.WebGLRenderer();
	await renderer.init({ width: WIDTH, height: HEIGHT, resolution, antialias: true });
	document.body.append(renderer.canvas);
	const stage = new pixi.Container();
	// Added before the still things, so that sprites lie beneath texts and buttons, the order in
	// which byKit adds them.
	const crowd = stage.addChild(new pixi.Container());
	const still = stage.addChild(new pixi.Container({ isRenderGroup: true }));
	// Loaded once and shared by all sprites. The results keep the order of ICONS, so the remainder
	// below picks the same icon as iconOf.
	const textures = await Promise.all(ICONS.map(textureOf));
	const sprites = Array.from({ length: SPRITES }, (_, i) => {
		const sprite = new pixi.Sprite({
			texture: textures[i % ICONS.length] as pixi.Texture,
			anchor: 0.5,
			width: SIDE,
			height: SIDE,
		});
		return crowd.addChild(sprite);
	});
	const style = (fontSize: number): Partial<pixi.TextStyle> => ({ fontFamily: TEXT_FACE, fontSize, fill: "#ffffff" });
	for (let i = 0; i < TEXTS; i++) {
		// Bitmap letters come from a shared atlas, so the texts need no texture each.
		const text = still.addChild(new pixi.BitmapText({ text: `No. ${i}`, style: style(20), anchor: 0.5 }));
		text.position.set(...textPlace(i));
	}
	const ground = pictureOf(GROUND);
	const texture = await textureOf(GROUND);
	// How far the unstretched border reaches in from each edge; only what lies between grows to
	// the button's size.
	const cut = ground.insets + ground.margin;
	const slices = { texture, leftWidth: cut, rightWidth: cut, topHeight: cut, bottomHeight: cut };
	for (let i = 0; i < BUTTONS; i++) {
		const button = still.addChild(new pixi.Container());
		button.position.set(...buttonPlace(i));
		button.addChild(new pixi.NineSliceSprite({ ...slices, width: 150, height: 64, anchor: 0.5 }));
		button.addChild(new pixi.BitmapText({ text: `Buy ${i}`, style: style(26), anchor: 0.5 }));
	}
	return (time) => {
		for (let i = 0; i < SPRITES; i++) {
			const sprite = sprites[i] as pixi.Sprite;
			sprite.position.set(wayX(i, time), wayY(i, time));
			// PixiJS counts `angle` in degrees but `rotation` in radians, and turn gives degrees.
			sprite.angle = turn(i, time);
		}
		renderer.render(stage);
	};
}
