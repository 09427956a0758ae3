/** Every button of the home screen and its menu: whether it shows, whether it has a dot, what a tap does. */

import { GAME_CHANNEL } from "#cfg/channels";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import type { TextId } from "#cfg/texts";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { DataManager } from "#model/data-manager";
import { Carnival } from "#model/day7/carnival";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { HeroRosterManager } from "#model/heroes/hero-roster-manager";
import { VeshkaManager } from "#model/invite/veshka-manager";
import { redDots } from "#model/red-dots";
import { NewGrouponManager } from "#model/sales/new-groupon-manager";
import { newShop } from "#model/sales/new-shop";
import { VipShopManager } from "#model/shops/vip-shop-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { askInviteState } from "#msg/invite";
import { MSG_rewards_list } from "#msg/rewards";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showWar } from "#ui/framework/war-ways";
import { openFlashSale, openWelfare } from "#ui/widgets/event-ways";
import { onReply } from "#utils/replies";
import { GuildHouse } from "./guild-house";
import { MasteryDot } from "./mastery-dot";

/**
 * The numbers are also the order on the home screen: it walks TOP with Object.entries, which gives
 * integer keys in ascending order whatever their order in the source.
 */
export const TOP_BTN_TYPE = {
	HUODONG: 1,
	KAIFUJIJIN: 2,
	LINGJIANG: 3,
	SHOUCHONG: 4,
	DAY7: 5,
	FULI: 6,
	JUNTUANZHAN: 7,
	VIPSHOP: 8,
	BOSSBATTLE: 9,
	FLASHSALE: 10,
	MYSTICALTREASURES: 11,
	TANKUPGRADE: 12,
	NEWSHOP: 16,
	NEWGROUPON: 17,
} as const;
export const MID_BTN_TYPE = { SANGUOZHI: 1, HUISHOUZHAN: 2, SHANGDIAN: 3, JUNTUAN: 4 } as const;
/**
 * These must run from 0 without gaps, as the home screen uses them as indexes into its array of
 * bottom buttons.
 */
export const BOTTOM_BTN_TYPE = {
	CHONGZHI: 0,
	WUJIANG: 1,
	ZHUANGBEI: 2,
	BAOWU: 3,
	CANGKU: 4,
	GENGDUO: 5,
	FUWEN: 6,
	WEAPON: 7,
} as const;
export const MORE_TAG = {
	TUJIAN: 1,
	MINGCE: 2,
	LIAOTIAN: 3,
	HAOYOU: 4,
	MINGRENTANG: 5,
	VIP: 6,
	ZHANGHAO: 7,
	FB: 8,
	ZF: 11,
	SHEZHI: 12,
} as const;

/** What has a caption "ZJM_…" has a picture of that name too. */
type FaceOf<Id> = Id extends `ZJM_${infer Name}` ? Name : never;
/**
 * Derived from the text ids, so a face without its caption does not compile: "ZJM_VIP" yields
 * "VIP", while an id without that prefix yields never.
 */
export type Face = FaceOf<TextId>;

export interface Entry {
	face: Face;
	/** Always, where nothing is said. */
	shows?(): boolean;
	/**
	 * Without it the entry has no dot. Ask through isDotted, which also checks that the entry
	 * shows.
	 */
	dot?(): boolean;
	tap(): void;
}

interface TopEntry extends Entry {
	/**
	 * The icon's light goes on and off with the dot.
	 */
	glows?: boolean;
}

/**
 * A house in the yard. Its feature is the id it opens by, and guide is left out where it has no
 * guide name.
 */
interface Place {
	widget: string;
	feature: number;
	guide?: string;
	dot(): boolean;
	tap(): void;
}

/**
 * The record and the top layer are fetched at each use, so these tables, built once at load, never
 * hold on to an old one.
 */
const player = () => DataManager.roleBaseInfo;
const host = () => SceneManager.getTopLayer();
const feature = FunctionOpenManager.getFunctionOpenInfo;
const toScreen = (screen: LayerId) => (): void => SceneManager.showLayer(screen);
/**
 * Unlike toScreen, this passes the feature's id along, so that FunctionOpenManager decides whether
 * the way is open.
 */
const toFeature = (id: number, screen: LayerId) => (): void => FunctionOpenManager.goTo(id, screen);

// ---- top

const event = (face: Face, screen: LayerId, more: Partial<TopEntry>): TopEntry => ({
	face,
	tap: toScreen(screen),
	...more,
});

/** It shows some levels before it opens; until then there is nothing behind a dot. */
const featureEvent = (face: Face, id: number, screen: LayerId, more: Partial<TopEntry>): TopEntry =>
	event(face, screen, {
		...more,
		// This stands after the spread, so a shows passed in more has no effect here.
		shows: () => feature(id).isShow,
		// The caller's dot counts only once the feature is open. If the boss battle already shows
		// but is not open, its button has no dot even while isbossopen is set.
		dot: () => isOpen(id) && Boolean(more.dot?.()),
		tap: toFeature(id, screen),
	});

/**
 * An entry that leads to one page of the shared activity screen. The spread comes last, so the
 * caller may replace shows and tap as well as add a dot.
 */
const activity = (face: Face, page: number, more: Partial<TopEntry>): TopEntry =>
	event(face, LAYER_ID.ACTIVITY, {
		shows: DataManager.getChannelType,
		tap() {
			// The page is set before the screen is shown, so that it is in place when the screen
			// opens.
			ActivityManage.openActivity = page;
			SceneManager.showLayer(LAYER_ID.ACTIVITY);
		},
		...more,
	});

/**
 * A missing limit counts as 0, so that no dot appears. With a limit of 3, a count of 2 is below it
 * and a count of 3 is not.
 */
const isBelow = (count: number, limit: number): boolean =>
	count < (VIPLimitManager.getVIPLimitValue(player().vipLevel, limit) ?? 0);

const onRewards = onReply<"2051">((reply) => {
	// The answer is stored before it is read back: the window and the button both go by
	// serverInfo.
	MSG_rewards_list.recv(reply);
	const { rewardsList } = MSG_rewards_list.serverInfo;
	// By the time of the answer the rewards may be gone or the player may have left the game
	// scene; then no window opens.
	if (rewardsList.length > 0 && SceneManager.isGame) host().showRewardsCenterLayer(rewardsList);
});

/**
 * The top buttons by TOP_BTN_TYPE. The functions are called at each redraw, so they only look at
 * what the model already holds and send nothing.
 */
export const TOP: Readonly<Record<number, TopEntry>> = {
	[TOP_BTN_TYPE.HUODONG]: activity("HUODONG", ActivityType.ACTIVITY_QIANDAO, {
		dot: ActivityManage.isActivityHaveRedDot,
	}),
	[TOP_BTN_TYPE.KAIFUJIJIN]: activity("JIJIN", ActivityType.ACTIVITY_KAIFUJIJIN, {
		dot: ActivityManage.isActivityFundFaveRedDot,
	}),
	[TOP_BTN_TYPE.LINGJIANG]: {
		face: "LINGJIANG",
		// Visibility goes by the last answer held, while a tap asks the server again and opens the
		// window with the fresh list.
		shows: () => MSG_rewards_list.serverInfo.rewardsList.length > 0,
		dot: () => true,
		tap: () => MSG_rewards_list.send(onRewards),
	},
	[TOP_BTN_TYPE.SHOUCHONG]: activity("SHOUCHONG", ActivityType.ACTIVITY_SHOUCHONG, {
		// This replaces the channel check that activity sets, so it has to repeat it. The value 2
		// of ispayreward hides the button.
		shows: () => DataManager.getChannelType() && player().ispayreward !== 2,
		dot: () => true,
	}),
	[TOP_BTN_TYPE.DAY7]: event("KUANGHUAN", LAYER_ID.DAY7, {
		shows: () => DataManager.getChannelType() && Boolean(player().isDay7Open),
		dot: Carnival.isRedDot,
	}),
	[TOP_BTN_TYPE.FULI]: event("FULI", LAYER_ID.TWACTIVITY, {
		shows: TWActivityManager.hasAny,
		dot: TWActivityManager.hasRedDot,
		tap: openWelfare,
	}),
	[TOP_BTN_TYPE.JUNTUANZHAN]: event("JUNTUANZHAN", LAYER_ID.ARMYGROUPFIGHT, {
		shows: GuildHouse.isAtWar,
		// Always true is enough, since isDotted asks first whether the entry shows.
		dot: () => true,
		tap: showWar,
	}),
	[TOP_BTN_TYPE.VIPSHOP]: featureEvent("HUIYUAN", LEVELLIMIT_TYPE.VIPSHOP, LAYER_ID.VIPSHOP, {
		dot: VipShopManager.isShowRedDot,
	}),
	[TOP_BTN_TYPE.BOSSBATTLE]: featureEvent("BOSS", LEVELLIMIT_TYPE.BOSSBATTLE, LAYER_ID.BOSSBATTLE, {
		dot: () => Boolean(player().isbossopen),
		glows: true,
	}),
	[TOP_BTN_TYPE.FLASHSALE]: event("QIANGGOU", LAYER_ID.FLASHSALE, {
		shows: () => Boolean(player().isgroupopen),
		dot: () => true,
		tap: openFlashSale,
	}),
	[TOP_BTN_TYPE.MYSTICALTREASURES]: featureEvent("WABAO", LEVELLIMIT_TYPE.WAKUANG, LAYER_ID.MYSTICALTREASURES, {
		// One of the two counts being below its limit for the player's VIP level is enough for a
		// dot.
		dot: () =>
			isBelow(player().pitCount, VIPLIMIT_TYPE.MIANFEIWABAO) || isBelow(player().boxCount, VIPLIMIT_TYPE.MIANFEIKAIQI),
	}),
	[TOP_BTN_TYPE.TANKUPGRADE]: event("SHENGJI", LAYER_ID.TANK_UPGRADE_REWARDS, {
		shows: DataManager.getChannelType,
		dot: ActivityManage.isActivityPartnerLoginHaveRedDot,
	}),
	[TOP_BTN_TYPE.NEWSHOP]: event("XINSHANGDIAN", LAYER_ID.NEWSHOP, {
		// Shown while the shop runs; with no dot given, it never has one.
		shows: () => newShop().isRunning,
	}),
	[TOP_BTN_TYPE.NEWGROUPON]: event("TUANGOU", LAYER_ID.NEWGROUPON, {
		shows: NewGrouponManager.isRunning,
	}),
};

// ---- the four houses

const place = (widget: string, id: number, screen: LayerId, dot: () => boolean, guide?: string): Place => ({
	widget,
	feature: id,
	dot,
	guide,
	tap: toFeature(id, screen),
});

/**
 * The houses by MID_BTN_TYPE. The guild's is written out, because its tap has to ask the server
 * about membership before it knows which screen to show.
 */
export const MID: Readonly<Record<number, Place>> = {
	[MID_BTN_TYPE.SANGUOZHI]: place(
		"img_zhujiamian_sanguozhi",
		LEVELLIMIT_TYPE.KEJIYANFA,
		LAYER_ID.SANGUOZHI,
		redDots.techStudy,
		GUIDE_BTN_NAME.SANGUOZHI_ICON,
	),
	[MID_BTN_TYPE.HUISHOUZHAN]: place(
		"img_zhujiamian_huishouzhan",
		LEVELLIMIT_TYPE.RECYCLE,
		LAYER_ID.RECYCLEBIN,
		redDots.recycleBin,
		GUIDE_BTN_NAME.RECYCLE_ICON,
	),
	[MID_BTN_TYPE.SHANGDIAN]: place("btn_shangdian", LEVELLIMIT_TYPE.TANKSHOP, LAYER_ID.SHENJIANGSHOP, redDots.shop),
	[MID_BTN_TYPE.JUNTUAN]: {
		widget: "btn_juntuan",
		feature: LEVELLIMIT_TYPE.JUNTUAN,
		dot: GuildHouse.hasDot,
		tap: GuildHouse.enter,
	},
};

// ---- the menu

const TACTICS_JUMP = 56;

/** Chat and fame hall have a tag, but no entry. */
export const MORE: Readonly<Record<number, Entry>> = {
	[MORE_TAG.TUJIAN]: { face: "TUJIAN", tap: () => host().showTankAtlasLayer() },
	[MORE_TAG.MINGCE]: {
		face: "MINGCE",
		// The roster is left out of the menu until its feature is open, so its tap can go straight
		// to the screen.
		shows: () => isOpen(LEVELLIMIT_TYPE.HEROROSTER),
		dot: () => HeroRosterManager.isRosterShowRedDot(),
		tap: toScreen(LAYER_ID.ROSTERMAINLAYER),
	},
	[MORE_TAG.HAOYOU]: { face: "HAOYOU", tap: toScreen(LAYER_ID.FRIENDS) },
	[MORE_TAG.VIP]: { face: "VIP", tap: () => host().showVipLayer() },
	[MORE_TAG.ZHANGHAO]: {
		face: "ZHANGHAO",
		shows: () => DataManager.channel === GAME_CHANNEL.OVERSEA,
		tap: () => host().showAccountLayer(),
	},
	[MORE_TAG.FB]: {
		face: "YAOQING",
		shows: VeshkaManager.isVeshkaChannel,
		// The friends screen is passed as a callback instead of being shown at once; the other
		// callback shows an error.
		tap: () => askInviteState(toScreen(LAYER_ID.FBFRIENDS), UI_Tools.showErrorInfo),
	},
	[MORE_TAG.SHEZHI]: { face: "SHEZHI", tap: () => host().showSettingLayer() },
	[MORE_TAG.ZF]: {
		face: "ZHENFA",
		shows: MasteryDot.isOpen,
		dot: MasteryDot.isDue,
		// Goes by a number of the jump table instead of a screen id.
		tap: () => GoToAnywhere.go(TACTICS_JUMP),
	},
};

// ---- bottom

export const isOffered = (entry: TopEntry): boolean => entry.shows?.() ?? true;
/**
 * A hidden entry has no dot, whatever its own dot says. The menu's button relies on this: it must
 * not point to something that the menu leaves out.
 */
export const isDotted = (entry: TopEntry): boolean => isOffered(entry) && (entry.dot?.() ?? false);

/**
 * The bottom row by BOTTOM_BTN_TYPE. Each type needs an entry, or the later buttons would move up
 * one index.
 */
export const BOTTOM: Readonly<Record<number, Entry>> = {
	[BOTTOM_BTN_TYPE.CHONGZHI]: { face: "CHONGZHI", tap: () => host().showVipRechargeLayer() },
	[BOTTOM_BTN_TYPE.WUJIANG]: { face: "WUJIANG", dot: redDots.heroes, tap: toScreen(LAYER_ID.TANKLIST) },
	[BOTTOM_BTN_TYPE.ZHUANGBEI]: { face: "ZHUANGBEI", dot: redDots.equipment, tap: toScreen(LAYER_ID.EQUIPMENTLIST) },
	[BOTTOM_BTN_TYPE.BAOWU]: { face: "BAOWU", tap: toScreen(LAYER_ID.TREASURELIST) },
	[BOTTOM_BTN_TYPE.CANGKU]: { face: "CANGKU", dot: redDots.warehouse, tap: toScreen(LAYER_ID.PACKAGE) },
	[BOTTOM_BTN_TYPE.GENGDUO]: {
		face: "GENGDUO",
		// The menu's button gathers the dots of the entries inside; one visible entry with a dot
		// is enough.
		dot: () => Object.values(MORE).some(isDotted),
		tap: () => host().showMoreLayer(),
	},
	[BOTTOM_BTN_TYPE.FUWEN]: { face: "FUWEN", dot: redDots.runes, tap: toScreen(LAYER_ID.CRIMSONLISTLAYER) },
	[BOTTOM_BTN_TYPE.WEAPON]: {
		face: "ZHANQI",
		// The only entry of this row that can be hidden.
		shows: () => feature(LEVELLIMIT_TYPE.WEAPON).isShow,
		tap: toScreen(LAYER_ID.WEAPONLIST),
	},
};
