/*
 * Shows the runes in one tab and their fragments in another. TwoTabList supplies the screen and
 * calls the methods here for its data, its rows and the two actions. Both lists are read from the
 * record at each call, so no copy is kept that could grow old. Selling is passed on to the list to
 * choose from, while composing sends its own message and opens the details of the new rune after
 * the refresh.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhongliebiao_fuwen2_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { RuneChipManager } from "#model/equipment/rune-chip-manager";
import type { RoleRune } from "#model/record/role-rune";
import { MSG_Synthesis_awake_equip } from "#msg/equipment";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { FragmentStack } from "#ui/widgets/fragment-row";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { ListRow } from "#ui/widgets/row-list";
import { TwoTabList } from "#ui/widgets/two-tab-list";
import { onReply } from "#utils/replies";
import { OTHERWISE } from "#utils/tips";
import { itemType } from "./args";
import { runeFact } from "./offers";

/** The player's runes and their fragments: to look at, compose and decompose. Heroes put them on elsewhere. */
export class CrimsonListLayer extends TwoTabList<RoleRune> {
	constructor() {
		super({
			topInfo: UI_TopInfoPanel.TYPE.EQUIP,
			things: { caption: STRID.FWEN, nothing: NothingToShow.TYPE.RUNE },
			fragments: { caption: STRID.SPIAN, nothing: NothingToShow.TYPE.RUNECHIP },
			sellCaption: STRID.FJ,
		});
	}

	protected readThings(): readonly RoleRune[] {
		// Runes come in the order of the record, while the fragments below are sorted by their
		// manager.
		return DataManager.roleBaseInfo.runeList;
	}
	protected newRow(): UI_CrimsonPanel {
		return new UI_CrimsonPanel();
	}
	protected readFragments(): FragmentStack[] {
		return RuneChipManager.getSortedRuneChipsList().map((chip) => ({
			type: ITEM_TYPE.RUNE_PIECE,
			id: chip.runeChipId,
			owned: chip.runeChipNum,
			needed: int(chip.getBaseInfo()?.needchip),
		}));
	}

	protected sell(): void {
		const type = this.tab === "things" ? itemType.RUNESELL : itemType.RUNECHIPSELL;
		SceneManager.getTopLayer().showChooseListLayer({ type });
	}

	protected compose({ id }: FragmentStack): void {
		// The row knows the fragment by its runeChipId, but the message wants the id of the stack,
		// so the stack is searched for in the record. The rune is noted before sending, as
		// composing may use the stack up.
		const stack = DataManager.roleBaseInfo.runeChipList.find(({ runeChipId }) => runeChipId === id);
		const rune = stack?.getBaseInfo()?.runeid;
		// Ends without a word when the stack is gone or its table entry names no rune.
		if (!stack || !rune) return;
		const composed = (): void =>
			afterRefresh(`${ROLE_FLAG.RUNE},${ROLE_FLAG.RUNE_CHIP}`, () => {
				// The pop-up would land on top of some other screen if the player had left in the
				// meantime.
				if (this.running) SceneManager.getTopLayer().showDetailInfo(ITEM_TYPE.RUNE, rune);
			});
		MSG_Synthesis_awake_equip.send(stack.id, onReply(composed, { [OTHERWISE]: STRID.HCSB }));
	}
}

class UI_CrimsonPanel extends ListRow<RoleRune> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhongliebiao_fuwen2_json));
	private readonly icon = ItemCell.inBox(find(this.ui, "img_zlbfw2_icon", Panel));
	private readonly title = find(this.ui, "lb_zlbfw2_mingcheng", Text);
	private readonly attribute = find(this.ui, "lb_zlbfw2_shuxing", Text);
	private readonly value = find(this.ui, "lb_zlbfw2_shuzhi", Text);
	/**
	 * The click handler is set once in the constructor and reads this at the tap, so it follows
	 * whichever rune initData drew last.
	 */
	private runeId = 0;

	constructor() {
		super();
		UI_Tools.onClick(this.icon, () => SceneManager.getTopLayer().showDetailInfo(ITEM_TYPE.RUNE, this.runeId));
	}

	initData(rune: RoleRune): void {
		this.runeId = rune.runeId;
		this.icon.setIcon(rune.getIconSrc());
		this.icon.setQuality(rune.getQuality());
		this.title.text = rune.getBaseInfo()?.name ?? "";
		this.title.color = UI_Tools.getColorWithQualityBlack(rune.getQuality());
		// runeFact returns a pair, which is spread over two labels: its first part goes to the
		// attribute, its second to the value.
		[this.attribute.text, this.value.text] = runeFact(rune);
	}
}
