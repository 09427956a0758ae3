/** A pop-up over the whole window: the player ticks some of his things, sees what they come to, and hands them on. */

import { ui_chushou1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, layOut, Panel, Picture, Text } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { askIf } from "./ask-if";
import { type Candidate, ChoiceRow } from "./choice-row";
import { RowList } from "./row-list";

/** What is sold. */
export const SELL_TYPE = {
	TANK: 1,
	TANKCHIP: 2,
	EQUIP: 3,
	EQUIPCHIP: 4,
	TREASURE: 5,
	RUNE: 6,
	RUNECHIP: 7,
	WEAPON: 8,
} as const;
export type SellType = (typeof SELL_TYPE)[keyof typeof SELL_TYPE];

const { GREEN, BLUE, PURPLE } = TANKQUALITY_ID;
/** The qualities that can be chosen all at once, as the tables count them. */
export const SELL_QUALITIES: Record<SellType, readonly number[]> = {
	[SELL_TYPE.TANK]: [GREEN, BLUE],
	[SELL_TYPE.TANKCHIP]: [BLUE, PURPLE],
	[SELL_TYPE.EQUIP]: [GREEN, BLUE],
	[SELL_TYPE.EQUIPCHIP]: [BLUE, PURPLE],
	[SELL_TYPE.TREASURE]: [BLUE],
	[SELL_TYPE.RUNE]: [BLUE, PURPLE],
	[SELL_TYPE.RUNECHIP]: [BLUE, PURPLE],
	[SELL_TYPE.WEAPON]: [BLUE, PURPLE],
};

export interface ChoiceLook {
	title: string;
	/** A sale offers to choose by quality. */
	sale?: SellType;
	/** Picture of what the total counts. */
	currency?: string;
	/** In place of "Sell" and "You get". */
	action?: string;
	totalCaption?: string;
	/** In place of the bare number. */
	totalInWords?: (total: number) => string;
	/** Two short lines beside the main button, where no sale needs the room. */
	terms?: string;
	/** Only the server knows what the choice comes to. */
	hidesTotal?: boolean;
	/** The main button as a guide's target. */
	guide?: string;
	/** Stands in place of the count of what is chosen. */
	goal?: readonly [caption: string, value: number];
}

export abstract class ChoiceList<C extends Candidate = Candidate> extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_chushou1_json));
	private readonly list: RowList<C> = new RowList<C>(
		() =>
			new ChoiceRow<C>({
				isChosen: ({ id }) => this.chosedArr.includes(id),
				toggle: (candidate) => this.toggle(candidate),
				toggleLock: (candidate) => this.toggleLock(candidate),
			}),
	);
	private look: ChoiceLook = { title: "" };
	/** Ids, in the order in which they were chosen. */
	private chosedArr: string[] = [];

	/** The main button. */
	protected abstract confirm(chosen: readonly C[]): void;
	protected abstract close(): void;
	/** The player wants this one. Whoever has a limit does without `super`. */
	protected pick(candidate: C): void {
		this.add(candidate);
	}
	/** The record has become another, and some of what is listed may be gone: calls `relist`. */
	protected readAnew(): void {}
	/** A tap on the icon of something that can be locked. */
	protected toggleLock(_candidate: C): void {}

	constructor() {
		super();
		this.ui.size = this.size;
		layOut(this.ui);
		const area = find(this.ui, "slv_cs1_gundongqu", Panel);
		this.list.name = "choices";
		this.list.size = area.size;
		this.list.onRowTap = (candidate) => this.toggle(candidate);
		area.addChild(this.list);
		UI_Tools.onClick(this.button("cs1_fanhui"), () => this.close());
		UI_Tools.onClick(this.button("cs3_xuanze"), () => this.chooseByQuality());
		UI_Tools.onGuidedClick(this.button("cs3_chushou"), "", () => this.confirm(this.chosen));
		followRecord(this, () => this.readAnew());
	}

	private button(name: string): Button {
		return find(this.ui, `btn_${name}`, Button);
	}
	private words(name: string): Text {
		return find(this.ui, `lb_${name}`, Text);
	}

	protected get chosen(): C[] {
		return this.chosedArr.flatMap((id) => this.list.entries.find((candidate) => candidate.id === id) ?? []);
	}

	// ---- drawing

	/** Once, when it is opened. `chosen`: ids. */
	protected present(look: ChoiceLook, candidates: readonly C[], chosen: readonly string[] = []): void {
		this.look = look;
		this.words("cs1_biaoti").text = look.title;
		if (look.action) this.words("cs3_chushou").text = look.action;
		if (look.totalCaption) this.words("cs3_leixing2").text = look.totalCaption;
		this.words("cs3_leixing1").text = look.goal?.[0] ?? `${STRID.YXSL}:`;
		Parts.writeOrHide(this.ui, "lb_terms", look.terms);
		const currency = find(this.ui, "img_cs3_huobi", Picture);
		currency.file = look.currency ?? "";
		currency.visible = look.currency !== undefined;
		this.button("cs3_xuanze").visible = look.sale !== undefined;
		find(this.ui, "panel_total", Panel).visible = !look.hidesTotal;
		if (look.guide) this.button("cs3_chushou").addChild(new GuideMark(look.guide));
		this.chosedArr = [...chosen];
		this.list.present(candidates);
		this.changeLabels();
	}

	/** The things have changed. What is gone or locked is no longer chosen. */
	protected relist(candidates: readonly C[], chosen: readonly string[] = this.chosedArr): void {
		this.chosedArr = chosen.filter((id) => candidates.some((one) => one.id === id && !one.isLocked));
		this.list.redraw(candidates);
		this.changeLabels();
	}

	private changeLabels(): void {
		const sum = (of: (one: C) => number): number => this.chosen.reduce((all, one) => all + of(one), 0);
		this.words("cs3_xuanzeshu").text = String(this.look.goal?.[1] ?? sum(({ units = 1 }) => units));
		this.words("cs3_huode").text = (this.look.totalInWords ?? String)(Math.trunc(sum(({ worth }) => worth)));
		this.words("cs1_kong").visible = this.list.entries.length === 0;
	}

	// ---- choosing

	private toggle(candidate: C): void {
		if (candidate.isLocked) return;
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		const others = this.chosedArr.filter((id) => id !== candidate.id);
		if (others.length < this.chosedArr.length) return this.relist(this.list.entries, others);
		const row = this.list.cellAtIndex(this.list.entries.indexOf(candidate));
		if (row instanceof ChoiceRow) GuideManager.onBtnPressed(row.box);
		this.pick(candidate);
	}

	protected add({ id, question = "" }: C): void {
		askIf(question !== "", question, () => this.relist(this.list.entries, [...new Set([...this.chosedArr, id])]));
	}

	private ofQuality(quality: number): C[] {
		return this.list.entries.filter(({ item }) => item.quality === quality);
	}
	/** What is taken along with it. */
	private freeOf(quality: number): C[] {
		return this.ofQuality(quality).filter(({ isLocked, question }) => !isLocked && !question);
	}

	private chooseByQuality(): void {
		const { sale } = this.look;
		if (sale) SceneManager.getTopLayer().showSellChooseByQualityLayer(sale, this.getHaveChoosedQuality());
	}

	/** Those of which something can be taken along, and all of that is chosen. */
	getHaveChoosedQuality(): number[] {
		return (this.look.sale ? SELL_QUALITIES[this.look.sale] : []).filter((quality) => {
			const all = this.freeOf(quality);
			return all.length > 0 && all.every(({ id }) => this.chosedArr.includes(id));
		});
	}

	/** Takes everything of some qualities, then lets go of everything of others, however it was chosen. */
	updateByChoose(chosen: readonly number[], cancelled: readonly number[]): void {
		const taken = chosen.flatMap((quality) => this.freeOf(quality));
		const ids = new Set([...this.chosedArr, ...taken.map(({ id }) => id)]);
		for (const { id } of cancelled.flatMap((quality) => this.ofQuality(quality))) ids.delete(id);
		this.relist(this.list.entries, [...ids]);
	}
}
