/*
 * Drives the page's chat against a running server, with extra sockets standing in for other
 * players. The page speaks through WSChat and its screens, join adds another connection, and peer
 * sends game requests in a named account's name. A test first visits a screen or opens the chat
 * window, since join waits for the page's own line as well as the new one. Two clocks matter:
 * clock moves the server's time, while frames lets the page work, so a test can hold a message
 * between socket and screen by giving no frames. What a player hears, sees, keeps and gets back is
 * then compared on both sides.
 */
import { afterEach, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import { GAME_CHANNEL } from "#cfg/channels";
import { LAYER_ID } from "#cfg/layer-id";
import type { Replies } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { director, EditBox, find, isShown, Node, pt, storage, TableView, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import { chatScreens, WSChat } from "#msg/chat";
import { CHAT_TYPE, type ChatMsg } from "#msg/chat-msg";
import { MSG_user_roleInfo } from "#msg/role";
import { settings } from "#net/settings";
import { signedQuery } from "#net/signed";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { accountOf } from "../server/accounts";
import { clock, SECOND } from "../server/clock";
import { inGuild } from "./support/guild-life";
import {
	account,
	has,
	host,
	loseNext,
	newPlayer,
	press,
	says,
	screen,
	settled,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { dotted, frames, until } from "./support/player";

/**
 * Filled by join in the order of joining, so sockets[0] is the first player who joined in the
 * running test.
 */
const sockets: WebSocket[] = [];
afterEach(() => {
	// splice(0) empties the array while it hands the sockets over; otherwise sockets[0] in the
	// next test would be a closed one of this test.
	for (const socket of sockets.splice(0)) socket.close();
	WSChat.CloseChat();
});

/** Another player in the chat. A locked phone answers no ping. */
async function join(uid: string, { isLocked = false } = {}) {
	// The result is dropped: the call is there for its effect, before the server meets this uid on
	// a socket.
	accountOf(uid);
	// replace changes the first match alone, so http becomes ws and https becomes wss, while the
	// rest of the address stays.
	const address = `${DataManager.serverUrl.replace("http", "ws")}/VarnokServer/servlet/chat`;
	const url = `${address}?${signedQuery(`${uid};1`, settings.SIGN_KEY)}`;
	// Without autoPong the socket still receives everything, but the server's pings stay
	// unanswered until a test sends a pong by hand.
	const socket = new WebSocket(url, { autoPong: !isLocked });
	const heard: string[] = [];
	sockets.push(socket);
	// An empty frame is falsy and skipped before JSON.parse could throw on it. Of each message the
	// text alone is kept, the tenth element of its array.
	socket.on("message", (data) => String(data) && heard.push(JSON.parse(String(data))[9]));
	// The page's own line has to be open too, or a message to its player could be sent before he
	// can hear it.
	await until("both connections", () => socket.readyState === WebSocket.OPEN && WSChat.isOpen());
	async function say(text: string, type: number = CHAT_TYPE.PLAYER): Promise<void> {
		// The fields are type, receiver, his server and text, parted by colons. The text comes
		// last, so it may hold colons itself.
		socket.send([type, DataManager.uid, "1", text].join(":"));
		// The wait looks through everything heard on this connection. A text that was already
		// heard there ends it at once, so texts have to differ where the order of steps matters.
		await until("his echo", () => heard.includes(text));
		await settled();
	}
	return { socket, heard, say };
}

const box = (): EditBox => find(host, "tf_liaotian01_liaotianshuru", EditBox);
const title = (): string => says(host, "lb_liaotian01_biaoti");
const talk = (): string[] => texts(find(host, "slv_lt1srd01_liaotian", Node));
/**
 * Sorted, so that expectations name who is there and not in which order the heads stand.
 */
const heads = (): string[] => texts(find(host, "slv_lt1srd01_taoxiang", Node)).sort();
/**
 * The text of the whole node must equal the name, and initData tells the head from the label
 * inside it. If nobody matches, the cast hides an undefined that fails in the press that follows.
 */
const headOf = (name: string): Node =>
	shownIn(host).find((node) => "initData" in node && texts(node).join() === name) as Node;

async function write(text: string): Promise<void> {
	box().type(text);
	await press(host, "btn_liaotian01_fasong");
}

// The world line must stay out of the private talk, so talk holds two texts where the rival has
// heard three.
test("a name in the idle chat opens the conversation, and both sides read each text once", async () => {
	await visit(LAYER_ID.FUBEN);
	const rival = await join("rival");
	await rival.say("Anybody there?", CHAT_TYPE.WORLD);
	await press(screen(), "lb_gjgj7_mingcheng");
	expect([title(), shows(host, "img_liaotian01_tishi")]).toEqual(["Rival", false]);
	// Blanks alone are refused with a tip. The later list of what the rival heard shows that they
	// never went out.
	await write("  ");
	expect(told()).toBe(STRID.NRBNWK);
	await write("Here: me");
	await rival.say("Good");
	expect([talk(), rival.heard, box().text]).toEqual([["Here: me", "Good"], ["Anybody there?", "Here: me", "Good"], ""]);
	// The digit in a cell's name tells the side: 2 for the page's own "Here: me", 1 for the
	// rival's "Good". Other nodes give an empty array, which flatMap drops.
	const sides = shownIn(host).flatMap(({ name }) => /^pl_liaotian03_liaotian(\d)/.exec(name)?.[1] ?? []);
	expect([sides, dotted(screen()).includes("btn_gjgj1_liaotian")]).toEqual([["2", "1"], false]);
});

test("a message to the closed window dots the idle button; a blocked player's does not arrive", async () => {
	await visit(LAYER_ID.FUBEN);
	// self sends requests as the page's own player, past the screens.
	const [rival, self] = [await join("rival"), peer(DataManager.uid)];
	self("2201", { blackUid: "rival" });
	// say waits for the sender's echo, so this step also shows that a blocked player still gets
	// his own words back and isn't told of the block.
	await rival.say("Unheard");
	expect(dotted(screen())).not.toContain("btn_gjgj1_liaotian");
	// Undoes the block. "Unheard" isn't delivered afterwards: the talk below holds "Heard" alone.
	self("2208", { blackFriendUid: "rival" });
	await rival.say("Heard");
	expect(dotted(screen())).toContain("btn_gjgj1_liaotian");
	// The idle screen is built anew, as after every fight.
	SceneManager.fillWindow();
	await settled();
	expect(dotted(screen())).toContain("btn_gjgj1_liaotian");
	await press(screen(), "btn_gjgj1_liaotian");
	// Opening the talk counts as reading it, and the dot goes with that.
	expect([talk(), dotted(screen()).includes("btn_gjgj1_liaotian")]).toEqual([["Heard"], false]);
});

/**
 * Sends private words from the page. It waits for the echo of the last one alone, which is enough
 * as long as echoes come back in the order of sending.
 */
const tell = async (uid: string, ...words: string[]): Promise<void> => {
	for (const text of words) WSChat.Send(text, CHAT_TYPE.PLAYER, uid, "1");
	await until("the echo", () => WSChat.playerChatList.at(-1)?.fmsg === words.at(-1));
};
/** What somebody finds on another page. His browser answers for it, be it frozen or not. */
async function foundBy(uid: string, { isFrozen = false } = {}): Promise<string[]> {
	peer(uid)("1001");
	const { heard, say } = await join(uid);
	// The second one goes out behind the answers.
	for (const text of ["I am back", "Hello?"]) await say(text, CHAT_TYPE.WORLD);
	// This request confirms the words. Without it the server keeps them, and the next call of
	// foundBy for the same player finds them again.
	if (!isFrozen) peer(uid)("1101");
	// Cuts off the echoes of the two world lines above and leaves what had been waiting for him.
	return heard.slice(0, -2);
}

test("private words wait until a page that is awake has them, unless their sender is blocked or gone by then", async () => {
	await visit(LAYER_ID.FUBEN);
	await join("rival", { isLocked: true });
	// One more than is kept for a player: of word 0 to word 30 the oldest is dropped, so
	// words.slice(1), thirty in all, is what he finds.
	const words = Array.from({ length: 31 }, (_, at) => `word ${at}`);
	await tell("rival", ...words.slice(0, 15));
	// All 31 at once would break the limit of twenty lines. Fifteen, a pause on the server's clock
	// and then sixteen stay below it.
	clock.advance(10 * SECOND);
	await tell("rival", ...words.slice(15));
	// A confirmation while his locked phone has answered no ping must not count: the next page
	// still finds all thirty words.
	peer("rival")("1101");
	// The frozen page receives the words without confirming them, so the second call gets the same
	// thirty. That one confirms, and the third finds nothing.
	expect(await foundBy("rival", { isFrozen: true })).toEqual(words.slice(1));
	expect(await foundBy("rival")).toEqual(words.slice(1));
	expect(await foundBy("rival")).toEqual([]);

	// With every socket of his closed, the words that follow can do nothing but wait on the
	// server.
	for (const socket of sockets.splice(0)) socket.close();
	await tell("rival", "From another world");
	// Rewrites the sender of the waiting words to an account that doesn't exist, as if he had
	// vanished since.
	for (const words of accountOf("rival").unheard) words.from = "somebody gone";
	await tell("rival", "Before");
	// "Before" is already waiting when the block comes and "After" is sent behind it. Neither may
	// reach him, so the block has to hold for waiting words too.
	peer("rival")("2201", { blackUid: DataManager.uid });
	await tell("rival", "After");
	expect(await foundBy("rival")).toEqual([]);
});

test("what a page has taken in that was left open elsewhere is there after the next login, too", async () => {
	await visit(LAYER_ID.FUBEN);
	// There is no account yet, hence the empty uid. The first request yields an id and a password,
	// and logIn trades them for the uid.
	const ask = peer("");
	const { id, password } = ask("1002") as Replies["1002"];
	const logIn = () => ask("1005", { Channel: GAME_CHANNEL.ZEPH, tokenKey1: `${id}`, tokenKey2: password });
	const { UId: uid = "" } = logIn() as Replies["1005"];
	peer(uid)("1102", { roleName: "Wanderer" });
	const { say } = await join(uid);
	await tell(uid, "Are you there?");
	// His own line travels behind his socket's answer to the ping, so its echo proves that the
	// server has had that answer.
	await say("The answer has gone out", CHAT_TYPE.WORLD);
	// The order is the point: after this second login the confirmation below comes from the page
	// left open elsewhere, and it must not make the server forget the words.
	logIn();
	peer(uid)("1101");
	expect(await foundBy(uid)).toEqual(["Are you there?"]);
});

test("what a page takes in while it sleeps stands once, though its line ends and no receipt arrives", async () => {
	await visit(LAYER_ID.FUBEN);
	const ann = await join("ann");
	// Nobody looks at the page: it gets no frames. Its own line goes out behind its browser's answers.
	for (const text of ["Are you asleep?", "Good night"]) sockets[0]?.send(`1:${DataManager.uid}:1:${text}`);
	// vi.waitFor just polls in real time. The page gets no frame here, so the words have reached
	// its socket but not its lists.
	await vi.waitFor(() => expect(ann.heard).toContain("Good night"));
	WSChat.Send("Zzz", CHAT_TYPE.WORLD);
	await vi.waitFor(() => expect(ann.heard).toContain("Zzz"));
	// The receipt for both texts is lost on its way, so the server may bring them again on the
	// next line.
	loseNext(1101);
	WSChat._wsi?.close();
	host.showChatLayer();
	// The end has to be seen first. Asked at once, isOpen could still speak of the old line, and
	// the next wait would pass too early.
	await until("the end of the line", () => !WSChat._wsi?.isOpen);
	await until("the next one", WSChat.isOpen);
	await ann.say("Good morning");
	// Each text stands once, whether it came over the old line, the new one or both.
	expect(talk()).toEqual(["Are you asleep?", "Good night", "Good morning"]);
});

test("words that nobody has looked at outlast the page, for their player alone", async () => {
	await visit(LAYER_ID.FUBEN);
	// Kept because reload puts a new player on the page and has to bring this one back afterwards.
	const me = account();
	for (const name of ["ann", "bo", "pest"]) await (await join(name)).say(`I am ${name}`);
	host.showFriendInfoLayer(RoleFriendInfo.of({ uid: "pest" }));
	await press(host, "btn_hywjxx_lahei");
	// Once the server holds nothing more for him, whatever a reload shows must come from the
	// device's storage.
	await until("the server's trust in the page", () => me.unheard.length === 0);
	const isDotted = (): boolean => dotted(screen()).includes("btn_gjgj1_liaotian");
	/** As after a start: whoever was not here a moment ago finds nothing but what is stored. */
	async function reload(): Promise<void> {
		// Another player on the same device must see neither dot nor heads, so stored words are
		// kept apart by player.
		await visit(LAYER_ID.FUBEN, newPlayer("beginner"));
		host.showChatLayer();
		expect([isDotted(), heads()]).toEqual([false, []]);
		await visit(LAYER_ID.FUBEN, me);
	}
	// Bo spoke after Ann, so his talk opens first and counts as read. The second reload brings
	// back Ann alone. The blocked one is missing both times.
	for (const left of [["Bo", "Ann"], ["Ann"]]) {
		await reload();
		expect(isDotted()).toBe(true);
		await press(screen(), "btn_gjgj1_liaotian");
		expect([talk(), heads()]).toEqual([[`I am ${left[0]?.toLowerCase()}`], left.toSorted()]);
	}
	await reload();
	expect(isDotted()).toBe(false);
});

test("the server may forget private words once the last of a row is on the device, and hears it once", async () => {
	await visit(LAYER_ID.FUBEN);
	await (await join("ann")).say("Are you there?");
	// Lets the receipt for this first message go out before the spy starts to count.
	frames(1);
	const [words] = WSChat.playerChatList as [ChatMsg];
	const ask = vi.spyOn(MSG_user_roleInfo, "send");
	// The same request serves other parts of the role too, so calls with exactly the message flag
	// are counted.
	const confirmed = () => ask.mock.calls.filter(([parts]) => parts === ROLE_FLAG.MESSAGE).length;
	// Repeats come at 0, 0.4 and 0.8 seconds, and at 1.2 nothing has been sent. The wait therefore
	// runs from the last message, not the first; 0.4 seconds later the single receipt is out.
	for (let row = 0; row < 3; row++) {
		chatScreens.takePrivate(words);
		frames(0.4);
	}
	expect(confirmed()).toBe(0);
	frames(0.4);
	expect(confirmed()).toBe(1);
});

test("whatever a frame brings is drawn and kept as one, however much others say", async () => {
	await visit(LAYER_ID.FUBEN);
	const { heard } = await join("rival");
	// Twenty is the most that one player may say at once; the twenty-first would cut him off.
	const lines = Array.from({ length: 20 }, (_, at) => `line ${at}`);
	for (const line of lines) sockets[0]?.send(`0:::${line}`);
	await vi.waitFor(() => expect(heard).toEqual(lines));
	// The rival has heard all, but the page's own socket may lag a little. This pause is real time
	// and gives the page no frame.
	await new Promise((done) => setTimeout(done, 50));
	// The spies start after the lines have arrived, so they count what the following frames do and
	// nothing before.
	const [draw, keep] = [vi.spyOn(TableView.prototype, "reloadData"), vi.spyOn(storage, "set")];
	frames(0.1);
	expect(WSChat.worldChatList.map(({ fmsg }) => fmsg)).toEqual(lines);
	// Twenty lines cost one drawing and one writing to storage, not twenty of each.
	expect([draw.mock.calls.length, keep.mock.calls.length]).toEqual([1, 1]);
});

test("whoever talks too fast is cut off, also over his next line; so is whoever leaves too much unread", async () => {
	await visit(LAYER_ID.FUBEN);
	const deaf = (await join("deaf")).socket;
	// A paused socket stays connected but reads nothing, so whatever is meant for it piles up on
	// the way.
	deaf.pause();
	const { socket, heard } = await join("rival");
	// Numbers 0 to 19 are heard. The twenty-first line, number 20, ends the connection instead.
	for (let line = 0; line < 21; line++) socket.send(`0:::${line}`);
	const isCutOff = async (one: WebSocket) => vi.waitFor(() => expect(one.readyState).toBe(WebSocket.CLOSED));
	await isCutOff(socket);
	expect(heard).toHaveLength(20);
	// The server's clock hasn't moved, so the count belongs to the player and not to his
	// connection: a single further line on a new one is too many.
	const next = (await join("rival")).socket;
	next.send("0:::Once more");
	await isCutOff(next);

	const last = await join("rival");
	// More than the network itself takes in.
	for (let sent = 0; sent < 6_000_000; sent += 20 * 1_200) {
		// Ten seconds renew the allowance, so the speaker himself stays within the limit.
		clock.advance(10 * SECOND);
		// A NUL takes six characters in JSON, so 200 of them make the 1,200 by which the loop
		// counts. Twenty lines add 24,000, and 250 rounds reach six million.
		for (let line = 0; line < 20; line++) last.socket.send(`0:::${"\0".repeat(200)}`);
		await vi.waitFor(() => expect(last.heard.length).toBe(20), { interval: 1 });
		// Emptied in place, because the message handler pushes into this same array. The next
		// round counts to twenty from zero again.
		last.heard.length = 0;
	}
	// He has to read again, or he would never notice that the server has closed his connection.
	deaf.resume();
	await isCutOff(deaf);
	expect(last.socket.readyState).toBe(WebSocket.OPEN);
});

test("the guild's talk ends with the guild, before the eyes of whoever reads it", async () => {
	await visit(LAYER_ID.FUBEN);
	const guild = await inGuild("mate", "me");
	const { say } = await join("mate");
	await press(screen(), "btn_gjgj5_leixing1");
	// Spreading the digits gives eight lines of one character each. With nine lines the newest is
	// in sight and the first can be scrolled back to.
	for (const text of ["To arms!", ..."12345678"]) await say(text, CHAT_TYPE.GUID);
	const list = find(screen(), "slv_gjgj5jl1_neirong", TableView);
	// Hides the talk of the same name above: this one reads the list on the idle screen, not the
	// chat window.
	const talk = (): string[] => texts(list);
	expect(talk()).toContain("8");
	// Other news of the guild leaves it where he reads.
	list.offset = list.within(pt(0, -9999));
	// Any change of the guild will do. The page learns of it through has, and the list must still
	// show the old line he had scrolled to.
	guild.exp++;
	await has("");
	frames(0.1);
	expect(talk()).toContain("To arms!");
	peer(DataManager.uid)("6910");
	await has("");
	frames(0.1);
	expect(talk()).toEqual([]);
});

test("a new partner does not take the talk over; a deleted one comes back with his own head and his words", async () => {
	host.showChatLayer();
	const [ann, bo] = [await join("ann"), await join("bo")];
	await settled();
	// Nobody is chosen yet, so the text has no receiver: a tip asks for one and the general title
	// stays.
	await write("Hello?");
	expect([told(), title(), shows(host, "img_liaotian01_tishi")]).toEqual([STRID.QXXZSL, STRID.SLIAO, true]);
	await ann.say("One");
	// Ann spoke first and became the partner. Bo's line adds his head but leaves title and talk
	// with her.
	await bo.say("Two");
	expect([title(), talk(), heads()]).toEqual(["Ann", ["One"], ["Ann", "Bo"]]);
	await press(headOf("Bo"), "img_lt1srd02_taoxiang");
	// The first press turned the talk to Bo. Pressed again as the chosen one, his head opens his
	// details.
	await press(headOf("Bo"), "img_lt1srd02_taoxiang");
	expect(says(host, "lb_hywjxx_mingcheng")).toBe("Bo");
	await press(host, "btn_hywjxx_guanbi");
	await press(headOf("Bo"), "btn_lt1srd02_shanchu");
	expect([title(), heads()]).toEqual(["Ann", ["Ann"]]);

	// Writing to a deleted partner brings his head back, and with it the earlier "Two".
	WSChat.Send("Late", CHAT_TYPE.PLAYER, "bo", "1");
	await until("the echo", () => heads().length === 2);
	await press(headOf("Bo"), "img_lt1srd02_taoxiang");
	expect([title(), talk()]).toEqual(["Bo", ["Two", "Late"]]);

	// A change of player on the same page: the window must open without the former one's partners.
	DataManager.uid = "somebody else";
	host.showChatLayer();
	expect([heads(), box().text]).toEqual([[], ""]);
});

test("without a connection the text stays in the box", async () => {
	host.showChatLayer(RoleFriendInfo.of({ uid: "rival", name: "Rival" }));
	await settled();
	// Closed after the window is open, so the attempt to send is what fails. The text is then
	// kept, unlike after a successful sending, which empties the box.
	WSChat.CloseChat();
	await write("Keep me");
	expect([told(), box().text]).toEqual([STRID.WLCW, "Keep me"]);
});

test("what has reached nobody is back in its field, may be said again, and never turns to somebody else", async () => {
	await visit(LAYER_ID.FUBEN);
	const [ann, bo] = [await join("ann"), await join("bo")];
	// Passes through to the real clock until tenSeconds pins it. From then on it stands still, and
	// each call adds ten seconds to the pinned value.
	const phoneClock = vi.spyOn(Date, "now");
	const tenSeconds = (): void => {
		phoneClock.mockReturnValue(Date.now() + 10 * SECOND);
		frames(1.1);
	};
	// Loses one message and returns what the field holds afterwards. The page empties the field on
	// sending, gets no echo, gives up the line after ten seconds and opens another. meanwhile runs
	// between the sending and the giving up.
	const lose = async (field: EditBox, text: string, button: string, meanwhile = async () => {}): Promise<string> => {
		tenSeconds();
		field.type(text);
		// Swallows the next send of whichever socket comes first, so nothing else may be sent
		// between here and the press.
		vi.spyOn(WebSocket.prototype, "send").mockImplementationOnce(() => {});
		await press(director.scene, button);
		await meanwhile();
		expect(field.text).toBe("");
		tenSeconds();
		await until("the next line", () => Boolean(WSChat._wsi?.isOpen));
		return field.text;
	};
	const [field, send] = [find(screen(), "tf_gjgj5lt_neirong", EditBox), "btn_gjgj5lt_fasong"];
	expect(await lose(field, "Is anybody in this tunnel?", send)).toBe("Is anybody in this tunnel?");
	await press(screen(), send);
	await until("the echo", () => ann.heard.length > 0);
	// Heard once, which shows that the first attempt really reached nobody and the second one did.
	expect(ann.heard).toEqual(["Is anybody in this tunnel?"]);
	// The field now belongs to the guild's channel, so a text meant for all must not appear there.
	// It comes back once the channel is switched again.
	expect(await lose(field, "To all", send, () => press(screen(), "btn_gjgj5_leixing1")), "to the guild").toBe("");
	await press(screen(), "btn_gjgj5_leixing1");
	frames(1.1);
	expect(field.text).toBe("To all");
	// Until he has done, nobody knows of the word that he composes.
	expect(await lose(field, "Wait for me", send, async () => field.edit()), "under his hands").toBe("");
	field.finish();
	frames(1.1);
	expect(field.text).toBe("Wait for me");

	for (const { say } of [ann, bo]) await say("Hi");
	await press(screen(), "btn_gjgj1_liaotian");
	expect(await lose(box(), "Dear Bo", "btn_liaotian01_fasong")).toBe("Dear Bo");
	const turnToAnn = () => press(headOf("Ann"), "img_lt1srd02_taoxiang");
	// "Only for Bo" is lost while Ann's talk is open. Her box stays empty, and the text waits
	// until Bo is chosen again.
	expect(await lose(box(), "Only for Bo", "btn_liaotian01_fasong", turnToAnn)).toBe("");
	await press(headOf("Bo"), "img_lt1srd02_taoxiang");
	frames(1.1);
	expect(box().text).toBe("Only for Bo");
	const close = () => press(host, "btn_liaotian01_guanbi");
	expect(await lose(box(), "Are you there, Bo?", "btn_liaotian01_fasong", close), "out of sight").toBe("");
	host.showChatLayer(RoleFriendInfo.of({ uid: "ann" }));
	frames(1.1);
	expect([title(), box().text]).toEqual(["Ann", ""]);
	// Two each: the one world line that was sent again and their own "Hi". Nothing else was
	// delivered.
	expect([ann.heard.length, bo.heard.length]).toEqual([2, 2]);
});

test("what was typed stays with those whom it was meant for, and goes once they have heard it after all", async () => {
	await inGuild("me");
	await visit(LAYER_ID.FUBEN);
	const field = (): EditBox => find(screen(), "tf_gjgj5lt_neirong", EditBox);
	const hear = (text: string, chatType: number, uid = ""): void => {
		// Calls the listeners directly, as if the server had delivered this text after all.
		for (const letGo of chatScreens.letGo) letGo({ text, chatType, uid, serverId: "" });
	};
	const publicly = (): string[] => [says(screen(), "lb_gjgj5_leixing1"), field().text];
	// Going into a fight and back builds the idle screen anew. meanwhile runs while that screen
	// isn't there, so the news has to be kept for it.
	const fight = async (meanwhile = () => {}): Promise<void> => {
		SceneManager.showFight();
		frames(0.1);
		meanwhile();
		SceneManager.BackGameScene();
		await settled();
	};
	await press(screen(), "btn_gjgj5_leixing1");
	field().type("To arms!");
	await fight();
	expect(publicly()).toEqual([STRID.LM, "To arms!"]);
	// The text goes although no field was there to be emptied, and with nothing left to say the
	// screen is back on its first channel.
	await fight(() => hear("To arms!", CHAT_TYPE.GUID));
	expect(publicly()).toEqual([STRID.SJIE, ""]);

	for (const name of ["ann", "bo"]) await (await join(name)).say("Hi");
	const turnToBo = () => press(headOf("Bo"), "img_lt1srd02_taoxiang");
	const openAnn = async (): Promise<void> => {
		host.showChatLayer(RoleFriendInfo.of({ uid: "ann" }));
		await settled();
	};
	await openAnn();
	box().type("Only for Ann");
	await turnToBo();
	box().type("Only for Bo");
	await press(host, "btn_liaotian01_guanbi");
	await openAnn();
	expect([title(), box().text]).toEqual(["Ann", "Only for Ann"]);
	// Bo's words are heard while Ann's talk is open: her draft must stay, and his must be gone
	// when his talk is opened again.
	hear("Only for Bo", CHAT_TYPE.PLAYER, "bo");
	expect(box().text).toBe("Only for Ann");
	await turnToBo();
	expect([title(), box().text]).toEqual(["Bo", ""]);
});

test("what a given-up line brings late isn't heard, but what he says on two devices is, be it the same", async () => {
	await visit(LAYER_ID.FUBEN);
	const former = await join("rival", { isLocked: true });
	// Listens before the message that brings the ping. The data has to be kept, since a pong
	// answers a ping by repeating it.
	const pinged = new Promise<Buffer>((done) => former.socket.once("ping", done));
	await tell("rival", "Are you there?");
	const receipt = await pinged;
	const [tablet, next] = [await join("rival"), await join("rival")];
	await next.say("Hello?", CHAT_TYPE.WORLD);
	former.socket.send("0:::Hello?");
	// It has lain on the same way, and is no answer to that.
	former.socket.pong(receipt);
	former.socket.close();
	// The closing handshake runs behind everything sent before it, so the server has read the late
	// line and the late pong by now.
	await vi.waitFor(() => expect(former.socket.readyState).toBe(WebSocket.CLOSED));
	await tablet.say("Is it you?", CHAT_TYPE.WORLD);
	// The same words as on the other device, but said anew on a live connection, so they are heard
	// again.
	tablet.socket.send("0:::Hello?");
	await vi.waitFor(() => expect(next.heard.slice(-3)).toEqual(["Hello?", "Is it you?", "Hello?"]));
});

test("what he says on one device keeps its order, though he closes the other one meanwhile", async () => {
	await visit(LAYER_ID.FUBEN);
	const [phone, ann, tablet] = [await join("rival", { isLocked: true }), await join("ann"), await join("rival")];
	const pinged = new Promise<Buffer>((done) => phone.socket.once("ping", done));
	phone.socket.send("0:::One");
	const ping = await pinged;
	tablet.socket.close();
	await vi.waitFor(() => expect(tablet.socket.readyState).toBe(WebSocket.CLOSED));
	// "Two" leaves while the ping is still unanswered, and with the other device gone. The answer
	// follows it, yet "One" must still be heard first.
	phone.socket.send("0:::Two");
	phone.socket.pong(ping);
	await vi.waitFor(() => expect(ann.heard).toEqual(["One", "Two"]));
});

test("the floating button opens and closes the chat, can be dragged, and outlasts jumps and fights", async () => {
	const button = host.suspendChatWindow?.touchSuspend as Node;
	// Touches the button where it stands, moves, lets go, and tells whether the chat is open
	// afterwards.
	const touch = (dx: number, dy: number, wait = 0.6): boolean => {
		const { x, y } = button.position;
		touches.began(0, x, y);
		touches.moved(0, x + dx, y + dy);
		touches.ended(0, x + dx, y + dy);
		frames(wait);
		return Boolean(host.chatLayer?.isShow);
	};
	frames(1.5);
	// A move of 30 still counts as a press and opens the chat. The next press, 0.2 seconds later,
	// is too early: it changes nothing and gives a tip. The third closes it.
	expect([touch(30, 0, 0.2), touch(0, 0), told(), touch(0, 0)]).toEqual([true, true, STRID.QNDTKL, false]);
	// One step further, 31, is a drag and opens nothing. Let go far above the screen, the button
	// is held 32 inside the edge.
	expect([touch(-31, 2000), button.position]).toEqual([false, { x: 32, y: director.height - 32 }]);
	frames(1);
	// Near the side it slides to the very edge after a while. Dropped at 300 below, it stays where
	// it was left.
	expect(button.x).toBe(0);
	touch(300, -300, 2);
	expect(button.x).toBe(300);

	host.showFriendInfoLayer(RoleFriendInfo.of({}));
	frames(0.1);
	expect([isShown(button), touch(0, 0)]).toEqual([false, false]);
	host.showChatLayer();
	frames(0.1);
	// With the chat on top of the friend's details, one press closes both.
	expect([touch(0, 0), host.popUps]).toEqual([false, []]);

	await visit(LAYER_ID.ZHENRONG);
	expect(isShown(button)).toBe(false);
	GoToAnywhere.go(18);
	await settled();
	expect([SceneManager.getCurLayerId(), button.running && isShown(button)]).toEqual([LAYER_ID.FRIENDS, true]);
	SceneManager.showFight();
	frames(0.1);
	expect(isShown(button)).toBe(false);
	SceneManager.BackGameScene();
	await settled();
	frames(1);
	expect(touch(0, 0)).toBe(true);
	host.removeAllLayers();
	// True means that removeAllLayers had closed the chat: had it still been open, this press
	// would have closed it.
	expect(touch(0, 0)).toBe(true);
});
