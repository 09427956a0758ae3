/** Which activities the hub knows, and their entries in its list. */
import { accessor } from "#cfg/table";

export const ActivityType = {
	/** The daily sign-in. */
	ACTIVITY_QIANDAO: 410001,
	/** The fortune bowl. */
	ACTIVITY_ZHAOCAI: 410002,
	/** Vigor at noon and in the evening. */
	ACTIVITY_WEIXIU: 410003,
	/** The opening fund, with the all-server welfare. */
	ACTIVITY_KAIFUJIJIN: 410004,
	ACTIVITY_VIPLIBAO: 410005,
	/** Month cards. */
	ACTIVITY_YUEKA: 410006,
	/** The gift for the first recharge. */
	ACTIVITY_SHOUCHONG: 410007,
	/** The discount sale, and the one at half price. */
	ACTIVITY_ZHEKOU: 410008,
	ACTIVITY_BANJIAXIANGOU: 410009,
	/** Gift codes. */
	ACTIVITY_LIPINGMA: 410010,
	/** Gifts for a single recharge, and for all together. */
	ACTIVITY_DANCHONGSONGLI: 410011,
	ACTIVITY_LEICHONGSONGLI: 410012,
	/** The seven-day login. */
	ACTIVITY_QITIANDENGLU: 410013,
	/** Goals: of the campaign, the elite campaign, snatching, the arena, rebels attacked and rebels beaten. */
	ACTIVITY_ZHUXIANFUBEN1: 410014,
	ACTIVITY_JINGYINGFUBEN: 410015,
	ACTIVITY_DUOBAO1: 410016,
	ACTIVITY_JINGJICHANG1: 410017,
	ACTIVITY_PANJUNGONGDA: 410018,
	ACTIVITY_PANJUNJISHA: 410019,
	/** Double drops: on the road, in the arena, in the tower. */
	ACTIVITY_FUBENSHUANGBEI1: 410020,
	ACTIVITY_JINGJISHUANGBEI: 410021,
	ACTIVITY_YUANZHENGSHUANGBEI: 410022,
	/** The red-hero login. */
	ACTIVITY_HONGJIANGDENGCHANG: 410023,
	/** The luxury sign-in, which stands on the daily one's page. */
	ACTIVITY_HAOHUAQIANDAO: 410024,
	/** Double drops in the daily dungeons. */
	ACTIVITY_FUBENSHUANGBEI2: 410025,
	/** Second sets of goals. */
	ACTIVITY_ZHUXIANFUBEN2: 410026,
	ACTIVITY_DUOBAO2: 410027,
	ACTIVITY_JINGJICHANG2: 410028,
	/** The blacksmith and the grocery. */
	ACTIVITY_TIEJIANGPU: 410029,
	ACTIVITY_ZAHUOPU: 410030,
	/** Goals of power. */
	ACTIVITY_ZHANLITISHENG: 410041,
	/** Recharging day after day. */
	ACTIVITY_LIANXUCHONGZHI: 410042,
} as const;

export const DOUBLE_DROPS: readonly number[] = [
	ActivityType.ACTIVITY_FUBENSHUANGBEI1,
	ActivityType.ACTIVITY_JINGJISHUANGBEI,
	ActivityType.ACTIVITY_YUANZHENGSHUANGBEI,
	ActivityType.ACTIVITY_FUBENSHUANGBEI2,
];

export const getBaseHuoDongLieBiaoById = accessor("huodongliebiao");
