/**
 * The one widget that shows a thing: an item, a hero, a piece of gear, a currency. It decides nothing about the game;
 * callers give it texts, paths and numbers, scale it to the place it stands in, and wire its touches.
 */

import {
	Aguaji_zhenrong_beijing_buzhen_beijing8_png,
	Aguaji_zhenrong_beijing_zhenrong_jiaodiankuang_png,
	Aguaji_zhenrong_beijing_zhenrong_zhekoudi_png,
	Aguaji_zhenrong_icon_zhenrong_vipicon_png,
	Aguaji_zhenrong_zi_zhenrong_fujiang_png,
	Aguaji_zhenrong_zi_zhenrong_shangzhenjia_png,
	Aguaji_zhenrong_zi_zhenrong_suipian_png,
	Aguaji_zhenrong_zi_zhenrong_xunluozhong_png,
	Aguaji_zhenrong_zi_zhenrong_yishangzhen_png,
	Aguaji_zhenrong_zi_zhenrong_yiyongyou_png,
	Aguaji_zhenrong_zi_zhenrong_yuanjun_png,
	DIR_ICON,
	icon_anniu_liaotian_shanchu_png,
	icon_beijing_lianjin_jibiedi_png,
	item_item_baohuka_png,
	ui_tubiao_pinzhijia_json,
} from "#cfg/res";
import type { RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	type Action,
	type Armature,
	BLACK,
	Button,
	type Color,
	fadeTo,
	find,
	forever,
	Node,
	Picture,
	type Point,
	pt,
	rgb,
	sequence,
	size,
	TEXT_FACE,
	Text,
	type TouchPhase,
	Widget,
} from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { Formats } from "#model/formats";
import type { ItemRecord } from "#model/items";
import { isHeroOrFragment } from "#model/shown-quality";
import { Factories } from "#utils/factories";
import { Filter } from "#utils/filter";
import { SceneManager } from "./scene-manager";

const SIDE = 84;
const CENTER = pt(SIDE / 2, SIDE / 2);
const MIDDLE = pt(0.5, 0.5);
const GOLD = rgb(255, 227, 16);
/** How large a count is read also in a small box, and the room for it. */
const COUNT = { size: 17, width: 72 };

/** Small pictures that only come and go: depth, place, degrees. */
const MARKS = {
	chip: [Aguaji_zhenrong_zi_zhenrong_suipian_png, 5, 42, 73, 0],
	vip: [Aguaji_zhenrong_icon_zhenrong_vipicon_png, 6, 11, 86, 15],
	inTeam: [Aguaji_zhenrong_zi_zhenrong_yishangzhen_png, 6, 26, 82, 10],
	inHelp: [Aguaji_zhenrong_zi_zhenrong_yuanjun_png, 6, 18, 79, 12],
	viceHero: [Aguaji_zhenrong_zi_zhenrong_fujiang_png, 6, 18, 79, 12],
	patrol: [Aguaji_zhenrong_zi_zhenrong_xunluozhong_png, 6, 27, 79, 8],
	owned: [Aguaji_zhenrong_zi_zhenrong_yiyongyou_png, 6, 26, 81, 8],
	shield: [item_item_baohuka_png, 6, 15, 20, 0],
} as const;

const PULSE_TAG = 100;
const BRIGHT = 255;
const FAINT = 100;

/** How much a cell grows while it is held. */
const HELD = 1.1;
/** As small as something may be for a thumb. */
const THUMB = size(64, 64);

type CellListener = (cell: ItemCell, phase: TouchPhase) => void;

export class ItemCell extends Widget {
	// Parts that callers may reach for. Those that are null are made when somebody first needs them.
	readonly ground = new Picture();
	readonly icon = new Picture();
	readonly frame = new Picture();
	count: Text | null = null;
	nameLabel: Text | null = null;
	/** Stands for the icon while an action colours it. */
	actionIcon: Picture | null = null;
	reduceBtn: Button | null = null;

	private readonly marks = new Map<keyof typeof MARKS, Picture>();
	private plus: Picture | null = null;
	private selection: Picture | null = null;
	private glow: Armature | null = null;
	private goldLevel: Text | null = null;
	private words: Text | null = null;
	private lock: { cover: Picture; level: Text } | null = null;
	private discount: Text | null = null;
	private double: Widget | null = null;

	private highlighted = false;
	private glowing = false;
	private itemId = 0;
	private countSize = COUNT.size;
	private listener: CellListener | null = null;
	private boundListener: CellListener | null = null;

	/** `isTank`: shows heroes or their fragments, which look one quality better than their table says. */
	constructor(public isTank = false) {
		super();
		this.size = { width: SIDE, height: SIDE };
		this.anchor = MIDDLE;
		this.setProps(this.ground, 1, CENTER);
		this.setProps(this.icon, 2, CENTER);
		this.setProps(this.frame, 4, CENTER);
		for (const part of [this.ground, this.icon, this.frame]) part.visible = false;
	}

	/** A cell in the box that a layout keeps for it, as large as the box. */
	static inBox(box: Node, isTank = false): ItemCell {
		const cell = box.addChild(new ItemCell(isTank));
		cell.scale = box.width / SIDE;
		cell.fitCount(cell.scale);
		cell.position = pt(box.width / 2, box.height / 2);
		return cell;
	}

	/** Everything that a record says. */
	showItem({ type, name, num, img, quality, isChip }: ItemRecord): this {
		this.isTank = isHeroOrFragment(type);
		this.setName(name, quality);
		this.setNumber(num);
		this.setIcon(img);
		this.setQuality(quality);
		this.setIsChip(isChip);
		return this;
	}

	/** A tap opens what there is to know about the thing. */
	openDetailOnTap({ id, type }: ItemRecord): this {
		return this.onTouch((phase) => {
			if (phase === "began") {
				AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
				this.scale *= HELD;
			} else if (phase !== "moved") this.scale /= HELD;
			if (phase === "ended") SceneManager.getTopLayer().showDetailByIdAndType(id, type);
		});
	}

	/** Puts a part in its place. */
	setProps(part: Node, depth: number, position: Point = pt(0, 0), anchor: Point = MIDDLE, rotation = 0): void {
		part.position = position;
		part.anchor = anchor;
		part.rotation = rotation;
		if (part.parent === this) part.depth = depth;
		else this.addChild(part, depth);
	}

	private pulse(part: Picture, first: number, then: number): void {
		part.stopActions(PULSE_TAG);
		part.run(forever(sequence(fadeTo(0.5, first), fadeTo(0.5, then))), PULSE_TAG);
	}

	// ---- touches

	/** Hears of every phase. A cell has one listener without a target and one with; `touchEnabled` is the caller's. */
	addTouchEventListener(listener: CellListener, target?: object): void {
		if (target) this.boundListener = listener.bind(target);
		else this.listener = listener;
		const { touchEnabled } = this;
		this.onTouch((phase) => this.onTouchEvent(phase));
		this.touchEnabled = touchEnabled;
	}
	private onTouchEvent(phase: TouchPhase): void {
		this.listener?.(this, phase);
		this.boundListener?.(this, phase);
	}

	// ---- the thing itself

	/** 0 is an empty place; below 0 there is a frame alone. */
	setQuality(quality: RowId): void {
		const shown = this.raised(quality);
		this.frame.file = `${DIR_ICON}beijing_pinzhikuang${Math.abs(shown)}.png`;
		this.ground.file = `${DIR_ICON}beijing_pinzhidi${Math.max(shown, 0)}.png`;
		this.frame.visible = true;
		this.ground.visible = shown >= 0;
	}
	/** As this cell shows a quality of the tables. */
	raised(quality: RowId): number {
		return Formats.raised(quality, this.isTank);
	}

	setIcon(path: string): void {
		for (const picture of [this.icon, this.actionIcon]) {
			if (!picture) continue;
			picture.file = path;
			picture.scale = path ? SIDE / Math.max(picture.width, picture.height) : 1;
		}
		this.icon.visible = path !== "";
	}
	setIconVisible(shown: boolean): void {
		this.icon.visible = shown;
	}
	setIconGray(gray: boolean): void {
		if (gray) Filter.grayScale(this.icon);
		else Filter.defaultShader(this.icon);
		this.icon.visible = true;
		if (this.actionIcon) this.actionIcon.visible = false;
	}

	/** Colours the icon over time, a grey one too. A copy stands for it until `setIconGray`. */
	runColorAction(action: Action): void {
		if (!this.actionIcon) {
			this.actionIcon = new Picture(this.icon.file);
			this.actionIcon.scale = this.icon.scale;
			this.setProps(this.actionIcon, 3, CENTER);
		}
		this.actionIcon.visible = true;
		this.icon.visible = false;
		this.actionIcon.run(action);
	}

	// ---- texts

	createLabel(size = 17): Text {
		const label = new Text("", size);
		label.font = { face: TEXT_FACE, size, bold: true };
		label.align = "center";
		Factories.setEnableOutline(label);
		return label;
	}

	/** For a cell that is drawn at this scale. Its count is no smaller than others. */
	fitCount(scale: number): void {
		this.countSize = COUNT.size / Math.min(1, scale);
	}
	/** Numbers are shown short; other texts, such as "2/5", as they are. */
	setNumber(value: RowId | null | undefined): void {
		if (value === null || value === undefined || value === "") {
			if (this.count) this.count.text = "";
			return;
		}
		if (!this.count) {
			this.count = this.createLabel(this.countSize);
			this.count.align = "right";
			this.count.keepsToOneLine = true;
			this.count.setBox(COUNT.width);
			// It often stands on a light part of the icon.
			this.count.setOutline(BLACK, 2);
			this.setProps(this.count, 5, pt(75, 17), pt(1, 0.5));
		}
		this.count.text = Number.isNaN(Number(value)) ? String(value) : Formats.getNumString(value);
	}
	setLevel(value: RowId | null | undefined): void {
		this.setNumber(value);
	}
	setNumColor(color: Color): void {
		if (this.count) this.count.color = color;
	}

	/** Below the cell, in the colour of the quality. */
	setName(name: string, quality: RowId = 0): void {
		if (!name) {
			if (this.nameLabel) this.nameLabel.visible = false;
			return;
		}
		if (!this.nameLabel) {
			this.nameLabel = this.createLabel(18);
			this.nameLabel.valign = "top";
			this.nameLabel.setBox(100, 60);
			// Hung up by its upper edge: a long name grows away from the cell.
			this.setProps(this.nameLabel, 0, pt(41, 0), pt(0.5, 1));
		}
		this.nameLabel.text = name;
		this.nameLabel.color = Formats.getColorWithQuality(this.raised(quality));
		this.nameLabel.visible = true;
	}

	/** In the middle of the cell. */
	setText(text: string): void {
		if (!this.words) {
			this.words = this.createLabel(20);
			this.setProps(this.words, 5, CENTER);
		}
		this.words.text = text;
	}

	/** Of gilded equipment or a merged treasure. */
	setGoldLevel(level: RowId | null | undefined): void {
		const shown = Number(level ?? 0) !== 0;
		if (!this.goldLevel) {
			if (!shown) return;
			const badge = new Picture(icon_beijing_lianjin_jibiedi_png);
			badge.scale = 0.72;
			this.setProps(badge, 5, pt(76, 76));
			this.goldLevel = inMiddle(badge, this.createLabel(23));
			this.goldLevel.color = GOLD;
			this.goldLevel.setOutline(rgb(81, 42, 17));
		}
		this.goldLevel.text = String(level);
		(this.goldLevel.parent as Node).visible = shown;
	}

	/** Tenths of the price that are left; 10 is the full one. */
	setZhekou(discount: RowId | null | undefined): void {
		const shown = ![0, 10].includes(Number(discount ?? 0));
		if (!this.discount) {
			if (!shown) return;
			const badge = new Picture(Aguaji_zhenrong_beijing_zhenrong_zhekoudi_png);
			badge.scale = 0.9;
			this.setProps(badge, 6, pt(28, 63));
			this.discount = inMiddle(badge, this.createLabel(22));
			this.discount.color = GOLD;
			this.discount.setOutline(BLACK, 0);
		}
		this.discount.text = makeStr(STRID.NZ, Formats.getPercentOff(discount ?? 0));
		(this.discount.parent as Node).visible = shown;
	}

	// ---- places that are not taken

	/** Covers a place that opens at a level. */
	setOpenLevel(level: RowId, shown: boolean): void {
		if (!this.lock) {
			if (!shown) return;
			const cover = new Picture(Aguaji_zhenrong_beijing_buzhen_beijing8_png);
			this.setProps(cover, 5, CENTER);
			const [above, below] = [cover.addChild(this.createLabel()), cover.addChild(this.createLabel())];
			above.position = pt(42, 52);
			below.position = pt(42, 31);
			below.text = STRID.KQI;
			this.lock = { cover, level: above };
		}
		this.lock.level.text = makeStr(STRID.NJ, level);
		this.lock.cover.visible = shown;
	}

	/** Invites the player to fill the place. */
	setShowPlusIcon(shown: boolean): void {
		this.icon.visible = !shown;
		if (!this.plus) {
			if (!shown) return;
			this.plus = new Picture(Aguaji_zhenrong_zi_zhenrong_shangzhenjia_png);
			this.setProps(this.plus, 6, CENTER);
		}
		this.plus.visible = shown;
		if (!shown) this.plus.stopActions();
		else if (!this.plus.acts(PULSE_TAG)) {
			this.plus.opacity = BRIGHT;
			this.pulse(this.plus, FAINT, BRIGHT);
		}
	}

	// ---- attention

	/** The frame of the chosen one. */
	setHighlight(on: boolean): void {
		if (on === this.highlighted) return;
		this.highlighted = on;
		if (!this.selection) {
			this.selection = new Picture(Aguaji_zhenrong_beijing_zhenrong_jiaodiankuang_png);
			this.selection.insets = { left: 26, right: 26, top: 26, bottom: 26 };
			this.selection.stretch(100, 100);
			this.setProps(this.selection, 5, CENTER);
			this.pulse(this.selection, BRIGHT, FAINT);
		}
		this.selection.visible = on;
	}
	isHighlighted(): boolean {
		return this.highlighted;
	}
	setEquipHighlight(on: boolean): void {
		this.setHighlight(on);
	}

	/** A light that runs round the frame. */
	setItemAnimation(on: boolean): void {
		if (on === this.glowing) return;
		this.glowing = on;
		if (!this.glow) {
			this.glow = Factories.createNewUIAnimation("tongyong_tubiao");
			this.setProps(this.glow, 6, CENTER);
		}
		this.glow.visible = on;
		if (on) this.glow.play(0);
		else this.glow.stop();
	}

	// ---- marks

	private mark(name: keyof typeof MARKS, shown: boolean): void {
		let mark = this.marks.get(name);
		if (!mark) {
			if (!shown) return;
			const [file, depth, x, y, rotation] = MARKS[name];
			mark = new Picture(file);
			this.marks.set(name, mark);
			this.setProps(mark, depth, pt(x, y), MIDDLE, rotation);
		}
		mark.visible = shown;
	}
	setIsChip(shown: boolean): void {
		this.mark("chip", shown);
	}
	setVip(shown: boolean): void {
		this.mark("vip", shown);
	}
	setIsInTeam(shown: boolean): void {
		this.mark("inTeam", shown);
	}
	setIsInHelp(shown: boolean): void {
		this.mark("inHelp", shown);
	}
	setIsViceHero(shown: boolean): void {
		this.mark("viceHero", shown);
	}
	setIsPatrol(shown: boolean): void {
		this.mark("patrol", shown);
	}
	showAlreadyHave(shown: boolean): void {
		this.mark("owned", shown);
	}
	/** The player has locked it against being used up. */
	showIsProtected(shown: boolean): void {
		this.mark("shield", shown);
		const mark = this.marks.get("shield");
		if (mark) mark.scale = 0.5;
	}

	setIsDouble(shown: boolean): void {
		if (!this.double) {
			if (!shown) return;
			this.double = Factories.getUI(ui_tubiao_pinzhijia_json);
			find(this.double, "abl_tbpzj_shuangbei", Node).visible = false;
			find(this.double, "img_tbpzj_shuangbei", Node).visible = true;
			this.setProps(this.double, 6, pt(0, 0), pt(0, 0));
		}
		this.double.visible = shown;
	}

	/** A button that takes the thing back; its tap is the caller's, who finds the cell as its parent. */
	setShowReduceBtn(shown: boolean): void {
		if (!this.reduceBtn) {
			if (!shown) return;
			this.reduceBtn = new Button();
			this.reduceBtn.size = THUMB;
			const cross = this.reduceBtn.addChild(new Picture(icon_anniu_liaotian_shanchu_png));
			cross.position = pt(THUMB.width / 2, THUMB.height / 2);
			this.setProps(this.reduceBtn, 40, pt(cross.width * 0.3, SIDE - cross.height * 0.3));
		}
		this.reduceBtn.visible = shown;
	}

	// ---- a note of the caller's

	setItemId(id: number): void {
		this.itemId = id;
	}
	getItemId(): number {
		return this.itemId;
	}
}

function inMiddle(badge: Picture, text: Text): Text {
	text.position = pt(badge.width / 2, badge.height / 2);
	return badge.addChild(text);
}
