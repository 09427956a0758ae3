/** The fund is bought once. It pays as the player's level rises, and its welfare as more players buy it. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { Lists } from "#model/lists";
import { anyToClaim, type ClaimState, claimedLast, claimState } from "#model/rewards/claim-state";
import { activityData } from "./activity-data";

export const FUND_KIND = { KAIFU: 1, QUANFU: 2 } as const;
/** What it asks, and what all its steps return, in ingots. */
export const FUND = { vipLevel: 1, price: 1_000, returns: 10_000 } as const;

export interface FundRow {
	id: number;
	/** A level, or a number of buyers. */
	limit: number;
	rewardArr: ItemRecord[];
	/** As it is for a player who has bought the fund. */
	state: ClaimState;
}

/** `kind`: a value of `FUND_KIND`. */
export function readSurfaceKaiFuJj(kind: number, { passnum, fresh, allfresh } = activityData()): FundRow[] {
	const [reached, claimed] = kind === FUND_KIND.KAIFU ? [DataManager.roleBaseInfo.level, fresh] : [passnum, allfresh];
	const rows = DataManager.getBaseKaiFuJiJinInfoById.all().filter(({ leixing }) => int(leixing) === kind);
	return claimedLast(
		rows.map(({ id, shuzhi, jiangli }) => ({
			id: int(id),
			limit: int(shuzhi),
			rewardArr: getItemListByStr(jiangli),
			state: claimState(reached >= int(shuzhi), Lists.isValueInArray(claimed, id)),
		})),
	);
}

export const isHaveDrawKaiFuJiJin = (): boolean =>
	activityData().passstate === 1 && anyToClaim(readSurfaceKaiFuJj(FUND_KIND.KAIFU));

/** Also for a player who has not bought the fund: he is shown what he would get. */
export const isHaveDrawQuanFuFund = (): boolean => anyToClaim(readSurfaceKaiFuJj(FUND_KIND.QUANFU));
