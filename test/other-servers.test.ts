/** Many game servers set only what isn't 0 or empty. What such a reply leaves out has ended: it doesn't stay as it was. */
import { beforeAll, expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { find, Node } from "#kit";
import { CAMPS } from "#model/guild-raid/rules";
import { CONTEST_STATE } from "#model/hegemony/kinds";
import { MSG_resume } from "#msg/resume";
import { MSG_user_roleInfo } from "#msg/role";
import { SceneManager } from "#ui/framework/scene-manager";
import { clock, MINUTE } from "../server/clock";
import { raidOf, strike } from "../server/features/guild-raid-day";
import { handlers } from "../server/handlers";
import { daysLater } from "./support/events";
import { enterBuilding, inGuild, isAt } from "./support/guild-life";
import { leaveOutZeros } from "./support/leave-out-zeros";
import {
	account,
	atHour,
	has,
	host,
	newPlayer,
	player,
	press,
	requestsOf,
	says,
	screen,
	settled,
	shownIn,
	shows,
	sitThroughFight,
	visit,
} from "./support/newcomer";
import { frames } from "./support/player";

beforeAll(leaveOutZeros);

test("the tower: a bonus that was taken is no longer on offer, and a reset leads back to the foot", async () => {
	const offer = { towerId: 3, curStar: 9, availableStar: 9, starAddtion: "8,3;9,4;10,5;" };
	await has("", ({ roletower }) => Object.assign(roletower, offer));
	await visit(LAYER_ID.YUANZHENGGUANQIA);
	await press(screen(), "card3", "btn_tzyzgqxzjc_jixutiaozhan");
	await press(find(screen(), "pl_tzyzgqyz2_diren1", Node), "guard");
	await press(host, "btn_tzyzgqtzjb1_tiaozhan");
	expect(requestsOf(1701)).toHaveLength(1);
	await sitThroughFight();

	await has("", ({ roletower }) => Object.assign(roletower, { result: 2, rewardId: 1 }));
	await press(screen(), "btn_tzyzgqyz3_chongzhi");
	await press(host, "btn_tzyzgqxtts_queding");
	expect(player).toMatchObject({ towerId: 0, curStar: 0, rewardId: 0, addtion: "" });
});

test("the campaign: the pause after a boss fight ends, and is asked for no more", async () => {
	await visit(LAYER_ID.FUBEN, newPlayer("beginner"));
	await press(screen(), "btn_gjgj1_gongneng3");
	await press(host, "btn_fight");
	await sitThroughFight();
	clock.advance(MINUTE);
	SceneManager.SendResume(ITEM_TYPE.JINGLI);
	await settled();
	const ask = vi.spyOn(MSG_resume, "send");
	frames(5);
	await settled();
	expect([MSG_resume.serverInfo.battletype, ask.mock.calls]).toEqual([0, []]);
});

test("the horse race: the free horses are there, and the races are open", async () => {
	await daysLater(7);
	await visit(LAYER_ID.HORSERACEMAINLAYER);
	expect(says(screen(), "lb_sm1gn1_zhanma2")).toBe("4");
	await press(screen(), "btn_saima2_gongneng1");
	expect(isAt(LAYER_ID.HORSERACECHOOSEHORSELAYER)).toBe(true);
});

test("the guild raid: a chapter's reward is offered until it is claimed", async () => {
	await atHour(12);
	const guild = await inGuild("me", "rival");
	const raid = raidOf(guild);
	for (const camp of CAMPS) {
		const fallen = raid.camps[camp].hp.map(() => 0);
		strike(guild, raid, camp, "rival", fallen, clock.now());
	}
	await atHour(23);
	const offered = async (): Promise<boolean> => {
		await enterBuilding("yanlianying", "btn_jtyly3_jiangli");
		return shownIn(host).some(({ name }) => name === "btn_claim");
	};
	expect(await offered()).toBe(true);
	await press(host, "btn_claim");
	host.removeAllLayers();
	expect(await offered()).toBe(false);
});

test("a purse: what was spent to the last coin is gone, and only such a thing has the whole record read", async () => {
	await has("", { coin: 50 });
	const ask = vi.spyOn(MSG_user_roleInfo, "send");
	const refresh = async (): Promise<unknown[]> => {
		SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ROLE));
		await settled();
		return [player.coin, ask.mock.calls.some(([flag]) => Number(flag) === ROLE_FLAG.ALL)];
	};
	expect(await refresh()).toEqual([50, false]);
	account().role.roleinfo.coin = 0;
	expect(await refresh()).toEqual([0, true]);
});

test("a server that names all parts, where others say that it is everything, is asked once", async () => {
	await has("", { coin: 50 });
	const answer = handlers.get(1101);
	const ask = vi.fn(() => ({ flag: "2,3", roleinfo: { level: player.level }, roletank: [] }));
	handlers.set(1101, ask);
	SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL));
	await settled();
	if (answer) handlers.set(1101, answer);
	expect(ask).toHaveBeenCalledTimes(1);
});

test("the hero pass is on offer to whoever has not bought it", async () => {
	await visit(LAYER_ID.TANK_UPGRADE_REWARDS);
	expect(shows(screen(), "btn_hdsjsj1_goumai")).toBe(true);
});

test("digging: a rank below 0 is none", async () => {
	handlers.set(4806, () => ({ rank: -1 }));
	await visit(LAYER_ID.MYSTICALTREASURES);
	expect(says(screen(), "lb_smbx1_shujue1")).toBe(STRID.WSB);
});

test("the hegemony: a number of players that is left out is 0", async () => {
	handlers.set(5201, () => ({ state: CONTEST_STATE.SIGN_UP }));
	await visit(LAYER_ID.CROSSSERVERHEGEMONY_MAIN);
	expect(says(screen(), "lb_kfzbm_shuoming")).toMatch(/^0 players/);
});
