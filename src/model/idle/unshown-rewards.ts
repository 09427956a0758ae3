/** What events have given and the player has not seen yet. It outlives the idle screen, but not the account. */

import { int } from "#cfg/table";
import { getInfoListByStr } from "#model/items";
import { perAccount } from "#model/per-account";

/** Counts by "kind,id". */
const own = perAccount(() => new Map<string, number>());

export const unshownRewards = {
	keep(reward: string): void {
		const kept = own();
		for (const [kind, id, count] of getInfoListByStr(reward))
			kept.set(`${kind},${id}`, (kept.get(`${kind},${id}`) ?? 0) + int(count));
	},
	/** All of it as one reward string; whoever takes it shows it. */
	take(): string {
		const reward = [...own()].map(([thing, count]) => `${thing},${count};`).join("");
		own().clear();
		return reward;
	},
};
