/** Smelting: up to five hero fragments become one, or none. Each gives as much smelting value as its quality. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { BEST_TO_MELT, chancesOf, RESULT_QUALITIES, SLOTS } from "#model/smelt/crucible";
import { MSG_ID_SMELT_DO } from "#msg/smelt";
import { draw, luck, weighted } from "../chance";
import { grant, rewardString, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

const { TANK_PIECE, RONGLIANZHI } = ITEM_TYPE;

/**
 * Picks one fragment at random among all those of exactly this quality. The prize board deals its
 * fragments with it as well.
 */
export function anyFragment(quality: number): number {
	const fragments = DataManager.getBaseTankChipById.all().filter((chip) => int(chip.quality) === quality);
	return int(draw(fragments, 1, luck.roll)[0]?.tchipid);
}

handle(MSG_ID_SMELT_DO, (account, { smeltingType, goodsUidList = [] }) => {
	const { roletankchip, roleinfo } = account.role;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.SMELT) || smeltingType !== TANK_PIECE) return REFUSED;
	if (goodsUidList.length === 0 || goodsUidList.length > SLOTS) return REFUSED;
	// The client names its own bag entries; here they become fragment kinds. A uid that he does
	// not hold becomes 0.
	const ids = goodsUidList.map((uid) => roletankchip.find(({ id }) => id === uid)?.tankChipId ?? 0);
	const qualities = ids.map((id) => int(DataManager.getBaseTankChipById(id)?.quality));
	// One fragment above the limit refuses the whole batch, before anything is taken.
	if (!qualities.every((quality) => quality <= BEST_TO_MELT)) return REFUSED;
	// Each slot asks for one piece, so a uid named three times asks for three pieces of its kind.
	if (!spend(account, rewardString(ids.map((id) => ({ kind: TANK_PIECE, id, count: 1 }))))) return REFUSED;

	// The smelting value is paid whether or not a fragment comes out. Qualities 3, 3 and 4 give
	// 10.
	grant(account, qualities.map((quality) => `${RONGLIANZHI},0,${quality};`).join(""));
	// Read after the grant, so that the reply does not show the value from before it.
	const { smeltingValue } = roleinfo;
	const chances = chancesOf(qualities);
	// The chances stand in the same order as `RESULT_QUALITIES` and are weighed against 100. What
	// they leave open is the chance of no fragment, which comes back as undefined.
	const quality = weighted(RESULT_QUALITIES, (one) => chances[RESULT_QUALITIES.indexOf(one)] ?? 0, 100);
	if (quality === undefined) return { smeltingValue };
	const rewardId = anyFragment(quality);
	grant(account, `${TANK_PIECE},${rewardId},1;`);
	return { smeltingValue, rewardType: TANK_PIECE, rewardId, rewardNum: 1 };
});
