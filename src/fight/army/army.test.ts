/*
 * Drives the army view by its outside calls alone: states, life percentages and the victory. The
 * clock is stepped by hand, and the checks read target, state and animation after each stretch.
 */
import { expect, test } from "vitest";
import { director, log, Scene } from "#kit";
import { BattleData } from "#model/battle/battle-data";
import { FightGroupState } from "./fight-group";
import { FightUpLayer, FightUpState } from "./fight-up-layer";

const pass = (seconds: number): void => {
	for (let time = 0; time < seconds; time += 0.05) director.step(0.05);
};

test("a group marches at the enemy before it, thins out with its hero's life, and turns to the next when that one is routed", () => {
	const side = (teamType: number, ...sites: number[]) => ({
		teamType,
		tankInfo: sites.map((site) => ({ TankId: 80079, site, Hp: 10, PartnerMaxHp: 10, PartnerQuality: 1 })),
	});
	const armies = new FightUpLayer({
		battleData: new BattleData().read({ result: 1, teamList: [side(1, 5), side(2, 1, 2, 5)] }),
	});
	director.run(new Scene());
	director.scene?.addChild(armies).changeState(FightUpState.CREATE_TEAM);
	pass(0.5);
	expect(armies.curState).toBe(FightUpState.READY);
	armies.changeState(FightUpState.FIGHT);
	const group = armies.getGroup(1, 5);

	// Site 5 faces 2, has 5 behind that, and takes 1 last. Six seconds cover the longest march, at
	// most 400 points at 100 a second. Site 1 is spared so that somebody is left to lose.
	const targets = [2, 5, 1].map((site) => {
		pass(6);
		const fought = [group?.curState, group?.target?.roleData.site];
		if (site !== 1) armies.SetHp(2, site, 0);
		return fought;
	});
	expect(targets).toEqual([2, 5, 1].map((site) => [FightGroupState.ATTACK, site]));

	// Of twelve, 50 percent is 6; 5 percent is 0.6 but leaves 1; 100 raises the fallen again.
	const standing = [50, 5, 100].map((percent) => {
		armies.SetHp(1, 5, percent);
		return group?.unitList.filter(({ dead }) => !dead).length;
	});
	expect(standing).toEqual([6, 1, 12]);

	armies.TeamWin();
	armies.changeState(FightUpState.FIGHT_END);
	pass(2);
	expect([group, armies.getGroup(2, 1)].map((one) => one?.unitList[0]?.curAnimType)).toEqual(["shengli", "siwang"]);
	expect(log.errors()).toEqual([]);
});
