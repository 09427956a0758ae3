/** He feeds his star pills to the worn piece that shines brightest, until it can take no more. */
import { ITEM_TYPE } from "#cfg/item-type";
import { STAR_PILLS } from "#model/equipment/stars";
import type { Habit, Wayfarer } from "../wayfarer";

function feed(player: Wayfarer, pill: number): boolean {
	const materialType = ITEM_TYPE.ITEM;
	const equipMaterial = [{ materialType, materialId: String(pill), materialNum: 1 }];
	return player.role.roleequip
		.filter(({ tankSeqId }) => tankSeqId)
		.sort((one, other) => other.stars - one.stars)
		.some(({ id: equipId }) => player.ask("2300", { equipId, equipMaterial }));
}

export const habit: Habit = {
	leave(player) {
		for (const pill of STAR_PILLS) while (player.holds(pill) > 0 && feed(player, pill));
	},
};
