/** What the tower's screen shows of the player record. What its taps do stands in the screen itself. */
import { ui_tiaozhan_yzgq_tiaojian_json, ui_tiaozhan_yzgq_yuanzheng_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, forever, Panel, Picture, pt, rotateBy, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { firstOfGroup } from "#model/tower/floors";
import { isRunning, itemOfOffer, TowerManager } from "#model/tower/tower-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { MSG_tower_battle } from "#msg/tower";
import { ItemCell } from "#ui/framework/item-cell";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { Landings } from "./landings";

/** The condition's plate, from the scene's upper left corner. */
const CONDITION = { x: 18, below: 134 };
/** So many have room below the scene. */
const BONUS_LINES = 2;

/**
 * Draws, and leaves the deeds to the subclass: `updateInfo` reads the record anew and rewrites the
 * screen, so it may be called after any change. The widgets that the subclass gives taps to are
 * protected, the rest private.
 */
export class TowerView extends PlaceScreen {
	/**
	 * Has to stand before `condition` and `landings`: fields are set from top to bottom, and both
	 * use the scene.
	 */
	private readonly scene = find(this.ui, "panel_scene", Panel);
	private readonly condition = this.scene.addChild(UI_Tools.getUI(ui_tiaozhan_yzgq_tiaojian_json));
	protected readonly landings = find(this.ui, "panel_tower", Panel).addChild(new Landings(this.scene.height));
	protected readonly offer = ItemCell.inBox(find(this.ui, "panel_offer", Panel));
	protected readonly more = find(this.ui, "lb_tzyzgqyz3_gengduo", Text);
	protected readonly chests = this.button("btn_tzyzgqyz_jianglianniu");
	protected readonly shop = this.button("btn_tzyzgqyz3_shenmishangdian");
	protected readonly quick = this.button("btn_tzyzgqyz3_yijian3xing");
	protected readonly reset = this.button("btn_tzyzgqyz3_chongzhi");
	protected readonly oneKey = this.button("btn_tzyzgqyz3_yijianyuanzheng");

	constructor() {
		super({ layout: ui_tiaozhan_yzgq_yuanzheng_json, title: STRID.YUANZHENGTA, topInfo: UI_TopInfoPanel.TYPE.Rank });
		// Heights count from below, hence the subtraction: in a scene 800 high the plate sits at
		// 666.
		this.condition.position = pt(CONDITION.x, this.scene.height - CONDITION.below);
		this.offer.name = "offer";
		const sky = find(this.ui, "img_sky", Picture);
		// The sky grows with a tall scene but does not shrink: a sky of 960 becomes 1100 in a
		// scene of 1100 and stays 960 in one of 800.
		sky.stretch(sky.width, Math.max(sky.height, this.scene.height));
		find(this.ui, "img_rays", Picture).run(forever(rotateBy(40, 360)));
	}

	protected updateInfo(): void {
		const player = DataManager.roleBaseInfo;
		const goesOn = isRunning(player);
		// The conditions are those of the group's first floor, so they stay the same while the
		// player climbs within the group.
		const { passCondition, defeatCondition } = TowerManager.getChapterInfo(firstOfGroup(player.towerId));
		Parts.write(this.condition, "lb_tzyzgqyz1_tiaojian", passCondition);
		// More than drawing: the conditions are also left with the battle message, so this has to
		// run before they are read from there.
		Object.assign(MSG_tower_battle.serverInfo, { passCondition, defeatCondition });
		// A run shows its condition and its chests; without one, the panel of the end takes their
		// place. `showEnd` fills that panel's texts and the offer only then.
		this.condition.visible = this.chests.visible = goesOn;
		this.landings.show(goesOn);
		find(this.ui, "pl_tzyzgqyz2_shibairenwuding", Panel).visible = !goesOn;
		if (!goesOn) this.showEnd();
		this.showCounts();
		this.showBonuses();
		this.showButtons(goesOn);
		UI_Tools.showRedDotAction(this.shop, TowerManager.isHaveRewardsToGet());
	}

	private showCounts(): void {
		const { maxStar, curStar, availableStar, walmart } = DataManager.roleBaseInfo;
		// The keys are the ends of widget names, such as `lb_best` and `lb_run`. Renaming a key
		// here breaks the lookup in the layout.
		for (const [name, count] of Object.entries({ best: maxStar, run: curStar, stars: availableStar, fame: walmart }))
			this.write(`lb_${name}`, count);
	}

	private showBonuses(): void {
		const bonuses = TowerManager.getAddAttribute();
		// Without a bonus, the first line falls back to a fixed text and the second is hidden.
		// With three, the first two are written, such as "X +15%", and the button for more
		// appears, because 3 is above `BONUS_LINES`.
		const [first = STRID.MYRHSX, second] = bonuses.map(({ attrType, attrValue }) => `${attrType} +${attrValue}%`);
		this.write("lb_bonus1", first);
		Parts.writeOrHide(this.ui, "lb_bonus2", second);
		UI_Tools.setUIVisible(this.more, bonuses.length > BONUS_LINES);
	}

	private showEnd(): void {
		const { towerId, isbuyreward } = DataManager.roleBaseInfo;
		const offer = TowerManager.getOffer();
		const item = offer && itemOfOffer(offer);
		// An offer draws the eye as long as it can still be bought. Once bought it stays visible,
		// marked as such, but without rays and glow.
		const glows = item !== null && !isbuyreward;
		this.write("lb_tzldxlksxl2_xushu", makeStr(STRID.HLHNJB, towerId));
		this.write("lb_tzldxlksxl2_52ji", TowerManager.mayRunQuickly() ? "" : STRID.ZDDJSJ);
		this.write("lb_offer", item ? `${item.name} · ${isbuyreward ? STRID.YGM : STRID.YZTEJIA}` : "");
		this.offer.visible = item !== null;
		// The copy has an empty name because `lb_offer` already writes it beside the price note;
		// the item itself is not changed.
		if (item) this.offer.showItem({ ...item, name: "" });
		this.offer.setItemAnimation(glows);
		for (const light of ["img_rays", "img_glow"]) find(this.ui, light, Picture).visible = glows;
	}

	private showButtons(goesOn: boolean): void {
		const { towerId, hightowerid } = DataManager.roleBaseInfo;
		const mayUseOneKey = TowerManager.mayUseOneKey();
		const fromVip = VIPLimitManager.getFuncOpenVipLevel(VIPLIMIT_TYPE.ONEKEYTOWER) ?? 0;
		this.write("lb_tzyzgqyz3_tiaojian", mayUseOneKey ? "" : makeStr(STRID.YZVIPKQ, fromVip));
		// The quick climb leads no further than the best floor so far: at floor 11 with a best of
		// 12 the button works, at 12 it does not.
		UI_Tools.setBtnEnabled(this.oneKey, goesOn && mayUseOneKey && towerId < hightowerid);

		this.quick.visible = goesOn && FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TOWER_3STAR).isShow;
		// One of the two buttons is visible at any time. During a run without the quick button the
		// reset button therefore shows as well, and `onReset` answers its tap with a tip.
		this.reset.visible = !this.quick.visible;
		const [left, price] = [TowerManager.getResetsLeft(), TowerManager.getResetPrice()];
		// With 2 resets left, a run in progress shows the text with 2. After its end, a price of
		// 50 shows as 50, and a price of 0 counts as false and gives way to the text. With none
		// left, the line below writes another text instead.
		const next = goesOn ? makeStr(STRID.SYKCZC, left) : price || STRID.KMFCZC;
		this.write("lb_tzyzgqyz3_mianfei", left > 0 ? next : STRID.JRCZCS);
		// The price's picture belongs beside a bare number. `next` equals `price` just when a
		// price other than 0 is written; in the other cases it is a text.
		find(this.ui, "img_reset_price", Picture).visible = left > 0 && next === price;
	}
}
