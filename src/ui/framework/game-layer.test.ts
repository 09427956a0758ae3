/*
 * Drives the frame of the game scene as a player would, with taps on tabs, jumps to screens and
 * changes of the player's record, then reads what the two bars show. `beforeEach` shows a scene
 * and steps the director before it takes the frame from `SceneManager`. The player's record,
 * `mallArgs` and the last marked tab live outside the frame, so they carry over from one test to
 * the next.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { director, find, Picture, rgb, Text, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { GameLayer } from "./game-layer";
import { SceneManager } from "./scene-manager";
import { UI_TopInfoPanel } from "./top-info-panel";

let game: GameLayer;
beforeEach(() => {
	SceneManager.showScene();
	director.step(1);
	game = SceneManager.gameLayer as GameLayer;
});

describe("the tab bar", () => {
	const { ZhuDi, ShangCheng } = GameLayer.BTN_TYPE;
	const tap = ({ worldRect: { x, y, width, height } }: Widget): void => touches.tap(x + width / 2, y + height / 2);

	test("a tab opens its screen where it always begins", () => {
		// Starts from another page, so only the tab's own `begin` can bring the mall back to its
		// first one.
		mallArgs.CUR_MENU = SHOP_PAGE.GIFTBAG;
		tap(game.btn_xnr_shangcheng);
		expect([SceneManager.getCurLayerId(), game.curBtnIndex, mallArgs.CUR_MENU]).toEqual([
			LAYER_ID.MALL,
			ShangCheng,
			SHOP_PAGE.ZHAOXIAN,
		]);
	});

	test("a screen without a tab leaves the marker where the player came from, after a fight, too", () => {
		tap(game.btn_xnr_zhudi);
		expect(game.curBtnIndex).toBe(ZhuDi);
		// This screen has no tab: `curBtnIndex` falls to -1 and the marker stays. The scene shown
		// next has a new frame, which takes its mark from the static `lastPlace`, so `game` must
		// be fetched again.
		SceneManager.showLayer(LAYER_ID.PACKAGE);
		SceneManager.showScene(true);
		director.step(1);
		game = SceneManager.gameLayer as GameLayer;
		const marker = find(game.tabMenu, "img_xnr_xuanzhong", Picture);
		expect([game.curBtnIndex, marker.visible, marker.position]).toEqual([-1, true, game.btn_xnr_zhudi.position]);
		// At -1 no tab counts as open, so even the marked one leads to its screen.
		tap(game.btn_xnr_zhudi);
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.MAIN);
	});
});

describe("the resource bar", () => {
	const { TYPE } = UI_TopInfoPanel;
	const COUNTERS = ["dengji", "mingcheng", "vip", "zhanli", "jingli", "jinbi", "zuanshi", "junhun", "dianquan"];
	// Sorted by x, so the expected lists also fix the order from left to right.
	const shown = (): string[] =>
		COUNTERS.map((name) => ({ name, ground: find(game.topInfo, `img_snr_${name}`, Widget) }))
			.filter(({ ground }) => ground.visible)
			.sort((one, other) => one.ground.x - other.ground.x)
			.map(({ name }) => name);
	/** The changes beside the values: they alone hang at their right end. */
	const flying = (): string[] =>
		game.topInfo.tree.flatMap((node) => (node instanceof Text && node.anchorX === 1 ? node.text : []));

	test.each([
		["none", undefined, ["dengji", "jingli", "zuanshi", "jinbi"]],
		["unknown", 10, ["dengji", "jingli", "zuanshi", "jinbi"]],
		["friends", TYPE.FRIENDS, ["mingcheng", "vip", "zhanli", "jingli"]],
		["war banners", TYPE.WEAPON, ["zhanli", "jingli", "jinbi", "junhun"]],
	])("%s", (_, type, four) => {
		SceneManager.SetTopInfoType(type as number);
		expect(shown()).toEqual(four);
	});

	test("a change of what it shows flies up in full; a new bar has seen no change", () => {
		const player = DataManager.roleBaseInfo;
		Object.assign(player, { fight: 1000, coin: 12_345_678, energy: 50 });
		game.topInfo.updateInfo();
		expect(flying()).toEqual([]);
		// 12,345,000 - 12,345,678 = -678, written out in full. Energy rises by 10 in the same
		// update and must add no text.
		Object.assign(player, { coin: 12_345_000, energy: 60 });
		game.topInfo.updateInfo();
		expect(flying()).toEqual(["-678"]);
		director.step(3);
		expect(flying()).toEqual([]);
	});

	test("every counter shows its own amount; a gain is green, a loss red", () => {
		// Seven different amounts in the order of `counters`, so two swapped labels would change
		// the joined text.
		const amounts = { energy: 1, coin: 2, vigor: 3, ingot: 4, fight: 5, mkz: 6, aegis: "7" };
		Object.assign(DataManager.roleBaseInfo, amounts);
		game.topInfo.updateInfo(true);
		const counters = ["nengliang", "jinbi", "jingli", "zuanshi", "zhanli", "junhun", "siguobi"];
		const labels = counters.map((name) => find(game.topInfo, `lb_snr_${name}`, Text));
		expect(labels.map(({ text }) => text).join()).toBe("1,2,3,4,5,6,7");
		const colours = [1, -1].map((change) => {
			const label = labels[0] as Text;
			game.topInfo.showChangeNum(change, label);
			return label.parent?.children.at(-1)?.color;
		});
		expect(colours).toEqual([rgb(0, 255, 0), rgb(255, 0, 0)]);
	});
});
