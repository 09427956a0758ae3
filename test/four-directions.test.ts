/*
 * Plays the screen of the four camps against the server's handlers: its fights, tasks and shop,
 * and the reading of its replies. `arrive` prepares an account and then opens the screen, and
 * `fight` goes from a camp through its pop-up to the end of the battle. The tests compare labels,
 * dots and the number of seals with the account, and at times call a handler directly to see what
 * it refuses.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, find, Node } from "#kit";
import { MSG_zhengzhan_info } from "#msg/four-directions";
import { clock, DAY } from "../server/clock";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import {
	host,
	list,
	newPlayer,
	player,
	press,
	rowAt,
	says,
	screen,
	sitThroughFight,
	texts,
	tips,
	visit,
} from "./support/newcomer";
import { caughtUp, dotted, loseNextReply } from "./support/player";

const SEAL = 70307;
const GOD_PILL = 70199;

const label = (camp: number): string | undefined => texts(find(screen(), `panel_camp${camp}`, Node))[0];

async function arrive(kind: "veteran" | "beginner", cleared = {}, seals = 0) {
	const account = newPlayer(kind, { level: 46 });
	// The items are emptied before the grant, so that the number of seals is exactly the one asked
	// for.
	account.role.roleitem = [];
	account.fourDirections.cleared = cleared;
	grant(account, `4,${SEAL},${seals};`);
	await visit(LAYER_ID.ZHENGZHANSIFANG, account);
	return account;
}

async function fight(camp: number): Promise<string[]> {
	await press(screen(), `img_tzzzsf2zy${camp}_juese`);
	await press(host, "btn_tzzzsftz_tiaozhan");
	return sitThroughFight();
}

test("a win advances its camp and pays seals; a cleared camp says so; tomorrow all begin anew", async () => {
	// `cleared` maps a camp to the stages beaten in it. Five is the whole of a camp, so camp 2
	// starts out finished.
	const account = await arrive("veteran", { 2: 5 });
	expect([1, 2].map(label)).toEqual(["Camp of Wei", STRID.YTGDQZ]);
	await press(screen(), "img_tzzzsf2zy2_juese");
	expect(tips).toEqual([STRID.YTGDQZ]);
	expect(await fight(1)).toContain("Champion Seal");
	expect([[1, 3].map(label), player.getItemNumByItemId(SEAL)]).toEqual([["Stage 1 cleared", "Camp of Wu"], 1]);

	await press(screen(), "img_tzzzsf2zy1_juese");
	expect(says(host, "lb_tzzzsftz_mingcheng")).toBe("Wei, Twin Halberds");
	// The camp is finished on the server while its pop-up is open. The fight must then be refused
	// with a second tip, and the pop-up must close.
	account.fourDirections.cleared[1] = 5;
	await press(host, "btn_tzzzsftz_tiaozhan");
	expect([tips.length, host.topZhengZhanBattle === null]).toEqual([2, true]);

	clock.advance(DAY);
	await visit(LAYER_ID.ZHENGZHANSIFANG, account);
	expect([1, 2].map(label)).toEqual(["Camp of Wei", "Camp of Shu"]);
});

test("a defeat changes nothing", async () => {
	await arrive("beginner");
	await fight(4);
	expect([label(4), player.getItemNumByItemId(SEAL), dotted(screen())]).toEqual(["Camp of Qun", 0, []]);
});

test("a finished task is claimed once, and sinks; the dot goes with the last", async () => {
	// One stage in each of two camps completes the first task only. Its claim pays two seals, and
	// the task moves from the top of the list to the end.
	const { uid } = await arrive("veteran", { 1: 1, 3: 1 });
	expect(dotted(screen())).toEqual(["btn_tzzzsf3_renwu"]);
	await press(screen(), "btn_tzzzsf3_renwu");
	await press(rowAt(0, host), "btn_claim");
	expect([player.getItemNumByItemId(SEAL), dotted(screen())]).toEqual([2, []]);
	expect(
		list<{ id: string }>(host)
			.entries.map(({ id }) => id)
			.join(""),
	).toBe("23456781");
	// Direct calls get 0 for both: task 1 has been claimed already, and task 2 is not finished.
	expect([1, 2].map((taskID) => handlers.get(2451)?.({ uid, taskID }))).toEqual([0, 0]);
});

test("a good is exchanged until it is sold out, a lost reply included; what he cannot pay is grey", async () => {
	// Each purchase costs 10 seals and brings 5 pills, so five of them leave 9 of the 59 seals and
	// 25 pills.
	const { uid } = await arrive("veteran", {}, 59);
	expect(dotted(screen())).toEqual(["btn_tzzzsf3_shangdian"]);
	await press(screen(), "btn_tzzzsf3_shangdian");
	await press(rowAt(0), "btn_buy");
	// The server carries out this purchase though its answer is lost. Once the client has caught
	// up, two of five must be gone, not one.
	loseNextReply(2452);
	await press(rowAt(0), "btn_buy");
	await caughtUp();
	expect(says(rowAt(0), "lb_desc")).toBe("3/5 left today");
	for (let i = 0; i < 3; i++) await press(rowAt(0), "btn_buy");
	expect([says(rowAt(0), "lb_desc"), player.getItemNumByItemId(GOD_PILL), says(screen(), "lb_held")]).toEqual([
		STRID.YSHOUQ,
		25,
		"9",
	]);
	expect([0, 1, 4].map((row) => find(rowAt(row), "btn_buy", Button).enabled)).toEqual([false, false, true]);
	// The handler doesn't rely on grey buttons: it answers 14 for the good that is sold out and 4
	// for the second, while the third goes through with 0.
	expect([1, 2, 3].map((shopId) => handlers.get(2452)?.({ uid, shopId }))).toEqual([14, 4, 0]);
});

test("texts of a reply that are absent or broken hold nothing", () => {
	// Three kinds of damage: a number sent as text with a field absent, a text that doesn't parse,
	// and one that parses to null. They become a number and 0, and twice an empty object.
	MSG_zhengzhan_info.recv({ duplicateInfo1: '{"duplicateId":"650102"}', taskInfo: "{", shopInfo: "null" });
	const { duplicateInfo1, taskInfo, shopInfo } = MSG_zhengzhan_info.serverInfo;
	expect([duplicateInfo1, taskInfo, shopInfo]).toEqual([{ duplicateId: 650102, diJiGuan: 0 }, {}, {}]);
});
