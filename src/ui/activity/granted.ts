/** What follows each claim that the server has granted, before the hub refreshes and shows `rewardArr`. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { Replies } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { ActivityManage } from "#model/activity/activity-manage";
import { bowlBoxes, mealAt } from "#model/activity/every-day";
import { getItemByIdAndType, getItemListByStr, getItemsOf } from "#model/items";
import * as Claims from "#msg/activity-claims";
import { MSG_AWARD_YUEKA, MSG_Award_YueKa } from "#msg/recharge";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GAIN_COLOR, Gains } from "#utils/gains";
import type { GameActivity } from "./game-activity";
import { LiPingMaLayer } from "./stage-pages";
import { ZhaoCaiLayer } from "./zhao-cai-layer";

/** A draw's multiple comes in tenths. */
const SINGLE = 10;
/** Seconds that a greater one is shown before the coins. */
const CRIT_TIME = 1.5;

/**
 * Ties each handler to the reply type of its own message id. Entries are optional, so a lookup can
 * give undefined, and page can be null, so a handler has to test it before use.
 */
type Granted = { [Id in keyof Replies]?: (reply: Replies[Id], page: GameActivity | null) => void };

/**
 * Where the entry is just a recv, rewardArr stays what GameActivity.claim stored when the request
 * was sent. The handlers written out below do more: they show something of their own, or set
 * rewardArr from what only the reply settles.
 */
export const GRANTED: Granted = {
	[Claims.MSG_ACTIVITY_QIANDAO]: Claims.MSG_Activity_QianDao.recv,
	[Claims.MSG_GET_HAOHUA_REWARDS]: Claims.MSG_get_haohua_rewards.recv,
	[Claims.MSG_XINSHOUJIJIN]: Claims.MSG_Draw_XinShouJiJin.recv,
	[Claims.MSG_QUANFUJIJIN]: Claims.MSG_Draw_QuanFuJiJin.recv,
	[Claims.MSG_VIP_GIFT_BAG]: Claims.MSG_Vip_GiftBag.recv,
	[MSG_AWARD_YUEKA]: MSG_Award_YueKa.recv,
	[Claims.MSG_BANJIAZHEKOU]: Claims.MSG_Award_BanJiaZheKou.recv,
	[Claims.MSG_VIP_AWARD_CHONGZHI]: Claims.MSG_Vip_ChongZhi_Award.recv,
	[Claims.MSG_AWARD_LEICHONG]: Claims.MSG_LeiChong_Award.recv,
	[Claims.MSG_AWARD_SEVENDAYLOGIN]: Claims.MSG_SevenDayLogin_Award.recv,
	[Claims.MSG_AWARD_REDTANKLOGIN]: Claims.MSG_RedTankLogin_Award.recv,
	[Claims.MSG_AWARD_GONGNENG]: Claims.MSG_GongNengActivity_Award.recv,
	[Claims.MSG_ID_ACTIVE_FIGHT_REV]: Claims.MSG_Activity_Fight_Rev.recv,
	[Claims.MSG_ID_ACTIVE_LIANXU_BASE]: Claims.MSG_Activity_LianXu_Base.recv,
	[Claims.MSG_ID_ACTIVE_LIANXU_EXT]: Claims.MSG_Activity_LianXu_Ext.recv,

	[Claims.MSG_BUY_XINSHOUJIJIN]() {
		Claims.MSG_BUY_XinShouJiJin.recv();
		UI_Tools.showTips(STRID.GMCG);
	},

	[Claims.MSG_LINGQUTILU](reply) {
		Claims.MSG_LingQuTiLi.recv(reply);
		const ingots = int(mealAt(ActivityManage.activitydata.nowhour)?.jianglishuzhi);
		// This is an item only if the reply says there is an extra; otherwise it is false and the
		// plain tip is shown.
		const extra = reply.isreward === 1 && getItemByIdAndType(ITEM_TYPE.YUANBAO, 0, ingots);
		if (extra) SceneManager.getTopLayer().showEwaiJiangLi(extra);
		else UI_Tools.showTips(STRID.TLJ);
	},

	[Claims.MSG_ZHAOCAI](reply, page) {
		// A reply without a multiple counts as a single draw, and one without coins as 0.
		const { jubaoCoin = 0, jubaoCrit = SINGLE } = reply;
		const coins = getItemsOf({ type: ITEM_TYPE.COIN, id: 0, num: jubaoCoin });
		Claims.MSG_ZhaoCai_Award.recv(reply);
		if (page instanceof ZhaoCaiLayer) page.ReceiveMoneyAnim();
		// Up to 10 tenths there is nothing special to announce, so the coins go the common way
		// through rewardArr.
		if (jubaoCrit <= SINGLE) {
			ActivityManage.rewardArr = coins;
			return;
		}
		// A multiple of 20 is written as 2. On this path rewardArr is not set here, because the
		// coins are shown by the timer below.
		Gains.float([{ text: makeStr(STRID.BJB, jubaoCrit / SINGLE), color: GAIN_COLOR }]);
		// The timer belongs to the top layer and not to the page, which may be null here or be
		// gone before the time is up.
		SceneManager.getTopLayer().scheduleOnce(() => UI_Tools.showReward(coins), CRIT_TIME);
	},

	[Claims.MSG_ZHAOCAI_AWARD](reply) {
		// The box is known from the request that was sent, not from the reply. Its id is picked up
		// before recv runs.
		const { rewardid } = Claims.MSG_ZhaoCaiEWai_Award.clientInfo;
		Claims.MSG_ZhaoCaiEWai_Award.recv(reply);
		ActivityManage.rewardArr = getItemListByStr(bowlBoxes().find(({ id }) => id === rewardid)?.reward);
	},

	[Claims.MSG_ID_EXCHANGE_CODE](reply, page) {
		Claims.MSG_exchange_code.recv(reply);
		// What a code is worth is not known when it is sent, so the rewards are taken from the
		// server's answer, after recv has handled it.
		ActivityManage.rewardArr = Claims.MSG_exchange_code.serverInfo.Reward;
		// The field is emptied only when the code was granted and its page is still the one shown;
		// instanceof is also false for null.
		if (page instanceof LiPingMaLayer) page._editbox.text = "";
	},
};
