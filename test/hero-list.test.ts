/** The hero list with its sale, the atlas, and other players' lineups, by taps. */
import { describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID, STRS } from "#cfg/texts";
import { find, type Node, pt, touches } from "#kit";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import type { RoleTank } from "#model/record/role-tank";
import { MSG_sell_tank, MSG_sell_tankChip } from "#msg/sell";
import { whole } from "#net/schema";
import { ItemCell } from "#ui/framework/item-cell";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs } from "#ui/lineup/args";
import type { Candidate } from "#ui/widgets/choice-row";
import type { FragmentStack } from "#ui/widgets/fragment-row";
import { ROW_HEIGHT, RowList } from "#ui/widgets/row-list";
import { accountOf, type PlayerRecord } from "../server/accounts";
import { ask } from "./support/ask";
import {
	account,
	type Change,
	has,
	host,
	loseNext,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	sent,
	shows,
	swipe,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { answered, frames } from "./support/player";

/** By the quality in their table. */
const [GREEN, BLUE, PURPLE, ORANGE, CUB] = [80034, 80026, 80018, 80001, 85001];
/**
 * One of each kind, in the order given: heroes(80034, 80026) makes "1,80034,1;1,80026,1;".
 */
const heroes = (...kinds: number[]): string => kinds.map((kind) => `1,${kind},1;`).join("");

/** Nobody but the lead, and these in their order. */
async function openList(owns: string, change: Change = {}): Promise<PlayerRecord> {
	const { role } = account();
	// The cut keeps the lead at index 0, so the heroes granted below take the indices from 1 on,
	// which the tests rely on when they call idAt. Site2 is emptied as well, lest it go on naming
	// a hero who has just been cut.
	role.roletank.length = 1;
	role.rolematrix.Site2 = "";
	await has(owns, change);
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_wujiang");
	frames(1.5);
	return role;
}

/**
 * The entry type is the caller's promise: the cast checks nothing at run time.
 */
const list = <Entry>(name: string, root: Node = screen()) => find(root, name, RowList) as RowList<Entry>;
/**
 * Leaves out row 0, which belongs to the lead.
 */
const listed = (): number[] =>
	list<RoleTank>("things")
		.entries.slice(1)
		.map(({ tankID }) => tankID);
const idAt = (record: PlayerRecord, index: number): string => record.roletank[index]?.id ?? "";

describe("the list", () => {
	test("the lead, the formation, reinforcements, vice heroes, then the others, the best first", async () => {
		// Indices 1 to 3 get a role each: GREEN stands in the formation, BLUE reinforces, and
		// PURPLE is vice hero to GREEN. CUB, 80027 and ORANGE stay without one and are granted
		// worst first, so the expected order can't come from the record's own.
		await openList(heroes(GREEN, BLUE, PURPLE, CUB, 80027, ORANGE), (record) => {
			record.rolematrix.Site2 = idAt(record, 1);
			record.rolematrix.helpSite1 = idAt(record, 2);
			Object.assign(record.roletank[1] ?? {}, { tankvicestr: `800341,${idAt(record, 3)};` });
		});
		expect(listed()).toEqual([GREEN, BLUE, PURPLE, ORANGE, 80027, CUB]);
		expect(says(list("things").cellAtIndex(0), "lb_zlbwj_mingcheng")).toBe(player.rolename);
	});

	test("back from cultivating, the hero's row stands where it stood, although it rose in the order", async () => {
		// Six purple heroes fill rows 1 to 6 and fourteen blue ones rows 7 to 20. Row 14 is thus a
		// blue hero in the middle, who becomes the first of the blue ones, row 7, once he has a
		// higher level.
		const record = await openList(`1,${PURPLE},6;1,${BLUE},14;`);
		list("things").offset = pt(0, -700);
		const hero = list<RoleTank>("things").entries[14] as RoleTank;
		// Measured before the list is left, since the row's place on the screen is what has to
		// survive, not the scroll offset.
		const before = list("things").cellAtIndex(14)?.worldRect.y;
		await press(list("things").cellAtIndex(14), "btn_zlbwj_peiyang");
		expect([SceneManager.getCurLayerId(), lineupArgs.tankID]).toEqual([LAYER_ID.NEWTANSTRENGTHEN, hero.id]);
		// The level rises in the server's record, behind the client's back. The refresh below
		// carries it over, and without it the list would still sort by the old level.
		Object.assign(record.roletank.find(({ id }) => id === hero.id) ?? {}, { tankLevel: 9 });
		SceneManager.UpdateRoleBaseInfo("3");
		await answered();
		await press(screen(), "btn_zrs2gn2_fanhui");
		expect(list<RoleTank>("things").entries[7]?.id).toBe(hero.id);
		expect(list("things").cellAtIndex(7)?.worldRect.y).toBeCloseTo(before ?? 0);
	});

	test("a dragon cub is not trained: it is told why", async () => {
		await openList(heroes(CUB));
		await press(list("things").cellAtIndex(1), "btn_zlbwj_peiyang");
		expect([told(), SceneManager.getCurLayerId()]).toEqual([STRID.WJBKSJ, LAYER_ID.TANKLIST]);
		// Reaches the training screen without the list's button, to show that the screen refuses a
		// cub by itself and sends nothing. The cub was granted last, hence at(-1).
		lineupArgs.tankID = player.tankList.at(-1)?.id ?? "";
		await visit(LAYER_ID.NEWTANSTRENGTHEN);
		await press(screen(), "btn_zrx3sj_shengji1");
		expect([told(), sent()]).toEqual([STRID.WJBKSJ, []]);
	});

	test("a jump opens the fragments once, also of a list that is open", async () => {
		await openList("");
		GoToAnywhere.go(50);
		expect(shows(screen(), "lb_missing")).toBe(true);
		SceneManager.showLayer(LAYER_ID.MALL);
		// The jump before this one opened the fragments. This one must show the heroes, so that
		// choice may not stick to the list.
		GoToAnywhere.go(4);
		expect(shows(screen(), "things")).toBe(true);
		SceneManager.showLayer(LAYER_ID.MALL);
		GoToAnywhere.go(50);
		expect(shows(screen(), "things")).toBe(false);
	});
});

describe("fragments", () => {
	const stacks = () => list<FragmentStack>("fragments");

	// The stack of 31 is full and the one of 79 is not, so fullness counts for the order and not
	// the number held. Composing uses 30 and leaves 1, after which that stack drops to the second
	// row.
	test("a full stack comes first and becomes its hero, also at the second try", async () => {
		await openList("16,280001,79;16,280026,31;");
		await press(screen(), "btn_fragments");
		frames(1);
		// The refusal must leave the stack as it is, or the second press would have nothing to
		// compose.
		refuseNext(2073, 0);
		await press(stacks().cellAtIndex(0), "btn_compose");
		expect(told()).toBe(STRID.HCWJSB);
		await press(stacks().cellAtIndex(0), "btn_compose");
		expect(says(host.getPreciousTankLayer, "lb_sczxcj_mingcheng")).toBe("Xiahou Dun");
		expect(requestsOf(1101).at(-1)).toMatchObject({ flag: "2,3,11" });
		expect(stacks().entries).toMatchObject([{ id: 280001 }, { id: 280026, owned: 1 }]);
		await press(host, "panel_continue");
		await press(screen(), "btn_things");
		expect(listed()).toEqual([BLUE]);
	});

	test("a short stack leads to where there is more, and the way back to its row", async () => {
		await openList(Array.from({ length: 17 }, (_, i) => `16,${280001 + i},3;`).join(""));
		await press(screen(), "btn_fragments");
		frames(1);
		// Puts row 12 well away from the list's start, so that a list merely opened anew would not
		// show it in the same place.
		stacks().placeRow(12, 400);
		await press(stacks().cellAtIndex(12), "btn_get");
		expect(texts(host.pathDetailIndependent)).toContain("Sun Quan Fragment");
		GoToAnywhere.go(22);
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.MALL);
		SceneManager.showLastLayer();
		frames(1);
		expect(texts(stacks().cellAtIndex(12))).toContain("Sun Quan Fragment");
		// What the list's height exceeds topOf by lies above the row. Divided by the row height it
		// comes to about 3 rows.
		expect(Math.round((stacks().height - stacks().topOf(12)) / ROW_HEIGHT), "rows above it").toBe(3);
	});
});

describe("the sale", () => {
	const [SELL, GO_ON, AGREE] = ["btn_cs3_chushou", "btn_go_on", "btn_tzyzgqxtts_queding"];
	const wares = () => list<Candidate>("choices", host);
	// The number ticked, then what the sale would bring.
	const totals = (): number[] => ["lb_cs3_xuanzeshu", "lb_cs3_huode"].map((name) => Number(says(host, name)));
	// Opens the dialog if it isn't open yet, then taps the rows in the order given. Called without
	// rows it just opens it; called again it adds to the ticks that are there.
	async function choose(...rows: number[]): Promise<void> {
		if (!host.tankSellLayer) await press(screen(), "btn_sell");
		frames(1);
		for (const row of rows) await press(wares().cellAtIndex(row), "panel_row");
	}

	test("two plain heroes, one of them grown, bring the total that was shown", async () => {
		const record = await openList(heroes(BLUE, GREEN, PURPLE), ({ roletank }) =>
			Object.assign(roletank[1] ?? {}, { tankExp: 77 }),
		);
		const order = `${idAt(record, 1)};${idAt(record, 2)};`;
		await choose();
		// With nothing ticked the button answers with a tip.
		await press(host, SELL);
		expect(told()).toBe(STRID.QXZYCS);
		await choose(1, 0);
		expect(texts(wares().cellAtIndex(0))).toContain("Step 0");
		const [count, total = 0] = totals();
		const { coin } = player;
		await press(host, SELL);
		// This sale waits for a second button, unlike that of the single plain hero in the refusal
		// test, which goes out at the first press.
		await press(host, GO_ON);
		expect(requestsOf(2091)).toMatchObject([{ SeqId: order }]);
		// The coins were read before the sale, so the gain must equal the total that the dialog
		// had promised.
		expect([count, player.coin, told()]).toEqual([2, coin + total, makeStr(STRID.WJCSCG, total)]);
		expect([totals(), wares().entries.length, listed()]).toEqual([[0, 0], 1, [PURPLE]]);
	});

	test.each([ORANGE, CUB])("hero %i is sold only after a warning", async (kind) => {
		await openList(heroes(kind));
		await choose(0);
		await press(host, SELL);
		// A tap in the corner, beside the warning, closes it, and nothing has been sent by then.
		touches.tap(20, 20);
		expect([host.onSellConfirmLayer, requestsOf(2091)]).toEqual([null, []]);
		await press(host, SELL);
		await press(host, GO_ON);
		expect(listed()).toEqual([]);
	});

	test("a refusal keeps the ticks; what was sold is gone even when the refresh is lost", async () => {
		await openList(heroes(GREEN, BLUE));
		await choose(0);
		refuseNext(2091, 0);
		await press(host, SELL);
		expect([told(), totals()[0]]).toEqual([STRID.WJCSSB, 1]);
		// Request 1101 is the refresh. With it lost, the sold hero can leave the list only if the
		// client takes him out by itself.
		loseNext(1101);
		await press(host, SELL);
		expect([totals()[0], wares().entries.map(({ item }) => item.name)]).toEqual([0, ["Xiahou Dun"]]);
	});

	// The count runs 1, 1, 3, 2. Row 3 is ticked by hand; closing leaves it at 1; quality 2 adds
	// the two green heroes; then quality 2 again takes both away while quality 3 adds the blue
	// one.
	test("whole qualities are ticked and unticked; closing the dialog changes nothing", async () => {
		await openList(heroes(GREEN, GREEN, BLUE, PURPLE));
		const byQuality = async (button: string, ...qualities: number[]) => {
			await press(host, "btn_cs3_xuanze");
			for (const quality of qualities) await press(host, `quality${quality}`);
			await press(host, `btn_chushou4_${button}`);
			return totals()[0];
		};
		await choose(3);
		expect(await byQuality("guanbi", 2)).toBe(1);
		expect(await byQuality("queding", 2)).toBe(3);
		expect(await byQuality("queding", 2, 3)).toBe(2);
	});

	test("fragments go by whole stacks, red ones never", async () => {
		await openList("16,280042,9;16,280001,10;16,280026,5;");
		await press(screen(), "btn_fragments");
		await choose(1, 0);
		const [count, total = 0] = totals();
		// Of three stacks two are offered, and ticking them counts their fragments, 10 + 5 = 15,
		// not the rows.
		expect([wares().entries.length, count]).toEqual([2, 15]);
		await press(host, SELL);
		await press(host, GO_ON);
		expect([requestsOf(2094), player.soul]).toMatchObject([[{ SeqId: "280001,10;280026,5;" }], total]);
		// Sent past the dialog, to show that the server refuses the red stack as well.
		expect((await ask<"2094">((heard) => MSG_sell_tankChip.send("280042,9;", heard)))[1]).toBe(0);
	});

	test("heroes who are needed or away are neither offered nor taken", async () => {
		// Index 1 reinforces, 2 sits in a house and 3 is exploring, which leaves 4 alone for sale.
		// Index 0 is the lead.
		const record = await openList(`1,${GREEN},4;`, (record) => {
			record.rolematrix.helpSite1 = idAt(record, 1);
			record.rolehouse.push(whole("HouseEntry", { houseId: 1, tankSeqId: idAt(record, 2) }));
			Object.assign(record.roletank[3] ?? {}, { tankExplorestr: "1" });
		});
		await choose();
		expect(wares().entries.map(({ id }) => id)).toEqual([idAt(record, 4)]);
		// The dialog offers none of these, so the messages are sent directly and the server has to
		// answer 0 by itself.
		for (const index of [0, 1, 2, 3])
			expect((await ask<"2091">((heard) => MSG_sell_tank.send(`${idAt(record, index)};`, heard)))[1]).toBe(0);
	});

	test("what the collection needs is asked about, besides the warning", async () => {
		await openList(heroes(GREEN, ORANGE));
		// Both answers are forced, so the questions come up whatever the collection holds.
		vi.spyOn(HeroRosterManager, "isHeroLockedByRoster").mockReturnValue(true);
		vi.spyOn(HeroRosterManager, "isBreakRosterTaskByCostHeros").mockReturnValue(true);
		await choose(1);
		expect(texts(host)).toContain(STRID.GWJHMCSD);
		await press(host, AGREE);
		host.tankSellLayer?.updateByChoose([2], []);
		await press(host, SELL);
		await press(host, AGREE);
		// Agreeing to the collection's question doesn't sell yet. The warning for the orange hero
		// still stands between, and GO_ON answers that one.
		expect(requestsOf(2091)).toEqual([]);
		await press(host, GO_ON);
		expect(listed()).toEqual([GREEN]);
	});
});

test("the atlas tells camp by camp what is owned, and keeps each camp's place", async () => {
	await openList(heroes(ORANGE, ORANGE, 80042, 80003));
	host.showTankAtlasLayer();
	frames(1);
	const isGrey = (kind: number): boolean => find(host, `hero${kind}`, ItemCell).icon.effect === "gray";
	// Four heroes make 2 of 11 here: the second ORANGE adds nothing, and 80003 belongs to the next
	// camp. One who is not owned, such as 80009, is drawn grey.
	expect([says(host, "lb_tujian1_jiduzhi"), isGrey(ORANGE), isGrey(80009)]).toEqual(["2/11", false, true]);
	const groups = list("groups", host);
	groups.offset = pt(0, -50);
	await press(host, "btn_tujian1_zhenying2");
	// A camp that is opened for the first time starts at farOffset, not where the camp before it
	// had been scrolled to.
	expect([says(host, "lb_tujian1_zyjindu"), groups.offset]).toEqual(["Shu collection", groups.farOffset]);
	await press(host, "hero80003");
	expect(says(host, "lb_tzjxldldxq3_mingcheng")).toBe("Liu Bei");
	host.removeDetailInfo();
	await press(host, "btn_tujian1_zhenying1");
	expect(groups.offset.y).toBe(-50);
});

describe("another player's lineup", () => {
	// Gives null when the pop-up has closed itself by the time the answer is in.
	async function look(uid: string): Promise<Node | null> {
		host.showUserFormationLayer(uid);
		await answered();
		frames(0.5);
		return host.userFormationLayer;
	}
	// The names in the six places; an empty place gives an empty string.
	const gear = (): string[] => [1, 2, 3, 4, 5, 6].map((slot) => says(host, `lb_tzjbjsckzr_mingcheng${slot}`));

	test("hero by hero, by their own names even where the sequence ids are ours", async () => {
		const { role: other } = accountOf("filled");
		other.roleinfo.rolename = "Meng Huo";
		// Our own record now carries the id that stands on the other's Site2. A name looked up by
		// that id alone would be ours, where Zhou Yu's is expected.
		await has("", { tankSeqid: other.rolematrix.Site2 });
		const lineup = (await look("filled")) as Node;
		expect(says(lineup, "lb_tzjbjsckzr_leixing")).toBe("Meng Huo");
		expect(gear().slice(0, 4)).toEqual(["Tiger Fang", "Tiger Girdle", "Tiger Crown", "Tigerstripe Plate"]);
		swipe(lineup, "pv_heroes", -300);
		expect(says(lineup, "lb_tzjbjsckzr_leixing")).toBe("Epic Zhou Yu+9");
		await press(lineup, "head5");
		expect(gear()).toEqual(["Long Pike", "", "", "", "", ""]);
	});

	test.each([
		["a lord", 1, 6],
		["a beginner", 20_000, 0],
	])("%s who is made up wears what suits his level", async (_, n, pieces) => {
		await look(`npc1-${n}`);
		// Empty places are filtered out, so the length counts the pieces worn.
		expect(gear().filter(Boolean)).toHaveLength(pieces);
	});

	test.each<[string, string, () => void, string]>([
		["an unknown player", "nobody", () => {}, STRS["11060-1"]],
		["an answer without heroes", "filled", () => refuseNext(1106, 1), STRS["110600"]],
		["no answer", "filled", () => loseNext(1106), STRID.WLCW],
	])("%s: it is told, and the pop-up closes", async (_, uid, spoil, tip) => {
		// Has to come before the look, as it spoils the next request.
		spoil();
		expect([await look(uid), told()]).toEqual([null, tip]);
	});
});
