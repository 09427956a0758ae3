/** What scripts/shot.ts takes pictures of. The look pages need no game, and work while it does not. */
import { director, Scene } from "#kit";
import { openCanvas } from "#kit/draw/window";
import { loadLetters } from "#kit/web/letters";
import { loadPack } from "#kit/web/pack";
import { showLook } from "../look";
import { requests } from "./requests";
import { LOOKS, type Stage } from "./stage";

const FRAME = 1 / 60;

await Promise.all([loadPack("/pack.json"), loadLetters()]);
const painter = await openCanvas(document.body);

/** Two seconds of the game, in which the server's answers and the pictures have time to arrive. */
async function aWhile(): Promise<void> {
	for (let part = 0; part < 8; part++) {
		for (let frame = 0; frame < 15; frame++) director.step(FRAME);
		// Painting is slow without a graphics card, and begins to load what it lacks.
		if (part % 4 === 3) painter.frame();
		do await new Promise((done) => setTimeout(done, 15));
		while (requests.waiting > 0);
	}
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
	loaded.logIn();
	await aWhile();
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
		await aWhile();
		return true;
	},
};
Object.assign(globalThis, { stage });
