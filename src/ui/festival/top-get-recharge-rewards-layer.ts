/*
 * Shows the rewards of one recharge tier and offers either the way to recharge or the claim. open
 * decides which from the tier's counts. A claim closes the pop-up, notes the multiplied rewards in
 * festivalArgs and sends the request with the opener's callback, so nothing here waits for the
 * reply.
 */
import { ui_huodong_shuangshier6_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel } from "#kit";
import type { TwelveTier } from "#model/festival/double-twelve";
import { getItemListByStr, getItemsOf, getThingsByStr } from "#model/items";
import { MSG_twelveActivity_reward, TWELVE_CLAIM } from "#msg/festival";
import type { ReplyCallback } from "#net/net";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RewardFan } from "#ui/widgets/reward-fan";
import { Parts } from "#utils/parts";
import { festivalArgs } from "./args";

/** One recharge tier of double twelve. It closes as soon as the claim is out; the festival's screen hears the reply. */
export class TopGetRechargeRewardsLayer extends PopUpWindow {
	private readonly rewards = find(this.ui, "img_hdsse6_jiangli", Panel).addChild(new RewardFan());

	constructor() {
		super(ui_huodong_shuangshier6_json, ["btn_hdsse6_guanbi", "btn_hdsse6_quxiao"]);
		this.closeWhenCaughtUp();
	}

	open(tier: TwelveTier, callback: ReplyCallback<"3052">): void {
		// With a limit of 2, having taken 2 is done; 1 taken and none open is ahead; 1 taken and 1
		// open can be claimed.
		const isDone = tier.haveGetNum >= int(tier.paylimit);
		const isAhead = !isDone && tier.canGetNum === 0;
		this.rewards.show(getItemListByStr(tier.payreward));
		this.onButton("btn_hdsse6_chongzhi", () => this.toRecharge()).visible = isAhead;
		// Just one of the two buttons shows. A finished tier keeps this one, disabled and with
		// another caption.
		this.onButton("btn_hdsse6_lingqu", () => this.onReward(tier, callback)).visible = !isAhead;
		const caption = isDone ? STRID.YWC : makeStr(STRID.LQC, tier.canGetNum);
		UI_Tools.setBtnEnabled(Parts.caption(this.ui, "btn_hdsse6_lingqu", caption), !isDone);
	}

	/** One request takes every claim that is open. */
	private onReward({ paynum, payreward, canGetNum }: TwelveTier, callback: ReplyCallback<"3052">): void {
		this.remove();
		// Each thing is copied with its number multiplied: 3 open claims of 10 give 30.
		const things = getThingsByStr(payreward).map((thing) => ({ ...thing, num: thing.num * canGetNum }));
		// Must be set before sending, so that the rewards are there when the reply comes.
		festivalArgs.rewardArr = getItemsOf(...things);
		MSG_twelveActivity_reward.send(TWELVE_CLAIM.RECHARGE, paynum, callback);
	}

	private toRecharge(): void {
		this.remove();
		SceneManager.getTopLayer().showVipRechargeLayer();
	}
}
