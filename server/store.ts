/**
 * Keeps the accounts, in memory and (with a folder) from one run to the next: a file for each, replaced whole,
 * before the answer that tells of a change. It knows nothing of the game, so that development can reload the game's code around it.
 */
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";
import { log } from "#kit";
import type { Account } from "./accounts";

const PAUSE = 300;

export class Store {
	private readonly accounts = new Map<string, Account>();
	/** Handed out since the last save: handlers change the records in place. */
	private readonly touched = new Set<string>();
	/** What each file holds. */
	private readonly saved = new Map<string, string>();
	private timer: NodeJS.Timeout | null = null;

	constructor(private readonly folder = "") {
		if (folder) mkdirSync(folder, { recursive: true, mode: 0o700 });
	}

	get(uid: string): Account | null {
		const account = this.accounts.get(uid) ?? this.load(uid);
		if (account) this.put(account);
		return account;
	}

	put(account: Account): void {
		this.accounts.set(account.uid, account);
		if (!this.folder) return;
		this.touched.add(account.uid);
		this.timer ??= setTimeout(() => this.save(), PAUSE);
	}

	/** Writes what changed, and says whether all of it is on the disk. What is not, is tried again with the next call. */
	save(): boolean {
		clearTimeout(this.timer ?? undefined);
		this.timer = null;
		for (const uid of [...this.touched]) {
			const text = JSON.stringify(this.accounts.get(uid));
			this.touched.delete(uid);
			if (text === this.saved.get(uid)) continue;
			const file = this.fileOf(uid);
			try {
				writeFileSync(`${file}.new`, text, { mode: 0o600 });
				renameSync(`${file}.new`, file);
				this.saved.set(uid, text);
			} catch (cause) {
				log.error(`the account in ${file} could not be saved`, cause);
				this.touched.add(uid);
			}
		}
		return this.touched.size === 0;
	}

	/** A name that came over the wire is no file name. */
	private fileOf(uid: string): string {
		return join(this.folder, `${createHash("sha256").update(uid).digest("hex").slice(0, 32)}.json`);
	}

	private load(uid: string): Account | null {
		const file = this.fileOf(uid);
		if (!this.folder || !existsSync(file)) return null;
		const text = readFileSync(file, "utf8");
		try {
			const account = JSON.parse(text) as Account;
			if (account.uid !== uid) throw new Error("it is another account's");
			this.saved.set(uid, text);
			return account;
		} catch (cause) {
			const aside = `${file}.broken-${Date.now()}`;
			renameSync(file, aside);
			log.error(`the account of "${uid}" begins anew; its broken file is kept as ${aside}`, cause);
			return null;
		}
	}
}

/** Where a user's programs keep what they remember. */
export function stateFolder(): string {
	const home = process.env["XDG_STATE_HOME"] || join(homedir(), ".local/state");
	return join(home, "three-kingdoms");
}
