import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_yzgq_xitongtishi_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Node, Panel, Text } from "#kit";
import { type Bag, BagSizes } from "#model/bag/bag-sizes";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { FLAG, toRecycleBin } from "#ui/recycle/args";
import { followRecord } from "#utils/follow-record";
import { BAG_TYPE } from "./args";

/** What a button says, and where it leads. */
type Way = readonly [caption: string, go: () => void];

interface FullBag {
	bag: Bag;
	isFull: string;
	holds: string;
	sell: Way;
	useUp: Way;
}

const to = (screen: number) => (): void => SceneManager.showLayer(screen);

const FULL_BAGS: Readonly<Record<number, FullBag>> = {
	[BAG_TYPE.BAG_TANK]: {
		bag: "heroes",
		isFull: STRID.ZGNDWJ,
		holds: STRID.JKJWJB,
		sell: [STRID.CSHWJ, to(LAYER_ID.TANKLIST)],
		useUp: [STRID.WJSJ, to(LAYER_ID.TANKLIST)],
	},
	[BAG_TYPE.BAG_EQUIP]: {
		bag: "equipment",
		isFull: STRID.LZNDZB,
		holds: "",
		sell: [STRID.CSZB, to(LAYER_ID.EQUIPMENTLIST)],
		useUp: [STRID.FJZB, () => toRecycleBin(FLAG.EQUIPMENTBREAKDOWN)],
	},
	[BAG_TYPE.BAG_TREASURE]: {
		bag: "treasures",
		isFull: STRID.ZGNDBW,
		holds: STRID.JKJBWB,
		sell: [STRID.CSBW, to(LAYER_ID.TREASURELIST)],
		useUp: [STRID.BWSJ, to(LAYER_ID.TREASURELIST)],
	},
};

/** The game's "are you sure?", and the hint that a bag is full. */
export class SystemHintLayer extends TopBaseLayer {
	private ui = new Node();
	/** Words that follow from the player record. */
	private words: (() => string) | null = null;

	constructor() {
		super();
		// It was asked of a record in which a lost deed was missing.
		this.closeWhenCaughtUp();
		followRecord(this, () => {
			if (this.words) this.text("lb_tzyzgqxtts_neirong").text = this.words();
		});
	}

	/** An opener may keep a note in its `data`: the handler gets the button. */
	get btn_tzyzgqxtts_queding(): Button {
		return find(this.ui, "btn_tzyzgqxtts_queding", Button);
	}

	/**
	 * `selector` runs on `target` when the player confirms, and closes the box when it sees fit; cancelling runs nothing.
	 * `cost`: ingots, shown above the text.
	 */
	open(
		selector: (sender: Button) => void,
		target: object | null,
		content: string,
		cost = 0,
		isLeft = false,
		title = "",
	): void {
		this.reset();
		UI_Tools.onClick(this.btn_tzyzgqxtts_queding, (sender) => selector.call(target, sender));
		if (title) this.text("lb_tzyzgqgqbx_biaoti_1").text = title;
		if (cost <= 0) return this.say(content, isLeft);
		find(this.ui, "panel_purchase", Panel).visible = true;
		this.text("lb_price").text = String(cost);
		this.text("lb_purchase").text = content;
	}

	/** `bagType`: a value of `BAG_TYPE`. */
	bagIsFull(bagType: number): void {
		this.reset();
		const full = FULL_BAGS[bagType];
		if (!full) return;
		this.offer("quxiao", full.sell);
		this.offer("queding", full.useUp);
		if (!BagSizes.canGrow(full.bag)) return this.say(full.isFull, false);
		this.words = () => {
			const larger = BagSizes.nextLarger(full.bag);
			const promise = larger ? `${STRID.HYDD}${larger.vipLevel}${full.holds}${larger.size}.` : "";
			return `${full.isFull}${promise}\n${STRID.SFQWCZ}`;
		};
		this.say(this.words(), true);
		this.closesAfter("huiyuan", () => SceneManager.getTopLayer().showVipRechargeLayer()).visible = true;
	}

	/** One question may follow another in the same box: each begins with the layout as it is drawn. */
	private reset(): void {
		this.words = null;
		this.ui.remove();
		this.ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_yzgq_xitongtishi_json));
		UI_Tools.setUICenter(this.ui);
		UI_Tools.popOut(this.ui);
		for (const name of ["guanbi", "quxiao", "queding"]) this.closesAfter(name, () => {});
	}

	private text(name: string): Text {
		return find(this.ui, name, Text);
	}

	private say(content: string, isLeft: boolean): void {
		const words = this.text("lb_tzyzgqxtts_neirong");
		words.text = content;
		if (!isLeft) return;
		words.align = "left";
		words.valign = "top";
	}

	private offer(name: string, [caption, go]: Way): void {
		this.text(`lb_tzyzgqxtts_${name}`).text = caption;
		this.closesAfter(name, go);
	}

	private closesAfter(name: string, act: () => void): Button {
		return UI_Tools.onClick(find(this.ui, `btn_tzyzgqxtts_${name}`, Button), () => {
			act();
			SceneManager.getTopLayer().removeSystemHintLayer();
		});
	}
}
