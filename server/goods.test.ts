/*
 * Runs grants, payments and regrowth against accounts made for each case, then looks at the player
 * record they leave. Loading `./game` brings in the features by their side effects. Expected
 * numbers rest on the game's own tables, so a change there can fail these tests.
 */
import { expect, test } from "vitest";
import { type Account, accountOf } from "./accounts";
import "./game";
import { grant, rewardString, spend } from "./goods";
import { regrow } from "./regrowth";

const MINUTE = 60_000;

let player = 0;
/**
 * A new uid for each call, so no test finds goods that another one granted.
 */
const someone = (): Account => accountOf(`someone ${++player}`);

test("a price is paid as a whole or not at all, also when it names a thing twice", () => {
	const account = someone();
	grant(account, "4,70018,5;6,0,100;");
	const before = JSON.stringify(account.role);
	// Each entry of 3 would pass alone against the 5 held. `spend` merges them into 6 first, and
	// so refuses.
	expect(spend(account, "6,0,100;4,70018,3;4,70018,3;")).toBe(false);
	expect(JSON.stringify(account.role.roleitem)).toBe(JSON.stringify(JSON.parse(before).roleitem));
	// Paying the last 5 removes the stack itself, leaving no entry with a count of 0.
	expect(spend(account, "4,70018,5;")).toBe(true);
	expect(account.role.roleitem.some((item) => item.itemId === 70018)).toBe(false);
});

test("experience raises the player through several levels; his lead has to buy them", () => {
	const account = someone();
	const { roleinfo, roletank } = account.role;
	Object.assign(roleinfo, { level: 1, exp: 90 });
	// Level 1 takes 100, level 2 takes 240.
	grant(account, "26,0,260;");
	// 90 + 260 is 350; less 100 and 240 leaves 10 at level 3.
	expect([roleinfo.level, roleinfo.exp, roletank[0]?.tankLevel]).toEqual([3, 10, 1]);
	Object.assign(roleinfo, { vipLevel: 0, vipexp: 59 });
	// VIP experience is a running total that rising does not use up: 59 + 241 is 300, measured
	// against each level's need in turn.
	grant(account, "24,0,241;");
	expect(roleinfo.vipLevel).toBe(2);
});

test("entries that lack something, or take something away, give nothing", () => {
	const account = someone();
	const { coin } = account.role.roleinfo;
	// In turn: no count, a negative count, an empty entry, a lone zero, a count that is no number.
	grant(account, "6,0;6,0,-5;;0;6,0,x;");
	expect(account.role.roleinfo.coin).toBe(coin);
	expect(rewardString([{ kind: 6, id: 0, count: 2 }], 3)).toBe("6,0,6;");
});

// `next` is in minutes after the start, and 0 when no further point is due.
test.each([
	["the first point after half an hour", 28, 31, 29, 60],
	["both that were missing", 28, 60, 30, 0],
	["no more than the limit, after days", 5, 9999, 30, 0],
	["nothing taken of what a pill gave", 90, 500, 90, 0],
])("vigor comes back: %s", (_what, vigor, minutes, then, next) => {
	const account = someone();
	const { roleinfo } = account.role;
	const start = 1_000 * MINUTE;
	Object.assign(roleinfo, { vigor, Vigorresume: 0 });
	// With `Vigorresume` at 0, this first call starts the count; the second one collects what has
	// grown since.
	regrow(account, start);
	regrow(account, start + minutes * MINUTE);
	expect([roleinfo.vigor, roleinfo.Vigorresume]).toEqual([then, next && start + next * MINUTE]);
});
