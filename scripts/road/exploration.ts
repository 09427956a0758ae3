/** He sends his best heroes to the first free points as soon as he may, and claims whoever is back. */
import { DataManager } from "#model/data-manager";
import { ForeignExploreManager, MAXHERO } from "#model/exploration/foreign-explore-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { withPlayer } from "../../server/accounts";
import { isOpenTo } from "../../server/unlocks";
import type { Habit, Wayfarer } from "../wayfarer";

/**
 * Teams are claimed before new ones are sent. Then the points are tried in order until the server
 * refuses one, which ends the round.
 */
function explore(player: Wayfarer): void {
	const { account } = player;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.YIZUTANXIAN)) return;
	for (const { seqId } of account.exploration.teams) player.ask("5304", { seqid: seqId });
	for (const [at, { id, isHeld }] of account.exploration.points.entries()) {
		if (isHeld) continue;
		const camp = DataManager.getBaseExploreInfoById(id)?.camp ?? 0;
		// The manager is given no account, so it has to run within `withPlayer`. The list is made
		// anew for each point, as it depends on the camp there.
		const best = withPlayer(account, () => ForeignExploreManager.getExploreDispatchHeroLsit(camp)).slice(0, MAXHERO);
		// Positions count from 1, and each id is followed by a comma, the last one too: heroes 12
		// and 7 make "12,7,".
		if (!player.ask("5302", { position: at + 1, tankseqids: best.map((hero) => `${hero.id},`).join("") })) return;
	}
}

export const habit: Habit = { arrive: explore, leave: explore };
