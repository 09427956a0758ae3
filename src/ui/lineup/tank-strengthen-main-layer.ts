import { GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ui_zhenrong_shang2_zhenrong_json } from "#cfg/res.gen";
import { Button, find, pt } from "#kit";
import { formationPlace, lineupHeroes } from "#model/lineup/order";
import { TankManager } from "#model/tank/tank-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type LineupHub, type LineupPage, lineupArgs, TANKOPENWINDOW_ID } from "./args";
import { Heads, REINFORCEMENTS } from "./heads";
import { PageHost } from "./page-host";
import { HUB_TABS } from "./tabs";

/** The lineup tab. It is built before anybody has logged in and outlives accounts: every entry reads all anew. */
export class TankStrengthenMainLayer extends PageHost implements LineupHub {
	readonly guideSceneName = `${GUIDE_SCENE_NAME.TEAM_AWAKE_HERO},${GUIDE_SCENE_NAME.TEAM_EQUIP_HERO}`;
	private readonly heads = new Heads(this.ui, (index) => this.onHead(index));
	private readonly positions = find(this.ui, "btn_zrs2zr_buzhen", Button);

	constructor() {
		super(ui_zhenrong_shang2_zhenrong_json, "zrs2zr", HUB_TABS);
		UI_Tools.onClick(this.positions, () => SceneManager.getTopLayer().showFormationLayer());
	}

	get heroIdx(): number {
		return lineupArgs.heroIdx;
	}
	get cultivateLayer(): LineupPage | null {
		return this.page(TANKOPENWINDOW_ID.CULTIVATE);
	}
	get awakenLayer(): LineupPage | null {
		return this.page(TANKOPENWINDOW_ID.AWAKEN);
	}
	get legendaryLayer(): LineupPage | null {
		return this.page(TANKOPENWINDOW_ID.LEGENDARY);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.followArgs();
	}

	followArgs(): void {
		this.findHero();
		this.updateHeroListView();
		if (this.hero) this.openTabPageById(lineupArgs.pageId);
	}

	override openTabPageById(id: number): void {
		super.openTabPageById(id);
		lineupArgs.pageId = this.openId;
	}

	/** Past the last hero it is the lead. */
	private findHero(): void {
		const heroes = lineupHeroes();
		if (this.heroIdx !== REINFORCEMENTS && !heroes[this.heroIdx]) lineupArgs.heroIdx = 0;
		lineupArgs.tankID = (heroes[this.heroIdx] ?? heroes[0])?.id ?? "";
	}

	// ---- draw

	override updateBottomInfo(): void {
		// Out of sight the hero is the single-hero screen's to name.
		if (!this.running) return;
		this.findHero();
		super.updateBottomInfo();
	}

	updateHeroListView(): void {
		this.heads.draw(this.heroIdx);
	}

	override updateRedDot(): void {
		super.updateRedDot();
		UI_Tools.showRedDotAction(this.positions, TankManager.isTacticalShowRedDot(), pt(74, 74), 0.8);
	}

	// ---- taps

	private onHead(index: number): void {
		if (index === REINFORCEMENTS || lineupHeroes()[index]) return this.select(index);
		const { isOpen, desc } = formationPlace(index);
		if (isOpen) SceneManager.getTopLayer().showChooseItemLayer(null, null, 1, null);
		else UI_Tools.showTips(desc);
	}

	override onMoveHero(step: number): void {
		if (lineupHeroes()[this.heroIdx + step]) this.select(this.heroIdx + step);
	}

	override changeHero(): void {
		SceneManager.getTopLayer().showChooseItemLayer(this.hero, null, 1, null);
	}

	private select(index: number): void {
		this.stopAnimations();
		lineupArgs.heroIdx = index;
		this.updateHeroListView();
		this.updateBottomInfo();
	}
}
