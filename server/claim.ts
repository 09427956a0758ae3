/**
 * One server at a time works on a folder: it keeps the accounts in memory, and another would write over what it knows. So each
 * listens on a local socket in there, which dies with its process however that ends, and tells whoever asks where the game runs.
 */
import { createHash, randomBytes } from "node:crypto";
import { once } from "node:events";
import { readdirSync, realpathSync } from "node:fs";
import { chmod, unlink } from "node:fs/promises";
import { connect, createServer, type Server } from "node:net";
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
const UNTOLD = "an address that it doesn't tell";
/** What a socket answers whose server has ended. */
const GONE = ["ECONNREFUSED", "ENOENT", "ENOTSOCK"];

/** Opens the door where a folder's servers meet, or says where the game runs already. */
type Place = (door: Server) => Promise<string | null>;

/** The folder is the caller's, or the game runs there already, at this address. */
export async function claim(folder: string): Promise<Claim | string> {
	let refusal: unknown;
	for (const place of placesOf(realpathSync(folder))) {
		try {
			return await claimAt(place);
		} catch (cause) {
			refusal = cause;
		}
	}
	log.warn(`nothing keeps a second server off ${folder}: ${refusal}`);
	return { tell() {}, end() {} };
}

async function claimAt(open: Place): Promise<Claim | string> {
	// Whoever doesn't have the place yet has nothing to say.
	let address = Promise.resolve("");
	const door = createServer((caller) => {
		caller.on("error", () => {});
		address.then((text) => caller.end(text));
	}).unref();
	const known = await open(door);
	if (known) return known;
	let tell = (_address: string): void => {};
	address = new Promise((known) => {
		tell = known;
	});
	return { tell, end: () => void door.close() };
}

/** First in the folder itself, where all meet. Not every path is short enough for that, and not every file system holds sockets. */
function placesOf(folder: string): Place[] {
	const nameOf = (path: string): string =>
		`three-kingdoms-${createHash("sha256").update(path).digest("hex").slice(0, 16)}`;
	// Windows takes large and small letters for the same.
	if (process.platform === "win32") return [(door) => openPipe(door, `\\\\.\\pipe\\${nameOf(folder.toLowerCase())}`)];
	const aside: Place = (door) => openSocket(door, tmpdir(), `${nameOf(folder)}-`);
	return Buffer.byteLength(folder) > LONGEST_FOLDER ? [aside] : [(door) => openSocket(door, folder, "server-"), aside];
}

/** A pipe's name is refused to others as long as its process lives, and then free at once. */
async function openPipe(door: Server, path: string): Promise<string | null> {
	for (;;) {
		const known = await ask(path);
		if (known) return known;
		try {
			await once(door.listen(path), "listening");
			return null;
		} catch (cause) {
			if ((cause as NodeJS.ErrnoException).code !== "EADDRINUSE") throw cause;
		}
		await pause(Math.random() * LONGEST_PAUSE);
	}
}

async function openSocket(door: Server, room: string, mark: string): Promise<string | null> {
	const names = (): string[] => readdirSync(room).filter((name) => name.startsWith(mark));
	for (;;) {
		// Another name each time: somebody may still be clearing away the former.
		const own = mark + randomBytes(4).toString("hex");
		// First the own socket, then the look round: of two who start at once, at least one sees the other.
		await once(door.listen(join(room, own)), "listening");
		// Another user's server may ask, too. Whoever took this one for a dead one has cleared it away.
		await chmod(join(room, own), 0o777).catch(() => {});
		const others = names().filter((name) => name !== own);
		const answers = await Promise.all(others.map((name) => askSocket(join(room, name))));
		const alive = answers.filter((answer) => answer !== null);
		if (alive.length === 0 && names().includes(own)) return null;
		await new Promise((closed) => door.close(closed));
		const known = alive.find((answer) => answer !== "");
		if (known) return known;
		await pause(Math.random() * LONGEST_PAUSE);
	}
}

/** A killed server leaves its socket behind: that one is cleared away. */
async function askSocket(path: string): Promise<string | null> {
	const answer = await ask(path);
	if (answer === null) await unlink(path).catch(() => {});
	return answer;
}

/** What the server behind a socket says, "" if it can't say yet; null when it is gone. */
const ask = (path: string): Promise<string | null> =>
	new Promise((done) => {
		let text = "";
		const call = connect(path);
		call.on("data", (part) => {
			text += part;
		});
		call.on("end", () => done(text));
		call.on("error", ({ code = "" }: NodeJS.ErrnoException) => {
			if (GONE.includes(code)) done(null);
			// It has just ended, or makes room for another.
			else done(code === "ECONNRESET" ? "" : UNTOLD);
		});
		call.setTimeout(PATIENCE, () => {
			done(UNTOLD);
			call.destroy();
		});
	});
