/*
 * Draws one rival as a list row, with his heroes, the chance and the buttons for one rob or five.
 * The tap handlers are bound once and read `this.rival` at the moment of the tap, so `initData`
 * can fill the same row with another rival. The row does not judge whether a rob is allowed: it
 * hands rival, kind of rob and button to its owner, which also says whether the guide leads here.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import type { SnatchRival } from "#cfg/messages.gen";
import { getIconPath, ui_tiaozhan_jxld_xuanzeduishou3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { type Button, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { PLACES } from "#model/lineup/order";
import { chanceText, RIVAL_TYPE, robFiveInfo } from "#model/snatch/robbing";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { seenQuality } from "#ui/widgets/hero-stage";
import { LayoutRow } from "#ui/widgets/layout-row";

export interface RivalRowOwner {
	rob(rival: SnatchRival, isFive: boolean, button: Button): void;
	/** The guide leads to this one. */
	isGuided(rival: SnatchRival): boolean;
}

/** The lead comes first, and has a quality of his own. */
function qualityAt({ Type, Quality = 0, tankId }: SnatchRival, place: number): number {
	if (place > 0) return int(DataManager.getBaseTankInfoById(tankId[place] ?? 0)?.TankQuality);
	// Only place 0 gets here. A player's lead has the quality sent with the rival, or 0 if none
	// came; any other rival's lead counts as purple.
	return Type === RIVAL_TYPE.PLAYER ? Quality : TANKQUALITY_ID.PURPLE;
}

/** A rival with his heroes, and how likely he is to lose the piece. */
export class UI_RivalPanel extends LayoutRow<SnatchRival> {
	/**
	 * Stands in until the first `initData`, so that `showHero` has a `tankId` to index.
	 */
	private rival: SnatchRival = { tankId: [] };
	private readonly heads = PLACES.map((place) =>
		UI_Tools.onClick(ItemCell.inBox(find(this.ui, `panel_head${place}`, Panel), true), () => this.showHero(place)),
	);
	private readonly once: Button = this.onButton("btn_tzjxldxzd3_qiangduo", () =>
		this.owner.rob(this.rival, false, this.once),
	);
	private readonly five: Button = this.onButton("btn_tzjxldxzd3_duo5ci", () =>
		this.owner.rob(this.rival, true, this.five),
	);

	constructor(private readonly owner: RivalRowOwner) {
		super(ui_tiaozhan_jxld_xuanzeduishou3_json);
	}

	initData(rival: SnatchRival): void {
		this.rival = rival;
		const { Rolename = "", Level = 0, Pro = 0, Type, tankId } = rival;
		const name = this.write("lb_tzjxldxzd3_mingcheng", Rolename);
		name.color = UI_Tools.getColorWithQualityBlack(seenQuality(qualityAt(rival, 0)));
		name.keepsToOneLine = true;
		this.write("lb_tzjxldxzd3_dengji", makeStr(STRID.NJ, Level));
		this.write("lb_tzjxldxzd3_gailv", chanceText(Pro));
		find(this.ui, "panel_player", Panel).visible = Type === RIVAL_TYPE.PLAYER;
		this.heads.forEach((head, place) => {
			// A place without a hero is looked up as 0, and a head whose kind is null is hidden.
			const kind = DataManager.getBaseTankInfoById(tankId[place] ?? 0);
			head.visible = kind !== null;
			if (!kind) return;
			head.setIcon(getIconPath(kind.TankHeadportrait));
			head.setQuality(qualityAt(rival, place));
		});
		const { isShow, isOpen } = robFiveInfo();
		// A row drawn again may still hold the button that the owner disabled for a rob.
		for (const button of [this.once, this.five]) UI_Tools.setBtnEnabled(button, true);
		// The button for five is not shown for players. While the feature is closed it is merely
		// dimmed and can still be tapped, and the owner then answers with the reason.
		this.five.visible = Type !== RIVAL_TYPE.PLAYER && isShow;
		this.five.bright = isOpen;
		if (this.owner.isGuided(rival)) GuideManager.registerTarget(this.once, GUIDE_BTN_NAME.ROB_ROB_BTN);
	}

	private showHero(place: number): void {
		const kind = this.rival.tankId[place] ?? 0;
		SceneManager.getTopLayer().showDetailInfo(ITEM_TYPE.TANK, kind, 0, place === 0, qualityAt(this.rival, place));
	}
}
