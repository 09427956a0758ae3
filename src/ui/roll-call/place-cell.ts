/*
 * Draws one place of the roll-call list and offers the action that fits its state. The table
 * reuses cells, so the buttons are bound once and look up the current place when tapped, while
 * initData() refills the cell for another place. showState() alone decides which button, label and
 * ground are seen. It runs from initData() and again when the countdown ends.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_dianjiangtai_wujiang_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel, size, TableViewCell, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { getItemByIdAndType, getItemListByStr } from "#model/items";
import { BTN_STATE, type Place, returnOf, stateOf } from "#model/roll-call/dian-jiang-tai";
import { serverNow } from "#model/session";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ItemRow } from "#ui/widgets/item-row";
import { TickingLabel } from "#utils/ticking-label";

/**
 * What a cell needs from its owner. The cell only reports taps and sends no requests itself.
 */
export interface PlaceActions {
	dispatch(place: Place): void;
	/** `seconds`: as the countdown shows them. */
	speedUp(place: Place, seconds: number): void;
	collect(place: Place): void;
}

const REWARDS = 3;
/** A city's id ends in its number. */
const CITY_NUMBERS = 1000;

/** One city's hero: what he brings, and the one thing that can be done with him now. */
export class UI_DianJiangPanel extends TableViewCell {
	static readonly SIZE = size(720, 222);

	private readonly ui = this.addChild(UI_Tools.getUI(ui_dianjiangtai_wujiang_json));
	private readonly head = ItemCell.inBox(find(this.ui, "panel_head", Panel));
	private readonly rewards = ItemRow.inBox(find(this.ui, "panel_rewards", Panel), REWARDS, { counts: false });
	private readonly condition = find(this.ui, "lb_condition", Text);
	private readonly time = find(this.ui, "lb_time", Text);
	private readonly countdown = new TickingLabel(this.time, (time) => makeStr(STRID.SYSJ, time));
	private readonly dispatchButton = find(this.ui, "btn_dispatch", Button);
	private readonly speedUpButton = find(this.ui, "btn_speed_up", Button);
	private readonly collectButton = find(this.ui, "btn_collect", Button);
	private place: Place | null = null;

	constructor(actions: PlaceActions) {
		super();
		this.head.swallows = false;
		this.bind(this.dispatchButton, (place) => actions.dispatch(place));
		// The seconds are read at the tap, so the price matches the time the player sees.
		this.bind(this.speedUpButton, (place) => actions.speedUp(place, this.countdown.seconds));
		this.bind(this.collectButton, (place) => actions.collect(place));
	}

	/**
	 * The place is read at the tap, not at binding, because the cell may have been given another
	 * one since. Before the first initData() it is null and nothing is done.
	 */
	private bind(button: Button, act: (place: Place) => void): void {
		UI_Tools.onClick(button, () => {
			GuideManager.onBtnPressed(button);
			if (button !== this.dispatchButton) UI_Tools.holdButton(button);
			if (this.place) act(this.place);
		});
	}

	initData(place: Place, isFirst: boolean): void {
		this.place = place;
		const hero = getItemByIdAndType(ITEM_TYPE.TANK, place.peopleid);
		if (hero) {
			// The icon gets a copy without the name, which has its own label beside it. The detail
			// view gets the full hero.
			this.head.showItem({ ...hero, name: "" }).openDetailOnTap(hero);
			const name = find(this.ui, "lb_name", Text);
			name.text = hero.name;
			name.color = UI_Tools.getColorWithQualityBlack(this.head.raised(hero.quality));
		}
		const city = DataManager.getBaseCityInfoById(place.cityid)?.cityname ?? "";
		find(this.ui, "lb_city", Text).text = makeStr(STRID.DJTLZ, city);
		this.rewards.show(getItemListByStr(place.guareward));
		// The first reward carries a text in place of a number. With no rewards there is no first
		// cell, and the line does nothing.
		this.rewards.cells[0]?.setNumber(STRID.BD);
		// The last three digits are the number shown: an id of 2015 gives 15.
		this.condition.text = makeStr(STRID.TGGKQ, int(place.cityid) % CITY_NUMBERS);
		if (isFirst) GuideManager.registerTarget(this.dispatchButton, GUIDE_BTN_NAME.BTN_DIANJIANG_ONE);

		const state = stateOf(place);
		this.showState(state);
		// Only a hero who is out needs the clock. It must start after showState(), which stops any
		// countdown.
		if (state !== BTN_STATE.SPEEDUP) return;
		// The time left is in milliseconds. When it runs out the cell turns to collecting by
		// itself, without waiting for a reply.
		const left = (returnOf(place.cityid) ?? 0) - serverNow();
		this.countdown.countDown(left, () => this.showState(BTN_STATE.CANGET));
	}

	private showState(state: number): void {
		// A countdown left over from the cell's former place would otherwise run on and show that
		// place's return on this one.
		this.countdown.stop();
		const isOut = state === BTN_STATE.SPEEDUP;
		const isBack = state === BTN_STATE.CANGET;
		UI_Tools.setUIVisible(this.speedUpButton, isOut);
		UI_Tools.setUIVisible(this.collectButton, isBack);
		// The dispatch button stands in for every state but out and back, and can be pressed only
		// in INITIAL. A place that is not open thus shows it disabled, with the condition and a
		// grey icon.
		this.dispatchButton.visible = !isOut && !isBack;
		UI_Tools.setBtnEnabled(this.dispatchButton, state === BTN_STATE.INITIAL);
		this.time.visible = isOut;
		this.condition.visible = state === BTN_STATE.NOTOPEN;
		this.head.setIconGray(state === BTN_STATE.NOTOPEN);
		this.head.setItemAnimation(isBack);
		find(this.ui, "panel_row", Panel).ground = isBack ? "skin/paper-on" : "skin/paper";
	}
}
