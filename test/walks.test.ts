/** Players who tap whatever they see, are sent to other screens and lose their login or a reply at any moment, on any day. */

import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { director, log, type Node, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { settings } from "#net/settings";
import { exhibits } from "#ui/exhibits";
import { Tips } from "#utils/tips";
import { clock, WEEK } from "../server/clock";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import { enterGame } from "#ui/login/enter-game";
import { accountOf, BEGINNER } from "../server/accounts";
import { beginTutorial } from "../server/beginner";
import { type Listening, listen } from "../server/listen";
import { answered, caughtUp, chooser, frames, inSight, until } from "./support/player";
import { orderOf } from "./support/pupil";

/** `WALKS=2000 npx vitest run test/walks.test.ts` goes further. */
const WALKS = Number(process.env["WALKS"] ?? 140);
const STEPS = 20;
const ACCOUNTS = ["filled", "filled", "somebody", BEGINNER];
/** About so many taps. */
const TUTORIAL = 35;
/** Seconds of the game, a whole fight too. */
const PATIENCE = 120;
/** After so many he tries the buttons that he sees. */
const WAITING = 8;

let server: Listening;
let roles = 0;
let isNextLost = false;
/** Refusals for which the player has read a number. */
const wordless: string[] = [];
beforeAll(async () => {
	const { fetch } = globalThis;
	vi.spyOn(globalThis, "fetch").mockImplementation(async (...request) => {
		// On the login scene the player would try again, which the walker doesn't know.
		const isLost = isNextLost && SceneManager.isGame;
		if (isLost) isNextLost = false;
		const answer = await fetch(...request);
		if (isLost) throw new Error("lost");
		return answer;
	});
	const { showTips } = Tips;
	vi.spyOn(Tips, "showTips").mockImplementation((text) => {
		if (text.startsWith(STRID.WZCWDM.split("#")[0] as string)) wordless.push(text);
		showTips(text);
	});
	server = await listen();
	settings.origin = server.url;
	DataManager.init();
	SceneManager.init();
	await logIn("filled");
});
afterAll(() => server.close());

/** Those of the uppermost pop-up, if there is one. */
function targets(): Node[] {
	const { popUps, gameGuideLayer } = SceneManager.getTopLayer();
	const root = popUps.findLast((popUp) => popUp !== gameGuideLayer) ?? (director.scene as Node);
	const found = inSight(root).filter((node) => node instanceof Widget && node.touchEnabled);
	return found.length > 0 ? found : [root];
}

async function logIn(uid: string): Promise<void> {
	SceneManager.showLogin(true);
	DataManager.onSwitchAccount();
	Object.assign(DataManager, { uid, serverUrl: server.url });
	enterGame();
	await answered();
}

type Chooser = ReturnType<typeof chooser>;

/** Samples are made for the filled account; whoever logs in later gets around by taps. */
async function fromExhibit(anyOf: Chooser): Promise<string> {
	await logIn("filled");
	const start = anyOf(exhibits());
	start.open();
	return start.name;
}
async function fromScreen(anyOf: Chooser): Promise<string> {
	await logIn("filled");
	const start = anyOf(exhibits().filter(({ name }) => name in LAYER_ID));
	start.open();
	return start.name;
}
async function fromBossFight(): Promise<string> {
	await logIn(`challenger ${++roles}`);
	for (const name of [GUIDE_BTN_NAME.CITY_CHALLENGE, GUIDE_BTN_NAME.BTN_RORAD_START]) {
		frames(1.2);
		tapOn(GuideManager.getTarget(name) as Node);
		await answered();
	}
	await until("the fight", () => SceneManager.isFight);
	return "a boss fight";
}
/** A new role that has followed the hand for some way. */
async function fromTutorial(anyOf: Chooser): Promise<string> {
	const uid = `${BEGINNER} ${++roles}`;
	beginTutorial(accountOf(uid).role);
	await logIn(uid);
	expect(GuideManager.isGuiding()).toBe(true);
	const orders = anyOf(Array.from({ length: TUTORIAL }, (_, at) => at));
	for (let done = 0; done < orders; done++) {
		frames(0.5);
		await answered();
		await isLedOn();
		const order = orderOf(director);
		if (order) touches.tap(order.x, order.y);
	}
	return `the tutorial after ${orders} steps`;
}
const STARTS = [fromExhibit, fromExhibit, fromScreen, fromScreen, fromScreen, fromBossFight, fromTutorial];

function tapOn({ worldRect: { x, y, width, height } }: Node): void {
	touches.tap(x + width / 2, y + height / 2);
}

/** A guide takes every other touch: one that neither asks for something nor lets the player go is a dead end. */
async function isLedOn(): Promise<boolean> {
	for (let time = 0; time < PATIENCE; time += 0.5) {
		if (!GuideManager.isGuiding() || orderOf(director)) return true;
		if (time > WAITING) tapOn(targets().at(-1 - ((time * 2) % targets().length)) as Node);
		frames(0.5);
		await answered();
	}
	return false;
}

test.each(Array.from({ length: WALKS }, (_, seed) => seed))(
	"walk %i meets no fault and no empty scene",
	async (seed) => {
		const anyOf = chooser(seed);
		log.clear();
		const trail = [await STARTS[seed % STARTS.length]?.(anyOf)];
		const way = (): string => trail.join(" > ");
		for (let step = 0; step < STEPS; step++) {
			frames(anyOf(SceneManager.isFight ? [0.02, 0.3, 2, 6] : [0.02, 0.3, 0.3, 1]));
			const roll = anyOf(Array.from({ length: 30 }, (_, at) => at));
			if (roll === 0) {
				trail.push("a login");
				await logIn(anyOf([...ACCOUNTS, DataManager.uid]));
			} else if (roll === 1) {
				trail.push("the login is lost");
				SceneManager.showLogin(true);
			} else if (roll === 2) {
				trail.push("the next reply is lost");
				isNextLost = true;
			} else if (roll === 3) {
				const [what, time] = anyOf([
					["midnight", clock.midnight() - clock.now()],
					["a week", WEEK],
				] as const);
				trail.push(`${what} passes`);
				clock.advance(time);
			} else if (roll > 8 && (GuideManager.isGuiding() || orderOf(director))) {
				expect(await isLedOn(), way()).toBe(true);
				const order = orderOf(director);
				trail.push(`"${order?.words}"`);
				// Some tap twice.
				for (let taps = anyOf([1, 1, 2]); order && taps > 0; taps--) touches.tap(order.x, order.y);
			} else {
				const target = anyOf(targets());
				trail.push(target.label);
				tapOn(target);
			}
			if (roll % 4 > 0) await answered();
		}
		await answered();
		isNextLost = false;
		await caughtUp();
		frames(1);
		expect(await isLedOn(), way()).toBe(true);
		expect(log.errors(), way()).toEqual([]);
		expect(
			log.lines.map(({ text }) => text).filter((text) => /^(no handler|no picture|nobody keeps)/.test(text)),
			way(),
		).toEqual([]);
		expect(wordless.splice(0), way()).toEqual([]);
		expect(director.scene?.alive && director.scene.running, way()).toBe(true);
		expect(inSight(director.scene as Node).length, way()).toBeGreaterThan(10);
		if (SceneManager.isGame) expect(SceneManager.getCurLayer()?.running, way()).toBe(true);
	},
);
