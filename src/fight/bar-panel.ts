import { showLife } from "#battle/life-bar";
import { getIconPath, ui_zhandou3_4_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, director, find, loadLayout, Node, oneLine, Picture, scaleTo, sequence, Text } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import { type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { faceOf, nameOf } from "./faces";

const NAME_WIDTH = 160;

/** At the top of a fight: who fights whom, how both sides stand, and the round. */
export class BarPanel extends Node {
	private readonly ui = this.addChild(loadLayout(ui_zhandou3_4_json));
	private readonly round = find(this.ui, "lb_zhandou34_huihe", Text);
	private readonly roundScale = this.round.scale;

	constructor({ team }: BattleData) {
		super();
		this.y = director.height - this.ui.height;
		const face = faceOf(team[TeamType.BLUE]);
		find(this.ui, "img_zhandou34_1", Picture).file = DataManager.roleBaseInfo.getMainTank()?.getIconSrc() ?? "";
		if (face) find(this.ui, "img_zhandou34_2", Picture).file = getIconPath(face.TankHeadportrait);
		for (const [name, side] of [
			["lb_red_name", TeamType.RED],
			["lb_blue_name", TeamType.BLUE],
		] as const) {
			const label = find(this.ui, name, Text);
			label.text = oneLine(nameOf(team[side]), label.font, NAME_WIDTH);
		}
		this.round.text = STRID.DLHH;
	}

	/** Counted from 0. */
	showRound(roundNum: number): void {
		const words = makeStr(STRID.DHH, roundNum + 1);
		if (words === this.round.text) return;
		this.round.text = words;
		this.round.run(sequence(scaleTo(0.2, this.roundScale * 1.35), scaleTo(0.5, this.roundScale)));
	}

	showSide(side: Side, percent: number): void {
		const bar = find(this.ui, `pb_zhandou34_xuetiao${side}`, Bar);
		if (percent !== bar.percent) showLife(bar, find(this.ui, `pb_trail${side}`, Bar), percent);
	}
}
