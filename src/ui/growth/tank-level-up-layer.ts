import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_zhenrong_xia3_shengji_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { markers } from "#cfg/switches";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, BLACK, Button, clamp, find, Panel, rgb, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_TANK, MSG_tank_levelUp } from "#msg/growth";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AttributeGrid } from "#ui/widgets/attribute-grid";
import { GrowthPage } from "#ui/widgets/growth-page";
import { Parts } from "#utils/parts";

const MANY = 5;
const GROWING = rgb(31, 122, 52);

const REFUSALS = {
	[MSG_RESULT_TANK.ERROR]: STRID.SJSB,
	[MSG_RESULT_TANK.GOLDNOTENOUGH]: STRID.YBIBZT,
	[MSG_RESULT_TANK.FULLLEVEL]: STRID.WJDJYM,
};

/** Levels for coins, up to the player's own. */
export class TankLevelUpLayer extends GrowthPage {
	private readonly attributes = new AttributeGrid(find(this.ui, "panel_attributes", Panel));
	private readonly level = find(this.ui, "lb_zrx3sj_dengji1_2", Text);
	private readonly once = find(this.ui, "btn_zrx3sj_shengji1", Button);

	constructor() {
		super(ui_zhenrong_xia3_shengji_json);
		const many = find(this.ui, "btn_zrx3sj_shengji2", Button);
		this.write("lb_zrx3sj_dengji2", STRID.XYDJ);
		UI_Tools.onGuidedClick(this.once, GUIDE_BTN_NAME.LEVELUP_ONCE, (button) => this.levelUp(button, 1));
		UI_Tools.onGuidedClick(many, GUIDE_BTN_NAME.TANK_LEVEL_UP_LEVEL_UP, (button) => this.levelUp(button, MANY));
	}

	override open(): void {
		super.open();
		const hero = this.tankInfo;
		if (!markers.g_LoseGuide1_1 || !hero || hero.tankLevel >= TankManager.getMaxTankLevel()) return;
		markers.g_LoseGuide1_1 = false;
		this.scheduleOnce(this.pointAtButton, 0.5);
	}
	/** The advice after a defeat has led here. */
	private readonly pointAtButton = (): void => {
		if (this.visible) UI_Tools.showGuide(this.once);
	};

	protected draw(hero: RoleTank): void {
		const { tankLevel, tankExp } = hero;
		const [isLead, quality] = [hero.isLead(), hero.getQuality()];
		const cap = TankManager.getMaxTankLevel();
		this.level.text = String(tankLevel);
		this.level.color = tankLevel < cap ? GROWING : BLACK;
		this.write("lb_zrx3sj_dengji1", `/${cap}`);
		find(this.ui, "bar_level", Bar).percent = (100 * tankLevel) / cap;
		this.attributes.show(hero.getAllAtrr(), hero.getAllAtrr(tankLevel + 1));

		const { coin } = DataManager.roleBaseInfo;
		const rise = (coins: number, most: number) =>
			TankManager.getLevelUpInfoByExp(isLead, quality, tankLevel, tankExp, coins, most);
		// As many levels as a tap brings, or one that is too dear.
		const many = rise(coin, clamp(cap - tankLevel, 1, MANY)).levelNum || 1;
		Parts.caption(this.ui, "btn_zrx3sj_shengji2", makeStr(STRID.SJWC, many));
		[1, many].forEach((levels, i) => {
			const price = find(this.ui, `lb_zrx3sjsj${i + 1}_huafei2`, Text);
			UI_Tools.setLabelColor(price, coin, rise(Infinity, levels).needExp);
			find(this.ui, `panel_cost${i + 1}`, Panel).visible = tankLevel < cap;
		});
	}

	/** As many levels as the coins and the player's own level allow, `most` at most. */
	private levelUp(button: Button, most: number): void {
		const hero = this.tankInfo;
		const growth = hero && TankManager.getTankStrengthenLimit(hero.id)?.levelUp;
		if (!growth) return;
		if (!growth.isOpen) return UI_Tools.showTips(growth.desc);
		const { tankLevel, tankExp } = hero;
		const room = Math.min(most, TankManager.getMaxTankLevel() - tankLevel);
		if (room <= 0) return UI_Tools.showTips(STRID.WJYDDJ);
		const { coin } = DataManager.roleBaseInfo;
		const { levelNum } = TankManager.getLevelUpInfoByExp(
			hero.isLead(),
			hero.getQuality(),
			tankLevel,
			tankExp,
			coin,
			room,
		);
		if (levelNum === 0) return UI_Tools.showTips(STRID.YBIBZT);

		const heard = this.hear<"2020">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.ROLE, ROLE_FLAG.TANK],
			grown: (before, grown) => {
				const headline = { text: makeStr(STRID.WJSJDJ, tankLevel + levelNum), to: this.level };
				this.heroPanel.shine();
				this.showGains(before, [headline], this.attributes.labels);
				this.count(this.level, tankLevel, grown.tankLevel);
			},
		});
		this.lock(button);
		MSG_tank_levelUp.send(hero.id, levelNum, heard, this.errorCallback);
	}
}
