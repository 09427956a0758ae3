/*
 * Tries the list of challenge modes: which tiles are locked at a level, which have a dot, where a
 * tap leads, and whether the tile a guide points at can be seen. The first two tests walk in by
 * `visit` and change the player's level or goods while he is at the bag, so that the list is
 * entered anew. The last one puts a bare layer on the scene under a pretended guide. The window is
 * shared by all tests and is therefore set back after each.
 */
import { afterEach, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { director, find, Node, ScrollView } from "#kit";
import { GuideManager, type GuideOverlay } from "#model/guide/guide-manager";
import { TAB_BAR, TOP_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { ChallengeListLayer } from "#ui/trials/challenge-list-layer";
import { has, press, screen, sent, shows, texts, told, visit } from "./support/newcomer";
import { dotted, frames } from "./support/player";

const standIn = (height: number): void => {
	director.reshape(720, height);
	director.refit();
};
const tile = (tag: number): Node => find(screen(), `img_ditu_${tag}`, Node);
const locked = (): number[] => [1, 2, 3, 4, 5, 6, 7, 8, 9, 10].filter((tag) => shows(tile(tag), "img_dasuotou"));

afterEach(() => standIn(1280));

test("a locked tile tells its level and has no dot; an open one leads to its mode", async () => {
	await has("", { level: 9 });
	await visit(LAYER_ID.CHALLENGELIST);
	expect([locked().length, dotted(screen()), texts(tile(4))]).toEqual([10, [], ["Arena", "Opens at level 10"]]);
	await press(screen(), "img_ditu_4");
	expect([told(), SceneManager.getCurLayerId(), sent()]).toEqual(["Opens at level 10", LAYER_ID.CHALLENGELIST, []]);

	await visit(LAYER_ID.PACKAGE);
	await has("", { level: 14 });
	await visit(LAYER_ID.CHALLENGELIST);
	// Level 14 opens tiles 1, 2 and 4, but 2 has nothing to do and so no dot.
	expect([locked(), dotted(screen()).sort()]).toEqual([
		[3, 5, 6, 7, 8, 9, 10],
		["img_ditu_1", "img_ditu_4"],
	]);
	await press(screen(), "img_ditu_4");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.JUNBEIJINGSAI);
});

test("a full set of fragments shows the way to compose them", async () => {
	await visit(LAYER_ID.CHALLENGELIST);
	expect(shows(screen(), "img_tzlb2_2")).toBe(false);
	await visit(LAYER_ID.PACKAGE);
	await has("18,400041,1;18,400042,1;18,400043,1;");
	await visit(LAYER_ID.CHALLENGELIST);
	await press(screen(), "img_tzlb2_2");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.SNATCHTREASURE);
});

test.each([960, 1280, 1600])("in a window of %i the tile at which a guide points is held in view", (windowHeight) => {
	standIn(windowHeight);
	const { ARENA_BTN, WUSHUANG_BTN, ROB_BTN, DAILY_DUPLICATE } = GUIDE_BTN_NAME;
	for (const targetName of [ARENA_BTN, WUSHUANG_BTN, ROB_BTN, DAILY_DUPLICATE]) {
		// Must be in place before the layer is made, which looks for a running guide. Only the
		// target's name is filled in.
		vi.spyOn(GuideManager, "running").mockReturnValue({ targetName } as GuideOverlay);
		const hub = (director.scene as Node).addChild(new ChallengeListLayer());
		frames(0.5);
		const { x, y, height: tall } = (GuideManager.getTarget(targetName) as Node).worldRect;
		// y counts from the bottom: the tile has to stand above the tab bar and end below the top
		// bar.
		const isInView = x >= 0 && y >= TAB_BAR && y + tall <= windowHeight - TOP_BAR;
		expect([targetName, isInView, find(hub, "slv_baoquan", ScrollView).scrollEnabled]).toEqual([
			targetName,
			true,
			false,
		]);
		// Gone before the next round, so that the next target is not looked up in this list.
		hub.remove();
	}
});
