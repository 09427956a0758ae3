/** He climbs as high as he dares when a visit ends, and spends the fame on gear that he lacks, then on what makes it better. */
import { REWARD_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { ShopManager } from "#model/shops/shop-manager";
import { oneKeyLists } from "#model/tower/bonuses";
import { DIFFICULTY_TYPE } from "#model/tower/floors";
import { TowerManager } from "#model/tower/tower-manager";
import type { Habit, Wayfarer } from "../wayfarer";
import { exchange } from "./shops";

const { EXPED1, EXPED2, EXPED3 } = ShopManager.SHOP_TYPE;
const { EASY, GENERAL, HARD } = DIFFICULTY_TYPE;

/** One key leads to his record, with a bonus from each group of floors. */
function returnToRecord(player: Wayfarer): void {
	const groups = oneKeyLists(player.ask("1705")?.oneKeyAddtion ?? "") ?? [];
	player.ask("1706", { indexstr: groups.map(([group]) => `${group},1;`).join("") });
}

function climb(player: Wayfarer): void {
	const run = player.role.roletower;
	for (;;) {
		const { battleArr } = TowerManager.getChapterInfo(run.towerId + 1);
		const hard = [HARD, GENERAL].find((one) => player.dares(battleArr[one] ?? 0)) ?? EASY;
		if (!player.ask("1701", { hard })) return;
		[3, 2, 1].some((index) => player.ask("1702", { index }));
	}
}

/** How many of his army wear something worse in the place of the piece that these fragments make. */
function lacking({ role, army }: Wayfarer, fragment: string): number {
	const piece = DataManager.getBaseEquipInfoById(DataManager.getBaseEquipChipById(fragment)?.equipid ?? 0);
	const asGood = role.roleequip
		.map(({ equipId }) => DataManager.getBaseEquipInfoById(equipId))
		.filter((own) => own?.EquipType === piece?.EquipType && int(own?.EquipQuality) >= int(piece?.EquipQuality));
	return army.length - asGood.length;
}

function shop(player: Wayfarer): void {
	for (const { ID } of ShopManager.getRewardInfoByType(REWARD_TYPE.TOWER_REWARD))
		player.ask("2054", { rewardtype: REWARD_TYPE.TOWER_REWARD, rewardid: int(ID) });
	for (const good of [EXPED3, EXPED2].flatMap(ShopManager.getShopInfoByType)) {
		const order = { shoptype: int(good.shoptype), position: int(good.position) };
		if (lacking(player, good.shopid) > 0)
			player.ask("2034", { ...order, goodnum: int(DataManager.getBaseEquipChipById(good.shopid)?.neednum) });
	}
	exchange(player, EXPED1);
}

export const habit: Habit = {
	leave(player) {
		// The first reset of a day is free.
		if (player.role.rolevipinfo.towerresetcount === 0) player.ask("1703");
		returnToRecord(player);
		climb(player);
		shop(player);
	},
};
