/*
 * Draws the reinforcement page: the formation with a count of lit fates for each hero, the places
 * for reinforcements, and a list of fates that takes the formation's room when its button is
 * tapped. `reloadData` reads the model, stores the lit fates in `jiHuoYuanFenList` and fills both
 * groups of cells from there. A tap on a place writes `lineupArgs.site` before another layer
 * opens. `afterChangeHelper` compares the stored list with a former one handed in, so it has to
 * run after `reloadData` has taken in the change.
 */
import { ui_zhenrong_jibanyuanfen_json, ui_zhenrong_jibanyuanfen3_json } from "#cfg/res.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, layOut, Panel, Picture, pt, rgb, ScrollView, type Size, size, Text, Widget } from "#kit";
import { type FateOfHero, fatesOfFormation, fatesSection } from "#model/lineup/formation-fates";
import { formationByPlace, PLACES, reinforcementPlace, reinforcementsByPlace } from "#model/lineup/order";
import type { RoleTank } from "#model/record/role-tank";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor, showHead } from "#ui/widgets/owned-cells";
import { showSections } from "#ui/widgets/section-list";
import { Gains } from "#utils/gains";
import { RoleAni } from "#utils/role-ani";
import { lineupArgs, PICKER, pageArea } from "./args";
import { FATE } from "./change-lines";

const CLOSED = rgb(200, 200, 200);
/** A figure leaves the top of its box empty. */
const TALLEST = 220;
const TAB_ROW = 78;

/** The reinforcements have no tabs, and take their room. */
export const helperArea = (): Size => size(pageArea().width, pageArea().height + TAB_ROW);

/** The six reinforcements, and the formation whose fates they light. */
export class HelperTankLayer extends Widget {
	/** The fates that were lit when the page was last drawn. */
	jiHuoYuanFenList: readonly FateOfHero[] = [];
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhenrong_jibanyuanfen_json));
	private readonly formation = find(this.ui, "pl_zrjbyf_szzhancheng", Panel);
	private readonly fates = find(this.ui, "pl_zrjbyf_xiaoguo", Panel);
	private readonly heroes: TankCell[];
	/**
	 * The layout numbers its places from 1 and the code from 0, so index 0 is `img_zrjbyf_juese1`.
	 * The same shift is in the other names built from an index here.
	 */
	private readonly places = PLACES.map((index) => ItemCell.inBox(find(this.ui, `img_zrjbyf_juese${index + 1}`, Panel)));

	constructor() {
		super();
		this.size = helperArea();
		// The size has to be set before `showFates`, which lays the layout out; the heights of
		// `panel_back` and `panel_field` are read after that.
		this.ui.size = this.size;
		this.showFates(false);
		const row = find(this.ui, "panel_back", Panel).height;
		this.heroes = PLACES.map((index) => new TankCell(find(this.ui, `img_zrjbyfszzc_zhanche${index + 1}`, Panel), row));
		// The drill ground keeps its gate in sight, and reaches down to the frame.
		const ground = find(this.ui, "img_field", Picture);
		const { height } = find(this.ui, "panel_field", Panel);
		// The picture may grow but never shrinks, and its top stays at the top of the field. In a
		// field 450 high, a picture of 300 gets scale 1.5 and y 0; one of 500 keeps scale 1 and
		// gets y -50, so the surplus hangs out below.
		ground.scale = Math.max(1, height / ground.height);
		ground.y = height - ground.height * ground.scale;
		this.places.forEach((cell, index) => {
			cell.name = `place${index + 1}`;
			UI_Tools.onClick(cell, () => this.onPlace(index));
		});
		UI_Tools.onClick(find(this.ui, "btn_zrjbyf_xiaoguo", Button), () => this.showFates(!this.fates.visible));
	}

	// ---- draw

	reloadData(): void {
		// Draws whichever of the two views is open once more, and leaves the list where the player
		// had scrolled it.
		this.showFates(this.fates.visible, true);
		// `filter` makes a new array, so a caller that kept the former list can still hand it to
		// `afterChangeHelper`.
		this.jiHuoYuanFenList = fatesOfFormation().filter(({ isFinished }) => isFinished);
		// `fate.index` is the place of the fate's hero. Lit fates with the indices 0, 0 and 2 give
		// the first hero 2, the third 1, the others 0, and a total of 3.
		formationByPlace().forEach((hero, index) =>
			this.heroes[index]?.show(hero, this.jiHuoYuanFenList.filter((fate) => fate.index === index).length),
		);
		find(this.ui, "lb_zrjbyf_jibanshu", Text).text = String(this.jiHuoYuanFenList.length);
		reinforcementsByPlace().forEach((hero, index) => this.showPlace(index, hero));
	}

	private showPlace(index: number, placed: RoleTank | null): void {
		const { isOpen, openLevel } = reinforcementPlace(index);
		// A place that is not open is drawn as empty, whatever the model holds for it.
		const hero = isOpen ? placed : null;
		const cell = this.places[index] as ItemCell;
		cell.touchEnabled = isOpen;
		cell.setShowPlusIcon(isOpen && !hero);
		showHead(cell, hero);
		find(this.ui, `img_zrjbyf_shuo${index + 1}`, Picture).visible = !isOpen;
		const name = find(this.ui, `lb_zrjbyf_jueseming${index + 1}`, Text);
		// An open place shows its hero's name or nothing; a closed one shows the level that opens
		// it.
		name.text = isOpen ? (hero?.getFullName(true) ?? "") : makeStr(STRID.NJKQ, openLevel);
		name.color = hero ? heroColor(hero) : CLOSED;
	}

	/**
	 * The formation and the list are never visible together, and the button's label changes with
	 * them. The sections are built just when the list is shown; empty places add none.
	 */
	private showFates(shown: boolean, keepsPlace = false): void {
		this.formation.visible = !shown;
		this.fates.visible = shown;
		find(this.ui, "lb_zrjbyf_xiaoguo", Text).text = shown ? STRID.FH : STRID.YFXG;
		layOut(this.ui);
		if (!shown) return;
		const sections = formationByPlace().flatMap((hero) => (hero ? fatesSection(hero) : []));
		showSections(find(this.fates, "slv_zrjbyf_xiaoguo", ScrollView), sections, undefined, keepsPlace);
	}

	/** Fates whose names were not among the lit ones fly to their heroes. Without any, nothing is shown. */
	afterChangeHelper(former: readonly FateOfHero[], formerFight: number): void {
		// With A and B lit before and A and C now, there is one line, for C. That B went out is
		// not told.
		const lines = this.jiHuoYuanFenList
			.filter(({ name }) => !former.some((fate) => fate.name === name))
			.map(({ tankName, name, index }) => ({
				text: `[${tankName}]${STRID.DYF}[${name}]${STRID.JHUO}`,
				color: FATE,
				to: (this.heroes[index] as TankCell).count,
			}));
		if (lines.length === 0) return;
		for (const { to } of lines) UI_Tools.lableChangeAni(to);
		Gains.float(lines, formerFight);
	}

	// ---- taps

	private onPlace(index: number): void {
		// Read at the tap and not at the last draw, so the hero is the one who holds the place
		// now.
		const hero = reinforcementsByPlace()[index];
		// Counts from 1, unlike `index`. It is set for a filled and for an empty place alike,
		// before the next layer opens.
		lineupArgs.site = index + 1;
		if (hero) SceneManager.getTopLayer().showTankInfo(hero, false, true);
		else SceneManager.getTopLayer().showChooseItemLayer(null, null, PICKER.TANK_HELP);
	}
}

/** A hero of the formation on his stone, with the number of his lit fates. */
class TankCell {
	private readonly ui = UI_Tools.getUI(ui_zhenrong_jibanyuanfen3_json);
	private readonly figure = find(this.ui, "img_arjbyf3_juese", Panel).addChild(new RoleAni());
	readonly count = find(this.ui, "lb_arjbyf3_yuanfenzhi", Text);

	/** He is as tall as `height` allows. */
	constructor(box: Panel, height: number) {
		box.addChild(this.ui).position = pt(box.width / 2, 0);
		const feet = this.figure.parent?.y ?? 0;
		// The room above the feet decides, up to a scale of 0.62. With feet at 30, a height of 140
		// leaves 110 and gives 110 / 220 = 0.5; a height of 250 would give 1 and is held at 0.62.
		this.figure.scale = Math.min(0.62, (height - feet) / TALLEST);
	}

	/**
	 * Without a hero the plate is hidden and the figure is reloaded with no name; the texts keep
	 * what they said before.
	 */
	show(hero: RoleTank | null, fates: number): void {
		find(this.ui, "panel_plate", Panel).visible = hero !== null;
		this.figure.reload(hero?.getArmatureName());
		if (!hero) return;
		this.figure.playStandAni();
		const name = find(this.ui, "lb_arjbyf3_mingcheng", Text);
		name.text = hero.getFullName(true);
		name.color = heroColor(hero);
		this.count.text = String(fates);
	}
}
