import { DataManager } from "#model/data-manager";

/** The fields with which every request begins. */
export const sender = (): { uid: string; serverid: string } => ({
	uid: DataManager.uid,
	serverid: DataManager.serverId,
});
