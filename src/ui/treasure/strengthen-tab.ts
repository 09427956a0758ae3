/*
 * Strengthens a treasure by feeding it others, and shows beforehand what the meal would bring. The
 * choice is a list of sequence ids by slot, filled automatically or from the list layer, and both
 * ways meet in `showHeads`. Drawing looks the ids up in the record anew and derives experience,
 * cost and preview from them. A press on the button checks the choice and the coins and sends the
 * ids; `granted` then empties the slots.
 */
import { ui_baowu_shengji_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, fadeIn, fadeOut, find, forever, sequence, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import type { RoleTreasure } from "#model/record/role-treasure";
import { isFullyStrengthened, strengthBonuses } from "#model/treasure/growth";
import { afterFeeding, autoFodder, checkForExp, getTotalExp } from "#model/treasure/strengthening";
import { TreasureManager } from "#model/treasure/treasure-manager";
import { MSG_RESULT_TREASURE, MSG_treasure_intensify } from "#msg/treasure";
import { itemType } from "#ui/equipment/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { writeNeed } from "#ui/widgets/cost-cell";
import { bonusLines, type PreviewLine } from "#ui/widgets/preview";
import { FodderSlots } from "./fodder-slots";
import { TreasureTab, type Treasury } from "./treasure-tab";

/**
 * Seconds for one fade; in and out together take 0.7.
 */
const BLINK = 0.35;

/** Other treasures are chosen as food; the paper tells beforehand what they bring. */
export class StrengthenTab extends TreasureTab {
	override readonly flags = [ROLE_FLAG.TREASURE, ROLE_FLAG.ROLE, ROLE_FLAG.TANK];
	readonly refusals = {
		[MSG_RESULT_TREASURE.ERROR]: STRID.BWQHSB,
		[MSG_RESULT_TREASURE.COINS_SHORT]: STRID.JBBZT,
		[MSG_RESULT_TREASURE.FULLY_STRENGTHENED]: STRID.BWQHDJ,
	};
	/**
	 * The slots hang on the treasury's stage and not in this tab's own layout. Choosing is refused
	 * with a tip at the top level, while taking back is possible at any level.
	 */
	readonly slots = this.treasury.stage.addChild(
		new FodderSlots(
			() => this.canRise() && this.chooseTreasure(),
			(slot) => this.reduceTreasure(slot),
		),
	);
	private readonly coming = find(this.ui, "pb_shengji_jingyanjia", Bar);
	/** Sequence ids, by slot; "" where one was taken back. */
	private costTreasureArr: string[] = [];

	constructor(treasury: Treasury) {
		super(treasury, ui_baowu_shengji_json);
		this.onButton("btn_shengji_tianjia", () => this.canRise() && this.autoAdd());
		this.onButton("btn_shengji_baowuqianghua", () => this.canRise() && this.intensify());
	}

	/**
	 * The gaps are kept, so that the index remains the slot. `fodder` drops them, for whatever
	 * counts, adds up or sends.
	 */
	private get bySlot(): (RoleTreasure | null)[] {
		return this.costTreasureArr.map(TreasureManager.getTreasureInfoById);
	}
	private get fodder(): RoleTreasure[] {
		return this.bySlot.filter((one) => one !== null);
	}

	// ---- drawing

	/** What the food would add stands beside what is. */
	linesOf(treasure: RoleTreasure): PreviewLine[] {
		const now = treasure.treasureStrengthLevel;
		// The rise is reckoned as if the meal had taken place. Food that does not reach the next
		// level leaves `level` equal to `now`, and no next values are shown.
		const { level } = afterFeeding(treasure, checkForExp(this.fodder));
		const bonuses = bonusLines(strengthBonuses(treasure), level > now ? strengthBonuses(treasure, level) : null);
		return [
			{
				name: STRID.QHDJI,
				now,
				next: level > now ? level : null,
				write: String,
				// The gain is written, not the new level: from 5 to 8 reads "+3".
				writeNext: () => `+${level - now}`,
				isLevel: true,
			},
			...bonuses.map((line) => ({
				...line,
				// Percentages never come so far.
				write: (value: number) => (value < 1000 ? line.write(value) : `+${UI_Tools.getNumString(value)}`),
				// The difference again: a bonus that goes from 12 to 18 is written as a gain of 6,
				// in the line's own form.
				writeNext: (next: number) => line.write(next - line.now),
			})),
		];
	}

	headlines(treasure: RoleTreasure): string[] {
		return [makeStr(STRID.CGSJDN, treasure.treasureStrengthLevel)];
	}

	override draw(treasure: RoleTreasure): void {
		super.draw(treasure);
		const { treasureStrengthLevel: level, treasureexp: held } = treasure;
		const isFull = isFullyStrengthened(treasure);
		// `exp` is also the price: one coin for each point of experience. That is why the same
		// number goes to the coin label below and to the test in `intensify`.
		const [span, exp] = [getTotalExp(level, treasure.getQuality()), checkForExp(this.fodder)];
		// With 30 of 120 held, the bar stands at 25; 60 more bring the second bar to 75. Food
		// beyond the level stops at 100, and the lower bound of 1 prevents a division by zero.
		const percent = (amount: number): number => (isFull ? 100 : Math.min(100, (amount / Math.max(span, 1)) * 100));
		this.slots.show(this.bySlot);
		find(this.ui, "pb_shengji_jingyan", Bar).percent = percent(held);
		this.write("lb_shengji_jingyan", isFull ? STRID.DJYM : `${held}/${span}`);
		this.write("lb_shengji_dengjingyan", exp > 0 ? `+${exp}` : "");
		writeNeed(
			find(this.ui, "lb_shengji_jinbi", Text),
			UI_Tools.getNumString(exp),
			DataManager.roleBaseInfo.coin >= exp,
		);
		// This bar covers what is held plus what would come, so the part beyond the first bar is
		// the gain.
		this.coming.percent = percent(held + exp);
		this.coming.visible = exp > 0;
		// Each redraw would otherwise start one more blinking on top of the last.
		this.coming.stopActions();
		if (exp > 0) this.coming.run(forever(sequence(fadeIn(BLINK), fadeOut(BLINK))));
	}

	// ---- the choice

	showHeads(ids: readonly string[]): void {
		// Replaces the whole choice with a copy, so later changes to a slot do not reach the
		// caller's list. Drawing comes before greeting, so that the cells pop up with their new
		// pictures.
		this.costTreasureArr = [...ids];
		this.draw(this.treasury.info);
		this.slots.greet(ids.length);
	}

	/** Or else the player is told. */
	private canRise(): boolean {
		const isFull = isFullyStrengthened(this.treasury.info);
		if (isFull) UI_Tools.showTips(STRID.BWQHDJ);
		return !isFull;
	}

	private autoAdd(): void {
		// If nothing suitable is found, the empty list still goes on to `showHeads`, and an
		// earlier choice is cleared.
		const chosen = autoFodder(this.treasury.info);
		if (chosen.length === 0) UI_Tools.showTips(STRID.DQMYLS);
		this.showHeads(chosen.map(({ id }) => id));
	}

	private chooseTreasure(): void {
		SceneManager.getTopLayer().showChooseListLayer({
			type: itemType.INTENSIFYTREASURE,
			grown: this.treasury.info,
			chosedArr: this.fodder.map(({ id }) => id),
			showHeads: (ids) => this.showHeads(ids),
		});
	}

	private reduceTreasure(slot: number): void {
		// Blanked and not cut out: if the second of three is taken back, the third stays in its
		// slot.
		this.costTreasureArr[slot] = "";
		this.draw(this.treasury.info);
	}

	// ---- the meal

	private intensify(): void {
		const { fodder } = this;
		// Both tests look at the food that is in the record now, gaps left out. Exactly enough
		// coins will do.
		if (fodder.length === 0) return UI_Tools.showTips(STRID.QXZBW);
		if (DataManager.roleBaseInfo.coin < checkForExp(fodder)) return UI_Tools.showTips(STRID.JBBZT);
		// The treasure that grows goes first and its food after it. The size counts it too: three
		// to be eaten make four ids and a size of "4".
		MSG_treasure_intensify.treasureList = [this.treasury.info, ...fodder].map(({ id }) => id);
		MSG_treasure_intensify.clientInfo.size = String(fodder.length + 1);
		MSG_treasure_intensify.send(this.treasury.expect(this));
	}

	/**
	 * The food is used up, so its ids must not stay in the slots. `showHeads` also redraws, with
	 * no experience to come.
	 */
	override granted(): void {
		this.showHeads([]);
	}
}
