/*
 * Loads the worker module into the test with its browser globals stubbed, sends it three orders in
 * a row and records each answer it posts. An answer counts as alone only if no other was posted
 * since the last timer ran.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Answer, Order } from "./picture-files";

vi.mock("./picture-file", () => ({ readPicture: async () => null }));

afterEach(() => void vi.unstubAllGlobals());

test("pictures that are ready together are handed over in a task each", async () => {
	const handedOver: [id: number, isAlone: boolean][] = [];
	let isAlone = true;
	let order = (_event: { data: Order }): void => {};
	vi.stubGlobal("ImageBitmap", class {});
	vi.stubGlobal("ImageData", class {});
	vi.stubGlobal("createImageBitmap", async () => null);
	vi.stubGlobal("postMessage", ([id]: Answer) => {
		handedOver.push([id, isAlone]);
		isAlone = false;
		// Set before the worker's own timer, this one runs first, so the flag is true again when
		// the next answer goes out.
		setTimeout(() => {
			isAlone = true;
		});
	});
	vi.stubGlobal("addEventListener", (_name: string, hear: typeof order) => {
		order = hear;
	});
	// Loading the module already makes the sample and registers the listener, so the stubs must
	// stand before it.
	await import("./picture-files.worker");
	for (const id of [1, 2, 3]) order({ data: [id, "any.webp"] });
	const all = [0, 1, 2, 3].map((id) => [id, true]);
	await expect.poll(() => handedOver).toEqual(all);
});
