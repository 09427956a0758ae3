/**
 * Opens and closes everything that any feature registers, as often as a player might: twice. While it stands open for the
 * first time the player gets richer, stronger and a day older. What it says then is what it says when it opens anew.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { Button, director, log, type Node, Text } from "#kit";
import { ticking } from "#kit/frame";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { emptyStage, exhibits } from "#ui/exhibits";
import "#ui/features.gen";
import type { Exhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { accountOf, FILLED, stored } from "../server/accounts";
import { clock, HOUR, WEEK } from "../server/clock";
import { grant } from "../server/goods";
import type { Listening } from "../server/listen";
import { answered, frames, logIn } from "./support/player";

/** Longer than any tip stands. */
const A_WHILE = 2;
/** Within it the client notices that the day has turned, and has read the record. */
const MORNING = 7;
const START = Date.now();

let server: Listening;
let beginAnew: () => void;
beforeAll(async () => {
	server = await logIn(FILLED);
	beginAnew = stored.remember();
	emptyStage();
	await answered();
	frames(A_WHILE);
	// It belongs to no screen.
	vi.spyOn(SceneManager.getTopLayer(), "showLevelUpLayer").mockImplementation(() => {});
});
afterAll(() => server.close());
beforeEach(async () => {
	log.clear();
	beginAnew();
	clock.set(START);
	// What the client has kept for the account ends with it.
	DataManager.serverId = DataManager.serverId === "1" ? "2" : "1";
	const account = accountOf(FILLED);
	account.role.roleinfo.level = 45;
	// No report of a robbery opens by itself.
	account.territory.robbedAt = clock.now() + WEEK;
	await refresh("1");
	frames(A_WHILE);
});

async function refresh(parts = "2"): Promise<void> {
	SceneManager.UpdateRoleBaseInfo(parts, undefined, undefined, true);
	await answered();
}

/**
 * Things come in, the level and the VIP level rise, another phone climbs the tower, midnight passes; the client hears of
 * the first of it with some quiet refresh.
 */
async function growUp(): Promise<void> {
	const account = accountOf(FILLED);
	const { roleinfo, roleitem, roletower } = account.role;
	grant(account, "6,0,9000000;7,0,90000;");
	for (const item of roleitem) item.itemNum += 50;
	roletower.towerId += 6;
	Object.assign(roleinfo, { level: 62, vipLevel: 11, vipexp: 250_000, vigor: 77, energy: 66 });
	clock.set(clock.midnight() + HOUR);
	await refresh();
}

/** What a visit must leave as it was: the nodes on the scene, and those that have something to do. */
function census(): { nodes: number; busy: string[] } {
	const busy = [...ticking].map((one) => `${(one as Node).label}: ${(one as Node).busy}`).sort();
	return { nodes: (director.scene as Node).tree.length, busy };
}

/** What can be read and tapped. Clocks run on. */
const readable = (root: Node): string[] =>
	root.inSight.flatMap((node) => {
		if (node instanceof Text) return node.text.replace(/\d+:\d\d(:\d\d)?|\d+ ?(min|[dhm])\b/g, "a time") || [];
		return node instanceof Button ? `${node.name}: ${node.touchEnabled ? "on" : "off"}` : [];
	});

/** The idle screen collects what was won meanwhile; the others have samples that act, or fight by themselves. */
const BEGINS_WITH_A_DEED =
	/^(FUBEN(:.*)?|CROSSSERVERFORMATION:placed|FightFiveLayer|BattleLayer|LoginStartLayer|ArmyGroup(PassReward|TreasurePreview))$/;

/** Gives what it says in the end. */
async function visit({ name, open, close }: Exhibit, meanwhile: () => Promise<void>): Promise<string[]> {
	// Whatever might be paid for asks there first.
	const deeds = vi.spyOn(ports, "holdsBack").mockClear();
	open();
	await answered();
	frames(A_WHILE);
	await answered();
	// Else whoever only looks would read, after a lost reply, that something may have gone through.
	if (!BEGINS_WITH_A_DEED.test(name)) expect(deeds, "a question is sent as a deed").not.toHaveBeenCalled();
	deeds.mockRestore();
	await meanwhile();
	frames(MORNING);
	await answered();
	frames(A_WHILE);
	const words = readable(director.scene as Node);
	close();
	await answered();
	// After a fight it comes a little later.
	while (ticking.has(SceneManager.gameLayer as Node)) frames(1);
	await answered();
	// The idle screen goes on out of sight and never stands still: its own test counts its nodes.
	SceneManager.layers[LAYER_ID.FUBEN]?.destroy();
	// It tells by itself of the hours that have passed.
	SceneManager.getTopLayer().removeGameReport();
	frames(A_WHILE);
	return words;
}

/** These say something else when they are opened anew, and rightly. */
const MAY_DIFFER: Record<string, string> = {
	"moves on by itself":
		"FUBEN FUBEN:volcano FUBEN:snow FUBEN:fight FUBEN:snowFight FUBEN:nextCity FUBEN:chat ARMYGROUP_EXPLORATION BOSSBATTLE ARMYGROUPFIGHT_BATTLE ARMYGROUPFIGHTADJUSTLINEUP",
	"tells of a moment that is over":
		"MessageCenterLayer BattleResultLayer:SWEEP BattleResultCells TowerQuickThreeStarLayer GameReport ArmyGroupRoleCell:impeach RebelInfoLayer EarthFightQiangDuo",
	"was about an event that has ended": "TWACTIVITY:spending",
	"opens on another page by now":
		"EQUIPMENTINTENSIFY:stars ZHENRONG:awaken ZHENRONG:legendary ZHENRONG:weapon ZHENRONG:weaponPoor VipLayer",
	"begins with a sample's data, which the server does not have":
		"ARMYGROUP_COMMANDCENTER:vice HORSERACETOTALPAYLAYER HORSERACEMYSTABLELAYER HORSERACECHOOSEHORSELAYER YUANZHENGGUANQIA:ended",
	"hears of it by its screen, which is not there": "TopHorseRaceFindHorseLayer",
	"has another sample each time":
		"DailyChoiceDiffInfo LoginCreateRoleLayer LoginRoleLayer TopHorseRaceGameResultsLayer",
};
const mayDiffer = new Set(Object.values(MAY_DIFFER).flatMap((names) => names.split(" ")));

/** A time of the servers that stays in its braces, or a sign that the typefaces lack. For the star the system's stands in. */
const UNTOLD = /\{\w|[^\0-\xff\u2000-\u206f\u2212★]/;

const named = exhibits().map((one) => [one.name, one] as const);
test.each(named)("%s opens and closes without a trace, and stays true in between", async (name, one) => {
	const before = census();
	const left = await visit(one, growUp);
	const anew = await visit(one, refresh);
	expect(log.errors()).toEqual([]);
	expect(log.lines.filter(({ text }) => text.startsWith("no particles"))).toEqual([]);
	expect(census()).toEqual(before);
	expect(anew.filter((line) => UNTOLD.test(line))).toEqual([]);
	const stale = mayDiffer.has(name) ? [] : left.filter((line) => !anew.includes(line));
	expect(stale, `stands still: ${stale.join("; ")}`).toEqual([]);
});
