/** The newcomer and others in guilds. */
import { expect } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { EditBox, find, type Node, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { accountOf } from "../../server/accounts";
import { clock } from "../../server/clock";
import { admit, type Guild } from "../../server/features/guild-record";
import { found, guilds } from "../../server/features/guilds";
import { has, host, list, press, says, screen, settled, shownIn, texts, visit } from "./newcomer";
import { frames, until } from "./player";

export const guildNamed = (name: string): Guild =>
	guilds().find((guild) => guild.name === name) ?? expect.unreachable(`no guild "${name}"`);

/** The guild "Oath" of these players, the first of them its leader; "me" is the newcomer. */
export async function inGuild(...members: string[]): Promise<Guild> {
	const [leader = "", ...others] = members.map((uid) => accountOf(uid === "me" ? DataManager.uid : uid).uid);
	const guild = found("Oath", 1, leader);
	for (const uid of others) admit(guild, uid);
	await has("");
	return guild;
}

/** On to the next time that the clocks of this machine show so; the client is told. */
export async function atHour(hour: number, minute = 0, second = 0): Promise<void> {
	const next = new Date(clock.now());
	if (next.setHours(hour, minute, second, 0) < clock.now()) next.setDate(next.getDate() + 1);
	clock.set(next.getTime());
	await has("");
}

export const isAt = (id: number): boolean => SceneManager.getCurLayerId() === id;

/** Through the hall, as a player comes there. */
export async function enterBuilding(building: string, ...taps: string[]): Promise<void> {
	await visit(LAYER_ID.ARMYGROUP);
	await press(screen(), `img_jtjt2_${building}`);
	for (const name of taps) await press(screen(), name);
	frames(1.4);
}

export const typeIn = (root: Node | null, name: string, words: string): void =>
	find(root as Node, name, EditBox).type(words);

/** Scrolls to the row in which this label says so. */
export function rowWhere(label: string, words: string): Node {
	const rows = list();
	for (let index = 0; index < rows.entries.length; index++) {
		rows.centerRow(index);
		const row = rows.cellAtIndex(index) as Node;
		if (says(row, label) !== words) continue;
		frames(0.1);
		return row;
	}
	return expect.unreachable(`no row "${words}"`);
}

/** The hall's buildings that wear a badge, as values of `MAIN_MENU`. */
export const badges = (): number[] => shownIn(screen()).flatMap(({ name, tag }) => (name === "stateAction" ? tag : []));

/** Watches a replay to its end, taps the result away, and gives what that said. */
export async function sitThroughFight(): Promise<string[]> {
	await until("the fight's result", () => {
		frames(0.5);
		return SceneManager.isFight && host.popUps.some((popUp) => texts(popUp).length > 0);
	});
	frames(4);
	const words = host.popUps.flatMap((popUp) => texts(popUp));
	touches.tap(360, 20);
	frames(0.5);
	await settled();
	frames(1.2);
	return words;
}
