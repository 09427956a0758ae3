/*
 * These tests play the recycle bin as a user would: they give the account goods, open one of the
 * bin's pages, press its buttons and compare what the screen shows, which requests went out and
 * what the account then holds. The server's handlers run in the same process, so a test can also
 * call them directly and see that they refuse by themselves what the screen would never send. Such
 * direct calls bypass the client, so a test calls has("") before it reads the client's holdings
 * again. The three groups cover decomposing, rebirth and hero change.
 */
import { describe, expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, isShown, Node, rgb, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { getItemListByStr } from "#model/items";
import { redDots } from "#model/red-dots";
import { TankManager } from "#model/tank/tank-manager";
import { offerFor } from "#model/tank/worth";
import { MSG_break_tank_list, MSG_reborn_tank, MSG_reborn_tank_list } from "#msg/recycle";
import { itemType, type SaleKind, SELL_CONFIRM } from "#ui/equipment/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { FLAG, recycleBinArgs } from "#ui/recycle/args";
import { SELL_TYPE } from "#ui/widgets/choice-list";
import type { RowList } from "#ui/widgets/row-list";
import type { PlayerRecord } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	host,
	loseNext,
	loseNextReply,
	player,
	press,
	refuseNext,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	texts,
	tips,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, frames, tap } from "./support/player";

/**
 * The tests also use the ids just above BLUE and GREEN, such as BLUE + 2 or GREEN + 5, as further
 * heroes of the same sort.
 */
const [CAO_CAO, GUAN_YU, ZHOU_YU, PURPLE, BLUE, GREEN] = [80001, 80011, 80006, 80018, 80026, 80036];
const [AUTO_ADD, DECOMPOSE, REBIRTH] = ["btn_hsz3gn1_zigong", "btn_hsz3gn1_fenjie", "btn_chongsheng"];
const [CONFIRM, CANCEL] = ["btn_huishouzhan4fh_queding", "btn_huishouzhan4fh_quxiao"];
const RED = rgb(255, 40, 16);

/**
 * The lists in the player's record whose newest entry the sale test grows in place.
 */
type Growing = "roletank" | "roleequip" | "roletreasure" | "roleweaponproduction";

/**
 * An unknown kind gives "", which is also what an empty stand reads as.
 */
const nameOf = (kind: number): string => DataManager.getBaseTankInfoById(kind)?.Tankname ?? "";
/**
 * Builds the goods string that has() takes, as type, id and count: heroes(80036) gives
 * "1,80036,1;". Each entry ends with its own semicolon, so strings can simply be joined.
 */
const heroes = (...kinds: number[]): string => kinds.map((kind) => `1,${kind},1;`).join("");
/**
 * New goods are appended to the record's lists, so this finds what has() just gave. The cast hides
 * undefined, so the list mustn't be empty.
 */
const last = <T>(list: T[]): T => list.at(-1) as T;
/** A new hero, grown so. */
const grown = (kind: number, growth: Partial<PlayerRecord["roletank"][0]>, goods = "") =>
	has(goods + heroes(kind), ({ roletank }) => Object.assign(last(roletank), growth));
/**
 * Calls a server handler as the current player, past the screen and its checks. A refusal comes
 * back as a number, a success as an object; an id without a handler gives undefined.
 */
const ask = (id: number, request: object) => handlers.get(id)?.({ uid: DataManager.uid, ...request });

async function enter(type: number): Promise<void> {
	recycleBinArgs.type = type;
	await visit(LAYER_ID.RECYCLEBIN);
}
/**
 * Looks among the shown nodes alone; the cast hides that a hidden stand gives undefined.
 */
const stand = (name: string): Node => shownIn(screen()).find((node) => node.name === name) as Node;
/**
 * Index 0 is stand1, and an empty stand gives "", so the result has five entries whatever is
 * chosen.
 */
const onStands = (): string[] => [1, 2, 3, 4, 5].map((n) => texts(stand(`stand${n}`)).join());
const returns = (): string[] => texts(find(host.recycleRewardsLayer as Node, "slv_huishouzhan4fh_wupin", Node));

/**
 * A frame must run first so that the list has made its cells. They are sorted by index because the
 * order in which the list keeps them need not be the order of the rows.
 */
function rowsOf(popUp: Node | null, list: string): Node[] {
	frames(1);
	return [...(find(popUp as Node, list, Node) as RowList<unknown>).cells].sort((a, b) => a.index - b.index);
}
/**
 * The rows are fetched anew for each tap, since a tap may redraw the list.
 */
function tick(...rows: number[]): void {
	for (const at of rows) tap(rowsOf(host.chooseItemToBreakDown, "choices")[at] as Node, "cb_zlbwjcs_xuanze");
}
/**
 * Takes a function rather than the pop-up itself, because the pop-up opens only with the first
 * press; a value passed in would have been read too early.
 */
async function pickFirst(popUp: () => Node | null): Promise<void> {
	await press(stand("stand"), "btn_add");
	await press(rowsOf(popUp(), "list")[0] as Node, "btn_zlbsz_shangzhen");
	frames(0.5);
}
/**
 * Lets frames run before the press, so the returns are open and ready for it.
 */
async function confirm(): Promise<void> {
	frames(0.5);
	await press(host.recycleRewardsLayer, CONFIRM);
}

const nameColor = () => find(find(screen(), "stand1", Node), "lb_shengjitk2_mingcheng", Text).color;

test("below its level no way leads into the bin, and the server takes nothing", async () => {
	const record = await grown(GUAN_YU, { tankLevel: 9 }, heroes(GREEN));
	// grown() puts the extra goods before its own hero, so `one` is the green hero, fit for
	// decomposing, and `other` is Guan Yu at level 9, fit for rebirth.
	const [one, other] = record.roletank.slice(-2).map(({ id }) => id);
	// 14 is one level short; the same button works further down at 15.
	await has("", { level: 14 });
	const { desc } = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.RECYCLE);
	mallArgs.CUR_MENU = SHOP_PAGE.ZHAOXIAN;
	await visit(LAYER_ID.MALL);
	await press(screen(), "btn_sczx1_zhihuan");
	// The question before a sale is the second way into the bin. Each way gives the same tip once,
	// hence desc twice, and the mall stays open.
	host.showOnSellConfirmLayer(SELL_CONFIRM.TANK, () => {});
	await press(host, "btn_back");
	expect([tips, SceneManager.getCurLayerId()]).toEqual([[desc, desc], LAYER_ID.MALL]);
	// Decomposing, rebirth and hero change, asked for directly: the server checks the level itself
	// and doesn't rely on the closed buttons.
	const answers = [
		ask(2081, { tank: [{ tankSeqid: one }] }),
		ask(2083, { tankSeqid: other }),
		ask(1303, { tankseqid: other }),
	];
	expect(answers).toEqual([0, 0, 0]);
	await has("", { level: 15 });
	await press(screen(), "btn_sczx1_zhihuan");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.RECYCLEBIN);
});

describe("decomposing", () => {
	test("auto-add takes five cheap heroes; what the returns showed has come, and they are gone", async () => {
		await grown(
			GREEN + 5,
			{ tankLevel: 3, tankExp: 150, tankBreakthrough: 1 },
			heroes(PURPLE, BLUE, BLUE + 1, BLUE + 2, GREEN, GREEN + 3),
		);
		await enter(FLAG.TANKBREAKDOWN);
		// With nobody chosen, the button gives a tip and doesn't even ask for the returns.
		await press(screen(), DECOMPOSE);
		expect([told(), sent()]).toEqual([STRID.QTJWJ, []]);

		await press(screen(), AUTO_ADD);
		// Greens go before blues, and within a quality the later id goes first. Five places are
		// filled, so BLUE and PURPLE are left over.
		const chosen = [`${nameOf(GREEN + 5)} +1`, ...[GREEN + 3, GREEN, BLUE + 2, BLUE + 1].map(nameOf)];
		expect(onStands().slice(1)).toEqual(chosen.slice(1));
		// Taking one hero off leaves a gap: those after him don't move up.
		await press(stand("stand2"), "btn_shengjitk2_quxiao");
		expect(onStands().slice(1)).toEqual(["", ...chosen.slice(2)]);
		// The first press only asks for the returns, with 2085. Cancelling sends nothing more and
		// leaves the heroes on their stands.
		await press(screen(), DECOMPOSE);
		frames(0.5);
		await press(host.recycleRewardsLayer, CANCEL);
		expect([onStands()[2], sent()]).toEqual([chosen[2], ["2085"]]);

		await press(screen(), DECOMPOSE);
		const shown = MSG_break_tank_list.serverInfo.rewardsList;
		const step = TankManager.getBreakMaterialInfoByBreakLevel(
			0,
			2,
			DataManager.getBaseTankInfoById(GREEN + 5)?.Camp ?? 0,
			false,
		);
		// GREEN + 3 was taken off, so two greens at 80 and two blues at 270 remain: 160 + 540 =
		// 700. The second amount is the grown hero's 150 experience plus the gold of his
		// breakthrough, the third its stones.
		expect(shown.map(({ num }) => num)).toEqual([2 * 80 + 2 * 270, 150 + step.costGold, step.breakStone?.[0]?.num]);
		expect([returns().filter((words) => words === "700"), shows(host.recycleRewardsLayer, "panel_cost")]).toEqual([
			["700"],
			false,
		]);
		// Taken before the confirmation, as what is held now plus what is promised; afterwards the
		// holdings must equal it exactly.
		const due = shown.map(({ type, id, num = 0 }) => heldOf(type, id) + num);
		await confirm();
		expect(shown.map(({ type, id }) => heldOf(type, id))).toEqual(due);
		// A newcomer begins with two heroes, which slice(2) skips. PURPLE and BLUE were never
		// chosen, and GREEN + 3 was taken off again.
		expect(player.tankList.slice(2).map(({ tankID }) => tankID)).toEqual([PURPLE, BLUE, GREEN + 3]);

		// The heroes are already gone from the account, but the stands still show them until the
		// result has played; a press in that time must change nothing.
		await press(screen(), AUTO_ADD);
		expect(onStands()[2], "no taps during the result").toBe(chosen[2]);
		frames(1.5);
		expect([host.recycleRewardsLayer, onStands().join(""), says(screen(), "lb_purse")]).toEqual([
			null,
			"",
			String(player.soul),
		]);
		expect(texts()).toContain(`${shown[0]?.name} x700`);
	});

	test("who stands at the furnace stays there while the purse fills", async () => {
		await has(heroes(BLUE, BLUE + 1));
		await enter(FLAG.TANKBREAKDOWN);
		await press(screen(), AUTO_ADD);
		await press(stand("stand1"), "btn_shengjitk2_quxiao");
		const before = onStands();
		// Both the purse and the hero list change here. The update must neither refill the emptied
		// first stand nor clear the second.
		await has(`${ITEM_TYPE.JIANGHUN},0,7;${heroes(BLUE + 2)}`);
		expect([onStands(), says(screen(), "lb_purse")]).toEqual([before, "7"]);
	});

	test("the picker takes five, going back keeps the former choice, and a precious hero asks first", async () => {
		await has(heroes(PURPLE, BLUE, BLUE + 1, BLUE + 2, BLUE + 3, BLUE + 4));
		await enter(FLAG.TANKBREAKDOWN);
		await press(screen(), AUTO_ADD);
		const before = onStands();
		// Auto-add took the five blue heroes, so row 5 is the purple one. A sixth tick is refused
		// with a tip, and the count stays at 5.
		await press(stand("stand1"), "head");
		tick(5);
		expect([told(), says(host.chooseItemToBreakDown, "lb_cs3_xuanzeshu")]).toEqual([STRID.MCZDWJ, "5"]);
		// Unticking row 0 makes room for row 5. Leaving by the back button drops both changes.
		tick(0, 5);
		await press(host.chooseItemToBreakDown, "btn_cs1_fanhui");
		expect(onStands()).toEqual(before);

		await press(stand("stand1"), "head");
		tick(0, 5);
		await press(host.chooseItemToBreakDown, "btn_cs3_chushou");
		// The stands change only once the question is answered; until then they hold the former
		// choice.
		expect([texts(host).join(), onStands()]).toEqual([expect.stringContaining("precious"), before]);
		frames(0.5);
		await press(host.systemHintLayer, "btn_tzyzgqxtts_queding");
		// Row 0 was the hero on stand1. With him gone the other four move up, and the purple hero
		// takes the last place.
		expect([onStands(), host.chooseItemToBreakDown]).toEqual([[...before.slice(1), nameOf(PURPLE)], null]);
	});

	test("the picker and the sale tell a rank in the words of its own awakening", async () => {
		await grown(PURPLE, { tankwakeLevel: 12 });
		await enter(FLAG.TANKBREAKDOWN);
		await press(stand("stand1"), "btn_add");
		host.showTankSellLayer(SELL_TYPE.TANK);
		// Each list has a single row, since the newcomer's own two heroes are offered in neither.
		const rows = [host.chooseItemToBreakDown, host.tankSellLayer].flatMap((popUp) => rowsOf(popUp, "choices"));
		expect(rows.map((row) => texts(row).includes(makeStr(STRID.NX, 12)))).toEqual([true, true]);
	});

	test("copies that the lineup still needs come last, and nobody burns or sells one unasked", async () => {
		// Puts the first BLUE into the lineup at the given breakthrough step. The other BLUEs then
		// count as copies that his remaining steps may use up.
		const useBlue = (tankBreakthrough: number) => (role: PlayerRecord) => {
			const fighter = role.roletank.find(({ tankID }) => tankID === BLUE);
			Object.assign(fighter ?? {}, { tankBreakthrough });
			role.rolematrix.Site3 = fighter?.id ?? "";
		};
		const [needed, others] = [[BLUE, BLUE], [GREEN, GREEN + 3, BLUE + 1, BLUE + 2].map(nameOf)];
		await has(heroes(BLUE, ...needed, GREEN, GREEN + 3, BLUE + 1, BLUE + 2), useBlue(3));
		// Four needless heroes leave the dot dark; the fifth, further down, lights it.
		expect(redDots.recycleHeroes(), "six are spare, but four are needless").toBe(false);
		await enter(FLAG.TANKBREAKDOWN);
		await press(screen(), AUTO_ADD);
		// The fifth stand stays empty rather than take a needed copy. Both sides are sorted, as
		// the order isn't at stake here.
		expect(onStands().toSorted()).toEqual(["", ...others].toSorted());

		await press(stand("stand1"), "head");
		// Row 5 is one of the needed copies. He can still be chosen by hand, but only after a
		// question that names the fighter and his step, "+3".
		tick(5);
		expect(texts(host)).toContain(makeStr(STRID.HSZTMWJ, `${nameOf(BLUE)}+3`));
		await press(host.systemHintLayer, "btn_tzyzgqxtts_queding");
		expect(says(host.chooseItemToBreakDown, "lb_cs3_xuanzeshu")).toBe("5");
		await press(host.chooseItemToBreakDown, "btn_cs1_fanhui");
		host.showTankSellLayer(SELL_TYPE.TANK);
		// Choosing qualities 2 and 3 as a whole ticks four heroes and skips the two needed copies,
		// yet both qualities still count as chosen.
		host.tankSellLayer?.updateByChoose([2, 3], []);
		expect([says(host.tankSellLayer, "lb_cs3_xuanzeshu"), host.tankSellLayer?.getHaveChoosedQuality()]).toEqual([
			"4",
			[2, 3],
		]);
		host.removeAllLayers();

		// Of seven steps six are behind him: one copy is one too many.
		await has("", useBlue(7));
		await press(screen(), AUTO_ADD);
		// The one needless copy joins the other four and fills the stands: 4 + 1 = 5.
		expect([onStands().toSorted(), redDots.recycleHeroes()]).toEqual([[nameOf(BLUE), ...others].toSorted(), true]);
		host.showTankSellLayer(SELL_TYPE.TANK);
		const copies = rowsOf(host.tankSellLayer, "choices").filter((row) => texts(row).includes(nameOf(BLUE)));
		// The first copy is ticked at once, because the other still covers the last step. The
		// second tap would take that one too, so it opens a question and the count stays at 1.
		for (const copy of copies) tap(copy, "cb_zlbwjcs_xuanze");
		const chosen = says(host.tankSellLayer, "lb_cs3_xuanzeshu");
		expect([copies.length, chosen, host.systemHintLayer !== null], "only the second is needed").toEqual([2, "1", true]);
	});

	test("nobody who has a place or an errand is offered, or taken by the server; a list goes whole or not at all", async () => {
		const { roletank } = await has(heroes(CAO_CAO, CAO_CAO), (role) => {
			// One hero guards a house and one is exploring. Both have level 5, so a lack of growth
			// can't be why they are left out.
			const [patrol, explorer] = role.roletank.slice(-2);
			Object.assign(patrol ?? {}, { tankLevel: 5 });
			Object.assign(explorer ?? {}, { tankLevel: 5, tankExplorestr: "1,1" });
			role.rolehouse.push({
				houseId: 1,
				tankSeqId: patrol?.id ?? "",
				guardId: 0,
				Finishtime: 0,
				Incometime: 0,
				Rwards: "",
			});
		});
		const busy = roletank.map(({ id }) => id);
		for (const [type, name, tip] of [
			[FLAG.TANKBREAKDOWN, "stand1", "No hero below Red quality to decompose."],
			[FLAG.TANKREBORN, "stand", STRID.DQMYWJ],
			[FLAG.TANKCHANGE, "stand", STRID.MYCSWJ],
		] as const) {
			await visit(LAYER_ID.MAIN);
			await enter(type);
			await press(stand(name), "btn_add");
			expect(told().toLowerCase()).toBe(tip.toLowerCase());
		}
		const spare = (await has(`1,${GREEN},6;`)).roletank.slice(-6).map(({ id }) => id);
		// One wrong entry must spoil the whole request. The lists are a spare hero beside each
		// busy one, the same hero twice, six heroes where five may go, and none.
		const lists = [...busy.map((id) => [spare[0], id]), [spare[0], spare[0]], spare, []];
		for (const ids of lists) expect(ask(2081, { tank: ids.map((tankSeqid) => ({ tankSeqid })) })).toBe(0);
		for (const id of busy) expect([ask(2083, { tankSeqid: id }), ask(1303, { tankseqid: id })]).toEqual([0, 0]);
		// Two heroes from the start, two with errands and six spares: nobody was taken, not even
		// the valid half of a mixed list.
		expect(account().role.roletank).toHaveLength(10);
	});

	// Each row gives the goods, the record's list they land in, the growth, the sale's kind (null
	// for heroes, who have a sale layer of their own) and the page that the question leads to.
	test.each<[string, string, Growing, object, SaleKind | null, number]>([
		["hero", heroes(GREEN), "roletank", { tankLevel: 2 }, null, FLAG.TANKBREAKDOWN],
		["piece", "2,110011,1;", "roleequip", { equipexp: 10 }, itemType.EQUIPSELL, FLAG.EQUIPMENTBREAKDOWN],
		[
			"treasure",
			"3,40001,1;",
			"roletreasure",
			{ treasureStrengthLevel: 2 },
			itemType.TREASURESELL,
			FLAG.TREASUREREBORN,
		],
		[
			"banner",
			"36,130013,1;",
			"roleweaponproduction",
			{ weaponProductionLevel: 1 },
			itemType.WEAPONSELL,
			FLAG.WEAPONREBORN,
		],
	])(
		"a cheap %s that has grown is sold only after a question, which leads here",
		async (_, goods, part, growth, type, page) => {
			const sell = async (): Promise<void> => {
				if (type) host.showChooseListLayer({ type });
				else host.showTankSellLayer(SELL_TYPE.TANK);
				// Takes whichever sale layer is open, so the one from an earlier sale must be
				// closed first.
				(host.chooseListLayer ?? host.tankSellLayer)?.updateByChoose([2, 3], []);
				await press(host, "btn_cs3_chushou");
			};
			await has(goods);
			await sell();
			expect([sent().length > 0, host.onSellConfirmLayer]).toEqual([true, null]);
			host.removeAllLayers();
			// Growth goes to the newest entry alone, so it is the growth that turns the silent
			// sale into a question.
			await has(goods, (role) => Object.assign(last<object>(role[part]), growth));
			await sell();
			expect(sent()).toEqual([]);
			await press(host.onSellConfirmLayer, "btn_back");
			expect([SceneManager.getCurLayerId(), recycleBinArgs.type]).toEqual([LAYER_ID.RECYCLEBIN, page]);
		},
	);

	test("equipment brings fame and its stones, never more coins than it took; what is worn stays", async () => {
		// The newcomer already owns a piece, 110001. It is entry 0 and gets worn here, so entry 1
		// is the first of the two 110011.
		const role = await has("2,110011,2;2,110021,1;6,0,1000000;4,70013,50;", ({ roleequip, roleinfo }) => {
			Object.assign(roleequip[0] ?? {}, { tankSeqId: roleinfo.tankSeqid });
			roleinfo.vipLevel = 12;
		});
		const [{ coin }, equipSeqId] = [role.roleinfo, role.roleequip[1]?.id];
		// Fixes the chance in strengthening, so the coins spent are the same on every run.
		vi.spyOn(Math, "random").mockReturnValue(0);
		for (let i = 0; i < 2; i++) ask(2002, { equipSeqId });
		ask(2003, { equipSeqId, itemid: "70013", itemnum: 20 });
		await has("");
		// Adds up the experience in all four stones instead of counting them, because the returned
		// stones may be of other sizes than those spent.
		const exp = () =>
			[70013, 70014, 70015, 70016].reduce(
				(sum, id) => sum + heldOf(ITEM_TYPE.ITEM, id) * int(DataManager.getBaseItemInfoById(id)?.value),
				0,
			);
		// 20 of the 50 stones are spent and 30 are left, so 50 / 30 of what they are worth now is
		// what all 50 were worth.
		const [fame, allExp] = [player.walmart, (exp() * 50) / 30];
		expect(player.coin).toBeLessThan(coin);
		await enter(FLAG.EQUIPMENTBREAKDOWN);
		await press(screen(), AUTO_ADD, DECOMPOSE);
		expect(nameColor()).toBe(UI_Tools.getColorWithQuality(3));
		await confirm();
		// The coins return to exactly the former sum, not above it. 110021 stays although nobody
		// wears it, as auto-add leaves the better piece alone.
		expect([player.walmart - fame, player.coin, exp()]).toEqual([100, coin, allExp]);
		expect(player.equipList.map(({ equipId }) => equipId)).toEqual([110001, 110021]);
		// Leaves the page while the result is still playing; the gains must not fly over the next
		// tab.
		await press(screen(), "btn_hsz1an_zcfenjie");
		frames(1.5);
		expect(texts().join(), "another tab lets no gains fly").not.toContain(" x100");

		await has("2,110031,1;");
		await press(screen(), "btn_hsz1an_bjfenjie", AUTO_ADD);
		expect(told(), "a better piece lies there").toBe(STRID.HSZZDSZ);
	});

	test("a hero's name has his own colour on the stand; the equipment's tab leads to the tower's shop", async () => {
		await has("1,80041,1;");
		await enter(FLAG.TANKBREAKDOWN);
		await press(screen(), AUTO_ADD);
		expect(nameColor()).toBe(UI_Tools.getColorWithQuality(2, true));
		await press(screen(), "btn_hsz1an_bjfenjie", "btn_shop");
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.TOWERSHOP);
	});

	test("a refusal or a lost request leaves the returns open; after a lost reply they close, and the stands are empty", async () => {
		await has(heroes(GREEN));
		await enter(FLAG.TANKBREAKDOWN);
		await press(screen(), AUTO_ADD, DECOMPOSE);
		// The server answers but doesn't do it: a tip appears and the returns stay open for
		// another try.
		refuseNext(2081, 0);
		await confirm();
		expect(told()).toBe(STRID.WJFJSB);
		// The request never arrives, so the hero must still be on his stand once the client has
		// caught up.
		loseNext(2081);
		await confirm();
		await caughtUp();
		expect(onStands()[0]).toBe(nameOf(GREEN));
		// Here the server has done its work and only the answer is missing. The client must find
		// out the new state and show it, instead of offering the burnt hero again.
		loseNextReply(2081);
		await confirm();
		await caughtUp();
		expect([host.recycleRewardsLayer, onStands()[0], says(screen(), "lb_purse")]).toEqual([
			null,
			"",
			String(player.soul),
		]);
	});

	test("the collection asks before one of its heroes goes", async () => {
		// Forces the answer, so no real collection task has to be set up.
		vi.spyOn(HeroRosterManager, "isBreakRosterTaskByCostHeros").mockReturnValue(true);
		await has(heroes(GREEN));
		await enter(FLAG.TANKBREAKDOWN);
		await press(screen(), AUTO_ADD, DECOMPOSE);
		expect([texts(host), sent()]).toEqual([expect.arrayContaining([STRID.GCZHMC]), []]);
	});

	test("composing and decomposing brings what the fragments would have sold for", () => {
		// Holds for every row of the table: a whole hero is worth as many soulstones as his
		// fragments sold singly, so composing first neither gains nor loses.
		for (const { quality, neednum } of DataManager.getBaseTankChipById.all())
			expect(offerFor(1, quality, "Soulstone")).toBe(int(neednum) * offerFor(16, quality, "Soulstone"));
		for (const { quality, neednum } of DataManager.getBaseEquipChipById.all())
			expect(offerFor(2, quality, "Walmart")).toBe(int(neednum) * offerFor(17, quality, "Walmart"));
	});
});

describe("rebirth", () => {
	test("a hero: 49 ingots are too few; for 50 he is new, and all that his growth took is back", async () => {
		const role = await has(`1,${GUAN_YU},2;6,0,9000000;4,70018,500;4,70012,100;`, { level: 80 });
		const tankSeqId = last(role.roletank).id;
		const purse = () => [heldOf(ITEM_TYPE.COIN, 0), heldOf(ITEM_TYPE.ITEM, 70018), heldOf(ITEM_TYPE.ITEM, 70012)];
		const before = purse();
		// 1 + 39 gives level 40, four breakthroughs give 4, and three reforms from level 1 give 4:
		// the numbers that the stand shows below.
		ask(2020, { tankSeqId, upnum: 39 });
		for (let i = 0; i < 4; i++) ask(2021, { tankSeqId });
		for (let i = 0; i < 3; i++) ask(2029, { tankSeqId });
		await has("", { ingot: 49 });
		await enter(FLAG.TANKREBORN);
		await pickFirst(() => host.chooseItemToReborn);
		expect([1, 2, 3].map((n) => says(screen(), `lb_shuju${n}`))).toEqual(["40", "4", "Lv. 4"]);
		await press(screen(), REBIRTH);
		expect(returns().filter((words) => words.includes("Guan Yu"))).toEqual(["Guan Yu", "Guan Yu Fragment"]);
		await confirm();
		expect([told(), sent()]).toEqual([STRID.YBAOBZ, ["2087"]]);
		// The server counts the ingots itself and answers 5, whatever the screen has checked.
		expect(ask(2083, { tankSeqid: tankSeqId })).toBe(5);

		// One more ingot makes 50. The returns are still open, so confirming again is enough, and
		// the price leaves 0.
		await has("7,0,1;");
		await confirm();
		expect(TankManager.getTankInfo(tankSeqId)).toMatchObject({
			tankLevel: 1,
			tankExp: 0,
			tankBreakthrough: 0,
			tankReformLevel: 1,
		});
		expect([player.ingot, TankManager.getTankChipsNum(GUAN_YU), purse()]).toEqual([0, 80, before]);
		frames(2);
		expect(shows(stand("stand"), "btn_add")).toBe(true);

		// What he took in his former life is not paid for again.
		await has("7,0,50;");
		// If the first life's costs were still on record, this second rebirth would pay them out
		// again and the purse would exceed `before`.
		ask(2020, { tankSeqId, upnum: 1 });
		expect(ask(2083, { tankSeqid: tankSeqId })).toBeTypeOf("object");
		await has("");
		expect(purse()).toEqual(before);
	});

	test("every cultivation comes back, whatever it was good for, but no ingots", async () => {
		// What he had before anybody counted can't have taken fewer than three pills.
		const before = { cultureInfo: "30;3;3;3" };
		const { id } = last((await grown(GUAN_YU, before, "4,70017,400;6,0,400000;7,0,1000;")).roletank);
		const purse = () => [heldOf(ITEM_TYPE.ITEM, 70017), heldOf(ITEM_TYPE.COIN, 0), heldOf(ITEM_TYPE.YUANBAO, 0)];
		const [pills = 0, coins = 0, ingots = 0] = purse();
		for (const state of [1, 2, 3]) for (let i = 0; i < 30; i++) ask(2022, { tankSeqId: id, state, time: 1 });
		await has("");
		// Ninety cultivations took 360 pills, 90,000 coins and 150 ingots. The rebirth gives back
		// the pills and coins but not the 150 ingots.
		expect(purse()).toEqual([pills - 360, coins - 90_000, ingots - 150]);
		ask(2083, { tankSeqid: id });
		await has("");
		// Fifty are the rebirth's own price.
		expect(purse()).toEqual([pills + 3, coins, ingots - 200]);

		// The next life pays for itself alone.
		ask(2020, { tankSeqId: id, upnum: 1 });
		// Another 50 ingots go, and the three uncounted pills aren't given a second time.
		ask(2083, { tankSeqid: id });
		await has("");
		expect(purse()).toEqual([pills + 3, coins, ingots - 250]);
	});

	test("what stars, gold and merging took comes back", async () => {
		const materials = "4,70267,1;4,70037,5;4,70014,2;4,70038,20;4,78001,5;6,0,9000000;";
		const { roleequip, roletreasure } = await has(`2,110031,1;2,110051,1;3,40011,2;${materials}`, (role) => {
			role.roleinfo.level = 80;
			Object.assign(last(role.roleequip), { equipRefiningLevel: 50 });
			Object.assign(last(role.roletreasure), { treasureStrengthLevel: 80 });
		});
		const [orange = "", red = ""] = roleequip.slice(-2).map(({ id }) => id);
		const treasure = last(roletreasure).id;
		// Three materials and the number of 40011 treasures, of which merging uses up one of the
		// two.
		const left = () => [
			...[70267, 70037, 78001].map((id) => heldOf(ITEM_TYPE.ITEM, id)),
			player.treasureList.filter(({ treasureId }) => treasureId === 40011).length,
		];
		ask(2300, { equipId: orange, equipMaterial: [{ materialType: 4, materialId: "70267", materialNum: 1 }] });
		ask(2491, { equipSeqid: red });
		ask(2490, { treasureSeqId: treasure });
		await has("");
		expect(left()).toEqual([0, 0, 0, 1]);
		// One request takes both pieces of equipment; the treasure has a request of its own.
		ask(2082, { equip: [{ equipSeqid: orange }, { equipSeqid: red }] });
		ask(2084, { treasureSeqid: treasure });
		await has("");
		expect(left()).toEqual([1, 5, 5, 2]);
	});

	test("runes come back whole; an awakened hero returns to his first form, with fragments for the difference", async () => {
		const awakened = int(DataManager.getBaseTankInfoById(ZHOU_YU)?.awakeid);
		await grown(awakened, { tankwakeLevel: 1, tankWakeInfo: "1,121011;" });
		await enter(FLAG.TANKREBORN);
		await pickFirst(() => host.chooseItemToReborn);
		await press(screen(), REBIRTH);
		// The question about the change of form comes before the returns are even asked for.
		expect([texts(host), sent()]).toEqual([
			expect.arrayContaining(["Flame Zhou Yu comes back as Zhou Yu. Go on?"]),
			[],
		]);
		await press(host.systemHintLayer, "btn_tzyzgqxtts_queding");
		await confirm();
		expect([last(player.tankList).tankID, player.runeList.length, heldOf(ITEM_TYPE.ITEM, 70199)]).toEqual([
			ZHOU_YU,
			5,
			10,
		]);
		expect(TankManager.getTankChipsNum(ZHOU_YU)).toBe(92);
	});

	test("a treasure returns its experience in ruyi, rounded down, and its copies", async () => {
		await has("3,40001,1;", ({ roletreasure }) =>
			Object.assign(last(roletreasure), { treasureStrengthLevel: 2, treasureexp: 5430, treasureRefiningLevel: 2 }),
		);
		const { coin, ingot } = player;
		await enter(FLAG.TREASUREREBORN);
		await pickFirst(() => host.chooseItemToReborn);
		await press(screen(), REBIRTH);
		// The first whip is the treasure itself and the second the copy spent on refining, which
		// is why two 40001 are in the list afterwards.
		expect(returns().filter((words) => /Ruyi|Whip/.test(words))).toEqual([
			"Riding Whip",
			"Silver Ruyi",
			"Golden Ruyi",
			"Riding Whip",
			"Jade Ruyi",
		]);
		await confirm();
		expect(player.treasureList.map(({ treasureId }) => treasureId).sort()).toEqual([
			40001, 40001, 40017, 40017, 40018, 40023,
		]);
		// This covers the returned treasures as well: each one must come back new, not with the
		// old one's growth.
		expect(player.treasureList.every((one) => one.treasureStrengthLevel === 1 && one.treasureRefiningLevel === 0)).toBe(
			true,
		);
		expect([player.coin - coin, ingot - player.ingot, heldOf(ITEM_TYPE.ITEM, 70038)]).toEqual([5450 + 15_000, 50, 30]);
	});

	test("a banner lies ready; too few stones are red; afterwards it stands at level 0 with its first attributes", async () => {
		const role = await has("36,130013,1;", ({ roleweaponproduction }) =>
			Object.assign(last(roleweaponproduction), {
				weaponProductionLevel: 2,
				attributes: '{"1:1":500}',
				baseattributes: '{"1:1":120}',
			}),
		);
		// A banner handed over in passInfo stands ready without the picker. The page clears the
		// field, so the next visit doesn't find the same banner again.
		recycleBinArgs.passInfo = last(player.weaponList);
		await enter(FLAG.WEAPONREBORN);
		await press(screen(), REBIRTH);
		expect([told(), sent(), find(screen(), "lb_huafei", Text).color, recycleBinArgs.passInfo]).toEqual([
			STRID.CSDSLBZ,
			[],
			RED,
			null,
		]);
		expect(ask(2404, { weaponProductionSeqId: last(role.roleweaponproduction).id })).toBe(4);

		// Three stones are given and two are left, so this rebirth costs one. It happens at once,
		// with no returns to confirm.
		await has("4,70375,3;");
		const { coin, mkz } = player;
		await press(screen(), REBIRTH);
		frames(2);
		expect(["lb_shuju1", "lb_shuju2", "lb_huafei", "lb_purse"].map((name) => says(screen(), name))).toEqual([
			"120",
			"0",
			"0",
			"2",
		]);
		expect([player.coin - coin, player.mkz - mkz]).toEqual([6000, 30]);
		// At level 0 there is nothing to undo, so the button gives a tip.
		await press(screen(), REBIRTH);
		expect(told()).toBe(STRID.JQWJS);
	});

	test("the readers tell kinds from ids, each by its own thresholds", async () => {
		// A small first number is itself the type, so "6,1000" gets id 0; 70375 is an item's id
		// and gets type 4. The entry "9" has no amount and is dropped.
		MSG_break_tank_list.recv({ reward: "6,1000;70375,2;9;" });
		expect(MSG_break_tank_list.serverInfo.rewardsStrToShow).toBe("6,0,1000;4,70375,2");
		const chip = DataManager.getBaseRuneChipInfoById.all()[0]?.id;
		const reply = { reward: `${chip},3;30,121011,1;70018,5;`, tankchipnum: 4 };
		MSG_reborn_tank.recv(reply);
		// This reader calls the rune chip type 5, while the list reader below calls the same chip
		// 31.
		expect(MSG_reborn_tank.serverInfo.rewardsTypeList).toEqual([5, 30, 4]);
		// The id must be set before recv, because the answer doesn't name the hero and the reader
		// adds him to the rewards. He goes first in the list but last in the string to show, which
		// leaves out his fragments.
		MSG_reborn_tank_list.clientInfo = { id: last((await has(heroes(GUAN_YU))).roletank).id };
		MSG_reborn_tank_list.recv(reply);
		const entries = `31,${chip},3;30,121011,1;4,70018,5`;
		expect(MSG_reborn_tank_list.serverInfo).toMatchObject({
			rewardsList: getItemListByStr(`1,${GUAN_YU},1;16,280011,4;${entries}`),
			rewardsStrToShow: `${entries};1,${GUAN_YU},1`,
		});
	});
});

describe("hero change", () => {
	const [REFRESH, CHANGE] = ["btn_hsz3gn3_shuaxin", "btn_hsz3gn3_zhuanhua"];
	const GROWTH = { tankLevel: 30, tankBreakthrough: 3, tankReformLevel: 2 };
	const offered = (): string[] => [1, 2, 3, 4].map((camp) => texts(stand(`offer${camp}`)).join());
	// The server's own offers, which it keeps per hero. The tests have offers for one hero at a
	// time, so the first entry is the one.
	const kept = (): number[] => Object.values(account().changeOffers)[0] ?? [];
	async function seeOffers(): Promise<void> {
		await enter(FLAG.TANKCHANGE);
		await pickFirst(() => host.heroChangeListLayer);
	}

	test("four offers, a preview of three pages, and the new hero with the growth of the old one", async () => {
		const { id } = last((await grown(CAO_CAO, GROWTH)).roletank);
		const { ingot } = player;
		await seeOffers();
		const kinds = kept();
		// One offer from each camp, all of quality 5, in the order of the stands.
		expect(
			kinds.map((kind) => DataManager.getBaseTankInfoById(kind)).map((row) => `${row?.Camp} ${row?.TankQuality}`),
		).toEqual(["1 5", "2 5", "3 5", "4 5"]);
		expect([offered(), shows(screen(), CHANGE)]).toEqual([kinds.map(nameOf), false]);
		// The server checks the chosen kind by itself and refuses PURPLE.
		expect(ask(1305, { tankseqid: id, chooseid: PURPLE })).toBe(0);

		await press(stand("offer3"), "head");
		await press(screen(), "btn_hsz3gn3_yulan");
		frames(0.5);
		const preview = host.heroChangePreviewLayer;
		// The pages show level, breakthrough and reform in turn; only the third shows the skill
		// line.
		for (const [page, value] of ["30", "3", "2"].entries()) {
			await press(preview, `btn_hsz5yl_gongneng${page + 1}`);
			expect([says(preview, "lb_hsz5yl_shuxing2_0"), shows(preview, "lb_hsz5yl_jineng2_1")]).toEqual([
				value,
				page === 2,
			]);
		}
		expect(says(preview, "lb_hsz5yl_mingcheng2")).toContain(nameOf(kinds[2] ?? 0));
		await press(preview, "btn_hsz5yl_quxiao");

		await press(screen(), CHANGE);
		// The id stays and only the kind changes, so whatever refers to this hero by id still
		// finds him.
		expect(TankManager.getTankInfo(id)).toMatchObject({ ...GROWTH, tankID: kinds[2] });
		expect([ingot - player.ingot, isShown(host.getPreciousTankLayer as Node), offered().join("")]).toEqual([
			500,
			true,
			"",
		]);
	});

	test("a copy that the lineup still needs becomes somebody else only after a question", async () => {
		// The last Cao Cao fights in the lineup, so the other one is a copy he may need. No offers
		// appear until the question is answered.
		await has(heroes(CAO_CAO, CAO_CAO), ({ rolematrix, roletank }) => {
			rolematrix.Site3 = last(roletank).id;
		});
		await seeOffers();
		expect([texts(host).includes(makeStr(STRID.HSZTMWJ, nameOf(CAO_CAO))), offered().join("")]).toEqual([true, ""]);
		await press(host.systemHintLayer, "btn_tzyzgqxtts_queding");
		expect(offered()).toEqual(kept().map(nameOf));
	});

	test("a dragon cub becomes nobody else", async () => {
		const cub = last((await has(heroes(85003))).roletank).id;
		await enter(FLAG.TANKCHANGE);
		await press(stand("stand"), "btn_add");
		// He is missing from the list, and the server refuses him both offers and a refresh.
		expect([told(), ask(1303, { tankseqid: cub }), ask(1304, { tankseqid: cub })]).toEqual([STRID.MYCSWJ, 0, 0]);
	});

	test("a refresh costs its price and one of the day's; picking him again is none", async () => {
		// A refresh costs 20 ingots and the day allows 50: 39 - 20 = 19 ingots are left, and 48 +
		// 1 = 49 leaves one refresh.
		await has(heroes(CAO_CAO), { ingot: 39, partnerRefresh: 48 });
		await seeOffers();
		const first = offered();
		// Taking him off and picking him again brings the same four offers, so nobody gets new
		// ones without paying.
		await press(stand("stand"), "btn_shengjitk2_quxiao");
		await pickFirst(() => host.heroChangeListLayer);
		expect(offered()).toEqual(first);

		await press(stand("offer1"), "head");
		await press(screen(), CHANGE);
		// 39 ingots are far from the 500 that a change costs.
		expect(told()).toBe(STRID.YBAOBT);
		await press(screen(), REFRESH);
		expect(offered().filter((name) => first.includes(name))).toEqual([]);
		expect([player.ingot, says(screen(), "lb_hsz3gn3_tishi"), shows(screen(), CHANGE)]).toEqual([
			19,
			"Refreshes left today: 1",
			false,
		]);
		// The 19 ingots left don't cover the next refresh, so its price turns red.
		expect(find(screen(), "lb_hsz3gn3_xiaohao1", Text).color).toEqual(RED);

		// First the 19 ingots are too few; then there are ingots enough, but all 50 refreshes are
		// used. In both cases the client stops before it sends anything.
		for (const [change, tip] of [
			[{}, STRID.YBAOBT],
			[{ ingot: 100, partnerRefresh: 50 }, STRID.JRSXBZ],
		] as const) {
			await has("", change);
			await press(screen(), REFRESH);
			expect([told(), sent()]).toEqual([tip, []]);
		}
		// The count starts again at 0 with the new day.
		clock.advance(DAY);
		expect(account().role.roleinfo.partnerRefresh).toBe(0);
	});

	test("after a lost reply the offers are the server's, and a change is revealed", async () => {
		await has(heroes(CAO_CAO));
		await seeOffers();
		// The server has already drawn new offers, so the client must fetch those instead of
		// keeping the old four on its stands.
		loseNextReply(1304);
		await press(screen(), REFRESH);
		await caughtUp();
		await settled();
		expect(offered()).toEqual(kept().map(nameOf));
		await press(stand("offer2"), "head");
		// The change itself is done although its answer is lost, so the new hero must still be
		// revealed and the offers cleared.
		loseNextReply(1305);
		await press(screen(), CHANGE);
		await caughtUp();
		await settled();
		expect([offered().join(""), host.getPreciousTankLayer !== null]).toEqual(["", true]);
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.RECYCLEBIN);
	});
});
