/*
 * Draws two cards from one table, joining each card's recharge row with the player's own record
 * under `field`. A card without a record offers to be bought, one not yet claimed today offers its
 * claim, and a claimed one bears the stamp. Each drawing also returns the card's total, and the
 * greater total becomes the prize above.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { ui_huodong_yueka_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Widget } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import { MONTH, monthCardOf } from "#model/activity/every-day";
import { DataManager } from "#model/data-manager";
import { getItemsOf, type ItemRecord } from "#model/items";
import { MSG_Award_YueKa } from "#msg/recharge";
import { SceneManager } from "#ui/framework/scene-manager";
import { Parts } from "#utils/parts";
import { BannerPage } from "./banner-page";
import type { Setting } from "./game-activity";

/** `product`: its row in the table of recharges. */
const CARDS = [
	{ type: 1, product: 8, field: "smallcard", desc: STRID.BBHYJY },
	{ type: 2, product: 9, field: "bigcard", desc: STRID.SBBHYJ },
] as const;

/** Both cards together, on a tall phone. */
const HIGHEST = 600;

const ingots = (num: number): ItemRecord[] => getItemsOf({ type: ITEM_TYPE.YUANBAO, id: 0, num });

/** The two month cards. They are bought in the recharge pop-up. */
export class YueKaLayer extends BannerPage {
	private readonly page = this.addLayout(ui_huodong_yueka_json, HIGHEST);

	constructor(setting: Setting) {
		super(setting, "jinku");
	}

	updateInfo(): void {
		const totals = CARDS.map((card) => this.drawCard(card));
		// The greater of the two totals, not their sum: 3300 and 7800 show 7800.
		this.prize.showBest(ingots(Math.max(...totals)));
	}

	/** Gives what the card brings in all. */
	private drawCard({ type, product, field, desc }: (typeof CARDS)[number]): number {
		const face = find(this.page, `panel_${field}`, Widget);
		// A missing row or field falls back to "0", so that the texts and the sums below still get
		// a number.
		const { RMB = "0", yueka = "0", zhanshi = "0" } = DataManager.getBaseChongZhiInfoById(product) ?? {};
		const card = monthCardOf(ActivityManage.activitydata[field]);
		Parts.write(face, "lb_card", makeStr(STRID.YYK, makeStr(STRID.RMBN, RMB)));
		Parts.write(face, "lb_desc", desc);
		Parts.write(face, "lb_daily", makeStr(STRID.MREWZS, yueka));
		Parts.write(face, "lb_left", card ? makeStr(STRID.SYT, card.daysLeft) : makeStr(STRID.JKHDYB, zhanshi));
		Parts.onButton(face, "btn_buy", () => SceneManager.getTopLayer().showVipRechargeLayer()).visible = !card;
		Parts.onButton(face, "btn_claim", () => {
			// Both cards share this one message, so the type has to be set right before each
			// claim.
			MSG_Award_YueKa.clientInfo = { type };
			this.claim(ingots(int(yueka)), MSG_Award_YueKa.send);
		}).visible = card?.isClaimed === false;
		// Without a card both strict comparisons are false, which hides the claim button and the
		// stamp alike.
		find(face, "img_stamp", Widget).visible = card?.isClaimed === true;
		// The sum paid once plus the daily one for the whole term: "300" and "100" would give 300
		// + 30 * 100 = 3300 if `MONTH` were 30.
		return int(zhanshi) + MONTH * int(yueka);
	}
}
