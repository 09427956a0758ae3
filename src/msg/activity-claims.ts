/** What is claimed and bought in the activity hub. A choice counts from 1, and 0 takes everything. */
import type { Replies } from "#cfg/messages.gen";
import { STRS } from "#cfg/texts";
import { type ActivityData, activityData, SALE_SLOTS } from "#model/activity/activity-data";
import { VIPBAGS_PAGE } from "#model/activity/vip-packs";
import { UmengTools } from "#model/host/umeng-tools";
import { getItemListByStr, type ItemRecord } from "#model/items";
import type { ReplyCallback } from "#net/net";
import { withOwnRequest } from "./own-request";
import { request, send } from "./player-request";

/**
 * The ids are strings because they are also the keys of `Replies`. `const` without a wider
 * annotation keeps each literal type, which a plain `string` would lose.
 */
export const MSG_LINGQUTILU = "3002";
export const MSG_BUY_XINSHOUJIJIN = "3003";
export const MSG_XINSHOUJIJIN = "3004";
export const MSG_QUANFUJIJIN = "3005";
export const MSG_ZHAOCAI = "3006";
export const MSG_ZHAOCAI_AWARD = "3007";
export const MSG_VIP_GIFT_BAG = "3008";
export const MSG_BANJIAZHEKOU = "3010";
export const MSG_VIP_AWARD_CHONGZHI = "3016";
export const MSG_AWARD_LEICHONG = "3017";
export const MSG_AWARD_SEVENDAYLOGIN = "3018";
export const MSG_ACTIVITY_QIANDAO = "3019";
export const MSG_AWARD_REDTANKLOGIN = "3020";
export const MSG_AWARD_GONGNENG = "3021";
export const MSG_GET_HAOHUA_REWARDS = "3022";
export const MSG_ID_ACTIVE_FIGHT_REV = "3031";
export const MSG_ID_ACTIVE_LIANXU_BASE = "3032";
export const MSG_ID_ACTIVE_LIANXU_EXT = "3033";
export const MSG_ID_ACTIVE_FIRST_RECHARGE_REV = "3034";
export const MSG_ID_EXCHANGE_CODE = "3301";

export const MSG_RESULT_ACTIVITY = {
	ERROR: 0,
	OK: 1,
	GOLD_INSUFFICIENT: 5,
	/** The level, the number of buyers, or whatever else a reward asks for. */
	NOT_REACHED: 22,
	VIP_TOO_LOW: 28,
	BUY_NUMREACHED: 38,
	CLAIMED: 54,
	NOT_RUNNING: 62,
	CODE_INVALID: 70,
	CODE_USED: 71,
} as const;

/** What a reply lacks stays as it is. */
function store(news: { [F in keyof ActivityData]?: ActivityData[F] | undefined }): void {
	// `Object.assign` copies undefined values too, so they are filtered out first. Otherwise a
	// field missing from a reply would erase what is known. Zero and the empty string pass the
	// filter and do overwrite. With `{ jubaoReward: "a", jubaoPoint: undefined }` only
	// `jubaoReward` changes.
	Object.assign(activityData(), Object.fromEntries(Object.entries(news).filter(([, value]) => value !== undefined)));
}

/**
 * The labels go to the analytics exactly as written, so rewording one starts a separate event
 * there.
 */
const count = (label: string, value: string): void => UmengTools.sendMessageTimes("A_activity", label, value);

// ---- every day

export const MSG_Activity_QianDao = {
	send: request(MSG_ACTIVITY_QIANDAO),
	recv: ({ thirtyreward }: Replies["3019"]): void => store({ thirtyday: thirtyreward }),
};

/** The luxury sign-in. */
export const MSG_get_haohua_rewards = {
	send: request(MSG_GET_HAOHUA_REWARDS),
	// Counting happens on the reply, not on the request, and does not depend on `deluxepayreward`
	// being present.
	recv({ deluxepayreward }: Replies["3022"]): void {
		count("18_活动", "豪华签到");
		store({ deluxestate: deluxepayreward });
	},
};

/** The vigor of a meal. */
export const MSG_LingQuTiLi = {
	send: request(MSG_LINGQUTILU, "chooseindex"),
	recv: ({ energystr }: Replies["3002"]): void => store({ energystr }),
};

/** A draw from the fortune bowl. */
export const MSG_ZhaoCai_Award = {
	send: request(MSG_ZHAOCAI),
	// Each of the three is stored on its own: a reply with only `jubaoPoint` leaves the count and
	// the base coins alone.
	recv: ({ jubaoPoint, jubaoCount, jubaoBaseCoin }: Replies["3006"]): void =>
		store({ jubaoPoint, jubaoCount, jubaoBaseCoin }),
};

/** A box of the fortune bowl. */
export const MSG_ZhaoCaiEWai_Award = {
	clientInfo: { rewardid: 0 },
	send(rewardid: number, callback?: ReplyCallback<"3007">): void {
		MSG_ZhaoCaiEWai_Award.clientInfo = { rewardid };
		// This `send` is the imported function, not the method around it: a method's name is no
		// variable inside its own body.
		send(MSG_ZHAOCAI_AWARD, { rewardid }, withOwnRequest(MSG_ZhaoCaiEWai_Award, "clientInfo", callback));
	},
	// The default makes a missing `jubaoReward` differ from the missing fields of other replies:
	// it is stored as empty and also resets the points, where `store` alone would have kept both.
	recv({ jubaoReward = "" }: Replies["3007"]): void {
		// With the last box the points begin anew.
		store({ jubaoReward, jubaoPoint: jubaoReward === "" ? 0 : undefined });
	},
};

export const MSG_Vip_GiftBag = {
	/** `drawType`: a value of `VIPBAGS_PAGE`. */
	clientInfo: { drawType: 0, vipLevel: 0 },
	// Both values are kept as well as sent, because `recv` needs them for the analytics. The wire
	// names differ from the parameters: `type` and `Viplevel`.
	send(drawType: number, vipLevel: number, callback?: ReplyCallback<"3008">): void {
		MSG_Vip_GiftBag.clientInfo = { drawType, vipLevel };
		const heard = withOwnRequest(MSG_Vip_GiftBag, "clientInfo", callback);
		send(MSG_VIP_GIFT_BAG, { type: drawType, Viplevel: vipLevel }, heard);
	},
	recv({ vipdaystr, vipweekstr }: Replies["3008"]): void {
		// The page and the level are taken from the request, since `recv` reads only the two gift
		// strings from the reply. `clientInfo` must therefore still describe this purchase when
		// the reply is handled.
		const { drawType, vipLevel } = MSG_Vip_GiftBag.clientInfo;
		// Only the daily page goes through `count`. Any other page is reported under `H_huodong`
		// with the level in its label, so level 5 gives "VIP5专属大礼包".
		if (drawType === VIPBAGS_PAGE.DAILY) count("17_vip礼包", STRS["3151"]);
		else UmengTools.sendMessageTimes("H_huodong", "17_vip礼包", `VIP${vipLevel}专属大礼包`);
		store({ vipdaystr, vipweekstr });
	},
};

// ---- the fund

export const MSG_BUY_XinShouJiJin = {
	send: request(MSG_BUY_XINSHOUJIJIN),
	// Nothing is read from the reply. The purchase is marked and the player is added to the buyers
	// here, so 41 becomes 42. Each call adds one more, so it must run once per purchase.
	recv: (): void => store({ passstate: 1, passnum: activityData().passnum + 1 }),
};

export const MSG_Draw_XinShouJiJin = {
	send: request(MSG_XINSHOUJIJIN, "id"),
	// The reply's `rewardInfo` has the same name as that of the all-server welfare, but this one
	// belongs in `fresh` and the other in `allfresh`.
	recv({ rewardInfo }: Replies["3004"]): void {
		count("18_活动", "开服基金");
		store({ fresh: rewardInfo });
	},
};

/** The all-server welfare. */
export const MSG_Draw_QuanFuJiJin = {
	send: request(MSG_QUANFUJIJIN, "id"),
	recv: ({ rewardInfo }: Replies["3005"]): void => store({ allfresh: rewardInfo }),
};

// ---- sales

/** One purchase. It is set in `clientInfo` before `send`. */
export const MSG_Award_BanJiaZheKou = {
	/** `type`: the kind of sale; `activityID`: its `ActivityType`. */
	clientInfo: { type: 0, id: 0, index: 0, activityID: 0 },
	// `activityID` is not sent. It stays in `clientInfo` for `recv`, which needs it to find where
	// the result belongs.
	send(callback?: ReplyCallback<"3010">): void {
		const { type, id, index } = MSG_Award_BanJiaZheKou.clientInfo;
		send(MSG_BANJIAZHEKOU, { type, id, index }, withOwnRequest(MSG_Award_BanJiaZheKou, "clientInfo", callback));
	},
	recv({ discountorhalfstr }: Replies["3010"]): void {
		// The activity decides which `buystr` field takes the reply: a slot of 3 would fill
		// `buystr3`. An activity without a slot stores nothing.
		const slot = SALE_SLOTS[MSG_Award_BanJiaZheKou.clientInfo.activityID];
		// This tests for truth, not for undefined as `store` does, so an empty string also leaves
		// the former value in place.
		if (slot && discountorhalfstr) activityData()[`buystr${slot}`] = discountorhalfstr;
	},
};

// ---- goals and logins

export const MSG_GongNengActivity_Award = {
	send: request(MSG_AWARD_GONGNENG, "goal"),
	recv: ({ functionreward }: Replies["3021"]): void => store({ rewardstr11: functionreward }),
};

/** A goal of power. */
export const MSG_Activity_Fight_Rev = {
	send: request(MSG_ID_ACTIVE_FIGHT_REV, "fightid"),
	recv({ fightrewardstr }: Replies["3031"]): void {
		// The value lies one level down, in `zhanlitishengInfo`. `store` writes only top-level
		// fields and would have to replace that whole object, so the check for undefined is
		// repeated here.
		if (fightrewardstr !== undefined) activityData().zhanlitishengInfo.fightrewardstr = fightrewardstr;
	},
};

export const MSG_SevenDayLogin_Award = {
	send: request(MSG_AWARD_SEVENDAYLOGIN, "id", "rewardid"),
	recv: ({ sevenreward }: Replies["3018"]): void => store({ sevenreward }),
};

export const MSG_RedTankLogin_Award = {
	send: request(MSG_AWARD_REDTANKLOGIN, "day", "rewardid"),
	// The name changes on the way: `redtankreward` of the reply is `redreward` in the activity
	// data.
	recv: ({ redtankreward }: Replies["3020"]): void => store({ redreward: redtankreward }),
};

// ---- recharges

/** A gift for a single recharge. Its amount is for the analytics. */
export const MSG_Vip_ChongZhi_Award = {
	clientInfo: { money: 0 },
	// `money` never goes to the server; only `type` and `id` do. It is kept for the label that
	// `recv` builds.
	send(type: number, id: number, money: number, callback?: ReplyCallback<"3016">): void {
		MSG_Vip_ChongZhi_Award.clientInfo = { money };
		send(MSG_VIP_AWARD_CHONGZHI, { type, id }, withOwnRequest(MSG_Vip_ChongZhi_Award, "clientInfo", callback));
	},
	recv({ singlepaystr }: Replies["3016"]): void {
		// For an amount of 30 the label is "单笔充值30" followed by the text 3148. The amount is that
		// of the latest `send`, so a changed `clientInfo` would change what is counted.
		count(STRS["3155"], `单笔充值${MSG_Vip_ChongZhi_Award.clientInfo.money}${STRS["3148"]}`);
		store({ singlepaystr5: singlepaystr });
	},
};

/** The same for all recharges together. */
export const MSG_LeiChong_Award = {
	clientInfo: { money: 0 },
	// Unlike the single recharge, this claim also sends an `index`. `money` again stays on this
	// side.
	send(type: number, id: number, index: number, money: number, callback?: ReplyCallback<"3017">): void {
		MSG_LeiChong_Award.clientInfo = { money };
		send(MSG_AWARD_LEICHONG, { type, id, index }, withOwnRequest(MSG_LeiChong_Award, "clientInfo", callback));
	},
	recv({ totalrewardstr }: Replies["3017"]): void {
		count(STRS["3157"], `累计充值${MSG_LeiChong_Award.clientInfo.money}${STRS["3148"]}`);
		store({ totalrewardstr6: totalrewardstr });
	},
};

/** The continuous recharge's reward of the day. */
export const MSG_Activity_LianXu_Base = {
	send: request(MSG_ID_ACTIVE_LIANXU_BASE),
	// The count comes before the check, so a reply without `basestate` is still counted while the
	// stored state remains.
	recv({ basestate }: Replies["3032"]): void {
		count("18_活动", "连续充值");
		if (basestate !== undefined) activityData().lianxuchongzhiInfo.basestate = basestate;
	},
};

/** Its reward for so many days in a row. */
export const MSG_Activity_LianXu_Ext = {
	send: request(MSG_ID_ACTIVE_LIANXU_EXT, "daylimit"),
	// The reply says `extalstate`, the stored field is `extalstates`. This claim is not counted
	// for the analytics, unlike the daily one.
	recv({ extalstate }: Replies["3033"]): void {
		if (extalstate !== undefined) activityData().lianxuchongzhiInfo.extalstates = extalstate;
	},
};

/**
 * There is no `recv` here, so this object itself stores nothing from the reply.
 */
export const MSG_Activity_First_Recharge_Rev = { send: request(MSG_ID_ACTIVE_FIRST_RECHARGE_REV) };

// ---- gift codes

export const MSG_exchange_code = {
	serverInfo: { Reward: [] as ItemRecord[] },
	send: request(MSG_ID_EXCHANGE_CODE, "exchangecode"),
	// The list is replaced, not extended: after two codes `Reward` holds only what the second one
	// gave.
	recv({ reward }: Replies["3301"]): void {
		MSG_exchange_code.serverInfo = { Reward: getItemListByStr(reward) };
	},
};
