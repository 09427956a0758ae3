/** The campaign's road, from where the first sheet of the map was once its end to the last city of the second. */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { files } from "#kit";
import { CityManager } from "#model/campaign/city-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { ruledTables } from "../scripts/cities/rule";
import { clock, HOUR } from "../server/clock";
import { weighHeroes } from "../server/fights/fight";
import { handlers } from "../server/handlers";
import { host, newPlayer, press, says, screen, visit } from "./support/newcomer";

test("the later cities follow the rule: `npm run cities` writes them anew", () => {
	for (const [file, text] of ruledTables()) expect(files.read(file)).toBe(text);
});

test("one boss after the other leads a strong army to the last city, and there it stays", async () => {
	const account = newPlayer("veteran");
	const { role, uid } = account;
	// The levels are written straight into the record, so weighHeroes has to follow them and not
	// come before.
	for (const hero of role.roletank) hero.tankLevel = 400;
	weighHeroes(account);
	const road = CityManager.getCityList().map(({ cityid }) => int(cityid));
	const ahead = road.slice(road.indexOf(role.roleinfo.guajicity));
	// The rounds build on each other: each boss moves the same role on, and the next round expects
	// the patrol in the next city of the list.
	const reached = ahead.map((cityid) => {
		expect(handlers.get(4002)?.({ uid })).toMatchObject({ roadinfo: [{ cityid }] });
		expect(handlers.get(4007)?.({ uid, cityid })).toMatchObject({ reward: expect.stringMatching(/./) });
		// Lets the pause after a boss run out before the next challenge.
		clock.advance(HOUR);
		return role.roleinfo.guajicity;
	});
	// With cities A, B and C ahead, the patrol stands in B, C and again C: the last victory leads
	// nowhere further.
	expect(reached).toEqual([...ahead.slice(1), road.at(-1)]);

	await visit(LAYER_ID.MAP, account);
	// A beaten city opens its window, while the patrolled one below leads straight to the patrol.
	await press(screen(), "city50049");
	expect(says(host, "lb_title")).toBe("Xiapi");
	await press(host, "btn_close");
	await press(screen(), "city50050");
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.FUBEN);
});
