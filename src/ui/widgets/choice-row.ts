import { icon_lock0_png, icon_lock1_png, ui_chushou2_1_json } from "#cfg/res";
import { CheckBox, find, Panel, Picture, pt } from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import type { ItemRecord } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GildedCell } from "./gilded-cell";
import { LayoutRow } from "./layout-row";

/** Something that can be chosen, as its row shows it. */
export interface Candidate {
	/** Unique in its list. */
	id: string;
	/** Heroes and their fragments are drawn one quality better, as everywhere. */
	item: Pick<ItemRecord, "type" | "name" | "img" | "quality" | "isChip">;
	/** After the name. */
	note?: string;
	/** Four at most, each a caption and its value. */
	facts: readonly (readonly [string, string | number])[];
	/** What it adds to the total, and the same in words. */
	worth: number;
	price: string;
	/** What it adds to the count; 1 unless given. */
	units?: number;
	/** In the icon's corner. */
	badge?: string;
	goldLevel?: number;
	/** Given for things that the player can lock by a tap on their icon. A locked one cannot be chosen. */
	isLocked?: boolean;
	/** The player is asked this before he chooses it. It isn't taken along with its quality. */
	question?: string;
	/** What a tap on the icon does in place of that. */
	inspect?: () => void;
	/** Its box as a guide's target. */
	guide?: string;
}

interface ChoiceRowOwner<C> {
	isChosen(candidate: C): boolean;
	toggle(candidate: C): void;
	toggleLock(candidate: C): void;
}

export class ChoiceRow<C extends Candidate> extends LayoutRow<C> {
	private readonly paper = find(this.ui, "panel_row", Panel);
	private readonly head = new GildedCell(find(this.ui, "img_zlbwjcs_icon", Panel));
	private readonly lock = new Picture();
	readonly box = find(this.ui, "cb_zlbwjcs_xuanze", CheckBox);
	private candidate: C | null = null;

	constructor(private readonly owner: ChoiceRowOwner<C>) {
		super(ui_chushou2_1_json);
		this.head.setProps(this.lock, 10, pt(8, 76));
		// A tap on the box is one on the row: the list says whether it is ticked.
		this.box.onChange((selected) => {
			this.box.selected = !selected;
			if (this.candidate) owner.toggle(this.candidate);
		});
		UI_Tools.onClick(this.head, () => {
			if (this.candidate?.inspect) this.candidate.inspect();
			else if (this.candidate) owner.toggleLock(this.candidate);
		});
	}

	initData(candidate: C): void {
		this.candidate = candidate;
		const { item, note = "", facts, price, badge, goldLevel = 0, isLocked } = candidate;
		this.head.showItem({ ...item, id: 0, name: "", desc: "" });
		this.head.setNumber(badge);
		this.head.setGoldLevel(goldLevel);
		this.lock.visible = isLocked !== undefined;
		this.head.touchEnabled = this.lock.visible || candidate.inspect !== undefined;
		this.lock.file = isLocked ? icon_lock0_png : icon_lock1_png;

		const color = UI_Tools.getColorWithQualityBlack(this.head.raised(item.quality));
		this.write("lb_zlbwjcs_mingcheng", item.name).color = color;
		this.write("lb_zlbwjcs_mingcheng2", note).color = color;
		this.write("lb_zlbwjcs_jiage", price);
		for (let i = 0; i < 4; i++) {
			const [caption = "", value = ""] = facts[i] ?? [];
			find(this.ui, `panel_fact${i + 1}`, Panel).visible = i < facts.length;
			this.write(`lb_zlbwjcs_shuxing${i + 1}`, caption.trim());
			this.write(`lb_zlbwjcs_shuxingzhi${i + 1}`, value);
		}

		const isChosen = this.owner.isChosen(candidate);
		this.box.visible = !isLocked;
		this.box.selected = isChosen;
		if (candidate.guide) GuideManager.registerTarget(this.box, candidate.guide);
		this.paper.ground = isChosen ? "skin/paper-on" : "skin/paper";
	}
}
