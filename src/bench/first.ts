/** The pictures of the client's first scene and a line of text, shown with PixiJS alone: what the client's start is measured against. */
import face from "@fontsource/alegreya-sans/files/alegreya-sans-latin-500-normal.woff2";
// biome-ignore lint/style/noRestrictedImports: this is what the kit is measured against
import { Container, Sprite, Text, Texture, WebGLRenderer } from "pixi.js";
import { FIRST_PICTURES } from "../first-files";

const WIDTH = 720;
const HEIGHT = 1280;

async function picture(path: string): Promise<Sprite> {
	const bytes = await (await fetch(path)).blob();
	return new Sprite(Texture.from(await createImageBitmap(bytes, { premultiplyAlpha: "premultiply" })));
}

async function letters(): Promise<void> {
	document.fonts.add(await new FontFace("letters", `url(${face})`).load());
}

const renderer = new WebGLRenderer();
const resolution = (window.innerWidth / WIDTH) * window.devicePixelRatio;
const [pictures] = await Promise.all([
	Promise.all(FIRST_PICTURES.map(picture)),
	letters(),
	renderer.init({ width: WIDTH, height: HEIGHT, resolution, antialias: true }),
]);
document.body.append(renderer.canvas);
renderer.canvas.style.width = `${window.innerWidth}px`;
const stage = new Container();
stage.addChild(...pictures);
stage.addChild(
	new Text({ text: "Checking for updates ...", style: { fontFamily: "letters", fontSize: 24, fill: "#fff" } }),
);
renderer.render(stage);
dispatchEvent(new CustomEvent("running"));
