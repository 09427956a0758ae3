/** Script time per frame through a whole fight, begun from the idle screen, until its result screen stands. */
import type { kxBattleOrder } from "#cfg/messages.gen";
import type { Painter } from "#kit/draw/painter";
import { arriving } from "#kit/draw/textures";
import { playFrame } from "#kit/draw/window";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Fought } from "./measures";

const FRAME = 1 / 60;
/** Frames in which a screen comes to stand. */
const SETTLING = 60;

export async function wholeFight(painter: Painter, report: kxBattleOrder): Promise<Fought> {
	const game = await import("../shot/game");
	// Plays one frame and gives its script time. The wait for the browser's frame lies before the
	// clock starts and is not counted, but whatever `act` does is.
	const frame = async (act = (): void => {}): Promise<number> => {
		await new Promise(requestAnimationFrame);
		const start = performance.now();
		act();
		playFrame(painter, FRAME);
		return performance.now() - start;
	};
	await game.logIn("filled", frame);
	SceneManager.showScene();
	for (let i = 0; i < SETTLING || arriving.size > 0; i++) await frame();
	// The first sample includes the work of starting the fight.
	const times = [await frame(() => beginFight({ fight: { type: BATTLE_TYPE.NORMAL, report } }))];
	// The loop below has no limit of its own, so a fight that never began could keep it waiting
	// for good.
	if (!SceneManager.isFight) throw new Error("The fight has not begun");
	while (!SceneManager.getTopLayer().byName("panel_ribbon")) times.push(await frame());
	for (let i = 0; i < SETTLING; i++) times.push(await frame());
	times.sort((a, b) => a - b);
	// Picks from the sorted times. With 601 of them, 0.9 gives index 540 and 1 gives 600; the "-
	// 1" keeps the latter inside the list.
	const at = (part: number): number => times[Math.floor((times.length - 1) * part)] as number;
	return { frames: times.length, usual: at(0.5), slow: at(0.9), slowest: at(1) };
}
