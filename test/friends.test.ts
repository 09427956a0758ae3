/*
 * Plays friendship from both sides: the player presses buttons on the screens, while peers send
 * numbered requests straight to the server, and the tests check that both see the same. The shared
 * state is each account's circle of friends, applicants and gifts, which some tests fill by hand
 * to reach a limit such as thirty friends. Request 2202 applies for friendship, by uid or, with
 * type 1, by name; 2203 answers it, accepting with type 0 and refusing with type 1.
 */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { Replies } from "#cfg/messages.gen";
import { STRID, STRS } from "#cfg/texts";
import { Button, EditBox, find, type Node, type TableView } from "#kit";
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import { SceneManager } from "#ui/framework/scene-manager";
import { RowList } from "#ui/widgets/row-list";
import { accountOf, useStore } from "../server/accounts";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { madeUp } from "../server/people";
import { registry } from "../server/registry";
import { Store } from "../server/store";
import {
	account,
	has,
	host,
	list,
	loseNextReply,
	newPlayer,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { circleSeenBy, peer } from "./support/peer";
import { caughtUp, frames } from "./support/player";

const [GIFTS, BLOCKED, REQUESTS] = ["btn_haoyou1_lingjingli", "btn_haoyou1_heimingdan", "btn_haoyou1_shenqing"];
const rival = peer("rival");
/**
 * The made-up people are numbered from 1, so `some(29)` holds `madeUp(1)` but not `madeUp(99)`, on
 * which later tests rely.
 */
const some = (count: number): string[] => Array.from({ length: count }, (_, i) => madeUp(i + 1).uid);
const names = (): string[] => (list().entries as RoleFriendInfo[]).map(({ name }) => name);
const top = (rows: TableView = list()): Node => rows.cellAtIndex(0) as Node;
const isOn = (root: Node | null, name: string): boolean => find(root as Node, name, Button).enabled;

/**
 * The order matters: the rival's application has to lie with the account before it can be
 * accepted.
 */
function befriendRival(): void {
	rival("2202", { friendsStr: account().uid });
	peer(account().uid)("2203", { friendUid: "rival", type: 0 });
}

async function addByName(name: string): Promise<void> {
	await press(screen(), "btn_haoyou3_tianjiahy");
	find(screen(), "tf_hytjhy_shuru", EditBox).type(name);
	await press(screen(), "btn_hytjhy_tianjia");
}

// `leaveTime` is the time that has passed, not a moment, and 0 means online. Units are rounded
// down: one second short of an hour still reads 59 min.
test.each([
	[0, "Online"],
	[500, "Offline 0 min"],
	[HOUR - 1000, "Offline 59 min"],
	[HOUR, "Offline 1 h"],
	[DAY - 1000, "Offline 23 h"],
	[DAY, "Offline 1 d"],
])("%i ms after he left a player is %s", (leaveTime, words) => {
	const read = new RoleFriendInfo().read({ leaveTime, Receive: 1 });
	expect([read.getLeaveStr(), read.guidName, read.canGetVirgo]).toEqual([words, STRID.WJT, 0]);
});

test("a lone player is offered people; those he asks accept, and give vigor every morning", async () => {
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_gengduo");
	await press(host, "btn_zjm_haoyou");
	expect([says(screen(), "lb_haoyou3_shuliang"), isOn(screen(), "btn_haoyou3_yjzhengsuo")]).toEqual(["0/30", false]);
	await press(screen(), "lb_haoyou1_dianji");
	const rows = find(host, "list", RowList) as RowList<RoleFriendInfo>;
	const away = rows.entries.map(({ lastLog }) => lastLog);
	// `sort` works in place, so it gets a copy; otherwise the list would be compared with itself.
	expect(away).toEqual([...away].sort((one, other) => one - other));

	// A refusal must leave the button usable, so the same row can be pressed again; only the
	// request that succeeds greys it.
	refuseNext(2202, 23);
	await press(top(rows), "btn_hytjhy2_jiaweihy");
	expect([told(), isOn(top(rows), "btn_hytjhy2_jiaweihy")]).toEqual([STRS["220223"], true]);
	await press(top(rows), "btn_hytjhy2_jiaweihy");
	expect(told()).toBe(STRID.HYQQYF);
	// Scrolling to row 7 and back makes the list fill its cells again. The grey button must still
	// belong to the person who was asked, and to none of the two below.
	for (const index of [7, 0]) rows.centerRow(index);
	expect(rows.cells.map((cell) => isOn(cell, "btn_hytjhy2_jiaweihy")).slice(0, 3)).toEqual([false, true, true]);

	await press(host, "btn_hytjhy1_guanbi");
	await press(screen(), "btn_haoyou1_fanhui");
	clock.advance(DAY);
	await visit(LAYER_ID.FRIENDS);
	await press(screen(), GIFTS);
	expect(names()).toEqual([rows.entries[0]?.name]);
});

test("a refresh of the recommendations counts down from 10, in the pop-up that replaces the old one", async () => {
	await visit(LAYER_ID.FRIENDS);
	await press(screen(), "btn_haoyou3_tuijianhy");
	const now = Date.now();
	// Registered before the clock is faked, so that real time returns even if an expectation
	// fails.
	onTestFinished(() => void vi.useRealTimers());
	const after = (seconds: number): unknown[] => {
		vi.setSystemTime(now + seconds * 1000);
		frames(0.1);
		return [says(host, "lb_hytjhy1_shijian"), isOn(host, "btn_hytjhy1_shuaxin")];
	};
	expect(after(0)).toEqual(["", true]);
	await press(host, "btn_hytjhy1_shuaxin");
	// One request came from opening the pop-up and one from the refresh. The single pop-up shows
	// that the new one took the old one's place.
	expect([sent(), host.popUps.length]).toEqual([["1506", "1506"], 1]);
	// The rest is rounded up: at 9.5 seconds half a second remains, which reads as 1, and the
	// button wakes at exactly 10.
	expect([0, 9.5, 10].map(after)).toEqual([
		["Ready in 10 s", false],
		["Ready in 1 s", false],
		["", true],
	]);
	await press(host, "btn_hytjhy1_shuaxin");
	// This refresh was pressed at second 10 and would end at 20. With the clock set back to -3600
	// the wait would be 3620 seconds, so the countdown has to give way instead.
	expect([10, -3600].map(after), "the phone's clock is set back").toEqual([
		["Ready in 10 s", false],
		["", true],
	]);
});

// The first two rows send nothing, as the client stops an empty name and a full list itself. "red
// hare " gets another answer than an unknown name, so capitals and the space at the end don't
// matter.
test.each<[string, number, string, string[]]>([
	["", 0, STRID.QSRWJI, []],
	["Red Hare", 30, STRID.HYSLYD, []],
	["Nobody at all", 0, STRS["22020-1"], ["2202"]],
	["red hare ", 29, STRS["220250"], ["2202"]],
	["Myself", 0, STRS["220200"], ["2202"]],
])('adding "%s" with %i friends: %s', async (name, friends, tip, requests) => {
	await has("", { rolename: "Myself" });
	account().circle.friends = some(friends);
	await visit(LAYER_ID.FRIENDS);
	await addByName(name);
	// "Cancel" on the screen tells that the dialog is still open, which only the empty name may
	// cause.
	expect([told(), sent(), texts(screen()).includes("Cancel")]).toEqual([tip, requests, name === ""]);
});

test.each([
	["btn_haoyou2_tongyi", true],
	["btn_haoyou2_jujue", false],
])("an application is answered with %s, and both lists agree", async (button, isAccepted) => {
	rival("2202", { type: 1, friendsStr: player.rolename });
	await visit(LAYER_ID.FRIENDS);
	await press(screen(), REQUESTS);
	expect(texts(top())).toEqual(expect.arrayContaining(["Rival", STRID.DQZX]));
	await press(top(), button);
	expect(names()).toEqual([]);
	await press(screen(), "btn_haoyou1_haoyou");
	expect([names(), circleSeenBy("rival").friends]).toEqual(isAccepted ? [["Rival"], [player.rolename]] : [[], []]);
});

// All three start with the recommendations open, so the way by name has to close them first.
test.each<[string, () => Promise<void>]>([
	["by name", () => press(host, "btn_hytjhy1_guanbi").then(() => addByName("Rival"))],
	["from the recommendations", () => press(host, "btn_hytjhy2_jiaweihy")],
	["by a face", () => press(host, "img_hytjhy2_icon").then(() => press(host, "btn_hywjxx_shanchuhy"))],
])("two who ask each other, %s, are friends, and the open screen says so", async (_, ask) => {
	rival("1506");
	await visit(LAYER_ID.FRIENDS);
	await press(screen(), "btn_haoyou3_tuijianhy");
	// The rival applies only after the page was loaded, so the screen doesn't know of it. The
	// player's own request must make them friends at once, without a 2203.
	rival("2202", { friendsStr: account().uid });
	await ask();
	expect(says(screen(), "lb_haoyou3_shuliang")).toBe("1/30");
});

test("a player is recommended as long as he has room for another friend", () => {
	const isOffered = [29, 30].map((count) => {
		account().circle.friends = some(count);
		const { pushfriends = [] } = rival("1506") as Replies["1506"];
		return pushfriends.some(({ friendUid }) => friendUid === account().uid);
	});
	expect(isOffered).toEqual([true, false]);
});

test("as many requests wait as there may be friends, and those of players who are gone take nobody's place", () => {
	const { circle } = account();
	circle.applicants = [...some(29), "who has gone"];
	// Every call makes a new player, so the second answer, 23, comes from the full list and not
	// from a repeated request.
	const ask = (): unknown => peer(newPlayer("beginner").uid)("2202", { friendsStr: account().uid });
	const isOffered = (): boolean =>
		(rival("1506") as Replies["1506"]).pushfriends?.some(({ friendUid }) => friendUid === account().uid) ?? false;
	// Thirty entries are stored, but one belongs to nobody, so 29 count. The first applicant takes
	// the last place and the second is turned away.
	expect([ask(), ask(), isOffered()]).toEqual([1, 23, false]);
	peer(account().uid)("2203", { friendUid: madeUp(1).uid, type: 1 });
	// The refusal freed a place, which the new applicant takes. The length is 30 only because the
	// entry of the one who is gone was dropped: 28 made-up people and two applicants.
	expect([isOffered(), ask(), circle.applicants.length]).toEqual([true, 1, 30]);
});

test("a friend who has gone, whom nobody can see or remove, makes room for another", () => {
	const { circle } = account();
	circle.friends = [...some(29), "who has gone"];
	const [asked, own] = [rival("2202", { friendsStr: account().uid }), peer(account().uid)];
	// The rival fits in beside 29 living friends, and the length stays 30 because he replaces the
	// entry of the one who is gone.
	expect([asked, own("2203", { friendUid: "rival", type: 0 }), circle.friends.length]).toEqual([1, 1, 30]);
	expect([own("2202", { friendsStr: madeUp(99).uid }), circle.friends.includes("rival")]).toEqual([14, true]);
});

test("friendships and applications outlast a restart", () => {
	const folder = mkdtempSync(join(tmpdir(), "friends-"));
	onTestFinished(() => rmSync(folder, { recursive: true }));
	const store = new Store(folder);
	useStore(store);
	for (const uid of ["rival", "ann", "bo", "cy"].map((name) => accountOf(name).uid))
		registry().players.push({ uid, login: 0, serverId: "1", name: uid });
	for (const uid of ["ann", "bo"]) peer(uid)("2202", { friendsStr: "rival" });
	for (const friendUid of ["ann", "bo"]) rival("2203", { friendUid, type: 0 });
	store.save();
	// He has asked for nothing since: only what changes his account tells that it is to be saved.
	peer("cy")("2202", { type: 1, friendsStr: "Rival" });
	store.save();
	// A second store on the same folder has nothing of the first one's memory, so what is seen
	// from here on was read from the disk.
	const second = new Store(folder);
	useStore(second);
	clock.advance(10 * MINUTE);
	expect(circleSeenBy("ann").friends).toEqual(["Rival"]);
	expect(circleSeenBy("rival")).toEqual({ friends: ["Bo", "Ann"], applicants: ["Cy"] });
	second.save();
	// A store without a folder takes over, so that nothing later is written into the one that is
	// about to be removed.
	useStore(new Store());
});

test("those who are online stand at the top", async () => {
	befriendRival();
	// The hours pass between the two friendships: the rival was last active before them, Ann
	// after.
	clock.advance(2 * HOUR);
	peer("ann")("2202", { friendsStr: account().uid });
	peer(account().uid)("2203", { friendUid: "ann", type: 0 });
	await visit(LAYER_ID.FRIENDS);
	expect(list().cells.map((cell) => says(cell, "lb_haoyou2_zhuangtai"))).toEqual([STRID.DQZX, "Offline 2 h"]);
});

test("vigor is given to one or to all, once a day", async () => {
	befriendRival();
	account().circle.friends.push(...some(2));
	await visit(LAYER_ID.FRIENDS);
	const { uid, serverId } = list().entries[0] as RoleFriendInfo;
	await press(top(), "btn_haoyou2_zsjingli");
	expect(requestsOf(2206)).toMatchObject([{ handselUid: uid, handselServerid: serverId }]);
	expect(list().cells.map((cell) => shows(cell, "lb_haoyou2_yilingqu"))).toEqual([true, false, false]);
	await press(screen(), "btn_haoyou3_yjzhengsuo");
	expect([told(), isOn(screen(), "btn_haoyou3_yjzhengsuo")]).toEqual([STRID.ZSCG, false]);
	const collect = () => rival("2207", { receiveUid: account().uid });
	// The rival collects one gift. A second gift on the same day is refused with 0, so his next
	// attempt finds nothing either.
	expect([collect(), peer(account().uid)("2206", { handselUid: "rival" }), collect()]).toEqual([1, 0, 0]);
});

test("a gift to one who is no friend any more is not marked: the list is asked for again", async () => {
	befriendRival();
	await visit(LAYER_ID.FRIENDS);
	rival("2209", { FriendsUid: account().uid });
	// The entry is held before the press, because the list is replaced afterwards and the old
	// object must be shown to have stayed unmarked.
	const [friend] = list().entries as RoleFriendInfo[];
	await press(top(), "btn_haoyou2_zsjingli");
	expect([told(), friend?.isSendVigor, names()]).toEqual([STRID.DFHYYT, false, []]);
});

test("collected vigor rises by what the tip says, up to the day's limit", async () => {
	await has("", { vigor: 5 });
	// Twenty gifts lie ready, but only 15 may be collected in a day. One and then 14 raise the
	// vigor from 5 to 20 and leave five gifts.
	Object.assign(account().circle, { friends: some(20), gifts: some(20) });
	await visit(LAYER_ID.FRIENDS);
	await press(screen(), GIFTS);
	await press(top(), "btn_haoyou2_lqjingli");
	expect([told(), player.vigor, says(screen(), "lb_haoyou3_cishu")]).toEqual(["You gained 1 vigor.", 6, "14"]);
	await press(screen(), "btn_haoyou3_yjlingqu");
	expect([told(), names().length, isOn(screen(), "btn_haoyou3_yjlingqu")]).toEqual(["You gained 14 vigor.", 5, false]);
	expect(texts(SceneManager.gameLayer?.topInfo)).toContain("20");
	await press(top(), "btn_haoyou2_lqjingli");
	// Still one 2207, the single gift from before: the press over the limit is stopped by the
	// client.
	expect([told(), requestsOf(2207).length]).toEqual([STRID.JLLQCS, 1]);
});

test("with full vigor gifts are collected one by one only; a lost reply leaves no gift that is gone", async () => {
	// At 30 collecting all is refused without a request, while a single gift may still lift the
	// vigor to 31.
	await has("", { vigor: 30 });
	Object.assign(account().circle, { friends: some(2), gifts: some(2) });
	await visit(LAYER_ID.FRIENDS);
	await press(screen(), GIFTS, "btn_haoyou3_yjlingqu");
	expect([told(), sent()]).toEqual([STRID.JLYM, []]);
	// The server hands out the gift though its reply is lost, so after catching up one of the two
	// must be gone from the list.
	loseNextReply(2207);
	await press(top(), "btn_haoyou2_lqjingli");
	await caughtUp();
	await settled();
	expect([player.vigor, names().length]).toEqual([31, 1]);
});

test("a head leads to lineup, chat, removal and blacklist", async () => {
	const choose = async (button: string): Promise<void> => {
		await press(top(), "img_haoyou2_icon");
		await press(host, button);
	};
	befriendRival();
	await visit(LAYER_ID.FRIENDS);
	await choose("btn_hywjxx_chanzhenrong");
	expect([host.popUps, requestsOf(1106)]).toMatchObject([{ length: 1 }, [{ viewuid: "rival" }]]);
	host.removeAllLayers();
	await choose("btn_hywjxx_siliao");
	expect(says(host, "lb_liaotian01_biaoti")).toBe("Rival");
	host.removeAllLayers();
	await choose("btn_hywjxx_shanchuhy");
	expect([names(), accountOf("rival").circle.friends]).toEqual([[], []]);

	befriendRival();
	// The new friendship was made behind the open page, so the page is left and entered again to
	// load it.
	await visit(LAYER_ID.MAIN);
	await visit(LAYER_ID.FRIENDS);
	await choose("btn_hywjxx_lahei");
	// Blocking ends the friendship and also turns the rival's new application away with 23; after
	// the unblocking below, the same request gets 1.
	expect([names(), rival("2202", { friendsStr: account().uid })]).toEqual([[], 23]);
	await press(screen(), BLOCKED);
	await press(top(), "img_haoyou2_icon");
	expect([says(host, "lb_hywjxx_shanchuhy"), isOn(host, "btn_hywjxx_lahei")]).toEqual([STRID.TJHY, false]);
	await press(host, "btn_hywjxx_guanbi");
	await press(top(), "btn_haoyou2_jichu");
	expect([names(), rival("2202", { friendsStr: account().uid })]).toEqual([[], 1]);
});

const APPLICATION = { type: 0, friendsStr: "someone", friendsServerId: "3" };
// Success differs by request: 1 is the good answer to 2202, whereas 0 means that 2201 failed. A
// code without a text of its own, such as 89, is shown as a number.
test.each([
	["btn_hywjxx_shanchuhy", 2202, 1, STRID.TJHYCG, APPLICATION],
	["btn_hywjxx_shanchuhy", 2202, 50, STRID.DFYJSN, APPLICATION],
	["btn_hywjxx_shanchuhy", 2202, 89, "The request failed (89).", APPLICATION],
	["btn_hywjxx_lahei", 2201, 0, "The player could not be blocked.", { blackUid: "someone" }],
])("the pop-up that stands alone tells the answer to %s: %i, %i", async (button, id, code, tip, request) => {
	// No friends page lies behind the pop-up, and "someone" is no friend, so the button that
	// removes a friend elsewhere sends an application here.
	host.showFriendInfoLayer(RoleFriendInfo.of({ uid: "someone", serverId: "3" }));
	await settled();
	refuseNext(id, code);
	await press(host, button);
	expect([told(), requestsOf(id)]).toMatchObject([tip, [request]]);
});
