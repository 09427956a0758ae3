import { Gain_Server_List } from "./login";

/** "" for a server that the login service has not listed. */
export const getServerNameByServerId = (id: string | number): string =>
	Gain_Server_List.serverInfo.arr.find(({ serverId }) => serverId === String(id))?.serverName ?? "";
