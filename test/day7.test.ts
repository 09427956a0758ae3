/** The seven-day carnival, played by taps. */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { find, ScrollView, Text } from "#kit";
import { Carnival } from "#model/day7/carnival";
import { SceneManager } from "#ui/framework/scene-manager";
import { did } from "../server/deeds";
import { ask, daysLater, gained, owned, recharge, titles, toIdleScreen } from "./support/events";
import {
	account,
	has,
	host,
	loseNextReply,
	offline,
	player,
	press,
	refuseNext,
	row,
	says,
	screen,
	settled,
	shows,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, dotted, frames } from "./support/player";

/**
 * Two ways into the carnival: the first button stands on the idle screen, the second on the main
 * screen.
 */
const [IDLE_BUTTON, HOME_BUTTON] = ["btn_gjgj0_qirihuodong", "btn_zjm_kuanghuan"];
const [DAILY, LEFT, RIGHT, HALF] = [
	"btn_kfkh1_huodong1",
	"btn_kfkh1_huodong2",
	"btn_kfkh1_huodong3",
	"btn_kfkh1_huodong4",
] as const;
const day = (n: number): string => `btn_kfkh1_tianshu${n}`;
const BUY = "btn_hdbjqg_goumai";
const [RECRUITS_PACK, GUAN_YU] = [72360, 80011];

const heroes = (kind: number): number => player.tankList.filter(({ tankID }) => tankID === kind).length;
/**
 * Needs the seventh day in view. The choice layer is looked up after the first press has been
 * awaited, since it is the claim that opens it.
 */
async function chooseGuanYu(): Promise<void> {
	await press(row(STRID.JRDLZS), "btn_claim");
	await press(host.chooseRewardLayer, "choice2", "btn_ok");
}

test("a new player comes from the idle screen, claims, and is led to what he has not done yet", async () => {
	did(account(), "idleFight", 20);
	await visit(LAYER_ID.FUBEN);
	expect(dotted(screen())).toContain(IDLE_BUTTON);
	await press(screen(), IDLE_BUTTON);
	// The right tab has no dot because nothing on it can be claimed yet.
	expect(dotted(screen())).toEqual([day(1), DAILY, LEFT, HALF]);
	// Seven days less 6d 14h leaves ten hours: the player's first day counts from midnight, and
	// the test begins at ten in the morning.
	expect(says(screen(), "lb_kfkh1_huodong")).toBe("6d 14h 0m 0s");

	await press(row(STRID.JRDLZS), "btn_claim");
	expect([player.ingot, gained()]).toEqual([2350 + 60, expect.stringContaining("Recruitment Token")]);
	await press(screen(), LEFT);
	const done = "Fight 20 times on patrol (20/20)";
	// A finished task that is not yet claimed stands at the top. Once claimed it gives up that
	// place to an unfinished one and carries the stamp.
	expect(titles()[0]).toBe(done);
	await press(row(done), "btn_claim");
	expect([titles()[0], shows(row(done), "img_stamp")]).toEqual(["Take 3 cities on the road (0/3)", true]);
	// Both claims have put out their tabs' dots; the day keeps its own because the half-price bag
	// is still unbought.
	expect(dotted(screen())).toEqual([day(1), HALF]);

	// Day 2 has not come, so the tap brings a notice and the list of day 1 stays.
	await press(screen(), day(2));
	expect([told(), titles()]).toEqual([STRID.HDWKQ, expect.arrayContaining([done])]);

	await press(row("Fight 30 times on patrol (20/30)"), "btn_go");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.FUBEN);
	// Progress adds up across tasks of the same deed: the 20 fights already claimed for count here
	// too, and 20 + 10 makes 30.
	did(account(), "idleFight", 10);
	await visit(LAYER_ID.DAY7);
	await press(screen(), LEFT);
	const pills = owned(70003);
	await press(row("Fight 30 times on patrol (30/30)"), "btn_claim");
	expect(owned(70003)).toBe(pills + 1);
});

test("whoever comes to the patrol without a line finds the carnival once it is back", async () => {
	await offline(() => visit(LAYER_ID.FUBEN));
	// The screen is not visited a second time. Letting frames pass gives the client the chance to
	// ask again by itself, and the answer has to bring the button.
	frames(5);
	await settled();
	expect(shows(screen(), IDLE_BUTTON)).toBe(true);
});

test("every day's two tabs lead to a screen", async () => {
	// Six days after the first is the seventh, when each day's tab can be opened.
	await daysLater(6);
	await has("", { level: 40 });
	for (const n of Carnival.DAYS)
		for (const tab of [LEFT, RIGHT]) {
			// The visit belongs inside the loop, because the go button of the round before has led
			// away from the carnival.
			await visit(LAYER_ID.DAY7);
			await press(screen(), day(n), tab);
			await press(row(titles().find((name) => shows(row(name), "btn_go")) ?? ""), "btn_go");
			expect(SceneManager.getCurLayerId(), `day ${n}, ${tab}`).not.toBe(LAYER_ID.DAY7);
		}
});

test("a reward that is one scroll shows whom it offers, and is given as the scroll; its tab leads into the arena", async () => {
	did(account(), "arenaWin", 3);
	await daysLater(1);
	// The carnival opens on the current day, here the second, so the tab can be tapped without
	// choosing a day first.
	await visit(LAYER_ID.DAY7);
	await press(screen(), RIGHT);
	const task = row("Win 3 times in the arena (3/3)");
	expect(find(task, "rewards", ScrollView).inner.children).toHaveLength(8);
	expect(find(task, "lb_note", Text).text).toBe("Choose 1 of 8");
	await press(task, "btn_claim");
	expect(gained()).toContain("Orange Hero Scroll");
	await press(row("Win 10 times in the arena (3/10)"), "btn_go");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.JUNBEIJINGSAI);
});

test("half price: a refusal leaves the dots, and the bag is bought once", async () => {
	// One ingot below the price of 60, so the first try must fail and the second leaves exactly 0.
	await has("", { ingot: 59 });
	await visit(LAYER_ID.DAY7);
	await press(screen(), HALF, BUY);
	expect([told(), Carnival.isRedDot(), dotted(screen())]).toEqual(["Not enough ingots.", true, [day(1), DAILY, HALF]]);
	await has("", { ingot: 60 });
	await press(screen(), BUY);
	expect([owned(RECRUITS_PACK), player.ingot, shows(screen(), "img_hdbjqg_yigoumai")]).toEqual([1, 0, true]);
	// The button is gone, so the second purchase is asked of the server directly; 0 is its
	// refusal.
	expect([shows(screen(), BUY), ask(3015, { id: 1 })]).toEqual([false, 0]);
});

test("a purchase whose reply is lost is shown as made", async () => {
	await visit(LAYER_ID.DAY7);
	// Has to be set before the tap. The server makes the sale all the same, and the client must
	// learn of it while catching up.
	loseNextReply(3015);
	await press(screen(), HALF, BUY);
	await caughtUp();
	expect([owned(RECRUITS_PACK), shows(screen(), BUY)]).toEqual([1, false]);
});

test("the seventh day brings the chosen hero; a refused choice is not announced with the next gift", async () => {
	await daysLater(6);
	// Takes the seventh day's ordinary gift beforehand, so that the row claimed below is the one
	// with the choice of heroes.
	ask(3012, { id: 7 });
	await visit(LAYER_ID.DAY7);
	refuseNext(3012, 0);
	await chooseGuanYu();
	await press(screen(), day(1));
	// Another gift is claimed right after the refusal: a choice still remembered from then would
	// show up in its announcement.
	await press(row(STRID.JRDLZS), "btn_claim");
	expect([heroes(GUAN_YU), gained().includes("Guan Yu"), gained().includes("Recruitment Token")]).toEqual([
		0,
		false,
		true,
	]);
	await press(screen(), day(7));
	await chooseGuanYu();
	expect([heroes(GUAN_YU), gained()]).toEqual([1, expect.stringContaining("Guan Yu")]);
});

test("after the seventh day nothing counts any more, claims go on for three days, and then both buttons are gone", async () => {
	did(account(), "idleFight", 20);
	// Nine days on is the tenth day, the last of the three for claims. The ten fights that follow
	// come too late, so the task stays at 20/30.
	await daysLater(9);
	did(account(), "idleFight", 10);
	await visit(LAYER_ID.MAIN);
	expect(dotted(screen())).toContain(HOME_BUTTON);
	await visit(LAYER_ID.DAY7);
	expect([says(screen(), "lb_kfkh1_huodong"), says(screen(), "lb_kfkh1_lingjiang")]).toEqual([
		STRID.YJSU,
		"0d 14h 0m 0s",
	]);
	await press(screen(), day(1), LEFT);
	expect(shows(row("Fight 30 times on patrol (20/30)"), "btn_go")).toBe(false);
	// `{}` is a claim that went through and 0 a refused one: finished tasks are still paid,
	// unfinished ones are not.
	expect([ask(3014, { id: 113 }), ask(3014, { id: 114 })]).toEqual([{}, 0]);

	await daysLater(1);
	await visit(LAYER_ID.MAIN);
	expect(shows(screen(), HOME_BUTTON)).toBe(false);
	await toIdleScreen();
	expect([shows(screen(), IDLE_BUTTON), ask(3012, { id: 1 })]).toEqual([false, 62]);
});

// The number is how many days have passed since the first. Each request has one thing wrong with
// it; the hero who is not offered, for instance, is asked for on the seventh day, when the day
// itself is no obstacle.
test.each([
	["a day that has not come", 0, 3012, { id: 2 }],
	["the heroes before the last day", 5, 3012, { id: 8, rewardid: GUAN_YU }],
	["a hero who is not offered", 6, 3012, { id: 8, rewardid: 80001 }],
	["a finished task of a later day", 0, 3014, { id: 711 }],
	["an unfinished task", 0, 3014, { id: 111 }],
	["a later day's bag", 0, 3015, { id: 2 }],
	["a bag of the heroes' row", 6, 3015, { id: 8 }],
	["a gift for a recharge that was not made", 0, 3013, { id: 1 }],
])("the server refuses %s", async (_what, days, id, request) => {
	await daysLater(days);
	expect(ask(id, request)).toBe(0);
});

test("a recharge earns its gift once", async () => {
	await recharge(6);
	// The order counts: the first call takes the gift, and the second meets it already taken.
	expect([ask(3013, { id: 1 }), ask(3013, { id: 1 })]).toEqual([{}, 0]);
});
