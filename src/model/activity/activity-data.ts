/** How the hub's activities stand for the player. Times are milliseconds; lists are joined by "," unless told otherwise. */
import type { HubPass, HubPower, HubSeries, response3001 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { serverNow } from "#model/session";
import { ActivityType } from "./activity-type";

/** Of the first-recharge gift, the luxury sign-in and the continuous recharge's reward of the day. */
export const GIFT_STATE = { UNEARNED: 0, CLAIMABLE: 1, CLAIMED: 2 } as const;

/** The numbers in these names are the record's own, and not always those of the reply. */
export class ActivityData {
	/** By `ActivityType`. The fields of an activity that has ended stay as they were. */
	isOpen: Record<number, number> = {};

	// The fortune bowl: points, today's draws and their limit, the coins of the next one, the boxes that were opened.
	jubaoPoint = 0;
	jubaoCount = 0;
	jubaoLimit = 0;
	jubaoBaseCoin = 0;
	jubaoReward = "";

	/** When the server told all this; 0: it has not yet. */
	toldAt = 0;

	/** The server's hour then, and the meals that were taken that day. */
	nowhour = 0;
	energystr = "";

	/** "12,1": the twelfth day of the sign-in, which was taken. */
	thirtyday = "";
	deluxereward = "";
	deluxestate: number = GIFT_STATE.UNEARNED;

	/** Empty until today's pack is claimed. */
	vipdaystr = "";
	/** The VIP levels whose packs were bought this week. */
	vipweekstr = "";

	// Single recharges: entries "type,row,-,choice,earned,claimed", joined by ";".
	singlepaystr5 = "";
	endtime5 = 0;
	// All recharges together: which rows apply, the sum, the rows that were claimed.
	isfirstweek6 = -1;
	totalpay6 = 0;
	totalrewardstr6 = "";
	endtime6 = 0;

	// The sales (7 blacksmith, 8 grocery, 9 discount, 10 half price): goods, and purchases "type,goods,times;…".
	showids7 = "";
	buystr7 = "";
	endtime7 = 0;
	showids8 = "";
	buystr8 = "";
	endtime8 = 0;
	showids9 = "";
	buystr9 = "";
	endtime9 = 0;
	showids10 = "";
	buystr10 = "";
	endtime10 = 0;

	// The goals or the double drop whose turn it is; how often the feature was played; the counts that were claimed.
	Activityid11 = 0;
	functioncount11 = 0;
	rewardstr11 = "";
	endtime11 = 0;

	// The logins: an entry "day,claimed,-" for each day that the player came, joined by ";".
	sevenreward = "";
	endtime13 = 0;
	redreward = "";
	endtime14 = 0;

	// The fund: 1 once it is bought; its buyers; the rows that were claimed of it and of the welfare, joined by ";".
	passstate = 0;
	passnum = 0;
	fresh = "";
	allfresh = "";

	// As in the player record.
	smallcard = "";
	bigcard = "";

	zhanlitishengInfo: HubPower = {};
	lianxuchongzhiInfo: HubSeries = {};

	// The hero-upgrade pass: 1 once it is bought; its level rewards that were claimed, joined by ";"; the days of login
	// since; the next login reward, 0 for the first and -1 after the last.
	partnerPassInfo: HubPass = {};
	partnerPass = 0;
	partnerLevelReward = "";
	partnerPassLogin = 0;
	partnerPassLoginReward = 0;
}

/** The player's own. */
export const activityData = perAccount(() => new ActivityData());

/** Where the record holds each sale. */
export const SALE_SLOTS: Readonly<Record<number, 7 | 8 | 9 | 10>> = {
	[ActivityType.ACTIVITY_TIEJIANGPU]: 7,
	[ActivityType.ACTIVITY_ZAHUOPU]: 8,
	[ActivityType.ACTIVITY_ZHEKOU]: 9,
	[ActivityType.ACTIVITY_BANJIAXIANGOU]: 10,
};

/** Writes a reply into a record. The gifts for single and summed recharges are not read, so they never open. */
export function readActivities(reply: response3001, data = new ActivityData()): ActivityData {
	const blank = new ActivityData();
	data.isOpen = {};
	data.toldAt = serverNow();
	/** What the record of an open activity leaves out is empty. */
	const open = (id: number | undefined, fields: { [F in keyof ActivityData]?: ActivityData[F] | undefined }): void => {
		if (!id) return;
		data.isOpen[id] = 1;
		for (const [field, value] of Object.entries(fields))
			Object.assign(data, { [field]: value ?? blank[field as keyof ActivityData] });
	};
	const openSale = (id = 0, showids?: string, buystr?: string, endtime?: number): void => {
		const slot = SALE_SLOTS[id];
		if (slot) open(id, { [`showids${slot}`]: showids, [`buystr${slot}`]: buystr, [`endtime${slot}`]: endtime });
	};

	const { activityid1, jubaoPoint, jubaoCount, jubaoLimit, jubaoBaseCoin, jubaoReward } = reply.activityid1 ?? {};
	open(activityid1, { jubaoPoint, jubaoCount, jubaoLimit, jubaoBaseCoin, jubaoReward });
	const { activityid2, nowhour, energystr } = reply.activityid2 ?? {};
	open(activityid2, { nowhour, energystr });
	const { activityid3, thirtyday } = reply.activityid3 ?? {};
	open(activityid3, { thirtyday });
	const { activityid4, vipdaystr, vipweekstr } = reply.activityid4 ?? {};
	open(activityid4, { vipdaystr, vipweekstr });
	const { activityid7: shop = {}, activityid8: half = {} } = reply;
	openSale(shop.activityid7, shop.showids, shop.buystr, shop.endtime7);
	openSale(half.activityid8, half.showids, half.buystr, half.endtime8);
	const { activityid9, functioncount, rewardstr, endtime11 } = reply.activityid9 ?? {};
	open(activityid9, { Activityid11: activityid9, functioncount11: functioncount, rewardstr11: rewardstr, endtime11 });
	const { activityid10, deluxereward, deluxestate } = reply.activityid10 ?? {};
	open(activityid10, { deluxereward, deluxestate });
	const { activityid11, sevenreward, endtime13 } = reply.activityid11 ?? {};
	open(activityid11, { sevenreward, endtime13 });
	const { activityid12, redreward, endtime14 } = reply.activityid12 ?? {};
	open(activityid12, { redreward, endtime14 });
	const { activityid13, passstate, passnum, fresh, allfresh } = reply.activityid13 ?? {};
	open(activityid13, { passstate, passnum, fresh, allfresh });
	const { activityid14, smallcard, bigcard } = reply.activityid14 ?? {};
	open(activityid14, { smallcard, bigcard });
	open(reply.activityid15?.activityid15, { zhanlitishengInfo: reply.activityid15 });
	open(reply.activityid16?.activityid16, { lianxuchongzhiInfo: reply.activityid16 });

	open(ActivityType.ACTIVITY_LIPINGMA, {});
	data.isOpen[ActivityType.ACTIVITY_SHOUCHONG] = DataManager.roleBaseInfo.ispayreward === GIFT_STATE.CLAIMED ? 0 : 1;

	const pass = reply.activityid17;
	if (!pass) return data;
	const { partnerPass = 0, partnerLevelReward = "", partnerPassLogin = 0, partnerPassLoginReward = 0 } = pass;
	return Object.assign(data, {
		partnerPassInfo: pass,
		partnerPass,
		partnerLevelReward,
		partnerPassLogin,
		partnerPassLoginReward,
	});
}
