/*
 * Runs a prize ring on which a die throw moves an arrow, and which can be refreshed by hand or by
 * a countdown. Throws and refreshes both pass through request(), which lets one run at a time.
 * Each good answer carries the table's new state to updateMap(), which redraws the ring, the
 * counts and the prices and restarts the countdown. When time is up, the refresh waits until no
 * request is open and the suspense is off.
 */
import type { kxLuckDrawInfo, response4202, response4203 } from "#cfg/messages.gen";
import { DIR_NEWUIANIM, ui_choujiang_zhong_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { clamp, curves, ease, find, Panel, Picture, rotateBy, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getTypeListByItemList } from "#model/items";
import { PRICE } from "#model/smelt/prize-ring";
import { MSG_smelt_dice, MSG_smelt_dice_refresh, MSG_smelt_dice_state } from "#msg/smelt";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Suspense } from "#ui/widgets/suspense";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { TickingLabel } from "#utils/ticking-label";
import { PrizeRingView } from "./prize-ring-view";
import { onBoardReply } from "./replies";
import { SmelterScreen } from "./smelter-screen";

/** Seconds from the countdown's end to its refresh, which is free only once the server's time is up too. */
const GRACE = 1;
const SPIN = 0.3;

interface Request<Id extends MsgId> {
	send(callback: ReplyCallback<Id>, errCallback: ErrorCallback): void;
}

/** The smelter's table of prizes. The server says what a throw or a refresh costs, and refuses when that is lacking. */
export class DiceLayer extends SmelterScreen {
	private readonly ring = new PrizeRingView(find(this.ui, "panel_ring", Panel));
	private readonly countdown = new TickingLabel(find(this.ui, "lb_choujiangx_daojishi", Text), (time) =>
		makeStr(STRID.CZDJS, time),
	);
	private readonly ask = keepAsking(this, () => {
		// The server may deal with this answer, and a refresh behind it would cost.
		this.stopCountdown();
		MSG_smelt_dice_state.send(onBoardReply(({ info }) => this.updateMap(info)));
	});
	private readonly suspense = this.addChild(new Suspense());
	/**
	 * True from sending a throw or refresh until its answer or failure. The state request made by
	 * ask() does not set it.
	 */
	private isAsking = false;

	constructor() {
		super(ui_choujiang_zhong_json, STRID.RONGLIANCJ);
		this.onButton("btn_choujiangs_touxiang", () => SceneManager.getTopLayer().showDiceTaskListLayer());
		this.onButton("btn_choujiangz_touzhi", () =>
			this.request<"4202">(MSG_smelt_dice, (reply) => this.BeginDice(reply)),
		);
		this.onButton("btn_choujiangx_shuaxin", () => this.refresh());
		// The smelting value is redrawn whenever the player's record changes, so the handlers of
		// throws and refreshes need not write it.
		followRecord(this, () => this.showValue());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.showValue();
		this.ask();
	}

	// ---- drawing

	private showValue(): void {
		this.write("lb_choujiangz_yongyou_1", DataManager.roleBaseInfo.smeltingValue);
	}

	private updateMap(info: kxLuckDrawInfo | undefined): void {
		if (!info) return;
		// Missing counts are taken as 0, which shows the prices in place of the words about free
		// ones.
		const { rollRemainCount: throws = 0, refreshRemainCount: refreshes = 0, dicePosition = 0 } = info;
		this.ring.showPrizes(info.mapList);
		this.ring.SetArrowPos(dicePosition);
		this.write("lb_choujiangz_symfcs1", throws);
		Parts.caption(this.ui, "btn_choujiangx_shuaxin", refreshes > 0 ? makeStr(STRID.MFSX, refreshes) : STRID.SX);
		this.showPrice("throw", throws === 0);
		this.showPrice("refresh", refreshes === 0);
		// The former countdown must end before a new one starts, and must also end when no reset
		// time is given; otherwise it would refresh a table it does not belong to.
		this.stopCountdown();
		if (!info.resetCountTime) return;
		// The reset time is in seconds: "90" counts down 90000 milliseconds, and the refresh is
		// tried GRACE later, at 91 seconds.
		this.countdown.countDown(int(info.resetCountTime) * 1000, () => this.scheduleOnce(this.onTimeUp, GRACE));
	}

	/** It takes the place of the words about the free ones. */
	private showPrice(deed: keyof typeof PRICE, isDue: boolean): void {
		find(this.ui, `free_${deed}`, Widget).visible = !isDue;
		find(this.ui, `paid_${deed}`, Widget).visible = isDue;
		this.write(`lb_${deed}`, PRICE[deed]);
	}

	private showPoints(points: number): void {
		const die = find(this.ui, "img_die", Picture);
		this.write("lb_choujiangz_shaizishu", points);
		// Only the picture is limited to the faces 1 to 6; the label keeps the server's number.
		// Points of 0 write 0 but show face 1.
		die.file = `${DIR_NEWUIANIM}shaizi/${clamp(points, 1, 6)}.png`;
		// A full turn ends at the angle where it began, so repeated throws leave the die upright.
		die.run(ease(curves.sineOut, rotateBy(SPIN, 360)));
	}

	// ---- the countdown

	private stopCountdown(): void {
		this.countdown.stop();
		// Once the countdown has run out, only this scheduled call is left, so stopping the label
		// alone would not prevent the refresh.
		this.unschedule(this.onTimeUp);
	}

	private readonly onTimeUp = (): void => {
		// request() would silently drop a refresh made now, so the attempt is put off by another
		// GRACE until the table is free.
		if (this.isAsking || this.suspense.isOn) this.scheduleOnce(this.onTimeUp, GRACE);
		else this.refresh();
	};

	// ---- throwing and refreshing

	/** One at a time, and none while the arrow walks. */
	private request<Id extends MsgId>(message: Request<Id>, go: Parameters<typeof onBoardReply<Id>>[0]): void {
		// A tap that comes too early is dropped, not queued.
		if (this.isAsking || this.suspense.isOn) return;
		const ended = (): void => {
			this.isAsking = false;
		};
		this.isAsking = true;
		message.send((...answer) => {
			// The flag is cleared before the answer is looked at, so a refusal frees the table
			// just as a grant does. A failed request clears it through the same function.
			ended();
			onBoardReply<Id>(go)(...answer);
		}, ended);
	}

	private BeginDice(reply: Partial<response4202>): void {
		const { diceBeginPosition = 0, diceEndPosition = 0, diceRandomValue = 0 } = reply;
		// Only the first item of the reward is told. An empty list stays empty, and the check
		// below then shows nothing.
		const prize = getItemListByStr(reply.prize?.rewardStr).slice(0, 1);
		afterRefresh(getTypeListByItemList(prize));
		// The reward is held back while the arrow walks: the function that hold() returns is
		// handed to the ring along with the path.
		const tell = this.suspense.hold(() => prize.length > 0 && UI_Tools.showReward(prize));
		if (!this.running) return;
		// Must come before the walk, because updateMap() sets the arrow to the position in the
		// reply, while the walk is given its own start and end.
		this.updateMap(reply.info);
		this.showPoints(diceRandomValue);
		this.ring.walk(diceBeginPosition, diceEndPosition, diceRandomValue, tell);
	}

	private refresh(): void {
		this.request<"4203">(MSG_smelt_dice_refresh, ({ info }: Partial<response4203>) => {
			// Runs even when the screen has closed in the meantime. Only the message and the
			// drawing below need it alive.
			afterRefresh([]);
			if (!this.alive) return;
			UI_Tools.showTips(STRID.SXCG);
			this.updateMap(info);
		});
	}
}
