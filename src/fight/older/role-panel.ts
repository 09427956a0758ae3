/*
 * Draws the state of one role and animates changes of its life. A change moves one bar to the new
 * value at once, and a repeated tick then brings the lagging bar after it, until all three bars
 * are set to the same value and the tick is stopped.
 */
import { ui_zhandouUI_2_json, ui_zhandouUI_3_json } from "#cfg/res";
import { Bar, find, Node, Picture, pt, Text } from "#kit";
import { FULL_ANGER } from "#model/battle/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";

/**
 * Both layouts are searched for the same part names behind their prefix, so a part added to one is
 * needed in the other too.
 */
const FORMS = {
	unit: { layout: ui_zhandouUI_2_json, prefix: "zdUI2", y: -80 },
	boss: { layout: ui_zhandouUI_3_json, prefix: "zdUI3", y: -170 },
};
/** A bar follows a change after a moment, by so many points a tick. */
const TICK = { delay: 0.3, every: 0.01, points: 2 };

/** A role's name, life and anger. What was just lost stays red for a moment, what was just gained is green at first. */
export class RolePanel extends Node {
	/** As last shown. */
	_curHpPer = 100;
	private readonly main: Bar;
	private readonly red: Bar;
	private readonly green: Bar;
	private readonly nameLabel: Text;
	private readonly angerLabel: Text;
	private readonly imgAngryList: Picture[];
	private isTicking = false;

	constructor(isBoss: boolean) {
		super();
		const { layout, prefix, y } = isBoss ? FORMS.boss : FORMS.unit;
		const ui = this.addChild(UI_Tools.getUI(layout));
		ui.anchor = pt(0.5, 0.5);
		this.y = y;
		this.main = find(ui, `pb_${prefix}_xuetiao`, Bar);
		this.red = find(ui, `pb_${prefix}_xuetiao_hong`, Bar);
		this.green = find(ui, `pb_${prefix}_xuetiao_lv`, Bar);
		this.nameLabel = find(ui, `lb_${prefix}_mingcheng`, Text);
		this.nameLabel.keepsToOneLine = true;
		this.angerLabel = find(ui, `alb_${prefix}_nuqishu`, Text);
		// The pictures are numbered from 1, the list from 0.
		this.imgAngryList = Array.from({ length: FULL_ANGER }, (_, at) => find(ui, `img_${prefix}_nuqi${at + 1}`, Picture));
	}

	showName(name: string, quality: number): void {
		this.nameLabel.text = name;
		this.nameLabel.color = UI_Tools.getColorWithQuality(quality, true);
	}

	showAnger(anger: number): void {
		// With anger 2 the first two pips are lit. Above FULL_ANGER all of them are, and the
		// number appears as well.
		for (const [at, pip] of this.imgAngryList.entries()) pip.visible = at < anger;
		this.angerLabel.visible = anger > FULL_ANGER;
		this.angerLabel.text = String(anger);
	}

	showLife(percent: number, isFirst: boolean): void {
		const before = this._curHpPer;
		const isFall = percent < before;
		this._curHpPer = percent;
		if (isFirst) return this.settle();
		// A second fall during the first must not pull the red bar down early: if it has come from
		// 100 to 90 on its way to 80, it stays at 90 when the life drops to 60.
		this.red.percent = Math.max(this.red.percent, before);
		this.red.visible = isFall;
		this.green.visible = !isFall;
		(isFall ? this.main : this.green).percent = percent;
		// A change during a running tick only moves its goal; a second schedule would bring the
		// delay again.
		if (!this.isTicking) this.schedule(this.follow, TICK.every, Number.POSITIVE_INFINITY, TICK.delay);
		this.isTicking = true;
	}

	private readonly follow = (): void => {
		const [bar, way] = this.red.visible ? [this.red, -1] : [this.main, 1];
		bar.percent += way * TICK.points;
		// The last tick may overshoot. Falling from 80 to 75 the red bar goes 78, 76, 74, and
		// settling then puts it on 75.
		if (way * (bar.percent - this._curHpPer) >= 0) this.settle();
	};

	private settle(): void {
		for (const bar of [this.main, this.red, this.green]) bar.percent = this._curHpPer;
		this.red.visible = false;
		this.green.visible = false;
		this.isTicking = false;
		this.unschedule(this.follow);
	}
}
