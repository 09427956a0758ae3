/** The pop-ups of the common and the senior draw. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { TANK_QUALITY_NAME } from "#cfg/hero-kinds";
import { ui_shangcheng_zx_shenjiangzm_json } from "#cfg/res";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { Button, find, Picture, Widget } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { canPay, drawsLeft, freeCommonDraws, isFree, priceOf } from "#model/recruit/prices";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor, seenQuality } from "#ui/widgets/hero-stage";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { sendDraw } from "./draw";
import { HeroStrip } from "./hero-strip";
import { moneyIcon, PriceTag } from "./price-tag";
import { WAYS, ZHAOXIAN_ID, type ZhaoXianId } from "./ways";

const CLOSE = "btn_sczxsjzm_guanbi";
const FREE = "btn_sczxsjzm1_zhaomu";
/**
 * `as const` keeps "one" and "ten" as literal types, without which `way[how]` and `sendDraw` would
 * not accept them.
 */
const PAID = [
	{ how: "one", button: "btn_sczxsjzm2_zhao1", price: "panel_huafei1" },
	{ how: "ten", button: "btn_sczxsjzm2_zhao2", price: "panel_huafei2" },
] as const;

/** Offers the free draw while one is due, else one and ten for their price. It closes as soon as a draw is sent. */
abstract class ZhaoMuLayer extends PopUpWindow {
	/**
	 * The returned function is kept so that `onEnter` can use it for the first drawing; later ones
	 * follow the record.
	 */
	private readonly redraw = followRecord(this, () => this.draw());

	constructor(
		private readonly id: ZhaoXianId,
		private readonly token: number,
	) {
		super(ui_shangcheng_zx_shenjiangzm_json, [CLOSE]);
		const way = WAYS[id];
		this.write("lb_title", way.title);
		find(this.ui, "img_scene", Picture).file = way.scene;
		const area = this.part("slv_sczxzjzm_renwu");
		// The areas of the single draw stand for the whole way. Without any, the strip gets the
		// list for an empty array. `toReversed` makes a copy, so the manager's own order isn't
		// disturbed.
		const { parnterAreaArr = [] } = ZhaoXianManager.getZhaoXianInfoByType(way.one);
		// The best ones come first: nobody waits for the strip's far end.
		area.addChild(new HeroStrip(area, ZhaoXianManager.getTankListByArea(parnterAreaArr.toReversed())));
		this.onButton("btn_sczxsjzm_yulan", () => SceneManager.getTopLayer().showZhaoXianYuLanLayer(way.one));
		find(this.ui, "img_token", Picture).file = moneyIcon(token);
		// The free button asks for the same single draw as the first paid one; the two differ only
		// in the panel they stand on.
		this.onDraw(FREE, "one");
		for (const { how, button } of PAID) this.onDraw(button, how);
		this.closeWhenCaughtUp();
	}

	/**
	 * Drawing waits until the window is entered. By then the subclass's constructor has run too,
	 * so its `draw` finds everything set up.
	 */
	protected override onEnter(): void {
		super.onEnter();
		this.redraw();
	}

	/**
	 * Subclasses extend this with their own labels and must call it first or the panels and prices
	 * stay as they were.
	 */
	protected draw(): void {
		const way = WAYS[this.id];
		// Exactly one of the two panels shows, as both lines ask the same question.
		this.part("pl_sczxsjzm_zhaomu1").visible = isFree(way.one);
		this.part("pl_sczxsjzm_zhaomu2").visible = !isFree(way.one);
		// The prices are written even while the free panel hides them, so they are right as soon
		// as the panels change over.
		for (const { how, button, price } of PAID) {
			const asked = priceOf(way[how]);
			PriceTag.inBox(this.ui, price).show(asked);
			UI_Tools.setBtnEnabled(find(this.ui, button, Button), canPay(asked));
		}
		this.write("lb_sczxsjzm_shenjiangling", heldItems(this.token));
	}

	protected part(name: string): Widget {
		return find(this.ui, name, Widget);
	}

	/**
	 * The guide hears of the press while the button still exists. Then the window closes, and only
	 * after that is the draw sent, so its result doesn't open beneath this window.
	 */
	private onDraw(name: string, how: "one" | "ten"): void {
		UI_Tools.onClick(find(this.ui, name, Button), (button) => {
			GuideManager.onBtnPressed(button);
			this.remove();
			sendDraw(this.id, how);
		});
	}
}

/**
 * The common draw: its description is fixed and written once, while the count of free draws
 * changes and belongs to `draw`.
 */
export class ZhanJiangZhaoMuLayer extends ZhaoMuLayer {
	constructor() {
		super(ZHAOXIAN_ID.ZHANJIANG, RECRUIT_TOKEN);
		this.write("lb_about", WAYS[ZHAOXIAN_ID.ZHANJIANG].about);
	}

	protected override draw(): void {
		super.draw();
		// Both numbers go into one text, the free draws that are left and then the full number.
		const { left, all } = freeCommonDraws();
		this.write("lb_sczxsjzm1_cishu", makeStr(STRID.BCMFNN, left, all));
	}
}

/**
 * The senior draw, which adds the guide's marks, the ingots held, the draws left and the promise
 * of a rare hero.
 */
export class ShenJiangZhaoMuLayer extends ZhaoMuLayer {
	constructor() {
		super(ZHAOXIAN_ID.SHENJIANG, SENIOR_RECRUIT_TOKEN);
		// The guide finds its buttons by these marks. They hang on the free and the close button,
		// so the tutorial's draw is made from the free panel.
		this.part(FREE).addChild(new GuideMark(GUIDE_BTN_NAME.RECRUIT_ONCE));
		this.part(CLOSE).addChild(new GuideMark(GUIDE_BTN_NAME.RECRUIT_CLOSE));
		this.write("lb_sczxsjzm1_cishu", STRID.BCMF);
		this.part("panel_ingots").visible = true;
	}

	protected override draw(): void {
		super.draw();
		const { one, ten } = WAYS[ZHAOXIAN_ID.SHENJIANG];
		// `write` hands back the label, which is shown in the same step.
		this.write("lb_sczxsjzm_danci", makeStr(STRID.JRSYN, drawsLeft(one))).visible = true;
		this.write("lb_sczxsjzm_shici", makeStr(STRID.JRSYN, drawsLeft(ten))).visible = true;
		this.write("lb_sczxsjzm_zuanshi", DataManager.roleBaseInfo.ingot);
		this.showSureHero();
	}

	/** It is called by the quality in which it will appear. */
	private showSureHero(): void {
		// `times` is the number of draws until the sure hero. At 3 the first hint shows with the
		// number 3; at 0 the second one takes its place.
		const { times, quality } = ZhaoXianManager.getRareTankLeftTimes();
		const name = textOf(TANK_QUALITY_NAME[seenQuality(quality)]);
		// Purple has a text of its own; any other quality goes by its name.
		const hero = quality === TANKQUALITY_ID.PURPLE ? STRID.ZSHCSW : name;
		this.part("lb_sczxsjzm_tishi1").visible = times > 0;
		this.part("lb_sczxsjzm_tishi2").visible = times <= 0;
		this.write("lb_sczxsjzm1_zaizhao", times);
		// Both hints' labels are filled each time, whichever is visible, so switching between them
		// needs no further work.
		this.write("lb_sczxsjzm1_neirong", `${hero}:`).color = heroColor(quality);
		this.write("lb_sczxsjzm1_neirong2", hero).color = heroColor(quality);
	}
}
