/** He joins the best guild that takes him, offers incense, fights in the raid and claims what all that brings. */
import { REWARD_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { chestsOf } from "#model/guild/offerings";
import { ShopManager } from "#model/shops/shop-manager";
import { guildOf } from "../../server/features/guilds";
import type { Habit, Wayfarer } from "../wayfarer";

const INCENSE = 1;
const CAMPS = [1, 2, 3, 4];
const BOXES = Array.from({ length: 40 }, (_, at) => at);

/**
 * In each camp he fights first, then tries boxes 0 to 39 until one is granted, so a visit brings
 * at most one box a camp. `chapter` was read before these fights; a chapter finished during them
 * is claimed on the next visit.
 */
function raid(player: Wayfarer, chapter: number): void {
	for (const type of CAMPS) {
		player.insist("6922", { duplicateType: type });
		BOXES.some((Index) => player.ask("6925", { type, Index }));
	}
	for (let chapterID = 1; chapterID <= chapter; chapterID++) player.ask("6926", { chapterID });
}

function visit(player: Wayfarer): void {
	player.ask("1101");
	const guild = guildOf(player.account.uid);
	// Without a guild he asks down the list until one request is answered, and does nothing more.
	// If that lets him in, incense and raid wait for the next visit, which may be the one on
	// leaving.
	if (!guild) {
		player.ask("6902")?.guidList.some(({ id: guidId }) => player.ask("6905", { guidId }));
		return;
	}
	player.ask("6916", { type: INCENSE });
	// The chests come after the incense, so that his own offering can count towards them.
	for (const { ID } of chestsOf(guild.level)) player.ask("6917", { heavenRewardId: int(ID) });
	raid(player, guild.chapterId);
	for (const { ID } of ShopManager.getRewardInfoByType(REWARD_TYPE.ARMYGROUP_REWARD))
		player.ask("2054", { rewardtype: REWARD_TYPE.ARMYGROUP_REWARD, rewardid: int(ID) });
}

export const habit: Habit = { arrive: visit, leave: visit };
