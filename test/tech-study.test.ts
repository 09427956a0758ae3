/** The tech study, played by taps. */
import { expect, test } from "vitest";
import { ATTRI_TYPE } from "#cfg/attributes";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Armature, find, PageView, Widget } from "#kit";
import { STUDY_SCROLL } from "#model/tech-study/chronicle";
import {
	account,
	has,
	host,
	loseNextReply,
	player,
	press,
	says,
	screen,
	sent,
	settled,
	shows,
	swipe,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, frames } from "./support/player";

const LIGHT = "btn_kjyj2_weidianliang";

async function study(technologylevel: number, scrolls: number): Promise<void> {
	// Level and scrolls are set before the visit, so the screen opens with them.
	await has(`4,${STUDY_SCROLL},${scrolls};`, { technologylevel });
	await visit(LAYER_ID.SANGUOZHI);
}
/**
 * Pages count from 0, chapters from 1.
 */
const chapter = (): number => find(screen(), "pages", PageView).current + 1;
/**
 * The mark is an animation behind the point, so only a child with negative depth counts.
 */
const glows = (level: number): boolean =>
	find(screen(), `point${level}`, Widget).children.some((child) => child instanceof Armature && child.depth < 0);
/**
 * The second text reads held/needed: "3/2" is three scrolls in hand for a price of two.
 */
const offer = (): string[] => [says(screen(), "lb_kjyj2_qdshuxing"), says(screen(), "lb_kjyj2_xiaohao")];

test("a light takes scrolls, moves the mark on and strengthens the heroes; without scrolls he is told", async () => {
	await study(0, 3);
	// Read anew at each call, so the same function gives the values before and after the light,
	// which must rise by 5 for every hero.
	const attacks = (): number[] => player.tankList.map((hero) => hero.getAllAtrr()[ATTRI_TYPE.ATTACK] ?? 0);
	const before = attacks();
	expect([offer(), glows(1), glows(2)]).toEqual([["Attack +5", "3/2"], true, false]);
	await press(screen(), LIGHT);
	expect([told(), offer(), glows(1), glows(2)]).toEqual(["Attack +5", ["Life +50", "1/2"], false, true]);
	expect(attacks()).toEqual(before.map((attack) => attack + 5));

	await press(screen(), LIGHT);
	// Three scrolls less two leave one, too few for the next light. The second 2041 is still sent,
	// but no refresh follows it and the level stays at 1.
	expect([told(), sent(), player.technologylevel]).toEqual([STRID.DJUBZ, ["2041", "1101", "2041"], 1]);
	// They come a moment later, as the chronicle's refresh does not carry them.
	await settled();
	expect(player.getMainTank()?.tankfight).toBe(account().role.roletank[0]?.tankfight);
});

test("the fifth point brings its reward and turns to the next chapter", async () => {
	await study(4, 10);
	const stones = player.getItemNumByItemId(70012);
	await press(screen(), LIGHT);
	expect([player.getItemNumByItemId(70012) - stones, texts().join()]).toEqual([
		20,
		expect.stringContaining("Destiny Stone"),
	]);
	frames(0.5);
	// A chapter has five points, so level 5 puts the mark on point 6, in chapter 2. Of ten scrolls
	// the light took four.
	expect([chapter(), glows(6), offer()]).toEqual([2, true, ["Attack +10", "6/7"]]);
});

test("a chapter ahead is not open, one behind is done; a point tells what it gives", async () => {
	// Seven points lit put the player in chapter 2: chapter 4 lies ahead, and one swipe back from
	// chapter 2 reaches the finished chapter 1.
	await study(7, 0);
	const state = (): unknown[] => [chapter(), says(screen(), "lb_kjyj2_wkq_ydl"), shows(screen(), LIGHT)];
	await press(screen(), "chapter4");
	expect(state()).toEqual([4, STRID.WKQ, false]);
	await press(screen(), "chapter2");
	swipe(screen(), "pages", 300);
	expect(state()).toEqual([1, STRID.YKQ, false]);

	await press(screen(), "point2");
	expect(texts(screen())).toContain("Team: Life +50");
	frames(1);
	expect(texts(screen())).not.toContain("Team: Life +50");

	await press(screen(), "btn_kjyj2_shuxingjiacheng");
	// The bonuses are sums over the lit points: Attack +5 from the first and +10 from the sixth
	// make +15.
	expect(texts(host).join(" ")).toMatch(/Attack.*\+15.*Life.*\+150.*Physical defence.*\+3.*Magic defence.*\+3/);
});

test("after the last point the chronicle rests on its last chapter", async () => {
	// Point 95 is the last of chapter 19. Counting on would give a chapter 20, so the view must
	// stay, also when the screen is opened afresh.
	await study(94, 100);
	await press(screen(), LIGHT);
	expect([chapter(), glows(95), shows(screen(), LIGHT)]).toEqual([19, false, false]);
	await visit(LAYER_ID.MAIN);
	await visit(LAYER_ID.SANGUOZHI);
	expect([chapter(), says(screen(), "lb_kjyj2_wkq_ydl")]).toEqual([19, STRID.YKQ]);
});

test("a light whose reply is lost shows all the same", async () => {
	await study(4, 10);
	// The server has counted the light although its answer never comes; once the client has caught
	// up, the screen must look as after an ordinary fifth point.
	loseNextReply(2041);
	await press(screen(), LIGHT);
	await caughtUp();
	frames(0.5);
	expect([account().role.roleinfo.technologylevel, chapter(), glows(6)]).toEqual([5, 2, true]);
});
