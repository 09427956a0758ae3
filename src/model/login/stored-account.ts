/**
 * The own accounts on this device, in its protected storage. The one played last is a single record, so that it is never
 * partly overwritten. A quick account has a password that nobody has seen: when another account takes its place, it stays
 * beside, and whoever types its number here is let in. The numbers are sealed as well, as a number is enough to name one.
 */
import type { RowId } from "#cfg/table";
import { vault } from "#kit";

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
const QUICK = "quick accounts";
export const NOBODY = { id: "", username: "", password: "" };

function read<T>(key: string): T | null {
	try {
		return JSON.parse(vault.get(key) ?? "null");
	} catch {
		return null;
	}
}

const quickAccounts = (): Record<string, StoredAccount> => ({ ...read<Record<string, StoredAccount>>(QUICK) });

export const storedAccount = {
	get(): StoredAccount | null {
		const known = read<Partial<StoredAccount>>(KEY);
		return known && { ...NOBODY, ...known };
	},
	set(account: StoredAccount): void {
		const quick = quickAccounts();
		const former = storedAccount.quick();
		if (former) quick[former.id] = former;
		delete quick[account.id];
		vault.set(QUICK, JSON.stringify(quick));
		vault.set(KEY, JSON.stringify(account));
	},
	/** A name is asked for; without one, it was refused. */
	noteAsked(id: RowId, asked?: AskedName): void {
		const present = storedAccount.get();
		if (present?.id === String(id)) storedAccount.set({ ...present, asked });
	},
	forget(): void {
		vault.remove(KEY);
	},

	/** The present one, if it is a quick account. */
	quick(): StoredAccount | null {
		const present = storedAccount.get();
		return present?.id && present.password && !present.username ? present : null;
	},
	/** What this device knows of an account that the player names, or of a quick one by its number. */
	find(account: string): StoredAccount | null {
		const present = storedAccount.get();
		if (account === "") return null;
		if (present && (present.id === account || present.username === account)) return present;
		const quick = quickAccounts();
		return Object.hasOwn(quick, account) ? (quick[account] ?? null) : null;
	},
};
