import type { ArenaRole } from "#model/arena/ladder";
import { SceneManager } from "#ui/framework/scene-manager";
import { ArenaBattleStartLayer } from "./arena-battle-start-layer";
import { BattleLayer } from "./battle-layer";
import { hideGameFrame } from "./battle-loading-layer";
import type { StageTerms } from "./panels";
import "./popups";
import { fetchScript } from "./requests";

export interface Opening extends Partial<StageTerms> {
	/** Of a duel in the arena. */
	opponent?: ArenaRole;
}

/**
 * Plays the fight that was kept last on the older layer, over the game scene. It is no screen: the way back through the
 * last screens would lead into the battle again.
 */
export function openBattle({ STAR = 0, IS_NORMAL = true, opponent }: Opening = {}): void {
	if (opponent) ArenaBattleStartLayer.getInstance().initData(opponent);
	SceneManager.getTopLayer().showBattleLoading();
	new BattleLayer({ STAR, IS_NORMAL }).loading();
}

/** A battle of the prologue, in a game scene of its own. */
export function playScriptBattle(scriptId: number, failed: () => void): void {
	const open = (): void => {
		SceneManager.showScene(true);
		hideGameFrame();
		openBattle();
	};
	fetchScript(scriptId, open, failed);
}
