/** Opens and closes everything that any feature registers, as often as a player might: twice. */
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { director, log, type Node } from "#kit";
import { ticking } from "#kit/frame";
import { emptyStage, exhibits } from "#ui/exhibits";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Listening } from "../server/listen";
import { answered, frames, logIn } from "./support/player";

/** Longer than any tip stands. */
const A_WHILE = 2;

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
	emptyStage();
	await answered();
	frames(A_WHILE);
});
afterAll(() => server.close());
beforeEach(() => log.clear());

/** What a visit must leave as it was: the nodes on the scene, and those that have something to do. */
function census(): { nodes: number; busy: string[] } {
	const count = (node: Node): number => node.children.reduce((sum, child) => sum + count(child), 1);
	const busy = [...ticking].map((one) => `${(one as Node).label}: ${(one as Node).busy}`).sort();
	return { nodes: count(director.scene as Node), busy };
}

async function visit({ open, close }: ReturnType<typeof exhibits>[number]): Promise<void> {
	open();
	await answered();
	frames(A_WHILE);
	close();
	await answered();
	// The idle screen goes on out of sight and never stands still: its own test counts its nodes.
	SceneManager.layers[LAYER_ID.FUBEN]?.destroy();
	frames(A_WHILE);
}

const named = exhibits().map((one) => [one.name, one] as const);
test.each(named)("%s opens and closes without a trace", async (_name, one) => {
	const before = census();
	await visit(one);
	await visit(one);
	expect(log.errors()).toEqual([]);
	expect(log.lines.filter(({ text }) => text.startsWith("no particles"))).toEqual([]);
	expect(census()).toEqual(before);
});
