/*
 * Lays out the ways to recruit as windows on a page of the mall and shows the tokens held.
 * Entering the page decides which windows are visible, shares the height among them and draws
 * them; `open` then only slides them in sideways. Afterwards the numbers are refreshed with the
 * player's record and once a second, and a tap either opens the way or tells why it is still
 * locked.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_shangcheng_zx_zhaoxian3_json } from "#cfg/res";
import { curves, ease, find, moveTo, Node, pt, Text } from "#kit";
import { heldItems } from "#model/cost-test";
import { GuideManager } from "#model/guide/guide-manager";
import { RECRUIT_TOKEN, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { MallPage } from "#ui/mall/args";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { DrawWindow } from "./draw-window";
import { ZHAOXIAN_ID, type ZhaoXianId } from "./ways";

const GAP = 12;
/** As high as the windows' pictures. */
const HIGHEST = 420;
const SLIDE = 600;

/**
 * Each entry is a function, so the top layer is looked up at the tap and not while the module
 * loads.
 */
const OPENERS: Record<ZhaoXianId, () => void> = {
	[ZHAOXIAN_ID.ZHANJIANG]: () => SceneManager.getTopLayer().showZhanJiangZhaoMuLayer(),
	[ZHAOXIAN_ID.SHENJIANG]: () => SceneManager.getTopLayer().showShenJiangZhaoMuLayer(),
	[ZHAOXIAN_ID.JIANGXING]: () => SceneManager.showLayer(LAYER_ID.ZHAOXIAN_JIANGXING),
};

/** The mall's first page: a window for each way to recruit, and the tokens that the player holds. */
export class ZhaoXianMainLayer extends Node implements MallPage {
	private readonly tokenBar = this.addChild(UI_Tools.getUI(ui_shangcheng_zx_zhaoxian3_json));
	/**
	 * The order of the ids is the order on the page, from top to bottom.
	 */
	private readonly windows = Object.values(ZHAOXIAN_ID).map((id) => new DrawWindow(id));

	constructor() {
		super();
		for (const window of this.windows) {
			UI_Tools.onClick(this.addChild(window.button), () => this.onWindow(window));
			if (window.id === ZHAOXIAN_ID.SHENJIANG) window.button.addChild(new GuideMark(GUIDE_BTN_NAME.CHOUJIANG_MIDDLE));
		}
		followRecord(this, () => this.draw());
		// This runs each second besides the redraws that follow the record, so `draw` should stay
		// cheap and leave the layout alone.
		this.schedule(() => this.draw(), 1);
	}

	protected override onEnter(): void {
		this.placeWindows();
		this.draw();
	}

	/** The windows slide in from both sides. */
	open(): void {
		for (const { id, button } of this.windows) {
			// A slide still running from an earlier opening would pull against the new one.
			button.stopActions();
			// The senior window comes from the left and the others from the right: on a page 640
			// wide they start at 320 - 600 = -280 and at 920. The height stays as `placeWindows`
			// set it.
			button.x = this.width / 2 + (id === ZHAOXIAN_ID.SHENJIANG ? -SLIDE : SLIDE);
			button.run(ease(curves.backOut, moveTo(0.4, this.width / 2, button.y)));
		}
	}

	/** They share the page's height, so that all are in sight on any phone. The camp's shows from some level on. */
	private placeWindows(): void {
		// Visibility is settled first because the number of visible windows decides the share of
		// each. The common and the senior one always show, so the division below never meets zero.
		for (const { id, button, unlock } of this.windows) button.visible = id !== ZHAOXIAN_ID.JIANGXING || unlock.isShow;
		const shown = this.windows.filter(({ button }) => button.visible);
		const room = this.height - this.tokenBar.height;
		// With room for 1000 and three windows each gets floor(333.3) = 333, of which 321 is
		// window and 12 gap. With 1500 the share of 500 is cut to 432.
		const pitch = Math.min(Math.floor(room / shown.length), HIGHEST + GAP);
		// Height left over by the cap is split above and below: 1500 - 3 * 432 = 204 puts the
		// first window 102 lower.
		const top = this.height - (room - pitch * shown.length) / 2;
		shown.forEach((window, i) => {
			window.setHeight(pitch - GAP);
			window.button.position = pt(this.width / 2, top - pitch * (i + 0.5));
		});
	}

	private draw(): void {
		const held = (token: number): string => String(heldItems(token));
		find(this.tokenBar, "lb_sczx3_zhanjing", Text).text = held(RECRUIT_TOKEN);
		find(this.tokenBar, "lb_sczx3_shenjiang", Text).text = held(SENIOR_RECRUIT_TOKEN);
		for (const window of this.windows) window.draw();
	}

	private onWindow({ id, button, unlock }: DrawWindow): void {
		GuideManager.onBtnPressed(button);
		// A locked way still takes the tap and answers with its condition.
		if (unlock.isOpen) OPENERS[id]();
		else UI_Tools.showTips(unlock.desc);
	}
}
