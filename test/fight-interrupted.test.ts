/** What happens around a fight in the whole game: the login is lost, the page is hidden, a guide runs. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { BattleTools } from "#battle/battle-tools";
import { shortFight } from "#battle/samples";
import { LAYER_ID } from "#cfg/layer-id";
import { markers } from "#cfg/switches";
import { announce, director, log, type Node, touches } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import type { Guide } from "#model/guide/lessons";
import { GameSdk } from "#model/host/game-sdk";
import { settings } from "#net/settings";
import "#ui/features.gen";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { SdkAnswers } from "#ui/host/sdk-answers";
import { AdventureArgs } from "#ui/idle/args";
import { clock, HOUR } from "../server/clock";
import type { Listening } from "../server/listen";
import { answered, frames, logIn, tap, until } from "./support/player";

/**
 * One layer carries the results, reports and pop-ups of all the tests here, so it is fetched once.
 */
const host = SceneManager.getTopLayer();
const FIGHT = { type: BATTLE_TYPE.DAILY, report: shortFight() };
const loseLogin = (): void => SdkAnswers.goLogin(GameSdk.LOGIN_RESULT_EXPIRED);

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
	// Logins and refreshes within a test have to reach this server as well.
	settings.origin = server.url;
});
afterAll(() => server.close());
// Each test starts from the game scene at rest. The log is cleared last, so that the check after
// each test sees only the errors of that test.
beforeEach(async () => {
	AdventureArgs.g_FirstEnter = false;
	SceneManager.showScene();
	await answered();
	frames(0.3);
	markers.g_LoseGuide1 = markers.g_LoseGuide2 = 1;
	log.clear();
});
afterEach(() => {
	vi.restoreAllMocks();
	expect(log.errors()).toEqual([]);
});

async function reachResult(result = 1): Promise<Node> {
	// A report without teams and orders is over as soon as it starts, which brings the result
	// quickly. Result 1 is a victory, 2 a defeat.
	beginFight({ fight: { ...FIGHT, report: { result, teamList: [], battleOrderStr: [] } } });
	await until("the result", () => host.battleResult !== null);
	frames(1);
	await answered();
	return host.battleResult as Node;
}

// The moments range from before the first frame to a minute in, so the login is lost in different
// states of the fight.
test.each([0, 0.1, 4, 60])("a login that is lost %d seconds into a fight leaves nothing of it", async (seconds) => {
	beginFight({ fight: FIGHT });
	frames(seconds);
	loseLogin();
	await answered();
	// Gives timers and actions of the abandoned fight five seconds in which they could still raise
	// a result or change the speed.
	frames(5);
	expect([SceneManager.loginScene?.running, director.timeScale, SceneManager.isFight]).toEqual([true, 1, false]);
	expect([host.battleResult, BattleTools.armFileList, AudioManager._curBgId]).toEqual([null, [], SOUND_ID.LOGIN_BG]);
});

// Without a refresh the fight would begin at once, with "2" only after a reply; neither may bring
// it up over the login.
test.each([undefined, "2"])("a fight's reply that comes after the login was lost shows none", async (refresh) => {
	loseLogin();
	beginFight({ fight: FIGHT, refresh });
	await answered();
	expect(SceneManager.isFight).toBe(false);
});

test("who logs in while the refresh before a fight is under way does not see that fight", async () => {
	beginFight({ fight: FIGHT, refresh: "2" });
	loseLogin();
	// The game scene is back before the refresh is answered, so a check for the login scene alone
	// would let the old fight through.
	SceneManager.showScene();
	await answered();
	expect(SceneManager.isFight).toBe(false);
});

test("who has been away during a fight gets the report of that time afterwards", async () => {
	await reachResult();
	announce("game_on_hide");
	// The clock is moved between hiding and showing, so the three hours count as time away.
	clock.set(clock.now() + 3 * HOUR);
	announce("game_on_show");
	await answered();
	// The tap closes the result; the report waits until then.
	touches.tap(20, 20);
	frames(0.3);
	await answered();
	expect(host.isShowGameReport).toBe(true);
});

test.each([
	["to its end", "11", true],
	["into the next fight", "14", false],
])("a rise in level that waits behind a guide which leads %s is shown once", async (_where, guideStep, isAtOnce) => {
	const shown = vi.spyOn(GameSdk, "SDKRoleLevelUp");
	const leave = async (): Promise<void> => {
		SceneManager.BackGameScene();
		await answered();
		frames(1);
	};
	await reachResult();
	// Set while the result is still open, so the level-up is due on the way back to the game, just
	// when the guide starts.
	DataManager.roleBaseInfo.needShowLevelUp = true;
	SceneManager.BackGameScene();
	GuideManager.screens.play({ ...(GuideManager.baseGuideInfo()[0] as Guide), guideStep });
	await answered();
	frames(1);
	// While the guide runs, the rise in level is neither reported to the platform nor shown.
	expect(shown).not.toHaveBeenCalled();

	GuideManager.nextGuide();
	// The reply to a challenge takes its time, and the fight would sweep the pop-up away.
	frames(1);
	expect(host.levelUp !== null).toBe(isAtOnce);
	// A second fight and return show that nothing is repeated. In the first case the pop-up came
	// before this fight and is gone by now; in the second it appears only after it. The platform
	// is told once in both.
	await reachResult();
	await leave();
	expect([shown.mock.calls.length, host.levelUp !== null]).toEqual([1, !isAtOnce]);
});

test.each([
	[1, LAYER_ID.ZHENRONG],
	[2, LAYER_ID.MALL],
	[3, LAYER_ID.FUBEN],
])("shortcut %i of a defeat leads to a real screen, where a rise in level follows", async (shortcut, screen) => {
	const result = await reachResult(2);
	// The flag is set before the shortcut is tapped, since leaving the result is what brings the
	// pop-up up.
	DataManager.roleBaseInfo.needShowLevelUp = true;
	tap(result, `img_fbjssb_icon${shortcut}`);
	await answered();
	frames(0.5);
	// The pop-up has to be running and not merely present, so it must have survived the change of
	// screen.
	expect([SceneManager.getCurLayerId(), host.levelUp?.running]).toEqual([screen, true]);
});
