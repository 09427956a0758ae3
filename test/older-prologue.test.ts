/** From the older start screen into the game, as somebody new. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { BattleLayer } from "#fight/older/battle-layer";
import { CGLayer } from "#fight/older/cg-layer";
import { director, EditBox, isShown, log, type Node, Text, touches } from "#kit";
import { TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { settings } from "#net/settings";
import { emptyStage, exhibits } from "#ui/exhibits";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LoginStartLayer } from "#ui/login/older/login-start-layer";
import { type Listening, listen } from "../server/listen";
import { answered, frames, inSight, loseNext, loseNextReply, refusing, tap, until } from "./support/player";

const host = SceneManager.getTopLayer();
/**
 * The spy lets the real tips through. It is set once for the whole file, so calls add up until
 * mockClear.
 */
const tips = vi.spyOn(UI_Tools, "showTips");
const scene = (): Node => director.scene as Node;
/**
 * Finds a layer only while it is in sight; one that is hidden counts as absent.
 */
const seen = <T extends Node>(kind: new (...args: never[]) => T): T | undefined =>
	inSight(scene()).find((node): node is T => node instanceof kind);
const cardSays = (): string[] =>
	inSight(seen(CGLayer) as Node).flatMap((node) => (node instanceof Text ? node.text : []));

let server: Listening;
beforeAll(async () => {
	// The tests talk to a real server on an address of its own, which both settings must hold
	// before the scenes are set up.
	server = await listen();
	settings.origin = server.url;
	DataManager.serverUrl = server.url;
	SceneManager.init();
});
afterAll(() => server.close());
afterEach(() => expect(log.errors()).toEqual([]));

// Leads from an empty stage to the first card, where each test begins. Tips shown on the way are
// forgotten, so a test sees just its own.
beforeEach(async () => {
	emptyStage();
	frames(0.5);
	exhibits()
		.find(({ name }) => name === "LoginStartLayer")
		?.open();
	await answered();
	frames(0.2);
	// The servers arrive with a reply; before that there is nothing to start with.
	await until("the servers", () => Boolean(seen(LoginStartLayer)?.serverArray.length));
	tap(host, "button_zhidaole");
	tips.mockClear();
	await start();
});

async function start(): Promise<void> {
	tap(host, "button_kaishiyouxi");
	await until("the first card", () => Boolean(seen(CGLayer)));
}
async function tapCard(): Promise<void> {
	touches.tap(360, 600);
	await answered();
}
/** Gives the names of the player's side. */
async function watchBattle(): Promise<string[]> {
	await until("the battle", () => Boolean(seen(BattleLayer)));
	const battle = seen(BattleLayer) as BattleLayer;
	const names = battle.field.team(TeamType.RED).map(({ _teamData }) => _teamData.roleName);
	expect(director.timeScale).toBe(2.1);
	let seconds = 0;
	// Plays a second at a time until the next card, and checks each time that no skip is offered.
	// The bound of 100 ends the loop if the card never comes; the real limit is the 45 below.
	for (; !seen(CGLayer) && seconds < 100; seconds++) {
		expect(isShown(battle.byName("btn_zdUI1_tiaoguo") as Node)).toBe(false);
		frames(1);
	}
	expect(battle.field.team(TeamType.BLUE).every(({ _dead }) => _dead)).toBe(true);
	expect(seconds, "nobody can skip it").toBeLessThan(45);
	return names;
}
/**
 * Stops with the name typed in but not sent, so that a test can first arrange how the server will
 * fail.
 */
async function reachRoleCreation(name: string): Promise<void> {
	await tapCard();
	await watchBattle();
	expect([cardSays()[0], director.timeScale]).toEqual([STRID.XZBT1, 1]);
	await tapCard();
	frames(0.5);
	(inSight(host).find((node) => node instanceof EditBox) as EditBox).text = name;
}
/**
 * Can be called again after a failure: the name is still in the box.
 */
async function createRole(): Promise<void> {
	tap(host, "btn_cjjs_kaishi");
	await answered();
}
const whereAndWho = () => [SceneManager.getCurLayerId(), SceneManager.isFight, DataManager.roleBaseInfo.rolename];

test("card, battle, card, role, battle, card, and the idle screen", async () => {
	expect(cardSays()[0]).toBe(STRID.XZBT0);
	await reachRoleCreation("Mulan");
	await createRole();
	// The second battle is fought by the new role itself, so the name just typed must stand among
	// the player's side.
	expect(await watchBattle()).toContain("Mulan");
	expect(cardSays()[0]).toBe(STRID.XZBT2);
	await tapCard();
	expect([...whereAndWho(), seen(CGLayer), director.timeScale]).toEqual([LAYER_ID.FUBEN, false, "Mulan", undefined, 1]);
});

test("without the first battle he is told, and back on the start screen", async () => {
	// The card's tap asks for the first battle. When that is refused the card has to go, and the
	// start button has to work again.
	await refusing(1201, 0, tapCard);
	expect([tips.mock.calls, seen(CGLayer)]).toEqual([[[STRID.WLCW]], undefined]);
	await start();
});

test("without his record he is told and may try again; without the second battle he is in the game", async () => {
	await reachRoleCreation("Yue");
	await refusing(1101, 0, createRole);
	expect([tips.mock.lastCall, host.loginRoleLayer?.running]).toEqual([[STRID.WLCW], true]);
	// Both failures give the same tip, so without this the first one would satisfy the check for
	// the second.
	tips.mockClear();
	// From here the role exists, so losing the battle must not send the player back: the prologue
	// is cut short and the game opens.
	loseNext(1201);
	await createRole();
	await until("the game", () => SceneManager.isGame);
	expect([...whereAndWho(), tips.mock.lastCall]).toEqual([LAYER_ID.FUBEN, false, "Yue", [STRID.WLCW]]);
});

test("a role whose reply was lost is found by the next tap", async () => {
	await reachRoleCreation("Lan");
	// The request does reach the server and creates the role; just the answer is lost. The second
	// tap therefore meets a role that already exists, and must go on with it instead of failing.
	loseNextReply(1102);
	await createRole();
	frames(3);
	await createRole();
	expect(await watchBattle()).toContain("Lan");
});
