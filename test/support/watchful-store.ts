import { log } from "#kit";
import type { Account } from "../../server/accounts";
import { Store } from "../../server/store";

/** Reports what the next start of a server would not know: a change in an account that was handed out to be looked at alone. */
export class WatchfulStore extends Store {
	/** Since the last save: those that it will write, and what the others were when somebody looked. */
	private readonly written = new Set<Account>();
	private readonly seen = new Map<Account, string>();

	/** The one that is in use, unless a test has put in another. */
	static latest: WatchfulStore | undefined;

	constructor() {
		super();
		WatchfulStore.latest = this;
	}

	override look(uid: string): Account | null {
		const account = super.look(uid);
		if (account && !this.written.has(account) && !this.seen.has(account))
			this.seen.set(account, JSON.stringify(account));
		return account;
	}

	override get(uid: string): Account | null {
		const account = super.get(uid);
		if (account) this.written.add(account);
		return account;
	}

	override put(account: Account): void {
		super.put(account);
		this.written.add(account);
	}

	override save(): boolean {
		for (const [account, text] of this.seen)
			if (!this.written.has(account) && JSON.stringify(account) !== text)
				log.error(`what has changed in the account "${account.uid}" is not saved`);
		this.seen.clear();
		this.written.clear();
		return super.save();
	}
}
