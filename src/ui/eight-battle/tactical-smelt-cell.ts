/*
 * Draws one row of the melting list and lets the player choose how many of its gem to melt, with
 * two step buttons or a slider. Both ways lead through choose, which clamps the number, stores it
 * in the SmeltableGem that initData was given and calls updateCallback, so that the owner can
 * count its total anew. The choice thus lives in that shared object and not in the row. initData
 * has to run before a tap or slide, as info is unset until then.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhenfayandu_ronglian2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { clamp, find, Panel, Slider } from "#kit";
import { type SmeltableGem, spiritOf } from "#model/eight-battle/eight-battle-manager";
import { getItemByIdAndType } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GoodsRow } from "#ui/widgets/goods-page";

/** The movement of "shaizi" in which a gem melts. */
const MELTING = 7;

/** One kind of gem, and how many of it are to be melted. */
export class UI_TacticalSmeltCell extends GoodsRow<SmeltableGem> {
	static readonly HEIGHT = 166;

	private readonly slider = find(this.ui, "sd_zfydrl2_jindu", Slider);
	private readonly diceAnimation = UI_Tools.createNewUIAnimation("shaizi");
	private info!: SmeltableGem;

	constructor(private readonly updateCallback: () => void) {
		super(ui_zhenfayandu_ronglian2_json);
		find(this.ui, "panel_icon", Panel).addChild(this.diceAnimation).position = this.icon.position;
		this.onButton("btn_zfydrl2_jian", () => this.step(-1));
		this.onButton("btn_zfydrl2_jia", () => this.step(1));
		// The percentage is turned into whole gems: with 7 gems, 40 percent is 2.8, which rounds
		// to 3.
		this.slider.onSlide((percent) => this.choose(Math.round((this.info.itemInfo.itemNum * percent) / 100)));
		// A moment later, as the slider still follows the finger that lets go.
		this.slider.onTouch((phase) => {
			if (phase === "ended" || phase === "cancelled") this.scheduleOnce(() => this.snap());
		});
	}

	initData(info: SmeltableGem): void {
		const { itemId, itemNum } = info.itemInfo;
		this.info = info;
		this.showItem(getItemByIdAndType(ITEM_TYPE.ITEM, itemId, itemNum), makeStr(STRID.RLBLYBN, spiritOf(itemId) ?? 0));
		this.diceAnimation.visible = false;
		// Writes the label without going through choose, so that drawing a row does not set off
		// updateCallback.
		this.updateChoosedNum();
		this.snap();
	}

	/** `melted`: the ids of the gems that went into the fire. */
	runSmeltAnimation(melted: readonly number[]): void {
		this.diceAnimation.visible = melted.includes(this.info.itemInfo.itemId);
		if (this.diceAnimation.visible) this.diceAnimation.play(MELTING);
	}

	private step(by: number): void {
		this.choose(this.info.haveChoosedNum + by);
		this.snap();
	}

	/**
	 * The clamp lets step ask for -1 or for one more than there are; the number then stays at the
	 * end of its range.
	 */
	private choose(count: number): void {
		this.info.haveChoosedNum = clamp(count, 0, this.info.itemInfo.itemNum);
		this.updateChoosedNum();
		this.updateCallback();
	}

	private updateChoosedNum(): void {
		const counts = [this.info.haveChoosedNum, this.info.itemInfo.itemNum];
		this.write("lb_zfydrl2_shuliang", counts.map((count) => UI_Tools.getNumString(count)).join("/"));
	}

	private snap(): void {
		// Puts the slider where the whole number belongs: 3 of 7 gems is about 42.9 percent. It
		// needs itemNum above 0, since 0 / 0 is NaN.
		this.slider.percent = (100 * this.info.haveChoosedNum) / this.info.itemInfo.itemNum;
	}
}
