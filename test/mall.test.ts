import { afterAll, beforeAll, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { find, type Node, TableView, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import "#ui/mall/index";
import type { Listening } from "../server/listen";
import { frames, logIn, tap, until } from "./player";

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
	SceneManager.showScene(true);
	SceneManager.showLayer(LAYER_ID.MALL);
	frames(1);
	tap(SceneManager.getLayer(LAYER_ID.MALL), "btn_sczx1_daoju");
	frames(1);
});
afterAll(() => server.close());

/** The list's uppermost row. */
const row = (): Node => find(SceneManager.getLayer(LAYER_ID.MALL), "list", TableView).cellAtIndex(0) as Node;
const says = (name: string): string => find(row(), name, Text).text;

test("a player buys three purses: the price rises, the list tells what is left", async () => {
	const left = Number.parseInt(says("lb_left"), 10);
	const price = Number(says("lb_price"));
	const { ingot } = DataManager.roleBaseInfo;

	tap(row(), "btn_buy");
	const top = SceneManager.getTopLayer();
	tap(top, "btn_plus1");
	tap(top, "btn_plus1");
	const cost = Number(find(top, "lb_price", Text).text);
	tap(top, "btn_ok");
	expect(top.buyPropsLayer).toBeNull();

	await until("the purchase", () => DataManager.roleBaseInfo.ingot !== ingot);
	expect(DataManager.roleBaseInfo.ingot).toBe(ingot - cost);
	expect(Number.parseInt(says("lb_left"), 10)).toBe(left - 3);
	expect(Number(says("lb_price"))).toBeGreaterThan(price);
});
