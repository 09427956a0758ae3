/** Treasures and war banners are listed, grown and sold, by taps against the local server. */
import { expect, test } from "vitest";
import { ATTRI_TYPE } from "#cfg/attributes";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { find, type Node, Widget } from "#kit";
import { Formats } from "#model/formats";
import { RoleTreasure } from "#model/record/role-treasure";
import { RoleWeapon } from "#model/record/role-weapon";
import { afterFeeding } from "#model/treasure/strengthening";
import { WeaponManager } from "#model/treasure/weapon-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { FLAG, treasureIntensifyArgs, weaponIntensifyArgs } from "#ui/treasure/args";
import type { RowList } from "#ui/widgets/row-list";
import type { PlayerRecord } from "../server/accounts";
import { teamOf } from "../server/fights/teams";
import {
	account,
	has,
	host,
	loseNextReply,
	player,
	press,
	requestsOf,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, frames } from "./support/player";

type Treasure = Partial<PlayerRecord["roletreasure"][number]>;

const STRENGTHEN = "btn_shengji_baowuqianghua";
const RICH = "6,0,9000000;";

const rows = (name: string): RowList<{ id: string }> => find(screen(), name, Widget) as RowList<{ id: string }>;
/** The paper that is in sight. */
const page = (): Node => shownIn(screen()).find(({ name }) => name === "panel_paper") as Node;
/**
 * The words of one row from left to right: its label, the value now, and what the step would add,
 * as in "Level", "1", "+7". Rows without a preview have only the first two.
 */
const line = (at: number): string[] => texts(find(page(), `line${at}`, Widget));
const first = (): RoleTreasure => player.treasureList[0] as RoleTreasure;

/** The first of the goods' treasures is the one that grows. */
async function growing(goods: string, type: number = FLAG.INTENSIFY, state: Treasure = {}): Promise<void> {
	// The state is laid over the record after the goods have come, so index 0 is the first
	// treasure named in `goods`. The screen's arguments wait for this too, since first() reads the
	// player's list, and they must be set before the visit opens the screen.
	await has(goods, ({ roletreasure }) => Object.assign(roletreasure[0] ?? {}, state));
	Object.assign(treasureIntensifyArgs, { info: first(), type });
	await visit(LAYER_ID.TREASUREINTENSIFY);
}

/**
 * Ticks the top boxes of the chooser. A frame has to pass before its rows can be found, and as the
 * boxes all share one name, each is tapped through its own parent. With fewer boxes than `count`,
 * it ticks those there are.
 */
async function tickFirst(count: number): Promise<void> {
	frames(1);
	const boxes = shownIn(host.chooseListLayer).filter(({ name }) => name === "cb_zlbwjcs_xuanze");
	for (const box of boxes.slice(0, count)) await press(box.parent, box.name);
}

// ---- rules

test.each([
	["short of the level", 1, 5, 10, { level: 1, exp: 15 }],
	["filling it exactly", 1, 5, 15, { level: 1, exp: 20 }],
	["filling the next one exactly", 1, 0, 60, { level: 3, exp: 0 }],
	["beyond the top", 79, 0, 9000, { level: 80, exp: 7420 }],
])("a meal %s", (_, treasureStrengthLevel, treasureexp, meal, expected) => {
	// Level 1 takes 20 and level 2 takes 40. So 5 + 15 fills level 1 and still stays there with
	// 20, while 60 pays the first 20 and then fills level 2 exactly, which ends at level 3 with 0.
	// From 79, 1580 of the 9000 are used up and the other 7420 are kept at level 80.
	const treasure = Object.assign(new RoleTreasure(), { treasureId: 40001, treasureStrengthLevel, treasureexp });
	expect(afterFeeding(treasure, meal)).toEqual(expected);
});

test("tenths are cut, but not by noise", () => expect([0.7 * 3, 2.75].map(Formats.cutToTenths)).toEqual([2.1, 2.7]));

test("a banner's first rolls are judged by their place in the range", () => {
	// The edges of the range: 140 still belongs to quality 3 and the least bit more to 4, 200 is
	// the last value with a quality, and 201 has none.
	const baseattributes = { "1:1": 140, "2:1": 140.01, "3:1": 200, "4:1": 201 };
	const banner = Object.assign(new RoleWeapon(), { weaponProductionId: 130017, baseattributes });
	expect(WeaponManager.getBasePropertyQuality(banner).map(({ quality }) => quality)).toEqual([3, 4, 6, undefined]);
});

// ---- strengthening

test("auto-add takes cheap food only, and the previewed level is the one reached", async () => {
	await growing("3,40007,1;3,40001,3;3,40005,1;3,40018,1;", FLAG.INTENSIFY);
	// The growing one is put on the lead, so that its new level also shows in his `fight` at the
	// end.
	await has("", ({ roletreasure, roleinfo }) =>
		Object.assign(roletreasure[0] ?? {}, { tankSeqid: roleinfo.tankSeqid }),
	);
	await press(screen(), STRENGTHEN);
	expect(told()).toBe(STRID.QXZBW);
	// Auto-add fills the slots and "reduce2" takes one piece out again, so the preview has to
	// follow both taps.
	await press(screen(), "btn_shengji_tianjia", "reduce2");
	expect([line(1), line(2), says(screen(), "lb_shengji_jinbi")]).toEqual([
		["Level", "1", "+7"],
		["Attack", "+220", "+140"],
		"1.20K",
	]);
	// Plain numbers, taken before the request, so they keep the old state when the player's record
	// moves on.
	const { coin, fight } = player;
	await press(screen(), STRENGTHEN);
	// The news of level 8 is out at once, while the row still says 1: it counts up over the next
	// frames, and the 4 frames' worth below bring it to its end.
	expect([texts(), line(1)]).toEqual([expect.arrayContaining(["Now level 8", "Attack +140"]), ["Level", "1"]]);
	// What comes in meanwhile does not cut the count short.
	await has("4,70038,1;");
	expect(line(1)).toEqual(["Level", "1"]);
	frames(4);
	expect([line(1), first().treasureexp, coin - player.coin]).toEqual([["Level", "8"], 80, 1200]);
	// Five treasures lay beside the growing one. Two of kind 40001 and the 40018 were eaten; one
	// 40001 is left because of "reduce2", and 40005 because auto-add passed it over.
	expect([player.treasureList.map(({ treasureId }) => treasureId), player.fight > fight]).toEqual([
		[40007, 40001, 40005],
		true,
	]);
});

test("food is chosen by hand; a coin too few stops it, and a small meal tells its experience", async () => {
	await growing("3,40007,1;3,40001,2;", FLAG.INTENSIFY, { treasureStrengthLevel: 30 });
	// The meal costs 100 coins, so 99 are one too few and the single coin granted later is just
	// enough.
	await has("", { coin: 99 });
	await press(screen(), "slot7");
	await tickFirst(1);
	await press(host.chooseListLayer, "btn_cs3_chushou");
	await press(screen(), STRENGTHEN);
	// The empty list of requests proves that the client itself stops the meal. The chosen food
	// stays in its slot, so the next tap needs no new choice.
	expect([told(), sent()]).toEqual([STRID.JBBZT, []]);
	await has("6,0,1;");
	await press(screen(), STRENGTHEN);
	// At level 30 the 100 exp do not fill the level, so the tip tells the experience instead of a
	// new level.
	expect([told(), player.treasureList.length]).toEqual(["The treasure gained 100 exp.", 2]);
});

test("a meal whose reply is lost shows once the record has caught up", async () => {
	await growing("3,40001,2;3,40005,1;");
	// The server still carries out request 2005 and only its answer is dropped, so the client has
	// to learn the result from its next look at the record.
	loseNextReply(2005);
	await press(screen(), "btn_shengji_tianjia", STRENGTHEN);
	await caughtUp();
	// The first 40001 eats the second, worth 100 exp: 20 and 40 lift it to level 3, and 40 are
	// left over. The price is back at 0 because the slots are empty again.
	expect([line(1), says(screen(), "lb_shengji_jinbi")]).toEqual([["Level", "3"], "0"]);
	await press(screen(), "btn_shengji_tianjia");
	expect(told(), "the purple one is not for auto-add").toBe(STRID.DQMYLS);
});

test("the server feeds nothing that is worn, grown, twice there or the treasure itself", async () => {
	const { roletreasure, roleinfo } = await has("3,40001,4;");
	const [own, spare, worn, grown] = roletreasure.map(({ id }) => id);
	Object.assign(roletreasure[2] ?? {}, { tankSeqid: roleinfo.tankSeqid });
	Object.assign(roletreasure[3] ?? {}, { treasureRefiningLevel: 1 });
	// Sends the meal straight to the server, past the screen and its checks, so what is tested are
	// the server's own rules. The growing treasure is always the first of the four.
	const feed = (fed: unknown[]) =>
		peer(account().uid)("2005", { treasure: [own, ...fed].map((id) => ({ treasureSeqId: String(id) })) });
	// Each of these is refused with 0, the last one being a meal of nothing at all.
	expect([[worn], [grown], [spare, spare], [own], []].map(feed)).toEqual([0, 0, 0, 0, 0]);
});

// ---- refining and merging

const TOP = { treasureStrengthLevel: 80 };

// biome-ignore format: a table
test.each<[string, number, string, Treasure, string]>([
	["refining lacks coins", FLAG.REFINE, "3,40011,2;4,70038,99;", { treasureRefiningLevel: 2 }, STRID.JBBZT],
	["refining lacks a stone", FLAG.REFINE, `3,40011,2;4,70038,19;${RICH}`, { treasureRefiningLevel: 1 }, STRID.BWJLBZ],
	["refining lacks a copy", FLAG.REFINE, `3,40011,1;3,40012,1;4,70038,20;${RICH}`, { treasureRefiningLevel: 1 }, STRID.BWBZ],
	["refining is at its top", FLAG.REFINE, "3,40011,1;", { treasureRefiningLevel: 20 }, STRID.BWJLYD],
	["merging lacks coins", FLAG.MERGE, "3,40011,2;4,70038,20;4,78001,5;", TOP, STRID.YBIBZ],
	["merging lacks a stone", FLAG.MERGE, `3,40011,2;4,70038,20;4,78001,4;${RICH}`, TOP, STRID.BWRJDJ],
	["merging lacks a copy", FLAG.MERGE, `3,40011,1;4,70038,20;4,78001,5;${RICH}`, TOP, STRID.BWRJDJ],
	["merging is at its top", FLAG.MERGE, "3,40011,1;", { ...TOP, treasureRongJinLevel: 10 }, STRID.BWRJYD],
])("%s: the player is told, and keeps what he has", async (_, type, goods, state, tip) => {
	// Most rows are short by a single thing: 19 stones where 20 are needed, 4 where 5 are, or a
	// copy of another kind, 40012 for 40011.
	await growing(goods, type, state);
	// Kept as text because the account's records change in place; a kept reference would change
	// with them and the comparison would hold whatever happened.
	const before = JSON.stringify([account().role.roletreasure, account().role.roleitem, account().role.roleinfo.coin]);
	await press(page(), "btn_step");
	expect([told(), JSON.stringify([account().role.roletreasure, account().role.roleitem, account().role.roleinfo.coin])]).toEqual([tip, before]);
});

test("a red treasure at level 80 is refined and merged for what its papers say", async () => {
	// Enough for one refining and one merging: each eats one copy and 20 of item 70038, and the
	// merging also takes the 5 of 78001. One of the three treasures must be left, and 0 of both
	// items.
	await growing(`3,40011,3;4,70038,40;4,78001,5;${RICH}`, FLAG.REFINE, { ...TOP, treasureRefiningLevel: 1 });
	const { coin } = player;
	await press(page(), "btn_step");
	await press(page(), "btn_step");
	// The button was tapped twice, yet only one request may have gone out, and the level told is
	// 2, one above the start.
	expect([requestsOf(2006).length, texts().includes("Seven-Star Sword refined to level 2")]).toEqual([1, true]);
	await press(screen(), "btn_sflqh_rongjin");
	await press(page(), "btn_step");
	frames(4);
	expect([line(1).slice(1), line(2).slice(1)]).toEqual([
		["1", "2"],
		["+1%", "+2%"],
	]);
	const left = [70038, 78001].map((id) => player.getItemNumByItemId(id));
	expect([first().treasureRefiningLevel, player.treasureList.length, left, coin - player.coin]).toEqual([
		2,
		1,
		[0, 0],
		110_000,
	]);
});

test.each([
	[40011, ATTRI_TYPE.CRITICAL_RATE_INCREACE],
	[40012, ATTRI_TYPE.DODGE_RATE_INCREACE],
])("what unlocks while treasure %i merges counts in fights, as announced", async (kind, attribute) => {
	await has(`3,${kind},1;`);
	const { role } = account();
	// Levels 0 to 10, with the treasure worn by the lead, or it would not count for him. The team
	// is built anew for each level, and an attribute that is missing counts as 0.
	const rates = Array.from({ length: 11 }, (_, treasureRongJinLevel) => {
		Object.assign(role.roletreasure[0] ?? {}, { tankSeqid: role.roleinfo.tankSeqid, treasureRongJinLevel });
		return teamOf(account()).fighters[0]?.attributes[attribute] ?? 0;
	});
	// Half a percent for each level, and what the fifth and the tenth unlock.
	expect(rates.slice(1).map((rate, level) => rate - (rates[level] ?? 0))).toEqual(
		[0.5, 0.5, 0.5, 0.5, 5.5, 0.5, 0.5, 0.5, 0.5, 10.5].map((rise) => expect.closeTo(rise)),
	);
});

test.each([
	[79, "Opens at strengthen level 80", FLAG.INTENSIFY],
	[80, "", FLAG.MERGE],
])("at level %i the merge tab answers %j, and refining stays locked", async (treasureStrengthLevel, tip, tab) => {
	// Both tabs are tapped in turn. If the second one opened, `type` would no longer be what the
	// first one left: the old tab at 79, the merge tab at 80.
	await has("", { level: 20 });
	await growing("3,40011,1;", FLAG.INTENSIFY, { treasureStrengthLevel });
	await press(screen(), "btn_sflqh_rongjin", "btn_sflqh_jinglian");
	expect([told(), treasureIntensifyArgs.type]).toEqual([tip, tab]);
});

// ---- banners

test("a hero's banners are stepped through and upgraded, up to the top", async () => {
	await has(
		`36,130033,1;36,130013,1;36,130014,1;35,0,10;${RICH}`,
		({ roleweaponproduction: [eagle, tiger], roleinfo }) => {
			// Eagle and tiger are both worn by the lead, and the third banner is not. The eagle
			// stands at 20, the top. The tiger's roll is fixed at 30, so that the gain of 3 must
			// end at 33.
			Object.assign(eagle ?? {}, { tankSeqId: roleinfo.tankSeqid, weaponProductionLevel: 20 });
			Object.assign(tiger ?? {}, {
				tankSeqId: roleinfo.tankSeqid,
				attributes: '{"1:1":30}',
				baseattributes: '{"1:1":30}',
			});
			weaponIntensifyArgs.id = tiger?.id ?? "";
		},
	);
	await visit(LAYER_ID.WEAPONINTENSIFY);
	// Tapped twice in a row, which has to make one request 2400 and not two.
	const upgrade = async (): Promise<void> => {
		await press(screen(), "btn_jqqh3_qianghua", "btn_jqqh3_qianghua");
	};
	await upgrade();
	expect([requestsOf(2400).length, player.mkz, texts().includes("Attack  +3")]).toEqual([1, 0, true]);
	expect(texts(page())[2], "it counts up only when the gain has arrived").toBe("30");
	frames(4);
	expect(texts(page()).slice(0, 3)).toEqual(["Level 1", "Attack:", "33"]);
	// The first upgrade has used up all 10 of what it costs, so this one ends in a tip.
	await upgrade();
	expect(told()).toBe(STRID.JHBZ);
	frames(3);
	await press(screen(), "img_jqqh2_jiantou2", "img_jqqh2_jiantou2");
	await upgrade();
	expect([says(screen(), "lb_jqqh2_mingcheng"), told()]).toEqual(["Linen Eagle Banner", STRID.JQDJYM]);
	await press(screen(), "img_jqqh1_juese1");
	expect(told()).toBe(STRID.DQWJSW);
});

// ---- the lists

// biome-ignore format: a table
const LISTS = [
	["treasures", LAYER_ID.TREASURELIST, "things", "btn_sell", "3,40001,14;", LAYER_ID.TREASUREINTENSIFY, "roletreasure"],
	["banners", LAYER_ID.WEAPONLIST, "list", "btn_lbjq1_chushou", "36,130013,14;", LAYER_ID.WEAPONINTENSIFY, "roleweaponproduction"],
] as const;

test.each(LISTS)(
	"%s are sold from their list, and the one that was grown is in view on the way back",
	async (_, id, name, sell, goods, growth, part) => {
		await visit(id);
		await press(screen(), sell);
		expect(told()).toMatch(/: nothing to sell\.$/);
		const tellsWhereToLook = () => shownIn(screen()).some((node) => node.name === "btn_go1");
		expect(tellsWhereToLook()).toBe(true);
		await has(goods);
		expect(tellsWhereToLook()).toBe(false);
		await press(screen(), sell);
		await tickFirst(2);
		await press(host.chooseListLayer, "btn_cs3_chushou");
		await press(host.chooseListLayer, "btn_cs1_fanhui");
		expect(rows(name).entries).toHaveLength(12);

		const growNinth = async (): Promise<void> => {
			// Only rows in view have a cell, so the ninth is brought there first. The tap on its
			// name opens the drawer that holds the button.
			rows(name).centerRow(9);
			await press(rows(name).cellAtIndex(9), "lb_name");
			await press(rows(name).cellAtIndex(9), "btn_qianghua");
			expect(SceneManager.getCurLayerId()).toBe(growth);
		};
		await growNinth();
		SceneManager.showLastLayer();
		// Row 0 without a cell shows that the list came back scrolled to the grown one, and not at
		// its start.
		expect([rows(name).cellAtIndex(9) !== null, rows(name).cellAtIndex(0)]).toEqual([true, null]);

		// What is gone meanwhile has no screen to come back to.
		frames(1.4);
		await growNinth();
		// Leaving for the bag keeps the growth screen as the one to go back to. Then the part is
		// emptied, so the way back has to pass that screen over and end at the list.
		await visit(LAYER_ID.PACKAGE);
		await has("", (record) => record[part].splice(0));
		SceneManager.showLastLayer();
		await settled();
		expect(SceneManager.getCurLayerId()).toBe(id);
	},
);

test("lists have the worn first and the highest kind first; a drawer says what is closed", async () => {
	await has(
		"3,40018,1;3,40001,1;3,40011,1;3,40002,1;36,130013,2;36,130024,1;",
		({ roletreasure, roleweaponproduction, roleinfo }) => {
			// 40001, the Riding Whip, is granted second and outranked by the Seven-Star Sword, so
			// only being worn can bring it to the front. Of the two equal banners the one at level
			// 7 is to come first.
			Object.assign(roletreasure[1] ?? {}, { tankSeqid: roleinfo.tankSeqid });
			Object.assign(roleweaponproduction[1] ?? {}, { weaponProductionLevel: 7 });
		},
	);
	await visit(LAYER_ID.TREASURELIST);
	// Reads each label from the cell on the screen, so every row must be in view, as it is with
	// these few.
	const shown = (name: string, label: string): string[] =>
		rows(name).entries.map((_, at) => says(rows(name).cellAtIndex(at), label));
	expect(shown("things", "lb_name")).toEqual(["Riding Whip", "Seven-Star Sword", "Bronze Mirror", "Golden Ruyi"]);
	await press(rows("things").cellAtIndex(3), "lb_name");
	await press(rows("things").cellAtIndex(3), "btn_jinglian");
	expect([told(), shows(rows("things").cellAtIndex(3), "lb_rongjin")]).toEqual([STRID.JYBWJL, true]);

	await has("", { level: 60 });
	await visit(LAYER_ID.WEAPONLIST);
	expect([shown("list", "lb_name")[0], shown("list", "lb_level")]).toEqual([
		"Silk Wolf Banner",
		["Lv. 0", "Lv. 7", "Lv. 0"],
	]);
	// Row 1 is the banner at level 7. The recycling screen must open with that very one named on
	// it.
	await press(rows("list").cellAtIndex(1), "lb_name");
	await press(rows("list").cellAtIndex(1), "btn_chongsheng");
	expect([SceneManager.getCurLayerId(), texts(screen()).some((text) => text.includes("Linen Tiger Banner"))]).toEqual([
		LAYER_ID.RECYCLEBIN,
		true,
	]);
});

test("Compose beside a piece leads to its treasure's altar, and the way back to the pieces", async () => {
	await has("18,400012,1;");
	await visit(LAYER_ID.TREASURELIST);
	await press(screen(), "btn_fragments");
	// The rows of the pieces have cells only after a frame.
	frames(1);
	await press(rows("fragments").cellAtIndex(0), "btn_compose");
	await press(screen(), "chip400012");
	expect(texts(host.detailInfo)).toContain("Riding Whip, piece 2");
	SceneManager.showLastLayer();
	expect(shows(screen(), "fragments")).toBe(true);
});
