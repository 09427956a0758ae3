/*
 * Plays the roll-call stand by taps: heroes are sent to cities, sped up for ingots and collected.
 * The open dispatches live in the account's waitforinfo, as entries of city, hours and end time,
 * which tests set up beforehand or change on the server's side. Each test visits the stand first,
 * reaches its rows by scrolling, and then compares the screen, the player and the orders sent.
 * Time is moved by the clock helpers, so countdowns end without real waiting.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { announce, Button, find, ListView, type Node, pt, TableView } from "#kit";
import { MSG_RESULT_DIANJIANG } from "#msg/roll-call";
import { clock, HOUR, MINUTE } from "../server/clock";
import { grant } from "../server/goods";
import {
	account,
	host,
	newPlayer,
	orders,
	player,
	press,
	refusing,
	says,
	screen,
	sent,
	settled,
	texts,
	tips,
	visit,
	wait,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { frames } from "./support/player";

const PILL = 70003;
const LIAO_HUA_FRAGMENT = 280037;

const list = (): TableView => find(screen(), "list", TableView);
/**
 * A table only keeps cells near its view, so the row is scrolled to first, at 222 per row, and a
 * short run of frames lets the cell appear. Without this, cellAtIndex could find nothing for a far
 * row.
 */
function row(index: number): Node {
	list().offset = pt(0, list().farOffset.y + 222 * index);
	frames(0.1);
	return list().cellAtIndex(index) as Node;
}
const choice = (index: number): Node => find(host, "list", ListView).items[index] as Node;
/**
 * Entries for heroes who are sent out for 4 hours and have one left.
 */
const out = (...cities: number[]): string => cities.map((city) => `${city},4,${clock.now() + HOUR};`).join("");
/**
 * No entry for the fragment counts as none owned.
 */
const fragments = (): number => player.getTankChipInfoById(LIAO_HUA_FRAGMENT)?.tankChipNum ?? 0;

test("a dispatch costs vigor, speeding it up asks its price, and collecting shows what it brought", async () => {
	await visit(LAYER_ID.DIANJIANGTAI, newPlayer("veteran"));
	const { vigor, ingot } = player;
	const held = fragments();
	await press(row(0), "btn_dispatch");
	await press(choice(1), "btn_dispatch");
	// Of three places two are free now, and the chooser has closed by itself.
	expect([player.vigor, says(screen(), "lb_free"), host.topChooseDianJiangTai]).toEqual([vigor - 10, "2", null]);

	// 8 hours less 25 minutes are 46 periods that have begun.
	await wait(25 * MINUTE);
	expect(says(row(0), "lb_time")).toBe("07:35:00 left");
	await press(row(0), "btn_speed_up");
	// 455 minutes are left, which makes 45.5 periods of ten minutes, rounded up to 46; at 2 ingots
	// each that is 92.
	expect(texts(host).join()).toContain("Spend 92 ingots");
	await press(host, "btn_tzyzgqxtts_queding");
	expect([player.ingot, host.systemHintLayer]).toEqual([ingot - 92, null]);

	await press(row(0), "btn_collect");
	// What is brought varies, so only the least number is fixed here, and the screen is then held
	// against what really arrived.
	expect(fragments() - held).toBeGreaterThanOrEqual(6);
	expect(texts(host)).toEqual(expect.arrayContaining(["Liao Hua Fragment", String(fragments() - held), "8K"]));
	expect([orders(), tips, says(screen(), "lb_free")]).toEqual([
		["4602", "4603", "4605"],
		[STRID.GYCG, STRID.JSCG],
		"3",
	]);
});

test("with three out a fourth is grey; a countdown that ends offers the reward without asking, which frees a place", async () => {
	const account = newPlayer("veteran", { waitforinfo: out(50002, 50003, 50004) });
	await visit(LAYER_ID.DIANJIANGTAI, account);
	expect(find(row(3), "btn_dispatch", Button).bright).toBe(false);
	// The grey button is only the client's side; an order sent past the screen has to be refused
	// by the server, too.
	expect(peer(account.uid)("4602", { waitForcity: 50005, waitFortime: 4 })).toBe(MSG_RESULT_DIANJIANG.TOO_MANY);
	// Scrolls back to the top, so that the first city's countdown ends in sight.
	row(0);
	await wait(HOUR);
	// The row turns to "Collect" by its own countdown; no request was sent for it.
	expect([texts(list().cellAtIndex(0) as Node).at(-1), sent()]).toEqual(["Collect", []]);

	// The rewards are shown from their own reply.
	await refusing(1101, 0, async () => {
		await press(row(0), "btn_collect");
		await press(host, "btn_ok");
	});
	expect(find(row(3), "btn_dispatch", Button).bright).toBe(true);
});

test("whoever is back is in sight at once, however far down his city lies", async () => {
	await visit(LAYER_ID.DIANJIANGTAI, newPlayer("veteran", { waitforinfo: `50009,4,${clock.now() - HOUR};` }));
	// No row is scrolled to here: the finished one must be among the cells that the list shows on
	// opening.
	expect(list().cells.flatMap(texts)).toContain("Collect");
});

test("a place opens when its city is passed, not when it is reached", async () => {
	await visit(LAYER_ID.DIANJIANGTAI, newPlayer("veteran"));
	expect([9, 10].map((index) => texts(row(index)).at(-1))).toEqual(["Dispatch", "Opens after city 12"]);
});

test("too little vigor leads to the pills: one is bought and used while the choice stays open", async () => {
	// A dispatch costs 10, so 7 is too little; the next point of vigor is an hour away and can't
	// help out.
	const account = newPlayer("veteran", { vigor: 7, Vigorresume: clock.now() + HOUR });
	// With no pill in the bag, one must be bought (2033) before it can be used (1504).
	account.role.roleitem = [];
	await visit(LAYER_ID.DIANJIANGTAI, account);
	await press(row(0), "btn_dispatch");
	await press(choice(1), "btn_dispatch");
	await press(host, "btn_gmdj_goumai");
	await press(host, "btn_gmdj_shiyong");
	await press(host, "btn_gmdj_guanbi");
	// One pill gives 10, and 7 + 10 = 17.
	expect([says(host, "lb_vigor"), orders()]).toEqual(["17", ["2033", "1504"]]);

	// Brings the vigor down to 7 again. This time pills are at hand, so the dialog needs only a
	// confirmation, and one of the two is used.
	await press(choice(1), "btn_dispatch");
	grant(account, `4,${PILL},2;`);
	await wait(0);
	await press(row(1), "btn_dispatch");
	await press(choice(2), "btn_dispatch");
	await press(host, "btn_ok");
	expect([says(host, "lb_vigor"), player.getItemNumByItemId(PILL)]).toEqual(["17", 1]);
});

test("a hero whom another phone has sent out anew is not brought back for more than was asked", async () => {
	await visit(LAYER_ID.DIANJIANGTAI, newPlayer("veteran", { waitforinfo: out(50002) }));
	const { ingot } = player;
	// The prompt opens for one hour left, which is 6 periods or 12 ingots.
	await press(row(0), "btn_speed_up");
	announce("game_on_hide");
	// Changed while the game is hidden, so the open prompt still holds the old price when the
	// player returns.
	account().role.roleinfo.waitforinfo = `50002,12,${clock.now() + 12 * HOUR};`;
	announce("game_on_show");
	await settled();
	// The first confirmation pays nothing, as the price has changed: 12 hours are 72 periods, so
	// the prompt asks again, for 144. Only the second one pays.
	await press(host, "btn_tzyzgqxtts_queding");
	expect([texts(host.systemHintLayer).join(), player.ingot]).toEqual([
		expect.stringContaining("Spend 144 ingots"),
		ingot,
	]);
	await press(host, "btn_tzyzgqxtts_queding");
	expect([host.systemHintLayer, player.ingot]).toEqual([null, ingot - 144]);
});

test("without the ingots the hero stays out", async () => {
	// One hour costs 12 ingots, so 3 don't suffice.
	await visit(LAYER_ID.DIANJIANGTAI, newPlayer("veteran", { waitforinfo: out(50002), ingot: 3 }));
	await press(row(0), "btn_speed_up");
	await press(host, "btn_tzyzgqxtts_queding");
	expect([tips, host.systemHintLayer, texts(row(0))]).toEqual([
		[STRID.YBAOBZ],
		null,
		expect.arrayContaining(["Speed up"]),
	]);
});
