/** Above the altar, the guild's progress with its chests; below it, the cards of the three offerings. */
import { ui_juntuan_kantanchang1_json, ui_juntuan_kantanchang5_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, Button, find, Node, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { chestsOf, GREATEST_OFFERING, mayOffer, OFFERING_KINDS } from "#model/guild/offerings";
import type { Guid } from "#model/record/guild-records";
import { BOX_TYPE } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** The bar goes on for so much behind the last chest. */
const BEYOND_LAST = 15;

/**
 * The guild's chest track. Its nodes are built once and `draw` only moves and fills them, so it
 * can be called again whenever the guild's record changes.
 */
export class ChestBar extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_kantanchang1_json));
	private readonly bar = find(this.ui, "pb_jtktc1ktjd_kantanjindu", Bar);
	/**
	 * There are four fixed places, paired by index with the chests of the guild's level. A place
	 * without a chest is hidden in `draw`, and a fifth chest would find no button.
	 */
	private readonly places = [1, 2, 3, 4].map((place) => {
		const button = find(this.ui, `btn_jtktc1ktjd_baoxiang${place}`, Button);
		const figure = find(button, "img_jtktc1ktjd_baoxiang", Widget).addChild(
			UI_Tools.createNewUIAnimation("renwu_baoxiang"),
		);
		figure.scale = 0.8;
		return { button, figure };
	});

	draw({ Level, heavenProgress }: Guid): void {
		const chests = chestsOf(Level);
		// With a last chest at 60 the whole bar stands for 75, so a progress of 30 fills 40 per
		// cent. A level without chests leaves 15, which keeps the divisions below from dividing by
		// zero.
		const most = int(chests.at(-1)?.progress ?? 0) + BEYOND_LAST;
		Parts.write(this.ui, "lb_jtktc1ktjd_dangqianjindu", heavenProgress);
		// Progress may run past the end of the scale: 80 of 75 would give over 106, hence the cap.
		this.bar.percent = Math.min(100, (heavenProgress * 100) / most);
		this.places.forEach(({ button, figure }, place) => {
			const chest = chests[place];
			button.visible = chest !== undefined;
			if (!chest) return;
			const can = heavenProgress >= int(chest.progress) && ArmyGroupManage.canRecieveBox(chest.ID);
			// Uses the same scale as the fill, so the fill reaches a chest's place just when its
			// progress is met: 60 of 75 stands at four fifths of the width.
			button.x = this.bar.x + (int(chest.progress) / most) * this.bar.width;
			Parts.write(button, "lb_jindu", chest.progress);
			// `can` has more than two outcomes: exactly true is a chest to be claimed, another
			// truthy value shows it empty, and anything falsy, such as too little progress, shows
			// it shut.
			figure.play(can === true ? "earned" : can ? "empty" : "shut");
			UI_Tools.onClick(button, () =>
				SceneManager.getTopLayer().showPreviewBoxInfo(
					chest.reward,
					can,
					BOX_TYPE.ARMYGROUP_SKY,
					chest.ID,
					chest.depict,
				),
			);
		});
	}
}

/**
 * The three states of a card (open, chosen, offered) are worked out afresh from the arguments at
 * each `draw`; nothing is remembered here, and a tap merely passes its kind to `choose`.
 */
export class OfferingCards extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_kantanchang5_json));

	constructor(choose: (kind: number) => void) {
		super();
		for (const kind of OFFERING_KINDS) Parts.onButton(this.ui, `img_jtktc2_kantan${kind}`, () => choose(kind));
	}

	/** `chosen` and `offered` are kinds, or 0. */
	draw(chosen: number, offered: number): void {
		for (const kind of OFFERING_KINDS) {
			const card = find(this.ui, `img_jtktc2_kantan${kind}`, Button);
			const offering = DataManager.getBaseGuidHeavenById(kind);
			card.visible = offering !== null;
			if (!offering) continue;
			// What was offered outranks what is chosen: with 2 offered and 3 chosen, card 2 is
			// lit. With both 0, no card is.
			card.ground = kind === (offered || chosen) ? "skin/paper-on" : "skin/paper";
			Parts.write(card, "lb_name", offering.name);
			Parts.write(card, "lb_jindu", `${STRID.JZJD}+${offering.progress}`);
			Parts.write(card, "lb_jingyan", `${STRID.JTJY}+${offering.exp}`);
			Parts.write(card, "lb_gongxian", `${STRID.JTGX}+${offering.contributions}`);
			Parts.write(card, "lb_huafei", offering.price);
			const isOpen = mayOffer(kind, DataManager.roleBaseInfo.vipLevel);
			for (const name of ["Button_xuanzhong", "img_icon", "lb_huafei"]) find(card, name, Widget).visible = isOpen;
			if (kind === GREATEST_OFFERING) Parts.writeOrHide(card, "lb_vipxianzhi", isOpen ? "" : STRID.HYEKQ);
			find(card, "img_tick", Widget).visible = kind === chosen;
			// This panel and the button below are opposites, so each card shows exactly one of
			// them.
			find(card, "Panel_weikantan", Widget).visible = kind !== offered;
			find(card, "btn_yikantan", Widget).visible = kind === offered;
		}
	}
}
