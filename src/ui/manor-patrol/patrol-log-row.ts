/*
 * Turns one income into a row of the patrol's log: the clock time in brackets, then a sentence in
 * coloured pieces. The sentence comes as a template cut at its bars, with marks for the hero and
 * for the thing gained. The hero is fetched through a function at each filling, so a row doesn't
 * hold on to an old one.
 */
import { ui_tiaozhan_ldxl_xunluo4_json } from "#cfg/res";
import { entries } from "#cfg/table";
import { find, RichText, type RichWords } from "#kit";
import { getItemByIdAndType } from "#model/items";
import { type Income, ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { momentOf } from "#model/moment";
import type { RoleTank } from "#model/record/role-tank";
import { shownQuality } from "#model/shown-quality";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { heroColor } from "#ui/widgets/owned-cells";

export const LOG_ROW_HEIGHT = 68;

function wordsOf(income: Income, hero: RoleTank | null): RichWords[] {
	const item = getItemByIdAndType(income.type, income.id);
	// "#|found|&" for hero A and three of item B gives "A", "found" and "B x3". A mark whose hero
	// or item is unknown yields an empty list, which flatMap drops, so the rest of the sentence
	// still appears.
	return entries(ManorPatrolManager.getPatrolRewardDesc(income), "|").flatMap((piece) => {
		if (piece === "#") return hero ? { text: hero.getBaseInfo()?.Tankname ?? "", color: heroColor(hero) } : [];
		if (piece !== "&") return { text: piece };
		return item ? { text: `${item.name} x${income.num}`, color: UI_Tools.getColorWithQuality(shownQuality(item)) } : [];
	});
}

/** One income, told as something that happened to the hero. */
export class PatrolLogRow extends LayoutRow<Income> {
	constructor(private readonly hero: () => RoleTank | null) {
		super(ui_tiaozhan_ldxl_xunluo4_json);
	}

	initData(income: Income): void {
		this.write("lb_time", `[${momentOf(income.time).clock}]`);
		find(this.ui, "rich_words", RichText).elements = wordsOf(income, this.hero());
	}
}
