/** What the tests of events do to a newcomer: let days pass, pay, and look at his list. */
import { expect } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { director } from "#kit";
import { DataManager } from "#model/data-manager";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import type { MsgId } from "#net/net";
import { REWARD_STRIP } from "#ui/framework/rewards";
import { DAY } from "../../server/clock";
import { credit } from "../../server/features/recharge";
import { account, has, list, player, says, settled, texts, visit, wait } from "./newcomer";
import { peer } from "./peer";

export const owned = (id: number): number => player.getItemNumByItemId(id);
/** Straight to the server, as no screen would ask. */
export const ask = (id: number, request: object = {}) => peer(account().uid)(String(id) as MsgId, request);
/** Of the rows in sight. */
export const titles = (): string[] => list().cells.map((cell) => says(cell, "lb_name"));
/** The reward that was shown last. */
export const gained = (): string =>
	texts(director.scene?.children.findLast(({ name }) => name === REWARD_STRIP) ?? null).join(" ");

/** A new day's first visit leads on to the sign-in. */
export async function toIdleScreen(): Promise<void> {
	await visit(LAYER_ID.FUBEN);
	await visit(LAYER_ID.FUBEN);
}

export const daysLater = (days: number): Promise<void> => wait(days * DAY);

/** `price`: money, of which one buys ten ingots. `kind` 2 is a month card. */
export async function recharge(price: number, times = 1, kind = 1): Promise<void> {
	const products = DataManager.getBaseChongZhiInfoById.all();
	const product = products.find(({ RMB, leixing }) => Number(RMB) === price && Number(leixing) === kind);
	for (let i = 0; i < times; i++) credit(account(), product ?? expect.unreachable());
	await has("");
	VipChongZhiManager.updateAfterRecharge();
	await settled();
}
