/** Script time per frame through a whole fight, begun from the idle screen, up to its result screen. */
import type { kxBattleOrder } from "#cfg/messages.gen";
import { director } from "#kit";
import type { Painter } from "#kit/draw/painter";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Fought } from "./measures";

const FRAME = 1 / 60;
/** Frames in which the player record arrives, and in which the idle screen comes to stand. */
const SETTLING = 60;

export async function wholeFight(painter: Painter, report: kxBattleOrder): Promise<Fought> {
	const game = await import("../shot/game");
	game.logIn("filled");
	const frame = async (act = (): void => {}): Promise<number> => {
		await new Promise(requestAnimationFrame);
		const start = performance.now();
		act();
		director.step(FRAME);
		painter.frame();
		return performance.now() - start;
	};
	for (let i = 0; i < SETTLING; i++) await frame();
	SceneManager.showScene();
	for (let i = 0; i < SETTLING; i++) await frame();
	const times = [await frame(() => beginFight({ fight: { type: BATTLE_TYPE.NORMAL, report } }))];
	if (!SceneManager.isFight) throw new Error("The fight has not begun");
	while (!SceneManager.getTopLayer().byName("panel_ribbon")) times.push(await frame());
	times.sort((a, b) => a - b);
	const at = (part: number): number => times[Math.floor((times.length - 1) * part)] as number;
	return { frames: times.length, usual: at(0.5), slow: at(0.9), slowest: at(1) };
}
