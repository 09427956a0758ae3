/** The rules of the Bronze Peacock Terrace. They take the floor's state as an argument, so the server uses them too. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response4902 } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, getItemByIdAndType, type ItemRecord, itemType, type Thing } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";

export const BOX_STATUS = {
	BOX_NOOPEN: 0,
	/** Cracked, and still closed. */
	BOX_BROKEN: 1,
	BOX_GOODS: 2,
	BOX_SHOP: 3,
	BOX_KEY: 4,
	BOX_BOSS: 5,
	BOX_MONSTER: 6,
	BOX_BESTGOODS: 7,
} as const;

/** The rows of `tongque_hammer`. */
export const MODEL_ID = { LOW: 1, MIDDLE: 2, HIGH: 3 } as const;
export const BOXES = 9;

export type FloorState = Partial<response4902>;

const { TONGQUETAI_RESET, TONGQUETAI_CHANGE } = VIPLIMIT_TYPE;
const allowed = (vipLevel: number, limit: number): number => VIPLimitManager.getVIPLimitValue(vipLevel, limit) ?? 0;

export const isClosed = (status: number | undefined): boolean =>
	status === BOX_STATUS.BOX_NOOPEN || status === BOX_STATUS.BOX_BROKEN;
export const isFight = (status: number): boolean => status === BOX_STATUS.BOX_BOSS || status === BOX_STATUS.BOX_MONSTER;

export const Terrace = {
	getChapterList: (): readonly ConfigRow<"tongque_floor">[] => DataManager.getBaseTongqueFloorInfoById.all(),
	isLastChapter: (floor: number): boolean => floor > 0 && !DataManager.getBaseTongqueFloorInfoById(floor + 1),

	floorOf: ({ floor }: FloorState): number => floor || 1,
	statusOf: ({ boxtypes }: FloorState, boxId: number): number =>
		boxtypes?.[boxId - 1]?.boxtype ?? BOX_STATUS.BOX_NOOPEN,
	hammersLeft: ({ hammernum = 0, hammerusenum = 0 }: FloorState): number => hammernum - hammerusenum,
	isHaveKey: ({ boxtypes = [] }: FloorState): boolean => boxtypes.some(({ boxtype }) => boxtype === BOX_STATUS.BOX_KEY),
	isHaveUnopenedBox: ({ boxtypes = [] }: FloorState): boolean => boxtypes.some(({ boxtype }) => isClosed(boxtype)),
	canStrike: (state: FloorState): boolean => Terrace.hammersLeft(state) > 0 && Terrace.isHaveUnopenedBox(state),
	canPass: (state: FloorState): boolean => Terrace.isHaveKey(state) && !state.iscross,
	/** Only a change of destiny or a reset leads on. */
	isSpent: (state: FloorState): boolean => !Terrace.isHaveKey(state) && Terrace.hammersLeft(state) <= 0,

	resetsLeft: ({ resetcount = 0 }: FloorState, vipLevel: number): number =>
		allowed(vipLevel, TONGQUETAI_RESET) - resetcount,
	resetPrice: ({ resetcount = 0 }: FloorState): number => PropsManager.getPropPrice(TONGQUETAI_RESET, resetcount + 1),
	changesLeft: ({ changecount = 0 }: FloorState, vipLevel: number): number =>
		allowed(vipLevel, TONGQUETAI_CHANGE) - changecount,

	/** The next VIP level that allows more changes of destiny, how many it allows, and how many more that is. */
	getAddVipInfo(curVip: number): { vip: number; num: number; more: number } | undefined {
		const now = allowed(curVip, TONGQUETAI_CHANGE);
		return DataManager.getBaseVipLimitInfoExtendById
			.all()
			.map(({ vip, tqchange }) => ({ vip: int(vip), num: int(tqchange), more: int(tqchange) - now }))
			.find(({ vip, more }) => vip > curVip && more > 0);
	},

	/** A package costs its coins, or else its ingots. */
	costOf: ({ costcoin, costrmb }: ConfigRow<"tongque_hammer">): Thing =>
		int(costcoin) > 0
			? { type: ITEM_TYPE.COIN, id: 0, num: int(costcoin) }
			: { type: ITEM_TYPE.YUANBAO, id: 0, num: int(costrmb) },

	/** A floor's pass reward and its three extras, each with the VIP level from which it is paid. */
	passRewardsOf(floor: number): { reward: string; vip: number }[] {
		const row = DataManager.getBaseTongqueFloorInfoById(floor);
		if (!row) return [];
		const extras = ([1, 2, 3] as const).map((n) => ({ reward: row[`extrareward${n}`], vip: int(row[`viplimit${n}`]) }));
		return [{ reward: row.passreward, vip: 0 }, ...extras];
	},
	passReward: (floor: number, vipLevel: number): string =>
		Terrace.passRewardsOf(floor)
			.flatMap(({ reward, vip }) => (vipLevel >= vip ? reward : []))
			.join(""),

	bestRewardsOf: ({ bestreward }: FloorState): { item: ItemRecord; isFound: boolean }[] =>
		getInfoListByStr(bestreward).flatMap(([type = "", id = "", num, found]) => {
			const item = getItemByIdAndType(itemType(type), id, num);
			return item ? { item, isFound: int(found) !== 0 } : [];
		}),

	getRankRewards(camp: number, rank: number): string {
		const row = DataManager.getBaseTongqueRankInfoById(camp);
		return [row?.reward1, row?.reward2, row?.reward3, row?.reward4][rank - 1] ?? "";
	},
};
