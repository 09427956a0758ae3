/** The states in which the all-screens run and the camera find the lineup. */
import { DataManager } from "#model/data-manager";
import { lineupHeroes } from "#model/lineup/order";
import { lineupArgs, TANKOPENWINDOW_ID } from "./args";
import { REINFORCEMENTS } from "./heads";

const { LEVELUP, LEGENDARY, VICEHERO } = TANKOPENWINDOW_ID;
const POOREST = 5;

const at = (pageId: number, heroIdx: number) => () => Object.assign(lineupArgs, { pageId, heroIdx });

/** "ZHENRONG:break" shows a page with the strongest hero who has it, "ZHENRONG:breakPoor" with the poorest. */
export const hubSamples = {
	sample: at(LEVELUP, 0),
	samples: Object.fromEntries([
		...Object.entries(TANKOPENWINDOW_ID).flatMap(([name, id]) => [
			[name.toLowerCase(), at(id, id === LEGENDARY || id === VICEHERO ? 1 : 0)],
			[`${name.toLowerCase()}Poor`, at(id, POOREST)],
		]),
		["reinforcements", at(LEVELUP, REINFORCEMENTS)],
	]),
};

export const singleHeroSamples = {
	sample(): void {
		const spare = DataManager.roleBaseInfo.tankList.find((hero) => !hero.isShieldHero());
		lineupArgs.tankID = (spare ?? lineupHeroes()[0])?.id ?? "";
	},
};
