/** Every screen and pop-up. */
import { DataManager } from "#model/data-manager";
import { Gain_Server_List } from "#msg/login";
import { MSG_STATE_OK, NET } from "#net/net";
import { emptyStage, exhibits } from "#ui/exhibits";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import { SERVERS } from "../../server/servers";
import { ITEM_CELLS, itemCells } from "./item-cells";

/** Milliseconds that a busy machine may take for an answer. */
const PATIENCE = 90_000;

/** Steps the game until the player record is there: without it every screen would look like an empty account's. */
export async function logIn(uid: string, step: () => Promise<unknown>): Promise<void> {
	NET.TIMEOUT = PATIENCE;
	DataManager.serverUrl = location.origin;
	DataManager.uid = uid;
	// The local server's own: by it lists tell the player's row.
	DataManager.serverId = "1";
	// Rivals are shown with the names of their servers.
	Gain_Server_List.serverInfo.arr = SERVERS.map(({ id, name }) => ({
		serverId: id,
		serverName: name,
		ip: "",
		port: 0,
		state: 0,
	}));
	const answers: (number | string)[] = [];
	SceneManager.UpdateRoleBaseInfo(
		"1",
		(_record, stateCode) => answers.push(stateCode),
		(why) => answers.push(why),
	);
	while (answers.length === 0) await step();
	if (answers[0] !== MSG_STATE_OK) throw new Error(`The game server gave no player record: ${answers[0]}`);
}

export const names = (): string[] => [...exhibits().map(({ name }) => name), ITEM_CELLS];

/** Shows one alone; says whether there is something of this name. */
export function open(name: string): boolean {
	if (name === ITEM_CELLS) {
		emptyStage();
		SceneManager.getTopLayer().addChild(itemCells());
		return true;
	}
	const one = exhibits().find((one) => one.name === name);
	if (one) {
		emptyStage();
		one.open();
	}
	return one !== undefined;
}
