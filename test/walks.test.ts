/** Players who tap whatever they see, are sent to other screens and lose their login at any moment. */

import { afterAll, beforeAll, expect, test } from "vitest";
import { director, log, type Node, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { settings } from "#net/settings";
import { exhibits } from "#ui/exhibits";
import { features } from "#ui/features";
import { SceneManager } from "#ui/framework/scene-manager";
import { enterGame } from "#ui/login/login-layer";
import { type Listening, listen } from "../server/listen";
import { answered, chooser, frames, inSight } from "./player";

/** `WALKS=2000 npx vitest run test/walks.test.ts` goes further. */
const WALKS = Number(process.env["WALKS"] ?? 100);
const STEPS = 20;
const ACCOUNTS = ["filled", "filled", "somebody", "beginner"];

await Promise.all(features.map((load) => load()));

let server: Listening;
beforeAll(async () => {
	server = await listen();
	settings.origin = server.url;
	DataManager.init();
	SceneManager.init();
});
afterAll(() => server.close());

/** Those of the uppermost pop-up, if there is one. */
function targets(): Node[] {
	const root = SceneManager.getTopLayer().children.at(-1) ?? (director.scene as Node);
	const found = inSight(root).filter((node) => node instanceof Widget && node.touchEnabled);
	return found.length > 0 ? found : [root];
}

async function logIn(uid: string): Promise<void> {
	SceneManager.showLogin(true);
	DataManager.onSwitchAccount();
	Object.assign(DataManager, { uid, serverUrl: server.url });
	enterGame();
	await answered();
}

test.each(Array.from({ length: WALKS }, (_, seed) => seed))(
	"walk %i meets no fault and no empty scene",
	async (seed) => {
		const anyOf = chooser(seed);
		const trail: string[] = [];
		log.clear();
		await logIn("filled");
		// Samples are made for the filled account; whoever logs in later gets around by taps.
		const start = anyOf(exhibits());
		trail.push(start.name);
		start.open();
		for (let step = 0; step < STEPS; step++) {
			frames(anyOf([0.02, 0.3, 0.3, 1]));
			const roll = anyOf(Array.from({ length: 30 }, (_, at) => at));
			if (roll === 0) await logIn(anyOf(ACCOUNTS));
			else if (roll === 1) SceneManager.showLogin(true);
			else {
				const target = anyOf(targets());
				const { x, y, width, height } = target.worldRect;
				trail.push(target.label);
				touches.tap(x + width / 2, y + height / 2);
			}
			if (roll % 4 > 0) await answered();
		}
		await answered();
		frames(1);
		const way = trail.join(" > ");
		expect(log.errors(), way).toEqual([]);
		expect(director.scene?.alive && director.scene.running, way).toBe(true);
		expect(inSight(director.scene as Node).length, way).toBeGreaterThan(10);
		if (SceneManager.isGame) expect(SceneManager.getCurLayer()?.running, way).toBe(true);
	},
);
