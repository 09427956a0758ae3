/*
 * Counts the hits of an attack on screen and then adds their total. begin opens the count at zero,
 * countHit raises it and shows it for a while, and close ends it; hits outside that span are
 * ignored.
 */
import { ui_zhandouUI_lianji_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { call, delay, director, find, Glyphs, Node, Panel, pt, scaleTo, sequence, Text } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

const STAYS = 1.5;

/** At the right edge: how many hits an attack has landed, and what they came to. */
export class Counters extends Node {
	/**
	 * The two fields below search inside this node, so it has to be made first.
	 */
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhandouUI_lianji_json));
	private readonly _comboLabel = find(this.ui, "panel_combo", Panel);
	private readonly _allDamageLabel = find(this.ui, "lb_total", Text);
	private _needShowCombo = false;
	private _comboNum = 0;

	constructor() {
		super();
		this.position = pt(director.width - 50, director.height / 2);
		this.hide();
	}

	begin(): void {
		this._needShowCombo = true;
		this._comboNum = 0;
	}
	close(): void {
		this._needShowCombo = false;
		this._comboLabel.stopActions();
		this.hide();
	}

	countHit(): void {
		if (!this._needShowCombo) return;
		this._comboLabel.visible = true;
		find(this.ui, "alb_combo", Glyphs).text = String(++this._comboNum);
		const hide = call(() => this.hide());
		this._comboLabel.run(sequence(scaleTo(0.1, 1.3), scaleTo(0.1, 1), delay(STAYS), hide));
	}

	showTotal(damage: number): void {
		// The total appears only beside a count that is still in sight.
		if (!this._comboLabel.visible) return;
		this._allDamageLabel.visible = true;
		// The sign is dropped: -350 is shown as 350.
		UI_Tools.numberLabelAnim(this._allDamageLabel, 0, Math.abs(damage), STRID.JZDZSH);
		this._allDamageLabel.run(sequence(scaleTo(0.15, 1.3), scaleTo(0.1, 1)));
	}

	private hide(): void {
		this._comboLabel.visible = false;
		this._allDamageLabel.visible = false;
	}
}
