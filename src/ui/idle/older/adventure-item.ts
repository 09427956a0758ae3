/*
 * Plays one road as a strip in which the troop keeps its place while the ground, the event marker
 * and the enemies slide left past it. A record comes in through updateRoadInfo, which turns its
 * times into seconds and starts the walk or, if that is already over, the event. From then on
 * update adds up the frame times in `timer`, and this one clock drives roll, takeEvent and
 * endEvent. The end stops the updating and calls the owner, and the strip rests until
 * updateRoadInfo gets another record.
 */
import { BattleTools } from "#battle/battle-tools";
import { UnitAnimType } from "#battle/styles";
import type { roadInfo } from "#cfg/messages.gen";
import { ui_rorad_rorad2_json, ui_rorad_rorad3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { LANDS, type Land } from "#fight2/lands";
import {
	type Armature,
	delay,
	fadeOut,
	find,
	moveBy,
	Node,
	Picture,
	parallel,
	pt,
	removeSelf,
	rotateBy,
	scaleTo,
	sequence,
	size,
	Text,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import type { ItemRecord } from "#model/items";
import { getItemListByStr } from "#model/items";
import { shownQuality } from "#model/shown-quality";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TickingLabel } from "#utils/ticking-label";
import { EventAnim } from "./event-anim";
import { RoadBox } from "./road-box";

export const STEP_AdventureItem = { NONE: -1, WALK: 1, TAKE_EVENT: 2, EVENT_END: 3 } as const;
const { NONE, WALK, TAKE_EVENT, EVENT_END } = STEP_AdventureItem;

const LANE = size(720, 242);
/** Pixels a second. */
const bgMoveSpeed = 130;
const ROAD = 50;
/** An enemy comes every so many seconds, on walks longer than those; he is struck from so far. */
const ENEMY = { every: 8, onWalksOf: 10, reach: 250 };
const [SOLDIER, LEADER] = [1, 2];
/** Of the figures, which are drawn for the battlefield. */
const SMALL = 0.3;

const secondsBetween = (from?: string, to?: string): number => Math.trunc((Number(to) - Number(from)) / 1000);

/** One road as a strip that rolls by: its hero's troop marches to the event, sees it through, and boxes fall. */
export class AdventureItem extends Node {
	step: number = NONE;
	private readonly scenery = this.addChild(new Node());
	private readonly troop = this.addChild(new Node(), 4);
	private readonly marker = this.addChild(new EventAnim(), 5);
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad3_json), 10);
	readonly box = this.addChild(new RoadBox(find(this.ui, "img_gjgj3_baoxiang", Widget), LANE.width), 500);
	private readonly clock = find(this.ui, "img_gjgj3_shijiandi", Widget);
	private readonly takeEventTime = new TickingLabel(find(this.ui, "lb_gjgj3_shijan", Text));
	private readonly leader = this.addSoldier(this.troop, LEADER, 60, 0);
	private enemy: Armature | null = null;
	/** Seconds since the record came, and from then to the walk's end and to the event's. */
	private timer = 0;
	private walkTime = 0;
	private eventEndTime = 0;
	/** What falls at the event's end; nothing when the strip met it already under way. */
	private nextReward = "";

	constructor(
		road: roadInfo,
		private readonly owner: { EventEndCallback(): void },
	) {
		super();
		this.size = LANE;
		this.clips = true;
		const { field } = LANDS[Math.floor(Math.random() * LANDS.length)] as Land;
		// Every other picture is mirrored, so that their edges meet.
		for (const index of [0, 1, 2]) {
			// The centres lie at 360, 1080 and 1800, so the row covers 0 to 2160. roll() shifts it
			// by less than 1440, which keeps the 720 of the strip filled.
			const picture = this.scenery.addChild(new Picture(field));
			picture.stretch(LANE.width, 860);
			picture.position = pt((index + 0.5) * LANE.width, -30);
			picture.scaleX = index === 1 ? -1 : 1;
		}
		const hero = DataManager.roleBaseInfo.getTankByTankId(road.tankSeqId ?? "");
		const kind = int(hero?.getBaseInfo()?.battleimage);
		for (const column of [1, 2])
			for (const line of [1, 0, -1]) this.addSoldier(this.troop, kind, 40 - column * 70 + line * 14, line * 32);
		this.troop.position = pt(250 + Math.random() * 100, ROAD);
		this.leader.onMovement = (event) => event === "complete" && this.leader.play(UnitAnimType.RUN);
		const name = find(this.ui, "lb_gjgj3_mingcheng", Text);
		name.text = hero?.getFullName() ?? "";
		name.color = UI_Tools.getColorWithQuality(hero?.getQuality() ?? 0, true);
		// Last, because the marker is placed from troop.x.
		this.updateRoadInfo(road);
	}

	private addSoldier(parent: Node, type: number, x: number, y: number): Armature {
		// The depth is the negated height, so a soldier lower on the road is drawn over those
		// behind him. `this` is handed over here and again in onDestroy; both calls must name the
		// same strip.
		const soldier = parent.addChild(BattleTools.getRoleAnimByType(type, this), -y);
		soldier.position = pt(x, y);
		soldier.scale = type === LEADER ? SMALL * 1.25 : SMALL;
		soldier.play(UnitAnimType.RUN);
		return soldier;
	}

	protected override onDestroy(): void {
		BattleTools.removeAllArmatureFile(this);
	}

	updateRoadInfo(road: roadInfo): void {
		this.timer = 0;
		this.walkTime = secondsBetween(road.systemtime, road.walkendtime);
		// The extra second keeps endEvent behind the clock's zero: an event that ends 50 seconds
		// after the record's time gives 51 here.
		this.eventEndTime = secondsBetween(road.systemtime, road.eventendtime) + 1;
		this.updating = true;
		this.marker.showEvent(road);
		this.box.updateRoadInfo(road);
		const isUnderWay = this.walkTime <= 0;
		this.nextReward = isUnderWay ? "" : (road.eventrewardn ?? "");
		// Ten seconds of walk put it 10 * 130 + 200 = 1500 pixels ahead, so 200 are left when the
		// walk ends.
		this.marker.position = pt(this.troop.x + (isUnderWay ? 0 : this.walkTime * bgMoveSpeed + 200), ROAD - 20);
		if (isUnderWay) return this.takeEvent();
		this.step = WALK;
		this.troop.visible = true;
		this.clock.visible = false;
		this.takeEventTime.stop();
		if (this.walkTime > ENEMY.onWalksOf && !this.enemy) this.sendEnemy();
	}

	protected override update(dt: number): void {
		this.timer += dt;
		if (this.step === WALK) this.roll(dt * bgMoveSpeed);
		// Before the check for the end: a frame long enough to pass both times still runs
		// takeEvent first and endEvent after it.
		if (this.step === WALK && this.timer >= this.walkTime) this.takeEvent();
		if (this.timer >= this.eventEndTime) this.endEvent();
	}

	// ---- the march

	private roll(way: number): void {
		// Two widths and not one, because with the mirrored picture the pattern repeats only after
		// 1440: from -1439 a step of 2 leads to -1.
		this.scenery.x = (this.scenery.x - way) % (LANE.width * 2);
		this.marker.x -= way;
		const { enemy } = this;
		if (!enemy) return;
		enemy.x -= way;
		if (enemy.x - this.troop.x > ENEMY.reach) return;
		this.leader.play(UnitAnimType.ATTACK);
		enemy.run(sequence(parallel(rotateBy(0.6, 810), moveBy(0.6, 100, 120)), removeSelf()));
		this.sendEnemy();
	}

	private sendEnemy(): void {
		// It starts 8 * 130 = 1040 pixels ahead and is struck at 250, after 790 pixels or about 6
		// seconds; at that moment roll() sends the next.
		this.enemy = this.addSoldier(this, SOLDIER, this.troop.x + ENEMY.every * bgMoveSpeed, ROAD);
		// addSoldier gave it the depth -ROAD, which lies behind the scenery; 3 brings it in front
		// of that and still behind the troop at 4.
		this.enemy.depth = 3;
		this.enemy.scaleX *= -1;
		this.enemy.play(UnitAnimType.IDLE);
	}

	// ---- the event

	private takeEvent(): void {
		this.step = TAKE_EVENT;
		this.troop.visible = false;
		this.enemy?.remove();
		this.enemy = null;
		this.marker.startEvent();
		this.clock.visible = true;
		// Takes the extra second off again: with an eventEndTime of 51 and a timer of 20.02 it
		// counts down from 30 seconds.
		this.takeEventTime.countDown((this.eventEndTime - 1 - Math.trunc(this.timer)) * 1000);
	}

	private endEvent(): void {
		this.step = EVENT_END;
		this.updating = false;
		// Read before the callback: should the owner call updateRoadInfo in it, nextReward is
		// replaced and updating switched on again. That is also why updating is cleared above and
		// not after the call.
		const items = getItemListByStr(this.nextReward);
		this.owner.EventEndCallback();
		if (items.length === 0) return;
		const burst = this.addChild(UI_Tools.createNewUIAnimation("rorad_baoxiang"), 500);
		burst.position = this.troop.position;
		burst.onMovement = (event) => event === "complete" && burst.remove();
		burst.play("baozha");
		for (const item of items) this.dropBox(item);
	}

	private dropBox(item: ItemRecord): void {
		const box = this.addChild(new Widget(), 20);
		box.size = size(100, 100);
		box.anchor = pt(0.5, 0);
		box.position = this.troop.position;
		const figure = box.addChild(UI_Tools.createNewUIAnimation("rorad_baoxiang"));
		figure.x = 50;
		figure.scale = 0.8;
		figure.play("baoxiang_chuxian");
		box.run(sequence(moveBy(0.5, Math.random() * 300 - 150, 0), delay(5), removeSelf()));
		box.onTap(() => {
			// A second tap would show the label once more while the box bursts.
			box.touchEnabled = false;
			figure.onMovement = (event) => event === "complete" && box.remove();
			figure.play("baoxiang_bao");
			const label = this.addChild(
				UI_Tools.createLabelWithQuality(`${item.name} x${item.num}`, 24, shownQuality(item)),
				600,
			);
			label.position = pt(box.x, box.y + 80);
			label.scale = 0.5;
			label.run(sequence(scaleTo(0.3, 1.1), delay(0.5), parallel(moveBy(0.5, 0, 80), fadeOut(0.5)), removeSelf()));
		});
	}
}

/** The place of a road that the player does not have yet. */
export class AdventureItemLock extends Node {
	constructor() {
		super();
		this.size = LANE;
		this.addChild(UI_Tools.getUI(ui_rorad_rorad2_json));
	}
}
