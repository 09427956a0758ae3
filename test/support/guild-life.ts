/** The newcomer and others in guilds. */
import { expect } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { EditBox, find, type Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { accountOf } from "../../server/accounts";
import { admit, type Guild } from "../../server/features/guild-record";
import { found, guilds } from "../../server/features/guilds";
import { has, press, screen, shownIn, visit } from "./newcomer";
import { frames } from "./player";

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

/** The hall's buildings that wear a badge, as values of `MAIN_MENU`. */
export const badges = (): number[] => shownIn(screen()).flatMap(({ name, tag }) => (name === "stateAction" ? tag : []));
