/*
 * Shows a bag's count against its size and offers to enlarge it. `open` picks the bag and reads
 * both numbers at that moment; nothing here follows later changes, so the owner has to call it
 * again.
 */
import { ui_zhongliebiao_tianjia_json } from "#cfg/res";
import { Button, find, rgb, Text, Widget } from "#kit";
import { type Bag, BagSizes } from "#model/bag/bag-sizes";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { EXPAND_TYPE } from "#ui/prompts/args";

const TYPE = { TANK: 0, EQUIP: 1, TREASURE: 2 } as const;
type Type = (typeof TYPE)[keyof typeof TYPE];

const BAGS: Record<Type, Bag> = { [TYPE.TANK]: "heroes", [TYPE.EQUIP]: "equipment", [TYPE.TREASURE]: "treasures" };
const FULL = rgb(255, 138, 116);

/** How full a bag is, with a button that tells how to make it larger. Its list opens it again after every change. */
export class AmountAndAdd extends Widget {
	static readonly TYPE = TYPE;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhongliebiao_tianjia_json));
	private readonly amount = find(this.ui, "lb_amount", Text);
	/**
	 * The layout's own colour, remembered before `open` can change it, so that it can come back
	 * when there is room again.
	 */
	private readonly usual = this.amount.color;
	private readonly add = find(this.ui, "btn_add", Button);
	private _type: Type = TYPE.TANK;

	constructor() {
		super();
		this.size = this.ui.size;
		// The type is read at the tap, so the button follows the latest `open`.
		UI_Tools.onClick(this.add, () =>
			SceneManager.getTopLayer().showConfirmationTopLayer(
				this._type === TYPE.TANK ? EXPAND_TYPE.TANK : EXPAND_TYPE.TREASURE,
			),
		);
	}

	open(type: Type): void {
		this._type = type;
		const bag = BAGS[type];
		const [count, size] = [BagSizes.countIn(bag), BagSizes.sizeOf(bag)];
		this.amount.text = `${count}/${size}`;
		// A bag counts as full from its size on: 50/50 and 52/50 are both highlighted, 49/50 is
		// not.
		this.amount.color = count >= size ? FULL : this.usual;
		this.add.visible = BagSizes.canGrow(bag);
	}
}
