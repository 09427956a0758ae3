/** The second of two quick taps, which finds the answer there already, pays for nothing that stands there by then. */
import { expect, test } from "vitest";
import { ITEM_IDS } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { director, type Node, touches } from "#kit";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { BOX_ID } from "#model/digging/digs";
import { requests } from "#shot/requests";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { arena } from "../server/features/arena";
import { daysLater } from "./support/events";
import { inGuild } from "./support/guild-life";
import {
	account,
	has,
	host,
	list,
	loseNext,
	loseNextReply,
	press,
	refuseNext,
	rowAt,
	screen,
	sent,
	shownIn,
	shows,
	texts,
	visit,
} from "./support/newcomer";
import { caughtUp, frames } from "./support/player";

/** The server answers before any time has passed. */
async function answeredAtOnce(): Promise<void> {
	// A waiting request sets the count back to 0, so the loop ends after two further rounds in
	// which nothing waits. With nothing waiting from the start it runs three rounds.
	for (let quiet = 0; quiet < 3; quiet++) {
		if (requests.waiting > 0) quiet = 0;
		// The real timer gives promises and callbacks their turn; the step of 0 then lets the
		// director act on them without any game time going by.
		await new Promise((done) => setTimeout(done, 1));
		director.step(0);
	}
}

/** Taps where the button stands now, whatever stands there later, and waits for a fifth of a second. */
function finger(root: Node, button: string): () => Promise<void> {
	// The rectangle is read once, here, and the returned function keeps its numbers instead of the
	// node: later taps land on the same spot, even when a result or another button covers it. The
	// button has to be shown when finger() is called, since a name that isn't found makes this
	// line throw.
	const { x, y, width, height } = (shownIn(root).find(({ name }) => name === button) as Node).worldRect;
	return async () => {
		touches.began(0, x + width / 2, y + height / 2);
		touches.ended(0, x + width / 2, y + height / 2);
		// 0.05 + 0.15 = 0.2 seconds for a tap. Answers are let in after both parts, so they can
		// change the page before the next tap falls.
		for (const time of [0.05, 0.15]) {
			frames(time);
			await answeredAtOnce();
		}
	};
}

// ---- the ways there

const shown =
	(id: number, tab = "") =>
	async (): Promise<Node> => {
		// Nothing of this happens until the returned function is called inside a test. So the
		// tables below can hold these ways without walking them.
		await has("7,0,90000;10,0,9000;39,0,900;", { level: 80, vipLevel: 12 });
		await visit(id);
		if (tab) await press(screen(), tab);
		frames(1);
		return screen();
	};
const digging = async (): Promise<Node> => {
	await has("", { pitCount: 5, boxId: BOX_ID.GOLD });
	return shown(LAYER_ID.MYSTICALTREASURES)();
};
const gifts = (): Promise<Node> => {
	mallArgs.CUR_MENU = SHOP_PAGE.GIFTBAG;
	return shown(LAYER_ID.MALL)();
};
const hub = (activity: number, tab?: string) => (): Promise<Node> => {
	// Set when the way is walked, not when the table is built: the value is shared, and the last
	// hub of the table would otherwise decide for the others too.
	ActivityManage.openActivity = activity;
	return shown(LAYER_ID.ACTIVITY, tab)();
};
const flashSale = async (): Promise<Node> => {
	await daysLater(5);
	await shown(LAYER_ID.MAIN, "btn_zjm_qianggou")();
	// finger() searches below the node it is given, so handing over the first row keeps it from
	// finding a button elsewhere on the page.
	return rowAt(0);
};
const truce = async (): Promise<Node> => {
	await shown(LAYER_ID.SNATCHTREASURE)();
	// The window is asked of the host, not of the screen, so the host is what finger() has to
	// search.
	host.showWarFreeUseItemLayer(ITEM_IDS.WARFREESMALL);
	frames(1);
	return host;
};
const uniforms = async (): Promise<Node> => {
	(await inGuild("me")).level = 5;
	return shown(LAYER_ID.ARMYGROUP_SHOP, "btn_jtsd1_shizhuang")();
};
const series = async (): Promise<Node> => {
	arena.swap(account(), 2000);
	await shown(LAYER_ID.JUNBEIJINGSAI)();
	await press(rowAt(list().entries.length - 1), "btn_series");
	return host;
};

/** `next`: the deed that stands there afterwards, if it is another one. */
type Place = [what: string, reach: () => Promise<Node>, button: string, deed: number, next?: number];

// biome-ignore format: a table
const PURCHASES: Place[] = [
	["a VIP gift", gifts, "btn_buy", 2036],
	["a weekly pack", hub(ActivityType.ACTIVITY_VIPLIBAO, "btn_tab2"), "btn_claim", 3008],
	["the half-price sale", hub(ActivityType.ACTIVITY_BANJIAXIANGOU), "btn_claim", 3010],
	["the member shop", shown(LAYER_ID.VIPSHOP, "btn_page2"), "btn_exchange", 5313],
	["the flash sale", flashSale, "btn_hdxstg3_goumai", 3042],
	["the uniforms of the guild", uniforms, "btn_buy", 2054],
	["a truce", truce, "btn_gmdj_goumai", 2033],
];
// biome-ignore format: a table
const OTHERS: Place[] = [
	["opening a chest, then collecting twice", digging, "btn_smbx2ts3_kaiqi", 4802, 4803],
	["a series of fights", series, "btn_tzjxldyjtz1_tiaozhan", 1404],
	["the free draw of the day's camp", shown(LAYER_ID.ZHAOXIAN_JIANGXING), "btn_sczxqxjx3_zhanxing1ci", 1301],
	["the free draw of the fortune bowl", hub(ActivityType.ACTIVITY_ZHAOCAI), "btn_hdzcjb_zhaocai", 3006],
];

/**
 * Order and repeats are kept, so a second payment shows as a second number, while the requests
 * that merely refresh a page drop out.
 */
const sentOf = (...ids: number[]): number[] =>
	sent()
		.map(Number)
		.filter((id) => ids.includes(id));

test.each([...PURCHASES, ...OTHERS])(
	"%s: whoever goes on tapping pays once, a later tap counts",
	async (_, reach, button, deed, next = deed) => {
		const tap = finger(await reach(), button);
		// Six taps of 0.2 seconds take 1.2 seconds, and the answer to the first has arrived long
		// before the last.
		for (let i = 0; i < 6; i++) await tap();
		expect(sentOf(deed, next)).toEqual([deed]);
		frames(2);
		await tap();
		// For a VIP gift this is [2036, 2036]. For the chest it is [4802, 4803], because the same
		// spot then holds the button that collects.
		expect(sentOf(deed, next)).toEqual([deed, next]);
	},
);

test.each(PURCHASES)(
	"%s: after a refusal the next tap counts; when no answer has come, a later one",
	async (_, reach, button, deed) => {
		const tap = finger(await reach(), button);
		// The refusal, and below it the loss, concern the next request of this kind, so both are
		// arranged right before the tap they are meant for.
		refuseNext(deed, 5);
		await tap();
		loseNext(deed);
		await tap();
		await caughtUp();
		await tap();
		expect(sentOf(deed)).toEqual([deed, deed]);
	},
);

test("an opening whose reply is lost: whoever goes on tapping collects nothing twice", async () => {
	const tap = finger(await digging(), "btn_smbx2ts3_kaiqi");
	// Here the reply is lost and not the request: the chest is open on the server, and the page
	// has to find that out by itself.
	loseNextReply(4802);
	for (let i = 0; i < 6; i++) await tap();
	expect([sentOf(4802, 4803), shows(screen(), "btn_smbx2ts4_shuangbei")]).toEqual([[4802], true]);
});

test("whoever goes on tapping for ten of the day's camp closes their results, and pays for no others", async () => {
	const tap = finger(await shown(LAYER_ID.ZHAOXIAN_JIANGXING)(), "btn_sczxqxjx3_zhanxing10ci");
	// Ten taps take two seconds. No text left on the host means that one of them has closed the
	// window of results.
	for (let i = 0; i < 10; i++) await tap();
	expect([sentOf(1301), texts(host)]).toEqual([[1301], []]);
	frames(2);
	await tap();
	expect(sentOf(1301)).toEqual([1301, 1301]);
});
