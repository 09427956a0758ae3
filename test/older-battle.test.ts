/** The older replay, opened from its exhibits. */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { HIT_NUMBER } from "#battle/hit-numbers";
import { order, report, shortFight } from "#battle/samples";
import { LAYER_ID } from "#cfg/layer-id";
import type { kxBattleOrder } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { BattleLayer } from "#fight/older/battle-layer";
import { openBattle } from "#fight/older/open-battle";
import { convertSkillConfigStr, offersSkip, siteToFace } from "#fight/older/rules";
import { director, find, Glyphs, isShown, log, type Node, storage, touches } from "#kit";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE, type BattleType, SIDES, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { playedLists } from "#model/record/played-lists";
import { StoryManager } from "#model/story/story-manager";
import { MSG_tower_battle } from "#msg/tower";
import { exhibits } from "#ui/exhibits";
import { SceneManager } from "#ui/framework/scene-manager";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	host,
	loseNext,
	refuseNext,
	requestsOf,
	says,
	screen,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { answered, frames, tap, until } from "./support/player";

const { RED, BLUE } = TeamType;
const SKIP = "btn_zdUI1_tiaoguo";
const SOLDIERS = [80078, 80078, 80078];

/**
 * Gives undefined while no battle is a direct child of the scene, which some tests wait for.
 */
const standing = () => director.scene?.children.find((node) => node instanceof BattleLayer);
/**
 * Looks the battle up anew on each call, and fails the test when there is none, so callers never
 * handle undefined.
 */
const layer = (): BattleLayer => standing() ?? expect.unreachable("no battle");
const roleAt = (side: number, site: number) => layer().field.getBattleRole(side, site) ?? expect.unreachable("no role");
const lifeOf = (side: (typeof SIDES)[number]): number[] =>
	layer()
		.field.team(side)
		.map(({ _hp }) => _hp);
/**
 * Counts only what is shown at this moment: a figure that has been hidden or removed drops out of
 * the list.
 */
const figures = (name: string): Node[] => shownIn(layer()).filter((node) => node.name === name);

/** For what needs no server: the seconds of the battle's own clock that it took. */
function playUntil(holds: () => unknown): number {
	const from = director.now;
	// The condition is asked before the first step, so one that already holds costs no time and
	// gives 0. The limit of 200 turns a battle that hangs into an error that quotes the condition.
	while (!holds()) {
		if (director.now - from > 200) throw new Error(`it never came: ${holds}`);
		// The loop never awaits, so no promise settles between two steps. A condition that depends
		// on a server's reply needs until or goOnUntil instead.
		director.step(1 / 30);
	}
	return director.now - from;
}
/**
 * A battle already stands while the loading layer still covers it; tests may look at it only once
 * that layer has lost its parent.
 */
const uncovered = () => standing() && !host.battleLoadingLayer?.parent;

/**
 * The reply is awaited first, because playUntil is synchronous and couldn't let it in. An unknown
 * name opens nothing, which shows as the error of playUntil when no battle stands.
 */
async function exhibit(name: string): Promise<void> {
	exhibits()
		.find((one) => one.name === name)
		?.open();
	await answered();
	playUntil(uncovered);
}
/**
 * The report has to be kept before openBattle is called, since that takes no argument and has to
 * find the fight in what was kept.
 */
function play(fight: kxBattleOrder, type: BattleType = BATTLE_TYPE.BOSS): void {
	keepFight({ type, report: fight });
	openBattle();
	playUntil(uncovered);
}

beforeEach(async () => {
	// The speed chosen in one battle is stored and would carry over to the next test, and a story
	// noted as played wouldn't be told again. Both are wiped before each test.
	storage.remove("TimeScale");
	playedLists.StoryManager.length = 0;
	await has("", ({ roletank }) => roletank.map((hero) => Object.assign(hero, { tankLevel: 30 })));
	await visit(LAYER_ID.MALL);
});
// Nothing is missing: no figure, no movement, no picture.
afterEach(() =>
	expect(log.lines.filter((line) => /no (figure|movement|picture|particles)/.test(JSON.stringify(line)))).toEqual([]),
);

test("six against six behind the cover, order by order to the result, and back", async () => {
	const mall = screen();
	exhibits()
		.find(({ name }) => name === "BattleLayer")
		?.open();
	frames(0.3);
	// The mall stays in sight for the first moments, and the battle is not yet there.
	expect([isShown(mall), standing()]).toEqual([true, undefined]);
	playUntil(standing);
	// Once the battle stands, the mall no longer runs. The own side still waits below the lower
	// edge, and two sides of six make 12 marked places.
	expect([mall.running, roleAt(RED, 1).y < 0, figures("zhandou_weizhi").length]).toEqual([false, true, 12]);
	playUntil(() => figures("kaishizhandou_VS").length);
	playUntil(() => says(layer(), "alb_zdUI1_boci1") === "1");
	// By the first round the marks are gone, the other side is in its place, and the battle runs
	// at its first speed, 1.7.
	expect([figures("zhandou_weizhi"), Math.round(roleAt(BLUE, 1).y), director.timeScale]).toEqual([
		[],
		director.height - 356,
		1.7,
	]);
	playUntil(() => roleAt(BLUE, 3)._dead);
	playUntil(() => figures("zhuoshao_buff_1").length === 6);
	// The dead stay in the team's list with a life of 0, so positions in this array keep matching
	// the sites: the third number belongs to site 3.
	expect(lifeOf(BLUE)).toEqual([6860, 9000, 0, 9000, 9000, 9000]);

	playUntil(() => host.battleResult);
	expect(SIDES.map(lifeOf)).toEqual([
		[7370, 8850, 7370, 7370, 7370, 7370],
		[0, 0, 0, 0, 0, 0],
	]);
	// The battle's speed applies to the whole director, so it has to be back at 1 for the result
	// and the screens after it.
	expect(director.timeScale).toBe(1);
	frames(2);
	touches.tap(20, 20);
	await until("the mall", () => !standing() && SceneManager.getCurLayerId() === LAYER_ID.MALL);
	expect([isShown(screen()), SceneManager.gameLayer?.tabMenu.position, SceneManager.isFight]).toEqual([
		true,
		{ x: 0, y: 0 },
		false,
	]);
});

// The battle starts at 1.7, so three taps lead through 2.1 and 2.8 back to 1.7. Level 30 or VIP 1
// is enough for the fastest speed. At level 29 without VIP the second and third taps leave 2.1 as
// it is and show the tip.
test.each([
	[{ vipLevel: 1, level: 20 }, [2.1, 2.8, 1.7], ""],
	[{ vipLevel: 0, level: 30 }, [2.1, 2.8, 1.7], ""],
	[{ vipLevel: 0, level: 29 }, [2.1, 2.1, 2.1], "Opens at level 30"],
])("speeds of %o", async (player, speeds, tip) => {
	Object.assign(DataManager.roleBaseInfo, player);
	play(shortFight());
	const reached = speeds.map(() => {
		tap(layer(), "btn_zdUI1_jiasu");
		return director.timeScale;
	});
	// What is stored is the number of the speed, not the factor: ending at 1.7 stores "1", ending
	// at 2.1 stores "2".
	expect([reached, told(), storage.get("TimeScale")]).toEqual([speeds, tip, tip ? "2" : "1"]);
});

// The label reads one more than the round in the order: rounds 3 and 4 appear as "4" and "5". The
// button must still be hidden at the former and shown at the latter.
test("outside the arena a battle can be skipped from its fifth round on", () => {
	play(
		report(
			SOLDIERS,
			SOLDIERS,
			[3, 4].map((round) => order({ round, targets: [1], change: -1 })),
		),
	);
	playUntil(() => says(layer(), "alb_zdUI1_boci1") === "4");
	expect(shows(layer(), SKIP)).toBe(false);
	playUntil(() => says(layer(), "alb_zdUI1_boci1") === "5");
	expect(shows(layer(), SKIP)).toBe(true);
});

// The moments run from before anything has moved to well into the fight, as a skip has to end the
// battle from whatever step it is in.
test.each([0, 1, 2.5, 6, 10])("a duel that is skipped after %f seconds has one result", async (seconds) => {
	const results = vi.spyOn(host, "showBattleResultLayer");
	await exhibit("BattleLayer:arena");
	if (seconds === 1)
		expect(texts(host)).toEqual(expect.arrayContaining(["Lord of Xiliang", DataManager.roleBaseInfo.rolename]));
	frames(seconds);
	tap(layer(), SKIP);
	const round = says(layer(), "alb_zdUI1_boci1");
	// Twenty more seconds give any step still waiting from the skipped fight the time to act. A
	// second result or a changed round number would betray it.
	frames(20);
	expect([results.mock.calls.length, host.popUps.length, says(layer(), "alb_zdUI1_boci1")]).toEqual([1, 1, round]);
	// The field may be out of place at the moment of the skip; it must be back at its origin, with
	// the speed at 1.
	expect([layer().field.team(RED), layer().field.position, director.timeScale]).toEqual([[], { x: 0, y: 0 }, 1]);
});

// The last column is the life left to the first soldier of the other side, who starts with 9000. A
// plain blow of 500 leaves 8500, also when the skill is unknown, the attacking site is empty or a
// second target doesn't exist; a dodged one leaves 9000.
test.each([
	["no order at all", [], 9000],
	["an order without an action", ["3,1,1,1,13:2,0"], 9000],
	["no targets", [order({ targets: [], change: -5 })], 9000],
	["an unknown skill", [order({ skillId: 77, targets: [1], change: -500 })], 8500],
	["no attacker, and an empty site", [order({ site: 6, targets: [1, 5], change: -500 })], 8500],
	["an unbound skill without its caster", [order({ skillId: 800424, targets: [1], change: -500 })], 8500],
	["a dodge", [order({ targets: [1], change: -500, state: "100" })], 9000],
	["a burn, a heal and a hit thrown back", ["2,0,2,1,1,1,1,1,300,-10,,,0,0,-1000:500,-10,0,7,-100"], 8407],
	["a recovery and a healing buff", ["2,0,1,1,1,2,1,1,300,-900,16:50,,0,200,,-900,0,0,0"], 8350],
])("a battle with %s ends", (_what, orders, life) => {
	play(report(SOLDIERS, SOLDIERS, orders), BATTLE_TYPE.TONGQUETAI);
	// Reaching the result is the main point: an order that can't be carried out must not stop
	// those after it. The mask that darkens the field has to be gone as well.
	playUntil(() => host.battleResult);
	expect([roleAt(BLUE, 1)._hp, layer().field.coSkillMask.opacity]).toEqual([life, 0]);
});

test("a skill shows its damage in shares, counts its hits, and lands once", () => {
	const [ZHANG_FEI, ROAR] = [80012, 800122];
	// The change of -1001 applies to each target and is odd on purpose of the sum: it can't be
	// split into two equal whole shares.
	play(report([0, ZHANG_FEI], SOLDIERS, [order({ skillId: ROAR, targets: [1, 2], change: -1001, state: "210" })]));
	const numbers = () => figures(HIT_NUMBER).map((number) => [(number.children[0] as Glyphs).text, ...texts(number)]);
	const share = ["-500", `${STRID.ZDBJ} ${STRID.ZDSBSH}`];
	// The first share shows -500 over both targets while their life is still 9000: numbers appear
	// along the way, the loss itself comes later.
	playUntil(() => numbers().length);
	expect([numbers(), lifeOf(BLUE)]).toEqual([
		[share, share],
		[9000, 9000, 9000],
	]);
	// Two shares for two targets make four numbers, and the combo counts them all. Only now does
	// life fall, by the whole amount at once: 9000 - 1001 = 7999. The total below is 2 × 1001 =
	// 2002.
	playUntil(() => numbers().length === 4);
	expect([find(layer(), "alb_combo", Glyphs).text, lifeOf(BLUE)]).toEqual(["4", [7999, 7999, 9000]]);
	playUntil(() => says(layer(), "lb_total") === `${STRID.JZDZSH}2002`);
});

test("the tower counts each death once", () => {
	MSG_tower_battle.clientInfo.conditionInfo = { passType: 3, passValue: 2 };
	// The second blow strikes site 1 again, which is already dead, together with site 2. The third
	// fells somebody on the opposite side. The count has to end at 2: neither the repeated blow
	// nor the other side's loss adds to it.
	const blows = [
		order({ side: BLUE, targets: [1], change: -9000 }),
		order({ side: BLUE, targets: [1, 2], change: -9000 }),
		order({ site: 3, targets: [1], change: -9000 }),
	];
	play(report(SOLDIERS, SOLDIERS, blows), BATTLE_TYPE.EXPEDITION);
	playUntil(() => host.battleResult);
	expect(says(layer(), "lb_zdUI1_2_di3_neirong2")).toBe("2");
});

/**
 * Worked out while the file loads, because test.each needs its table before any test runs. A new
 * exhibit whose name starts this way is tested without further ado.
 */
const MOVES = exhibits().flatMap(({ name }) => (name.startsWith("BattleLayerMove") ? name : []));
test.each(MOVES)("%s lands from both sides, and leaves the field as it was", async (name) => {
	await exhibit(name);
	playUntil(() => host.battleResult);
	frames(1);
	const { field } = layer();
	// Gathers whoever ended more than 1 away from the original place or stayed hidden; small
	// rounding differences pass.
	const places = field._allRoleList.filter(
		(role) => Math.hypot(role.x - role.getOriPos().x, role.y - role.getOriPos().y) > 1 || !role.visible,
	);
	expect(lifeOf(RED)).toEqual(lifeOf(BLUE));
	// Just the layer for skills may remain among the effects. Anything else there is an effect
	// that wasn't removed.
	expect([places, field.coSkillMask.opacity, field.effectLayer.children]).toEqual([[], 0, [field.coSkillLayer]]);
});

test("a boss burns in two stages, and the result waits for its end", async () => {
	await exhibit("BattleLayer:boss");
	const boss = roleAt(BLUE, 2);
	// The scales tell the stages apart: three fires of scale 1 below a life of 4500, and three
	// more of scale 2 below 1800, while the first three go on burning.
	const fires = () => figures("BOSS_zhansun_xiao").map(({ scale }) => scale);
	playUntil(() => boss._hp < 4500);
	expect([fires(), Math.round(boss.y)]).toEqual([[1, 1, 1], director.height - 280]);
	playUntil(() => boss._hp < 1800);
	expect(fires()).toEqual([1, 1, 1, 2, 2, 2]);
	playUntil(() => boss._dead);
	// playUntil gives the time it took, and a precision of 0 digits accepts less than half a
	// second to either side of 2.
	expect(playUntil(() => figures("BOSS_siwang_1").length)).toBeCloseTo(2, 0);
	// The two flags differ in time: _dead is set when the life is gone, alive falls only after the
	// death has been played. Until then there must be no result.
	playUntil(() => !boss.alive);
	expect(host.battleResult).toBeNull();
	playUntil(() => host.battleResult);
});

// ---- stages

const wave = () => standing() && shows(layer(), "alb_zdUI1_huihe") && says(layer(), "alb_zdUI1_huihe");
const inSight = () => layer().field._allRoleList.filter(isShown).length;
/**
 * Unlike playUntil this awaits between its checks, so replies for the next wave or script can
 * arrive. Each check first plays a tenth of a second.
 */
async function goOnUntil(holds: () => unknown): Promise<void> {
	await until(String(holds), () => {
		frames(0.1);
		return Boolean(holds());
	});
}

test("three waves: reinforcements and stories come once, wounds last, the account stays as it was", async () => {
	await exhibit("BattleLayer:waves");
	// A deep copy, since the live record would later be compared with itself and always match.
	const before = structuredClone(account().role);
	expect([wave(), inSight(), host.gameStoryLayer?.info.ID]).toEqual(["1:3", 1, "4403"]);
	const seen: unknown[] = [];
	let left: number[] = [];
	// The condition also does the work: on each check it taps a story away, inspects the second
	// wave when it first appears, and notes what is new.
	await goOnUntil(() => {
		const story = host.gameStoryLayer?.info.ID;
		if (story) touches.tap(360, 900);
		if (wave() === "2:3" && !seen.includes("2:3")) {
			// Here left still holds the lives from the check before, the last of the first wave.
			// Whoever had any left comes along with the same life; the dead don't.
			expect(lifeOf(RED)).toEqual(left.filter((life) => life > 0));
			expect(
				layer()
					.field.team(RED)
					.some(({ _hp, _teamData }) => _hp < _teamData.maxHp),
			).toBe(true);
			expect(inSight()).toBe(layer().field._allRoleList.length);
		}
		// Has to come after the comparison above, which needs the former values.
		left = lifeOf(RED);
		// Notes first sights in order, the wave ahead of the story, hence "1:3" before "4403"
		// although both are there from the start.
		for (const one of [wave(), story]) if (one && !seen.includes(one)) seen.push(one);
		return host.battleResult;
	});
	expect(seen).toEqual(["1:3", "4403", "4404", "4401", "2:3", "3:3", "4402"]);
	expect(requestsOf(1204)).toMatchObject([{ wave: 1 }, { wave: 2 }, { wave: 3 }]);
	frames(3);
	expect(texts(host), "it gives nothing").not.toContain(STRID.HDJL);
	expect([DataManager.battleInfo.result, Math.round(layer().field.bgLayer.y), account().role]).toEqual([
		1,
		-1280,
		before,
	]);
});

/**
 * With null from all four triggers, wave follows wave without a story that somebody would have to
 * tap away.
 */
function withoutStories(): void {
	for (const trigger of ["getWaveBeginStory", "getWaveEndStory", "getHelpBeginStory", "getHelpEndStory"] as const)
		vi.spyOn(StoryManager, trigger).mockReturnValue(null);
}

test.each([
	["is gone", () => loseNext(1204)],
	["refuses", () => refuseNext(1204, 0)],
])("when the server %s between two waves: a tip, and the former screen", async (_what, fail) => {
	withoutStories();
	await exhibit("BattleLayer:waves");
	// Set only after the first wave has been loaded, so the failure strikes the request for the
	// second.
	fail();
	tap(layer(), SKIP);
	await until("the mall", () => !standing() && SceneManager.getCurLayerId() === LAYER_ID.MALL);
	expect([told(), director.timeScale, host.battleResult]).toEqual([STRID.WLCW, 1, null]);
});

test("a skip ends one wave only, also while the ground moves on", async () => {
	withoutStories();
	await exhibit("BattleLayer:waves");
	for (const label of ["1:3", "2:3", "3:3"]) {
		await until(label, () => wave() === label);
		expect(host.battleResult).toBeNull();
		tap(layer(), SKIP);
	}
	frames(3);
	// One request for each wave: a skip neither leaves one out nor asks twice. The round label is
	// back at "0" after the last skip.
	expect([requestsOf(1204).length, host.battleResult?.running, says(layer(), "alb_zdUI1_boci1")]).toEqual([
		3,
		true,
		"0",
	]);
});

test("a story that ends after a skip starts nothing", async () => {
	// The replacement shows nothing and never calls back, so the test holds the callback and
	// decides when the story ends.
	const stories = vi.spyOn(host, "showGameStoryInfo").mockImplementation(() => {});
	await exhibit("BattleLayer:waves");
	tap(layer(), SKIP);
	const [[, endOfHelpStory] = []] = stories.mock.calls;
	// The help story ends only now, after the skip has already finished the wave. No further story
	// may follow, and a round label of "0" shows that no fight began.
	endOfHelpStory?.();
	frames(5);
	expect([stories.mock.calls.map(([{ ID }]) => ID), says(layer(), "alb_zdUI1_boci1")]).toEqual([["4403", "4401"], "0"]);
});

test("a script follows its stage once, with the reinforcements of its own row", async () => {
	await exhibit("BattleLayer:elite");
	expect(says(layer(), "lb_zdUI1_2_di3_neirong1")).toBe(STRID.DQHHS);
	const { field } = layer();
	tap(layer(), SKIP);
	// The skip ends the stage first, and the same field is then filled again for the script, so
	// the wait is for a side that has somebody in it and includes this hero.
	await until("the script", () => field.team(RED).length > 0 && field.getRoleById(RED, 80020) !== undefined);
	// The script is a fight of its own kind: one figure in sight at first, no skip button, and the
	// type set back to normal.
	expect([inSight(), shows(layer(), SKIP), DataManager.battleType]).toEqual([1, false, BATTLE_TYPE.NORMAL]);
	await goOnUntil(() => host.battleResult);
	expect(requestsOf(1201)).toHaveLength(1);
});

test.each([
	[1201, { enemyA: "80045,849001,1", enemyB: "80078,849002,1" }],
	[1204, { duplicateId: 690002, wave: 2 }],
	[1204, { duplicateId: 5, wave: 1 }],
])("%i refuses %o", (id, request) => {
	// The handler is called directly, past the client, with requests that the client itself
	// wouldn't make; 0 is its refusal.
	expect(handlers.get(id)?.({ uid: DataManager.uid, ...request })).toBe(0);
});

// ---- rules

// biome-ignore format: several a line
test.each([
	[[6], 6], [[2, 5], 2], [[1, 4], 1], [[1, 3], 2], [[1, 4, 5], 1], [[2, 3, 6], 3], [[4, 5, 6], 2], [[1, 3, 4, 6], 2],
])("who attacks %o faces site %i", (sites, faced) => expect(siteToFace(sites)).toBe(faced));

// biome-ignore format: several a line
test.each([
	["ROB", 0, 1, 0, true], ["NORMAL", 2, 90, 9, false], ["BOSS", 3, 1, 0, true], ["DAILY", 3, 90, 9, false],
	["REBEL", 0, 54, 4, false], ["REBEL", 0, 55, 0, true], ["REBEL", 0, 1, 5, true],
] as const)("%s with %i stars at level %i, VIP %i: skipped at once %s", (type, stars, level, vipLevel, isOffered) =>
	expect(offersSkip(BATTLE_TYPE[type], stars, { level, vipLevel })).toBe(isOffered));

test("a list of steps keeps its order and drops what is empty", () => {
	// The third part of "0.5,70,x" is ignored, the gap between the two semicolons makes no step,
	// and a step without a second part gets an empty text.
	expect(convertSkillConfigStr("0.5,70,x;;0.2")).toEqual([
		{ time: 0.5, per: "70" },
		{ time: 0.2, per: "" },
	]);
});
