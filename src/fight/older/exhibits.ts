/** No tap leads to the older replay: here it is opened for the camera and the all-screens run. */
import { shortFight } from "#battle/samples";
import { SKILL_TYPE } from "#cfg/hero-kinds";
import type { kxBattleOrder } from "#cfg/messages.gen";
import { accessor, int } from "#cfg/table";
import { Node, pt } from "#kit";
import { ArenaRole } from "#model/arena/ladder";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE, type BattleType, BuffIconType, SIDES } from "#model/battle/kinds";
import { CityManager } from "#model/campaign/city-manager";
import { PASSCONDITION_TYPE } from "#model/tower/floors";
import { MSG_tower_battle } from "#msg/tower";
import { defineExhibit } from "#ui/framework/exhibit";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { SceneManager } from "#ui/framework/scene-manager";
import { SkillNameLabel } from "./banners";
import { CGLayer } from "./cg-layer";
import { Field } from "./field";
import { createBattleTeam } from "./muster";
import { type Opening, openBattle } from "./open-battle";
import { fetchWave } from "./requests";
import { bossFight, move } from "./samples";
import { CoSkillLayer, createBounceBullet, roleIdleAnim } from "./spare";
import { TestMenu } from "./test-menu";

const INFO = { reward: "6,0,24000;26,0,860;4,70018,5;", coin: 1200, prestige: 10, olderRank: 120, rank: 96 };
/** Stages outside every city: three waves with reinforcements, and an elite one that a script follows. */
const STAGES = { waves: 690001, elite: 690002 };

/**
 * An empty name gives "BattleLayer", and ":boss" gives "BattleLayer:boss". Closing also removes
 * the loading layer, so an exhibit that is closed while still loading leaves none behind.
 */
function exhibit(name: string, open: () => void): void {
	const close = (): void => {
		SceneManager.getTopLayer().removeBattleLoading();
		SceneManager.BackGameScene();
	};
	defineExhibit({ name: `BattleLayer${name}`, open, close });
}

function play(type: BattleType, report: kxBattleOrder, opening?: Opening): void {
	// openBattle is handed only the opening, so the fight has to be kept before the call.
	keepFight({ type, report, info: INFO });
	openBattle(opening);
}

exhibit("", () => play(BATTLE_TYPE.BOSS, shortFight()));
exhibit(":boss", () => play(BATTLE_TYPE.BOSS, bossFight(), { STAR: 3 }));
exhibit(":arena", () => {
	const opponent = new ArenaRole().read({ roleName: "Lord of Xiliang", tankId: 80020, fighting: 48_210, quality: 5 });
	play(BATTLE_TYPE.ARENA, shortFight(), { opponent });
});
exhibit(":tower", () => {
	// The condition belongs neither to the report nor to the opening. It is written into the
	// shared message object before the battle opens, and it stays there afterwards.
	MSG_tower_battle.clientInfo.conditionInfo = { passType: PASSCONDITION_TYPE.LEFTBLOOD, passValue: 70 };
	play(BATTLE_TYPE.EXPEDITION, shortFight());
});
// The names become "BattleLayer:waves" and "BattleLayer:elite". The battle opens in the callback
// of fetchWave, and no sample report is kept here; only the elite stage gets IS_NORMAL as false.
for (const [name, stageId] of Object.entries(STAGES)) {
	const open = (): void => openBattle({ STAR: 3, IS_NORMAL: stageId !== STAGES.elite });
	exhibit(`:${name}`, () => fetchWave(stageId, 1, open, () => {}));
}

/** "BattleLayerMove:H_3" and so on, by the rows' keys. */
const KINDS: Record<string, number> = { P: SKILL_TYPE.NORMAL, J: SKILL_TYPE.SKILL, H: SKILL_TYPE.SUPER_SKILL };
for (const { id } of accessor("SkillConfig").all()) {
	// "H_3" splits into "H" and "3", which plays a SUPER_SKILL with effect 3. A prefix that KINDS
	// lacks falls back to kind 0.
	const [prefix = "", effectId] = id.split("_");
	exhibit(`Move:${id}`, () => play(BATTLE_TYPE.BOSS, move(KINDS[prefix] ?? 0, int(effectId))));
}

// The callback does nothing, so a tap hides the hint and the card stays in sight.
for (const card of [0, 1, 2] as const) exhibitNode(`CGLayer:${card}`, () => new CGLayer(card, () => {}));

// Puts a field with both teams and the spare pieces on one node, without going through openBattle,
// so each step that the teams and the ground need is done here by hand.
exhibitNode("BattleSpares", () => {
	const all = new Node();
	const field = all.addChild(new Field());
	// createBattleTeam is handed no report, so the fight is kept before the teams are made.
	keepFight({ type: BATTLE_TYPE.BOSS, report: shortFight() });
	field.bgLayer.initBg(CityManager.getBaseDuplicateById(STAGES.elite));
	for (const side of SIDES) createBattleTeam(field, side, "standing", false);
	all.addChild(new TestMenu());
	all.addChild(new SkillNameLabel(true)).position = pt(360, 40);
	const banner = all.addChild(new CoSkillLayer());
	// Runs as the banner's callback. Each role holds the buff for 1 s before resetRoleInfo clears
	// it, which leaves time to see the figure come and go.
	const stir = (): void => {
		for (const role of field._allRoleList) {
			role.addBuffByType(BuffIconType.STATUS_INVINCIBLE);
			field.later(1, () => role.resetRoleInfo());
			role.showTrack();
			roleIdleAnim(role);
		}
		createBounceBullet(field.effectLayer, pt(160, 356), pt(560, 800), "xiaodaodan1_1");
	};
	// The wait is on the field's clock and lets the standing teams be seen before the banner
	// covers them.
	field.later(1.2, () => banner.Show(stir));
	return all;
});
