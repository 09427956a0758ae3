/*
 * Asks the server for a player's lineup and shows it as a strip of heads, a page view for swiping
 * and one detail view. The window is hidden while it waits, and an error or an empty lineup
 * removes it. Once heroes arrive, a page turn is the single trigger for drawing: tapping a head
 * turns the page, and the turn fills in the details, highlights the head and centres it.
 */
import { MSG_STATE_ERROR } from "#cfg/constants";
import { TANK_TYPE_ICON } from "#cfg/hero-kinds";
import { getIconPath, ui_tiaozhan_jbjs_chazhenrong_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, ListView, Node, PageView, Picture, pt, size, Text, Widget } from "#kit";
import { type ViewedHero, viewedLineup } from "#model/heroes/viewed-lineup";
import { MSG_get_player_info } from "#msg/role";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { TopLayer } from "#ui/framework/top-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GildedCell } from "#ui/widgets/gilded-cell";
import { heroColor, showCamp, standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";

const HEAD = size(108, 128);

/** Another player's lineup, hero by hero. It is out of sight until the server has answered. */
export class UserFormationLayer extends PopUpWindow {
	private readonly headList = find(this.ui, "slv_tzjbjsckzr_juese", ListView);
	/** Its pages are empty: it only takes the swipes. */
	private readonly heroPage = find(this.ui, "pv_heroes", PageView);
	private readonly figure = find(this.ui, "img_tzjbjsckzr_renwu", Node).addChild(new RoleAni("", true));
	/**
	 * Widget names count from 1 but worn pieces from 0: the cell named with 1 shows worn[0], the
	 * one with 6 shows worn[5].
	 */
	private readonly slots = [1, 2, 3, 4, 5, 6].map((slot) => ({
		cell: new GildedCell(find(this.ui, `img_tzjbjsckzr_zhuangbeikong${slot}`, Node)),
		label: find(this.ui, `lb_tzjbjsckzr_mingcheng${slot}`, Text),
	}));

	constructor(uid: string, serverId: RowId = "") {
		super(ui_tiaozhan_jbjs_chazhenrong_json, ["btn_tckqhds_guanbi"]);
		this.tag = TopLayer.TAG_USER_FORMATION;
		this.write("lb_tzjbjsckzr_biaoti", STRID.CKJS);
		this.getPlayerInfoByUid(uid, serverId);
	}

	private getPlayerInfoByUid(uid: string, serverId: RowId): void {
		this.visible = false;
		// The last callback takes the still hidden window away.
		MSG_get_player_info.send(uid, serverId, this.OnMsg, () => this.remove());
	}

	/**
	 * As a field this is set before the constructor's body runs, so it exists when the constructor
	 * sends the request.
	 */
	private readonly OnMsg: ReplyCallback<"1106"> = (reply, stateCode, msgId) => {
		// The window may have been removed before the answer came.
		if (!this.alive) return;
		const heroes = reply ? viewedLineup(reply) : [];
		if (stateCode === MSG_STATE_OK && heroes.length > 0) return this.reloadData(heroes);
		// An OK answer without heroes is a failure too, but OK is no error to show, so
		// MSG_STATE_ERROR stands in for it.
		UI_Tools.showErrorInfo(msgId, stateCode === MSG_STATE_OK ? MSG_STATE_ERROR : stateCode);
		this.remove();
	};

	private reloadData(heroes: readonly ViewedHero[]): void {
		const heads = heroes.map((hero, index) => this.addHero(hero, index));
		// The handler is set before the turn to page 0 below, because that turn draws the first
		// hero; nothing else calls reloadPage.
		this.heroPage.onTurn((index) => {
			const hero = heroes[index];
			if (hero) this.reloadPage(hero);
			for (const [i, head] of heads.entries()) head.setHighlight(i === index);
			// This puts the middle of the chosen head in the middle of the strip. In a strip 540
			// wide, index 0 gives 270 - 54 = 216, and index 3 gives 270 - 378 = -108.
			this.headList.offset = pt(this.headList.width / 2 - HEAD.width * (index + 0.5), 0);
		});
		this.heroPage.turnTo(0, 0);
		this.visible = true;
		UI_Tools.popOut(this.ui);
	}

	private addHero({ kind, quality, level }: ViewedHero, index: number): ItemCell {
		const place = new Widget();
		place.size = HEAD;
		const head = this.headList.addChild(place).addChild(new ItemCell(true));
		head.name = `head${index}`;
		head.position = pt(HEAD.width / 2, HEAD.height / 2);
		head.scale = 1.08;
		head.setIcon(getIconPath(kind.TankHeadportrait));
		head.setQuality(quality);
		head.setLevel(level);
		// Each head gets one page in the same step, so a page's index is also its hero's index.
		this.heroPage.addChild(new Widget());
		return UI_Tools.onClick(head, () => this.heroPage.turnTo(index, 0));
	}

	private reloadPage({ kind, name, quality, worn }: ViewedHero): void {
		this.write("lb_tzjbjsckzr_leixing", name).color = heroColor(quality);
		showCamp(find(this.ui, "img_tzjbjsckzr_shuguo", Picture), kind.Camp);
		find(this.ui, "img_tzjbjsckzr_leixing", Picture).file = TANK_TYPE_ICON[int(kind.Tanktype)] ?? "";
		standHero(this.figure, kind);
		this.slots.forEach(({ cell, label }, slot) => {
			// A slot without a piece is written too, with blanks and quality 0; otherwise it would
			// keep the piece of the hero shown before.
			const piece = worn[slot];
			cell.setIcon(piece?.icon ?? "");
			cell.setQuality(piece?.quality ?? 0);
			cell.setLevel(piece?.level);
			cell.setGoldLevel(piece?.goldLevel);
			label.text = piece?.name ?? "";
			label.color = UI_Tools.getColorWithQuality(piece?.quality ?? 0);
		});
	}
}
