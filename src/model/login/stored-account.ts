/**
 * The own accounts on this device, in its protected storage. The one played last is a single record, so that it is never
 * partly overwritten. A quick account has a password that nobody has seen: it has a record of its own, which no other
 * account and no other page of the game writes over, and whoever types its number here is let in. The numbers are sealed
 * as well, as a number is enough to name one.
 */
import type { RowId } from "#cfg/table";
import { announce, director, vault } from "#kit";

/** What a quick account is to be called, and the password that it gets with it. */
export interface AskedName {
	username: string;
	password: string;
}

interface StoredAccount {
	/** The account's number. */
	id: string;
	/** "" for a quick account. */
	username: string;
	password: string;
	/** It may have this name by now: nobody has heard yet. Then the former password is good for nothing. */
	asked?: AskedName;
}

const KEY = "account";
/** The keys of quick accounts begin so. What follows says nothing. */
const QUICK = "quick account ";
/** Earlier versions kept all but the one played last in one record. */
const FORMER_QUICK = "quick accounts";
export const NOBODY = { id: "", username: "", password: "" };

/** News that another page of the game may have stored something here. */
export const STORED_ELSEWHERE = "another page has stored an account";
vault.changedElsewhere = () => director.post("an account of another page", () => announce(STORED_ELSEWHERE));

function read<T>(key: string): T | null {
	try {
		return JSON.parse(vault.get(key) ?? "null");
	} catch {
		return null;
	}
}

const isQuick = ({ id, username, password }: StoredAccount): boolean => id !== "" && password !== "" && !username;

/** Two pages may have kept the same account at the same moment. */
const keysOf = (id: string): string[] =>
	vault.keys().filter((key) => key.startsWith(QUICK) && read<StoredAccount>(key)?.id === id);

/** An account that has got a name is no quick one any more. */
function keep(account: StoredAccount): void {
	const [key = QUICK + crypto.getRandomValues(new Uint32Array(2)).join("-"), ...others] = keysOf(account.id);
	for (const other of others) vault.remove(other);
	if (isQuick(account)) vault.set(key, JSON.stringify(account));
	else vault.remove(key);
}

function splitFormerRecord(): void {
	const former = read<Record<string, StoredAccount>>(FORMER_QUICK);
	// A page of an earlier version that is still open writes it again, and knows nothing newer.
	for (const account of Object.values(former ?? {})) if (keysOf(account.id).length === 0) keep(account);
	vault.remove(FORMER_QUICK);
}

export const storedAccount = {
	get(): StoredAccount | null {
		const known = read<Partial<StoredAccount>>(KEY);
		return known && { ...NOBODY, ...known };
	},
	set(account: StoredAccount): void {
		splitFormerRecord();
		// Earlier versions have left it in this record alone.
		const former = storedAccount.quick();
		if (former) keep(former);
		keep(account);
		vault.set(KEY, JSON.stringify(account));
	},
	/** A name is asked for; without one, it was refused. */
	noteAsked(id: RowId, asked?: AskedName): void {
		const known = storedAccount.find(String(id));
		if (!known) return;
		if (known.id === storedAccount.get()?.id) storedAccount.set({ ...known, asked });
		else keep({ ...known, asked });
	},
	forget(): void {
		vault.remove(KEY);
	},

	/** The present one, if it is a quick account. */
	quick(): StoredAccount | null {
		const present = storedAccount.get();
		return present && isQuick(present) ? present : null;
	},
	/** Of all quick accounts here. */
	quickNumbers(): string[] {
		splitFormerRecord();
		const kept = vault.keys().flatMap((key) => (key.startsWith(QUICK) && read<StoredAccount>(key)?.id) || []);
		// Earlier versions have left the present one in its record alone.
		return [...new Set(kept.concat(storedAccount.quick()?.id ?? []))];
	},
	/** What this device knows of an account that the player names, or of a quick one by its number. */
	find(account: string): StoredAccount | null {
		const present = storedAccount.get();
		if (account === "") return null;
		if (present && (present.id === account || present.username === account)) return present;
		splitFormerRecord();
		const [key] = keysOf(account);
		return key ? read(key) : null;
	},
};
