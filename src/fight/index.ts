/*
 * Registers the scene of the fight and two exhibits, each of which begins a fight from a sample
 * report and goes back to the game scene when closed.
 */
import { allSkills, shortFight } from "#battle/samples";
import type { kxBattleOrder } from "#cfg/messages.gen";
import { BATTLE_TYPE, type BattleType } from "#model/battle/kinds";
import { beginFight } from "#ui/framework/begin-fight";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { scenes } from "#ui/framework/screens";
import { FightScene } from "./fight-main-layer";
import "./older/exhibits";
import "./spare-exhibits";

scenes.fight = FightScene;

function exhibit(name: string, type: BattleType, report: () => kxBattleOrder): void {
	const info = { reward: "6,0,24000;26,0,860;4,70018,5;" };
	defineExhibit({
		name,
		// `report` is called on opening, not when the exhibit is defined, so neither sample is
		// made before it is wanted.
		open: () => beginFight({ fight: { type, report: report(), info } }),
		close: () => SceneManager.BackGameScene(),
	});
}
exhibit("Fight", BATTLE_TYPE.NORMAL, shortFight);
exhibit("Fight:skills", BATTLE_TYPE.TONGQUETAI, allSkills);
