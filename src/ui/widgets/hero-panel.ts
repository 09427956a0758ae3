import { CAMP_TYPE_ICON, TANK_TYPE_ICON } from "#cfg/hero-kinds";
import { bigImage_zhenrong_huanghun_webp, ui_zhenrong_zhong2_gongneng_json } from "#cfg/res";
import { int } from "#cfg/table";
import { Button, director, find, forever, Panel, Picture, pt, scaleTo, sequence, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { LineupHost } from "#ui/lineup/args";
import { RoleAni } from "#utils/role-ani";

/** The painted terrace, and how high above its lower edge the dais lies. */
const BACKDROP = { width: 720, height: 860, dais: 200 };
const TITLE = 60;
const CORNER = 96;
const LARGEST = 1.45;
/** In a lower window the button cannot stand above the left arrow: it stands beside it. */
const LOW_WINDOW = 1120;
/** Seconds until the hero first swings his weapon, and between two swings. */
const FIRST_SWING = 2;
const SWINGS = 10;

export interface HeroPanelLook {
	/** Room at both sides for what the page lays over the panel: arrows and buttons stand further in. */
	inset?: number;
	/** The same at the lower edge: the hero stands higher. */
	foot?: number;
	/** Another painting of the terrace. */
	backdrop?: string;
	/** Shows the legendary rank beside the name. */
	stars?: boolean;
}

/** The hero on his terrace, with his name and the ways to other heroes. It fills the box that it is put in. */
export class HeroPanel extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhenrong_zhong2_gongneng_json));
	private readonly stage = find(this.ui, "pl_stage", Panel);
	private readonly backdrop = this.stage.addChild(new Picture());
	readonly image_tank = this.stage.addChild(new RoleAni());
	private readonly fire = this.stage.addChild(UI_Tools.createNewUIAnimation("huoyan"));
	private readonly title = find(this.ui, "lb_zrz2gnjs_mingcheng", Text);
	readonly stars = find(this.ui, "lb_zrz2gnjs_xing", Text);
	private readonly camp = find(this.ui, "img_zrz2gnjs_shuguo", Picture);
	private readonly type = find(this.ui, "img_zrz2gnjs_leixing", Picture);
	private readonly uniform = find(this.ui, "btn_zrz2gnjs_shizhuang", Button);
	private readonly changeHero = find(this.ui, "btn_zrz2gnjs_genghuan", Button);
	private readonly left = find(this.ui, "btn_move_left", Button);
	private readonly right = find(this.ui, "btn_move_right", Button);

	constructor(
		private readonly host: () => LineupHost,
		private readonly look: HeroPanelLook = {},
	) {
		super();
		const { inset = 0, foot = 0, backdrop = bigImage_zhenrong_huanghun_webp } = look;
		for (const box of [this, this.ui]) {
			box.spec = { panel: "" };
			box.flows = true;
		}
		const sides = find(this.ui, "pl_sides", Panel);
		sides.spec = { ...sides.spec, margin: [0, inset, foot, inset] };
		const button = find(this.ui, "pl_button", Panel);
		const arrows = find(this.ui, "pl_arrows", Panel);
		// Between a page's own things there is no room beside the arrow: the arrows move down.
		if (inset > 0) arrows.spec = { ...arrows.spec, margin: [CORNER, 0, 0, 0] };
		else if (director.height < LOW_WINDOW) button.spec = { ...button.spec, margin: [0, 0, 0, this.left.width] };
		this.title.keepsToOneLine = true;
		this.backdrop.file = backdrop;
		this.backdrop.stretch(BACKDROP.width, BACKDROP.height);
		this.backdrop.anchor = pt(0.5, BACKDROP.dais / BACKDROP.height);
		this.fire.play("huoyanlizi", { loop: true });

		this.image_tank.name = "image_tank";
		UI_Tools.onClick(this.image_tank, () => host().onDetails());
		UI_Tools.onClick(this.uniform, () => host().onFashion());
		UI_Tools.onClick(this.changeHero, () => host().changeHero());
		for (const arrow of [this.left, this.right]) {
			UI_Tools.onClick(arrow, ({ tag }) => host().onMoveHero(tag));
			arrow.zoom = 0;
			arrow.run(forever(sequence(scaleTo(1, 0.8 * arrow.tag, 1), scaleTo(1, arrow.tag, 1))));
		}
	}

	/** The hero is as large as the panel allows, and the terrace lies under his feet. */
	override takeBox(width: number, height: number): void {
		super.takeBox(width, height);
		const { foot = 0 } = this.look;
		const room = height - TITLE - foot;
		const feet = pt(width / 2 - 5, Math.min(foot + room * 0.11, BACKDROP.dais));
		for (const part of [this.backdrop, this.image_tank, this.fire]) part.position = feet;
		this.backdrop.scale = Math.max(1, (height - feet.y) / (BACKDROP.height - BACKDROP.dais));
		this.image_tank.scale = Math.max(0.3, Math.min((room * 0.93) / this.image_tank.height, LARGEST));
	}

	show(hero: RoleTank): void {
		const { heroIdx } = this.host();
		const kind = hero.getBaseInfo();
		const isLead = hero.isLead();
		const inLineup = heroIdx >= 0;
		this.title.text = hero.getFullName();
		this.title.color = UI_Tools.getColorWithQuality(hero.getQuality(), true);
		this.stars.visible = this.look.stars === true && hero.tankwakeLevel > 0;
		this.stars.text = TankManager.getRankText(hero);
		this.camp.file = CAMP_TYPE_ICON[int(kind?.Camp)] ?? "";
		this.type.file = TANK_TYPE_ICON[int(kind?.Tanktype)] ?? "";
		for (const icon of [this.camp, this.type]) icon.visible = !isLead && icon.file !== "";
		this.uniform.visible = inLineup && isLead;
		this.changeHero.visible = inLineup && !isLead;
		UI_Tools.showRedDotAction(this.changeHero, TankManager.isHaveChangeHero(hero.id), pt(66, 66));
		this.left.visible = heroIdx > 0;
		this.right.visible = inLineup && heroIdx < DataManager.roleBaseInfo.getFormationTankList().length - 1;

		const former = this.image_tank.getArmature();
		this.image_tank.reload(hero.getArmatureName());
		if (this.image_tank.getArmature() !== former) this.image_tank.playStandAni();
	}

	/** From now on the hero swings his weapon every so often. */
	startIdling(): void {
		this.schedule(this.roleAniFunc, SWINGS, Number.POSITIVE_INFINITY, FIRST_SWING);
	}
	private readonly roleAniFunc = (): void => {
		this.image_tank.playAttackAni();
		this.image_tank.setEventCb((_figure, event) => event === "complete" && this.image_tank.playStandAni());
	};

	/** A light bursts round the hero. */
	shine(): void {
		const light = this.stage.addChild(UI_Tools.createNewUIAnimation("qiehuan"));
		light.position = this.image_tank.position;
		light.scale = this.image_tank.scale * 0.55;
		light.play(0);
		light.scheduleOnce(() => light.remove(), 1);
	}
}
