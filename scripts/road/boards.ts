/** He digs and throws the dice of the eight formations as often as that is free, and inlays the gems that he finds. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Digs } from "#model/digging/digs";
import { DICE_TYPE } from "#model/eight-battle/board";
import { TACTIC_TYPES } from "#model/tactics/kinds";
import type { Habit, Wayfarer } from "../wayfarer";

function dig(player: Wayfarer): void {
	const isFree = (): boolean => Digs.nextDig().freeLeft > 0 && Digs.nextOpening().freeLeft > 0;
	while (player.sees(isFree) && player.ask("4801") && player.ask("4802")) player.ask("4803");
}

function walk(player: Wayfarer): void {
	player.insist("5502", { dicetype: DICE_TYPE.NORMAL });
	for (let circleid = 1; circleid <= player.account.eightBattle.circleid; circleid++) player.ask("5503", { circleid });
	player.ask("5505");
	for (const tacticalId of TACTIC_TYPES) player.insist("6004", { tacticalId });
	for (const { id } of DataManager.getBaseTacticalRewardInfoById.all()) player.ask("6002", { id: int(id) });
}

export const habit: Habit = {
	leave(player) {
		dig(player);
		walk(player);
	},
};
