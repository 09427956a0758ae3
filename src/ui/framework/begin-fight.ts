import { director } from "#kit";
import { type Fight, keepFight } from "#model/battle/keep-fight";
import { afterRefresh } from "./after-refresh";
import { SceneManager } from "./scene-manager";

interface Beginning {
	/** Left out where the message's `recv` has kept the fight already. */
	fight?: Fight;
	/** What the fight has changed of the player record: flags as in "2,4", or the kinds of items that were won. */
	refresh?: string | readonly number[];
}

/**
 * From a fight's reply to its replay: keeps the report, refreshes the player record, runs the fight scene. The server has
 * decided the fight, so it is shown even when the refresh fails.
 */
export function beginFight({ fight, refresh }: Beginning = {}): void {
	// Before the reply, or during the refresh, the player may be sent to the login, and somebody else may come in.
	if (!SceneManager.isGame && !SceneManager.isFight) return;
	const { scene } = director;
	if (fight) keepFight(fight);
	if (refresh === undefined) return SceneManager.showFight();
	afterRefresh(refresh, () => {
		if (director.scene === scene) SceneManager.showFight();
	});
}
