/** What the server knows of each player: the same records that it sends. */
import type { response1101 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { RoleBaseInfo } from "#model/role-base-info";

export interface Account {
	uid: string;
	role: Required<response1101>;
}

const accounts = new Map<string, Account>();

const fresh = (uid: string): Account => ({
	uid,
	role: {
		flag: "1",
		roleinfo: { rolename: "Zhao Yun", level: 46, ingot: 2350, vipLevel: 4 },
		rolevipinfo: { ItembuyInfo: "" },
		roletower: { maxStar: 72 },
	},
});

export function accountOf(uid: string): Account {
	let account = accounts.get(uid);
	if (!account) {
		account = fresh(uid);
		accounts.set(uid, account);
	}
	return account;
}

/** Applies one of the client's own rules to an account, so that client and server cannot disagree. Synchronous. */
export function withPlayer<T>(account: Account, rule: () => T): T {
	const former = DataManager.roleBaseInfo;
	const player = new RoleBaseInfo();
	DataManager.roleBaseInfo = player;
	try {
		player.LoadRoleBaseInfo(account.role);
		return rule();
	} finally {
		DataManager.roleBaseInfo = former;
	}
}
