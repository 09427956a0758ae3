/** What nothing opens still works. */
import { expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Armature } from "#kit";
import { exhibits } from "#ui/exhibits";
import { AdventureItem } from "#ui/idle/older/adventure-item";
import { sampleRoad } from "#ui/idle/samples";
import { has, host, press, requestsOf, shownIn, told, visit } from "./support/newcomer";
import { frames } from "./support/player";

test("the shop list offers the awakening shop once heroes can awaken, and leads there", async () => {
	await visit(LAYER_ID.MAIN);
	host.showTopShopListLayer();
	expect(host.byName("btn_zjm_juexing")).toBeFalsy();
	await has("", { level: 50 });
	// The list is opened anew after the level has changed, and has to offer the button this time.
	host.showTopShopListLayer();
	frames(0.5);
	await press(host, "btn_zjm_juexing");
	expect([host.shopListLayer, requestsOf(2031).at(-1)]).toEqual([null, expect.objectContaining({ type: 2 })]);
});

test("a lane's chest says that it is empty, or shows what waits in it", async () => {
	// With no coins, no experience and no rewards the chest can still be tapped, but answers with
	// a tip instead of the reward layer.
	const lane = host.addChild(
		new AdventureItem({ ...sampleRoad(), guajicoin: 0, guajiexp: 0, eventrewardy: "" }, { EventEndCallback: vi.fn() }),
	);
	lane.y = 400;
	lane.box.offer();
	await press(lane, "img_gjgj3_baoxiang");
	expect(told()).toBe(STRID.XZSKD);
	// The same lane gets new contents, so the chest has to go by the current road and not by the
	// one it was built with.
	lane.updateRoadInfo(sampleRoad());
	lane.box.offer();
	await press(lane, "img_gjgj3_baoxiang");
	expect(host.roadRewardLayer).not.toBeNull();
});

test("a squad's soldiers serve the next squad", () => {
	const squads = exhibits().find(({ name }) => name === "FightHead2");
	const muster = (): Set<unknown> => {
		squads?.open();
		// The soldiers are noted before closing, while they are still on the stage. The set holds
		// the objects themselves, so the check below proves that the very same ones come back, not
		// equal new ones.
		const soldiers = new Set(shownIn(host).filter((node) => node instanceof Armature && node.retained));
		squads?.close();
		return soldiers;
	};
	const [first, second] = [muster(), muster()];
	// The size is checked too, as two empty squads would pass the comparison.
	expect([first.size > 0, [...second].every((soldier) => first.has(soldier))]).toEqual([true, true]);
});
