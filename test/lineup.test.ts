/** The lineup by taps, against the local server. Every test has an account of its own. */

import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, director, find, isShown, log, type Node, ScrollView, Text, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { factsOf, type GearKind, type Piece, wornBy } from "#model/lineup/gear";
import { lineupHeroes } from "#model/lineup/order";
import { ports } from "#model/ports";
import type { RoleTank } from "#model/record/role-tank";
import { isExperienceHero } from "#model/tank/lookups";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_equip_quickIntensify } from "#msg/lineup";
import { NET } from "#net/net";
import { equipmentIntensifyArgs, FLAG } from "#ui/equipment/args";
import "#ui/features.gen";
import type { ItemCell } from "#ui/framework/item-cell";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs, PICKER, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { TeamLayer } from "#ui/lineup/team-layer";
import { enterGame } from "#ui/login/enter-game";
import type { Offer } from "#ui/widgets/offer-row";
import { RowList } from "#ui/widgets/row-list";
import { type Account, accountOf, FILLED } from "../server/accounts";
import { teamOf, worthOfTeam } from "../server/fights/teams";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import type { Listening } from "../server/listen";
import { answered, caughtUp, frames, logIn, refusing, silent, tap } from "./support/player";

const { LEVELUP, BREAK, AWAKEN, EQUIPMENT, LEGENDARY, WEAPON, VICEHERO } = TANKOPENWINDOW_ID;
/**
 * These are kinds of hero, compared with tankID. One player can own several heroes of a kind, so a
 * single hero is told apart by his id instead.
 */
const [LIU_BEI, ZHOU_YU, GUAN_YU, ZHOU_CANG] = [80003, 80006, 80011, 80036];

let server: Listening;
/**
 * The server's role as it was right after the first login. Nothing may write to it, since the role
 * of each test is cloned from it.
 */
let filled: Account["role"];
/**
 * Looked up on each call and not kept, because beforeEach puts a new role object into the account,
 * and a reference held from before would show the old one.
 */
const account = (): Account => accountOf(FILLED);
const player = () => DataManager.roleBaseInfo;
const hub = (): Node => SceneManager.getLayer(LAYER_ID.ZHENRONG);
const top = () => SceneManager.getTopLayer();
/**
 * The index counts heads in the hub's order, which is not the order of places: after the lead
 * moves to the second place he is still hero(0).
 */
const hero = (heroIdx: number): RoleTank => lineupHeroes()[heroIdx] as RoleTank;
/**
 * The spy only listens: without an implementation of its own it passes each call on, so the
 * messages still go out.
 */
const sent = vi.spyOn(NET, "send");
/**
 * The message id is the second argument of send. Messages with id 1101 are left out, so an empty
 * list means that nothing else was sent since the last mockClear.
 */
const sentIds = (): string[] => sent.mock.calls.map(([, id]) => id).filter((id) => id !== "1101");

/** Reads the record anew, as a login does, and enters the hub. */
async function enter(change: (role: Account["role"]) => void = () => {}): Promise<void> {
	// The change goes into the server's role before the client asks for the record. Made
	// afterwards, it would stay unknown to the client until the next reading.
	change(account().role);
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	SceneManager.showScene(true);
	SceneManager._curLayerId = -1;
	// lineupArgs is one object shared by the screens and by all tests here, so the page and the
	// head left by the test before have to be set back.
	Object.assign(lineupArgs, { pageId: LEVELUP, heroIdx: 0 });
	SceneManager.showLayer(LAYER_ID.ZHENRONG);
	await answered();
	frames(0.5);
	// Forgets what entering has sent but keeps the spy, so sentIds tells only what the test itself
	// causes.
	sent.mockClear();
}

/** Out to the login scene, in again with the whole record, and to the hub by the tab bar. */
async function logInAnew(uid = FILLED): Promise<void> {
	SceneManager.showLogin(true);
	await answered();
	// The uid decides whose record comes in. The server is still the one started in beforeAll,
	// with all that was changed on it.
	Object.assign(DataManager, { uid, serverUrl: server.url });
	enterGame();
	await answered();
	frames(1);
	await answered();
	top().removeAllLayers();
	tap(SceneManager.gameLayer as Node, "btn_xnr_zhenrong");
}

beforeAll(async () => {
	server = await logIn(FILLED);
	filled = structuredClone(account().role);
});
beforeEach(() => {
	// One test logs in under another uid, which would otherwise stay for the tests after it.
	DataManager.uid = FILLED;
	// A fresh clone each time: tests and the server change the role in place, and handing out the
	// saved copy itself would let one test's changes reach the next.
	account().role = structuredClone(filled);
	log.clear();
});
// The log is emptied before each test, so an error logged while one runs fails that test, even if
// its own expectations hold.
afterEach(() => expect(log.errors()).toEqual([]));
afterAll(() => server.close());

// ---- what the player does and sees

/** Pages have widgets of the same names: this is the one in sight. */
const seen = (name: string): Widget => hub().tree.find((node) => node.name === name && isShown(node)) as Widget;
const press = (name: string): void => tap(seen(name), name);
const openTab = (id: number): void => press(`btn_zrs2zr_anniu${id}`);
const words = (node: Node): string[] =>
	node.tree.flatMap((one) => (one instanceof Text && isShown(one) ? one.text : []));
/** Tips and gains: what stands above the screens. */
const floating = (): Node[] => director.scene?.children.filter(({ depth }) => depth >= 10_000) ?? [];
/**
 * Floating texts go away as frames pass, so they have to be read soon after the step that causes
 * them.
 */
const told = (): string[] => floating().flatMap(words);
const offers = (): RowList<Offer> => find(top(), "list", RowList<Offer>);

/** Takes the first row of the picker that fits, and waits for the server. */
async function choose(fits: (offer: Offer) => boolean = () => true): Promise<Offer["thing"]> {
	frames(1.5);
	const list = offers();
	// If no offer fits, the index is -1, the entry is undefined and taking thing out of it throws.
	// The test then ends here and not at a later, less telling expectation.
	const index = list.entries.findIndex(fits);
	const { thing } = list.entries[index] as Offer;
	// The row is brought to the middle before its cell is asked for, because the tap needs a cell
	// that is there for this very index.
	list.centerRow(index);
	tap(list.cellAtIndex(index) as Node, "btn_zlbsz_shangzhen");
	await answered();
	return thing;
}
/**
 * A picker may offer gear as well, which is why the presence of tankID is checked before its
 * value. Of several heroes of the kind, choose takes the first.
 */
const ofKind = (kind: number) => (offer: Offer) => "tankID" in offer.thing && offer.thing.tankID === kind;

/**
 * Goes from centre to centre in a single move, as finger 0. The centres are turned into world
 * coordinates first, because the two nodes may have different parents.
 */
function drag(from: Node, to: Node): void {
	const [start, end] = [from, to].map((node) => node.toWorld({ x: node.width / 2, y: node.height / 2 }));
	if (!start || !end) return;
	touches.began(0, start.x, start.y);
	touches.moved(0, end.x, end.y);
	touches.ended(0, end.x, end.y);
}
/**
 * Heads are counted from 0 and the icons of the places from 1, so dragHead(0, 4) drops head0 on
 * img_tckbz_icon5, the fifth place.
 */
const dragHead = (from: number, to: number): void =>
	drag(find(top(), `head${from}`, Widget), find(top(), `img_tckbz_icon${to + 1}`, Widget));
/**
 * The names by place, the first place at index 0, whichever head stands there.
 */
const positions = (): string[] => [1, 2, 3, 4, 5, 6].map((n) => find(top(), `lb_tckbz_mingcheng${n}`, Text).text);

describe("heroes", () => {
	test("a replaced hero hands his place and all his gear to the newcomer", async () => {
		await enter();
		press("head1");
		const former = hero(1).id;
		// The kinds are joined in a fixed order, so the lists of two heroes can be compared id by
		// id. With toEqual below, the newcomer must wear the same pieces in the same order.
		const gearOf = (id: string) =>
			(["equipment", "treasure", "banner"] as const).flatMap((kind) => wornBy({ id }, kind));
		const gear = gearOf(former).map(({ id }) => id);
		const { fight } = player();
		press("btn_zrz2gnjs_genghuan");
		const chosen = await choose();

		expect(hero(1).id).toBe(chosen.id);
		expect(lineupArgs.tankID).toBe(chosen.id);
		expect(gearOf(chosen.id).map(({ id }) => id)).toEqual(gear);
		expect(gearOf(former)).toEqual([]);
		expect(words(seen("lb_zrz2gnjs_mingcheng"))).toEqual([hero(1).getFullName()]);
		// Right after the change the label does not show the new hero's figure yet. It gets there
		// while frames pass, hence the second look after frames(4).
		expect(words(seen("lb_zrs2zr_zhanli"))).not.toEqual([UI_Tools.getNumString(hero(1).tankfight)]);
		expect(told()).toContain(STRID.WJTHCG);
		frames(4);
		expect(words(seen("lb_zrs2zr_zhanli"))).toEqual([UI_Tools.getNumString(hero(1).tankfight)]);
		// The client's total has to agree with the one the server's own code works out from the
		// account.
		expect(player().fight).toBe(worthOfTeam(teamOf(account())));
		expect(player().fight).toBeLessThan(fight);
	});

	test("an empty head fills the first empty place, and the hub turns to the newcomer", async () => {
		// With Site2 and Site5 empty, the tap on head5 still fills Site2. The newcomer is
		// therefore expected at siteList[1], and the hub goes to heroIdx 1 and not to 5.
		await enter(({ rolematrix }) => Object.assign(rolematrix, { Site2: "", Site5: "" }));
		press("head5");
		frames(1);
		expect(GuideManager.getTarget(GUIDE_BTN_NAME.TANK_LIST_GO_UP)).toBe(
			offers().cellAtIndex(0)?.byName("btn_zlbsz_shangzhen"),
		);
		const { id } = await choose(ofKind(LIU_BEI));
		expect(player().matrix?.siteList[1]).toBe(id);
		expect(lineupArgs).toMatchObject({ heroIdx: 1, tankID: id });
		expect(told()).toContain(STRID.WJSZCG);
		SceneManager.getTopLayer().showTankInfo(hero(1));
		expect(told(), "gains don't stay over what comes next").toEqual([]);
	});

	test("dragon cubs are offered after all others; one of them joins, and gets no dots but for a better hero", async () => {
		const isCub = ({ thing }: Offer): boolean => "tankID" in thing && isExperienceHero(thing);
		await enter(({ rolematrix }) => Object.assign(rolematrix, { Site2: "", helpSite3: "" }));
		press("head5");
		// One flag for each row. Cut from the first true on, the list has to be nine times true: a
		// cub missing, or another hero among the cubs, breaks the equality.
		const cubs = offers().entries.map(isCub);
		expect(cubs.slice(cubs.indexOf(true))).toEqual(Array(9).fill(true));
		const { id } = await choose(isCub);
		expect([player().matrix?.siteList[1], lineupArgs.tankID]).toEqual([id, id]);
		expect([TankManager.isShowRedDotOfEquip(id), TankManager.isHaveChangeHero(id)]).toEqual([false, true]);

		press("head6");
		press("place3");
		const helper = await choose(isCub);
		expect(player().matrix?.helpSiteList[2]).toBe(helper.id);
	});

	test("a new reinforcement's fates fly to their heroes; taking him off floats nothing", async () => {
		await enter(({ rolematrix }) => Object.assign(rolematrix, { helpSite3: "" }));
		press("head6");
		// The number of fates in force before the newcomer. Taking him off has to bring back
		// exactly this number.
		const lit = Number(words(seen("lb_zrjbyf_jibanshu")));
		const { tankfight } = hero(2);
		press("place3");
		const { id } = await choose(ofKind(LIU_BEI));

		expect(player().matrix?.helpSiteList[2]).toBe(id);
		expect(hero(2).tankfight).toBeGreaterThan(tankfight);
		// Each floating line carries in data the node it flies to. Two lines are expected, one to
		// the fate counter of place 3 and one to that of place 4.
		const oaths = floating().filter((line) => words(line).join().includes("[Oath of the Peach Garden] is now active"));
		expect(oaths.map(({ data }) => data)).toEqual(
			[3, 4].map((place) => seen(`img_zrjbyfszzc_zhanche${place}`).byName("lb_arjbyf3_yuanfenzhi")),
		);
		// At least two more, not exactly two, since the newcomer may bring further fates besides
		// the oath looked for above.
		expect(Number(words(seen("lb_zrjbyf_jibanshu")))).toBeGreaterThanOrEqual(lit + 2);

		// The place is taken now, so the same tap opens the hero's pop-up with its button for
		// taking him off, and not the picker.
		press("place3");
		frames(0.5);
		tap(top(), "btn_xq2_xiexia");
		await answered();
		expect(player().matrix?.helpSiteList[2]).toBe("");
		expect(Number(words(seen("lb_zrjbyf_jibanshu")))).toBe(lit);
		expect(told()).toEqual([]);
	});

	test("a vice hero is removed and placed again; a second one has no place yet", async () => {
		await enter();
		press("head2");
		openTab(VICEHERO);
		const fates = seen("list") as RowList<{ viceHeroId: string | null }>;
		const onRow = (index: number): void => {
			frames(1);
			fates.centerRow(index);
			tap(fates.cellAtIndex(index) as Node, "btn_choose");
		};
		// The row whose fate has a vice hero. Its index stays good for the whole test, because the
		// rows keep their order when he goes and comes back.
		const taken = fates.entries.findIndex(({ viceHeroId }) => viceHeroId);
		const { fight } = player();
		// Any row but the taken one will do: row 1 if row 0 is taken, else row 0. There the tap
		// gives only the tip about level 80.
		onRow(taken === 0 ? 1 : 0);
		expect(told()).toEqual(["This hero gets one more place for a vice hero at level 80."]);

		onRow(taken);
		// With no condition the first row is taken, and on a fate that has its vice hero this row
		// removes him, as the empty list below shows.
		await choose();
		expect(hero(2).getHaveViceHeroList()).toEqual([]);
		expect(top().chooseViceHeroLayer).toBeNull();
		expect(player().fight).toBeLessThan(fight);
		onRow(taken);
		// Zhou Cang is put back by kind, not by row, so that the fight can be compared with the
		// very figure from the start.
		const { id } = await choose(ofKind(ZHOU_CANG));
		expect(fates.entries[taken]?.viceHeroId).toBe(id);
		expect(player().fight).toBe(fight);
	});
});

describe("the server", () => {
	// The ids are known only once the record has been read, so each row of the table brings a
	// function that builds its message from them.
	type Wish = (ids: Record<"lead" | "benched" | "weapon" | "treasure", string>) => object;
	// biome-ignore format: a table
	test.each<[string, number, number, Wish]>([
		["gear for a hero who may be sold", 80, 2001, ({ benched, weapon }) => ({ tankSeqId: benched, equipSeqId: weapon, state: "1" })],
		["taking off what nobody wears", 80, 2001, ({ weapon }) => ({ tankSeqId: "", equipSeqId: weapon, state: "0" })],
		["a vice hero for a hero who may be sold", 80, 2030, ({ benched }) => ({ maintankid: benched, fateid: 800031 })],
		["the lead's place for another", 80, 2025, ({ benched }) => ({ tankSeqId: benched, site: 1 })],
		["levels back", 80, 2020, ({ benched }) => ({ tankSeqId: benched, upnum: -5 })],
		["a treasure too early", 11, 2004, ({ lead, treasure }) => ({ tankSeqId: lead, treasureSeqId: treasure, state: "0" })],
		["a cultivation too early", 21, 2022, ({ benched }) => ({ tankSeqId: benched, state: 1, time: 1 })],
		["destiny too early", 31, 2029, ({ lead }) => ({ tankSeqId: lead })],
	])("refuses %s", async (_, level, msgId, wish) => {
		// In the last three rows the level itself is the ground for the refusal: 11, 21 and 31 are
		// too low for what is asked.
		await enter(({ roleinfo }) => Object.assign(roleinfo, { level }));
		const ids = {
			lead: hero(0).id,
			benched: player().tankList.find(({ tankID }) => tankID === LIU_BEI)?.id ?? "",
			weapon: player().equipList.find(({ tankSeqId }) => !tankSeqId)?.id ?? "",
			treasure: wornBy(hero(0), "treasure")[0]?.id ?? "",
		};
		// A deep copy, because the handler works on the live role. Compared with a mere reference,
		// the role would equal itself whatever had been changed.
		const before = structuredClone(account().role);
		// The handler is called directly, so no check on the client's side can step in first. A
		// refusal is a bare number, an error code, where a success is not.
		expect(handlers.get(msgId)?.({ uid: FILLED, ...wish(ids) })).toBeTypeOf("number");
		expect(account().role).toEqual(before);
	});

	test("weighs a hero who came as a reward, and frees the vice heroes of one who leaves", async () => {
		// Granted within the change, so the hero is already in the record that the client reads on
		// entering. The string names type, kind and amount.
		await enter(() => grant(account(), `${ITEM_TYPE.TANK},${LIU_BEI},1;`));
		// The account has one Liu Bei from the start and now gets a second. Two untouched heroes
		// of a kind must have the same fight, whichever way they came.
		const [first, second] = player().tankList.filter(({ tankID }) => tankID === LIU_BEI);
		expect(second?.tankfight).toBe(first?.tankfight);

		// Kept as an id, because hero(2) is somebody else once Guan Yu has been replaced.
		const guanYu = hero(2).id;
		press("head2");
		press("btn_zrz2gnjs_genghuan");
		await choose(ofKind(LIU_BEI));
		expect(player().heroList.get(guanYu)?.getHaveViceHeroList()).toEqual([]);
	});
});

describe("gear", () => {
	test.each<[GearKind, number, string]>([
		["equipment", EQUIPMENT, "slot1"],
		["treasure", EQUIPMENT, "slot5"],
		["banner", WEAPON, "slot1"],
	])("worn %s is changed, taken off and put on again", async (kind, tab, slot) => {
		await enter();
		openTab(tab);
		const icon = (): string => (seen(slot) as ItemCell).icon.file;
		// Looked up anew on each call, since the piece changes during the test. Part 1 of each
		// kind sits in the slot that the table names: for treasures this is slot5, behind the four
		// slots for equipment.
		const worn = () => wornBy(hero(0), kind).find((piece) => factsOf(piece).part === 1);
		const onBar = (button: string): void => {
			press(slot);
			frames(0.5);
			tap(top(), button);
		};

		onBar("btn_xq2_genghuan");
		const chosen = await choose();
		expect(worn()?.id).toBe(chosen.id);
		expect(icon()).toBe(chosen.getIconSrc());
		expect((seen(slot) as ItemCell).count?.text).toBe(String(factsOf(chosen as Piece).level));

		// Noted after the change and before the taking off, so putting the same piece on again has
		// to restore this exact figure.
		const { fight } = player();
		onBar("btn_xq2_xiexia");
		await answered();
		expect(worn()).toBeUndefined();
		expect(icon()).toBe("");
		expect(player().fight).toBeLessThan(fight);

		// An empty slot opens the picker at once, without the pop-up that onBar goes through for a
		// worn piece.
		press(slot);
		await choose(({ thing }) => thing.id === chosen.id);
		expect(icon()).toBe(chosen.getIconSrc());
		expect(player().fight).toBe(fight);
	});

	test("the longest name keeps to the plate below its slot", async () => {
		const HEAVENLY_DRAGON = 130067;
		await enter(({ roleweaponproduction, rolematrix }) => {
			// Turns every banner the lead wears into the one with the long name, so it is on the
			// page whichever slot is looked at.
			for (const banner of roleweaponproduction)
				if (banner.tankSeqId === rolematrix.Site1) banner.weaponProductionId = HEAVENLY_DRAGON;
		});
		openTab(WEAPON);
		const name = hub().tree.find((node) => node instanceof Text && node.text === "Heavenly Dragon Banner");
		// The plate is the text's parent. If the name is not found its height is undefined, which
		// the comparison does not accept, so a missing banner fails the test too.
		expect(name?.height).toBeLessThanOrEqual(name?.parent?.height ?? 0);
	});

	test("an empty slot without a free piece tells where to get one; the masters want four pieces", async () => {
		await enter((role) => {
			// Keeps only pieces that somebody wears. With no free piece left, an empty slot has
			// nothing to offer and must name a source instead of opening the picker.
			role.roleequip = role.roleequip.filter(({ tankSeqId }) => tankSeqId);
			role.roleweaponproduction = [];
		});
		press("head5");
		openTab(EQUIPMENT);
		press("btn_master");
		expect(told()).toEqual([STRID.CQSJSZ]);
		press("slot2");
		expect(words(top())).toContain("Leather Cap");
		expect(top().chooseItemLayer).toBeNull();
		top().removeAllLayers();
		openTab(WEAPON);
		press("slot3");
		expect(words(top())).toEqual(expect.arrayContaining(["Silk Eagle Banner", "Guild Raid"]));
	});

	test("one key strengthens the lowest pieces first, as far as the coins go, and tells of new masters", async () => {
		await enter(({ roleequip, roleinfo, rolematrix }) => {
			const worn = roleequip.filter(({ tankSeqId }) => tankSeqId === rolematrix.Site1);
			// One piece is far ahead at 100 and the others start at 1. Lowest first means that the
			// 100 does not move while the others rise almost evenly.
			worn.forEach((piece, i) => Object.assign(piece, { equipStrengthLevel: i === 0 ? 100 : 1 }));
			roleinfo.coin = 400_000;
		});
		openTab(EQUIPMENT);
		press("btn_onekey");
		await answered();
		const [first, ...others] = wornBy(hero(0), "equipment").map((piece) => factsOf(piece).level);
		const { costMoney, leftMoney, uplevel } = MSG_equip_quickIntensify.serverInfo;
		expect(first).toBe(100);
		expect(Math.max(...others) - Math.min(...others)).toBeLessThanOrEqual(3);
		// The others began at level 1, so each has gained its level less one. With levels 31, 30
		// and 30 this would be 30 + 29 + 29 = 88, which the server's uplevel must match.
		expect(others.reduce((sum, level) => sum + level - 1, 0)).toBe(uplevel);
		expect([player().coin, leftMoney]).toEqual([400_000 - costMoney, 400_000 - costMoney]);
		expect(told().filter((line) => line.startsWith(STRID.SZQHDS))).toHaveLength(1);

		// Entered again with no coins at all: the key must then give its tip and nothing else.
		await enter(({ roleinfo }) => Object.assign(roleinfo, { coin: 0 }));
		openTab(EQUIPMENT);
		press("btn_onekey");
		await answered();
		expect(told()).toEqual([STRID.YBIBZT]);
	});

	test("the masters and a piece's pop-up lead to its growth, on the right tab", async () => {
		await enter();
		press("head1");
		openTab(EQUIPMENT);
		press("btn_master");
		expect(words(top())).toEqual(
			expect.arrayContaining(["Strengthening master 5", "Strengthening master 6", "100/120"]),
		);
		tap(top(), "btn_tckqhds_zbjinglian");
		// The icons count from 1 and wornBy from 0, so zhuangbei2 leads to the piece at index 1.
		// The tab chosen just before decides that its growth opens on refining.
		tap(top(), "img_tckqhds_zhuangbei2");
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.EQUIPMENTINTENSIFY);
		expect(equipmentIntensifyArgs).toEqual({ info: wornBy(hero(1), "equipment")[1], type: FLAG.REFINE });

		SceneManager.showLastLayer();
		press("slot2");
		frames(0.5);
		// A double tap is one step.
		tap(top(), "btn_xq1_xiayi");
		tap(top(), "btn_xq1_xiayi");
		expect(GuideManager.getTarget(GUIDE_BTN_NAME.INFO_UPGRADE_BTN)).toBe(top().byName("btn_QH"));
		tap(top(), "btn_QH");
		// The pop-up was opened on slot2, index 1. One step leads to index 2, while two counted
		// taps would have led to index 3.
		expect(equipmentIntensifyArgs).toEqual({ info: wornBy(hero(1), "equipment")[2], type: FLAG.INTENSIFY });
		expect(top().popUps).toEqual([]);
	});
});

test("what is read about a hero becomes true where it stands, and whoever arrives can be chosen", async () => {
	await enter();
	top().showTankInfo(hero(1));
	const view = find(top(), "slv_xq1_gundongqu", ScrollView);
	view.scrollTo({ vertical: 40 });
	const { offset } = view;
	top().showChooseItemLayer(hero(1), null, PICKER.ITEM_TANK);
	const offered = offers().entries.length;
	// This is the server's record of the hero, not the client's. The change below reaches the
	// screen only through the reading that follows.
	const own = account().role.roletank.find(({ id }) => id === hero(1).id);
	Object.assign(own ?? {}, { tankReformLevel: 13 });
	grant(account(), `1,${ZHOU_CANG + 1},1;`);
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	frames(0.1);
	// Three things at once: the new level stands in the view below the picker, the view has not
	// been scrolled back, and the open picker has gained exactly the granted hero.
	expect([words(view).includes("13"), view.offset, offers().entries.length]).toEqual([true, offset, offered + 1]);
});

describe("battle positions", () => {
	const open = async (change?: Parameters<typeof enter>[0]): Promise<void> => {
		await enter(change);
		press("btn_zrs2zr_buzhen");
		frames(0.5);
	};

	test("two heads swap for good; the lead stays the hub's first head, and jumps find their hero", async () => {
		await open();
		// Taken by place before the swap. After it the same ids are expected with the first two
		// exchanged and the rest untouched.
		const [lead, second, ...rest] = player().matrix?.siteList ?? [];
		const names = positions();
		dragHead(0, 1);
		// Read before the server has answered: the names change as soon as the head is dropped.
		expect(positions().slice(0, 2)).toEqual([names[1], names[0]]);
		await answered();
		expect(lineupArgs.tankID).toBe(lead);

		// A new login reads everything from the server, so the swap is seen to be stored there and
		// not just shown here.
		await logInAnew();
		expect(player().matrix?.siteList).toEqual([second, lead, ...rest]);
		expect(lineupArgs.tankID).toBe(lead);
		press("btn_zrs2zr_buzhen");
		expect(positions().slice(0, 2)).toEqual([names[1], names[0]]);
		tap(top(), "btn_tckbz_guanbi");
		// Zhou Yu now stands on the first place, yet the hub keeps the lead at its first head. The
		// jump therefore has to arrive at heroIdx 1, not at his place.
		GoToAnywhere.go(52);
		expect(lineupArgs).toMatchObject({ pageId: LEGENDARY, heroIdx: 1, tankID: second });
		expect(hero(1).tankID).toBe(ZHOU_YU);
		expect((seen(`btn_zrs2zr_anniu${LEGENDARY}`) as Button).ground).toBe("skin/tab-on");
	});

	test("a second finger moves nobody while the first one drags", async () => {
		await open();
		const { x, y } = find(top(), "head2", Widget).worldRect;
		// Finger 1 comes down first and holds head2, so finger 0, which then drags head0, is the
		// second one on the screen. Finger 1 is lifted where it came down, so its own drag changes
		// nothing either.
		touches.began(1, x + 20, y + 20);
		dragHead(0, 1);
		touches.ended(1, x + 20, y + 20);
		expect(sentIds()).toEqual([]);
	});

	test("on a locked place a head springs back and nothing is sent", async () => {
		await open(({ roleinfo, rolematrix }) => {
			roleinfo.level = 20;
			rolematrix.Site6 = "";
		});
		const head = find(top(), "head0", Widget);
		const home = head.position;
		dragHead(0, 5);
		// The head is still away from home right after the drop and gets back while frames pass,
		// which is why the position is compared again later.
		expect(head.position).not.toEqual(home);
		frames(0.5);
		expect(head.position.x).toBeCloseTo(home.x);
		expect(head.position.y).toBeCloseTo(home.y);
		expect(positions()[5]).toBe(STRID.WKF);
		expect(sentIds()).toEqual([]);
	});

	test("after a refusal, and after silence, the places are the record's again and can be changed", async () => {
		await open();
		const names = positions();
		// Place 5 is asked for and refused, so the names already moved on the screen have to
		// return to the record's order, with a single tip.
		await refusing(2025, 0, () => dragHead(0, 4));
		expect(positions()).toEqual(names);
		expect(told()).toHaveLength(1);

		// A tip is gone before the record has caught up.
		const tips = vi.spyOn(ports, "showTips");
		await silent(() => dragHead(0, 4));
		expect(tips).toHaveBeenCalledWith(STRID.QQWHD);
		expect(positions()).toEqual(names);
		// The same drag once more, now answered: neither the refusal nor the silence may leave the
		// places locked. Index 4 is the fifth place, where the lead now stands.
		dragHead(0, 4);
		await answered();
		expect(player().matrix?.siteList[4]).toBe(player().tankSeqid);
	});
});

describe("a server that refuses or is silent", () => {
	// The first two codes have a text of their own. A code without one is shown as message id and
	// code in a row: 2001 and 77 give 200177.
	test.each([
		[2004, 0, EQUIPMENT, "slot5", STRID.BWCDSB],
		[2401, 22, WEAPON, "slot1", STRID.DJIBZT],
		[2001, 77, EQUIPMENT, "slot1", "Unknown error 200177"],
	])("%i with code %i is told, and the piece stays", async (msgId, code, tab, slot, tip) => {
		await enter();
		openTab(tab);
		press(slot);
		frames(0.5);
		await refusing(msgId, code, () => tap(top(), "btn_xq2_xiexia"));
		expect(told()).toEqual([tip]);
		expect((seen(slot) as ItemCell).icon.file).not.toBe("");
	});

	test("a piece came off, but the news was lost: the page catches up by itself", async () => {
		await enter();
		openTab(EQUIPMENT);
		const takeOff = (): void => {
			press("slot1");
			frames(0.5);
			tap(top(), "btn_xq2_xiexia");
		};
		// It is not the taking off that is refused but message 1101, so the server's record has
		// changed while the page still shows the piece.
		await refusing(1101, 0, takeOff);
		await caughtUp();
		expect(words(seen("slot1"))).not.toContain("Tiger Fang");
	});

	test("the one key is free again", async () => {
		await enter();
		openTab(EQUIPMENT);
		// The key is tried after a refusal and again after silence. Either would leave it dead if
		// it were freed only by a success.
		await refusing(2010, 3, () => press("btn_onekey"));
		expect(told()).toEqual([STRID.QHDJYM]);
		await silent(() => press("btn_onekey"));
		const { coin } = player();
		press("btn_onekey");
		await answered();
		expect(player().coin).toBeLessThan(coin);
	});
});

describe("tabs", () => {
	test("a page that the next hero cannot have gives way; awakening is the legendary page for those who have one", async () => {
		await enter();
		// The lead has no legendary page but can awaken. The next hero has the legendary page in
		// its stead, and the one at head5 has neither, so he falls back to levelling up.
		openTab(LEGENDARY);
		expect(told()).toEqual([STRID.CYBBNJ]);
		openTab(AWAKEN);
		expect(lineupArgs.pageId).toBe(AWAKEN);
		press("btn_move_right");
		expect(lineupArgs).toMatchObject({ pageId: LEGENDARY, heroIdx: 1 });
		press("head5");
		expect(lineupArgs).toMatchObject({ pageId: LEVELUP, heroIdx: 5 });
		openTab(AWAKEN);
		expect(told()).toContain(STRID.WJBKJX);
	});

	test("the reinforcements hide the page, which comes back with the next hero", async () => {
		await enter();
		openTab(EQUIPMENT);
		press("head6");
		// Hidden widgets stay out of what seen finds, so undefined here means out of sight, not
		// necessarily removed.
		expect(seen("slot1")).toBeUndefined();
		press("head2");
		expect(seen("place1")).toBeUndefined();
		expect((seen("slot1") as ItemCell).icon.file).toBe(wornBy(hero(2), "equipment")[0]?.getIconSrc());
		expect(hero(2).tankID).toBe(GUAN_YU);
	});

	test("a young player is told when a tab or a place opens, and the guide finds its targets", async () => {
		// Level 4 lies below both limits met here: 5 for the tab and 8 for the fourth place, which
		// is head3.
		await enter(({ roleinfo, rolematrix }) => {
			roleinfo.level = 4;
			Object.assign(rolematrix, { Site4: "", Site5: "", Site6: "" });
		});
		openTab(BREAK);
		press("head3");
		expect(told()).toEqual(["Opens at level 5", "Opens at level 8"]);
		expect(seen(`btn_zrs2zr_anniu${LEGENDARY}`)).toBeUndefined();
		openTab(EQUIPMENT);
		const targets = {
			TOP_FORM_TWO: "head1",
			BREAK_PAGEBTN: `btn_zrs2zr_anniu${BREAK}`,
			EQUIP_WUQI_NULL: "slot1",
			EQUIP_TREASURE_NULL: "slot6",
			BTN_ONEKEYSTRENGTH: "btn_onekey",
		} as const;
		// Compared by identity: the guide must point at the very widget in sight, not at one of
		// the same name on another page.
		for (const [target, name] of Object.entries(targets))
			expect(GuideManager.getTarget(GUIDE_BTN_NAME[target as keyof typeof targets])).toBe(seen(name));
	});

	test("the hub outlives an account, and shows nothing of it to the next one", async () => {
		await enter();
		// Leaves traces on purpose: a hero chosen, his vice heroes shown and the reinforcements
		// opened. None of their names may be found after the other account has come in.
		press("head2");
		openTab(VICEHERO);
		press("head6");
		await logInAnew("the next one");
		expect(words(seen("lb_zrz2gnjs_mingcheng"))).toEqual([hero(0).getFullName()]);
		openTab(VICEHERO);
		expect(words(hub()).join()).not.toMatch(/Guan Yu|Peach Garden/);
		press("head6");
		expect(words(hub()).join()).not.toMatch(/Guan Yu|Cao Cao/);
	});

	test("the single-hero screen keeps its own hero, whatever the lineup does, and leads back", async () => {
		await enter();
		openTab(EQUIPMENT);
		const spare = player().tankList.find(({ tankID }) => tankID === LIU_BEI) as RoleTank;
		// The single-hero screen gets its hero through the same lineupArgs that the hub uses. On
		// the way back the hub must find its own hero and page there again.
		Object.assign(lineupArgs, { tankID: spare.id, isFromCSA: 2 });
		SceneManager.showLayer(LAYER_ID.NEWTANSTRENGTHEN);
		const screen = SceneManager.getCurLayer() as Node;
		frames(0.3);
		expect(words(screen)).toContain(spare.getFullName());
		expect(isShown(find(screen, "btn_zrz2gnjs_genghuan", Button))).toBe(false);
		tap(screen, "btn_zrs2gn2_fanhui");
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.ZHENRONG);
		expect(lineupArgs).toMatchObject({ isFromCSA: 0, pageId: EQUIPMENT, tankID: hero(0).id });
	});
});

test("the older screen ends its heads with the first locked place, and fills an empty one", async () => {
	// At level 10 the fourth place is open and empty, and the fifth is the first locked one. So
	// heads 3 and 4 are shown and head 5 is not.
	await enter(({ roleinfo, rolematrix }) => {
		roleinfo.level = 10;
		Object.assign(rolematrix, { Site4: "", Site5: "", Site6: "" });
	});
	hub().remove();
	const screen = SceneManager.gameLayer?.addChild(new TeamLayer()) as TeamLayer;
	frames(1);
	expect([3, 4, 5].map((index) => isShown(find(screen, `head${index}`, Widget)))).toEqual([true, true, false]);
	tap(screen, "head3");
	const chosen = await choose(ofKind(LIU_BEI));
	expect(hero(3).id).toBe(chosen.id);
	expect(find(screen, "lb_name", Text).text).toBe(hero(3).getFullName());
	expect(told()).toContain(STRID.WJSZCG);
});
