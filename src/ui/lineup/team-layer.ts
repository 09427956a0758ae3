/** The older lineup screen: a page to swipe to for each place. Nothing opens it; players get the hub. */
import { IMG_JUESE_SCALE } from "#cfg/constants";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { CAMP_TYPE_ICON, TANK_TYPE_ICON } from "#cfg/hero-kinds";
import { LAYER_ID } from "#cfg/layer-id";
import { bigImage_zhenrong_huanghun_webp, ui_zhenrong_zhongneirong_json } from "#cfg/res.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { type Button, director, find, layOut, listen, PageView, Panel, Picture, pt, size, Text, Widget } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { formationPlace, lineupHeroes, PLACES, reinforcementPlace, reinforcementsByPlace } from "#model/lineup/order";
import type { RoleTank } from "#model/record/role-tank";
import { getImageInfoById } from "#model/tables/hero-image";
import { TankManager } from "#model/tank/tank-manager";
import { TAB_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor } from "#ui/widgets/owned-cells";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { RoleAni } from "#utils/role-ani";
import { LINEUP_CHANGED, lineupArgs, PICKER, REINFORCEMENTS, TANKOPENWINDOW_ID } from "./args";
import { floatChange } from "./change-lines";
import { EQUIPMENT_SLOTS, GearSlots } from "./gear-slots";
import { Heads } from "./heads";
import { HelperTankLayer, helperArea } from "./helper-tank-layer";
import { HeroOverview } from "./hero-overview";
import type { LineupChange } from "./replies";
import { showUpgradeMaster } from "./upgrade-master";

/** Share of a page's width that a drag must exceed to turn it. */
const PAGE_SCROLL_THRESHOLD_RATO = 0.3;
/** From a page's lower edge to its hero's feet; from the painting's lower edge to its dais. */
const FEET = 330;
const DAIS = 200;
/** The hero's second picture, from his feet. */
const PERSON = { x: 150, y: 50, scale: 0.31 };
/** After the heads and three rows of slots. */
const LAST_TO_FLY_IN = 4;

const host = () => SceneManager.getTopLayer();
/**
 * The reinforcements share one page, so their first place decides whether that page is open and at
 * what level it opens.
 */
const placeOf = (index: number) => (index === REINFORCEMENTS ? reinforcementPlace(0) : formationPlace(index));

/**
 * One index ties the parts together: head, page and place have the same number, with
 * REINFORCEMENTS for the helper page. Turning the pager sets the index and redraws the shared
 * widgets through reloadPage; a change of the record goes through reloadData, which also refreshes
 * the stands.
 */
export class TeamLayer extends Panel {
	private readonly terrace = this.addChild(new Panel());
	private readonly pager = this.addChild(new PageView());
	/**
	 * Initialisers run from top to bottom: the slots, the overview and the buttons below search
	 * this layout, so it must be made before them.
	 */
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhenrong_zhongneirong_json));
	private readonly heads = this.addChild(new Heads((index) => this.onHead(index)));
	private readonly slots = new GearSlots(this.ui, EQUIPMENT_SLOTS);
	private readonly overview = new HeroOverview(this.ui);
	/**
	 * Indexed by place. A stand is made when its place is first found open, and is reused for
	 * whoever stands there later.
	 */
	private readonly stands: HeroStand[] = [];
	private helper: HelperTankLayer | null = null;
	private readonly masters = this.onButton("btn_zrznr_qianghua", () => this.onMasters());
	private readonly awaken = this.onButton("btn_zrsnrjx_juexing", () => this.onAwaken());
	private readonly changeHero = this.onButton("btn_zrznr_genghuan", () => this.choose());
	private readonly uniform = this.onButton("btn_zrznr_shizhuang", () =>
		FunctionOpenManager.goTo(LEVELLIMIT_TYPE.FASHION, LAYER_ID.UNIFORM),
	);
	private _curHeroIdx = 0;

	constructor() {
		super();
		this.size = size(director.width, director.height);
		this.ground = "skin/lacquer";
		// The order matters: the layout gets its size, then layOut arranges it, and after that the
		// heads and the terrace take their measures from it.
		for (const part of [this.pager, this.ui]) Object.assign(part, { size: helperArea(), y: TAB_BAR });
		layOut(this.ui);
		this.heads.position = pt(10, TAB_BAR + this.ui.height + 10);
		this.paintTerrace(find(this.ui, "panel_hero", Panel));
		// The share becomes a distance here, so the pager must have its width already: a page 720
		// wide gives 216.
		this.pager.threshold = PAGE_SCROLL_THRESHOLD_RATO * this.pager.width;
		this.pager.onTurn((index) => this.turnTo(index));
		const spark = this.masters.addChild(UI_Tools.createNewUIAnimation("qianghuadashi"));
		spark.position = pt(this.masters.width / 2, this.masters.height / 2);
		spark.play(0);
		this.slots.offerToGuide(1, GUIDE_BTN_NAME.EQUIP_BTN, 1);
		this.slots.offerToGuide(2, GUIDE_BTN_NAME.EQUIP_BTN, 2);
		this.slots.offerToGuide(6, GUIDE_BTN_NAME.TREASURE_BTN, 1);
		listen(this, LINEUP_CHANGED, (change) => this.onChange(change as LineupChange));
		// A redraw ends in overview.stop(), which would cut a running count short; isBusy reports
		// such a count.
		followRecord(this, () => this.reloadData(), { isBusy: () => this.overview.isCounting });
	}

	private onButton(name: string, act: () => void): Button {
		return Parts.onButton(this.ui, name, act);
	}

	private paintTerrace({ x, y, width, height }: Panel): void {
		Object.assign(this.terrace, { x: x + 5, y: TAB_BAR + y + 5, size: size(width - 10, height - 10), clips: true });
		const painting = this.terrace.addChild(new Picture(bigImage_zhenrong_huanghun_webp));
		painting.stretch(720, 860);
		// The anchor is a share of the height, so the painting is stretched first. It lies on the
		// dais, which puts the dais at the painting's position and keeps it there when the scale
		// grows.
		painting.anchor = pt(0.5, DAIS / painting.height);
		// Turns a height above the page's edge into one above the terrace's. With y = 100 the
		// terrace starts 105 up, and 330 - 100 - 5 = 225 brings the dais back to 330, where
		// HeroStand puts the feet.
		painting.position = pt(this.terrace.width / 2, FEET - y - 5);
		// The part above the dais has to reach the panel's top. With 660 above the dais and a
		// position of 225, a height of 900 needs 675 / 660, about 1.02; a height of 800 would need
		// less than 1, and the painting keeps its size.
		painting.scale = Math.max(1, (height - painting.y) / (painting.height - DAIS));
	}

	protected override onEnter(): void {
		this.reloadData();
		const isVacant = reinforcementsByPlace().some((hero, index) => !hero && reinforcementPlace(index).isOpen);
		// Comes after reloadData, which puts this dot out when the reinforcements page is the
		// current one.
		this.heads.showDot(REINFORCEMENTS, isVacant);
		this.heads.flyIn();
		this.slots.flyIn();
		UI_Tools.flyInLeft(this.masters, LAST_TO_FLY_IN);
		// These two buttons take turns, and reloadData has just settled which of them is visible.
		UI_Tools.flyInRight(this.uniform.visible ? this.uniform : this.changeHero, LAST_TO_FLY_IN);
	}

	/**
	 * Looked up anew at each use, so it follows changes of the lineup; null means that nobody
	 * stands in the place.
	 */
	private get hero(): RoleTank | null {
		return lineupHeroes()[this._curHeroIdx] ?? null;
	}

	// ---- draw

	/** Pages end before the first locked place, heads with it. */
	private reloadData(): void {
		// Positions in this list serve as place numbers below, so PLACES must count up from 0 and
		// REINFORCEMENTS must be the number after its last.
		const places = [...PLACES, REINFORCEMENTS].map(placeOf);
		const open = places.filter(({ isOpen }) => isOpen).length;
		places.forEach(({ isOpen, openLevel }, index) => {
			const head = this.heads.cells[index];
			// One locked head stays visible to show its level. With three open places, heads 0 to
			// 3 are visible and head 3 cannot be tapped. This counts on the open places coming
			// first.
			if (head) Object.assign(head, { visible: index <= open, touchEnabled: isOpen }).setOpenLevel(openLevel, !isOpen);
			if (!isOpen) return;
			if (index === REINFORCEMENTS) this.helper ??= this.pager.addChild(new HelperTankLayer());
			else {
				// The callback names no place: a tap on the figure acts on the current page's
				// hero.
				this.stands[index] ??= this.pager.addChild(new HeroStand(() => this.onFigure()));
				this.stands[index].show(lineupHeroes()[index]);
			}
		});
		this.reloadPage();
	}

	private turnTo(index: number): void {
		// Another report of the current page must not redraw it, since that would stop the
		// overview's count.
		if (index === this._curHeroIdx) return;
		this._curHeroIdx = index;
		this.reloadPage();
	}

	private reloadPage(): void {
		const { hero, _curHeroIdx: index } = this;
		// Stopped before the branch below, because the reinforcements page returns without drawing
		// the overview, and a count would run on behind it.
		this.overview.stop();
		this.heads.draw(index);
		for (const part of [this.terrace, this.ui]) part.visible = index !== REINFORCEMENTS;
		if (index === REINFORCEMENTS) {
			this.heads.showDot(REINFORCEMENTS, false);
			return this.helper?.reloadData();
		}
		// The first place offers the uniform in place of the change button, so its hero is not
		// exchanged with a button here.
		this.uniform.visible = index === 0;
		this.changeHero.visible = index !== 0;
		UI_Tools.showRedDotAction(this.awaken, hero?.isAwakeable ?? false);
		this.showTitle(hero);
		this.slots.draw(hero);
		this.overview.draw(hero);
		layOut(this.ui);
	}

	private showTitle(hero: RoleTank | null): void {
		const kind = hero?.getBaseInfo();
		const name = find(this.ui, "lb_name", Text);
		name.text = hero?.getFullName() ?? "";
		// Without a hero the old colour stays, but the name is empty and does not show it.
		if (hero) name.color = heroColor(hero);
		find(this.ui, "lb_level", Text).text = hero ? `${STRID.DJ} ${hero.tankLevel}/${TankManager.getMaxTankLevel()}` : "";
		// The keys complete the widget names img_camp and img_type. A lead has no camp icon, and a
		// kind missing from the tables gives undefined, which the default below turns into an
		// empty file and a hidden picture.
		const icons = {
			camp: hero?.isLead() ? "" : CAMP_TYPE_ICON[int(kind?.Camp)],
			type: TANK_TYPE_ICON[int(kind?.Tanktype)],
		};
		for (const [icon, file = ""] of Object.entries(icons))
			Object.assign(find(this.ui, `img_${icon}`, Picture), { file, visible: file !== "" });
		const stars = hero?.isAwakeOpened() ? TankManager.getAwakenStarAndLevel(hero.tankwakeLevel).star : 0;
		find(this.ui, "panel_stars", Panel).children.forEach((star, i) => {
			// The star widgets are fixed and merely shown or hidden: with 3 stars, children 0, 1
			// and 2 are visible.
			star.visible = i < stars;
		});
	}

	// ---- taps

	private onHead(index: number): void {
		// The next line reads the hero of the current index, so the pager must have reported the
		// turn to turnTo by the time this call returns.
		this.pager.turnTo(index, 0);
		if (index !== REINFORCEMENTS && !this.hero) this.choose();
	}

	private onFigure(): void {
		if (this.hero) host().showTankInfo(this.hero, true);
		else this.choose();
	}

	private choose(): void {
		host().showChooseItemLayer(this.hero, null, PICKER.ITEM_TANK);
	}

	private onMasters(): void {
		if (this.hero) showUpgradeMaster(this.hero);
		else UI_Tools.showTips(STRID.QXSZWJ);
	}

	private onAwaken(): void {
		Object.assign(lineupArgs, { pageId: TANKOPENWINDOW_ID.AWAKEN, heroIdx: this._curHeroIdx });
		SceneManager.showLayer(LAYER_ID.ZHENRONG);
	}

	// ---- replies

	private onChange(change: LineupChange): void {
		// Taken before the reload, so that afterChangeHelper can compare with the fates lit until
		// now.
		const lit = this.helper?.jiHuoYuanFenList ?? [];
		const arrived = lineupHeroes().findIndex(({ id }) => id === change.arrival?.id);
		// Turning to the newcomer comes before the redraw and the floating lines, which both go by
		// the current index. A change without an arrival finds no hero, and the page stays.
		if (arrived !== -1) this.pager.turnTo(arrived, 0);
		this.reloadData();
		const { attributes, fates } = this.overview;
		if (this._curHeroIdx === REINFORCEMENTS) this.helper?.afterChangeHelper(lit, change.fight);
		else if (this.hero && !change.isMove) floatChange(this.hero, change, { attributes, fates, masters: this.masters });
	}
}

/** The page of one place: its hero, or a light that waits for one. */
class HeroStand extends Widget {
	private readonly light = this.addChild(UI_Tools.createNewUIAnimation("zhenrong01"));
	private readonly person = this.addChild(new Picture());
	private readonly figure = this.addChild(new RoleAni());

	constructor(onTap: () => void) {
		super();
		this.size = helperArea();
		for (const part of [this.light, this.figure]) part.position = pt(this.width / 2, FEET);
		// Leaves 80 free above the head, up to a scale of 1.45. On a page 1010 high, 600 remain: a
		// figure 500 high gets 1.2, while one 400 high would get 1.5 and is held at 1.45.
		this.figure.scale = Math.min(1.45, (this.height - FEET - 80) / this.figure.height);
		this.person.position = pt(this.width / 2 + PERSON.x, FEET + PERSON.y);
		this.person.scale = PERSON.scale * IMG_JUESE_SCALE;
		UI_Tools.onClick(this.figure, onTap);
	}

	show(hero: RoleTank | undefined): void {
		this.light.play(hero ? 0 : 1);
		// The stand outlives its hero, so a vacant place must be passed on as well, or the
		// previous figure would remain.
		this.figure.reload(hero?.getArmatureName());
		this.figure.playStandAni();
		const picture = hero && getImageInfoById(hero.tankID);
		this.person.visible = Boolean(picture);
		if (picture) Object.assign(this.person, { file: picture.image, anchor: picture.anchor });
	}
}
