/*
 * Lets the player look through another's line-up: a list of heads, with the figure and name of the
 * one touched. `open` keeps the line-up, fills the heads and touches the first; later touches read
 * the list kept there. Looks and names come from the base tables, since only kind, level and
 * breakthrough are handed in.
 */
import { ui_tiaozhan_jbjs_chazhenrong_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, ListView, Node, Picture, pt, size, Widget } from "#kit";
import { SITE_KEYS } from "#model/cross-arena/formations";
import { DataManager } from "#model/data-manager";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor, showCamp, standHero } from "#ui/widgets/hero-stage";
import { RoleAni } from "#utils/role-ani";
import { portraitOf } from "../heads";

const PLACE = size(108, 128);

interface CampLineup {
	camp: number;
	/** By site. */
	roleList: readonly (readonly [kind: number, level: number, breakThrough: number] | undefined)[];
}

/** Another player's formation of one camp. */
export class CSAFormationLayer extends PopUpWindow {
	private readonly figure = find(this.ui, "img_tzjbjsckzr_renwu", Node).addChild(new RoleAni("", true));
	/**
	 * One head for each site, in order, so `at` indexes both the heads and `roleList`. Each sits
	 * in the middle of a fixed place, at 54, 64 in one of 108 by 128.
	 */
	private readonly heads = SITE_KEYS.map((_, at) => {
		const place = find(this.ui, "slv_tzjbjsckzr_juese", ListView).addChild(
			Object.assign(new Widget(), { size: PLACE }),
		);
		const head = Object.assign(new ItemCell(true), {
			name: `head${at}`,
			position: pt(PLACE.width / 2, PLACE.height / 2),
		});
		return UI_Tools.onClick(place.addChild(head), () => this.touchHead(at));
	});
	/**
	 * Empty until `open`, so a touch before then finds no hero.
	 */
	private roleList: CampLineup["roleList"] = [];

	constructor() {
		super(ui_tiaozhan_jbjs_chazhenrong_json, ["btn_tckqhds_guanbi"]);
		this.write("lb_tzjbjsckzr_biaoti", STRID.CKJS);
		find(this.ui, "img_tzjbjsckzr_leixing", Node).visible = false;
	}

	open({ camp, roleList }: CampLineup): void {
		this.roleList = roleList;
		showCamp(find(this.ui, "img_tzjbjsckzr_shuguo", Picture), camp);
		for (const [at, head] of this.heads.entries()) {
			// A site without an entry is looked up as kind 0. Where no row is found the head is
			// hidden, and its icon and quality are overwritten so that nothing stays from the
			// line-up shown before.
			const kind = DataManager.getBaseTankInfoById(roleList[at]?.[0] ?? 0);
			head.visible = Boolean(kind);
			head.setIcon(portraitOf(kind?.TankId ?? 0));
			head.setQuality(kind?.TankQuality ?? 0);
		}
		// The first site is chosen even if nobody stands there; the name is then blank and the
		// figure hidden.
		this.touchHead(0);
	}

	private touchHead(place: number): void {
		// The level is skipped. An entry of 80001, 70, 3 gives id 80001 and breakthrough 3; a
		// missing entry gives 0 for both.
		const [id = 0, , breakThrough = 0] = this.roleList[place] ?? [];
		const kind = DataManager.getBaseTankInfoById(id);
		for (const [at, head] of this.heads.entries()) head.setHighlight(at === place);
		const name = this.write(
			"lb_tzjbjsckzr_leixing",
			kind ? TankManager.getFullNameByBreakthrough(kind.Tankname, breakThrough, false) : "",
		);
		this.figure.visible = Boolean(kind);
		if (!kind) return;
		name.color = heroColor(kind.TankQuality);
		standHero(this.figure, kind);
	}
}
