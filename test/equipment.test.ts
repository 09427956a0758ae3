/** A piece grows, by taps in the smithy. */
import { expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { EquipEntry, StarMaterial } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Button, director, find, type Node, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import type { Growth } from "#model/equipment/equip-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { MSG_RESULT_UPSTAR } from "#msg/equipment";
import { sender } from "#msg/player-request";
import { NET } from "#net/net";
import { equipmentIntensifyArgs, FLAG } from "#ui/equipment/args";
import { TopRefine } from "#ui/equipment/top-refine";
import { SceneManager } from "#ui/framework/scene-manager";
import { grant } from "../server/goods";
import { handlers, REFUSED } from "../server/handlers";
import { ask } from "./support/ask";
import {
	BLUE,
	begin,
	host,
	inSight,
	ORANGE,
	PURPLE,
	player,
	RED,
	says,
	screen,
	told,
	words,
} from "./support/equipment-stage";
import { has } from "./support/newcomer";
import { answered, frames, tap } from "./support/player";

/**
 * The four whetstones have consecutive ids, 70013 to 70016. Further down they are read as ROUGH +
 * i, and panel_stone1 to panel_stone4 follow the same order.
 */
const [ROUGH, PLAIN, FINE] = [70013, 70014, 70016];
const [SMALL_PURPLE_PILL, SMALL_ORANGE_PILL, ESSENCE] = [70267, 70269, 70037];
/**
 * Goods are written as type, id and count, each entry closed by a semicolon, so entries can simply
 * be joined into one longer list.
 */
const coins = (count: number): string => `6,0,${count};`;
const items = (id: number, count: number): string => `4,${id},${count};`;
const owned = (id: number): number => player().getItemNumByItemId(id);

/** The one that grows. */
const piece = (): RoleEquip => player().equipList[0] as RoleEquip;

/**
 * The smithy reads the piece and the tab from a shared object, so both are set before the layer is
 * shown. The piece is looked up at each call, because begin() gives the player a new record.
 */
function open(type: Growth): void {
	Object.assign(equipmentIntensifyArgs, { info: piece(), type });
	SceneManager.showLayer(LAYER_ID.EQUIPMENTINTENSIFY);
	frames(0.1);
}

/** Taps what is in sight of this name, and waits for whatever that asks of the server, and for what is drawn from it. */
async function press(name: string): Promise<void> {
	// The last match is the one tapped when several nodes of this name are in sight. With no match
	// the search is left to tap(), over the whole screen.
	tap(inSight(name).at(-1) ?? screen(), name);
	await answered();
	frames(0.05);
}
/** Until the gains have arrived and the labels have counted. */
const watch = (): void => frames(3.5);

/**
 * Keeps one finger on a material's cell while time passes, so that the choice goes on counting
 * until the finger is lifted. The point lies 80% across the cell and 20% along its height.
 */
function hold(cell: number, seconds: number): void {
	const { x, y, width, height } = (inSight(`img_zbsx_icon${cell}`)[0] as Node).worldRect;
	const at = [x + width * 0.8, y + height * 0.2] as const;
	touches.began(1, ...at);
	frames(seconds);
	touches.ended(1, ...at);
}

// ---- strengthening

test("from the list to the anvil: once, five times, and as often as the coins last", async () => {
	// A blue piece pays 30 times its level.
	await begin([BLUE], coins(30 + 600 + 210 + 100));
	SceneManager.showLayer(LAYER_ID.EQUIPMENTLIST);
	frames(1);
	await press("lb_name");
	await press("btn_qianghua");

	const after: number[][] = [];
	for (const button of ["btn_qianghua_qh", "btn_qianghua_qh5ci", "btn_qianghua_qh5ci"]) {
		await press(button);
		watch();
		after.push([piece().equipStrengthLevel, player().coin]);
	}
	// Level 1 costs 30, which leaves 910. Levels 2 to 6 cost 30 × 20 = 600, which leaves 310.
	// Level 7 costs 210, and the remaining 100 are short of the 240 for level 8, so the third
	// press gains one level instead of five.
	expect(after).toEqual([
		[2, 910],
		[7, 310],
		[8, 100],
	]);

	// The refusal has to leave the button usable; otherwise the player could not try again after
	// earning coins.
	await press("btn_qianghua_qh");
	expect(told()).toEqual([STRID.YBIBZ]);
	expect(find(screen(), "btn_qianghua_qh", Button).enabled).toBe(true);
});

test("luck gains more levels, but none beyond twice the player's", async () => {
	// The limit here is 160, so only five levels are left. However large the lucky gains are, the
	// message has to count 5 levels and +50 attack, which is what the piece really got.
	await begin([{ equipId: BLUE, equipStrengthLevel: 155 }], coins(1e6), ({ role }) => {
		role.roleinfo.vipLevel = 9;
	});
	open(FLAG.INTENSIFY);
	const luck = vi.spyOn(Math, "random").mockReturnValue(0);
	await press("btn_qianghua_qh5ci");
	// The spy replaces Math.random for everything that runs, so it is taken away as soon as the
	// lucky press is over.
	luck.mockRestore();
	expect(words()).toEqual(expect.arrayContaining([`${makeStr(STRID.QHCBJC, 2, 2)}5`, "Attack +50"]));
	watch();
	await press("btn_qianghua_qh");
	expect([piece().equipStrengthLevel, told()]).toEqual([160, [STRID.SZQHDJ]]);
});

test("a player of the highest level comes to the end of strengthening, and is told so", async () => {
	// The number of rows in the level table serves as the highest player level. The piece starts
	// one step below twice that, so a single press crosses from "not yet" to "highest level".
	const highest = DataManager.getBaseLevelUpById.all().length;
	await begin([{ equipId: BLUE, equipStrengthLevel: 2 * highest - 1 }], coins(1e6), ({ role }) => {
		role.roleinfo.level = highest;
	});
	open(FLAG.INTENSIFY);
	expect(inSight("lb_qianghua_yimanji")).toEqual([]);
	await press("btn_qianghua_qh");
	watch();
	expect([piece().equipStrengthLevel, says("lb_qianghua_yimanji")]).toEqual([2 * highest, ["Highest level"]]);
});

test("the hero bar stays on the piece until its gains have arrived, and a master is told once", async () => {
	// Four pieces of different places, all worn by the same hero. The weakest decides about the
	// master: 19 becoming 20 lifts the whole set to 20, while 30 becoming 31 later changes nothing
	// for the set.
	const set = [19, 30, 30, 30].map((level, i) => ({ equipId: BLUE + i, equipStrengthLevel: level, tankSeqId: "lead" }));
	await begin(set, coins(1e6));
	open(FLAG.INTENSIFY);
	expect([...inSight("btn_sflqh_jiantou1"), ...inSight("btn_sflqh_jiantou2")]).toEqual([]);
	const master = makeStr(STRID.SZQHNJ, 1) + STRID.JDC;

	await press("btn_qianghua_qh");
	expect(words()).toContain(master);
	const [picture] = inSight("img_tanke_tanke") as [Node];
	// The flying gains are found by their depth of 10,000 among the scene's children. Even the one
	// with the greatest y has to start below the hero's picture.
	const gains = director.scene?.children.filter(({ depth }) => depth === 10_000) ?? [];
	expect(Math.max(...gains.map(({ y }) => y))).toBeLessThan(picture.worldRect.y);
	// The gains are still on their way after 1.8 seconds, so the tap on the second piece must be
	// ignored. The same tap works once watch() has let them arrive.
	frames(1.8);
	await press("img_sflqh_zhuangbei2");
	expect(says("lb_tanke_mingcheng")).toEqual(["Long Pike"]);
	watch();
	await press("img_sflqh_zhuangbei2");
	expect(says("lb_tanke_mingcheng")).toEqual(["Iron Pot Helm"]);
	await press("btn_qianghua_qh");
	expect(words()).not.toContain(master);
	// The levels also prove which piece each press reached: the first went to 20 and the second to
	// 31.
	expect(player().equipList.map((one) => one.equipStrengthLevel)).toEqual([20, 31, 30, 30]);
});

test("the next hero brings his first piece, and a tab that is closed to it gives way", async () => {
	// The goods add a second hero, who is the last in roletank when the callback runs. He gets a
	// site in the line-up and both blue pieces; without a site the arrow would not lead to him.
	await begin([{ equipId: ORANGE, tankSeqId: "lead" }, BLUE + 3, BLUE + 1], "1,80036,1;", ({ role }) => {
		const hero = role.roletank.at(-1)?.id ?? "";
		role.rolematrix.Site5 = hero;
		for (const worn of role.roleequip.slice(1)) worn.tankSeqId = hero;
	});
	open(FLAG.STAR);
	await press("btn_sflqh_jiantou2");
	// BLUE + 3 comes before BLUE + 1 in the record, yet the helm, BLUE + 1, is shown: the first
	// piece goes by place and not by the order of the list. The star tab is closed to a blue
	// piece, so strengthening takes over.
	expect([says("lb_tanke_mingcheng"), equipmentIntensifyArgs.type]).toEqual([["Iron Pot Helm"], FLAG.INTENSIFY]);
	expect(inSight("btn_sflqh_jiantou2")).toEqual([]);
});

test("the smithy without its piece sends the player back", async () => {
	const { role } = await begin([BLUE]);
	// The list is opened before the smithy so that there is something to go back to. Another layer
	// then covers the smithy while the server's record loses the piece and the client fetches it
	// again. One press of the back button has to end at the list, not at a smithy without a piece.
	SceneManager.showLayer(LAYER_ID.EQUIPMENTLIST);
	open(FLAG.INTENSIFY);
	SceneManager.showLayer(LAYER_ID.CRIMSONLISTLAYER);
	role.roleequip = [];
	SceneManager.UpdateRoleBaseInfo("5");
	await answered();
	await press("btn_back");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.EQUIPMENTLIST);
});

// ---- refining: a blue piece needs 50 times the next level

test("a whetstone takes only what the level needs, or all that there are", async () => {
	// A rough stone is worth 10. The first level takes 50 and 15 are there, so four stones are
	// used: 15 + 40 = 55, which is level 1 with 5 over. The other three bring 5 + 30 = 35 of the
	// 100 for level 2.
	await begin([{ equipId: BLUE, equipexp: 15 }], items(ROUGH, 7));
	open(FLAG.REFINE);
	await press("panel_stone1");
	expect([piece().equipRefiningLevel, piece().equipexp, owned(ROUGH)]).toEqual([1, 5, 3]);
	watch();
	await press("panel_stone1");
	expect([piece().equipRefiningLevel, says("lb_exp"), owned(ROUGH)]).toEqual([1, ["35/100"], 0]);
	await press("panel_stone1");
	expect(told()).toEqual([STRID.JLSBZ]);
});

test("a fully refined piece takes no stone", async () => {
	// Level 50 is the end of refining. Both ways in, the single stone and the panel for several
	// levels, give the same message; the panel does not open and no stone is lost.
	await begin([{ equipId: BLUE, equipRefiningLevel: 50 }], items(ROUGH, 7));
	open(FLAG.REFINE);
	await press("panel_stone1");
	await press("btn_zbjl_yjjinglian");
	expect([told(), host().topAutoRefine, owned(ROUGH)]).toEqual([[STRID.SZJLDJ, STRID.SZJLDJ], null, 7]);
});

// Three levels take 50 + 100 + 150 = 300, which is 5 × 10 + 5 × 50. With 290 only two levels are
// possible, 150 in all; the weakest stones go first, so 4 × 10 and then three of the 50s, since
// two would make only 140. The last row needs 50 × 50 = 2500 for its one level and takes three
// fine stones for it.
test.each([
	["exactly enough for three levels", 0, items(ROUGH, 5) + items(PLAIN, 5), 3, ["5/5", "5/5", "0/0", "0/0"]],
	["ten points short of that", 0, items(ROUGH, 4) + items(PLAIN, 5), 2, ["4/4", "3/5", "0/0", "0/0"]],
	["plenty, one level from the end", 49, items(FINE, 99), 1, ["0/0", "0/0", "0/0", "3/99"]],
])("several levels at once stop at what the stones allow: %s", async (_, level, stones, most, used) => {
	await begin([{ equipId: BLUE, equipRefiningLevel: level }], stones);
	open(FLAG.REFINE);
	await press("btn_zbjl_yjjinglian");
	await press("btn_plus10");
	// Asking for ten more is cut down to what can be reached, with a message, and the count shows
	// the reduced number.
	expect([told(), says("lb_count", host())]).toEqual([[STRID.YDKJLZ], [String(most)]]);
	expect([1, 2, 3, 4].flatMap((i) => says(`lb_stone${i}`, host()))).toEqual(used);
	await press("btn_ok");
	expect(piece().equipRefiningLevel).toBe(level + most);
	// Each label reads "used/owned", so the difference is what must remain of that stone after the
	// panel has been confirmed.
	const left = used.map((line) => line.split("/").map(Number)).map(([spent = 0, had = 0]) => had - spent);
	expect([0, 1, 2, 3].map((i) => owned(ROUGH + i))).toEqual(left);
});

test("a stone that is worth more than the chosen levels: the level that it brings is the one promised", async () => {
	// One fine stone covers the 750 that the first five levels take, but not the 1050 for six.
	// Although one level was chosen, the target has to show 5 beforehand, and one of the two
	// stones stays.
	await begin([BLUE], items(FINE, 2));
	open(FLAG.REFINE);
	await press("btn_zbjl_yjjinglian");
	const promised = says("lb_target");
	await press("btn_ok");
	expect([promised, piece().equipRefiningLevel, owned(FINE)]).toEqual([["5"], 5, 1]);
});

test.each([
	["btn_ok", true, 1, false],
	["btn_ok", false, 1, true],
	["btn_cancel", true, 0, true],
])("the question before a stone, closed by %s with the box ticked: %s", async (button, ticks, refines, asksAgain) => {
	// The question needs no piece: it gets a stone and a callback, so the test can count how often
	// the callback runs.
	await begin([]);
	const refineUp = vi.fn();
	host().showTopRefine(FINE, refineUp);
	frames(0.5);
	if (ticks) await press("cb_not_again");
	await press(button);
	// The record is kept for each stone apart. A tick counts only together with btn_ok, and it
	// silences the question for the fine stone alone; a tick followed by btn_cancel is forgotten.
	const { [FINE]: fine, [ROUGH]: rough } = TopRefine.BTN_RECORD;
	expect([refineUp.mock.calls.length, fine, rough, host().topRefine]).toEqual([refines, asksAgain, true, null]);
});

test("too few stones for one level are not sent", async () => {
	// Four rough stones are worth 40 and the first level takes 50. The panel stays open after the
	// message, so the player has not lost his place.
	await begin([BLUE], items(ROUGH, 4));
	open(FLAG.REFINE);
	await press("btn_zbjl_yjjinglian");
	await press("btn_ok");
	expect([told(), host().topAutoRefine?.running]).toEqual([[STRID.SZJLBZ], true]);
});

test("several levels tell the whole gain and every skill on the way, and the wearer is weighed anew", async () => {
	const { role } = await begin([{ equipId: RED, equipRefiningLevel: 9, tankSeqId: "lead" }], items(FINE, 99));
	open(FLAG.REFINE);
	await press("btn_zbjl_yjjinglian");
	await press("btn_plus10");
	await press("btn_ok");
	// Every skill that is passed gets its own line, in order, while the attack of all the levels
	// is summed up in one line after them.
	expect(words().filter((line) => /unlocked|^Attack \+/.test(line))).toEqual([
		expect.stringContaining("Keen Weapon"),
		expect.stringContaining("Cruel Weapon"),
		"Attack +550",
	]);
	// The client's figure for the hero has to match the one the server has worked out, or the
	// screens would go on showing his old strength.
	expect(player().getMainTank()?.tankfight).toBe(role.roletank[0]?.tankfight);
});

// ---- stars: the first one of an orange piece takes 100

test("a held pill stops at the full bar, and the piece gets its star", async () => {
	// A small purple pill is worth 20. Four of them would make 10 + 80 = 90, so the fifth is still
	// accepted and fills the bar at 110; after that the hold adds nothing, although 25 pills are
	// left. The star takes 100, and 10 remain towards the 200 of the second star.
	await begin([{ equipId: ORANGE, equipStarExp: 10 }], items(SMALL_PURPLE_PILL, 30));
	open(FLAG.STAR);
	await press("btn_zbsx_shengxing");
	hold(1, 2);
	// The first message answers the press with nothing chosen, the second one the hold that ran
	// into the full bar.
	expect([told(), says("lb_zbsx_jiajingyan")]).toEqual([[STRID.QXZFMCL, STRID.DQKSJ], ["+100"]]);
	await press("btn_zbsx_shengxing");
	expect([piece().stars, says("lb_exp"), owned(SMALL_PURPLE_PILL)]).toEqual([1, ["10/200"], 25]);
});

test("pills that come in meanwhile are there to choose, and the choice stays", async () => {
	await begin([ORANGE], items(SMALL_PURPLE_PILL, 2));
	open(FLAG.STAR);
	hold(1, 1);
	// Three more pills arrive while two are chosen. The cell must count five owned, and the choice
	// must still be two, worth 40.
	await has(items(SMALL_PURPLE_PILL, 3));
	expect([words(inSight("img_zbsx_icon1")[0]), says("lb_zbsx_jiajingyan")]).toEqual([["2/5"], ["+40"]]);
});

test("only untouched pieces of the same place are eaten, and what is taken back is spared", async () => {
	// Each entry differs from an edible piece in just one way: worn, strengthened, refined, begun
	// on stars, of another place, or of another quality. That way a missing check shows by itself.
	const spared: Partial<EquipEntry>[] = [
		{ tankSeqId: "lead" },
		{ equipStrengthLevel: 2 },
		{ equipRefiningLevel: 1 },
		{ equipStarExp: 1 },
		{ equipId: ORANGE + 1 },
		{ equipId: PURPLE },
	];
	const fed = { equipId: ORANGE, stars: 12, equipStarExp: 7800 };
	await begin(
		[fed, ...spared.map((one) => ({ equipId: ORANGE, ...one })), ORANGE, ORANGE],
		items(SMALL_ORANGE_PILL, 2),
	);
	const ids = player().equipList.map(({ id }) => id);
	open(FLAG.STAR);
	hold(1, 1);
	hold(2, 1);
	// Both holds ran out of material: two pills at 50 and two pieces at 400 make the 900.
	expect([told(), says("lb_zbsx_jiajingyan")]).toEqual([[STRID.SLBZ, STRID.SLBZ], ["+900"]]);
	// One tap on the minus sign takes back both pills. Only the two pieces are fed, so 7800 grows
	// by 800 and the pills are still owned.
	tap(inSight("img_zbsx_icon1")[0] as Node, "btn_reduce");
	await press("btn_zbsx_shengxing");
	expect([piece().equipStarExp, owned(SMALL_ORANGE_PILL)]).toEqual([8600, 2]);
	// The two plain pieces were added last, so exactly the last two ids may be missing; the fed
	// piece and the six spared ones stay in order.
	expect(player().equipList.map(({ id }) => id)).toEqual(ids.slice(0, -2));
});

test("after a refusal the next hold sends only what is new", async () => {
	const account = await begin([ORANGE], `${items(SMALL_PURPLE_PILL, 2)}17,111021,3;`);
	open(FLAG.STAR);
	hold(1, 1);
	// Only the server's bag is emptied, so the client still offers two pills that the server no
	// longer finds, and the request is refused.
	account.role.roleitem = [];
	await press("btn_zbsx_shengxing");
	expect(told().at(-1)).toBe(STRID.FMCLBC);
	hold(1, 1);
	await press("btn_zbsx_shengxing");
	// The first cell now holds the other material, three pieces worth 4 each. If the refused pills
	// had stayed in the choice, the sum would not be 12.
	expect(piece().equipStarExp).toBe(12);
});

test("without any material the player is shown what would do; the last star promises nothing", async () => {
	await begin([ORANGE]);
	open(FLAG.STAR);
	await press("btn_zbsx_shengxing");
	expect(words()).toEqual(expect.arrayContaining(["Large Purple Star Pill", "Wolfsbane Blade Fragment"]));

	// At 15 stars there is no next one: the hold is refused with a message and the label for the
	// next star is empty.
	await begin([{ equipId: ORANGE, stars: 15 }], items(SMALL_ORANGE_PILL, 2));
	open(FLAG.STAR);
	hold(1, 1);
	expect([told(), says("lb_now"), says("lb_next")]).toEqual([[STRID.FMDJYM], ["+12%"], [""]]);
});

test("the server feeds a piece neither itself, nor another one twice, nor a debt", async () => {
	// These requests go out directly, past the checks of the screen, because the client would not
	// put them together. A count of -5 matters since spending it would add pills to the bag.
	const { role } = await begin([{ equipId: ORANGE, stars: 5 }, ORANGE], items(SMALL_ORANGE_PILL, 1));
	const [own, other] = role.roleequip.map(({ id }) => ({ materialType: ITEM_TYPE.EQUIP, materialId: id }));
	const debt = { materialType: ITEM_TYPE.ITEM, materialId: String(SMALL_ORANGE_PILL), materialNum: -5 };
	for (const equipMaterial of [[own], [other, other], [debt]] as StarMaterial[][]) {
		const [, code] = await ask<"2300">((heard) =>
			NET.send({ ...sender(), equipId: piece().id, equipMaterial }, "2300", heard),
		);
		expect(code).toBe(MSG_RESULT_UPSTAR.WRONGMATERIAL);
	}
});

// The fifth star takes 500, which is exactly 25 purple pills at 20; a 26th is more than needed and
// the whole request fails. Ten orange pills at 50 would also make 500, but they are barred until
// five stars. From there the sixth star takes 600: thirty purple pills no longer count, twelve
// orange ones do.
test.each([
	["lesser pills reach the fifth star", 4, SMALL_PURPLE_PILL, 25, 5],
	["but no more of them are taken", 4, SMALL_PURPLE_PILL, 26, 4],
	["its like is too good before", 4, SMALL_ORANGE_PILL, 10, 4],
	["from there on they do nothing", 5, SMALL_PURPLE_PILL, 30, 5],
	["and its like does", 5, SMALL_ORANGE_PILL, 12, 6],
])("the five-star step: %s", async (_, stars, pill, materialNum, after) => {
	// equipStarExp counts from the very first star: 100 + 200 + 300 + 400 = 1000 at four stars,
	// and 1500 at five.
	const fed = { equipId: ORANGE, stars, equipStarExp: stars === 4 ? 1000 : 1500 };
	const { role } = await begin([fed], items(pill, materialNum));
	const equipMaterial = [{ materialType: ITEM_TYPE.ITEM, materialId: String(pill), materialNum }];
	await ask<"2300">((heard) => NET.send({ ...sender(), equipId: piece().id, equipMaterial }, "2300", heard));
	expect(role.roleequip[0]?.stars).toBe(after);
});

// ---- gold

test("the gold bar is never more than full", async () => {
	// The record holds 900 where the step takes 200, and the label must stop at 200/200.
	await begin([{ equipId: RED, equipRefiningLevel: 50, equipLianJinLevel: 1, equipLianJinExp: 900 }]);
	open(FLAG.GOLD);
	expect(says("lb_exp")).toEqual(["200/200"]);
});

test("gold opens at refine level 50, and takes its essence and stones", async () => {
	const account = await begin([{ equipId: RED, equipRefiningLevel: 49, tankSeqId: "lead" }], items(FINE, 15));
	open(FLAG.GOLD);
	await press("btn_sflqh_lianjin");
	// Gold was asked for twice, when the layer opened and by the tab, but the player is told once
	// and stands at strengthening.
	expect([told(), equipmentIntensifyArgs.type]).toEqual([[makeStr(STRID.ZBQHNJKQ, 50)], FLAG.INTENSIFY]);

	await press("btn_sflqh_jinglian");
	await press("panel_stone4");
	await press("btn_sflqh_lianjin");
	// Each press comes before its gift: first there are no stones, then stones but no essence,
	// then both. What is left over shows the price of the step, two plain stones of 3 and five
	// essences of 6.
	for (const gift of [items(PLAIN, 3), items(ESSENCE, 6), ""]) {
		await press("btn_zblj_shengjie");
		grant(account, gift);
	}
	expect(told()).toEqual([STRID.JLSBZ, STRID.LJSBZ]);
	expect([piece().equipLianJinLevel, owned(PLAIN), owned(ESSENCE)]).toEqual([1, 1, 1]);
	expect(player().getMainTank()?.tankfight).toBe(account.role.roletank[0]?.tankfight);
});

test.each(["the refresh is refused", "the server is gone"])("the gold button is free again when %s", async (how) => {
	await begin([{ equipId: RED, equipRefiningLevel: 50 }], items(FINE, 1) + items(ESSENCE, 5));
	open(FLAG.GOLD);
	// The handler table and the server's address are shared, so both are remembered here and put
	// back before the expectation; a failure must not spoil the tests that follow.
	const [refresh, { serverUrl }] = [handlers.get(1101), DataManager];
	// In one case the gold step itself gets no answer; in the other it succeeds and only the
	// refresh after it is refused. The button has to come back from both.
	if (how === "the server is gone") DataManager.serverUrl = "http://127.0.0.1:9";
	else handlers.set(1101, () => REFUSED);
	await press("btn_zblj_shengjie");
	if (refresh) handlers.set(1101, refresh);
	DataManager.serverUrl = serverUrl;
	expect(find(screen(), "btn_zblj_shengjie", Button).enabled).toBe(true);
});

// ---- promises

const feed = (): Promise<void> => {
	// Three seconds are enough to fill the bar, where the choice stops, so one call brings one
	// star.
	hold(1, 3);
	return press("btn_zbsx_shengxing");
};
/** For each tab: its levels, what a step takes, how it is taken, and what the record says that the piece gives. */
const WAYS: [string, Growth, Partial<EquipEntry>, number, () => Promise<void>, (piece: RoleEquip) => unknown[]][] = [
	[
		"strengthening",
		FLAG.INTENSIFY,
		{},
		159,
		() => press("btn_qianghua_qh"),
		(one) => [one.equipStrengthLevel, one.getUpgradeEffect()],
	],
	[
		"refining",
		FLAG.REFINE,
		{},
		50,
		() => press("panel_stone2"),
		(one) => [one.equipRefiningLevel, one.getRefineEffect()],
	],
	["stars", FLAG.STAR, {}, 15, feed, (one) => [one.getStarEffect()]],
	[
		"gold",
		FLAG.GOLD,
		{ equipRefiningLevel: 50 },
		10,
		() => press("btn_zblj_shengjie"),
		(one) => [one.equipLianJinLevel, one.getMergeEffect()],
	],
];

// Walks each tab from its first step to its last. The step counts are exact: strengthening goes
// from level 1 to the limit of 160 in 159 steps, and one more press would bring nothing to
// compare.
test.each(WAYS)("every step of %s brings what its preview promised", async (...way) => {
	const [, tab, grown, steps, step, inRecord] = way;
	const plenty = coins(1e7) + [PLAIN, ESSENCE, 70270, 70272].map((id) => items(id, 9000)).join("");
	await begin([{ equipId: RED + 2, tankSeqId: "lead", ...grown }], plenty);
	open(tab);
	for (let done = 0; done < steps; done++) {
		// The promise and the price are read before the step, since the labels change with it.
		// Tabs without a price label count as 0, so there the coins must not move at all.
		const promised = says("lb_next");
		const coinsLeft = player().coin - Number(says("lb_qianghua_jinbi")[0] ?? 0);
		await step();
		watch();
		expect(says("lb_now")).toEqual(promised);
		// The record's levels and effects are laid out in the order of the labels. parseFloat
		// drops a percent sign, so "+12%" is compared as 12.
		const recorded = inRecord(piece()).flatMap((one) => (typeof one === "number" ? one : Object.values(one as object)));
		expect(recorded).toEqual(promised.map((value) => expect.closeTo(Number.parseFloat(value), 6)));
		expect(player().coin).toBe(coinsLeft);
	}
});
