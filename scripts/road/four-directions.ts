/** He fights each camp until he loses, claims its tasks, and buys for his seals what great heroes cost. */
import { BATTLE_RESULT } from "#model/battle/kinds";
import { CAMPS, FourDirections } from "#model/four-directions/four-directions";
import { goodsOf } from "../../server/goods";
import type { Habit } from "../wayfarer";
import { wants } from "./shops";

export const habit: Habit = {
	leave(player) {
		for (const shiliId of CAMPS)
			while (player.ask("2450", { shiliId })?.battleOrderTower?.result === BATTLE_RESULT.WON);
		for (const { id } of FourDirections.tasks()) player.ask("2451", { taskID: Number(id) });
		for (const { id, award } of FourDirections.goods().toReversed())
			while (
				goodsOf(award).some((one) => wants(player, one.kind, one.id)) &&
				player.ask("2452", { shopId: Number(id) })
			);
	},
};
