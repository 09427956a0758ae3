/** Which page shows which activity. */
import { SALE_SLOTS } from "#model/activity/activity-data";
import { ActivityType, DOUBLE_DROPS } from "#model/activity/activity-type";
import { GOAL_LISTS } from "#model/activity/goals";
import { DailyActivitiesLayer } from "./daily-activities-layer";
import { ExchangeLayer } from "./exchange-layer";
import type { GameActivity, Setting } from "./game-activity";
import { KaiFuJiJinLayerLayer } from "./kai-fu-ji-jin-layer";
import { LianXuChongZhiLayer } from "./lian-xu-chong-zhi-layer";
import { QiandaoLayer } from "./qiandao-layer";
import { DoubleActivity, LiPingMaLayer, ShouChongLayer } from "./stage-pages";
import { VIPLiBaoLayer } from "./vip-li-bao-layer";
import { WeiXiuZhanLayer } from "./wei-xiu-zhan-layer";
import { YueKaLayer } from "./yue-ka-layer";
import { ZhaoCaiLayer } from "./zhao-cai-layer";

/**
 * A page must be constructible from the setting alone. Those that need a layout name or a flag
 * pass it to super themselves.
 */
type PageClass = new (setting: Setting) => GameActivity;

/**
 * Maps several ids to one page: the ids 3 and 4 with page P give { "3": P, "4": P }. Numbers and
 * strings can be mixed, as object keys are strings anyway.
 */
const all = (ids: readonly (number | string)[], page: PageClass) => Object.fromEntries(ids.map((id) => [id, page]));

/**
 * Looked up by activity id; an id that is in none of the groups gives undefined. The spreads stand
 * last, so an id that is also listed singly above would get the page of its group.
 */
export const PAGES: Readonly<Record<string, PageClass>> = {
	[ActivityType.ACTIVITY_QIANDAO]: QiandaoLayer,
	[ActivityType.ACTIVITY_ZHAOCAI]: ZhaoCaiLayer,
	[ActivityType.ACTIVITY_WEIXIU]: WeiXiuZhanLayer,
	[ActivityType.ACTIVITY_KAIFUJIJIN]: KaiFuJiJinLayerLayer,
	[ActivityType.ACTIVITY_VIPLIBAO]: VIPLiBaoLayer,
	[ActivityType.ACTIVITY_YUEKA]: YueKaLayer,
	[ActivityType.ACTIVITY_SHOUCHONG]: ShouChongLayer,
	[ActivityType.ACTIVITY_LIPINGMA]: LiPingMaLayer,
	[ActivityType.ACTIVITY_LIANXUCHONGZHI]: LianXuChongZhiLayer,
	...all(Object.keys(SALE_SLOTS), ExchangeLayer),
	...all(GOAL_LISTS, DailyActivitiesLayer),
	...all(DOUBLE_DROPS, DoubleActivity),
};
