/*
 * Shows the week's coupon figures and lets the player claim last week's. All display goes through
 * updateInfo(), which reads VipShopManager afresh each time; open() calls it, and so does every
 * outcome of a claim. The claim itself sends one request, lets the message handle the reply, and
 * then shows the reward.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huiyuanshangdian2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, curves, ease, find, forever, layOut, moveBy, Panel, sequence, Text, Widget } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import { DataManager } from "#model/data-manager";
import { getItemsOf } from "#model/items";
import { VipShopManager } from "#model/shops/vip-shop-manager";
import { MSG_VipShop_getCoupon } from "#msg/shops";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onReply } from "#utils/replies";
import { REFUSALS } from "./vip-shop-refusals";

const coupons = (count: number): string => makeStr(STRID.NDIANQUAN, count);
const sway = (by: number) => ease(curves.sineInOut, moveBy(1.6, 0, by));

/** What this week earns, and last week's coupons to be claimed. */
export class VipShopGetCouponLayer extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huiyuanshangdian2_json));
	private readonly claim = UI_Tools.onClick(find(this.ui, "btn_claim", Button), () => this.onGet());
	private readonly light = find(this.ui, "panel_light", Panel).addChild(UI_Tools.createNewUIAnimation("huiyuan_guang"));

	constructor() {
		super();
		this.light.play(0);
		// The two moves cancel out, +8 and then -8, so the panel is back at its start after each
		// round of 3.2 seconds and does not drift.
		find(this.ui, "panel_coupon", Panel).run(forever(sequence(sway(8), sway(-8))));
	}

	open(): void {
		// The layer must have its final size before open(), because the layout is stretched to it
		// and arranged only here.
		this.ui.size = this.size;
		layOut(this.ui);
		this.updateInfo();
	}

	private readonly updateInfo = (): void => {
		if (!this.alive) return;
		// Without a record of last week the count is 0 and nothing is claimed: the claim button is
		// visible but disabled, and the light is off.
		const { count, isClaimed } = VipShopManager.getLastWeek() ?? { count: 0, isClaimed: false };
		const waits = count !== 0 && !isClaimed;
		this.claim.visible = !isClaimed;
		this.light.visible = waits;
		UI_Tools.setBtnEnabled(this.claim, waits);
		find(this.ui, "img_claimed", Panel).visible = isClaimed;

		// The claim button and light above are set even without the week's info. The texts below
		// need it and keep their content until it is there.
		const { info } = VipShopManager;
		if (!info) return;
		find(this.ui, "lb_last_week", Text).text = coupons(count);
		// The order matters, as line i goes to the label lb_line(i + 1). With 30 coupons for the
		// level and 20 for payments, the sixth line tells 50.
		const lines = [
			makeStr(STRID.HYDJNJ, DataManager.roleBaseInfo.vipLevel),
			coupons(info.weekvipstamps),
			makeStr(STRID.BZQGCZNY, info.weekpay),
			coupons(info.weekpaystamps),
			makeStr(STRID.NHGKLQ, DailyActivitiesManager.getConvertTime(info.rewardtime)),
			coupons(info.weekvipstamps + info.weekpaystamps),
		];
		lines.forEach((line, i) => {
			find(this.ui, `lb_line${i + 1}`, Text).text = line;
		});
	};

	private onGet(): void {
		// Read before the request goes out, so the reward shown does not depend on what handling
		// the reply does to last week's record.
		const num = VipShopManager.getLastWeek()?.count ?? 0;
		// Keeps a second tap from sending another claim while this one is open. Each outcome then
		// runs updateInfo(), which sets the button's state anew.
		this.claim.touchEnabled = false;
		const granted = onReply<"5312">(
			(reply) => {
				MSG_VipShop_getCoupon.recv(reply);
				UI_Tools.showReward(getItemsOf({ type: ITEM_TYPE.VIPCOUPON, id: 0, num }));
				this.updateInfo();
			},
			REFUSALS,
			this.updateInfo,
		);
		MSG_VipShop_getCoupon.send(granted, this.updateInfo);
	}
}
