/*
 * Shows one hero in the detail window: his figure, names, camp, fight value, stars and the boxes
 * with details. `showTank` has to come before any drawing or tap, because it sets the list of
 * heroes, the page in it and whether the hero is a reinforcement. `step` moves the page and draws
 * again, while `unload` and `replace` act on the hero in sight and then remove the window.
 */
import { CAMP_TYPE_ICON, TANK_QUALITY_NAME } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { textOf } from "#cfg/texts";
import { find, Panel, Picture, pt, rgb } from "#kit";
import { heroSections } from "#model/lineup/hero-details";
import { lineupHeroes } from "#model/lineup/order";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor } from "#ui/widgets/owned-cells";
import { RoleAni } from "#utils/role-ani";
import { PICKER } from "./args";
import { DetailWindow } from "./detail-window";
import { REINFORCE, sendReinforcement } from "./reinforce";

const STARS = [1, 2, 3, 4, 5];
const STAR = { red: rgb(255, 64, 40), yellow: rgb(255, 214, 80), none: rgb(84, 62, 44) };
const FEET = 34;

/** All about one of the player's heroes. */
export class HeroInfoLayer extends DetailWindow {
	private readonly figure = this.stage.addChild(new RoleAni());
	private heroes: RoleTank[] = [];
	private page = 0;
	private isHelper = false;

	constructor() {
		super();
		// The armature takes the place of the window's still picture and borrows its x.
		this.picture.visible = false;
		this.figure.position = pt(this.picture.x, FEET);
		this.figure.scale = 0.9;
	}

	/** `isScrolling`: the player may step through the formation. `isHelper`: the hero holds `lineupArgs.site`. */
	showTank(hero: RoleTank, isScrolling = false, isHelper = false): void {
		// Stepping needs a hero of the formation; for anyone else the list holds just him, and
		// `step` finds no neighbour.
		this.heroes = isScrolling && hero.isInTeam() ? lineupHeroes() : [hero];
		this.page = this.heroes.indexOf(hero);
		this.isHelper = isHelper;
		this.previous.visible = isScrolling;
		this.next.visible = isScrolling;
		this.bar.visible = isScrolling || isHelper;
		this.unloadButton.visible = isHelper;
		this.draw();
	}

	/**
	 * The list keeps the objects it was opened with, so the current record is looked up by id at
	 * each read. If there is none, the listed object serves.
	 */
	private get hero(): RoleTank {
		const hero = this.heroes[this.page] as RoleTank;
		return TankManager.getTankInfo(hero.id) ?? hero;
	}

	// ---- draw

	protected draw(keepsPlace = false): void {
		const { hero } = this;
		const kind = hero.getBaseInfo();
		this.figure.reload(hero.getArmatureName());
		this.figure.playStandAni();
		// Heroes look one quality better than their table says, and nothing is better than gold.
		const quality = textOf(TANK_QUALITY_NAME[hero.getQuality() + 1] ?? TANK_QUALITY_NAME.at(-1));
		this.showPlate(hero.getFullName(), quality, TankManager.getTankTypeText(int(kind?.Tanktype)), heroColor(hero));
		const camp = find(this.ui, "img_xq1_zhenying", Picture);
		camp.file = CAMP_TYPE_ICON[int(kind?.Camp)] ?? "";
		// A camp without an icon leaves the file name empty, and the picture is then hidden, as it
		// is for the lead.
		camp.visible = !hero.isLead() && camp.file !== "";
		this.write("lb_xq1_zhanli", hero.tankfight);
		this.showStars(hero);
		UI_Tools.setBtnEnabled(this.changeButton, !hero.isLead());
		const showWays = (partner: string): void =>
			SceneManager.getTopLayer().showPathDetailIndependent(ITEM_TYPE.TANK, partner, false);
		this.showBoxes(heroSections(hero), showWays, keepsPlace);
	}

	/** Five yellow ones, which then turn red one by one. Legendary ranks count no stars. */
	private showStars(hero: RoleTank): void {
		const { star } = TankManager.getAwakenStarAndLevel(hero.tankwakeLevel);
		find(this.ui, "pl_xq1_xingji", Panel).visible = hero.isAwakeOpened();
		this.write("lb_xq1_xingji", TankManager.getRankText(hero));
		for (const slot of STARS) {
			const picture = find(this.ui, `img_xq1_xing${slot}`, Picture);
			picture.visible = !TankManager.risesByLegendaryRanks(hero);
			// Red is tested first, for stars beyond five. With 3 stars, slots 1 to 3 are yellow
			// and the rest unlit; with 7, slots 1 and 2 are red (7 - 5 = 2) and 3 to 5 yellow.
			picture.color = slot <= star - STARS.length ? STAR.red : slot <= star ? STAR.yellow : STAR.none;
		}
	}

	// ---- taps

	protected step(by: number): void {
		// There is no wrapping round: a step past either end finds no hero and changes nothing.
		if (!this.heroes[this.page + by]) return;
		this.page += by;
		this.draw();
	}

	protected unload(): void {
		sendReinforcement(this.hero, REINFORCE.TAKE_OFF);
		this.remove();
	}

	protected replace(): void {
		const host = SceneManager.getTopLayer();
		// For a reinforcement no hero is passed on, as `lineupArgs.site` names the place to fill.
		if (this.isHelper) host.showChooseItemLayer(null, null, PICKER.TANK_HELP);
		else host.showChooseItemLayer(this.hero, null, PICKER.ITEM_TANK);
		this.remove();
	}
}
