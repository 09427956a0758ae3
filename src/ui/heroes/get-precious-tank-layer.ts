/*
 * Shows one hero on a stage over a backdrop and waits for a tap. `open` notes how the hero was
 * gained, fills the stage and the texts at its foot, and then starts the landing animation, which
 * holds taps back until the hero has settled. The noted `type` matters again only at the close,
 * where it decides which draw screen is to carry on.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_shangcheng_zx_choujiang5_json, ui_shangcheng_zx_qunxiongjiangxing4_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { call, find, scaleTo, sequence, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { backdrop, HeroStage, writeHeroQuality } from "#ui/widgets/hero-stage";
import { GuideMark } from "#utils/clicks";
import { frames } from "#utils/motion";
import { PRECIOUSTANK_GETWAY } from "./args";

/** Presents a hero that the player has just gained. A tap anywhere goes on. */
export class GetPreciousTankLayer extends TopBaseLayer {
	private readonly stage = this.addChild(new HeroStage(), 1);
	private readonly foot = this.stage.addChild(UI_Tools.getUI(ui_shangcheng_zx_choujiang5_json));
	private readonly hint = find(this.foot, "img_sczxcj_dianjijixu", Text);
	private readonly touchArea = this.addChild(new Widget(), 2);
	/**
	 * With `HECHENG`, `close` wakes neither of the two draw screens.
	 */
	private type: number = PRECIOUSTANK_GETWAY.HECHENG;

	constructor() {
		super();
		this.addChild(backdrop(ui_shangcheng_zx_qunxiongjiangxing4_json));
		this.touchArea.name = "panel_continue";
		this.touchArea.size = this.size;
		this.touchArea.addChild(new GuideMark(GUIDE_BTN_NAME.LUCKY_CONTINUE));
		UI_Tools.onClick(this.touchArea, () => this.close());
		this.hint.run(UI_Tools.blingAction());
	}

	/** `type`: a value of `PRECIOUSTANK_GETWAY`. `info`: item kind, id and count of a draw's result. */
	open(type: number, tankId: RowId, info?: readonly RowId[]): void {
		this.type = type;
		this.updateInfo(tankId, info);
		this.runOpenAnimation();
	}

	/**
	 * Only the first and third entries of `info` are read: kind `TANK_PIECE` with 12 in third
	 * place shows 12 fragments. Without `info` no fragments appear. An id that has no base info
	 * leaves stage and texts as they were, though the animation still runs.
	 */
	private updateInfo(tankId: RowId, [propType, , chipNum = 0]: readonly RowId[] = []): void {
		const kind = DataManager.getBaseTankInfoById(tankId);
		if (!kind) return;
		this.stage.showHero(kind);
		if (int(propType) === ITEM_TYPE.TANK_PIECE) this.stage.showFragments(chipNum);
		writeHeroQuality(find(this.foot, "lb_sczxcj_pinzhitanke", Text), kind.TankQuality);
		find(this.foot, "lb_sczxcj_miaoshu", Text).text = kind.desc;
	}

	private runOpenAnimation(): void {
		const waitForTap = (waits: boolean): void => {
			this.touchArea.touchEnabled = waits;
			this.hint.visible = waits;
		};
		// Comes before the animation, so that a tap during its six frames cannot close the layer.
		// The last step of the sequence switches touch and hint on together.
		waitForTap(false);
		this.stage.scale = 3;
		const landed = call(() => waitForTap(true));
		this.stage.run(sequence(scaleTo(frames(5), 0.9), scaleTo(frames(1), 1), landed));
	}

	private close(): void {
		if (GuideManager.isSpecial) {
			// Cleared before the guide moves on, so that this close advances it by one step only.
			GuideManager.isSpecial = false;
			GuideManager.nextGuide();
		}
		const host = SceneManager.getTopLayer();
		host.removeGetPreciousTankLayer();
		// Follows the removal, so the draw screen moves on when this layer is already gone. If
		// that screen is not open, nothing is called.
		if (this.type === PRECIOUSTANK_GETWAY.DANCHOU) host.ZhaoXian_ShowTank_One?.runPanelMoveToCenter();
		if (this.type === PRECIOUSTANK_GETWAY.SHILIANCHOU) host.ZhaoXian_ShowTank_Ten?.runAnimation();
	}
}
