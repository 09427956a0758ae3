/** What `npm start` and `npm run dev` share: the options, the accounts, the address, the end. */
import { networkInterfaces } from "node:os";
import { join, resolve } from "node:path";
import { parseArgs } from "node:util";
import { claim } from "../server/claim";
import { type ListenOptions, listen } from "../server/listen";
import { Store, stateFolder } from "../server/store";
import { Needed } from "./needed";

const PORT = 7280;
const HIGHEST_PORT = 65_535;
/** Windows keeps some ports back, and refuses them as forbidden. */
const TAKEN = ["EADDRINUSE", "EACCES"];
const HELP = `Options, and the settings that stand for them:
  --port N      GAME_PORT   the port (${PORT}, or the next one that is free)
  --host NAME   GAME_HOST   who may connect: 127.0.0.1 is this machine only, 0.0.0.0 everybody who reaches it
  --data DIR    GAME_DATA   where the accounts are kept (${stateFolder()})`;

interface Wishes {
	/** null: the first one that is free. */
	port: number | null;
	host: string;
	data: string;
}

function wishes(): Wishes {
	const text = { type: "string" } as const;
	const { values } = parseArgs({ options: { port: text, host: text, data: text } });
	const { GAME_PORT, GAME_HOST, GAME_DATA } = process.env;
	// Whoever lists all settings may leave some empty.
	const port = values.port || GAME_PORT;
	if (port && !(/^\d+$/.test(port) && Number(port) <= HIGHEST_PORT)) throw new Error(`"${port}" is no port.`);
	return {
		port: port ? Number(port) : null,
		host: values.host || GAME_HOST || "127.0.0.1",
		data: resolve(values.data || GAME_DATA || stateFolder()),
	};
}

function wishesOrHelp(): Wishes {
	try {
		return wishes();
	} catch (cause) {
		console.error(`${(cause as Error).message}\n\n${HELP}`);
		process.exit(2);
	}
}

/** `prepare` builds what the server hands out: not before the accounts are ours, since another server may hand out the same files. */
export async function serve(prepare: () => Promise<ListenOptions>): Promise<void> {
	const { port, host, data } = wishesOrHelp();
	const folder = join(data, "accounts");
	const store = usable(folder, () => new Store(folder));
	const place = await claim(folder);
	if (typeof place === "string") throw new Needed(`The game runs already at ${place}, with the accounts in ${data}.`);
	process.on("exit", () => {
		store.save();
		place.end();
	});
	usable(folder, () => store.open());
	for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"] as const) process.on(signal, () => process.exit());
	const options = await prepare();
	const at = (port: number) => listen({ ...options, host, port, store });
	// In turn: browsers know their accounts by the address, and find it again at the next start.
	const from = (first: number): ReturnType<typeof at> =>
		at(first).catch((cause) => {
			if (port !== null || !TAKEN.includes(cause.code)) throw cause;
			return from(first + 1);
		});
	const { url } = await from(port ?? PORT).catch((cause) => {
		if (cause.code === "EADDRINUSE") throw new Needed(`Port ${port} is taken: name another one, or none at all.`);
		throw new Needed(`The game can't be reached at ${host}, port ${port ?? PORT}: ${cause.message}`);
	});
	const addresses = reachable(url, host);
	// Whoever ends npm alone has to end this one, too.
	place.tell(`${addresses[0]} (process ${process.pid})`);
	// Under sudo or as a service, home is another folder.
	const played = store.isAnyLeft() ? "" : " (nobody has played there yet)";
	console.log(`\n  Three Kingdoms: ${addresses.join("\n                  ")}\n  Accounts:       ${data}${played}\n`);
}

function usable<T>(folder: string, use: () => T): T {
	try {
		return use();
	} catch (cause) {
		throw new Needed(`No accounts can be kept in ${folder}: ${(cause as Error).message}`);
	}
}

/** An open server is reached by this machine's addresses, which phones need to know. */
function reachable(url: string, host: string): string[] {
	if (host !== "0.0.0.0") return [url];
	const others = Object.values(networkInterfaces())
		.flatMap((addresses) => addresses ?? [])
		.filter(({ family, internal }) => family === "IPv4" && !internal);
	const at = (name: string): string => url.replace(host, name);
	return [
		at("127.0.0.1"),
		// Earlier versions named this one first.
		`${at("localhost")} (for whoever has an account without a name there)`,
		...others.map(({ address }) => at(address)),
	];
}
