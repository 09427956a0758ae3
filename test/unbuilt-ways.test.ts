/** A way that leads to something this client does not have says so, and offers no button. */
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { STRID } from "#cfg/texts";
import { director, log, type Node, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { emptyStage, exhibits } from "#ui/exhibits";
import "#ui/features.gen";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import type { Listening } from "../server/listen";
import { answered, frames, inSight, logIn } from "./support/player";

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
});
afterAll(() => server.close());
afterEach(() => vi.restoreAllMocks());

const host = SceneManager.getTopLayer();
/**
 * Gives back a function, so the exhibit is looked up when the test runs, after the login, and not
 * when the table is made. An unknown name opens nothing and raises no error.
 */
const exhibit = (name: string) => () =>
	exhibits()
		.find((one) => one.name === name)
		?.open();

test.each<[string, () => unknown]>([
	["the ways to a thing", exhibit("PathDetailIndependent")],
	["an empty list", () => host.addChild(new NothingToShow()).reloadData(NothingToShow.TYPE.TANKCHIP)],
	["the daily tasks", exhibit("TASKDAILY")],
	["the quest book", exhibit("TaskMainLayer:book")],
	["the bag", exhibit("PACKAGE")],
])("%s", async (_where, open) => {
	const look = async (isBuilt: boolean) => {
		// Answers for all ways alike, and must be set before the screen opens.
		vi.spyOn(GoToAnywhere, "isBuilt").mockReturnValue(isBuilt);
		emptyStage();
		open();
		await answered();
		frames(1);
		const nodes = inSight(director.scene as Node);
		return {
			buttons: nodes.filter(({ name }) => name.startsWith("btn_")).length,
			closed: nodes.filter((node) => node instanceof Text && node.text === STRID.GNWKQ).length,
		};
	};
	const [built, unbuilt] = [await look(true), await look(false)];
	// Each way that is closed has its words where the button was. With 5 buttons when built and 2
	// ways closed, 3 buttons must be left.
	expect([built.closed, unbuilt.closed > 0, built.buttons - unbuilt.buttons]).toEqual([0, true, unbuilt.closed]);
});

test("no jump that counts as built ends in the tip that it is not", async () => {
	// Here isBuilt is the real one again, restored after each test above.
	for (const { id } of DataManager.getBaseJumpById.all().filter(({ id }) => GoToAnywhere.isBuilt(id))) {
		emptyStage();
		log.clear();
		GoToAnywhere.go(id);
		expect(
			log.lines.filter(({ text }) => /^not built yet: (screen|show)/.test(text)),
			id,
		).toEqual([]);
		// Late answers are awaited, or what they log would be counted against the next jump. The
		// id given to `expect` names the way that fails.
		await answered();
	}
});
