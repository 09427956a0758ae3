/**
 * Keeps the accounts and the records that they share, in memory and (with a folder) from one run to the next: a file for each, replaced whole,
 * before the answer that tells of a change. It knows nothing of the game, so that development can reload the game's code around it.
 */
import { createHash } from "node:crypto";
import {
	accessSync,
	constants,
	existsSync,
	mkdirSync,
	readdirSync,
	readFileSync,
	renameSync,
	statSync,
	writeFileSync,
} from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";
import { guarded, log } from "#kit";
import type { Account } from "./accounts";

const PAUSE = 300;

/** What a file holds: an account, or a shared record under its key. */
type Kept = Account | { uid: string; shared: unknown };

/** Names of files begin so. No uid that comes over the wire can name a shared record. */
const SHARED = "shared-";
const ACCOUNT = "";
const FILE = ".json";
/** Each file has a twin, in case that something damages it. */
const TWIN = ".twin";

/** A name that came over the wire is no file name. */
const nameOf = (kind: string, uid: string): string =>
	`${kind}${createHash("sha256").update(uid).digest("hex").slice(0, 32)}${FILE}`;

export class Store {
	/** By the name of its file, as `touched` and `saved`. */
	private readonly kept = new Map<string, Kept>();
	/** File names by kind and uid: hashing them anew would take longer than all the rest of a look at all players. */
	private readonly files = new Map<string, string>();
	/** Handed out to be changed since the last save: handlers change the records in place. */
	private readonly touched = new Set<string>();
	/** What each file holds. */
	private readonly saved = new Map<string, string>();
	/** When the folder was changed last, as far as we know. */
	private changedAt = Number.NaN;
	private timer: NodeJS.Timeout | null = null;

	/** Whether it lasts from one run to the next. */
	readonly lasts: boolean;

	constructor(private readonly folder = "") {
		this.lasts = folder !== "";
		if (!folder) return;
		makeFolder(folder);
		accessSync(folder, constants.W_OK);
	}

	/** Reads what all players share. Throws if it can't, as after another user's start: then nobody could play. */
	open(): void {
		for (const name of readdirSync(this.folder)) {
			const record = name.startsWith(SHARED) && name.endsWith(FILE) ? this.load(name) : null;
			if (record) this.kept.set(name, record);
		}
	}

	get(uid: string): Account | null {
		return this.take(ACCOUNT, uid) as Account | null;
	}

	/** The same for whoever changes nothing: writing an account out, to see whether it is another now, takes long. */
	look(uid: string): Account | null {
		return this.find(ACCOUNT, uid) as Account | null;
	}

	put(account: Account): void {
		this.keep(ACCOUNT, account);
	}

	/** Whether the disk holds any account, be it damaged. */
	isAnyLeft(): boolean {
		return this.folder !== "" && readdirSync(this.folder).some((name) => /^[0-9a-f]{32}\.json/.test(name));
	}

	/** Of the accounts that were asked for since the server started. */
	uids(): string[] {
		return [...this.kept.values()].flatMap((one) => ("shared" in one ? [] : one.uid));
	}

	shared<T>(key: string, make: () => T): T {
		const known = this.take(SHARED, key);
		if (known && "shared" in known) return known.shared as T;
		const shared = make();
		this.keep(SHARED, { uid: key, shared });
		return shared;
	}

	/** Forgets all that is not on the disk. */
	forget(): void {
		this.save();
		this.kept.clear();
		this.touched.clear();
	}

	/** Without a folder. Each call of what it returns leads back to what is kept now. */
	remember(): () => void {
		const known = structuredClone(this.kept);
		return () => {
			this.kept.clear();
			for (const [name, record] of structuredClone(known)) this.kept.set(name, record);
		};
	}

	/** Writes what changed, and says whether all of it is on the disk. What is not, is tried again with the next call. */
	save(): boolean {
		clearTimeout(this.timer ?? undefined);
		this.timer = null;
		if (this.folder) guarded(`a look at ${this.folder}`, () => this.findLost());
		for (const name of [...this.touched]) {
			const text = JSON.stringify(this.kept.get(name));
			this.touched.delete(name);
			if (text === this.saved.get(name)) continue;
			const file = join(this.folder, name);
			try {
				replace(file, text, true);
				replace(file + TWIN, text, false);
				this.saved.set(name, text);
			} catch (cause) {
				log.error(`the account in ${file} could not be saved`, cause);
				this.touched.add(name);
			}
		}
		if (this.folder) this.changedAt = changeOf(this.folder);
		return this.touched.size === 0;
	}

	/** What somebody has deleted, as cleaners of temporary folders do, is written anew while it is still known here. */
	private findLost(): void {
		if (this.kept.size === 0 || changeOf(this.folder) === this.changedAt) return;
		makeFolder(this.folder);
		const there = new Set(readdirSync(this.folder));
		for (const name of this.kept.keys()) {
			if (there.has(name) && there.has(name + TWIN)) continue;
			this.saved.delete(name);
			this.touched.add(name);
		}
	}

	private take(kind: string, uid: string): Kept | null {
		const record = this.find(kind, uid);
		if (record) this.keep(kind, record);
		return record;
	}

	private fileOf(kind: string, uid: string): string {
		return this.files.get(`${kind}:${uid}`) ?? nameOf(kind, uid);
	}

	private find(kind: string, uid: string): Kept | null {
		const name = this.fileOf(kind, uid);
		const known = this.kept.get(name);
		if (known) return known;
		const record = this.load(name, uid);
		if (!record) return null;
		this.kept.set(name, record);
		// One of its two files is lost.
		if (!this.saved.has(name)) this.keep(kind, record);
		return record;
	}

	private keep(kind: string, record: Kept): void {
		const name = this.fileOf(kind, record.uid);
		this.files.set(`${kind}:${record.uid}`, name);
		this.kept.set(name, record);
		if (!this.folder) return;
		this.touched.add(name);
		this.timer ??= setTimeout(() => this.save(), PAUSE);
	}

	private load(name: string, uid = name): Kept | null {
		if (!this.folder) return null;
		const file = join(this.folder, name);
		let refusal: unknown;
		for (const path of [file, file + TWIN].filter(existsSync)) {
			try {
				const text = readFileSync(path, "utf8");
				const record = parsed(text, name);
				if (record) {
					// With one of the two alone, the next save writes both.
					if (path === file && existsSync(file + TWIN)) this.saved.set(name, text);
					return record;
				}
				const aside = `${path}.broken-${Date.now()}`;
				renameSync(path, aside);
				log.error(`the file of "${uid}" is damaged, and kept as ${aside}`);
			} catch (cause) {
				// A bad sector, or another user's file: nobody knows what is in there.
				refusal = cause;
			}
		}
		if (refusal) throw refusal;
		return null;
	}
}

const makeFolder = (folder: string): void => void mkdirSync(folder, { recursive: true, mode: 0o700 });

/** When a file came or went there last. */
const changeOf = (folder: string): number => statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? Number.NaN;

/** null: it is damaged, or another's. */
function parsed(text: string, name: string): Kept | null {
	try {
		const record = JSON.parse(text) as Kept;
		return nameOf("shared" in record ? SHARED : ACCOUNT, record.uid) === name ? record : null;
	} catch {
		return null;
	}
}

/** Flushed first, the new name never stands for half a file, even after a power cut. */
function replace(file: string, text: string, flush: boolean): void {
	writeFileSync(`${file}.new`, text, { mode: 0o600, flush });
	renameSync(`${file}.new`, file);
}

/** Where a user's programs keep what they remember. */
export function stateFolder(): string {
	const home = process.env["XDG_STATE_HOME"] || join(homedir(), ".local/state");
	return join(home, "three-kingdoms");
}
