import { ITEM_TYPE } from "#cfg/item-type";
import { ui_zhongliebiao_suipian_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { type Armature, Bar, Button, find, Panel, pt, rgb, Text } from "#kit";
import { getItemByIdAndType } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow } from "./row-list";

const TOO_FEW = rgb(230, 0, 18);
const ENOUGH = rgb(0, 153, 68);

/** The player's fragments of one hero, piece of equipment, rune or treasure. */
export interface FragmentStack {
	type: (typeof ITEM_TYPE)["TANK_PIECE" | "EQUIP_PIECE" | "RUNE_PIECE" | "TREASURE_PIECE"];
	/** The kind of the fragments. */
	id: number;
	owned: number;
	/** 0 for a treasure, which takes one each of different ones. */
	needed: number;
}

interface FragmentRowOwner {
	compose(stack: FragmentStack): void;
	/** The player looks at its details, or at where to get more. */
	lookedAt(stack: FragmentStack): void;
}

/** How many there are of how many it takes; then either Compose, or the way to more. */
export class FragmentRow extends ListRow<FragmentStack> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhongliebiao_suipian_json));
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly title = find(this.ui, "lb_name", Text);
	private readonly count = find(this.ui, "lb_count", Text);
	private readonly shortfall = find(this.ui, "lb_short", Text);
	private readonly bar = find(this.ui, "pb_count", Bar);
	private readonly composeButton = find(this.ui, "btn_compose", Button);
	private readonly getButton = find(this.ui, "btn_get", Button);
	private highlight: Armature | null = null;
	private stack: FragmentStack = { type: ITEM_TYPE.EQUIP_PIECE, id: 0, owned: 0, needed: 0 };

	constructor(owner: FragmentRowOwner) {
		super();
		const look = (show: "showDetailInfo" | "showPathDetailIndependent") => () => {
			owner.lookedAt(this.stack);
			SceneManager.getTopLayer()[show](this.stack.type, this.stack.id);
		};
		this.icon.name = "icon";
		UI_Tools.onClick(this.icon, look("showDetailInfo"));
		UI_Tools.onClick(this.getButton, look("showPathDetailIndependent"));
		UI_Tools.onClick(this.composeButton, () => owner.compose(this.stack));
	}

	initData(stack: FragmentStack): void {
		this.stack = stack;
		const { type, id, owned, needed } = stack;
		const item = getItemByIdAndType(type, id);
		const isEnough = owned >= needed;
		if (item) this.icon.showItem({ ...item, name: "" });
		this.title.text = item?.name ?? "";
		this.title.color = UI_Tools.getColorWithQualityBlack(this.icon.raised(item?.quality ?? 0));
		this.count.text = needed > 0 ? `${owned}/${needed}` : String(owned);
		this.count.color = isEnough ? ENOUGH : TOO_FEW;
		this.bar.visible = needed > 0;
		this.bar.percent = (owned / Math.max(needed, 1)) * 100;
		this.bar.filling = isEnough ? "skin/bar-green" : "skin/bar-gold";
		this.composeButton.visible = isEnough;
		this.getButton.visible = !isEnough;
		this.shortfall.text = STRID.KSLBZK;
		this.shortfall.visible = !isEnough;
		if (this.highlight) this.highlight.visible = false;
	}

	/** Shines once: this is the one that the player went away for. */
	shine(): void {
		this.highlight ??= this.addChild(UI_Tools.createNewUIAnimation("huoqusuipian_tishi"));
		this.highlight.position = pt(this.ui.width / 2, this.ui.height / 2);
		this.highlight.visible = true;
		this.highlight.play(0);
	}
}
