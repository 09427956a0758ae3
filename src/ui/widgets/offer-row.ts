/** A row of a list to choose from: a hero or a piece, what speaks for it, and the button that takes it. */

import { ui_zhongliebiao_shangzhen_json } from "#cfg/res.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, Text } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { factsOf, type Piece, partName, QUALITY_WITH } from "#model/lineup/gear";
import { RoleEquip } from "#model/record/role-equip";
import { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { DETAIL_OF } from "#ui/lineup/args";
import { EquipmentStar } from "./equipment-star";
import { LayoutRow } from "./layout-row";
import { showHead, showPiece } from "./owned-cells";

export interface Offer {
	/**
	 * Its class decides how the row is drawn and which details a tap on the icon opens.
	 */
	thing: RoleTank | Piece;
	/** In place of its own. */
	name?: string;
	values?: string;
	/** What it would light, or who has it. */
	remark?: string;
	/** On patrol: his head says so, and he has no button. */
	isOnPatrol?: boolean;
	caption: string;
	/** Without it the button is off. */
	take?: () => void;
	/** The button as a guide's target. */
	guide?: string;
}

const BETWEEN = " · ";

/** An offer's values, two on a line. */
export const inPairs = (values: readonly string[]): string =>
	values.map((value, i) => (i === 0 ? "" : i % 2 ? "    " : "\n") + value).join("");

export class OfferRow extends LayoutRow<Offer> {
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly starBox = find(this.ui, "panel_stars", Panel);
	private readonly stars = EquipmentStar.inBox(this.starBox);
	private readonly button = find(this.ui, "btn_zlbsz_shangzhen", Button);
	/**
	 * The tap handlers are set once and read this at each tap, so they act on the offer that
	 * `initData` stored last; until then a tap does nothing.
	 */
	offer: Offer | null = null;

	constructor() {
		super(ui_zhongliebiao_shangzhen_json);
		this.icon.name = "icon";
		UI_Tools.onClick(this.icon, () => this.showDetails());
		UI_Tools.onGuidedClick(this.button, "", () => this.offer?.take?.());
	}

	/**
	 * Draws the thing by its class first, then lays the offer's own wishes over it, such as
	 * another name or the patrol mark. The order matters, as `showHero` and `showGear` write the
	 * name too, and `showHero` sets the team mark.
	 */
	initData(offer: Offer): void {
		const { thing, name, values = "", remark = "", isOnPatrol = false, caption, take, guide } = offer;
		this.offer = offer;
		if (thing instanceof RoleTank) this.showHero(thing);
		else this.showGear(thing);
		this.icon.setIsPatrol(isOnPatrol);
		// `showHero` may just have set this mark from the hero's team; on patrol it gives way.
		if (isOnPatrol) this.icon.setIsInTeam(false);
		this.button.visible = !isOnPatrol;
		if (name) this.writeOrHide("lb_name", name);
		find(this.ui, "lb_name", Text).color = UI_Tools.getColorWithQualityBlack(this.icon.raised(thing.getQuality()));
		this.writeOrHide("lb_values", values);
		this.writeOrHide("lb_fate", remark);
		if (this.button.caption) this.button.caption.text = caption;
		// Without `take` the button keeps its caption but is disabled; only patrol hides it.
		UI_Tools.setBtnEnabled(this.button, take !== undefined);
		if (guide) GuideManager.registerTarget(this.button, guide);
	}

	private showHero(hero: RoleTank): void {
		// Without base info this is NaN, and the type is looked up all the same.
		const type = TankManager.getTankTypeText(Number(hero.getBaseInfo()?.Tanktype));
		showHead(this.icon, hero);
		this.icon.setIsInTeam(hero.isInTeam());
		this.starBox.visible = false;
		this.writeOrHide("lb_name", hero.getFullName());
		this.writeOrHide("lb_level", makeStr(STRID.DJNJ, hero.tankLevel) + BETWEEN + type);
	}

	private showGear(piece: Piece): void {
		const { kind, name, part, level, refine, gold } = factsOf(piece);
		// An empty list at refine 0 keeps `join` from leaving a separator at the end; at refine 3
		// the `#` of the text becomes 3, and the text follows the level after the separator.
		const refined = refine > 0 ? [STRID.JLJI.replace("#", String(refine))] : [];
		showPiece(this.icon, piece);
		this.icon.setItemAnimation(gold > 0);
		// Only equipment from this quality on shows stars; for another kind of piece the box is
		// hidden whatever its quality.
		this.starBox.visible = piece instanceof RoleEquip && piece.getQuality() >= QUALITY_WITH.STARS;
		if (piece instanceof RoleEquip) this.stars.reloadData(piece.stars);
		this.writeOrHide("lb_name", name);
		this.writeOrHide("lb_level", [`[${partName(kind, part)}] ${makeStr(STRID.NJ, level)}`, ...refined].join(BETWEEN));
	}

	/**
	 * A hero opens the hero details; a piece opens the item details, with what `DETAIL_OF` holds
	 * for its kind.
	 */
	private showDetails(): void {
		const host = SceneManager.getTopLayer();
		const thing = this.offer?.thing;
		if (thing instanceof RoleTank) host.showTankInfo(thing);
		else if (thing) host.showItemInfo(thing, DETAIL_OF[factsOf(thing).kind]);
	}
}
