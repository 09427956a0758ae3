/** Refining and merging: a level for each request, for coins, stones and copies of the treasure. */

import { attributeGain } from "#cfg/attribute-words";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_baowujinglian_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, Text } from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import type { GearSkill } from "#model/record/gear-rules";
import type { RoleTreasure } from "#model/record/role-treasure";
import { attributePairs } from "#model/tables/attribute-maps";
import {
	BAOWU_RONGJINSHI_ID,
	copiesOf,
	isFullyMerged,
	isFullyRefined,
	JINGLIANSHI_ID,
	mergeBonuses,
	mergeCost,
	refineBonuses,
	refineCost,
	type StepCost,
} from "#model/treasure/growth";
import { MSG_treasure_gold, MSG_treasure_refine, MSG_RESULT_TREASURE as RESULT } from "#msg/treasure";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CostCell, writeNeed } from "#ui/widgets/cost-cell";
import { bonusLines, levelLine, type PreviewLine } from "#ui/widgets/preview";
import { Parts } from "#utils/parts";
import { TreasureTab, type Treasury } from "./treasure-tab";

const showPath = ({ type, id }: ItemRecord): void => SceneManager.getTopLayer().showPathDetailIndependent(type, id);
const showDetail = ({ type, id }: ItemRecord): void => SceneManager.getTopLayer().showItemDetailInfoLayer(type, id);
/**
 * A treasure without a row in the tables gets an empty name.
 */
const nameOf = (treasure: RoleTreasure): string => treasure.getBaseInfo()?.TreasureName ?? "";

/** A line for the skill that this level brings, if it brings one. */
function skillWon(text: string, skills: readonly GearSkill[], level: number): string[] {
	// The level has to match exactly: a skill of level 5 is told on reaching 5, and not again at
	// 6. Only the first attribute of its effect is named, and a skill without one gives no line.
	const skill = skills.find((one) => int(one.level) === level);
	const [effect] = attributePairs(skill?.effect);
	return skill && effect ? [makeStr(text, skill.name, attributeGain(...effect))] : [];
}

/**
 * What both ways of growing share: the layout, the three cost cells, the coins and the button. A
 * subclass hands in its cost function and says in `step` what a press sends. The answer comes back
 * by way of `treasury.expect`, which is given the tab itself.
 */
abstract class StepTab extends TreasureTab {
	private readonly stones = new CostCell(find(this.ui, "panel_stones", Panel), showPath);
	private readonly mergeStones = new CostCell(find(this.ui, "panel_merge_stones", Panel), showDetail);
	private readonly copies = new CostCell(find(this.ui, "panel_copies", Panel), showPath);
	/**
	 * The treasure is asked for at the press, so it is the one shown then and not the one from the
	 * time of building.
	 */
	private readonly button = this.onButton("btn_step", () => this.step(this.treasury.info));

	constructor(
		treasury: Treasury,
		caption: string,
		private readonly costOf: (treasure: RoleTreasure) => StepCost,
	) {
		// The cells, the button and `costOf` are set after this call returns, so `draw` must not
		// be called from the base constructor.
		super(treasury, ui_baowujinglian_json);
		Parts.caption(this.ui, "btn_step", caption);
	}

	protected abstract step(treasure: RoleTreasure): void;

	override draw(treasure: RoleTreasure): void {
		super.draw(treasure);
		const { coins, stones, mergeStones, copies } = this.costOf(treasure);
		const stone = getItemByIdAndType(ITEM_TYPE.ITEM, JINGLIANSHI_ID);
		// The name is replaced in a copy; the item's own record keeps its name.
		this.stones.show(stone && { ...stone, name: STRID.BWJLS }, heldItems(JINGLIANSHI_ID), stones);
		this.mergeStones.show(
			getItemByIdAndType(ITEM_TYPE.ITEM, BAOWU_RONGJINSHI_ID),
			heldItems(BAOWU_RONGJINSHI_ID),
			mergeStones,
		);
		// Copies are counted by `copiesOf`, the same measure that the check in `RefineTab` uses,
		// so display and refusal agree.
		this.copies.show(getItemByIdAndType(ITEM_TYPE.TREASURE, treasure.treasureId), copiesOf(treasure).length, copies);
		// Having exactly the cost is enough: 500 coins pay for 500.
		writeNeed(find(this.ui, "lb_coins", Text), UI_Tools.getNumString(coins), DataManager.roleBaseInfo.coin >= coins);
	}

	override setEnabled(enabled: boolean): void {
		UI_Tools.setBtnEnabled(this.button, enabled);
	}
}

export class RefineTab extends StepTab {
	readonly refusals = {
		[RESULT.ERROR]: STRID.BWJLSB,
		[RESULT.COINS_SHORT]: STRID.JBBZT,
		[RESULT.MATERIAL_SHORT]: STRID.BWJLDJ,
		[RESULT.STONES_SHORT]: STRID.BWJLBZ,
		[RESULT.FULLY_REFINED]: STRID.BWJLYD,
	};

	constructor(treasury: Treasury) {
		super(treasury, STRID.JLIAN, refineCost);
	}

	linesOf(treasure: RoleTreasure): PreviewLine[] {
		// At level 3 the bonuses of 3 stand beside those of 4. At the top null goes in place of
		// the next ones, so no level beyond the last is asked for.
		const [level, isFull] = [treasure.treasureRefiningLevel, isFullyRefined(treasure)];
		return [
			levelLine(STRID.JLDJI, level, isFull),
			...bonusLines(refineBonuses(treasure), isFull ? null : refineBonuses(treasure, level + 1)),
		];
	}

	headlines(treasure: RoleTreasure): string[] {
		// Read from the treasure after its rise: for the step from 3 to 4 it has to carry 4
		// already, or the skill of level 4 is not found.
		const level = treasure.treasureRefiningLevel;
		return [
			makeStr(STRID.JLCGJL, nameOf(treasure), level),
			...skillWon(STRID.SBJNJH, treasure.getLegendarySkillInfo(), level),
		];
	}

	/** At the top there is no cost to lack: the server tells that. */
	protected step(treasure: RoleTreasure): void {
		const { coins, stones, copies } = refineCost(treasure);
		// The first thing that is short is told, in the order coins, stones, copies. Whoever has
		// 400 of 500 coins and 2 of 5 stones hears of the coins alone. If nothing is short, `lack`
		// is false.
		const lack =
			(DataManager.roleBaseInfo.coin < coins && STRID.JBBZT) ||
			(heldItems(JINGLIANSHI_ID) < stones && STRID.BWJLBZ) ||
			(copiesOf(treasure).length < copies && STRID.BWBZ);
		if (lack && !isFullyRefined(treasure)) return UI_Tools.showTips(lack);
		// This message takes the treasure from `clientInfo`, so it has to be set before sending;
		// the one for merging takes the id as an argument.
		MSG_treasure_refine.clientInfo.treasureSeqId = treasure.id;
		MSG_treasure_refine.send(this.treasury.expect(this));
	}
}

/** Nothing is checked here: the server says what is missing. */
export class MergeTab extends StepTab {
	/**
	 * Since `MergeTab` tests nothing beforehand, a level or quality that is too low also comes to
	 * light through these codes.
	 */
	readonly refusals = {
		[RESULT.ERROR]: STRID.BWRJSB,
		[RESULT.COINS_SHORT]: STRID.YBIBZ,
		[RESULT.MATERIAL_SHORT]: STRID.BWRJDJ,
		[RESULT.FULLY_MERGED]: STRID.BWRJYD,
		[RESULT.LEVEL_TOO_LOW]: STRID.BWQHDJBZ,
		[RESULT.QUALITY_TOO_LOW]: STRID.BWPZWD,
	};

	constructor(treasury: Treasury) {
		super(treasury, STRID.RJ, mergeCost);
	}

	linesOf(treasure: RoleTreasure): PreviewLine[] {
		const [level, isFull] = [treasure.treasureMergeLevel, isFullyMerged(treasure)];
		// The label changes at the top, and the level is written through a text of its own instead
		// of as a bare number.
		return [
			levelLine(isFull ? STRID.RJYM : STRID.DQRJJS, level, isFull, (value) => makeStr(STRID.RJNJ, value)),
			...bonusLines(mergeBonuses(treasure), isFull ? null : mergeBonuses(treasure, level + 1)),
		];
	}

	headlines(treasure: RoleTreasure): string[] {
		const level = treasure.treasureMergeLevel;
		// The skills searched here are the golden ones; refining searches the legendary ones.
		return [
			makeStr(STRID.RJCG, nameOf(treasure), level),
			...skillWon(STRID.RJJNJH, treasure.getGoldSkillInfo(), level),
		];
	}

	protected step({ id }: RoleTreasure): void {
		MSG_treasure_gold.send(id, this.treasury.expect(this));
	}
}
