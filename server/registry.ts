/** What the server knows across players: logins, who is whose, paid orders. */
import { type Account, accountOf, shared, stored } from "./accounts";

export interface Login {
	/** Random, as a quick account can be bound by whoever knows it. */
	id: number;
	channel: string;
	/** "" until the account has a name. */
	username: string;
	/** The salted hash of the password; on other channels, the hash of the host's token. */
	secret: string;
}
/** One login's player on one server. */
interface Player {
	uid: string;
	login: number;
	serverId: string;
	/** The role's name; "" until there is a role. */
	name: string;
}
interface Order {
	id: string;
	uid: string;
	/** What it pays for has been credited. */
	paid: boolean;
}
interface Registry {
	logins: Login[];
	players: Player[];
	orders: Order[];
}

/** Earlier servers kept the registry in an account of this uid. */
const FORMER_KEEPER = "the registry";
const FIRST_UID = 10_001;

export const registry = (): Registry =>
	shared("registry", () => {
		const keeper: (Account & { registry?: Registry }) | null = stored.get(FORMER_KEEPER);
		return keeper?.registry ?? { logins: [], players: [], orders: [] };
	});

/** The player of a login on a server: a new one when there is none. */
export function playerOn(login: Login, serverId: string): Player {
	const { players } = registry();
	const known = players.find((player) => player.login === login.id && player.serverId === serverId);
	if (known) return known;
	const player = { uid: String(FIRST_UID + players.length), login: login.id, serverId, name: "" };
	players.push(player);
	return player;
}

export const playerOf = (uid: string): Player | undefined => registry().players.find((player) => player.uid === uid);

/** Players whom the login service doesn't know, as in tests, have a role from the start. */
export const hasRole = (uid: string): boolean => playerOf(uid)?.name !== "";

function playerUids(): string[] {
	const uids = new Set([...registry().players.map(({ uid }) => uid), ...stored.uids()]);
	return [...uids].filter((uid) => uid !== FORMER_KEEPER && hasRole(uid));
}

/** Whether others can look at this player. */
export const exists = (uid: string): boolean => playerUids().includes(uid);

/** The accounts of all who have a role. */
export const players = (): Account[] => playerUids().map(accountOf);

export const folded = (name: string): string => name.normalize("NFKC").toLowerCase();

export function isNameTaken(name: string, serverId: string): boolean {
	return registry().players.some((player) => player.serverId === serverId && folded(player.name) === folded(name));
}
