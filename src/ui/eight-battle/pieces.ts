/** What stands on the ring: a cell on each stone, and the player's head. */
import { getIconPath, ui_tiaozhan_bzt_bazhentu3_2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { fadeIn, find, forever, Node, Panel, Picture, parallel, pt, scaleTo, sequence, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { EVENT_TYPE, type Place } from "#model/eight-battle/board";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

const ICON = size(58, 58);
const POP = 0.3;

/**
 * One cell is made for each stone and kept; `initData` fills it anew with every reply that is
 * drawn, so nothing of the former place may linger.
 */
export class EightBattle_PlaceItem extends Widget {
	private readonly icon = this.addChild(new Picture());
	private info: Place | null = null;

	/** It fills the box that the layout keeps for it. */
	constructor(box: Node) {
		super();
		this.anchor = pt(0, 0);
		this.size = box.size;
		// Centred, but 2 units off in height: a box of 100 by 80 puts the icon at (50, 38).
		this.icon.position = pt(box.width / 2, box.height / 2 - 2);
		box.addChild(UI_Tools.onClick(this, () => this.onTouched()));
	}

	initData(info: Place): void {
		this.info = info;
		this.icon.file = getIconPath(info.icon);
		// Needs the picture to be set first, as its width gives the scale: an icon 116 wide is
		// halved to 58. Height follows in the same ratio.
		this.icon.scale = ICON.width / this.icon.width;
		// Called for the other events too, with false, which puts out a light left by an earlier
		// place.
		UI_Tools.showButtonLight(this, int(info.eventype) === EVENT_TYPE.TREASURE3);
	}

	private onTouched(): void {
		// A cell that has no place yet, or an empty one, does not answer a tap.
		if (this.info && int(this.info.eventype) !== EVENT_TYPE.NOTHING)
			SceneManager.getTopLayer().showTopEightBattleShowPlaceInfoLayer(this.info);
	}
}

/** It is out of sight until it pops in. */
export class EightBattle_HeadItem extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_bzt_bazhentu3_2_json));

	constructor() {
		super();
		this.name = "marker";
		// The fade in `popIn` acts on this node, and the picture is its child; without this it
		// would not fade along.
		this.cascadeOpacity = true;
		this.visible = false;
		this.ui.anchor = pt(0.5, 0.5);
		this.ui.position = pt(0, 0);
		// The endless pulse scales the child, while `popIn` scales the node itself, so the two do
		// not disturb each other.
		this.ui.run(forever(sequence(scaleTo(0.5, 1.05), scaleTo(0.5, 1))));
		// The lead tank may be missing; the head then gets an empty icon and quality 0.
		const lead = TankManager.getTankInfo(DataManager.roleBaseInfo.tankSeqid);
		const head = ItemCell.inBox(find(this.ui, "img_tzbzt3gn32_touxiang", Panel), true);
		head.setIcon(lead?.getIconSrc() ?? "");
		head.setQuality(lead?.getQuality() ?? 0);
		head.setHighlight(true);
	}

	/**
	 * Grows past full size and settles back, 0.3 seconds each way. `visible` is set at once, and
	 * the chain looks at it to avoid popping in a second time.
	 */
	popIn(): void {
		this.visible = true;
		this.scale = 0;
		this.opacity = 0;
		this.run(sequence(parallel(scaleTo(POP, 1.2), fadeIn(POP)), scaleTo(POP, 1)));
	}

	/** The places still to walk. */
	setDiceNum(steps: number): void {
		// A throw of 3 counts 3, 2, 1 and then 0, when the number vanishes.
		find(this.ui, "img_tzbzt3gn32tx_bushu", Panel).visible = steps > 0;
		Parts.write(this.ui, "alb_tzbzt3gn32tx_bushu", steps);
	}
}
