/** The hero list with its sale, the atlas, and other players' lineups, by taps. */
import { describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { HouseEntry } from "#cfg/messages.gen";
import { makeStr, STRID, STRS } from "#cfg/texts";
import { find, type Node, pt, touches } from "#kit";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import type { RoleTank } from "#model/record/role-tank";
import { MSG_sell_tank } from "#msg/sell";
import type { Candidate } from "#ui/framework/choice-row";
import type { FragmentStack } from "#ui/framework/fragment-row";
import { ItemCell } from "#ui/framework/item-cell";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { RowList } from "#ui/framework/row-list";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs } from "#ui/lineup/args";
import { type Account, accountOf } from "../server/accounts";
import { grant } from "../server/goods";
import { whole } from "../server/things";
import { ask } from "./ask";
import {
	begin,
	loseNext,
	press,
	refuseNext,
	role,
	says,
	screen,
	sent,
	shows,
	swipe,
	told,
	top,
	wordsIn,
} from "./collector";
import { answered, frames } from "./player";

/** By the quality in their table. */
const [GREEN, BLUE, PURPLE, ORANGE, CUB] = [80034, 80026, 80018, 80001, 85001];
const heroes = (...kinds: number[]): string => kinds.map((kind) => `1,${kind},1;`).join("");

/** Nobody but the lead, and these in their order. */
async function visit(owns: string, change: (record: Account["role"]) => void = () => {}): Promise<Account> {
	const account = await begin("", (record) => {
		record.roletank.length = 1;
		record.rolematrix.Site2 = "";
	});
	grant(account, owns);
	change(account.role);
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	SceneManager.showLayer(LAYER_ID.MAIN);
	frames(1);
	await answered();
	await press(screen(), "btn_zjm_wujiang");
	frames(1.5);
	return account;
}

const list = <Entry>(name: string, root: Node = screen()) => find(root, name, RowList) as RowList<Entry>;
const listed = (): number[] =>
	list<RoleTank>("things")
		.entries.slice(1)
		.map(({ tankID }) => tankID);
const idAt = (record: Account["role"], index: number): string => record.roletank[index]?.id ?? "";

describe("the list", () => {
	test("the lead, the formation, reinforcements, vice heroes, then the others, the best first", async () => {
		await visit(heroes(GREEN, BLUE, PURPLE, CUB, 80027, ORANGE), (record) => {
			record.rolematrix.Site2 = idAt(record, 1);
			record.rolematrix.helpSite1 = idAt(record, 2);
			Object.assign(record.roletank[1] ?? {}, { tankvicestr: `800341,${idAt(record, 3)};` });
		});
		expect(listed()).toEqual([GREEN, BLUE, PURPLE, ORANGE, 80027, CUB]);
		expect(says(list("things").cellAtIndex(0), "lb_zlbwj_mingcheng")).toBe(role().rolename);
	});

	test("back from cultivating, the hero's row stands where it stood, although it rose in the order", async () => {
		const account = await visit(`1,${PURPLE},6;1,${BLUE},14;`);
		list("things").offset = pt(0, -700);
		const hero = list<RoleTank>("things").entries[14] as RoleTank;
		const before = list("things").cellAtIndex(14)?.worldRect.y;
		await press(list("things").cellAtIndex(14), "btn_zlbwj_peiyang");
		expect([SceneManager.getCurLayerId(), lineupArgs.tankID]).toEqual([LAYER_ID.NEWTANSTRENGTHEN, hero.id]);
		Object.assign(account.role.roletank.find(({ id }) => id === hero.id) ?? {}, { tankLevel: 9 });
		SceneManager.UpdateRoleBaseInfo("3");
		await answered();
		await press(screen(), "btn_zrs2gn2_fanhui");
		expect(list<RoleTank>("things").entries[7]?.id).toBe(hero.id);
		expect(list("things").cellAtIndex(7)?.worldRect.y).toBeCloseTo(before ?? 0);
	});

	test("a jump opens the fragments once, also of a list that is open", async () => {
		await visit("");
		GoToAnywhere.go(50);
		expect(shows(screen(), "lb_missing")).toBe(true);
		SceneManager.showLayer(LAYER_ID.MALL);
		GoToAnywhere.go(4);
		expect(shows(screen(), "things")).toBe(true);
		SceneManager.showLayer(LAYER_ID.MALL);
		GoToAnywhere.go(50);
		expect(shows(screen(), "things")).toBe(false);
	});
});

describe("fragments", () => {
	const stacks = () => list<FragmentStack>("fragments");

	test("a full stack comes first and becomes its hero, also at the second try", async () => {
		await visit("16,280001,79;16,280026,31;");
		await press(screen(), "btn_fragments");
		frames(1);
		refuseNext(2073, 0);
		await press(stacks().cellAtIndex(0), "btn_compose");
		expect(told()).toBe(STRID.HCWJSB);
		await press(stacks().cellAtIndex(0), "btn_compose");
		expect(says(top().getPreciousTankLayer, "lb_sczxcj_mingcheng")).toBe("Xiahou Dun");
		expect(sent(1101).at(-1)).toMatchObject({ flag: "2,3,11" });
		expect(stacks().entries).toMatchObject([{ id: 280001 }, { id: 280026, owned: 1 }]);
		await press(top(), "panel_continue");
		await press(screen(), "btn_things");
		expect(listed()).toEqual([BLUE]);
	});

	test("a short stack leads to where there is more, and the way back to its row", async () => {
		await visit(Array.from({ length: 17 }, (_, i) => `16,${280001 + i},3;`).join(""));
		await press(screen(), "btn_fragments");
		frames(1);
		stacks().placeRow(12, 400);
		await press(stacks().cellAtIndex(12), "btn_get");
		expect(wordsIn(top().pathDetailIndependent)).toContain("Sun Quan Fragment");
		GoToAnywhere.go(22);
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.MALL);
		SceneManager.showLastLayer();
		frames(1);
		expect(wordsIn(stacks().cellAtIndex(12))).toContain("Sun Quan Fragment");
	});
});

describe("the sale", () => {
	const [SELL, GO_ON, AGREE] = ["btn_cs3_chushou", "btn_go_on", "btn_tzyzgqxtts_queding"];
	const wares = () => list<Candidate>("choices", top());
	const totals = (): number[] => ["lb_cs3_xuanzeshu", "lb_cs3_huode"].map((name) => Number(says(top(), name)));
	async function choose(...rows: number[]): Promise<void> {
		if (!top().tankSellLayer) await press(screen(), "btn_sell");
		frames(1);
		for (const row of rows) await press(wares().cellAtIndex(row), "panel_row");
	}

	test("two plain heroes bring the total that was shown", async () => {
		const { role: record } = await visit(heroes(BLUE, GREEN, PURPLE), ({ roletank }) =>
			Object.assign(roletank[1] ?? {}, { tankExp: 77 }),
		);
		const order = `${idAt(record, 1)};${idAt(record, 2)};`;
		await choose();
		await press(top(), SELL);
		expect(told()).toBe(STRID.QXZYCS);
		await choose(1, 0);
		const [count, total = 0] = totals();
		const { coin } = role();
		await press(top(), SELL);
		expect(sent(2091)).toMatchObject([{ SeqId: order }]);
		expect([count, role().coin, told()]).toEqual([2, coin + total, makeStr(STRID.WJCSCG, total)]);
		expect([totals(), wares().entries.length, listed()]).toEqual([[0, 0], 1, [PURPLE]]);
	});

	test.each([ORANGE, CUB])("hero %i is sold only after a warning", async (kind) => {
		await visit(heroes(kind));
		await choose(0);
		await press(top(), SELL);
		touches.tap(20, 20);
		expect([top().onSellConfirmLayer, sent(2091)]).toEqual([null, []]);
		await press(top(), SELL);
		await press(top(), GO_ON);
		expect(listed()).toEqual([]);
	});

	test("a refusal keeps the ticks; what was sold is gone even when the refresh is lost", async () => {
		await visit(heroes(GREEN, BLUE));
		await choose(0);
		refuseNext(2091, 0);
		await press(top(), SELL);
		expect([told(), totals()[0]]).toEqual([STRID.WJCSSB, 1]);
		loseNext(1101);
		await press(top(), SELL);
		expect([totals()[0], wares().entries.map(({ item }) => item.name)]).toEqual([0, ["Xiahou Dun"]]);
	});

	test("whole qualities are ticked and unticked; closing the dialog changes nothing", async () => {
		await visit(heroes(GREEN, GREEN, BLUE, PURPLE));
		const byQuality = async (button: string, ...qualities: number[]) => {
			await press(top(), "btn_cs3_xuanze");
			for (const quality of qualities) await press(top(), `quality${quality}`);
			await press(top(), `btn_chushou4_${button}`);
			return totals()[0];
		};
		await choose(3);
		expect(await byQuality("guanbi", 2)).toBe(1);
		expect(await byQuality("queding", 2)).toBe(3);
		expect(await byQuality("queding", 2, 3)).toBe(2);
	});

	test("fragments go by whole stacks, red ones never", async () => {
		await visit("16,280042,9;16,280001,10;16,280026,5;");
		await press(screen(), "btn_fragments");
		await choose(1, 0);
		const [count, total = 0] = totals();
		expect([wares().entries.length, count]).toEqual([2, 15]);
		await press(top(), SELL);
		await press(top(), GO_ON);
		expect([sent(2094), role().soul]).toMatchObject([[{ SeqId: "280001,10;280026,5;" }], total]);
	});

	test("heroes who are needed or away are neither offered nor taken", async () => {
		const { role: record } = await visit(`1,${GREEN},4;`, (record) => {
			record.rolematrix.helpSite1 = idAt(record, 1);
			record.rolehouse.push(whole<HouseEntry>("HouseEntry", { houseId: 1, tankSeqId: idAt(record, 2) }));
			Object.assign(record.roletank[3] ?? {}, { tankExplorestr: "1" });
		});
		await choose();
		expect(wares().entries.map(({ id }) => id)).toEqual([idAt(record, 4)]);
		for (const index of [0, 1, 2, 3])
			expect((await ask<"2091">((heard) => MSG_sell_tank.send(`${idAt(record, index)};`, heard)))[1]).toBe(0);
	});

	test("what the collection needs is asked about, besides the warning", async () => {
		await visit(heroes(GREEN, ORANGE));
		vi.spyOn(HeroRosterManager, "isHeroLockedByRoster").mockReturnValue(true);
		vi.spyOn(HeroRosterManager, "isBreakRosterTaskByCostHeros").mockReturnValue(true);
		await choose(1);
		expect(wordsIn(top())).toContain(STRID.GWJHMCSD);
		await press(top(), AGREE);
		top().tankSellLayer?.updateByChoose([2], []);
		await press(top(), SELL);
		await press(top(), AGREE);
		expect(sent(2091)).toEqual([]);
		await press(top(), GO_ON);
		expect(listed()).toEqual([GREEN]);
	});
});

test("the atlas tells camp by camp what is owned, and keeps each camp's place", async () => {
	await visit(heroes(ORANGE, ORANGE, 80042, 80003));
	top().showTankAtlasLayer();
	frames(1);
	const isGrey = (kind: number): boolean => find(top(), `hero${kind}`, ItemCell).icon.effect === "gray";
	expect([says(top(), "lb_tujian1_jiduzhi"), isGrey(ORANGE), isGrey(80009)]).toEqual(["2/11", false, true]);
	const groups = list("groups", top());
	groups.offset = pt(0, -50);
	await press(top(), "btn_tujian1_zhenying2");
	expect([says(top(), "lb_tujian1_zyjindu"), groups.offset]).toEqual(["Shu collection", groups.farOffset]);
	await press(top(), "hero80003");
	expect(says(top(), "lb_tzjxldldxq3_mingcheng")).toBe("Liu Bei");
	top().removeDetailInfo();
	await press(top(), "btn_tujian1_zhenying1");
	expect(groups.offset.y).toBe(-50);
});

describe("another player's lineup", () => {
	async function look(uid: string): Promise<Node | null> {
		top().showUserFormationLayer(uid);
		await answered();
		frames(0.5);
		return top().userFormationLayer;
	}
	const gear = (): string[] => [1, 2, 3, 4, 5, 6].map((slot) => says(top(), `lb_tzjbjsckzr_mingcheng${slot}`));

	test("hero by hero, by their own names even where the sequence ids are ours", async () => {
		const { role: other } = accountOf("filled");
		other.roleinfo.rolename = "Meng Huo";
		await begin("", ({ roleinfo }) => (roleinfo.tankSeqid = other.rolematrix.Site2));
		const lineup = (await look("filled")) as Node;
		expect(says(lineup, "lb_tzjbjsckzr_leixing")).toBe("Meng Huo");
		expect(gear().slice(0, 4)).toEqual(["Tiger Fang", "Tiger Girdle", "Tiger Crown", "Tigerstripe Plate"]);
		swipe(lineup, "pv_heroes", -300);
		expect(says(lineup, "lb_tzjbjsckzr_leixing")).toBe("Epic Zhou Yu+9");
		await press(lineup, "head5");
		expect(gear()).toEqual(["Long Pike", "", "", "", "", ""]);
	});

	test.each<[string, string, () => void, string]>([
		["an unknown player", "nobody", () => {}, STRS["11060-1"]],
		["an answer without heroes", "filled", () => refuseNext(1106, 1), STRS["110600"]],
		["no answer", "filled", () => loseNext(1106), STRID.WLCW],
	])("%s: it is told, and the pop-up closes", async (_, uid, spoil, tip) => {
		await begin();
		spoil();
		expect([await look(uid), told()]).toEqual([null, tip]);
	});
});
