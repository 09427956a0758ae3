/** The altar and the shop of a guild, and the badges that lead there. */
import { afterEach, describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { response6906, response6918 } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { ShopManager } from "#model/shops/shop-manager";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { guildOf, guilds } from "../server/features/guilds";
import { badges, enterBuilding, inGuild } from "./support/guild-life";
import {
	atHour,
	has,
	host,
	hourTurned,
	list,
	loseNext,
	loseNextReply,
	player,
	press,
	row,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	tips,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, dotted, frames } from "./support/player";

// One test below sets TZ for each zone; without this reset the tests after it would run in the
// last zone stubbed.
afterEach(() => {
	vi.unstubAllEnvs();
});

const [ALTAR, SHOP] = [0, 2];
const CLAIM = "btn_fbbxyl_lingqu";
const rival = peer("rival");

/**
 * Only taps: whether the offering was accepted is left to the caller, who reads told() or the
 * balances.
 */
async function offer(kind: number): Promise<void> {
	await press(screen(), `img_jtktc2_kantan${kind}`);
	await press(screen(), "btn_jtktc2_queren");
}

/** Opens a chest's preview and taps its button. */
async function claim(place: number): Promise<void> {
	await press(screen(), `btn_jtktc1ktjd_baoxiang${place}`);
	await press(host, CLAIM);
	// A refused claim may leave the preview open, so it is cleared here to keep the next tap on
	// the altar itself.
	host.removeAllLayers();
}

describe("the altar", () => {
	test("one offering a day, one claim of a reached chest, and both anew the next day", async () => {
		const guild = await inGuild("me", "rival");
		await has("", { vipLevel: 1 });
		await enterBuilding("kantanchang");
		await press(screen(), "img_jtktc2_kantan3");
		// VIP 1 is one short for the third kind: the limit is shown and the confirm button is
		// withheld. The second day repeats it at VIP 2 and succeeds.
		expect([told(), says(screen(), "lb_vipxianzhi"), shows(screen(), "btn_jtktc2_queren")]).toEqual([
			STRID.HYDJBT,
			STRID.HYEKQ,
			false,
		]);
		await offer(2);
		expect([player.ingot, says(screen(), "lb_jtjt1_jtgongxian"), says(screen(), "lb_jtjt1_jtjingyan")]).toEqual([
			2250,
			"600",
			"120/600",
		]);
		await press(screen(), "img_jtktc2_kantan1");
		// The client turns the tap down by itself, so the same request is also sent past it to
		// prove that the server holds the rule too.
		expect([told(), peer(DataManager.uid)("6916", { type: 1 })]).toEqual([STRID.NJRYJS, CODE.HAVE_OFFERED]);
		await claim(1);
		expect([sent().includes("6917"), rival("6917", { heavenRewardId: 1 })]).toEqual([false, CODE.NO_PROGRESS]);

		// This offering goes straight to the server, so the altar has to be entered again before
		// the chest shows as reached.
		rival("6916", { type: 1 });
		await enterBuilding("kantanchang");
		// Taken after the offering is paid, so that the differences below hold only what comes in
		// later.
		const { coin } = player;
		await claim(1);
		await claim(1);
		// One 6917 for two claims: the second tap is stopped in the client. The rival's own 6917
		// above is not in this count.
		expect([player.coin - coin, player.getItemNumByItemId(70017), sent().filter((id) => id === "6917").length]).toEqual(
			[14_000, 10, 1],
		);
		// Reward 5 was not claimed under that id, yet it counts as claimed: raising the guild's
		// level within the day opens no second claim.
		Object.assign(guild, { level: 2, progress: 8 });
		expect(peer(DataManager.uid)("6917", { heavenRewardId: 5 })).toBe(CODE.HAVE_CLAIMED);

		clock.advance(DAY);
		await has("", { vipLevel: 2 });
		await enterBuilding("kantanchang");
		// The progress of 8 set above is gone with the day.
		expect(says(screen(), "lb_jtktc1ktjd_dangqianjindu")).toBe("0");
		await offer(3);
		await claim(1);
		// Contribution went from 600 to 2200, so the second day brought 1600; coins rose by
		// another 18,000 after the first day's 14,000.
		expect([player.contribution, player.coin - coin]).toEqual([2200, 32_000]);
	});

	test("an offering that cannot be paid is refused, and one whose reply is lost shows as made", async () => {
		await inGuild("me");
		// 99 ingots are too few for the second kind but enough for the first, which costs 20 and
		// leaves the 79 expected below.
		await has("", { ingot: 99 });
		await visit(LAYER_ID.ARMYGROUP);
		loseNext(1101);
		await press(screen(), "img_jtjt2_kantanchang");
		expect(tips, "nothing was done yet").not.toContain(STRID.QQWHD);
		await caughtUp();
		await offer(2);
		expect([told(), player.contribution]).toEqual([STRID.YBAOBZ, 0]);
		// Here the server has acted and only its answer is missing, so the client must learn of
		// the offering by catching up, not by offering again.
		loseNextReply(6916);
		await offer(1);
		await caughtUp();
		await settled();
		expect([player.ingot, shows(screen(), "btn_jtktc2_queren"), texts(screen()).includes("Offered")]).toEqual([
			79,
			false,
			true,
		]);
	});

	test("made-up people apply to a new guild and offer, so that it reaches a chest; the keeper tells of them", async () => {
		const me = peer(DataManager.uid);
		await inGuild("me");
		clock.advance(5 * MINUTE);
		const { applyList } = me("6906") as response6906;
		expect(applyList).toHaveLength(4);
		for (const { Uid } of applyList) me("6907", { applyUid: Uid, type: 1 });
		me("6916", { type: 1 });
		clock.advance(11 * HOUR);
		// Read from the server's record before the altar is entered, to have a figure that the
		// screen did not supply.
		const progress = guildOf(DataManager.uid)?.progress;
		await enterBuilding("kantanchang");
		// An empty object is the reply of a successful claim; refusals come back as a number.
		expect([Number(says(screen(), "lb_jtktc1ktjd_dangqianjindu")), me("6917", { heavenRewardId: 1 })]).toEqual([
			progress,
			{},
		]);
		const first = texts(screen()).join("");
		// The keeper's words change with time, so after four seconds the joined texts must differ
		// from the first ones.
		frames(4);
		expect([first.includes(STRID.DJTJDJ.trim()), texts(screen()).join("") === first]).toEqual([true, false]);
	});

	test.each(["Asia/Shanghai", "Asia/Dubai", "Europe/Berlin", "America/Denver"])(
		"in an evening of %s the mates have made the day's offerings",
		(zone) => {
			// Must come before the parse: a date and time without an offset is read as local time,
			// so 20:30 is a different instant in each zone.
			vi.stubEnv("TZ", zone);
			clock.set(Date.parse("2026-01-14T20:30"));
			const progressNow = (): number => guilds()[0]?.progress ?? 0;
			const offered = progressNow();
			expect(offered).toBeGreaterThan(0);
			// The same sum a minute before midnight shows that the day's offerings were all in by
			// 20:30.
			clock.set(clock.midnight() - MINUTE);
			expect(progressNow()).toBe(offered);
		},
	);
});

describe("the shop", () => {
	test("three of a good cost three times its price; goods above the guild's level name it", async () => {
		await inGuild("me");
		await has("10,0,1000");
		await enterBuilding("shangdian");
		await press(row("Awakening Pill"), "btn_buy");
		// The guild is below level 2, so the row names that level and the buy button opens no
		// pop-up.
		expect([says(row("Awakening Pill"), "lb_desc"), host.popUps]).toEqual([makeStr(STRID.JTJGM, 2), []]);
		await press(row("Uniform Silk"), "btn_buy");
		// The quantity starts at one; two taps on plus make it three. The 600 gone from 1000 come
		// to 200 each, and 60 items to 20 each.
		await press(host, "btn_plus1", "btn_plus1", "btn_ok");
		const { contribution, roleGuid } = player;
		// Contribution is held in two places on the player, and both must follow a purchase.
		expect([contribution, roleGuid?.contribution, player.getItemNumByItemId(70010)]).toEqual([400, 400, 60]);
		expect(says(row("Uniform Silk"), "lb_desc")).toBe(makeStr(STRID.JRKGNC, 2));
	});

	test("a good without a limit is not sold out; a reward tells that contribution is short", async () => {
		(await inGuild("me")).level = 4;
		await has("10,0,250");
		await enterBuilding("shangdian");
		await press(row("Bale of Uniform Silk"), "btn_buy");
		await press(host, "btn_ok");
		host.removeAllLayers();
		await press(screen(), "btn_jtsd1_jiangli");
		frames(1);
		await press(list().cellAtIndex(0), "btn_buy");
		expect([player.getItemNumByItemId(70042), told()]).toEqual([1, `Contribution ${STRID.BZT}`]);
	});

	test("a timed good's stock falls for everybody, until the next refresh hour", async () => {
		const others = ["a", "b", "c", "d", "e"];
		await inGuild("me", ...others);
		await enterBuilding("shangdian", "btn_jtsd1_xianshi");
		// Asks the server anew at each call, as a mate who has not bought the first good, so isBuy
		// stays 0 while Num falls.
		const shelf = (): response6918["goodsList"] => (peer("a")("6918") as response6918).goodsList;
		// Price and amount are looked up by the ids on the shelf, so the test does not depend on
		// which goods are drawn.
		const [first, second] = shelf().map(({ Id }) => ShopManager.getBaseTimeLimitInfoById(Id ?? 0));
		await press(list().cellAtIndex(0), "btn_buy");
		host.removeAllLayers();
		expect([2350 - player.ingot, player.getItemNumByItemId(first?.goodsid ?? 0)]).toEqual(
			[first?.discountprice, first?.num].map(Number),
		);
		expect([says(list().cellAtIndex(0), "lb_desc"), shelf()[0]]).toMatchObject([
			expect.stringContaining(STRID.YDGMSX),
			{ Num: 4, isBuy: 0 },
		]);

		// Five mates take the whole stock of five while the open list still shows some, so the tap
		// meets a sold-out good and the row corrects itself.
		for (const uid of others) peer(uid)("6919", { Id: Number(second?.id) });
		await press(list().cellAtIndex(1), "btn_buy");
		expect([told(), says(list().cellAtIndex(1), "lb_desc")]).toEqual([
			STRID.DBQSPY,
			`${STRID.YSHOUQ} · ${makeStr(STRID.JTSYJ, 0)}`,
		]);
		await atHour(12);
		await hourTurned();
		expect(shelf()).toMatchObject(Array(4).fill({ Num: 5, isBuy: 0 }));
		expect(says(list().cellAtIndex(1), "lb_desc")).toContain(makeStr(STRID.JTSYJ, 5));
	});

	test("timed goods are renewed at the refresh hours alone, also in the nights in which the clocks change", async () => {
		vi.stubEnv("TZ", "Europe/Berlin");
		const guild = await inGuild("me");
		const renewals = ["2025-03-29T20:30", "2025-10-25T20:30"].map((evening) => {
			clock.set(Date.parse(evening));
			const shelves = Array.from({ length: 34 }, () => {
				clock.advance(HOUR);
				// The shelf is renewed on request, so it has to be asked for before its time is
				// read.
				peer(DataManager.uid)("6918");
				return guild.shelf?.since ?? 0;
			});
			// The first entry has no predecessor and so counts as a renewal. From 20:30, 34 hourly
			// steps end between 5:30 and 7:30 two days on, short of a second 9 o'clock, which
			// gives 21, 9, 12, 18, 21.
			return shelves.flatMap((since, at) => (since === shelves[at - 1] ? [] : new Date(since).getHours()));
		});
		expect(renewals).toEqual(Array(2).fill([21, 9, 12, 18, 21]));
	});
});

test("when nothing is left to take, the badges and the home dot are out", async () => {
	// With progress at 4 a single offering of the first kind reaches the first chest, which keeps
	// the altar's badge lit until the claim further down.
	(await inGuild("rival", "me")).progress = 4;
	// No raid attempts are left, so only the altar and the shop have something to show.
	await has("", { guiddare: 0 });
	await visit(LAYER_ID.MAIN);
	expect(dotted(screen())).toContain("btn_juntuan");
	await visit(LAYER_ID.ARMYGROUP);
	expect(badges()).toEqual([ALTAR, SHOP]);
	await enterBuilding("kantanchang");
	await offer(1);
	await enterBuilding("shangdian");
	expect(dotted(screen())).toEqual(["btn_jtsd1_xianshi", "btn_jtsd1_jiangli"]);
	// Opening the timed goods is enough to put out their dot; nothing is bought there.
	await press(screen(), "btn_jtsd1_xianshi");
	await press(screen(), "btn_jtsd1_jiangli");
	frames(1);
	await press(list().cellAtIndex(0), "btn_buy");
	host.removeAllLayers();
	expect(dotted(screen())).toEqual([]);
	await visit(LAYER_ID.ARMYGROUP);
	expect(badges()).toEqual([ALTAR]);
	await enterBuilding("kantanchang");
	await claim(1);
	await visit(LAYER_ID.ARMYGROUP);
	expect(badges()).toEqual([]);
	await visit(LAYER_ID.MAIN);
	expect(dotted(screen())).not.toContain("btn_juntuan");
});
