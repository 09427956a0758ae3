/** The full-screen replay, from a report to its result screen. */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { BattleTools } from "#battle/battle-tools";
import { BUFF_WORD, HIT_NUMBER } from "#battle/hit-numbers";
import { LAYER_ID } from "#cfg/layer-id";
import type { BattleHeroEntry, kxBattleOrder } from "#cfg/messages.gen";
import { accessor } from "#cfg/table";
import { type FightMainLayer, FightMainState, type FightScene } from "#fight/fight-main-layer";
import "#fight/index";
import {
	Armature,
	Bar,
	director,
	find,
	fonts,
	Glyphs,
	isShown,
	ListView,
	log,
	type Node,
	Panel,
	Picture,
	RichText,
	Text,
	Widget,
} from "#kit";
import { ticking } from "#kit/frame";
import { BATTLE_TYPE, type BattleType, SIDES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { LONGEST_ROLE_NAME } from "#model/login/name-rules";
import { decode, encode } from "#net/schema";
import "#ui/battle-result/index";
import { beginFight } from "#ui/framework/begin-fight";
import type { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { accountOf } from "../server/accounts";
import { type Chance, seeded } from "../server/chance";
import { fight } from "../server/fights/fight";
import { rivalTeam } from "../server/fights/teams";
import type { Listening } from "../server/listen";
import { answered, frames, logIn, tap } from "./support/player";

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
});
afterAll(() => server.close());
beforeEach(async () => {
	// Every fight starts from the mall, which is where the way back has to lead. Clearing the log
	// last leaves out errors from the setup.
	SceneManager.showScene();
	SceneManager.showLayer(LAYER_ID.MALL);
	await answered();
	frames(0.3);
	log.clear();
});

/**
 * Both heroes of a side have 1000 life, so a side has 2000 and a loss of 100 moves its bar by 5
 * percent.
 */
const GUAN_YU = { TankId: 80011, PatterName: "Guan Yu", PartnerQuality: 5, PartnerMaxHp: 1000, Hp: 1000 };
const SKILL = 800112;

/** Two heroes a side, at the sites 1 and 4. */
function report(battleOrderStr: string[], blue: BattleHeroEntry = {}): kxBattleOrder {
	// The extra values come last and go to the first hero alone, so they can replace its life or
	// quality while the hero at site 4 stays whole.
	const side = (teamType: number, more: BattleHeroEntry) => ({
		...{ teamType, teamName: "Guan Yu" },
		tankInfo: [
			{ ...GUAN_YU, site: 1, ...more },
			{ ...GUAN_YU, site: 4 },
		],
	});
	return { result: 1, teamList: [side(1, {}), side(2, blue)], battleOrderStr };
}
/** Red's first hero acts on one of blue's. */
const strike = (hit = "1,300,-100,,,0,0", { skill = 1, round = 0, rest = ",-100,1,0,0" } = {}): string =>
	`2,${round},1,1,${skill},2,1,${hit},${rest}`;

function replay(given: kxBattleOrder, type: BattleType = BATTLE_TYPE.DAILY): FightMainLayer {
	// Without a refresh the fight scene is up before beginFight returns, so it can be read at
	// once.
	beginFight({ fight: { type, report: given } });
	return (director.scene as FightScene).layer;
}

const result = (): Node | null => SceneManager.getTopLayer().battleResult;
/**
 * Gives red's bar first, then blue's.
 */
const bars = (layer: Node): number[] => SIDES.map((side) => find(layer, `pb_zhandou34_xuetiao${side}`, Bar).percent);

/** Lets frames pass until something holds; gives the real seconds that took. */
function wait(holds: () => unknown, each = () => {}, frame = 1 / 60): number {
	// The condition is checked before each frame, so something that already holds takes 0 seconds.
	// The limit of 600 seconds turns a fight that hangs into an error.
	for (let time = 0; time < 600; time += frame) {
		if (holds()) return time;
		each();
		director.step(frame);
	}
	throw new Error("waited in vain");
}

/** Plays a fight to its end, and tells what has floated over its heroes, in that order. */
function floated(layer: FightMainLayer): string[] {
	// Numbers float away long before the fight ends, so they are gathered in each frame. A set
	// keeps a node once and in the order of its first sight.
	const seen = new Set<Node>();
	const look = (): void => {
		for (const node of layer.tree) if ([HIT_NUMBER, BUFF_WORD].includes(node.name) && node.visible) seen.add(node);
	};
	wait(() => layer.curState === FightMainState.FIGHT_END, look);
	// Some words are pictures. Cutting nine characters in front and four behind leaves the bare
	// name, such as shanbi; other nodes give an empty list, which flatMap drops.
	const said = (part: Node) =>
		part instanceof Glyphs || part instanceof Text ? part.text : part instanceof Picture ? part.file.slice(9, -4) : [];
	return [...seen].map((node) => node.tree.flatMap(said).join(" "));
}

// The last column gives both bars, red's first. In the row with drained life red is full, so the
// 50 add nothing and the 200 leave 1800 of 2000, which is 90. In the last buff row 100 lost and 40
// regained leave blue 1940, which is 97. Damage of 0 shows as -1 but moves no bar.
test.each([
	["a plain hit", strike(), ["-100"], [100, 95]],
	["a critical, doubled and piercing one", strike("1,211,-900,,,0,0"), ["-900 Critical! Double! Pierced!"], [100, 55]],
	["a dodge", strike("1,100,-900,,,0,0"), ["shanbi"], [100, 100]],
	["no damage", strike("1,300,0,,,0,0"), ["-1"], [100, 100]],
	["a recovery after the hit", strike("1,300,-400,,,0,100"), ["-400", "+100"], [100, 85]],
	["a skill with a buff", strike("1,300,-200,15:9:8:30,,0,0", { skill: SKILL }), ["-200", "debuff_fangyu"], [100, 90]],
	[
		"burns and heals before it",
		strike(undefined, { rest: "-300:150,-100,1,0,0" }),
		["-300 Burn", "+150 Mending", "-100"],
		[92, 95],
	],
	[
		"drained and reflected life",
		strike(undefined, { rest: ",-100,1,50,-200" }),
		["-100", "+50 Drain", "-200 Thorns"],
		[90, 95],
	],
	["buffs before and after", `${strike()},1,1,1,1,9:20,0,3,2,1,1,16:40,0`, ["buff_gongji", "-100", "+40"], [100, 97]],
	["a place where nobody stands", strike("2,300,-100,,,0,0"), [], [100, 100]],
])("%s shows, and moves the sides' bars", (_what, order, expected, percents) => {
	const layer = replay(report([order]));
	expect(floated(layer)).toEqual(expected);
	expect(bars(layer)).toEqual(percents);
});

test.each([
	["the campaign", BATTLE_TYPE.NORMAL, ["80012", "Zhang Fei"], 5],
	["the arena", BATTLE_TYPE.ARENA, ["80012", "80012"], 3],
])("in %s a side that is called 80012 is a player, unless it is an enemy of the road", (_, type, names, quality) => {
	// Blue's hero gets quality 3, so its frame tells the sources apart: the arena takes the 3 from
	// the report, while the campaign shows 5 for the enemy that 80012 stands for.
	const given = report([strike()], { PartnerQuality: 3 });
	for (const team of given.teamList ?? []) team.teamName = "80012";
	const layer = replay(given, type);
	wait(() => layer.byName("lb_red_name"));
	expect(["lb_red_name", "lb_blue_name"].map((name) => find(layer, name, Text).text)).toEqual(names);
	// The digits in the frame's file name give the quality after Formats.raised. Red's frame
	// follows the player's own quality, not that of the hero in the report.
	const edges = [1, 2].map((side) => (find(layer, `img_zhandou34_${side}`, Panel).children[0] as ItemCell).frame.file);
	expect(edges.map((file) => Number(/\d+/.exec(file)))).toEqual(
		[DataManager.roleBaseInfo.quality, quality].map((one) => Formats.raised(one)),
	);
});

test("a place on the road is named whole, in letters of the usual size", () => {
	const layer = replay(report([strike()]));
	wait(() => layer.byName("lb_blue_name"));
	const label = find(layer, "lb_blue_name", Text);
	// Tries every place in the table on one label. A name fails if its lines, joined by blanks, no
	// longer give the whole name or if the font was made smaller, and the failing names are then
	// listed.
	const cut = accessor("duplicate")
		.all()
		.filter(({ duplicateName }) => {
			label.text = duplicateName;
			const drawn = label.paint();
			return drawn?.kind !== "text" || drawn.lines.join(" ") !== duplicateName || drawn.font.size < label.font.size;
		});
	expect(cut).toEqual([]);
});

test("the longest name takes two lines above a fight, even in signs as wide as high", () => {
	const layer = replay(report([strike()]));
	wait(() => layer.byName("lb_red_name"));
	// Makes each sign as wide as the font is high, so the outcome does not depend on the fonts of
	// the machine.
	const measured = vi.spyOn(fonts, "width").mockImplementation((text, { size }) => text.length * size);
	const label = find(layer, "lb_red_name", Text);
	label.text = "龙".repeat(LONGEST_ROLE_NAME);
	measured.mockRestore();
	expect(label.lines).toHaveLength(2);
});

// Targets in one column are met at its front place: 4 at site 1, 6 and 3 at site 3. When they are
// spread over several columns, as with 3 and 5, the hero goes to the middle, site 2, whichever is
// hit first.
test.each([
	[[4], 1],
	[[6, 3], 3],
	[[3, 5], 2],
	[[4, 2, 6], 2],
])("whoever strikes at sites %j runs up to site %i", (sites, faced) => {
	const hits = sites.map((site) => `${site},300,-100,,,0,0`);
	const { downLayer: field } = replay(report([`2,0,1,1,1,2,${sites.length},${hits.join()},,-100,1,0,0`]));
	const [own, place] = [field.getPosBySite(1, 1), field.getPosBySite(2, faced)];
	wait(() => field.getBattleRole(1, 1));
	const hero = field.getBattleRole(1, 1) as Node;
	let reached = hero.position;
	wait(
		() => reached.x > (own?.x ?? 0) && hero.x === own?.x,
		() => {
			if (hero.x > reached.x) reached = hero.position;
		},
	);
	// The hero stops 135 short of the place it faces and level with it.
	expect([(place?.x ?? 0) - reached.x, reached.y]).toEqual([expect.closeTo(135), expect.closeTo(place?.y ?? 0)]);
});

test("an attacker runs up to its target and home again; the target is stunned until an order says otherwise, and falls", () => {
	const layer = replay(
		report([strike("1,300,-999,5:1,5:1,7,0"), "3,2,0,1,1,", strike("1,300,-1,,,0,0"), strike("4,300,-950,,,0,0"), ""]),
	);
	const field = layer.downLayer;
	// Stops in the frame in which the first hit lands, while the attacker still stands before its
	// target.
	wait(() => field.getBattleRole(2, 1)?.curHp === 1);
	const [hero, front, back] = [field.getBattleRole(1, 1), field.getBattleRole(2, 1), field.getBattleRole(2, 4)];
	if (!hero || !front || !back) throw new Error("somebody is missing");
	expect(front.x - hero.x).toBeCloseTo(135);
	expect([front.getHpPercent(), front.buffs, hero.curAngry]).toEqual([0.1, [5], 1]);
	expect(find(front, "lb_zhandou33_baoqi", Text)).toMatchObject({ visible: true, text: "7" });
	// The stun ends through its own order, before the fatal hit, so the target is still alive and
	// the attacker is home again.
	wait(() => front.buffs.length === 0);
	expect([front.dead, hero.x]).toEqual([false, expect.closeTo(field.getPosBySite(1, 1)?.x ?? 0)]);

	// Who stands behind the fallen one is met from the same place.
	wait(() => back.curHp < 1000);
	// The fallen hero is hidden but keeps its position, so the distance can still be measured from
	// it.
	expect([front.visible, front.x - hero.x, hero.y]).toEqual([false, expect.closeTo(135), expect.closeTo(front.y)]);
	expect(bars(layer)).toEqual([100, 5]);
});

test.each([
	[SKILL, "Crescent Moon", 1],
	[800033, "Peach Garden Oath", 2],
])("the skill %i has its cut-in before it lands", (skill, name, heroes) => {
	const layer = replay(report([strike(undefined, { skill })]));
	const caption = () => layer.tree.find((node) => node instanceof Text && node.text === name);
	wait(caption);
	// The caption sits two levels below the cut-in, whose other armatures are the heroes it shows:
	// one for a single skill, two for a joint one.
	const cutIn = caption()?.parent?.parent as Node;
	expect(cutIn.tree.filter((node) => node instanceof Armature && node !== cutIn)).toHaveLength(heroes);
	wait(() => !caption());
	// The cut-in is over and nobody has lost life yet; the blow lands only afterwards.
	expect(bars(layer)).toEqual([100, 100]);
	wait(() => bars(layer)[1] === 95);
});

test("a campaign fight waits behind its intro, which takes the touches", () => {
	// Rounds count from 0 in an order, so round 2 reads "Round 3". A hero with 0 life is not put
	// on the field, which leaves blue with one.
	const layer = replay(report([strike(undefined, { round: 2 })], { Hp: 0 }), BATTLE_TYPE.NORMAL);
	wait(() => layer.downLayer.unitsOf(1).length > 0);
	const round = find(layer, "lb_zhandou34_huihe", Text);
	frames(1.3);
	// During the intro time runs at its normal speed; the fight then goes on at 2.5 times that.
	expect([round.text, director.timeScale, layer.downLayer.unitsOf(2).length]).toEqual(["Ready", 1, 1]);
	frames(0.4);
	expect([round.text, director.timeScale]).toEqual(["Round 3", 2.5]);
});

test("from the third order on a fight can be skipped, and ends as it would have; the way back leads to where it began", () => {
	const layer = replay(report(Array.from({ length: 10 }, () => strike())));
	wait(() => layer.byName("btn_zhandou35_tiaoguo"));
	wait(() => isShown(find(layer, "btn_zhandou35_tiaoguo", Widget)));
	// Three hits of 100 have landed, 15 percent of 2000, when the button appears.
	expect(bars(layer)).toEqual([100, 85]);
	tap(layer, "btn_zhandou35_tiaoguo");
	// Skipping applies the seven remaining orders at once: ten hits take 1000, which kills the
	// first hero and halves the bar.
	expect([bars(layer), layer.downLayer.getBattleRole(2, 1)?.dead]).toEqual([[100, 50], true]);
	expect(wait(result)).toBeLessThan(0.4);

	frames(1);
	tap(result() as Node, "panel_ribbon");
	expect([SceneManager.getCurLayerId(), SceneManager.isFight, director.timeScale]).toEqual([LAYER_ID.MALL, false, 1]);
});

test("the log keeps the last seven actions", () => {
	const orders = Array.from({ length: 9 }, (_, i) =>
		strike(undefined, { skill: i === 8 ? SKILL : 1, rest: `,${i === 8 ? 80 : -i},1,0,0` }),
	);
	const layer = replay(report(orders));
	frames(3);
	// The log is opened in mid-fight, so it has to take in both earlier actions and those still to
	// come.
	tap(layer, "btn_zhandou35_zhankai");
	wait(() => layer.curState === FightMainState.FIGHT_END);
	const lines = find(layer, "slv_zhandou35_zhanbao", ListView)
		.tree.filter((node) => node instanceof RichText)
		.map(({ elements }) => elements.map((one) => ("text" in one ? one.text : "")).join(""));
	expect([lines.length, lines[0], lines[6]]).toEqual([
		7,
		"[Guan Yu] » [Guan Yu] for -2",
		'[Guan Yu] » "Crescent Moon" [Guan Yu] heals 80',
	]);
});

test("the record is refreshed before the replay, which comes even when that fails", async () => {
	const fought = { type: BATTLE_TYPE.DAILY, report: report([]) };
	// Changed on the server alone, so the client can show 77 only if the refresh has arrived
	// before the fight.
	accountOf("filled").role.roleinfo.vigor = 77;
	beginFight({ fight: fought, refresh: [] });
	expect(SceneManager.isFight).toBe(false);
	await answered();
	expect([SceneManager.isFight, DataManager.roleBaseInfo.vigor]).toEqual([true, 77]);

	SceneManager.BackGameScene();
	// Nothing answers at this address, so the refresh fails. It is put back right after the call,
	// since the request has already gone out with it.
	DataManager.serverUrl = "http://127.0.0.1:1";
	beginFight({ fight: fought, refresh: "2" });
	DataManager.serverUrl = server.url;
	await answered();
	expect(SceneManager.isFight).toBe(true);
});

describe("reports of the server's maker", () => {
	/** Coarse, so that hundreds of fights take seconds. */
	const FRAME = 0.2;
	// Empty, negative, huge and non-numeric values, a list where one number belongs and something
	// like a path: each can land in any field of an order.
	const NONSENSE = ["", "0", "-1", "7", "1e99", "x", "999999999", "5:1:17", "800033", "../x"];

	function made(seed: number) {
		// Seed 75, for example, gives 10 + 5 and 1 + 3, so strength and make-up vary from seed to
		// seed, while one seed gives the same fight each time.
		const team = (name: string) => rivalTeam(`${name} ${seed}`, 10 + (seed % 70), 1 + (seed % 6));
		const outcome = fight(team("red"), team("blue"), { seed, rounds: 8 });
		// Encoding and decoding give the replay the report in the form in which it would come over
		// the network.
		return { ...outcome, report: decode("kxBattleOrder", encode("kxBattleOrder", outcome.report)) as kxBattleOrder };
	}

	function damaged({ teamList, battleOrderStr }: kxBattleOrder, chance: Chance): kxBattleOrder {
		const anyOf = <T>(list: readonly T[]): T => list[Math.floor(chance() * list.length)] as T;
		// The four empty entries leave about four heroes in ten unharmed, so that damaged fights
		// still get going.
		const flaws = [
			{},
			{},
			{},
			{},
			{ TankId: 1 },
			{ site: 9 },
			{ site: 1 },
			{ Hp: 0 },
			{ PartnerMaxHp: 0 },
			{ PatterName: undefined },
		];
		// About one order in five is cut short, to anything from no field to 19, and about one
		// value in twelve is replaced.
		const spoilt = (order: string): string =>
			order
				.split(",", chance() < 0.2 ? chance() * 20 : undefined)
				.map((value) => (chance() < 0.08 ? anyOf(NONSENSE) : value))
				.join();
		// A team may be missing altogether and at most 19 orders are left, possibly none. All of
		// it comes from the seeded chance, so a failure can be repeated.
		return {
			teamList: teamList
				.filter(() => chance() > 0.05)
				.map((team) => ({ ...team, tankInfo: team.tankInfo.map((hero) => ({ ...hero, ...anyOf(flaws) })) })),
			battleOrderStr: battleOrderStr.slice(0, chance() * 20).map(spoilt),
		};
	}

	/** Gives the life of each side's heroes as the orders alone have left it. */
	function playAndLeave(given: kxBattleOrder, type: BattleType): number[][] {
		// The game layer waits to let the patrol go on.
		const busyNodes = (): number => [...ticking].filter((node) => node !== SceneManager.gameLayer).length;
		// Counted before the fight, as other nodes may be ticking already; only an increase would
		// be something left behind.
		const busy = busyNodes();
		const layer = replay(given, type);
		let life: number[][] = [];
		const look = (): void => {
			// Life is read only while the fight goes on. What the end sets by itself is left out,
			// so a mistake in applying the orders cannot be hidden by it.
			if (layer.curState === FightMainState.FIGHT)
				life = SIDES.map((side) => layer.downLayer.unitsOf(side).map(({ curHp }) => curHp));
		};
		wait(result, look, FRAME);
		// Five steps make one second, in which the last numbers and effects can finish before
		// anything is looked for.
		for (let i = 0; i < 5; i++) director.step(FRAME);
		const leftOver = layer.tree.filter(
			(node) => [HIT_NUMBER, BUFF_WORD].includes(node.name) || (node instanceof Armature && node.depth > 10_000),
		);
		expect(leftOver).toEqual([]);
		SceneManager.BackGameScene();
		for (let i = 0; i < 5; i++) director.step(FRAME);
		expect([log.errors(), BattleTools.armFileList, director.timeScale, layer.alive]).toEqual([[], [], 1, false]);
		// At most as many as before, because some of the earlier nodes may have finished in the
		// meantime.
		expect(busyNodes()).toBeLessThanOrEqual(busy);
		return life;
	}

	test.each([0, 50, 100, 150])(
		"fifty from seed %i on, and damaged copies, play to the end and leave nothing",
		async (first) => {
			for (let seed = first; seed < first + 50; seed++) {
				const { report, red, blue } = made(seed);
				// Every fourth seed is played as a campaign fight, which has the intro in front;
				// the others are sweeps.
				const type = seed % 4 ? BATTLE_TYPE.SWEEP : BATTLE_TYPE.NORMAL;
				// The server's final life has to match what the replay made of the orders. The
				// damaged copy has no such measure and must merely end and clear up.
				expect(playAndLeave(report, type), `seed ${seed}`).toEqual([red.hp, blue.hp]);
				playAndLeave(damaged(report, seeded(seed)), type);
				await answered();
			}
		},
	);
});

test("every hero's skill has an effect with a file of its own, and they differ", () => {
	// The set drops effects that several heroes share, and skills without an effect add nothing.
	// It then serves as the user of the files, so one call releases them all.
	const effects = new Set(DataManager.getArmatureInfoById.all().flatMap(({ hitAni }) => hitAni || []));
	expect(effects.size).toBeGreaterThan(12);
	for (const name of effects) expect(BattleTools.createEffect(name, effects).bones.length, name).toBeGreaterThan(3);
	BattleTools.removeAllArmatureFile(effects);
});

test("a hit leaves its target only the buffs that it lists", () => {
	// The first hit gives the buffs 5, 6 and 17, each followed by its value. The second lists only
	// 6, so 5 and 17 have to go although no order removes them.
	const layer = replay(report([strike("1,300,-1,5:1:6:9:17:1,5:1:6:9:17:1,0,0"), strike("1,300,-1,,6:9,0,0")]));
	wait(() => layer.downLayer.getBattleRole(2, 1)?.curHp === 998);
	expect(layer.downLayer.getBattleRole(2, 1)?.buffs).toEqual([6]);
});

test("a figure's file stays until its last user lets go", () => {
	// Users are told apart as objects, so two empty ones count as two: the file is still there
	// after the first lets go and is gone after the second.
	const users = [{}, {}];
	for (const user of users) BattleTools.createEffect("huoqiu", user);
	const kept = users.map((user) => {
		BattleTools.removeAllArmatureFile(user);
		return BattleTools.armFileList.length;
	});
	expect(kept).toEqual([1, 0]);
});
