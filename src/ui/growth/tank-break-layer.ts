import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhenrong_xia4_tupo_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { AWAKENED_FORM } from "#model/tank/kinds";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_TANK, MSG_tank_break } from "#msg/growth";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AttributeGrid } from "#ui/widgets/attribute-grid";
import { CostCell, writeNeed } from "#ui/widgets/cost-cell";
import { GrowthPage } from "#ui/widgets/growth-page";

const REFUSALS = {
	[MSG_RESULT_TANK.GOLDNOTENOUGH]: STRID.JBBZT,
	[MSG_RESULT_TANK.MATERIALNOTENOUGH]: STRID.CLBZ,
	[MSG_RESULT_TANK.FULLBREAK]: STRID.WJTPDJ,
	[MSG_RESULT_TANK.LACKTANK]: STRID.WJSLBZ,
	[MSG_RESULT_TANK.LACKLEVEL]: STRID.WJIANG,
};

/** An awakened form is fed with the kind that it came from. */
function copyOf(hero: RoleTank): ItemRecord | null {
	const kind = hero.getBaseInfo();
	const origin = kind && int(kind.isawke) === AWAKENED_FORM ? getItemByIdAndType(ITEM_TYPE.TANK, kind.awakeid) : null;
	return origin ?? getItemByIdAndType(ITEM_TYPE.TANK, hero.tankID);
}

/** Break-through levels for stones, coins and spare heroes of the kind; each unlocks a talent. */
export class TankBreakLayer extends GrowthPage {
	private readonly attributes = new AttributeGrid(find(this.ui, "panel_attributes", Panel));
	private readonly stones = ["cell_cost1", "cell_cost3"].map(
		(name) =>
			new CostCell(find(this.ui, name, Panel), ({ type, id }) =>
				SceneManager.getTopLayer().showPathDetailIndependent(type, id),
			),
	);
	private readonly copies = new CostCell(find(this.ui, "cell_cost2", Panel), ({ type, id }) =>
		SceneManager.getTopLayer().showDetailByIdAndType(id, type),
	);
	/** Why the hero cannot break through, as last drawn; "" when he can. Coins are the server's to refuse. */
	private hindrance = "";

	constructor() {
		super(ui_zhenrong_xia4_tupo_json, { foot: 66, stars: true });
		const button = find(this.ui, "btn_zrx4tp_tupo1", Button);
		UI_Tools.onGuidedClick(button, GUIDE_BTN_NAME.BREAK_BUTTON, () => this.breakThrough(button));
		UI_Tools.onClick(find(this.ui, "btn_zrx4tp_tupo2", Button), () => UI_Tools.showTips(STRID.DQWJJJ));
	}

	protected draw(hero: RoleTank): void {
		const level = hero.tankBreakthrough;
		const isFull = TankManager.isFullyBrokenThrough(hero);
		const talent = isFull ? undefined : hero.getTalentInfoList()[level];
		this.write("lb_talent", talent ? makeStr(STRID.JSTF, talent.Name) : STRID.JSTFW);
		this.write("lb_talent_words", talent?.Desc ?? "").visible = talent !== undefined;
		this.attributes.show(hero.getAllAtrr(), isFull ? undefined : hero.getAllAtrr(0, level + 1));
		find(this.ui, "panel_break", Panel).visible = !isFull;
		find(this.ui, "panel_full", Panel).visible = isFull;
		this.hindrance = isFull ? STRID.DQWJJJ : this.drawCosts(hero);
	}

	/** Gives the tip for the last thing that is missing. */
	private drawCosts(hero: RoleTank): string {
		const { roleBaseInfo } = DataManager;
		const { TankQuality = "", Camp = "" } = hero.getBaseInfo() ?? {};
		const step = TankManager.getBreakMaterialInfoByBreakLevel(hero.tankBreakthrough, TankQuality, Camp, hero.isLead());
		const tips = this.stones.map((cell, i) => {
			const stone = step.breakStone?.[i];
			const owned = stone ? roleBaseInfo.getItemNumByItemId(stone.id) : 0;
			return cell.show(stone, owned, stone?.num ?? 0) ? "" : `${stone?.name} ${STRID.BZT}`;
		});
		if (!this.copies.show(copyOf(hero), TankManager.getTankMaterialNum(hero.id), step.tankMaterial))
			tips.push(STRID.WJBZ);
		const isOldEnough = hero.tankLevel >= step.needLevel;
		if (!isOldEnough) tips.push(STRID.YBDJBZ);
		writeNeed(find(this.ui, "lb_level", Text), makeStr(STRID.NJ, step.needLevel), isOldEnough);
		UI_Tools.setLabelColor(find(this.ui, "lb_coin", Text), roleBaseInfo.coin, step.costGold);
		return tips.findLast(Boolean) ?? "";
	}

	private breakThrough(button: Button): void {
		// Stones may have come in from a pop-up since the page was drawn.
		this.UpdateInfo();
		const hero = this.tankInfo;
		if (!hero) return;
		if (this.hindrance) return UI_Tools.showTips(this.hindrance);
		const heard = this.hear<"2021">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.ROLE, ROLE_FLAG.TANK, ROLE_FLAG.ITEM],
			grown: (before) => {
				// The first one, under the guide's eyes, is a feast.
				if (GuideManager.isGuiding()) return SceneManager.getTopLayer().showTankBreakSuccessLayer(hero.id);
				this.heroPanel.shine();
				this.showGains(before, [{ text: STRID.TPCG }], this.attributes.labels);
			},
		});
		this.lock(button);
		MSG_tank_break.clientInfo.tankId = hero.id;
		MSG_tank_break.send(heard, this.errorCallback);
	}
}
