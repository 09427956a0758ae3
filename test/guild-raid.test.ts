/** The guild raid, played by taps against the local server. */
import { describe, expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID, STRS } from "#cfg/texts";
import { announce, find, type Node, Widget } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { CAMPS, type Camp } from "#model/guild-raid/rules";
import { MSG_ArmyGroup_RoleDamageRank } from "#msg/guild-raid";
import { SceneManager } from "#ui/framework/scene-manager";
import { clock, DAY, MINUTE } from "../server/clock";
import { amountsOf, defendersOf, lifeLeft, raidOf, strike, wholeLife } from "../server/features/guild-raid-day";
import { admit, type Guild } from "../server/features/guild-record";
import { dissolve } from "../server/features/guilds";
import { fight } from "../server/fights/fight";
import { livesAfter } from "../server/fights/wounds";
import { madeUp, numberAtLevel } from "../server/people";
import { undoneIn } from "../server/undone";
import { enterBuilding, guildNamed, inGuild, isAt } from "./support/guild-life";
import {
	account,
	atHour,
	has,
	holdNextReply,
	host,
	loseNext,
	player,
	press,
	refuseNext,
	says,
	screen,
	sent,
	settled,
	shows,
	sitThroughFight,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, dotted, frames } from "./support/player";

const CHALLENGE = "btn_yly2_1_jtfb1_tiaozhan";
const FIGHT = "btn_jtylytz_tiaozhan";
const CONFIRM = "btn_tzyzgqxtts_queding";

/** Leaves each defender of a camp so much life, by the hand of the player's mate. */
function wound(guild: Guild, camp: Camp, life = 0): void {
	// The life given goes to the first defender and the others get 0. So the default fells the
	// camp, and 1 leaves it a single point for the player's own blow.
	const raid = raidOf(guild);
	strike(
		guild,
		raid,
		camp,
		"rival",
		raid.camps[camp].hp.map((_, at) => (at === 0 ? life : 0)),
		clock.now(),
	);
}

/**
 * Noon lies within the raid's hours. The preparation runs once the guild exists but before the
 * building is entered, so the client loads the state already prepared.
 */
async function onMap(prepare: (guild: Guild) => void = () => {}): Promise<Guild> {
	await atHour(12);
	const guild = await inGuild("me", "rival");
	prepare(guild);
	await enterBuilding("yanlianying");
	await press(screen(), CHALLENGE);
	frames(0.5);
	return guild;
}

async function openCamp(camp: Camp): Promise<Node> {
	// The picture ending in _a belongs to a standing camp; tests that tap a fallen one use _b.
	await press(screen(), `Image_zhenying${camp}_a`);
	frames(0.5);
	// Fails the test at once if no pop-up came up, which also lets callers take the result as a
	// Node without a null check.
	return host.armyGroupFightInfo ?? expect.unreachable();
}

describe("the hours", () => {
	// The rows sit close on both sides of the limits: closed at 9:58, open at 10:01 and 21:58,
	// closed again at 22:00 sharp.
	test.each([
		[9, 58, false],
		[10, 1, true],
		[21, 58, true],
		[22, 0, false],
	])("at %i:%i the map opens: %s", async (hour, minute, opens) => {
		await inGuild("me");
		await atHour(hour, minute);
		await enterBuilding("yanlianying");
		await press(screen(), CHALLENGE);
		expect(isAt(LAYER_ID.ARMYGROUP_RAIDMAP)).toBe(opens);
		if (!opens) expect(told()).toBe(STRID.MRSDED);
	});

	test("an open map follows the close: the next chapter stands, and no camp can be stormed", async () => {
		await onMap((guild) => CAMPS.forEach((camp) => void wound(guild, camp)));
		await atHour(22);
		// Nothing is tapped here: the open map has to notice the close by its own ticking and then
		// fetch the new chapter.
		frames(3.5);
		await settled();
		expect(says(screen(), "lb_yly1_zhangjie")).toBe("Chapter 2 Sishui Pass");
		// The chapter just passed has a reward waiting, which is the one dot left on the map.
		expect(dotted(screen())).toEqual(["btn_jtyly3_jiangli"]);
		await press(screen(), "Image_zhenying1_a");
		expect(told()).toBe(STRID.MRSDED);
	});

	test("a chapter whose camps have all fallen tells of its treasure, no longer of fights, and still leads there", async () => {
		// Hides the imported helper of the same name: this one gives whichever of the two notices
		// stands on the screen, so that exactly one can be demanded.
		const told = () => [STRID.MRSDED, STRID.SYJP].filter((words) => texts(screen()).includes(words));
		const guild = await onMap((guild) => [1, 2, 3].forEach((camp) => void wound(guild, camp as Camp)));
		await press(screen(), "btn_yly1_fanhui");
		expect(told()).toEqual([STRID.MRSDED]);
		// The fourth camp falls on the server only; the building is entered again to read it.
		wound(guild, 4);
		await enterBuilding("yanlianying");
		expect(told()).toEqual([STRID.SYJP]);
		await press(screen(), CHALLENGE);
		expect(isAt(LAYER_ID.ARMYGROUP_RAIDMAP)).toBe(true);
	});

	test.each([
		["with a camp standing", 1, [1, 2, 3], 1, 0],
		["the last one", 10, [1, 2, 3, 4], 10, 10],
	] as const)("a chapter begins anew: %s", async (_what, chapterId, fallen, next, passed) => {
		// Dropping the raid makes raidOf set up a new one for the chapter just assigned, so this
		// has to precede the blows.
		const guild = Object.assign(await inGuild("me"), { chapterId, raid: undefined }) as Guild;
		for (const camp of fallen) wound(guild, camp);
		clock.advance(DAY);
		// A chapter with a camp standing is begun again and adds nothing to the passed ones. The
		// tenth is repeated although it was passed, and so all ten are listed. No fallen camp is
		// carried over in either case.
		expect(peer(DataManager.uid)("6921")).toMatchObject({
			chapterId: next,
			killEnemyList: [],
			chapterList: { length: passed },
		});
	});
});

describe("a fight", () => {
	test("is replayed though the refresh is lost, and leaves less life and more contribution", async () => {
		const guild = await onMap();
		// Both numbers are copied before the fight, since the player object changes with it.
		const [{ guiddare, contribution }, camp] = [player, await openCamp(2)];
		loseNext(1101);
		await press(camp, FIGHT);
		const words = await sitThroughFight();
		// Rewards without a victory: the camp was worn down but still stands.
		expect([words.includes("Battle rewards"), words.includes("Victory")]).toEqual([true, false]);
		await caughtUp();
		expect(isAt(LAYER_ID.ARMYGROUP_RAIDMAP)).toBe(true);
		expect(says(screen(), "lb_jtyly3_cishuo")).toBe(String(guiddare - 1));
		// 150 is the least a fight pays; the damage done can add to it.
		expect(player.contribution).toBeGreaterThanOrEqual(contribution + 150);
		const left = lifeLeft(raidOf(guild), 2);
		expect(left).toBeLessThan(wholeLife(guild, 2));
		// The pop-up is opened again to see that the client's figure agrees with the server's
		// record.
		expect(says(await openCamp(2), "lb_jtylytz_shengmingzhi")).toBe(`${left}/900000`);
	});

	test("is shown to a player who has closed its pop-up before the reply came", async () => {
		await onMap();
		const camp = await openCamp(2);
		// The hold has to be in place before the tap. The pop-up is then closed while the request
		// is under way, so the reply must be handled without it.
		const arrive = holdNextReply(6922);
		await press(camp, FIGHT);
		host.removeAllLayers();
		await arrive();
		expect(await sitThroughFight()).toContain("Battle rewards");
	});

	test("that fells the camp pays for the last blow, names the player and lights the treasure", async () => {
		// One point of life is left, so any blow fells the camp and the damage adds nothing: the
		// 350 below are 150 for the fight and 200 for the last blow.
		const guild = await onMap((own) => wound(own, 3, 1));
		const { contribution } = player;
		await press(await openCamp(3), FIGHT);
		expect(await sitThroughFight()).toEqual(expect.arrayContaining(["Victory", "200"]));
		expect([player.contribution - contribution, guild.exp]).toEqual([350, 100]);
		expect(says(screen(), "lb_yly2_2zy3jsz_mingcheng")).toBe(player.rolename);
		expect(dotted(screen())).toEqual(["img_yly2_2_baozang"]);
		// A fallen camp answers with a notice instead of opening its pop-up.
		await press(screen(), "Image_zhenying3_b");
		expect(told()).toBe(STRID.YBJP);
	});

	test("is not to be had after the close: the pop-up goes, and the server refuses", async () => {
		const guild = await onMap();
		await atHour(21, 59);
		const camp = await openCamp(1);
		// The server's clock is ahead of what the client knows.
		clock.advance(2 * MINUTE);
		frames(2);
		// The server stands at 22:01 while the client still believes in 21:59, so the button works
		// and the refusal comes from the server. Empty scores show that no fight was recorded.
		await press(camp, FIGHT);
		expect([told(), raidOf(guild).scores]).toEqual([STRID.MRSDED, {}]);
		// Nothing is given here; the exchange brings the client up to the server's time, after
		// which the pop-up closes by itself.
		await has("");
		frames(2);
		expect(host.armyGroupFightInfo).toBeNull();
		await atHour(9, 59);
		// The request is sent past the client to see that the server also refuses in the last
		// minute before opening.
		expect(peer(account().uid)("6922", { duplicateType: 1 })).toBe(36);
	});

	test("against a camp that fell meanwhile costs nothing", async () => {
		const guild = await onMap();
		const [{ guiddare }, camp] = [player, await openCamp(1)];
		// Falls behind the back of the open pop-up, which still offers the fight.
		wound(guild, 1);
		await press(camp, FIGHT);
		// The attempts are read from the server's account, not the client's copy, to show that
		// none was taken.
		expect([told(), SceneManager.isFight, account().role.roleinfo.guiddare]).toEqual([STRID.DRYBJS, false, guiddare]);
		expect([find(camp, FIGHT, Widget).touchEnabled, says(camp, "lb_jtylytz_shengmingzhi")]).toEqual([
			false,
			expect.stringMatching(/^0\//),
		]);
		// The map knows it now, too.
		host.removeAllLayers();
		await press(screen(), "Image_zhenying1_b");
		expect(told()).toBe(STRID.YBJP);
	});

	test("mates wear the camps down but pass no chapter; a lord of level 30 passes the first alone in a day", async () => {
		await atHour(9);
		const guild = await inGuild("me");
		// Nineteen mates and the player make a guild of twenty; the player does nothing, so any
		// loss of life is the mates' work.
		for (let n = 1; n <= 19; n++) admit(guild, madeUp(n).uid);
		await atHour(21, 59);
		// The mean over the four camps of the part of life left. Camps at 0.5, 0.5, 0.4 and 0.4
		// would give 0.45, inside the limits below.
		const share = CAMPS.reduce((sum, camp) => sum + lifeLeft(raidOf(guild), camp) / wholeLife(guild, camp), 0) / 4;
		expect(share).toBeGreaterThan(0.3);
		expect(share).toBeLessThan(0.6);

		await atHour(23);
		const [raid, team] = [raidOf(guild), madeUp(numberAtLevel(30)).team()];
		// Counted over all camps together. Each fight meets the defenders as the one before left
		// them, and strike records the new lives until the camp is marked as fallen. The limit of
		// 99 ends the loop for a team too weak to win, which then fails the check for 30.
		let fights = 0;
		for (const camp of CAMPS)
			for (; !raid.camps[camp].fall && fights < 99; fights++)
				strike(
					guild,
					raid,
					camp,
					"",
					livesAfter(raid.camps[camp].hp, fight(team, defendersOf(guild, raid, camp), { rounds: 6 }).blue),
					1,
				);
		expect([guild.chapterId, fights <= 30]).toEqual([1, true]);
	});
});

describe("attempts", () => {
	test("without one the fight button sells one, the fourth of a day for more", async () => {
		await onMap();
		const { ingot } = (
			await has("", ({ roleinfo, rolevipinfo }) => {
				// Three bought already make the next the fourth, priced at 75; the first of a day
				// costs 50, as the next test shows.
				Object.assign(roleinfo, { guiddare: 0, vipLevel: 5 });
				rolevipinfo.BuyCorpDupCount = 3;
			})
		).roleinfo;
		const camp = await openCamp(1);
		await press(camp, FIGHT);
		expect(texts(host.systemHintLayer).join()).toContain("75");
		await press(host, CONFIRM);
		expect([says(camp, "lb_jtylytz_tiaozhancishu"), says(screen(), "lb_jtyly3_cishuo")]).toEqual(["1", "1"]);
		expect([player.ingot, player.BuyCorpDupCount]).toEqual([ingot - 75, 4]);
		// One ingot less than the last price, so the next purchase must fail for want of ingots.
		await has("", { ingot: 74 });
		await press(camp, "btn_jtylytz_guanbi");
		await press(screen(), "btn_jtyly3_goumai");
		await press(host, CONFIRM);
		expect(told()).toBe(STRID.YBAOBZ);
		// Eleven o'clock comes round on the next day, when the count of purchases starts again
		// from 0.
		await atHour(11);
		expect(player.BuyCorpDupCount).toBe(0);
	});

	test.each([
		["at its new price", 3, "75"],
		["unless none is left", 5, "the purchase limit is"],
	])("a question that another phone has made stale is asked anew, %s", async (_, BuyCorpDupCount, words) => {
		await onMap();
		const { ingot } = player;
		await press(screen(), "btn_jtyly3_goumai");
		expect(texts(host.systemHintLayer)).toContain("50");
		announce("game_on_hide");
		// Changed on the server while the game is hidden, as another device would do. The question
		// on the screen still says 50, and coming back fetches the new count.
		Object.assign(account().role.rolevipinfo, { BuyCorpDupCount });
		announce("game_on_show");
		await settled();
		await press(host, CONFIRM);
		expect(texts(host).join(" ")).toContain(words);
		// Confirming the old question must not spend anything, neither at the old price nor at the
		// new one.
		expect(player.ingot).toBe(ingot);
	});

	test.each([
		[11, 11, "the purchase limit is 12 a day"],
		[12, 12, STRID.GMCSMT],
	])("at VIP %i none is sold after %i", async (vipLevel, BuyCorpDupCount, words) => {
		await onMap();
		await has(
			"",
			({ roleinfo, rolevipinfo }) =>
				Object.assign(roleinfo, { vipLevel }) && Object.assign(rolevipinfo, { BuyCorpDupCount }),
		);
		await press(screen(), "btn_jtyly3_goumai");
		// Line breaks within a label are folded into single spaces, so the sentence is found
		// however it is wrapped.
		expect(texts().join(" ").replace(/\s+/g, " ")).toContain(words);
		// The server keeps the limit as well, for a request that does not come through the button.
		expect(peer(DataManager.uid)("6927")).toBe(38);
	});

	test("the bar fetches the next one when it is due", async () => {
		await onMap();
		await has("", { guiddare: 3, Guiddareresume: clock.now() + 60_000 });
		await visit(LAYER_ID.ARMYGROUP_RAID);
		expect(says(screen(), "lb_jtyly3_shijian")).toBe("00:01:00");
		clock.advance(61_000);
		// Client and server keep separate clocks, so the client's is moved by the same 61 seconds.
		player.timedifference -= 61_000;
		frames(1.1);
		await settled();
		// The next attempt is counted from when the last was due, not from when it was fetched.
		// About two seconds of the two hours are gone, hence 01:59; the seconds are cut off as
		// they depend on the frames run.
		expect([says(screen(), "lb_jtyly3_cishuo"), says(screen(), "lb_jtyly3_shijian").slice(0, 5)]).toEqual([
			"4",
			"01:59",
		]);
	});

	test("yesterday's unused ones are told to the retrieval", async () => {
		await atHour(12);
		await inGuild("me");
		peer(DataManager.uid)("6922", { duplicateType: 1 });
		// Today's attempts can still be used, so none counts as missed. A day later the one fight
		// is taken off a day's twelve, which leaves 11.
		expect(undoneIn(account(), LEVELLIMIT_TYPE.JUNTUAN)).toMatchObject({ count: 0 });
		clock.advance(DAY);
		expect(undoneIn(account(), LEVELLIMIT_TYPE.JUNTUAN)).toMatchObject({ count: 11, chapter: 1 });
	});
});

test("one box of a fallen camp is opened, whatever the preview has shown, and the preview counts it", async () => {
	const guild = await onMap((own) => wound(own, 2));
	await press(screen(), "img_yly2_2_baozang");
	frames(1);
	// The treasure opens on a camp that has not fallen, so the client refuses without sending
	// 6925. The next tap changes to camp 2.
	await press(screen(), "box47");
	expect([told(), sent().includes("6925")]).toEqual([STRID.TGHKLQ, false]);

	await press(screen(), "img_jtylybz2_di1");
	await press(screen(), "btn_jtylybz_yulan");
	await press(host, "btn_jtylyjtbzyl_guanbi2");
	frames(1);
	// The mate takes box 46 on the server while the screen shows it closed. The player's tap on it
	// is refused but reveals amount and owner, and does not use up the player's own box.
	peer("rival")("6925", { type: 2, Index: 46 });
	await press(screen(), "box46");
	const amounts = amountsOf(guild, raidOf(guild), 2);
	const box = (site: number): string[] => texts(find(screen(), `box${site}`, Widget));
	expect([told(), box(46)]).toEqual([STRID.JTFBBX, [String(amounts[46]), "Rival"]]);

	await press(screen(), "box47");
	expect(box(47)).toEqual([String(amounts[47]), player.rolename]);
	expect(heldOf(ITEM_TYPE.ARMYSOUL, 0)).toBe(amounts[47]);
	expect(shows(screen(), "img_lingwan2")).toBe(true);
	// The player has had box 47, and a second one from the same camp is refused.
	await press(screen(), "box45");
	expect(told()).toBe(STRID.GJTBXL);

	await press(screen(), "btn_jtylybz_yulan");
	await press(host, "btn_jtylyjtbzyl_bingzhong2");
	const closed = [1, 2, 3, 4, 5].map((at) => Number.parseInt(says(host, `lb_jtylyjtbzyl_shuliang${at}`), 10));
	// Boxes are numbered from 0, and 46 and 47 are open, so the first 46 amounts are the closed
	// ones. Each row of the preview must equal the number of those with its grade, from 150 down
	// to 30.
	expect(closed).toEqual(
		[150, 100, 60, 40, 30].map((grade) => amounts.slice(0, 46).filter((one) => one === grade).length),
	);
});

test("a passed chapter's reward is claimed once, in whichever guild; a refused claim is offered again", async () => {
	const guild = await onMap((own) => CAMPS.forEach((camp) => void wound(own, camp)));
	await atHour(23);
	await enterBuilding("yanlianying", "btn_jtyly3_jiangli");
	// The first claim is answered with 0, a refusal; the button must stay usable so that the
	// second tap gets the reward.
	refuseNext(6926, 0);
	await press(host, "btn_claim");
	expect(told()).toBe(STRS["220700"]);
	await press(host, "btn_claim");
	expect([heldOf(ITEM_TYPE.ITEM, 70296), heldOf(ITEM_TYPE.ARMYSOUL, 0), dotted(screen())]).toEqual([1, 100, []]);
	// Chapter 1 was claimed already and chapter 2 is not yet passed, and the server tells the two
	// apart.
	expect([1, 2].map((chapterID) => peer(DataManager.uid)("6926", { chapterID }))).toEqual([32, 0]);
	dissolve(guild);
	admit(guildNamed("Red Sails"), DataManager.uid);
	// The claim of chapter 1 stays with the player in the new guild, while chapter 2, which that
	// guild has passed, can now be claimed.
	expect([1, 2].map((chapterID) => peer(DataManager.uid)("6926", { chapterID }))).toEqual([32, {}]);
});

test("the ranking orders by exchanges, and a head opens the player", async () => {
	// A and B tie at 5. A stable descending sort would keep A ahead of B, but the expected order
	// puts B second, so replacing the exchanges with such a sort would change the ranks.
	const roleGuidList = [5, 5, 7].map((maxHurt, at) => ({ roleName: "ABC"[at] ?? "", maxHurt }));
	MSG_ArmyGroup_RoleDamageRank.recv({ roleGuidList });
	expect(MSG_ArmyGroup_RoleDamageRank.serverInfo.roleList.map(({ roleName, rank }) => roleName + rank)).toEqual([
		"C1",
		"B2",
		"A3",
	]);

	// The blow is struck in the mate's name, so the list holds Rival alone and the player's own
	// place reads as unranked.
	const { name } = await onMap((guild) => wound(guild, 1));
	await press(screen(), "btn_jtyly3_chengji");
	frames(1);
	expect(says(host, "lb_jtylycyzj1_paihang")).toBe(STRID.KWSBK.trim());
	await press(find(host, "list", Widget), "head");
	// The player's card opens on top of the ranking, which stays beneath it; hence the second
	// pop-up is the one read.
	expect(host.popUps).toHaveLength(2);
	expect(texts(host.popUps[1])).toEqual(expect.arrayContaining(["Rival", name]));
});
