/** The servers of the list. Only the first is open: the others give rivals' servers their names. */
export const SERVERS = [
	{ id: "1", name: "Peach Garden" },
	{ id: "2", name: "Red Cliffs" },
	{ id: "3", name: "Hulao Gate" },
	{ id: "4", name: "Long Slope" },
] as const;

export const HOME: string = SERVERS[0].id;

export const serverNameOf = (serverId: string): string => SERVERS.find(({ id }) => id === serverId)?.name ?? "";
