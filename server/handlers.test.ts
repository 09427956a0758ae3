/** No screen asks what the local server can't answer. */
import { expect, test } from "vitest";
import * as manorPatrol from "#msg/manor-patrol";
import { filesIn, readText, schema } from "../src/kit/project";
import "./game";
import { handlers, listHandlers } from "./handlers";

/** By message id, the objects that no screen sends. */
const UNSENT = {
	// The campaign in chapters, whose place the road has taken.
	1205: "MSG_Reset_Dup",
	1207: "MSG_Update_Invade",
	1208: "MSG_Invade_Battle",
	1209: "MSG_Recieve_ChapterBox",
	1210: "MSG_Recieve_StarBox",
	// The roll-call stand works these out by itself.
	4604: "MSG_check_dianjiang_rewards",
	4606: "MSG_get_buy_time_need_money",
	4607: "MSG_get_speedup_need_money",
};

test("every request of the protocol has a handler, but for those that nobody sends", () => {
	const requests = schema().nestedArray.flatMap(({ name }) => /^request(\d+)$/.exec(name)?.[1] ?? []);
	expect(requests.filter((id) => !handlers.has(Number(id))).sort()).toEqual(Object.keys(UNSENT));
});

test("those are sent by nobody", () => {
	const sends = new RegExp(`\\b(${Object.values(UNSENT).join("|")})\\.send\\b`);
	expect(filesIn("src").filter((path) => path.endsWith(".ts") && sends.test(readText(path) ?? ""))).toEqual([]);
});

test("every signed list of the manor patrol has a handler", () => {
	const ids = Object.entries(manorPatrol).filter(([name]) => name.startsWith("MSG_ID_"));
	expect([...listHandlers.keys()].sort()).toEqual(ids.map(([, id]) => Number(id)).sort());
});
