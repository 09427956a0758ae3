/** Earlier parts of the idle screen that no screen shows. They are kept in working order by these. */
import { Battlefield } from "#battle/battlefield";
import { shortFight } from "#battle/samples";
import { EMBEDDED } from "#battle/styles";
import { director, Node, pt } from "#kit";
import { BattleData } from "#model/battle/battle-data";
import { SIDES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { sampleRoad } from "../samples";
import { AdventureItem, AdventureItemLock } from "./adventure-item";
import { FightDownRecordLayer2 } from "./fight-down-record-layer2";
import { FightHead2 } from "./fight-head2";
import { IdleLayer } from "./idle-layer";
import { LevelBattleMapLayer } from "./level-battle-map-layer";
import { ShowNewCityAnim, UI_AdventureRecordCell } from "./road-news";

/** `make` gives nodes that stand one above the other, so far apart. */
function exhibit(name: string, pitch: number, make: () => Node[]): void {
	let shown: Node | undefined;
	defineExhibit({
		name,
		open() {
			shown = SceneManager.getTopLayer().addChild(new Node());
			for (const [i, node] of make().entries()) shown.addChild(node).position = pt(node.x, 140 + i * pitch);
		},
		close: () => shown?.remove(),
	});
}

exhibit("IdleLayer", 0, () => {
	const field = new IdleLayer();
	field.scale = director.width / field.width;
	return [field];
});

exhibit("AdventureItem", 250, () => {
	const owner = { EventEndCallback() {} };
	const roads = [sampleRoad(3, 0), sampleRoad(1, 0), sampleRoad(2, 3)];
	return [new AdventureItemLock(), ...roads.map((road) => new AdventureItem(road, owner))];
});

exhibit("LevelBattleMapLayer", 0, () => {
	const map = new LevelBattleMapLayer();
	map.updateMapInfo(20);
	return [map];
});

exhibit("FightDownRecordLayer2", 0, () => {
	const battleData = new BattleData().read(shortFight());
	const log = new FightDownRecordLayer2({ battleData, skip() {} });
	for (const { order } of battleData.batttleOrder) {
		const skill = order && DataManager.getBaseTankSkillById(order.skillId);
		if (order && skill) log.TakeDamageRecord(order, skill);
	}
	return [log];
});

exhibit("FightHead2", 200, () => {
	const field = new Battlefield(EMBEDDED, { 1: [], 2: [] });
	const report = new BattleData().read(shortFight());
	const units = SIDES.flatMap((side) => {
		const role = report.getBattleRoleFromSite(side, 1);
		return role ? new FightHead2(role, side, field) : [];
	});
	field.visible = false;
	for (const unit of units) unit.x = director.width / 2;
	return [field, ...units];
});

exhibit("AdventureRecordCell", 80, () =>
	["6,0,200;4,70018,1;", ""].map((eventreward) =>
		new UI_AdventureRecordCell().initData({ ...sampleRoad(), eventreward, creattime: "1798275600000" }),
	),
);

defineExhibit({ name: "NewCityAnim", open: ShowNewCityAnim, close() {} });
