/** The own account on this device. It is one record in the protected storage, so it is never partly overwritten. */
import { vault } from "#kit";

export interface StoredAccount {
	id: string;
	username: string;
	password: string;
}

const KEY = "account";
export const NOBODY: StoredAccount = { id: "", username: "", password: "" };

export const storedAccount = {
	get(): StoredAccount | null {
		try {
			const known = JSON.parse(vault.get(KEY) ?? "null") as Partial<StoredAccount> | null;
			return known ? { ...NOBODY, ...known } : null;
		} catch {
			return null;
		}
	},
	set(account: StoredAccount): void {
		vault.set(KEY, JSON.stringify(account));
	},
	forget(): void {
		vault.remove(KEY);
	},
};
