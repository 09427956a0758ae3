/** Earlier parts of the idle screen that no screen shows. They are kept in working order by these. */
import { Battlefield } from "#battle/battlefield";
import { shortFight } from "#battle/samples";
import { EMBEDDED } from "#battle/styles";
import { director, Node, pt, size } from "#kit";
import { BattleData } from "#model/battle/battle-data";
import { SIDES } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { defineExhibit } from "#ui/framework/exhibit";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { sampleRoad } from "../samples";
import { AdventureItem, AdventureItemLock } from "./adventure-item";
import { SPARE_SCENES } from "./event-anim";
import { FightDownRecordLayer2 } from "./fight-down-record-layer2";
import { FightHead2 } from "./fight-head2";
import { IdleLayer } from "./idle-layer";
import { LevelBattleMapLayer } from "./level-battle-map-layer";
import { createTableView, ShowNewCityAnim } from "./road-news";
import { TopChatMaskLayer } from "./top-chat-mask-layer";

/** `make` gives nodes that stand one above the other, so far apart. */
function exhibit(name: string, pitch: number, make: () => Node[]): void {
	// Shows the nodes of `make` in one column. Each keeps the x it came with and has its y
	// replaced: four nodes with a pitch of 250 stand at 140, 390, 640 and 890.
	exhibitNode(name, () => {
		const shown = new Node();
		for (const [i, node] of make().entries()) shown.addChild(node).position = pt(node.x, 140 + i * pitch);
		return shown;
	});
}

exhibit("IdleLayer", 0, () => {
	const field = new IdleLayer();
	field.scale = director.width / field.width;
	return [field];
});

exhibit("AdventureItem", 250, () => {
	// Nobody gives these lanes a new record, so each stays as it is once its event has ended.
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
	// Entries without an order, and skills that the tables do not know, write no line.
	for (const { order } of battleData.batttleOrder) {
		const skill = order && DataManager.getBaseTankSkillById(order.skillId);
		if (order && skill) log.TakeDamageRecord(order, skill);
	}
	return [log];
});

exhibit("FightHead2", 200, () => {
	// Holds no squads; it is there because FightHead2 takes a battlefield as its owner. Being
	// returned with the units it takes the first place, unseen, and they start at 340.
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

exhibit("AdventureRecords", 0, () => {
	const rewards = ["6,0,200;4,70018,1;", "", "16,280037,1;"];
	const records = rewards.map((eventreward) => ({ ...sampleRoad(), eventreward, creattime: "1798275600000" }));
	return [createTableView(size(670, 400), records)];
});

exhibit("AdventureItem:box", 0, () => {
	const road = sampleRoad(2, 3);
	const lane = new AdventureItem(road, { EventEndCallback() {} });
	// Called straight on the box from outside the lane, which is why `box` is not private there.
	lane.box.offer();
	for (const { type } of lane.box.getAllRewards()) lane.box.dropIcon(type);
	lane.box.gatherLights(pt(360, 90));
	return [lane];
});

// The scenes get their x here, in the middle of the screen, because exhibit() sets only y.
exhibit("EventScenes", 220, () =>
	Object.values(SPARE_SCENES).map((scene) => Object.assign(scene(), { x: director.width / 2 })),
);

// Not through exhibit(), which would move the layer up to y 140.
exhibitNode("TopChatMaskLayer", () => new TopChatMaskLayer());

// This is a function and not a node, so it serves as the opener itself; closing the exhibit does
// nothing.
defineExhibit({ name: "NewCityAnim", open: ShowNewCityAnim, close() {} });
