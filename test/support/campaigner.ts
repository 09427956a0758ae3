/** A player on the road and around it: he goes to a screen, taps, sits through fights and lets time pass. */
import { afterAll, afterEach, beforeAll, beforeEach, expect, vi } from "vitest";
import type { LayerId } from "#cfg/layer-id";
import { markers } from "#cfg/switches";
import { director, find, isShown, log, type Node, Text, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { NET } from "#net/net";
import { emptyStage } from "#ui/exhibits";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Tips } from "#utils/tips";
import "#fight/index";
import "#ui/battle-result/index";
import "#ui/level-up/index";
import "#ui/prompts/index";
import { type Account, accountOf, FILLED } from "../../server/accounts";
import { clock } from "../../server/clock";
import { weighHeroes } from "../../server/fights/fight";
import { handlers } from "../../server/handlers";
import type { Listening } from "../../server/listen";
import { answered, frames, logIn, tap, until } from "./player";

/** What the player was told, and the ids of what he sent, refreshes aside. */
export const tips: string[] = [];
export const sent: string[] = [];

const ownHandlers = new Map<number, NonNullable<ReturnType<typeof handlers.get>>>();
let server: Listening;
let players = 0;

beforeAll(async () => {
	server = await logIn("campaigner");
	for (const [id, handler] of handlers) ownHandlers.set(id, handler);
});
afterAll(() => server.close());
beforeEach(() => {
	// Soon after midnight: no test meets the next one by chance.
	clock.set();
	clock.set(clock.midnight() + 1000);
	log.clear();
	const { send } = NET;
	for (const teller of [Tips, UI_Tools])
		vi.spyOn(teller, "showTips").mockImplementation((text) => void tips.push(text));
	vi.spyOn(NET, "send").mockImplementation((data, id, ...rest) => {
		if (!id.startsWith("11")) sent.push(id);
		send(data, id, ...rest);
	});
});
afterEach(() => {
	vi.restoreAllMocks();
	for (const [id, handler] of ownHandlers) handlers.set(id, handler);
	expect(log.errors()).toEqual([]);
});

export const top = SceneManager.getTopLayer;
export const screen = (): Node => SceneManager.getCurLayer() as Node;
export const player = () => DataManager.roleBaseInfo;
export const says = (root: Node, name: string): string => find(root, name, Text).text;
/** Every text that can be seen. */
export const wordsIn = (node: Node): string[] => {
	if (!isShown(node)) return [];
	return node instanceof Text ? [node.text] : node.children.flatMap(wordsIn);
};

/** From now on the server answers a message with this code. */
export const refuse = (id: number, code: number): void => void handlers.set(id, () => code);

/** An account of its own: one as strong and as far as the filled one, or the lead alone on his first day. */
export function newPlayer(kind: "veteran" | "beginner", info: Partial<Account["role"]["roleinfo"]> = {}): Account {
	const account = accountOf(`${kind} ${++players}`);
	if (kind === "veteran") {
		const { role, lastId } = structuredClone(accountOf(FILLED));
		Object.assign(account, { role, lastId });
		role.roleinfo.waitforinfo = "";
	} else account.role.rolematrix.Site2 = "";
	Object.assign(account.role.roleinfo, info);
	weighHeroes(account);
	return account;
}

export async function enter({ uid }: Account, id: LayerId): Promise<void> {
	await answered();
	DataManager.uid = uid;
	emptyStage();
	// He has been shown what to do after a defeat.
	markers.g_LoseGuide1 = markers.g_LoseGuide2 = 1;
	frames(0.5);
	// The former player's level is no level that this one has risen from.
	player().level = 0;
	await refresh();
	player().needShowLevelUp = false;
	SceneManager.showLayer(id);
	await answered();
	frames(1.2);
	tips.length = 0;
	sent.length = 0;
}

export async function refresh(): Promise<void> {
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
}

/** On the server; the client learns of it as it would after a sleep. */
export async function wait(milliseconds: number): Promise<void> {
	clock.advance(milliseconds);
	await refresh();
	frames(1.1);
}

/** Taps, and waits for all answers. */
export async function press(root: Node, name: string): Promise<void> {
	tap(root, name);
	await answered();
	frames(0.3);
}

/** Watches the fight and taps its result away. Gives what the result said. */
export async function sitThroughFight(): Promise<string[]> {
	await until("the fight's result", () => {
		frames(0.5);
		return top().battleResult !== null;
	});
	frames(4);
	const words = wordsIn(top().battleResult as Node);
	touches.tap(director.width / 2, 20);
	frames(0.5);
	await answered();
	frames(1.2);
	return words;
}
