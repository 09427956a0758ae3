import { beforeEach, expect, test } from "vitest";
import { switches } from "#cfg/switches";
import { DataManager } from "#model/data-manager";
import { layTable } from "../../../test/support/lay-table";
import { GuideManager } from "./guide-manager";

layTable("Guide", {
	30: { guideId: 30, guideLvRequire: "start", guideGuideRequire: 4 },
	9: { guideId: 9, guideLvRequire: 10, guideGuideRequire: 19 },
	3: { guideId: 3, guideLvRequire: 2, guideGuideRequire: "null" },
	19: { guideId: 19, guideLvRequire: 0, guideGuideRequire: 7 },
});

let started: string[];
beforeEach(() => {
	started = [];
	switches.SCRIPT_LOGIN = false;
	DataManager.roleBaseInfo.startFresh();
	Object.assign(GuideManager.screens, {
		whenScreenStands: (act: () => void) => act(),
		play: ({ guideId }: { guideId: string }) => started.push(guideId),
	});
});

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

test("a client that logs in by itself gets no guide", () => {
	switches.SCRIPT_LOGIN = true;
	GuideManager.checkPlayGuide();
	expect(started).toEqual([]);
});
