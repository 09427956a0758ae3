/*
 * Shows what a hero's next break-through gives and costs, and asks the server for it. A tap
 * redraws the page, looks for a hindrance, then for awakened copies that would be used up, and
 * sends last of all. The hero is looked up again just before sending, since the question may have
 * taken time. The answer opens the success screen while the guide runs, and otherwise shows the
 * gains on the page.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhenrong_xia4_tupo_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { rebornKindOf } from "#model/recycle/candidates";
import { type BreakHindrance, hindranceOf, nextBreak } from "#model/tank/break-through";
import { isAwakened } from "#model/tank/lookups";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_TANK, MSG_tank_break } from "#msg/growth";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { askIf } from "#ui/widgets/ask-if";
import { AttributeGrid } from "#ui/widgets/attribute-grid";
import { CostCell, writeNeed } from "#ui/widgets/cost-cell";
import { GrowthPage } from "#ui/widgets/growth-page";

/**
 * The words for the server's refusals, which `send` passes on with the request.
 */
const REFUSALS = {
	[MSG_RESULT_TANK.GOLDNOTENOUGH]: STRID.JBBZT,
	[MSG_RESULT_TANK.MATERIALNOTENOUGH]: STRID.CLBZ,
	[MSG_RESULT_TANK.FULLBREAK]: STRID.WJTPDJ,
	[MSG_RESULT_TANK.LACKTANK]: STRID.WJSLBZ,
	[MSG_RESULT_TANK.LACKLEVEL]: STRID.WJIANG,
};

/** Coins are the server's to refuse. */
const LACKS = { step: STRID.DQWJJJ, level: STRID.YBDJBZ, copies: STRID.WJBZ, coin: "" };
/**
 * A lack of coins gives "", which breakThrough takes as no hindrance, so the request still goes
 * out and GOLDNOTENOUGH brings the words.
 */
const tipFor = (hindrance: BreakHindrance): string =>
	hindrance.lack === "stone" ? `${hindrance.stone.name} ${STRID.BZT}` : LACKS[hindrance.lack];

/** An awakened form is fed with the kind that it came from, and would come back as. */
const copyOf = (hero: RoleTank): ItemRecord | null => getItemByIdAndType(ITEM_TYPE.TANK, rebornKindOf(hero));

/** The awakened heroes whom the next break-through would take, in words; "" when there are none. */
function dearCopies(hero: RoleTank): string {
	// The front of the material list is taken as what will go. If 3 copies are needed and the list
	// begins awakened, plain, awakened, the result is the first one's full name with "x2".
	const copies = TankManager.getTankMaterialList(hero.id).slice(0, nextBreak(hero).tankMaterial);
	const [dear, ...others] = copies.filter(isAwakened);
	if (!dear) return "";
	return others.length > 0 ? `${dear.getFullName()} x${others.length + 1}` : dear.getFullName();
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

	constructor() {
		super(ui_zhenrong_xia4_tupo_json, { foot: 66, stars: true });
		const button = find(this.ui, "btn_zrx4tp_tupo1", Button);
		// The button is handed on so that `send` can lock it.
		UI_Tools.onGuidedClick(button, GUIDE_BTN_NAME.BREAK_BUTTON, () => this.breakThrough(button));
		UI_Tools.onClick(find(this.ui, "btn_zrx4tp_tupo2", Button), () => UI_Tools.showTips(STRID.DQWJJJ));
	}

	protected draw(hero: RoleTank): void {
		const level = hero.tankBreakthrough;
		const isFull = TankManager.isFullyBrokenThrough(hero);
		// The talent still to come: at level 2 it is index 2, the third one, which the success
		// screen later reads as level 3 minus 1.
		const talent = isFull ? undefined : hero.getTalentInfoList()[level];
		this.write("lb_talent", talent ? makeStr(STRID.JSTF, talent.Name) : STRID.JSTFW);
		this.write("lb_talent_words", talent?.Desc ?? "").visible = talent !== undefined;
		// The second argument holds the totals one break-through further; a full hero has none to
		// compare with.
		this.attributes.show(hero.getAllAtrr(), isFull ? undefined : hero.getAllAtrr(0, level + 1));
		find(this.ui, "panel_break", Panel).visible = !isFull;
		find(this.ui, "panel_full", Panel).visible = isFull;
		if (!isFull) this.drawCosts(hero);
	}

	private drawCosts(hero: RoleTank): void {
		const { roleBaseInfo } = DataManager;
		const step = nextBreak(hero);
		// A step may have no stones, or fewer than there are cells. A cell left over is shown with
		// no item and zero counts.
		this.stones.forEach((cell, i) => {
			const stone = step.breakStone?.[i];
			cell.show(stone, stone ? roleBaseInfo.getItemNumByItemId(stone.id) : 0, stone?.num ?? 0);
		});
		this.copies.show(copyOf(hero), TankManager.getTankMaterialNum(hero.id), step.tankMaterial);
		const needed = makeStr(STRID.NJ, step.needLevel);
		// The level needed counts as met when the hero's own is equal to it.
		writeNeed(find(this.ui, "lb_level", Text), needed, hero.tankLevel >= step.needLevel);
		UI_Tools.setLabelColor(find(this.ui, "lb_coin", Text), roleBaseInfo.coin, step.costGold);
	}

	private breakThrough(button: Button): void {
		// Stones may have come in from a pop-up since the page was drawn.
		this.UpdateInfo();
		// Read after UpdateInfo, so that the hindrance is judged on what the page now shows.
		const hero = this.tankInfo;
		if (!hero) return;
		const hindrance = hindranceOf(hero);
		const tip = hindrance && tipFor(hindrance);
		if (tip) return UI_Tools.showTips(tip);
		// The page shows the plain one, whichever goes.
		const [dear, level] = [dearCopies(hero), hero.tankBreakthrough];
		askIf(dear !== "", makeStr(STRID.USES_UP, dear), () => {
			// Another phone may have been quicker: the next copy is another one.
			const now = TankManager.getTankInfo(hero.id);
			// Both the level and the named copies must be as they were when the question was put.
			// If he was asked at level 2 and is now at 3, nothing is sent.
			if (now?.tankBreakthrough === level && dearCopies(now) === dear) this.send(now, button);
		});
	}

	private send(hero: RoleTank, button: Button): void {
		const heard = this.hear<"2021">({
			refusals: REFUSALS,
			flags: [ROLE_FLAG.ROLE, ROLE_FLAG.TANK, ROLE_FLAG.ITEM],
			// `before` is his standing ahead of the break-through; its totals spare the success
			// screen from working out the old attributes.
			grown: (before) => {
				// The first one, under the guide's eyes, is a feast.
				if (GuideManager.isGuiding())
					return SceneManager.getTopLayer().showTankBreakSuccessLayer(hero.id, before.totals);
				this.heroPanel.shine();
				this.showGains(before, [{ text: STRID.TPCG }], this.attributes.labels);
			},
		});
		this.lock(button);
		// The message object is shared, so its tankId is set right before each send.
		MSG_tank_break.clientInfo.tankId = hero.id;
		MSG_tank_break.send(heard, this.errorCallback);
	}
}
