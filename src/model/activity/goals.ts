/** The activities that are lists of goals. Every list is made anew, with the states of that moment. */
import { GETREWARDS_TYPE } from "#cfg/item-type";
import { accessor, int } from "#cfg/table";
import { STRID, type TextId } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, getItemListByStr, type ItemRecord } from "#model/items";
import { Lists } from "#model/lists";
import { type ClaimState, claimedLast, claimState, sortedByState } from "#model/rewards/claim-state";
import { type ActivityData, activityData } from "./activity-data";
import { ActivityType, getBaseHuoDongLieBiaoById } from "./activity-type";

const LOGIN_DAYS = [1, 2, 3, 4, 5, 6, 7];
/** After the last week of the table, those from the fourth on come round again. */
const [LAST_WEEK, ROUND] = [7, 4];

export interface ActivityGoalRow {
	/** What its claim names: a row of its table, a count or a day. */
	id: number;
	/** What the claims of recharge gifts name besides. */
	activityType?: number;
	/** A count, an amount of money, a day or a power. */
	limit: number;
	rewardArr: ItemRecord[];
	/** A value of `GETREWARDS_TYPE`. */
	chooseType: number;
	state: ClaimState;
	/** How far the player has come; of single recharges, the claims that are left. */
	progress?: readonly [number, number];
}

export interface ActivityPageInfo {
	title: string;
	desc: string;
	/** What a row asks for; "#" stands for its limit. */
	condition: string;
	/** Where the feature is played: a row of the jump table. */
	jumpTo: number;
	/** 0: it has no end. */
	activityOverTime: number;
	/** In the order in which they are shown. */
	listInfo: ActivityGoalRow[];
}

const byLimit = (rows: ActivityGoalRow[]): ActivityGoalRow[] =>
	claimedLast(rows.toSorted((one, other) => one.limit - other.limit));

function counted(id: number, limit: number, count: number, isClaimed: boolean, reward: string): ActivityGoalRow {
	return {
		id,
		limit,
		rewardArr: getItemListByStr(reward),
		chooseType: GETREWARDS_TYPE.GETALL,
		state: claimState(count >= limit, isClaimed),
		progress: [Math.min(count, limit), limit],
	};
}

// ---- the lists

export function getFunctionActivityInfoById(id: number, data: ActivityData): ActivityGoalRow[] {
	const rows = DataManager.getBaseFunctionActivityInfoById.all().filter(({ huodongid }) => int(huodongid) === id);
	return byLimit(
		rows.map(({ mubiao, jianglineirong }) => {
			const isClaimed = Lists.isValueInStr(data.rewardstr11, mubiao);
			return counted(int(mubiao), int(mubiao), data.functioncount11, isClaimed, jianglineirong);
		}),
	);
}

const powerGoals = accessor("zeph_activity_fight");

/** What can be claimed comes first. */
export function getZhanLiTiShengInfo({ zhanlitishengInfo }: ActivityData): ActivityGoalRow[] {
	const rows = powerGoals.all().map(({ id, combat, combatreward }) => ({
		id: int(id),
		limit: int(combat),
		rewardArr: getItemListByStr(combatreward),
		chooseType: GETREWARDS_TYPE.GETALL,
		state: claimState(
			DataManager.roleBaseInfo.fight >= int(combat),
			Lists.isValueInStr(zhanlitishengInfo.fightrewardstr, id),
		),
	}));
	return sortedByState(rows);
}

function getDanChongInfo({ singlepaystr5 }: ActivityData): ActivityGoalRow[] {
	const rows = getInfoListByStr(singlepaystr5).flatMap((fields): ActivityGoalRow[] => {
		const [activityType = 0, id = 0, , choice = 0, earned = 0, claimed] = fields.map((field) => int(field) || 0);
		const gift = DataManager.getBaseAwardDanChongInfoById(id);
		if (!gift || claimed === undefined) return [];
		const allowed = int(gift.lingqucishu);
		const rewardArr = getItemListByStr(gift.jianglineirong).filter((_, i) => choice === 0 || choice === i + 1);
		const state = claimState(earned > claimed, claimed >= allowed);
		const limit = int(gift.chongzhijiner);
		const progress = [Math.max(0, allowed - claimed), allowed] as const;
		return [{ id, activityType, limit, rewardArr, chooseType: GETREWARDS_TYPE.GETALL, state, progress }];
	});
	return byLimit(rows);
}

function getLeiChongInfo({ isfirstweek6, totalpay6, totalrewardstr6 }: ActivityData): ActivityGoalRow[] {
	const today = String(DataManager.roleBaseInfo.dayOfWeek);
	const rows = DataManager.getBaseAwardLeiChongInfoById
		.all()
		.filter(({ shifoudiyizhou, zhouji }) => int(shifoudiyizhou) === isfirstweek6 && zhouji.includes(today));
	return byLimit(
		rows.map(({ id, leixing, chongzhijiner, jianglineirong, shifouquanbulingqu }) => ({
			...counted(int(id), int(chongzhijiner), totalpay6, Lists.isValueInStr(totalrewardstr6, id), jianglineirong),
			activityType: int(leixing),
			chooseType: int(shifouquanbulingqu),
		})),
	);
}

/** A day for which the table has nothing is left out. */
function loginDays(logins: string, giftOf: (day: number) => [string, number] | undefined): ActivityGoalRow[] {
	const came = getInfoListByStr(logins).filter((fields) => fields.length === 3);
	const rows = LOGIN_DAYS.flatMap((day) => {
		const gift = giftOf(day);
		if (!gift) return [];
		const entry = came.findLast(([one]) => int(one) === day);
		const state = claimState(entry !== undefined, entry?.[1] === "1");
		return { ...counted(day, day, came.length, false, gift[0]), chooseType: gift[1], state };
	});
	return claimedLast(rows);
}

export function getSevenDayLoginInfo({ sevenreward }: ActivityData): ActivityGoalRow[] {
	const { week, level } = DataManager.roleBaseInfo;
	const rows = DataManager.getBaseSevenDayLoginInfoById
		.all()
		.filter(({ leixing }) => int(leixing) === (week > LAST_WEEK ? (week % ROUND) + ROUND : week))
		.filter(({ qishidengji, jieshudengji }) => int(qishidengji) <= level && level < int(jieshudengji));
	return loginDays(sevenreward, (day) => {
		const row = rows.find(({ tianshu }) => int(tianshu) === day);
		return row && [row.shangpin, int(row.quangeihexuanze)];
	});
}

export const getRedTankLoginInfo = ({ redreward }: ActivityData): ActivityGoalRow[] =>
	loginDays(redreward, (day) => {
		const row = DataManager.getBaseRedTankLoginInfoById.all().find(({ tianshu }) => int(tianshu) === day);
		return row && [row.hongwujiang, GETREWARDS_TYPE.CHOOSEONE];
	});

// ---- their pages

type End = Extract<keyof ActivityData, `endtime${number}`>;
type Kind = [title: TextId, condition: TextId, rows: (data: ActivityData, id: number) => ActivityGoalRow[], end?: End];

const ofFeature = (title: TextId, condition: TextId): Kind => [
	title,
	condition,
	(data, id) => getFunctionActivityInfoById(id, data),
	"endtime11",
];

const KINDS: Readonly<Record<number, Kind>> = {
	[ActivityType.ACTIVITY_ZHANLITISHENG]: ["ZLTS", "ZLTSD", getZhanLiTiShengInfo],
	[ActivityType.ACTIVITY_DANCHONGSONGLI]: ["DCFL", "DBCZNY2", getDanChongInfo, "endtime5"],
	[ActivityType.ACTIVITY_LEICHONGSONGLI]: ["LCSL", "HDQJZG2", getLeiChongInfo, "endtime6"],
	[ActivityType.ACTIVITY_QITIANDENGLU]: ["LHSF", "LJDLT2", getSevenDayLoginInfo, "endtime13"],
	[ActivityType.ACTIVITY_HONGJIANGDENGCHANG]: ["LHSF", "LJDLT2", getRedTankLoginInfo, "endtime14"],
	[ActivityType.ACTIVITY_ZHUXIANFUBEN1]: ofFeature("HJBF", "ZXFBZD2"),
	[ActivityType.ACTIVITY_ZHUXIANFUBEN2]: ofFeature("HJBF", "ZXFBZD2"),
	[ActivityType.ACTIVITY_JINGYINGFUBEN]: ofFeature("HJBF", "JYFBZD2"),
	[ActivityType.ACTIVITY_DUOBAO1]: ofFeature("TZSL", "BWTZNC"),
	[ActivityType.ACTIVITY_DUOBAO2]: ofFeature("TZSL", "BWTZNC"),
	[ActivityType.ACTIVITY_JINGJICHANG1]: ofFeature("JJHD", "JJCSLC2"),
	[ActivityType.ACTIVITY_JINGJICHANG2]: ofFeature("JJHD", "JJCSLC2"),
	[ActivityType.ACTIVITY_PANJUNGONGDA]: ofFeature("ZZCC", "GDPJC2"),
	[ActivityType.ACTIVITY_PANJUNJISHA]: ofFeature("ZZCC", "JSPJC2"),
};

export const GOAL_LISTS = Object.keys(KINDS).map(Number);

/** An activity that is no list of goals has none. */
export function getActivityInfoById(id: number, data = activityData()): ActivityPageInfo {
	const [title = "BJXG", condition, rows, end] = KINDS[id] ?? [];
	const entry = getBaseHuoDongLieBiaoById(id);
	return {
		title: STRID[title],
		desc: entry?.shuoming ?? "",
		condition: condition ? STRID[condition] : "",
		jumpTo: int(entry?.tiaozhuan) || 0,
		activityOverTime: end ? data[end] : 0,
		listInfo: rows?.(data, id) ?? [],
	};
}
