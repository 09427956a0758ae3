/** What comes back with time: energy, vigor, crusade tokens, guild challenges. */

import { MSG_STATE_NO_USER } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { request1104, response1104 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { RAID_ATTEMPTS } from "#model/guild-raid/rules";
import { type Account, accountOf } from "./accounts";
import { pauseOf } from "./boss-pause";
import { clock, MINUTE } from "./clock";
import { handlers } from "./handlers";

const GROWING = [
	[ITEM_TYPE.TILI, "energy", "Energyresume"],
	[ITEM_TYPE.JINGLI, "vigor", "Vigorresume"],
	[ITEM_TYPE.REBEL_COUNT, "crusade", "Crusaderesume"],
	[RAID_ATTEMPTS, "guiddare", "Guiddareresume"],
] as const;

/** Brings an account up to this moment. What the player has beyond the limit stays. */
export function regrow({ role: { roleinfo } }: Account, now = clock.now()): void {
	for (const [type, value, resume] of GROWING) {
		const pace = DataManager.getBaseResumedateInfoById(type);
		const pause = int(pace?.shijian) * MINUTE;
		const most = int(pace?.zuida);
		if (roleinfo[value] < most) {
			// The machine's clock may have gone back.
			roleinfo[resume] = Math.min(roleinfo[resume] || Number.POSITIVE_INFINITY, now + pause);
			const points = Math.max(0, Math.floor((now - roleinfo[resume]) / pause) + 1);
			roleinfo[value] = Math.min(most, roleinfo[value] + points);
			roleinfo[resume] += points * pause;
		}
		if (roleinfo[value] >= most) roleinfo[resume] = 0;
	}
}

function growthOf(account: Account): response1104 {
	regrow(account);
	const { vigor, guiddare, Vigorresume, Guiddareresume } = account.role.roleinfo;
	return { Vigor: vigor, Guiddare: guiddare, Vigorresume, Guiddareresume, ...pauseOf(account) };
}

// The client asks before anybody has logged in, too.
handlers.set(1104, ({ uid }: request1104) => (uid ? growthOf(accountOf(uid)) : MSG_STATE_NO_USER));
