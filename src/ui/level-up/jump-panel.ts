/*
 * Draws one feature of the level-up window and hands a tap on its button back to the owner.
 * `initData` compares the feature's opening level with the player's level and chooses ground,
 * frame, button and label by it. A panel can be filled again and again, so each filling first
 * undoes what the former one has scheduled or added.
 */
import { getIconPath, ui_jueseshengji_gongneng_json } from "#cfg/res";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { type Armature, Button, find, Node, Panel, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { openingLevelOf } from "./features";

const BEFORE_OPENING = 0.5;
/** Frames of the icon, as qualities. */
const FRAME = { NEW: 7, OPEN: 5, CLOSED: 1 };

/** A feature that this level brings, has brought or will bring. */
export class UI_LevelUpJumpPanel extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_jueseshengji_gongneng_json));
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly button = find(this.ui, "btn_go", Button);
	private readonly level = find(this.ui, "lb_level", Text);
	private opening: Armature | null = null;
	private jumpId: RowId = 0;

	constructor(go: (jumpId: RowId) => void) {
		super();
		this.size = this.ui.size;
		// The id is read at the tap, so this one handler serves whatever jump was filled in last.
		UI_Tools.onClick(this.button, () => go(this.jumpId));
	}

	initData(jumpId: RowId): void {
		this.jumpId = jumpId;
		// An opening still waiting from the former jump would otherwise play on the new one.
		this.unschedule(this.playOpening);
		this.opening?.remove();
		const jump = DataManager.getBaseJumpById(jumpId);
		// An id without a row hides the whole panel; this is how the window blanks a place it has
		// no feature for.
		this.visible = jump !== null;
		if (!jump) return;
		const opensAt = openingLevelOf(jumpId);
		const { level } = DataManager.roleBaseInfo;
		// For a player of level 30, a feature from 30 is new (frame 7), one from 25 is open (frame
		// 5), and one from 35 is closed (frame 1) and shows its level instead of the button. A
		// jump without an opening level gives 0 and so counts as open.
		const isOpen = opensAt <= level;
		const isNew = opensAt === level;
		find(this.ui, "lb_name", Text).text = jump.name;
		find(this.ui, "lb_desc", Text).text = jump.desc;
		find(this.ui, "panel_row", Panel).ground = isNew ? "skin/paper-on" : "skin/paper";
		this.icon.setIcon(getIconPath(jump.img));
		this.icon.setQuality(isNew ? FRAME.NEW : isOpen ? FRAME.OPEN : FRAME.CLOSED);
		UI_Tools.setUIVisible(this.button, isOpen);
		this.level.visible = !isOpen;
		this.level.text = STRID.JKQ + opensAt;
		if (isNew) this.scheduleOnce(this.playOpening, BEFORE_OPENING);
	}

	/**
	 * An arrow function held in a field: `unschedule` needs the very function that `scheduleOnce`
	 * was given, and it is called without its panel.
	 */
	private readonly playOpening = (): void => {
		const marker = find(this.ui, "panel_opened", Panel);
		this.opening = marker.addChild(UI_Tools.createNewUIAnimation("jueseshengji_kaiqi_1"));
		this.opening.play(0);
	};
}
