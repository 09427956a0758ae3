import { GAME_CHANNEL } from "#cfg/channels";
import { ITEM_TYPE } from "#cfg/item-type";
import type { response3101, response3104 } from "#cfg/messages.gen";
import { ui_chongzhi1_json } from "#cfg/res";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { HOST_CLASS } from "#host/host";
import { Button, director, find, Panel, pt, Text, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { MSG_ID_GET_PAY_SWITCH, Msg_get_pay_switch } from "#msg/login";
import type { PayInfo } from "#msg/payment";
import {
	afterPaying,
	MSG_AWARD_YUEKA,
	MSG_Award_YueKa,
	MSG_CHONGZHI,
	MSG_ChongZhi,
	MSG_get_buy_info,
	MSG_ID_GET_BUY_INFO,
	MSG_IOS_RECHARGE,
	MSG_IOS_Recharge,
	MSG_RESULT_CHONGZHI,
} from "#msg/recharge";
import { isMsg, MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { afterRefresh, receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { pay, payAsSwitched, payInfoOf } from "./purchase";
import { reportMonthCard, reportPayer, reportTier, reportUnits } from "./recharge-report";
import { UI_ChongZhiView } from "./tier-cell";
import { type Order, recharge, settleRecharge } from "./unanswered";
import { fitIntoWindow, VipProgress } from "./vip-progress";

const TIERS = 7;
const REFUSALS: Record<number, string> = {
	[MSG_RESULT_CHONGZHI.ERROR]: STRID.CZSB,
	[MSG_RESULT_CHONGZHI.WRONGMONEY]: STRID.CZJEBF,
	[MSG_RESULT_CHONGZHI.NOTOPEN]: STRID.CZGNWK,
};

/** Analytics take so many events at a time, this often. */
const BATCH = 100;
const BATCH_EVERY = 0.1;

/** A month card: `type` says which one, 1 the small and 2 the big, to the server. */
interface MonthCard {
	type: 1 | 2;
	product: ConfigRow<"pay">;
	panel: Widget;
	/** A second tap counts from this moment on. */
	readyAt: number;
}

/**
 * Sells ingots and month cards. On the game's own channel the server credits them at once; elsewhere the channel takes
 * the money, and what was bought arrives with a later refresh of the player. There is one for the whole run.
 */
export class VipRechargeLayer extends TopBaseLayer {
	static readonly RECHARGE_TYPE = 1;
	static readonly MONTH_CARD_TYPE = 2;
	/** A purchase through the channel may be about to arrive. */
	static IS_BUYING = false;

	private readonly ui = this.addChild(UI_Tools.getUI(ui_chongzhi1_json));
	private readonly progress = new VipProgress(this.ui);
	private readonly goods = find(this.ui, "panel_goods", Panel);
	private readonly cards = [this.card(1, 8, "panel_card_small"), this.card(2, 9, "panel_card_big")];
	private readonly cellList = Array.from({ length: TIERS }, (_, i) => this.cell(i));
	/** Runs when a recharge has arrived. */
	private callback: (() => void) | null = null;
	/** The latest purchase through the channel, as the host reads it. */
	infoStr = "";
	/** It waits to hear how it is to be paid. */
	private undecided: PayInfo | null = null;
	/** Events of the analytics that are still to be sent, and the city they name. */
	private sendLength = 0;
	private sendName = "";
	private readonly ask = keepAsking(this, () => MSG_get_buy_info.send(this.OnMsg));

	constructor() {
		super();
		const close = find(this.ui, "btn_close", Button);
		const privileges = find(this.ui, "btn_privileges", Button);
		for (const button of [close, privileges]) button.zoom = 0.1;
		UI_Tools.onClick(close, () => SceneManager.getTopLayer().removeVipRechargeLayer());
		UI_Tools.onClick(privileges, () => {
			SceneManager.getTopLayer().removeVipRechargeLayer();
			SceneManager.getTopLayer().showVipLayer();
		});
		followRecord(this, () => this.initVipLevelExp());
	}

	private card(type: 1 | 2, row: number, name: string): MonthCard {
		const product = DataManager.getBaseChongZhiInfoById(row) as ConfigRow<"pay">;
		const card: MonthCard = { type, product, panel: find(this.ui, name, Panel), readyAt: 0 };
		UI_Tools.onClick(find(card.panel, "btn_card", Button), () => this.onCard(card));
		return card;
	}

	/** The month cards take the first two places of three columns. */
	private cell(index: number): UI_ChongZhiView {
		const place = index + 2;
		const cell = this.goods.addChild(new UI_ChongZhiView(this));
		cell.position = pt(20 + 200 * (place % 3), 480 - 250 * Math.floor(place / 3));
		return cell;
	}

	open(callback: (() => void) | null = null): void {
		this.callback = callback;
	}

	protected override onEnter(): void {
		// It outlives a change of the window's shape.
		this.coverWindow();
		fitIntoWindow(this.ui);
		NetManager.Register(this);
		this.initVipLevelExp();
		this.ask();
		if (this.sendLength > 0) this.schedule(this.sendUnits, BATCH_EVERY);
	}
	protected override onExit(): void {
		NetManager.UnRegister(this);
		this.undecided = null;
	}

	// ---- what it shows

	initVipLevelExp(): void {
		this.progress.show();
		for (const card of this.cards) this.drawCard(card);
		this.updateCellInfo();
	}

	updateCellInfo(): void {
		this.cellList.forEach((cell, i) => {
			const tier = VipChongZhiManager.readVipChongZhiList(i);
			cell.visible = tier !== undefined;
			if (tier) cell.initData(tier);
		});
	}

	private drawCard({ type, product: { xianshi, yueka, zhanshi }, panel }: MonthCard): void {
		const open = DataManager.getChannelType();
		find(panel, "lb_title", Text).text = makeStr(open ? STRID.YYK : STRID.YYY, xianshi);
		find(panel, "lb_caption", Text).text = STRID.MRHD;
		find(panel, "lb_amount", Text).text = makeStr(STRID.NYB, open ? yueka : zhanshi);
		const state = stateOf(type);
		find(panel, "panel_buy", Panel).visible = state === "none";
		find(panel, "panel_claim", Panel).visible = state === "ready";
		find(panel, "panel_claimed", Panel).visible = state === "claimed";
	}

	// ---- taps

	private onCard(card: MonthCard): void {
		if (director.now < card.readyAt) {
			if (card.type === 2) UI_Tools.showTips(STRID.CZGYPF);
			return;
		}
		card.readyAt = director.now + 1;
		const state = stateOf(card.type);
		if (state === "none" || !DataManager.getChannelType())
			return this.buy(VipRechargeLayer.MONTH_CARD_TYPE, card.product.RMB);
		if (state === "claimed") return UI_Tools.showTips(STRID.YLQ);
		MSG_Award_YueKa.clientInfo = { type: card.type };
		MSG_Award_YueKa.send(this.OnMsg);
	}

	/** `kind`: `RECHARGE_TYPE` or `MONTH_CARD_TYPE`. */
	buy(kind: number, price: RowId): void {
		if (DataManager.channel === GAME_CHANNEL.ZEPH) recharge({ money: price, type: kind }, this.OnMsg);
		else this.sdkPay(kind, price);
	}

	// ---- paying through the channel

	sdkPay(kind: number, price: RowId): void {
		const info = payInfoOf(kind, price);
		if (!info) return;
		this.infoStr = JSON.stringify(info);
		VipRechargeLayer.IS_BUYING = true;
		this.undecided = pay(info) ? info : null;
	}

	/** How to pay, from the parameter service. Nobody hears of it after the pop-up was closed, and nothing is paid. */
	onmessage(reply: Net_Client): void {
		const info = this.undecided;
		if (!info || !isMsg(reply.getMsgID(), MSG_ID_GET_PAY_SWITCH)) return;
		this.undecided = null;
		if (int(reply.getMsgState()) !== MSG_STATE_OK) return UI_Tools.showTips(STRID.CJDTSB);
		Msg_get_pay_switch.recv(reply);
		payAsSwitched(info);
	}

	// ---- replies

	readonly OnMsg: ReplyCallback<"3009" | "3101" | "3102" | "3104"> = (reply, stateCode, msgId) => {
		const isOk = stateCode === MSG_STATE_OK;
		if (isMsg(msgId, MSG_AWARD_YUEKA)) this.onClaimed(stateCode);
		if (isMsg(msgId, MSG_IOS_RECHARGE)) this.onReceipt(stateCode);
		if (isMsg(msgId, MSG_CHONGZHI)) {
			if (isOk) this.onRecharged((reply ?? {}) as response3101);
			else if (REFUSALS[stateCode]) UI_Tools.showTips(REFUSALS[stateCode]);
		}
		if (isMsg(msgId, MSG_ID_GET_BUY_INFO) && isOk) {
			MSG_get_buy_info.recv((reply ?? {}) as response3104);
			this.initVipLevelExp();
		}
	};

	private onClaimed(stateCode: number): void {
		if (stateCode === MSG_STATE_OK) {
			const card = this.cards.find(({ type }) => type === MSG_Award_YueKa.clientInfo.type);
			UI_Tools.showTips(STRID.LQCG);
			receive(`${ITEM_TYPE.YUANBAO},0,${card?.product.yueka}`);
		} else if (stateCode === 0) UI_Tools.showTips(STRID.LQSB);
	}

	private onReceipt(stateCode: number): void {
		if (stateCode === MSG_STATE_OK) NET.inManner(afterPaying, () => afterRefresh([ITEM_TYPE.ITEM]));
		if (stateCode === MSG_RESULT_CHONGZHI.UNCHECKED) return;
		ports.callHost(HOST_CLASS.TOOLS, "payCompleteCallback", String(MSG_IOS_Recharge.clientInfo.transactionId));
	}

	private onRecharged(reply: response3101): void {
		MSG_ChongZhi.recv(reply);
		this.tellCredited(MSG_ChongZhi.clientInfo);
		const { callback } = this;
		NET.inManner(afterPaying, () => afterRefresh([ITEM_TYPE.ITEM], () => this.arrived(callback)));
	}

	/** The record has caught up, and tells of a recharge that nobody has answered. */
	settle(): void {
		const credited = (order: Order): void => {
			this.tellCredited(order);
			this.arrived(this.callback);
		};
		settleRecharge(credited, () => UI_Tools.showTips(STRID.CZSB));
	}

	private tellCredited({ money, type }: Order): void {
		UI_Tools.showTips(type === VipRechargeLayer.RECHARGE_TYPE ? STRID.CZCG : STRID.GMYKCG);
		this.sendUMeng(money, type);
	}
	private arrived(callback: (() => void) | null): void {
		callback?.();
		VipChongZhiManager.updateAfterRecharge();
	}

	// ---- analytics

	sendUMeng(money: RowId, kind: number): void {
		const price = int(money);
		if (kind === VipRechargeLayer.RECHARGE_TYPE) reportTier(price);
		else reportMonthCard(price === int(this.cards[1]?.product.RMB));
		const city = DataManager.roleBaseInfo.eventCityList.at(-1)?.baseInfo.cityname;
		if (!city) return;
		reportPayer(city);
		this.sendLength = price;
		this.sendName = city;
		this.schedule(this.sendUnits, BATCH_EVERY);
	}

	/** One event for each unit of the price, a few at a time, so that no frame gets long. */
	private readonly sendUnits = (): void => {
		const count = Math.min(this.sendLength, BATCH);
		reportUnits(this.sendName, count);
		this.sendLength -= count;
		if (this.sendLength === 0) this.unschedule(this.sendUnits);
	};
}

/** Of a month card's text the third field says whether today's ingots were claimed. */
function stateOf(type: 1 | 2): "none" | "ready" | "claimed" {
	const { monthopenstr1, monthopenstr2 } = DataManager.roleBaseInfo;
	const today = (type === 1 ? monthopenstr1 : monthopenstr2).split(":")[2];
	if (today === undefined) return "none";
	return int(today) === 0 ? "ready" : "claimed";
}
