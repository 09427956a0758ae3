/** The game servers that the player has entered on this device, the last one first. */
import { keptList, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import type { GameServer } from "#msg/login";
import { serverOf } from "#net/addresses";
import { settings } from "#net/settings";

const KEY = "recentServer";

const sameAs =
	({ serverId }: GameServer) =>
	(other: GameServer): boolean =>
		other.serverId === serverId;

export const recentServers = {
	read: (): GameServer[] => keptList<GameServer>(KEY).filter((one) => typeof one?.serverId === "string"),

	/** With the addresses and names that they have now; whether they are open stays as it was noted. */
	readWith(listed: readonly GameServer[]): GameServer[] {
		return recentServers.read().map((server) => {
			const now = listed.find(sameAs(server));
			return now ? { ...now, state: server.state } : server;
		});
	},

	/** Forgets those that are no longer listed, and gives the last one that is, as it is now. */
	matchWith(listed: readonly GameServer[]): GameServer | null {
		const known = recentServers.readWith(listed).filter((server) => listed.some(sameAs(server)));
		if (storage.get(KEY)) storage.set(KEY, JSON.stringify(known));
		return listed.find((server) => known[0]?.serverId === server.serverId) ?? null;
	},

	/** From now on every request goes to this one. */
	enter(server: GameServer): void {
		const { serverId, serverName, ip, port } = server;
		const serverUrl = serverOf(ip, port);
		Object.assign(DataManager, { serverId, serverName, serverUrl });
		// An app's page came from no server: the one that its settings name stays.
		if (serverUrl) settings.OUTNET = serverUrl;
		const others = recentServers.read().filter((other) => !sameAs(server)(other));
		storage.set(KEY, JSON.stringify([server, ...others]));
	},
};
