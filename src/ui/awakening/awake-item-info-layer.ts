/*
 * Shows an awake item's description, attributes and owned count, with buttons chosen by the status
 * that the caller passes in. That status is applied once in `open` and isn't worked out again,
 * while the count is tied to the record. Wearing is handed back to the slot; composing and finding
 * go on to other windows through the top layer.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_juexing_juexingdaoju_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType } from "#model/items";
import { AWAKEEQUIPSTATUS } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import type { ComposeOpener } from "./awake-equip-compose-layer";
import { ThingWindow } from "./thing-window";

/** The slot from which the item is looked at. */
interface AwakeSlot extends ComposeOpener {
	wear(): void;
}

const GIFTS = [
	["SMJ", "blood"],
	["GJJ", "attack"],
	["FYJ", "defense"],
] as const;

/** An awake item, and what can be done about it in the state that its opener found. */
export class AwakeItemInfoLayer extends ThingWindow {
	private awakeId: RowId = 0;
	/**
	 * The callback reads `awakeId` when it runs, so a single registration serves whichever item
	 * was opened last.
	 */
	private readonly showCount = followRecord(this, () =>
		this.write("lb_count", TankManager.getAwakeItemNum(this.awakeId)),
	);

	constructor() {
		super(ui_juexing_juexingdaoju_json);
		find(this.ui, "btn_wear", Button).addChild(new GuideMark(GUIDE_BTN_NAME.AWAKE_EQUIP_WEAR));
		this.closeWhenCaughtUp();
	}

	/** `status`: a value of `AWAKEEQUIPSTATUS`; `openType`: one of `AWAKEEQUIP_OPENTYPE`. */
	open(awakeId: RowId, status: number, openType = 0, slot?: AwakeSlot): void {
		const [item, thing] = [
			TankManager.getBaseAwakeItemInfo(awakeId),
			getItemByIdAndType(ITEM_TYPE.AWAKE_ITEM, awakeId),
		];
		if (!item || !thing) return;
		this.showThing(thing);
		// Must be set before `showCount`, which would otherwise write the count of the previous
		// id.
		this.awakeId = awakeId;
		this.showCount();
		this.write("lb_desc", item.desc);
		// An attribute that is missing or 0 adds no line: blood 100, attack 0 and defense 20 give
		// two lines with no gap.
		const gifts = GIFTS.flatMap(([text, key]) => (item.attr[key] ? makeStr(STRID[text], item.attr[key]) : []));
		this.write("lb_attributes", gifts.join("\n"));

		const { HAVEEQUIP, CANEQUIP, CANCOMPOSE, TOGET } = AWAKEEQUIPSTATUS;
		const host = SceneManager.getTopLayer();
		// Both states lead to the same buttons: finding is offered for either, and composing as
		// well if the item has materials.
		const isMissing = status === CANCOMPOSE || status === TOGET;
		this.offer("btn_sure", status === HAVEEQUIP, () => this.remove());
		// Without a slot the button merely closes the window.
		this.offer("btn_wear", status === CANEQUIP, () => {
			slot?.wear();
			this.remove();
		});
		// `openType` and `slot` are passed on untouched, so the compose window can report to the
		// same slot.
		this.offer("btn_compose", isMissing && item.material.length > 0, () =>
			host.showAwakeEquipComposeLayer(awakeId, openType, slot),
		);
		this.offer("btn_get", isMissing, () => host.showPathDetailIndependent(ITEM_TYPE.AWAKE_ITEM, awakeId));
	}

	private offer(name: string, isOffered: boolean, act: () => void): void {
		const button = find(this.ui, name, Button);
		button.visible = isOffered;
		// The guide hears of the press before the action runs, since the action may remove this
		// window and its button.
		UI_Tools.onClick(button, () => {
			GuideManager.onBtnPressed(button);
			act();
		});
	}
}
