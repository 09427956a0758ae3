/** The manors, how the player stands with each, and what a patrol costs. All follows from tables, slots and the clock. */
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, getThingsByStr, itemType, type Thing } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { serverNow } from "#model/session";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { isExperienceHero } from "#model/tank/lookups";
import { TankManager } from "#model/tank/tank-manager";

export const MANORSTATUS = { NOTOPEN: 1, CANATTACK: 2, CANPATROL: 3, PATROLING: 4, CANGAIN: 5 } as const;
type ManorStatus = (typeof MANORSTATUS)[keyof typeof MANORSTATUS];

export const XUNLUO_TYPE = { GENERAL: 1, MIDDLE: 2, HIGH: 3 } as const;
export type PatrolWay = (typeof XUNLUO_TYPE)[keyof typeof XUNLUO_TYPE];
/** Hours. */
export const XUNLUO_TIME = { FOUR: 4, EIGHT: 8, TWELVE: 12 } as const;

export const vipLevelFor = (way: number): number => 4 * (way - 1);

export interface Manor {
	id: string;
	/** The manor that has to be taken first; 0 for none. */
	lastId: number;
	fighting: number;
	cityName: string;
	cityImg: string;
	cityDes: string;
	bossId: string;
	bossDes: string;
	killReward: Thing[];
	tankReward: Thing[];
	materialReward: Thing[];
}

export interface Income extends Thing {
	time: number;
}

/** A manor that the player has taken. Times are the server's. */
interface ManorSlot {
	houseId: number;
	/** Sequence id; "" while nobody patrols. */
	tankId: string;
	guardId: number;
	finishTime: number;
	incomeTime: number;
	rewardArr: Income[];
}

export interface PatrolCost {
	costVigor?: number;
	costIngot?: number;
	minChipNum?: number;
	maxChipNum?: number;
}

const incomesOf = (pool: string): Income[] =>
	getInfoListByStr(pool).flatMap(([time, type, id, num]) =>
		time && type && id && num ? { time: int(time), type: itemType(type), id: int(id), num: int(num) } : [],
	);

/** `range`: "" for any count, one number, or the least and the most. */
function isInRange(count: number, range: string): boolean {
	if (range === "") return true;
	const bounds = range.split(",").map(int);
	const [least = 0, most = least] = bounds;
	return bounds.length <= 2 && least <= count && count <= most;
}

export const mayPatrol = (hero: RoleTank): boolean =>
	!hero.isLead() && !isExperienceHero(hero) && int(hero.getBaseInfo()?.TankQuality) >= TANKQUALITY_ID.PURPLE;

/** One entry for each thing, in the order in which they first came. */
export function getRewardList(pool: readonly Thing[]): Thing[] {
	const merged = new Map<string, Thing>();
	for (const { type, id, num } of pool) {
		const key = `${type},${id}`;
		merged.set(key, { type, id, num: num + (merged.get(key)?.num ?? 0) });
	}
	return [...merged.values()];
}

const anyManorIs = (status: ManorStatus): boolean =>
	ManorPatrolManager.getManorInfoList().some(({ id }) => ManorPatrolManager.getManorStatus(id) === status);

export const ManorPatrolManager = {
	getManorInfoList: (): Manor[] =>
		DataManager.getBaseHouseInfoById.all().map((row, at) => ({
			id: row.id,
			lastId: at === 0 ? 0 : int(row.id) - 1,
			fighting: int(row.fighting),
			cityName: row.cityname,
			cityImg: row.cityimg,
			cityDes: row.city,
			bossId: row.bossname,
			bossDes: row.dese,
			killReward: getThingsByStr(row.killreward),
			tankReward: getThingsByStr(row.xunluo),
			materialReward: getThingsByStr(row.jiesuan),
		})),

	getManorInfoById: (manorId: RowId): Manor | undefined =>
		ManorPatrolManager.getManorInfoList().find(({ id }) => same(id, manorId)),

	getManorInfoFromServer(manorId: RowId): ManorSlot | undefined {
		const slot = DataManager.roleBaseInfo.houseList.find(({ houseId }) => same(houseId, manorId));
		if (!slot) return undefined;
		const { houseId, tankId, guardId, Finishtime, Incometime, Rwards } = slot;
		return { houseId, tankId, guardId, finishTime: Finishtime, incomeTime: Incometime, rewardArr: incomesOf(Rwards) };
	},

	getManorStatus(manorId: RowId): ManorStatus {
		const manor = ManorPatrolManager.getManorInfoById(manorId);
		const slot = ManorPatrolManager.getManorInfoFromServer(manorId);
		if (!manor) return MANORSTATUS.NOTOPEN;
		if (!slot) {
			const isOpen = manor.lastId === 0 || ManorPatrolManager.getManorInfoFromServer(manor.lastId);
			return isOpen ? MANORSTATUS.CANATTACK : MANORSTATUS.NOTOPEN;
		}
		if (slot.tankId === "") return MANORSTATUS.CANPATROL;
		return serverNow() < slot.finishTime ? MANORSTATUS.PATROLING : MANORSTATUS.CANGAIN;
	},

	isCanPatrol: (): boolean => anyManorIs(MANORSTATUS.CANPATROL),
	isCanGain: (): boolean => anyManorIs(MANORSTATUS.CANGAIN),

	// ---- heroes

	/** Also those who are back, until their rewards are collected. */
	getHavePatrolTankList: (): RoleTank[] =>
		DataManager.roleBaseInfo.houseList.flatMap(({ tankId }) => TankManager.getTankInfo(tankId) ?? []),

	isTankInListByTankId: (kindId: RowId, list: readonly RoleTank[]): boolean =>
		list.some(({ tankID }) => same(tankID, kindId)),

	/** One hero of each kind: the formation, the others, and last those who patrol already. */
	getCanPatrolTankList(): RoleTank[] {
		const onPatrol = ManorPatrolManager.getHavePatrolTankList();
		const free: RoleTank[] = [];
		for (const hero of DataManager.roleBaseInfo.tankList.filter(mayPatrol))
			if (!ManorPatrolManager.isTankInListByTankId(hero.tankID, [...onPatrol, ...free])) free.push(hero);
		const groups = [free.filter((hero) => hero.isSite()), free.filter((hero) => !hero.isSite()), onPatrol];
		return groups.flatMap((group) => TankManager.sortTankListBigToSmall(group));
	},

	// ---- patrols

	/** Empty for a way and a duration that are not on offer. */
	getPatrolCostInfo(way: RowId, hours: RowId): PatrolCost {
		const row = DataManager.getBaseHousePatrolWayInfoById
			.all()
			.find(({ type, time }) => same(type, way) && same(time, hours));
		if (!row) return {};
		const cost = { costVigor: int(row.vigorconsume), costIngot: int(row.ingotconsume) };
		const [least, most] = entries(row.num, ",");
		return least && most ? { ...cost, minChipNum: int(least), maxChipNum: int(most) } : cost;
	},

	/** The words of the log for an income, in pieces between "|": "#" is the hero, "&" the reward. */
	getPatrolRewardDesc: ({ type, id, num }: Thing): string =>
		DataManager.getBaseHouseRewardDescInfoById
			.all()
			.find(
				(row) =>
					same(row.type, type) && (type === ITEM_TYPE.TANK_PIECE || same(row.id2, id)) && isInRange(num, row.qujian),
			)?.duihua ?? "",
};
