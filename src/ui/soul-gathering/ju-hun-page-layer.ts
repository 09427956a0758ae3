/*
 * Runs the draw page, from the price on the button to the pop-up with the prizes. `termsOf` works
 * out price, draws left and refusal in one place, so what the page displays and what a tap allows
 * follow the same rules. A tap goes through `onJuHun` to the server, and `onDrawn` stores the
 * reply, refreshes the record and starts the show in parallel. While `suspense` is on, no second
 * draw starts and the refresh leaves the altar alone, so the old heroes stay until the light has
 * reached the button.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response5002 } from "#cfg/messages.gen";
import { DIR_ICON, ui_huodong_juhun2_1_json, ui_huodong_juhun2_4_json } from "#cfg/res";
import { entries } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	Button,
	CheckBox,
	call,
	delay,
	find,
	layOut,
	listen,
	Node,
	Panel,
	Picture,
	removeSelf,
	rgb,
	sequence,
	Text,
	Widget,
} from "#kit";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemByStr, getItemListByStr, getItemsOf, getTypeListByItemList } from "#model/items";
import { serverNow } from "#model/session";
import { SOUL_DISCOUNT_CHANGED, type SoulInfo } from "#model/soul-gathering/record";
import {
	FULL_PRICE,
	LOWEST_QUALITY,
	SOUL_CHARM,
	SOUL_QUALITY,
	SOUL_STONE,
	SoulDraws,
} from "#model/soul-gathering/soul-draws";
import { MSG_juHunActivity_info, MSG_juHunActivity_juHun, MSG_RESULT_JUHUNACTIVITY } from "#msg/soul-gathering";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { EventPage } from "#ui/widgets/event-screen";
import { Suspense } from "#ui/widgets/suspense";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { Altar, FLIGHT, GLOW, soulEffect } from "./altar";
import { LastDraws } from "./last-draws";

const AFFORDABLE = rgb(255, 227, 16);
const WARNING = rgb(255, 40, 16);
const NEEDLESS = rgb(214, 140, 240);
/** The pictures of the token, by the price in per cent. */
const TOKENS: Record<number, number> = { 80: 3, 90: 2 };
/** Seconds from the flash on the button to the prizes. */
const FLASH = 0.3;

const { ERROR, NOTOPEN, DIAMONDNOTENOUGH, NOTIMES, LACKITEM } = MSG_RESULT_JUHUNACTIVITY;
const REFUSALS = {
	[ERROR]: STRID.JHSB,
	[NOTOPEN]: STRID.HDWKQT,
	[DIAMONDNOTENOUGH]: STRID.YBAOBT,
	[NOTIMES]: STRID.JUHUNCSBZ,
	[LACKITEM]: STRID.JHQBZ,
};

/**
 * Before the first info has arrived, the orb counts as the lowest quality.
 */
const quality = (): number => MSG_juHunActivity_info.serverInfo?.soulquality ?? LOWEST_QUALITY;

/** What the next draw costs at this moment, and the text that refuses it. */
function termsOf(info: SoulInfo) {
	// The limits on draws and on ingots hold for a price in ingots alone; a draw paid with stones
	// is refused by neither. At a price of 50 with 40 ingots held, `isTooDear` is true. When both
	// limits fail, the text about the draws wins, and `refusal` is false when nothing stands in
	// the way.
	const { ingot, vipLevel } = DataManager.roleBaseInfo;
	const step = SoulDraws.stepOf(info.soulquality);
	const price = step && SoulDraws.priceOf(step, heldItems(SOUL_STONE), SoulDraws.discountAt(info, serverNow()));
	const left = SoulDraws.drawsLeft(vipLevel, info.soulcount);
	const isBought = price?.type === ITEM_TYPE.YUANBAO;
	const isTooDear = isBought && ingot < price.num;
	const refusal = (isBought && left < 1 && STRID.JUHUNCSBZ) || (isTooDear && STRID.YBAOBT);
	return { price, points: step?.getpoint ?? "", left, isTooDear, refusal };
}

/**
 * The little that the page needs of its screen: the counters after a draw, and the red dot once
 * the record is fresh.
 */
interface Host {
	updateItemNum(): void;
	showRedDot(): void;
}

/** The draw page: one draw at a time from the four pools of the orb's quality. */
export class JuHunPageLayer extends Widget implements EventPage {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong_juhun2_1_json));
	private readonly corners = this.addChild(UI_Tools.getUI(ui_huodong_juhun2_4_json), 1);
	private readonly stage = find(this.ui, "pl_hdjh21_gongneng1", Panel);
	private readonly altar = new Altar(this.stage);
	private readonly button = find(this.ui, "btn_hdjh21gn2_juhun", Button);
	private readonly charmBox = find(this.ui, "cb_hdjh21gn3_juhunquan", CheckBox);
	private readonly countdown = new TickingLabel(find(this.ui, "lb_hdjh21gn1_shijian", Text));
	private readonly effects = this.addChild(new Node(), 2);
	private readonly suspense = this.addChild(new Suspense());
	/**
	 * Made in `fit`, because it takes the page's size. Until the first `draw` it is undefined,
	 * hence the `?.` at its uses.
	 */
	private lastDraws: LastDraws | undefined;

	constructor(private readonly host: Host) {
		super();
		Parts.write(this.ui, "lb_hdjh21gn3_shuoming2", STRID.YYM);
		Parts.onButton(this.ui, this.button.name, () => this.onJuHun());
		Parts.onButton(this.corners, "btn_hdjh21gn1_zhekou", () => this.onDiscount());
		Parts.onButton(this.corners, "btn_hdjh231_liebiao", () => this.showLastDraws(!this.lastDraws?.isOpen, true));
		this.charmBox.onChange((isTicked) => this.selectedJuHunQuanEvent(isTicked));
		listen(this, SOUL_DISCOUNT_CHANGED, () => this.updateDiscount());
	}

	/** The altar shrinks where the page is low; its painting keeps the page's width. */
	private fit(): void {
		// The layout gets its size first, as the scene's height is read from the result. A scene
		// of 600 for a stage of 800 gives a scale of 0.75; a higher scene than the stage is capped
		// at 1.
		this.ui.size = this.size;
		layOut(this.ui);
		this.corners.y = this.height - this.corners.height;
		const scale = Math.min(1, find(this.ui, "panel_scene", Panel).height / this.stage.height);
		this.altar.shrinkTo(scale);
		find(this.ui, "img_jitan", Picture).scaleY = scale;
		this.lastDraws = find(this.ui, "panel_last", Panel).addChild(new LastDraws(this.size));
	}

	/**
	 * Glows and flashes remove themselves at the end of their actions; those still on their way
	 * are dropped here.
	 */
	protected override onExit(): void {
		this.effects.removeChildren();
	}

	// ---- drawing

	draw(keepsPlace: boolean): void {
		// Fitting happens once, at the first draw, since the page has no size yet in its
		// constructor.
		if (!this.lastDraws) this.fit();
		if (!keepsPlace) this.showLastDraws(false, false);
		this.updateInfo(false);
	}

	get isBusy(): boolean {
		return this.suspense.isOn;
	}

	private updateInfo(arrives: boolean): void {
		// The altar comes last: `updateSoulItem` may untick the charm box, and the quality shown
		// depends on that tick.
		this.updateDiscount();
		this.updateSoulItem();
		this.altar.show(SoulDraws.qualityWith(quality(), this.charmBox.selected), arrives);
	}

	private updateDiscount(): void {
		const info = MSG_juHunActivity_info.serverInfo;
		if (!info) return;
		const discount = SoulDraws.discountAt(info, serverNow());
		// A discount of 80 takes picture 3 and one of 90 picture 2; every other value falls back
		// to picture 1.
		const token = `${DIR_ICON}icon_juhun_zhekou${TOKENS[discount] ?? 1}.png`;
		find(this.corners, "img_hdjh21gn1_zhekouling", Picture).file = token;
		find(this.ui, "img_hdjh21gn1_zhekoudi", Panel).visible = discount < FULL_PRICE;
		Parts.write(this.ui, "lb_hdjh21gn1_tishi", makeStr(STRID.XSZSYS, UI_Tools.getPercentOff(discount / 10)));
		this.updateCost(info);
		// At full price nothing is left to count, and a countdown from an earlier discount must
		// not go on.
		if (discount >= FULL_PRICE) return this.countdown.stop();
		// When the time is up, the stored info itself is set to full price and drawn again. That
		// second pass ends at the line above, so no new countdown starts.
		this.countdown.countDown((info.discounttime ?? 0) - serverNow(), () => {
			info.discount = FULL_PRICE;
			this.updateDiscount();
		});
	}

	private updateCost(info: SoulInfo): void {
		const { price, points, left, isTooDear } = termsOf(info);
		Parts.write(this.ui, "lb_hdjh21gn2_cishu", makeStr(STRID.DQHYNJKJHNC, DataManager.roleBaseInfo.vipLevel, left));
		// Without a step for this quality there is no price, and the picture, cost and points keep
		// what they showed before.
		if (!price) return;
		find(this.ui, "img_cost", Picture).file = getItemsOf(price)[0]?.img ?? "";
		Parts.write(this.ui, "lb_hdjh21gn2_huafei", price.num).color = isTooDear ? WARNING : AFFORDABLE;
		Parts.write(this.ui, "lb_hdjh21gn2_jifen2", points);
	}

	/** The tick is a standing choice: from orange on it spends nothing. */
	private get isUseItem(): boolean {
		return this.charmBox.selected && quality() < SOUL_QUALITY;
	}

	private updateSoulItem(): void {
		// After the last charm is gone the tick is dropped. This has to precede the note below,
		// which reads the box through `isUseItem`.
		if (heldItems(SOUL_CHARM) < 1) this.charmBox.selected = false;
		Parts.write(this.ui, "lb_hdjh21gn3_shuoming3", `x${heldItems(SOUL_CHARM)}`);
		// A ticked box warns that a charm will be spent, or says in the other colour that the orb
		// needs none. Without a tick the note is empty.
		const [note, color] = this.isUseItem ? [STRID.WJBCJX, WARNING] : [STRID.WJBCJB, NEEDLESS];
		Parts.write(this.ui, "lb_hdjh21gn3_shuoming5", this.charmBox.selected ? note : "").color = color;
	}

	private showLastDraws(isOpen: boolean, moves: boolean): void {
		this.lastDraws?.moveRewardsPanel(isOpen, moves);
		find(this.corners, "img_hdjh231_zhishi", Picture).rotation = isOpen ? 90 : -90;
		// The discount button makes way for the open list and returns when it folds.
		find(this.corners, "btn_hdjh21gn1_zhekou", Button).visible = !isOpen;
	}

	// ---- taps

	private selectedJuHunQuanEvent(isTicked: boolean): void {
		// For a refused tick the box is still ticked here; `updateInfo` clears it by way of
		// `updateSoulItem`. The orb then does not play its arrival, since its quality has not
		// changed.
		const isRefused = isTicked && heldItems(SOUL_CHARM) < 1;
		if (isRefused) UI_Tools.showTips(STRID.JHQBZ);
		this.updateInfo(!isRefused);
	}

	private onDiscount(): void {
		if (MSG_juHunActivity_info.serverInfo) SceneManager.getTopLayer().showTopUseJuHunLingLayer();
		else UI_Tools.showTips(STRID.HDWKQT);
	}

	private onJuHun(): void {
		// A tap during the show is ignored without a tip. After that the first refusal is told and
		// nothing is sent; a missing info counts as one.
		if (this.suspense.isOn) return;
		const info = MSG_juHunActivity_info.serverInfo;
		const refusal = info ? termsOf(info).refusal : STRID.HDWKQT;
		if (refusal) return UI_Tools.showTips(refusal);
		const heard = onReply<"5002">((reply) => this.onDrawn(reply), REFUSALS);
		// The charm is sent as 1 or 0. It follows `isUseItem`, not the bare tick, so none is
		// offered when the orb does not need it.
		MSG_juHunActivity_juHun.send(Number(this.isUseItem), heard);
	}

	// ---- a draw

	private onDrawn(reply: response5002): void {
		const rewardsArr = getItemListByStr(reply.rewardstr);
		MSG_juHunActivity_juHun.recv(reply);
		this.host.updateItemNum();
		this.lastDraws?.note({ time: reply.rewardtime ?? "", costInfo: getItemByStr(reply.rewardcost), rewardsArr });
		// Items are refreshed whatever was won, because the stones and charms that a draw may use
		// are items as well.
		afterRefresh([...getTypeListByItemList(rewardsArr), ITEM_TYPE.ITEM], () => {
			if (!this.alive) return;
			this.host.showRedDot();
			// The pools that have paid stay while their light is on its way.
			if (!this.suspense.isOn) return this.updateInfo(false);
			// The show is still running, so just the prices and the charm are brought up to date;
			// `arrival` draws the altar.
			this.updateDiscount();
			this.updateSoulItem();
		});
		// The glows start from the heroes as they are now. After `arrival` the heroes may belong
		// to another quality, and the paid types would no longer match them.
		this.altar.payOut(entries(reply.rewardtype), this.button, this.effects);
		const arrival = call(() => {
			this.flash();
			this.updateInfo(true);
		});
		// The light arrives after 0.4 + 0.3 = 0.7 seconds, the flash takes another 0.3, and the
		// prizes open after 1 second in all.
		this.suspense.keep(sequence(delay(GLOW + FLIGHT), arrival, delay(FLASH)), () =>
			SceneManager.getTopLayer().showTopJuHunGetRewardsLayer(rewardsArr),
		);
	}

	private flash(): void {
		// Placed in `effects` rather than on the button, so leaving the page clears it together
		// with the glows.
		const flash = this.effects.addChild(soulEffect());
		flash.position = Parts.middleOf(this.button, this.effects);
		flash.play("juhunanniu");
		flash.run(sequence(delay(FLASH), removeSelf()));
	}
}
