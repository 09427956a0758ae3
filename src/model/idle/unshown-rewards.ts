/** What events have given and the player has not seen yet. It outlives the idle screen, but not the account. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr } from "#model/items";

/** Counts by "kind,id". */
const counts = new Map<string, number>();
let owner = "";

function own(): Map<string, number> {
	const player = `${DataManager.uid};${DataManager.serverId}`;
	if (owner !== player) counts.clear();
	owner = player;
	return counts;
}

export const unshownRewards = {
	keep(reward: string): void {
		const kept = own();
		for (const [kind, id, count] of getInfoListByStr(reward))
			kept.set(`${kind},${id}`, (kept.get(`${kind},${id}`) ?? 0) + int(count));
	},
	/** All of it as one reward string; whoever takes it shows it. */
	take(): string {
		const reward = [...own()].map(([thing, count]) => `${thing},${count};`).join("");
		counts.clear();
		return reward;
	},
};
