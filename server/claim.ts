/**
 * One server at a time works on a folder: it keeps the accounts in memory, and another would write over what it knows. So each
 * listens on a local socket in there, which dies with its process however that ends, and tells whoever asks where the game runs.
 */
import { createHash, randomBytes } from "node:crypto";
import { once } from "node:events";
import { readdirSync, realpathSync, unlink } from "node:fs";
import { connect, createServer } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as pause } from "node:timers/promises";
import { log } from "#kit";

export interface Claim {
	/** Until then, whoever asks waits. */
	tell(address: string): void;
	end(): void;
}

/** In bytes: paths of sockets are short. */
const LONGEST_FOLDER = 80;
/** For a server that still builds the client, or stands still. */
const PATIENCE = 20_000;
const LONGEST_PAUSE = 300;

/** The folder is the caller's, or the game runs there already, at this address. */
export async function claim(folder: string): Promise<Claim | string> {
	const { room, mark } = placeOf(realpathSync(folder));
	const own = mark + randomBytes(4).toString("hex");
	const names = (): string[] => readdirSync(room).filter((name) => name.startsWith(mark));
	// Whoever has not looked round yet has nothing to say.
	let address = Promise.resolve("");
	const door = createServer((caller) => {
		caller.on("error", () => {});
		address.then((text) => caller.end(text));
	}).unref();
	try {
		for (;;) {
			// First the own socket, then the look round: of two who start at once, at least one sees the other.
			await once(door.listen(join(room, own)), "listening");
			const others = names().filter((name) => name !== own);
			const answers = await Promise.all(others.map((name) => ask(join(room, name))));
			const alive = answers.filter((answer) => answer !== null);
			if (alive.length === 0 && names().includes(own)) break;
			await new Promise((closed) => door.close(closed));
			const known = alive.find((answer) => answer !== "");
			if (known) return known;
			await pause(Math.random() * LONGEST_PAUSE);
		}
	} catch (cause) {
		// Not every file system holds sockets.
		log.warn(`nothing keeps a second server off ${folder}: ${cause}`);
	}
	let tell = (_address: string): void => {};
	address = new Promise((known) => {
		tell = known;
	});
	return { tell, end: () => void door.close() };
}

function placeOf(folder: string): { room: string; mark: string } {
	const isWindows = process.platform === "win32";
	if (!isWindows && Buffer.byteLength(folder) <= LONGEST_FOLDER) return { room: folder, mark: "server-" };
	const name = createHash("sha256").update(folder).digest("hex").slice(0, 16);
	return { room: isWindows ? "\\\\.\\pipe" : tmpdir(), mark: `three-kingdoms-${name}-` };
}

/** What the server behind a socket says; null when it is gone. */
const ask = (path: string): Promise<string | null> =>
	new Promise((done) => {
		let text = "";
		const call = connect(path);
		call.on("data", (part) => {
			text += part;
		});
		call.on("end", () => done(text));
		call.on("error", () => unlink(path, () => done(null)));
		call.setTimeout(PATIENCE, () => {
			done("an address that it doesn't tell");
			call.destroy();
		});
	});
