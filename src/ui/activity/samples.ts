/** Every page of the hub, also those whose turn it is not today. */
import { LAYER_ID } from "#cfg/layer-id";
import type { ConfigRow } from "#cfg/table";
import type { ActivityData } from "#model/activity/activity-data";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { FUND_KIND } from "#model/activity/fund";
import type { SaleGoods } from "#model/activity/sales";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { ActivityMainLayer } from "./activity-main-layer";
import { activityArgs } from "./args";

/**
 * In milliseconds. Date.UTC counts months from 0, so the middle argument means January.
 */
const END = Date.UTC(2027, 0, 4);

/** Opens the hub on this page, as if the server had said that it runs, and `told` besides. */
const at =
	(id: number, told: Partial<ActivityData> = {}, fundTab: number = FUND_KIND.KAIFU) =>
	(): void => {
		const hub = SceneManager.getLayer(LAYER_ID.ACTIVITY) as ActivityMainLayer;
		// An own property on this one hub hides the method of its class. The told values are thus
		// written into the records each time the hub initialises, right before it reads them.
		hub.initActivity = () => {
			// Object.assign returns its target, so isOpen is that of the shared records, and only
			// the entry of this id changes.
			Object.assign(ActivityManage.activitydata, told).isOpen[id] = 1;
			// It has to be taken from the prototype: hub.initActivity is now this very function
			// and would call itself without end.
			ActivityMainLayer.prototype.initActivity.call(hub);
		};
		ActivityManage.openActivity = id;
		// Set for each sample, not just those of the fund, so that the tab of an earlier sample
		// does not carry over. The fund page reads it in onEnter.
		activityArgs.KaiFuJiJin_TYPE = fundTab;
	};

/**
 * The four goal pages are fed through the same fields, so they differ only in the id.
 */
const goals = (id: number) => at(id, { functioncount11: 12, rewardstr11: "3", endtime11: END });

export const signInSample = at(ActivityType.ACTIVITY_QIANDAO, { thirtyday: "4,0" });

/**
 * Each value is a function that prepares the hub when called; building this object changes no
 * records.
 */
export const PAGE_SAMPLES = {
	bowl: at(ActivityType.ACTIVITY_ZHAOCAI),
	kitchen: at(ActivityType.ACTIVITY_WEIXIU, { nowhour: 18, energystr: "1" }),
	fund: at(ActivityType.ACTIVITY_KAIFUJIJIN),
	welfare: at(ActivityType.ACTIVITY_KAIFUJIJIN, { passnum: 412 }, FUND_KIND.QUANFU),
	vip: at(ActivityType.ACTIVITY_VIPLIBAO),
	cards: at(ActivityType.ACTIVITY_YUEKA),
	firstGift: at(ActivityType.ACTIVITY_SHOUCHONG),
	sale: at(ActivityType.ACTIVITY_ZHEKOU, { showids9: "1,2,3,4,5", buystr9: "1,1,3;1,2,1;", endtime9: END }),
	halfPrice: at(ActivityType.ACTIVITY_BANJIAXIANGOU),
	giftCode: at(ActivityType.ACTIVITY_LIPINGMA),
	sevenDays: at(ActivityType.ACTIVITY_QITIANDENGLU, { sevenreward: "1,1,0;2,0,0;3,0,0" }),
	redHero: at(ActivityType.ACTIVITY_HONGJIANGDENGCHANG, { redreward: "1,0,0", endtime14: END }),
	power: at(ActivityType.ACTIVITY_ZHANLITISHENG),
	series: at(ActivityType.ACTIVITY_LIANXUCHONGZHI),
	double: at(ActivityType.ACTIVITY_FUBENSHUANGBEI1),
	goals: goals(ActivityType.ACTIVITY_ZHUXIANFUBEN1),
	eliteGoals: goals(ActivityType.ACTIVITY_JINGYINGFUBEN),
	rebelAttacks: goals(ActivityType.ACTIVITY_PANJUNGONGDA),
	rebelKills: goals(ActivityType.ACTIVITY_PANJUNJISHA),
	singlePay: at(ActivityType.ACTIVITY_DANCHONGSONGLI, {
		singlepaystr5: "1,1,0,0,2,1;1,2,0,0,0,0;1,3,0,1,3,3",
		endtime5: END,
	}),
	totalPay: at(ActivityType.ACTIVITY_LEICHONGSONGLI, {
		isfirstweek6: 1,
		totalpay6: 128,
		totalrewardstr6: "5",
		endtime6: END,
	}),
};

/**
 * Adds to a row of the discount table the two fields that a sale has besides, with nothing bought
 * yet. The id must exist in the table, since the cast would hide a row that is not there.
 */
export const sampleGoods = (id: number): SaleGoods => ({
	...(DataManager.getBaseDrawBanJiaZheKouInfoById(id) as ConfigRow<"zeph_activity_discount">),
	activityId: ActivityType.ACTIVITY_BANJIAXIANGOU,
	buyNum: 0,
});
