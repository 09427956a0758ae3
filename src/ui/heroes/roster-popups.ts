/** The two pop-ups of the hero collection. */

import { attributeName } from "#cfg/attribute-words";
import { ui_huamingce_jiacheng1_json, ui_huamingce_jiacheng2_json, ui_huamingce_wujiang_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { Button, find, layOut, Text, Widget } from "#kit";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { bonusAmount, getTitleName } from "#model/heroes/roster-texts";
import type { RoleTank } from "#model/record/role-tank";
import type { RosterBonus } from "#model/tank/roster-bonuses";
import { TankManager } from "#model/tank/tank-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, RowList } from "#ui/widgets/row-list";
import { followRecord } from "#utils/follow-record";
import { UI_TankPanel } from "./hero-row";

/**
 * Attributes beyond the eleventh are left out of both the text and the height. Eleven fill six
 * lines on the left and five on the right.
 */
const MOST_ATTRIBUTES = 11;
const COLUMNS = [1, 2];

/**
 * The value is cut to two decimals before `bonusAmount` formats it for its type.
 */
const linesOf = ({ attrArr }: RosterBonus): string[] =>
	attrArr
		.slice(0, MOST_ATTRIBUTES)
		.map(({ type, value }) => `${attributeName(type)} ${bonusAmount(type, value.toFixed(2))}`);
/**
 * Used by the list to space the rows and by the cell to size itself, so the two cannot disagree.
 * Eleven attributes in two columns make six lines: 84 + 32 * 6 = 276. A single one makes 116.
 */
const heightOf = (bonus: RosterBonus): number => 84 + 32 * Math.ceil(linesOf(bonus).length / COLUMNS.length);

/** Puts a list into its box, whose own text is seen while the list is empty. `read`: what it shows now. */
function fill<Entry>(area: Widget, list: RowList<Entry>, read: () => readonly Entry[]): void {
	const tellIfNone = (): void => {
		find(area, "lb_empty", Text).visible = list.entries.length === 0;
	};
	list.name = "list";
	list.size = area.size;
	area.addChild(list).present(read());
	followRecord(list, () => {
		// `read` is called again because the lists may have changed with the record. The notice
		// comes after the redraw, as it looks at the entries the list then holds.
		list.redraw(read());
		tellIfNone();
	});
	tellIfNone();
}

/** What the collection gives, and to whom. */
export class TopHeroRosterAttributeLayer extends PopUpWindow {
	private readonly list = new RowList<RosterBonus>(() => new UI_RosterAttributeCell());

	constructor() {
		super(ui_huamingce_jiacheng1_json, ["btn_hmcjc1_guanbi"]);
		this.list.heightOf = heightOf;
	}

	open(): void {
		// The function is passed on without its object, so it has to work without `this`.
		fill(find(this.ui, "slv_hmcjc1_liebiao", Widget), this.list, HeroRosterManager.getAttributeList);
	}
}

class UI_RosterAttributeCell extends ListRow<RosterBonus> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huamingce_jiacheng2_json));

	initData(bonus: RosterBonus): void {
		find(this.ui, "lb_hmcjc2_biaoti", Text).text = getTitleName(bonus.effectType, bonus.effectId);
		// The lines are dealt out in turn, so reading goes across: of five, the first, third and
		// fifth stand on the left, the second and fourth on the right.
		for (const column of COLUMNS)
			find(this.ui, `lb_hmcjc2_shuxing${column}`, Text).text = linesOf(bonus)
				.filter((_, i) => i % COLUMNS.length === column - 1)
				.join("\n");
		// The height has to be set before `layOut`, which arranges the parts within it.
		this.ui.height = heightOf(bonus);
		layOut(this.ui);
	}
}

/** The player's heroes of one kind, to look at or to cultivate. */
export class TopHeroRosterChooseHeroListLayer extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huamingce_wujiang_json));
	/**
	 * The row calls `cultivates` before it shows the growth screen, so the pop-up is gone by then.
	 * `looksAt` is left out, and a look at the details leaves the pop-up open.
	 */
	private readonly list = new RowList<RoleTank>(() => new UI_TankPanel({ cultivates: () => this.remove() }));

	constructor() {
		super();
		this.ui.size = this.size;
		layOut(this.ui);
		UI_Tools.onClick(find(this.ui, "btn_zrs4xz_fanhui", Button), () => this.remove());
	}

	open(kindId: RowId): void {
		// The kind stays in the closure, so each change of the record asks for the heroes of the
		// same kind again.
		fill(find(this.ui, "slv_zrs4xz_liebiao", Widget), this.list, () => TankManager.getTankListByTankId(kindId));
	}
}
