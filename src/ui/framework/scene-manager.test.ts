/*
 * Drives the `SceneManager` singleton through screen switches, scene changes, pop-ups and the
 * one-second timer, moving time by hand with `director.step`. Before each test a new game scene on
 * the idle screen resets the current id and the way back. Registered screens, kept screens and the
 * pop-up host live on from test to test, so a test that redefines a screen does so for the later
 * ones too. Screen tests walk through ids, then compare the current screen, the stack and which
 * nodes are still valid. The timer tests also replace the system clock.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { director, isValid, log, Node, Scene, spareTime } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { MSG_resume } from "#msg/resume";
import { Refresh } from "./refresh";
import { SceneManager } from "./scene-manager";
import { defineScreen } from "./screens";
import { definePairs, type PairsOf, pair } from "./top-layer";

/**
 * An id that nobody has registered gets an empty `Node` from `buildScreen`, which is enough where
 * a test compares ids and stacks.
 */
const { FUBEN, PACKAGE, RECYCLEBIN, SMELT, TANKLIST, DICE, TASKDAILY, MALL, CHOOSERIVAL, UNIFORM } = LAYER_ID;

class Plain extends Node {
	/**
	 * Tells a kept node that entered again (2) from one that was built anew (1).
	 */
	entries = 0;
	protected override onEnter(): void {
		this.entries++;
	}
}
defineScreen(PACKAGE, Plain);
// The same class under two ids, so that `retained` alone makes the difference between the two
// screens.
defineScreen(MALL, Plain, { retained: true });

/** The ids of screens, one after the other; 0 goes back. */
function walk(...steps: number[]): void {
	for (const id of steps) {
		if (id === 0) SceneManager.showLastLayer();
		else SceneManager.showLayer(id);
	}
}

beforeEach(() => {
	log.clear();
	// Without an argument this also empties `layerStack` and shows FUBEN. It leaves `isFight` and
	// the kept screens as they are.
	SceneManager.showScene();
	// Longer than the fade of 0.2 seconds, so the former scene is out of the way before a test
	// begins.
	director.step(1);
});

describe("the way back", () => {
	// Each walk starts on FUBEN with an empty stack, and a step forward pushes the screen it
	// leaves. Six steps push FUBEN, PACKAGE, SMELT, DICE, TANKLIST and TASKDAILY; the sixth push
	// exceeds the limit of five and drops FUBEN, the oldest.
	test.each<[string, number[], number[]]>([
		["nothing to go back to leads to the idle screen", [PACKAGE, 0, 0], []],
		["the current screen is asked for again", [PACKAGE, PACKAGE], [FUBEN]],
		["there and back and there again", [PACKAGE, SMELT, PACKAGE], [FUBEN, PACKAGE, SMELT]],
		[
			"five screens are kept",
			[PACKAGE, SMELT, DICE, TANKLIST, TASKDAILY, UNIFORM],
			[PACKAGE, SMELT, DICE, TANKLIST, TASKDAILY],
		],
		["some are never returned to", [PACKAGE, CHOOSERIVAL, SMELT], [FUBEN, PACKAGE]],
		["going back leaves no trace", [PACKAGE, SMELT, DICE, 0], [FUBEN, PACKAGE]],
	])("%s", (_, steps, stack) => {
		walk(...steps);
		expect(SceneManager.layerStack).toEqual(stack);
	});

	test("six times back from the sixth screen ends on the idle one", () => {
		walk(PACKAGE, SMELT, DICE, TANKLIST, TASKDAILY, UNIFORM);
		// The stack holds five ids without FUBEN. Five steps back use them up, and the sixth finds
		// it empty and falls back to FUBEN.
		const seen = [TASKDAILY, TANKLIST, DICE, SMELT, PACKAGE, FUBEN].map((id) => {
			walk(0);
			return [id, SceneManager.getCurLayerId(), SceneManager.isLastLayer];
		});
		expect(seen).toEqual(seen.map(([id]) => [id, id, true]));
		walk(PACKAGE);
		expect(SceneManager.isLastLayer).toBe(false);
	});
});

describe("screens", () => {
	test("a kept one comes back as it was, another is built anew, the idle one is never taken off", () => {
		const idle = SceneManager.getCurLayer() as Node;
		walk(PACKAGE);
		const bag = SceneManager.getCurLayer() as Node;
		// The idle screen is moved out of sight instead of being removed, so it keeps running
		// while another screen covers it.
		expect([idle.running, idle.visible]).toEqual([true, false]);
		walk(MALL);
		const mall = SceneManager.getCurLayer() as Plain;
		walk(PACKAGE, MALL, FUBEN);
		// `bag` has ended as soon as MALL replaced it, with no frame in between. `mall` entered
		// twice and stays alive although FUBEN is now shown.
		expect([isValid(bag), mall.entries, mall.alive]).toEqual([false, 2, true]);
		expect([SceneManager.getCurLayer(), idle.visible, idle.y]).toEqual([idle, true, 0]);
	});

	test("a kept one goes on with its timers when the player comes back, even from a fight", () => {
		walk(MALL);
		const unlock = vi.fn();
		SceneManager.getCurLayer()?.scheduleOnce(unlock, 2);
		// Uses up one of the two seconds; the other has to survive both the removal and the fight.
		director.step(1);
		walk(PACKAGE);
		SceneManager.showFight();
		director.step(5);
		expect(unlock).not.toHaveBeenCalled();
		SceneManager.BackGameScene(MALL);
		// The first step lets the 0.01-second callback of `BackGameScene` show MALL, the second
		// covers the second that is left on its timer.
		for (const seconds of [0.3, 1]) director.step(seconds);
		expect(unlock).toHaveBeenCalledOnce();
	});

	test("a kept one outlives a new login of the same account, and ends when another enters the game", () => {
		walk(MALL);
		const mall = SceneManager.getCurLayer();
		const outlives = (uid: string): boolean => {
			SceneManager.showLogin();
			// Set between login and scene, because `showScene` is where the account is compared
			// with the owner of the kept screens.
			DataManager.uid = uid;
			SceneManager.showScene();
			return isValid(mall);
		};
		// The present uid is read before the first `showLogin`, so the first round is the same
		// account again.
		expect([DataManager.uid, "another"].map(outlives)).toEqual([true, false]);
	});

	test("one that fails while it is built is told, and the player can go on", () => {
		defineScreen(
			RECYCLEBIN,
			class extends Node {
				constructor() {
					super();
					throw new Error("no table");
				}
			},
		);
		walk(RECYCLEBIN);
		// 13 is the id of RECYCLEBIN, which `showLayer` puts into the message.
		expect(log.errors()[0]).toMatch(/^showing screen 13: Error: no table/);
		walk(PACKAGE);
		expect(SceneManager.getCurLayer()?.running).toBe(true);
	});

	test("one that failed can be tried again", () => {
		const tips = vi.spyOn(ports, "showTips");
		let isReady = false;
		defineScreen(
			DICE,
			class extends Node {
				constructor() {
					super();
					if (!isReady) throw new Error("no table");
				}
			},
		);
		walk(DICE);
		expect(tips.mock.calls).toEqual([[`Unknown error ${DICE}`]]);
		isReady = true;
		// The failure has set the current id to none. Had it stayed DICE, this request would be
		// dropped as one for the current screen.
		walk(DICE);
		expect([SceneManager.getCurLayerId(), SceneManager.getCurLayer()?.running]).toEqual([DICE, true]);
		// FUBEN was pushed by the failed try. The second try leaves no screen behind, and
		// `pushLayer` ignores that id.
		expect(SceneManager.layerStack).toEqual([FUBEN]);
	});

	test("one that asks for another while it is built stays", () => {
		defineScreen(
			SMELT,
			class extends Node {
				constructor() {
					super();
					// Dropped, because `showingLayer` is still set while the constructor runs.
					SceneManager.showLayer(PACKAGE);
				}
			},
		);
		walk(SMELT);
		expect(SceneManager.getCurLayerId()).toBe(SMELT);
	});

	test("one that was built and not shown ends with the frame, unless it is kept", () => {
		const [bag, mall] = [SceneManager.getLayer(PACKAGE), SceneManager.getLayer(MALL)];
		// A step of no length still runs the job that `getLayer` posted to destroy a screen
		// without a parent. For a retained screen no such job is posted.
		director.step(0);
		expect([isValid(bag), isValid(mall), SceneManager.isLayerExist(PACKAGE)]).toEqual([false, true, false]);
	});
});

describe("scenes", () => {
	test("a fight ends the screens that are not kept and leads back to the one that began it", () => {
		walk(PACKAGE);
		const bag = SceneManager.getCurLayer();
		SceneManager.showFight();
		expect([isValid(bag), SceneManager.isGame, SceneManager.isFight]).toEqual([false, false, true]);
		SceneManager.BackGameScene();
		director.step(0.3);
		expect([SceneManager.getCurLayerId(), SceneManager.getCurLayer() === bag]).toEqual([PACKAGE, false]);
		// The return passes `back`, so PACKAGE is not pushed, and `showScene(true)` leaves the
		// stack alone.
		expect(SceneManager.layerStack).toEqual([FUBEN]);
		// `BackGameScene` needs this flag set and does not clear it, nor does `showScene`.
		SceneManager.isFight = false;
	});

	test.each([
		[
			"a fight",
			() => {
				SceneManager.showFight();
				SceneManager.BackGameScene();
				SceneManager.isFight = false;
			},
		],
		["the window's shape has changed", () => SceneManager.fillWindow()],
	])("after %s the idle screen goes on out of sight: as soon as there is time, or a little later", (_what, change) => {
		walk(PACKAGE);
		// Two ways to the same end: spare time runs the build and begin jobs of `resumePatrol`;
		// without any, its timer of three seconds does both.
		for (const wait of [() => spareTime.use(performance.now() + 1000), () => director.step(3)]) {
			change();
			director.step(0.3);
			// `showScene` has dropped the former idle screen, and the new one has had neither
			// spare time nor its three seconds yet.
			expect(SceneManager.isLayerExist(FUBEN)).toBe(false);
			wait();
			const idle = SceneManager.layers[FUBEN];
			expect([SceneManager.getCurLayerId(), idle?.running, idle?.visible]).toEqual([PACKAGE, true, false]);
		}
	});

	test("a window of another shape gets new screens where the player stands, once he is in the middle of nothing", () => {
		const host = SceneManager.getTopLayer();
		// The director and the scene that stands must agree; 0 would mean that there is no game
		// scene.
		const heights = (): number[] => [director.height, SceneManager.gameLayer?.parent?.height ?? 0];
		walk(MALL, PACKAGE);
		const [mall, bag] = [SceneManager.layers[MALL], SceneManager.getCurLayer()];
		// An open pop-up holds the rebuilding back, even over four looks at the window.
		const question = host.addChild(new Node());
		director.reshape(720, 1600);
		for (let look = 0; look < 4; look++) director.step(0.5);
		expect([heights(), SceneManager.getCurLayer()]).toEqual([[1280, 1280], bag]);
		question.remove();
		// The height differs from one look to the next, so nothing is rebuilt until 1400 has been
		// met twice.
		for (const height of [1500, 1400]) {
			director.reshape(720, height);
			director.step(0.5);
		}
		expect(heights()).toEqual([1280, 1280]);
		director.step(0.5);
		expect([heights(), isValid(bag)]).toEqual([[1400, 1400], false]);
		expect([SceneManager.getCurLayerId(), SceneManager.layerStack]).toEqual([PACKAGE, [FUBEN, MALL]]);
		walk(0);
		// MALL is kept, but the old node was made for 1280, so `getLayer` builds another in its
		// place.
		expect([SceneManager.getCurLayerId(), isValid(mall)]).toEqual([MALL, false]);

		SceneManager.showFight();
		director.reshape(720, 1280);
		for (let look = 0; look < 4; look++) director.step(0.5);
		expect([director.height, SceneManager.isFight]).toEqual([1400, true]);
		// No look is needed here: `showScene` calls `director.refit` itself.
		SceneManager.BackGameScene();
		expect(heights()).toEqual([1280, 1280]);
	});

	test("a new login begins on the idle screen, whatever was shown before", () => {
		walk(PACKAGE, SMELT);
		SceneManager.showLogin();
		SceneManager.showScene();
		expect([SceneManager.getCurLayerId(), SceneManager.layerStack]).toEqual([FUBEN, []]);
	});
});

class Note extends Node {
	says = "";
	open(says: string, _more = 0): void {
		this.says = says;
	}
}
class Sign extends Node {
	constructor(readonly says: string) {
		super();
	}
}
const notes = {
	testSign: pair("showTestSign", "removeTestSign", Sign, { entry: "constructor", sample: () => ["hello"] }),
	testNote: pair("showTestNote", "removeTestNote", Note, { sample: () => ["hello"] }),
	testBoard: pair("showTestBoard", "removeTestBoard", Note, { sample: () => ["hello"] }),
	testDiary: pair("showTestDiary", "removeTestDiary", Note, { retained: true, depth: 1, sample: () => ["hello"] }),
	gameGuideLayer: pair("showTestGuide", "removeTestGuide", Note, { sample: () => ["this way"] }),
};
// Runs before the body of the next `describe`, which creates the host.
definePairs(notes);

describe("the pop-up host", () => {
	const host = SceneManager.getTopLayer() as ReturnType<typeof SceneManager.getTopLayer> & PairsOf<typeof notes>;
	const shown = (): string[] => host.children.map((node) => (node as Note).says);

	test("shows with the pop-up's own arguments; a removed one is gone, a kept one stays itself", () => {
		host.removeTestNote();
		host.showTestDiary("kept");
		host.showTestNote("new", 1);
		// Children are listed from the bottom up. The diary was shown first but has depth 1, so it
		// stays above the note.
		expect(shown()).toEqual(["new", "kept"]);
		const diary = host.testDiary;
		host.removeTestNote();
		host.removeTestDiary();
		host.removeTestDiary();
		expect([shown(), host.testNote, host.testDiary]).toEqual([[], null, diary]);
	});

	test("a pair that is shown again has one pop-up, on top, with the latest arguments", () => {
		host.showTestBoard("first");
		const board = host.testBoard;
		host.showTestNote("between");
		host.showTestBoard("second");
		// The same board node is opened again and moved above the note, not replaced.
		expect([shown(), host.testBoard]).toEqual([["between", "second"], board]);
		host.removeAllLayers();
		expect([shown(), host.testBoard]).toEqual([[], null]);
	});

	test("one that is built with its arguments is built anew with the next ones", () => {
		host.showTestSign("first");
		host.showTestSign("second");
		expect(shown()).toEqual(["second"]);
	});

	test("the busy overlay is not counted, and takes every touch", () => {
		host.showConnecting();
		host.showConnecting();
		host.removeConnecting();
		// Two calls to show and one to remove: a counter would still be at 1.
		expect(host.connectingLayer.running).toBe(false);
	});

	test("moves along into every scene, without its pop-ups", () => {
		host.showTestNote("gone");
		SceneManager.showLogin();
		expect([host.parent === director.scene, shown(), director.scene instanceof Scene]).toEqual([true, [], true]);
	});

	test("everything can be taken off at once, except the tutorial's guide", () => {
		host.showTestNote("gone");
		host.showTestGuide("this way");
		host.showConnecting();
		host.removeAllLayers();
		expect(shown()).toEqual(["this way"]);
	});
});

describe("the one-second timer", () => {
	const host = SceneManager.getTopLayer();
	const NOON = Date.UTC(2026, 11, 26, 12);
	let asked = 0;
	// Runs after the outer `beforeEach`, so the scene already stands when the clock is replaced.
	beforeEach(() => {
		// `Date` alone is faked; the director's time still moves by `step`.
		vi.useFakeTimers({ now: NOON, toFake: ["Date"] });
		// `SceneManager` copied the methods of `Refresh` when it was created, so these spies are
		// met by callers that use `Refresh` itself.
		vi.spyOn(Refresh, "SendResume").mockImplementation(() => void asked++);
		vi.spyOn(Refresh, "UpdateRoleBaseInfo").mockImplementation(() => {});
		Object.assign(DataManager.roleBaseInfo, { vigor: 30, Vigor_resume: 0, timedifference: 0 });
		// Brings the timer up to NOON, so that the first tick of a test counts one second; what
		// this call asked for is then wiped from the count.
		host.updateTime();
		asked = 0;
	});
	afterEach(() => {
		vi.useRealTimers();
		vi.restoreAllMocks();
	});

	/** What is left of the pause after a boss fight, after each tick. */
	function ticks(count: number, battletype: number, battlecdtime: number): number[] {
		Object.assign(MSG_resume.serverInfo, { battletype, battlecdtime });
		return Array.from({ length: count }, () => {
			vi.setSystemTime(Date.now() + 1000);
			host.updateTime();
			return MSG_resume.serverInfo.battlecdtime;
		});
	}

	// With type 0 the pause runs on below zero and stops at -1000. With type 1 it stays at the
	// first value below zero, here 500 - 1000 = -500.
	test.each([
		["the boss may be challenged", 0, 2500, [1500, 500, -500, -1000, -1000], 0],
		["the fight cools down; from its end on the server is asked", 1, 1500, [500, -500, -500], 1],
	])("%s", (_, type, pause, left, questions) => {
		expect(ticks(left.length, type, pause)).toEqual(left);
		expect(asked).toBe(questions);
	});

	test("vigor that is due is asked for every second", () => {
		DataManager.roleBaseInfo.vigor = 29;
		// `ticks` is evaluated before `asked` is read, so the count includes both ticks. While
		// vigor is due, the pause stands still at 5000.
		expect([ticks(2, 0, 5000), asked]).toEqual([[5000, 5000], 2]);
		DataManager.roleBaseInfo.Vigor_resume = NOON + 60_000;
		expect([ticks(2, 0, 5000), asked]).toEqual([[4000, 3000], 2]);
	});

	test("what a page that nobody looked at has missed is made up for", () => {
		vi.setSystemTime(NOON + 300_000);
		// Time is taken from the clock, not from the number of calls: the first tick takes off 300
		// + 1 seconds, 600,000 - 301,000 = 299,000.
		expect(ticks(2, 1, 600_000)).toEqual([299_000, 298_000]);
	});

	test("a recharge is looked for after 1, 3 and 6 seconds, but not in the next scene", () => {
		const refresh = vi.mocked(Refresh.UpdateRoleBaseInfo).mockClear();
		const seen: number[] = [];
		host.checkRecharge();
		for (let second = 1; second <= 6; second++) {
			director.step(1);
			seen.push(refresh.mock.calls.length);
		}
		expect([seen, refresh.mock.calls[0]?.[0]]).toEqual([[1, 1, 2, 2, 2, 3], "2,4"]);
		host.checkRecharge();
		SceneManager.showScene(true);
		director.step(2);
		// The second round would have made its first call after one second; the new scene ended
		// it, so the count stays at 3.
		expect(refresh).toHaveBeenCalledTimes(3);
	});
});
