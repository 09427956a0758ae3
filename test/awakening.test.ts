/** Both awakenings, by taps. */
import { expect, test } from "vitest";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Node, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { TankManager } from "#model/tank/tank-manager";
import "#ui/awakening/index";
import "#ui/details/index";
import type { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { host, texts } from "./support/newcomer";
import { answered, frames, tap } from "./support/player";
import { floating, held, hub, orders, page, press, type Start, says, tips, train } from "./support/trainer";

/**
 * The two pages of the same window that these tests open; `train` takes one of them.
 */
const { AWAKEN, LEGENDARY } = TANKOPENWINDOW_ID;
const [GUAN_YU, ZHAO_YUN] = [80011, 80013];
const [AWAKE_PILL, GOD_PILL] = [70009, 70199];
const [CORD, CHARM, COMB, BELL] = [120101, 120102, 120103, 120104];
const [UPGRADE, AWAKEN_BUTTON] = ["btn_zrz3gn_shengji", "btn_zrx1jj_jinjie"];

/**
 * Far enough for the steps and ranks tested here, so that each case below lowers only what it is
 * about.
 */
const RIPE = { tankLevel: 80, tankBreakthrough: 6 };
const legend = (owns: string, hero = {}): Start => ({ kind: ZHAO_YUN, hero: { ...RIPE, ...hero }, owns });
/**
 * One rank uses up all of these: two of the first rune, for two slots, and one each of the others.
 */
const RUNES = "30,121011,2;30,121012,1;30,121013,1;";
/**
 * The first rank takes 10 of them, which leaves 2.
 */
const PILLS = `4,${GOD_PILL},12;`;
/** His sixth step takes a cord, a charm, a comb and a bell, 35 pills and 120,000 coins. */
const older = (owns: string, role = {}): Start => ({ kind: GUAN_YU, hero: { ...RIPE, tankwakeLevel: 5 }, owns, role });
/** With the materials for the bell, which costs 5,000 coins. */
const ITEMS = `5,${CORD},3;5,${CHARM},3;5,${COMB},2;4,${AWAKE_PILL},35;`;

/**
 * Tells a worn item from one that is merely owned: the slot shows its item either way, and only
 * the icon's effect differs.
 */
const isColoured = (slot: number): boolean =>
	(find(page(), `cell_slot${slot}`, Node).children[0] as ItemCell).icon.effect === "";
const orb = (phase: number): Picture => find(find(page(), `phase${phase}`, Node), "img_zrz3gni_icon", Picture);
/**
 * Read from the hub around the pages, not from the page itself.
 */
const fight = (): string => says("lb_zrs2zr_zhanli", hub());

// biome-ignore format: a table
test.each<[string, number, Start, string]>([
	["a rank before the break-through", LEGENDARY, legend("", { tankBreakthrough: 5, tankLevel: 59 }), STRID.TPDJBZ],
	["a rank before the level", LEGENDARY, legend(RUNES + PILLS, { tankLevel: 59 }), STRID.DJBZ],
	["a rank without runes", LEGENDARY, legend(""), STRID.JJSHJJS],
	["a rank with one rune for two slots", LEGENDARY, legend(`30,121011,1;30,121012,1;30,121013,1;${PILLS}`), STRID.JJSHJJS],
	["a rank without pills", LEGENDARY, legend(`${RUNES}4,${GOD_PILL},9;`), STRID.JSSBZ],
	["a step before the level", AWAKEN, { hero: { tankLevel: 49 } }, STRID.YBDJBZ],
	["a step without the coins", AWAKEN, older(ITEMS, { coin: 119_999 }), STRID.YBIBZT],
	["a step without pills", AWAKEN, older(""), STRID.DJUBZT],
	["a step without a spare hero", AWAKEN, { ...older(ITEMS), hero: { ...RIPE, tankwakeLevel: 4 } }, STRID.WJBZ],
	["a step without the coins to compose", AWAKEN, older(ITEMS, { coin: 124_999 }), STRID.ZBBZ],
	["a step beyond the last", AWAKEN, { hero: { tankwakeLevel: 25 } }, STRID.SXDJYD],
])("nothing is sent for %s", async (_, pageId, start, tip) => {
	// The table also fixes which lack is told first. A hero short of both break-through and level
	// hears of the break-through, and one without runes and pills hears of the runes. Coins are
	// counted in two stages: 119,999 doesn't pay for the step, while 124,999 does but leaves 4,999
	// for a bell that costs 5,000.
	await train(pageId, start);
	await press(pageId === AWAKEN ? AWAKEN_BUTTON : UPGRADE);
	// Only the lack of pills for a rank also opens the window that shows where to get them; for
	// all the others a tip must do.
	expect([tips, orders(), host.pathDetailIndependent !== null]).toEqual([[tip], [], tip === STRID.JSSBZ]);
});

test("a rune is composed of its fragments and worn: its icon is coloured, and the fight value rises", async () => {
	const { hero } = await train(LEGENDARY, legend("31,122012,5;"));
	const before = hero.tankfight;
	// Composing and wearing are two separate steps. After the first the rune is owned, with a
	// count of 1, but the slot stays grey; the second writes it into `tankWakeInfo` under slot 3
	// and closes the window.
	await press("cell_slot3");
	await press("btn_arfwhc_hecheng", host);
	expect([says("lb_count", host), isColoured(3)]).toEqual(["1", false]);
	await press("btn_arfwhc_zhuangbei", host);
	expect([hero.tankWakeInfo, isColoured(3), host.legendaryRuneLayer]).toEqual(["3,121012;", true, null]);
	expect(floating()).toEqual([expect.stringMatching(/^Life \+\d+$/)]);
	// Time for the shown value to settle before it is compared with the hero's own.
	frames(4);
	expect([fight(), hero.tankfight > before]).toEqual([Formats.getNumString(hero.tankfight), true]);
});

test("an upgrade: pills fall, the runes fly, and only then an orb lights and the next rank names its level", async () => {
	await train(LEGENDARY, legend(RUNES + PILLS, { tankLevel: 60 }));
	expect(find(page(), UPGRADE, Button).caption?.text).toBe(STRID.YJSJ);
	await press(UPGRADE);
	// The data change at once, the picture later: 2 of 12 pills and no runes are left while the
	// orb is still dark. It lights within the 1.7 seconds that follow, when the text already
	// counts the 2 pills against the 15 of the next rank.
	expect([held(GOD_PILL), DataManager.roleBaseInfo.runeList, orb(1).visible]).toEqual([2, [], false]);
	frames(1.7);
	expect([orb(1).visible, says("lb_zrz3gn_xiaohao"), floating()[0]]).toEqual([
		true,
		"2/15",
		makeStr(STRID.YBJJDJ, 0, 1),
	]);
	expect(says("lb_zrz3gn_tishi")).toBe(makeStr(STRID.XYDJTP, 64, 6));
});

test("the runes don't arrive at another hero", async () => {
	const { account } = await train(LEGENDARY, legend(`${RUNES}${PILLS}1,80008,1;`));
	// The hero granted last stands at the end of `roletank`. Placed in the lineup, he gets a head
	// in the hub that can be tapped; the refresh after it lets the client know.
	account.role.rolematrix.Site3 = account.role.roletank.at(-1)?.id ?? "";
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	await press(UPGRADE);
	// Tapped while the runes are still in flight. When they would land, the page belongs to Lu Bu,
	// who must get neither the orb nor the message.
	tap(hub(), "head2");
	frames(1.7);
	expect([says("lb_zrz2gnjs_mingcheng"), orb(1).visible, floating()]).toEqual(["Lu Bu", false, []]);
});

test("at rank 25 the button is grey and every orb is full", async () => {
	await train(LEGENDARY, legend("", { tankwakeLevel: 25 }));
	const { bright, enabled } = find(page(), UPGRADE, Button);
	expect([bright, enabled, orb(1).file, orb(5).file]).toEqual([
		...[false, false, expect.stringContaining("jieduan1_4"), expect.stringContaining("jieduan5_4")],
	]);
});

test("awakening with items that can be made: a list of the costs, then the step", async () => {
	// Exactly enough: 120,000 coins for the step and 5,000 for the bell that is missing.
	const { hero } = await train(AWAKEN, older(ITEMS, { coin: 125_000 }));
	await press(AWAKEN_BUTTON);
	// The first tap only lists the costs and sends nothing. The list adds up what the step takes
	// and what goes into the bell, so it names three cords, three charms and two combs, but no
	// bell.
	expect([
		orders(),
		texts(host)
			.filter((text) => text.startsWith("x"))
			.sort(),
	]).toEqual([[], ["x125K", "x2", "x3", "x3", "x35"]]);
	await press("btn_zrjjxq_shengxing", host);
	const { coin, awakeItemList } = DataManager.roleBaseInfo;
	// Everything is used up: one cord, charm and comb go into the step itself, and the other two
	// cords, two charms and one comb into the bell.
	expect([hero.tankwakeLevel, coin, held(AWAKE_PILL), awakeItemList]).toEqual([6, 0, 0, []]);
	expect(floating()).toContain(STRID.SXCGT);
	frames(4);
	expect(says("lb_zrz2gnjs_xing")).toBe("Step 6");
});

test("an awake item is composed, after a look into its materials, and worn in its own slot", async () => {
	const { hero } = await train(AWAKEN, older(ITEMS));
	await press("cell_slot4");
	await press("btn_compose", host);
	// Kept in a variable, since `host` lets go of the window once the bell is made.
	const composer = host.awakeEquipComposeLayer as Node;
	// Looking into a material turns the same window to that item; the way back must lead to the
	// bell again, or the next tap would compose the charm.
	await press("cell_material2", composer);
	expect(says("lb_name", composer)).toBe("Clay Charm");
	await press("btn_return", composer);
	await press("btn_compose", composer);
	expect([host.awakeEquipComposeLayer, TankManager.getAwakeItemNum(BELL), says("lb_count", host)]).toEqual([
		null,
		1,
		"1",
	]);
	await press("btn_wear", host);
	// Worn, the bell leaves the stock and stands in `tankWakeInfo` under slot 4, its own.
	expect([hero.tankWakeInfo, isColoured(4), TankManager.getAwakeItemNum(BELL)]).toEqual([`4,${BELL};`, true, 0]);
	expect(floating(), "it gives no defence").toEqual(
		[/^Life \+[1-9]/, /^Attack \+[1-9]/].map((line) => expect.stringMatching(line)),
	);
});

test("composing without the materials: the client refuses the plain way, the server the other", async () => {
	await train(AWAKEN, older(`5,${CORD},2;`));
	// Opened directly, with two cords and nothing else of what a bell needs.
	host.showAwakeEquipComposeLayer(BELL);
	frames(0.5);
	await press("btn_compose", host);
	await press("btn_onekey", host);
	// Two taps, but a single order. The plain button is stopped by the client with its own tip,
	// while the other one sends 2075 and shows the tip for the server's refusal.
	expect([tips, orders()]).toEqual([[STRID.HCCLBZ, STRID.DJUBZT], ["2075"]]);
});
