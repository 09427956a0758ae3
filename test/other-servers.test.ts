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
import { handlers, OK } from "../server/handlers";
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
	row,
	says,
	screen,
	settled,
	shownIn,
	shows,
	sitThroughFight,
	visit,
} from "./support/newcomer";
import { frames } from "./support/player";

// Applies to all tests here: replies lose their zeros and empty values, so the client has to fill
// in what isn't mentioned.
beforeAll(leaveOutZeros);

test("the tower: a bonus that was taken is no longer on offer, and a reset leads back to the foot", async () => {
	// These values are what the client remembers. A field left out of a later reply must not keep
	// its 3 or 9.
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
	// After the reset all of these are 0 or empty on the server, so none of them is in the reply.
	expect(player).toMatchObject({ towerId: 0, curStar: 0, rewardId: 0, addtion: "" });
});

test("the campaign: the pause after a boss fight ends, and is asked for no more", async () => {
	await visit(LAYER_ID.FUBEN, newPlayer("beginner"));
	await press(screen(), "btn_gjgj1_gongneng3");
	await press(host, "btn_fight");
	await sitThroughFight();
	// The pause is over by the server's clock, and the reply to the next question no longer names
	// a battle type. The old one must give way to 0, or the client would go on asking.
	clock.advance(MINUTE);
	SceneManager.SendResume(ITEM_TYPE.JINGLI);
	await settled();
	// Watched only from here on, so that the question just sent doesn't count.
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
	// The camps are struck at noon and the reward is looked for at 23, so the clock has to move
	// between the two.
	await atHour(12);
	const guild = await inGuild("me", "rival");
	const raid = raidOf(guild);
	for (const camp of CAMPS) {
		// A list as long as the camp's, with 0 everywhere: one strike leaves nobody standing.
		const fallen = raid.camps[camp].hp.map(() => 0);
		strike(guild, raid, camp, "rival", fallen, clock.now());
	}
	await atHour(23);
	// Enters the building anew each time, so the answer comes from a freshly opened screen.
	const offered = async (): Promise<boolean> => {
		await enterBuilding("yanlianying", "btn_jtyly3_jiangli");
		return shownIn(host).some(({ name }) => name === "btn_claim");
	};
	expect(await offered()).toBe(true);
	await press(host, "btn_claim");
	// Closes what is open, otherwise the second look could still find the first one's layers.
	host.removeAllLayers();
	expect(await offered()).toBe(false);
});

test("a purse: what was spent to the last coin is gone, and only such a thing has the whole record read", async () => {
	await has("", { coin: 50 });
	const ask = vi.spyOn(MSG_user_roleInfo, "send");
	const refresh = async (): Promise<unknown[]> => {
		SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ROLE));
		await settled();
		// The calls aren't cleared between the two refreshes. As the first reports false, a true
		// in the second comes from the second alone.
		return [player.coin, ask.mock.calls.some(([flag]) => Number(flag) === ROLE_FLAG.ALL)];
	};
	expect(await refresh()).toEqual([50, false]);
	// Changed on the server's side behind the client's back. The reply for this part now lacks the
	// coins, which alone doesn't tell whether they are 0, so the client reads the whole record to
	// be sure.
	account().role.roleinfo.coin = 0;
	expect(await refresh()).toEqual([0, true]);
});

test("a server that names all parts, where others say that it is everything, is asked once", async () => {
	await has("", { coin: 50 });
	const answer = handlers.get(1101);
	// The request is for everything, but this answer lists its parts by number. The client must
	// accept that as complete and not ask again for what it thinks is absent.
	const ask = vi.fn(() => ({ flag: "2,3", roleinfo: { level: player.level }, roletank: [] }));
	handlers.set(1101, ask);
	SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL));
	await settled();
	// The table of handlers is shared, and the tests after this one need the real answer.
	if (answer) handlers.set(1101, answer);
	expect(ask).toHaveBeenCalledTimes(1);
});

test("the member shop: the last coupons are gone once they are spent", async () => {
	await has("39,0,50");
	await visit(LAYER_ID.VIPSHOP);
	await press(screen(), "btn_page3");
	await press(row("Senior Recruitment Token"), "btn_exchange");
	// The exchange uses up all there was, so the new amount is 0 and isn't in the reply; the label
	// must not keep the old one.
	expect(says(SceneManager.gameLayer, "lb_snr_dianquan")).toBe("0");
});

test("a territory: whoever has only just taken it is as strong as ever", async () => {
	const rival = { name: "Red Hare", level: 33, fight: 950, sex: 0 };
	// Taken this very moment, so the weakening is 0 and is left out. The full 950 must remain, and
	// the text must still say 0%.
	account().territory.lands = [{ id: 1, holding: { rival, since: clock.now(), coinsAnHour: 6000, paid: 0 } }];
	await visit(LAYER_ID.EARTHFIGHT);
	await press(screen(), "territory1");
	expect([says(host, "lb_power"), says(host, "lb_weakened")]).toEqual(["950", "Weakened by 0%"]);
});

test("exploration: a team that the server forgets with its reward is gone", async () => {
	// The reply brings the value and the reward but no word of the team. The client has to take
	// that as the team's end, and the panel for nobody appears.
	handlers.set(5304, () => ({ teamvalue: 159, rewardstr: "6,1,5;" }));
	await has("", { level: 80 });
	const team = { seqId: "7", pointId: "1", value: 159, rewards: "", backAt: 0, isClaimed: false };
	account().exploration.teams = [team];
	await visit(LAYER_ID.FOREIGNEXPLORE);
	await press(screen(), "btn_tzyztx3_2_kelingqu");
	expect(shows(screen(), "panel_nobody")).toBe(true);
});

test("the prize board: without a time nothing counts down, and a task without a state is not reached", async () => {
	handlers.set(4205, () => ({ info: { mapList: [] } }));
	// The task has a total but no state, which must not be read as ready to claim; likewise the
	// reply above has no time, and the label stays empty.
	handlers.set(4204, () => ({ achieveList: [{ totalNum: 1 }] }));
	await visit(LAYER_ID.DICE);
	await press(screen(), "btn_choujiangs_touxiang");
	expect([says(screen(), "lb_choujiangx_daojishi"), shows(host, "btn_claim")]).toEqual(["", false]);
});

test('"More", "Mastery": an answer without a body opens the screen with nothing in it', async () => {
	// A bare success, without any of the fields the screen counts with; the progress must still
	// read as 0 of 3.
	handlers.set(6000, () => OK);
	await visit(LAYER_ID.MAIN, newPlayer("veteran"));
	await press(screen(), "btn_zjm_gengduo");
	await press(host, "btn_zjm_zhenfa");
	expect([isAt(LAYER_ID.MAGIC_STUDY_MAIN), says(screen(), "lb_zfyd5_jindu")]).toEqual([true, "0/3"]);
});

test("the hero pass is on offer to whoever has not bought it", async () => {
	await visit(LAYER_ID.TANK_UPGRADE_REWARDS);
	// Not having bought it is a value that such a reply leaves out, so its absence has to mean
	// that the button is shown.
	expect(shows(screen(), "btn_hdsjsj1_goumai")).toBe(true);
});

test("digging: a rank below 0 is none", async () => {
	handlers.set(4806, () => ({ rank: -1 }));
	await visit(LAYER_ID.MYSTICALTREASURES);
	expect(says(screen(), "lb_smbx1_shujue1")).toBe(STRID.WSB);
});

test("the hegemony: a number of players that is left out is 0", async () => {
	// Only the state is given. The text must begin with a real 0, not with an undefined number.
	handlers.set(5201, () => ({ state: CONTEST_STATE.SIGN_UP }));
	await visit(LAYER_ID.CROSSSERVERHEGEMONY_MAIN);
	expect(says(screen(), "lb_kfzbm_shuoming")).toMatch(/^0 players/);
});
