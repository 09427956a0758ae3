/** The lead's uniforms, by taps against the local server. */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { find, Picture, Widget } from "#kit";
import { teamOf } from "../server/fights/teams";
import {
	account,
	type Change,
	has,
	host,
	player,
	press,
	refuseNext,
	says,
	screen,
	sent,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { frames } from "./support/player";

const [WEAR, UPGRADE, REMAKE, HANDBOOK] = ["shizhuang", "qianghua", "chongzhu", "tujian"].map(
	(name) => `btn_shizhuang1_${name}`,
) as [string, string, string, string];
const [ONE, FIVE] = ["btn_sz2qh2_qianghua1", "btn_sz2qh2_qianghua5"];
const SILK = 70010;

/**
 * Index 0 is the uniform he has from the start, so 1 is the first one that the goods bring.
 */
const atLevel =
	(EquipStrengthLevel: number): Change =>
	({ rolefashionequip }) =>
		Object.assign(rolefashionequip[1] ?? {}, { EquipStrengthLevel });
/**
 * The numbers of the uniforms in the order shown, as one string. "1352467" has the owned 1, 3 and
 * 5 in front and then those he lacks.
 */
const listed = (): string =>
	shownIn(screen())
		.flatMap(({ name }) => /^uniform(\d)/.exec(name)?.[1] ?? [])
		.join("");

/**
 * The lead's figures in sight. The set makes one of a file that is shown several times, and nodes
 * without such a picture drop out.
 */
const figures = (): string[] => [
	...new Set(
		shownIn(screen()).flatMap((node) => (node instanceof Picture && /roleani\/(\w+)/.exec(node.file)?.[1]) || []),
	),
];

async function enter(goods: string, change?: Change): Promise<void> {
	await has(goods, change);
	await visit(LAYER_ID.UNIFORM);
}

test("the lead looks as he is dressed, wherever he stands and in a fight; what he lacks tells where it is", async () => {
	await enter("23,5,1;23,3,1;");
	expect([listed(), shows(screen(), "btn_shizhuang2_baocun")]).toEqual(["1352467", false]);
	await press(screen(), "uniform2");
	expect(texts(host.pathDetailIndependent)).toContain("Snatching");
	host.removeAllLayers();

	// The first attempt is refused, so uniform 1 stays on. The choice must survive this, as the
	// next tap on the button comes without choosing again.
	refuseNext(2008, 0);
	await press(screen(), "uniform5", "btn_shizhuang2_baocun");
	expect([told(), player.roleUniformId]).toEqual(["The uniform could not be worn.", 1]);
	await press(screen(), "btn_shizhuang2_baocun");
	expect([texts().some((text) => /^Attack \+\d/.test(text)), shows(screen(), "btn_shizhuang2_baocun")]).toEqual([
		true,
		false,
	]);
	// The client's icon and the server's fighter are told apart here: both must have changed to
	// uniform 5.
	expect([player.getMainTank()?.getIconSrc(), teamOf(account()).fighters[0]?.kind]).toEqual([
		expect.stringContaining("lead_0_5"),
		83005,
	]);

	await press(screen(), "img_sz2sz1_szjn2");
	expect(texts(screen())).toContain("Onward Lv. 1");
	await press(screen(), UPGRADE);
	expect([texts(screen()).includes("Onward Lv. 1"), listed()]).toEqual([false, "1352467"]);
	await visit(LAYER_ID.JUNBEIJINGSAI);
	expect(figures()).toEqual(["lead05"]);
	// The lead changes while the screen stays open, and his figure there has to follow.
	await has("", ({ roletank: [lead] }) => Object.assign(lead ?? {}, { tankID: 83003 }));
	expect(figures()).toEqual(["lead03"]);
});

test("a uniform rises by one and by five, and its remake returns what the preview has listed", async () => {
	await enter(`23,2,1;4,${SILK},6;6,0,11000;`);
	await press(screen(), UPGRADE);
	expect(listed()).toBe("234567");
	await press(screen(), ONE);
	await press(screen(), FIVE);
	// One level and five more lead from 1 to 7 and use up all 6 silk and all the coins.
	expect([
		says(screen(), "lb_sz2qh1_dengji1"),
		says(screen(), "lb_now2"),
		player.coin,
		player.getItemNumByItemId(SILK),
	]).toEqual(["Lv. 7", "696", 0, 0]);

	const { ingot } = player;
	await press(screen(), REMAKE, "btn_sz2cz_chongzhu");
	expect(texts(host.remakePreviewLayer)).toEqual(expect.arrayContaining(["21K", "6", "Uniform Silk"]));
	await press(host.remakePreviewLayer, "btn_szczyl_queding");
	// With nothing left before, what he has now is what came back: all 6 silk and the 21,000 coins
	// that the six levels had cost. The remake itself takes 200 ingots.
	expect([player.coin, player.getItemNumByItemId(SILK), ingot - player.ingot]).toEqual([21_000, 6, 200]);
	expect(player.uniformList.map(({ strengthLevel }) => strengthLevel)).toEqual([1, 1]);
});

// biome-ignore format: a table
test.each([
	["silk is asked for before coins", "23,2,1;", 50, [UPGRADE, ONE], "Uniform Silk needed."],
	["a red one takes its own silk", `23,6,1;4,${SILK},99;`, 1, [UPGRADE, ONE], "Imperial Silk needed."],
	["coins are short", `23,2,1;4,${SILK},99;`, 50, [UPGRADE, ONE], "Coins needed."],
	["five are too many", "23,2,1;", 196, [UPGRADE, FIVE], "This uniform has fewer than 5 levels to go."],
	["it is at the top", "23,2,1;", 200, [UPGRADE, ONE], STRID.PFDJYD],
	["it has not grown", "23,2,1;", 1, [REMAKE, "btn_sz2cz_chongzhu"], STRID.SZDJDY],
])("nothing is sent when %s", async (_, goods, level, taps, tip) => {
	// The levels are chosen at the edges: 200 is the top, so at 196 five more would end at 201,
	// one too far. The red uniform is refused although 99 of the common silk are there.
	await enter(goods, atLevel(level));
	await press(screen(), ...taps);
	expect([told(), sent()]).toEqual([tip, []]);
});

test("the worn one is not remade, and the remake paper follows a change of uniform", async () => {
	await enter("23,2,1;", atLevel(150));
	await press(screen(), UPGRADE);
	expect(says(screen(), "lb_sz2qh1_shuoming")).toBe("");
	await press(screen(), REMAKE);
	expect(says(screen(), "lb_sz2cz_shuoming")).toBe(STRID.CSHPFB);
	// Puts on uniform 2, which until now was only looked at, so the remake paper must change its
	// words.
	await press(screen(), WEAR, "btn_shizhuang2_baocun");
	frames(4);
	await press(screen(), REMAKE, "btn_sz2cz_chongzhu");
	expect([says(screen(), "lb_sz2cz_shuoming"), told()]).toEqual([STRID.DQSZBK, STRID.ZBZDSZ]);
	// Sent past the screen: the server has to refuse the worn uniform by itself.
	expect(peer(account().uid)("2009", { fashionId: 2 })).toBe(0);
});

test("a complete suit strengthens every hero, by its weakest uniform", async () => {
	await has("23,4,1;", atLevel(7));
	// The second hero, not the lead, so the gain cannot come from wearing a uniform.
	const attack = (): number => player.tankList[1]?.getAllAtrr()[1] ?? 0;
	const before = attack();
	// Uniform 4 is at 7 already and the next one gets 3, while the last stays as it was given and
	// so sets the suit's level. `before` was taken when the suit was not yet complete, so the
	// whole 204 must show as the difference.
	await enter("23,5,1;23,2,1;", ({ rolefashionequip }) =>
		Object.assign(rolefashionequip[2] ?? {}, { EquipStrengthLevel: 3 }),
	);
	await press(screen(), HANDBOOK);
	const totals = ["suit2", "suit1"].map((name) => says(find(screen(), name, Widget), "lb_total1"));
	expect([totals, says(screen(), "lb_sz2tjsx_shuxing1"), attack() - before]).toEqual([
		["Attack: +204", "Attack: +0"],
		"Attack: +204",
		204,
	]);
	// A portrait in the handbook leads to that uniform's own upgrade paper.
	await press(find(screen(), "suit2", Widget), "img_sz4tjjs2_touxiang");
	expect([says(screen(), "lb_sz2zc_mingcheng"), says(screen(), "lb_sz2qh1_dengji1")]).toEqual(["Wolf Cloak", "Lv. 3"]);
});

test("a locked tab tells when it opens, from the handbook too", async () => {
	await enter("23,2,1;", { level: 19 });
	await press(screen(), REMAKE);
	expect(told()).toBe("Opens at level 30");
	await press(screen(), HANDBOOK);
	// The portrait would lead to the upgrade paper, which opens at 20. At 19 this way must be as
	// closed as the tab.
	await press(find(screen(), "suit1", Widget), "img_sz4tjjs1_touxiang");
	expect([told(), shows(screen(), "pl_shizhuang2_zhanche")]).toEqual(["Opens at level 20", false]);
});
