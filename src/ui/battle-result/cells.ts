/** What a result screen tells below its banner. */
import { ResultCell } from "#battle/result-frame";
import { ITEM_TYPE } from "#cfg/item-type";
import {
	Aguaji_zhenrong_icon_tiaozhan_libao_png,
	Aguaji_zhenrong_icon_tiaozhan_shenwang_png,
	Aguaji_zhenrong_icon_tiaozhan_weiming_png,
	Aguaji_zhenrong_icon_zhenrong_jinbi_png,
	Aguaji_zhenrong_icon_zhenrong_peiyang_jingyan_png,
	Aguaji_zhenrong_icon_zhenrong_yuanbao_png,
	icon_beijing_kfjjc_di11_png,
	icon_daibi_jianghun_png,
	ui_fuben_jiesuan_qiangduohuode_json,
	ui_fuben_jiesuan_shengli_neirong1_json,
	ui_fuben_jiesuan_shengli_neirong2_json,
	ui_fuben_jiesuan_shengli_neirong5_json,
	ui_fuben_jiesuan_shengli_neirong7_json,
} from "#cfg/res";
import { STRID, type TextId } from "#cfg/texts";
import {
	type Color,
	call,
	curves,
	delay,
	ease,
	find,
	forever,
	moveTo,
	Picture,
	pt,
	rgb,
	rotateBy,
	scaleTo,
	sequence,
	Text,
	Widget,
} from "#kit";
import { getItemByIdAndType, getItemListByStr } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

export class BRC_Title extends ResultCell {
	constructor(words: string) {
		super(ui_fuben_jiesuan_shengli_neirong1_json);
		this.write("lb_fbjsslnr1_biaoti", words);
	}
}

/** The item that no result shows. */
const UNSHOWN_ITEM = 70214;
/**
 * Cells in a full row, then the distance from one cell's centre to the next, across and down.
 */
const GRID = { columns: 4, across: 144, down: 148 };

/** Things that were won, row by row. */
export class BRC_Reward extends ResultCell {
	constructor(rewards: string) {
		// Filtered before anything is counted, so the hidden item leaves no gap and adds no
		// height.
		const items = getItemListByStr(rewards).filter(({ id }) => id !== UNSHOWN_ITEM);
		const { columns, across, down } = GRID;
		// `super` needs the height, so the items are read before it. Five items in 4 columns give
		// ceil(5 / 4) = 2 rows and a height of 2 * 148 = 296.
		super(Math.ceil(items.length / columns) * down);
		items.forEach((item, i) => {
			const row = Math.floor(i / columns);
			// How many cells this row really holds. With five items, row 1 has min(4, 5 - 4) = 1.
			const inRow = Math.min(columns, items.length - row * columns);
			const cell = this.addChild(new ItemCell().showItem(item));
			// Centres each row by its own count: four cells stand at -216, -72, 72 and 216 from
			// the middle, a single one at 0. Heights count from the bottom edge, so with two rows
			// the centres lie at 296 - 56 = 240 and at 92.
			cell.position = pt(this.width / 2 + ((i % columns) - (inRow - 1) / 2) * across, this.height - 56 - row * down);
			// 124 wide, which leaves 20 between the names of neighbours.
			cell.nameLabel?.setBox(across - 20, 60);
		});
	}

	/**
	 * The cells pop up one after another, each 0.15 after the one before, so the fifth waits 0.6.
	 * `backOut` overshoots the final scale a little before it settles.
	 */
	override startAnim(): void {
		this.children.forEach((cell, i) => {
			cell.scale = 0;
			cell.run(sequence(delay(i * 0.15), ease(curves.backOut, scaleTo(0.5, 1.12))));
		});
	}
}

/**
 * Called while the table below is built, so these texts are read once, as the module loads.
 */
const gained = (what: TextId): string => `${STRID[what]} ${STRID.SJ}`;
const LABEL_TYPE = {
	COIN: 1,
	EXP: 2,
	REP: 3,
	WM: 4,
	ZG: 5,
	YB: 6,
	DAMAGE: 7,
	GX: 8,
	GIFT: 9,
	SOUL: 10,
	ZYB: 11,
} as const;
type LabelKind = (typeof LABEL_TYPE)[keyof typeof LABEL_TYPE];

/**
 * The `Record` type demands an entry for each kind, so a new number in `LABEL_TYPE` won't compile
 * until it is named here. The icon may be left out.
 */
const LABELS: Record<LabelKind, [name: string, icon?: string]> = {
	[LABEL_TYPE.COIN]: [gained("YB"), Aguaji_zhenrong_icon_zhenrong_jinbi_png],
	[LABEL_TYPE.EXP]: [gained("JY"), Aguaji_zhenrong_icon_zhenrong_peiyang_jingyan_png],
	[LABEL_TYPE.REP]: [gained("SW"), Aguaji_zhenrong_icon_tiaozhan_shenwang_png],
	[LABEL_TYPE.WM]: [gained("WM"), Aguaji_zhenrong_icon_tiaozhan_weiming_png],
	[LABEL_TYPE.ZG]: [gained("ZG"), Aguaji_zhenrong_icon_tiaozhan_weiming_png],
	[LABEL_TYPE.YB]: [gained("YBAO"), Aguaji_zhenrong_icon_zhenrong_yuanbao_png],
	[LABEL_TYPE.DAMAGE]: [STRID.KZCSH],
	[LABEL_TYPE.GX]: [gained("GXUN")],
	[LABEL_TYPE.GIFT]: [STRID.JSGX, Aguaji_zhenrong_icon_tiaozhan_libao_png],
	[LABEL_TYPE.SOUL]: [gained("ZDJGJH"), icon_daibi_jianghun_png],
	[LABEL_TYPE.ZYB]: [gained("YINGBI"), icon_beijing_kfjjc_di11_png],
};

/** An amount with its name: it slides in and counts up. */
export class BRC_Label extends ResultCell {
	static readonly TYPE = LABEL_TYPE;
	private readonly value: number;

	/** What is no number counts as 0. `icon` goes with a name in place of a kind. */
	constructor(kind: LabelKind | string, value: unknown, icon = "", note = "") {
		super(ui_fuben_jiesuan_shengli_neirong2_json);
		this.value = Number(value) || 0;
		// A string is itself the name and brings the `icon` argument with it. For a numbered kind
		// both come from the table and `icon` is ignored.
		const [name, file = ""] = typeof kind === "string" ? [kind, icon] : LABELS[kind];
		// Some of the names bring a colon along for running text.
		this.write("lb_fbjsslnr2_huode", `${name.replace(/:\s*$/, "").trim()}:`);
		// An empty note is passed on as it is, so no bare brackets appear.
		this.write("lb_fbjsslnr2_shuliang2", note && `(${note})`);
		const picture = find(this, "img_fbjsslnr2_icon", Picture);
		picture.file = file;
		picture.visible = file !== "";
	}

	override startAnim(): void {
		super.startAnim();
		const label = find(this, "lb_fbjsslnr2_shuliang", Text);
		// The check runs when the slide is over, not when the sequence is built. For 0 or less no
		// count starts, and the label keeps the text it had.
		const count = call(() => this.value > 0 && UI_Tools.numberLabelAnim(label, 0, this.value));
		this.x = -400;
		// `this.y` is read at this moment, so the cell must have its place in the column before
		// the animation starts.
		this.run(sequence(moveTo(0.3, 0, this.y), delay(0.2), count));
	}
}

/** A treasure fragment that was snatched. */
export class BRC_Chip extends ResultCell {
	constructor(chipId: number) {
		super(ui_fuben_jiesuan_qiangduohuode_json);
		const chip = getItemByIdAndType(ITEM_TYPE.TREASURE_PIECE, chipId);
		// An unknown id leaves the cell as its layout has it, without a turning picture.
		if (!chip) return;
		ItemCell.inBox(find(this, "img_fbjsqdhd_icon", Widget))
			.showItem(chip)
			.setName("");
		this.write("lb_fbjsqdhd_mingcheng", chip.name).color = UI_Tools.getColorWithQuality(chip.quality);
		find(this, "img_rays", Widget).run(forever(rotateBy(40, 360)));
	}
}

/**
 * Text whose own height decides the height of its cell. The label is therefore built before
 * `super` and added after it.
 */
class WordsCell extends ResultCell {
	constructor(words: string, fontSize: number, color: Color) {
		const label = new Text(words, fontSize);
		label.color = color;
		label.align = "center";
		// The width must be set before `height` is read below, since it decides how the words
		// break into lines.
		label.setBox(540);
		super(label.height + 20);
		this.addChild(label).position = pt(this.width / 2, this.height / 2);
	}
}

export class BRC_NormalLabel extends WordsCell {
	constructor(words: string, color = rgb(125, 179, 208)) {
		super(words, 24, color);
	}
}

export class BRC_DesclLabel extends WordsCell {
	constructor(words: string, color = rgb(255, 254, 0)) {
		super(words, 30, color);
	}
}

export class BRC_RankUp extends ResultCell {
	constructor(oldRank: number, newRank: number) {
		super(ui_fuben_jiesuan_shengli_neirong5_json);
		this.write("lb_fbjssln5_mingci1", oldRank);
		this.write("lb_fbjssln5_mingci2", newRank);
	}
}

/** Something of an official post: as it was, and as it is now. */
export class BRC_CKLabel extends ResultCell {
	constructor() {
		super(ui_fuben_jiesuan_shengli_neirong7_json);
	}
	/**
	 * Fills both sides at once and returns the cell, so that `posts` can build and fill it in one
	 * expression.
	 */
	setName(before: string, after: string): this {
		this.write("lb_fbjssln7_neirong1", before);
		this.write("lb_fbjssln7_neirong2", after);
		return this;
	}
}
