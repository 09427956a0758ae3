/** He decomposes the heroes and the equipment that he will never use, and melts fragments of lesser heroes. */
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getEquipBreakDownList, getTankBreakDownList, isCheap, MOST_DECOMPOSED } from "#model/recycle/candidates";
import { SLOTS } from "#model/smelt/crucible";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import type { Habit, Wayfarer } from "../wayfarer";

const inHandfuls = <T>(things: readonly T[]): T[][] =>
	things.flatMap((_, at) => (at % MOST_DECOMPOSED ? [] : [things.slice(at, at + MOST_DECOMPOSED)]));

/** One of every kind stays for the fates, and so do the copies of those who fight or may yet. */
function spareHeroes({ army, role }: Wayfarer): string[] {
	return getTankBreakDownList()
		.filter((hero) => hero.getQuality() < TANKQUALITY_ID.ORANGE && !army.some(({ tankID }) => tankID === hero.tankID))
		.filter((hero) => role.roletank.find(({ tankID }) => tankID === hero.tankID)?.id !== hero.id)
		.map(({ id }) => id);
}

function decompose(player: Wayfarer): void {
	for (const ids of inHandfuls(player.sees(() => spareHeroes(player))))
		player.ask("2081", { tank: ids.map((tankSeqid) => ({ tankSeqid })) });
	// Until the lineup is complete, somebody may still need it.
	if (!player.mayUse(LEVELLIMIT_TYPE.HELP_POS1)) return;
	for (const pieces of inHandfuls(player.sees(() => getEquipBreakDownList().filter(isCheap))))
		player.ask("2082", { equip: pieces.map(({ id }) => ({ equipSeqid: id })) });
}

function melt(player: Wayfarer): void {
	for (const { id, tankChipId } of [...player.role.roletankchip])
		if (int(DataManager.getBaseTankChipById(tankChipId)?.quality) < TANKQUALITY_ID.PURPLE)
			player.insist("4201", { smeltingType: ITEM_TYPE.TANK_PIECE, goodsUidList: Array(SLOTS).fill(id) });
	if (!player.ask("4205")) return;
	player.insist("4202");
	for (const at of player.ask("4204")?.achieveList.keys() ?? []) player.ask("4206", { receiveRewardPosition: at });
}

export const habit: Habit = {
	leave(player) {
		if (player.mayUse(LEVELLIMIT_TYPE.RECYCLE)) decompose(player);
		melt(player);
	},
};
