import { recordLine } from "#battle/record-line";
import { ui_zhandou3_5_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { Button, curves, director, ease, find, ListView, moveTo, Node } from "#kit";
import type { BattleData } from "#model/battle/battle-data";
import type { BattleAction } from "#model/battle/order";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lightTab } from "#ui/widgets/tab-frame";

export interface RecordOwner {
	readonly battleData: BattleData;
	skip(): void;
}

const MOST_LINES = 7;
/** Of the log in its layout, which ends below the window. */
const HEIGHT = 400;
/** Folded, only the buttons are in sight. */
const FOLDED = -HEIGHT;
/** How far it opens: in a low window less, as the fighters stand close above it. */
const reach = (): number => Math.min(HEIGHT, 800 * (1 - director.width / director.height));

/** At the foot of a fight: the log, which folds away, and the button that skips the fight. */
export class FightDownRecordLayer extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhandou3_5_json));
	private readonly listView = find(this.ui, "slv_zhandou35_zhanbao", ListView);
	private readonly skipButton = find(this.ui, "btn_zhandou35_tiaoguo", Button);
	private readonly foldButton = find(this.ui, "btn_zhandou35_zhankai", Button);
	private isOpen = false;
	/** What happened while nobody could read it is laid out when the log opens. */
	private unwritten: [BattleAction, ConfigRow<"Tankskill">][] = [];

	constructor(private readonly owner: RecordOwner) {
		super();
		this.y = FOLDED;
		this.listView.visible = false;
		this.listView.height -= HEIGHT - reach();
		this.listView.y += HEIGHT - reach();
		this.SetJumpBtnVisible(false);
		lightTab(this.foldButton, true);
		UI_Tools.onClick(this.foldButton, () => this.onFold());
		UI_Tools.onClick(this.skipButton, () => owner.skip());
	}

	SetJumpBtnVisible(isShown: boolean): void {
		UI_Tools.setUIVisible(this.skipButton, isShown);
	}

	TakeDamageRecord(action: BattleAction, skill: ConfigRow<"Tankskill">): void {
		this.unwritten = [...this.unwritten.slice(1 - MOST_LINES), [action, skill]];
		if (this.isOpen) this.write();
	}
	private write(): void {
		const list = this.listView;
		for (const [action, skill] of this.unwritten.splice(0))
			list.addChild(recordLine(list.width, this.owner.battleData, action, skill));
		for (const old of list.items.slice(0, -MOST_LINES)) list.removeItem(old);
		list.visible = true;
		list.scrollTo({ vertical: 100 }, 0.2);
	}

	private onFold(): void {
		this.isOpen = !this.isOpen;
		lightTab(this.foldButton, !this.isOpen);
		if (this.isOpen) this.write();
		this.stopActions();
		this.run(ease(curves.backOut, moveTo(0.5, 0, FOLDED + (this.isOpen ? reach() : 0))));
	}
}
