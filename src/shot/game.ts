/** Every screen and pop-up. */
import { DataManager } from "#model/data-manager";
import { Gain_Server_List } from "#msg/login";
import { emptyStage, exhibits } from "#ui/exhibits";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import { SERVERS } from "../../server/servers";
import { ITEM_CELLS, itemCells } from "./item-cells";

export function logIn(uid: string): void {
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
	SceneManager.UpdateRoleBaseInfo("1");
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
