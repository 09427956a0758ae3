/*
 * Fills the top panel once from the report and the player's data, then changes only the round and
 * the two life bars. `FightMainLayer` calls `showRound` when the sequencer tells of a round and
 * `showSide` for both sides whenever life changes, so both methods skip a value already shown.
 */
import { showLife } from "#battle/life-bar";
import { getIconPath, ui_zhandou3_4_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, director, find, loadLayout, Node, Panel, scaleTo, sequence, Text } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import { type Side, TeamType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { faceOf, nameOf } from "./faces";

/** At the top of a fight: who fights whom, how both sides stand, and the round. */
export class BarPanel extends Node {
	private readonly ui = this.addChild(loadLayout(ui_zhandou3_4_json));
	private readonly round = find(this.ui, "lb_zhandou34_huihe", Text);
	/**
	 * Taken from the layout before any pulse, so that one cut short can't shift the size it
	 * returns to.
	 */
	private readonly roundScale = this.round.scale;

	constructor({ team }: BattleData) {
		super();
		this.y = director.height - this.ui.height;
		const player = DataManager.roleBaseInfo;
		this.showFace("img_zhandou34_1", player.getMainTank()?.getIconSrc() ?? "", player.quality);
		const rival = faceOf(team[TeamType.BLUE]);
		// Without a face for the team, a fixed picture and quality 0 stand in. The rival's
		// portrait is then mirrored.
		const portrait = getIconPath(rival?.kind.TankHeadportrait ?? "touxiang/rebel_captain");
		this.showFace("img_zhandou34_2", portrait, rival?.quality ?? 0).icon.scaleX *= -1;
		find(this.ui, "lb_red_name", Text).text = nameOf(team[TeamType.RED]);
		find(this.ui, "lb_blue_name", Text).text = nameOf(team[TeamType.BLUE]);
		this.round.text = STRID.DLHH;
	}

	private showFace(box: string, portrait: string, quality: RowId): ItemCell {
		const cell = ItemCell.inBox(find(this.ui, box, Panel), true);
		cell.setIcon(portrait);
		cell.setQuality(quality);
		return cell;
	}

	/** Counted from 0. */
	showRound(roundNum: number): void {
		// Round 0 fills the text with 1.
		const words = makeStr(STRID.DHH, roundNum + 1);
		if (words === this.round.text) return;
		this.round.text = words;
		this.round.run(sequence(scaleTo(0.2, this.roundScale * 1.35), scaleTo(0.5, this.roundScale)));
	}

	showSide(side: Side, percent: number): void {
		// The side's number ends the names of its bar and its trail.
		const bar = find(this.ui, `pb_zhandou34_xuetiao${side}`, Bar);
		if (percent !== bar.percent) showLife(bar, find(this.ui, `pb_trail${side}`, Bar), percent);
	}
}
