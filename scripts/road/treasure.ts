/** He snatches a few times a day, composes what he can, hands it to his heroes, refines what they wear and feeds the lead's with the rest. */

import { LOAD_FLAG } from "#cfg/hero-kinds";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { SNATCH_GUIDE } from "#model/snatch/robbing";
import { autoFodder } from "#model/treasure/strengthening";
import { chipsOf, isExperience, TreasureManager } from "#model/treasure/treasure-manager";
import { withPlayer } from "../../server/accounts";
import type { Habit, Wayfarer } from "../wayfarer";

/** The rest of his vigor is for the arena and the roll-call stand. */
const ROBS_A_DAY = 4;

/** Of the treasure that lacks fewest; of those, the best. */
function missingPiece({ account }: Wayfarer): number | undefined {
	const lacks = (treasureId: number): number[] => chipsOf(treasureId).filter((id) => !TreasureManager.seekChipNum(id));
	const begun = withPlayer(account, () => TreasureManager.updateChipsData().map(lacks));
	return begun.sort((one, other) => one.length - other.length).flat()[0];
}

/** He begins with every guide behind him, but this one brings the pieces of the first treasure. */
function followGuide(player: Wayfarer): void {
	player.info.label = entries(player.info.label, ",")
		.filter((id) => id !== SNATCH_GUIDE)
		.join(",");
	player.ask("1101");
}

function rob(player: Wayfarer): boolean {
	for (const treasureId of withPlayer(player.account, TreasureManager.updateChipsData))
		player.ask("1603", { treasureId });
	const treasureChipId = missingPiece(player);
	const [rival] = player.ask("1601", { treasureChipId })?.listB ?? [];
	return Boolean(rival && player.ask("1602", { id: rival.Uid, treasureChipId }));
}

function wear(player: Wayfarer): void {
	const spare = withPlayer(player.account, () =>
		TreasureManager.getUnequipedTreasureList().filter((one) => !isExperience(one)),
	);
	const placeOf = (treasureId: number): number => int(DataManager.getBaseTreasureInfoById(treasureId)?.TreasureT);
	for (const { id: treasureSeqId, treasureId } of spare.toReversed()) {
		const taken = player.role.roletreasure.filter((one) => placeOf(one.treasureId) === placeOf(treasureId));
		const hero = player.army.find(({ id }) => !taken.some(({ tankSeqid }) => tankSeqid === id));
		if (hero) player.ask("2004", { tankSeqId: hero.id, treasureSeqId, state: LOAD_FLAG.EQUIP });
	}
}

/** That takes others of its kind, which are not to be eaten before. */
function refine(player: Wayfarer): void {
	for (const { id, tankSeqid } of player.role.roletreasure) if (tankSeqid) player.ask("2006", { treasureSeqId: id });
}

function feed(player: Wayfarer): void {
	const meal = withPlayer(player.account, () => {
		const [worn] = TreasureManager.getSortTreasureList();
		return worn ? [worn, ...autoFodder(worn)] : [];
	});
	if (meal.length > 1) player.ask("2005", { treasure: meal.map(({ id }) => ({ treasureSeqId: id })) });
}

export const habit: Habit = {
	grow(player) {
		if (!player.account.snatch.isTaught) followGuide(player);
		while ((player.account.deeds.today.snatch ?? 0) < ROBS_A_DAY && rob(player));
		wear(player);
		refine(player);
		feed(player);
	},
};
