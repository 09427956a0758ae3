/*
 * Shows one rune with the number owned and an attribute, and offers to wear it or to compose it.
 * `open` notes the rune and draws; later draws come through `followRecord`, so the window can stay
 * open while a rune is composed. Wearing closes it at once, and the answer goes to the opener's
 * callback.
 */
import { attributeName, attributeValue } from "#cfg/attribute-words";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhenrong_fuwenhecheng_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import { DataManager } from "#model/data-manager";
import { RuneChipManager } from "#model/equipment/rune-chip-manager";
import { getItemByIdAndType } from "#model/items";
import { attributePairs } from "#model/tables/attribute-maps";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_tank_wearAwakeEquip } from "#msg/awakening";
import { MSG_Synthesis_awake_equip } from "#msg/equipment";
import { MSG_RESULT_TANK } from "#msg/growth";
import type { ReplyCallback } from "#net/net";
import { receive } from "#ui/framework/after-refresh";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { ThingWindow } from "./thing-window";

/** The rune that a slot asks for: to be worn, or to be composed first. */
export class TopLegendaryRuneLayer extends ThingWindow {
	private runeId: RowId = 0;
	private readonly redraw = followRecord(this, () => this.updateInfo());

	constructor() {
		super(ui_zhenrong_fuwenhecheng_json, ["btn_arfwhc_guanbi"]);
		this.write("lb_title", STRID.JJSHI);
		this.closeWhenCaughtUp();
	}

	/** `callback` hears the answer to wearing. */
	open(tankId: string, itemPos: RowId, runeId: RowId, callback?: ReplyCallback<"2027">): void {
		// Has to come before `redraw`, which reads the rune from this field; until then it is 0.
		this.runeId = runeId;
		this.redraw();
		this.onButton("btn_arfwhc_zhuangbei", () => {
			MSG_tank_wearAwakeEquip.send(tankId, itemPos, runeId, callback);
			this.remove();
		});
		this.onButton("btn_arfwhc_hecheng", () => this.compose());
	}

	private updateInfo(): void {
		const { runeId } = this;
		const rune = getItemByIdAndType(ITEM_TYPE.RUNE, runeId);
		// For an unknown rune the labels and buttons stay as they were.
		if (!rune) return;
		const owned = TankManager.getAwakeItemNum(runeId);
		// Just the first attribute pair is shown; without one the value falls back to 0.
		const [id = "", value = 0] = attributePairs(DataManager.getBaseRuneInfoById(runeId)?.value)[0] ?? [];
		this.showThing(rune);
		this.write("lb_desc", rune.desc);
		this.write("lb_count", owned);
		this.write("lb_attributes", makeStr(STRID.CZNM, attributeName(id)) + attributeValue(id, value));
		// One of the two buttons is visible at a time: with 2 owned it is wearing, with 0
		// composing.
		find(this.ui, "btn_arfwhc_zhuangbei", Button).visible = owned > 0;
		find(this.ui, "btn_arfwhc_hecheng", Button).visible = owned === 0;
	}

	private compose(): void {
		const { runeId } = this;
		const fragments = RuneChipManager.getRuneChipInfoByRuneId(runeId);
		if (!fragments) return UI_Tools.showTips(STRID.HCCLBZ);
		// The reward is put together from what was asked for, one piece of this rune, and not read
		// from the reply. The rune pieces are named as well, since composing uses them up.
		const gained = (): void => receive(`${ITEM_TYPE.RUNE},${runeId},1;`, undefined, [ITEM_TYPE.RUNE_PIECE]);
		MSG_Synthesis_awake_equip.send(fragments.id, onReply(gained, { [MSG_RESULT_TANK.ERROR]: STRID.JJSHCS }));
	}
}
