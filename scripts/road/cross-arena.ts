/** Twice a day he fights on the ladder of all servers. He serves a camp, takes the best post that he can, and draws his pay. */
import { int } from "#cfg/table";
import { isOutOfReach, opponentsOf } from "#model/arena/ladder";
import { GRADES, gradeOf, postsOf, RANDOM_CAMP } from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import type { Habit, Wayfarer } from "../wayfarer";

const FIGHTS_A_DAY = 2;

function climb(player: Wayfarer): void {
	// Counts attempts, not victories. The ladder is asked for anew each time, because a fight may
	// have changed his rank and his rivals.
	for (let fought = 0; fought < FIGHTS_A_DAY; fought++) {
		const list = player.ask("5404");
		if (!list?.rank) return;
		const { rank } = list;
		const rivals = opponentsOf(list).filter((one) => one.rank !== rank && !isOutOfReach(one.rank, rank));
		// Takes the last rival in the list that he dares to fight. If he dares none, he still
		// fights the first, so that the attempt is not left out.
		const foe = rivals.findLast(({ fighting }) => player.dares(fighting)) ?? rivals[0];
		player.ask("5405", { index: foe?.index ?? "" });
	}
}

function serve(player: Wayfarer): void {
	player.ask("5413", { camp: RANDOM_CAMP });
	const service = player.ask("5406", { grade: "" });
	if (!service) return;
	const { camp = 0, ownGradeId = 0 } = service;
	// A smaller grade is a better one, so only posts above his own are tried, in the order of
	// `GRADES`. Posts whose holder's power he does not dare to face drop out, and `some` stops at
	// the first that the server confirms as his.
	GRADES.filter((grade) => grade < gradeOf(ownGradeId))
		.flatMap((grade) => postsOf(camp, grade))
		.filter((gradeId) => player.dares(int(DataManager.getBaseOfficerInfoById(gradeId)?.fighting)))
		.some((gradeId) => player.ask("5407", { gradeId })?.gradeId === gradeId);
	// Pay is asked for after the post is settled, for every row of the table.
	for (const { id } of DataManager.getBaseOfficerSalaryInfoById.all()) player.ask("5409", { id: int(id) });
}

export const habit: Habit = {
	leave(player) {
		climb(player);
		serve(player);
	},
};
