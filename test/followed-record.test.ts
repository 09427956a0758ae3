/** What the patrol, a payment or another phone brings is seen at once on the screen that stands open. */
import { expect, test, vi } from "vitest";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { ROLE_FLAG } from "#cfg/role-flag";
import { announce, director, EditBox, find, Node, pt, ScrollView } from "#kit";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { MSG_user_roleInfo } from "#msg/role";
import { NET } from "#net/net";
import { exhibits } from "#ui/exhibits";
import { SceneManager } from "#ui/framework/scene-manager";
import { clock, DAY, HOUR, SECOND } from "../server/clock";
import { arena } from "../server/features/arena";
import { account, has, host, list, player, press, says, screen, settled, visit } from "./support/newcomer";
import { frames } from "./support/player";

const HORSES = "4,70281,2;";
const RICHER = { vipLevel: 12 };

// Each row gives a page, one label on it, and the goods or fields whose arrival must change that
// label.
test.each<[string, LayerId, string, string, Parameters<typeof has>[1]]>([
	["the tower's resets", LAYER_ID.YUANZHENGGUANQIA, "lb_tzyzgqyz3_mianfei", "", RICHER],
	["the teams that may still leave", LAYER_ID.FOREIGNEXPLORE, "lb_tzyztx1_kepaiqian2", "", RICHER],
	["the horses", LAYER_ID.HORSERACEMYSTABLELAYER, "lb_sm1gn3_shuliang3", HORSES, {}],
	["the VIP level of its packs", LAYER_ID.ACTIVITY, "lb_hdrchd1_shijian", "", RICHER],
	["the arena's prestige", LAYER_ID.JUNBEIJINGSAI, "lb_tzjbjs1_shengwang", "", { prestige: 4321 }],
])("%s", async (_, id, label, goods, info) => {
	ActivityManage.openActivity = ActivityType.ACTIVITY_VIPLIBAO;
	// The low VIP level comes first, so that the later 12 is a real change and the label has
	// something to follow.
	await has("", { vipLevel: 1, level: 80 });
	await visit(id);
	const before = says(screen(), label);
	// The page is not visited again: the label has to change on the screen that is already open,
	// within the frames that follow.
	await has(goods, info);
	frames(0.1);
	expect(says(screen(), label)).not.toBe(before);
});

test("what another phone has spent is seen once the server refuses", async () => {
	await visit(LAYER_ID.SHENJIANGSHOP);
	// This writes to the server's account behind the client's back. The next line makes sure that
	// the client still holds the old sum, without which the final 7 would prove nothing.
	account().role.roleinfo.ingot = 7;
	expect(player.ingot).toBeGreaterThan(7);
	await press(screen(), "btn_refresh");
	expect(player.ingot).toBe(7);
});

// The columns are: open the page, change the account on the server, read the label, and the text
// expected in the end.
test.each<[string, () => unknown, () => unknown, () => string, string]>([
	[
		"free recruitment",
		() => visit(LAYER_ID.MALL),
		() => Object.assign(account().role.roleinfo, { nextfreesjtime: clock.now() + DAY }),
		() => says(find(screen(), "img_sczx2_shenjiang", Node), "lb_shijian"),
		"Free in 24:00:00",
	],
	[
		"free reset",
		() => visit(LAYER_ID.TONGQUETAI),
		() => account().terrace.resetcount++,
		() => says(screen(), "lb_tqt2_huafei"),
		"50",
	],
	[
		"place in the arena",
		() => visit(LAYER_ID.JUNBEIJINGSAI),
		() => arena.swap(account(), 23),
		() => says(screen(), "lb_tzjbjs1_paiming"),
		"23",
	],
	[
		"free new name, and keeps the one that was typed",
		() => {
			// What is read at the end includes the typed name, so a pop-up that came back with the
			// new price but an emptied field would fail.
			host.showTopChangeNameLayer();
			find(host, "tf_gm_mingcheng", EditBox).type("Zilong");
		},
		() => Object.assign(account().role.roleinfo, { freeChangeName: 0 }),
		() => `${find(host, "tf_gm_mingcheng", EditBox).text}: ${says(host, "lb_gm_jiage")}`,
		"Zilong: 200",
	],
])("a page that comes back into sight knows what another phone has done with the %s", async (_, go, act, look, end) => {
	await go();
	announce("game_on_hide");
	act();
	// The change must not be visible yet; otherwise the return into sight would not be what
	// brought it.
	expect(look()).not.toBe(end);
	announce("game_on_show");
	// Checked before anything settles: the return itself has to start a question to the server.
	expect(NET.mustWait()).toBe(true);
	await settled();
	expect(look()).toBe(end);
});

test.each(["StarRankInfo", "JUNBEIJINGSAI", "DOUBLEELEVENACTIVITY"])(
	"a page that comes back into sight shows %s where the player has scrolled it",
	async (name) => {
		exhibits()
			.find((one) => one.name === name)
			?.open();
		frames(1);
		await settled();
		const rows = list(host.popUps.at(-1));
		// Halfway between both ends, so that a list thrown back to either end is noticed. The
		// check below, that it lies beyond -100, makes sure that there was something to scroll.
		rows.offset = pt(0, (rows.nearOffset.y + rows.farOffset.y) / 2);
		const { y } = rows.offset;
		expect(y).toBeLessThan(-100);
		announce("game_on_show");
		await settled();
		expect(rows.offset.y).toBe(y);
	},
);

test.each([
	["set back", -HOUR, 0],
	["set ahead", HOUR, 0],
	["set back while nobody looked for two hours", -HOUR, 2 * HOUR],
])("after the phone's clock has been %s the countdowns are right again, for one question", async (_, by, away) => {
	await visit(LAYER_ID.DICE);
	const now = Date.now;
	// The phone's clock moves by the shift and by the time away, while the next line takes the
	// shift back for the server. In the third row the phone gains one hour and the server two, so
	// 14 hours become 12.
	vi.spyOn(Date, "now").mockImplementation(() => now() + by + away);
	clock.advance(-by);
	const ask = vi.spyOn(MSG_user_roleInfo, "send");
	frames(1);
	await settled();
	// More frames pass after the clock is right again, to show that they don't ask a second time.
	frames(3);
	expect(says(screen(), "lb_choujiangx_daojishi")).toBe(`Refresh in ${14 - away / HOUR}:00:00`);
	expect(ask).toHaveBeenCalledTimes(1);
});

test("an answer that comes as the phone is locked doesn't put the countdowns back", async () => {
	await visit(LAYER_ID.DICE);
	const arrive = vi.spyOn(director, "post");
	SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ROLE));
	// The answer has to be posted but not yet handled when the phone's clock leaps two hours. The
	// frame below then handles an answer that is two hours old, and the countdown must show 12
	// hours, not 14.
	await vi.waitFor(() => expect(arrive.mock.calls.flat()).toContain("the answer to message 1101"), 60_000);
	const now = Date.now;
	vi.spyOn(Date, "now").mockImplementation(() => now() + 2 * HOUR);
	frames(1);
	await settled();
	frames(1);
	expect(says(screen(), "lb_choujiangx_daojishi")).toBe("Refresh in 12:00:00");
});

test("a page of the activities' hub is built once", async () => {
	ActivityManage.openActivity = ActivityType.ACTIVITY_VIPLIBAO;
	await visit(LAYER_ID.ACTIVITY);
	const page = list().parent;
	await visit(LAYER_ID.PACKAGE);
	await visit(LAYER_ID.ACTIVITY);
	// `toBe` compares the objects themselves, so an equal page that was built anew would fail.
	expect(list().parent).toBe(page);
});

/**
 * Eight goods, from "18,400011,1;" to "18,400081,1;", which give the strip of treasures enough to
 * scroll.
 */
const PIECES = [1, 2, 3, 4, 5, 6, 7, 8].map((treasure) => `18,4000${treasure}1,1;`).join("");

test.each<[string, LayerId, string, string]>([
	["treasures to put together", LAYER_ID.SNATCHTREASURE, "slv_tzjxldjxld1_baowu", PIECES],
	["uniforms", LAYER_ID.UNIFORM, "slv_sz2xlb_xialiebiao", ""],
	["chapters", LAYER_ID.SANGUOZHI, "slv_kjyj1_kejiyanjiu", ""],
])("the strip of %s stays where the player has scrolled it", async (_, id, name, goods) => {
	await has(goods, { level: 80 });
	await visit(id);
	const strip = find(screen(), name, ScrollView);
	strip.offset = strip.farOffset;
	const { x } = strip.offset;
	expect(x).toBeLessThan(-100);
	// New goods change the player's record while the strip stands at its far end, and that must
	// not move it.
	await has("6,0,1;");
	frames(1);
	expect(strip.offset.x).toBe(x);
});

test.each([
	"TopZhengZhanBattle",
	"TopRewardBackPreviewLayer",
	"TopExploreDispatchHeroLayer",
	"TopExploreChooseHeroLayer",
])("%s is one day's offer, and closes at the servers' midnight", async (name) => {
	exhibits()
		.find((one) => one.name === name)
		?.open();
	const untilMidnight = clock.midnight() - clock.now();
	// The first step ends five seconds before midnight, with the pop-up still open; the second
	// goes six further, one second past it.
	for (const [later, shown] of [
		[untilMidnight - 5 * SECOND, 1],
		[6 * SECOND, 0],
	] as const) {
		clock.advance(later);
		// Advancing the server's clock leaves the phone's where it is, so the difference between
		// them is moved by the same amount.
		player.timedifference -= later;
		frames(1.1);
		expect(host.popUps).toHaveLength(shown);
	}
});
