/** Three bonuses to choose one from, and the lines of those that are held. */
import { ui_tiaozhan_yzgq_xuanzejiacheng_2_json } from "#cfg/res";
import { find, type Node, Panel, Picture, type Widget } from "#kit";
import { type HeldBonus, type OfferedBonus, TOWERBUFF_TYPE } from "#model/tower/bonuses";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const ORBS = ["skin/orb-green", "skin/orb-blue", "skin/orb-purple"];
const KINDS: readonly number[] = Object.values(TOWERBUFF_TYPE);

/** In the boxes `panel_card1` to `panel_card3` of a layout. Places count from 1. */
export class BonusCards {
	private readonly cards: Widget[];

	constructor(ui: Node, choose: (place: number) => void) {
		this.cards = ORBS.map((orb, at) => {
			const card = find(ui, `panel_card${at + 1}`, Panel).addChild(
				UI_Tools.getUI(ui_tiaozhan_yzgq_xuanzejiacheng_2_json),
			);
			card.name = `card${at + 1}`;
			find(card, "panel_orb", Panel).ground = orb;
			UI_Tools.onClick(card, () => choose(at + 1)).swallows = false;
			return card;
		});
	}

	/** A place without an offer stays empty. */
	show(offers: readonly OfferedBonus[], starsFor: (place: number) => number): void {
		this.cards.forEach((card, at) => {
			const offer = offers[at];
			card.visible = offer !== undefined;
			if (!offer) return;
			const picture = find(card, "img_kind", Picture);
			picture.visible = KINDS.includes(offer.attrType);
			if (picture.visible) picture.file = `res/ui/yuanzheng/jiacheng${offer.attrType}.png`;
			Parts.write(card, "lb_name", offer.attrText);
			Parts.write(card, "lb_value", `+${offer.attrValue}%`);
			Parts.write(card, "lb_cost", starsFor(at + 1));
		});
	}

	/** 0 ticks none. */
	tick(place: number): void {
		this.cards.forEach((card, at) => {
			find(card, "img_tick", Picture).visible = at + 1 === place;
			(card as Panel).ground = at + 1 === place ? "skin/paper-own" : "skin/paper";
		});
	}
}

/** Fills as many lines as the box `panel_lines` of a layout has. */
export function showHeld(ui: Node, bonuses: readonly HeldBonus[], unit: string): void {
	find(ui, "panel_lines", Panel).children.forEach((line, at) => {
		const bonus = bonuses[at];
		line.visible = bonus !== undefined;
		if (!bonus) return;
		Parts.write(line, `lb_held${at + 1}`, bonus.attrType);
		Parts.write(line, `lb_value${at + 1}`, `+${bonus.attrValue}${unit}`);
	});
}
