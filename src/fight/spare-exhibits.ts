/** What no fight shows at present, for the camera and the all-screens run. */
import { BattleTools } from "#battle/battle-tools";
import { FightHead } from "#battle/fight-head";
import { shortFight } from "#battle/samples";
import { FULL_SCREEN } from "#battle/styles";
import { director, Node } from "#kit";
import { BattleData } from "#model/battle/battle-data";
import { BATTLE_TYPE, SIDES, TeamType } from "#model/battle/kinds";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { FightUpLayer, FightUpState } from "./army/fight-up-layer";
import { groundOf, placesOnStage, unitScale } from "./stage";

/**
 * Gives the figures a ground and the battle data of a short sample fight without a real battle.
 */
class Ground extends Node {
	readonly style = FULL_SCREEN;
	readonly battleData = new BattleData().read(shortFight());

	constructor(enemy: string) {
		super();
		this.addChild(groundOf(BATTLE_TYPE.NORMAL, enemy));
	}
	ShowAnimationByPos(): void {}
	protected override onDestroy(): void {
		BattleTools.removeAllArmatureFile(this);
	}
}

/**
 * Only defines the exhibit: the ground is built and filled anew at each opening. Closing clears
 * every layer from the top layer, not just this one.
 */
function exhibit(name: string, enemy: string, fill: (ground: Ground) => void): void {
	const host = SceneManager.getTopLayer;
	defineExhibit({ name, open: () => fill(host().addChild(new Ground(enemy))), close: () => host().removeAllLayers() });
}

// The name picks the ground through its letter codes: they add up to 706 here, which leaves 1 of
// 3, the forest. "Liu Bei" gives 602, which leaves 2, the pass.
exhibit("FightHead", "Gan Ning", (ground) => {
	const places = placesOnStage();
	for (const side of SIDES)
		for (const role of ground.battleData.team[side]?.battleRole ?? []) {
			const unit = ground.addChild(new FightHead(role, side, ground));
			// Sites count from 1 and places from 0, so site 4 takes places[3], the first of the
			// back line. A site without a place leaves the unit where it is.
			unit.position = places[side][role.site - 1] ?? unit.position;
			unit.scale = unitScale();
		}
});

exhibit("FightUpLayer", "Liu Bei", (ground) => {
	const armies = ground.addChild(new FightUpLayer(ground));
	armies.y = director.height / 5;
	armies.changeState(FightUpState.CREATE_TEAM);
	// The teams are created first, and the fight begins 0.3 seconds later. The blows follow at 1.2
	// seconds, when both steps have been taken.
	armies.scheduleOnce(() => armies.changeState(FightUpState.FIGHT), 0.3);
	armies.scheduleOnce(() => {
		armies.TakeDamage(TeamType.RED, 2, -4500);
		armies.SetHp(TeamType.RED, 2, 50);
		armies.SetHp(TeamType.BLUE, 3, 0);
	}, 1.2);
});
