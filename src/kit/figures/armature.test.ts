import { beforeEach, describe, expect, test } from "vitest";
import { Armature, director, files, log, Node, Picture, Scene } from "../index";

/**
 * At pace 1 a step of this length moves a movement on by one frame, so counts of steps can be read
 * as frame numbers.
 */
const FRAME = 1 / 60;
const FILE = "res/test/puppet.csb";

/** Two bones and three movements, short enough to count frames by hand. */
const PUPPET = {
	bones: {
		body: { show: ["res/a.png", "res/b.png"], x: 100 },
		hand: { on: "body", show: "./hand.png", depth: 1, color: "#ff0000" },
	},
	movements: {
		wave: { frames: 10, loop: true, keys: { hand: { "4": { y: 40, event: "clap" } } } },
		jump: {
			frames: 10,
			keys: {
				body: { "2": { event: "off" }, "5": { y: 50, display: 1, ease: "linear" }, "8": { event: "landed" } },
				hand: { "10": { x: 20 } },
			},
		},
		rush: { frames: 10, speed: 2, blend: 4, keys: { body: { "0": { y: 80 }, "10": { y: 80 } } } },
		hop: "jump",
		breathe: { frames: 100, calm: true, keys: { body: { "100": { y: 100, ease: "linear" } } } },
	},
};

/**
 * The scene runs before the figure is added, because a figure off the running scene passes no
 * events.
 */
function puppet(): Armature {
	const scene = new Scene();
	director.run(scene);
	return scene.addChild(new Armature(FILE));
}

/** Everything the figure tells, in order. */
function listen(figure: Armature): string[] {
	const heard: string[] = [];
	figure.onMovement = (event, movement) => heard.push(`${event} ${movement}`);
	for (const event of ["off", "landed", "clap"])
		figure.onFrame(event, ({ bone, frame }) => heard.push(`${event} by ${bone} at ${frame}`));
	return heard;
}

const frames = (count: number): void => {
	for (let i = 0; i < count; i++) director.step(FRAME);
};

beforeEach(() => {
	log.clear();
	files.lay(new Map([["res/test/puppet.json", JSON.stringify(PUPPET)]]));
});

describe("a movement", () => {
	test("tells of its start, its events and its end, in order, and then stands still", () => {
		const figure = puppet();
		const heard = listen(figure);
		figure.play("jump");
		// `play` tells nothing by itself; "start" comes with the first step after it.
		expect(heard).toEqual([]);
		frames(9);
		expect(heard).toEqual(["start jump", "off by body at 2", "landed by body at 8"]);
		// The tenth step reaches frame 10 and completes the movement; the 19 after it must add
		// nothing.
		frames(20);
		expect(heard.slice(3)).toEqual(["complete jump"]);
		expect(figure.playing).toBe("");
		// The last frame is drawn before "complete" is told, so the hand has reached its key at
		// frame 10 exactly.
		expect(figure.bone("hand").x).toBe(20);
	});

	test("passes every event of a long frame, round after round", () => {
		const figure = puppet();
		const heard = listen(figure);
		figure.play("wave");
		// 25 frames are two rounds of 10 and 5 frames of a third, so the clap at 4 is passed three
		// times and the round ends twice.
		director.step(25 * FRAME);
		const round = ["clap by hand at 4", "loopComplete wave"];
		expect(heard).toEqual(["start wave", ...round, ...round, "clap by hand at 4"]);
		expect(figure.frame).toBeCloseTo(5);
	});

	// An alias is told under the name that was asked for, so "hop" completes as "hop" though it
	// plays the jump. The `loop` option wins over the file in both directions.
	test.each([
		["by its name", "jump", {}, "complete jump"],
		["by its place in the file", 1, {}, "complete jump"],
		["by another name", "hop", {}, "complete hop"],
		["once, though the file lets it loop", "wave", { loop: false }, "complete wave"],
		["for ever, though the file plays it once", 1, { loop: true }, "loopComplete jump"],
	])("is played %s", (_how, asked, options, end) => {
		const figure = puppet();
		const heard = listen(figure);
		figure.play(asked, options);
		frames(11);
		expect(heard).toContain(end);
	});

	test("goes at the figure's speed, which stays, times its own", () => {
		const figure = puppet();
		figure.speed = 2;
		figure.play("jump");
		expect(figure.pace).toBe(2);
		// Two steps at pace 2 lead to frame 4. The rush has a speed of 2 itself, which makes 2 * 2
		// = 4 further down.
		frames(2);
		expect(figure.frame).toBeCloseTo(4);
		figure.play("rush");
		expect(figure.pace).toBe(4);
	});

	test("passes over from the pose before, within its blend", () => {
		const figure = puppet();
		const body = figure.bone("body");
		figure.play("rush");
		// With no movement before it there is nothing to pass over from, so the blend of 4 is left
		// out and the pose is there at once.
		expect(body.y).toBe(80);
		figure.play("jump", { blend: 0 });
		expect(body.y).toBe(0);
		figure.play("rush");
		expect(body.y).toBe(0);
		// The rush goes two frames a step. At frame 2 of 4 the body is half way from 0 to 80, at
		// 40; at frame 4 the blend is over.
		frames(1);
		expect(body.y).toBeCloseTo(40);
		frames(1);
		expect(body.y).toBe(80);
	});

	test("that is calm gets a pose in every third frame, one figure after the other", () => {
		const scene = puppet().parent as Node;
		// Three figures built in a row get three different turns, whatever was built before them.
		// After ten steps they were last posed at frames 8, 9 and 10, and y equals the frame here.
		// Which figure has which turn depends on the count so far, hence the sorting.
		const crowd = [0, 1, 2].map(() => scene.addChild(new Armature(FILE)));
		for (const figure of crowd) figure.play("breathe");
		frames(10);
		expect(crowd.map((figure) => Math.round(figure.bone("body").y)).sort((a, b) => a - b)).toEqual([8, 9, 10]);
	});

	test("can be paused, resumed, set to a frame and stopped", () => {
		const figure = puppet();
		const heard = listen(figure);
		figure.play("jump");
		frames(3);
		figure.pause();
		frames(60);
		expect(figure.frame).toBeCloseTo(3);
		// Setting the frame draws the pose even while paused, and `resume` goes on from there:
		// five more steps lead to the key at frame 5.
		figure.frame = 0;
		expect(figure.bone("body").y).toBe(0);
		figure.resume();
		frames(5);
		expect(figure.bone("body").y).toBeCloseTo(50);
		figure.stop();
		frames(60);
		expect(heard.some((line) => line.startsWith("complete"))).toBe(false);
	});
});

describe("whoever listens", () => {
	test("may start another movement, which ends the one it heard of", () => {
		const figure = puppet();
		const heard = listen(figure);
		// Replaces the recorder for "off". The new order ends the long step at frame 2, so neither
		// "landed" nor "complete" of the jump is told, and the wave starts with the next step.
		figure.onFrame("off", () => figure.play("wave"));
		figure.play("jump");
		director.step(9 * FRAME);
		director.step(FRAME);
		expect(heard).toEqual(["start jump", "start wave"]);
		expect(figure.playing).toBe("wave");
	});

	test("may take the figure off, and hears no more", () => {
		const figure = puppet();
		const heard = listen(figure);
		figure.onFrame("off", () => figure.remove());
		figure.play("jump");
		// The step is long enough to finish the jump, but a figure that no longer runs passes
		// nothing after the event at which it left.
		director.step(FRAME * 30);
		expect(heard).toEqual(["start jump"]);
		expect(figure.parent).toBeNull();
	});

	test("and fails, is named in the log and holds nothing up", () => {
		const figure = puppet();
		const heard = listen(figure);
		// The error is caught around this one listener and logged with the event and the path, so
		// the movement goes on to its end.
		figure.onFrame("off", () => {
			throw new Error("no ground");
		});
		figure.play("jump");
		frames(11);
		expect(log.errors()[0]).toContain('"off" of "res/test/puppet.csb": Error: no ground');
		expect(heard).toContain("complete jump");
	});
});

describe("a bone", () => {
	test("shows what the movement says, from the figure's own folder too", () => {
		const figure = puppet();
		const shown = (bone: string): string => (figure.bone(bone).display as Picture).file;
		expect(shown("hand")).toBe("res/test/puppet/hand.png");
		figure.play("jump");
		frames(5);
		expect(shown("body")).toBe("res/b.png");
		// The wave has no displays for the body; `play` itself puts each bone back to its first
		// one.
		figure.play("wave");
		expect(shown("body")).toBe("res/a.png");
	});

	test("keeps what is put in its place, and carries it along", () => {
		const figure = puppet();
		const name = new Node();
		// A replaced bone ignores the display 1 that the jump chooses at frame 5, yet still moves
		// up to 50 with what hangs on it.
		figure.bone("body").replace(name);
		figure.play("jump");
		frames(5);
		expect(figure.bone("body").display).toBe(name);
		expect(name.toWorld({ x: 0, y: 0 }).y).toBeCloseTo(50);
	});

	test("that the file lacks still takes a display", () => {
		const figure = puppet();
		const name = new Node();
		// Asking for an unknown bone makes it, directly on the figure. It has no place in the
		// pose, so movements leave it where it is.
		figure.bone("Layer7").replace(name);
		figure.play("jump");
		frames(3);
		expect(name.running).toBe(true);
	});
});

test("a figure takes colour, opacity and effect as a whole; an effect spares what has a colour of its own", () => {
	const figure = puppet();
	const body = figure.bone("body").display as Node;
	const hand = figure.bone("hand").display as Node;
	figure.color = 0x808080;
	figure.opacity = 51;
	figure.effect = "gray";
	// Colours multiply channel by channel: the hand's red 255 * 128 / 255 gives 128, and its green
	// and blue stay 0.
	expect([body.color, hand.color]).toEqual([0x808080, 0x800000]);
	expect([body.effect, hand.effect]).toEqual(["gray", ""]);
	// 51 of 255 is 0.2, and it reaches the hand's picture through the bones, which hand opacity
	// down.
	expect(hand.shownOpacity).toBeCloseTo(0.2);
	const red = Object.assign(new Picture("res/a.png"), { color: 0xff0000 });
	// Into a bone that the movement leaves alone.
	figure.play("wave");
	// Must come after `play`, which settles the figure. From then on a step poses just the bones
	// that move, and it is `replace` that asks for a full drawing, in which the red is multiplied
	// with the figure's grey.
	figure.bone("body").replace(red);
	frames(1);
	expect(red.color).toBe(0x800000);
	// The twin is built from the file again, so its body shows the file's picture and not the red
	// one.
	const twin = figure.clone();
	expect((twin.bone("body").display as Node).effect).toBe("gray");
	expect(twin.bones.length).toBe(2);
});

describe("a figure without a file", () => {
	test("is a hero where heroes lie, with pictures of his own or else a double's", () => {
		// What follows "#" in a picture's name is cut off, so that only the sheet is compared.
		const sheetOf = (path: string) => (new Armature(path).bone("head").display as Picture).file.split("#")[0];
		expect(sheetOf("res/roleani/guanyu/guanyu.csb")).toBe("res/roleani/guanyu/doll.png");
		expect(sheetOf("res/armature/newRole/daobing.csb")).toBe("res/armature/newRole/daobing/doll.png");
		expect(sheetOf("res/roleani/nvzhujue/nvzhujue.csb")).toBe("res/roleani/lead11/doll.png");
		expect(sheetOf("res/roleani/nobody/nobody.csb")).toBe("res/roleani/spearman/doll.png");
		expect(log.lines).toEqual([]);
	});

	test("elsewhere plays whatever is asked, tells of every awaited event and ends; the log says so once", () => {
		const heard: string[] = [];
		for (const asked of ["zhaohuan", 3]) {
			const figure = puppet().parent?.addChild(new Armature("res/armature/newUIAnim/lost.csb")) as Armature;
			figure.onMovement = (event, movement) => heard.push(`${event} ${movement}`);
			figure.onFrame("shan", () => heard.push("shan"));
			figure.play(asked);
			frames(60);
		}
		expect(heard).toEqual(["start zhaohuan", "shan", "complete zhaohuan", "start lost", "shan", "complete lost"]);
		expect(log.lines.map((line) => line.text)).toEqual(['no figure at "res/armature/newUIAnim/lost.csb"']);
	});
});

test.each([
	["guanyu", true],
	["huangzhong", false],
])("%s hits at the same frames as every hero; he swings his weapon: %s", (name, swings) => {
	const hero = puppet().parent?.addChild(new Armature(`res/roleani/${name}/${name}.csb`)) as Armature;
	const hits: [number, boolean][] = [];
	// The weapon's opacity is read while the hit is being told; the pose has been drawn by then.
	hero.onFrame("hit", ({ frame }) => hits.push([frame, hero.bone("slash").opacity > 0]));
	for (const movement of ["gongji01", "gongji02"]) {
		hero.play(movement);
		frames(90);
	}
	expect(hits).toEqual([30, 42].map((frame) => [frame, swings]));
});

test("every figure of the project can be read and plays all its movements", () => {
	const stage = puppet().parent as Scene;
	const paths = [...files.list("res/armature/"), ...files.list("res/roleani/")].filter(
		(path) => !path.endsWith(".particles.json"),
	);
	for (const path of paths) {
		const figure = stage.addChild(new Armature(path));
		// Places beyond a figure's last movement play the spare one, which is at most a warning,
		// so the same twelve can be asked of each figure.
		for (let movement = 0; movement < 12; movement++) {
			figure.play(movement);
			director.step(0.3);
		}
	}
	expect(log.errors()).toEqual([]);
});

test("a picture that was put into a bone keeps an effect of its own until the figure has one", () => {
	const figure = puppet();
	const icon = new Picture("skin/panel");
	figure.bone("body").replace(icon);
	icon.effect = "dark";
	// Draws the figure anew, but its effect is still the "" last handed to the icon, so "dark" is
	// not touched.
	figure.color = 0xff0000;
	expect(icon.effect).toBe("dark");
	figure.effect = "gray";
	expect(icon.effect).toBe("gray");
	// Taking the icon out clears the effect that the figure handed it; "dark" was overwritten and
	// does not come back.
	figure.bone("body").replace(null);
	expect(icon.effect).toBe("");
});
