/** One guild's half of the battlefield: six lines of heads, their fronts towards the middle. */
import { ui_juntuan_juntuanzhan_zhandou6_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Bar, call, delay, find, moveBy, Node, pt, repeat, rgb, sequence, Text, tintTo, WHITE, Widget } from "#kit";
import { LINES, PLACES } from "#model/guild-war/kinds";
import type { Host, Warrior } from "#model/guild-war/round";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showMember } from "./faces";

/** Seconds of one exchange: the lunge, the hold, the return. */
export const [moveUpTime, HOLD, moveDownTime] = [0.01, 0.8, 1.2];
const LUNGE = 75;
const [LINE_WIDTH, PLACE_HEIGHT] = [114, 113];
/** From the middle of the field to that of a front place. */
const FRONT = 138;
/** Both effects are drawn so far above their origin. */
const EFFECT_HEIGHT = 60;
/** The blade flies so far ahead of its origin. */
const SLASH_REACH = 80;
/** The upper half's losses begin so much lower, to end below the names. */
const BELOW_NAME = 24;
const VACANT_OPACITY = 70;
const RED = rgb(255, 0, 0);
const DAMAGE = rgb(255, 90, 70);

/** 1 for the upper half, -1 for the lower. */
type Side = 1 | -1;

class Place extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_juntuanzhan_zhandou6_json));
	readonly head = ItemCell.inBox(find(this.ui, "img_jtjtzzd6_juese", Widget), true);
	private readonly mark = find(this.ui, "lb_jtjtzzd6_pai", Text);

	initData(member: Warrior | null, place: number): void {
		showMember(
			this.head,
			find(this.ui, "lb_jtjtzzd6_mingcheng", Text),
			member && { ...member, name: member.playerName },
		);
		this.ui.opacity = member ? 255 : VACANT_OPACITY;
		this.showLife(member);
		if (!member) this.mark.text = String(place + 1);
	}

	showLife(member: Warrior | null): void {
		const { leftHp = 0, totalHp = 0 } = member ?? {};
		find(this.ui, "pb_jtjtzzd6_xuetiao", Bar).percent = (leftHp * 100) / Math.max(1, totalHp);
		this.head.setIconGray(leftHp === 0);
		this.mark.text = leftHp === 0 ? STRID.ZWANG : "";
	}
}

export class UI_LineBattlePanel extends Node {
	private readonly places: Place[];
	private readonly front: Place;
	private readonly slash = UI_Tools.createSceneEffectAnimation("daoguang_A");
	private readonly sparks = UI_Tools.createSceneEffectAnimation("shoujiA");
	private readonly damage = new Text("", 26);

	constructor(private readonly side: Side) {
		super();
		this.front = new Place();
		this.places = [this.front, ...Array.from({ length: PLACES - 1 }, () => new Place())];
		for (const [at, place] of this.places.entries()) this.addChild(place, -at).y = side * (FRONT + at * PLACE_HEIGHT);
		this.slash.rotation = -side * 90;
		this.slash.position = pt(side * EFFECT_HEIGHT, -side * SLASH_REACH);
		this.sparks.y = -EFFECT_HEIGHT;
		this.damage.color = DAMAGE;
		this.damage.font = { ...this.damage.font, bold: true };
		this.damage.setOutline(undefined, 2);
		for (const effect of [this.slash, this.sparks, this.damage]) this.front.addChild(effect, 1).visible = false;
	}

	initData(line: readonly (Warrior | null)[]): void {
		for (const [at, place] of this.places.entries()) place.initData(line[at] ?? null, at);
	}

	/** The front steps out so many times; `hit` is heard as it arrives. */
	lunge(times: number, hit: () => void): void {
		const way = -this.side * LUNGE;
		this.front.run(
			repeat(sequence(moveBy(moveUpTime, 0, way), call(hit), delay(HOLD), moveBy(moveDownTime, 0, -way)), times),
		);
	}

	/** The blade first, then what it has done. */
	showHit(member: Warrior, damage: number): void {
		const { front, slash, sparks, damage: label } = this;
		slash.visible = true;
		slash.onMovement = (event) => {
			if (event === "start") return;
			slash.visible = false;
			sparks.visible = label.visible = true;
			sparks.play(0);
			front.showLife(member);
			front.head.runColorAction(sequence(tintTo(0.2, RED), tintTo(0.2, WHITE)));
			label.text = `-${damage}`;
			label.y = this.side > 0 ? -BELOW_NAME : 0;
			const done = call(() => {
				label.visible = false;
				front.showLife(member);
			});
			label.run(sequence(moveBy(0.3, 0, -this.side * 50), delay(0.4), done));
		};
		slash.play(0);
	}
}

/** Its origin is the middle of the field. */
export class Wall extends Node {
	readonly lines: UI_LineBattlePanel[];

	constructor(side: Side) {
		super();
		this.lines = Array.from({ length: LINES }, (_, at) => {
			const line = this.addChild(new UI_LineBattlePanel(side));
			line.x = (at - (LINES - 1) / 2) * LINE_WIDTH;
			return line;
		});
	}

	draw({ lines }: Host): void {
		for (const [at, line] of this.lines.entries()) line.initData(lines[at] ?? []);
	}
}
