/*
 * Sells the hero pass and pays its rewards under two tabs, one for levels and one for days of
 * login. Until the activities are known, the list stays empty and the offer hidden. Entry, record
 * changes and granted replies all lead to changeUI, which redraws everything from the record. Each
 * row is described as a claim that carries its own request, and the reply to it is taken in before
 * the redraw.
 */
import { ui_huodong_shenjiangshengji1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import { activityData } from "#model/activity/activity-data";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { levelRows, loginRows, PASS_PRICE, PASS_VIP, type PassRow, passTotals } from "#model/pass/pass";
import { anyToClaim, CELL_BTN_STATE, sortedByState } from "#model/rewards/claim-state";
import { MSG_Activity_Award } from "#msg/activity";
import {
	MSG_buy_tank_upgrade_rewards,
	MSG_get_tank_level_rewards,
	MSG_get_tank_login_rewards,
	MSG_RESULT_PASS,
} from "#msg/pass";
import { afterRefresh, receive } from "#ui/framework/after-refresh";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GO_RECHARGE_TYPE } from "#ui/prompts/args";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { TabFrame } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";

/**
 * The values are tab ids and also the endings of the button names in the layout, such as
 * `btn_hdsjsj1_huodong1`, so they can't be renumbered alone.
 */
const BTN_TYPE = { LEVEL: 1, LOGIN: 2 } as const;
const TABS = Object.values(BTN_TYPE);

const REFUSALS = {
	[MSG_RESULT_PASS.NO_INGOTS]: STRID.YBAOBZ,
	[MSG_RESULT_PASS.VIP_TOO_LOW]: STRID.HYDJBZ,
	[MSG_RESULT_PASS.NOT_BOUGHT]: STRID.YBSJDF,
	[MSG_RESULT_PASS.LEVEL_TOO_LOW]: STRID.DJIBZ,
	[MSG_RESULT_PASS.CLAIMED]: STRID.YJLQ,
	[MSG_RESULT_PASS.TOO_FEW_DAYS]: STRID.LJDLTS,
};

const isKnown = (): boolean => activityData().toldAt > 0;
const isBought = (): boolean => Boolean(activityData().partnerPass);
/**
 * Before a tab is chosen `tab` is null, which gives the level rows.
 */
const rowsOf = (tab: number | null): PassRow[] => (tab === BTN_TYPE.LOGIN ? loginRows() : levelRows());

/** The hero pass: its heap of stones, the offer, and what it pays for levels and for days. */
export class TankUpgradeRewardsLayer extends PlaceScreen {
	/**
	 * The tabs have no pages of their own: both share one list, which onChange fills with the rows
	 * of the new tab.
	 */
	private readonly tabs = new TabFrame(
		TABS.map((id) => ({ id, button: this.button(`btn_hdsjsj1_huodong${id}`), page: () => null })),
	);
	private readonly list = claimList<PassRow>(find(this.ui, "slv_hdsjsj1_liebiao", Panel), (row) => this.describe(row));
	/**
	 * `onActivities` is declared further down and isn't set yet at this point. The arrow function
	 * reads it only when a question is sent, so this order works.
	 */
	private readonly ask = keepAsking(this, () => MSG_Activity_Award.send(this.onActivities));

	constructor() {
		super({ layout: ui_huodong_shenjiangshengji1_json, title: STRID.PASS_TITLE, hasBack: false });
		this.hideChatButton();
		this.write("lb_terms", makeStr(STRID.HYKGM, PASS_VIP));
		this.write("lb_price", PASS_PRICE);
		this.addChild(this.tabs).onChange = () => this.list.present(this.rows());
		this.onButton("btn_hdsjsj1_goumai", () => this.onBuy());
		this.onButton("btn_hdsjsj1_chongzhi", () => SceneManager.getTopLayer().showVipRechargeLayer());
		followRecord(this, this.changeUI);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.changeUI();
		this.tabs.show(BTN_TYPE.LEVEL);
		if (isKnown()) this.ask.whenCaughtUp();
		else this.ask();
	}

	// ---- drawing

	private rows(): PassRow[] {
		return isKnown() ? sortedByState(rowsOf(this.tabs.current)) : [];
	}

	private readonly changeUI = (): void => {
		// A reply or a record change can come after the screen is gone, and then there is nothing
		// left to draw on.
		if (!this.alive) return;
		const { total, claimed } = passTotals();
		// The offer waits for the activities, so a player whose pass isn't known yet isn't asked
		// to buy it. With nothing known and nothing bought, both panels are hidden.
		find(this.ui, "pl_hdsjsj1_goumai", Panel).visible = isKnown() && !isBought();
		find(this.ui, "pl_hdsjsj1_yigoumai", Panel).visible = isBought();
		this.write("lb_hdsjsj1_zi6", makeStr(STRID.HYN, DataManager.roleBaseInfo.vipLevel));
		this.write("alb_hdsjsj1_tuposhi1", total);
		this.write("lb_hdsjsj1_yiling", claimed);
		this.write("lb_hdsjsj1_keling", total - claimed);
		// Both tabs are checked, the hidden one too, so its mark shows that something waits there.
		// Without the pass nothing can be claimed, and no tab is marked.
		for (const tab of TABS) this.tabs.mark(tab, isBought() && anyToClaim(rowsOf(tab)));
		this.list.redraw(this.rows());
	};

	private describe({ id, data: { limit, desc, reward }, state }: PassRow): Claim {
		// Cut to the first entry. The same list serves the row's cell, the text beside it and the
		// display after a claim.
		const rewards = getItemListByStr(reward).slice(0, 1);
		const isLogin = this.tabs.current === BTN_TYPE.LOGIN;
		// Gives both kinds of claim the same ending: take in the reply, redraw, then show the
		// rewards named by the row, not by the reply. `recv` is handed over as a bare function, so
		// it must not depend on `this`.
		const heard =
			<Reply>(recv: (reply: Reply) => void) =>
			(reply: Reply): void => {
				recv(reply);
				this.changeUI();
				receive(rewards);
			};
		// Without the pass each row counts as UNREACHED whatever its own state, and the word for
		// that changes too. The days are capped at the limit: 9 days for a limit of 7 are told as
		// 7 out of 7.
		return {
			title: isLogin ? desc : makeStr(STRID.PASS_LEVEL, makeStr(STRID.NJ, limit)),
			note: isLogin ? makeStr(STRID.JDMNN, Math.min(activityData().partnerPassLogin, int(limit)), limit) : "",
			rewards,
			beside: rewards.map(({ name, num }) => `${name} x${num}`).join(),
			state: isBought() ? state : CELL_BTN_STATE.UNREACHED,
			words: { unreached: isBought() ? STRID.WDC : STRID.WGM },
			claim() {
				// `isLogin` was fixed when the row was described, so the request fits the tab the
				// row was drawn for. Only the level request names a row by its id.
				if (isLogin) MSG_get_tank_login_rewards.send(onReply(heard(MSG_get_tank_login_rewards.recv), REFUSALS));
				else MSG_get_tank_level_rewards.send(id, onReply(heard(MSG_get_tank_level_rewards.recv), REFUSALS));
			},
		};
	}

	// ---- taps and replies

	private onBuy(): void {
		// Ownership comes first, so an owner gets the tip even if his VIP level is below the
		// required one. Too low a level leads to the recharge prompt and sends no request.
		if (isBought()) UI_Tools.showTips(STRID.YGM);
		else if (DataManager.roleBaseInfo.vipLevel >= PASS_VIP) MSG_buy_tank_upgrade_rewards.send(this.onBought);
		else SceneManager.getTopLayer().showTopGoRecharge(GO_RECHARGE_TYPE.SHENJIANG);
	}

	/**
	 * recv has to run before the redraw, because the two panels of the offer go by the record. The
	 * same refusal texts serve the purchase and the claims.
	 */
	private readonly onBought = onReply<"3053">(() => {
		MSG_buy_tank_upgrade_rewards.recv();
		this.changeUI();
		afterRefresh(String(ROLE_FLAG.ROLE));
	}, REFUSALS);

	private readonly onActivities = onReply<"3001">((reply) => {
		MSG_Activity_Award.recv(reply);
		this.changeUI();
	});
}
