/*
 * Plays dialogues and chapter cards on the top layer of the scene manager, with time moved by
 * hand. `frames` lets seconds pass, `touches` stands for the finger, and `inSight` and `find` read
 * what the layer shows. What has been played is kept in lists that outlive a test, so these, the
 * layer and the callback `over` are reset before each one. The tests then check both what is seen
 * and how often `over` was called.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { switches } from "#cfg/switches";
import { director, find, type Node, Scene, Text, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { City } from "#model/record/campaign-records";
import { playedLists } from "#model/record/played-lists";
import { ScriptBattleManager } from "#model/story/script-battle-manager";
import { type Story, StoryManager } from "#model/story/story-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import "#ui/story/index";
import { layTable } from "./support/lay-table";
import { frames, inSight } from "./support/player";

// Whole-number keys are walked in rising order however they are written, so 12 comes before 15.
layTable("Dialogue", {
	15: { ID: 15, requirementType: 2, requirementAttribute: 101 },
	12: { ID: 12, requirementType: 2, requirementAttribute: 101 },
	20: { ID: 20, requirementType: 6, requirementAttribute: "101;2" },
	21: { ID: 21, requirementType: 5, requirementAttribute: 101 },
});

const host = SceneManager.getTopLayer();
const over = vi.fn();
/**
 * The time passes first and the tap follows, so `seconds` is the wait since the last step.
 */
const tapAfter = (seconds: number): void => {
	frames(seconds);
	touches.tap(360, 300);
};
const texts = (name: string): string[] =>
	inSight(host).flatMap((node) => (node instanceof Text && node.name === name ? node.text : []));
const tell = (dialogue: string): void => host.showGameStoryInfo({ ID: "7", dialogue } as Story, over);

beforeEach(() => {
	over.mockReset();
	switches.SCRIPT_LOGIN = false;
	// Emptied in place, because others hold the same arrays.
	for (const list of Object.values(playedLists)) list.length = 0;
	host.removeChildren();
	director.run(new Scene());
	director.scene?.addChild(host);
	DataManager.roleBaseInfo.rolename = "Lady Sun";
});

test("an occasion has its first story, once; a scripted fight tells whether it was fought", () => {
	const { getBattleBeginStory, getWaveEndStory, getWaveBeginStory } = StoryManager;
	const found = [getBattleBeginStory("101"), getWaveEndStory(101, 2)];
	expect(found.map((story) => story?.ID)).toEqual(["12", "20"]);
	StoryManager.playedIdList.push("12");
	// Once 12 is played its occasion is over: 15 does not follow. Wave 1 finds nothing because 20
	// asks for wave 2.
	expect([getBattleBeginStory(101), getWaveEndStory(101, 1), getWaveBeginStory(101, 1)]).toEqual([null, null, null]);
	switches.SCRIPT_LOGIN = true;
	expect(getWaveEndStory(101, 2)).toBeNull();

	ScriptBattleManager.playedIdList.push("1101");
	expect([1, 101, 102].map(ScriptBattleManager.getScriptBattleForId)).toMatchObject([{ id: "1" }, false, null]);
});

test("lines come by a tap, not too soon, or by themselves; the last one waits, and the end is told once", () => {
	tell("1;99;3;2;0;4");
	// A tap at 0.7 seconds is too soon, and only the first speaker stands there.
	tapAfter(0.7);
	expect(texts("lb_speaker")).toEqual(["Liu Bei"]);
	tapAfter(0.5);
	frames(9);
	expect(texts("lb_speaker")).toEqual(["Liu Bei", "Lady Sun", "Zhang Fei"]);
	// Starts the next story from within the end of this one. The single call and the lone line at
	// the end show that the two don't mix.
	over.mockImplementationOnce(() => tell("1"));
	for (const wait of [0, 0.6, 0.3]) tapAfter(wait);
	expect(over).not.toHaveBeenCalled();
	frames(3);
	expect([over.mock.calls.length, StoryManager.playedIdList, texts("lb_speaker")]).toEqual([1, ["7"], ["Liu Bei"]]);
});

test("a drag scrolls the lines and skips none; a reward ends the story", () => {
	tell("1;2;3;2;4;1");
	frames(10.2);
	const newest = inSight(host).findLast(({ name }) => name === "lb_line") as Node;
	const { y } = newest.worldRect;
	// The finger goes down by 50 and the newest line with it; there are still four lines, so the
	// drag did not count as a tap.
	touches.began(0, 360, 100);
	touches.moved(0, 360, 150);
	touches.ended(0, 360, 150);
	expect([Math.round(newest.worldRect.y - y), texts("lb_line").length]).toEqual([50, 4]);
	frames(12);
	expect([texts("lb_line").length, texts("lb_name")]).toEqual([5, ["Break Stone ×10"]]);
});

test("a chapter's cards show once each, the last only when it is cleared, and stay until all is written", () => {
	const show = (isBegin: boolean): boolean => host.opens(() => host.showGameChapterInfo(1, over, isBegin));
	expect([show(false), show(true)]).toEqual([false, true]);
	tapAfter(1.1);
	expect(find(host, "lb_begin_title", Text).text).toBe("I. Ye");
	tapAfter(6);
	// A card that is refused calls `over` at once. So there are three calls: the refused end card,
	// the opening card when it closed, and this repeat.
	expect([show(true), over.mock.calls.length]).toEqual([false, 3]);

	DataManager.roleBaseInfo.cityList = [Object.assign(new City(), { Id: 1, isCross: 1 })];
	expect(show(false)).toBe(true);
	// Runs until the text is whole; the tap 0.2 seconds later must not close the card yet.
	while (!find(host, "lb_end_text", Text).text.endsWith("an army.")) frames(0.1);
	tapAfter(0.2);
	expect(over).toHaveBeenCalledTimes(3);
	tapAfter(1);
	// Read from left to right: the count of 4 is taken before the last `show` adds a call of its
	// own.
	expect([over.mock.calls.length, host.gameChapterStoryLayer, show(false)]).toEqual([4, null, false]);
});
