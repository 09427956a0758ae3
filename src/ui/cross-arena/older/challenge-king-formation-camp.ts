/*
 * Draws one camp's formation and sends the changes made to it. `loadUI` keeps the camp and hands
 * it down to each site and tactic, whose buttons work with the camp last given to them. Heroes are
 * changed through `setFormation` and tactics through `MSG_CSA_change_magic`; both announce
 * `CAMP_FORMATION_CHANGED`, and whoever listens is expected to call `loadUI` again with the new
 * state.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { CampFormation } from "#cfg/messages.gen";
import {
	getIconPath,
	ui_tiaozhan_kfjjc_guanweitiaozhan2_1_json,
	ui_tiaozhan_kfjjc_guanweitiaozhan2_2_json,
	ui_tiaozhan_kfjjc_guanweitiaozhan2_3_json,
} from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { announce, CheckBox, find, layOut, Node, Panel, Picture, rgb, type Widget } from "#kit";
import { heroesOn, SITE_KEYS } from "#model/cross-arena/formations";
import { campName } from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { TACTIC_TYPES } from "#model/tactics/kinds";
import { MSG_CSA_change_magic } from "#msg/cross-arena";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lineupArgs } from "#ui/lineup/args";
import { heroColor, showHead } from "#ui/widgets/owned-cells";
import { Parts } from "#utils/parts";
import { CAMP_FORMATION_CHANGED } from "../args";
import { heardBy } from "../csa-tips";
import { setFormation } from "./set-formation";

const TACTIC_INK = { active: rgb(255, 188, 0), inactive: rgb(191, 182, 163) };

type Info = CampFormation & { camp: number };

/**
 * One site. Its widget is built once and reused for whichever camp is shown, so `camp` and `hero`
 * are overwritten by `reloadData` and the buttons read them only at the moment of the click.
 */
class oneHero {
	private readonly ui: Widget;
	private readonly head: ItemCell;
	private camp = 0;
	private hero: RoleTank | null = null;

	constructor(box: Node, site: number) {
		this.ui = box.addChild(UI_Tools.getUI(ui_tiaozhan_kfjjc_guanweitiaozhan2_2_json));
		this.head = ItemCell.inBox(find(this.ui, "img_kfjjcgwtz22_icon1", Panel));
		Parts.write(this.ui, "alb_kfjjcgwtz22_zhenwei", site);
		// The picture of an empty site and the change button open the same choice of heroes.
		// `setFormation` is passed along as the function that sends the pick.
		for (const name of ["img_kfjjcgwtz22_icon2", "img_kfjjcgwtz22_genghuan"])
			Parts.onButton(this.ui, name, () =>
				SceneManager.getTopLayer().showCrossServerArenaChangeHero(this.camp, site, setFormation),
			);
		Parts.onButton(this.ui, "btn_kfjjcgwtz22_peiyang", () => {
			// The next screen takes its arguments from the shared `lineupArgs`, so they are
			// written before it is shown.
			Object.assign(lineupArgs, { tankID: this.hero?.id, isFromCSA: this.camp });
			SceneManager.showLayer(LAYER_ID.NEWTANSTRENGTHEN);
		});
	}

	/**
	 * `null` stands for an empty site: the hero panel gives way to the picture that invites a
	 * choice.
	 */
	reloadData(camp: number, hero: RoleTank | null): void {
		this.camp = camp;
		this.hero = hero;
		find(this.ui, "panel_hero", Node).visible = hero !== null;
		find(this.ui, "img_kfjjcgwtz22_icon2", Node).visible = hero === null;
		Parts.write(this.ui, "lb_kfjjcgwtz22_tishi", makeStr(STRID.PZWJ, campName(camp)));
		// The hint above is written for an empty site too; everything below needs a hero.
		if (!hero) return;
		showHead(this.head, hero);
		Parts.write(this.ui, "lb_kfjjcgwtz22_mingcheng", hero.getFullName()).color = heroColor(hero);
		Parts.write(this.ui, "lb_kfjjcgwtz22_dengji", makeStr(STRID.NJ, hero.tankLevel));
	}
}

/**
 * One kind of tactic, shown whether or not the player has it. Name and icon come from the base
 * table by kind, while the check box depends on the player's own tactic.
 */
class oneMagic {
	private readonly ui: Widget;
	private readonly check: CheckBox;

	constructor(
		box: Node,
		private readonly kind: number,
	) {
		this.ui = box.addChild(UI_Tools.getUI(ui_tiaozhan_kfjjc_guanweitiaozhan2_3_json));
		this.check = find(this.ui, "cb_kfjjcgwtz23_xuanze", CheckBox);
		Parts.onButton(this.ui, "img_kfjjcgwtz23_icon", () => {
			// Looked up at each click, because the tactic may have been gained after the widget
			// was built.
			const tactic = FormationStrengthenManager.getTacticalInfoBytype(kind);
			if (tactic) SceneManager.getTopLayer().showTopChallengeKingTactical(tactic);
			else UI_Tools.showTips(STRID.SWHD);
		});
	}

	reloadData({ camp, tacticalFormationId }: Info): void {
		const tactic = FormationStrengthenManager.getTacticalInfoBytype(this.kind);
		// The defaults cover a kind without a table row, which then has an empty name and icon.
		const { name = "", icon = "" } = DataManager.getBaseFormationTacticalInfoById(this.kind) ?? {};
		// The formation stores the tactic's own id, not its kind. The null test comes first
		// because a tactic that the player lacks has no id to compare.
		const isChosen = tactic !== null && tactic.id === tacticalFormationId;
		find(this.ui, "img_tactic", Picture).file = getIconPath(icon);
		Parts.write(this.ui, "lb_kfjjcgwtz23_mingcheng", name).color = tactic ? TACTIC_INK.active : TACTIC_INK.inactive;
		this.check.visible = find(this.ui, "img_kfjjcgwtz23_di2", Node).visible = tactic !== null;
		find(this.ui, "lb_kfjjcgwtz23_tishi", Node).visible = tactic === null;
		this.check.selected = isChosen;
		// The box shows only what the server has said, and a tactic is never cleared but by another.
		this.check.onChange(() => {
			// Undoes the tap at once. With tactic A chosen, a tap on B leaves A marked until the
			// reply brings a redraw, and a tap on A sends nothing.
			this.check.selected = isChosen;
			if (!tactic || isChosen) return;
			// No redraw is asked for on a refusal, as the box is already back in its former state.
			MSG_CSA_change_magic.send(
				tactic.id,
				camp,
				heardBy(MSG_CSA_change_magic, () => announce(CAMP_FORMATION_CHANGED)),
			);
		});
	}
}

/** One camp's six sites, the five tactics and its fight value. Out of sight until it has a camp. */
export class ChallengeKingFormationCamp {
	private readonly ui = UI_Tools.getUI(ui_tiaozhan_kfjjc_guanweitiaozhan2_1_json);
	/**
	 * Sites count from 1 and the list from 0: index 0 takes the panel ending in 1 and becomes site
	 * 1.
	 */
	private readonly heroList = SITE_KEYS.map(
		(_, at) => new oneHero(find(this.ui, `pl_kfjjcgwtz21_peizhi${at + 1}`, Node), at + 1),
	);
	/**
	 * Here the panel's name is made from the kind itself, not from the index, so each kind in
	 * `TACTIC_TYPES` needs a panel with its number.
	 */
	private readonly magicList = TACTIC_TYPES.map(
		(kind) => new oneMagic(find(this.ui, `pl_kfjjcgwtz21_zhenxing${kind}`, Node), kind),
	);
	private camp = 0;

	constructor(box: Node) {
		Object.assign(box.addChild(this.ui), { size: box.size, visible: false });
		layOut(this.ui);
		Parts.onButton(this.ui, "btn_kfjjcgwtz21_tiaozheng", () =>
			SceneManager.getTopLayer().showTopChangeFormation(this.camp),
		);
	}

	/**
	 * A formation without a fight value is shown with 0.
	 */
	loadUI(info: Info): void {
		this.camp = info.camp;
		this.ui.visible = true;
		Parts.write(this.ui, "lb_kfjjcgwtz21_zhanli", UI_Tools.getNumString(info.fighting ?? 0));
		for (const [at, hero] of heroesOn(info).entries()) this.heroList[at]?.reloadData(info.camp, hero);
		for (const magic of this.magicList) magic.reloadData(info);
	}
}
