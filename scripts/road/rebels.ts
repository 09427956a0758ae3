/** He spends his crusade tokens on the rebel of the hour, and claims what his exploits have earned. */
import { int } from "#cfg/table";
import { NORMAL_FIGHT, Rebels } from "#model/rebels/rebels";
import type { Habit, Wayfarer } from "../wayfarer";

function hunt(player: Wayfarer): void {
	if (!player.ask("1501")) return;
	player.insist("1502", { battletype: NORMAL_FIGHT });
	for (const { baseInfo } of player.sees(Rebels.rewards))
		player.ask("1503", { rewardindex: int(baseInfo.rewardindex) });
}

export const habit: Habit = { arrive: hunt, leave: hunt };
