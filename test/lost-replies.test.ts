/** The server has carried a request out, and the client does not get to hear all of it. */
import { describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { find, Node, type TableView } from "#kit";
import { DataManager } from "#model/data-manager";
import { RoleBaseInfo } from "#model/record/role-base-info";
import { MSG_resume } from "#msg/resume";
import { NET } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { keepAsking } from "#utils/keep-asking";
import { accountOf, FILLED, recordOf } from "../server/accounts";
import { clock, HOUR } from "../server/clock";
import { did } from "../server/deeds";
import {
	account,
	has,
	host,
	loseNext,
	loseNextReply,
	offline,
	player,
	press,
	refuseNext,
	row,
	screen,
	sent,
	settled,
	shownIn,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { frames, tap } from "./support/player";

async function wait(seconds: number): Promise<void> {
	for (let second = 0; second < seconds; second++) {
		frames(0.7);
		await settled();
	}
}

const belongings = ({ ingot, coin, vigor, itemList, tankList, tankChipList, equipList }: RoleBaseInfo): string =>
	JSON.stringify([ingot, coin, vigor, itemList, tankList, tankChipList, equipList]);
function onTheServer(): RoleBaseInfo {
	const record = new RoleBaseInfo();
	record.read(recordOf(account()));
	return record;
}

const inSight = (name: string, root: Node = screen()): Node[] => shownIn(root).filter((node) => node.name === name);
const firstRow = (name: string, root?: Node): Node => (inSight(name, root)[0] as TableView).cellAtIndex(0) as Node;

async function inMall(page: number): Promise<void> {
	mallArgs.CUR_MENU = page;
	await visit(LAYER_ID.MALL);
}
async function onLeadPage(pageId: number, owns: string): Promise<void> {
	Object.assign(account().role.roletank[0] ?? {}, { tankLevel: 40 });
	await has(owns, { coin: 1_000_000 });
	Object.assign(lineupArgs, { pageId, heroIdx: 0 });
	await visit(LAYER_ID.ZHENRONG);
}

interface Deed {
	msgId: number;
	/** Leads to the button, and gives the tap. */
	reach(): Promise<() => Promise<void>>;
	/** What the screen says of the deed. */
	look(): unknown;
}

const DEEDS: Record<string, Deed> = {
	"a free draw": {
		msgId: 1301,
		async reach() {
			await inMall(SHOP_PAGE.ZHAOXIAN);
			await press(screen(), "img_sczx2_shenjiang");
			return () => press(host, "btn_sczxsjzm1_zhaomu");
		},
		look: () => texts(find(screen(), "img_sczx2_shenjiang", Node)),
	},
	"a gift bag": {
		msgId: 2036,
		async reach() {
			await inMall(SHOP_PAGE.GIFTBAG);
			return () => press(row("Traveller's Bundle"), "btn_buy");
		},
		look: () => texts(screen()).includes("Traveller's Bundle"),
	},
	"a break-through": {
		msgId: 2021,
		async reach() {
			await onLeadPage(TANKOPENWINDOW_ID.BREAK, "4,70018,5000;");
			return () => press(screen(), "btn_zrx4tp_tupo1");
		},
		look: () => texts(screen()).filter((words) => words.includes("/")),
	},
	"a kept cultivation": {
		msgId: 2026,
		async reach() {
			await onLeadPage(TANKOPENWINDOW_ID.CULTIVATE, "4,70017,50;");
			vi.spyOn(Math, "random").mockReturnValue(0.99);
			await press(screen(), "btn_zrx5py_peiyang");
			return () => press(screen(), "btn_zrx5py_tihuan");
		},
		look: () => inSight("btn_zrx5py_tihuan").length,
	},
	"a composed hero": {
		msgId: 2073,
		async reach() {
			await has("16,280037,20;");
			await visit(LAYER_ID.TANKLIST);
			await press(screen(), "btn_fragments");
			frames(1);
			return () => press(firstRow("fragments"), "btn_compose");
		},
		look: () => inSight("btn_compose").length,
	},
	"a sale of equipment": {
		msgId: 2092,
		async reach() {
			await has("2,110001,1;");
			await visit(LAYER_ID.EQUIPMENTLIST);
			await press(screen(), "btn_sell");
			frames(1);
			tap(firstRow("choices", host), "cb_zlbwjcs_xuanze");
			return () => press(host, "btn_cs3_chushou");
		},
		look: () => inSight("cb_zlbwjcs_xuanze", host).length,
	},
	"a daily task": {
		msgId: 1902,
		async reach() {
			did(account(), "equipStrengthen", 4);
			host.showTaskMainLayer();
			await wait(1);
			await press(host, "btn_daily");
			await wait(2);
			return () => press(host.taskMainLayer?.taskUI.list.cellAtIndex(0) ?? null, "btn_claim");
		},
		look: () => inSight("btn_claim", host).length,
	},
	"a collected dispatch": {
		msgId: 4605,
		async reach() {
			account().role.roleeventcity = structuredClone(accountOf(FILLED).role.roleeventcity);
			await has("", { waitforinfo: `50002,4,${clock.now() - HOUR};` });
			await visit(LAYER_ID.FUBEN);
			await press(screen(), "btn_gjgj1_gongneng2");
			frames(1);
			return () => press(firstRow("list"), "btn_collect");
		},
		look: () => inSight("btn_collect").length,
	},
};

const MISHAPS: Record<string, (msgId: number) => void> = {
	"the reply is lost": loseNextReply,
	"the refresh is lost": () => loseNext(1101),
	"the refresh is refused": () => refuseNext(1101, 0),
};

describe.each(Object.entries(DEEDS))("%s", (_deed, { msgId, reach, look }) => {
	test.each(Object.entries(MISHAPS))("%s: record and screen catch up, and it is sent once", async (_what, mishap) => {
		const act = await reach();
		const before = look();
		const earlier = sent().length;
		mishap(msgId);
		await act();
		await wait(2);
		expect(
			sent()
				.slice(earlier)
				.filter((id) => id === String(msgId)),
		).toHaveLength(1);
		expect(belongings(player)).toBe(belongings(onTheServer()));
		expect(look()).not.toEqual(before);
	});
});

test("while the line is down the pauses grow; no tap is paid for, and ten seconds after it is back all is well", async () => {
	await inMall(SHOP_PAGE.GIFTBAG);
	const bag = row("Traveller's Bundle");
	const { fetch } = globalThis;
	const reached: number[] = [];
	const line = vi.spyOn(globalThis, "fetch").mockImplementation(async (url, init) => {
		if (init?.body instanceof Uint8Array) reached.push(new DataView(init.body.buffer).getInt32(4));
		if (reached.length === 1) await fetch(url, init);
		throw new Error("lost");
	});
	await press(bag, "btn_buy");
	await wait(20);
	expect(reached.filter((id) => id === 1101)).toHaveLength(5);

	await press(bag, "btn_buy");
	expect([told(), reached.filter((id) => id === 2036)]).toEqual([STRID.ZZCXLJ, [2036]]);
	line.mockRestore();
	await wait(10);
	expect(belongings(player)).toBe(belongings(onTheServer()));
});

test("whoever waits for the end of a request that is held back hears of one end", async () => {
	const ended = vi.fn();
	const buy = (): void => NET.send({ uid: DataManager.uid, goodid: 79101 }, "2036");
	await offline(async () => {
		buy();
		await settled();
		NET.inManner({ ended }, buy);
		await settled();
	});
	expect(ended).toHaveBeenCalledOnce();
});

test("a poll's answer does not uncover a purchase that is under way", async () => {
	const { fetch } = globalThis;
	let arrive = (): void => {};
	vi.spyOn(globalThis, "fetch").mockImplementationOnce(async (...request) => {
		await new Promise<void>((done) => (arrive = done));
		return fetch(...request);
	});
	NET.send({ uid: DataManager.uid, goodid: 79101 }, "2036");
	for (const isQuiet of [true, false])
		SceneManager.UpdateRoleBaseInfo(`${ROLE_FLAG.ROLE}`, undefined, undefined, isQuiet);
	await settled();
	expect(host.connectingLayer.parent).toBe(host);
	arrive();
	await vi.waitFor(() => {
		frames(0.1);
		expect(host.connectingLayer.parent).toBeNull();
	});
});

test("the boss's rest runs down although the first question for it was lost", async () => {
	loseNext(1104);
	SceneManager.showScene(true);
	await wait(6);
	Object.assign(MSG_resume.serverInfo, { battletype: 1, battlecdtime: 60_000 });
	frames(3);
	expect(MSG_resume.serverInfo.battlecdtime).toBeLessThan(59_000);
});

describe("a screen that keeps asking", () => {
	function asker() {
		const [node, heard, gaveUp] = [host.addChild(new Node()), vi.fn(), vi.fn()];
		const ask = keepAsking(node, () => NET.send({ uid: DataManager.uid }, "1901", heard), gaveUp);
		return { node, heard, gaveUp, ask };
	}

	test("tells of the first failure alone, and gives up after the third", async () => {
		const { ask, gaveUp } = asker();
		await offline(async () => {
			ask();
			await wait(1);
			expect([sent().length, told()]).toEqual([1, STRID.WLCW]);
			await wait(2);
			expect([sent().length, told(), gaveUp.mock.calls.length]).toEqual([2, "", 0]);
			await wait(12);
		});
		expect([sent().length, gaveUp.mock.calls.length]).toEqual([3, 1]);
	});

	test("has one request under way at a time, and hears nothing once it has left", async () => {
		const { ask, node, heard } = asker();
		for (let times = 0; times < 3; times++) ask();
		expect(sent()).toHaveLength(1);
		await settled();
		expect(heard).toHaveBeenCalledTimes(2);
		ask();
		node.remove();
		await settled();
		expect(heard).toHaveBeenCalledTimes(2);
	});
});
