import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { TAB_TYPE_NAME_EQUIP, TAB_TYPE_NAME_RUNE, TAB_TYPE_NAME_TANK, TAB_TYPE_NAME_TREASURE } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import {
	Aguaji_zhenrong_anniu_suipiantanchu_xuanxiang1_png,
	Aguaji_zhenrong_anniu_suipiantanchu_xuanxiang3_png,
	ui_tiaozhan_jxld_lueduoxiangqing1_json,
} from "#cfg/res";
import type { RowId } from "#cfg/table";
import { type NameList, textOf } from "#cfg/texts";
import { Button, find, Panel, rgb, Text, type TouchPhase } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import type { DetailedType } from "#model/details/item-details";
import { GuideManager } from "#model/guide/guide-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ChipInfo } from "./chip-info";
import { CombinedAssault } from "./combined-assault";
import { PAGE, type ShownType, type Tabs, tabsFor } from "./detail-tabs";
import { FateDetail } from "./fate-detail";
import { WhatChipsCombineInfo } from "./what-chips-combine-info";

const CLOSE = GUIDE_BTN_NAME.ROB_COMPOSE_CLOSE;

/** The chosen tab, one that cannot be chosen, and the others. */
const BTN_STATE = { ACTIVE: rgb(230, 0, 18), DISABLED: rgb(83, 81, 76), UNACTIVE: rgb(88, 62, 39) };

const CAPTIONS: Record<DetailedType, NameList> = {
	[ITEM_TYPE.TANK]: TAB_TYPE_NAME_TANK,
	[ITEM_TYPE.EQUIP]: TAB_TYPE_NAME_EQUIP,
	[ITEM_TYPE.TREASURE]: TAB_TYPE_NAME_TREASURE,
	[ITEM_TYPE.RUNE]: TAB_TYPE_NAME_RUNE,
};

/** What a hero, a piece of gear or a rune is, and the fragments that make it. Each page loads when it is first chosen. */
export class TopDetailInfo extends TopBaseLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_lueduoxiangqing1_json));
	private readonly btnClose = find(this.ui, "btn_tzjxldldxq1_guanbi", Button);
	private readonly _tabList = ["suipian", "tanke", "heji", "yuanfen"].map((tab) => ({
		button: find(this.ui, `btn_tzjxldldxq1_${tab}`, Button),
		label: find(this.ui, `lb_tzjxldldxq1_${tab}`, Text),
	}));
	private readonly chipLayer = new ChipInfo();
	private readonly infoLayer = new WhatChipsCombineInfo();
	private readonly assaultLayer = new CombinedAssault();
	private readonly fateLayer = new FateDetail();
	/** By page kind. */
	private readonly _layerList = [this.chipLayer, this.infoLayer, this.assaultLayer, this.fateLayer];

	private shown: Tabs | null = null;
	/** The offered ones, in the order of their pages. */
	private trueTabList: typeof this._tabList = [];
	/** Positions of the pages that were loaded since the pop-up was opened. */
	private readonly touchedType = new Set<number>();
	private _isLead = false;
	private _quality: RowId = 0;

	constructor() {
		super();
		UI_Tools.setUICenter(this.ui);
		const area = find(this.ui, "slv_tzjxldldxq1_yemian", Panel);
		for (const page of this._layerList) area.addChild(page);
		UI_Tools.onClick(this.btnClose, () => this.close());
	}

	protected override onEnter(): void {
		GuideManager.registerTarget(this.btnClose, CLOSE);
	}
	protected override onExit(): void {
		GuideManager.unregisterTarget(CLOSE);
	}

	/** `idx`: the position of the tab to begin with. `quality`: that of a lead hero. */
	open(type: ShownType, id: RowId, idx = 0, isLead = false, quality: RowId = 0): void {
		this._isLead = isLead;
		this._quality = quality;
		this.touchedType.clear();
		this.shown = tabsFor(type, id, idx, isLead);
		this.addToPage(this.shown);
		this.OnTabBtnClick(this.shown.first, "began");
	}

	private close(): void {
		GuideManager.onBtnPressed(this.btnClose);
		SceneManager.getTopLayer().removeDetailInfo();
	}

	// ---- tabs

	private addToPage({ type, pages }: Tabs): void {
		const captions = CAPTIONS[type];
		// Gear and runes have but two pages: theirs are the tabs in the middle.
		const first = type === ITEM_TYPE.TANK ? 0 : 1;
		for (const { button } of this._tabList) button.visible = false;
		this.trueTabList = [];
		captions.forEach((caption, page) => {
			const tab = this._tabList[first + page] as (typeof this._tabList)[number];
			const isOffered = pages.some((one) => one === page);
			tab.button.visible = true;
			tab.label.text = textOf(caption);
			tab.label.color = isOffered ? BTN_STATE.UNACTIVE : BTN_STATE.DISABLED;
			tab.button.disabledGround = isOffered
				? Aguaji_zhenrong_anniu_suipiantanchu_xuanxiang1_png
				: Aguaji_zhenrong_anniu_suipiantanchu_xuanxiang3_png;
			UI_Tools.setBtnEnabled(tab.button, isOffered);
			if (!isOffered) return;
			const position = this.trueTabList.push(tab) - 1;
			tab.button.onTouch((phase) => this.OnTabBtnClick(position, phase));
		});
	}

	/** As soon as the finger comes down. */
	private OnTabBtnClick(position: number, phase: TouchPhase): void {
		if (phase !== "began" || !this.shown) return;
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		const page = this.shown.pages[position] ?? PAGE.INFO;
		this._layerList.forEach((layer, kind) => {
			layer.visible = kind === page;
		});
		if (!this.touchedType.has(position)) this.load(page, this.shown);
		this.touchedType.add(position);
		this.changeTab(position);
	}

	private load(page: number, { type, id, chipType, chipId }: Tabs): void {
		if (page === PAGE.CHIP) this.chipLayer.reloadData(chipType, chipId);
		if (page === PAGE.INFO) this.infoLayer.reloadData(type, id, this._isLead, this._quality);
		if (page === PAGE.ASSAULT) this.assaultLayer.reloadData(id);
		if (page === PAGE.FATE) this.fateLayer.reloadData(id, this._isLead, this._quality);
	}

	/** The chosen tab cannot be chosen again, and looks lit because of that. */
	private changeTab(position: number): void {
		this.trueTabList.forEach(({ button, label }, i) => {
			UI_Tools.setBtnEnabled(button, i !== position);
			label.color = i === position ? BTN_STATE.ACTIVE : BTN_STATE.UNACTIVE;
		});
	}
}
