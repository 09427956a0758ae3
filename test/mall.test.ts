import { afterAll, beforeAll, expect, test } from "vitest";
import { director, find, type Node, Scene, TableView, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import "#ui/mall/popups";
import { PropsMainLayer } from "#ui/mall/props-main-layer";
import { type Listening, listen } from "../server/listen";
import { frames, tap, until } from "./player";

let server: Listening;
const page = new PropsMainLayer();

beforeAll(async () => {
	server = await listen();
	DataManager.serverUrl = server.url;
	DataManager.uid = "mall test";
	SceneManager.UpdateRoleBaseInfo("1");
	await until("the player record", () => DataManager.roleBaseInfo.level > 0);
	SceneManager.runScene(new Scene());
	director.scene?.addChild(page);
	page.open();
	frames(0.1);
});
afterAll(() => server.close());

const row = (index: number): Node => find(page, "list", TableView).cellAtIndex(index) as Node;
const first = (name: string): string => find(row(0), name, Text).text;

test("a player buys three purses: the price rises, the list tells what is left", async () => {
	expect(first("lb_name")).toBe("Purse of Silver");
	expect(first("lb_left")).toBe("10 left today");
	const purse = DataManager.roleBaseInfo.ingot;

	tap(row(0), "btn_buy");
	const top = SceneManager.getTopLayer();
	tap(top, "btn_plus1");
	tap(top, "btn_plus1");
	expect(find(top, "lb_price", Text).text).toBe("30");
	tap(top, "btn_ok");
	expect(top.children).toEqual([]);

	await until("the purchase", () => DataManager.roleBaseInfo.ingot !== purse);
	expect(DataManager.roleBaseInfo.ingot).toBe(purse - 30);
	expect(first("lb_left")).toBe("7 left today");
	expect(first("lb_price")).toBe("15");
});
