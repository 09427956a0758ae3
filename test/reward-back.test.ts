/** Buying back what was missed yesterday. */
import { beforeEach, expect, test } from "vitest";
import { STRID } from "#cfg/texts";
import { Button, find, type Node } from "#kit";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { RewardBackManager } from "#model/reward-back/reward-back-manager";
import { RowList } from "#ui/widgets/row-list";
import { clock, MINUTE } from "../server/clock";
import { leftUndone } from "../server/undone";
import { ask, daysLater, owned, toIdleScreen } from "./support/events";
import { account, has, host, player, press, says, screen, sent, shows, texts, told } from "./support/newcomer";

const { JUNTUAN, BOSSBATTLE, YIZUTANXIAN } = LEVELLIMIT_TYPE;
const [RETRIEVE, SURE, COUNT] = ["btn_gjyxzs2_zhaohui", "btn_gjyxzs3_queding", "lb_gjyxzs2_yiwancheng"];
const DESTINY_STONE = 70012;

// Raid and adventure tell simple things here; what they really leave undone is the matter of their own tests.
beforeEach(() => {
	leftUndone(JUNTUAN, () => ({ count: 1, chapter: 7 }));
	leftUndone(YIZUTANXIAN, () => ({
		count: 1,
		points: [4],
		rewards: "4,70018,5;6,0,100;4,70017,1;4,70013,1;4,70014,1;",
	}));
});

/**
 * Read afresh on each call, because a retrieval changes the order of the rows.
 */
const rows = (): Node[] => [...find(host.topRewardBackMainLayer as Node, "list", RowList).cells];
/**
 * Fails the test at once if no row bears the name, so callers never get undefined.
 */
const named = (name: string): Node => rows().find((one) => says(one, "lb_name") === name) ?? expect.unreachable();

async function open(): Promise<void> {
	await toIdleScreen();
	await press(screen(), "btn_gjgj0_gjzhushou");
	await has("");
}
/**
 * The row's button only opens the preview; the purchase is made by the button in there.
 */
async function retrieve(name: string): Promise<void> {
	await press(named(name), RETRIEVE);
	await press(host.topRewardBackPreviewLayer, SURE);
}

test("at level 30 only the raid's row is open; what opens today was not missed yesterday", async () => {
	await has("", { level: 30 });
	await daysLater(1);
	await open();
	const [raid, ...locked] = rows().map((one) => [
		says(one, "lb_gjyxzs2_neirong"),
		says(one, COUNT),
		find(one, RETRIEVE, Button).touchEnabled,
	]);
	expect(raid?.slice(1)).toEqual(["Left: 1/1", true]);
	expect(locked).toEqual(["40", "80"].map((level) => [`Open when Team Level ${level}`, STRID.BKZHAOHUI, false]));
	// The server's code changes from 80 to 14 when he reaches level 40 today: the function is open
	// now, but there is nothing of yesterday to buy back. The same 14 answers below, once both
	// fights are bought.
	expect(ask(5315, { functionid: BOSSBATTLE })).toBe(80);
	await has("", { level: 40 });
	expect(ask(5315, { functionid: BOSSBATTLE })).toBe(14);
});

test("yesterday's missed fights are bought back one by one, for ingots", async () => {
	const fightTheBoss = () => expect(ask(1502)).toHaveProperty("damage");
	// Eight fights leave two undone, which the row shows as 2/2 on the next day.
	for (let fight = 0; fight < 8; fight++) {
		fightTheBoss();
		clock.advance(MINUTE);
	}
	await daysLater(1);
	// One fight costs 10, so 19 ingots pay for the first and leave 9, one too few for the second.
	await has("", { ingot: 19 });
	await open();
	expect([says(named("Devil War"), COUNT), RewardBackManager.isShwoRedDot()]).toEqual(["Left: 2/2", true]);
	await retrieve("Devil War");
	expect([says(named("Devil War"), COUNT), owned(DESTINY_STONE), player.ingot]).toEqual(["Left: 1/2", 100, 9]);

	await has("");
	await retrieve("Devil War");
	// The client refuses by itself, without sending anything; asked directly, the server refuses
	// as well, with code 5.
	expect([told(), sent(), ask(5315, { functionid: BOSSBATTLE })]).toEqual([STRID.YBAOBT, [], 5]);
	await has("7,0,11;");
	// The preview has stayed open after the refusal, so pressing its button again is enough.
	await press(host.topRewardBackPreviewLayer, SURE);
	expect([shows(named("Devil War"), "img_gjyxzs2_yizhaohui"), ask(5315, { functionid: BOSSBATTLE })]).toEqual([
		true,
		14,
	]);

	// A day on which he stayed away leaves everything undone.
	fightTheBoss();
	// The fight just fought belongs to the day before yesterday by then, so it doesn't lower the
	// 10 of the day he stayed away.
	await daysLater(2);
	expect(ask(5314)).toMatchObject({ gameassist: "42,1,0;59,10,0;69,-1,0;" });
});

test("the raid pays by its chapter, the adventure all at once; what is retrieved sinks", async () => {
	await has("", { level: 80 });
	await daysLater(1);
	await open();
	// The raid stood first and is last after its retrieval, behind the two rows that can still be
	// bought back.
	await retrieve("Alliance Raids Left");
	expect(rows().map((one) => says(one, "lb_name"))).toEqual(["Devil War", "Relic Adventure", "Alliance Raids Left"]);
	await retrieve("Relic Adventure");
	// The 5 stones are the entry "4,70018,5" of the rewards set up above; the 30 ingots are the
	// price of both retrievals together.
	expect([account().role.roleinfo.contribution, owned(70018), player.ingot]).toEqual([310, 5, 2350 - 30]);
	expect(texts(host.popUps.at(-1))).toEqual(expect.arrayContaining(["Break Stone", "Plain Whetstone"]));
});
