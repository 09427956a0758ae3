import { announce } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";

/** A hero has gone or come. */
export const DISPATCHES_CHANGED = "the roll-call's dispatches changed";

/** The top bar hears of it too: these replies change vigor and ingots without a refresh. */
export function tellDispatchesChanged(): void {
	announce(DISPATCHES_CHANGED);
	SceneManager.gameLayer?.topInfo.updateInfo();
}
