/** What scripts/shot.ts takes pictures of. The look pages need no game, and work while it does not. */
import { director, type Node, Scene, touches } from "#kit";
import { arriving } from "#kit/draw/textures";
import { openCanvas } from "#kit/draw/window";
import { loadLetters } from "#kit/web/letters";
import { loadPack } from "#kit/web/pack";
import { showLook } from "../look";
import { requests } from "./requests";
import { LOOKS, type Stage } from "./stage";

const FRAME = 1 / 60;

await Promise.all([loadPack("/pack.json"), loadLetters()]);
const painter = await openCanvas(document.body);

/** Lets time of the game pass, in which the server's answers and the pictures can arrive. */
async function pass(seconds: number): Promise<void> {
	const frames = Math.max(1, Math.round(seconds / FRAME));
	for (let frame = 1; frame <= frames; frame++) {
		director.step(FRAME);
		// Painting is slow without a graphics card, and begins to load what it lacks.
		if (frame === Math.max(1, frames - 30) || frame === frames) painter.frame();
		if (frame % 15 === 0 || frame === frames)
			do await new Promise((done) => setTimeout(done, frames - frame < 60 ? 15 : 0));
			while (requests.waiting > 0);
	}
	await Promise.all(arriving);
	painter.frame();
	await new Promise(requestAnimationFrame);
}

function look(name: string): void {
	const scene = new Scene();
	scene.addChild(showLook(name));
	director.run(scene);
}

type Game = typeof import("./game");
let game: Promise<Game> | null = null;
async function start(): Promise<Game> {
	const loaded = await import("./game");
	await loaded.logIn(new URLSearchParams(location.search).get("uid") ?? "", () => pass(2));
	return loaded;
}
function playing(): Promise<Game> {
	game ??= start();
	return game;
}

const stage: Stage = {
	names: async () => [...(await playing()).names(), ...LOOKS],
	async open(name) {
		if (LOOKS.includes(name)) look(name);
		else if (!(await playing()).open(name)) return false;
		return true;
	},
	pass,
	tap(name) {
		const named = (director.scene as Node).inSight.filter((node) => node.name === name);
		const boxes = named.map((node) => node.worldRect).filter(({ x, y }) => x > -50 && x < director.width && y > -50);
		// Of the rows of a list, the uppermost.
		const box = boxes.reverse().sort((one, other) => other.y - one.y)[0];
		if (box) touches.tap(box.x + box.width / 2, box.y + box.height / 2);
		return box !== undefined;
	},
};
Object.assign(globalThis, { stage });
