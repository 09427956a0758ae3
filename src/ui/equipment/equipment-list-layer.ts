/*
 * Lists the player's equipment in one tab and its fragments in another, with TwoTabList calling
 * the methods here for data, rows and actions. Rows of equipment share one Drawers object. The way
 * to the growth screen and back runs through equipmentIntensifyArgs: that screen notes the piece
 * last shown, and cameBack returns to its drawer.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { EquipManager } from "#model/equipment/equip-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { MSG_RESULT_SYNTHESIS, MSG_Synthesis_equip } from "#msg/equipment";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AmountAndAdd } from "#ui/widgets/amount-and-add";
import { Drawers } from "#ui/widgets/drawer-row";
import type { FragmentStack } from "#ui/widgets/fragment-row";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { type ListPlace, TwoTabList } from "#ui/widgets/two-tab-list";
import { onReply } from "#utils/replies";
import { equipmentIntensifyArgs, itemType } from "./args";
import { UI_EquipmentPanel } from "./equipment-row";

/** Of the detail pop-up of a fragment: the page of the piece that it makes. */
const PIECE_PAGE = 1;

/**
 * Lives outside the class, so every layer opened later is given the same object and not a new one.
 */
const place: ListPlace = { tab: "things", fragment: 0 };

/** All the player's equipment, and its fragments. */
export class EquipmentListLayer extends TwoTabList<RoleEquip> {
	private readonly drawers = new Drawers(this.things);

	constructor() {
		super({
			topInfo: UI_TopInfoPanel.TYPE.EQUIP,
			things: { caption: STRID.SZ, nothing: NothingToShow.TYPE.EQUIP },
			fragments: { caption: STRID.SPIAN, nothing: NothingToShow.TYPE.EQUIPCHIP },
			bag: AmountAndAdd.TYPE.EQUIP,
			place,
		});
	}

	protected override cameBack(): void {
		// The id is read before the note is cleared. Clearing it keeps a later return from some
		// other screen from going to the same piece again.
		this.drawers.returnTo(equipmentIntensifyArgs.info?.id);
		equipmentIntensifyArgs.info = null;
	}

	// ---- drawing

	protected readThings(): RoleEquip[] {
		return EquipManager.getSortEquipList();
	}
	protected newRow(): UI_EquipmentPanel {
		return new UI_EquipmentPanel(this.drawers);
	}
	protected readFragments(): FragmentStack[] {
		return EquipManager.getSortEquipChipList().map((chip) => ({
			type: ITEM_TYPE.EQUIP_PIECE,
			id: chip.equipChipId,
			owned: chip.equipChipNum,
			needed: int(chip.getBaseInfo()?.neednum),
		}));
	}
	// ---- taps

	protected sell(): void {
		// Picks three things by tab: the kind of sale, what could be sold and the name for the
		// tip. Equipment is judged by equipOnSellList, which need not match the rows on show;
		// fragments are judged by the rows themselves.
		const [type, offered, name] =
			this.tab === "things"
				? [itemType.EQUIPSELL, EquipManager.equipOnSellList, STRID.SZ]
				: [itemType.EQUIPCHIPSELL, this.fragments.entries, STRID.ZBSP];
		if (offered.length > 0) SceneManager.getTopLayer().showChooseListLayer({ type });
		else UI_Tools.showTips(makeStr(STRID.DQMYKC, name));
	}

	protected compose({ type, id }: FragmentStack): void {
		const composed = (): void =>
			afterRefresh(`${ROLE_FLAG.EQUIP},${ROLE_FLAG.EQUIP_CHIP}`, () =>
				SceneManager.getTopLayer().showDetailInfo(type, id, PIECE_PAGE),
			);
		// The message takes the fragment's id from clientInfo, as send is given only the callback,
		// so this has to be set first.
		MSG_Synthesis_equip.clientInfo.equipchipid = id;
		MSG_Synthesis_equip.send(onReply(composed, { [MSG_RESULT_SYNTHESIS.ERROR]: STRID.SZHCSB }));
	}
}
