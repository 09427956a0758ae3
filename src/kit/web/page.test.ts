/*
 * Checks when the game is told that it was left and came back. Only the clock is faked and frames
 * are stepped by hand, so a sleep is a jump of the date between two frames. The page is set up
 * once, before all cases.
 */
import { expect, test, vi } from "vitest";
import { director, listen, Scene } from "../index";
import { watchPage } from "./page";

const MINUTE = 60_000;
const AWAY = ["game_on_hide", "game_on_show"];

const page = Object.assign(new EventTarget(), { hidden: false });
vi.stubGlobal("document", page);
vi.useFakeTimers({ toFake: ["Date"] });
watchPage();

const pass = (minutes: number): void => void vi.setSystemTime(Date.now() + minutes * MINUTE);
function hide(hidden: boolean): void {
	page.hidden = hidden;
	page.dispatchEvent(new Event("visibilitychange"));
}
/** Some browsers give a hidden page a frame now and then. */
function sleepHidden(): void {
	hide(true);
	for (const minutes of [2, 600]) {
		pass(minutes);
		director.step(0);
	}
	hide(false);
}

// Over 60 seconds between two frames in sight count as sleep: 0.9 minutes are 54.
test.each<[string, () => void, string[]]>([
	["a laptop that has slept and hid nothing", () => pass(600), AWAY],
	["one that has slept behind another page", sleepHidden, AWAY],
	["a machine that was busy", () => pass(0.9), []],
	["a clock that was set back", () => pass(-60), []],
])("what the game hears of %s", (_what, happen, news) => {
	const scene = new Scene();
	const heard: string[] = [];
	for (const one of AWAY) listen(scene, one, () => heard.push(one));
	director.run(scene);
	director.step(0);
	happen();
	// Later frames would show news told twice.
	for (let frame = 0; frame < 3; frame++) director.step(0);
	expect(heard).toEqual(news);
});
