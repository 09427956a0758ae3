/*
 * Runs the hall of fame against the in-process server and compares what its screens show with what
 * they asked for. The first test puts a one-player reply in place of a handler, so empty places
 * and repeated requests become visible; the second walks from the hall to the ranking list and on
 * to a player. Both read the shared request record through sent(), so the order of presses
 * matters.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { find, Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { handlers } from "../server/handlers";
import { madeUp } from "../server/people";
import { has, host, list, player, press, requestsOf, screen, sent, texts, visit } from "./support/newcomer";
import { frames } from "./support/player";

const place = (rank: number): string[] => texts(find(screen(), `img_mingrent2_1_renwu${rank}`, Node));

test("the hall asks for each ranking once, and leaves places without a player empty", async () => {
	const honest = handlers.get(2064) ?? expect.unreachable();
	handlers.set(2064, () => ({ role: [{ uid: "one", rolename: "Alone", rolelevel: 7, fashionID: 1 }] }));
	await visit(LAYER_ID.FAMEHALL_MAIN);
	expect(place(6).slice(0, 3)).toEqual(["6", madeUp(6).name, STRID.ZL]);
	await press(screen(), "btn_mingrent1_dengjibang");
	// Puts the usual handler back before any expectation can fail, so later tests don't get the
	// one-player ranking.
	handlers.set(2064, honest);
	expect([place(1), place(2)]).toEqual([["1", "Alone", STRID.DJ, "7"], []]);
	await press(screen(), "btn_mingrent1_zhanlibang");
	// Going back to the first ranking adds no request: 2064 stays the only one.
	expect([sent(), place(2)[1]]).toEqual([["2064"], madeUp(2).name]);
});

test("the list asks with every tab, tells the player's own place, and leads to each player", async () => {
	await has("", { level: 90 });
	await visit(LAYER_ID.FAMEHALL_MAIN);
	await press(screen(), "btn_mingrent1_paihangbang");
	const own = (): string[] => texts(find(screen(), "own", Node));
	expect(own()).toContain(STRID.WSB);
	await press(screen(), "btn_mrtphb1_dengji");
	expect(own()).toEqual(["1", player.rolename, "Level 90"]);
	await press(screen(), "btn_mrtphb1_zhanli");
	expect(sent()).toEqual(["2065", "2064", "2065"]);
	frames(1);
	// Cells count from 0, so index 1 is the second place, madeUp(2).
	await press(list().cellAtIndex(1), "panel_head");
	await press(host, "btn_hywjxx_shanchuhy");
	expect(requestsOf(2202)).toMatchObject([{ friendsStr: madeUp(2).uid, friendsServerId: DataManager.serverId }]);
});
