/** The game's own accounts on one device: nobody who has played here is shut out. */

import { afterEach, beforeEach, describe, expect, test } from "vitest";
import { makeStr, STRID } from "#cfg/texts";
import { Button, EditBox, find, isShown, MemoryShelf, Text, vault } from "#kit";
import { DataManager } from "#model/data-manager";
import { storedAccount } from "#model/login/stored-account";
import { ports } from "#model/ports";
import { MSG_auto_binding, MSG_RESULT_BANNED } from "#msg/login";
import { NativeDelegate } from "#ui/host/native-delegate";
import { SdkAnswers } from "#ui/host/sdk-answers";
import { handlers } from "../server/handlers";
import { enter, host, scene, server, tips, type } from "./support/login-scene";
import { answered, frames, loseNext, loseNextReply, refusing, silent, tap } from "./support/player";

const [ENTER, NOTICE] = ["btn_dljryx_jinru", "btn_dlgg_guanbi"];
const [LOG_IN, PLAY, AGREE] = ["btn_zhdl_denglu", "btn_zhdl_kuaisudenglu", "btn_zhts_queding"];

/**
 * The repeated password falls back to the first one, so a caller passes it just to make the two
 * differ. An empty string is not undefined: form("a", "a", "") keeps its empty repeat.
 */
const form = (username: string, password: string, again = password) => ({
	tf_zhzc_zhanghao: username,
	tf_zhzc_mima: password,
	tf_zhzc_qurenmima: again,
});
const shown = (): string[] =>
	[LOG_IN, PLAY, "btn_zhdl_zhuce", "btn_zhdl_bangding"].filter((name) => find(host, name, Button).visible);

async function press(...names: string[]): Promise<void> {
	for (const name of names) {
		// The prefix tells where to look: ENTER is btn_dljryx_jinru and is sought in the scene,
		// while NOTICE, btn_dlgg_guanbi, and the buttons of the login forms are sought in the
		// host.
		tap(name.startsWith("btn_dlj") ? scene : host, name);
		await answered();
	}
}
/** The former player leaves, and the next one is at the login scene. */
async function handOver(): Promise<void> {
	enter();
	await answered();
	tap(host, NOTICE);
	// Without this a login that never sets a uid would go unnoticed, because uidAfter would return
	// the former player's.
	Object.assign(DataManager, { uid: "", id: "", username: "", password: "" });
}
/** Whose role is made, or played, after these taps. */
async function uidAfter(...taps: string[]): Promise<string> {
	await press(...taps);
	expect(scene.createRoleLayer?.running).toBe(true);
	return DataManager.uid;
}

test("a quick account gives way to others, and its number leads back to it", async () => {
	const first = await uidAfter(NOTICE, ENTER, PLAY);
	const number = storedAccount.get()?.id ?? "";

	await handOver();
	await press(ENTER);
	// An emptied field names no account, so the login would make a new one. The hint asks first
	// and shows the number that leads back to the old one.
	type({ tf_zhdl_zhanghao: "" });
	await press(LOG_IN);
	expect(find(host, "lb_zhts_tishi", Text).text).toContain(number);
	const second = await uidAfter(AGREE);
	expect(second).not.toBe(first);

	// Somebody with a named account plays in between.
	await handOver();
	host.showZEPHLoginOfRegisterLayer(() => {});
	type(form("GuanYu", "red hare"));
	await press("btn_zhzc_zhuce");
	storedAccount.forget();
	await handOver();
	await press(ENTER);
	type({ tf_zhdl_zhanghao: "GuanYu", tf_zhdl_mima: "red hare" });
	expect([first, second]).not.toContain(await uidAfter(PLAY));

	await handOver();
	await press(ENTER);
	// No password is typed here. The number alone finds the one that the device kept for the first
	// account, two accounts later.
	type({ tf_zhdl_zhanghao: number });
	expect(await uidAfter(LOG_IN)).toBe(first);
	// From now on it is the device's own again.
	await handOver();
	expect(await uidAfter(ENTER, LOG_IN)).toBe(first);
});

describe.each([
	["our server", {}],
	["a server that sends back no password and no account", { 1003: ["id"], 1005: ["UId", "ishaveRolename"] }],
])("two people share a device, at %s", (_which, told: Record<number, string[]>) => {
	let honest: typeof handlers;
	beforeEach(() => {
		honest = new Map(handlers);
		for (const [msgId, fields] of Object.entries(told))
			handlers.set(Number(msgId), (request) => {
				// The real handler, taken from the copy, still does its work, so accounts are made
				// and named as usual; what is cut is its answer. A number, also the 0 for a
				// missing handler, goes back as it is.
				const answer = honest.get(Number(msgId))?.(request) ?? 0;
				if (typeof answer === "number") return answer;
				return Object.fromEntries(Object.entries(answer).filter(([field]) => fields.includes(field)));
			});
	});
	afterEach(() => {
		// The map outlives the test. Left in place, a wrapper would be copied into honest the next
		// time and trim the replies of later tests.
		for (const [msgId, handler] of honest) handlers.set(msgId, handler);
	});

	const offered = (): string => find(host, "tf_zhdl_zhanghao", EditBox).text;
	const advice = (): string => find(host, "lb_zhdl_shuoming", Text).text;

	test("whoever names the account in the field names that one, and finds its number there", async () => {
		const ann = await uidAfter(NOTICE, ENTER, PLAY);
		await handOver();
		await press(ENTER);
		const hers = offered();
		type({ tf_zhdl_zhanghao: "" });
		expect([advice().includes(hers), shown()]).toEqual([true, [LOG_IN, "btn_zhdl_zhuce"]]);
		const ben = await uidAfter(LOG_IN, AGREE);

		await handOver();
		await press(ENTER);
		const his = offered();
		// The advice names whichever of the two accounts the field does not. At first the field
		// shows his number and the advice hers; with hers typed it is the other way round. The
		// blank at the end is ignored.
		expect([his === hers, advice().includes(hers), advice().includes(his)]).toEqual([false, true, false]);
		type({ tf_zhdl_zhanghao: `${hers} ` });
		expect([advice().includes(hers), advice().includes(his)]).toEqual([false, true]);
		// Going back from the window and opening it again must not change whose account gets the
		// name: the field still says hers, though the stored one is his.
		await press("btn_zhdl_bangding", "btn_zhbd_fanhui", "btn_zhdl_bangding");
		type(named(`Ann${ann}`));
		await press("btn_zhbd_bangding");
		expect([offered(), advice().includes(his)]).toEqual([`Ann${ann}`, true]);
		expect(await uidAfter(LOG_IN)).toBe(ann);
		expect(storedAccount.get()).toEqual({ id: hers, username: `Ann${ann}`, password: "blossom" });

		// His opens by its number, as before; and hers by its name, whoever has played last.
		await handOver();
		await press(ENTER);
		type({ tf_zhdl_mima: "", tf_zhdl_zhanghao: `${his} ` });
		expect(await uidAfter(LOG_IN)).toBe(ben);
		expect(storedAccount.get()).toMatchObject({ id: his, username: "" });
		await handOver();
		await press(ENTER);
		type({ tf_zhdl_zhanghao: `Ann${ann}`, tf_zhdl_mima: "blossom" });
		expect(await uidAfter(LOG_IN, AGREE)).toBe(ann);
	});

	test("a name that never reached the service leaves the account as it was, though another one has it", async () => {
		host.showZEPHLoginOfRegisterLayer(() => {});
		// Zoe gets the same password that named() types below. A client that merely tried the new
		// name and password would therefore get in, as Zoe; hence the comparison of the uid at the
		// end.
		type(form("Zoe", "blossom"));
		await press("btn_zhzc_zhuce");
		storedAccount.forget();
		await handOver();
		const uid = await uidAfter(ENTER, PLAY);
		const own = storedAccount.get();
		await handOver();
		await press(ENTER, "btn_zhdl_bangding");
		type(named("Zoe"));
		// loseNext drops the request itself, unlike loseNextReply, where the server has acted: the
		// quick account has no name, and its stored entry must not take one on.
		loseNext(1003);
		await press("btn_zhbd_bangding", "btn_zhbd_fanhui", "btn_zhdl_guanbi");
		expect(await uidAfter(ENTER, LOG_IN)).toBe(uid);
		expect(storedAccount.get()).toEqual(own);
	});
});

test("a login as somebody else asks first, and says how to come back", async () => {
	storedAccount.set({ id: "123456789", username: "", password: "secret" });
	await handOver();
	await press(ENTER);
	type({ tf_zhdl_zhanghao: "GuanYu" });
	await press(LOG_IN);
	expect(tips).toHaveBeenLastCalledWith(STRID.QSRMM);
	type({ tf_zhdl_mima: "red hare" });
	await press(LOG_IN);
	const question = find(host, "lb_zhts_tishi", Text).text;
	expect([question.includes("GuanYu"), question.includes("123456789")]).toEqual([true, true]);
	await press("btn_zhts_quxiao");
	expect(storedAccount.get()?.id).toBe("123456789");
});

// Both hosts hand over the same two values in their own shape: iOS in one string with a slash
// between name and password, Android as a list after a first argument of 0.
test.each([
	["ios", "ZhaoYun", () => NativeDelegate.cdkCallback("ZhaoYun/white horse")],
	["android", "MaChao", () => SdkAnswers.callbackLogin(0, ["ZEPH", "MaChao", "white horse"])],
] as const)(
	"the %s host may log in an account of the game's own, whoever has played here before",
	async (system, name, logIn) => {
		host.showZEPHLoginOfRegisterLayer(() => {});
		type(form(name, "white horse"));
		await press("btn_zhzc_zhuce");
		const account = storedAccount.get();
		storedAccount.set({ id: "7", username: "", password: "another's" });
		const { askHost } = ports;
		Object.assign(ports, {
			system,
			askHost: (_: string, operation: string) => (operation === "getGameChannel" ? "UC" : ""),
		});
		await handOver();
		DataManager.tokenKey = "0";
		logIn();
		await press(ENTER);
		Object.assign(ports, { system: "other", askHost });
		expect(storedAccount.get()).toEqual(account);
	},
);

describe("another page of the game stores an account", () => {
	const [ACCOUNT, PASSWORD] = ["tf_zhdl_zhanghao", "tf_zhdl_mima"];
	// quick and named share an id and stand for one account before and after it got its name;
	// other is a different one. Inside this block named and form hide the module's functions of
	// the same names.
	const quick = { id: "123456789", username: "", password: "secret" };
	const named = { id: "123456789", username: "LiuBei", password: "blossom" };
	const other = { id: "7", username: "GuanYu", password: "red hare" };

	const form = (): string[] => [ACCOUNT, PASSWORD].map((name) => find(host, name, EditBox).text);
	// Writes the account, then signals the change as if it came from another page, and runs a few
	// frames so the open form can react. The signal has to follow the write, or the form would
	// read the former account.
	function storeElsewhere(account: typeof quick): void {
		storedAccount.set(account);
		vault.changedElsewhere();
		frames(0.1);
	}

	// The stored id decides: a form that shows 123456789 takes over that account's new name, yet
	// keeps its texts when account 7 is stored. A form with nothing to show takes what comes.
	test.each([
		["on a new device it shows at once", null, quick, ["123456789", "secret"], [LOG_IN, "btn_zhdl_bangding"]],
		["the shown one has got a name", quick, named, ["LiuBei", "blossom"], [LOG_IN, "btn_zhdl_zhuce"]],
		["whoever reads his own logs in with that", quick, other, ["123456789", "secret"], [LOG_IN, "btn_zhdl_bangding"]],
	])("%s", async (_what, known, stored, texts, buttons) => {
		if (known) storedAccount.set(known);
		await press(NOTICE, ENTER);
		storeElsewhere(stored);
		expect([form(), shown()]).toEqual([texts, buttons]);
	});

	test("who is typing goes on, and makes no second quick account unasked", async () => {
		await press(NOTICE, ENTER);
		type({ [ACCOUNT]: "Zhang", [PASSWORD]: "pea" });
		storeElsewhere(quick);
		expect(form()).toEqual(["Zhang", "pea"]);
		// Emptied, the field no longer holds a name, but by now the device has a quick account.
		// The button that was there for a new player must ask before it makes a second.
		type({ [ACCOUNT]: "" });
		await press(PLAY);
		expect(find(host, "lb_zhts_tishi", Text).text).toContain(quick.id);
		expect(storedAccount.get()).toEqual(quick);
	});

	test("whoever has typed a number logs in, though the account has got a name and a password meanwhile", async () => {
		const uid = await uidAfter(NOTICE, ENTER, PLAY);
		const { id = "" } = storedAccount.get() ?? {};
		await handOver();
		await press(ENTER);
		type({ [ACCOUNT]: `${id} ` });
		MSG_auto_binding.send(id, `Sun${uid}`, "blossom", "blossom", (reply) => reply && MSG_auto_binding.recv(reply));
		await answered();
		vault.changedElsewhere();
		expect(await uidAfter(LOG_IN)).toBe(uid);
	});

	test("a field that has just been tapped stays empty", async () => {
		await press(NOTICE, ENTER);
		tap(host, ACCOUNT);
		storeElsewhere(quick);
		expect(form()).toEqual(["", ""]);
	});
});

// ---- names

test("an account gets its name; a refused one leaves the device's own account as it was", async () => {
	DataManager.serverUrl = server.url;
	const own = { id: "7", username: "Own", password: "x" };
	storedAccount.set(own);
	host.showZEPHLoginOfRegisterLayer(() => {});

	// Each entry is the form as filled in and the tip it must bring. The order of the checks
	// shows, too: "peach" against "Peach" is also shorter than 6, but the difference is told
	// first; "peach" twice, with 5 letters, gets as far as the length.
	const faults: [Record<string, string>, string][] = [
		[form("", "a"), STRID.ZHBNWK],
		[form("a", ""), STRID.MMBNWK],
		[form("a", "a", ""), STRID.QDMMBN],
		[form("a", "peach", "Peach"), STRID.MMBYZ],
		[form("a", "peach"), makeStr(STRID.MMBNWT, 6)],
		[form("123", "blossom"), STRID.YHMBNQ],
	];
	for (const [texts, tip] of faults) {
		type(texts);
		await press("btn_zhzc_zhuce");
		expect(tips).toHaveBeenLastCalledWith(tip);
	}
	expect(storedAccount.get()).toEqual(own);

	type(form("LiuBei", "blossom"));
	await press("btn_zhzc_zhuce");
	expect(storedAccount.get()).toMatchObject({ username: "LiuBei", password: "blossom" });
	expect(find(host, "tf_zhdl_zhanghao", EditBox).text).toBe("LiuBei");
	expect(shown()).toEqual([LOG_IN, "btn_zhdl_zhuce"]);
});

const named = (username: string) => ({
	tf_zhbd_zhanghao: username,
	tf_zhbd_mima: "blossom",
	tf_zhbd_quedingmima: "blossom",
});

// lost lists the replies that go missing, and then lists what the player does next. In each row
// the server has carried the naming out, so the first name has to win, also over another one typed
// later.
test.each([
	["the reply is lost", [1003], []],
	["the login that would tell is lost too: the next tap finds out", [1003, 1005], ["btn_zhbd_bangding"]],
	["so it is, and the player tries another name", [1003, 1005], ["another", "btn_zhbd_bangding"]],
	["so it is, and the game is closed meanwhile", [1003, 1005], ["restart"]],
])("a quick account gets its name although %s", async (_how, lost, then) => {
	const uid = await uidAfter(NOTICE, ENTER, PLAY);
	await handOver();
	await press(ENTER, "btn_zhdl_bangding");
	const name = `Zhao${uid}`;
	type(named(`${name} `));
	for (const msgId of lost) loseNextReply(msgId);
	await press("btn_zhbd_bangding");
	for (const step of then) {
		if (step === "restart") await handOver();
		else if (step === "another") type(named(`Other${uid}`));
		else await press(step);
	}
	if (!then.includes("restart")) {
		expect(find(host, "tf_zhdl_zhanghao", EditBox).text).toBe(name);
		await press("btn_zhdl_guanbi");
	}
	expect(await uidAfter(ENTER, LOG_IN)).toBe(uid);
	expect(storedAccount.get()).toMatchObject({ username: name, password: "blossom" });
});

test("a new account is there although the reply to its name is lost", async () => {
	await press(NOTICE, ENTER, "btn_zhdl_zhuce");
	type(form("ZhangFei", "blossom"));
	loseNextReply(1003);
	await press("btn_zhzc_zhuce");
	expect(find(host, "tf_zhdl_zhanghao", EditBox).text).toBe("ZhangFei");
	expect(await uidAfter(LOG_IN)).not.toBe("");
});

// ---- the window

test("the login form offers what the device's account needs", () => {
	// Id, name, buttons and advice for a new device, a quick account and a named one; null means
	// that the advice is not in sight. The last row also sets up the taps after the loop: a named
	// account with no password to use.
	const forms: [string, string, string[], string | null][] = [
		["", "", [PLAY, "btn_zhdl_zhuce"], STRID.LLQBJZH],
		["7", "", [LOG_IN, "btn_zhdl_bangding"], STRID.ZYLLQZD],
		["7", "Own", [LOG_IN, "btn_zhdl_zhuce"], null],
	];
	for (const [id, username, buttons, words] of forms) {
		storedAccount.set({ id, username, password: "" });
		host.showZEPHLoginOfLoginLayer(() => {});
		expect(shown()).toEqual(buttons);
		const advice = find(host, "lb_zhdl_shuoming", Text);
		expect(isShown(advice) ? advice.text : null).toBe(words);
	}
	tap(host, LOG_IN);
	expect(tips).toHaveBeenLastCalledWith(STRID.QSRMM);
	type({ tf_zhdl_zhanghao: "" });
	tap(host, LOG_IN);
	expect(host.zephLoginOfHint).not.toBeNull();
});

/**
 * A function, so that the promise is made and rejected when the vault calls it; one rejected
 * beforehand would count as an unhandled rejection.
 */
const refuse = (): Promise<never> => Promise.reject(new Error("QuotaExceededError"));
test.each([
	["keeps accounts offers to play at once", {}, false, []],
	["is full says so once it has an account to keep", { write: refuse }, false, [STRID.ACCOUNT_FORGOTTEN]],
	["keeps nothing says so first", { read: refuse }, true, [STRID.ACCOUNT_FORGOTTEN]],
])("a browser that %s", async (_what, faults, isTold, then) => {
	await vault.open(Object.assign(new MemoryShelf<string>(), faults));
	await press(NOTICE, ENTER);
	expect(find(host, "lb_zhdl_shuoming", Text).text === STRID.LLQBJZH).toBe(isTold);
	await uidAfter(PLAY);
	expect(tips.mock.calls.flat()).toEqual(then);
});

test.each([
	["686 018 766", "secret"],
	["６８６０１８７６６", "secret"],
	["686 018 766 b", ""],
])('whoever types "%s" for the number 686018766 finds the password "%s"', (typed, password) => {
	storedAccount.set({ id: "686018766", username: "", password: "secret" });
	// A second account becomes the device's own, so the number has to be found among those it knew
	// earlier. Blanks and full-width digits are evened out first; with a b at the end it is a
	// name, and no password fits.
	storedAccount.set({ id: "7", username: "Own", password: "own" });
	host.showZEPHLoginOfLoginLayer(() => {});
	type({ tf_zhdl_zhanghao: typed });
	expect(find(host, "tf_zhdl_mima", EditBox).text).toBe(password);
});

test("whoever takes a guessed password away again logs in with the device's own", async () => {
	const uid = await uidAfter(NOTICE, ENTER, PLAY);
	await handOver();
	await press(ENTER);
	for (const guess of ["peach", ""]) type({ tf_zhdl_mima: guess });
	expect(await uidAfter(LOG_IN)).toBe(uid);
});

test("a password that the device knows of another account counts as typed", async () => {
	await uidAfter(NOTICE, ENTER, PLAY);
	const { password = "" } = storedAccount.get() ?? {};
	await handOver();
	await press(ENTER);
	// The field opens with the stored password, so something else is typed first; otherwise typing
	// that password would change nothing. After that a new name must not clear it, though the
	// device knows it as another account's.
	type({ tf_zhdl_mima: "peach", tf_zhdl_zhanghao: "Liu" });
	type({ tf_zhdl_mima: password, tf_zhdl_zhanghao: "Liu Bei" });
	await press(LOG_IN);
	expect(find(host, "tf_zhdl_mima", EditBox).text).toBe(password);
	expect(tips).not.toHaveBeenCalledWith(STRID.QSRMM);
});

test("after a refusal the player tries again at once; without an answer the button rests", async () => {
	storedAccount.set({ id: "7", username: "Own", password: "wrong" });
	await handOver();
	await press(ENTER);
	const isFree = (): boolean => find(host, LOG_IN, Button).bright;
	// An answer, even a refusal, frees the button at once. Without one it stays dim for a while
	// and is free again within five seconds of frames, which bars a second login while the first
	// may still be on its way.
	await refusing(1005, MSG_RESULT_BANNED, () => tap(host, LOG_IN));
	expect([tips.mock.lastCall, isFree()]).toEqual([[STRID.GZHYBT], true]);
	await silent(() => tap(host, LOG_IN));
	expect(isFree()).toBe(false);
	frames(5);
	expect(isFree()).toBe(true);
});

test("a quick account that the server knows no more gives way to a new one", async () => {
	storedAccount.set({ id: "7", username: "", password: "forgotten" });
	await press(NOTICE, ENTER, LOG_IN);
	// Its number leads back to nothing.
	expect(find(host, "lb_zhts_tishi", Text).text).toBe(STRID.SFCJLS);
	await press(AGREE);
	expect([storedAccount.get()?.id === "7", scene.createRoleLayer?.running]).toEqual([false, true]);
});

test.each([
	["him", "123456789", 1],
	["his login alone", "somebody", 2],
])("whoever makes a role is led to the login if the server has forgotten %s meanwhile", async (_what, uid, taps) => {
	await uidAfter(NOTICE, ENTER, PLAY);
	Object.assign(DataManager, { uid, password: "forgotten" });
	for (let tapped = 0; tapped < taps; tapped++) {
		// Checked ahead of each tap, so the number of taps is exact: in the second row the first
		// one must still leave the player where he is.
		expect(scene.alive).toBe(true);
		tap(scene, "btn_cjjs21_kaishi");
		await answered();
		frames(1);
	}
	expect([scene.alive, tips.mock.lastCall]).toEqual([false, [STRID.DLZTGQ]]);
});
