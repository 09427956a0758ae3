/** Finding, founding, running and losing a guild. */
import { describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { response6901, response6902 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { EditBox, find, type Node, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage, ArmyGroupType } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { applications, roster } from "#model/guild/members";
import { ports } from "#model/ports";
import { accountOf } from "../server/accounts";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { admit, newMember, placesOf } from "../server/features/guild-record";
import { guildOf, guilds } from "../server/features/guilds";
import { madeUp } from "../server/people";
import { badges, enterBuilding, guildNamed, inGuild, isAt, typeIn } from "./support/guild-life";
import {
	account,
	has,
	host,
	list,
	loseNext,
	loseNextReply,
	player,
	press,
	requestsOf,
	row,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, dotted, frames } from "./support/player";

const COMMAND_CENTRE = 3;
const YES = "btn_tzyzgqxtts_queding";
/**
 * Other players, who speak to the server directly. The player's own screens learn of what they do
 * when his client next asks, and many tests here rely on that delay.
 */
const [rival, third] = [peer("rival"), peer("third")];

const guildRow = (name: string): Node => row(name, "lb_jtjtlb2_mingcheng");
const memberRow = (name: string): Node => row(name, "lb_jtzhb3_mingcheng");
/**
 * Gives the last part of the name of each visible member button: "btn_jtzhb3_chakan" becomes
 * "chakan". Other nodes yield an empty array, which flatMap drops.
 */
const buttonsOf = (root: Node): string[] =>
	shownIn(root).flatMap(({ name }) => /^btn_jtzhb\d_(\w+)/.exec(name)?.[1] ?? []);
const toMembers = (): Promise<void> => enterBuilding("zhihuibu", "btn_jtzhb1_jtchengyuan");

/**
 * Leads to the list of guilds or to the guild's hall, depending on whether the player is a member
 * by then.
 */
async function tapHouse(): Promise<void> {
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_juntuan");
	frames(1.4);
}

/** Scrolls to the list's end and drags it further. */
async function pull(): Promise<void> {
	list().centerRow(list().entries.length);
	touches.began(0, 300, 400);
	// Moves 400 points in ten steps with frames between them, so that the list follows the finger
	// as in a real drag instead of seeing one jump. After the release the reply is awaited, and
	// then a second is given for the list to come to rest.
	for (let step = 1; step <= 10; step++) {
		touches.moved(0, 300, 400 + step * 40);
		frames(0.05);
	}
	touches.ended(0, 300, 800);
	await settled();
	frames(1);
}

describe("without a guild", () => {
	test("the house wears a dot and opens the list, which comes page by page to its end", async () => {
		await visit(LAYER_ID.MAIN);
		expect(dotted(screen())).toContain("btn_juntuan");
		await tapHouse();
		const lengths = [list().entries.length];
		for (let times = 0; times < 4; times++) lengths.push(await pull().then(() => list().entries.length));
		// There are 25 guilds in pages of ten. Each request names the number of rows already
		// there: 0, 10, 20 and 25. The one with 25 brings nothing new, and so the fourth pull
		// sends no request at all.
		expect(lengths).toEqual([10, 20, 25, 25, 25]);
		expect(requestsOf(6902)).toMatchObject([0, 10, 20, 25].map((size) => ({ size })));
		// These two cannot be applied to; each shows a stamp of its own in place of the button.
		for (const [name, stamp] of [
			["Tiger Guard", STRID.YMY],
			["Iron Oath", STRID.SQYM],
		] as const)
			expect([shows(guildRow(name), "btn_jtjtlb2_shenqing"), says(guildRow(name), "lb_jtjtlb2_yimanyuan")]).toEqual([
				false,
				stamp,
			]);
	});

	test("a search finds a part of a name, and the way back leads to all guilds first", async () => {
		await visit(LAYER_ID.ARMYGROUPLIST);
		// Neither an empty search nor one without a match may clear the ten rows that are already
		// shown.
		for (const [words, tip] of [
			["", STRID.LMMBNW],
			["zzz", STRID.SSSB],
		] as const) {
			typeIn(screen(), "tf_jtjtlb3_shuru", words);
			await press(screen(), "btn_jtjtlb3_sousuo");
			expect([told(), list().entries.length]).toEqual([tip, 10]);
		}
		// Upper and lower case do not matter: "guard" finds both names with "Guard" in them.
		typeIn(screen(), "tf_jtjtlb3_shuru", "guard");
		await press(screen(), "btn_jtjtlb3_sousuo");
		expect(list().entries).toMatchObject([{ guidName: "Tiger Guard" }, { guidName: "Old Guard" }]);
		await press(screen(), "btn_jtjtlb1_fanhui");
		expect(list().entries).toHaveLength(10);
		await press(screen(), "btn_jtjtlb1_fanhui");
		expect(isAt(LAYER_ID.MAIN)).toBe(true);
	});

	test("a lone player applies to two guilds, and is a member of one a minute later", async () => {
		await visit(LAYER_ID.ARMYGROUPLIST);
		for (const name of ["Red Sails", "Jade Court"]) await press(guildRow(name), "btn_jtjtlb2_shenqing");
		// The button has changed, but the player is still without a guild; applying and being
		// accepted are separate steps.
		expect([says(guildRow("Red Sails"), "lb_jtjtlb2_shenqing"), guildOf(DataManager.uid)]).toEqual([
			STRID.YSHENQ,
			undefined,
		]);
		// After a minute both applications could be accepted. The first one wins, and Jade Court
		// must not take him as a second guild.
		clock.advance(MINUTE);
		await tapHouse();
		expect(says(screen(), "lb_jtjt1_jtmingcheng")).toBe("Red Sails");
		expect(guildNamed("Jade Court").members.map(({ uid }) => uid)).not.toContain(DataManager.uid);
	});

	test("a guild that is gone leaves the list at a tap, and who was accepted meanwhile comes to his hall", async () => {
		rival("6904", { imagerId: 1, guidName: "Gone" });
		await visit(LAYER_ID.ARMYGROUPLIST);
		typeIn(screen(), "tf_jtjtlb3_shuru", "Gone");
		await press(screen(), "btn_jtjtlb3_sousuo");
		// Rival dissolves the guild while its row is still on the player's screen, so the tap
		// meets a guild that no longer exists.
		rival("6911");
		await press(guildRow("Gone"), "btn_jtjtlb2_shenqing");
		expect([told(), list().entries]).toEqual([STRID.SSSB, []]);

		await press(screen(), "btn_jtjtlb1_fanhui");
		frames(1);
		// Done on the server alone, so the client still believes it has no guild. The refused
		// application has to correct that and open the hall of Red Sails, not of Jade Court, which
		// was tapped.
		admit(guildNamed("Red Sails"), DataManager.uid);
		await press(guildRow("Jade Court"), "btn_jtjtlb2_shenqing");
		expect([told(), says(screen(), "lb_jtjt1_jtmingcheng")]).toEqual([STRID.YJYJT, "Red Sails"]);
	});

	test("founding costs 500 ingots and opens the hall; after a refusal the input stays", async () => {
		rival("6904", { imagerId: 1, guidName: "Taken" });
		await visit(LAYER_ID.ARMYGROUPLIST);
		await press(screen(), "btn_jtjtlb1_chuangjian");
		await press(host, "img_jtzhbcjjt_icon3");
		// Each row is refused for a reason of its own. "TAKEN " counts as the existing "Taken", so
		// case and outer spaces are ignored. The last name is good, but 499 ingots are one too
		// few. After each refusal the text and the ingots must be as before.
		for (const [name, ingot, tip] of [
			["", 600, STRID.LMMBNW],
			["Red Dragons", 600, STRID.JTMTC],
			["TAKEN ", 600, STRID.JTMYCZ],
			["a,b", 600, STRID.JTMZHY],
			["Wolf ", 499, STRID.YBAOBZ],
		] as const) {
			await has("", { ingot });
			typeIn(host, "tf_jtzhbcjjt_shuru", name);
			await press(host, "btn_jtzhbcjjt_baocun");
			expect([told(), find(host, "tf_jtzhbcjjt_shuru", EditBox).text, account().role.roleinfo.ingot]).toEqual([
				tip,
				name,
				ingot,
			]);
		}
		await has("", { ingot: 600 });
		// The box still holds "Wolf " from the last row. It is founded without the space, with the
		// image chosen before all the refusals, and 600 less 500 leaves 100 ingots.
		await press(host, "btn_jtzhbcjjt_baocun");
		expect([says(screen(), "lb_jtjt1_jtmingcheng"), player.guid?.imageId, player.ingot, host.popUps]).toEqual([
			"Wolf",
			3,
			100,
			[],
		]);
	});

	test("a founding whose reply is lost ends in the hall all the same", async () => {
		await visit(LAYER_ID.ARMYGROUPLIST);
		await press(screen(), "btn_jtjtlb1_chuangjian");
		typeIn(host, "tf_jtzhbcjjt_shuru", "Wolves");
		// The server founds the guild and takes the price, but the client does not hear of it.
		// 1850 is one payment of 500; trying again must not cost a second.
		loseNextReply(6904);
		await press(host, "btn_jtzhbcjjt_baocun");
		await caughtUp();
		await settled();
		expect([isAt(LAYER_ID.ARMYGROUP), player.ingot, host.popUps]).toEqual([true, 1850, []]);
	});
});

describe("two players", () => {
	test("the leader accepts, writes a notice and a declaration, hands over, and is expelled", async () => {
		const { id } = await inGuild("me");
		rival("6905", { guidId: id });
		await visit(LAYER_ID.ARMYGROUP);
		expect(badges()).toContain(COMMAND_CENTRE);
		await enterBuilding("zhihuibu");
		expect(dotted(screen())).toEqual(["btn_jtzhb2_shenhesq"]);
		await press(screen(), "btn_jtzhb2_shenhesq");
		await press(host, "btn_jtzhbshsq2_tongyi");
		// Accepting takes the application off the list. With none left the dot goes too, and the
		// new member is counted at once.
		expect([told(), says(host, "lb_jtzhbshsq1_renshu")]).toEqual([STRID.SQTG, "0/10"]);
		await press(host, "btn_jtzhbshsq1_guanbi2");
		expect([dotted(screen()), says(screen(), "lb_jtzhb2_chengyuanshu")]).toEqual([[], "2/20"]);

		await press(screen(), "lb_gonggao_change");
		// The line break becomes a space and the text is cut: of the 70 characters typed, 59
		// remain.
		typeIn(host, "tf_jtzhbnbgg_shuru", "Raid at\nten. ".padEnd(70, "x"));
		await press(host, "btn_jtzhbnbgg_baocun");
		const notice = "Raid at ten. ".padEnd(59, "x");
		expect([says(screen(), "lb_jtzhb2_gonggao"), host.popUps]).toEqual([notice, []]);
		await press(screen(), "lb_xuanyan_change");
		typeIn(host, "tf_jtzhbnbgg_shuru", "Join us.");
		await press(host, "btn_jtzhbnbgg_baocun");
		// The two texts are edited one after the other, and saving the declaration must not wipe
		// the notice. The next check asks as Rival, to see that the server holds both.
		expect(["gonggao", "xuanyan"].map((name) => says(screen(), `lb_jtzhb2_${name}`))).toEqual([notice, "Join us."]);
		expect((rival("6901") as response6901).guid).toMatchObject({ internalNotice: notice, Notice: "Join us." });

		await press(screen(), "btn_jtzhb1_jtchengyuan");
		frames(1);
		// The leader has no button in his own row and may act on Rival. After the handover this
		// turns round: the player can leave, and can merely look at Rival.
		expect([player.rolename, "Rival"].map((name) => buttonsOf(memberRow(name)))).toEqual([[], ["chakan", "gongneng"]]);
		await press(memberRow("Rival"), "btn_jtzhb3_gongneng");
		await press(host, "btn_jtzhb3_2_shanrang");
		expect(texts(host)).toContain("Hand the guild over to Rival?");
		await press(host, YES);
		expect(list().entries).toMatchObject([{ roleName: "Rival" }, { roleName: player.rolename }]);
		expect([player.rolename, "Rival"].map((name) => buttonsOf(memberRow(name)))).toEqual([["tuichu"], ["chakan"]]);

		await press(memberRow(player.rolename), "btn_jtzhb3_tuichu");
		// The player cancels the question, so he is still a member when he looks at the rights he
		// has lost.
		await press(host, "btn_tzyzgqxtts_quxiao");
		await press(screen(), "btn_jtzhb1_jtxinxi");
		expect([shows(screen(), "lb_gonggao_change"), shows(screen(), "btn_jtzhb2_jiesan")]).toEqual([false, false]);

		// Possible because Rival leads now. The spy counts the tips, so that the message must come
		// once, not once for each request that fails.
		rival("6908", { guidUid: DataManager.uid });
		const tips = vi.spyOn(ports, "showTips");
		await press(screen(), "btn_jtzhb1_jtdongtai");
		expect([isAt(LAYER_ID.MAIN), tips.mock.calls, player.guid]).toEqual([true, [[STRID.NYBYCL]], null]);
	});

	// Enough contribution for the purchases, so that the price cannot be what stops them.
	const withContribution = () => has("", { contribution: 50_000 });
	// Each row has two steps: the first brings the player to a place while he is still a member,
	// the second is the act by which his client finds out that he is none.
	test.each<[string, () => Promise<void>, () => Promise<void>]>([
		["in the hall", () => visit(LAYER_ID.MAIN), () => visit(LAYER_ID.ARMYGROUP)],
		["in the ranking", () => visit(LAYER_ID.ARMYGROUP), () => press(screen(), "btn_jtjt3_jtpaihang").then(settled)],
		["at the war's gate", () => visit(LAYER_ID.ARMYGROUP), () => press(screen(), "img_jtjt2_juntuanzhan")],
		["among the uniforms", () => enterBuilding("shangdian"), () => press(screen(), "btn_jtsd1_shizhuang")],
		[
			"with an open notice",
			() => enterBuilding("zhihuibu", "lb_xuanyan_change"),
			() => press(host, "btn_jtzhbnbgg_baocun"),
		],
		[
			"when he buys a reward",
			() => withContribution().then(() => enterBuilding("shangdian", "btn_jtsd1_jiangli")),
			() => press(list().cellAtIndex(0), "btn_buy"),
		],
		[
			"when he buys goods",
			() => withContribution().then(() => enterBuilding("shangdian")),
			() => press(list().cellAtIndex(0), "btn_buy").then(() => press(host, "btn_ok")),
		],
	])("who was expelled learns it %s, and nothing of the guild stays", async (_where, prepare, next) => {
		const guild = await inGuild("me", "rival");
		// Gives the leader's client an application to remember, so that the check for leftovers at
		// the end has something that could be left.
		third("6905", { guidId: guild.id });
		await prepare();
		// Changed in the server's record after the preparation, which the player may have needed
		// the leader's rights for. Rival can then expel him, and the client knows of neither.
		guild.leader = "rival";
		rival("6908", { guidUid: DataManager.uid });
		const tips = vi.spyOn(ports, "showTips");
		await next();
		expect([isAt(LAYER_ID.MAIN), tips.mock.calls, host.popUps]).toEqual([true, [[STRID.NYBYCL]], []]);
		// A new guild must start with empty lists; the former one's applications and members may
		// not show through.
		await inGuild("me");
		expect([applications().applyListSize, roster().groupRoleList]).toEqual([0, []]);
	});

	test("the leader expels a member; one who has gone meanwhile is not taken for the leader's own removal", async () => {
		await inGuild("me", "rival", "third");
		await toMembers();
		// Third leaves while the leader's list still shows him. The server's refusal must be read
		// as "he is gone", which removes his row and leaves the leader in his guild.
		third("6910");
		for (const [name, left] of [
			["Third", 2],
			["Rival", 1],
		] as const) {
			await press(memberRow(name), "btn_jtzhb3_gongneng");
			await press(host, "btn_jtzhb3_2_tichu2");
			expect(texts(host)).toContain(`Remove ${name} from the guild?`);
			await press(host, YES);
			expect(list().entries).toHaveLength(left);
			if (name === "Third") expect(told()).toBe(STRID.LMCYBZ);
		}
		expect(rival("6901")).toBe(CODE.NO_GUILD);
	});

	test("an applicant who went elsewhere, and one for whom there is no room", async () => {
		const guild = await inGuild("me");
		// Applications of players who are gone take nobody's place.
		guild.applications = Array.from({ length: 10 }, (_, i) => ({ uid: `gone ${i}`, time: 0 }));
		expect([third, rival].map((other) => other("6905", { guidId: guild.id }))).toEqual([{}, {}]);
		rival("6904", { imagerId: 1, guidName: "Own" });
		// Fills the guild to its last place. The growing length gives each made-up member another
		// number, so nobody is added twice.
		while (guild.members.length < placesOf(guild))
			guild.members.push(newMember(madeUp(2000 + guild.members.length).uid));
		await enterBuilding("zhihuibu", "btn_jtzhb2_shenhesq");
		// Each tap goes to the first application left. The first applicant has founded his own
		// guild and drops out of the list. The second finds no room and stays in it, until he is
		// turned down; that brings no new tip.
		for (const [button, tip, count] of [
			["tongyi", STRID.YJRQTJ, "1/10"],
			["tongyi", STRID.LMCYYM, "1/10"],
			["jujue", STRID.LMCYYM, "0/10"],
		]) {
			await press(host, `btn_jtzhbshsq2_${button}`);
			expect([told(), says(host, "lb_jtzhbshsq1_renshu")]).toEqual([tip, count]);
		}
		expect(guildOf("third")).toBeUndefined();
	});

	test("applications light no dot for a former leader", async () => {
		const guild = await inGuild("me", "rival");
		third("6905", { guidId: guild.id });
		const hasDot = async (): Promise<boolean> => {
			// Opening the members again lets the client learn who leads. The application itself is
			// still there the second time, so the dot can go out for no other reason than the lost
			// leadership.
			await toMembers();
			return ArmyGroupManage.isMainShowRedDot(ArmyGroupType.ARMYGROUPTYPE_ZHIHUIBU);
		};
		expect(await hasDot()).toBe(true);
		guild.leader = "rival";
		expect(await hasDot()).toBe(false);
	});

	test("a renamed leader stays one, and a member has none of his rights", async () => {
		const guild = await inGuild("me", "rival");
		await has("", { rolename: "Cao Mengde" });
		await visit(LAYER_ID.ARMYGROUP);
		expect([player.guid?.guidHead, player.roleGuid?.position]).toEqual(["Cao Mengde", 1]);
		// caughtUp is set to 0 on both sides of the comparison, because the server may move it on
		// at a request without the guild having changed.
		const before = structuredClone({ ...guild, caughtUp: 0 });
		// These are requests reserved for the leader. Put into a Set, the answers shrink to one
		// entry if all of them are the same refusal.
		const answers = (["6906", "6907", "6908", "6909", "6911", "6913", "6914"] as const).map((id) =>
			rival(id, { guidUid: DataManager.uid, Notice: "Mine" }),
		);
		expect([new Set(answers), { ...guild, caughtUp: 0 }]).toEqual([new Set([CODE.NO_RIGHT]), before]);
	});
});

describe("going", () => {
	test.each([false, true])(
		"leaving says nothing of a removal (reply lost: %s); applying has to wait an hour",
		async (isLost) => {
			await inGuild("rival", "me");
			await toMembers();
			await press(memberRow(player.rolename), "btn_jtzhb3_tuichu");
			// Set after the question has opened and before it is confirmed: the server has let him
			// go, but his client must ask again. The news that he has no guild may then not be
			// taken for an expulsion.
			if (isLost) loseNextReply(6910);
			const tips = vi.spyOn(ports, "showTips");
			await press(host, YES);
			await caughtUp();
			await settled();
			expect([isAt(LAYER_ID.MAIN), player.guid]).toEqual([true, null]);
			expect(tips.mock.calls.flat()).not.toContain(STRID.NYBYCL);

			await tapHouse();
			// The countdown starts at a full hour. An application is refused until that hour has
			// passed and goes through after it.
			expect(says(screen(), "lb_jtjtlb3_shijian")).toMatch(/ 01:00:00$/);
			await press(guildRow("Red Sails"), "btn_jtjtlb2_shenqing");
			expect(told()).toBe(STRID.SQLMSJ);
			clock.advance(HOUR);
			await press(guildRow("Red Sails"), "btn_jtjtlb2_shenqing");
			expect(says(guildRow("Red Sails"), "lb_jtjtlb2_shenqing")).toBe(STRID.YSHENQ);
		},
	);

	test("a guild is dissolved only by its last member", async () => {
		const guild = await inGuild("me", "rival");
		// Nobody can see or expel who is gone.
		guild.members.push(newMember("who has gone"));
		await enterBuilding("zhihuibu", "btn_jtzhb2_jiesan");
		// Rival still stands in the way, while the member who no longer exists does not count. The
		// question stays open after the refusal, so the same button is pressed again once Rival
		// has left.
		await press(host, YES);
		expect(told()).toBe(STRID.LMHYQT);
		rival("6910");
		await press(host, YES);
		expect([isAt(LAYER_ID.ARMYGROUPLIST), host.popUps, player.guid]).toEqual([true, [], null]);
		// Asked from the 20th row on, the list has five more: the 25 other guilds without the
		// dissolved one.
		expect((rival("6902", { size: 20 }) as response6902).guidList).toHaveLength(5);
	});

	test("an absent leader is impeached from VIP 5 on, and the news tell of it", async () => {
		const guild = guildNamed("Bamboo Seven");
		admit(guild, account().uid);
		await visit(LAYER_ID.ARMYGROUP);
		const former = player.guid?.guidHead;
		await press(screen(), "btn_jtjt1_tanhe");
		await press(host, YES);
		// The client stops the attempt itself and sends nothing; asked directly, the server
		// refuses too. The question stays open, and the next tap confirms it with the VIP level
		// raised.
		expect([told(), sent(), peer(DataManager.uid)("6912")]).toEqual([STRID.HYDJBT, [], CODE.VIP_TOO_LOW]);
		await has("", { vipLevel: 5 });
		await press(host, YES);
		expect([told(), player.ingot, player.roleGuid?.position]).toEqual([STRID.THCG, 1850, 1]);
		expect([shows(screen(), "btn_jtjt1_tanhe"), host.popUps]).toEqual([false, []]);
		await enterBuilding("zhihuibu", "btn_jtzhb1_jtdongtai");
		expect(texts(list()).join("")).toContain(`${STRID.YJTZ}${former}${STRID.BTH}${player.rolename}`);
	});

	test("a player counts as absent after seven days", async () => {
		await inGuild("me", "rival");
		// With a sufficient VIP level, the time of absence alone decides.
		accountOf("rival").role.roleinfo.vipLevel = 5;
		// One hour short of seven days is refused; two hours later, at seven days and one hour, it
		// succeeds and Rival leads.
		clock.advance(7 * DAY - HOUR);
		expect(rival("6912")).toBe(CODE.NO_RIGHT);
		clock.advance(2 * HOUR);
		expect([rival("6912"), guildOf("rival")?.leader]).toEqual([{}, "rival"]);
	});
});

test("the hall's notice goes by itself, and comes back at one tap or two", async () => {
	await inGuild("me");
	await visit(LAYER_ID.ARMYGROUP);
	frames(5);
	expect(shows(screen(), "img_jtjt3_gonggao")).toBe(false);
	// The second tap comes right after the first and must not hide the notice again.
	await press(screen(), "btn_jtjt3_gonggao", "btn_jtjt3_gonggao");
	frames(1);
	expect(shows(screen(), "img_jtjt3_gonggao")).toBe(true);
});

test("the ranking tells the guild's place, and shows no rows of the other tab when a request fails", async () => {
	// Runs before the player's guild is founded, so that guild is not among them and its chapter 2
	// puts it ahead of all the others.
	for (const rival of guilds()) rival.chapterId = 1;
	(await inGuild("me")).chapterId = 2;
	await visit(LAYER_ID.ARMYGROUP);
	await press(screen(), "btn_jtjt3_jtpaihang");
	await settled();
	expect([says(host, "lb_jtjtph1_paihang"), texts(host).includes("Tiger Guard")]).toEqual(["26", true]);
	// The other tab's request is lost at first. Meanwhile the rows of the first tab must be gone,
	// as they would pass for the new ranking. Two seconds later the answer is there, and the guild
	// that was 26th in one ranking is first in the other.
	loseNext(2067);
	await press(host, "btn_jtjtph1_fubenpaihang");
	expect(texts(host)).not.toContain("Tiger Guard");
	frames(2);
	await settled();
	expect(says(host, "lb_jtjtph1_paihang")).toBe("1");
});
