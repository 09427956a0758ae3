/*
 * Plays the reveal of a single draw and then offers its buttons. The constructor fills the stage
 * and the price, then hides what must not be seen yet and starts the summons; when that ends,
 * `appear` lets the hero grow. From there either the name and buttons slide in, or the hero's own
 * pop-up opens first and they wait for `runPanelMoveToCenter`. The price keeps following the
 * player's record all the while.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_shangcheng_zx_choujiang3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { Button, curves, director, ease, fadeIn, find, moveTo, rgb, scaleTo, Text } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { canPay, priceOf } from "#model/recruit/prices";
import { type DrawResult, heroOf, isFragments } from "#model/recruit/results";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { PRECIOUSTANK_GETWAY } from "#ui/heroes/args";
import { HeroStage, heroLight } from "#ui/widgets/hero-stage";
import { followRecord } from "#utils/follow-record";
import { sendDraw } from "./draw";
import { PriceTag } from "./price-tag";
import { RevealLayer, summon } from "./reveal-layer";
import { WAYS, type ZhaoXianId } from "./ways";

const GOLDEN = rgb(255, 226, 160);
const GROWING = 0.3;

/** One draw: a tally falls on the altar, its hero appears, and the player may look closer, draw again or go. */
export class ZhaoXian_ShowTank_One extends RevealLayer {
	private readonly stage = this.addChild(new HeroStage());
	private readonly controls = this.stage.addChild(UI_Tools.getUI(ui_shangcheng_zx_choujiang3_json));
	private readonly summons = this.stage.altar.addChild(UI_Tools.createNewUIAnimation("zeru_zhaohuan"));
	/**
	 * It can be empty when no hero belongs to the result, so each use of it has to allow for that.
	 */
	private readonly kind: ReturnType<typeof heroOf>;

	constructor(
		private readonly type: ZhaoXianId,
		private readonly result: DrawResult,
	) {
		super();
		this.kind = heroOf(result);
		UI_Tools.onClick(this.button("xiangqin"), () => this.onDetails());
		UI_Tools.onClick(this.button("zaizhao"), () => this.callAgain());
		UI_Tools.onGuidedClick(this.button("guanbi"), GUIDE_BTN_NAME.RECRUIT_CLOSE, () => this.remove());
		if (this.kind) this.stage.showHero(this.kind);
		followRecord(this, () => this.showPrice());
		this.showPrice();
		this.runAnimation();
		// A better hero's own pop-up moves the guide on.
		if (GuideManager.isGuiding() && !this.isPrecious) this.scheduleOnce(GuideManager.nextGuide, 0.5);
	}

	private button(name: string): Button {
		return find(this.controls, `btn_sczxcj_${name}`, Button);
	}
	/**
	 * Decides who goes on after the reveal, for the buttons and for the guide alike: from purple
	 * upwards the pop-up does, below that this layer does. Both places must use the same test, or
	 * the guide would move twice or not at all.
	 */
	private get isPrecious(): boolean {
		return int(this.kind?.TankQuality) >= TANKQUALITY_ID.PURPLE;
	}

	private showPrice(): void {
		// Drawing again always means one draw, so its price is asked afresh: the last draw may
		// have changed what the player holds.
		const price = priceOf(WAYS[this.type].one);
		PriceTag.inBox(this.controls, "panel_huafei").show(price, "x");
		find(this.controls, "lb_sczxcj_yongyou", Text).text = UI_Tools.getNumString(price.held);
		UI_Tools.setBtnEnabled(this.button("zaizhao"), canPay(price));
	}

	// ---- the reveal

	private runAnimation(): void {
		const { nameBar, figure, typeTag, light } = this.stage;
		// Everything that `appear` brings in starts from nothing here. The figure and the tag grow
		// from scale 0, the light fades in from opacity 0.
		figure.scale = typeTag.scale = light.opacity = 0;
		light.visible = nameBar.visible = this.controls.visible = false;
		this.summons.color = GOLDEN;
		// The light gives the quality away a moment before the hero does.
		this.summons.onFrame("se", () => {
			this.summons.color = heroLight(this.kind?.TankQuality ?? 0);
		});
		// The frame handler above has to be in place before this call, which starts the animation.
		summon(this.summons, () => this.appear());
	}

	private appear(): void {
		const { figure, typeTag, light } = this.stage;
		AudioManager.playEffectByID(SOUND_ID.STRENGTHEN);
		figure.run(ease(curves.backOut, scaleTo(GROWING, HeroStage.FIGURE_SCALE)));
		typeTag.run(scaleTo(GROWING, 1));
		light.visible = true;
		light.run(fadeIn(GROWING));
		// Waits the 0.3 s in which figure, tag and light come in, so that neither a pop-up nor the
		// buttons cut into the growth.
		this.scheduleOnce(() => {
			// The third entry of a result is its count.
			if (isFragments(this.result)) this.stage.showFragments(this.result[2]);
			if (this.isPrecious) this.celebrate(PRECIOUSTANK_GETWAY.DANCHOU, this.result);
			else this.runPanelMoveToCenter();
		}, GROWING);
	}

	/** The name and the buttons come in: at once, or when the new hero's own pop-up has closed. */
	runPanelMoveToCenter(): void {
		// Both bars arrive after the same 0.2 s but start at different distances. With a width of
		// 640 the name comes from -640 and the buttons from -960, so the buttons move faster.
		[this.stage.nameBar, this.controls].forEach((bar, i) => {
			bar.visible = true;
			bar.x = -director.width * (1 + i / 2);
			bar.run(moveTo(0.2, 0, bar.y));
		});
	}

	// ---- taps

	private onDetails(): void {
		if (this.kind) SceneManager.getTopLayer().showDetailByIdAndType(this.kind.TankId, ITEM_TYPE.TANK);
	}

	private callAgain(): void {
		// The layer goes before the request does, so this result is out of the way when the next
		// one is shown.
		this.remove();
		sendDraw(this.type, "one");
	}
}
