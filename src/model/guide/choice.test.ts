/*
 * Runs the choice of the next guide over a six-row table, with stubbed screens that act at once
 * and note what is played. The player's state and the list of played guides decide which row is
 * due, and where he stands and whether he has rested decide whether it may begin.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { switches } from "#cfg/switches";
import { DataManager } from "#model/data-manager";
import { layTable } from "../../../test/support/lay-table";
import { GuideManager } from "./guide-manager";

layTable("Guide", {
	30: { guideId: 30, guideLvRequire: "start", guideGuideRequire: 4 },
	9: { guideId: 9, guideLvRequire: 10, guideGuideRequire: 19 },
	3: { guideId: 3, guideLvRequire: 2, guideGuideRequire: "null" },
	19: { guideId: 19, guideLvRequire: 0, guideGuideRequire: 7 },
	40: { guideId: 40, guideLvRequire: 50, guidePlace: "MALL" },
	41: { guideId: 41, guideGuideRequire: 40, guidePlace: "MALL" },
});

let started: string[];
// Later tests replace `play` and set the login switch, so both are put back before each test.
beforeEach(() => {
	started = [];
	switches.SCRIPT_LOGIN = false;
	DataManager.roleBaseInfo.startFresh();
	Object.assign(GuideManager.screens, {
		whenScreenStands: (act: () => void) => act(),
		play: ({ guideId }: { guideId: string }) => started.push(guideId),
	});
});

// In the last case guide 7 makes 19 due; 19 counts as learnt, so it is only marked, and the
// repeated search then finds 9, which waited for it, ahead of 30.
test.each<[string, object, string[], string[], string[]]>([
	["from the start, whatever came before", { level: 1 }, [], ["30"], []],
	["the lowest id first", { level: 10 }, [], ["3"], []],
	["none twice", { level: 10 }, ["3"], ["9"], ["3"]],
	["a lesson that is learnt is only marked", { level: 2, nextfreesjtime: 5 }, [], ["30"], ["3"]],
	["a mark may be what an earlier guide waits for", { level: 1 }, ["7"], ["9"], ["7", "19"]],
])("the choice: %s", (_rule, player, played, chosen, marked) => {
	Object.assign(DataManager.roleBaseInfo, player);
	GuideManager.playedIdList.push(...played);
	GuideManager.checkPlayGuide();
	expect([started, GuideManager.playedIdList]).toEqual([chosen, marked]);
});

test.each<[string, keyof typeof LAYER_ID, boolean, string[], unknown]>([
	["one with a place fetches the player from the patrol", "FUBEN", true, [], ["40", false]],
	["from nowhere else", "PACKAGE", true, [], undefined],
	["and not at once", "FUBEN", false, [], undefined],
	["it begins where he is, if that is its place", "MALL", true, [], ["40", true]],
	["one that goes on there does so at once", "MALL", false, ["40"], ["41", true]],
	["and fetches nobody", "FUBEN", true, ["40"], undefined],
])("a place of its own: %s", (_rule, place, isRested, played, begun) => {
	DataManager.roleBaseInfo.level = 50;
	// With the other four rows played, only 40 and 41 are left to choose from.
	GuideManager.playedIdList.push("3", "9", "19", "30", ...played);
	if (isRested) GuideManager.endRest();
	else GuideManager.beginRest();
	const play = vi.fn();
	Object.assign(GuideManager.screens, { place: () => LAYER_ID[place], play });
	// Both entry points are tried. The stubbed `play` starts no running guide, so the second call
	// chooses afresh, and `undefined` means that neither began one.
	GuideManager.checkPlayGuide();
	GuideManager.checkWaiting();
	const [guide, isThere] = play.mock.lastCall ?? [];
	expect(guide && [guide.guideId, isThere]).toEqual(begun);
});

test("a client that logs in by itself gets no guide", () => {
	switches.SCRIPT_LOGIN = true;
	GuideManager.checkPlayGuide();
	expect(started).toEqual([]);
});
