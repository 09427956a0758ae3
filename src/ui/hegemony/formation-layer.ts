/*
 * Shows the player's lineup for the contest with its power, morale and boosts, and handles what he
 * can change there. Entering draws at once from the record at hand and again when the contest
 * answer arrives. Buying a boost goes through `offer`, which checks the price, opens a
 * confirmation and then sends the message. Replies refresh the affected parts of the record before
 * the page is drawn again, so the figures shown come from the record and not from the tap.
 */
import { attributeName } from "#cfg/attribute-words";
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_tianzhan_kfz_zhenrong_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { type Button, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { bonusOfBuffs, CrossServerHegemonyManager, powerLost } from "#model/hegemony/cross-server-hegemony-manager";
import { ACTION, CONTEST_STATE, priceOf, timesADay } from "#model/hegemony/kinds";
import { bonusAmount } from "#model/heroes/roster-texts";
import {
	MSG_crossServerHegemony_changeHero,
	MSG_crossServerHegemony_drink,
	MSG_crossServerHegemony_inspire,
	MSG_RESULT_HEGEMONY,
} from "#msg/hegemony";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { Gains } from "#utils/gains";
import { Parts } from "#utils/parts";
import { RED, setWarning } from "./colors";
import { UI_CrossServerHegemony_HeroPanel } from "./hero-panel";
import { HegemonyPage } from "./page";
import { askForContest, contest, heardBy, openReports } from "./replies";

const { ROLE, MATRIX, EQUIP, TREASURE, TANK, WEAPON } = ROLE_FLAG;
/** A newcomer takes over the equipment of his site. */
const LINEUP_AND_GEAR = [ROLE, MATRIX, EQUIP, TREASURE, TANK, WEAPON].join(",");
/**
 * A state without an entry leaves the title label as it was.
 */
const TITLES: Readonly<Record<number, string>> = {
	[CONTEST_STATE.HEATS]: STRID.QUNXZZ,
	[CONTEST_STATE.FINALS]: STRID.WANGZZZ,
	[CONTEST_STATE.REWARDS]: STRID.LINGJJD,
};
const ONLY_IN_HEATS = ["lb_tzkfz1lbgn1_neirong3", "panel_neirong5", "lb_kfzzr2_neirong0", "btn_kfzzr2_zhanbao1"];
const BUFF_LINES = 3;

/** Why a boost cannot be bought; "" when it can. */
function refusalOf(action: number): string {
	// The count is tested before the price, so a player with neither banquets nor ingots hears
	// about the banquets.
	if (action === ACTION.BANQUET && contest().banquetcount <= 0) return STRID.JYCSBZ;
	// Holding exactly the price is enough: with a price of 50, 50 ingots give "" and 49 give the
	// refusal.
	return DataManager.roleBaseInfo.ingot < priceOf(action) ? makeStr(STRID.YBBZXNYB, priceOf(action)) : "";
}

/** The player's lineup with its morale, and what raises that. */
export class CrossServerHegemonyFormationLayer extends HegemonyPage {
	private readonly heroPanelList = UI_CrossServerHegemony_HeroPanel.inBoxes(this.ui, "pl_kfzzr1_1_liebiao");
	private readonly banquet = this.onButton("btn_kfzzr1_1_jiuyan", () => this.onDrink());
	private readonly inspire = this.onButton("btn_kfzzr1_1_guwu", () => this.onInspire());
	private readonly ask = askForContest(this, this.redraw);

	constructor() {
		super(ui_tianzhan_kfz_zhenrong_json);
		for (const panel of this.heroPanelList) UI_Tools.onClick(panel, () => this.onHeroTouched(panel.site));
		this.onButton("btn_kfzzr1_1_tiaozheng", () => SceneManager.getTopLayer().showFormationLayer());
		this.onButton("btn_kfzzr2_zhanbao1", openReports);
		this.onButton("btn_kfzzr2_zhanbao2", openReports);
		followRecord(this, this.redraw);
	}

	open(): void {
		this.ask();
		// Draws what is already known, so the page does not wait for the answer.
		this.updateInfo();
	}

	// ---- draw

	updateInfo(): void {
		const { state, nowfight, winrate, banquetcount } = contest();
		const isHeats = state === CONTEST_STATE.HEATS;
		const heroes = CrossServerHegemonyManager.getFormationHeroList(contest());
		// A site without a hero gets `undefined`, on which the panel hides itself.
		for (const panel of this.heroPanelList) panel.showOwn(heroes.find(({ site }) => site === panel.site));

		const title = TITLES[state];
		if (title) this.write("lb_tzkfz1lbgn1_biaoti", title);
		this.write("lb_tzkfz1lbgn1_neirong2", UI_Tools.getNumString(nowfight));
		this.write("lb_tzkfz1lbgn1_neirong3", makeStr(STRID.SJBL, powerLost(contest())));
		this.write("lb_tzkfz1lbgn1_neirong5", `${winrate}%`);
		for (const name of ONLY_IN_HEATS) this.show(name, isHeats);
		// The other report button belongs to `ONLY_IN_HEATS`, so at most one of the two is shown.
		this.show("btn_kfzzr2_zhanbao2", state === CONTEST_STATE.FINALS);

		Parts.caption(this.ui, this.banquet.name, makeStr(STRID.JYCS, banquetcount, timesADay(ACTION.BANQUET)));
		this.showBoost(this.banquet, ACTION.BANQUET, isHeats);
		this.showBoost(this.inspire, ACTION.INSPIRE, isHeats);
		this.showBuffs(isHeats);
	}

	private showBoost(button: Button, action: number, isOnSale: boolean): void {
		// A button that warns stays enabled. With a price of 50 and 30 ingots in the heats it
		// turns dark with red words, and a tap on it tells the reason through `offer`. Outside the
		// heats it is disabled and does not warn.
		const warns = isOnSale && refusalOf(action) !== "";
		UI_Tools.setBtnEnabled(button, isOnSale);
		setWarning(button, warns);
		if (button.caption) button.caption.color = warns ? RED : WHITE;
	}

	private showBuffs(isHeats: boolean): void {
		const lines = Object.entries(bonusOfBuffs(contest().buffstr)).map(([id, sum]) => [
			`${attributeName(id)}:`,
			bonusAmount(id, sum),
		]);
		// This line has no value, so its second label is hidden. Outside the heats an empty list
		// stays empty and the whole panel goes.
		if (lines.length === 0 && isHeats) lines.push([STRID.WWW2]);
		for (let line = 0; line < BUFF_LINES; line++) {
			const [name, value] = lines[line] ?? [];
			Parts.writeOrHide(this.ui, `lb_kfzzr2_neirong${2 * line + 1}`, name);
			Parts.writeOrHide(this.ui, `lb_kfzzr2_neirong${2 * line + 2}`, value);
		}
		this.show("panel_buffs", lines.length > 0);
	}

	// ---- taps

	private onDrink(): void {
		this.offer(ACTION.BANQUET, makeStr(STRID.TSSYJY, contest().banquetcount), () => this.onSureToDrink());
	}
	private onInspire(): void {
		this.offer(ACTION.INSPIRE, STRID.QDGUWU, () => this.onSureToInspire());
	}

	private offer(action: number, question: string, buy: () => void): void {
		// Judged again at the tap, because ingots or banquets may have changed since the button
		// was drawn.
		if (refusalOf(action)) return UI_Tools.showTips(refusalOf(action));
		const host = SceneManager.getTopLayer();
		const confirm = (): void => {
			// The pop-up does not close itself on confirmation, so the handler has to remove it.
			// Doing so before `buy` also rules out a second tap on the same question.
			host.removeTopCrossServerHegemonyHintLayer();
			buy();
		};
		host.showTopCrossServerHegemonyHintLayer(confirm, this, question, priceOf(action));
	}

	private onSureToDrink(): void {
		const message = MSG_crossServerHegemony_drink;
		const held = ({ buffid }: typeof message.serverInfo): void => {
			afterRefresh([], this.redraw);
			// A reply without a buff id still refreshes the page but opens no pop-up.
			if (buffid) SceneManager.getTopLayer().showTopCrossServerHegemonyGetBuffLayer(buffid);
		};
		message.send(heardBy<"5203">(message, held, { [MSG_RESULT_HEGEMONY.NO_BANQUETS]: STRID.JYCSBZ }));
	}

	private onSureToInspire(): void {
		const message = MSG_crossServerHegemony_inspire;
		const inspired = (): void => {
			UI_Tools.showTips(STRID.WJSQGWCG);
			afterRefresh([ITEM_TYPE.TANK], this.redraw);
		};
		message.send(heardBy<"5210">(message, inspired));
	}

	private onHeroTouched(site: number): void {
		const player = DataManager.roleBaseInfo;
		// The lead cannot be exchanged, so his site is turned away before the choice of heroes
		// opens.
		if (player.getFormationTankList().some((hero) => hero.site === site && hero.isLead()))
			return UI_Tools.showTips(STRID.ZJBNXZ);
		const changed = (): void => {
			// The power has to be read before the refresh, which may replace it; `Gains.float`
			// gets the old value after the page has been redrawn.
			const preFight = player.fight;
			afterRefresh(LINEUP_AND_GEAR, () => {
				this.redraw();
				Gains.float([], preFight);
			});
		};
		// The callback is made here, but the message is sent by the layer that offers the heroes,
		// once one is chosen.
		const callback = heardBy<"5208">(MSG_crossServerHegemony_changeHero, changed);
		SceneManager.getTopLayer().showTopCrossServerHegemonyChangeHeroLayer(site, callback);
	}
}
