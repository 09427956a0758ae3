import { ui_mingrentang2_json } from "#cfg/res";
import { find, Node, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RankedPlayer } from "#msg/fame-hall";
import { UI_Tools } from "#ui/framework/ui-tools";
import { standHero } from "#ui/widgets/hero-stage";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";
import { RANKINGS, type RankListType } from "./rankings";

/** Of the first three; the others have a plain one. */
const SEALS = ["skin/seal-gold", "skin/seal-blue", "skin/seal-red"];

/** One of the six places of honour: a figure, and at its feet who it is. Its origin is where the figure stands. */
export class FameHallItemLayout extends Node {
	private readonly figure = this.addChild(new RoleAni("", true));
	private readonly ui = this.addChild(UI_Tools.getUI(ui_mingrentang2_json));

	constructor(rank: number, figureScale: number) {
		super();
		this.visible = false;
		this.figure.scale = figureScale;
		find(this.ui, "panel_seal", Panel).ground = SEALS[rank - 1] ?? "skin/seal-green";
		find(this.ui, "lb_mingrent2_mingcheng", Text).keepsToOneLine = true;
		Parts.write(this.ui, "lb_mingrent2_paiming", rank);
	}

	/** Without a player the place stays empty. */
	setInfo(player: RankedPlayer | undefined, type: RankListType): void {
		this.visible = player !== undefined;
		const lead = player && DataManager.getBaseTankInfoByUniformIdAndSex(player.fashionID, player.sex);
		if (lead) standHero(this.figure, lead);
		else this.figure.reload();
		if (!player) return;
		Parts.write(this.ui, "lb_mingrent2_mingcheng", player.rolename);
		Parts.write(this.ui, "Label_10", RANKINGS[type].caption);
		Parts.write(this.ui, "lb_mingrent2_zhanli", RANKINGS[type].scoreOf(player));
	}
}
